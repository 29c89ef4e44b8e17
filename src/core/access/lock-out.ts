import { isDeviceFull } from '../../platform/device-full'
import type { ShopDatabase } from '../database/database'
import { holdSettings, useAppStore } from '../shop/app-store'
import type { ShopSettings } from '../shop/settings-store'
import { lockoutSeconds, MAX_PIN_ATTEMPTS } from './pin-rules'
import { type AppUser, findUserByPin, verifyPin } from './user-store'

type PinAttempt =
  | { outcome: 'unlocked'; user: AppUser }
  /** On a full device the count lasts only until the app is closed. */
  | { outcome: 'wrong'; triesLeft: number; isDeviceFull: boolean }
  /** The pad is locked, now or since before this attempt; `secondsLocked` tells for how long. */
  | { outcome: 'locked-out' }

/** Seconds until the pad takes a PIN again, rounded up. */
export function secondsLocked({ pinLockedUntil }: Pick<ShopSettings, 'pinLockedUntil'>, now: number): number {
  return Math.max(0, Math.ceil((pinLockedUntil - now) / 1000))
}

/** A clock that was set back must not keep anyone out for longer than the wrong PINs do. */
export function shortenLockout(now: number): void {
  const { failedPinAttempts, pinLockedUntil } = useAppStore.getState().settings
  const longest = now + lockoutSeconds(failedPinAttempts) * 1000
  if (pinLockedUntil > longest) holdSettings({ pinLockedUntil: longest })
}

/** The counters after one more wrong PIN. They are stored, so that a restart ends no lock-out. */
function afterWrongPin({ failedPinAttempts }: Pick<ShopSettings, 'failedPinAttempts'>, now: number) {
  const failures = failedPinAttempts + 1
  const seconds = lockoutSeconds(failures)
  return { failedPinAttempts: failures, pinLockedUntil: seconds > 0 ? now + seconds * 1000 : 0 }
}

/** Tries a PIN on the lock screen: unlocks the app, or counts the failure. */
export async function tryPin(db: ShopDatabase, pin: string, now = Date.now()): Promise<PinAttempt> {
  const { settings, updateSettings, unlock } = useAppStore.getState()
  if (now < settings.pinLockedUntil) return { outcome: 'locked-out' }

  const user = await identify(db, pin)
  if (user) {
    if (settings.failedPinAttempts !== 0 || settings.pinLockedUntil !== 0) {
      // A full disk must not keep the owner out of the shop; the next unlock tries again.
      await updateSettings(db, { failedPinAttempts: 0, pinLockedUntil: 0 }).catch(() => undefined)
    }
    unlock(user)
    return { outcome: 'unlocked', user }
  }

  const counted = afterWrongPin(settings, now)
  // Held before it is saved: a disk that takes no more writes must not give free guesses.
  holdSettings(counted)
  const isFull = await updateSettings(db, counted).then(
    () => false,
    (error: unknown) => {
      if (isDeviceFull(error)) return true
      throw error
    },
  )
  return counted.pinLockedUntil > 0
    ? { outcome: 'locked-out' }
    : { outcome: 'wrong', triesLeft: MAX_PIN_ATTEMPTS - counted.failedPinAttempts, isDeviceFull: isFull }
}

async function identify(db: ShopDatabase, pin: string): Promise<AppUser | null> {
  const { hasStaff, owner } = useAppStore.getState()
  if (hasStaff) return findUserByPin(db, pin)
  return owner && (await verifyPin(db, owner.id, pin)) ? owner : null
}
