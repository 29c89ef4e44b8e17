import { withCartLock } from '../../cashier/cart/cart-lock'
import { useCartStore } from '../../cashier/cart/cart-store'
import type { Statements } from '../../core/database/database'
import { isHeldAsBefore } from './held-order-store'

/**
 * Lets go of a cart whose held order another window has paid, changed or deleted since then: its goods would be
 * sold once more. What is still open of that order is among the held ones.
 */
export function dropOvertakenCart(db: Statements, since: number): Promise<void> {
  return withCartLock(async () => {
    const { heldOrderId, split, clear } = useCartStore.getState()
    const orderId = split?.heldOrderId ?? heldOrderId
    if (orderId && !(await isHeldAsBefore(db, orderId, since))) clear()
  })
}
