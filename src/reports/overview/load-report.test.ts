/*
 * Checks the report of a period against a real test database: its sums after refunds and
 * cancellations, its consistency while sales come in, its slices and its local days. `interrupted`
 * wraps the database so that something can happen right before a chosen read. The profit extras,
 * which are loaded apart from the report, are checked last.
 */
import { expect, test } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { createCategory } from '../../catalog/products/category-store'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { openTestShop } from '../../core/testing/test-shop'
import { receiveKasbonPayment } from '../../customers/kasbon/kasbon-store'
import { addCustomer } from '../../customers/testing/customer-fixtures'
import { saveExpense } from '../../sales/expenses/expense-store'
import { cancelOrder } from '../../sales/orders/cancel-order'
import { lineOf, refund, sell } from '../../sales/testing/sale-fixtures'
import { SLICE_SIZE } from '../frame/steady-reading'
import { loadReport } from './load-report'
import { loadPlExtras } from './profit-extras'

const HOUR = 3_600_000
/**
 * With nothing sold, the cost coverage is 1 and not 0: no line lacks a cost.
 */
const EMPTY_PERIOD = {
  orders: 0,
  revenue: 0,
  tax: 0,
  cogs: 0,
  itemsSold: 0,
  costCoverage: 1,
  trend: [],
  methods: [],
  products: [],
  categories: [],
  staff: [],
}

test('a period counts what was kept of its sales', async () => {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  const coffee = await addProduct(db, {
    name: 'Kopi',
    price: 10_000,
    costPrice: 4000,
    categoryId,
    stock: 100,
  })
  const { id: customerId } = await addCustomer(db)
  const tax = { taxRate: 10, serviceChargeRate: 0, taxInclusive: false, serviceChargeTaxable: true }

  // 8 coffees and a cake for 20.000, 10 % off, 10 % tax: 99.000; two coffees come back, one spoilt.
  const lines = [lineOf(coffee, 8), cartLine({ name: 'Kue', price: 20_000 })]
  const discount = { type: 'PERCENT', value: 10 } as const
  // One third and two thirds of 99,000, so that the shares left after the refunds are easy to
  // follow.
  const split = [
    { method: 'CASH', amount: 33_000 },
    { method: 'QRIS_STATIC', amount: 66_000 },
  ]
  const sale = await sell(db, { cart: cartWith([], { lines, discount, staffName: 'Budi' }), tax, split })
  await refund(db, sale.id)
  await db.run("UPDATE refunds SET number = 'first'")
  await refund(db, sale.id, [1], { restock: false })

  // This sale is refunded in full and the next one canceled: neither counts as an order, but the
  // coffee that isn't restocked still costs something.
  const gone = await sell(db, { lines: [lineOf(coffee, 1)] })
  await db.run("UPDATE refunds SET number = 'second' WHERE number <> 'first'")
  await refund(db, gone.id, [1], { restock: false })
  const canceled = await sell(db, { lines: [lineOf(coffee, 5)] })
  await cancelOrder(db, { orderId: canceled.id, userId: null })
  // A cost of 0 is a known cost; only the cake, which has none, is an uncosted line.
  await sell(db, { customerId, method: 'KASBON', lines: [cartLine({ price: 7000, costPrice: 0 })] })
  await receiveKasbonPayment(db, { customerId, amount: 2000, method: 'CASH', userId: null })
  const now = Date.now()
  const expense = { name: 'Es', category: 'SUPPLIES', amount: 500, notes: '', spentAt: now } as const
  await saveExpense(db, null, expense, null)

  // The cost is that of 8 coffees at 4,000: 8 sold in the first sale, less the one restocked, plus
  // the one lost in the refunded sale. The 8 items sold are 6 coffees, the cake and the item on
  // credit. Coverage goes by prices before the discount: 60,000 + 20,000 + 7,000 = 87,000, of
  // which the cake's 20,000 has no cost. Both refunds leave the cash drawer, yet by method they
  // are shared out like the payments: 79,200 becomes 52,800 and 26,400.
  const report = await loadReport(db, now - HOUR, now + HOUR, 0)
  // Two refunds of 9.900 leave 79.200 of the sale.
  expect(report).toMatchObject({
    orders: 2,
    revenue: 86_200,
    tax: 7200,
    cogs: 32_000,
    expenses: 500,
    itemsSold: 8,
    uncostedLines: 1,
    costCoverage: 1 - 20_000 / 87_000,
    cashIn: 33_000 - 19_800 + 2000,
    trend: [{ day: Math.floor(now / 86_400_000), orders: 2, revenue: 86_200 }],
    methods: [
      { method: 'QRIS_STATIC', orders: 1, revenue: 52_800 },
      { method: 'CASH', orders: 1, revenue: 26_400 },
      { method: 'KASBON', orders: 1, revenue: 7000 },
    ],
    categories: [
      { name: 'Minuman', revenue: 54_000 },
      { name: null, revenue: 25_000 },
    ],
    staff: [{ name: 'Budi', orders: 1, revenue: 79_200 }],
    kasbon: { total: 5000, customers: 1 },
  })
  // Product revenue is after the discount and without tax: 6 * 10,000 * 0.9 = 54,000.
  expect(report.products[0]).toEqual({ name: 'Kopi', unit: 'pcs', qty: 6, revenue: 54_000 })

  // The open credit is a balance, 7,000 - 2,000, and so it shows in a period without sales too.
  const later = await loadReport(db, now + HOUR, now + 2 * HOUR)
  expect(later).toMatchObject({ ...EMPTY_PERIOD, cashIn: 0, kasbon: { total: 5000, customers: 1 } })
})

