/*
 * Keeps the numbered tickets of a service queue and moves them through their statuses. A ticket is
 * inserted as WAITING, may go to IN_SERVICE, and can be canceled from either; DONE is not set here
 * but follows from the sale of the cart that ticketCart builds. Where a time matters it comes in
 * as `now`, which gives both the timestamps and, through the start of its day, the border between
 * today's tickets and stale ones. The SQL conditions at the end are shared, so that lists, counts
 * and updates agree on what is open.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { nextSequence } from '../../../core/database/sequences'
import { startOfDay } from '../../../core/format/day'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { queueSequenceName } from '../../../sales/checkout/document-numbers'
import { serviceCart } from '../services/service-cart'
import type { ServiceOption } from '../services/service-options'
import { bookedColumns, bookedServiceLine } from '../services/service-store'
import { type QueueTicket, sortQueue } from './queue-rules'

/** The ticket is gone, or no longer in a status that allows the move. */
class QueueError extends Refusal<'bad-status'> {
  override name = 'QueueError'
}

/**
 * The one code here covers a failed start and a failed cancel alike.
 */
export const QUEUE_REFUSALS = refusalTexts(QueueError, { 'bad-status': 'queue.changed' })

/**
 * The customer's name is stored as it comes, so tidy it before; the note is trimmed on insert, and
 * a blank one becomes null.
 */
export interface QueueTicketInput {
  customerName: string | null
  service: ServiceOption
  staffName: string | null
  note: string | null
  userId: string | null
}

/** Draws the next number of the day; one that was canceled is not given again. */
export function createTicket(
  db: ShopDatabase,
  { customerName, service, staffName, note, userId }: QueueTicketInput,
  now = Date.now(),
): Promise<{ id: string; queueNo: number }> {
  const id = newId()
  return inTransaction(db, async (tx) => {
    // Drawn in the same transaction as the insert, so a failed insert gives the number back and
    // leaves no gap. The sequence is named after the day of `now`, which is also stored as
    // created_at, so number and day agree.
    const queueNo = await nextSequence(tx, queueSequenceName(new Date(now)))
    await insertColumns(tx, 'queue_tickets', {
      id,
      queue_no: queueNo,
      status: 'WAITING',
      customer_name: customerName,
      ...bookedColumns(service),
      staff_name: staffName,
      note: note?.trim() || null,
      user_id: userId,
      created_at: now,
      updated_at: now,
    })
    return { id, queueNo }
  })
}

/** Today's, in the order in which they are served. */
export async function listOpenTickets(db: Statements, now = Date.now()): Promise<QueueTicket[]> {
  // The query sets no order; sortQueue does, with those in service ahead of those waiting.
  return sortQueue(
    await db.getAll<QueueTicket>(`SELECT ${TICKET_COLUMNS} FROM queue_tickets WHERE ${TODAY_OPEN_WHERE}`, [
      startOfDay(now),
    ]),
  )
}

/**
 * Leaves out tickets in service, so it can be smaller than the list of open ones.
 */
export const countWaiting = (db: Statements, now = Date.now()) => count(db, TODAY_WAITING_WHERE, now)

/** By the time of the sale: a ticket of yesterday that was paid today is one of them. */
export const countDoneToday = (db: Statements, now = Date.now()) => count(db, TODAY_DONE_WHERE, now)

/** Those that earlier days left open. */
export const countStaleTickets = (db: Statements, now = Date.now()) => count(db, STALE_WHERE, now)

/** Gives the tickets that it has closed. */
export function closeStaleTickets(db: ShopDatabase, now = Date.now()): Promise<string[]> {
  // Taken once, so that the read and the update below use the same border.
  const today = startOfDay(now)
  return inTransaction(db, async (tx) => {
    // Must come before the update: afterwards the rows are CANCELED and no longer match. Both run
    // in one transaction, so the ids returned are those of the rows closed.
    const stale = await tx.getAll<{ id: string }>(`SELECT id FROM queue_tickets WHERE ${STALE_WHERE}`, [
      today,
    ])
    await tx.run(CLOSE_STALE_SQL, [now, today])
    return stale.map(({ id }) => id)
  })
}

export async function startTicket(db: Statements, id: string, now = Date.now()): Promise<void> {
  // The status is checked by the update itself, with no read before it. A ticket that is missing,
  // deleted or already started changes no row and ends in the refusal.
  const { changes } = await db.run(START_TICKET_SQL, [now, now, id])
  if (changes !== 1) throw new QueueError('bad-status')
}

export async function cancelTicket(db: Statements, id: string, now = Date.now()): Promise<void> {
  // Accepts a ticket that waits or is in service; a second cancel is refused.
  const { changes } = await db.run(CANCEL_TICKET_SQL, [now, id])
  if (changes !== 1) throw new QueueError('bad-status')
}

/** The ticket is done when this cart is paid. */
export async function ticketCart(db: Statements, ticket: QueueTicket): Promise<Cart> {
  const { id, queueNo, staffName, note } = ticket
  const lines = [await bookedServiceLine(db, ticket)]
  // Ties the cart to this ticket by its id; number 2 also becomes the label '2'.
  const link = { kind: 'QUEUE', id, label: String(queueNo), queueNo } as const
  // The customer's name on the ticket is not passed on to the cart.
  return serviceCart({ lines, customerId: null, customerName: null, staffName, note, link }, newId)
}

/**
 * The aliases have to match the fields of QueueTicket, because the rows are used as they come.
 */
export const TICKET_COLUMNS = `id, queue_no AS queueNo, customer_name AS customerName, product_id AS productId,
  variant_id AS variantId, service_name AS serviceName, price, staff_name AS staffName, note, status,
  started_at AS startedAt, done_at AS doneAt, order_id AS orderId, created_at AS createdAt`

/**
 * Holds no placeholder, so the conditions built on it still take a single value. It must stand
 * above them, as they are put together when the module loads.
 */
const IS_OPEN = "status IN ('WAITING', 'IN_SERVICE') AND deleted_at IS NULL"

// Each takes the start of today.
const TODAY_OPEN_WHERE = `${IS_OPEN} AND created_at >= ?`
const TODAY_WAITING_WHERE = "status = 'WAITING' AND deleted_at IS NULL AND created_at >= ?"
/**
 * Goes by done_at, where its neighbours go by created_at.
 */
const TODAY_DONE_WHERE = "status = 'DONE' AND deleted_at IS NULL AND done_at >= ?"
/**
 * The exact complement of TODAY_OPEN_WHERE: an open ticket is either today's or stale, and one
 * taken at midnight sharp is today's.
 */
const STALE_WHERE = `${IS_OPEN} AND created_at < ?`

const START_TICKET_SQL = `
  UPDATE queue_tickets SET status = 'IN_SERVICE', started_at = ?, updated_at = ?
  WHERE id = ? AND status = 'WAITING' AND deleted_at IS NULL`
/**
 * Its placeholder comes first, so callers pass `now` ahead of the id or the start of the day.
 */
const CANCEL = "UPDATE queue_tickets SET status = 'CANCELED', updated_at = ?"
const CANCEL_TICKET_SQL = `${CANCEL} WHERE id = ? AND ${IS_OPEN}`
const CLOSE_STALE_SQL = `${CANCEL} WHERE ${STALE_WHERE}`

async function count(db: Statements, where: string, now: number): Promise<number> {
  // The condition goes into the SQL as text, so pass only the constants above, each with one
  // placeholder for the start of the day.
  const sql = `SELECT COUNT(*) AS count FROM queue_tickets WHERE ${where}`
  return (await db.getFirst<{ count: number }>(sql, [startOfDay(now)]))?.count ?? 0
}
