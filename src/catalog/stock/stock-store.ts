/*
 * Books stock changes for products and variants. A booking reads the current stock, works out the
 * change, writes the new stock and cost, adds a movement that explains the change and, with the
 * expiry feature on, updates the batches. These writes belong in one transaction, or the stock
 * could drift from its movements. adjustStock opens one for a single booking, and saveStockCount
 * opens one around a whole list.
 */
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { receiveBatchWithin, trimToStockWithin } from '../batches/batch-store'
import { syncProductFromVariants } from '../options/variant-store'
import { CatalogError } from '../products/catalog-error'
import { roundQty } from '../products/quantities'
import { addMovementWithin } from './movement-store'
import { costAfterStockIn, stockDelta } from './stock-rules'
import type { StockAdjustment } from './stock-types'

/** Books goods in, or a count, and gives the new stock of the variant or the product. */
export async function adjustStock(db: ShopDatabase, adjustment: StockAdjustment): Promise<number> {
  return inTransaction(db, (tx) => adjustStockWithin(tx, adjustment))
}

/**
 * Needs a transaction from the caller, as it opens none itself.
 */
export async function adjustStockWithin(tx: Statements, adjustment: StockAdjustment): Promise<number> {
  const { productId, variantId = null, mode } = adjustment
  const current = await readStock(tx, productId, variantId)
  const change = stockDelta(mode, current.stock, adjustment.qty)
  const stock = roundQty(current.stock + change)
  // Leaves before the first write, so a count that matches the record adds no movement and does
  // not touch the cost or the update time.
  if (change === 0) return stock

  const at = Date.now()
  const received = mode === 'IN' ? receivedWith(adjustment) : NOTHING_RECEIVED
  const { unitCost, supplier, expiryAt, batchNo } = received
  // Uses the stock as it was before this booking, since an average has to weigh the old goods
  // against the new. Null means that no cost was given, and the stored one is kept.
  const cost =
    unitCost === null
      ? null
      : costAfterStockIn(adjustment.costMethod ?? 'LAST', current, { qty: change, unitCost })
  await writeStock(tx, productId, variantId, { stock, cost, at })

  // Made up front because the batch booking refers to the same movement.
  const movementId = newId()
  await addMovementWithin(tx, {
    id: movementId,
    productId,
    variantId,
    type: mode === 'IN' ? 'IN' : 'ADJUST',
    qtyDelta: change,
    note: adjustment.note,
    userId: adjustment.userId,
    at,
    unitCost,
    supplier,
    expiryAt,
  })
  if (hasFeature('expiry')) {
    const booking = { productId, variantId, movementId, at }
    // A count has neither number nor date here, so it can only reach the trimming, and only when
    // it lowers the stock.
    if (batchNo || expiryAt !== null) {
      await receiveBatchWithin(tx, { ...booking, ...received, qty: change })
    } else if (change < 0) {
      await trimToStockWithin(tx, booking)
    }
  }
  return stock
}

/** Books a whole stock count at once and gives the number of products whose stock changed. */
export async function saveStockCount(
  db: ShopDatabase,
  count: {
    counts: readonly { productId: string; qty: number }[]
    note: string | null
    userId: string | null
  },
): Promise<number> {
  const { counts, note, userId } = count
  return inTransaction(db, async (tx) => {
    let changed = 0
    // Looks up each product without a variant, so an unknown one, or one that has variants now,
    // throws and undoes the whole count.
    for (const { productId, qty } of counts) {
      const before = await readStock(tx, productId, null)
      const stock = await adjustStockWithin(tx, { productId, mode: 'COUNT', qty, note, userId })
      // The returned stock is rounded, so the old one must be too, or a mere rounding difference
      // would count as a change.
      if (roundQty(before.stock) !== stock) changed += 1
    }
    return changed
  })
}

const NOTHING_RECEIVED = { unitCost: null, supplier: null, expiryAt: null, batchNo: null }

/**
 * Turns a negative cost and a blank supplier or batch number into null. A cost of 0 is kept as a
 * real cost.
 */
function receivedWith({ unitCost = null, supplier, expiryAt = null, batchNo }: StockAdjustment) {
  return {
    unitCost: unitCost !== null && unitCost >= 0 ? Math.round(unitCost) : null,
    supplier: supplier?.trim() || null,
    expiryAt,
    batchNo: batchNo?.trim() || null,
  }
}

async function readStock(
  tx: Statements,
  productId: string,
  variantId: string | null,
): Promise<{ stock: number; cost: number | null }> {
  const row =
    variantId === null
      ? await tx.getFirst<{ stock: number; cost: number | null }>(
          // What has variants is counted by variant.
          `SELECT stock, cost_price AS cost FROM products WHERE id = ?1 AND NOT EXISTS (
             SELECT 1 FROM product_variants WHERE product_id = ?1 AND deleted_at IS NULL)`,
          [productId],
        )
      : await tx.getFirst<{ stock: number; cost: number | null }>(
          `SELECT stock, cost_price AS cost FROM product_variants
           WHERE id = ? AND product_id = ? AND deleted_at IS NULL`,
          [variantId, productId],
        )
  if (!row) throw new CatalogError('product-not-found')
  return row
}

async function writeStock(
  tx: Statements,
  productId: string,
  variantId: string | null,
  { stock, cost, at }: { stock: number; cost: number | null; at: number },
) {
  const table = variantId === null ? 'products' : 'product_variants'
  await tx.run(
    `UPDATE ${table} SET stock = ?, cost_price = COALESCE(?, cost_price), updated_at = ? WHERE id = ?`,
    [stock, cost, at, variantId ?? productId],
  )
  // The product's stock must equal the sum of its variants, so it is brought up to date in the
  // same transaction.
  if (variantId !== null) await syncProductFromVariants(tx, productId)
}
