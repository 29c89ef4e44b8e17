import { type Columns, insertColumns } from '../../core/database/columns'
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
  await insertColumns(tx, 'stock_movements', movementColumns(movement))
}

export function movementColumns(movement: NewMovement): Columns {
  return {
    id: movement.id,
    product_id: movement.productId,
    variant_id: movement.variantId ?? null,
    type: movement.type,
    qty_delta: movement.qtyDelta,
    ref_id: movement.refId ?? null,
    note: movement.note,
    user_id: movement.userId,
    created_at: movement.at,
    unit_cost: movement.unitCost ?? null,
    supplier: movement.supplier ?? null,
    expiry_at: movement.expiryAt ?? null,
    reason: movement.reason ?? null,
  }
}
