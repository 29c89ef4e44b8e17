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
interface SalesRow {
  day: number
  isSplit: number
  method: string | null
  staff: string | null
  orders: number
  revenue: number
  tax: number
}

/** Lines of one product in one unit, or of custom items of one name. */
export interface GoodsRow {
  productId: string | null
  name: string
  unit: string | null
  qty: number
  revenue: number
}

/** The sums of a period, unrounded. A key of the sales comes again for each slice that has it. */
export async function readOverviewRows(db: Statements, range: DateRange, offsetMs: number) {
  const slices = await readSlices(db, range, async ({ from, to }) => {
    const sales = await db.getAll<SalesRow>(SALES_SQL, [offsetMs, from, to])
    return {
      sales,
      splitParts: sales.some(({ isSplit }) => isSplit)
        ? await db.getAll<Pick<SalesRow, 'method' | 'orders' | 'revenue'>>(SPLIT_PARTS_SQL, [from, to])
        : [],
      lines: await db.getAll<LineSums>(LINES_SQL, [from, to]),
      cashIn: (await db.getFirst<{ total: number }>(CASH_SQL, [from, to]))?.total ?? 0,
    }
  })
  const expenses = await db.getFirst<{ total: number }>(EXPENSES_SQL, [range.from, range.to])
  const kasbon = await db.getFirst<{ total: number; customers: number }>(KASBON_SQL)
  const categories = await db.getAll<{ name: string; productIds: string }>(CATEGORIES_SQL)
  const lines = slices.flatMap((slice) => slice.lines)
  return {
    sales: slices.flatMap((slice) => slice.sales),
    splitParts: slices.flatMap((slice) => slice.splitParts),
    lines,
    goods: joinGoods(lines),
    cashIn: sumOf(slices, 'cashIn'),
    expenses: expenses?.total ?? 0,
    kasbon: kasbon ?? { total: 0, customers: 0 },
    categories: categories.map(({ name, productIds }) => ({ name, productIds: unpack<string>(productIds) })),
  }
}

/** The lines of one slice. */
interface LineSums {
  cogs: number
  /** Before the order's discount. */
  value: number
  uncostedValue: number
  uncostedLines: number
  /** `PackedGoods` as JSON: thousands of rows leave the engine several times as fast in one text. */
  goods: string
}

type PackedGoods = [key: string, name: string, unit: string | null, qty: number, revenue: number]

function joinGoods(slices: readonly LineSums[]): GoodsRow[] {
  const goods = new Map<string, GoodsRow>()
  for (const slice of slices) {
    for (const [key, name, unit, qty, revenue] of unpack<PackedGoods>(slice.goods)) {
      const row = goods.get(key)
      if (row) {
        if (name > row.name) row.name = name
        if (unit !== null && (row.unit === null || unit > row.unit)) row.unit = unit
        row.qty += qty
        row.revenue += revenue
      } else {
        const productId = key.startsWith('custom:') ? null : (key.split('@')[0] ?? key)
        goods.set(key, { productId, name, unit, qty, revenue })
      }
    }
  }
  return [...goods.values()]
}

const unpack = <Item>(json: string): Item[] => JSON.parse(json)

const SALES_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, o.is_split AS isSplit, o.payment_method AS method,
    o.staff_name AS staff, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue,
    TOTAL(${keptOf('o.tax')}) AS tax
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2, 3, 4`

// A split sale counts once for each part, and a refund lowers its parts alike.
export const SPLIT_PARTS_SQL = `
  SELECT p.method, COUNT(*) AS orders, TOTAL(${keptOf('p.amount')}) AS revenue
  FROM orders o JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
  WHERE ${SOLD_IN_WINDOW} AND o.is_split = 1 GROUP BY p.method`

// Lines of refunded orders are read too: their goods are gone unless they came back into stock.
const LINES_SQL = `
  SELECT TOTAL(cogs) AS cogs, TOTAL(value) AS value, TOTAL(uncostedValue) AS uncostedValue,
    TOTAL(uncostedLines) AS uncostedLines, json_group_array(json_array(key, name, unit, qty, revenue)) AS goods
  FROM (
    SELECT ${PRODUCT_KEY} AS key,
      MAX(i.name_snapshot) AS name, MAX(i.unit_snapshot) AS unit,
      TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue, TOTAL(${LINE_COST}) AS cogs,
      TOTAL(${REMAINING_LINE_VALUE}) AS value,
      TOTAL(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL) AS uncostedValue,
      ${UNCOSTED_LINES} AS uncostedLines
    FROM ${PAID_LINES} GROUP BY key)`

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

const CATEGORIES_SQL = `
  SELECT c.name, json_group_array(p.id) AS productIds FROM categories c JOIN products p ON p.category_id = c.id
  WHERE c.deleted_at IS NULL GROUP BY c.id`
