import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { sumOf } from '../frame/row-sums'
import { eachSlice } from '../frame/steady-reading'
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
  const goods = new Map<string, GoodsRow>()
  const slices = []
  for await (const { lines, ...sums } of eachSlice(db, range, (slice) => readSlice(db, slice, offsetMs))) {
    const { keys, names, units, quantities, revenues, ...lineSums } = lines
    addGoods(goods, { keys, names, units, quantities, revenues })
    slices.push({ ...sums, lineSums })
  }
  const expenses = await db.getFirst<{ total: number }>(EXPENSES_SQL, [range.from, range.to])
  const kasbon = await db.getFirst<{ total: number; customers: number }>(KASBON_SQL)
  const categories = await db.getAll<{ name: string; productIds: string }>(CATEGORIES_SQL)
  return {
    sales: slices.flatMap((slice) => slice.sales),
    splitParts: slices.flatMap((slice) => slice.splitParts),
    lines: slices.map((slice) => slice.lineSums),
    goods: [...goods.values()],
    cashIn: sumOf(slices, 'cashIn'),
    expenses: expenses?.total ?? 0,
    kasbon: kasbon ?? { total: 0, customers: 0 },
    categories: categories.map(({ name, productIds }) => ({ name, productIds: unpack<string>(productIds) })),
  }
}

async function readSlice(db: Statements, { from, to }: DateRange, offsetMs: number) {
  const sales = await db.getAll<SalesRow>(SALES_SQL, [offsetMs, from, to])
  const splitParts = sales.some(({ isSplit }) => isSplit)
    ? await db.getAll<Pick<SalesRow, 'method' | 'orders' | 'revenue'>>(SPLIT_PARTS_SQL, [from, to])
    : []
  const lines = await db.getFirst<LineSums & LineColumns>(LINES_SQL, [from, to])
  const cash = await db.getFirst<{ total: number }>(CASH_SQL, [from, to])
  if (!lines || !cash) throw new Error('A sum gave no row')
  return { sales, splitParts, lines, cashIn: cash.total }
}

interface LineSums {
  cogs: number
  /** Before the order's discount. */
  value: number
  uncostedValue: number
  uncostedLines: number
}

/** JSON arrays with one entry for each line. */
type LineColumns = Record<'keys' | 'names' | 'units' | 'quantities' | 'revenues', string>

// The engine groups by sorting, which takes three times as long as reading the lines; a map does not sort.
function addGoods(goods: Map<string, GoodsRow>, columns: LineColumns): void {
  const names = unpack<string>(columns.names)
  const units = unpack<string | null>(columns.units)
  const quantities = unpack<number>(columns.quantities)
  const revenues = unpack<number | null>(columns.revenues)
  unpack<string>(columns.keys).forEach((key, line) => {
    let row = goods.get(key)
    if (!row) {
      const productId = key.startsWith('custom:') ? null : (key.split('@')[0] ?? key)
      row = { productId, name: '', unit: null, qty: 0, revenue: 0 }
      goods.set(key, row)
    }
    const name = names[line] ?? ''
    const unit = units[line] ?? null
    if (name > row.name) row.name = name
    if (unit !== null && (row.unit === null || unit > row.unit)) row.unit = unit
    row.qty += quantities[line] ?? 0
    row.revenue += revenues[line] ?? 0
  })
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
  SELECT TOTAL(${LINE_COST}) AS cogs, TOTAL(${REMAINING_LINE_VALUE}) AS value, ${UNCOSTED_LINES} AS uncostedLines,
    TOTAL(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL) AS uncostedValue,
    json_group_array(${PRODUCT_KEY}) AS keys, json_group_array(i.name_snapshot) AS names,
    json_group_array(i.unit_snapshot) AS units, json_group_array(i.qty - i.refunded_qty) AS quantities,
    json_group_array(${NET_LINE_VALUE}) AS revenues
  FROM ${PAID_LINES}`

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
