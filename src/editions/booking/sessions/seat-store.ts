/*
 * Keeps the bookings and the waiting list of a session, and builds the cart that settles a
 * booking. Direct bookings and promoted entries both go through bookWithin, so they meet the same
 * seat check inside a transaction. Status changes here are guarded in SQL: a booking is ended only
 * from BOOKED, and an entry is changed only while WAITING. The SQL fragments below the functions
 * are shared by the queries and depend on each other's aliases.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { toTimeText } from '../../../core/format/clock'
import { serviceCart } from '../services/service-cart'
import { bookedServiceLine } from '../services/service-store'
import { SessionError } from './session-error'
import { canBook, canWait, type SessionBookingStatus } from './session-rules'
import { type ClassSession, getSession } from './session-store'

/** Who has seats in a session, and who waits for some. */

interface Party {
  id: string
  sessionId: string
  /**
   * Null when no customer is on file; name and phone come from the joined customer row, so they
   * are null then too.
   */
  customerId: string | null
  customerName: string | null
  customerPhone: string | null
  seats: number
}

export interface SessionBooking extends Party {
  status: SessionBookingStatus
  note: string | null
  /** The sale that paid it. */
  orderId: string | null
}

export interface WaitlistEntry extends Party {
  /** When the customer was last told of a free seat. */
  notifiedAt: number | null
}

/**
 * The user is the one who acts: an entry stores who added it, while its booking gets whoever
 * promoted it.
 */
export interface WaitlistInput extends Pick<Party, 'sessionId' | 'customerId' | 'seats'> {
  userId: string | null
}

interface BookingInput extends WaitlistInput {
  note?: string | null
}

/** Of every status, oldest first. */
export function listBookings(db: Statements, sessionId: string): Promise<SessionBooking[]> {
  return db.getAll<SessionBooking>(
    `SELECT ${PARTY}, p.status, p.note, p.order_id AS orderId FROM session_bookings ${OF_SESSION} ${IN_TURN}`,
    [sessionId],
  )
}

/**
 * Reading the taken seats and adding the row share one transaction, so the check holds for the row
 * that is written.
 */
export function addBooking(db: ShopDatabase, input: BookingInput, at = Date.now()): Promise<string> {
  return inTransaction(db, (tx) => bookWithin(tx, input, at))
}

export const cancelBooking = (db: Statements, id: string, at = Date.now()) =>
  endBooking(db, id, 'CANCELED', at)

export const markBookingNoShow = (db: Statements, id: string, at = Date.now()) =>
  endBooking(db, id, 'NO_SHOW', at)

/** The booking is done when this cart is paid. */
export async function bookingCart(
  db: Statements,
  session: ClassSession,
  booking: SessionBooking,
): Promise<Cart> {
  const { id, customerId, customerName, note, seats } = booking
  // The seats become the quantity of a single line: a booking of 2 seats is one line with quantity
  // 2.
  const lines = [await bookedServiceLine(db, session, seats)]
  const link = { kind: 'SESSION', id, label: toTimeText(session.startAt), queueNo: null } as const
  return serviceCart({ lines, customerId, customerName, staffName: session.staffName, note, link }, newId)
}

/** Those who still wait, in their order. */
export function listWaitlist(db: Statements, sessionId: string): Promise<WaitlistEntry[]> {
  return db.getAll<WaitlistEntry>(
    `SELECT ${PARTY}, p.notified_at AS notifiedAt
     FROM session_waitlist ${OF_SESSION} AND p.status = 'WAITING' ${IN_TURN}`,
    [sessionId],
  )
}

/** Only for seats that no longer fit. */
export function addToWaitlist(db: ShopDatabase, input: WaitlistInput, at = Date.now()): Promise<string> {
  const { sessionId, customerId, seats, userId } = input
  const id = newId()
  return inTransaction(db, async (tx) => {
    const session = await getSession(tx, sessionId)
    // A session that is not found gives undefined here and is refused as closed too.
    if (session?.status !== 'OPEN') throw new SessionError('closed')
    if (!canWait(canBook(session, session.taken, seats))) throw new SessionError('not-full')
    await insertColumns(tx, 'session_waitlist', {
      id,
      session_id: sessionId,
      customer_id: customerId,
      seats,
      status: 'WAITING',
      user_id: userId,
      created_at: at,
      updated_at: at,
    })
    return id
  })
}

