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
  await tx.run(
    `INSERT INTO point_ledger (id, customer_id, order_id, type, points, note, user_id, created_at)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?)`,
    [newId(), customerId, orderId, type, points, note, userId, at],
  )
}
