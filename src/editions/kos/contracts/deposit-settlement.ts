import { startOfDay } from '../../../core/format/day'
import { allocatePayment } from '../../../customers/kasbon/credit-rules'
import { sumOf } from '../../../reports/frame/row-sums'
import { payableOf } from '../billing/bill-state'
import type { KosBill } from '../bills/bill-types'
import type { KosContract } from './contract-store'

export interface DepositSettlement {
  /** Only the bills that receive something. */
  toBills: { id: string; amount: number }[]
  arrearsLeft: number
  damageFromDeposit: number
  damageOwed: number
  refund: number
}

export function depositHeld({ depositAmount, depositUsed, depositRefunded }: KosContract): number {
  return Math.max(depositAmount - depositUsed - depositRefunded, 0)
}

/**
 * What a tenant who leaves now still has to pay, the oldest first. The running period counts in full; one
 * that has not begun falls away.
 */
export function arrearsAtCheckOut(bills: readonly KosBill[], now: number): KosBill[] {
  return bills
    .filter((bill) => payableOf(bill) > 0 && !isAhead(bill, now))
    .sort((a, b) => a.periodStart - b.periodStart)
}

/** The bills of periods that have not begun, as far as something was paid on them. */
export function paidAhead(bills: readonly KosBill[], now: number): KosBill[] {
  return bills.filter((bill) => bill.status === 'OPEN' && bill.paid > 0 && isAhead(bill, now))
}

const isAhead = ({ periodStart }: KosBill, now: number) => periodStart > startOfDay(now)

/** The deposit pays the bills in their order, then the damage; the rest goes back. */
export function settleDeposit(held: number, arrears: readonly KosBill[], damage: number): DepositSettlement {
  const debts = arrears.map((bill) => ({ id: bill.id, balanceDue: payableOf(bill) }))
  const { allocations, applied, unapplied } = allocatePayment(debts, held)
  const damageFromDeposit = Math.min(unapplied, damage)
  return {
    toBills: allocations,
    arrearsLeft: sumOf(debts, 'balanceDue') - applied,
    damageFromDeposit,
    damageOwed: damage - damageFromDeposit,
    refund: unapplied - damageFromDeposit,
  }
}
