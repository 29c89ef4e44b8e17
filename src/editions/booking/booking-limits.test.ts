/*
 * Checks that a stored capacity is repaired while a typed one is refused, and that a record's own
 * staff name stays on offer.
 */
import { expect, test } from 'vitest'
import { capacityOf, parseCapacity } from './booking-limits'
import { staffOptions } from './sale/staff-names'

test('a stored capacity is always usable', () => {
  // 25 is cut to the maximum of 20; 0, 2.5 and NaN fail the check for a whole number from 1 and
  // become 1.
  expect([25, 0, 2.5, Number.NaN, 7].map(capacityOf)).toEqual([20, 1, 1, 1, 7])
})

test('a typed capacity is digits from 1 to 20', () => {
  expect([' 5 ', '05', '20'].map(parseCapacity)).toEqual([5, 5, 20])
  for (const typed of ['0', '21', '', '3.0', '-1', '1 0']) expect(parseCapacity(typed), typed).toBeNull()
})

test.each([
  { own: ' ani ', names: ['Ani', 'Budi'] },
  { own: ' Cici ', names: ['Ani', 'Budi', 'Cici'] },
  { own: ' ', names: ['Ani', 'Budi'] },
  { own: null, names: ['Ani', 'Budi'] },
])('a record of $own offers $names', ({ own, names }) => {
  expect(staffOptions(['Ani', 'Budi'], own)).toEqual(names)
})
