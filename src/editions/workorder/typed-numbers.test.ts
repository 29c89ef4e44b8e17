/*
 * Runs each parser over texts it must read and texts it must refuse with null, mostly right at and
 * just past the limits.
 */
import { expect, test } from 'vitest'
import { parseWorkQty } from './orders/work-lines'
import { parseKm, parseServiceKm, parseServiceMonths, parseUnclaimedDays, parseYear } from './typed-numbers'

test.each([
  { parse: parseUnclaimedDays, read: { '0': 0, ' 365 ': 365 }, refused: ['366', '-1', '3.5', ''] },
  { parse: parseServiceMonths, read: { '0': 0, '24': 24 }, refused: ['25', '1.5'] },
  { parse: parseServiceKm, read: { '100.000': 100_000 }, refused: ['100001'] },
  { parse: parseKm, read: { '12.500': 12_500, '12,5': 125, '0': 0 }, refused: ['12345678', '-5', ''] },
  { parse: parseYear, read: { '19.99': 1999, '2100': 2100 }, refused: ['1899', '99'] },
  { parse: parseWorkQty, read: { '2,5': 2.5, '9999': 9999 }, refused: ['0', '0,0004', '10000', '-1', ''] },
])('$parse.name', ({ parse, read, refused }) => {
  // Objects list whole-number keys such as '0' first, but keys and values come in the same order,
  // so each text still meets its number.
  expect(Object.keys(read).map(parse)).toEqual(Object.values(read))
  expect(refused.map(parse)).toEqual(refused.map(() => null))
})
