/*
 * Covers both directions of amounts: numbers written as rupiah, and typed texts reduced to digits
 * or a number.
 */
import { expect, test } from 'vitest'
import { cleanAmount, formatRupiah, formatWhole, parseRupiah } from './money'

// Halves round towards positive infinity, so -1500.5 becomes -1500; -0.4 becomes a negative zero,
// which gets no sign.
test.each([
  [0, 'Rp 0'],
  [-0.4, 'Rp 0'],
  [999, 'Rp 999'],
  [12_500, 'Rp 12.500'],
  [-12_500, '-Rp 12.500'],
  [1500.5, 'Rp 1.501'],
  [-1500.5, '-Rp 1.500'],
  [10_000_000_000, 'Rp 10.000.000.000'],
  [Number.NaN, 'Rp NaN'],
  [Number.NEGATIVE_INFINITY, '-Rp Infinity'],
  [1e21, 'Rp 1e+21'],
])('%d is shown as %s', (amount, text) => {
  expect(formatRupiah(amount)).toBe(text)
})

// Everything from the comma on is dropped, so "12,500" is 12. Beyond the largest safe integer the
// result is null.
test.each([
  ['', null],
  ['   ', null],
  ['Rp', null],
  [',50', null],
  ['Rp 0', 0],
  ['12.500', 12_500],
  ['1.500,75', 1500],
  ['12,500', 12],
  ['-5.000', 5000],
  ['0012', 12],
  ['9007199254740991', Number.MAX_SAFE_INTEGER],
  ['9007199254740992', null],
  ['12345678901234567890', null],
])('"%s" is read as %s', (text, amount) => {
  expect(parseRupiah(text)).toBe(amount)
})

// Leading zeros go before the cut to 12 digits, so they use up none of the length.
test.each([
  ['05', '5'],
  ['000', '0'],
  ['Rp 1.250.000,50', '1250000'],
  ['1234567890123', '123456789012'],
  ['-7 500', '7500'],
])('an amount field keeps of "%s" the digits %s', (typed, kept) => {
  expect(cleanAmount(typed)).toBe(kept)
})

test('a number without currency is rounded and grouped', () => {
  expect([2499.5, 999, 1000, -1500, -0.2].map(formatWhole)).toEqual(['2.500', '999', '1.000', '-1.500', '0'])
})
