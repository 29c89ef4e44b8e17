/*
 * Plays a simulated shop on a faked clock, then asks the report loaders for the same periods and
 * demands that their figures match each other and a plain recount in byHand. The single test calls
 * playedShop once, proves that the data holds the cases that matter, and runs two groups of
 * checks, for sales and for money, over three periods. The checks only read the database, so they
 * can run in any order on the one shop. Periods are half-open: `from` belongs to them, `to` does
 * not.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createCategory } from '../../catalog/products/category-store'
import type { ShopDatabase } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { DAY, localOffsetMs, startOfDay } from '../../core/format/day'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { playShop } from '../../sales/testing/play-shop'
import { sumOf } from '../frame/row-sums'
import { SLICE_SIZE } from '../frame/steady-reading'
import { byHour, byWeekday } from '../maths/hours'
import { profitLossSteps } from '../maths/profit-loss'
import { loadReport } from '../overview/load-report'
import { derive } from '../overview/overview-figures'
import { loadPlExtras } from '../overview/profit-extras'
import { loadCustomerSales, loadCustomerShare } from '../retail/customers/customer-sales-store'
import { loadItemSales } from '../retail/stock/stock-line-store'
import { loadDiscounts, loadExpenses, loadTaxRecap } from './finance/finance-store'
import { loadProfitLoss } from './finance/profit-loss-store'
import { loadReturns } from './finance/returns-store'
import {
  loadCashierSales,
  loadDailySales,
  loadHourCells,
  loadMethodSales,
  loadSalesTotals,
  sumSales,
} from './sales/sales-store'
import { loadCategorySales, loadLineValues, loadProductSales } from './sales/sold-goods-store'

afterEach(() => {
  // playedShop replaces Date with a fake, which would otherwise stay in place for whatever runs
  // next in this process.
  vi.useRealTimers()
})

/**
 * Nine in the morning of 10 March 2026 in local time, as months count from 0. startOfDay(OPENING)
 * is therefore nine hours earlier.
 */
const OPENING = new Date(2026, 2, 10, 9).getTime()

test('on a played shop the reports agree with each other, and with its rows summed by hand', async () => {
  const db = await playedShop()
  const firstDay = startOfDay(OPENING)
  // Date.now() is the faked clock, which the play has moved on, so `whole` ends at the midnight
  // after the last move.
  const whole = { from: firstDay, to: startOfDay(Date.now()) + DAY }
  const all = await byHand(db, whole)
  // Without these, the comparisons below would prove little.
  for (const name of ['tax', 'service', 'discount', 'refunded', 'canceled', 'expenses', 'splits'] as const) {
    expect(all[name], name).toBeGreaterThan(0)
  }
  // The second and third periods meet at firstDay + 2 * DAY. playedShop puts sales exactly on and
  // just before these borders, so a loader that took `to` as inclusive would count a sale twice
  // here.
  for (const range of [
    whole,
    { from: firstDay + DAY, to: firstDay + 2 * DAY },
    { from: firstDay + 2 * DAY, to: whole.to },
  ]) {
    await expectSalesToAgree(db, range)
    await expectMoneyToAgree(db, range)
  }
}, 60_000)

/**
 * Compares every sales report with the recount for one period. Amounts of whole sales must match
 * exactly; quantities are compared to three decimals, because adding fractions in floating point
 * leaves tiny remainders.
 */
