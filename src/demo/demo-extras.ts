import type { ShopDatabase } from '../core/database/database'
import { recordError } from '../core/support/last-error'
import { type CouponForm, createCoupon, findCouponByCode } from '../customers/coupons/coupon-store'
import { endOfDayIn } from '../customers/coupons/coupon-texts'
import { listCustomers } from '../customers/customer-store'
import { SAMPLE_TIERS } from '../customers/membership/membership-rules'
import { adjustPoints, pointsBalance } from '../customers/membership/point-ledger-store'
import { createTier, listTiers } from '../customers/membership/tier-store'

const BONUS_POINTS = [120, 45, 300, 80]

/** Runs what follows a set's commit. The set is there by then: a failure is recorded and does not fail the run. */
export async function seedExtras(
  db: ShopDatabase,
  ...extras: ((db: ShopDatabase) => Promise<void>)[]
): Promise<void> {
  for (const extra of extras) await extra(db).catch(recordError)
}

/** Adds those whose code is still free. */
export async function seedDemoCoupons(db: ShopDatabase, now = Date.now()): Promise<void> {
  const open = { maxDiscount: null, startsAt: null, expiresAt: null, maxUses: null, maxUsesPerCustomer: null }
  const coupons: CouponForm[] = [
    {
      ...open,
      code: 'HEMAT10',
      name: 'Hemat 10%',
      type: 'PERCENT',
      value: 10,
      maxDiscount: 20_000,
      minPurchase: 50_000,
    },
    {
      ...open,
      code: 'DISKON5K',
      name: 'Potongan Rp 5.000',
      type: 'AMOUNT',
      value: 5000,
      minPurchase: 30_000,
    },
    {
      ...open,
      code: 'BARU20',
      name: 'Pelanggan baru 20%',
      type: 'PERCENT',
      value: 20,
      maxDiscount: 15_000,
      minPurchase: 0,
      maxUsesPerCustomer: 1,
      expiresAt: endOfDayIn(30, now),
    },
  ]
  for (const coupon of coupons) {
    if (!(await findCouponByCode(db, coupon.code))) await createCoupon(db, coupon)
  }
}

/** Adds tiers to a shop that has none, and a bonus for the first customers who have no points. */
export async function seedDemoMembership(db: ShopDatabase): Promise<void> {
  if ((await listTiers(db)).length === 0) {
    for (const [index, tier] of SAMPLE_TIERS.entries()) await createTier(db, { ...tier, grade: index + 1 })
  }
  const customers = await listCustomers(db)
  for (const [index, points] of BONUS_POINTS.entries()) {
    const customerId = customers[index]?.id
    if (!customerId || (await pointsBalance(db, customerId)) > 0) continue
    await adjustPoints(db, { customerId, points, note: 'Bonus pelanggan setia', userId: null })
  }
}
