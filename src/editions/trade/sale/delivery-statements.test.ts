import { beforeEach, expect, test } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import {
  DELIVERY_START_SQL,
  MARK_DELIVERED_SQL,
  MARK_FAILED_SQL,
  PENDING_DELIVERY_WHERE,
  RETRY_DELIVERY_SQL,
  SAVE_CUSTOMER_ADDRESS_SQL,
  UPDATE_DELIVERY_SQL,
} from './delivery-statements'

let db: ShopDatabase

beforeEach(async () => {
  db = await openTestShop()
  await db.exec("INSERT INTO orders (id, status, created_at, updated_at) VALUES ('sale', 'PAID', 1, 1)")
  await db.run(DELIVERY_START_SQL, ['Jl. Mawar', 'sale'])
})

const changes = async (sql: string, ...params: (string | number | null)[]) =>
  (await db.run(sql, params)).changes
const pending = async () =>
  (await db.getAll(`SELECT id FROM orders o WHERE ${PENDING_DELIVERY_WHERE}`)).length

test('a delivery fails once, is tried again and ends delivered', async () => {
  expect(await changes(DELIVERY_START_SQL, 'Jl. Melati', 'sale')).toBe(0)
  expect(await changes(MARK_FAILED_SQL, 5, 'sale', 'tutup')).toBe(1)
  expect(await changes(MARK_FAILED_SQL, 6, 'sale', 'tutup')).toBe(0)
  expect(await changes(RETRY_DELIVERY_SQL, 7, 'sale')).toBe(1)
  expect(await changes(MARK_FAILED_SQL, 8, 'sale', null)).toBe(1)
  expect(await pending()).toBe(1)
  expect(await changes(MARK_DELIVERED_SQL, 9, 'sale', null)).toBe(1)
  expect(await pending()).toBe(0)
  expect(await changes(UPDATE_DELIVERY_SQL, 'x', null, null, null, 9, 'sale')).toBe(0)
  expect(
    await db.getFirst(
      'SELECT delivery_address, delivery_attempts, delivery_failed_at, delivered_at FROM orders',
    ),
  ).toEqual({
    delivery_address: 'Jl. Mawar',
    delivery_attempts: 2,
    delivery_failed_at: null,
    delivered_at: 9,
  })
})

test.each(["status = 'CANCELED'", "refund_status = 'FULL'"])(
  'nothing is delivered once %s',
  async (undone) => {
    await db.exec(`UPDATE orders SET ${undone}`)
    expect(await pending()).toBe(0)
    expect(await changes(MARK_DELIVERED_SQL, 9, 'sale', null)).toBe(0)
    expect(await changes(MARK_FAILED_SQL, 9, 'sale', null)).toBe(0)
  },
)

test('only a customer without an address gets the one typed', async () => {
  await db.exec(`
    INSERT INTO customers (id, name, address, created_at, updated_at)
    VALUES ('none', 'a', NULL, 1, 1), ('blank', 'b', '  ', 1, 1), ('known', 'c', 'Jl. Lama', 1, 1)
  `)
  for (const id of ['none', 'blank', 'known']) await db.run(SAVE_CUSTOMER_ADDRESS_SQL, ['Jl. Baru', 9, id])
  const rows = await db.getAll<{ address: string }>('SELECT address FROM customers ORDER BY name')
  expect(rows.map((row) => row.address)).toEqual(['Jl. Baru', 'Jl. Baru', 'Jl. Lama'])
})
