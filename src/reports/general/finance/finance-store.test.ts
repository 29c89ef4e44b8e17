/*
 * These tests run the finance stores against a shop database from openTestShop, with sales,
 * refunds, shifts and expenses made through the same functions the app uses. Where a figure must
 * be exact, addSale overwrites columns of the order, so a test can set a tax or a discount that
 * the sale itself did not have. Each test then loads a report and compares totals, order of rows
 * and what is left out. The shift tests depend on the order of their steps, since opening,
 * closing, canceling and deleting are told apart by time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import type { SqlValue } from '../../../platform/sqlite/statement'
import { deleteExpense, saveExpense } from '../../../sales/expenses/expense-store'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { addMovement, closeShift, openShift } from '../../../sales/shifts/shift-store'
import { refund, sell, startShift } from '../../../sales/testing/sale-fixtures'
import { sumOf } from '../../frame/row-sums'
import { stepsToBase } from '../../maths/tax-sums'
import { loadDiscounts, loadTaxRecap } from './finance-store'
import { loadReturns } from './returns-store'
import { ALL_SHIFTS, loadDrawerEntries, loadShiftReports, loadUncountedCash } from './shift-report-store'

// The last test sets the system time; without this reset, a test running after it would start from
// a shifted clock.
afterEach(() => void vi.useRealTimers())

/** A sale of 100.000 on the first day of 1970, with the columns set as given. */
async function addSale(db: ShopDatabase, columns: Record<string, SqlValue>): Promise<string> {
  // The sale is stored in full first, and only its row in orders is changed afterwards. Its
  // payments keep the time and amount they were made with.
  const { id } = await sell(db, { lines: [cartLine({ price: 100_000 })] })
  // A paid_at among the given columns wins over the 1, because it is spread later. The default
  // puts the sale just inside a window that starts at 0.
  for (const [name, value] of Object.entries({ paid_at: 1, ...columns })) {
    // The column name is put into the text because a placeholder can only stand for a value.
    await db.run(`UPDATE orders SET ${name} = ? WHERE id = ?`, [value, id])
  }
  return id
}

test('the tax of a period is rounded once, that of each day by itself', async () => {
  const db = await openTestShop()
  // A refund of 60,000 out of 100,000 keeps 40% of the sale, so 2501 of tax becomes 1000.4.
  await addSale(db, { tax: 2501, tax_rate: 11, refunded_amount: 60_000 })
  await addSale(db, { tax: 2501, tax_rate: 10, refunded_amount: 60_000, paid_at: DAY })
  // Without tax this sale still counts as an order of its day and adds 100,000 of revenue, but its
  // rate of 5 must not be listed.
  await addSale(db, { tax: 0, tax_rate: 5, paid_at: DAY })
  // Fully refunded, so it drops out of the orders, the tax and the rates.
  await addSale(db, { tax: 9000, tax_rate: 12, refunded_amount: 100_000 })
  // Each day rounds 1000.4 to 1000, while the period rounds 2000.8 to 2001. The revenue is 40,000
  // + 40,000 + 100,000.
  expect(await loadTaxRecap(db, 0, 2 * DAY, 0)).toMatchObject({
    days: [
      { day: 0, orders: 1, tax: 1000 },
      { day: 1, orders: 2, tax: 1000 },
    ],
    totals: { orders: 3, revenue: 180_000, tax: 2001 },
    rates: [10, 11],
  })
})

test('the taxable base is what was taxed by the terms of each sale, and the revenue leads to it', async () => {
  const db = await openTestShop()
  const terms = { taxRate: 10, serviceChargeRate: 5, taxInclusive: false, serviceChargeTaxable: true }
  const sellFor = (price: number, tax = {}) =>
    sell(db, { lines: [cartLine({ price })], tax: { ...terms, ...tax } })
  const recap = async () => (await loadTaxRecap(db, 0, Date.now() + DAY, 0)).totals
  // Before the tax was switched on.
  await sellFor(300_000, { taxRate: 0, serviceChargeRate: 0 })
  const { id } = await sellFor(1_000_000)
  // Service of 5% on 1,000,000 is 50,000 and is taxed too, so the base is 1,050,000 and 10% of it
  // is 105,000.
  expect(await recap()).toMatchObject({ tax: 105_000, base: 1_050_000, untaxedRevenue: 300_000 })
  // Half the quantity comes back, which halves both the tax and the base.
  await refund(db, id, [0.5])
  expect(await recap()).toMatchObject({ tax: 52_500, base: 525_000 })
  await sellFor(200_000, { serviceChargeTaxable: false })
  // The new sale adds 20,000 of tax on a base of 200,000. Its service of 10,000 stays outside the
  // base and is reported by itself.
  expect(await recap()).toMatchObject({ tax: 72_500, base: 725_000, untaxedService: 10_000 })
  await sellFor(115_500, { taxInclusive: true })
  const totals = await recap()
  // A price with tax inside splits into a base of 105,000 and a tax of 10,500, which bring the
  // sums to 830,000 and 83,000.
  expect(totals).toMatchObject({ tax: 83_000, base: 830_000 })
  // Revenue of 1,223,000 less 300,000 untaxed, 83,000 tax and 10,000 service gives 830,000. The
  // steps carry negative amounts, so adding them must land exactly on the base.
  expect(totals.revenue + sumOf(stepsToBase(totals), 'amount')).toBe(totals.base)
  expect(stepsToBase(totals).map(({ key }) => key)).toEqual(['untaxed', 'tax', 'service'])
})

