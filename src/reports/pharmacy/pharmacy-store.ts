/*
 * Reads the raw rows behind the pharmacy reports: sales and stock by drug class, expiry
 * write-offs, and batches by the time they were received. Sales are read in slices of the period
 * and merged again, the others with a single query. The periods include `from` and exclude `to` in
 * the queries written out here, so neighbouring periods share no row. Nothing is rounded at this
 * stage; amounts leave as the database computes them.
 */
import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { startOfDay, storedDay } from '../../core/format/day'
import { mergeRows } from '../frame/row-sums'
import { readSlicedRows } from '../frame/steady-reading'
import { LINE_COST, NET_LINE_VALUE, PAID_IN_WINDOW } from '../overview/sql-pieces'

export interface ClassSales {
  drugClass: string | null
  /**
   * Refunded pieces are already taken off.
   */
  qty: number
  revenue: number
  cogs: number
}

export interface ClassStock {
  drugClass: string | null
  /**
   * The worth at cost of what is in stock now, not at the end of a period.
   */
  value: number
}

/** One write-off. */
export interface ExpiryLossRow {
  productId: string
  name: string
  unit: string
  /**
   * Positive, although the stock movement itself is a decrease.
   */
  qty: number
  /**
   * Quantity times the unit cost of the movement; 0 if none was recorded.
   */
  value: number
  createdAt: number
}

export interface SupplierLot {
  supplier: string | null
  qtyIn: number
  /** What is left of it. */
  qty: number
  expiryAt: number | null
  /**
   * Null only if the batch, its variant and its product all lack a cost.
   */
  unitCost: number | null
}

export async function loadClassSales(db: Statements, from: number, to: number): Promise<ClassSales[]> {
  const rows = await readSlicedRows<ClassSales>(db, { from, to }, CLASS_SALES_SQL)
  // A class can come back from several slices, so its rows are added up to one.
  return mergeRows(rows, (row) => row.drugClass, ['qty', 'revenue', 'cogs'])
}

/** From the first sale ever on, so that a young shop has no days without sales before it. */
export async function sinceFirstSale(db: Statements, range: DateRange): Promise<DateRange> {
  const first = await db.getFirst<{ at: number }>(FIRST_SALE_SQL)
  // Without a paid sale the time falls back to 0, and the later of the two starts is that of the
  // range. Otherwise the whole first day counts: a first sale on 4 March at 10:00 moves a start of
  // 1 March to 4 March 00:00.
  return { from: Math.max(range.from, startOfDay(first?.at ?? 0)), to: range.to }
}

export const loadClassStock = (db: Statements) => db.getAll<ClassStock>(CLASS_STOCK_SQL)

/** Oldest first. */
export async function loadExpiryLoss(db: Statements, from: number, to: number): Promise<ExpiryLossRow[]> {
  return db.getAll<ExpiryLossRow>(LOSS_SQL, [from, to])
}

export async function loadSupplierLots(db: Statements, from: number, to: number): Promise<SupplierLot[]> {
  const lots = await db.getAll<SupplierLot>(SUPPLIER_LOTS_SQL, [from, to])
  // The expiry goes through `storedDay` before it leaves, so callers compare the converted day and
  // not the raw column.
  return lots.map((lot) => ({ ...lot, expiryAt: storedDay(lot.expiryAt) }))
}

/**
 * The left join keeps lines whose product row is gone; they count under the null class. TOTAL
 * gives 0 where SUM would give null.
 */
const CLASS_SALES_SQL = `
  SELECT p.drug_class AS drugClass, TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue,
    TOTAL(${LINE_COST}) AS cogs
  FROM orders o JOIN order_items i ON i.order_id = o.id LEFT JOIN products p ON p.id = i.product_id
  WHERE ${PAID_IN_WINDOW} GROUP BY p.drug_class`

/**
 * Refunded amounts are not looked at: a paid sale marks the start of the shop even if its money
 * went back.
 */
const FIRST_SALE_SQL = `
  SELECT paid_at AS at FROM orders WHERE status = 'PAID' AND deleted_at IS NULL ORDER BY paid_at LIMIT 1`

// Variants have stock and mostly a cost of their own; without any, the join leaves those of the product.
const CLASS_STOCK_SQL = `
  SELECT p.drug_class AS drugClass,
    TOTAL(MAX(COALESCE(v.stock, p.stock), 0) * COALESCE(v.cost_price, p.cost_price)) AS value
  FROM products p LEFT JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
  WHERE p.deleted_at IS NULL AND p.track_stock = 1 GROUP BY p.drug_class`

/**
 * Write-offs have a negative `qty_delta`, so the minus makes both quantity and value positive.
 * Deleted products are not filtered out, as their losses still belong to the period.
 */
const LOSS_SQL = `
  SELECT m.product_id AS productId, p.name, p.unit, -m.qty_delta AS qty,
    COALESCE(m.unit_cost, 0) * -m.qty_delta AS value, m.created_at AS createdAt
  FROM stock_movements m JOIN products p ON p.id = m.product_id
  WHERE m.reason = 'EXPIRED' AND m.created_at >= ? AND m.created_at < ? ORDER BY m.created_at`

/**
 * The cost is the first one known of batch, variant and product. Both dates bound the receipt of
 * the batch, not its expiry. Ordering by receipt also decides which spelling of a supplier comes
 * first in the grouping.
 */
const SUPPLIER_LOTS_SQL = `
  SELECT b.supplier, b.qty_in AS qtyIn, b.qty, b.expiry_at AS expiryAt,
    COALESCE(b.unit_cost, v.cost_price, p.cost_price) AS unitCost
  FROM stock_batches b JOIN products p ON p.id = b.product_id AND p.deleted_at IS NULL
  LEFT JOIN product_variants v ON v.id = b.variant_id
  WHERE b.deleted_at IS NULL AND b.received_at >= ? AND b.received_at < ? ORDER BY b.received_at`
