/*
 * Describes in types alone what a receipt prints, for the loader that fills it and the layouts
 * that show it. Sale fields are picked by name from the order detail, so a field renamed there
 * fails to compile here instead of going missing on paper.
 */
import type { OrderDetail, OrderDetailItem } from '../orders/order-detail'
import type { SaleShares } from '../orders/sale-shares'

/** Everything that a sale's receipt says, whatever its layout: what is stored of the sale, under the shop's name. */
export interface ReceiptData
  extends SaleShares,
    Pick<
      OrderDetail,
      | 'number'
      | 'status'
      | 'paidAt'
      | 'cashierName'
      | 'staffName'
      | 'customerName'
      | 'tableLabel'
      | 'orderType'
      | 'queueNo'
      | 'subtotal'
      | 'discount'
      | 'discountSource'
      | 'couponCode'
      | 'pointsRedeemed'
      | 'pointsDiscount'
      | 'pointsEarned'
      | 'serviceCharge'
      | 'serviceChargeRate'
      | 'tax'
      | 'taxRate'
      | 'taxInclusive'
      | 'rounding'
      | 'grandTotal'
      | 'paymentMethod'
      | 'payments'
      | 'cashReceived'
      | 'changeAmount'
      | 'balanceDue'
      | 'kasbonPaid'
      | 'refundStatus'
      | 'refundedAmount'
      | 'note'
    > {
  shop: ReceiptShop
  /**
   * Narrower than the order's own items: a layout can use just the picked fields, although the
   * loader spreads the whole order into the object.
   */
  items: ReceiptItem[]
  /** Null when the sale moved no points. */
  pointsBalance: number | null
}

export type ReceiptItem = Pick<
  OrderDetailItem,
  'name' | 'qty' | 'unit' | 'unitPrice' | 'total' | 'lineDiscount' | 'note' | 'addons'
>

export interface ReceiptShop {
  name: string
  address: string
  phone: string
  footerTitle: string
  footerMessage: string
  info: string
  infoPosition: 'top' | 'bottom'
}
