/*
 * Works out every amount of a cart from its lines, without storing any of them. Unit price leads
 * to line discount, both feed the priced lines, and subtotal, order discount and totals build on
 * those. Because nothing is cached, a changed quantity or addon shows up at the next call.
 */
import { toBaseQty } from '../../catalog/options/units'
import { roundQty } from '../../catalog/products/quantities'
import type { TaxConfig } from '../../core/shop/settings-store'
import { capGoldDiscount } from '../../editions/emas/sale/gold-pricing'
import { addonsTotal } from '../add-sheets/addon-selection'
import { resolveDiscount } from '../pricing/discount-rules'
import { computeOrderTotal, lineTotal, orderDiscount, unitPriceFor } from '../pricing/pricing'
import type { Cart, CartLine, CartTotals, DiscountResolution, PricedLine } from './cart-types'

export const isLocked = (line: CartLine): boolean => line.locked === true

/** The price of one unit at the line's quantity, addons included. */
export function lineUnitPrice(line: CartLine): number {
  return unitPriceFor(line.pricing, line.qty) + addonsTotal(line.addons)
}

/** The line discount in rupiah. On gold it reaches no further than the making fee. */
export function lineDiscountOf(line: CartLine): number {
  // Rounded to whole rupiah before the discount is taken: 1.255 at 9,990 is 12,537.45 and counts
  // as 12,537.
  const gross = Math.round(lineUnitPrice(line) * line.qty)
  const discount = orderDiscount(line.lineDiscount, gross)
  return line.gold ? capGoldDiscount(discount, line.gold) : discount
}

export function lineBaseQty(line: CartLine): number {
  return toBaseQty(line.qty, line.unitFactor ?? 1)
}

export function staffNameOf(cart: Cart): string | null {
  // An absent name and one of blanks both come out as null.
  return cart.staffName?.trim() || null
}

export function itemCount(cart: Cart): number {
  // Adds quantities, not lines, so 2 and 0.5 give 2.5; rounding removes float noise such as 0.1 +
  // 0.2.
  return roundQty(cart.lines.reduce((sum, line) => sum + line.qty, 0))
}

function toLineInputs(cart: Cart): PricedLine[] {
  return cart.lines.map((line) => ({
    unitPrice: lineUnitPrice(line),
    qty: line.qty,
    lineDiscount: lineDiscountOf(line),
  }))
}

export function cartSubtotal(cart: Cart): number {
  return toLineInputs(cart).reduce((sum, line) => sum + lineTotal(line), 0)
}

export function cartDiscount(cart: Cart): DiscountResolution {
  return resolveDiscount({
    subtotal: cartSubtotal(cart),
    manual: cart.discount,
    coupon: cart.coupon,
    memberPercent: cart.memberPercent,
    redeemPoints: cart.redeemPoints,
    pointValue: cart.pointValue,
  })
}

export function cartTotals(cart: Cart, config: TaxConfig): CartTotals {
  const { total } = cartDiscount(cart)
  // The discount is already resolved to rupiah, points included, so it goes in as an amount;
  // passing the percentage on would leave out the points.
  return computeOrderTotal(toLineInputs(cart), total > 0 ? { type: 'AMOUNT', value: total } : null, config)
}
