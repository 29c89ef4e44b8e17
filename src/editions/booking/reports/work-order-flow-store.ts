/*
 * Reads the figures on work orders and sorts the open ones into lists. loadWorkOrderFlow runs the
 * queries of the period, which includes its start and excludes its end, and adds the open orders,
 * which ignore the period. workOrderLists works on those rows and a given time without the
 * database. Deleted orders stay out of each query.
 */
import type { Statements } from '../../../core/database/database'
import { startOfMinute } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { localDay } from '../../../reports/overview/sql-pieces'

export interface OpenWorkOrderRow {
  id: string
  number: string
  customer: string | null
  status: 'RECEIVED' | 'IN_PROGRESS' | 'READY'
  promisedAt: number | null
  readyAt: number | null
  createdAt: number
  /** What is left of its deposit. */
  held: number
  method: DepositMethod | null
  total: number
}

type DayCount = { day: number; n: number }

export interface WorkOrderFlow {
  /** Received on each day, whatever became of them. */
  inflow: DayCount[]
  /** Picked up on each day. */
  outflow: DayCount[]
  /** Averages from the reception on; null where there is nothing to average. */
  turnaroundMs: number | null
  toReadyMs: number | null
  canceled: number
  open: OpenWorkOrderRow[]
}

export async function loadWorkOrderFlow(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<WorkOrderFlow> {
  // Each statement passed in must have two placeholders, start and end. AVG over no rows gives
  // null, which is passed on as it is.
  const figure = async (sql: string) =>
    (await db.getFirst<{ figure: number | null }>(sql, [from, to]))?.figure ?? null
  return {
    inflow: await db.getAll(WO_IN_SQL, [offsetMs, from, to]),
    outflow: await db.getAll(WO_OUT_SQL, [offsetMs, from, to]),
    turnaroundMs: await figure(`${averageUntil('picked_up_at')} AND status = 'PICKED_UP'`),
    toReadyMs: await figure(averageUntil('ready_at')),
    canceled:
      (await figure(`SELECT COUNT(*) AS figure ${within('created_at')} AND status = 'CANCELED'`)) ?? 0,
    open: await loadOpenWorkOrders(db),
  }
}

/** Whatever their dates. */
export function loadOpenWorkOrders(db: Statements): Promise<OpenWorkOrderRow[]> {
  return db.getAll(WO_OPEN_SQL)
}

/** Those that wait for their customer, and those whose customer waits; the longest first. */
export function workOrderLists(open: readonly OpenWorkOrderRow[], now: number) {
  // An order without a ready time is counted from its creation, and a clock that was set back
  // gives zero, not a negative span.
  const unclaimed = open
    .filter(({ status }) => status === 'READY')
    .map((row) => ({ ...row, spanMs: Math.max(0, now - (row.readyAt ?? row.createdAt)) }))
  // An order is late only once the promised minute is over: promised for 10:00, it is not listed
  // at 10:00:40, but at 10:01:00 it is, with 60,000 ms. Taking the status out and putting it back
  // after the test keeps its narrowed type, without READY.
  const overdue = open.flatMap(({ status, ...row }) =>
    status !== 'READY' && row.promisedAt !== null && row.promisedAt < startOfMinute(now)
      ? { ...row, status, spanMs: now - row.promisedAt }
      : [],
  )
  return { unclaimed: unclaimed.sort(longestFirst), overdue: overdue.sort(longestFirst) }
}

type Spanned = { spanMs: number; number: string }

const longestFirst = (a: Spanned, b: Spanned) =>
  b.spanMs - a.spanMs || byName({ name: a.number }, { name: b.number })

/**
 * The column name goes into the SQL text itself, so callers pass fixed names. This must stand
 * above the SQL constants, which call it while the module loads.
 */
const within = (time: string) => `FROM work_orders WHERE deleted_at IS NULL AND ${time} >= ? AND ${time} < ?`

/** A clock that was set back makes no negative span. */
const averageUntil = (time: string) =>
  `SELECT AVG(${time} - created_at) AS figure ${within(time)} AND ${time} >= created_at`

/**
 * Grouping by position avoids repeating the day expression, whose offset is the first parameter.
 * Days without orders give no row.
 */
const WO_IN_SQL = `SELECT ${localDay('created_at')} AS day, COUNT(*) AS n ${within('created_at')} GROUP BY 1`

const WO_OUT_SQL = `
  SELECT ${localDay('picked_up_at')} AS day, COUNT(*) AS n ${within('picked_up_at')} AND status = 'PICKED_UP' GROUP BY 1`

/**
 * TOTAL gives 0 for an order without items, where SUM would give null. Each item is rounded before
 * the sum: two items of 1.5 make 4, not 3.
 */
const WO_OPEN_SQL = `
  SELECT w.id, w.number, c.name AS customer, w.status, w.promised_at AS promisedAt, w.ready_at AS readyAt,
    w.created_at AS createdAt, w.deposit - w.deposit_refunded AS held, w.deposit_method AS method,
    (SELECT TOTAL(ROUND(i.price * i.qty)) FROM work_order_items i WHERE i.work_order_id = w.id) AS total
  FROM work_orders w LEFT JOIN customers c ON c.id = w.customer_id
  WHERE w.status IN ('RECEIVED', 'IN_PROGRESS', 'READY') AND w.deleted_at IS NULL`
