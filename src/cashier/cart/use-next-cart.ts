import { useState } from 'react'
import { useCartStore } from './cart-store'

/** Forgets, before the next draw, what was looked for in a cart that has been held or sold since. */
export function useNextCart(forget: () => void): void {
  const releases = useCartStore((state) => state.releases)
  const [seen, setSeen] = useState(releases)
  if (releases === seen) return
  setSeen(releases)
  forget()
}
