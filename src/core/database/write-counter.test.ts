/*
 * Measures how far `dbVersion` moves during single writes, a read and a failed transaction.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../testing/test-shop'
import { inTransaction } from './database'
import { dbVersion, trackWrites } from './write-counter'

test('a write counts once when it has ended, a transaction as one, a read never', async () => {
  const db = await openTestShop()
  trackWrites(db)
  // A second wrapping would count each write twice, so this call must change nothing.
  trackWrites(db)
  const countDuring = async (work: () => Promise<unknown>) => {
    const before = dbVersion()
    // A refused write counts too, so its error is swallowed here.
    await work().catch(() => undefined)
    return dbVersion() - before
  }
  const addSetting = "INSERT INTO shop_settings (key, value) VALUES ('a', 'b')"

  expect(await countDuring(() => db.run(addSetting))).toBe(1)
  expect(await countDuring(() => db.run(addSetting))).toBe(1)
  expect(await countDuring(() => db.exec('DELETE FROM shop_settings'))).toBe(1)
  expect(await countDuring(() => db.getAll('SELECT * FROM shop_settings'))).toBe(0)
  const addTwice = () =>
    inTransaction(db, async (tx) => {
      // The first insert fits the emptied table, the second repeats its key and fails. Both are
      // undone, yet the count rises by one.
      await tx.run(addSetting)
      await tx.run(addSetting)
    })
  expect(await countDuring(addTwice)).toBe(1)
  expect(await db.getAll('SELECT * FROM shop_settings')).toEqual([])
})