async function expectSalesToAgree(db: ShopDatabase, { from, to }: DateRange) {
  const offsetMs = localOffsetMs()
  const { sold, sales, methods, baseUnits, items, afterDiscount } = await byHand(db, { from, to })
  const tab = await loadReport(db, from, to, offsetMs)
  const cells = await loadHourCells(db, from, to, offsetMs)
  // Sums the recounted sales whose local payment time passes the test, which gives the expected
  // value for a single day, hour or weekday.
  const salesWhere = (isIn: (time: Date) => boolean) =>
    sumSales(sold.filter(({ paidAt }) => isIn(new Date(paidAt))))

  expect(await loadSalesTotals(db, from, to)).toEqual({ ...sales, items: expect.closeTo(items, 3) })
  expect(tab).toMatchObject(sales)
  expect(await loadDailySales(db, from, to, offsetMs)).toEqual(tab.trend)
  for (const { day, ...sums } of tab.trend) {
    // `day` is a day number counted in local time, so multiplying gives local midnight as if it
    // were UTC, and subtracting the offset gives the real instant. At UTC+7, day 20522 becomes 9
    // March 17:00 UTC, which is midnight of 10 March there.
    expect(sums).toEqual(salesWhere((time) => startOfDay(time) === day * DAY - offsetMs))
  }
  for (const { index, ...sums } of byHour(cells))
    expect(sums).toEqual(salesWhere((time) => time.getHours() === index))
  // The weekday index has to follow getDay, where 0 is Sunday.
  for (const { index, ...sums } of byWeekday(cells))
    expect(sums).toEqual(salesWhere((time) => time.getDay() === index))
  expect(sumSales(await loadCashierSales(db, from, to))).toEqual(sales)

  const byMethod = await loadMethodSales(db, from, to)
  expect(byMethod).toEqual(tab.methods)
  // Compared as maps, since the recount has no order of its own. The recounted sums stay unrounded
  // until here, so each method is rounded once and not once per payment.
  expect(new Map(byMethod.map(({ method, revenue }) => [method, revenue]))).toEqual(
    new Map([...methods].map(([method, sum]) => [method, Math.round(sum)])),
  )

  const products = await loadProductSales(db, from, to)
  const categories = await loadCategorySales(db, from, to)
  expect(products.slice(0, 10)).toMatchObject(tab.products)
  expect(categories).toMatchObject(tab.categories)
  // Rounding moves a row by at most half a unit, so seven rows may differ from the unrounded total
  // by up to 3.5.
  for (const rows of [products, categories]) {
    expect(sumOf(rows, 'qty')).toBeCloseTo(items, 3)
    // Each row is rounded by itself.
    expect(Math.abs(sumOf(rows, 'revenue') - afterDiscount)).toBeLessThanOrEqual(rows.length / 2)
  }
  expect(sumOf(await loadItemSales(db, from, to), 'qty')).toBeCloseTo(baseUnits, 3)

  const named = sold.filter(({ customerId }) => customerId !== null)
  expect(await loadCustomerShare(db, from, to)).toEqual({ orders: sales.orders, withCustomer: named.length })
  // The loader calls the sum `spend` where sumSales says `revenue`, hence the renaming. A customer
  // without any recounted sale would get -Infinity from Math.max and fail.
  for (const { id, orders, spend, lastAt } of await loadCustomerSales(db, from, to)) {
    const own = named.filter(({ customerId }) => customerId === id)
    expect({ orders, revenue: spend, lastAt }).toEqual({
      ...sumSales(own),
      lastAt: Math.max(...own.map(({ paidAt }) => paidAt)),
    })
  }
}

/**
 * Compares profit and loss, tax, expenses, discounts and returns with the recount for one period.
 * Tax, cost and line values are rounded once, after everything has been added up.
 */
async function expectMoneyToAgree(db: ShopDatabase, { from, to }: DateRange) {
  const offsetMs = localOffsetMs()
  const hand = await byHand(db, { from, to })
  const tab = await loadReport(db, from, to, offsetMs)
  const lineValues = { gross: Math.round(hand.gross), afterDiscount: Math.round(hand.afterDiscount) }
  const money = {
    ...hand.sales,
    tax: Math.round(hand.tax),
    cogs: Math.round(hand.cogs),
    expenses: hand.expenses,
  }

  const sums = await loadProfitLoss(db, from, to)
  expect(tab).toMatchObject(money)
  // The number of lines without a cost is compared between the two loaders only; byHand counts
  // such lines at cost 0 and does not number them.
  expect(sums).toMatchObject({ ...money, ...lineValues, uncostedLines: tab.uncostedLines })
  expect(await loadLineValues(db, from, to)).toEqual(lineValues)
  // The same three profits are reached in two ways, through the steps of the profit and loss
  // report and through derive on the overview, and must come out equal.
  const { netSales, grossProfit, netProfit } = profitLossSteps(sums)
  const extras = await loadPlExtras(db, from, to, { konterIncome: false, stockLoss: true })
  expect(derive(tab, extras)).toMatchObject({ netSales, grossProfit, netProfit })

  expect((await loadTaxRecap(db, from, to, offsetMs)).totals).toMatchObject({
    ...hand.sales,
    tax: money.tax,
    serviceCharge: Math.round(hand.service),
  })
  expect((await loadExpenses(db, from, to, offsetMs)).total).toBe(hand.expenses)
  const { byKind } = await loadDiscounts(db, from, to)
  expect(Math.abs(sumOf(byKind, 'amount') - hand.discount)).toBeLessThanOrEqual(byKind.length / 2)
  expect(await loadReturns(db, from, to, offsetMs)).toMatchObject({
    refunds: { amount: hand.refunded },
    cancels: { amount: hand.canceled },
  })
}

