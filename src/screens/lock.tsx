/*
 * Shows the PIN pad that stands before the shop, hands a completed PIN to `tryPin` and acts on the
 * outcome. A wrong PIN leaves a message with the tries that are left; the right one starts the
 * automatic backup without waiting for it. While `pinLockedUntil` lies ahead, a timer counts the
 * seconds, which disable the pad and take the place of the wrong-PIN message. Media queries choose
 * between the high and the low layout of greeting and card.
 */
import { useLayoutEffect, useState } from 'react'
import { runAutoBackupIfDue } from '../backup/auto-backup'
import { secondsLocked, shortenLockout, tryPin } from '../core/access/lock-out'
import { useDatabase } from '../core/database/database-context'
import { useNavigate } from '../core/routes/navigate'
import { holdSettings, useAppStore } from '../core/shop/app-store'
import { useT } from '../i18n/use-t'
import { warning } from '../platform/haptics'
import { useMediaQuery } from '../platform/media-query'
import type { Style } from '../theme/style'
import { shadowOf } from '../theme/style-builders'
import { makeStyles } from '../theme/tokens'
import { Button } from '../ui/controls/button'
import { Box } from '../ui/layout/box'
import { TokovaLogo } from '../ui/pictures/brand-logos'
import { ShopLogo } from '../ui/pictures/shop-logo'
import { LOW_WINDOW, PinPad } from '../ui/pin/pin-pad'
import { AppText } from '../ui/text/app-text'
import { BrandScreen } from './frame/brand-screen'

/** The door of the shop. The PIN alone tells who comes in. */
export function LockScreen() {
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const isLow = useMediaQuery(LOW_WINDOW)
  const navigate = useNavigate()
  const owner = useAppStore((state) => state.owner)
  const seconds = useSecondsLocked()
  const [wrongPin, setWrongPin] = useState<string | null>(null)
  // This return has to stay below the hooks: React needs the same hooks in the same order whether
  // or not there is an owner.
  if (!owner) return null

  async function enter(pin: string) {
    const attempt = await tryPin(db, pin)
    // Cleared before the outcome is looked at, so that an attempt that ends in a lock-out does not
    // leave the text of an earlier wrong PIN to come back when the countdown ends.
    setWrongPin(null)
    if (attempt.outcome === 'wrong') {
      const text = t('pin.wrong', { count: attempt.triesLeft })
      setWrongPin(attempt.isDeviceFull ? `${text} ${t('common.full')}` : text)
    }
    // A wrong PIN has its message by now, and any outcome but 'unlocked' ends here with a haptic
    // warning, so no backup starts.
    if (attempt.outcome !== 'unlocked') return warning()

    // Read from the store after the wait, not from the render that the PIN was typed in. The new
    // time is kept only if the backup reports that it was written, so a skipped one leaves the old
    // time standing.
    const { lastAutoBackupAt } = useAppStore.getState().settings
    // The shop is open; whatever becomes of the backup must not hold anyone up.
    void runAutoBackupIfDue(db, lastAutoBackupAt).then(
      (isWritten) => isWritten && holdSettings({ lastAutoBackupAt: Date.now() }),
    )
  }

  return (
    <BrandScreen
      minBand={240}
      footer={<Button label={t('pin.forgot')} variant="ghost" onPress={() => navigate.push('recover-pin')} />}
    >
      <Box style={GROUP}>
        <Greeting ownerName={owner.name} isLow={isLow} />
        <Box style={[styles.card, isLow && WIDE]}>
          <PinPad
            title={t('pin.enter')}
            message={seconds > 0 ? t('pin.lockedFor', { seconds }) : wrongPin}
            messageTone="danger"
            disabled={seconds > 0}
            onComplete={enter}
          />
        </Box>
      </Box>
    </BrandScreen>
  )
}

function Greeting({ ownerName, isLow }: { ownerName: string; isLow: boolean }) {
  const t = useT()
  const styles = useStyles()
  // The low layout already drops the shop's name and puts the header in a row; this second limit
  // drops only the shop's logo, at a height of 600px or less.
  const isSmall = useMediaQuery('(max-height: 600px)')
  const hasStaff = useAppStore((state) => state.hasStaff)
  const shopName = useAppStore((state) => state.settings.shopName)
  return (
    <Box as="header" style={isLow ? LOW_HEADER : HEADER}>
      <TokovaLogo height={28} onDark />
      {!isSmall && <ShopLogo size={64} hideWithoutLogo />}
      {!isLow && (
        <AppText variant="label" numberOfLines={1} style={styles.shopName}>
          {shopName}
        </AppText>
      )}
      <AppText variant="title" as="h1" numberOfLines={isLow ? 1 : 2} style={styles.greeting}>
        {hasStaff ? t('staff.lockPrompt') : t('home.greeting', { name: ownerName })}
      </AppText>
    </Box>
  )
}

/** Counts a lock-out down; it is stored, so that it also runs while the app is closed. */
function useSecondsLocked(): number {
  const pinLockedUntil = useAppStore((state) => state.settings.pinLockedUntil)
  const [seconds, setSeconds] = useState(0)
  // Before anything is painted: the pad must not look open for a moment.
  useLayoutEffect(() => {
    // The same `now` serves both calls. If the stored `pinLockedUntil` changes, the effect starts
    // over with the new value and the old timer is cleared.
    const count = () => {
      const now = Date.now()
      shortenLockout(now)
      const left = secondsLocked({ pinLockedUntil }, now)
      setSeconds(left)
      if (left === 0) clearInterval(timer)
    }
    // The timer is made before the first count, because `count` clears it at once when 0 seconds
    // are left. Called earlier, `count` would reach `timer` before its declaration has run, and
    // throw.
    const timer = setInterval(count, 1000)
    count()
    return () => clearInterval(timer)
  }, [pinLockedUntil])
  return seconds
}

// In the middle of the page, where the thumb is; what is too high for that can be scrolled.
const GROUP: Style = { marginBlock: 'auto', gap: 16 }
const WIDE: Style = { maxWidth: 680 }
const HEADER: Style = { alignItems: 'center', gap: 8, textAlign: 'center' }
const LOW_HEADER: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
  gap: 16,
  width: '100%',
  maxWidth: 680,
  marginInline: 'auto',
  paddingInline: 16,
}

const useStyles = makeStyles(({ c, look, r, card }) => ({
  shopName: { color: c.onHeroMuted, maxWidth: '100%' },
  greeting: { color: c.onHero, maxWidth: '100%' },
  card: {
    ...card,
    ...(look.shadow === 'none' ? { boxShadow: '0 12px 32px rgba(0,0,0,0.14)' } : shadowOf(look, c, 2)),
    width: '100%',
    maxWidth: 420,
    alignSelf: 'center',
    borderRadius: r.lg,
    padding: 'clamp(12px, 2.4dvh, 20px) 16px',
  },
}))
