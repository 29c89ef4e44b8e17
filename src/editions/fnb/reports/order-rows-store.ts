import type { Statements } from '../../../core/database/database'
import { HOUR } from '../../../core/format/day'
import { mergeRows } from '../../../reports/frame/row-sums'
import { eachSliceRows, readSlicedRows } from '../../../reports/frame/steady-reading'
import { localDay, localHour, NET_TOTAL, SOLD_IN_WINDOW } from '../../../reports/overview/sql-pieces'
import { byteOrder, mergeNamed } from './slice-rows'

/** So many sold orders, and what is left of their totals after refunds. */
interface Sold {
  n: number
  revenue: number
}

export interface OrderTypeDayRow extends Sold {
  /** As stored, or "NONE". */
  type: string
  day: number
}

export interface TableBillRow extends Sold {
  label: string
  /** From the first kitchen ticket to the payment, in milliseconds, of the bills where that is known. */
  seatedTime: number
  seatedBills: number
}

interface QueueDayRow extends Sold {
  day: number
  /** The highest number. */
  peak: number
}

interface QueueHourRow extends Sold {
  hour: number
}

export async function loadOrderTypeRows(db: Statements, from: number, to: number, offsetMs: number) {
  const rows = await readSlicedRows<OrderTypeDayRow>(db, { from, to }, ORDER_TYPE_SQL, [offsetMs])
  return mergeRows(rows, ({ type, day }) => `${day}:${type}`, SUMS)
}

/** By the whole label: joined tables are a row of their own. The best first. */
export async function loadTableRows(db: Statements, from: number, to: number): Promise<TableBillRow[]> {
  const slices = eachSliceRows<TableBillRow & { key: string }>(db, { from, to }, TABLE_SQL)
  const rows = await mergeNamed(slices, ({ key }) => key, 'label', [...SUMS, 'seatedTime', 'seatedBills'])
  return rows.sort((a, b) => b.revenue - a.revenue || byteOrder(a.label, b.label))
}

export async function loadQueueDays(db: Statements, from: number, to: number, offsetMs: number) {
  const rows = await readSlicedRows<QueueDayRow>(db, { from, to }, QUEUE_DAY_SQL, [offsetMs])
  const highestFirst = rows.sort((a, b) => a.day - b.day || b.peak - a.peak)
  return mergeRows(highestFirst, ({ day }) => day, SUMS)
}

export async function loadQueueHours(db: Statements, from: number, to: number, offsetMs: number) {
  const rows = await readSlicedRows<QueueHourRow>(db, { from, to }, QUEUE_HOUR_SQL, [offsetMs])
  return mergeRows(rows, ({ hour }) => hour, SUMS)
}

const SUMS = ['n', 'revenue'] as const
const SOLD = `COUNT(*) AS n, TOTAL(${NET_TOTAL}) AS revenue`

/** A bill that was open for longer was forgotten, not sat at. */
const LONGEST_STAY = 12 * HOUR

const ORDER_TYPE_SQL = `
  SELECT COALESCE(o.order_type, 'NONE') AS type, ${localDay('o.paid_at')} AS day, ${SOLD}
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 2, 1 ORDER BY 2`

// Materialised, so that each bill's first ticket is looked up once.
const TABLE_SQL = `
  WITH bills AS MATERIALIZED (
    SELECT TRIM(o.table_label) AS label, ${NET_TOTAL} AS revenue,
      o.paid_at - (SELECT MIN(k.sent_at) FROM kitchen_tickets k WHERE k.order_id = o.id) AS stay
    FROM orders o WHERE ${SOLD_IN_WINDOW} AND TRIM(o.table_label) <> '')
  SELECT LOWER(label) AS key, MAX(label) AS label, COUNT(*) AS n, TOTAL(revenue) AS revenue,
    TOTAL(stay) FILTER (WHERE stay BETWEEN 1 AND ${LONGEST_STAY}) AS seatedTime,
    COUNT(*) FILTER (WHERE stay BETWEEN 1 AND ${LONGEST_STAY}) AS seatedBills
  FROM bills GROUP BY 1`

const QUEUED = `orders o WHERE ${SOLD_IN_WINDOW} AND +o.queue_no IS NOT NULL`

const QUEUE_DAY_SQL = `SELECT ${localDay('o.paid_at')} AS day, MAX(o.queue_no) AS peak, ${SOLD} FROM ${QUEUED} GROUP BY 1`

const QUEUE_HOUR_SQL = `SELECT ${localHour('o.paid_at')} AS hour, ${SOLD} FROM ${QUEUED} GROUP BY 1`
