import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { sumOf } from '../frame/row-sums'
import { readSlices } from '../frame/steady-reading'
import {
  keptOf,
  LINE_COST,
  localDay,
  NET_LINE_VALUE,
  NET_TOTAL,
  NOT_CANCELED,
  PAID_LINES,
  PRODUCT_KEY,
  REMAINING_LINE_VALUE,
  SOLD_IN_WINDOW,
  UNCOSTED_LINES,
} from './sql-pieces'

/** Sales of one day, method and staff name. */
export interface SalesRow {
  day: number
  /** Null for split sales, whose parts are read apart. */
  method: string | null
  staff: string | null
  orders: number
  revenue: number
  tax: number
}

/** Lines of one product in one unit, or of custom items of one name. */
export interface GoodsRow {
  key: string
  name: string
  unit: string | null
  categoryId: string | null
  qty: number
  revenue: number
  cogs: number
  /** Before the order's discount. */
  value: number
  uncostedValue: number
  uncostedLines: number
}

/** The sums of a period, unrounded. A row's key comes again for each slice that has it. */
export async function readOverviewRows(db: Statements, range: DateRange, offsetMs: number) {
  const slices = await readSlices(db, range, async ({ from, to }) => ({
    sales: await db.getAll<SalesRow>(SALES_SQL, [offsetMs, from, to]),
    splitParts: await db.getAll<{ method: string; orders: number; revenue: number }>(SPLIT_PARTS_SQL, [
      from,
      to,
    ]),
    goods: await db.getAll<GoodsRow>(GOODS_SQL, [from, to]),
    cashIn: (await db.getFirst<{ total: number }>(CASH_SQL, [from, to]))?.total ?? 0,
  }))
  const expenses = await db.getFirst<{ total: number }>(EXPENSES_SQL, [range.from, range.to])
  const kasbon = await db.getFirst<{ total: number; customers: number }>(KASBON_SQL)
  return {
    sales: slices.flatMap((slice) => slice.sales),
    splitParts: slices.flatMap((slice) => slice.splitParts),
    goods: slices.flatMap((slice) => slice.goods),
    cashIn: sumOf(slices, 'cashIn'),
    expenses: expenses?.total ?? 0,
    kasbon: kasbon ?? { total: 0, customers: 0 },
    categories: await db.getAll<{ id: string; name: string }>(CATEGORIES_SQL),
  }
}

const SALES_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, CASE o.is_split WHEN 0 THEN o.payment_method END AS method,
    o.staff_name AS staff, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue,
    TOTAL(${keptOf('o.tax')}) AS tax
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2, 3`

// A split sale counts once for each part, and a refund lowers its parts alike.
export const SPLIT_PARTS_SQL = `
  SELECT p.method, COUNT(*) AS orders, TOTAL(${keptOf('p.amount')}) AS revenue
  FROM orders o JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
  WHERE ${SOLD_IN_WINDOW} AND o.is_split = 1 GROUP BY p.method`

// Lines of refunded orders are read too: their goods are gone unless they came back into stock.
const GOODS_SQL = `
  SELECT ${PRODUCT_KEY} AS key,
    MAX(i.name_snapshot) AS name, MAX(i.unit_snapshot) AS unit,
    (SELECT category_id FROM products WHERE id = i.product_id) AS categoryId,
    TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue, TOTAL(${LINE_COST}) AS cogs,
    TOTAL(${REMAINING_LINE_VALUE}) AS value,
    TOTAL(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL) AS uncostedValue,
    ${UNCOSTED_LINES} AS uncostedLines
  FROM ${PAID_LINES} GROUP BY key`

const CASH_SQL = `
  SELECT COALESCE(SUM(CASE p.type WHEN 'REFUND' THEN -p.amount ELSE p.amount END), 0) AS total
  FROM payments p LEFT JOIN orders o ON o.id = p.order_id
  WHERE p.method = 'CASH' AND p.created_at >= ? AND p.created_at < ? AND ${NOT_CANCELED}`

export const EXPENSES_SQL = `
  SELECT COALESCE(SUM(amount), 0) AS total FROM expenses
  WHERE deleted_at IS NULL AND spent_at >= ? AND spent_at < ?`

// The plus keeps the engine from reading all paid orders by their status instead of the few open debts.
const KASBON_SQL = `
  SELECT COALESCE(SUM(balance_due), 0) AS total, COUNT(DISTINCT customer_id) AS customers FROM orders
  WHERE +orders.status = 'PAID' AND orders.balance_due > 0 AND orders.deleted_at IS NULL`

const CATEGORIES_SQL = 'SELECT id, name FROM categories WHERE deleted_at IS NULL'
