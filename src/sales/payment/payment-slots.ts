import type { Cart } from '../../cashier/cart/cart-types'
import type { Section } from '../../ui/layout/sections'

/**
 * What editions draw on the payment page; what is typed there goes into the payment draft. What they add to
 * the sale itself is imported from their `sale/`.
 */
export interface PaymentSlots {
  /** Between the membership block and the payment methods. */
  blocks?: readonly Section<PaymentBlockProps>[]
  /** In the kasbon block, above the customer. */
  kasbonTerms?: readonly Section[]
}

export interface PaymentBlockProps {
  /** The cart that is being paid: of a split bill, its part. */
  cart: Cart
  /** Where it would be delivered: as typed, or the customer's own. */
  address: string
  onPickCustomer(): void
}
