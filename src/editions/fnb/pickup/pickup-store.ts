/*
 * Reads and moves the orders on the pickup board, which is a view on the orders table and not a
 * list of its own. Reading takes the orders and their lines in two queries under the same
 * condition and joins them in memory. Moving is one guarded update, which raises `PickupError`
 * when the order has left the expected status.
 */
import type { Statements } from '../../../core/database/database'
import { startOfDay } from '../../../core/format/day'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { groupRows } from '../../../reports/frame/row-sums'
import { asOrderType } from '../sale/order-types'
import { canMovePickup, type PickupOrder, type PickupStatus, sortPickup } from './pickup-orders'

/** The order is no longer where the board showed it. */
export class PickupError extends Refusal<'changed'> {
  override name = 'PickupError'
}

export const PICKUP_REFUSALS = refusalTexts(PickupError, { changed: 'pickup.changed' })

/** Today's orders that have not been picked up. */
export async function listPickupOrders(db: Statements, now = Date.now()): Promise<PickupOrder[]> {
  const today = [startOfDay(now)]
  const orders = await db.getAll<OrderRow>(ORDERS_SQL, today)
  if (orders.length === 0) return []
  // An order that has no lines in the second read gets an empty list, and lines without an order
  // in the first read are ignored.
  const lines = new Map(groupRows(await db.getAll<LineRow>(LINES_SQL, today), ({ orderId }) => orderId))
  return sortPickup(
    orders.map((order) => ({
      ...order,
      orderType: asOrderType(order.orderType),
      items: (lines.get(order.id) ?? []).map(({ name, qty }) => ({ name, qty })),
    })),
  )
}

/**
 * The day is that on which the order was created, not that of the pickup.
 */
export async function countPickedUpToday(db: Statements, now = Date.now()): Promise<number> {
  const row = await db.getFirst<{ count: number }>(
    `SELECT COUNT(*) AS count FROM orders o WHERE o.pickup_status = 'DONE' AND ${SOLD_TODAY}`,
    [startOfDay(now)],
  )
  return row?.count ?? 0
}

/** A card that is out of date never overwrites a newer state. */
export async function movePickup(
  db: Statements,
  id: string,
  from: PickupStatus,
  to: PickupStatus,
): Promise<void> {
  // Stops a step back or a move to the same status before the database is touched: WAITING to
  // WAITING compares 0 > 0.
  if (!canMovePickup(from, to)) throw new PickupError('changed')
  // The expected status is part of the update itself. When two cards both move an order from
  // WAITING, the second finds no row and changes 0.
  const { changes } = await db.run(MOVE_PICKUP_SQL, [to, Date.now(), id, from])
  if (changes === 0) throw new PickupError('changed')
}

type OrderRow = Omit<PickupOrder, 'orderType' | 'items'> & { orderType: string | null }

interface LineRow {
  orderId: string
  name: string
  qty: number
}

// The plus keeps the engine on the index of the pickup status; that of the order's status holds all years.
const SOLD_TODAY = "o.created_at >= ? AND +o.status = 'PAID' AND o.refund_status IS NOT 'FULL'"

/**
 * Holds one placeholder, the start of the day. An order whose refund status is NULL stays in,
 * since `IS NOT 'FULL'` is true for NULL where `<>` would not be.
 */
const ON_THE_BOARD = `o.pickup_status IN ('WAITING', 'READY') AND ${SOLD_TODAY}
  AND o.queue_no IS NOT NULL AND +o.deleted_at IS NULL`

const ORDERS_SQL = `
  SELECT o.id, o.number, o.queue_no AS queueNo, o.pickup_status AS status, o.order_type AS orderType,
    o.grand_total AS total, o.note, o.created_at AS createdAt
  FROM orders o WHERE ${ON_THE_BOARD}`

/**
 * In SQLite a CROSS JOIN fixes the order of the loops, so the few orders on the board are found
 * first and then their lines.
 */
const LINES_SQL = `
  SELECT i.order_id AS orderId, i.name_snapshot AS name, i.qty
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id WHERE ${ON_THE_BOARD} ORDER BY i.rowid`

const MOVE_PICKUP_SQL = `
  UPDATE orders SET pickup_status = ?, updated_at = ? WHERE id = ? AND pickup_status = ? AND status = 'PAID'`
