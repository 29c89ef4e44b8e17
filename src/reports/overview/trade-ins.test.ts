/*
 * Sells gold against old gold taken in exchange and checks that its worth is counted under the
 * method OTHER, with only the rest as CASH. The overview and the method report must give the same
 * rows.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { DAY } from '../../core/format/day'
import { runAs } from '../../core/testing/test-edition'
import { goldSaleInput } from '../../sales/checkout/gold-sale-input'
import { oldGold, openGoldShop } from '../../sales/testing/gold-fixtures'
import { sell } from '../../sales/testing/sale-fixtures'
import { loadMethodSales } from '../general/sales/sales-store'
import { loadReport } from './load-report'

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
  // Each price is an order with its own old gold. Of 2,000,000 all is covered; of 3,000,000 there
  // remain 300,000 in cash, so OTHER comes to 2,000,000 + 2,700,000 = 4,700,000.
  for (const price of prices) {
    const cart = cartWith([{ price }], { goldTrade: oldGold() })
    await sell(db, { cart, ...goldSaleInput(cart, null) })
  }
  const [from, to] = [Date.now() - DAY, Date.now() + DAY]
  expect((await loadReport(db, from, to)).methods).toEqual(methods)
  expect(await loadMethodSales(db, from, to)).toEqual(methods)
  // A window that starts after the sales gives no rows, not rows of 0.
  expect(await loadMethodSales(db, to, to + DAY)).toEqual([])
})
