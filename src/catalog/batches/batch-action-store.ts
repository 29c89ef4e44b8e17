/*
 * Reads the batches of a product or variant and those near their expiry date, and carries out the
 * actions on a batch. Take-outs and counts each run in one transaction around the functions of the
 * batch store, which get the current time from here. The list of expiring batches and their count
 * share one SQL condition, so that they agree when given the same horizon.
 */
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { DAY, HALF_DAY, startOfDay, storedDay } from '../../core/format/day'
import { unknownQty } from './batch-rules'
import {
  type BatchCountInput,
  countBatchWithin,
  lotsOf,
  type StockOutInput,
  setBatchNoteWithin,
  stockOf,
  stockOutWithin,
} from './batch-store'
import type { StockLot } from './batch-types'

/** A batch near or past its expiry date, with its product. */
interface ExpiringLot {
  batchId: string
  productId: string
  variantId: string | null
  name: string
  variantName: string | null
  unit: string
  batchNo: string | null
  expiryAt: number
  qty: number
  /** The batch's own cost, else that of the variant or the product. */
  unitCost: number | null
  supplier: string | null
  note: string | null
}

export async function listBatchesOf(
  db: Statements,
  productId: string,
  variantId: string | null,
): Promise<{ lots: StockLot[]; unknown: number; stock: number }> {
  // The unknown part is worked out from all the lots, before the empty ones are dropped from the
  // list. A stock of 8 with lots of 4, 3 and 0 gives two lots and 1 unknown.
  const [lots, { stock }] = await Promise.all([
    lotsOf(db, productId, variantId),
    stockOf(db, productId, variantId),
  ])
  return { lots: lots.filter((lot) => lot.qty > 0), unknown: unknownQty(stock, lots), stock }
}

/** Gives the cost value of what was taken out. */
export async function stockOut(db: ShopDatabase, out: StockOutInput): Promise<number> {
  // The time is set after the spread, so it wins over any that came with the input.
  const { value } = await inTransaction(db, (tx) => stockOutWithin(tx, { ...out, at: Date.now() }))
  return value
}

export async function countBatch(db: ShopDatabase, count: BatchCountInput): Promise<number> {
  return inTransaction(db, (tx) => countBatchWithin(tx, { ...count, at: Date.now() }))
}

export async function setBatchNote(db: Statements, batchId: string, note: string | null): Promise<void> {
  await setBatchNoteWithin(db, batchId, note, Date.now())
}

/** Everything that expires before it lies within the given days, today being day 0. */
export function alertHorizon(days: number, now = Date.now()): number {
  // The extra day makes the last day count in full: with 0 days the horizon is the start of
  // tomorrow, so what expires today is within it.
  return startOfDay(now) + (days + 1) * DAY
}

export async function listExpiringLots(db: Statements, before: number): Promise<ExpiringLot[]> {
  const lots = await db.getAll<ExpiringLot>(
    `SELECT b.id AS batchId, b.product_id AS productId, b.variant_id AS variantId, p.name,
       v.name AS variantName, p.unit, b.batch_no AS batchNo, b.expiry_at AS expiryAt, b.qty,
       COALESCE(b.unit_cost, v.cost_price, p.cost_price) AS unitCost, b.supplier, b.note
     FROM ${EXPIRING}
     ORDER BY b.expiry_at, p.name COLLATE NOCASE`,
    [before - HALF_DAY],
  )
  return lots.map((lot) => ({ ...lot, expiryAt: storedDay(lot.expiryAt) }))
}

export async function countExpiryAlerts(db: Statements, days: number): Promise<number> {
  const row = await db.getFirst<{ total: number }>(`SELECT COUNT(*) AS total FROM ${EXPIRING}`, [
    alertHorizon(days) - HALF_DAY,
  ])
  return row?.total ?? 0
}

/**
 * Holds one placeholder, the upper bound of the date. A batch without a date drops out, as NULL is
 * never less than the bound. The LEFT JOIN keeps batches of products without variants, while the
 * last condition drops those whose variant is deleted or gone.
 */
const EXPIRING = `stock_batches b
  JOIN products p ON p.id = b.product_id AND p.deleted_at IS NULL
  LEFT JOIN product_variants v ON v.id = b.variant_id
  WHERE b.expiry_at < ? AND b.qty > 0 AND b.deleted_at IS NULL
    AND (b.variant_id IS NULL OR (v.id IS NOT NULL AND v.deleted_at IS NULL))`
