/*
 * Guards the way in which the file of a shop in use reaches the newest schema. The first tests
 * hold the steps themselves to their rules: their text stays, and they lose no table, column or
 * index. The next ones run `migrateDbIfNeeded` on new, old, damaged and too new files, some with
 * extra steps behind `MIGRATIONS`, and look at the version and the rows afterwards. The last ones
 * try the finished schema with rows that it has to refuse.
 */
import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { openEmptyDatabase, openTestShop } from '../testing/test-shop'
import type { ShopDatabase } from './database'
import { MIGRATIONS, migrateDbIfNeeded, SCHEMA_VERSION } from './migrations'

const readVersion = async (db: ShopDatabase) =>
  (await db.getFirst<{ user_version: number }>('PRAGMA user_version'))?.user_version

/**
 * Runs the steps by hand, without `migrateDbIfNeeded`. The version is the number of steps done: 20
 * means the steps at index 0 to 19.
 */
async function openAtVersion(version: number) {
  const db = openEmptyDatabase()
  for (const migration of MIGRATIONS.slice(0, version)) await db.exec(migration)
  await db.exec(`PRAGMA user_version = ${version}`)
  return db
}

/**
 * The amounts and times all differ, so a step that copies one into the column of another shows up
 * in a comparison.
 */
const addRental = (db: ShopDatabase, id: string, deletedAt: number | null) =>
  db.run(
    `INSERT INTO rentals (id, product_id, name_snapshot, qty, start_at, end_at, rental_unit, duration, rate,
       rent_amount, deposit_amount, deposit_method, late_fee_per_unit, late_fee, damage_fee, deposit_refunded,
       picked_up_at, returned_at, status, note, created_at, updated_at, deleted_at)
     VALUES (?, 'tent', 'Tenda', 2, 10, 20, 'DAY', 3, 4, 12, 50, 'CASH', 6, 7, 8, 9, 11, 19, 'LATE', 'robek',
       1, 2, ?)`,
    [id, deletedAt],
  )

/** The marks of all steps. A new step adds its own at the end; a mark that changes here is a shop that breaks. */
const MARKS = `
  59ae12da 85f62eb3 42324f64 c3acc39d b786edab a87022ca 479f9982 0ba25714 bf2480e7 f9e4bd82
  42c2dec4 6bd220c6 a9e712f3 a27040cd bdab9d21 32859efd d279d590 9fb16aee e6cae7ac d214dd3d
  4e7380a3 bb825311 645efa91 bc5056a0 61dadc74 b019c7af 7a2afdc9 af914dee 09fd41da 8ae911fa
  c9164bca ae8970e5 36010679 2ca14b72 099f70a9 92691259 b1ec8b01 349140c7 fd5d3e2e ab4fd17c
`

test('steps that shops in use have run stay as they are', () => {
  // A mark is the start of a hash over the whole text of a step, so even a changed space or SQL
  // comment gives another one.
  const marks = MIGRATIONS.map((step) => createHash('sha256').update(step).digest('hex').slice(0, 8))
  const shipped = MARKS.trim().split(/\s+/)
  const hint = 'Shops in use never run these steps again: put yours at the end of schema/39-next.ts'
  // Compares just as many steps as have a mark, so an edited or missing step fails here and an
  // added one below, each with its own hint.
  expect(marks.slice(0, shipped.length), hint).toEqual(shipped)
  expect(marks.slice(shipped.length), 'A new step is there: add its mark to the end of MARKS').toEqual([])
})

test('a step keeps every table, column and index, and rewrites no row, so that an older backup fits', async () => {
  const db = openEmptyDatabase()
  // Lists columns as `table.column` and indexes as `index name`. A column is optional if it may be
  // null or has a default. Indexes that SQLite makes by itself have no `sql` and are left out.
  const listAll = () =>
    db.getAll<{ name: string; isOptional: number }>(`
      SELECT t.name || '.' || c.name AS name, NOT c."notnull" OR c.dflt_value IS NOT NULL AS isOptional
      FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table'
      UNION ALL SELECT 'index ' || name, 1 FROM sqlite_schema WHERE type = 'index' AND sql IS NOT NULL`)
  let before: string[] = []
  for (const [index, step] of MIGRATIONS.entries()) {
    const hint = `step ${index + 1}`
    // The search goes over the plain text, so the word in an SQL comment or in `ON UPDATE` fails
    // the test too.
    expect(step, hint).not.toMatch(/\b(UPDATE|DELETE FROM)\b/i)
    await db.exec(step)
    const after = await listAll()
    const names = after.map(({ name }) => name)
    expect(
      before.filter((name) => !names.includes(name)),
      `${hint} loses them`,
    ).toEqual([])
    // Tells whether the table was there before this step. The dot belongs to the comparison:
    // without it, `orders` would also match `orders_new.id`. Columns of a new table may be
    // required, but one added to a known table may not, as older rows have no value for it.
    const isOld = (name: string) => before.some((known) => known.startsWith(`${name.split('.')[0]}.`))
    const added = after.filter(({ name }) => isOld(name) && !before.includes(name))
    expect(
      added.filter(({ isOptional }) => !isOptional),
      hint,
    ).toEqual([])
    // Moves on with each step, so something that one step adds and a later one drops is noticed as
    // well.
    before = names
  }
})

