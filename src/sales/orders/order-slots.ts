import type { Section } from '../../ui/layout/sections'
import type { OrderDetail } from './order-detail'

/** What editions add to the page that follows a sale. */
export interface SaleDoneSlots {
  /** Under the total and the change: a deposit to hand back, an address to deliver to. */
  blocks?: readonly Section<{ order: OrderDetail }>[]
  /** Among the buttons. A kitchen ticket waits for `hasReceiptEnded`: the receipt printed, failed or is not due. */
  actions?: readonly Section<{ order: OrderDetail; hasReceiptEnded: boolean }>[]
}

/** What editions add to the page of a past sale. */
export interface OrderDetailSlots {
  /** Between the buttons for the receipt and the refund. */
  actions?: readonly Section<{ order: OrderDetail }>[]
}
