import type { Statements } from '../../../../core/database/database'
import type { DateRange } from '../../../../core/format/dates'
import { openDebt } from '../../../../customers/kasbon/kasbon-store'
import { mergeRows, sumOf } from '../../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../../reports/frame/steady-reading'
import { localDay, NET_TOTAL, SOLD_IN_WINDOW } from '../../../../reports/overview/sql-pieces'

// A "+" before a status keeps the engine off its index: nearly all work orders share one.

export const FLOW_METRICS = ['received', 'ready', 'pickedUp'] as const
export type FlowMetric = (typeof FLOW_METRICS)[number]

interface FlowDay {
  day: number
  orders: number
}

export interface Named {
  number: string
  customer: string | null
}

export interface TurnaroundRow extends Named {
  createdAt: number
  readyAt: number
  promisedAt: number | null
}

export interface PaymentRow extends Named {
  paidAt: number
  /** After refunds. */
  value: number
  /** Still owed today. */
  balance: number
  deposit: number
}

/** One that was canceled counts nowhere, however far it had come. */
export async function loadWorkFlow(
  db: Statements,
  range: DateRange,
  offsetMs: number,
): Promise<Record<FlowMetric, FlowDay[]>> {
  const daysBy = async (time: Time, where: string) => {
    const sql = `SELECT ${localDay(`w.${time}`)} AS day, COUNT(*) AS orders FROM work_orders w
      WHERE ${where} AND ${liveIn(time)} GROUP BY day`
    return mergeRows(
      await readSlicedRows<FlowDay>(db, range, sql, [offsetMs], timesOf(time)),
      ({ day }) => day,
      ['orders'],
    )
  }
  return {
    received: await daysBy('created_at', NOT_CANCELED),
    ready: await daysBy('ready_at', NOT_CANCELED),
    pickedUp: await daysBy('picked_up_at', PICKED_UP),
  }
}

/** By when they came in: the time of a cancellation is not kept. */
export async function countCanceled(db: Statements, { from, to }: DateRange): Promise<number> {
  const sql = `SELECT COUNT(*) AS count FROM work_orders w WHERE w.status = 'CANCELED' AND ${liveIn('created_at')}`
  return (await db.getFirst<{ count: number }>(sql, [from, to]))?.count ?? 0
}

/** Those that were finished in the period, in that order. */
export function loadTurnaroundRows(db: Statements, range: DateRange): Promise<TurnaroundRow[]> {
  return readSlicedRows<TurnaroundRow>(db, range, TURNAROUND_SQL, [], timesOf('ready_at'))
}

/** In milliseconds, of those that were collected in the period; null when none was. */
export async function loadAveragePickupWait(db: Statements, range: DateRange): Promise<number | null> {
  const slices = await readSlicedRows<{ count: number; waited: number }>(
    db,
    range,
    WAIT_SQL,
    [],
    timesOf('picked_up_at'),
  )
  const count = sumOf(slices, 'count')
  return count > 0 ? sumOf(slices, 'waited') / count : null
}

/** The pick-ups paid in the period, and of all dates what is still owed and what is held as deposits. */
export async function loadWorkPayments(db: Statements, range: DateRange) {
  const rows = await readSlicedRows<PaymentRow>(db, range, PAYMENTS_SQL)
  const now = await db.getFirst<Record<'owed' | 'owedOrders' | 'held', number>>(OWED_NOW_SQL)
  return { rows, owed: 0, owedOrders: 0, held: 0, ...now }
}

type Time = 'created_at' | 'ready_at' | 'picked_up_at'

const timesOf = (time: Time) => `SELECT ${time} AS at FROM work_orders`
const liveIn = (time: Time) => `w.deleted_at IS NULL AND w.${time} >= ? AND w.${time} < ?`

const NOT_CANCELED = "w.status <> 'CANCELED'"
const PICKED_UP = "+w.status = 'PICKED_UP'"
const CUSTOMER = 'LEFT JOIN customers c ON c.id = w.customer_id'
const SETTLED = 'orders o CROSS JOIN work_orders w ON w.order_id = o.id AND w.deleted_at IS NULL'

const TURNAROUND_SQL = `
  SELECT w.number, c.name AS customer, w.created_at AS createdAt, w.ready_at AS readyAt, w.promised_at AS promisedAt
  FROM work_orders w ${CUSTOMER} WHERE ${NOT_CANCELED} AND ${liveIn('ready_at')} ORDER BY w.ready_at`

const WAIT_SQL = `
  SELECT COUNT(w.ready_at) AS count, TOTAL(MAX(w.picked_up_at - w.ready_at, 0)) AS waited
  FROM work_orders w WHERE ${PICKED_UP} AND ${liveIn('picked_up_at')}`

const PAYMENTS_SQL = `
  SELECT w.number, c.name AS customer, o.paid_at AS paidAt, ${NET_TOTAL} AS value, o.balance_due AS balance,
    MIN(w.deposit - w.deposit_refunded, o.grand_total) AS deposit
  FROM ${SETTLED} ${CUSTOMER} WHERE ${PICKED_UP} AND ${SOLD_IN_WINDOW} ORDER BY o.paid_at`

const OWED_NOW_SQL = `
  SELECT TOTAL(o.balance_due) AS owed, COUNT(*) AS owedOrders,
    (SELECT TOTAL(deposit - deposit_refunded) FROM work_orders
      WHERE status IN ('RECEIVED', 'IN_PROGRESS', 'READY') AND deleted_at IS NULL) AS held
  FROM ${SETTLED} WHERE ${openDebt('o')}`
