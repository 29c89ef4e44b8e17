import { create } from 'zustand'
import { useCartStore } from '../cart/cart-store'
import type { Cart } from '../cart/cart-types'

type Texts = Readonly<Partial<Record<'coupon' | 'table', { text: string; cart: Cart }>>>

const useTexts = create<Texts>(() => ({}))

// A bill that is paid guest by guest keeps its lines.
useCartStore.subscribe(({ releases, cart }, before) => {
  if (releases !== before.releases) useTexts.setState({}, true)
  // What was typed for the table that a bill has left must not move it once it is back there.
  else if (cart.tableLabel !== before.cart.tableLabel && isSameSale(cart, before.cart))
    useTexts.setState({ table: undefined })
})

/**
 * What is typed in a row of the cart panel and not entered yet. It lives as long as the cart does: a phone closes the
 * panel for each look at the products.
 */
export function useCartText(row: keyof Texts, cart: Cart) {
  const typed = useTexts((texts) => texts[row])
  return {
    typed: typed && isSameSale(typed.cart, cart) ? typed : null,
    type: (text: string) => useTexts.setState({ [row]: { text, cart } }),
  }
}

/** Nothing that was typed for one customer passes to the next. */
const isSameSale = (a: Cart, b: Cart) =>
  a === b || a.lines.some(({ key }) => b.lines.some((line) => line.key === key))
