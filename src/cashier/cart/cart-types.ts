import type { CartCoupon } from '../../customers/coupons/coupon-rules'
import type { ServiceLink } from '../../editions/booking/sale/service-link'
import type { GoldLine, GoldTradeIn } from '../../editions/emas/sale/gold-types'
import type { OrderType } from '../../editions/fnb/sale/order-types'
import type { TicketPortions } from '../../editions/fnb/sale/ticket-portions'
import type { LineContainer } from '../../editions/trade/sale/container-types'

/** A discount as chosen: rupiah, or a percentage from 0 to 100. */
export interface DiscountSpec {
  type: 'AMOUNT' | 'PERCENT'
  value: number
}

/** What the unit price is worked out from; it follows the quantity. */
export interface LinePricing {
  price: number
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
}

export interface PickedAddon {
  id: string
  name: string
  /** Rupiah for one of the addon. */
  price: number
  /** One when absent. */
  qty?: number
}

export interface CartLine {
  key: string
  /** Null for a custom item. */
  productId: string | null
  name: string
  unit: string
  /** In `unit`, with at most three decimals. */
  qty: number
  note: string
  pricing: LinePricing
  /** Cost of one `unit`. */
  costPrice: number | null
  trackStock: boolean
  /** It is rent for a thing that comes back: nothing leaves the stock. */
  isRent?: boolean
  /** What was available when the line was added, in `unit`. */
  stock: number
  variantId: string | null
  /** What follows the name: the variant, the container mode or the gold's purity and weight. */
  variantName: string | null
  image: string | null
  addons: readonly PickedAddon[]
  lineDiscount?: DiscountSpec | null
  /** Already sent to the kitchen; never more than `qty`. Below 0 while it must also hear of shares paid before. */
  sentQty?: number
  /** What kitchen tickets hold of it that were at the printer when it was loaded. */
  onTicket?: readonly TicketPortions[]
  /** What others pay of the same dishes in equal shares: the kitchen knows whole dishes only. */
  sharedQty?: number
  /** Neither the quantity nor the note may change, and the line stays. */
  locked?: boolean
  container?: LineContainer
  /** The unit of measure sold; absent for the base unit. */
  unitId?: string
  /** Base units in one `unit`. */
  unitFactor?: number
  unitDecimal?: boolean
  gold?: GoldLine
}

/** The sale being built. A cart is a value: operations give a new one. */
export interface Cart {
  lines: readonly CartLine[]
  discount: DiscountSpec | null
  coupon: CartCoupon | null
  customerId: string | null
  customerName: string | null
  /** Nobody who was deleted gets new debt or containers. */
  isCustomerDeleted?: boolean
  memberTier: string | null
  memberPercent: number
  redeemPoints: number
  /** Rupiah for one redeemed point. */
  pointValue: number
  note: string
  tableLabel: string | null
  orderType: OrderType | null
  /** How many equal shares a table's bill still has, for as long as it comes to the same subtotal. */
  sharesLeft?: { count: number; subtotal: number }
  staffName?: string | null
  serviceLink?: ServiceLink
  goldTrade?: GoldTradeIn | null
  /** It holds gold, new or old, whose kadar has no rate today: it cannot be sold yet. */
  needsGoldRate?: boolean
}

export const EMPTY_CART: Cart = {
  lines: [],
  discount: null,
  coupon: null,
  customerId: null,
  customerName: null,
  memberTier: null,
  memberPercent: 0,
  redeemPoints: 0,
  pointValue: 0,
  note: '',
  tableLabel: null,
  orderType: null,
}

/** A line as the totals take it. */
export interface PricedLine {
  /** Addons included. */
  unitPrice: number
  qty: number
  /** In rupiah. */
  lineDiscount?: number | null
}

export interface TaxBreakdown {
  taxAmount: number
  serviceChargeAmount: number
  taxRate: number
  serviceChargeRate: number
  taxInclusive: boolean
  taxableBase: number
}

export interface CartTotals {
  /** After line discounts. */
  subtotal: number
  /** The order discount and the redeemed points. */
  discount: number
  tax: TaxBreakdown
  /** What tax and service charge add to the prices. */
  taxAdded: number
  grandTotal: number
}

export type DiscountSource = 'MANUAL' | 'COUPON' | 'MEMBER'

export interface DiscountResolution {
  source: DiscountSource | null
  /** The one order discount. */
  base: number
  pointsUsed: number
  pointsDiscount: number
  total: number
}
