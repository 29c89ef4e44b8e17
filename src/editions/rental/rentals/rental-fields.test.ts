/*
 * Checks what the three field parsers make of typed text, with the same text going through the
 * count and grace parsers side by side.
 */
import { expect, test } from 'vitest'
import { parseDamage, parseGraceMinutes, parseRentalCount } from './rental-fields'

// A count runs from 1 to 9999 and grace from 0 to 1440, so "0" fails as a count but is a grace of
// 0.
test.each([
  { typed: ' ', count: null, grace: 0 },
  { typed: '0', count: null, grace: 0 },
  { typed: ' 30 ', count: 30, grace: 30 },
  { typed: '1440', count: 1440, grace: 1440 },
  { typed: '1441', count: 1441, grace: null },
  { typed: '10000', count: null, grace: null },
])('"$typed" counts $count and grants $grace minutes', ({ typed, count, grace }) => {
  expect([parseRentalCount(typed), parseGraceMinutes(typed)]).toEqual([count, grace])
})

test.each([
  [' ', { ok: true, value: 0 }],
  ['Rp 10.000.000.000', { ok: true, value: 10_000_000_000 }],
  ['10.000.000.001', { ok: false }],
  ['lecet', { ok: false }],
])('a damage of "%s" is %o', (typed, damage) => {
  expect(parseDamage(typed)).toEqual(damage)
})
