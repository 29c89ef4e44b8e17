import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import { EMPTY_STOCK_TAKE_SQL, LOAN_RETURN_SQL } from '../../editions/trade/sale/container-statements'
import {
  type ContainerReturn,
  planGoodsReturn,
  type ReturnedLine,
} from '../../editions/trade/sale/goods-return'
import { listBuyerLoans } from '../../editions/trade/sale/trade-sale-store'
import { recordDrawerCash } from '../shifts/shift-store'
import { OrderActionError } from './order-action-error'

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
