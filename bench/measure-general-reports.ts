/*
 * Times three of the app's reports against handwritten statements that fetch the same answers from
 * the bare engine in the same worker. Each report in the list stands beside its best statements:
 * the one side loads through readSteadily, the other sends everything in a single message. The SQL
 * below shares its conditions and sums with the app's own pieces, so that both count alike. The
 * database comes filled from the caller, who also closes it.
 */
import { DAY } from '../src/core/format/day'
import { readSteadily } from '../src/reports/frame/steady-reading'
import { loadCategorySales, loadTopProducts } from '../src/reports/general/sales/sold-goods-store'
import {
  LINE_COST,
  NET_LINE_VALUE,
  PAID_IN_WINDOW,
  PAID_LINES,
  PRODUCT_KEY,
} from '../src/reports/overview/sql-pieces'
import { loadLastSales, loadStockItems } from '../src/reports/retail/stock/stock-line-store'
import type { BareStatement, BenchDatabase } from './bench-database'
import { type Comparison, compare } from './compare'

/** The three slowest of the reports that every shop has, against the same answers read in one go. */
export async function measureGeneralReports({
  db,
  bare,
  record,
}: BenchDatabase): Promise<{ name: string; comparison: Comparison }[]> {
  // Taken once, so that both sides read the same window in all rounds.
  const now = Date.now()
  const from = now - 365 * DAY
  // Dead stock takes two reads. The statements of the first are recorded from one real run while
  // this list is built. The four parameters of the second are two windows: the last 90 days, and
  // all time up to now for products that did not sell in them.
  const reports: [name: string, load: () => Promise<unknown>, best: BareStatement[]][] = [
    [
      "A year's top products",
      () => loadTopProducts(db, from, now),
      [{ sql: TOP_PRODUCTS_SQL, params: [from, now] }],
    ],
    [
      "A year's sales by category",
      () => loadCategorySales(db, from, now),
      [{ sql: CATEGORIES_SQL, params: [from, now] }],
    ],
    [
      'Dead stock',
      async () => loadLastSales(db, await loadStockItems(db), now),
      [
        ...(await record(() => loadStockItems(db))),
        { sql: LAST_SALES_SQL, params: [now - 90 * DAY, now, 0, now] },
      ],
    ],
  ]
  const results = []
  for (const [name, load, best] of reports) {
    // The warm-up of compare adds five rounds, so each side runs ten times.
    const comparison = await compare(
      () => readSteadily(db, load),
      () => bare(best),
      { rounds: 5 },
    )
    results.push({ name, comparison })
  }
  return results
}

/**
 * The second half adds up to ten unsold products, padded with zeros to the eight columns of the
 * first. COUNT(*) OVER () is worked out before LIMIT cuts, so each of these rows carries the
 * number of all unsold products.
 */
const TOP_PRODUCTS_SQL = `
  WITH sold AS MATERIALIZED (
    SELECT ${PRODUCT_KEY} AS key, i.product_id, MAX(i.name_snapshot), MAX(i.unit_snapshot),
      TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}), TOTAL(${LINE_COST}), MAX(i.cost_snapshot IS NULL)
    FROM ${PAID_LINES} GROUP BY key HAVING qty > 0)
  SELECT * FROM sold UNION ALL SELECT * FROM (
    SELECT name, COUNT(*) OVER (), 0, 0, 0, 0, 0, 0 FROM products
    WHERE deleted_at IS NULL AND status = 1 AND id NOT IN (SELECT product_id FROM sold WHERE product_id IS NOT NULL)
    ORDER BY name LIMIT 10)`

/**
 * The left joins keep lines without a product or category, under a null id. The check for deleted
 * categories belongs in the join: in WHERE it would drop their sales. DISTINCT counts an order
 * with several lines of one category once.
 */
const CATEGORIES_SQL = `
  SELECT c.id, c.name, COUNT(DISTINCT o.rowid), TOTAL(i.qty - i.refunded_qty), TOTAL(${NET_LINE_VALUE})
  FROM orders o JOIN order_items i ON i.order_id = o.id LEFT JOIN products p ON p.id = i.product_id
    LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL
  WHERE ${PAID_IN_WINDOW} GROUP BY c.id`

// Faster than grouping all sales of all years: only what did not sell lately is looked up.
const LAST_SALES_SQL = `
  WITH recent AS MATERIALIZED (
    SELECT COALESCE(i.variant_id, i.product_id) AS key, MAX(o.paid_at) FROM ${PAID_LINES} GROUP BY 1)
  SELECT * FROM recent UNION ALL
  SELECT COALESCE(i.variant_id, i.product_id), MAX(o.paid_at)
  FROM order_items i CROSS JOIN orders o ON o.id = i.order_id
  WHERE i.product_id IN (SELECT id FROM products WHERE stock > 0 AND id NOT IN (SELECT key FROM recent WHERE key IS NOT NULL))
    AND ${PAID_IN_WINDOW} GROUP BY 1`
