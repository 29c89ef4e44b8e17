import type { Section } from '../../ui/layout/sections'
import type { OrderDetail } from './order-detail'

/** What editions add to the page of a past sale. */
export interface OrderDetailSlots {
  /** Between the buttons for the receipt and the refund: delivery notes. Drawn only for a sale that is paid. */
  actions?: readonly Section<{ order: OrderDetail }>[]
}
