/*
 * Tests what a refund does to lent containers when goods come back full, next to empties handed in
 * and loans forfeited. Each test starts from a new shop with one returnable product and one
 * customer, held in the variables below. The checks compare money handed back, cash expected in
 * the shift, open loans and the stock of full and empty containers. Where a refund has to fail,
 * the whole database content is compared before and after.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Product } from '../../../catalog/products/product-types'
import { readProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { closeShift, openShift, shiftFigures } from '../../../sales/shifts/shift-store'
import { checkBooks } from '../../../sales/testing/check-books'
import { fileContent, refund, startShift } from '../../../sales/testing/sale-fixtures'
import { CONTAINER_BOOKS } from '../testing/container-books'
import { addReturnable, sellContainers } from '../testing/container-fixtures'
import { containerSummary, forfeitLoans, returnEmpties } from './container-loan-store'

let db: ShopDatabase
/** 50 full ones and 4 empties, sold for 20,000 and lent for 45,000. */
let gallon: Product
let customerId: string

// The edition is set before the shop is opened. Just `Date` is faked, so real timers keep running
// for the database work while the tests move the clock by hand.
beforeEach(async () => {
  runAs('agen')
  vi.useFakeTimers({ toFake: ['Date'] })
  db = await openTestShop()
  gallon = await addReturnable(db)
  customerId = (await addCustomer(db)).id
})

afterEach(() => {
  vi.useRealTimers()
})

/**
 * Refunds `qty` pieces of the one order line that has a container mode. The line is named by its
 * id in `selection`, so the list of quantities by position stays empty. With `restock` false the
 * goods do not go back on the shelf.
 */
async function bringBack(orderId: string, qty: number, restock = true) {
  const item = await db.getFirst<{ id: string }>(
    'SELECT id FROM order_items WHERE order_id = ? AND container_mode IS NOT NULL',
    [orderId],
  )
  const selection = { [item?.id ?? '']: qty }
  // Two refunds of one sale in the same second would share their number.
  vi.advanceTimersByTime(1000)
  return refund(db, orderId, [], { selection, restock })
}

const shelf = async () => {
  const { stock, container } = await readProduct(db, gallon.id)
  return { full: stock, empty: container?.emptyStock }
}

// Two of three pieces come back first. The goods are worth 2 × 20,000 = 40,000, and a NEW
// container adds 2 × 45,000 = 90,000 of deposit, which makes 130,000 in cash. After a transfer the
// goods are paid back in cash but the deposit by transfer. On kasbon no money is handed over.
test.each([
  { mode: 'SWAP', method: 'CASH', handBack: [{ method: 'CASH', amount: 40_000 }] },
  { mode: 'NEW', method: 'CASH', handBack: [{ method: 'CASH', amount: 130_000 }] },
  {
    mode: 'NEW',
    method: 'TRANSFER',
    handBack: [
      { method: 'CASH', amount: 40_000 },
      { method: 'TRANSFER', amount: 90_000 },
    ],
  },
  { mode: 'NEW', method: 'KASBON', handBack: [] },
] as const)(
  'gallons that come back full ($mode, $method) are neither lent nor empties any more',
  async ({ mode, method, handBack }) => {
    const shiftId = await startShift(db, 0)
    const sale = await sellContainers(db, gallon, { qty: 3, mode, method, customerId })
    // Taken after the sale, so the check below measures just what the refund takes out: for NEW in
    // cash, 195,000 less 130,000 leaves 65,000.
    const { expectedCash: taken } = await shiftFigures(db, shiftId)
    expect((await bringBack(sale.id, 2)).handBack).toEqual(handBack)
    const cash = handBack.find((way) => way.method === 'CASH')?.amount ?? 0
    expect((await shiftFigures(db, shiftId)).expectedCash).toBe(taken - cash)
    expect(await containerSummary(db)).toMatchObject({ held: mode === 'NEW' ? 1 : 0 })

    // With the third piece back, stock must be where it began, at 50 full and 4 empty, in each
    // mode.
    await bringBack(sale.id, 1)
    expect(await containerSummary(db)).toEqual({ held: 0, deposit: 0, empties: 4 })
    expect(await shelf()).toEqual({ full: 50, empty: 4 })
    expect(await checkBooks(db, { edition: CONTAINER_BOOKS })).toEqual([])
  },
)

test('a deposit of an earlier shift is paid out of the open one', async () => {
  await startShift(db, 0)
  const sale = await sellContainers(db, gallon, { customerId })
  await closeShift(db, { countedCash: 65_000, userId: null })
  const user = await db.getFirst<{ id: string }>('SELECT id FROM users')
  const today = await openShift(db, { openingBalance: 100_000, userId: user?.id ?? '' })
  await bringBack(sale.id, 1)
  // The new drawer opens with 100,000 and gives back 20,000 for the goods and 45,000 of deposit,
  // which leaves 35,000. The deposit by itself is what counts as `payOut`.
  expect(await shiftFigures(db, today)).toMatchObject({ payOut: 45_000, expectedCash: 35_000 })
})

test('goods that cannot be sold again leave the container with the customer', async () => {
  // Without restock the 20,000 for the goods goes back, while the loan and its 45,000 stay open.
  const sale = await sellContainers(db, gallon, { customerId })
  expect((await bringBack(sale.id, 1, false)).handBack).toEqual([{ method: 'CASH', amount: 20_000 }])
  expect(await containerSummary(db)).toMatchObject({ held: 1, deposit: 45_000 })
})

test('only containers that are still with the customer come back full', async () => {
  const holding = { customerId, productId: gallon.id }
  const sale = await sellContainers(db, gallon, { qty: 3, customerId })
  await returnEmpties(db, { ...holding, qty: 1 })
  const before = await fileContent(db)
  // One of the three came back empty, so two are open and a refund of three must fail as a whole,
  // without a partial write.
  await expect(bringBack(sale.id, 3)).rejects.toThrow('containers-gone')
  expect(await fileContent(db)).toBe(before)
  await bringBack(sale.id, 1)
  await forfeitLoans(db, holding)
  await expect(bringBack(sale.id, 1)).rejects.toThrow('containers-gone')
  // After the forfeit no container is open, yet a refund without restock still works, since it
  // takes none back. The shelf ends at 50 − 3 + 1 = 48 full and 4 + 1 = 5 empty.
  await bringBack(sale.id, 2, false)
  expect(await shelf()).toEqual({ full: 48, empty: 5 })
})

test('empties of a later sale do not stand in the way of an earlier one', async () => {
  const sale = await sellContainers(db, gallon, { qty: 2, customerId })
  await sellContainers(db, gallon, { qty: 2, customerId })
  // Four are lent and two come back empty, so two are still open with this customer. That is
  // enough for the two full ones of the first sale, whichever sale the empties are booked on.
  await returnEmpties(db, { customerId, productId: gallon.id, qty: 2 })
  await bringBack(sale.id, 2)
  expect(await containerSummary(db)).toEqual({ held: 0, deposit: 0, empties: 6 })
})
