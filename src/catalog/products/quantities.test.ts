/*
 * Checks how quantities are rounded, shown and read from typed text.
 */
import { expect, test } from 'vitest'
import { formatQty, parseQty, roundQty } from './quantities'

// Halves go towards positive infinity, so -0.0015 becomes -0.001 and not -0.002.
test.each([
  [1.0005, 1.001],
  [-0.0015, -0.001],
  [0.1 + 0.2, 0.3],
  [5.0004, 5],
])('%d rounds to %d', (qty, rounded) => {
  expect(roundQty(qty)).toBe(rounded)
})

test.each([
  { qty: 1.5, id: '1,5', en: '1.5' },
  { qty: 1000, id: '1000', en: '1000' },
  { qty: 12.3456, id: '12,346', en: '12.346' },
  { qty: -0.0004, id: '0', en: '0' },
])('$qty reads "$id"', ({ qty, id, en }) => {
  expect(formatQty(qty, 'id')).toBe(id)
  expect(formatQty(qty, 'en')).toBe(en)
})

// The 400 nines pass the digit pattern but overflow to Infinity, which is refused.
test.each([
  ['1,5', 1.5],
  [' 2 ', 2],
  ['.5', 0.5],
  ['5.', 5],
  ['0', 0],
  ['1.23456', 1.235],
  ['1,000', 1],
  ['1.000,5', null],
  ['-1', null],
  ['1e3', null],
  ['1 000', null],
  ['.', null],
  ['  ', null],
  ['9'.repeat(400), null],
])('typed "%s" means %d', (text, qty) => {
  expect(parseQty(text)).toBe(qty)
})
