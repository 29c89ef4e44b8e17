/*
 * Reads sales of products with a duration, per product and per staff name, from the local
 * database. Both loaders read the period in slices, so one product or name can come back several
 * times and has to be merged before it is filtered or ranked. Staff figures come from two queries
 * whose rows have the same shape, each with 0 in the columns it does not fill, so that a single
 * merge can join them.
 */
import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { byName } from '../../../core/format/name-order'
import { groupRows, mergeRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import { readSlicedRows, readSlices } from '../../../reports/frame/steady-reading'
import { SOLD_NAMES, type SoldNames, soldName } from '../../../reports/overview/sold-line-store'
import {
  NET_LINE_VALUE,
  NET_TOTAL,
  PAID_IN_WINDOW,
  SOLD_IN_WINDOW,
} from '../../../reports/overview/sql-pieces'

/** What was sold of the products that have a duration, and by whom. All figures are after refunds. */

interface ServiceSalesRow {
  /** The product: its variants are one row. */
  key: string
  name: string
  qty: number
  revenue: number
  /**
   * Duration times the quantity kept: 30 minutes with 5 sold and 2 refunded give 90.
   */
  minutes: number
}

export interface StaffPerformanceRow {
  /** As written on the sale; empty for nobody. */
  name: string
  orders: number
  revenue: number
  services: number
}

export const SERVICE_FIGURES = ['qty', 'revenue', 'minutes'] as const
export type ServiceFigure = (typeof SERVICE_FIGURES)[number]

export async function loadServiceSales(db: Statements, from: number, to: number): Promise<ServiceSalesRow[]> {
  const rows = await readSlicedRows<Omit<ServiceSalesRow, 'name'> & SoldNames>(db, { from, to }, SERVICES_SQL)
  // Filtering comes after merging, so it judges the quantity of the whole period and not that of a
  // slice.
  return groupRows(rows, ({ key }) => key)
    .map(([key, parts]) => ({
      key,
      name: soldName(parts),
      ...serviceTotals(parts),
    }))
    .filter(({ qty }) => qty > 0)
}

export function serviceTotals(rows: readonly Record<ServiceFigure, number>[]): Record<ServiceFigure, number> {
  return {
    qty: roundQty(sumOf(rows, 'qty')),
    revenue: roundSum(sumOf(rows, 'revenue')),
    minutes: roundSum(sumOf(rows, 'minutes')),
  }
}

export function rankServices(rows: readonly ServiceSalesRow[], figure: ServiceFigure): ServiceSalesRow[] {
  // Equal figures are settled by quantity and then by name, which keeps the order steady between
  // figures.
  return rows.toSorted((a, b) => b[figure] - a[figure] || b.qty - a.qty || byName(a, b))
}

/** The highest sales first. */
export async function loadStaffPerformance(
  db: Statements,
  from: number,
  to: number,
): Promise<StaffPerformanceRow[]> {
  // Orders and services are counted apart because joining the lines to the orders would count an
  // order once per line.
  const slices = await readSlices(db, { from, to }, async (slice) => [
    ...(await db.getAll<StaffPerformanceRow>(STAFF_ORDERS_SQL, [slice.from, slice.to])),
    ...(await db.getAll<StaffPerformanceRow>(STAFF_SERVICES_SQL, [slice.from, slice.to])),
  ])
  return mergeStaff(slices.flat())
}

/**
 * Ani's rows with 3 orders and with 4 services become one row holding both. On equal revenue and
 * services, sales without a name come after named ones.
 */
function mergeStaff(rows: readonly StaffPerformanceRow[]): StaffPerformanceRow[] {
  return mergeRows(rows, ({ name }) => name, ['orders', 'revenue', 'services'])
    .map((row) => ({ ...row, services: roundQty(row.services) }))
    .filter(({ orders, services }) => orders > 0 || services > 0)
    .sort(
      (a, b) =>
        b.revenue - a.revenue || b.services - a.services || Number(!a.name) - Number(!b.name) || byName(a, b),
    )
}

/**
 * In SQLite, CROSS JOIN fixes the nesting: orders first, then their lines, then the products. The
 * text already ends inside a WHERE, so users may add just AND or GROUP BY.
 */
const SERVICE_LINES = `
  orders o CROSS JOIN order_items i ON i.order_id = o.id CROSS JOIN products p ON p.id = i.product_id
  WHERE ${PAID_IN_WINDOW} AND p.duration_min IS NOT NULL`

const KEPT_QTY = '(i.qty - i.refunded_qty)'
/**
 * NULL and blank names both become '', so they form one group.
 */
const STAFF = "COALESCE(TRIM(o.staff_name), '')"

const SERVICES_SQL = `
  SELECT p.id AS key, ${SOLD_NAMES}, TOTAL(${KEPT_QTY}) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue,
    TOTAL(p.duration_min * ${KEPT_QTY}) AS minutes
  FROM ${SERVICE_LINES} GROUP BY p.id`

const STAFF_ORDERS_SQL = `
  SELECT ${STAFF} AS name, COUNT(*) AS orders, TOTAL(${NET_TOTAL}) AS revenue, 0 AS services
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1`

const STAFF_SERVICES_SQL = `
  SELECT ${STAFF} AS name, 0 AS orders, 0 AS revenue, TOTAL(${KEPT_QTY}) AS services
  FROM ${SERVICE_LINES} GROUP BY 1`
