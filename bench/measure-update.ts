import { MIGRATIONS, migrateDbIfNeeded, SCHEMA_VERSION } from '../src/core/database/migrations'
import { openBenchDatabase } from './bench-database'
import { type Comparison, summarise, timeOf } from './compare'

const ROUNDS = 6

/** The first start after an update that adds a column to the sales, against a plain start of the same shop. */
export async function measureUpdate(shop: string): Promise<Comparison> {
  const pairs: [number, number][] = []
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now()
    const { db, close } = await openBenchDatabase(shop)
    const plain = performance.now() - start
    const step = `ALTER TABLE orders ADD COLUMN bench_${round} TEXT`
    const update = await timeOf(() => migrateDbIfNeeded(db, [...MIGRATIONS, step]))
    // Or the next start would take the shop for one of a newer app.
    await db.exec(`PRAGMA user_version = ${SCHEMA_VERSION}`)
    await close()
    // The first round fills caches and compiles.
    if (round > 0) pairs.push([plain + update, plain])
  }
  return summarise(pairs)
}
