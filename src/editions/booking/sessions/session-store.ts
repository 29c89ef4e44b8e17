/*
 * Plans, changes, cancels and reads the sessions of a class. Reads share one SELECT that skips
 * deleted rows and counts the taken seats from the bookings, so no stored count has to be kept in
 * step. Creating and updating share one mapping from input to columns. Updating and cancelling
 * each run in a transaction and throw a `SessionError` when the session is not open.
 */
import { type Columns, insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { dayBounds } from '../../../core/format/dates'
import { appointmentEnd, type Span } from '../appointments/appointment-rules'
import type { BookedService, ServiceOption } from '../services/service-options'
import { bookedColumns } from '../services/service-store'
import { SessionError } from './session-error'
import { capacityError, type SessionStatus, sortSessions } from './session-rules'

export interface ClassSession extends Span, BookedService {
  id: string
  capacity: number
  /** The seats of its booked and its paid bookings. */
  taken: number
  staffName: string | null
  note: string | null
  status: SessionStatus
}

export interface SessionInput {
  service: Pick<ServiceOption, 'productId' | 'variantId' | 'name' | 'variantName' | 'price' | 'durationMin'>
  startAt: number
  capacity: number
  staffName: string | null
  note: string | null
  userId: string | null
}

/** Of the session that a statement reads as `s`. */
export const SEATS_TAKEN_SQL = `(
  SELECT COALESCE(SUM(b.seats), 0) FROM session_bookings b
  WHERE b.session_id = s.id AND b.status IN ('BOOKED', 'DONE') AND b.deleted_at IS NULL)`

export function getSession(db: Statements, id: string): Promise<ClassSession | null> {
  return db.getFirst<ClassSession>(`${SELECT_SESSIONS} AND s.id = ?`, [id])
}

/** Those that start on the day of the given time, canceled ones too. */
export async function listSessionsDay(db: Statements, day: number): Promise<ClassSession[]> {
  const { from, to } = dayBounds(day)
  return sortSessions(
    await db.getAll<ClassSession>(`${SELECT_SESSIONS} AND s.start_at >= ? AND s.start_at < ?`, [from, to]),
  )
}

/**
 * Opens no transaction of its own, so it can take part in one of the caller. A caller may also set
 * the time and the id.
 */
export async function createSession(
  db: Statements,
  input: SessionInput,
  at = Date.now(),
  id = newId(),
): Promise<string> {
  const made = { id, status: 'OPEN', user_id: input.userId, created_at: at }
  await insertColumns(db, 'booking_sessions', { ...made, ...editableColumns(input, at) })
  return id
}

/** Its bookings move along with it. */
export function updateSession(
  db: ShopDatabase,
  id: string,
  input: SessionInput,
  at = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const session = await getSession(tx, id)
    // A session that is missing or deleted reads as null, and so fails here as well.
    if (session?.status !== 'OPEN') throw new SessionError('bad-status')
    // The seats are counted in the same transaction as the write. Capacity is a number here, so
    // the one possible error is "below-taken": with 6 taken, 5 is refused and 6 is fine.
    if (capacityError(input.capacity, session.taken)) throw new SessionError('below-taken', session)
    await updateColumns(tx, 'booking_sessions', id, editableColumns(input, at))
  })
}

/** With its open bookings and its waitlist. What was paid stays paid. */
export function cancelSession(db: ShopDatabase, id: string, at = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    // Binds the time first and the id second, so each statement below must keep its placeholders
    // in that order.
    const change = (sql: string) => tx.run(sql, [at, id])
    // The WHERE clause is the check itself: a session that is missing, deleted or already canceled
    // changes no row, and the throw comes before its bookings are touched.
    const { changes } = await change(`UPDATE booking_sessions SET status = 'CANCELED', updated_at = ?
      WHERE id = ? AND status = 'OPEN' AND deleted_at IS NULL`)
    if (changes !== 1) throw new SessionError('bad-status')
    // Limited to open bookings, so that paid and missed ones keep their status and the sales stay
    // matched to them.
    await change(`UPDATE session_bookings SET status = 'CANCELED', updated_at = ?
      WHERE session_id = ? AND status = 'BOOKED'`)
    await change(`UPDATE session_waitlist SET status = 'REMOVED', updated_at = ?
      WHERE session_id = ? AND status = 'WAITING'`)
  })
}

/**
 * Ends inside its WHERE clause, so callers add their conditions with AND. The alias `s` is
 * required by `SEATS_TAKEN_SQL`.
 */
const SELECT_SESSIONS = `
  SELECT s.id, s.product_id AS productId, s.variant_id AS variantId, s.service_name AS serviceName, s.price,
    s.start_at AS startAt, s.end_at AS endAt, s.capacity, ${SEATS_TAKEN_SQL} AS taken,
    s.staff_name AS staffName, s.note, s.status
  FROM booking_sessions s WHERE s.deleted_at IS NULL`

/**
 * What both creating and updating write. The end follows from the start and the length of the
 * service, so a moved session keeps no old end. A blank note becomes null. The user is left out,
 * so an update does not replace who made the session.
 */
function editableColumns(input: SessionInput, at: number): Columns {
  const { service, startAt, capacity, staffName, note } = input
  return {
    ...bookedColumns(service),
    start_at: startAt,
    end_at: appointmentEnd(startAt, service.durationMin),
    capacity,
    staff_name: staffName,
    note: note?.trim() || null,
    updated_at: at,
  }
}
