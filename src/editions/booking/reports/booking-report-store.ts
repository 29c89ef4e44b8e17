/*
 * Reads the raw rows behind the booking reports: appointments, their deposits, sessions and queue
 * tickets. The loaders for a period go through it in slices, each with its own SQL, so a group can
 * come back once per slice. Deposits and queue figures are merged here, while appointment days are
 * left for the caller to merge and sessions are rows of their own. Periods include their start and
 * exclude their end.
 */
import type { Statements } from '../../../core/database/database'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { mergeRows, sumOf } from '../../../reports/frame/row-sums'
import { readSlicedRows, readSlices } from '../../../reports/frame/steady-reading'
import { localDay } from '../../../reports/overview/sql-pieces'
import type { AppointmentStatus } from '../appointments/appointment-rules'
import { depositGivenBack } from '../deposits/kept-fee'
import type { SessionStatus } from '../sessions/session-rules'
import { SEATS_TAKEN_SQL } from '../sessions/session-store'

/** Appointments and sessions count on the day that they are for, tickets on the day that they were taken. */

export interface ApptDayRow {
  day: number
  status: AppointmentStatus
  n: number
}

/**
 * From loadApptDp there is one row for each status that has deposits, with the sums of all its
 * appointments.
 */
export interface ApptDepositRow {
  status: AppointmentStatus
  deposit: number
  refunded: number
}

export interface HeldAppointmentRow {
  id: string
  name: string
  customer: string | null
  startAt: number
  /**
   * What is left of the deposit after refunds; the query leaves out rows where nothing is.
   */
  held: number
  method: DepositMethod | null
}

export interface SessionOccupancyRow {
  id: string
  name: string
  startAt: number
  capacity: number
  status: SessionStatus
  /**
   * Can exceed the capacity when that was lowered after seats were booked.
   */
  booked: number
  /**
   * Counts the entries on the waitlist, where waitingSeats adds up the seats they ask for.
   */
  waiting: number
  waitingSeats: number
}

export interface QueueTicketDayRow {
  day: number
  tickets: number
  served: number
}

interface QueueFigures {
  days: QueueTicketDayRow[]
  /** Averages; null where no ticket has the times for one. */
  waitMs: number | null
  /**
   * Needs a start and an end, so a ticket that was done without being started counts for the wait
   * but not here.
   */
  serviceMs: number | null
  /** The served tickets of each service, most first. */
  byService: { name: string; n: number }[]
}

