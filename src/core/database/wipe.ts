import { secureStore } from '../../platform/secure-store'
import { BACKUP_PASSPHRASE, REPLACED_PASSPHRASES } from '../shop/settings-store'
import type { ShopDatabase, Statements } from './database'
import { withoutReferenceChecks } from './reference-checks'

/** What stays when a shop starts over with the same people and settings. */
const KEPT_TABLES: readonly string[] = ['users', 'shop_settings']

/** Deletes every record but the users and the settings. The app has to start again after it. */
export function clearShopData(db: ShopDatabase): Promise<void> {
  return withoutReferenceChecks(db, async (tx) => {
    for (const table of await listTables(tx)) {
      if (!KEPT_TABLES.includes(table)) await tx.run(`DELETE FROM ${quoted(table)}`)
    }
  })
}

/** Leaves an empty file, as on a fresh install. The app has to start again after it. */
export async function eraseLocalData(db: ShopDatabase): Promise<void> {
  await withoutReferenceChecks(db, async (tx) => {
    for (const table of await listTables(tx)) await tx.exec(`DROP TABLE ${quoted(table)}`)
    // In the same transaction: a version without its tables would never open again.
    await tx.exec('PRAGMA user_version = 0')
  })
  for (const name of [BACKUP_PASSPHRASE, REPLACED_PASSPHRASES]) await secureStore.remove(name)
}

async function listTables(db: Statements): Promise<string[]> {
  const tables = await db.getAll<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'",
  )
  return tables.map((table) => table.name)
}

function quoted(name: string): string {
  return `"${name.replaceAll('"', '""')}"`
}
