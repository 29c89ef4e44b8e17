/*
 * Shows how the same typed text is read as a count, as a percentage and by a field that keeps
 * digits only. The dot is where they differ.
 */
import { expect, test } from 'vitest'
import { parseCount, parsePercent, wholeDigits } from './numbers'

// "1.500" is 1500 as a count, which is over the bound of 100, but 1.5 as a percentage. A blank
// text is no count, yet 0 per cent.
test.each([
  { typed: ' 12 ', count: 12, percent: 12 },
  { typed: '007', count: 7, percent: 7 },
  { typed: '100', count: 100, percent: 100 },
  { typed: '101', count: null, percent: null },
  { typed: '0', count: null, percent: 0 },
  { typed: ' ', count: null, percent: 0 },
  { typed: ' 2,5 ', count: null, percent: 2.5 },
  { typed: '2 % ', count: null, percent: 2 },
  { typed: '1.500', count: null, percent: 1.5 },
  { typed: '1,5,0', count: null, percent: null },
  { typed: '1 2', count: null, percent: null },
  { typed: '-1', count: null, percent: null },
  { typed: '1e2', count: null, percent: null },
  { typed: 'lima', count: null, percent: null },
])('"$typed" counts $count from 1 to 100, and is $percent per cent', ({ typed, count, percent }) => {
  expect([parseCount(typed, 1, 100), parsePercent(typed)]).toEqual([count, percent])
})

// A dot parts thousands only before exactly three digits; in "1.5000" it ends the number.
test.each([
  ['12', '12'],
  ['1,5', '1'],
  ['1.5', '1'],
  ['1.500', '1500'],
  ['12.345.678', '12345678'],
  ['1.500,75', '1500'],
  ['1.5000', '1'],
  [',5', ''],
  ['3 pcs', '3'],
])('of "%s" a field for whole numbers keeps "%s"', (typed, digits) => {
  expect(wholeDigits(typed)).toBe(digits)
})

test('a count may have its dots between the thousands', () => {
  expect(parseCount('12.500', 0, 99_999)).toBe(12_500)
  expect(parseCount('1.5000', 0, 99_999)).toBeNull()
})