/**
 * Builds the shop for the test. The updates after the play shape its rows for cases the comparison
 * needs: a category, lines with and without a cost, and sales on day borders. The deleted orders
 * at the end are spread evenly between OPENING and the current faked time, and byHand drops them
 * through their deleted_at.
 */
async function playedShop(): Promise<ShopDatabase> {
  runWith('expiry', 'grosir', 'multiUnit')
  // Only Date is faked. Real timers keep running, so asynchronous work does not hang waiting for
  // someone to advance them.
  vi.useFakeTimers({ toFake: ['Date'], now: OPENING })
  const db = await openTestShop()
  await playShop(db, {
    seed: 20_260_312,
    moves: 400,
    fullCheckEvery: 400,
    wait: (time) => vi.advanceTimersByTime(time),
  })
  await db.run("UPDATE products SET category_id = ? WHERE name IN ('Gula', 'Beras')", [
    await createCategory(db, 'Sembako'),
  ])
  // Lines without a cost get one if their rowid is even; those with an odd rowid stay null, so
  // both kinds can occur.
  await db.run('UPDATE order_items SET cost_snapshot = 777 WHERE cost_snapshot IS NULL AND rowid % 2 = 0')
  // Sales in the last and in the first moment of a day.
  for (const [place, time] of [DAY - 1, DAY, 2 * DAY - 1, 2 * DAY].entries()) {
    // entries() yields the position first, so `place` runs from 0 to 3. The update changes nothing
    // that the subquery filters or sorts by, so each offset picks a different order, and each
    // picked order still has revenue left.
    await db.run(
      `UPDATE orders SET paid_at = ? WHERE id = (SELECT id FROM orders
         WHERE status = 'PAID' AND grand_total > refunded_amount ORDER BY rowid LIMIT 1 OFFSET ?)`,
      [startOfDay(OPENING) + time, place],
    )
  }
  // Deleted sales count nowhere, but so many of them cut the days into slices.
  await db.run(
    `WITH RECURSIVE counter(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counter WHERE n < ?1)
     INSERT INTO orders (id, number, status, subtotal, grand_total, paid_at, created_at, updated_at, deleted_at)
     SELECT 'gone' || n, 'gone' || n, 'PAID', 1000, 1000, CAST(?2 + n * ?3 AS INTEGER), ?2, ?2, ?2 FROM counter`,
    [8 * SLICE_SIZE, OPENING, (Date.now() - OPENING) / (8 * SLICE_SIZE)],
  )
  return db
}

/**
 * A row type from column names: the first list holds numbers, the second texts. The default
 * `never` adds no text columns.
 */
type Stored<Numbers extends string, Texts extends string = never> = Record<Numbers, number> &
  Record<Texts, string>
/**
 * paid_at and canceled_at are typed as plain numbers, so byHand tests them only after checking the
 * status they belong to.
 */
type Order = Stored<
  | 'paid_at'
  | 'canceled_at'
  | 'grand_total'
  | 'refunded_amount'
  | 'subtotal'
  | 'discount'
  | 'tax'
  | 'service_charge'
  | 'is_split',
  'id' | 'status'
> & { customer_id: string | null }
type Line = Stored<'qty' | 'refunded_qty' | 'total' | 'unit_factor', 'id' | 'order_id'> & {
  cost_snapshot: number | null
  product_id: string | null
}

