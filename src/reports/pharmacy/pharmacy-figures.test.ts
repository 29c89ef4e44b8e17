/*
 * Checks the pharmacy figures with small hand-made rows and, for the start of a young shop, with a
 * real test database. The figure functions take plain rows, so three of the tests need no shop at
 * all. `toMatchObject` lets an object have further fields but fixes the length and order of a
 * list, so a class or supplier that should be dropped or merged would fail the test.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import { openTestShop } from '../../core/testing/test-shop'
import { sell } from '../../sales/testing/sale-fixtures'
import { classTurnover, expiryLoss, supplierBatches } from './pharmacy-figures'
import { sinceFirstSale } from './pharmacy-store'

test('a class turns by its cost against its stock; unknown classes are one', () => {
  const sales = [
    { drugClass: 'KERAS', qty: 7, revenue: 900_000, cogs: 700_000 },
    { drugClass: 'old', qty: 1, revenue: 5, cogs: 2 },
    { drugClass: null, qty: 1, revenue: 5, cogs: 2 },
  ]
  const stock = [
    { drugClass: 'KERAS', value: 1_400_000 },
    { drugClass: 'JAMU', value: 50 },
    { drugClass: 'ALKES', value: 0 },
  ]
  // KERAS: 700,000 / 1,400,000 = 0.5, and 1,400,000 / (700,000 / 7) = 14 days. 'old' and null
  // become one row with revenue 10; ALKES has neither sales nor stock value and drops out.
  expect(classTurnover(sales, stock, 7)).toMatchObject([
    { drugClass: 'KERAS', turnover: 0.5, daysOfStock: 14 },
    { drugClass: null, revenue: 10, turnover: null, daysOfStock: 0 },
    { drugClass: 'JAMU', turnover: 0, daysOfStock: null },
  ])
})

test('the stock of a young shop lasts by the days since its first sale', async () => {
  const db = await openTestShop()
  const range = { from: Date.parse('2026-03-01T00:00'), to: Date.parse('2026-04-01T00:00') }
  // Without a sale the range comes back as it was.
  expect(await sinceFirstSale(db, range)).toEqual(range)
  await sell(db)
  await db.run('UPDATE orders SET paid_at = ?', [Date.parse('2026-03-04T10:00')])
  expect(await sinceFirstSale(db, range)).toEqual({ ...range, from: Date.parse('2026-03-04T00:00') })
  // A range that starts after the first sale keeps its start.
  expect(await sinceFirstSale(db, { from: range.to, to: range.to + DAY })).toMatchObject({ from: range.to })
})

test('each write-off is rounded before it is added', () => {
  const row = { productId: 'a', name: 'Sirup', unit: 'botol', qty: 0.1, value: 1.5, createdAt: 0 }
  // 1.5 is rounded to 2 three times, hence 6; rounding the sum of 4.5 could not give that. The
  // quantities are added first, and rounding removes the float residue of 0.1 + 0.1 + 0.1.
  expect(expiryLoss([row, row, row])).toMatchObject({
    items: [{ count: 3 }],
    totalValue: 6,
    totalQty: 0.3,
    count: 3,
  })
})

test('a supplier is one however it was typed, and only what is left past its day has expired', () => {
  const now = Date.now()
  const lots = [
    { supplier: 'PT Sehat ', qtyIn: 10, qty: 4, expiryAt: now - DAY, unitCost: 100 },
    { supplier: 'pt sehat', qtyIn: 10, qty: 5, expiryAt: now, unitCost: 100 },
    { supplier: null, qtyIn: 3, qty: 0, expiryAt: now - DAY, unitCost: null },
  ]
  // A lot whose expiry equals now still counts as good, so 4 pieces at 100 have expired and not 9.
  // The lot without supplier is used up and has no cost, which gives zeroes instead of NaN.
  expect(supplierBatches(lots, now)).toMatchObject([
    { supplier: 'PT Sehat', batches: 2, valueIn: 2000, onHand: 9, expiredQty: 4, expiredValue: 400 },
    { supplier: '', valueIn: 0, expiredQty: 0 },
  ])
})
