/** Gives so many secure random bytes. */
export type RandomSource = (length: number) => Uint8Array<ArrayBuffer>

export const secureRandom: RandomSource = (length) => crypto.getRandomValues(new Uint8Array(length))

const MIN_CUSTOM_LENGTH = 10

/** Crockford's Base32: no letter that could be taken for a digit. */
const ALPHABET = '0123456789ABCDEFGHJKMNPQRSTVWXYZ'
const GENERATED = /^[0-9A-HJKMNP-TV-Z]{16}$/

export function generatePassphrase(random: RandomSource): string {
  return Array.from(random(16), (byte) => ALPHABET.charAt(byte & 31)).join('')
}

/** A generated code in four groups; the owner's own words as they are. */
export function formatPassphrase(text: string): string {
  return GENERATED.test(text) ? text.replace(/.{4}(?!$)/g, '$&-') : text
}

/** A generated code is the same code however it was copied from paper. */
export function normalizePassphrase(text: string): string {
  const trimmed = text.normalize('NFKC').trim()
  const compact = trimmed.replace(/[\s-]/g, '').toUpperCase().replaceAll('O', '0').replace(/[IL]/g, '1')
  return GENERATED.test(compact) ? compact : trimmed
}

/** Null for a code that will do. */
export function checkCustomPassphrase(text: string): 'short' | 'weak' | null {
  const code = normalizePassphrase(text)
  if (GENERATED.test(code)) return null
  if (code.length < MIN_CUSTOM_LENGTH) return 'short'
  return /^\d+$/.test(code) || new Set(code).size < 4 ? 'weak' : null
}
