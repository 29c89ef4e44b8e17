import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { mergeRows, roundSum, sumOf } from '../../frame/row-sums'
import { readSlicedRows, readSlices } from '../../frame/steady-reading'
import type { HourCell } from '../../maths/hours'
import type { DaySales } from '../../maths/trend'
import { readHeldParts, readSplitParts } from '../../overview/overview-store'
import { localDay, localHour, NET_TOTAL, PAID_IN_WINDOW, SOLD_IN_WINDOW } from '../../overview/sql-pieces'

/** How many orders were sold, and what is left of their totals after refunds. */
export interface Sales {
  orders: number
  revenue: number
}

export interface SalesTotals extends Sales {
  /** Also those of an order that was given away, which is no sale. */
  items: number
}

interface MethodSalesRow extends Sales {
  method: string | null
}

interface CashierSalesRow extends Sales {
  userId: string | null
  name: string | null
}

interface StaffNameSalesRow extends Sales {
  name: string
}

export async function loadSalesTotals(db: Statements, from: number, to: number): Promise<SalesTotals> {
  const rows = await readSlicedRows<SalesTotals>(db, { from, to }, TOTALS_SQL)
  return { ...sumSales(rows), items: roundQty(sumOf(rows, 'items')) }
}

/** Oldest first; a day without sales has no row. */
export async function loadDailySales(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<DaySales[]> {
  const rows = await readSlicedRows<DaySales>(db, { from, to }, DAILY_SQL, [offsetMs])
  return mergeRows(rows, ({ day }) => day, SUMS)
}

export async function loadHourCells(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<HourCell[]> {
  const rows = await readSlicedRows<HourCell>(db, { from, to }, HOURS_SQL, [offsetMs, offsetMs])
  return mergeRows(rows, ({ hour, dow }) => dow * 24 + hour, SUMS)
}

/** A split sale counts once for each of its parts, and so does one that a deposit or old gold helped to pay. */
export async function loadMethodSales(db: Statements, from: number, to: number): Promise<MethodSalesRow[]> {
  const slices = await readSlices(db, { from, to }, async (slice) => [
    ...(await db.getAll<MethodSalesRow>(METHODS_SQL, [slice.from, slice.to])),
    ...(await readSplitParts(db, slice)),
    ...(await readHeldParts(db, slice)),
  ])
  return mergeRows(slices.flat(), ({ method }) => method, SUMS)
    .filter(({ orders }) => orders > 0)
    .sort(byRevenue)
    .map((row) => ({ ...row, revenue: roundSum(row.revenue) }))
}

/** Who was removed since keeps the name. */
export async function loadCashierSales(db: Statements, from: number, to: number): Promise<CashierSalesRow[]> {
  const rows = await readSlicedRows<CashierSalesRow>(db, { from, to }, CASHIERS_SQL)
  return mergeRows(rows, ({ userId }) => userId, SUMS).sort(byRevenue)
}

/** With the owner, and with those who are switched off. */
export async function countSellers(db: Statements): Promise<number> {
  const row = await db.getFirst<{ count: number }>(
    'SELECT COUNT(*) AS count FROM users WHERE deleted_at IS NULL',
  )
  return row?.count ?? 0
}

export async function loadStaffNameSales(
  db: Statements,
  from: number,
  to: number,
): Promise<StaffNameSalesRow[]> {
  const rows = await readSlicedRows<StaffNameSalesRow>(db, { from, to }, STAFF_SQL)
  return mergeRows(rows, ({ name }) => name, SUMS).sort(
    (a, b) => byRevenue(a, b) || (a.name < b.name ? -1 : 1),
  )
}

export function sumSales(rows: readonly Sales[]): Sales {
  return { orders: sumOf(rows, 'orders'), revenue: sumOf(rows, 'revenue') }
}

const SUMS = ['orders', 'revenue'] as const
const byRevenue = (a: Sales, b: Sales) => b.revenue - a.revenue

const SALES = `COUNT(*) AS orders, TOTAL(${NET_TOTAL}) AS revenue`

const TOTALS_SQL = `
  SELECT COUNT(*) FILTER (WHERE ${NET_TOTAL} > 0) AS orders, TOTAL(MAX(${NET_TOTAL}, 0)) AS revenue,
    TOTAL((SELECT TOTAL(i.qty - i.refunded_qty) FROM order_items i WHERE i.order_id = o.id)) AS items
  FROM orders o WHERE ${PAID_IN_WINDOW}`

const DAILY_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, ${SALES} FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1 ORDER BY 1`

// The first of January 1970 was a Thursday.
const HOURS_SQL = `
  SELECT ${localHour('o.paid_at')} AS hour, (${localDay('o.paid_at')} + 4) % 7 AS dow, ${SALES}
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2`

const METHODS_SQL = `
  SELECT o.payment_method AS method, ${SALES} FROM orders o WHERE ${SOLD_IN_WINDOW} AND o.is_split = 0 GROUP BY 1`

// Here and below, the plus keeps the engine from reading all years for the sake of an index that is grouped.
const CASHIERS_SQL = `
  SELECT o.user_id AS userId, (SELECT name FROM users WHERE id = o.user_id) AS name, ${SALES}
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY +o.user_id`

const STAFF_SQL = `
  SELECT o.staff_name AS name, ${SALES}
  FROM orders o WHERE ${SOLD_IN_WINDOW} AND +o.staff_name IS NOT NULL GROUP BY +o.staff_name`
