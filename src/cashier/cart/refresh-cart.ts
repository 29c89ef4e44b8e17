import type { Statements } from '../../core/database/database'
import { useAppStore } from '../../core/shop/app-store'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { useCartStore } from './cart-store'
import { currentCart } from './current-cart'

/** Brings the cart in hand up to date with the shop. Every page that shows it does so when it comes into sight. */
export async function refreshCart(db: Statements): Promise<null> {
  const { cart } = useCartStore.getState()
  if (cart.lines.length === 0) return null
  const current = await currentCart(db, cart, membershipFrom(useAppStore.getState().settings))
  // What was tapped meanwhile has not been compared yet.
  if (useCartStore.getState().cart !== cart) return refreshCart(db)
  if (current !== cart) useCartStore.setState({ cart: current })
  return null
}
