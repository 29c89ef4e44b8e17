import type { Section } from '../../ui/layout/sections'

/** What editions add to the buttons of the page that follows a sale. */
export interface SaleDoneSlots {
  /**
   * Above the receipt's buttons. A ticket that prints by itself waits for `hasAutoPrinted`: the receipt's own
   * automatic print has ended, well or not. Without such a print it stays false.
   */
  actions?: readonly Section<{ orderId: string; hasAutoPrinted: boolean }>[]
  /** Further papers of the sale, between printing the receipt and viewing it. */
  papers?: readonly Section<{ orderId: string }>[]
}
