import { moveStock } from '../../catalog/batches/batch-ledger-store'
import { returnToBatchesWithin } from '../../catalog/batches/batch-store'
import { toBaseQty } from '../../catalog/options/units'
import { roundQty } from '../../catalog/products/quantities'
import { addMovementWithin } from '../../catalog/stock/movement-store'
import { stockHolders } from '../../catalog/stock/stock-holder-store'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { relistPieceWithin } from '../../editions/emas/sale/gold-item-store'
import type { OrderDetailItem } from './order-detail'

/** A sold line; its quantity is what comes back now, in the unit sold. */
type ReturnedItem = Pick<
  OrderDetailItem,
  'id' | 'productId' | 'variantId' | 'qty' | 'refundedQty' | 'unitFactor'
>

interface Restocking {
  type: 'CANCEL' | 'REFUND'
  /** The sale. */
  refId: string
  soldAt: number
  note: string
  userId: string | null
  at: number
}

/** Puts sold goods back into stock, and into the batches that they came from. */
export async function restockWithin(
  tx: Statements,
  items: readonly ReturnedItem[],
  restocking: Restocking,
): Promise<void> {
  const { type, at } = restocking
  for (const item of items) {
    const { id, productId } = item
    const baseQty = returnedBaseQty(item)
    if (!productId || baseQty <= 0) continue
    if (hasFeature('goldPricing')) await relistPieceWithin(tx, productId, at)
    if (!(await hasLeftStock(tx, productId, restocking))) continue
    const [variantId = null] = await stockHolders(tx, [{ productId, variantId: item.variantId }])
    await moveStock(tx, productId, variantId, baseQty, at)
    const movementId = newId()
    await addMovementWithin(tx, { ...restocking, id: movementId, productId, variantId, qtyDelta: baseQty })
    if (hasFeature('expiry')) {
      await returnToBatchesWithin(tx, { orderItemId: id, qty: baseQty, type, movementId, at })
    }
  }
}

/** The difference of two rounded sums: many small returns come to exactly what was sold. */
function returnedBaseQty({ qty, refundedQty: before, unitFactor }: ReturnedItem): number {
  const factor = unitFactor ?? 1
  return roundQty(toBaseQty(before + qty, factor) - toBaseQty(before, factor))
}

/** Goods that the sale did not take out of stock, such as a rented item, must not come back into it. */
async function hasLeftStock(
  tx: Statements,
  productId: string,
  { refId, soldAt }: Restocking,
): Promise<boolean> {
  const product = await tx.getFirst(
    `SELECT 1 FROM products WHERE id = ?1 AND track_stock = 1 AND deleted_at IS NULL AND EXISTS (
       SELECT 1 FROM stock_movements
       WHERE product_id = ?1 AND created_at >= ?2 AND ref_id = ?3 AND type = 'SALE')`,
    [productId, soldAt, refId],
  )
  return product !== null
}
