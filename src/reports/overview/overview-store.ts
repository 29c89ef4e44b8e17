import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { openDebt } from '../../customers/kasbon/kasbon-store'
import { sumOf } from '../frame/row-sums'
import { eachSlice } from '../frame/steady-reading'
import {
  addGoods,
  type GoodsRow,
  LINE_COLUMNS,
  type LineColumns,
  readProductCategories,
} from './sold-line-store'
import {
  HELD_PAYMENTS,
  keptOf,
  LINE_COST,
  localDay,
  NET_TOTAL,
  NOT_CANCELED,
  PAID_LINES,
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

type MethodRow = Pick<SalesRow, 'method' | 'orders' | 'revenue'>

/** The sums of a period, unrounded. A key of the sales comes again for each slice that has it. */
export async function readOverviewRows(db: Statements, range: DateRange, offsetMs: number) {
  const goods = new Map<string, GoodsRow>()
  const slices = []
  for await (const { lines, ...sums } of eachSlice(db, range, (slice) => readSlice(db, slice, offsetMs))) {
    const { keys, names, units, quantities, revenues, ...lineSums } = lines
    addGoods(goods, { keys, names, units, quantities, revenues })
    slices.push({ ...sums, lineSums })
  }
  const kasbon = await db.getFirst<{ total: number; customers: number }>(KASBON_SQL)
  return {
    sales: slices.flatMap((slice) => slice.sales),
    splitParts: slices.flatMap((slice) => slice.splitParts),
    heldParts: slices.flatMap((slice) => slice.heldParts),
    lines: slices.map((slice) => slice.lineSums),
    goods: [...goods.values()],
    cashIn: sumOf(slices, 'cashIn'),
    expenses: await sumExpenses(db, range),
    kasbon: kasbon ?? { total: 0, customers: 0 },
    categoryOf: await readProductCategories(db),
  }
}

/** A split sale counts once for each part, and a refund lowers its parts alike. */
export function readSplitParts(db: Statements, { from, to }: DateRange): Promise<MethodRow[]> {
  return db.getAll<MethodRow>(
    `SELECT p.method, COUNT(*) AS orders, TOTAL(${keptOf('p.amount')}) AS revenue
     FROM orders o JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
     WHERE ${SOLD_IN_WINDOW} AND o.is_split = 1 GROUP BY p.method`,
    [from, to],
  )
}

/**
 * A sale that is not split stands whole under its method. These rows move what a deposit or old gold paid of it
 * to the method of that, and leave its own no count where nothing else was paid.
 */
export function readHeldParts(db: Statements, { from, to }: DateRange): Promise<MethodRow[]> {
  return db.getAll<MethodRow>(
    `WITH held AS MATERIALIZED (
       SELECT o.payment_method AS method, p.method AS heldMethod, p.amount >= o.grand_total AS isWhole,
         ${keptOf('p.amount')} AS revenue
       FROM ${HELD_PAYMENTS} WHERE ${SOLD_IN_WINDOW} AND o.is_split = 0 AND p.method <> o.payment_method)
     SELECT method, -SUM(isWhole) AS orders, -TOTAL(revenue) AS revenue FROM held GROUP BY method
     UNION ALL SELECT heldMethod, COUNT(*), TOTAL(revenue) FROM held GROUP BY heldMethod`,
    [from, to],
  )
}

export async function sumExpenses(db: Statements, { from, to }: DateRange): Promise<number> {
  const row = await db.getFirst<{ total: number }>(
    `SELECT COALESCE(SUM(amount), 0) AS total FROM expenses
     WHERE deleted_at IS NULL AND spent_at >= ? AND spent_at < ?`,
    [from, to],
  )
  return row?.total ?? 0
}

async function readSlice(db: Statements, { from, to }: DateRange, offsetMs: number) {
  const sales = await db.getAll<SalesRow>(SALES_SQL, [offsetMs, from, to])
  const splitParts = sales.some(({ isSplit }) => isSplit) ? await readSplitParts(db, { from, to }) : []
  const heldParts = await readHeldParts(db, { from, to })
  const lines = await db.getFirst<LineSums & LineColumns>(LINES_SQL, [from, to])
  const cash = await db.getFirst<{ total: number }>(CASH_SQL, [from, to])
  if (!lines || !cash) throw new Error('A sum gave no row')
  return { sales, splitParts, heldParts, lines, cashIn: cash.total }
}

interface LineSums {
  cogs: number
  /** Before the order's discount. */
  value: number
  uncostedValue: number
  uncostedLines: number
}

const SALES_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, o.is_split AS isSplit, o.payment_method AS method,
    o.staff_name AS staff, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue,
    TOTAL(${keptOf('o.tax')}) AS tax
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2, 3, 4`

// Lines of refunded orders are read too: their goods are gone unless they came back into stock.
const LINES_SQL = `
  SELECT TOTAL(${LINE_COST}) AS cogs, TOTAL(${REMAINING_LINE_VALUE}) AS value, ${UNCOSTED_LINES} AS uncostedLines,
    TOTAL(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL) AS uncostedValue,
    ${LINE_COLUMNS}
  FROM ${PAID_LINES}`

const CASH_SQL = `
  SELECT COALESCE(SUM(CASE p.type WHEN 'REFUND' THEN -p.amount ELSE p.amount END), 0) AS total
  FROM payments p LEFT JOIN orders o ON o.id = p.order_id
  WHERE p.method = 'CASH' AND p.created_at >= ? AND p.created_at < ? AND ${NOT_CANCELED}`

// The plus keeps the engine from reading all paid orders by their status instead of the few open debts.
const KASBON_SQL = `
  SELECT COALESCE(SUM(balance_due), 0) AS total, COUNT(DISTINCT customer_id) AS customers FROM orders
  WHERE ${openDebt('orders')}`
