/*
 * Checks both ways of emptying a shop on a database filled with a user, settings, linked records
 * and an awkwardly named table. Besides what is left, the tests look at what must work afterwards:
 * reference checks after clearing, and a fresh migration after erasing.
 */
import { expect, test } from 'vitest'
import { secureStore } from '../../platform/secure-store'
import { createUser } from '../access/user-store'
import { saveSettings } from '../shop/settings-store'
import { openTestShop } from '../testing/test-shop'
import type { ShopDatabase } from './database'
import { migrateDbIfNeeded } from './migrations'
import { clearShopData, eraseLocalData } from './wipe'

/**
 * The extra table is named `odd "name"`, which reaches SQL intact only with its inner quotes
 * doubled. The product refers to the category, so deleting the category first would be refused
 * while references are checked.
 */
async function openBusyShop() {
  const db = await openTestShop()
  await createUser(db, { name: 'Budi', role: 'OWNER', pin: '617283' })
  await saveSettings(db, { shopName: 'Toko Budi' })
  await db.exec(`
    CREATE TABLE "odd ""name""" (id TEXT);
    INSERT INTO "odd ""name""" VALUES ('a');
    INSERT INTO categories (id, name, created_at, updated_at) VALUES ('drinks', 'Minuman', 1, 1);
    INSERT INTO products (id, category_id, name, created_at, updated_at) VALUES ('tea', 'drinks', 'Teh', 1, 1);
  `)
  return db
}

/**
 * The name goes into the SQL as it stands, so the caller quotes an odd one.
 */
const count = async (db: ShopDatabase, table: string) =>
  (await db.getFirst<{ count: number }>(`SELECT COUNT(*) AS count FROM ${table}`))?.count

/**
 * Category `none` does not exist: the insert is refused only while foreign keys are enforced,
 * which makes it a probe for that.
 */
const addOrphan = (db: ShopDatabase) =>
  db.run(
    "INSERT INTO products (id, category_id, name, created_at, updated_at) VALUES ('x', 'none', 'X', 1, 1)",
  )

test('clearing leaves the people and the settings, and nothing else', async () => {
  const db = await openBusyShop()
  await clearShopData(db)
  expect(await count(db, 'users')).toBe(1)
  expect(await count(db, 'shop_settings')).toBe(1)
  expect(await count(db, 'products')).toBe(0)
  expect(await count(db, '"odd ""name"""')).toBe(0)
  await expect(addOrphan(db)).rejects.toThrow('FOREIGN KEY')
})

test('clearing that fails deletes nothing, and references are checked again', async () => {
  const db = await openBusyShop()
  // The trigger makes the delete fail partway. If `categories` was emptied before it, only a
  // rollback can bring its row back.
  await db.exec("CREATE TRIGGER stuck BEFORE DELETE ON products BEGIN SELECT RAISE(ABORT, 'stuck'); END")
  await expect(clearShopData(db)).rejects.toThrow('stuck')
  expect(await count(db, 'categories')).toBe(1)
  await expect(addOrphan(db)).rejects.toThrow('FOREIGN KEY')
})

test('after erasing, the next start makes a new shop', async () => {
  const db = await openBusyShop()
  // The passphrase lies outside the database, so dropping the tables would not remove it.
  await secureStore.write('backupPassphrase', 'old words')
  await eraseLocalData(db)
  expect(await db.getAll("SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite_%'")).toEqual([])
  expect(await secureStore.read('backupPassphrase')).toBeNull()
  // Counting users needs the table to exist again, and 0 shows that the old owner has not come
  // back.
  await migrateDbIfNeeded(db)
  expect(await count(db, 'users')).toBe(0)
})
