/*
 * Checks that a typed commission percentage becomes basis points and survives rateText and back,
 * and that malformed or too large ones are refused.
 */
import { expect, test } from 'vitest'
import { parseRatePercent, rateText } from './commission-rate'

// "0,29" needs the rounding: 0.29 * 100 is 28.999999999999996 in floating point.
test.each([
  ['', 0],
  [' 12,5 ', 1250],
  ['12.5', 1250],
  ['0,29', 29],
  ['100', 10_000],
])('"%s" is %i basis points, also when shown and read again', (text, bp) => {
  expect(parseRatePercent(text)).toEqual({ ok: true, bp })
  expect(parseRatePercent(rateText(bp))).toEqual({ ok: true, bp })
})

test.each(['100,01', '1,234', '-5', '5%', ',5', '5,', '1e1'])('"%s" is no rate', (text) => {
  expect(parseRatePercent(text)).toEqual({ ok: false })
})
