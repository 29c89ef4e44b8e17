import type { Cart } from '../../cashier/cart/cart-types'
import type { Section } from '../../ui/layout/sections'
import type { PaymentMethod } from './tendering'

/** What editions draw on the payment page. What they add to the sale itself is imported from their `sale/`. */
export interface PaymentSlots {
  /** Lines in the hero, under the amount due. */
  heroLines?: readonly Section<PaymentSectionProps>[]
  /** Between the membership block and the payment methods. */
  blocks?: readonly Section<PaymentSectionProps>[]
}

interface PaymentSectionProps {
  /** The cart that is being paid: of a split bill, its part. */
  cart: Cart
  method: PaymentMethod
}
