import { useState } from 'react'
import { useCartStore } from './cart-store'

/**
 * Forgets, before the next draw, what was looked for in a cart that has been held or sold since. `orEmptied`: also
 * when its last line was only taken out, after which one may still be looking for the right product.
 */
export function useNextCart(forget: () => void, { orEmptied = false } = {}): void {
  const ended = useCartStore(({ releases, emptyings }) => releases + (orEmptied ? emptyings : 0))
  const [seen, setSeen] = useState(ended)
  if (ended === seen) return
  setSeen(ended)
  forget()
}