/** A day and status may come in several rows. */
export function loadApptDays(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<ApptDayRow[]> {
  // The offset fills the placeholder that stands ahead of the slice's bounds in the SQL.
  return readSlicedRows(db, { from, to }, APPT_DAILY_SQL, [offsetMs], APPOINTMENT_TIMES)
}

export async function loadApptDp(db: Statements, from: number, to: number): Promise<ApptDepositRow[]> {
  const rows = await readSlicedRows<ApptDepositRow>(db, { from, to }, APPT_DP_SQL, [], APPOINTMENT_TIMES)
  // Each slice groups by status on its own; this adds those rows up.
  return mergeRows(rows, ({ status }) => status, ['deposit', 'refunded'])
}

/** Whatever their date. */
export function loadHeldAppointments(db: Statements): Promise<HeldAppointmentRow[]> {
  return db.getAll(APPT_HELD_SQL)
}

export function loadSessionRows(db: Statements, from: number, to: number): Promise<SessionOccupancyRow[]> {
  // Canceled sessions are included, for the reports to count them.
  return readSlicedRows(db, { from, to }, SESSIONS_SQL, [], SESSION_TIMES)
}

export async function loadQueue(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<QueueFigures> {
  // Both queries run on the same bounds, so days and services cover the same tickets.
  const slices = await readSlices(
    db,
    { from, to },
    async (slice) => ({
      days: await db.getAll<QueueDaySums>(QUEUE_DAILY_SQL, [offsetMs, slice.from, slice.to]),
      services: await db.getAll<{ name: string; n: number }>(QUEUE_BY_SERVICE_SQL, [slice.from, slice.to]),
    }),
    TICKET_TIMES,
  )
  // The averages are formed only after all slices are together. Averaging the slices' own averages
  // would give a slice with one ticket the weight of one with a thousand.
  const days = slices.flatMap((slice) => slice.days)
  const services = slices.flatMap((slice) => slice.services)
  // With nothing measured the count is 0, and null avoids a division by it.
  const average = (sum: number, count: number) => (count > 0 ? sum / count : null)
  return {
    days: mergeRows(
      days.map(({ day, tickets, served }) => ({ day, tickets, served })),
      ({ day }) => day,
      ['tickets', 'served'],
    ),
    waitMs: average(sumOf(days, 'waitMs'), sumOf(days, 'waits')),
    serviceMs: average(sumOf(days, 'serviceMs'), sumOf(days, 'services')),
    byService: mergeRows(services, ({ name }) => name, ['n']).sort(
      (a, b) => b.n - a.n || (a.name < b.name ? -1 : 1),
    ),
  }
}

/**
 * Each sum travels with the number of tickets behind it, which can be smaller than `tickets`.
 * These four fields are dropped from the days that are returned.
 */
type QueueDaySums = QueueTicketDayRow & Record<'waitMs' | 'waits' | 'serviceMs' | 'services', number>

const APPOINTMENT_TIMES = 'SELECT start_at AS at FROM appointments'
const SESSION_TIMES = 'SELECT start_at AS at FROM booking_sessions'
const TICKET_TIMES = "SELECT created_at AS at FROM queue_tickets WHERE status = 'DONE'"

/**
 * The end is excluded, so slices that share a border count a row there once. The two values are
 * the last placeholders in the queries that use this.
 */
const STARTING = 'deleted_at IS NULL AND start_at >= ? AND start_at < ?'
const TAKEN = 'deleted_at IS NULL AND created_at >= ? AND created_at < ?'

const APPT_DAILY_SQL = `
  SELECT ${localDay('start_at')} AS day, status, COUNT(*) AS n FROM appointments WHERE ${STARTING} GROUP BY 1, 2`

/**
 * For canceled and missed appointments the refund comes from depositGivenBack, which also takes in
 * a kept fee that was refunded later; the others use the column. Rows without a deposit are
 * skipped.
 */
const APPT_DP_SQL = `
  SELECT status, TOTAL(deposit) AS deposit,
    TOTAL(IIF(status IN ('CANCELED', 'NO_SHOW'), ${depositGivenBack('r.deposit')}, deposit_refunded)) AS refunded
  FROM appointments r WHERE deposit > 0 AND ${STARTING} GROUP BY status`

/**
 * The outer join keeps appointments that have no customer, with a null name.
 */
const APPT_HELD_SQL = `
  SELECT a.id, a.service_name AS name, c.name AS customer, a.start_at AS startAt,
    a.deposit - a.deposit_refunded AS held, a.deposit_method AS method
  FROM appointments a LEFT JOIN customers c ON c.id = a.customer_id
  WHERE a.status = 'BOOKED' AND a.deleted_at IS NULL AND a.deposit > a.deposit_refunded`

/**
 * Starts with the table name, to be put behind FROM, and relies on the outer query calling the
 * session `s`.
 */
const WAITING =
  "session_waitlist w WHERE w.session_id = s.id AND w.status = 'WAITING' AND w.deleted_at IS NULL"

const SESSIONS_SQL = `
  SELECT id, service_name AS name, start_at AS startAt, capacity, status, ${SEATS_TAKEN_SQL} AS booked,
    (SELECT COUNT(*) FROM ${WAITING}) AS waiting, (SELECT TOTAL(w.seats) FROM ${WAITING}) AS waitingSeats
  FROM booking_sessions s WHERE ${STARTING} ORDER BY start_at, service_name`

// Naming every status lets the index find the period. A ticket that was never started waited until it was done.
const QUEUE_DAILY_SQL = `
  SELECT ${localDay('created_at')} AS day, COUNT(*) AS tickets, TOTAL(status = 'DONE') AS served,
    TOTAL(wait) FILTER (WHERE wait >= 0) AS waitMs, TOTAL(wait >= 0) AS waits,
    TOTAL(service) FILTER (WHERE service >= 0) AS serviceMs, TOTAL(service >= 0) AS services
  FROM (
    SELECT created_at, status,
      IIF(status IN ('IN_SERVICE', 'DONE'), COALESCE(started_at, done_at) - created_at, NULL) AS wait,
      IIF(status = 'DONE', done_at - started_at, NULL) AS service
    FROM queue_tickets WHERE status IN ('WAITING', 'IN_SERVICE', 'DONE', 'CANCELED') AND ${TAKEN})
  GROUP BY 1`

/**
 * Counts only served tickets, by the day they were taken, so the names add up to `served` over the
 * same period.
 */
const QUEUE_BY_SERVICE_SQL = `
  SELECT service_name AS name, COUNT(*) AS n FROM queue_tickets WHERE status = 'DONE' AND ${TAKEN} GROUP BY 1`
