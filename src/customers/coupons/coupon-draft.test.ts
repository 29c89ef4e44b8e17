/*
 * Checks the coupon form's two duties: naming the faults of what was typed, and carrying a stored
 * coupon into the form and back unchanged. The second test goes through a real database in memory.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addCoupon, couponForm } from '../testing/customer-fixtures'
import { type CouponDraft, couponFaults, couponFormOf, getCouponDraft } from './coupon-draft'
import { parseDmy } from './coupon-texts'

/**
 * A draft without faults, so each case below shows only what its own fields cause.
 */
const DRAFT: CouponDraft = {
  code: 'HEMAT',
  name: 'Hemat',
  type: 'PERCENT',
  isActive: true,
  usedCount: 0,
  value: '10',
  maxDiscount: '',
  minPurchase: '',
  startDate: '',
  endDate: '',
  maxUses: '',
  maxPerCustomer: '',
}

test.each<[Partial<CouponDraft>, ReturnType<typeof couponFaults>]>([
  [{ value: '150' }, { value: 'coupon.error.percent' }],
  [{ type: 'AMOUNT', value: '', maxDiscount: '0' }, { value: 'coupon.error.amount' }],
  [{ maxDiscount: '0' }, { maxDiscount: 'coupon.error.amount' }],
  [{ endDate: '31/02/2026' }, { endDate: 'coupon.error.dateFormat' }],
  [{ startDate: '02/03/2026', endDate: '01/03/2026' }, { endDate: 'coupon.error.dateOrder' }],
  [{ startDate: '01/03/2026', endDate: '1.3.26', maxUses: '0' }, {}],
])('%o has the faults %o', (fields, faults) => {
  // A cap of `0` is a fault for a percentage but is ignored for an amount. `1.3.26` is read as the
  // same day as `01/03/2026`, and a start and end on one day are in order. `maxUses` of `0` means
  // no limit.
  expect(couponFaults({ ...DRAFT, ...fields })).toEqual(faults)
})

afterEach(() => void vi.unstubAllEnvs())

test('a coupon that is opened and saved stays as it was, in another time zone too', async () => {
  const db = await openTestShop()
  const form = couponForm({
    type: 'PERCENT',
    value: 15,
    maxDiscount: 20_000,
    minPurchase: 50_000,
    startsAt: parseDmy('01/03/2026', 'start'),
    expiresAt: parseDmy('31/03/2026', 'end'),
    maxUses: 50,
    maxUsesPerCustomer: 1,
    isActive: false,
  })
  const { id } = await addCoupon(db, form)
  const draft = await getCouponDraft(db, id)
  // A missing draft is null here and fails the comparison.
  expect(draft && couponFormOf(draft)).toEqual(form)
  for (const zone of ['Asia/Makassar', 'Asia/Bangkok', 'Asia/Dhaka']) {
    // These zones are one hour apart from each other. The typed days must not shift with the
    // device's zone, or saving would move the coupon's term.
    vi.stubEnv('TZ', zone)
    expect(await getCouponDraft(db, id)).toEqual(draft)
  }
})
