/*
 * Turns a stored held order back into a cart. The order row is read first, then its items joined
 * to the catalogue rows they still match, then add-ons, membership tier, coupon and photos. Each
 * item becomes either a live line priced from the catalogue or, where its product, variant or unit
 * is gone, a custom line at its stored price. Quantities, notes and line discounts come from the
 * order in both cases.
 */
import { customFields } from '../../cashier/cart/cart'
import type { Cart, CartLine, DiscountSpec, PickedAddon } from '../../cashier/cart/cart-types'
import { fixedPrice, gateGrosir } from '../../cashier/pricing/pricing'
import { fromBaseQty, unitCostFor } from '../../catalog/options/units'
import { loadProductPhoto } from '../../catalog/products/photo-store'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { toCartCoupon } from '../../customers/coupons/coupon-rules'
import { getCoupon } from '../../customers/coupons/coupon-store'
import { getMemberSummary } from '../../customers/membership/membership-store'
import { withGoldLines } from '../../editions/emas/sale/gold-cart'
import { asOrderType } from '../../editions/fnb/sale/order-types'
import { portionsOf } from '../../editions/fnb/sale/ticket-portions'
import { CONTAINER_LABEL, type ContainerMode } from '../../editions/trade/sale/container-types'
import type { MembershipTerms } from '../checkout/sale-input'

/** Rebuilds the cart of a held order from today's catalogue; null when it is held no longer. */
export async function loadHeldOrder(
  db: Statements,
  orderId: string,
  membership?: MembershipTerms,
): Promise<Cart | null> {
  // Stops before the other reads when the order is paid, deleted or unknown, since the query then
  // finds no row.
  const order = await db.getFirst<HeldRow>(HELD_ORDER_SQL, [orderId])
  if (!order) return null
  const [items, addons] = await Promise.all([
    listItems(db, orderId),
    db.getAll<AddonRow>(HELD_ADDONS_SQL, [orderId]),
  ])
  // Without an enabled membership or a customer no tier is looked up, so the cart gets a null tier
  // and 0 percent.
  const isMember = membership?.enabled === true && order.customerId !== null
  const tier = isMember && order.customerId ? (await getMemberSummary(db, order.customerId)).tier : null
  // A coupon that was deleted or switched off since is dropped. manualDiscount does not bring its
  // amount back either, so the cart then simply has no coupon discount.
  const coupon = order.couponId ? await getCoupon(db, order.couponId) : null
  // Promise.all keeps the order of the items, which lets the lines below pick their photo by
  // index.
  const images = await Promise.all(items.map((item) => loadImage(db, item)))
  const cart: Cart = {
    lines: items.map((item, index) => cartLineOf(item, addons, images[index] ?? null)),
    discount: manualDiscount(order),
    coupon: coupon?.isActive ? toCartCoupon(coupon) : null,
    customerId: order.customerId,
    customerName: order.customerName,
    memberTier: tier?.name ?? null,
    memberPercent: tier?.discountPercent ?? 0,
    redeemPoints: membership?.enabled ? order.redeemPoints : 0,
    pointValue: membership?.pointValue ?? 0,
    note: order.note ?? '',
    tableLabel: order.tableLabel,
    orderType: asOrderType(order.orderType),
    staffName: order.staffName,
    ...(order.sharesLeft !== null && {
      sharesLeft: { count: order.sharesLeft, subtotal: order.subtotal },
    }),
  }
  // Gold comes last because it works on the finished lines of the cart.
  return hasFeature('goldPricing') ? withGoldLines(db, cart) : cart
}

/**
 * The portions are looked up by the stored row's id here, because cartLineOf gives the line a new
 * key and that id does not reach the cart.
 */
async function listItems(db: Statements, orderId: string) {
  const rows = await db.getAll<ItemRow>(HELD_ITEMS_SQL, [orderId])
  return rows.map((row) => ({ ...row, onTicket: portionsOf(row.id) }))
}

interface HeldRow {
  customerId: string | null
  customerName: string | null
  discountType: DiscountSpec['type'] | null
  discountValue: number | null
  discountSource: string | null
  couponId: string | null
  redeemPoints: number
  note: string | null
  tableLabel: string | null
  orderType: string | null
  staffName: string | null
  subtotal: number
  sharesLeft: number | null
}

