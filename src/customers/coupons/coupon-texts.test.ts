/*
 * Tests the texts, the display status and the dates of coupons without a database. One plain
 * coupon serves as the base, and each case changes the fields it is about. The expected texts are
 * Indonesian, so those texts are loaded before the first case runs.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { loadTexts, type Translator, translate } from '../../i18n/translate'
import type { Coupon } from './coupon-rules'
import {
  couponStatus,
  describeCoupon,
  endOfDayIn,
  formatDmy,
  parseDmy,
  randomCouponCode,
} from './coupon-texts'

const t: Translator = (key, params) => translate('id', key, params)
beforeAll(() => loadTexts('id'))

/**
 * Active, without limits, dates or uses, so a condition or a status other than active comes from
 * the change of a case.
 */
const coupon: Coupon = {
  id: 'c',
  code: 'HEMAT',
  name: 'Hemat',
  type: 'PERCENT',
  value: 10,
  maxDiscount: null,
  minPurchase: 0,
  startsAt: null,
  expiresAt: null,
  maxUses: null,
  maxUsesPerCustomer: null,
  isActive: true,
  usedCount: 0,
}

// Uses show in three ways: nothing for an unused coupon without a limit, "3x" without a limit, and
// "0/50" as soon as there is one.
test.each([
  { change: {}, discount: '10%', conditions: '' },
  { change: { type: 'AMOUNT', value: 5000, usedCount: 3 }, discount: 'Rp 5.000', conditions: 'Dipakai 3x' },
  {
    change: {
      maxDiscount: 20_000,
      minPurchase: 50_000,
      startsAt: new Date(2026, 0, 5).getTime(),
      expiresAt: new Date(2026, 10, 30, 23, 59).getTime(),
      maxUsesPerCustomer: 2,
      maxUses: 50,
    },
    discount: '10% (maks Rp 20.000)',
    conditions:
      'Min. belanja Rp 50.000 · Mulai 05/01/2026 · Berlaku s/d 30/11/2026 · 2x per pelanggan · Dipakai 0/50',
  },
] as const)('a coupon reads $discount', ({ change, ...texts }) => {
  expect(describeCoupon({ ...coupon, ...change }, t)).toEqual(texts)
})

// The time is 50. The first and third cases have two problems each and fix which one is named; the
// last starts and ends at 50, so both bounds belong to the valid time.
test.each([
  { change: { isActive: false, expiresAt: 1 }, status: 'inactive' },
  { change: { expiresAt: 49 }, status: 'expired' },
  { change: { startsAt: 51, maxUses: 0 }, status: 'upcoming' },
  { change: { maxUses: 5, usedCount: 5 }, status: 'usedUp' },
  { change: { maxUses: 5, usedCount: 4, startsAt: 50, expiresAt: 50 }, status: 'active' },
])('a coupon with $change is $status', ({ change, status }) => {
  expect(couponStatus({ ...coupon, ...change }, 50)).toBe(status)
})

describe('a date', () => {
  // The day comes first and 26 means 2026. The year 0050 has four digits and fits the pattern, yet
  // it is refused as a date.
  test.each([
    ['1-2-26', 'start', new Date(2026, 1, 1)],
    [' 05.11.2026 ', 'end', new Date(2026, 10, 5, 23, 59, 59, 999)],
    ['31/02/2026', 'start', null],
    ['00/01/2026', 'start', null],
    ['2026-11-05', 'start', null],
    ['5/11/202', 'start', null],
    ['01/01/0050', 'start', null],
  ] as const)('typed as %j', (text, edge, date) => {
    expect(parseDmy(text, edge)).toBe(date?.getTime() ?? null)
  })

  test('reads as it is written', () => {
    const time = new Date(2026, 2, 9, 17, 30)
    // The text holds no time of day, so 17:30 comes back as midnight.
    expect(parseDmy(formatDmy(time.getTime()), 'start')).toBe(new Date(2026, 2, 9).getTime())
    // 28 December plus 7 days runs over the month and the year to 4 January.
    const soon = endOfDayIn(7, new Date(2026, 11, 28, 14).getTime())
    expect(new Date(soon)).toEqual(new Date(2027, 0, 4, 23, 59, 59, 999))
  })
})

// A random value of 1 wraps round to the first letter, and 0.99 gives index 31, the last one.
test('a random code stays inside its letters', () => {
  expect([0, 1, 0.99].map((value) => randomCouponCode(() => value))).toEqual(['AAAAAA', 'AAAAAA', '999999'])
})
