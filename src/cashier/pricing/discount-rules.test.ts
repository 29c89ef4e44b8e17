/*
 * Checks the rules for coupons, order discounts and membership on plain values, without a
 * database. An order takes its discount from one source, manual, coupon or member, and points may
 * then pay part of what is left. The coupon and the tiers are shared and never altered: cases
 * spread their changes over a copy. Many cases sit exactly on a limit or one step past it.
 */
import { describe, expect, test } from 'vitest'
import {
  type Coupon,
  couponProblem,
  normalizeCouponCode,
  validateCouponForm,
} from '../../customers/coupons/coupon-rules'
import {
  effectiveTier,
  maxRedeemablePoints,
  nextTier,
  pointsEarned,
  tierFor,
} from '../../customers/membership/loyalty-rules'
import { couponAmount, resolveDiscount } from './discount-rules'

const coupon: Coupon = {
  id: 'c',
  code: 'HEMAT',
  name: 'Hemat',
  type: 'PERCENT',
  value: 20,
  maxDiscount: 15_000,
  minPurchase: 50_000,
  startsAt: 100,
  expiresAt: 200,
  maxUses: 5,
  maxUsesPerCustomer: 1,
  isActive: true,
  usedCount: 0,
}

describe('the order discount', () => {
  const input = {
    subtotal: 100_000,
    manual: { type: 'PERCENT', value: 10 } as const,
    coupon,
    memberPercent: 5,
    redeemPoints: 0,
    pointValue: 100,
  }

  // The manual 10 percent wins although the coupon would give more. A manual value of 0 counts as
  // none, and the coupon's 20 percent of 100,000 is then cut to its maximum of 15,000. At 49,999
  // the coupon's minimum is missed, so the member's 5 percent applies, rounded to 2500.
  test.each([
    { change: {}, source: 'MANUAL', base: 10_000 },
    { change: { manual: { type: 'AMOUNT', value: 0 } as const }, source: 'COUPON', base: 15_000 },
    { change: { manual: null, subtotal: 50_000 }, source: 'COUPON', base: 10_000 },
    { change: { manual: null, subtotal: 49_999 }, source: 'MEMBER', base: 2500 },
    { change: { manual: null, coupon: null, memberPercent: 0 }, source: null, base: 0 },
  ])('is one of them: $source', ({ change, source, base }) => {
    expect(resolveDiscount({ ...input, ...change })).toMatchObject({ source, base, total: base })
  })

  test('leaves the rest to the points, and no part of a point', () => {
    // Ten percent of 30,000 is 3000, which leaves 27,000, or 270 points at 100 each; the other 230
    // of the 500 are not used.
    const member = { ...input, manual: null, coupon: null, memberPercent: 10, subtotal: 30_000 }
    expect(resolveDiscount({ ...member, redeemPoints: 500 })).toEqual({
      source: 'MEMBER',
      base: 3000,
      pointsUsed: 270,
      pointsDiscount: 27_000,
      total: 30_000,
    })
    expect(resolveDiscount({ ...member, redeemPoints: 12.7 }).pointsUsed).toBe(12)
    // Points without a value pay nothing, and must not lead to a division by zero.
    expect(resolveDiscount({ ...member, redeemPoints: 500, pointValue: 0 }).pointsUsed).toBe(0)
  })

  test('never exceeds what is bought', () => {
    for (const subtotal of [0, 1, 999, 50_000, 123_457]) {
      for (const redeemPoints of [0, 3, 10_000]) {
        for (const pointValue of [1, 100, 333]) {
          // The amount of 70,000 exceeds four of the five subtotals, so it has to be cut. With
          // null, the coupon or the member's discount steps in.
          for (const manual of [
            null,
            { type: 'PERCENT', value: 33.3 },
            { type: 'AMOUNT', value: 70_000 },
          ] as const) {
            const result = resolveDiscount({ ...input, subtotal, redeemPoints, pointValue, manual })
            expect(result.total).toBe(result.base + result.pointsUsed * pointValue)
            expect(result.total).toBeLessThanOrEqual(subtotal)
          }
        }
      }
    }
  })

  test('caps only a coupon in percent', () => {
    // A maximum of 0 sets no limit.
    expect(couponAmount({ type: 'PERCENT', value: 20, maxDiscount: 0 }, 100_000)).toBe(20_000)
    // An amount ignores the maximum of 100 and is held only by the subtotal.
    expect(couponAmount({ type: 'AMOUNT', value: 50_000, maxDiscount: 100 }, 30_000)).toBe(30_000)
  })
})

