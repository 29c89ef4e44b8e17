import { roundQty } from '../../catalog/products/quantities'
import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import type { SqlValue } from '../../platform/sqlite/statement'
import {
  JOIN_RESTOCKED,
  LINE_COST,
  localDay,
  NET_LINE_VALUE,
  NET_TOTAL,
  NOT_CANCELED,
  PAID_IN_WINDOW,
  REMAINING_LINE_VALUE,
  SOLD_IN_WINDOW,
} from './sql-pieces'

/** Everything that the overview of a period shows. Money in rupiah, after refunds. */
export interface OverviewReport {
  range: DateRange
  orders: number
  revenue: number
  tax: number
  /** The cost of the goods sold, as far as it is known. */
  cogs: number
  expenses: number
  itemsSold: number
  /** The part of the sales whose cost is known, from 0 to 1. */
  costCoverage: number
  uncostedLines: number
  /** Cash taken less cash refunded. */
  cashIn: number
  /** By the number of the local day since 1970. */
  trend: { day: number; orders: number; revenue: number }[]
  methods: { method: string; orders: number; revenue: number }[]
  /** The ten best sellers. */
  products: { name: string; unit: string; qty: number; revenue: number }[]
  /** What has no live category is summed under null. */
  categories: { name: string | null; revenue: number }[]
  staff: { name: string; orders: number; revenue: number }[]
  /** Open debts, however old. */
  kasbon: { total: number; customers: number }
}

/** How far the local clock is ahead of UTC, in milliseconds. */
export function localOffsetMs(date = new Date()): number {
  // Adding 0 turns the negative zero of UTC itself into a plain one.
  return -date.getTimezoneOffset() * 60_000 + 0
}

export async function loadReport(
  db: Statements,
  from: number,
  to: number,
  offsetMs = localOffsetMs(),
): Promise<OverviewReport> {
  const window = [from, to]
  const first = async <Row>(sql: string, empty: Row, params: SqlValue[] = window): Promise<Row> =>
    (await db.getFirst<Row>(sql, params)) ?? empty

  const totals = await first(TOTALS_SQL, { orders: 0, revenue: 0, tax: 0 })
  const lines = await first(LINES_SQL, { cogs: 0, items: 0, value: 0, uncosted: 0, uncostedLines: 0 })
  const expenses = await first(EXPENSES_SQL, { total: 0 })
  const cash = await first(CASH_SQL, { total: 0 })
  const trend = await db.getAll<OverviewReport['trend'][number]>(TREND_SQL, [offsetMs, from, to])
  const methods = await db.getAll<OverviewReport['methods'][number]>(METHODS_SQL, [...window, ...window])
  const products = await db.getAll<OverviewReport['products'][number]>(PRODUCTS_SQL, window)
  const categories = await db.getAll<OverviewReport['categories'][number]>(CATEGORIES_SQL, window)
  const staff = await db.getAll<OverviewReport['staff'][number]>(STAFF_SQL, window)
  const kasbon = await first(KASBON_SQL, { total: 0, customers: 0 }, [])

  return {
    range: { from, to },
    orders: totals.orders,
    revenue: totals.revenue,
    tax: Math.round(totals.tax),
    cogs: Math.round(lines.cogs),
    expenses: expenses.total,
    itemsSold: roundQty(lines.items),
    costCoverage: lines.value > 0 ? 1 - lines.uncosted / lines.value : 1,
    uncostedLines: lines.uncostedLines,
    cashIn: cash.total,
    trend,
    methods: methods.map(wholeRevenue),
    products: products.map((product) => wholeRevenue({ ...product, qty: roundQty(product.qty) })),
    categories: categories.map(wholeRevenue),
    staff: staff.map(wholeRevenue),
    kasbon,
  }
}

const wholeRevenue = <Row extends { revenue: number }>(row: Row): Row => ({
  ...row,
  revenue: Math.round(row.revenue),
})

