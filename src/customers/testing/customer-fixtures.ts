/*
 * Puts customers, coupons, tiers, points and orders into a test's database. Customers, coupons and
 * tiers go through the stores' own create functions, so their handling of values applies. Points
 * and orders are inserted as plain rows, which lets a test set up a state directly without the
 * steps that would lead to it.
 */
import { insertColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import type { SqlValue } from '../../platform/sqlite/statement'
import type { Coupon } from '../coupons/coupon-rules'
import { type CouponForm, createCoupon, getCoupon } from '../coupons/coupon-store'
import { type CustomerForm, type CustomerRef, createCustomer } from '../customer-store'
import type { MembershipTier } from '../membership/loyalty-rules'
import { createTier, type TierValues } from '../membership/tier-store'

/** Fixtures for tests: they save as the app does and fill in what a test does not care about. */

export function addCustomer(db: Statements, fields: Partial<CustomerForm> = {}): Promise<CustomerRef> {
  return createCustomer(db, { name: 'Sari', phone: '', ...fields })
}

/**
 * The fields are spread last, so they win over the defaults; one passed as undefined replaces its
 * default too. Calls that name no code share "HEMAT".
 */
export function couponForm(fields: Partial<CouponForm> = {}): CouponForm {
  return {
    code: 'HEMAT',
    name: 'Hemat',
    type: 'AMOUNT',
    value: 5000,
    maxDiscount: null,
    minPurchase: 0,
    startsAt: null,
    expiresAt: null,
    maxUses: null,
    maxUsesPerCustomer: null,
    ...fields,
  }
}

export async function addCoupon(db: Statements, fields: Partial<CouponForm> = {}): Promise<Coupon> {
  const id = await createCoupon(db, couponForm(fields))
  // Reads the coupon back, so the test gets it as stored and not as the form had it. The throw
  // also rules out null for the caller.
  const coupon = await getCoupon(db, id)
  if (!coupon) throw new Error(`No coupon ${id}`)
  return coupon
}

export async function addTier(db: Statements, fields: Partial<TierValues> = {}): Promise<MembershipTier> {
  const tier = { name: 'Silver', grade: 1, minSpend: 500_000, discountPercent: 2, color: 'slate', ...fields }
  // Returns the values as they were passed, with the new id. The stored row may differ: a discount
  // of 120 is returned as 120 but saved as 100. The grade stays as given, since no ranking runs
  // here.
  return { id: await createTier(db, tier), ...tier }
}

export async function addPoints(db: Statements, customer: { id: string }, points: number): Promise<void> {
  // Skips the balance check of adjustPoints, so a negative number is inserted as it stands, still
  // with the type EARN.
  await db.run(
    "INSERT INTO point_ledger (id, customer_id, type, points, created_at) VALUES (?, ?, 'EARN', ?, ?)",
    [newId(), customer.id, points, Date.now()],
  )
}

/**
 * Counts on for as long as the module is loaded, across databases: S-00001, then S-00002. Orders
 * made in one test therefore do not share a number by default.
 */
let orders = 0

/** The bare row of a paid order, for what reads orders without caring how they came about. */
export async function addOrderRow(
  db: Statements,
  customer: { id: string } | null,
  columns: Readonly<Record<string, SqlValue>> = {},
): Promise<string> {
  const id = newId()
  const now = Date.now()
  // The given columns come last, so a test can replace the status, the times or even the id, or
  // add further columns.
  const row: Record<string, SqlValue> = {
    id,
    number: `S-${String(++orders).padStart(5, '0')}`,
    status: 'PAID',
    customer_id: customer?.id ?? null,
    paid_at: now,
    created_at: now,
    updated_at: now,
    ...columns,
  }
  await insertColumns(db, 'orders', row)
  return id
}
