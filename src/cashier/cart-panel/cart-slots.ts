import type { Section } from '../../ui/layout/sections'
import type { Cart, CartLine } from '../cart/cart-types'

/** What editions add to the cart panel. */
export interface CartSlots {
  /** In a line's name block, under its unit price. */
  lineCaptions?: readonly Section<{ line: CartLine }>[]
  /** Between the lines and the options card. */
  cards?: readonly Section<{ cart: Cart; grandTotal: number }>[]
  /** The first rows of the options card. */
  options?: readonly Section<TableSectionProps>[]
  /** In the footer, with the buttons that hold and pay. */
  actions?: readonly Section<TableSectionProps>[]
}

interface TableSectionProps {
  cart: Cart
  onTablesChanged(): void
}
