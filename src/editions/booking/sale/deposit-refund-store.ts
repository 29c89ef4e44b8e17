import type { Statements } from '../../../core/database/database'

/** What goes back to the customer of a deposit that was larger than the bill which it paid. */
export async function getDepositRefund(db: Statements, orderId: string): Promise<number> {
  const rows = await db.getAll<{ amount: number }>(
    `SELECT deposit_refunded AS amount FROM appointments WHERE order_id = ?1
     UNION ALL SELECT deposit_refunded FROM work_orders WHERE order_id = ?1
     UNION ALL SELECT deposit_refunded FROM play_sessions WHERE order_id = ?1`,
    [orderId],
  )
  return rows[0]?.amount ?? 0
}
