/*
 * Books lent containers back in after a refund of goods, a return or a canceled sale, and pays out
 * the deposits due. Each function writes several rows through the `tx` it is given and undoes
 * nothing itself, so the caller has to hold the transaction and roll it back on an error or a
 * false result.
 */
import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { OrderActionError } from '../../../sales/orders/order-action-error'
import type { CleanPart } from '../../../sales/payment/tendering'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import { listBuyerLoans, readLoans } from './container-store'
import { planGoodsReturn, type ReturnedLine } from './goods-return'
import { type LoanReturn, loanOpenDeposit, refundWays } from './loan-returns'

/** Containers that come back full with refunded goods; what it gives is owed to the customer beside the refund. */
export async function takeBackFullWithin(
  tx: Statements,
  orderId: string,
  lines: readonly ReturnedLine[],
  { at, userId }: { at: number; userId: string | null },
): Promise<LoanReturn[]> {
  if (!hasFeature('containers')) return []
  const { empties, loans, isTooMany } = planGoodsReturn(lines, await listBuyerLoans(tx, orderId))
  // The plan is checked first, so a refused one writes nothing.
  if (isTooMany || !(await returnLoansWithin(tx, loans, { at, userId })))
    throw new OrderActionError('containers-gone')
  for (const { productId, qty } of empties) {
    await tx.run(
      'UPDATE products SET empty_stock = MAX(0, ROUND(empty_stock - ?, 3)), updated_at = ? WHERE id = ?',
      [qty, at, productId],
    )
  }
  return loans
}

/** Each deposit goes back the way it was paid. False when a loan has moved on since it was read. */
export async function returnLoansWithin(
  tx: Statements,
  loans: readonly LoanReturn[],
  by: { at: number; userId?: string | null },
): Promise<boolean> {
  for (const { id, qty, refund, ways } of loans) {
    // The limit is tested in the update itself, against the row as it is now. With 3 out, 1
    // returned and 1 lost, one more passes, but two match no row.
    const { changes } = await tx.run(
      `UPDATE container_loans SET qty_returned = qty_returned + ?1, deposit_refunded = deposit_refunded + ?2,
         returned_at = ?3, updated_at = ?3
       WHERE id = ?4 AND deleted_at IS NULL AND qty_returned + lost_qty + ?1 <= qty_out`,
      [qty, refund, by.at, id],
    )
    // Loans earlier in the list are already written by then.
    if (changes !== 1) return false
    await payBackWithin(tx, ways, by)
  }
  return true
}

/** A canceled sale takes back what it lent, and pays back what it held for that. */
export async function takeBackContainersWithin(
  tx: Statements,
  orderId: string,
  by: { at: number; userId: string | null },
): Promise<void> {
  if (!hasFeature('containers')) return
  // Rounds each line before adding, as the sale does: two lines of 0.4 give 0, not 1. The WHERE
  // clause limits this to swapped products; for others the sum would be NULL.
  await tx.run(
    `UPDATE products SET updated_at = ?2, empty_stock = MAX(0, ROUND(empty_stock - (
       SELECT SUM(ROUND(qty)) FROM order_items
       WHERE order_id = ?1 AND container_mode = 'SWAP' AND product_id = products.id
     )))
     WHERE id IN (SELECT product_id FROM order_items WHERE order_id = ?1 AND container_mode = 'SWAP')`,
    [orderId, by.at],
  )
  // Has to come before the update below, which hides these loans and marks their deposits as fully
  // refunded.
  const loans = await readLoans(tx, 'container_loans l WHERE l.order_id = ? AND l.deleted_at IS NULL', [
    orderId,
  ])
  await tx.run(
    `UPDATE container_loans SET deleted_at = ?2, updated_at = ?2, deposit_refunded = deposit_amount
     WHERE order_id = ?1 AND deleted_at IS NULL`,
    [orderId, by.at],
  )
  for (const loan of loans) await payBackWithin(tx, refundWays(loan, loanOpenDeposit(loan)), by)
}

async function payBackWithin(
  tx: Statements,
  ways: readonly CleanPart[],
  by: { at: number; userId?: string | null },
): Promise<void> {
  // One drawer entry is made per payment way, and none for an empty list.
  const entry = { direction: 'OUT', kind: 'refund', source: 'CONTAINER' } as const
  for (const way of ways) await recordDrawerCash(tx, { ...entry, ...way, ...by })
}
