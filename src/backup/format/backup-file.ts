import { decodeBase64Url, encodeBase64Url, utf8Encode } from '../../core/format/text-encoding'
import { release } from '../../platform/streams'
import { packArchive, unpackArchive } from './archive'
import { BackupError } from './backup-error'
import { type DeriveKey, deriveKey } from './derive-key'
import {
  BACKUP_FORMAT,
  type BackupManifest,
  type BackupMeta,
  CIPHER,
  FORMAT_VERSION,
  type KdfCost,
  NONCE_LENGTH,
  parseManifest,
} from './manifest'
import type { RandomSource } from './passphrase'
import { checkRowStream, packRows, type RowPair, unpackRows } from './row-stream'

type Bytes = Uint8Array<ArrayBuffer>

const DEFAULT_KDF: KdfCost = { t: 3, m: 32_768, p: 1 }

/**
 * A ZIP file of two entries: the manifest, which anybody can read, and the rows, gzipped and encrypted.
 * The manifest's bytes are the cipher's additional data, so neither can be changed unnoticed.
 */
export async function createBackup(
  meta: BackupMeta,
  lines: AsyncIterable<string>,
  passphrase: string,
  random: RandomSource,
  { t, m, p }: KdfCost = DEFAULT_KDF,
): Promise<Bytes> {
  const salt = random(16)
  const nonce = random(NONCE_LENGTH)
  const contents: BackupManifest = {
    format: BACKUP_FORMAT,
    formatVersion: FORMAT_VERSION,
    ...meta,
    kdf: { name: 'argon2id', t, m, p, salt: encodeBase64Url(salt) },
    cipher: CIPHER,
    nonce: encodeBase64Url(nonce),
  }
  const manifest = utf8Encode(JSON.stringify(contents, null, 2))
  const key = await deriveKey(passphrase, contents.kdf)
  if (!key) throw new Error('The key of the backup could not be derived')
  const packed = await packRows(lines)
  const sealing = crypto.subtle.encrypt(cipherOf(nonce, manifest), await importKey(key), packed)
  // The cipher has taken its copy.
  release(packed.buffer)
  return packArchive({ manifest, data: new Uint8Array(await sealing) })
}

export interface BackupFile {
  manifest: BackupManifest
  /** A wrong secret and a changed file cannot be told apart. */
  open(secret: string): Promise<AsyncIterable<RowPair>>
}

/** Fails with `BackupError`, and so does `open`. */
export function readBackup(bytes: Uint8Array, derive: DeriveKey = deriveKey): BackupFile {
  const archive = unpackArchive(bytes)
  const manifest = parseManifest(archive.manifest)
  return {
    manifest,
    async open(secret) {
      const key = await derive(secret, manifest.kdf)
      const nonce = decodeBase64Url(manifest.nonce)
      if (!key || !nonce) throw new BackupError('format')
      const plain = await crypto.subtle
        .decrypt(cipherOf(nonce, archive.manifest), await importKey(key), archive.data)
        .catch(() => Promise.reject(new BackupError('wrong-password')))
      const packed = new Uint8Array(plain)
      await checkRowStream(packed)
      return unpackRows(packed)
    },
  }
}

const cipherOf = (iv: Bytes, additionalData: Bytes) => ({ name: 'AES-GCM', iv, additionalData })

const importKey = (key: Bytes) =>
  crypto.subtle.importKey('raw', key, 'AES-GCM', false, ['encrypt', 'decrypt'])
