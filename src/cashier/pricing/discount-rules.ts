/*
 * Splits what comes off an order into one base discount and the redeemed points on top of it. The
 * base is settled first, because points can only pay for what it leaves of the subtotal. Its
 * sources are tried in a fixed order and never added together.
 */
import type { CartCoupon } from '../../customers/coupons/coupon-rules'
import type { Cart, DiscountResolution, DiscountSource } from '../cart/cart-types'
import { orderDiscount } from './pricing'

type DiscountInput = Pick<Cart, 'coupon' | 'memberPercent' | 'redeemPoints' | 'pointValue'> & {
  /** After line discounts. */
  subtotal: number
  manual: Cart['discount']
}

/** One order discount, the first of manual, coupon and member that gives anything; then the points. */
export function resolveDiscount(input: DiscountInput): DiscountResolution {
  const { source, base } = orderDiscountOf(input)
  const { redeemPoints, pointValue } = input
  const rest = Math.max(input.subtotal - base, 0)
  // Only whole points that fit into the rest are used: with 1050 left at 100 a point, 20 redeemed
  // points become 10, worth 1000. Testing pointValue first also keeps a zero out of the division.
  const pointsUsed =
    pointValue > 0 && redeemPoints > 0 ? Math.min(Math.floor(redeemPoints), Math.floor(rest / pointValue)) : 0
  const pointsDiscount = pointsUsed * pointValue
  return { source, base, pointsUsed, pointsDiscount, total: base + pointsDiscount }
}

/** What a coupon takes off, whatever its minimum purchase. */
export function couponAmount(
  { type, value, maxDiscount }: Pick<CartCoupon, 'type' | 'value' | 'maxDiscount'>,
  subtotal: number,
): number {
  const amount = orderDiscount({ type, value }, subtotal)
  const isCapped = type === 'PERCENT' && maxDiscount !== null && maxDiscount > 0
  return isCapped ? Math.min(amount, Math.round(maxDiscount)) : amount
}

function orderDiscountOf({ subtotal, manual, coupon, memberPercent }: DiscountInput): {
  source: DiscountSource | null
  base: number
} {
  const typed = orderDiscount(manual, subtotal)
  if (typed > 0) return { source: 'MANUAL', base: typed }
  // A coupon below its minimum purchase counts as 0 here, so the member percentage still gets its
  // turn.
  const redeemed = coupon && subtotal >= coupon.minPurchase ? couponAmount(coupon, subtotal) : 0
  if (redeemed > 0) return { source: 'COUPON', base: redeemed }
  const member = orderDiscount({ type: 'PERCENT', value: memberPercent }, subtotal)
  return member > 0 ? { source: 'MEMBER', base: member } : { source: null, base: 0 }
}
