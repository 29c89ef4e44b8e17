import { addonLabel } from '../../../cashier/add-sheets/addon-selection'
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { asOrderType } from '../sale/order-types'
import {
  failedTickets,
  leaveFailedTickets,
  portionsOf,
  rowsOnTicket,
  setTicketState,
  startTicket,
  toldQty,
} from '../sale/ticket-portions'
import type { KitchenTicketData } from './build-ticket'
import {
  isFollowUp,
  type KitchenOrderLine,
  type KitchenTicketItem,
  parseTicketItems,
  ticketItems,
  unsentItems,
  unsentQty,
} from './ticket-items'

interface OrderTicket extends KitchenTicketData {
  /** All that the order holds. */
  lines: KitchenOrderLine[]
  /** Some of it is at the printer now. */
  isPrinting: boolean
}

/** On its way to the kitchen. */
export interface StartedTicket extends KitchenTicketData {
  id: string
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
  const told = rows.map(({ id, sentQty }) => toldQty({ sentQty, onTicket: portionsOf(id) }))
  const addons = await db.getAll<AddonRow>(ADDONS_SQL, [orderId])
  const lines = rows.map((row, index) => ({
    ...row,
    sentQty: told[index] ?? 0,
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
    isPrinting: rows.some(({ sentQty }, index) => sentQty !== told[index]),
  }
}

/** Stores a ticket of all that is unsent, and counts it as sent: the kitchen was told by word. */
export function markTicketSent(db: ShopDatabase, orderId: string, at = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    const ticket = await getTicketData(tx, orderId, at)
    if (!ticket || ticket.items.length === 0) return
    await insertTicket(tx, orderId, ticket)
    const portions = unsentPortions(ticket.lines)
    for (const { itemId } of portions) leaveFailedTickets(itemId)
    await countAsSent(tx, portions)
  })
}

/** Puts all that is unsent on a ticket for the printer. Without items there is nothing to print. */
export function startOrderTicket(db: ShopDatabase, orderId: string): Promise<StartedTicket | null> {
  return inTransaction(db, async (tx) => {
    const ticket = await getTicketData(tx, orderId)
    const id = newId()
    if (ticket && ticket.items.length > 0) startTicket(id, orderId, unsentPortions(ticket.lines))
    return ticket && { ...ticket, id }
  })
}

/**
 * Takes up the ticket again that was asked for with that order and failed: with what the kitchen still misses
 * of it, under the table or number that it belongs to now. Null when it misses nothing.
 */
export function restartFailedTicket(db: ShopDatabase, orderId: string): Promise<StartedTicket | null> {
  return inTransaction(db, async (tx) => {
    const id = failedTickets().findLast((ticket) => ticket.orderId === orderId)?.ticketId
    if (!id) return null
    const portions = new Map(rowsOnTicket(id).map(({ itemId, qty }) => [itemId, qty]))
    const tickets = []
    for (const home of await ordersOf(tx, id)) tickets.push(await getTicketData(tx, home))
    const lines = tickets.flatMap((ticket) => ticket?.lines ?? [])
    const items = unsentItems(lines.map((line) => missingOf(line, portions.get(line.id) ?? 0)))
    const home = tickets[0]
    if (!home || items.length === 0) return null
    // The same ticket: a copy of its bill that lies in the cart knows it by its id.
    setTicketState(id, 'printing')
    return { ...home, id, items }
  })
}

/** The failed tickets of which the kitchen misses nothing more, by the orders that they were asked for with. */
export async function listSettledFailures(db: Statements): Promise<string[]> {
  const settled = []
  for (const { ticketId, orderId } of failedTickets()) {
    if ((await ordersOf(db, ticketId)).length === 0) settled.push(orderId)
  }
  return settled
}

/** The ticket is on paper: its portions count as sent, and it belongs to whatever its bill has become. */
export async function countPrintedTicket(db: ShopDatabase, ticket: StartedTicket): Promise<void> {
  await inTransaction(db, async (tx) => {
    await countAsSent(tx, rowsOnTicket(ticket.id))
    // None when the table was closed unpaid.
    const [orderId] = await ordersOf(tx, ticket.id)
    if (orderId) await insertTicket(tx, orderId, ticket)
    // Before the transaction ends: whoever stores a copy of these lines next must find it settled.
    setTicketState(ticket.id, 'printed')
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

interface Portion {
  itemId: string
  qty: number
}

const unsentPortions = (lines: readonly KitchenOrderLine[]): Portion[] =>
  lines.map((line) => ({ itemId: line.id, qty: unsentQty(line) })).filter(({ qty }) => qty > 0)

async function insertTicket(tx: Statements, orderId: string, ticket: KitchenTicketData): Promise<void> {
  const { tableLabel, items, at } = ticket
  await insertColumns(tx, 'kitchen_tickets', {
    id: newId(),
    order_id: orderId,
    table_label: tableLabel,
    items: JSON.stringify(items),
    sent_at: at,
  })
}

async function countAsSent(tx: Statements, portions: readonly Portion[]): Promise<void> {
  for (const { itemId, qty } of portions) {
    await tx.run('UPDATE order_items SET sent_qty = MIN(qty, ROUND(sent_qty + ?, 3)) WHERE id = ?', [
      qty,
      itemId,
    ])
  }
}

/** The orders that hold the ticket's dishes now. What is left of a bill comes before the parts that were paid. */
async function ordersOf(db: Statements, ticketId: string): Promise<string[]> {
  const rows = await db.getAll<{ id: string }>(
    `SELECT o.id FROM orders o WHERE o.id IN
       (SELECT order_id FROM order_items WHERE id IN (SELECT value FROM json_each(?)))
     ORDER BY o.status = 'HELD' DESC, o.rowid DESC`,
    [JSON.stringify(rowsOnTicket(ticketId).map(({ itemId }) => itemId))],
  )
  return rows.map(({ id }) => id)
}

/** Of a line, only what a failed ticket held. */
function missingOf(line: KitchenOrderLine, onTicket: number): KitchenOrderLine {
  return { ...line, qty: Math.min(unsentQty(line), onTicket), sentQty: 0 }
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

// What came back is cooked no more.
const LINES_SQL = `
  SELECT id, name_snapshot AS name, ROUND(qty - refunded_qty, 3) AS qty, sent_qty AS sentQty,
    shared_qty AS sharedQty, notes AS note
  FROM order_items WHERE order_id = ? AND qty > refunded_qty ORDER BY rowid`

const ADDONS_SQL = `
  SELECT a.order_item_id AS lineId, a.name_snapshot AS name, a.qty
  FROM order_items i CROSS JOIN order_item_addons a ON a.order_item_id = i.id
  WHERE i.order_id = ? ORDER BY a.rowid`
