/*
 * Times a year of the overview report against the statements below, then times a sale that starts
 * while that report is being read. The first result feeds the second: its measured duration sets
 * how long each sale waits after a read has begun. Both reads share one window that ends with
 * today's range, and every sale really writes to the shop passed in.
 */
import { rangeFor } from '../src/core/format/dates'
import { DAY, localOffsetMs } from '../src/core/format/day'
import { loadReport } from '../src/reports/overview/load-report'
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
} from '../src/reports/overview/sql-pieces'
import type { BareStatement, BenchDatabase } from './bench-database'
import { type Comparison, compare, summarise, timeOf } from './compare'

export interface OverviewMeasures {
  year: Comparison
  /** A sale made while the year is read, against one in a quiet moment. */
  sale: Comparison
}

export async function measureOverview(
  shop: BenchDatabase,
  sell: () => Promise<unknown>,
): Promise<OverviewMeasures> {
  const { to } = rangeFor('today', new Date())
  // The statements take the start as inclusive and the end as exclusive, so this spans 365 whole
  // days without counting the instant `to`.
  const from = to - 365 * DAY
  const read = () => loadReport(shop.db, from, to)
  const year = await compare(read, () => shop.bare(bestStatements(from, to)), { rounds: 9 })

  const pairs: [number, number][] = []
  // Spreads the sales over the read: if a read takes 200 ms, they start 20, 60, 100, 140 and 180
  // ms into it.
  for (const part of [0.1, 0.3, 0.5, 0.7, 0.9]) {
    // Timed before the read begins, so nothing of this function competes with it.
    const quiet = await timeOf(sell)
    // Deliberately not awaited here: the read has to be under way when the second sale starts.
    const reading = read()
    await new Promise((resolve) => setTimeout(resolve, year.ours * part))
    pairs.push([await timeOf(sell), quiet])
    // Without this wait, the next round's quiet sale would overlap the tail of this read.
    await reading
  }
  return { year, sale: summarise(pairs) }
}

/** The same answer with one pass over each table, holding the engine for as long as that takes. */
function bestStatements(from: number, to: number): BareStatement[] {
  // Values bind in the order of the placeholders, so the first statement puts the local offset
  // ahead of these two. The last one takes none, since open balances count whatever their date.
  const params = [from, to]
  return [
    {
      sql: `WITH sold AS MATERIALIZED (
          SELECT ${localDay('o.paid_at')} AS day, o.payment_method AS method, o.staff_name AS staff,
            COUNT(*) AS orders, SUM(${NET_TOTAL}) AS revenue, TOTAL(${keptOf('o.tax')}) AS tax
          FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2, 3)
        SELECT day, SUM(orders), SUM(revenue), SUM(tax) FROM sold GROUP BY day
        UNION ALL SELECT method, SUM(orders), SUM(revenue), 0 FROM sold GROUP BY method
        UNION ALL SELECT staff, SUM(orders), SUM(revenue), 0 FROM sold GROUP BY staff`,
      params: [localOffsetMs(), ...params],
    },
    {
      sql: `WITH goods AS MATERIALIZED (
          SELECT i.product_id, MAX(i.name_snapshot) AS name, MAX(i.unit_snapshot) AS unit,
            TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue, TOTAL(${LINE_COST}) AS cogs,
            TOTAL(${REMAINING_LINE_VALUE}) AS value, ${UNCOSTED_LINES} AS uncostedLines,
            TOTAL(${REMAINING_LINE_VALUE}) FILTER (WHERE i.cost_snapshot IS NULL) AS uncostedValue
          FROM ${PAID_LINES} GROUP BY ${PRODUCT_KEY})
        SELECT SUM(qty), SUM(cogs), SUM(uncostedValue) / SUM(value), SUM(uncostedLines) FROM goods
        UNION ALL SELECT * FROM (SELECT name, unit, qty, revenue FROM goods ORDER BY qty DESC, revenue DESC LIMIT 10)
        UNION ALL SELECT p.category_id, SUM(qty), SUM(revenue), 0
          FROM goods LEFT JOIN products p ON p.id = goods.product_id GROUP BY p.category_id`,
      params,
    },
    {
      sql: `SELECT SUM(IIF(p.type = 'REFUND', -p.amount, p.amount)) FROM payments p LEFT JOIN orders o ON o.id = p.order_id
        WHERE p.method = 'CASH' AND p.created_at >= ? AND p.created_at < ? AND ${NOT_CANCELED}`,
      params,
    },
    {
      sql: 'SELECT SUM(amount) FROM expenses WHERE deleted_at IS NULL AND spent_at >= ? AND spent_at < ?',
      params,
    },
    {
      sql: `SELECT SUM(balance_due), COUNT(DISTINCT customer_id) FROM orders
        WHERE +status = 'PAID' AND balance_due > 0 AND deleted_at IS NULL`,
      params: [],
    },
  ]
}
