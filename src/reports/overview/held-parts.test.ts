/*
 * Checks that money held before a sale, a deposit or old gold, is counted under its own method and
 * not under that of the rest. Each sale goes through the real tables, and the method figures, the
 * report and, for deposits, the order list and the CSV must then agree.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { DAY } from '../../core/format/day'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer } from '../../customers/testing/customer-fixtures'
import { goldSaleInput } from '../../editions/emas/sale/gold-sale-input'
import { parseCsv } from '../../platform/files/csv'
import { listOrders } from '../../sales/orders/order-store'
import { oldGold, openGoldShop } from '../../sales/testing/gold-fixtures'
import { sell } from '../../sales/testing/sale-fixtures'
import { loadMethodSales } from '../general/sales/sales-store'
import { listOrdersForExport } from './export-order-store'
import { loadReport } from './load-report'
import { ordersToCsv } from './orders-csv'

const DP = { amount: 20_000, method: 'TRANSFER', note: 'DP' }

// In the third case both payments have the same method and merge into one. In the last, the
// deposit covers the whole price, so the cash method named for the rest doesn't appear.
test.each([
  { rest: 'CASH', price: 50_000, methods: ['CASH', 'TRANSFER'] },
  { rest: 'KASBON', price: 50_000, methods: ['KASBON', 'TRANSFER'] },
  { rest: 'TRANSFER', price: 50_000, methods: ['TRANSFER'] },
  { rest: 'CASH', price: 20_000, methods: ['TRANSFER'] },
] as const)('a deposit by transfer on $price, the rest by $rest, counts as $methods', async (sale) => {
  const { rest, price, methods } = sale
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  await sell(db, { cart: cartWith([{ price }], { customerId }), method: rest, fromDeposit: DP })
  // The end of a period is excluded, hence the extra millisecond.
  const period = [0, Date.now() + 1] as const
  // Of 50,000 the deposit pays 20,000 and the rest 30,000; a single method gets the whole price.
  // Each method counts the sale as one order.
  const rows = methods.map((method) => ({
    method,
    orders: 1,
    revenue: methods.length === 1 ? price : method === 'TRANSFER' ? 20_000 : 30_000,
  }))
  expect(await loadMethodSales(db, ...period)).toEqual(rows)
  expect((await loadReport(db, ...period)).methods).toEqual(rows)
  expect(await listOrders(db)).toMatchObject([{ methods }])
  // The first record holds the headings; the cell at index 3 holds the methods.
  const [, row] = parseCsv(ordersToCsv(await listOrdersForExport(db, ...period)))
  // The names of the methods are not loaded here.
  expect(row?.[3]).toBe(methods.join(' + '))
})

// Each sale brings its own gold. It counts for no more than the price: 2,000,000 of the first sale
// and 2,700,000 of the second make 4,700,000, which leaves 300,000 in cash.
test.each([
  { prices: [2_000_000], methods: [{ method: 'OTHER', orders: 1, revenue: 2_000_000 }] },
  {
    prices: [2_000_000, 3_000_000],
    methods: [
      { method: 'OTHER', orders: 2, revenue: 4_700_000 },
      { method: 'CASH', orders: 1, revenue: 300_000 },
    ],
  },
])('old gold worth 2,700,000 is no cash in sales of $prices', async ({ prices, methods }) => {
  runAs('emas')
  const db = await openGoldShop()
  for (const price of prices) {
    const cart = cartWith([{ price }], { goldTrade: oldGold() })
    await sell(db, { cart, ...goldSaleInput(cart, null) })
  }
  const [from, to] = [Date.now() - DAY, Date.now() + DAY]
  expect((await loadReport(db, from, to)).methods).toEqual(methods)
  expect(await loadMethodSales(db, from, to)).toEqual(methods)
  // The window that starts where the other ended finds nothing.
  expect(await loadMethodSales(db, to, to + DAY)).toEqual([])
})