/** The figures of a period from the bare rows, without any statement of the reports. */
async function byHand(db: ShopDatabase, { from, to }: DateRange) {
  // The text is pasted behind FROM, so callers may add a WHERE clause to the table name. The row
  // type is the caller's word and is not checked.
  const rows = <Row>(table: string) => db.getAll<Row>(`SELECT * FROM ${table}`)
  const add = <Row>(some: readonly Row[], amountOf: (row: Row) => number) =>
    some.reduce((sum, row) => sum + amountOf(row), 0)
  const isIn = (time: number) => time >= from && time < to
  const orders = await rows<Order>('orders WHERE deleted_at IS NULL')
  const payments = await rows<Stored<'amount', 'order_id' | 'method' | 'type'>>('payments')
  const refunds = await rows<Stored<'amount' | 'restock' | 'created_at', 'id' | 'order_id'>>('refunds')
  // Items of refunds that put the goods back in stock. Only these reduce the cost of goods further
  // down.
  const restocked = (await rows<Stored<'qty', 'refund_id' | 'order_item_id'>>('refund_items')).filter(
    (item) => refunds.some(({ id, restock }) => id === item.refund_id && restock === 1),
  )
  const expenses = await rows<Stored<'amount' | 'spent_at'>>('expenses WHERE deleted_at IS NULL')

  // `paid` keeps fully refunded orders, because their lines can still carry a cost; `sold` below
  // leaves them out.
  const paid = orders.filter(({ status, paid_at }) => status === 'PAID' && isIn(paid_at))
  // `kept` is the part of an order left after refunds: 100,000 with 25,000 refunded gives 0.75, so
  // a tax of 10,000 counts as 7,500. Filtering on revenue first keeps the division away from a
  // total of zero.
  const sold = paid
    .map((order) => ({ ...order, orders: 1, revenue: order.grand_total - order.refunded_amount }))
    .filter(({ revenue }) => revenue > 0)
    .map((order) => ({
      ...order,
      paidAt: order.paid_at,
      customerId: order.customer_id,
      kept: order.revenue / order.grand_total,
    }))
  // Drops lines of orders outside `paid` and scales the others to what was not returned: 3 pieces
  // for 30,000 with 1 returned are worth 20,000.
  const lines = (await rows<Line>('order_items')).flatMap((line) => {
    const order = paid.find(({ id }) => id === line.order_id)
    const left = line.qty - line.refunded_qty
    return order ? [{ ...line, order, left, value: (line.total * left) / line.qty }] : []
  })
  const methods = new Map<string, number>()
  for (const order of sold) {
    // Whatever the SALE payments leave open is counted as KASBON. An order of 50,000 with 30,000
    // paid in cash owes 20,000; if half was refunded, 15,000 and 10,000 are added.
    const paid = payments.filter(({ order_id, type }) => order_id === order.id && type === 'SALE')
    const owed = { method: 'KASBON', amount: order.grand_total - sumOf(paid, 'amount') }
    for (const { method, amount } of owed.amount > 0 ? [...paid, owed] : paid)
      methods.set(method, (methods.get(method) ?? 0) + amount * order.kept)
  }
  // Looks at all orders and not just those of the period, since a refund counts when it was made,
  // even if the sale was earlier.
  const isPaid = (orderId: string) => orders.some(({ id, status }) => id === orderId && status === 'PAID')
  // An order's discount is spread over its lines by value: a line of 20,000 in an order of 100,000
  // with 10,000 off becomes 18,000. Cost uses the full quantity minus restocked items, not `left`:
  // 3 pieces at 777 with 2 refunded and 1 restocked cost 1,554.
  return {
    sold,
    sales: sumSales(sold),
    methods,
    splits: sumOf(sold, 'is_split'),
    tax: add(sold, ({ tax, kept }) => tax * kept),
    service: add(sold, ({ service_charge, kept }) => service_charge * kept),
    discount: add(sold, ({ discount, kept }) => discount * kept),
    items: sumOf(lines, 'left'),
    baseUnits: add(lines, ({ product_id, left, unit_factor }) => (product_id ? left * unit_factor : 0)),
    gross: sumOf(lines, 'value'),
    afterDiscount: add(lines, ({ value, order }) => value * (1 - order.discount / (order.subtotal || 1))),
    cogs: add(
      lines,
      ({ id, qty, cost_snapshot }) =>
        (cost_snapshot ?? 0) * (qty - add(restocked, (item) => (item.order_item_id === id ? item.qty : 0))),
    ),
    expenses: add(expenses, ({ spent_at, amount }) => (isIn(spent_at) ? amount : 0)),
    refunded: add(refunds, ({ order_id, created_at, amount }) =>
      isIn(created_at) && isPaid(order_id) ? amount : 0,
    ),
    canceled: add(orders, ({ status, canceled_at, grand_total }) =>
      status === 'CANCELED' && isIn(canceled_at) ? grand_total : 0,
    ),
  }
}
