import { wholeRupiah } from '../../core/format/money'
import type { ServiceKind, ServiceLink } from '../../editions/booking/sale/service-link'

type Link = Pick<ServiceLink, 'kind' | 'id'> | null | undefined

/** What checking a service record out does to the cart: show it, refuse, or take its place. */
export function checkoutDecision(inCart: Link, wanted: Link): 'open' | 'blocked' | 'load' {
  if (sameLink(inCart, wanted)) return 'open'
  return inCart ? 'blocked' : 'load'
}

export function sameLink(a: Link, b: Link): boolean {
  return Boolean(a && b && a.kind === b.kind && a.id === b.id)
}

export interface DepositSplit {
  /** The part that pays this sale. */
  fromDeposit: number
  dueNow: number
  /** What goes back to the customer. */
  refund: number
}

export function depositSplit(deposit: number | null | undefined, total: number): DepositSplit {
  const usable = wholeRupiah(deposit ?? 0)
  const fromDeposit = Math.min(usable, Math.max(total, 0))
  return { fromDeposit, dueNow: total - fromDeposit, refund: usable - fromDeposit }
}

const DEPOSIT_REFUNDED =
  'deposit_refunded = MAX(deposit - COALESCE((SELECT grand_total FROM orders WHERE id = ?1), 0), 0)'

/**
 * Closes a service record inside the sale that settles it. Parameters: sale, time, record, the deposit
 * that the cart counted on. Changes no row when the record was closed or changed elsewhere.
 */
export const CLOSE_SOURCE_SQL: Readonly<Record<ServiceKind, string>> = {
  QUEUE: `
    UPDATE queue_tickets SET status = 'DONE', order_id = ?1, done_at = ?2, updated_at = ?2
    WHERE id = ?3 AND status IN ('WAITING', 'IN_SERVICE') AND deleted_at IS NULL AND ?4 = 0`,
  APPOINTMENT: `
    UPDATE appointments SET status = 'DONE', order_id = ?1, updated_at = ?2, ${DEPOSIT_REFUNDED}
    WHERE id = ?3 AND status = 'BOOKED' AND deposit = ?4 AND deleted_at IS NULL`,
  WORK_ORDER: `
    UPDATE work_orders SET status = 'PICKED_UP', order_id = ?1, picked_up_at = ?2, updated_at = ?2,
      ${DEPOSIT_REFUNDED}
    WHERE id = ?3 AND status = 'READY' AND deposit = ?4 AND deleted_at IS NULL`,
  SESSION: `
    UPDATE session_bookings SET status = 'DONE', order_id = ?1, updated_at = ?2
    WHERE id = ?3 AND status = 'BOOKED' AND deleted_at IS NULL AND ?4 = 0
      AND EXISTS (SELECT 1 FROM booking_sessions s
        WHERE s.id = session_bookings.session_id AND s.status = 'OPEN' AND s.deleted_at IS NULL)`,
  PLAY: `
    UPDATE play_sessions SET status = 'PAID', order_id = ?1, updated_at = ?2, ${DEPOSIT_REFUNDED}
    WHERE id = ?3 AND status = 'STOPPED' AND deposit = ?4 AND deleted_at IS NULL`,
}