/**
 * The customer is a left join, so an order without one is still found. The name is the customer's
 * present one, not a copy kept with the order.
 */
const HELD_ORDER_SQL = `
  SELECT o.customer_id AS customerId, c.name AS customerName, o.discount_type AS discountType,
    o.discount_value AS discountValue, o.discount_source AS discountSource, o.coupon_id AS couponId,
    o.points_redeemed AS redeemPoints, o.note, o.table_label AS tableLabel, o.order_type AS orderType,
    o.staff_name AS staffName, o.subtotal, o.shares_left AS sharesLeft
  FROM orders o LEFT JOIN customers c ON c.id = o.customer_id
  WHERE o.id = ? AND o.status = 'HELD' AND o.deleted_at IS NULL`

/**
 * The fields up to soldUnitId were stored with the order; those after it come from the catalogue
 * and are null where the join found nothing. soldVariantId and soldUnitId say what was sold,
 * variantId and unitId whether it still exists.
 */
interface ItemRow {
  id: string
  name: string
  unit: string | null
  price: number
  cost: number | null
  qty: number
  lineDiscount: number
  note: string | null
  sentQty: number
  sharedQty: number
  containerMode: ContainerMode | null
  soldVariantId: string | null
  soldUnitId: string | null
  productId: string | null
  productName: string | null
  productUnit: string | null
  productPrice: number | null
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
  productCost: number | null
  trackStock: number | null
  productStock: number | null
  returnable: number | null
  containerDeposit: number | null
  imageAt: number | null
  variantId: string | null
  variantName: string | null
  variantPrice: number | null
  variantCost: number | null
  variantStock: number | null
  unitId: string | null
  unitName: string | null
  unitPrice: number | null
  unitFactor: number | null
  unitDecimal: number | null
}

type HeldItem = ItemRow & Pick<CartLine, 'onTicket'>

// A deleted piece of gold stays itself, for the sale to refuse: as a custom line it would be sold unrecorded.
const HELD_ITEMS_SQL = `
  SELECT i.id, i.name_snapshot AS name, i.unit_snapshot AS unit, i.price_snapshot AS price,
    i.cost_snapshot AS cost, i.qty, i.line_discount AS lineDiscount, i.notes AS note, i.sent_qty AS sentQty,
    i.shared_qty AS sharedQty, i.container_mode AS containerMode, i.variant_id AS soldVariantId, i.unit_id AS soldUnitId,
    p.id AS productId, p.name AS productName, p.unit AS productUnit, p.price AS productPrice,
    p.discount_price AS discountPrice, p.grosir_price AS grosirPrice, p.grosir_min_qty AS grosirMinQty,
    p.cost_price AS productCost, p.track_stock AS trackStock, p.stock AS productStock, p.returnable,
    p.container_deposit AS containerDeposit, m.updated_at AS imageAt,
    v.id AS variantId, v.name AS variantName, v.price AS variantPrice, v.cost_price AS variantCost,
    v.stock AS variantStock,
    u.id AS unitId, u.name AS unitName, u.price AS unitPrice, u.factor AS unitFactor,
    u.allow_decimal AS unitDecimal
  FROM order_items i
  LEFT JOIN products p ON p.id = i.product_id
    AND (p.deleted_at IS NULL OR p.id IN (SELECT product_id FROM gold_items))
  LEFT JOIN product_images m ON m.product_id = p.id
  LEFT JOIN product_variants v ON v.id = i.variant_id AND v.deleted_at IS NULL
  LEFT JOIN product_units u ON u.id = i.unit_id AND u.deleted_at IS NULL
  WHERE i.order_id = ? ORDER BY i.rowid`

interface AddonRow {
  itemId: string
  optionId: string | null
  name: string
  price: number
  qty: number
}

/**
 * Reads the add-ons of the whole order at once; liveFields picks those of each item by itemId.
 */
const HELD_ADDONS_SQL = `
  SELECT a.order_item_id AS itemId, a.option_id AS optionId, a.name_snapshot AS name,
    a.price_snapshot AS price, a.qty
  FROM order_item_addons a JOIN order_items i ON i.id = a.order_item_id
  WHERE i.order_id = ? ORDER BY a.rowid`

/** Most photos have been seen on the tiles already. */
async function loadImage(db: Statements, { productId, imageAt }: ItemRow): Promise<string | null> {
  // A line without a live product has no productId and gets null without a read.
  return productId && loadProductPhoto(db, { id: productId, imageAt })
}

