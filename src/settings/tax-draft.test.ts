import { expect, test } from 'vitest'
import { rateOf } from './tax-draft'

test.each([
  ['11', 11],
  [' 2,5 ', 2.5],
  ['1.000', 1],
  ['100', 100],
  ['0', null],
  ['', null],
  ['-5', null],
  ['100,01', null],
  ['1,5,5', null],
  ['abc', null],
])('the rate "%s" reads as %s, and as 0 while it is off', (text, rate) => {
  expect([rateOf(true, text), rateOf(false, text)]).toEqual([rate, 0])
})
