import type { Statements } from '../../core/database/database'
import { DEPOSIT_PARTS_SQL } from '../../editions/trade/sale/container-statements'

export interface TillPayment {
  method: string
  amount: number
}

/**
 * The names of a sale's payment methods: its own stands for a debt, or where nothing was paid. `paid` are the
 * methods of its payments, the largest first.
 */
export function saleMethods(paymentMethod: string | null, paid: readonly string[]): string[] {
  const isOwn = paymentMethod !== null && (paymentMethod === 'KASBON' || paid.length === 0)
  return [...new Set([...(isOwn ? [paymentMethod] : []), ...paid])]
}

/** True where a deposit or old gold had paid all of a sale before it was made: the till took nothing for it. */
export function isPaidBefore(total: number, held: number): boolean {
  return held > 0 && held >= total
}

/**
 * What a split sale took at the till, the largest part first: with the deposit for lent containers, and without
 * what a deposit or old gold had paid before.
 */
export function listSplitPayments(db: Statements, orderId: string): Promise<TillPayment[]> {
  return db.getAll<TillPayment>(
    `SELECT method, SUM(amount) AS amount FROM (
       SELECT method, amount FROM payments WHERE order_id = ?1 AND type = 'SALE' AND note IS NULL
       UNION ALL SELECT p.key, p.value FROM container_loans l, json_each(${DEPOSIT_PARTS_SQL}) p
         WHERE l.order_id = ?1 AND p.value > 0)
     GROUP BY method ORDER BY amount DESC, method`,
    [orderId],
  )
}