/**
 * A line discount comes back as a fixed amount, however it was first given: a stored 2000 becomes
 * AMOUNT 2000, and 0 becomes null.
 */
function cartLineOf(item: HeldItem, addons: readonly AddonRow[], image: string | null): CartLine {
  const kept = {
    key: newId(),
    qty: item.qty,
    note: item.note ?? '',
    sentQty: item.sentQty,
    onTicket: item.onTicket,
    ...(item.sharedQty > 0 && { sharedQty: item.sharedQty }),
    lineDiscount: item.lineDiscount > 0 ? { type: 'AMOUNT' as const, value: item.lineDiscount } : null,
  }
  // An id that was sold but no longer joins makes the line custom. With soldVariantId "v1" and
  // variantId null, livePricing would otherwise fall through to the unit's or the product's own
  // price and charge for something else.
  const isLive =
    item.productId !== null &&
    (!item.soldVariantId || item.variantId !== null) &&
    (!item.soldUnitId || item.unitId !== null)
  // What can no longer be priced stays at the price it was held at, addons included.
  return isLive ? { ...kept, ...liveFields(item, addons), image } : { ...kept, ...customFields(item) }
}

function liveFields(item: ItemRow, addons: readonly AddonRow[]) {
  const { variantId, unitId, containerMode } = item
  // The line is a container only while its product is still returnable. No variant may be set,
  // because the container's label takes the place of the variant name.
  const isContainer = containerMode !== null && variantId === null && item.returnable === 1
  // Add-ons keep the name and price they were stored with, even on a live line whose own price is
  // today's.
  return {
    productId: item.productId,
    name: item.productName ?? item.name,
    unit: item.unitName ?? item.productUnit ?? 'pcs',
    pricing: livePricing(item),
    trackStock: item.trackStock === 1,
    variantId,
    variantName: isContainer ? CONTAINER_LABEL[containerMode] : item.variantName,
    addons: addons.filter(({ itemId }) => itemId === item.id).map(pickedAddon),
    ...liveStock(item),
    ...(isContainer && { container: { mode: containerMode, deposit: item.containerDeposit ?? 0 } }),
    ...(unitId && { unitId, unitFactor: item.unitFactor ?? 1, unitDecimal: item.unitDecimal === 1 }),
  }
}

/**
 * A variant's price goes before a unit's, and either one leaves the product's discount and grosir
 * prices out. With variantPrice 12000 and unitPrice 50000 the line costs 12000. A price of 0
 * counts as set, since only null falls through.
 */
function livePricing(item: ItemRow): CartLine['pricing'] {
  const { discountPrice, grosirPrice, grosirMinQty } = item
  const fixed = item.variantPrice ?? item.unitPrice
  if (fixed !== null) return fixedPrice(fixed)
  const pricing = { price: item.productPrice ?? item.price, discountPrice, grosirPrice, grosirMinQty }
  return gateGrosir(pricing, hasFeature('grosir'))
}

/**
 * A variant has its own cost and stock, taken as they are. Otherwise the product's figures, kept
 * per base unit, are converted by the unit's factor, which is 1 for a line sold without a unit.
 */
function liveStock(item: ItemRow): Pick<CartLine, 'costPrice' | 'stock'> {
  const { productCost, productStock } = item
  if (item.variantId) return { costPrice: item.variantCost, stock: item.variantStock ?? 0 }
  const factor = item.unitFactor ?? 1
  return { costPrice: unitCostFor(productCost, factor), stock: fromBaseQty(productStock ?? 0, factor) }
}

/**
 * An add-on stored without an option still needs an id in the cart, so it gets a new one.
 */
function pickedAddon({ optionId, name, price, qty }: AddonRow): PickedAddon {
  return { id: optionId || newId(), name, price, qty }
}

/**
 * Gives back only a discount set by hand; an order with no source counts as such. AMOUNT 2000 with
 * source null returns as it was, while one from another source gives null, so that it is not fixed
 * in the cart as a manual discount beside the coupon or member percent set anew.
 */
function manualDiscount({ discountSource, discountType, discountValue }: HeldRow): DiscountSpec | null {
  const isManual = !discountSource || discountSource === 'MANUAL'
  return isManual && discountType && discountValue !== null
    ? { type: discountType, value: discountValue }
    : null
}
