import { fromBaseQty } from '../../catalog/options/units'
import type { Statements } from '../../core/database/database'
import { isSameValue } from '../../core/database/same-value'
import { hasFeature } from '../../core/edition/features'
import { type CartCoupon, toCartCoupon } from '../../customers/coupons/coupon-rules'
import { getCoupon } from '../../customers/coupons/coupon-store'
import { getCustomer } from '../../customers/customer-store'
import type { MembershipConfig } from '../../customers/membership/membership-rules'
import { getMemberSummary } from '../../customers/membership/membership-store'
import { withTodaysGold } from '../../editions/emas/sale/gold-cart'
import type { Cart, CartLine } from './cart-types'

/**
 * The cart with everything that has changed in the shop since it was filled; itself when nothing has. The prices
 * of ordinary goods stay as they were added. Without terms of membership the member's discount stays too.
 */
export async function currentCart(
  db: Statements,
  cart: Cart,
  membership?: Pick<MembershipConfig, 'enabled' | 'pointValue'>,
): Promise<Cart> {
  const [lines, customer, coupon] = await Promise.all([
    currentLines(db, cart.lines),
    currentCustomer(db, cart, membership),
    currentCoupon(db, cart.coupon),
  ])
  const next = { ...cart, ...customer, lines, coupon }
  const current = hasFeature('goldPricing') ? await withTodaysGold(db, next) : next
  return isSameValue(current, cart) ? cart : current
}

/** Whether the goods are counted now, and what there is of them. */
async function currentLines(db: Statements, lines: readonly CartLine[]): Promise<readonly CartLine[]> {
  const goods = lines.map(({ productId, variantId, isRent }) => (isRent ? [] : [productId, variantId]))
  if (!goods.some(([productId]) => productId)) return lines
  const rows = await db.getAll<{ position: number; isCounted: number; stock: number }>(STOCK_SQL, [
    JSON.stringify(goods),
  ])
  const found = new Map(rows.map((row) => [row.position, row]))
  return lines.map((line, position) => {
    const row = found.get(position)
    if (!row) return line
    const trackStock = row.isCounted === 1
    const stock = trackStock ? fromBaseQty(row.stock, line.unitFactor ?? 1) : line.stock
    return trackStock === line.trackStock && stock === line.stock ? line : { ...line, trackStock, stock }
  })
}

const STOCK_SQL = `
  SELECT key AS position, p.track_stock AS isCounted, COALESCE(v.stock, p.stock) AS stock
  FROM json_each(?) CROSS JOIN products p ON p.id = value ->> 0
  LEFT JOIN product_variants v ON v.id = value ->> 1 AND v.deleted_at IS NULL`

async function currentCustomer(
  db: Statements,
  { customerId }: Cart,
  membership: Parameters<typeof currentCart>[2],
): Promise<Partial<Cart>> {
  const isMember = customerId !== null && membership?.enabled === true
  const [customer, member] = await Promise.all([
    customerId && getCustomer(db, customerId),
    isMember && getMemberSummary(db, customerId),
  ])
  const tier = member ? member.tier : null
  return {
    isCustomerDeleted: (customerId !== null && !customer) || undefined,
    ...(membership && { memberTier: tier?.name ?? null, memberPercent: tier?.discountPercent ?? 0 }),
    ...(isMember && { pointValue: membership.pointValue }),
    // No control is left to take them back, and no sale could be stored with them.
    ...(membership && !isMember && { redeemPoints: 0 }),
  }
}

/** One that was ended stays, for the sale to refuse with its reason. */
async function currentCoupon(db: Statements, coupon: CartCoupon | null): Promise<CartCoupon | null> {
  const stored = coupon && (await getCoupon(db, coupon.id))
  return stored ? toCartCoupon(stored) : coupon
}
