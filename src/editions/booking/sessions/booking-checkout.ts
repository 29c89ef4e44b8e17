import type { Cart } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { listOpenVariants } from '../services/service-store'
import { broughtBy } from '../services/use-service-checkout'
import { bookingCart, type SessionBooking } from './seat-store'
import type { ClassSession } from './session-store'

/**
 * The cart that settles a booking. Null while its class leaves open which variant of the service it is; what was said
 * for the booking in the cart still counts.
 */
export async function settlingCart(
  db: Statements,
  session: ClassSession,
  booking: SessionBooking,
  said = broughtBy('SESSION', booking.id)?.lines[0]?.variantId,
): Promise<Cart | null> {
  const open = await listOpenVariants(db, session)
  const variant = open.length > 1 ? open.find(({ id }) => id === said) : open[0]
  if (open.length > 0 && !variant) return null
  return bookingCart(db, { ...session, variantId: variant?.id ?? session.variantId }, booking)
}
