/*
 * Checks the stock rules as plain functions, with fixed inputs and no database. Tables hold most
 * cases, each row with its expected result, so a new edge case is one more row. Dates are built
 * from local parts because the rules work in local days; months count from 0 there.
 */
import { describe, expect, test } from 'vitest'
import {
  blocksSale,
  costAfterStockIn,
  expiryStatus,
  isSoldOut,
  parseDateInput,
  resolveCostMethod,
  stockStatus,
} from './stock-rules'

// The first row is (10 × 1000 + 5 × 1300) / 15 = 1100. With no stock, a negative stock or no known
// cost there is nothing to average, so the new cost stands.
test.each([
  { stock: 10, cost: 1000, qty: 5, unitCost: 1300, average: 1100 },
  { stock: 3, cost: 1000, qty: 1, unitCost: 1001, average: 1000 },
  { stock: 1, cost: 1000, qty: 1, unitCost: 1299.5, average: 1150 },
  { stock: 0, cost: 1000, qty: 5, unitCost: 1300, average: 1300 },
  { stock: -4, cost: 1000, qty: 5, unitCost: 1300, average: 1300 },
  { stock: 10, cost: null, qty: 5, unitCost: 1300, average: 1300 },
])('$qty at $unitCost on $stock at $cost average $average', ({ stock, cost, qty, unitCost, average }) => {
  expect(costAfterStockIn('AVERAGE', { stock, cost }, { qty, unitCost })).toBe(average)
  expect(costAfterStockIn('LAST', { stock, cost }, { qty, unitCost })).toBe(Math.round(unitCost))
})

test('only the exact setting averages the cost', () => {
  expect(['AVERAGE', 'average', '', undefined].map(resolveCostMethod)).toEqual([
    'AVERAGE',
    'LAST',
    'LAST',
    'LAST',
  ])
})

// Zero stock is out before any level is looked at, even one of -5. An own level of 0 beats the
// default of 5, so a stock of 3 is ok.
test.each([
  { stock: 0, reorderPoint: -5, status: 'out' },
  { stock: 5, reorderPoint: null, status: 'low' },
  { stock: 6, reorderPoint: null, status: 'ok' },
  { stock: 3, reorderPoint: 0, status: 'ok' },
])('a stock of $stock with its level at $reorderPoint is $status', ({ stock, reorderPoint, status }) => {
  expect(stockStatus({ trackStock: true, stock, reorderPoint }, 5)).toBe(status)
  expect(stockStatus({ trackStock: false, stock, reorderPoint }, 5)).toBe('untracked')
})

test('only tracked stock sells out, and the shop may sell on', () => {
  expect(isSoldOut({ trackStock: true, stock: -1 })).toBe(true)
  expect(isSoldOut({ trackStock: false, stock: -1 })).toBe(false)
  expect(blocksSale({ trackStock: true, stock: 0 }, false)).toBe(true)
  expect(blocksSale({ trackStock: true, stock: 0 }, true)).toBe(false)
})

describe('typed dates', () => {
  test.each(['2020-2-29', ' 29/02/2020 ', '29.2.2020', '29-2-2020', '29/2-2020'])('reads %s', (text) => {
    expect(parseDateInput(text)).toBe(new Date(2020, 1, 29).getTime())
  })

  // 2026 has no 29 February, slashes are not read with the year first, and 1/13 means day 1 of
  // month 13.
  test.each([
    '2026-02-29',
    '2020/02/29',
    '20-02-29',
    '1/13/2020',
    '0/1/2020',
    '0099-01-01',
    '2020-01-05T00:00',
    '',
  ])('refuses "%s"', (text) => {
    expect(parseDateInput(text)).toBeNull()
  })
})

test.each([
  { expiry: new Date(2026, 1, 28, 23, 59), status: 'expired' },
  { expiry: new Date(2026, 2, 1), status: 'soon' },
  { expiry: new Date(2026, 2, 31, 23, 59), status: 'soon' },
  { expiry: new Date(2026, 3, 1), status: 'ok' },
])('on 1 March with 30 alert days, $expiry is $status', ({ expiry, status }) => {
  expect(expiryStatus(expiry.getTime(), new Date(2026, 2, 1, 10).getTime(), 30)).toBe(status)
})
