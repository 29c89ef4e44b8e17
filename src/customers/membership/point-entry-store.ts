import { insertColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'

interface PointEntry {
  customerId: string
  orderId: string
  type: 'EARN' | 'REDEEM' | 'REVERSAL'
  /** Signed. */
  points: number
  note: string
  userId: string | null
  at: number
}

/** What a sale, its cancel or its refund does to a customer's points. Nothing moved leaves no entry. */
export async function addPointsWithin(tx: Statements, entry: PointEntry): Promise<void> {
  const { customerId, orderId, type, points, note, userId, at } = entry
  if (points === 0) return
  await insertColumns(tx, 'point_ledger', {
    id: newId(),
    customer_id: customerId,
    order_id: orderId,
    type,
    points,
    note,
    user_id: userId,
    created_at: at,
  })
}
