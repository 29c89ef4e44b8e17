/*
 * Checks the sums of `RowOffsets`: the estimate, later growth and the search by distance.
 */
import { expect, test } from 'vitest'
import { RowOffsets } from './row-offsets'

test('the first measured rows speak for those not seen yet', () => {
  const rows = new RowOffsets(88, 12)
  expect(rows.topOf(10)).toBe(1000)
  rows.measure([
    [0, 50],
    [1, 70],
  ])
  // The estimate becomes (50 + 70) / 2 = 60, so row 3 begins at 144 + 60 + 12 = 216.
  expect([1, 2, 3, 10].map((row) => rows.topOf(row))).toEqual([62, 144, 216, 720])
})

test('a row that grows moves only what lies below it', () => {
  const rows = new RowOffsets(40, 10)
  // Uses up the one chance to set the estimate; otherwise the 100 below would become it.
  rows.measure([[0, 40]])
  const before = rows.topOf(5)
  expect(rows.measure([[3, 100]])).toBe(true)
  expect(rows.topOf(3)).toBe(150)
  expect(rows.topOf(5)).toBe(before + 60)
  expect(rows.measure([[3, 100]])).toBe(false)
})

test.each([
  [-30, 0],
  [0, 0],
  [49, 0],
  [50, 1],
  [499, 9],
  [9000, 9],
])('at %d pixels lies row %d of ten', (distance, row) => {
  expect(new RowOffsets(40, 10).rowAt(distance, 10)).toBe(row)
})
