import { cartSubtotal } from '../../../cashier/cart/cart-figures'
import type { Cart } from '../../../cashier/cart/cart-types'

/** How many equal shares of a table's bill are left; null where none was paid, or the rest has changed since. */
export function sharesLeftOf(cart: Cart): number | null {
  const { sharesLeft } = cart
  return sharesLeft && sharesLeft.subtotal === cartSubtotal(cart) ? sharesLeft.count : null
}
