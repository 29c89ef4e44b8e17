/*
 * Pins the rupiah arithmetic of gold sales and buybacks with worked figures, calling the pure
 * functions directly without a database. The tables go from the price of a piece and its rounding,
 * through the discount cap, to the buyback rate, the value of old gold and its settlement against
 * a purchase. Invalid input such as negative fees or cuts above 100 percent is covered beside the
 * ordinary cases.
 */
import { expect, test } from 'vitest'
import { buybackDrawerMovement, buybackRateFor, buybackValue, tradeNet } from './gold-buyback'
import { capGoldDiscount, type GoldRounding, goldPrice, roundToStep } from './gold-pricing'

const up = (step: number): GoldRounding => ({ step, mode: 'UP' })

// 3333 mg at 1,047,500 gives 3,491,317.5, rounded to 3,491,318; with fee and stone the sum is
// 3,666,318. In steps of 5000 that is 733.26 steps, so NEAREST takes 733 and UP takes 734. The
// last case passes no rounding and expects negative fees to count as 0.
test.each([
  {
    item: { weightMg: 5250, makingMode: 'PER_GRAM', makingFee: 50_000, stonePrice: 0 },
    rate: 1_050_000,
    rounding: up(1000),
    parts: { metal: 5_512_500, making: 262_500, stone: 0, rounding: 0, price: 5_775_000 },
  },
  {
    item: { weightMg: 3333, makingMode: 'FLAT', makingFee: 150_000, stonePrice: 25_000 },
    rate: 1_047_500,
    rounding: { step: 5000, mode: 'NEAREST' },
    parts: { metal: 3_491_318, making: 150_000, stone: 25_000, rounding: -1318, price: 3_665_000 },
  },
  {
    item: { weightMg: 3333, makingMode: 'FLAT', makingFee: 150_000, stonePrice: 25_000 },
    rate: 1_047_500,
    rounding: up(5000),
    parts: { metal: 3_491_318, making: 150_000, stone: 25_000, rounding: 3682, price: 3_670_000 },
  },
  {
    item: { weightMg: 1000, makingMode: 'PER_GRAM', makingFee: -5, stonePrice: -5 },
    rate: 1000,
    rounding: undefined,
    parts: { metal: 1000, making: 0, stone: 0, rounding: 0, price: 1000 },
  },
] as const)('$item.weightMg mg at $rate', ({ item, rate, rounding, parts }) => {
  expect(goldPrice(item, rate, rounding)).toEqual(parts)
})

// 1250 is exactly two and a half steps of 500, and NEAREST sends such a tie upward. Step 0 still
// rounds to a whole rupiah.
test.each([
  [1250, 500, 'NEAREST', 1500],
  [1250, 500, 'DOWN', 1000],
  [1250, 500, 'UP', 1500],
  [1250.5, 0, 'UP', 1251],
] as const)('%d in steps of %d, %s, is %d', (amount, step, mode, rounded) => {
  expect(roundToStep(amount, step, mode)).toBe(rounded)
})

// Guards the 1e-9 allowance in the rounding: it must not move an exact multiple to the
// neighbouring step.
test('an amount on a step stays there in every mode', () => {
  for (const step of [100, 500, 1000, 5000, 10_000]) {
    for (let count = 1; count < 4000; count += 37) {
      for (const mode of ['UP', 'NEAREST', 'DOWN'] as const) {
        expect(roundToStep(step * count, step, mode)).toBe(step * count)
      }
    }
  }
})

test('a discount reaches the making fee and no further', () => {
  expect([900, 100.5, -3].map((discount) => capGoldDiscount(discount, { making: 500 }))).toEqual([
    500, 101, 0,
  ])
})

// 92 percent of 1,234,567 is 1,135,801.64, cut down to whole hundreds. A typed rate or a kadar
// percentage of 0 counts as not set, so the last case falls back to 92.
test.each([
  { sell: 1_050_000, options: { mode: 'PERCENT', percent: 92 }, rate: 966_000 },
  { sell: 1_234_567, options: { mode: 'PERCENT', percent: 92 }, rate: 1_135_800 },
  { sell: 1_047_500, options: { mode: 'PERCENT', percent: 92, kadarPercent: 95.5 }, rate: 1_000_300 },
  { sell: 1_050_000, options: { mode: 'TYPED', typed: 900_000, percent: 92 }, rate: 900_000 },
  { sell: 1_050_000, options: { mode: 'TYPED', typed: 0, percent: 92, kadarPercent: 0 }, rate: 966_000 },
] as const)('gold sold at $sell is bought at $rate', ({ sell, options, rate }) => {
  expect(buybackRateFor(sell, options)).toBe(rate)
})

// The gross is 2,898,000. Five percent is 144,900, and the fixed 10,000 comes on top; together the
// cuts can't exceed the gross.
test.each([
  { cutPercent: 5, cutAmount: 10_000, deduction: 154_900, total: 2_743_100 },
  { cutPercent: 150, cutAmount: 10_000, deduction: 2_898_000, total: 0 },
  { cutPercent: -5, cutAmount: -1, deduction: 0, total: 2_898_000 },
])('a cut of $cutPercent % and $cutAmount', ({ deduction, total, ...cuts }) => {
  expect(buybackValue({ weightMg: 3000, rate: 966_000, ...cuts })).toMatchObject({ deduction, total })
})

// In each row fromTrade plus cashDue is the purchase, and fromTrade plus cashOut is the old gold's
// value.
test.each([
  [5_775_000, 2_753_100, { fromTrade: 2_753_100, cashDue: 3_021_900, cashOut: 0 }],
  [2_000_000, 2_753_100, { fromTrade: 2_000_000, cashDue: 0, cashOut: 753_100 }],
  [2_000_000, 2_000_000, { fromTrade: 2_000_000, cashDue: 0, cashOut: 0 }],
  [0, -5, { fromTrade: 0, cashDue: 0, cashOut: 0 }],
])('a purchase of %i against old gold worth %i', (grandTotal, value, settled) => {
  expect(tradeNet(grandTotal, value)).toEqual(settled)
})

test('only cash leaves the drawer', () => {
  expect(buybackDrawerMovement({ method: 'TRANSFER', cashPaid: 500 })).toBeNull()
  expect(buybackDrawerMovement({ method: 'TRADE', cashPaid: 0 })).toBeNull()
  expect(buybackDrawerMovement({ method: 'CASH', cashPaid: 500.5 })).toEqual({ type: 'PAY_OUT', amount: 501 })
})