test('what was given away for nothing is a discount, unless it came back', async () => {
  const db = await openTestShop()
  const free = { lines: [cartLine({ price: 50_000 })], discount: { type: 'PERCENT', value: 100 } } as const
  const { id } = await sell(db, { cart: cartWith([], free) })
  const given = async () => (await loadDiscounts(db, 0, Date.now() + DAY)).byKind
  // The order total is 0, so a filter on the net total alone would lose this discount of 50,000.
  expect(await given()).toEqual([{ kind: 'MANUAL', orders: 1, amount: 50_000 }])
  // With nothing paid there is no refunded amount to go by; the status is what excludes the order.
  await db.run("UPDATE orders SET refund_status = 'FULL' WHERE id = ?", [id])
  expect(await given()).toEqual([])
})

test('points count apart from the rest of a discount', async () => {
  const db = await openTestShop()
  await addSale(db, { discount: 20_000, points_discount: 5000, points_redeemed: 50, points_earned: 8 })
  // The whole discount came from points, so the coupon NOL has nothing of its own and must appear
  // in neither the COUPON count nor the coupon list.
  await addSale(db, { discount: 1000, points_discount: 1000, discount_source: 'COUPON', coupon_code: 'NOL' })
  // Half of the 100,000 was refunded, so only 4000 of the 8000 counts.
  await addSale(db, {
    discount: 8000,
    discount_source: 'COUPON',
    coupon_code: 'HEMAT',
    refunded_amount: 50_000,
  })
  // A coupon discount without a code is listed under a dash.
  await addSale(db, { discount: 500, discount_source: 'COUPON' })
  // MANUAL is 20,000 less the 5000 of points. POINTS joins 5000 and 1000 from two orders, and
  // COUPON joins 4000 and 500.
  expect(await loadDiscounts(db, 0, DAY)).toEqual({
    byKind: [
      { kind: 'MANUAL', orders: 1, amount: 15_000 },
      { kind: 'POINTS', orders: 2, amount: 6000 },
      { kind: 'COUPON', orders: 2, amount: 4500 },
    ],
    coupons: [
      { code: 'HEMAT', orders: 1, amount: 4000 },
      { code: '-', orders: 1, amount: 500 },
    ],
    pointsEarned: 8,
    pointsRedeemed: 50,
  })
})

test('cancels are ranked by how often a reason was given, blanks being none', async () => {
  const db = await openTestShop()
  const canceled = { status: 'CANCELED', grand_total: 1000 }
  await addSale(db, { ...canceled, cancel_reason: '  ', canceled_at: 5 })
  // Without a canceled_at the time of payment is used, which is 1 and so within the day.
  await addSale(db, canceled)
  await addSale(db, { ...canceled, cancel_reason: ' Salah ', grand_total: 9000 })
  // The end of the window is exclusive, so a cancel at exactly DAY is left out.
  await addSale(db, { ...canceled, canceled_at: DAY })
  // Two cancels of 2000 together rank above one of 9000, since the count decides before the
  // amount. The spaces around the reason are trimmed, and a reason of spaces only joins the
  // missing ones.
  expect((await loadReturns(db, 0, DAY, 0)).cancelReasons).toEqual([
    { reason: null, count: 2, amount: 2000 },
    { reason: 'Salah', count: 1, amount: 9000 },
  ])
})

test('every coupon and every reason is there, as in the totals', async () => {
  const db = await openTestShop()
  for (let place = 0; place < 21; place++) {
    await addSale(db, { discount: 1000, discount_source: 'COUPON', coupon_code: `HEMAT${place}` })
    await addSale(db, { status: 'CANCELED', cancel_reason: `Salah ${place}`, canceled_at: 5 })
  }
  // The store must not cut its lists, or their sums would fall short of the totals; shortening is
  // left to the charts.
  expect((await loadDiscounts(db, 0, DAY)).coupons).toHaveLength(21)
  expect((await loadReturns(db, 0, DAY, 0)).cancelReasons).toHaveLength(21)
})

