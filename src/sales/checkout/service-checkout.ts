import { wholeRupiah } from '../../core/format/money'
import type { ServiceLink } from '../../editions/booking/sale/service-link'

type Link = Pick<ServiceLink, 'kind' | 'id'> | null | undefined

/** What checking a service record out does to the cart: show it, refuse, or take its place. */
export function checkoutDecision(inCart: Link, wanted: Link): 'open' | 'blocked' | 'load' {
  if (sameLink(inCart, wanted)) return 'open'
  return inCart ? 'blocked' : 'load'
}

export function sameLink(a: Link, b: Link): boolean {
  return Boolean(a && b && a.kind === b.kind && a.id === b.id)
}

export interface DepositSplit {
  /** The part that pays this sale. */
  fromDeposit: number
  dueNow: number
  /** What goes back to the customer. */
  refund: number
}

export function depositSplit(deposit: number | null | undefined, total: number): DepositSplit {
  const usable = wholeRupiah(deposit ?? 0)
  const fromDeposit = Math.min(usable, Math.max(total, 0))
  return { fromDeposit, dueNow: total - fromDeposit, refund: usable - fromDeposit }
}
