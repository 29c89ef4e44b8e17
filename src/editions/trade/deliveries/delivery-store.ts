/*
 * Reads and changes the deliveries of paid sales, which have no table of their own but live in
 * columns of `orders`. A delivery is pending until it is delivered; a failed one is still pending,
 * with a time of failure set. Each change puts its conditions into the UPDATE itself, so check and
 * write are one step, and the number of changed rows tells whether it took effect. The list and
 * the count share one condition, so they agree on what is pending.
 */
import { updateColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { startOfDay } from '../../../core/format/day'
import {
  COURIER_MAX,
  cleanAddress,
  cleanDeliveryText,
  type DeliveryState,
  deliveryState,
  FAIL_REASON_MAX,
  SLOT_MAX,
} from '../sale/delivery-rules'

export interface DeliveryRow {
  orderId: string
  number: string
  customerName: string | null
  customerPhone: string | null
  address: string
  /** With the deposit for lent containers, less what went back of either. */
  total: number
  /** What is still owed on kasbon. */
  balanceDue: number
  paidAt: number
  /**
   * The delivery status as stored, not that of the order. `state` is worked out from it and
   * `failedAt` on reading.
   */
  status: 'PENDING' | 'DELIVERED'
  state: DeliveryState
  deliveredAt: number | null
  courier: string | null
  note: string | null
  slot: string | null
  /** The name of who marked it. */
  deliveredBy: string | null
  failedAt: number | null
  failReason: string | null
  /** The failed ones. */
  attempts: number
}

/** All that is still to deliver, the failed ones first, and what was delivered on the day of `now`. */
export async function listDeliveries(
  db: Statements,
  now: Date | number = Date.now(),
): Promise<{ pending: DeliveryRow[]; doneToday: DeliveryRow[] }> {
  const [pending, doneToday] = await Promise.all([
    db.getAll<StoredDelivery>(PENDING_SQL),
    db.getAll<StoredDelivery>(DONE_SQL, [startOfDay(now)]),
  ])
  return { pending: pending.map(withState), doneToday: doneToday.map(withState) }
}

export async function countPendingDeliveries(db: Statements): Promise<number> {
  // The shared condition uses the name `o`, which the FROM text here and the updates below have to
  // provide. It tests the refund with IS NOT, which also lets through orders whose refund status
  // is NULL; `<>` would drop them.
  const row = await db.getFirst<{ n: number }>(
    `SELECT COUNT(*) AS n FROM ${PENDING_ORDERS} WHERE ${PENDING_DELIVERY_WHERE}`,
  )
  return row?.n ?? 0
}

/** Like every change below: false when the delivery has moved on meanwhile, and then nothing is written. */
export function markDelivered(
  db: Statements,
  orderId: string,
  userId: string | null = null,
  now = Date.now(),
) {
  // A failed delivery passes too, since the condition does not look at the time of failure. That
  // time is cleared here, while the number of attempts stays.
  return changesOne(
    db.run(
      `UPDATE orders AS o SET delivery_status = 'DELIVERED', delivered_at = ?1, delivered_by = ?2,
         delivery_failed_at = NULL, updated_at = ?1
       WHERE o.id = ?3 AND ${PENDING_DELIVERY_WHERE}`,
      [now, userId, orderId],
    ),
  )
}

export function markDeliveryFailed(db: Statements, orderId: string, reason: string, now = Date.now()) {
  // The test for no earlier failure keeps a second tap from counting the same attempt twice. A new
  // failure can be recorded after a retry.
  return changesOne(
    db.run(
      `UPDATE orders AS o SET delivery_failed_at = ?1, delivery_fail_reason = ?2,
         delivery_attempts = delivery_attempts + 1, updated_at = ?1
       WHERE o.id = ?3 AND o.delivery_failed_at IS NULL AND ${PENDING_DELIVERY_WHERE}`,
      [now, cleanDeliveryText(reason, FAIL_REASON_MAX), orderId],
    ),
  )
}

export function retryDelivery(db: Statements, orderId: string, now = Date.now()) {
  // The counterpart of a failure: time and reason go, but `delivery_attempts` stays, so failing,
  // retrying and failing again gives 2.
  return changesOne(
    db.run(
      `UPDATE orders SET delivery_failed_at = NULL, delivery_fail_reason = NULL, updated_at = ?
       WHERE id = ? AND delivery_status = 'PENDING' AND delivery_failed_at IS NOT NULL`,
      [now, orderId],
    ),
  )
}

export async function updateDelivery(
  db: Statements,
  orderId: string,
  typed: { address: string; courier: string | null; note: string; slot: string },
  now = Date.now(),
): Promise<boolean> {
  const address = cleanAddress(typed.address)
  // False has a second meaning here: the address was empty after cleaning, and the other fields
  // are not saved either.
  if (!address) return false
  // Column values the row must still have for the edit to apply. The time of failure is not among
  // them, so a failed delivery can be edited as well.
  const pending = { id: orderId, delivery_status: 'PENDING', status: 'PAID' }
  return changesOne(
    updateColumns(db, 'orders', pending, {
      delivery_address: address,
      delivery_courier: cleanDeliveryText(typed.courier ?? '', COURIER_MAX),
      delivery_note: cleanDeliveryText(typed.note),
      delivery_slot: cleanDeliveryText(typed.slot, SLOT_MAX),
      updated_at: now,
    }),
  )
}

type StoredDelivery = Omit<DeliveryRow, 'state'>

const withState = (row: StoredDelivery): DeliveryRow => ({
  ...row,
  state: deliveryState(row.status, row.failedAt),
})

/** Deliveries still to do, the failed ones among them; on `orders o`. */
export const PENDING_DELIVERY_WHERE = `
  o.status = 'PAID' AND o.deleted_at IS NULL AND o.delivery_status = 'PENDING'
  AND o.refund_status IS NOT 'FULL'`

/**
 * The updates name one order by its id, so the count is 1 when the conditions held and 0 when they
 * did not.
 */
const changesOne = async (update: Promise<{ changes: number }>) => (await update).changes === 1

/**
 * Both lists share these columns and differ in the table text they pass in. The LEFT JOINs keep
 * deliveries without a customer or a marking user. Open deposits are summed in a subquery, because
 * a join would repeat the order for each of its loans, and COALESCE is needed since SUM over no
 * loans is NULL and would make the whole total NULL.
 */
const selectFrom = (orders: string) => `
  SELECT o.id AS orderId, o.number, c.name AS customerName, c.phone AS customerPhone,
    COALESCE(o.delivery_address, '') AS address,
    o.grand_total - o.refunded_amount + (
      SELECT COALESCE(SUM(deposit_amount - deposit_refunded), 0) FROM container_loans WHERE order_id = o.id
    ) AS total, o.balance_due AS balanceDue,
    o.paid_at AS paidAt, o.delivery_status AS status, o.delivered_at AS deliveredAt,
    o.delivery_courier AS courier, o.delivery_note AS note, o.delivery_slot AS slot, u.name AS deliveredBy,
    o.delivery_failed_at AS failedAt, o.delivery_fail_reason AS failReason, o.delivery_attempts AS attempts
  FROM ${orders} LEFT JOIN customers c ON c.id = o.customer_id LEFT JOIN users u ON u.id = o.delivered_by`

// Left to itself, the engine reads all paid sales; the "+" below keeps it from that too.
const PENDING_ORDERS = 'orders o INDEXED BY idx_orders_delivery'

/**
 * `IS NULL` yields 0 for a failed delivery and 1 for the others, which puts the failed ones first;
 * the rest goes by time of payment, then number. INDEXED BY makes SQLite refuse the query if it
 * cannot use that index, so the condition and the index have to be changed together.
 */
const PENDING_SQL = `${selectFrom(PENDING_ORDERS)} WHERE ${PENDING_DELIVERY_WHERE}
  ORDER BY o.delivery_failed_at IS NULL, o.paid_at, o.number`

/**
 * The refund status is not tested, so a delivery made today stays listed even when the goods are
 * refunded afterwards.
 */
const DONE_SQL = `${selectFrom('orders o')}
  WHERE o.delivered_at >= ? AND +o.delivery_status = 'DELIVERED' AND +o.status = 'PAID' AND o.deleted_at IS NULL
  ORDER BY o.delivered_at DESC`
