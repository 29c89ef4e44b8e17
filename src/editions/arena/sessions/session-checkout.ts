/*
 * Builds the cashier cart of a stopped session by joining its time charge with its snack bill. A
 * session that is absent or in another status is refused before the bill is read.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { chargeOf } from '../billing/time-charge'
import { loadBill } from '../snacks/snack-bill-store'
import { checkoutCart } from './checkout-cart'
import { requireSession } from './session-store'

/** The cart of a stopped session, from what is stored now. */
export async function sessionCheckoutCart(db: Statements, id: string): Promise<Cart> {
  const session = await requireSession(db, id, ['STOPPED'])
  return checkoutCart(session, chargeOf(session, Date.now()), await loadBill(db, session), newId)
}
