/*
 * Pins down two rules of the quantity field, text in and text out: the lowest amount a step can
 * reach, and what an amount becomes in a unit sold whole.
 */
import { expect, test } from 'vitest'
import { qtyForUnit, steppedQty } from './unit-quantity'

test.each([
  ['1', -1, false, '1'],
  ['1', -1, true, '0,5'],
  ['0,5', -1, true, '0,5'],
  ['2,5', 1, true, '3,5'],
  ['1,2,3', 1, true, '1'],
] as const)('%s stepped by %i (decimals: %s) is %s', (text, step, allowDecimal, stepped) => {
  expect(steppedQty(text, step, allowDecimal, 'id')).toBe(stepped)
})

test.each([
  ['2,5', false, '3'],
  ['0,2', false, '1'],
  ['0', false, '1'],
  ['-1', false, '1'],
  ['2,', true, '2,'],
])('%s in a unit with decimals %s becomes %s', (text, allowDecimal, kept) => {
  expect(qtyForUnit(text, allowDecimal)).toBe(kept)
})
