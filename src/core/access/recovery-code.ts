import type { ShopSettings } from '../shop/settings-store'
import { hashSecret, newSalt, randomBytes } from './secrets'

// 32 characters without I, O, 0 and 1, which handwriting confuses.
const RECOVERY_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

type StoredRecoveryCode = Pick<ShopSettings, 'recoveryHash' | 'recoverySalt'>

/** A code to show once and never store: "K7QM-2XPA". */
export function newRecoveryCode(): string {
  return formatRecoveryCode(randomBytes(8))
}

export function formatRecoveryCode(bytes: Uint8Array): string {
  return inGroups(Array.from(bytes, (byte) => RECOVERY_ALPHABET.charAt(byte % 32)).join(''))
}

/** The form to compare: how a code is spaced or whether it is in capitals does not matter. */
export function normalizeRecoveryCode(text: string): string {
  return inGroups(text.toUpperCase().replace(/[^A-Z0-9]/g, ''))
}

export async function sealRecoveryCode(code: string): Promise<StoredRecoveryCode> {
  const recoverySalt = newSalt()
  return { recoveryHash: await hashSecret(normalizeRecoveryCode(code), recoverySalt), recoverySalt }
}

export async function verifyRecoveryCode(input: string, stored: StoredRecoveryCode): Promise<boolean> {
  if (!stored.recoveryHash) return false
  return (await hashSecret(normalizeRecoveryCode(input), stored.recoverySalt)) === stored.recoveryHash
}

function inGroups(characters: string): string {
  return (characters.match(/.{1,4}/g) ?? []).join('-')
}
