import { useStore } from 'zustand'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { failedPrints, forgetFailedPrint, tellFailedPrint } from '../../print/printer/failed-prints'
import { PRINTER_REFUSALS } from '../../print/printer/printer-error'
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { IconButton } from '../../ui/controls/icon-button'
import { useAction } from '../../ui/controls/use-action'
import { Box } from '../../ui/layout/box'
import { FadeIn } from '../../ui/motion/entrances'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

/** Tells whoever is at the counter, on whatever page, of prints that failed after their own page was left. */
export function FailedPrintsNotice() {
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const prints = useStore(failedPrints, (state) => state.prints)
  const isLocked = useAppStore(({ locked }) => locked)
  const again = useAction(async () => {
    for (const print of failedPrints.getState().prints) {
      try {
        await print.again(db)
        forgetFailedPrint(print.key)
      } catch (error) {
        tellFailedPrint({ ...print, error })
        // The others would wait for the same printer, each as long.
        return
      }
    }
  })
  const last = prints.at(-1)
  if (!last || isLocked) return null

  return (
    <Box role="alert" style={PLACE}>
      <FadeIn style={styles.card}>
        <Icon name="alert-circle" size={22} style={styles.icon} />
        <Box style={TEXTS}>
          <AppText variant="label" numberOfLines={2}>
            {t('printer.notPrinted', { papers: prints.map(({ name }) => name).join(', ') })}
          </AppText>
          <AppText variant="caption" tone="secondary" numberOfLines={1}>
            {PRINTER_REFUSALS.textOf(last.error, t) ?? t('common.error')}
          </AppText>
        </Box>
        <IconButton
          icon="print-outline"
          label={t('printer.again')}
          variant="soft"
          loading={again.busy}
          onPress={() => void again.run()}
        />
        <IconButton
          icon="close"
          label={t('printer.seen')}
          disabled={again.busy}
          onPress={() => {
            for (const { key } of prints) forgetFailedPrint(key)
          }}
        />
      </FadeIn>
    </Box>
  )
}

// No higher than the header that it covers: totals and keys stay in sight, and nothing moves from under a finger.
const PLACE: Style = {
  position: 'absolute',
  zIndex: 5,
  top: 'calc(env(safe-area-inset-top) + 4px)',
  insetInline: 8,
  alignItems: 'center',
  pointerEvents: 'none',
}
const TEXTS: Style = { flex: 1 }

const useStyles = makeStyles(({ c, r, look }) => ({
  card: {
    ...shadowOf(look, c, 2),
    pointerEvents: 'auto',
    width: '100%',
    maxWidth: 560,
    minHeight: 68,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: '4px 8px 4px 12px',
    borderRadius: r.lg,
    backgroundColor: c.backgroundElement,
    border: `1px solid ${c.danger}`,
  },
  icon: { color: c.danger, flexShrink: 0 },
}))
