import type { Reader, ShopDatabase } from '../core/database/database'
import { SCHEMA_VERSION } from '../core/database/migrations'
import { APP_VERSION } from '../core/edition/build-constants'
import { EDITION } from '../core/edition/editions'
import { saveSettings } from '../core/shop/settings-store'
import type { Bytes } from '../platform/files/streams'
import { oneAtATime } from '../platform/one-at-a-time'
import { keepAutoBackup } from './backup-folder'
import { backupFileName } from './backup-schedule'
import { backupMeta, exportRows } from './export-store'
import { BackupError } from './format/backup-error'
import { type BackupFile, createBackup, readBackup } from './format/backup-file'
import { assertSameEdition, type BackupManifest, backupSecretKind, type SecretKind } from './format/manifest'
import { secureRandom } from './format/passphrase'
import { IN_WORKERS } from './in-workers'
import { getBackupPassphrase, otherPassphrases, setBackupPassphrase } from './passphrase-store'
import { forgetReplacedShop, isShopReplaced } from './replaced-shop'
import { restoreRows } from './restore-store'

export interface NamedBytes {
  name: string
  bytes: Bytes
}

/** Hears how many rows are done. */
type OnProgress = (rows: number) => void

// A phone has the memory for one of them, and no backup should catch a restored shop with the old one's code.
const inTurn = oneAtATime()

/** One moment of the shop, whatever is sold meanwhile. */
export function createBackupBytes(db: ShopDatabase, onProgress?: OnProgress): Promise<NamedBytes> {
  return inTurn(async () => {
    const { bytes, createdAt } = await sealShop(db, onProgress)
    return { bytes, name: backupFileName(new Date(createdAt)) }
  })
}

export function writeAutoBackup(db: ShopDatabase): Promise<void> {
  return inTurn(async () => {
    const sealed = await sealShop(db)
    await keepAutoBackup(sealed)
    // A shop that was replaced meanwhile is in this backup: the next one has to keep that.
    if (sealed.isReplaced) await forgetReplacedShop(db)
    await saveSettings(db, { lastAutoBackupAt: Date.now() })
  })
}

export interface InspectedBackup extends BackupManifest {
  secret: SecretKind
}

/** What a file says of itself, if this app can restore it. Nothing is decrypted. */
export function inspectBackup(bytes: Uint8Array): InspectedBackup {
  const { manifest } = readOwnBackup(bytes)
  return { ...manifest, secret: backupSecretKind(manifest) }
}

/** Gives the number of rows restored. After a failure the shop is as it was. */
export function restoreBackup(
  db: ShopDatabase,
  bytes: Uint8Array,
  secret: string,
  onProgress?: OnProgress,
): Promise<number> {
  return inTurn(async () => {
    const { manifest, open } = readOwnBackup(bytes)
    const rows = await open(secret).catch(async (error: unknown) => {
      // The code has changed since the device made this backup, perhaps before anyone saw the old one.
      for (const other of isWrongSecret(error) ? await otherPassphrases(secret) : []) {
        const opened = await open(other).catch(() => null)
        if (opened) return opened
      }
      throw error
    })
    const count = await restoreRows(db, rows, { onProgress })
    // The shop has been replaced, so this is no failure any more: the device then keeps a code of its own.
    if (backupSecretKind(manifest) === 'passphrase')
      await setBackupPassphrase(db, secret).catch(() => undefined)
    return count
  })
}

const isWrongSecret = (error: unknown) => error instanceof BackupError && error.reason === 'wrong-password'

async function sealShop(db: ShopDatabase, onProgress?: OnProgress) {
  const { passphrase } = await getBackupPassphrase(db)
  return db.readFrozen(async (frozen) => {
    const meta = await backupMeta(frozen, APP_VERSION)
    const bytes = await createBackup(meta, linesOf(frozen, onProgress), passphrase, secureRandom, IN_WORKERS)
    return { bytes, createdAt: meta.createdAt, isReplaced: await isShopReplaced(frozen) }
  })
}

async function* linesOf(frozen: Reader, onProgress?: OnProgress): AsyncGenerator<Bytes> {
  let count = 0
  for await (const page of exportRows(frozen)) {
    yield page.lines
    count += page.count
    onProgress?.(count)
  }
}

function readOwnBackup(bytes: Uint8Array): BackupFile {
  const file = readBackup(bytes, IN_WORKERS)
  if (file.manifest.schemaVersion > SCHEMA_VERSION) throw new BackupError('version')
  assertSameEdition(file.manifest, EDITION)
  return file
}
