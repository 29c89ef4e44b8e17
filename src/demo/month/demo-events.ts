/*
 * Describes what happens in the demo month as a union told apart by `type`. Only the sale event
 * carries a whole `DemoSale`; later events point back to it by `saleKey`, so the sale has to be
 * played first.
 */
import type { MoneyMethod } from '../../core/shop/payment-methods'

export type DemoEvent = RestockEvent | SaleEvent | CancelEvent | RefundEvent | KasbonEvent

interface RestockEvent {
  type: 'restock'
  at: number
  productKey: string
  qty: number
  note: string
}

interface SaleEvent {
  type: 'sale'
  at: number
  sale: DemoSale
}

export interface CancelEvent {
  type: 'cancel'
  at: number
  saleKey: string
  reason: string
}

export interface RefundEvent {
  type: 'refund'
  at: number
  saleKey: string
  /**
   * The position in the sale's `lines`, which must keep their order for it to hold.
   */
  lineIndex: number
  qty: number
  amount: number
  reason: string
}

/** A customer pays back. */
export interface KasbonEvent {
  type: 'kasbon'
  at: number
  customerKey: string
  method: MoneyMethod
  allocations: { saleKey: string; amount: number }[]
}

export interface DemoSale {
  key: string
  at: number
  customerKey: string | null
  method: MoneyMethod | 'KASBON'
  cashReceived: number | null
  lines: DemoLine[]
  discount: { type: 'AMOUNT'; value: number } | null
  /**
   * What was taken off in the end, while `discount` holds the rule.
   */
  discountAmount: number
  subtotal: number
  grandTotal: number
  note: string | null
}

export interface DemoLine {
  productKey: string
  name: string
  unit: string
  unitPrice: number
  costPrice: number
  qty: number
}
