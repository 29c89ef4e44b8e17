/*
 * Pins down how the gold section is checked: ignored while it is off, and with all its faults in
 * one answer once it is on.
 */
import { expect, test } from 'vitest'
import { EMPTY_GOLD_DRAFT, validateGoldDraft } from './gold-draft'

test('the gold section of a product reports every fault at once', () => {
  expect(validateGoldDraft({ ...EMPTY_GOLD_DRAFT, weight: 'x' })).toEqual({ ok: true, value: null })
  const draft = { ...EMPTY_GOLD_DRAFT, enabled: true }
  // 10000,001 grams is one milligram above the limit, which the 10000 below just meets.
  expect(validateGoldDraft({ ...draft, weight: '10000,001', makingFee: 'x', stonePrice: '-' })).toEqual({
    ok: false,
    errors: { kadarId: 'required', weight: 'invalid', makingFee: 'invalid', stonePrice: 'invalid' },
  })
  // The fee 15.000,50 loses its cents and becomes 15,000.
  const valid = { ...draft, kadarId: 'k', weight: '10000', makingFee: '15.000,50', stoneNote: ' ' }
  expect(validateGoldDraft(valid)).toMatchObject({
    ok: true,
    value: { weightMg: 10_000_000, makingFee: 15_000, stonePrice: 0, stoneNote: null },
  })
})