test('a closed shift keeps the figures of its close, whatever is canceled or corrected later', async () => {
  const db = await openTestShop()
  await startShift(db, 400_000)
  const orderId = await addSale(db, {})
  const ice = {
    name: 'Es batu',
    category: 'SUPPLIES',
    amount: 7000,
    notes: '',
    spentAt: 0,
    paySource: 'CASH',
  } as const
  const expenseId = await saveExpense(db, null, ice, null)
  const load = () => loadShiftReports(db, 0, Date.now() + DAY, ALL_SHIFTS)
  // 400,000 at opening plus 100,000 of cash sales less 7000 of expenses is 493,000. Nothing is
  // counted yet, so there is no variance.
  expect(await load()).toMatchObject([
    { openedBy: 'Sari', expectedCash: 493_000, variance: null, varianceState: 'PENDING' },
  ])
  await closeShift(db, { countedCash: 491_000, userId: null })
  const closed = await load()
  expect(closed).toMatchObject([
    {
      cashSales: 100_000,
      cashExpenses: 7000,
      expectedCash: 493_000,
      variance: -2000,
      varianceState: 'SHORT',
    },
  ])

  const user = await db.getFirst<{ id: string }>('SELECT id FROM users')
  await openShift(db, { openingBalance: 491_000, userId: user?.id ?? '' })
  // The money leaves the drawer of the shift that is open now, though the sale was made in the
  // closed one.
  await cancelOrder(db, { orderId, userId: null })
  await saveExpense(db, expenseId, { ...ice, amount: 9000 }, null)
  // The new shift comes first: 491,000 less the 100,000 paid back is 391,000. The closed one still
  // shows 7000 of expenses, as that is worked out from its stored 493,000 and not from the
  // corrected 9000.
  expect(await load()).toMatchObject([{ cashSales: 0, payOut: 100_000, expectedCash: 391_000 }, ...closed])
})

test('a shift names what moved its cash, also an expense deleted since, and cash outside of any is told', async () => {
  const db = await openTestShop()
  const range = { from: 0, to: Date.now() + DAY }
  const pay = (name: string) =>
    saveExpense(
      db,
      null,
      { name, category: 'SUPPLIES', amount: 7000, notes: '', spentAt: 1, paySource: 'CASH' },
      null,
    )
  await startShift(db, 400_000)
  await addMovement(db, { type: 'PAY_OUT', amount: 5000, reason: 'Ongkos becak', userId: null })
  await addMovement(db, { type: 'PAY_OUT', amount: 6000, reason: 'Ongkos becak', userId: null })
  // Deleted while the shift is still open, this expense never reaches the count and must not be
  // listed.
  await deleteExpense(db, await pay('Salah ketik'))
  const bags = await pay('Plastik')
  const orderId = await addSale(db, {})
  const undone = await addSale(db, {})
  // The close has to be later than the deletion above, because the two times decide whether a
  // deleted expense is kept.
  vi.setSystemTime(Date.now() + 1000)
  await closeShift(db, { countedCash: 0, userId: null })
  // Cash taken or spent during the shift carries its id, so nothing is left over here.
  expect(await loadUncountedCash(db, range)).toEqual({ cashSales: 0, cashExpenses: 0, konterCash: 0 })

  // The clock moves again so that the next deletion and cancel fall strictly after the close.
  vi.setSystemTime(Date.now() + 1000)
  await deleteExpense(db, bags)
  // Both movements with the same reason merge into 11,000, while Plastik stays although deleted,
  // since the closing count had included it.
  expect(await loadDrawerEntries(db, range.from, range.to)).toMatchObject([
    { type: 'PAY_OUT', name: 'Ongkos becak', count: 2, amount: 11_000 },
    { type: 'EXPENSE', name: 'Plastik', amount: 7000, isDeleted: true },
  ])

  await refund(db, orderId)
  await cancelOrder(db, { orderId: undone, userId: null })
  await pay('Galon')
  const canceled = await addSale(db, {})
  await cancelOrder(db, { orderId: canceled, userId: null })
  // The refund and the cancel of two sales from the closed shift take out 100,000 each. The sale
  // that was both made and canceled outside a shift adds nothing, and Galon is the 7000.
  expect(await loadUncountedCash(db, range)).toEqual({
    cashSales: -200_000,
    cashExpenses: 7000,
    konterCash: 0,
  })
  const later = await addSale(db, {})
  // If this shift opened at the same moment as the cancels above, they would count as canceled
  // within it.
  vi.setSystemTime(Date.now() + 1000)
  const user = await db.getFirst<{ id: string }>('SELECT id FROM users')
  await openShift(db, { openingBalance: 0, userId: user?.id ?? '' })
  // This drawer pays back what no shift took in.
  await cancelOrder(db, { orderId: later, userId: null })
  // The refund and the sale kept as later now even out at 0, which leaves only the 100,000 paid
  // back for the sale canceled after the first shift.
  expect(await loadUncountedCash(db, range)).toMatchObject({ cashSales: -100_000 })
})
