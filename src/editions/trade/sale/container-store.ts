import type { Statements } from '../../../core/database/database'
import { MONEY_METHODS } from '../../../core/shop/payment-methods'
import type { SqlValue } from '../../../platform/sqlite/statement'
import { type CleanPart, normalizeParts } from '../../../sales/payment/tendering'
import type { BuyerLoan } from './goods-return'

/** Returnable containers that changed hands with a sale, and what became of the lent ones. */
export interface ContainerShare {
  /** Swapped for an empty one. */
  swap: number
  /** Lent. */
  fresh: number
  /** Taken for the lent ones. */
  deposit: number
  depositPaidBy: CleanPart[]
  returned: number
  lost: number
}

/** Null for a sale that neither swapped nor lent any. */
export async function getContainerShare(db: Statements, orderId: string): Promise<ContainerShare | null> {
  const [counts, loans] = await Promise.all([
    db.getFirst<{ swap: number; fresh: number }>(
      `SELECT COALESCE(SUM(ROUND(qty)) FILTER (WHERE container_mode = 'SWAP'), 0) AS swap,
         COALESCE(SUM(ROUND(qty)) FILTER (WHERE container_mode = 'NEW'), 0) AS fresh
       FROM order_items WHERE order_id = ?`,
      [orderId],
    ),
    // Those of a canceled sale too.
    readLoans(db, 'container_loans l WHERE l.order_id = ?', [orderId]),
  ])
  if (!counts || (counts.swap === 0 && counts.fresh === 0)) return null
  const depositPaidBy = normalizeParts(loans.flatMap(({ paidBy }) => paidBy))
  return {
    ...counts,
    deposit: depositPaidBy.reduce((sum, { amount }) => sum + amount, 0),
    depositPaidBy,
    returned: loans.reduce((sum, { qtyReturned }) => sum + qtyReturned, 0),
    lost: loans.reduce((sum, { lostQty = 0 }) => sum + lostQty, 0),
  }
}

/**
 * What the buyer still holds of the products that a sale lent, in the order in which a return settles it: the
 * loans of the sale itself first. Empties of a later sale may have closed those, so the others follow.
 */
export function listBuyerLoans(db: Statements, orderId: string): Promise<BuyerLoan[]> {
  return readLoans(
    db,
    `container_loans own
     JOIN container_loans l ON l.customer_id = own.customer_id AND l.product_id = own.product_id
     WHERE own.order_id = ?1 AND l.deleted_at IS NULL AND l.qty_returned + l.lost_qty < l.qty_out
     ORDER BY l.order_id IS ?1 DESC, l.created_at, l.id`,
    [orderId],
  )
}

/** Loans from `source`, where they are called `l`. */
export async function readLoans(
  db: Statements,
  source: string,
  params: readonly SqlValue[],
): Promise<BuyerLoan[]> {
  const rows = await db.getAll<Omit<BuyerLoan, 'paidBy'> & { paidBy: string }>(
    `SELECT l.id, l.product_id AS productId, l.qty_out AS qtyOut, l.qty_returned AS qtyReturned,
       l.deposit_amount AS deposit, l.deposit_refunded AS depositRefunded, l.lost_qty AS lostQty,
       l.deposit_forfeited AS depositForfeited, ${DEPOSIT_PARTS_SQL} AS paidBy
     FROM ${source}`,
    params,
  )
  return rows.map((loan) => ({ ...loan, paidBy: depositPartsFrom(loan.paidBy) }))
}

/** Empties of a product that came into the shop. */
export async function addEmptiesWithin(
  tx: Statements,
  { productId, qty }: { productId: string; qty: number },
  at: number,
): Promise<void> {
  await tx.run('UPDATE products SET empty_stock = ROUND(empty_stock + ?, 3), updated_at = ? WHERE id = ?', [
    qty,
    at,
    productId,
  ])
}

/** What each method paid of a deposit, as it is stored. */
export function storedDepositParts(parts: readonly CleanPart[]): string {
  return JSON.stringify(Object.fromEntries(parts.map(({ method, amount }) => [method, amount])))
}

/** What each method paid of the deposit for a loan `l`, as JSON. */
export const DEPOSIT_PARTS_SQL = `
  COALESCE(l.deposit_parts, json_object(COALESCE(l.deposit_method, 'CASH'), l.deposit_amount))`

/** Cash first, so that it is what goes back first. */
function depositPartsFrom(stored: string): CleanPart[] {
  const amounts: Readonly<Record<string, number>> = JSON.parse(stored)
  return normalizeParts(MONEY_METHODS.map((method) => ({ method, amount: amounts[method] ?? 0 })))
}
