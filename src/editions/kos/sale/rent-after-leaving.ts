import type { Statements } from '../../../core/database/database'

/** Canceled rent is owed again, but not for a period that began after its tenant had left. */
export async function dropRentAfterLeavingWithin(tx: Statements, orderId: string, at: number): Promise<void> {
  await tx.run(
    `UPDATE bills SET status = 'VOID', updated_at = ?
     WHERE order_id = ? AND period_start > (SELECT ended_at FROM contracts WHERE id = bills.contract_id)`,
    [at, orderId],
  )
}
