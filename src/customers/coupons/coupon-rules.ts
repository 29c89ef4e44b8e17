/** A coupon as a cart holds it; its dates and limits are tested when it is applied and when it is sold. */
export interface CartCoupon {
  id: string
  code: string
  name: string
  type: 'AMOUNT' | 'PERCENT'
  value: number
  maxDiscount: number | null
  minPurchase: number
}

/** A coupon as the shop keeps it. Money in rupiah, times in epoch milliseconds. */
export interface Coupon extends CartCoupon {
  startsAt: number | null
  expiresAt: number | null
  maxUses: number | null
  maxUsesPerCustomer: number | null
  isActive: boolean
  /** The paid orders that used it. */
  usedCount: number
}

export type CouponProblem =
  'inactive' | 'not-started' | 'expired' | 'max-uses' | 'needs-customer' | 'customer-limit' | 'min-purchase'

interface CouponUse {
  now: number
  subtotal: number
  customerId: string | null
  used: number
  usedByCustomer: number
}

/** The first reason against using a coupon now. */
export function couponProblem(
  coupon: Omit<Coupon, 'usedCount'>,
  { now, subtotal, customerId, used, usedByCustomer }: CouponUse,
): CouponProblem | null {
  if (!coupon.isActive) return 'inactive'
  if (coupon.startsAt !== null && now < coupon.startsAt) return 'not-started'
  if (coupon.expiresAt !== null && now > coupon.expiresAt) return 'expired'
  if (coupon.maxUses !== null && used >= coupon.maxUses) return 'max-uses'
  if (coupon.maxUsesPerCustomer !== null) {
    if (!customerId) return 'needs-customer'
    if (usedByCustomer >= coupon.maxUsesPerCustomer) return 'customer-limit'
  }
  return subtotal < coupon.minPurchase ? 'min-purchase' : null
}

export function toCartCoupon(coupon: CartCoupon): CartCoupon {
  const { id, code, name, type, value, maxDiscount, minPurchase } = coupon
  return { id, code, name, type, value, maxDiscount, minPurchase }
}

/** "pr omo-10" is the code PROMO-10. */
export function normalizeCouponCode(text: string): string {
  return text.replace(/\s+/g, '').toUpperCase()
}

interface CouponFormErrors {
  code?: 'code'
  name?: 'required'
  value?: 'amount' | 'percent'
  maxDiscount?: 'amount'
  dates?: 'order'
}

/** The faults by field; none for a valid form. */
export function validateCouponForm(
  form: Pick<Coupon, 'code' | 'name' | 'type' | 'value' | 'maxDiscount' | 'startsAt' | 'expiresAt'>,
): CouponFormErrors {
  const { type, value, maxDiscount, startsAt, expiresAt } = form
  const errors: CouponFormErrors = {}
  if (!/^[A-Z0-9_-]{3,20}$/.test(normalizeCouponCode(form.code))) errors.code = 'code'
  if (!form.name.trim()) errors.name = 'required'
  if (type === 'PERCENT' && !(value > 0 && value <= 100)) errors.value = 'percent'
  if (type === 'AMOUNT' && !(value > 0)) errors.value = 'amount'
  if (maxDiscount !== null && !(maxDiscount > 0)) errors.maxDiscount = 'amount'
  if (startsAt !== null && expiresAt !== null && expiresAt < startsAt) errors.dates = 'order'
  return errors
}