// Where two problems apply, the table fixes which is reported: inactive before expired, and
// max-uses before needs-customer. Both ends of the period, 100 and 200, are still valid. A
// customer is needed only if the coupon limits uses per customer.
test.each([
  { change: {}, use: {}, problem: null },
  { change: { isActive: false }, use: { now: 201 }, problem: 'inactive' },
  { change: {}, use: { now: 99 }, problem: 'not-started' },
  { change: {}, use: { now: 100 }, problem: null },
  { change: {}, use: { now: 200 }, problem: null },
  { change: {}, use: { now: 201 }, problem: 'expired' },
  { change: {}, use: { used: 5, customerId: null }, problem: 'max-uses' },
  { change: {}, use: { customerId: null }, problem: 'needs-customer' },
  { change: {}, use: { usedByCustomer: 1 }, problem: 'customer-limit' },
  { change: { maxUsesPerCustomer: null }, use: { customerId: null, usedByCustomer: 9 }, problem: null },
  { change: {}, use: { subtotal: 49_999 }, problem: 'min-purchase' },
])('a coupon $change used with $use: $problem', ({ change, use, problem }) => {
  // Just within the limits: four of five uses are spent and the subtotal equals the minimum.
  const usual = { now: 150, subtotal: 50_000, customerId: 'sari', used: 4, usedByCustomer: 0 }
  expect(couponProblem({ ...coupon, ...change }, { ...usual, ...use })).toBe(problem)
})

test('a coupon form reports every fault at once', () => {
  expect(normalizeCouponCode(' pr omo-10\n')).toBe('PROMO-10')
  // The code is accepted with its space and small letters, and a coupon may end at the moment it
  // starts.
  expect(validateCouponForm({ ...coupon, code: ' hemat 10', expiresAt: 100 })).toEqual({})
  const wrong = { ...coupon, code: 'AB.', name: ' ', value: 101, maxDiscount: 0, expiresAt: 99 }
  expect(validateCouponForm(wrong)).toEqual({
    code: 'code',
    name: 'required',
    value: 'percent',
    maxDiscount: 'amount',
    dates: 'order',
  })
  // The maximum of 15,000 that is left over from the percentage coupon raises no fault here.
  expect(validateCouponForm({ ...coupon, type: 'AMOUNT', value: 0 })).toEqual({ value: 'amount' })
})

describe('membership', () => {
  const tier = (id: string, grade: number, minSpend: number) => ({ id, grade, minSpend })
  // The friends tier asks for no spend, yet spending alone does not reach it: at 999,999 the
  // result is null. The list below is out of order, so the functions cannot rely on its sequence.
  const [silver, gold, friends] = [
    tier('silver', 1, 1_000_000),
    tier('gold', 2, 5_000_000),
    tier('friends', 9, 0),
  ]
  const tiers = [friends, gold, silver]

  test.each([
    { spend: 999_999, reached: null, ahead: { tier: silver, remaining: 1 } },
    { spend: 1_000_000, reached: silver, ahead: { tier: gold, remaining: 4_000_000 } },
    { spend: 6_000_000, reached: gold, ahead: null },
  ])('a spend of $spend', ({ spend, reached, ahead }) => {
    expect(tierFor(tiers, spend)).toBe(reached)
    expect(nextTier(tiers, spend)).toEqual(ahead)
  })

  test('an assigned tier stays, one that is gone falls back', () => {
    // Silver stays although 6,000,000 would reach gold. An id that is not in the list falls back
    // to the tier earned by spending.
    expect(effectiveTier(tiers, 'silver', 6_000_000)).toEqual({ tier: silver, source: 'ASSIGNED' })
    expect(effectiveTier(tiers, 'deleted', 6_000_000)).toEqual({ tier: gold, source: 'AUTO' })
    expect(effectiveTier(tiers, null, 0)).toEqual({ tier: null, source: null })
  })

  test('of tiers with one grade, the harder to reach wins', () => {
    const [low, high] = [tier('low', 1, 100), tier('high', 1, 200)]
    // Both orders are tried, so that the position in the list cannot decide the result.
    expect([tierFor([low, high], 250), tierFor([high, low], 250)]).toEqual([high, high])
  })

  test('points are whole and pay no more than is owed', () => {
    // 99,999 at one point for each 10,000 gives 9, and a rate of 0 earns nothing.
    expect([pointsEarned(99_999, 10_000), pointsEarned(0, 10_000), pointsEarned(5, 0)]).toEqual([9, 0, 0])
    // 27,050 has room for 270 whole points of 100; the remaining 50 cannot be paid with part of a
    // point.
    expect(maxRedeemablePoints(500.9, 27_050, 100)).toBe(270)
    expect([maxRedeemablePoints(-5, 1000, 100), maxRedeemablePoints(5, 1000, 0)]).toEqual([0, 0])
  })
})
