/*
 * Tests lending, returning, losing and swapping containers on a real test database. Most
 * expectations build on `openWithLoans`, which leaves six containers with one customer and four
 * empties in the shop. Each container paid for at once carries a deposit of 45,000, while those on
 * kasbon carry none. Time is faked, because the order of the loans decides which deposit goes back
 * first.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { readProduct } from '../../../catalog/testing/catalog-fixtures'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { listMovements } from '../../../sales/shifts/shift-store'
import { fileContent, startShift } from '../../../sales/testing/sale-fixtures'
import { addReturnable, sellContainers } from '../testing/container-fixtures'
import {
  closedLoans,
  containerSummary,
  customerContainers,
  depotSwap,
  forfeitLoans,
  listReturnables,
  returnEmpties,
} from './container-loan-store'

afterEach(() => {
  vi.useRealTimers()
})

/** Sari holds one paid for in cash, then three by transfer, then two on kasbon. */
async function openWithLoans() {
  runAs('agen')
  // Only `Date` is faked. Real timers keep running, so asynchronous work does not hang.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 9) })
  const db = await openTestShop()
  const galon = await addReturnable(db)
  const { id: customerId } = await addCustomer(db, { name: 'Sari' })
  for (const [qty, method] of [
    [1, 'CASH'],
    [3, 'TRANSFER'],
    [2, 'KASBON'],
  ] as const) {
    // The sales must run one after another, with a second between them, to give the loans distinct
    // times and a certain order.
    await sellContainers(db, galon, { qty, method, customerId })
    vi.advanceTimersByTime(1000)
  }
  return { db, holding: { customerId, productId: galon.id } }
}

test('deposits go back the way they came, the oldest first, and only cash leaves the drawer', async () => {
  const { db, holding } = await openWithLoans()
  // The shift is open before the first return, so that cash paid out has a drawer to be booked on.
  const shiftId = await startShift(db, 100_000)
  const take = (qty: number) => returnEmpties(db, { ...holding, qty })

  // Takes the one paid in cash and one of the three by transfer: 45,000 + 45,000, of which 45,000
  // is not cash.
  expect(await take(2)).toEqual({ refund: 90_000, otherRefund: 45_000 })
  // 6 - 2 = 4 are still out. The two left by transfer hold 90,000 and the two on kasbon nothing.
  // Empties rise from 4 to 6.
  expect(await containerSummary(db)).toEqual({ held: 4, deposit: 90_000, empties: 6 })
  expect(await take(2)).toEqual({ refund: 90_000, otherRefund: 90_000 })
  // The last two were sold on kasbon, so no deposit was paid and none goes back.
  expect(await take(2)).toEqual({ refund: 0, otherRefund: 0 })
  // Three returns leave one movement: the later two had no cash in them.
  expect(await listMovements(db, shiftId)).toMatchObject([
    { type: 'PAY_OUT', amount: 45_000, reason: 'sys:refund.CONTAINER' },
  ])
  expect(await customerContainers(db, holding.customerId)).toBeNull()
})

test('a loss closes what is still open, and brings no empties', async () => {
  const { db, holding } = await openWithLoans()
  // Closes the first loan at 100 and takes two of the three by transfer. One of those and the two
  // on kasbon stay open.
  await returnEmpties(db, { ...holding, qty: 3 }, 100)
  // 1 + 2 containers are lost, but only the one by transfer has a deposit to forfeit.
  expect(await forfeitLoans(db, holding, 200)).toEqual({ qty: 3, amount: 45_000 })
  // Empties are 4 + 3 returned. The three lost add nothing.
  expect(await containerSummary(db)).toEqual({ held: 0, deposit: 0, empties: 7 })
  const closed = await closedLoans(db)
  // The loan with both returns and a loss counts as closed at the loss, 200, and not at its return
  // at 100.
  expect(closed.map(({ closedAt }) => closedAt)).toEqual([200, 200, 100])
  expect(closed.find(({ qtyOut }) => qtyOut === 3)).toMatchObject({
    qtyReturned: 2,
    lostQty: 1,
    refunded: 90_000,
    forfeited: 45_000,
  })
})

test('a canceled sale takes back what it lent, and the empties that are still there', async () => {
  const { db, holding } = await openWithLoans()
  const galon = await readProduct(db, holding.productId)
  const swap = await sellContainers(db, galon, { qty: 2, mode: 'SWAP' })
  const loan = await sellContainers(db, galon, { customerId: holding.customerId })
  // The swap brings two empties, 4 + 2 = 6, and lends nothing. The other sale lends one, 6 + 1 =
  // 7.
  expect(await containerSummary(db)).toMatchObject({ held: 7, empties: 6 })
  // Leaves one empty, fewer than the two that canceling the swap would take back.
  await depotSwap(db, { productId: galon.id, qty: 5, userId: null })
  for (const { id: orderId } of [swap, loan]) await cancelOrder(db, { orderId, userId: null })
  // The canceled loan brings 7 down to 6. Empties stop at 0 and do not go below it.
  expect(await containerSummary(db)).toMatchObject({ held: 6, empties: 0 })
})

test('the depot turns empties into stock', async () => {
  const {
    db,
    holding: { productId },
  } = await openWithLoans()
  await depotSwap(db, { productId, qty: 4, userId: null })
  // Stock goes from 44 to 48 by the four that came back full.
  expect(await readProduct(db, productId)).toMatchObject({ stock: 48, container: { emptyStock: 0 } })
  expect(
    await db.getFirst('SELECT type, qty_delta AS qty, note FROM stock_movements ORDER BY rowid DESC'),
  ).toEqual({ type: 'IN', qty: 4, note: 'Tukar ke depot: 4 kosong' })
  // A product with status 0 is no longer offered, though it is neither deleted nor without loans.
  await db.run('UPDATE products SET status = 0')
  expect(await listReturnables(db)).toEqual([])
})

test('a refusal changes nothing', async () => {
  const { db, holding } = await openWithLoans()
  // Taken after the loans are made, so any write by a refused call would show in the comparison at
  // the end.
  const before = await fileContent(db)
  const swap = { productId: holding.productId, userId: null }
  await expect(returnEmpties(db, { ...holding, qty: 7 })).rejects.toMatchObject({
    reason: 'too-many',
    available: 6,
  })
  // Half a container is refused as invalid, though 1.5 is less than the six held.
  await expect(returnEmpties(db, { ...holding, qty: 1.5 })).rejects.toThrow('invalid')
  await expect(forfeitLoans(db, { ...holding, productId: 'other' })).rejects.toThrow('nothing-open')
  await expect(depotSwap(db, { ...swap, qty: 5 })).rejects.toMatchObject({ reason: 'too-many', available: 4 })
  await expect(depotSwap(db, { ...swap, productId: 'other', qty: 1 })).rejects.toThrow('not-found')
  expect(await fileContent(db)).toBe(before)
})
