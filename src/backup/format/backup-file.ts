import { gcm } from '@noble/ciphers/aes.js'
import { decodeBase64Url, encodeBase64Url, utf8Encode } from '../../core/format/text-encoding'
import { type Bytes, release } from '../../platform/files/streams'
import { type Archive, packArchive, unpackArchive } from './archive'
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

const DEFAULT_KDF: KdfCost = { t: 3, m: 32_768, p: 1 }

/** What a file is made with, beside its rows. */
export interface Seal {
  manifest: Bytes
  key: Bytes
  nonce: Bytes
}

/** The steps that take seconds. The app has workers do them. */
export interface LongSteps {
  deriveKey: DeriveKey
  sealRows(seal: Seal, lines: AsyncIterable<Bytes>): Promise<Bytes>
}

const IN_THIS_THREAD: LongSteps = { deriveKey, sealRows }

/**
 * A ZIP file of two entries: the manifest, which anybody can read, and the rows, gzipped and encrypted.
 * The manifest's bytes are the cipher's additional data, so neither can be changed unnoticed.
 */
export async function createBackup(
  meta: BackupMeta,
  lines: AsyncIterable<Bytes>,
  passphrase: string,
  random: RandomSource,
  steps = IN_THIS_THREAD,
): Promise<Bytes> {
  const salt = random(16)
  const nonce = random(NONCE_LENGTH)
  const contents: BackupManifest = {
    format: BACKUP_FORMAT,
    formatVersion: FORMAT_VERSION,
    ...meta,
    kdf: { name: 'argon2id', ...DEFAULT_KDF, salt: encodeBase64Url(salt) },
    cipher: CIPHER,
    nonce: encodeBase64Url(nonce),
  }
  const manifest = utf8Encode(JSON.stringify(contents, null, 2))
  const key = await steps.deriveKey(passphrase, contents.kdf)
  if (!key) throw new Error('The key of the backup could not be derived')
  return steps.sealRows({ manifest, key, nonce }, lines)
}

export async function sealRows({ manifest, key, nonce }: Seal, lines: AsyncIterable<Bytes>): Promise<Bytes> {
  const packed = await packRows(lines)
  // Not the browser's own cipher, which would hold four copies of the data at once.
  const data = gcm(key, nonce, manifest).encrypt(packed)
  release(packed.buffer)
  return packArchive({ manifest, data })
}

export interface BackupFile {
  manifest: BackupManifest
  /** A wrong secret and a changed file cannot be told apart. */
  open(secret: string): Promise<AsyncIterable<RowPair>>
}

/** Fails with `BackupError`, and so does `open`. */
export function readBackup(bytes: Uint8Array, steps = IN_THIS_THREAD): BackupFile {
  const archive = unpackArchive(bytes)
  const manifest = parseManifest(archive.manifest)
  return {
    manifest,
    async open(secret) {
      const key = await steps.deriveKey(secret, manifest.kdf)
      const nonce = decodeBase64Url(manifest.nonce)
      if (!key || !nonce) throw new BackupError('format')
      const packed = await decrypt(archive, key, nonce)
      await checkRowStream(packed)
      return unpackRows(packed)
    },
  }
}

async function decrypt({ manifest, data }: Archive, key: Bytes, iv: Bytes): Promise<Bytes> {
  const secret = await crypto.subtle.importKey('raw', key, 'AES-GCM', false, ['decrypt'])
  try {
    return new Uint8Array(
      await crypto.subtle.decrypt({ name: 'AES-GCM', iv, additionalData: manifest }, secret, data),
    )
  } catch {
    throw new BackupError('wrong-password')
  }
}
