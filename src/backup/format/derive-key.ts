import { argon2id } from '@noble/hashes/argon2.js'
import { scrypt } from '@noble/hashes/scrypt.js'
import { decodeBase64Url, utf8Encode } from '../../core/format/text-encoding'
import type { Kdf } from './manifest'
import { normalizePassphrase } from './passphrase'

/** Gives null for parameters that cannot be worked with. */
export type DeriveKey = (secret: string, kdf: Kdf) => Promise<Uint8Array<ArrayBuffer> | null>

/** Holds its thread for about a second: the app calls it in a worker. */
export const deriveKey: DeriveKey = async (secret, kdf) => {
  const salt = decodeBase64Url(kdf.salt)
  if (!salt) return null
  try {
    return kdf.name === 'argon2id'
      ? argon2id(utf8Encode(normalizePassphrase(secret)), salt, { t: kdf.t, m: kdf.m, p: kdf.p, dkLen: 32 })
      : scrypt(utf8Encode(secret), salt, { N: kdf.N, r: kdf.r, p: kdf.p, dkLen: 32 })
  } catch {
    // Each number is in its range, but together they make no sense or want more memory than there is.
    return null
  }
}
