/*
 * Tests how typed rates are read and that settings survive the way into a draft and back.
 */
import { expect, test } from 'vitest'
import { DEFAULT_SETTINGS } from '../core/shop/settings-store'
import { rateOf, taxDraftOf, taxSettingsOf } from './tax-draft'

// A dot counts as a decimal sign, so 1.000 is 1 and not a thousand. A rate of 0 is refused while
// the switch is on.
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

test('what the form shows is what it saves', () => {
  // The service rate of 0 shows as a switched-off 5 in the draft and must still return as 0.
  const stored = {
    taxRate: 12.5,
    serviceChargeRate: 0,
    taxInclusive: 1,
    serviceChargeTaxable: 0,
    cashRounding: 500,
  }
  const draft = taxDraftOf({ ...DEFAULT_SETTINGS, ...stored })
  expect(draft).toMatchObject({ isInclusive: true, isServiceTaxable: false })
  expect(taxSettingsOf(draft)).toEqual(stored)
})
