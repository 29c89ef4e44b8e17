import { addonLabel } from '../../../cashier/add-sheets/addon-selection'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { asOrderType } from '../sale/order-types'
import type { KitchenTicketData } from './build-ticket'
import {
  isFollowUp,
  type KitchenOrderLine,
  type KitchenTicketItem,
  parseTicketItems,
  ticketItems,
} from './ticket-items'

/** A ticket with the lines that it was made from, as they stood at that moment. */
interface OrderTicket extends KitchenTicketData {
  lines: KitchenOrderLine[]
}

export interface SentKitchenTicket {
  id: string
  sentAt: number
  tableLabel: string | null
  items: KitchenTicketItem[]
}

/** Of a held or a paid order; null when there is none. */
export async function getTicketData(
  db: Statements,
  orderId: string,
  at = Date.now(),
  reprint = false,
): Promise<OrderTicket | null> {
  const order = await db.getFirst<OrderRow>(ORDER_SQL, [orderId])
  if (!order) return null
  const rows = await db.getAll<Omit<KitchenOrderLine, 'addons'>>(LINES_SQL, [orderId])
  const addons = await db.getAll<AddonRow>(ADDONS_SQL, [orderId])
  const lines = rows.map((row) => ({
    ...row,
    // With their counts: where two eggs are paid for, the kitchen must hear of both.
    addons: addons.filter(({ lineId }) => lineId === row.id).map(addonLabel),
  }))
  return {
    ...order,
    orderType: asOrderType(order.orderType),
    at,
    reprint,
    followUp: !reprint && isFollowUp(lines),
    items: ticketItems(lines, reprint),
    lines,
  }
}

/**
 * Stores a ticket and counts its quantities as sent: everything that is unsent now, or only what stood on the
 * `printed` one, as the order may have grown while the printer ran.
 */
export function markTicketSent(
  db: ShopDatabase,
  orderId: string,
  at = Date.now(),
  printed?: OrderTicket,
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const current = await getTicketData(tx, orderId, at)
    if (!current) return
    const { tableLabel, items, lines } = printed ?? current
    if (items.length === 0) return
    await tx.run(
      'INSERT INTO kitchen_tickets (id, order_id, table_label, items, sent_at) VALUES (?, ?, ?, ?, ?)',
      [newId(), orderId, tableLabel, JSON.stringify(items), at],
    )
    for (const { id, qty } of lines) {
      await tx.run('UPDATE order_items SET sent_qty = MIN(qty, MAX(sent_qty, ?)) WHERE id = ?', [qty, id])
    }
  })
}

/** Oldest first. */
export async function listSentTickets(db: Statements, orderId: string): Promise<SentKitchenTicket[]> {
  const rows = await db.getAll<Omit<SentKitchenTicket, 'items'> & { items: string }>(
    `SELECT id, sent_at AS sentAt, table_label AS tableLabel, items FROM kitchen_tickets
     WHERE order_id = ? ORDER BY sent_at, rowid`,
    [orderId],
  )
  return rows.map((row) => ({ ...row, items: parseTicketItems(row.items) }))
}

type OrderRow = Pick<KitchenTicketData, 'tableLabel' | 'queueNo' | 'number' | 'note'> & {
  orderType: string | null
}

interface AddonRow {
  lineId: string
  name: string
  qty: number
}

const ORDER_SQL = `
  SELECT table_label AS tableLabel, queue_no AS queueNo, order_type AS orderType, number, note
  FROM orders WHERE id = ?`

const LINES_SQL = `
  SELECT id, name_snapshot AS name, qty, sent_qty AS sentQty, notes AS note
  FROM order_items WHERE order_id = ? ORDER BY rowid`

const ADDONS_SQL = `
  SELECT a.order_item_id AS lineId, a.name_snapshot AS name, a.qty
  FROM order_items i CROSS JOIN order_item_addons a ON a.order_item_id = i.id
  WHERE i.order_id = ? ORDER BY a.rowid`
