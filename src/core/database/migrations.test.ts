import { expect, test } from 'vitest'
import { openEmptyDatabase, openTestShop } from '../testing/test-shop'
import type { ShopDatabase } from './database'
import { MIGRATIONS, migrateDbIfNeeded, SCHEMA_VERSION } from './migrations'

const readVersion = async (db: ShopDatabase) =>
  (await db.getFirst<{ user_version: number }>('PRAGMA user_version'))?.user_version

async function openAtVersion(version: number) {
  const db = openEmptyDatabase()
  for (const migration of MIGRATIONS.slice(0, version)) await db.exec(migration)
  await db.exec(`PRAGMA user_version = ${version}`)
  return db
}

const addRental = (db: ShopDatabase, id: string, deletedAt: number | null) =>
  db.run(
    `INSERT INTO rentals (id, product_id, name_snapshot, qty, start_at, end_at, rental_unit, duration, rate,
       rent_amount, deposit_amount, deposit_method, late_fee_per_unit, late_fee, damage_fee, deposit_refunded,
       picked_up_at, returned_at, status, note, created_at, updated_at, deleted_at)
     VALUES (?, 'tent', 'Tenda', 2, 10, 20, 'DAY', 3, 4, 12, 50, 'CASH', 6, 7, 8, 9, 11, 19, 'LATE', 'robek',
       1, 2, ?)`,
    [id, deletedAt],
  )

test('a new file gets every table, and a second start changes nothing', async () => {
  const db = openEmptyDatabase()
  await migrateDbIfNeeded(db)
  await migrateDbIfNeeded(db)
  expect(await readVersion(db)).toBe(38)
  const tables = await db.getAll("SELECT name FROM sqlite_master WHERE type = 'table'")
  expect(tables).toHaveLength(62)
})

test('an older file keeps its rentals, deleted ones included, and can mark them lost', async () => {
  const db = await openAtVersion(20)
  await db.run("INSERT INTO products (id, name, created_at, updated_at) VALUES ('tent', 'Tenda', 1, 1)")
  await addRental(db, 'live', null)
  await addRental(db, 'deleted', 30)
  await expect(db.run("UPDATE rentals SET status = 'LOST'")).rejects.toThrow('CHECK')
  const before = await db.getAll<object>('SELECT * FROM rentals ORDER BY id')

  await migrateDbIfNeeded(db)

  const after = await db.getAll<object>('SELECT * FROM rentals ORDER BY id')
  expect(after).toEqual(
    before.map((rental) => ({
      ...rental,
      reminded_for: null,
      damage_note: null,
      damage_photo: null,
      debt_amount: 0,
    })),
  )
  await db.run("UPDATE rentals SET status = 'LOST'")
})

test('a file of a newer app is refused and left as it is', async () => {
  const db = openEmptyDatabase()
  await db.exec('PRAGMA user_version = 40')
  await expect(migrateDbIfNeeded(db)).rejects.toThrow('Database schema v40 is newer than this app (v38).')
  expect(await readVersion(db)).toBe(40)
  expect(await db.getAll('SELECT name FROM sqlite_master')).toEqual([])
})

test('a migration that fails half-way leaves the last whole version, and works once it can', async () => {
  const db = await openAtVersion(SCHEMA_VERSION - 1)
  await db.exec('CREATE TABLE play_segments (id TEXT)')
  await expect(migrateDbIfNeeded(db)).rejects.toThrow('play_segments')
  expect(await readVersion(db)).toBe(SCHEMA_VERSION - 1)
  expect(await db.getAll("SELECT name FROM sqlite_master WHERE name = 'arena_stations'")).toEqual([])

  await db.exec('DROP TABLE play_segments')
  await migrateDbIfNeeded(db)
  expect(await readVersion(db)).toBe(SCHEMA_VERSION)
})

const addShift = (id: string, status: string) =>
  `INSERT INTO shifts (id, status, opened_by, opened_at) VALUES ('${id}', '${status}', 'owner', 1)`
const addCoupon = (id: string, deletedAt: string) =>
  `INSERT INTO coupons (id, code, name, type, value, created_at, updated_at, deleted_at)
   VALUES ('${id}', 'HEMAT', 'Hemat', 'AMOUNT', 1, 1, 1, ${deletedAt})`
const addContract = (id: string, room: string, status: string) =>
  `INSERT INTO contracts (id, customer_id, room_id, subject_name, start_date, billing_day, status, created_at,
     updated_at) VALUES ('${id}', 'sari', ${room}, 'A1', 1, 1, '${status}', 1, 1)`
const addPlay = (id: string, startedAt: string, endedAt: string) =>
  `INSERT INTO play_sessions (id, station_id, status, started_at, ended_at, created_at, updated_at)
   VALUES ('${id}', 'ps', 'STOPPED', ${startedAt}, ${endedAt}, 1, 1)`

test.each([
  {
    rule: 'only one shift is open',
    accepted: [addShift('a', 'CLOSED'), addShift('b', 'CLOSED'), addShift('c', 'OPEN')],
    refused: addShift('d', 'OPEN'),
  },
  {
    rule: 'a coupon code is free again once its coupon is deleted',
    accepted: [addCoupon('a', '5'), addCoupon('b', 'NULL')],
    refused: addCoupon('c', 'NULL'),
  },
  {
    rule: 'a room has one running contract',
    accepted: [
      addContract('a', "'a1'", 'ENDED'),
      addContract('b', "'a1'", 'ACTIVE'),
      addContract('c', 'NULL', 'ACTIVE'),
      addContract('d', 'NULL', 'ACTIVE'),
    ],
    refused: addContract('e', "'a1'", 'ACTIVE'),
  },
  {
    rule: 'play does not end before it starts',
    accepted: [addPlay('a', 'NULL', 'NULL'), addPlay('b', '5', 'NULL'), addPlay('c', '5', '5')],
    refused: addPlay('d', '5', '4'),
  },
  {
    rule: 'a line belongs to an order that exists',
    accepted: ["INSERT INTO orders (id, status, created_at, updated_at) VALUES ('sale', 'HELD', 1, 1)"],
    refused: `INSERT INTO order_items (id, order_id, name_snapshot, price_snapshot, qty, total)
      VALUES ('line', 'other', 'Kopi', 1, 1, 1)`,
  },
])('the file itself sees to it that $rule', async ({ accepted, refused }) => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO users (id, name, role, pin_hash, pin_salt, created_at, updated_at)
      VALUES ('owner', 'Budi', 'OWNER', '', '', 1, 1);
    INSERT INTO customers (id, name, created_at, updated_at) VALUES ('sari', 'Sari', 1, 1);
    INSERT INTO rooms (id, name, created_at, updated_at) VALUES ('a1', 'A1', 1, 1);
    INSERT INTO arena_stations (id, name, created_at, updated_at) VALUES ('ps', 'PS 1', 1, 1);
  `)
  for (const statement of accepted) await db.run(statement)
  await expect(db.run(refused)).rejects.toThrow('constraint failed')
})
