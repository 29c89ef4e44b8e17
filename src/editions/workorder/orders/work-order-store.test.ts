/*
 * Runs work orders through the store on a fresh test database, from numbering through the steps to
 * cancelling or pick-up. Beside the order itself, the tests look at the cash movements, the sales
 * and the stock, since closing an order changes those as well. Several tests repeat an action to
 * show that it takes effect once.
 */
import { expect, test } from 'vitest'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { deleteCustomer } from '../../../customers/customer-store'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { checkBooks } from '../../../sales/testing/check-books'
import { startShift } from '../../../sales/testing/sale-fixtures'
import { march, settle } from '../../booking/testing/booking-fixtures'
import { addWorkOrder, makeReady, readWorkOrder, workLine } from '../testing/work-order-fixtures'
import {
  advanceWorkOrder,
  cancelWorkOrder,
  countReady,
  listOpenWorkOrders,
  workOrderCart,
} from './work-order-store'

/**
 * Sorted by rowid, so the movements come in the order in which they were written.
 */
const drawer = (db: ShopDatabase) => db.getAll('SELECT amount, reason FROM shift_movements ORDER BY rowid')
const STALE = { name: 'WorkOrderError', reason: 'bad-status' }

test('numbers begin anew at midnight, and a failed save leaves no gap', async () => {
  const db = await openTestShop()
  await addWorkOrder(db, {}, march(10, 8))
  // This save fails on its quantity of 0, yet the next order gets 002, so the failed one used up
  // no number.
  await expect(addWorkOrder(db, { items: [workLine({ qty: 0 })] }, march(10, 9))).rejects.toThrow()
  await expect(addWorkOrder(db, { items: [] })).rejects.toMatchObject({ reason: 'empty' })
  await addWorkOrder(db, {}, march(10, 23, 59))
  await addWorkOrder(db, {}, march(11))
  expect((await listOpenWorkOrders(db)).map(({ number }) => number)).toEqual([
    'T-20260310-001',
    'T-20260310-002',
    'T-20260311-001',
  ])
})

test('a step is taken once, and none is skipped', async () => {
  const db = await openTestShop()
  const id = await addWorkOrder(db)
  // The status given as the present one is right here, but READY is not the step that follows it.
  await expect(advanceWorkOrder(db, id, 'RECEIVED', 'READY')).rejects.toMatchObject(STALE)
  await makeReady(db, id, march(10))
  // Here the step itself is valid, but the order has already left the status that the caller
  // names.
  await expect(advanceWorkOrder(db, id, 'IN_PROGRESS', 'READY')).rejects.toMatchObject(STALE)
  expect(await readWorkOrder(db, id)).toMatchObject({
    status: 'READY',
    readyAt: march(10),
    depositMethod: null,
  })
  expect(await countReady(db)).toBe(1)
})

// Before the work is ready the whole deposit goes back, and afterwards the rule keeps 50% of
// 20,000. A deposit by transfer leaves no trace in the drawer.
test.each([
  { isReady: false, depositMethod: 'CASH', back: 20_000, moved: [20_000, 20_000] },
  { isReady: true, depositMethod: 'CASH', back: 10_000, moved: [20_000, 10_000] },
  { isReady: true, depositMethod: 'TRANSFER', back: 10_000, moved: [] },
] as const)(
  'a cancel gives back $back of a $depositMethod deposit, once',
  async ({ isReady, depositMethod, back, moved }) => {
    const db = await openTestShop()
    await startShift(db)
    const id = await addWorkOrder(db, { deposit: 20_000, depositMethod })
    if (isReady) await makeReady(db, id)
    const cancel = () => cancelWorkOrder(db, id, { rule: { policy: 'KEEP_PERCENT', percent: 50 } })
    // Both cancels start together, and the second must find the order closed instead of paying the
    // deposit back again.
    expect(await Promise.allSettled([cancel(), cancel()])).toMatchObject([
      { status: 'fulfilled' },
      { reason: STALE },
    ])
    expect(await readWorkOrder(db, id)).toMatchObject({
      status: 'CANCELED',
      depositRefunded: back,
      orderId: null,
    })
    expect(await drawer(db)).toMatchObject(moved.map((amount) => ({ amount })))
    // What the shop keeps is booked as a sale, here 20,000 - 10,000 = 10,000. TOTAL gives 0 where
    // SUM would give null, so the case without a fee needs no exception.
    expect(await db.getFirst('SELECT TOTAL(grand_total) AS fee FROM orders')).toEqual({ fee: 20_000 - back })
  },
)

test('a pick-up sells at the agreed price, also to a customer who was deleted, and only once', async () => {
  const db = await openTestShop()
  await startShift(db)
  const customer = await addCustomer(db)
  // The catalogue asks 99,000 but the order agreed on 25,000. Two of them make 50,000, so the
  // deposit of 60,000 leaves 10,000 to return, which the higher price would not.
  const oil = await addProduct(db, { price: 99_000, trackStock: true, stock: 3 })
  const items = [workLine({ productId: oil.id, qty: 2, price: 25_000 })]
  const id = await addWorkOrder(db, { customerId: customer.id, items, deposit: 60_000 })
  await makeReady(db, id)
  await deleteCustomer(db, customer.id)
  const cart = workOrderCart(await readWorkOrder(db, id))

  const sale = await settle(db, cart)
  // The same cart is paid a second time, as a stale screen might do, and is refused because its
  // order is closed.
  await expect(settle(db, cart)).rejects.toMatchObject({ reason: 'service-closed' })
  expect(await readWorkOrder(db, id)).toMatchObject({
    status: 'PICKED_UP',
    orderId: sale.id,
    depositRefunded: 10_000,
    items: [{ stock: 1 }],
  })
  expect(await drawer(db)).toEqual([
    { amount: 60_000, reason: 'sys:deposit.WORK_ORDER' },
    { amount: 10_000, reason: 'sys:refund.WORK_ORDER' },
  ])
  expect(await checkBooks(db)).toEqual([])
})

// The name given at the till replaces the one on the order, even when the till names nobody.
test.each(['Joko', null])('after the pick-up the till says who did the work: %s', async (staffName) => {
  const db = await openTestShop()
  const id = await addWorkOrder(db, { staffName: 'Agus' })
  await makeReady(db, id)
  const order = await readWorkOrder(db, id)
  expect(order.staffName).toBe('Agus')
  await settle(db, { ...workOrderCart(order), staffName })
  expect((await readWorkOrder(db, id)).staffName).toBe(staffName)
})
