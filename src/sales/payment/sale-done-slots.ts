import type { Section } from '../../ui/layout/sections'
import type { SoldOrder } from '../orders/order-detail'

/** What editions add to the buttons of the page that follows a sale. */
export interface SaleDoneSlots {
  /**
   * Above the receipt's buttons. A ticket that prints by itself waits for `autoPrint`, which settles when the
   * receipt's own automatic print has ended, well or not, also after the page was left. Null without such a print.
   */
  actions?: readonly Section<{ orderId: string; autoPrint: Promise<void> | null }>[]
  /** Further papers of the sale, between printing the receipt and viewing it. */
  papers?: readonly Section<{ order: SoldOrder }>[]
}
