import { roundQty } from '../../catalog/products/quantities'
import { useCartStore } from './cart-store'
import { type Cart, EMPTY_CART } from './cart-types'

let running: Promise<unknown> | null = null

/**
 * One lock for whatever holds, swaps or pays the cart, on every page: while one of them runs, another does
 * nothing. Read the cart inside the task.
 */
export async function withCartLock(task: () => Promise<void>): Promise<void> {
  if (running) return
  let release = () => {}
  running = new Promise<void>((resolve) => {
    release = resolve
  })
  try {
    // Undoing a removal would bring back a cart that has been stored meanwhile.
    useCartStore.getState().forgetRemoval()
    await task()
  } finally {
    running = null
    release()
  }
}

export const isCartBusy = (): boolean => running !== null

export async function whenCartIsFree(): Promise<void> {
  while (running) await running
}

/** Takes what was held or sold out of the cart. What was added while it was being stored begins the next one. */
export function releaseCart(stored: Cart): void {
  const { cart, load } = useCartStore.getState()
  const storedQty = new Map(stored.lines.map(({ key, qty }) => [key, qty]))
  const lines = cart.lines
    .map((line) => ({
      ...line,
      qty: roundQty(line.qty - (storedQty.get(line.key) ?? 0)),
      sentQty: 0,
      onTicket: undefined,
      sharedQty: 0,
    }))
    .filter(({ qty }) => qty > 0)
  const isAnotherCart = !cart.lines.some(({ key }) => storedQty.has(key))
  if (lines.length === 0) load(EMPTY_CART, null)
  else load(isAnotherCart ? cart : { ...EMPTY_CART, lines }, null)
  useCartStore.setState(({ releases }) => ({ releases: releases + 1 }))
}
