/*
 * Books goods into and out of batches so that batches, stock and movements stay in step. The
 * functions read lots and stock, leave the choice of batches to the planners and pass the
 * resulting takes to `applyTakes` with 1 for in and -1 for out. Receipts, sales, returns and trims
 * expect the stock to be changed already, while stock-outs and batch counts change it themselves
 * and write the movement. Nothing here opens a transaction, so the caller must provide one to keep
 * the writes together.
 */
import { insertColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { HALF_DAY, storedDay } from '../../core/format/day'
import { CatalogError } from '../products/catalog-error'
import { roundQty } from '../products/quantities'
import { addMovementWithin } from '../stock/movement-store'
import type { OutReason } from '../stock/stock-types'
import { applyTakes, type BatchChange, moveStock } from './batch-ledger-store'
import { netConsumed, planOut, planReturn, planSale, planShrink } from './batch-rules'
import type { BatchSalePlan, BatchTake, ExpiredSaleMode, StockLot } from './batch-types'

/** All batches of exactly this product and variant, empty ones too, in the order in which they came. */
export async function lotsOf(
  db: Statements,
  productId: string,
  variantId: string | null,
): Promise<StockLot[]> {
  // `IS` also matches a null variant, where `=` would find no row. The order by arrival, then id,
  // gives the planners a stable list.
  const lots = await db.getAll<StockLot>(
    `SELECT id, variant_id AS variantId, batch_no AS batchNo, expiry_at AS expiryAt, qty, qty_in AS qtyIn,
       received_at AS receivedAt, unit_cost AS unitCost, supplier, note
     FROM stock_batches
     WHERE product_id = ? AND variant_id IS ? AND deleted_at IS NULL
     ORDER BY received_at, id`,
    [productId, variantId],
  )
  return lots.map((lot) => ({ ...lot, expiryAt: storedDay(lot.expiryAt) }))
}

/** The ids of the products that have batches, empty ones too. */
export async function productsWithBatches(db: Statements): Promise<string[]> {
  const rows = await db.getAll<{ id: string }>(
    'SELECT DISTINCT product_id AS id FROM stock_batches WHERE deleted_at IS NULL',
  )
  return rows.map(({ id }) => id)
}

/**
 * With a variant, both figures come from its own row and not from the product's. A missing row
 * reads as stock 0 without a cost, so 0 is no proof that the row exists.
 */
export async function stockOf(
  db: Statements,
  productId: string,
  variantId: string | null,
): Promise<{ stock: number; cost: number | null }> {
  const row = await db.getFirst<{ stock: number; cost: number | null }>(
    variantId === null
      ? 'SELECT stock, cost_price AS cost FROM products WHERE id = ?'
      : 'SELECT stock, cost_price AS cost FROM product_variants WHERE id = ?',
    [variantId ?? productId],
  )
  return row ?? { stock: 0, cost: null }
}

interface Receipt {
  productId: string
  variantId: string | null
  batchNo: string | null
  expiryAt: number | null
  qty: number
  unitCost: number | null
  supplier: string | null
  movementId: string
  at: number
}

/** Books goods into the batch of the same number and date, or a new one. The stock is already raised. */
export async function receiveBatchWithin(tx: Statements, receipt: Receipt): Promise<string> {
  const { productId, variantId, expiryAt, unitCost, at } = receipt
  const batchNo = receipt.batchNo?.trim() || null
  const supplier = receipt.supplier?.trim() || null
  const qty = roundQty(receipt.qty)
  // Dates less than half a day apart count as the same day, because a day saved in another time
  // zone is a slightly different instant. `IS` covers two missing dates, a missing number counts
  // as an empty one, and letter case is ignored. If several batches match, the one received first
  // wins.
  const known = await tx.getFirst<{ id: string }>(
    `SELECT id FROM stock_batches
     WHERE product_id = ?1 AND variant_id IS ?2 AND deleted_at IS NULL
       AND (expiry_at IS ?3 OR ABS(expiry_at - ?3) < ?4) AND COALESCE(batch_no, '') = ?5 COLLATE NOCASE
     ORDER BY received_at, id LIMIT 1`,
    [productId, variantId, expiryAt, HALF_DAY, batchNo ?? ''],
  )
  const batchId = known?.id ?? newId()
  // Only `qty_in`, the total ever received, is raised here. A new cost or supplier replaces the
  // old one, while null keeps it.
  if (known) {
    await tx.run(
      `UPDATE stock_batches SET qty_in = ROUND(qty_in + ?, 3), unit_cost = COALESCE(?, unit_cost),
         supplier = COALESCE(?, supplier), updated_at = ?
       WHERE id = ?`,
      [qty, unitCost, supplier, at, batchId],
    )
  } else {
    // `qty` starts at 0 because `applyTakes` below adds the received goods for new and known
    // batches alike. Starting with the receipt would count it twice.
    await insertColumns(tx, 'stock_batches', {
      id: batchId,
      product_id: productId,
      variant_id: variantId,
      batch_no: batchNo,
      expiry_at: expiryAt,
      qty: 0,
      qty_in: qty,
      unit_cost: unitCost,
      supplier,
      received_at: at,
      created_at: at,
      updated_at: at,
    })
  }
  await applyTakes(tx, [{ batchId, qty }], 1, { ...receipt, type: 'IN' })
  return batchId
}

interface SoldLine {
  orderItemId: string
  productId: string
  variantId: string | null
  /** In base units. */
  qty: number
  movementId: string
  at: number
  mode: ExpiredSaleMode
}

/** Takes a sold line out of the batches. The sale has already lowered the stock; a blocked plan writes nothing. */
export async function consumeForSaleWithin(tx: Statements, line: SoldLine): Promise<BatchSalePlan> {
  const [lots, { stock }] = await Promise.all([
    lotsOf(tx, line.productId, line.variantId),
    stockOf(tx, line.productId, line.variantId),
  ])
  // The stock as it was before the sale: with 3 left after selling 5, the planner gets 8.
  const before = roundQty(stock + line.qty)
  const plan = planSale({ qty: line.qty, stock: before, lots, now: line.at, mode: line.mode })
  // When the plan is blocked, the stock and movement that the caller wrote stay as they are, so
  // the caller must look at `blocked`.
  if (!plan.blocked) await applyTakes(tx, plan.takes, -1, { ...line, type: 'SALE' })
  return plan
}

interface ReturnedLine {
  orderItemId: string
  /** In base units. */
  qty: number
  type: 'REFUND' | 'CANCEL'
  movementId: string
  at: number
}

/**
 * Puts goods back into the batches that an order item took them from, as far as these still belong to the
 * stock that the movement has raised.
 */
export async function returnToBatchesWithin(tx: Statements, line: ReturnedLine): Promise<BatchTake[]> {
  // The join has no condition of its own, so it pairs the one movement with every ledger row of
  // the order item. A row whose batch is gone or now belongs to another variant keeps its quantity
  // but gets a null `batchId`. The `rowid` orders rows written at the same instant.
  const moves = await tx.getAll<{
    batchId: string | null
    qtyDelta: number
    productId: string
    variantId: string | null
  }>(
    `SELECT b.id AS batchId, m.qty_delta AS qtyDelta, s.product_id AS productId, s.variant_id AS variantId
     FROM stock_movements s JOIN batch_moves m
     LEFT JOIN stock_batches b ON b.id = m.batch_id AND b.variant_id IS s.variant_id
     WHERE s.id = ? AND m.order_item_id = ? AND m.type IN ('SALE', 'REFUND', 'CANCEL')
     ORDER BY m.created_at, m.rowid`,
    [line.movementId, line.orderItemId],
  )
  const [first] = moves
  // Sold while the shop kept no batches.
  if (!first) return []
  // Earlier refunds are netted off first. After 3 from A and 2 from B, with 2 already back in B, a
  // refund of 3 goes to A.
  const takes = planReturn(netConsumed(moves), line.qty)
  await applyTakes(tx, takes, 1, {
    ...line,
    productId: first.productId,
    variantId: first.variantId,
  })
  return takes
}

type Trim = Pick<BatchChange, 'productId' | 'variantId' | 'movementId' | 'at'>

/** After a count: lowers the batches until they hold no more than the new stock. */
export async function trimToStockWithin(tx: Statements, trim: Trim): Promise<BatchTake[]> {
  const lots = await lotsOf(tx, trim.productId, trim.variantId)
  if (lots.length === 0) return []
  // Read after the count was written, since the new stock is the limit. With 4 in stock and two
  // batches of 3, the takes come to 2.
  const { stock } = await stockOf(tx, trim.productId, trim.variantId)
  const takes = planShrink(stock, lots)
  await applyTakes(tx, takes, -1, { ...trim, type: 'ADJUST' })
  return takes
}

export interface StockOutInput {
  productId: string
  variantId: string | null
  /** The batch that the user chose; without one, first expired goes first out. */
  batchId?: string | null
  qty: number
  reason: OutReason
  note: string | null
  userId: string | null
}

export async function stockOutWithin(
  tx: Statements,
  out: StockOutInput & { at: number },
): Promise<{ movementId: string; value: number; takes: BatchTake[] }> {
  const { productId, variantId, batchId, reason, userId, at } = out
  const qty = roundQty(out.qty)
  // Written this way round so that NaN is refused along with zero and negative quantities.
  if (!(qty > 0)) throw new CatalogError('no-quantity')
  const lots = await lotsOf(tx, productId, variantId)
  const { stock, cost } = await stockOf(tx, productId, variantId)
  // Planned before `moveStock` runs, because the planner gets the stock that still includes these
  // goods.
  const takes = planOut({ qty, stock, lots, batchId })
  const taken = takes.map((take) => ({ ...take, lot: lots.find((lot) => lot.id === take.batchId) }))
  // A part from a batch counts at that batch's cost. Without a batch or a batch cost, the cost of
  // the variant or product applies, and failing that 0.
  const value = Math.round(
    taken.reduce((sum, { qty: part, lot }) => sum + part * (lot?.unitCost ?? cost ?? 0), 0),
  )
  // The first take that comes from a batch decides which supplier the movement names.
  const returnedTo = reason === 'SUPPLIER_RETURN' ? taken.find(({ lot }) => lot)?.lot?.supplier : null

  await moveStock(tx, productId, variantId, -qty, at)
  const movementId = newId()
  // The movement holds one average cost per unit, rounded: a value of 4100 for 5 units gives 820.
  // The exact total is in the returned `value`.
  await addMovementWithin(tx, {
    id: movementId,
    productId,
    variantId,
    type: 'ADJUST',
    qtyDelta: -qty,
    note: out.note?.trim() || null,
    userId,
    at,
    unitCost: Math.round(value / qty),
    supplier: returnedTo,
    reason,
  })
  await applyTakes(tx, takes, -1, { productId, variantId, type: 'OUT', movementId, at })
  return { movementId, value, takes }
}

export interface BatchCountInput {
  batchId: string
  /** The quantity found in the batch. */
  qty: number
  note: string | null
  userId: string | null
}

/** Gives the change of the batch's quantity, which is also the change of the stock. */
export async function countBatchWithin(
  tx: Statements,
  count: BatchCountInput & { at: number },
): Promise<number> {
  const { batchId, at } = count
  const batch = await tx.getFirst<{ productId: string; variantId: string | null; qty: number }>(
    'SELECT product_id AS productId, variant_id AS variantId, qty FROM stock_batches WHERE id = ?',
    [batchId],
  )
  if (!batch) throw new CatalogError('batch-not-found')
  const { productId, variantId } = batch
  // A negative count is treated as 0, so a batch can't be counted below empty.
  const change = roundQty(Math.max(count.qty, 0) - batch.qty)
  // Leaves before any write, so a matching count changes nothing and adds no movement.
  if (change === 0) return 0
  await moveStock(tx, productId, variantId, change, at)
  const movementId = newId()
  await addMovementWithin(tx, {
    id: movementId,
    productId,
    variantId,
    type: 'ADJUST',
    qtyDelta: change,
    note: count.note?.trim() || null,
    userId: count.userId,
    at,
  })
  // The quantity goes in without its sign and the direction separately, so -3 becomes 3 with -1.
  await applyTakes(tx, [{ batchId, qty: Math.abs(change) }], change > 0 ? 1 : -1, {
    productId,
    variantId,
    type: 'ADJUST',
    movementId,
    at,
  })
  return change
}

/**
 * Blank text clears the note to null. An unknown id changes no row and raises no error, unlike
 * `countBatchWithin`.
 */
export async function setBatchNoteWithin(
  db: Statements,
  batchId: string,
  note: string | null,
  at: number,
): Promise<void> {
  await db.run('UPDATE stock_batches SET note = ?, updated_at = ? WHERE id = ?', [
    note?.trim() || null,
    at,
    batchId,
  ])
}