const TOTALS_SQL = `
  SELECT COUNT(*) AS orders, COALESCE(SUM(${NET_TOTAL}), 0) AS revenue,
    COALESCE(SUM(CASE WHEN o.grand_total > 0 THEN o.tax * 1.0 * ${NET_TOTAL} / o.grand_total ELSE 0 END), 0) AS tax
  FROM orders o WHERE ${SOLD_IN_WINDOW}`

// Lines of refunded orders are read too: their goods are gone unless they came back into stock.
const LINES_SQL = `
  SELECT COALESCE(SUM(${LINE_COST}), 0) AS cogs,
    COALESCE(SUM(i.qty - i.refunded_qty), 0) AS items,
    COALESCE(SUM(${REMAINING_LINE_VALUE}), 0) AS value,
    COALESCE(SUM(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL), 0) AS uncosted,
    COUNT(*) FILTER (WHERE i.cost_snapshot IS NULL AND i.qty - i.refunded_qty > 0) AS uncostedLines
  FROM orders o JOIN order_items i ON i.order_id = o.id ${JOIN_RESTOCKED}
  WHERE ${PAID_IN_WINDOW}`

const EXPENSES_SQL = `
  SELECT COALESCE(SUM(amount), 0) AS total FROM expenses
  WHERE deleted_at IS NULL AND spent_at >= ? AND spent_at < ?`

const CASH_SQL = `
  SELECT COALESCE(SUM(CASE p.type WHEN 'REFUND' THEN -p.amount ELSE p.amount END), 0) AS total
  FROM payments p LEFT JOIN orders o ON o.id = p.order_id
  WHERE p.method = 'CASH' AND p.created_at >= ? AND p.created_at < ? AND ${NOT_CANCELED}`

const TREND_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY day ORDER BY day`

// A split sale counts once for each part, and a refund lowers its parts alike.
const METHODS_SQL = `
  SELECT method, COUNT(*) AS orders, SUM(revenue) AS revenue FROM (
    SELECT o.payment_method AS method, ${NET_TOTAL} AS revenue
    FROM orders o WHERE ${SOLD_IN_WINDOW} AND o.is_split = 0
    UNION ALL
    SELECT p.method, p.amount * 1.0 * ${NET_TOTAL} / o.grand_total
    FROM orders o JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
    WHERE ${SOLD_IN_WINDOW} AND o.is_split = 1 AND o.grand_total > 0
  ) GROUP BY method ORDER BY revenue DESC`

const PRODUCTS_SQL = `
  SELECT MAX(i.name_snapshot) AS name, COALESCE(MAX(i.unit_snapshot), 'pcs') AS unit,
    SUM(i.qty - i.refunded_qty) AS qty, SUM(${NET_LINE_VALUE}) AS revenue
  FROM orders o JOIN order_items i ON i.order_id = o.id WHERE ${PAID_IN_WINDOW}
  GROUP BY CASE WHEN i.product_id IS NULL THEN 'custom:' || i.name_snapshot
    WHEN i.unit_id IS NULL THEN i.product_id ELSE i.product_id || '@' || i.unit_id END
  HAVING SUM(i.qty - i.refunded_qty) > 0 ORDER BY qty DESC, revenue DESC LIMIT 10`

const CATEGORIES_SQL = `
  SELECT c.name, SUM(${NET_LINE_VALUE}) AS revenue
  FROM orders o JOIN order_items i ON i.order_id = o.id
  LEFT JOIN products p ON p.id = i.product_id
  LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL
  WHERE ${PAID_IN_WINDOW}
  GROUP BY c.id HAVING SUM(i.qty - i.refunded_qty) > 0 ORDER BY revenue DESC`

const STAFF_SQL = `
  SELECT o.staff_name AS name, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue
  FROM orders o WHERE ${SOLD_IN_WINDOW} AND o.staff_name IS NOT NULL
  GROUP BY o.staff_name ORDER BY revenue DESC, name`

// The plus keeps the engine from reading all paid orders by their status instead of the few open debts.
const KASBON_SQL = `
  SELECT COALESCE(SUM(balance_due), 0) AS total, COUNT(DISTINCT customer_id) AS customers FROM orders
  WHERE +orders.status = 'PAID' AND orders.balance_due > 0 AND orders.deleted_at IS NULL`