/** Books whoever waits, not only the first in line, and gives the booking's id. */
export function promoteWaitlist(
  db: ShopDatabase,
  id: string,
  userId: string | null,
  at = Date.now(),
): Promise<string> {
  return inTransaction(db, async (tx) => {
    const entry = await tx.getFirst<Omit<WaitlistInput, 'userId'>>(
      `SELECT session_id AS sessionId, customer_id AS customerId, seats FROM session_waitlist ${WHILE_WAITING}`,
      [id],
    )
    // The entry is unknown, deleted, or was promoted or removed in the meantime.
    if (!entry) throw new SessionError('bad-status')
    // The booking comes first because the entry stores its id. If the seats do not fit, this
    // throws before the update, and the entry goes on waiting.
    const bookingId = await bookWithin(tx, { ...entry, userId }, at)
    await tx.run(
      `UPDATE session_waitlist SET status = 'PROMOTED', booking_id = ?, updated_at = ? ${WHILE_WAITING}`,
      [bookingId, at, id],
    )
    return bookingId
  })
}

/**
 * Unlike the end of a booking, this passes silently when the entry no longer waits.
 */
export async function removeFromWaitlist(db: Statements, id: string, at = Date.now()): Promise<void> {
  await db.run(`UPDATE session_waitlist SET status = 'REMOVED', updated_at = ? ${WHILE_WAITING}`, [at, id])
}

/**
 * A later notice overwrites the earlier time, and the entry keeps its status and its place in
 * line.
 */
export async function markWaitlistNotified(db: Statements, id: string, at = Date.now()): Promise<void> {
  await db.run(`UPDATE session_waitlist SET notified_at = ?, updated_at = ? ${WHILE_WAITING}`, [at, at, id])
}

/**
 * The aliases p and c exist only once OF_SESSION follows in the same query.
 */
const PARTY = `p.id, p.session_id AS sessionId, p.customer_id AS customerId, c.name AS customerName,
  c.phone AS customerPhone, p.seats`
/**
 * Begins with the alias, so it must come right after the table name, and ends inside WHERE, so a
 * query can add conditions with AND. The left join keeps parties without a customer.
 */
const OF_SESSION =
  'p LEFT JOIN customers c ON c.id = p.customer_id WHERE p.session_id = ? AND p.deleted_at IS NULL'
/**
 * The rowid settles the order of rows that were created in the same millisecond.
 */
const IN_TURN = 'ORDER BY p.created_at, p.rowid'
const WHILE_WAITING = "WHERE id = ? AND status = 'WAITING' AND deleted_at IS NULL"

/**
 * Call it inside a transaction: it reads the taken seats first and writes the row afterwards.
 */
async function bookWithin(tx: Statements, input: BookingInput, at: number): Promise<string> {
  const { sessionId, customerId, seats, note, userId } = input
  const session = await getSession(tx, sessionId)
  if (!session) throw new SessionError('closed')
  const answer = canBook(session, session.taken, seats)
  // The answer of canBook is itself the reason for the refusal, and the session goes along so that
  // the text can give its capacity and taken seats.
  if (answer !== 'ok') throw new SessionError(answer, session)
  const id = newId()
  // A note that is empty or only blanks is stored as null.
  await insertColumns(tx, 'session_bookings', {
    id,
    session_id: sessionId,
    customer_id: customerId,
    seats,
    status: 'BOOKED',
    note: note?.trim() || null,
    user_id: userId,
    created_at: at,
    updated_at: at,
  })
  return id
}

/** Nobody moves up by this: the freed seats are the shop's to offer. */
async function endBooking(
  db: Statements,
  id: string,
  status: SessionBookingStatus,
  at: number,
): Promise<void> {
  const { changes } = await db.run(
    "UPDATE session_bookings SET status = ?, updated_at = ? WHERE id = ? AND status = 'BOOKED' AND deleted_at IS NULL",
    [status, at, id],
  )
  // No row changed means that the booking is unknown, deleted or already ended, so a second cancel
  // is refused and does not overwrite the first.
  if (changes !== 1) throw new SessionError('bad-status')
}
