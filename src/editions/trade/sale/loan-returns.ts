import { type CleanPart, takeFromParts } from '../../../sales/payment/tendering'

export interface OpenLoan {
  id: string
  qtyOut: number
  qtyReturned: number
  /** Taken for the whole loan. */
  deposit: number
  /** How that was paid, in the order in which it goes back. */
  paidBy: readonly CleanPart[]
  depositRefunded: number
  lostQty?: number
  depositForfeited?: number
}

/** What comes back of one loan. */
export interface LoanReturn {
  id: string
  qty: number
  refund: number
  /** How the refund is paid: as the deposit was. */
  ways: CleanPart[]
}

type ReturnPlan =
  | { ok: true; parts: LoanReturn[]; refund: number; held: number }
  | { ok: false; reason: 'invalid' | 'too-many'; held: number }

/**
 * Spreads returned containers over the loans in their order. Deposits come back in proportion; the
 * return that closes a loan hands back all that is left, so that the refunds add up to the deposit.
 */
export function planReturn(loans: readonly OpenLoan[], qty: number): ReturnPlan {
  const held = loans.reduce((sum, loan) => sum + loanOpenQty(loan), 0)
  if (!isCount(qty)) return { ok: false, reason: 'invalid', held }
  if (qty > held) return { ok: false, reason: 'too-many', held }

  const parts: LoanReturn[] = []
  let rest = qty
  for (const loan of loans) {
    const open = loanOpenQty(loan)
    const take = Math.min(open, rest)
    if (take === 0) continue
    const openDeposit = loanOpenDeposit(loan)
    const share = Math.round((loan.deposit * take) / loan.qtyOut)
    const refund = take === open ? openDeposit : Math.min(openDeposit, share)
    parts.push({ id: loan.id, qty: take, refund, ways: refundWays(loan, refund) })
    rest -= take
  }
  return { ok: true, parts, refund: parts.reduce((sum, part) => sum + part.refund, 0), held }
}

/** What went back before has used up the first of the ways by which the deposit came. */
export function refundWays({ paidBy, depositRefunded }: OpenLoan, refund: number): CleanPart[] {
  return takeFromParts(takeFromParts(paidBy, depositRefunded).rest, refund).taken
}

/** A whole number of containers, of one or more. */
export const isCount = (qty: number): boolean => Number.isInteger(qty) && qty > 0

export function loanOpenQty({ qtyOut, qtyReturned, lostQty = 0 }: OpenLoan): number {
  return Math.max(qtyOut - qtyReturned - lostQty, 0)
}

export function loanOpenDeposit({ deposit, depositRefunded, depositForfeited = 0 }: OpenLoan): number {
  return Math.max(deposit - depositRefunded - depositForfeited, 0)
}
