/*
 * Checks the wipe order against the real schema, and the seeding that uses it against a fresh test
 * shop. The first test reads tables and foreign keys from SQLite itself, so a new table fails it
 * until it is listed as wiped or kept. The others cover a failed seeding, what counts as the
 * shop's own records, and the note left for backups.
 */
import { expect, test } from 'vitest'
import { isShopReplaced } from '../backup/replaced-shop'
import { addProduct } from '../catalog/testing/catalog-fixtures'
import { openTestShop } from '../core/testing/test-shop'
import { seedInFrame } from './seed-frame'
import { hasOwnRecords, WIPE_ORDER } from './wipe-store'

const KEPT = ['users', 'shop_settings', 'bank_accounts', 'coupons', 'membership_tiers', 'dining_tables']

test('every table is wiped or kept, and none is wiped before one that refers to it', async () => {
  const db = await openTestShop()
  const tables = "sqlite_master t WHERE t.type = 'table' AND t.name NOT LIKE 'sqlite_%'"
  const names = await db.getAll<{ name: string }>(`SELECT name FROM ${tables}`)
  // Both sides are sorted lists, not sets, so a table named twice fails as surely as one left out.
  expect([...WIPE_ORDER, ...KEPT].sort()).toEqual(names.map(({ name }) => name).sort())

  const references = await db.getAll<{ child: string; parent: string }>(
    `SELECT t.name AS child, k."table" AS parent FROM sqlite_master t, pragma_foreign_key_list(t.name) k`,
  )
  // Kept tables rank after all the wiped ones. A kept table that refers to a wiped one therefore
  // fails, while the reverse passes; a table that refers to itself has equal places and passes
  // too.
  const placeOf = (table: string) => (KEPT.includes(table) ? WIPE_ORDER.length : WIPE_ORDER.indexOf(table))
  // Guards the next check, which an empty list of references would pass.
  expect(references.length).toBeGreaterThan(50)
  expect(references.filter(({ child, parent }) => placeOf(child) > placeOf(parent))).toEqual([])
})

test('a seeder that fails after the wipe leaves the shop as it was', async () => {
  const db = await openTestShop()
  await addProduct(db, { name: 'Kopi' })
  const failing = seedInFrame(db, { replace: true }, () => Promise.reject(new Error('Full')))
  await expect(failing).rejects.toThrow('Full')
  expect(await db.getAll('SELECT name FROM products')).toEqual([{ name: 'Kopi' }])
})

const kadar = (values: string) =>
  `INSERT INTO gold_kadars (id, name, purity, buyback_percent, created_at, updated_at) VALUES ('k', ${values}, 1, 1)`

// Counters and unchanged default kadars do not count as own records; a default one counts once its
// buyback percent is set.
test.each([
  ['a counter', false, "INSERT INTO sequences (name, value) VALUES ('queue-20260310', 3)"],
  ['a default kadar', false, kadar("'22K', 916, NULL")],
  ['a kadar with its own buyback percent', true, kadar("'22K', 916, 90")],
  ['a kadar of its own', true, kadar("'20K', 833, NULL")],
  ['a customer', true, "INSERT INTO customers (id, name, created_at, updated_at) VALUES ('c', 'Sari', 1, 1)"],
])('a shop with only %s has records of its own: %s', async (_, hasOwn, sql) => {
  const db = await openTestShop()
  await db.run(sql)
  expect(await hasOwnRecords(db)).toBe(hasOwn)
})

test('demo data in place of a shop is noted for its backups', async () => {
  const db = await openTestShop()
  const seed = (replace: boolean) => seedInFrame(db, { replace }, async () => undefined)
  await seed(false)
  expect(await isShopReplaced(db)).toBe(false)
  await seed(true)
  expect(await isShopReplaced(db)).toBe(true)
})
