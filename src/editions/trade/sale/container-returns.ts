import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { OrderActionError } from '../../../sales/orders/order-action-error'
import { recordDrawerCash } from '../../../sales/shifts/shift-store'
import {
  CANCEL_EMPTIES_SQL,
  CANCEL_LOANS_SQL,
  EMPTY_STOCK_TAKE_SQL,
  LOAN_RETURN_SQL,
  LOANS_RETURNED_SQL,
} from './container-statements'
import { type ContainerReturn, planGoodsReturn, type ReturnedLine } from './goods-return'
import { listBuyerLoans } from './trade-sale-store'

type LoanReturn = ContainerReturn['loans'][number]

/** Containers that come back full with refunded goods; what it gives is owed to the customer beside the refund. */
export async function takeBackFullWithin(
  tx: Statements,
  orderId: string,
  lines: readonly ReturnedLine[],
  { at, userId }: { at: number; userId: string | null },
): Promise<LoanReturn[]> {
  if (!hasFeature('containers')) return []
  const { empties, loans, isTooMany } = planGoodsReturn(lines, await listBuyerLoans(tx, orderId))
  if (isTooMany || !(await returnLoansWithin(tx, loans, { at, userId })))
    throw new OrderActionError('containers-gone')
  for (const { productId, qty } of empties) await tx.run(EMPTY_STOCK_TAKE_SQL, [qty, at, productId])
  return loans
}

/** Each deposit goes back the way it was paid. False when a loan has moved on since it was read. */
export async function returnLoansWithin(
  tx: Statements,
  loans: readonly LoanReturn[],
  by: { at: number; userId?: string | null },
): Promise<boolean> {
  for (const { id, qty, refund, method } of loans) {
    const { changes } = await tx.run(LOAN_RETURN_SQL, [qty, refund, by.at, id])
    if (changes !== 1) return false
    const entry = { direction: 'OUT', kind: 'refund', source: 'CONTAINER' } as const
    await recordDrawerCash(tx, { ...entry, amount: refund, method, ...by })
  }
  return true
}

/** Once containers have come back for a sale, it can only be refunded. */
export async function hasReturnedContainers(tx: Statements, orderId: string): Promise<boolean> {
  if (!hasFeature('containers')) return false
  const loans = await tx.getFirst<{ n: number }>(LOANS_RETURNED_SQL, [orderId])
  return (loans?.n ?? 0) > 0
}

/** A canceled sale takes back what it lent, and pays back what it held for that. */
export async function takeBackContainersWithin(
  tx: Statements,
  orderId: string,
  by: { at: number; userId: string | null },
): Promise<void> {
  if (!hasFeature('containers')) return
  await tx.run(CANCEL_EMPTIES_SQL, [orderId, by.at])
  const loans = await tx.getAll<{ amount: number; method: string | null }>(
    `SELECT deposit_amount - deposit_refunded AS amount, deposit_method AS method FROM container_loans
     WHERE order_id = ? AND deleted_at IS NULL`,
    [orderId],
  )
  await tx.run(CANCEL_LOANS_SQL, [orderId, by.at])
  for (const { amount, method } of loans) {
    const entry = { direction: 'OUT', kind: 'refund', source: 'CONTAINER' } as const
    await recordDrawerCash(tx, { ...entry, amount, method, ...by })
  }
}
