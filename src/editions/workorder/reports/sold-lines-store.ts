import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import type { DateRange } from '../../../core/format/dates'
import { byName } from '../../../core/format/name-order'
import { greatest, groupRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { SOLD_NAMES, type SoldNames, soldName } from '../../../reports/overview/sold-line-store'
import {
  NET_LINE_VALUE,
  PAID_IN_WINDOW,
  TAX_INSIDE,
  UNCOSTED_LINES,
} from '../../../reports/overview/sql-pieces'

/** A service or a part as it was sold in a period, after discounts and refunds. */
export interface SoldItem {
  key: string
  name: string
  unit: string
  qty: number
  revenue: number
  /** What is in its revenue. */
  tax: number
  cost: number
  /** How many of its lines had no cost price. */
  uncosted: number
  orders: number
  /** Today's. */
  stock: number
}

/** Of the lines `i` with their product `p`: by how the product is kept today, not when it was sold. */
export const IS_PART = 'p.track_stock IS 1'

/** What was paid at the pick-up of work orders. */
export const loadServiceRows = (db: Statements, range: DateRange) => loadSold(db, range, SERVICES_SQL)

/** Labour and parts count wherever they were sold, also straight at the cashier. */
export const loadJasaRows = (db: Statements, range: DateRange) => loadSold(db, range, JASA_SQL)

export const loadPartRows = (db: Statements, range: DateRange) => loadSold(db, range, PARTS_SQL)

/** The highest revenue first; what was all refunded has no row. */
async function loadSold(db: Statements, range: DateRange, sql: string): Promise<SoldItem[]> {
  const rows = await readSlicedRows<SoldRow>(db, range, sql)
  return groupRows(rows, ({ key }) => key)
    .map(([key, slices]) => ({
      key,
      name: soldName(slices),
      unit: greatest(slices.flatMap(({ unit }) => unit ?? [])) ?? 'pcs',
      qty: roundQty(sumOf(slices, 'qty')),
      revenue: roundSum(sumOf(slices, 'revenue')),
      tax: roundSum(sumOf(slices, 'tax')),
      cost: roundSum(sumOf(slices, 'cost')),
      uncosted: sumOf(slices, 'uncosted'),
      orders: sumOf(slices, 'orders'),
      stock: slices.at(-1)?.stock ?? 0,
    }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.revenue - a.revenue || b.qty - a.qty || byName(a, b))
}

type SoldRow = Omit<SoldItem, 'name' | 'unit'> & SoldNames & { unit: string | null }

const soldSql = (key: string, unit: string, where: string) => `
  SELECT ${key} AS key, ${SOLD_NAMES}, MAX(${unit}) AS unit, TOTAL(i.qty - i.refunded_qty) AS qty,
    TOTAL(${NET_LINE_VALUE}) AS revenue, TOTAL(${TAX_INSIDE}) AS tax,
    ${UNCOSTED_LINES} AS uncosted, TOTAL(i.cost_snapshot * (i.qty - i.refunded_qty)) AS cost,
    COUNT(DISTINCT o.id) AS orders, MAX(COALESCE(v.stock, p.stock, 0)) AS stock
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
    LEFT JOIN products p ON p.id = i.product_id LEFT JOIN product_variants v ON v.id = i.variant_id
  WHERE ${where} AND ${PAID_IN_WINDOW} GROUP BY key`

const BY_PRODUCT = "COALESCE(i.product_id, 'custom:' || i.name_snapshot)"
const BY_VARIANT = "i.product_id || ':' || COALESCE(i.variant_id, '')"
const SETTLES_WORK = 'EXISTS (SELECT 1 FROM work_orders w WHERE w.order_id = o.id AND w.deleted_at IS NULL)'

const SERVICES_SQL = soldSql(BY_PRODUCT, 'i.unit_snapshot', SETTLES_WORK)
const JASA_SQL = soldSql(BY_PRODUCT, 'i.unit_snapshot', `NOT ${IS_PART}`)
const PARTS_SQL = soldSql(BY_VARIANT, 'COALESCE(i.unit_snapshot, p.unit)', IS_PART)
