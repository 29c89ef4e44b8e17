import { expect, test } from 'vitest'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { fileContent } from '../../../sales/testing/sale-fixtures'
import {
  CANCEL_APPOINTMENT_SQL,
  CANCEL_RENTAL_SQL,
  CANCEL_WORK_ORDER_SQL,
  EXPIRE_RENTAL_SQL,
  NO_SHOW_SQL,
} from './closing-statements'
import { type CloseStep, closeWithKeptFee } from './kept-fee'

const FEE = { kind: 'NO_SHOW', method: null, customerId: null, customerName: null, userId: null } as const

/** One open record "a" of each kind, with a deposit of 50,000. */
async function openBookedShop(): Promise<ShopDatabase> {
  const db = await openTestShop()
  const { id } = await addProduct(db)
  await db.exec(`
    INSERT INTO appointments (id, service_name, start_at, end_at, status, deposit, created_at, updated_at)
    VALUES ('a', 'Potong', 1, 2, 'BOOKED', 50000, 1, 1);
    INSERT INTO work_orders (id, number, status, deposit, created_at, updated_at)
    VALUES ('a', 'a', 'IN_PROGRESS', 50000, 1, 1);
    INSERT INTO rentals (id, product_id, name_snapshot, start_at, end_at, rental_unit, duration, deposit_amount,
      created_at, updated_at)
    VALUES ('a', '${id}', 'Tenda', 1, 2, 'DAY', 1, 50000, 1, 1)`)
  return db
}

test.each([
  { sql: NO_SHOW_SQL, table: 'appointments', status: 'NO_SHOW', kept: 20_000, refunded: 30_000 },
  { sql: CANCEL_APPOINTMENT_SQL, table: 'appointments', status: 'CANCELED', kept: -1, refunded: 50_000 },
  { sql: CANCEL_WORK_ORDER_SQL, table: 'work_orders', status: 'CANCELED', kept: 60_000, refunded: 0 },
  { sql: EXPIRE_RENTAL_SQL, table: 'rentals', status: 'EXPIRED', kept: 20_000, refunded: 30_000 },
  { sql: CANCEL_RENTAL_SQL, table: 'rentals', status: 'CANCELED', kept: 0, refunded: 50_000 },
])('one of the $table becomes $status once', async ({ sql, table, status, kept, refunded }) => {
  const db = await openBookedShop()
  expect(await db.run(sql, [7, kept, 'a'])).toEqual({ changes: 1 })
  expect(await db.run(sql, [8, 1, 'a'])).toEqual({ changes: 0 })
  expect(await db.getFirst(`SELECT status, deposit_refunded, updated_at FROM ${table}`)).toEqual({
    status,
    deposit_refunded: refunded,
    updated_at: 7,
  })
})

test.each([
  { method: null, paidBy: 'CASH' },
  { method: 'TRANSFER', paidBy: 'TRANSFER' },
] as const)('what is kept of a deposit by $paidBy is a sale paid from it', async ({ method, paidBy }) => {
  const db = await openBookedShop()
  const { id: customerId } = await addCustomer(db)
  const closedBy: (string | null)[] = []
  const id = await closeWithKeptFee(db, { ...FEE, kept: 12_501, method, customerId }, async (_tx, saleId) => {
    closedBy.push(saleId)
  })
  expect(closedBy).toEqual([id])
  expect(await db.getAll('SELECT id, status, grand_total, balance_due, customer_id FROM orders')).toEqual([
    { id, status: 'PAID', grand_total: 12_501, balance_due: 0, customer_id: customerId },
  ])
  expect(await db.getAll('SELECT name_snapshot FROM order_items')).toEqual([
    { name_snapshot: 'Biaya tidak datang' },
  ])
  expect(await db.getAll('SELECT method, amount, note FROM payments')).toEqual([
    { method: paidBy, amount: 12_501, note: 'DP ditahan' },
  ])
})

test.each([0, 20_000])('keeping %i, the record closes with its sale or not at all', async (kept) => {
  const db = await openBookedShop()
  const close: CloseStep = async (tx) => {
    await tx.run(NO_SHOW_SQL, [7, kept, 'a'])
  }
  const failure = new Error('bad-status')
  const before = await fileContent(db)
  const failing: CloseStep = (tx, saleId) => close(tx, saleId).then(() => Promise.reject(failure))
  await expect(closeWithKeptFee(db, { ...FEE, kept }, failing)).rejects.toBe(failure)
  expect(await fileContent(db)).toBe(before)

  const id = await closeWithKeptFee(db, { ...FEE, kept }, close)
  expect(await db.getAll('SELECT id FROM orders')).toEqual(kept > 0 ? [{ id }] : [])
  expect(await db.getFirst('SELECT status FROM appointments')).toEqual({ status: 'NO_SHOW' })
})
