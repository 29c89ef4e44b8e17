/*
 * Makes random salts and salted SHA-256 digests, both written as lowercase hex.
 */
import { utf8Encode } from '../format/text-encoding'

export function randomBytes(count: number): Uint8Array<ArrayBuffer> {
  return crypto.getRandomValues(new Uint8Array(count))
}

export function newSalt(): string {
  return toHex(randomBytes(16))
}

/** The form in which PINs and the recovery code are stored. */
export async function hashSecret(secret: string, salt: string): Promise<string> {
  return toHex(new Uint8Array(await crypto.subtle.digest('SHA-256', utf8Encode(`${salt}:${secret}`))))
}

/**
 * Two digits for every byte: without the padding, 10 would be "a" and the text would vary in
 * length.
 */
function toHex(bytes: Uint8Array): string {
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
}
