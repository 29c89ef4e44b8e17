import { inTransaction, type ShopDatabase, type Statements } from './database'
import { countBrokenReferences, withoutReferenceChecks } from './reference-checks'
import { BASE_SCHEMA } from './schema/01-base'
import { OPTIONS_LOYALTY_RENTALS } from './schema/02-options-loyalty-rentals'
import { SERVICES_CONTAINERS_TABLES } from './schema/10-services-containers-tables'
import { PURCHASES_UNITS_VEHICLES } from './schema/21-purchases-units-vehicles'
import { KONTER_BATCHES } from './schema/34-konter-batches'
import { KOS_GOLD_ARENA } from './schema/36-kos-gold-arena'
import { NEXT_STEPS } from './schema/39-next'

/** The steps of the schema, in the order in which every shop runs them. A new one goes to `schema/39-next.ts`. */
export const MIGRATIONS: readonly string[] = [
  ...BASE_SCHEMA,
  ...OPTIONS_LOYALTY_RENTALS,
  ...SERVICES_CONTAINERS_TABLES,
  ...PURCHASES_UNITS_VEHICLES,
  ...KONTER_BATCHES,
  ...KOS_GOLD_ARENA,
  ...NEXT_STEPS,
]

export const SCHEMA_VERSION = MIGRATIONS.length

/** Brings the shop's file to the newest schema, or fails and leaves it at its last whole version. */
export async function migrateDbIfNeeded(db: ShopDatabase, steps = MIGRATIONS): Promise<void> {
  // Sent together: at a start, the page is too busy to hear of each answer at once.
  const [, stored] = await Promise.all([
    db.exec('PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON;'),
    readSchemaVersion(db),
  ])
  if (stored > steps.length) {
    throw new Error(`Database schema v${stored} is newer than this app (v${steps.length}).`)
  }
  if (stored === steps.length) return
  for (const [index, step] of steps.entries()) {
    const version = index + 1
    if (version <= stored) continue
    const run = async (tx: Statements) => {
      await tx.exec(step)
      await tx.exec(`PRAGMA user_version = ${version}`)
    }
    // Looking through all references reads every sale that the shop ever made.
    if (!TOUCHES_ROWS.test(step)) await inTransaction(db, run)
    else {
      // A table that others refer to can only be rebuilt while nobody checks.
      await withoutReferenceChecks(db, async (tx) => {
        // What was broken before must not keep the shop shut.
        const brokenBefore = await countBrokenReferences(tx)
        await run(tx)
        if ((await countBrokenReferences(tx)) > brokenBefore)
          throw new Error(`Schema step ${version} leaves rows that refer to nothing.`)
      })
    }
  }
}

/** A step without any of these words adds tables, columns and indexes: every row goes on referring to what it did. */
const TOUCHES_ROWS = /\b(INSERT|REPLACE|UPDATE|DELETE|DROP|RENAME)\b/i

async function readSchemaVersion(db: Statements): Promise<number> {
  const row = await db.getFirst<{ user_version: number }>('PRAGMA user_version')
  return row?.user_version ?? 0
}
