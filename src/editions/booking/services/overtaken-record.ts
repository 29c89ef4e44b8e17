import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Statements } from '../../../core/database/database'
import type { ServiceKind } from '../sale/service-link'
import { dropFromCart } from './use-service-checkout'

/**
 * Takes out of the cart what a record had brought that another window has changed, paid or ended since then: it would
 * be closed at its old sum.
 */
export function dropOvertakenRecord(db: Statements, since: number): Promise<void> {
  return withCartLock(async () => {
    const { serviceLink } = useCartStore.getState().cart
    if (!serviceLink) return
    const { kind, id } = serviceLink
    const changed = await db.getFirst<{ at: number }>(LAST_CHANGE_SQL[kind], [id])
    if (!changed || changed.at > since) dropFromCart(kind, id)
  })
}

const LAST_CHANGE_SQL: Readonly<Record<ServiceKind, string>> = {
  QUEUE: 'SELECT updated_at AS at FROM queue_tickets WHERE id = ?',
  APPOINTMENT: 'SELECT updated_at AS at FROM appointments WHERE id = ?',
  WORK_ORDER: 'SELECT updated_at AS at FROM work_orders WHERE id = ?',
  // A seat costs what its class sells.
  SESSION: `
    SELECT MAX(b.updated_at, s.updated_at) AS at
    FROM session_bookings b JOIN booking_sessions s ON s.id = b.session_id WHERE b.id = ?`,
  // Its snacks are a held order.
  PLAY: `
    SELECT MAX(p.updated_at, COALESCE(o.updated_at, 0)) AS at
    FROM play_sessions p LEFT JOIN orders o ON o.id = p.bill_id WHERE p.id = ?`,
}
