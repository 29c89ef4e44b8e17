import { dayIndex } from '../../../core/format/day'
import { mergeRows, sumOf } from '../../../reports/frame/row-sums'
import type { DaySales } from '../../../reports/maths/trend'
import type { AppointmentStatus } from '../appointments/appointment-rules'
import type {
  ApptDayRow,
  ApptDepositRow,
  QueueTicketDayRow,
  SessionOccupancyRow,
} from './booking-report-store'

/** The trends borrow the two figures of `DaySales` for counts. */

export function apptFunnel(rows: readonly ApptDayRow[]) {
  const count = (status: AppointmentStatus) =>
    sumOf(
      rows.filter((row) => row.status === status),
      'n',
    )
  const [done, noShow] = [count('DONE'), count('NO_SHOW')]
  return {
    scheduled: sumOf(rows, 'n'),
    done,
    noShow,
    canceled: count('CANCELED'),
    upcoming: count('BOOKED'),
    /** Of those who should have come. */
    noShowRate: done + noShow > 0 ? noShow / (done + noShow) : null,
  }
}

/** `orders` are all appointments, `revenue` those that are done. */
export function apptTrend(rows: readonly ApptDayRow[]): DaySales[] {
  return byDay(rows.map(({ day, status, n }) => ({ day, orders: n, revenue: status === 'DONE' ? n : 0 })))
}

/** What became of the deposits. The part that exceeded a sale went back, and did not pay it. */
export function apptDp(rows: readonly ApptDepositRow[]) {
  const sums = { held: 0, kept: 0, refunded: 0, usedInSale: 0 }
  for (const { status, deposit, refunded } of rows) {
    const back = Math.min(Math.max(refunded, 0), deposit)
    sums[DEPOSIT_FATES[status]] += deposit - back
    if (status !== 'BOOKED') sums.refunded += back
  }
  return sums
}

export const openSessions = (rows: readonly SessionOccupancyRow[]) =>
  rows.filter(({ status }) => status !== 'CANCELED')

/** No session counts as more than full. */
export const seatsFilled = ({ booked, capacity }: Seats): number => Math.min(booked, capacity)

export function fillPercent(seats: Seats): number {
  return seats.capacity > 0 ? Math.round((seatsFilled(seats) * 100) / seats.capacity) : 0
}

export function sessionSummary(rows: readonly SessionOccupancyRow[]) {
  const open = openSessions(rows)
  const capacity = sumOf(open, 'capacity')
  const booked = open.reduce((sum, row) => sum + seatsFilled(row), 0)
  return {
    sessions: open.length,
    canceled: rows.length - open.length,
    capacity,
    booked,
    /** In whole percent. */
    fill: capacity > 0 ? fillPercent({ booked, capacity }) : null,
    full: open.filter((row) => row.booked >= row.capacity).length,
    empty: open.filter((row) => row.booked === 0).length,
    waiting: sumOf(open, 'waiting'),
    waitingSeats: sumOf(open, 'waitingSeats'),
  }
}

/** `orders` are the seats filled, `revenue` the seats there were. */
export function sessionTrend(rows: readonly SessionOccupancyRow[], offsetMs: number): DaySales[] {
  return byDay(
    openSessions(rows).map((row) => ({
      day: dayIndex(row.startAt, offsetMs),
      orders: seatsFilled(row),
      revenue: row.capacity,
    })),
  )
}

/** `orders` are the tickets served, `revenue` those taken. */
export function queueTrend(rows: readonly QueueTicketDayRow[]): DaySales[] {
  return byDay(rows.map(({ day, served, tickets }) => ({ day, orders: served, revenue: tickets })))
}

export function queueTotals(rows: readonly QueueTicketDayRow[]) {
  return { tickets: sumOf(rows, 'tickets'), served: sumOf(rows, 'served') }
}

type Seats = Pick<SessionOccupancyRow, 'booked' | 'capacity'>

const DEPOSIT_FATES = { BOOKED: 'held', DONE: 'usedInSale', CANCELED: 'kept', NO_SHOW: 'kept' } as const

const byDay = (rows: readonly DaySales[]) =>
  mergeRows(rows, ({ day }) => day, ['orders', 'revenue']).sort((a, b) => a.day - b.day)
