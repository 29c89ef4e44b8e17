import type { Statements } from '../../core/database/database'
import type { MovementType, OutReason } from './stock-types'

export interface NewMovement {
  id: string
  productId: string
  variantId?: string | null
  type: MovementType
  /** Signed, in base units. */
  qtyDelta: number
  /** The order of a sale, cancel or refund. */
  refId?: string | null
  note: string | null
  userId: string | null
  at: number
  unitCost?: number | null
  supplier?: string | null
  expiryAt?: number | null
  reason?: OutReason | null
}

/** Writes the history of a stock change; the caller changes the stock itself. */
export async function addMovementWithin(tx: Statements, movement: NewMovement): Promise<void> {
  await tx.run(
    `INSERT INTO stock_movements (id, product_id, variant_id, type, qty_delta, ref_id, note, user_id,
       created_at, unit_cost, supplier, expiry_at, reason)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    [
      movement.id,
      movement.productId,
      movement.variantId ?? null,
      movement.type,
      movement.qtyDelta,
      movement.refId ?? null,
      movement.note,
      movement.userId,
      movement.at,
      movement.unitCost ?? null,
      movement.supplier ?? null,
      movement.expiryAt ?? null,
      movement.reason ?? null,
    ],
  )
}
