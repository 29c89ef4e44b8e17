/*
 * Keeps coupons in the database and decides whether one can be used. Writes go through one check
 * that validates the form and the code and gives the columns to store; reads share one query that
 * leaves out deleted coupons and counts the uses of each. No use count is stored: it comes from
 * the paid orders, so canceling an order needs no change here. The rules themselves are in
 * `couponProblem`, which gets the coupon, the counts and the purchase from here.
 */
import { type Columns, insertColumns, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { HALF_DAY, storedDay } from '../../core/format/day'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import type { SqlValue } from '../../platform/sqlite/statement'
import type { CartCoupon } from './coupon-rules'
import {
  type Coupon,
  type CouponProblem,
  couponProblem,
  normalizeCouponCode,
  toCartCoupon,
  validateCouponForm,
} from './coupon-rules'
import { endOfDayIn } from './coupon-texts'

export type CouponForm = Omit<Coupon, 'id' | 'usedCount' | 'isActive'> & {
  /** On when absent. */
  isActive?: boolean
}

/**
 * The names match the aliases in the SQL of `couponUsage` and the fields that `couponProblem`
 * takes, so a row can be passed on as it is.
 */
interface CouponUsage {
  used: number
  usedByCustomer: number
}

/**
 * `ok` and `reason` tell the variants apart: the coupon is null for 'not-found' alone, so a caller
 * can name the coupon in the other refusals.
 */
type CouponCheckResult =
  | { ok: true; coupon: Coupon; cart: CartCoupon }
  | { ok: false; reason: 'not-found'; coupon: null }
  | { ok: false; reason: CouponProblem; coupon: Coupon }

/**
 * 'invalid' stands for a fault in any field of the form; which field it was is not carried along.
 */
type CouponReason = 'invalid' | 'code-taken'

export class CouponError extends Refusal<CouponReason> {
  override name = 'CouponError'
}

export const COUPON_REFUSALS = refusalTexts(CouponError, {
  invalid: 'coupon.error.code',
  'code-taken': 'coupon.error.taken',
})

/** The newest first. */
export function listCoupons(db: Statements): Promise<Coupon[]> {
  // The rowid decides between coupons created in the same millisecond.
  return readCoupons(db, 'ORDER BY created_at DESC, rowid DESC')
}

export async function getCoupon(db: Statements, id: string): Promise<Coupon | null> {
  return (await readCoupons(db, 'AND id = ?', [id]))[0] ?? null
}

export async function findCouponByCode(db: Statements, code: string): Promise<Coupon | null> {
  // Codes are stored normalized and compared exactly, so the typed text must be normalized too:
  // "he mat10 " finds HEMAT10.
  return (await readCoupons(db, 'AND code = ?', [normalizeCouponCode(code)]))[0] ?? null
}

export async function createCoupon(db: Statements, form: CouponForm): Promise<string> {
  // Throws before anything is written.
  const columns = await checkedColumns(db, form, null)
  const id = newId()
  const now = Date.now()
  await insertColumns(db, 'coupons', { id, ...columns, created_at: now, updated_at: now })
  return id
}

export async function updateCoupon(db: Statements, id: string, form: CouponForm): Promise<void> {
  // The id lets the coupon keep its own code without finding itself as the one that has taken it.
  const columns = await checkedColumns(db, form, id)
  await updateColumns(db, 'coupons', id, { ...columns, updated_at: Date.now() })
}

export async function setCouponActive(db: Statements, id: string, isActive: boolean): Promise<void> {
  // Changes the switch without running the form check again, so the code and the dates stay as
  // they are.
  await db.run('UPDATE coupons SET is_active = ?, updated_at = ? WHERE id = ?', [
    isActive ? 1 : 0,
    Date.now(),
    id,
  ])
}

/** Frees the code; past sales keep theirs. */
export async function deleteCoupon(db: Statements, id: string): Promise<void> {
  const now = Date.now()
  // The row stays, so the coupon_id of past orders still leads to it; reads and the test for a
  // taken code skip it by its deleted_at.
  await db.run('UPDATE coupons SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
}

/** A use is a paid order: cancelling it frees the use, a refund does not. */
async function couponUsage(
  db: Statements,
  couponId: string,
  customerId: string | null,
): Promise<CouponUsage> {
  // One pass gives both counts: the CASE is NULL for other customers, and COUNT skips NULL.
  // Without a customer the comparison is never true, so usedByCustomer is 0. The parameters follow
  // the order of the question marks, customer first.
  const row = await db.getFirst<CouponUsage>(
    `SELECT COUNT(*) AS used, COUNT(CASE WHEN customer_id = ? THEN 1 END) AS usedByCustomer
     FROM orders WHERE coupon_id = ? AND ${IS_USE}`,
    [customerId, couponId],
  )
  return row ?? { used: 0, usedByCustomer: 0 }
}

/** Whether a coupon can be used on a purchase. In a sale it reads through its transaction. */
export async function checkCoupon(
  db: Statements,
  reference: { id?: string | null; code?: string | null },
  { subtotal, customerId, now = Date.now() }: { subtotal: number; customerId: string | null; now?: number },
): Promise<CouponCheckResult> {
  // A deleted coupon is not found either, so it ends here before any use is counted.
  const coupon = await findCoupon(db, reference)
  if (!coupon) return { ok: false, reason: 'not-found', coupon: null }
  const usage = await couponUsage(db, coupon.id, customerId)
  const reason = couponProblem(coupon, { now, subtotal, customerId, ...usage })
  // The cart gets a copy without dates, limits and counts, which have to be tested again at the
  // sale.
  return reason ? { ok: false, reason, coupon } : { ok: true, coupon, cart: toCartCoupon(coupon) }
}

/** What a cart may be offered: also what its purchase does not reach yet, or what still needs a customer. */
export async function listUsableCoupons(
  db: Statements,
  customerId: string | null,
  now = Date.now(),
): Promise<Coupon[]> {
  const coupons = await listCoupons(db)
  // One grouped query for the customer instead of a count for each coupon.
  const uses = await usesByCustomer(db, customerId)
  return coupons.filter((coupon) => {
    // The largest safe integer as subtotal meets the minimum purchase, so that rule drops no
    // coupon from the offer.
    const problem = couponProblem(coupon, {
      now,
      customerId,
      subtotal: Number.MAX_SAFE_INTEGER,
      used: coupon.usedCount,
      usedByCustomer: uses.get(coupon.id) ?? 0,
    })
    // `couponProblem` gives the first reason, so 'needs-customer' also means that the switch, the
    // dates and the total limit were passed.
    return problem === null || problem === 'needs-customer'
  })
}

// The plus keeps the status from choosing the index: that would read every paid sale of the shop.
const IS_USE = "+orders.status = 'PAID' AND orders.deleted_at IS NULL"

type CouponRow = Omit<Coupon, 'isActive'> & { isActive: number }

/**
 * `rest` becomes part of the SQL text after a WHERE, so a further condition starts with AND.
 * Values belong in `params`, as the callers here do it.
 */
async function readCoupons(db: Statements, rest: string, params: SqlValue[] = []): Promise<Coupon[]> {
  const rows = await db.getAll<CouponRow>(
    `SELECT id, code, name, type, value, max_discount AS maxDiscount, min_purchase AS minPurchase,
       starts_at AS startsAt, expires_at AS expiresAt, max_uses AS maxUses,
       max_uses_per_customer AS maxUsesPerCustomer, is_active AS isActive,
       (SELECT COUNT(*) FROM orders WHERE coupon_id = coupons.id AND ${IS_USE}) AS usedCount
     FROM coupons WHERE deleted_at IS NULL ${rest}`,
    params,
  )
  // The expiry is moved back by half a day before the end of its day is taken. A stored 23:59 that
  // reads as 01:59 of the next day after a change of time zone becomes 13:59 of the right day.
  return rows.map((row) => ({
    ...row,
    isActive: row.isActive === 1,
    startsAt: storedDay(row.startsAt),
    // The last moment of its day.
    expiresAt: row.expiresAt === null ? null : endOfDayIn(0, row.expiresAt - HALF_DAY),
  }))
}

async function findCoupon(
  db: Statements,
  { id, code }: { id?: string | null; code?: string | null },
): Promise<Coupon | null> {
  // An id wins over a code: if its coupon is gone, the code is not tried.
  if (id) return getCoupon(db, id)
  return code ? findCouponByCode(db, code) : null
}

async function usesByCustomer(db: Statements, customerId: string | null): Promise<Map<string, number>> {
  // Coupons the customer has not used are missing from the map, and the caller reads them as 0;
  // without a customer that holds for all of them.
  if (!customerId) return new Map()
  const rows = await db.getAll<{ couponId: string; uses: number }>(
    `SELECT coupon_id AS couponId, COUNT(*) AS uses FROM orders
     WHERE customer_id = ? AND coupon_id IS NOT NULL AND ${IS_USE} GROUP BY coupon_id`,
    [customerId],
  )
  return new Map(rows.map(({ couponId, uses }) => [couponId, uses]))
}

async function checkedColumns(db: Statements, form: CouponForm, id: string | null): Promise<Columns> {
  // The form is checked first, so the query below gets a code of the allowed form.
  if (Object.keys(validateCouponForm(form)).length > 0) throw new CouponError('invalid')
  const code = normalizeCouponCode(form.code)
  // `IS NOT` also works with null: for a new coupon it is true for each stored id, where `<>`
  // would give NULL and find no taken code.
  const taken = await db.getFirst(
    'SELECT id FROM coupons WHERE code = ? AND deleted_at IS NULL AND id IS NOT ?',
    [code, id],
  )
  if (taken) throw new CouponError('code-taken')
  // Stores the normalized code and the trimmed name, not the typed ones. A missing `isActive`
  // becomes 1, in an update too, so a form for a coupon that is off must say false.
  return {
    code,
    name: form.name.trim(),
    type: form.type,
    value: form.value,
    max_discount: form.maxDiscount,
    min_purchase: form.minPurchase,
    starts_at: form.startsAt,
    expires_at: form.expiresAt,
    max_uses: form.maxUses,
    max_uses_per_customer: form.maxUsesPerCustomer,
    is_active: form.isActive === false ? 0 : 1,
  }
}
