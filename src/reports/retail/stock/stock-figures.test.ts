/*
 * Checks the arithmetic of the stock figures on lines made by hand, without a database. A small
 * builder fills in a default line, so that a test spells out just the fields that matter to it.
 * Time is passed in as multiples of DAY, which keeps the results independent of the clock. Lists
 * of rows are expected in order, because the sorting is part of the result.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../../core/format/day'
import { deadStock, expiring, lowStock, marginRows, stockValue } from './stock-figures'
import type { StockItem } from './stock-line-store'

function item(name: string, fields: Partial<StockItem> = {}): StockItem {
  const rest = { categoryId: null, category: null, unit: 'pcs', reorderPoint: null, createdAt: 0 }
  return { key: name, productId: name, name, stock: 10, cost: 600, price: 1000, ...rest, ...fields }
}

test('stock without a cost is worth its price and promises no profit', () => {
  const items = [
    item('a', { stock: 2.5, price: 10_000, cost: null }),
    item('b', { categoryId: 'c', category: 'Kopi' }),
    item('c', { stock: -4 }),
  ]
  // Line a adds 2.5 × 10,000 = 25,000 to what the stock would sell for, but nothing to the profit,
  // which is 10,000 - 6,000 from b alone. The stock of -4 is not even counted as an item.
  expect(stockValue(items)).toEqual({
    items: 2,
    cost: 6000,
    sell: 35_000,
    potentialProfit: 4000,
    uncosted: 1,
    categories: [
      { key: 'c', name: 'Kopi', items: 1, cost: 6000, sell: 10_000 },
      { key: '-', name: null, items: 1, cost: 0, sell: 25_000 },
    ],
  })
})

test('what is out comes first, then what runs out soonest', () => {
  const items = [
    item('idle', { stock: 5 }),
    item('fine', { stock: 5.5 }),
    item('own point', { stock: 1, reorderPoint: 0 }),
    item('week', { stock: 3 }),
    item('today', { stock: 0.5 }),
    item('Zero', { stock: 0 }),
    item('below', { stock: -1 }),
  ]
  const paces = [
    { key: 'week', qty: 12, days: 30 },
    { key: 'today', qty: 30, days: 30 },
  ]
  // A stock of exactly 5 is low and 5.5 is not, while a reorder point of 0 takes precedence over
  // the default of 5. Days are rounded down: week has 3 × 30 / 12 = 7.5, so 7.
  const { rows, first } = lowStock(items, paces, 5)
  expect(first?.name).toBe('today')
  expect(rows.map(({ name, daysLeft }) => [name, daysLeft])).toEqual([
    ['below', 0],
    ['Zero', 0],
    ['today', 0],
    ['week', 7],
    ['idle', null],
  ])
})

test('what runs out first is found among all, also when nothing is low', () => {
  const items = [item('Telur', { stock: 30 }), item('Gula', { stock: 20 }), item('Garam', { stock: 20 })]
  const paces = [
    { key: 'Telur', qty: 3000, days: 30 },
    { key: 'Gula', qty: 30, days: 30 },
  ]
  expect(lowStock(items, paces, 5)).toMatchObject({ rows: [], first: { name: 'Telur', daysLeft: 0 } })
  expect(lowStock(items, [], 5).first).toBeUndefined()
})

test.each([
  {
    horizon: 60,
    rows: [
      [4, -1],
      [6, 45],
    ],
  },
  { horizon: 30, rows: [[4, -1]] },
])('the newest lots take the stock, also beyond a horizon of $horizon days', ({ horizon, rows }) => {
  const lot = (createdAt: number, qty: number, days: number) => ({
    key: 'a',
    qty,
    createdAt,
    expiryAt: days * DAY,
  })
  const received = [lot(1, 9, -20), lot(3, 6, 45), lot(2, 8, -1)]
  // Of the 10 in stock the newest lot takes 6, the next one 4 of its 8, and the oldest nothing.
  // With a horizon of 30 the 45-day lot is not listed, yet it still uses up its 6.
  const found = expiring([item('a')], { batches: [], received }, 0, horizon)
  expect(found.map(({ qty, days }) => [qty, days])).toEqual(rows)
})

test('dead stock counts from the last sale, or from the day it was added', () => {
  const items = [
    item('new', { createdAt: 90 * DAY }),
    item('never', { createdAt: 60 * DAY, cost: null }),
    item('sold'),
    item('old'),
    item('out', { stock: 0 }),
  ]
  const sales = [
    { key: 'sold', lastAt: 70 * DAY },
    { key: 'old', lastAt: 69 * DAY },
  ]
  // The limit itself is not enough: sold has been idle for 100 - 70 = 30 days and stays out, old
  // for 31 and is in.
  expect(deadStock(items, sales, 100 * DAY, 30)).toMatchObject([
    { name: 'old', capital: 6000, idleDays: 31 },
    { name: 'never', capital: 0, idleDays: 40, lastSoldAt: null },
  ])
})

test('a margin needs both prices', () => {
  const items = [
    item('free', { cost: 0 }),
    item('loss', { cost: 1500 }),
    item('gift', { price: 0 }),
    item('x', { cost: null }),
  ]
  expect(marginRows(items, 'low')).toMatchObject({
    rows: [{ margin: -0.5 }, { margin: 1 }],
    unknown: 2,
    average: 0.25,
  })
  expect(marginRows(items, 'high').rows[0]?.name).toBe('free')
})
