/*
 * Gathers the input of the profit and loss steps. Sales and lines are read slice by slice and
 * added up before rounding, so the slicing does not change a rounded sum. Expenses and the extras
 * of the edition are read for the period as a whole.
 */
import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { roundSum, sumOf } from '../../frame/row-sums'
import { readSlices } from '../../frame/steady-reading'
import type { ProfitLossInput } from '../../maths/profit-loss'
import { sumExpenses } from '../../overview/overview-store'
import { loadPlExtras, plExtrasFor } from '../../overview/profit-extras'
import {
  keptOf,
  LINE_COST,
  NET_LINE_VALUE,
  NET_TOTAL,
  PAID_LINES,
  REMAINING_LINE_VALUE,
  SOLD_IN_WINDOW,
  UNCOSTED_LINES,
} from '../../overview/sql-pieces'
import { sumSales } from '../sales/sales-store'

interface ProfitLossSums extends ProfitLossInput {
  orders: number
  uncostedLines: number
}

/** The overview's figures by the overview's wording, without its lists of goods, days and methods. */
export async function loadProfitLoss(db: Statements, from: number, to: number): Promise<ProfitLossSums> {
  // Both queries of a slice get the same bounds, so orders and their lines cover the same span.
  const slices = await readSlices(db, { from, to }, async (slice) => ({
    sales: await db.getAll<Record<'orders' | 'revenue' | 'tax', number>>(SALES_SQL, [slice.from, slice.to]),
    lines: await db.getAll<Record<'gross' | 'afterDiscount' | 'cogs' | 'uncostedLines', number>>(LINES_SQL, [
      slice.from,
      slice.to,
    ]),
  }))
  const sales = slices.flatMap((slice) => slice.sales)
  const lines = slices.flatMap((slice) => slice.lines)
  // Counts are left unrounded, being whole already. The extras are spread last and would replace a
  // field of the same name.
  return {
    ...sumSales(sales),
    tax: roundSum(sumOf(sales, 'tax')),
    gross: roundSum(sumOf(lines, 'gross')),
    afterDiscount: roundSum(sumOf(lines, 'afterDiscount')),
    cogs: roundSum(sumOf(lines, 'cogs')),
    uncostedLines: sumOf(lines, 'uncostedLines'),
    expenses: await sumExpenses(db, { from, to }),
    ...(await loadPlExtras(db, from, to, plExtrasFor(hasFeature))),
  }
}

const SALES_SQL = `
  SELECT COUNT(*) AS orders, TOTAL(${NET_TOTAL}) AS revenue, TOTAL(${keptOf('o.tax')}) AS tax
  FROM orders o WHERE ${SOLD_IN_WINDOW}`

/**
 * Gross and afterDiscount are both taken from the lines, so their difference is the discount on
 * what was kept. The totals of the orders come from SALES_SQL.
 */
const LINES_SQL = `
  SELECT TOTAL(${REMAINING_LINE_VALUE}) AS gross, TOTAL(${NET_LINE_VALUE}) AS afterDiscount,
    TOTAL(${LINE_COST}) AS cogs, ${UNCOSTED_LINES} AS uncostedLines
  FROM ${PAID_LINES}`
