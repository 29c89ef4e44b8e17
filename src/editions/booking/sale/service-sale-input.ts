/*
 * Prepares what a sale needs to settle a service record, and closes that record once the sale is
 * saved. serviceSaleInput only describes the work; closeService runs later as afterSave, because
 * it needs the id, the time and the stored total of the sale. It closes the record first, then
 * drops a play session's snack bill, and last books a cash refund out of the drawer.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { deleteHeldWithin } from '../../../sales/checkout/order-rows'
import { SaleError } from '../../../sales/checkout/sale-error'
import { HELD_MONEY_NOTES, type SaleInputExtras, type SavedSale } from '../../../sales/checkout/sale-input'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import type { ServiceKind, ServiceLink } from './service-link'

/** Settles the service record that the cart came from, with the deposit that was paid for it. */
export function serviceSaleInput(cart: Pick<Cart, 'serviceLink'>): SaleInputExtras {
  const link = cart.serviceLink
  // A cart without a service record adds nothing to the sale.
  if (!link) return {}
  const method = link.depositMethod ?? 'CASH'
  return {
    queueNo: link.queueNo,
    fromDeposit: link.deposit ? { amount: link.deposit, method, note: HELD_MONEY_NOTES.downPayment } : null,
    afterSave: (tx, sale) => closeService(tx, sale, link),
  }
}

async function closeService(tx: Statements, sale: SavedSale, link: ServiceLink): Promise<void> {
  const { kind, id, deposit = 0, depositMethod } = link
  // All the statements take the same four parameters. Queue tickets and session seats hold no
  // deposit, so theirs demand that the fourth is 0.
  const { changes } = await tx.run(CLOSE_SOURCE_SQL[kind], [sale.id, sale.at, id, deposit])
  // No changed row means that the record is gone, already closed or holds another deposit than the
  // cart counted on. Throwing here keeps the steps below from running.
  if (changes !== 1) throw new SaleError('service-closed')
  if (kind === 'PLAY') await dropSnackBill(tx, id)
  // Only a deposit that came in cash can take cash out of the drawer again.
  if (deposit === 0 || depositMethod !== 'CASH') return

  const order = await tx.getFirst<{ total: number }>('SELECT grand_total AS total FROM orders WHERE id = ?', [
    sale.id,
  ])
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'refund',
    source: DEPOSIT_SOURCES[kind] ?? 'WORK_ORDER',
    amount: depositSplit(deposit, order?.total ?? 0).refund,
    method: 'CASH',
    at: sale.at,
  })
}

/** The snacks of a play session are in the sale now; the bill that held them must not be paid again. */
async function dropSnackBill(tx: Statements, sessionId: string): Promise<void> {
  const session = await tx.getFirst<{ billId: string | null }>(
    'SELECT bill_id AS billId FROM play_sessions WHERE id = ?',
    [sessionId],
  )
  // A session without a bill has nothing to drop.
  if (!session?.billId) return
  await deleteHeldWithin(tx, session.billId)
  await tx.run('UPDATE play_sessions SET bill_id = NULL WHERE id = ?', [sessionId])
}

/**
 * Work orders use the fallback at the lookup. Queue tickets and session seats never get that far,
 * since they only close with a deposit of 0.
 */
const DEPOSIT_SOURCES: Partial<Record<ServiceLink['kind'], 'APPOINTMENT' | 'ARENA'>> = {
  APPOINTMENT: 'APPOINTMENT',
  PLAY: 'ARENA',
}

/**
 * Reads the total of the saved order, so the order must exist before the record is closed. A
 * deposit of 100,000 on a bill of 80,000 stores 20,000; on a bill of 120,000 the difference is
 * negative and 0 is stored.
 */
const DEPOSIT_REFUNDED =
  'deposit_refunded = MAX(deposit - COALESCE((SELECT grand_total FROM orders WHERE id = ?1), 0), 0)'

/**
 * Closes a service record inside the sale that settles it. Parameters: sale, time, record, the deposit
 * that the cart counted on. Changes no row when the record was closed or changed elsewhere.
 */
const CLOSE_SOURCE_SQL: Readonly<Record<ServiceKind, string>> = {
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
