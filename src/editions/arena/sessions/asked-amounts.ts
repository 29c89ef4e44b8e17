/*
 * Prices sessions as the till would at this moment: it builds the checkout cart of each one, puts
 * it through currentCart with the membership rules and takes the grand total after tax.
 */
import { cartTotals } from '../../../cashier/cart/cart-figures'
import { currentCart } from '../../../cashier/cart/current-cart'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { TaxConfig } from '../../../core/shop/settings-store'
import type { MembershipConfig } from '../../../customers/membership/membership-rules'
import type { PlaySession } from '../arena-types'
import { chargeOf } from '../billing/time-charge'
import { loadBill } from '../snacks/snack-bill-store'
import { checkoutCart } from './checkout-cart'

/** What the till asks for each session, time and snacks, before its deposit; by the id of the session. */
export async function askedAmounts(
  db: Statements,
  sessions: readonly PlaySession[],
  tax: TaxConfig,
  membership: MembershipConfig,
): Promise<Map<string, number>> {
  const asked = new Map<string, number>()
  for (const session of sessions) {
    // The cart serves only for this sum and is not kept, so the fresh line keys from newId have no
    // further use. The clock is read anew for each session.
    const cart = checkoutCart(session, chargeOf(session, Date.now()), await loadBill(db, session), newId)
    asked.set(session.id, cartTotals(await currentCart(db, cart, membership), tax).grandTotal)
  }
  return asked
}
