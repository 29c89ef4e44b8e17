export interface OpenLoan {
  id: string
  qtyOut: number
  qtyReturned: number
  /** Taken for the whole loan. */
  deposit: number
  depositRefunded: number
  lostQty?: number
  depositForfeited?: number
}

type ReturnPlan =
  | { ok: true; parts: { id: string; qty: number; refund: number }[]; refund: number; held: number }
  | { ok: false; reason: 'invalid' | 'too-many'; held: number }

/**
 * Spreads returned containers over the loans in their order. Deposits come back in proportion; the
 * return that closes a loan hands back all that is left, so that the refunds add up to the deposit.
 */
export function planReturn(loans: readonly OpenLoan[], qty: number): ReturnPlan {
  const held = loans.reduce((sum, loan) => sum + loanOpenQty(loan), 0)
  if (!isCount(qty)) return { ok: false, reason: 'invalid', held }
  if (qty > held) return { ok: false, reason: 'too-many', held }

  const parts: { id: string; qty: number; refund: number }[] = []
  let rest = qty
  for (const loan of loans) {
    const open = loanOpenQty(loan)
    const take = Math.min(open, rest)
    if (take === 0) continue
    const openDeposit = loanOpenDeposit(loan)
    const share = Math.round((loan.deposit * take) / loan.qtyOut)
    parts.push({ id: loan.id, qty: take, refund: take === open ? openDeposit : Math.min(openDeposit, share) })
    rest -= take
  }
  return { ok: true, parts, refund: parts.reduce((sum, part) => sum + part.refund, 0), held }
}

/** A whole number of containers, of one or more. */
export const isCount = (qty: number): boolean => Number.isInteger(qty) && qty > 0

export function loanOpenQty({ qtyOut, qtyReturned, lostQty = 0 }: OpenLoan): number {
  return Math.max(qtyOut - qtyReturned - lostQty, 0)
}

export function loanOpenDeposit({ deposit, depositRefunded, depositForfeited = 0 }: OpenLoan): number {
  return Math.max(deposit - depositRefunded - depositForfeited, 0)
}
