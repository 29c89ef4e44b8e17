/*
 * Runs the coupon store against the database of a test shop, with coupons, customers and orders
 * written through the fixtures. The cases go from saving and finding a coupon, over the counting
 * of its uses, to the reasons for refusing it. No test sets a use count: it adds or changes rows
 * in orders and asks the store again, so the counting SQL is tested together with the rules.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { openTestShop } from '../../core/testing/test-shop'
import { addCoupon, addCustomer, addOrderRow, couponForm } from '../testing/customer-fixtures'
import {
  CouponError,
  checkCoupon,
  createCoupon,
  deleteCoupon,
  findCouponByCode,
  getCoupon,
  listCoupons,
  listUsableCoupons,
  setCouponActive,
  updateCoupon,
} from './coupon-store'

let db: ShopDatabase

// Each test opens its own shop, since several of them save a coupon under the same code.
beforeEach(async () => {
  db = await openTestShop()
})

describe('a code', () => {
  test('is found however it is typed', async () => {
    const coupon = await addCoupon(db, { code: ' hemat 10', name: ' Hemat ' })
    expect(coupon).toMatchObject({ code: 'HEMAT10', name: 'Hemat', isActive: true, usedCount: 0 })
    expect(await findCouponByCode(db, 'he mat10 ')).toEqual(coupon)
  })

  test('belongs to one coupon at a time', async () => {
    const coupon = await addCoupon(db)
    await expect(createCoupon(db, couponForm({ code: 'hemat' }))).rejects.toEqual(
      new CouponError('code-taken'),
    )
    await updateCoupon(db, coupon.id, couponForm({ name: 'Baru', isActive: false }))
    expect(await getCoupon(db, coupon.id)).toMatchObject({ name: 'Baru', isActive: false })
    // The new coupon can take over the code, and the list shows it alone.
    await deleteCoupon(db, coupon.id)
    const next = await addCoupon(db)
    expect((await listCoupons(db)).map(({ id }) => id)).toEqual([next.id])
  })

  test('that is malformed writes nothing', async () => {
    // As A.B it is long enough, but the dot is not an allowed character; the check throws before
    // the insert.
    await expect(createCoupon(db, couponForm({ code: 'a.b' }))).rejects.toEqual(new CouponError('invalid'))
    expect(await listCoupons(db)).toEqual([])
  })
})

describe('a use', () => {
  test('is a paid order: a canceled one is given back', async () => {
    const { id } = await addCoupon(db, { maxUses: 1 })
    const check = () => checkCoupon(db, { id }, { subtotal: 10_000, customerId: null })
    // A held order is not paid yet, so the single use is still free.
    await addOrderRow(db, null, { coupon_id: id, status: 'HELD' })
    expect(await check()).toMatchObject({ ok: true, cart: { id, value: 5000 } })
    // Refunded in full but still paid, this order takes the one use: 1 >= 1.
    await addOrderRow(db, null, { coupon_id: id, refund_status: 'FULL' })
    expect(await check()).toMatchObject({ ok: false, reason: 'max-uses', coupon: { usedCount: 1 } })
    // The count is read from orders at each check, so the use is free again without resetting a
    // counter.
    await db.exec("UPDATE orders SET status = 'CANCELED'")
    expect((await check()).ok).toBe(true)
  })

  test('counts for its own customer', async () => {
    const coupon = await addCoupon(db, { maxUsesPerCustomer: 1, minPurchase: 1_000_000 })
    const sari = await addCustomer(db)
    const budi = await addCustomer(db)
    await addOrderRow(db, sari, { coupon_id: coupon.id })
    const offered = async (id: string | null) => (await listUsableCoupons(db, id)).length
    // The offer leaves the minimum of 1,000,000 aside and keeps the coupon while nobody is chosen;
    // the third customer has had their one use.
    expect([await offered(null), await offered(budi.id), await offered(sari.id)]).toEqual([1, 1, 0])
    const reason = async (customerId: string | null) => {
      const result = await checkCoupon(db, { code: 'hemat' }, { subtotal: 1, customerId })
      return result.ok ? null : result.reason
    }
    // A subtotal of 1 misses the minimum for all three, but that rule is tested last, so it shows
    // just for the customer without another problem.
    expect(await reason(null)).toBe('needs-customer')
    expect(await reason(sari.id)).toBe('customer-limit')
    expect(await reason(budi.id)).toBe('min-purchase')
  })
})

test('a coupon that is off, over or gone is refused for the first reason', async () => {
  // The last millisecond of 10 March 2026, local time. Reading a coupon sets its expiry to the end
  // of its day, so this value comes back unchanged.
  const lastMoment = new Date(2026, 2, 11).getTime() - 1
  const { id } = await addCoupon(db, { expiresAt: lastMoment })
  const reason = async (reference: { id?: string; code?: string }, now: number) => {
    const result = await checkCoupon(db, reference, { subtotal: 1, customerId: null, now })
    return result.ok ? null : result.reason
  }
  expect([await reason({ id }, lastMoment), await reason({ id }, lastMoment + 1)]).toEqual([null, 'expired'])
  await setCouponActive(db, id, false)
  // The coupon is expired as well, but being switched off is tested first.
  expect(await reason({ id }, lastMoment + 1)).toBe('inactive')
  await deleteCoupon(db, id)
  expect(await reason({ id }, lastMoment)).toBe('not-found')
  expect(await reason({ id: '', code: '' }, lastMoment)).toBe('not-found')
})
