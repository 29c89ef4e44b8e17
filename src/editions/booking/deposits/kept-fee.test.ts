/*
 * Runs the endings of bookings against a test database. The first test goes through the stores of
 * the three kinds of record; the other two call closeWithKeptFee directly with a close step of
 * their own, to see the fee sale and the rollback apart from those stores. Each case opens its own
 * shop, so a closed record does not carry over to the next.
 */
import { expect, test } from 'vitest'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { fileContent } from '../../../sales/testing/sale-fixtures'
import { cancelRental, expireRental } from '../../rental/rentals/rental-store'
import { cancelWorkOrder } from '../../workorder/orders/work-order-store'
import { cancelAppointment, markNoShow } from '../appointments/appointment-store'
import { type CloseStep, closeWithKeptFee } from './kept-fee'

const FEE = { kind: 'NO_SHOW', method: null, customerId: null, customerName: null, userId: null } as const

/** One open record "a" of each kind, with a deposit of 50,000. */
async function openBookedShop(): Promise<ShopDatabase> {
  const db = await openTestShop()
  const { id } = await addProduct(db)
  // The start at 1 lies before the closing time of 7 used below, and the work order is already
  // IN_PROGRESS, because nothing would be kept of one that is still RECEIVED.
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

const KEEP_ALL = { policy: 'KEEP_DP', percent: 0 } as const
const KEEP_PART = { policy: 'KEEP_PERCENT', percent: 40 } as const

// KEEP_PART keeps 40 % of 50,000, which is 20,000, and gives back 30,000. The appointment and
// rental cancels are given no cutoffHours, so the default of 0 applies: no cancel is late and all
// goes back, even under KEEP_ALL. A work order goes by its status instead.
test.each([
  { end: markNoShow, rule: KEEP_PART, table: 'appointments', status: 'NO_SHOW', refunded: 30_000 },
  { end: cancelAppointment, rule: KEEP_ALL, table: 'appointments', status: 'CANCELED', refunded: 50_000 },
  { end: cancelWorkOrder, rule: KEEP_ALL, table: 'work_orders', status: 'CANCELED', refunded: 0 },
  { end: expireRental, rule: KEEP_PART, table: 'rentals', status: 'EXPIRED', refunded: 30_000 },
  { end: cancelRental, rule: KEEP_ALL, table: 'rentals', status: 'CANCELED', refunded: 50_000 },
])('one of the $table becomes $status once', async ({ end, rule, table, status, refunded }) => {
  const db = await openBookedShop()
  await end(db, 'a', { rule, now: 7 })
  // The second ending finds no open record and is refused without a write: updated_at stays 7 and
  // does not become 8.
  await expect(end(db, 'a', { now: 8 })).rejects.toThrow('bad-status')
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
  // The step only notes the sale id that it is given, which must be the one returned: with
  // something kept, it runs as the afterSave of the sale.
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

// The two amounts take the two paths: 0 runs the step in a bare transaction, 20,000 runs it within
// createSale.
test.each([0, 20_000])('keeping %i, the record closes with its sale or not at all', async (kept) => {
  const db = await openBookedShop()
  const close: CloseStep = async (tx) => {
    await tx.exec("UPDATE appointments SET status = 'NO_SHOW'")
  }
  const failure = new Error('bad-status')
  const before = await fileContent(db)
  // Writes first and rejects after, so that unchanged content proves the write was rolled back and
  // not merely skipped.
  const failing: CloseStep = (tx, saleId) => close(tx, saleId).then(() => Promise.reject(failure))
  await expect(closeWithKeptFee(db, { ...FEE, kept }, failing)).rejects.toBe(failure)
  expect(await fileContent(db)).toBe(before)

  const id = await closeWithKeptFee(db, { ...FEE, kept }, close)
  expect(await db.getAll('SELECT id FROM orders')).toEqual(kept > 0 ? [{ id }] : [])
  expect(await db.getFirst('SELECT status FROM appointments')).toEqual({ status: 'NO_SHOW' })
})
