import type { Statements } from '../database/database'
import { pinInUse } from './user-store'

export const PIN_LENGTH = 6
export const MAX_PIN_ATTEMPTS = 5

/** Why a new PIN is too easy to guess, or no PIN at all. */
export type PinWeakness = 'length' | 'digits' | 'repeated' | 'sequence'

export function checkNewPin(pin: string): PinWeakness | null {
  if (pin.length !== PIN_LENGTH) return 'length'
  if (!/^[0-9]+$/.test(pin)) return 'digits'
  if (pin === pin.charAt(0).repeat(PIN_LENGTH)) return 'repeated'
  if ('0123456789'.includes(pin) || '9876543210'.includes(pin)) return 'sequence'
  return null
}

/** Every reason to refuse a new PIN; PINs are unique, since the PIN alone tells who unlocks the app. */
export async function refuseNewPin(
  db: Statements,
  pin: string,
  ownUserId?: string,
): Promise<PinWeakness | 'taken' | null> {
  return checkNewPin(pin) ?? ((await pinInUse(db, pin, ownUserId)) ? 'taken' : null)
}

/** Seconds for which so many wrong PINs in a row lock the pad. */
export function lockoutSeconds(failures: number): number {
  return failures < MAX_PIN_ATTEMPTS ? 0 : Math.min(30 * 2 ** (failures - MAX_PIN_ATTEMPTS), 900)
}
