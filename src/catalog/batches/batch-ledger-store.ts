import { insertColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { roundQty } from '../products/quantities'
import type { BatchTake } from './batch-types'

export interface BatchChange {
  productId: string
  variantId: string | null
  type: 'IN' | 'SALE' | 'REFUND' | 'CANCEL' | 'ADJUST' | 'OUT'
  orderItemId?: string | null
  movementId: string
  at: number
}

/** Writes a plan: the batches change, and every take leaves a row in the ledger, also one without a batch. */
export async function applyTakes(
  tx: Statements,
  takes: readonly BatchTake[],
  sign: 1 | -1,
  change: BatchChange,
): Promise<void> {
  const { productId, variantId, type, orderItemId = null, movementId, at } = change
  for (const { batchId, qty } of takes) {
    if (qty <= 0) continue
    const delta = roundQty(sign * qty)
    if (batchId !== null) {
      await tx.run('UPDATE stock_batches SET qty = MAX(0, ROUND(qty + ?, 3)), updated_at = ? WHERE id = ?', [
        delta,
        at,
        batchId,
      ])
    }
    await insertColumns(tx, 'batch_moves', {
      id: newId(),
      batch_id: batchId,
      product_id: productId,
      variant_id: variantId,
      type,
      qty_delta: delta,
      order_item_id: orderItemId,
      movement_id: movementId,
      created_at: at,
    })
  }
}

/** Changes the stock of a product, and of its variant when one is given. It may fall below 0. */
export async function moveStock(
  tx: Statements,
  productId: string,
  variantId: string | null,
  change: number,
  at: number,
): Promise<void> {
  if (variantId !== null) {
    await tx.run('UPDATE product_variants SET stock = ROUND(stock + ?, 3), updated_at = ? WHERE id = ?', [
      change,
      at,
      variantId,
    ])
  }
  // A product with variants has their stock together, also when this one has left the catalogue.
  await tx.run(
    `UPDATE products SET updated_at = ?, stock = COALESCE(
       (SELECT ROUND(SUM(v.stock), 3) FROM product_variants v
         WHERE v.product_id = products.id AND v.deleted_at IS NULL),
       ROUND(stock + ?, 3))
     WHERE id = ?`,
    [at, change, productId],
  )
}