test('a new file ends at the newest step, and a second start changes nothing', async () => {
  const db = openEmptyDatabase()
  const listSchema = () => db.getAll('SELECT sql FROM sqlite_schema ORDER BY name')
  await migrateDbIfNeeded(db)
  const schema = await listSchema()
  await migrateDbIfNeeded(db)
  expect(await readVersion(db)).toBe(SCHEMA_VERSION)
  expect(await listSchema()).toEqual(schema)
})

/**
 * One sale with one line that refers to it: enough for a step on `orders` to touch a foreign key.
 */
async function openShopWithSale() {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO orders (id, status, created_at, updated_at) VALUES ('sale', 'PAID', 1, 1);
    INSERT INTO order_items (id, order_id, name_snapshot, price_snapshot, qty, total)
      VALUES ('line', 'sale', 'Kopi', 1, 1, 1);
  `)
  return db
}

/**
 * The `CREATE` statement as SQLite keeps it, so that a test can derive a changed table from the
 * current one.
 */
const tableOf = async (db: ShopDatabase, name: string) =>
  (await db.getFirst<{ sql: string }>('SELECT sql FROM sqlite_schema WHERE name = ?', [name]))?.sql ?? ''

test('a step can rebuild a table that others refer to, in a shop that has sold', async () => {
  const db = await openShopWithSale()
  // Allows one more payment method in the `CHECK` and renames the table. The quotes are optional
  // in the pattern because SQLite puts them around a name after `RENAME TO`.
  const widerOrders = (await tableOf(db, 'orders'))
    .replace("'KASBON')", "'KASBON', 'CARD')")
    .replace(/CREATE TABLE "?orders"?/, 'CREATE TABLE orders_new')
  const rebuild = `${widerOrders};
    INSERT INTO orders_new SELECT * FROM orders;
    DROP TABLE orders;
    ALTER TABLE orders_new RENAME TO orders`
  // With foreign keys enforced, `DROP TABLE` first deletes the rows of the table, which the line
  // of the sale would not leave without effect.
  await migrateDbIfNeeded(db, [...MIGRATIONS, rebuild])
  // Passes only if the wider `CHECK` has arrived in the table.
  await db.run("UPDATE orders SET payment_method = 'CARD'")
  expect(await db.getAll('SELECT i.id FROM orders o JOIN order_items i ON i.order_id = o.id')).toHaveLength(1)
  // Enforcement has to be on again after the steps, or later writes could leave lines without an
  // order.
  expect(await db.getFirst('PRAGMA foreign_keys')).toEqual({ foreign_keys: 1 })
})

test('a shop whose rows referred to nothing before is updated all the same', async () => {
  const db = await openShopWithSale()
  // Enforcement is off for a moment, so that the line loses its order before any step has run.
  await db.exec("PRAGMA foreign_keys = OFF; DELETE FROM orders WHERE id = 'sale'; PRAGMA foreign_keys = ON")
  // `orders` is empty by now, so the second step leaves no further line without its order; the one
  // from before must not stop the update.
  await migrateDbIfNeeded(db, [
    ...MIGRATIONS,
    'ALTER TABLE orders ADD COLUMN gift TEXT',
    'DELETE FROM orders',
  ])
  expect(await readVersion(db)).toBe(SCHEMA_VERSION + 2)
})

test('a step that leaves lines without their order is undone', async () => {
  const db = await openShopWithSale()
  const steps = [...MIGRATIONS, 'DELETE FROM orders']
  // Here the same deletion takes the order away from a line that had one. Version and order then
  // have to be as before the step.
  await expect(migrateDbIfNeeded(db, steps)).rejects.toThrow('refer to nothing')
  expect(await readVersion(db)).toBe(SCHEMA_VERSION)
  expect(await db.getAll('SELECT id FROM orders')).toHaveLength(1)
})

test('an older file keeps its rentals, deleted ones included, and can mark them lost', async () => {
  const db = await openAtVersion(20)
  await db.run("INSERT INTO products (id, name, created_at, updated_at) VALUES ('tent', 'Tenda', 1, 1)")
  await addRental(db, 'live', null)
  await addRental(db, 'deleted', 30)
  // Shows that the old table does not know this status yet, so the same update at the end proves
  // the change.
  await expect(db.run("UPDATE rentals SET status = 'LOST'")).rejects.toThrow('CHECK')
  const before = await db.getAll<object>('SELECT * FROM rentals ORDER BY id')

  await migrateDbIfNeeded(db)

  const after = await db.getAll<object>('SELECT * FROM rentals ORDER BY id')
  // All old values have to come through unchanged, for the deleted rental too; the columns added
  // since start as null or 0.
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
  // Cut to a fixed number, so that the message stays the same when steps are added.
  const steps = MIGRATIONS.slice(0, 38)
  await expect(migrateDbIfNeeded(db, steps)).rejects.toThrow(
    'Database schema v40 is newer than this app (v38).',
  )
  expect(await readVersion(db)).toBe(40)
  // The refusal has to come before anything is created in the file.
  expect(await db.getAll('SELECT name FROM sqlite_master')).toEqual([])
})

test('a migration that fails half-way leaves the last whole version, and works once it can', async () => {
  const db = await openAtVersion(37)
  // Stands in the way of a later step that makes a table of this name.
  await db.exec('CREATE TABLE play_segments (id TEXT)')
  await expect(migrateDbIfNeeded(db)).rejects.toThrow('play_segments')
  expect(await readVersion(db)).toBe(37)
  // The finished schema has this table, so finding it here would mean that part of the failed work
  // was kept.
  expect(await db.getAll("SELECT name FROM sqlite_master WHERE name = 'arena_stations'")).toEqual([])

  await db.exec('DROP TABLE play_segments')
  await migrateDbIfNeeded(db)
  expect(await readVersion(db)).toBe(SCHEMA_VERSION)
})

const addShift = (id: string, status: string) =>
  `INSERT INTO shifts (id, status, opened_by, opened_at) VALUES ('${id}', '${status}', 'owner', 1)`
/**
 * `deletedAt` goes into the statement as SQL, so 'NULL' becomes a real null. The code is the same
 * for all coupons, which makes them compete for it.
 */
const addCoupon = (id: string, deletedAt: string) =>
  `INSERT INTO coupons (id, code, name, type, value, created_at, updated_at, deleted_at)
   VALUES ('${id}', 'HEMAT', 'Hemat', 'AMOUNT', 1, 1, 1, ${deletedAt})`
/**
 * `room` is SQL as well and brings its own quotes. Contracts without a room do not compete, as a
 * unique index takes nulls as different from each other.
 */
const addContract = (id: string, room: string, status: string) =>
  `INSERT INTO contracts (id, customer_id, room_id, subject_name, start_date, billing_day, status, created_at,
     updated_at) VALUES ('${id}', 'sari', ${room}, 'A1', 1, 1, '${status}', 1, 1)`
/**
 * Equal times are accepted, 5 to 4 is not. A comparison with null is neither true nor false, and a
 * `CHECK` lets that pass.
 */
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
  // The rows that the cases refer to are put in first, so that a refusal comes from the rule and
  // not from a missing owner, customer, room or station.
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO users (id, name, role, pin_hash, pin_salt, created_at, updated_at)
      VALUES ('owner', 'Budi', 'OWNER', '', '', 1, 1);
    INSERT INTO customers (id, name, created_at, updated_at) VALUES ('sari', 'Sari', 1, 1);
    INSERT INTO rooms (id, name, created_at, updated_at) VALUES ('a1', 'A1', 1, 1);
    INSERT INTO arena_stations (id, name, created_at, updated_at) VALUES ('ps', 'PS 1', 1, 1);
  `)
  // All of these share one shop and go in by order, so the refused row meets what they left.
  for (const statement of accepted) await db.run(statement)
  // SQLite uses these words for unique, check and foreign key rules alike, so one expectation fits
  // all cases.
  await expect(db.run(refused)).rejects.toThrow('constraint failed')
})