/** The shop as a report sees it, with something happening before each of its statements. */
function interrupted(db: ShopDatabase, before: (statement: number) => unknown): Statements {
  // Counts from 1 across both kinds of read. What `before` does is awaited, so the read that
  // follows already sees it. Reads that `before` makes on the plain `db` are not counted and can't
  // call it again.
  let count = 0
  return {
    ...db,
    async getFirst(sql, params) {
      await before(++count)
      return db.getFirst(sql, params)
    },
    async getAll(sql, params) {
      await before(++count)
      return db.getAll(sql, params)
    },
  }
}

/**
 * The end is excluded, and no real time comes near it.
 */
const ALL_TIME = [0, Number.MAX_SAFE_INTEGER] as const

test('a sale in the middle of a report is in all of its figures or in none', async () => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  await sell(db)
  // A first run only counts the reads of a quiet report, so that the loop can place a sale before
  // each of them.
  let statements = 0
  await loadReport(
    interrupted(db, () => statements++),
    ...ALL_TIME,
  )
  for (let moment = 1; moment <= statements; moment++) {
    const before = await loadReport(db, ...ALL_TIME)
    // The count keeps rising if the report reads again, so the sale happens once. It is on credit,
    // so that it also changes the credit figures.
    const busy = interrupted(db, (count) => count === moment && sell(db, { customerId, method: 'KASBON' }))
    const report = await loadReport(busy, ...ALL_TIME)
    // The report must equal the one before the sale or the one after it in every figure; a mixture
    // matches neither.
    expect([before, await loadReport(db, ...ALL_TIME)]).toContainEqual(report)
  }
})

// Here a sale comes before every read, so no two reads find the same shop. Which sales are
// included is left open; only the sums have to agree.
test('a shop that never rests still gets its report, with trend and methods that add up', async () => {
  const db = await openTestShop()
  const { revenue, trend, methods } = await loadReport(
    interrupted(db, () => sell(db)),
    ...ALL_TIME,
  )
  expect(revenue).toBeGreaterThan(0)
  for (const rows of [trend, methods]) expect(rows.reduce((sum, row) => sum + row.revenue, 0)).toBe(revenue)
})

test('a period of several slices adds up as one', async () => {
  const db = await openTestShop()
  // Two full slices and a part of a third.
  const sales = SLICE_SIZE * 2 + 500
  // `n / 7` divides whole numbers, so up to seven sales share a millisecond. None of them may be
  // lost or counted twice where one slice ends and the next begins.
  await db.run(
    `WITH RECURSIVE counted(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counted WHERE n < ?)
     INSERT INTO orders (id, number, status, subtotal, discount, grand_total, payment_method, staff_name,
       paid_at, created_at, updated_at)
     SELECT n, n, 'PAID', 3, 1, 2, 'CASH', 'Budi', n / 7, 0, 0 FROM counted`,
    [sales],
  )
  // A line is 0.1 * 30 = 3, and the discount of 1 leaves the 2 of the order. The quantity is
  // compared exactly, although adding 0.1 over and over drifts in floating point.
  await db.run(
    `INSERT INTO order_items (id, order_id, name_snapshot, price_snapshot, qty, total)
     SELECT id, id, 'Permen', 30, 0.1, 3 FROM orders`,
  )
  const sums = { orders: sales, revenue: sales * 2 }
  expect(await loadReport(db, ...ALL_TIME, 0)).toMatchObject({
    ...sums,
    trend: [{ day: 0, ...sums }],
    methods: [{ method: 'CASH', ...sums }],
    staff: [{ name: 'Budi', ...sums }],
    products: [{ name: 'Permen', qty: sales / 10, revenue: sums.revenue }],
    categories: [{ name: null, revenue: sums.revenue }],
  })
})

test('an early sale belongs to the local day', async () => {
  const db = await openTestShop()
  await sell(db)
  // Months count from 0, so this is 28 February, 23:30 UTC. Seven hours ahead it is 06:30 on 1
  // March.
  const paidAt = Date.UTC(2026, 1, 28, 23, 30)
  await db.run('UPDATE orders SET paid_at = ?', [paidAt])
  const { trend } = await loadReport(db, 0, Number.MAX_SAFE_INTEGER, 7 * HOUR)
  expect(trend).toMatchObject([{ day: Date.UTC(2026, 2, 1) / 86_400_000 }])
})

test('written-off stock and counter work move the profit where the edition has them', async () => {
  const db = await openTestShop()
  const product = await addProduct(db)
  // `at` defaults to a time inside the period from 0 to 10.
  const writeOff = async (reason: string, qty: number, cost: number | null, at = 5) =>
    db.run(
      `INSERT INTO stock_movements (id, product_id, type, qty_delta, unit_cost, reason, created_at)
       VALUES (?, ?, 'ADJUST', ?, ?, ?, ?)`,
      [`${reason}${qty}${at}`, product.id, -qty, cost, reason, at],
    )
  // Only the first two count: 2 * 1,250 + 0.5 * 3 = 2,501.5, rounded to 2,502. A loss without a
  // cost adds nothing, a return to the supplier is no loss, and the last one lies on the excluded
  // end.
  await writeOff('EXPIRED', 2, 1250)
  await writeOff('DAMAGED', 0.5, 3)
  await writeOff('DAMAGED', 1, null)
  await writeOff('SUPPLIER_RETURN', 1, 900)
  await writeOff('EXPIRED', 2, 1250, 10)
  const both = { konterIncome: true, stockLoss: true }
  expect(await loadPlExtras(db, 0, 10, both)).toEqual({ konterIncome: 0, stockLoss: 2502 })
  // An extra that is switched off is missing from the result, whereas one without records is 0.
  expect(await loadPlExtras(db, 0, 10, { konterIncome: false, stockLoss: false })).toEqual({})
})
