/*
 * Reads a period's purchases and passes the rows to the figure functions, which do the adding,
 * merging and sorting. Purchases are grouped three ways: by commodity, by supplier name as
 * written, and by commodity and day. The commodity rows serve twice, for the summary and as the
 * buying side of the margins.
 */
import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { localDay, REMAINING_LINE_VALUE } from '../../../reports/overview/sql-pieces'
import {
  farmerRows,
  marginRows,
  type PriceDayRow,
  type PurchaseGroupRow,
  priceSeries,
  type SoldKgRow,
  summarizePurchases,
} from './purchase-figures'

export type PurchaseReport = Awaited<ReturnType<typeof loadPurchaseReport>>

/**
 * `from` is included and `to` is not, so adjacent periods never share a purchase.
 */
export async function loadPurchaseReport(db: Statements, from: number, to: number, offsetMs = 0) {
  const byCommodity = await db.getAll<PurchaseGroupRow>(BY_COMMODITY_SQL, [from, to])
  const spellings = await db.getAll<PurchaseGroupRow>(BY_SPELLING_SQL, [from, to])
  const owed = await db.getFirst<{ owed: number }>(OWED_NOW_SQL)
  // `offsetMs` goes first because its placeholder stands in the SELECT list, ahead of the two in
  // the WHERE clause.
  const days = await db.getAll<PriceDayRow>(PRICE_DAYS_SQL, [offsetMs, from, to])
  // Rows with the same key are merged below before `marginRows` sees them, since its map would
  // keep only the last one.
  const sold = await readSlicedRows<SoldKgRow>(db, { from, to }, SOLD_KG_SQL)
  return {
    summary: summarizePurchases(byCommodity),
    byCommodity,
    byFarmer: farmerRows(spellings),
    /** Whatever the period. */
    owedNow: owed?.owed ?? 0,
    prices: priceSeries(days),
    margins: marginRows(
      mergeRows(sold, ({ key }) => key, ['soldKg', 'revenue']),
      byCommodity,
    ),
  }
}

/**
 * Must stay above the statements built from it, which are put together while the module loads.
 */
const IN_PERIOD = 'FROM purchases WHERE created_at >= ? AND created_at < ?'

const groupedBy = (key: string, name: string, order: string) => `
  SELECT ${key} AS key, ${name} AS name, COUNT(*) AS purchases, SUM(gross_qty) AS grossKg, SUM(net_qty) AS netKg,
    SUM(total) AS total, SUM(paid_amount) AS paid
  ${IN_PERIOD} GROUP BY key ORDER BY ${order}`

const BY_COMMODITY_SQL = groupedBy('product_id', 'MAX(name_snapshot)', 'SUM(total) DESC, name')

/** By the name exactly as it was written, the one written last first. */
const BY_SPELLING_SQL = groupedBy('supplier', 'supplier', 'MAX(created_at) DESC')

/**
 * Filtered per purchase, so one paid above its total does not lower what is owed on the others.
 * TOTAL gives 0 rather than NULL when nothing matches.
 */
const OWED_NOW_SQL = 'SELECT TOTAL(total - paid_amount) AS owed FROM purchases WHERE total > paid_amount'

const PRICE_DAYS_SQL = `
  SELECT product_id AS key, MAX(name_snapshot) AS name, ${localDay('created_at')} AS day, SUM(net_qty) AS netKg,
    SUM(total) AS total
  ${IN_PERIOD} GROUP BY key, day ORDER BY key, day`

// CROSS JOIN keeps the order of the tables: the slice's few sales first, not a commodity's whole history.
const SOLD_KG_SQL = `
  SELECT i.product_id AS key, TOTAL(i.qty - i.refunded_qty) AS soldKg, TOTAL(${REMAINING_LINE_VALUE}) AS revenue
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
  WHERE o.status = 'PAID' AND o.paid_at >= ? AND o.paid_at < ? AND LOWER(i.unit_snapshot) = 'kg'
  GROUP BY key HAVING soldKg > 0 AND EXISTS (SELECT 1 FROM purchases b WHERE b.product_id = i.product_id)`
