import type { Statements } from '../../../core/database/database'

export interface DepositRefund {
  amount: number
  /** The way that the deposit came, and goes back. */
  method: string | null
}

/** What goes back to the customer of a deposit that was larger than the bill which it paid. */
export function getDepositRefund(db: Statements, orderId: string): Promise<DepositRefund | null> {
  return db.getFirst<DepositRefund>(
    `SELECT amount, method FROM (
       SELECT order_id, deposit_refunded AS amount, deposit_method AS method FROM appointments
       UNION ALL SELECT order_id, deposit_refunded, deposit_method FROM work_orders
       UNION ALL SELECT order_id, deposit_refunded, deposit_method FROM play_sessions)
     WHERE order_id = ? AND amount > 0`,
    [orderId],
  )
}
