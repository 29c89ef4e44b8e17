import { decodeBase64Url, utf8Decode } from '../../core/format/text-encoding'
import { BackupError } from './backup-error'

export const BACKUP_FORMAT = 'tokova-pocko-backup'
/** Version 1 was locked with the owner's PIN; it is read, never written. */
export const FORMAT_VERSION = 2
export const CIPHER = 'aes-256-gcm'
export const NONCE_LENGTH = 12

/** What a backup tells of its shop without the code. */
export interface BackupMeta {
  appVersion: string
  schemaVersion: number
  edition: string
  createdAt: number
  shopName: string
  counts: Record<'products' | 'orders' | 'customers' | 'expenses', number>
}

/** Passes, memory in KiB and lanes of Argon2id. */
export interface KdfCost {
  t: number
  m: number
  p: number
}

export type Kdf = { salt: string } & (
  | ({ name: 'argon2id' } & KdfCost)
  | { name: 'scrypt'; N: number; r: number; p: number }
)

export interface BackupManifest extends BackupMeta {
  format: typeof BACKUP_FORMAT
  formatVersion: number
  kdf: Kdf
  cipher: typeof CIPHER
  nonce: string
}

/** Anybody may have written these bytes. What only describes the shop is left blank when it cannot be read. */
export function parseManifest(bytes: Uint8Array): BackupManifest {
  const { format, formatVersion, cipher, kdf, nonce, ...meta } = membersOf(parseJson(bytes))
  if (format !== BACKUP_FORMAT || !isWhole(formatVersion, 1, Infinity)) throw new BackupError('format')
  if (formatVersion > FORMAT_VERSION) throw new BackupError('version')
  if (cipher !== CIPHER || !validKdf(kdf, formatVersion) || typeof nonce !== 'string')
    throw new BackupError('format')
  if (!decodeBase64Url(kdf.salt) || decodeBase64Url(nonce)?.length !== NONCE_LENGTH)
    throw new BackupError('format')
  return { format, formatVersion, ...readMeta(meta), kdf, cipher, nonce }
}

export function assertSameEdition(manifest: BackupManifest, edition: string): void {
  if (manifest.edition !== edition) throw new BackupError('edition')
}

export type SecretKind = 'pin' | 'passphrase'

export function backupSecretKind({ formatVersion }: BackupManifest): SecretKind {
  return formatVersion === 1 ? 'pin' : 'passphrase'
}

/** The members of a JSON object; anything else has none. */
export function membersOf(value: unknown): Record<string, unknown> {
  return isObject(value) ? value : {}
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

function validKdf(kdf: unknown, formatVersion: number): kdf is Kdf {
  const { name, salt, t, m, N, r, p } = membersOf(kdf)
  if (typeof salt !== 'string' || !isWhole(p, 1, 16)) return false
  return formatVersion === 1
    ? name === 'scrypt' && isWhole(N, 2, 1_048_576) && isWhole(r, 1, 32)
    : name === 'argon2id' && isWhole(t, 1, 10) && isWhole(m, 8, 262_144)
}

/** The last time that a `Date` can hold. */
const END_OF_TIME = 8.64e15

function readMeta(meta: Record<string, unknown>): BackupMeta {
  const text = (value: unknown) => (typeof value === 'string' ? value : '')
  const whole = (value: unknown, most = Infinity) => (isWhole(value, 0, most) ? value : 0)
  const { products, orders, customers, expenses } = membersOf(meta.counts)
  return {
    appVersion: text(meta.appVersion),
    schemaVersion: whole(meta.schemaVersion),
    // The first releases had one edition only.
    edition: text(meta.edition ?? 'retail'),
    createdAt: whole(meta.createdAt, END_OF_TIME),
    shopName: text(meta.shopName),
    counts: {
      products: whole(products),
      orders: whole(orders),
      customers: whole(customers),
      expenses: whole(expenses),
    },
  }
}

function parseJson(bytes: Uint8Array): unknown {
  try {
    return JSON.parse(utf8Decode(bytes))
  } catch {
    throw new BackupError('format')
  }
}

function isWhole(value: unknown, least: number, most: number): value is number {
  return typeof value === 'number' && Number.isInteger(value) && value >= least && value <= most
}
