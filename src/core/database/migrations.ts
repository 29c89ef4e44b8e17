import { inTransaction, type ShopDatabase, type Statements } from './database'
import { BASE_SCHEMA } from './schema/base'
import { KONTER_BATCHES } from './schema/konter-batches'
import { KOS_GOLD_ARENA } from './schema/kos-gold-arena'
import { OPTIONS_LOYALTY_RENTALS } from './schema/options-loyalty-rentals'
import { PURCHASES_UNITS_VEHICLES } from './schema/purchases-units-vehicles'
import { SERVICES_CONTAINERS_TABLES } from './schema/services-containers-tables'

/** Shops in use have run these texts: never change one, append the next. */
export const MIGRATIONS: readonly string[] = [
  ...BASE_SCHEMA,
  ...OPTIONS_LOYALTY_RENTALS,
  ...SERVICES_CONTAINERS_TABLES,
  ...PURCHASES_UNITS_VEHICLES,
  ...KONTER_BATCHES,
  ...KOS_GOLD_ARENA,
]

export const SCHEMA_VERSION = MIGRATIONS.length

/** Brings the shop's file to the newest schema, or fails and leaves it at its last whole version. */
export async function migrateDbIfNeeded(db: ShopDatabase): Promise<void> {
  await db.exec('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;')
  const stored = await readSchemaVersion(db)
  if (stored > SCHEMA_VERSION) {
    throw new Error(`Database schema v${stored} is newer than this app (v${SCHEMA_VERSION}).`)
  }
  for (const [index, migration] of MIGRATIONS.entries()) {
    const version = index + 1
    if (version <= stored) continue
    await inTransaction(db, async (tx) => {
      await tx.exec(migration)
      await tx.exec(`PRAGMA user_version = ${version}`)
    })
  }
}

async function readSchemaVersion(db: Statements): Promise<number> {
  const row = await db.getFirst<{ user_version: number }>('PRAGMA user_version')
  return row?.user_version ?? 0
}
