/*
 * Works out where a bill stands and what may still be taken for it, from the sums on the bill and
 * a time handed in; nothing is read or written here. The remainder from payableOf decides whether
 * billState treats a bill as closed, and a planned payment is measured against a remainder too, so
 * what is shown as owed and what is accepted can agree.
 */
import { daysBetween } from '../../../core/format/day'
import { wholeRupiah } from '../../../core/format/money'
import type { KosBill } from '../bills/bill-types'
import { lateFrom } from './calendar'

export interface KosBillState {
  status: 'VOID' | 'REFUNDED' | 'PAID' | 'OVERDUE' | 'PARTIAL' | 'UNPAID'
  paid: number
  remaining: number
  late: boolean
  daysLate: number
}

type BillPaymentPlan =
  { ok: false; reason: 'zero' | 'too-much' } | { ok: true; amount: number; settles: boolean }

export function billState(bill: KosBill, now: number): KosBillState {
  const paid = wholeRupiah(bill.paid)
  const remaining = payableOf(bill)
  // Asked before the date, so a bill with nothing left to pay is never late.
  if (remaining === 0) return { status: closedStatus(bill), paid, remaining, late: false, daysLate: 0 }
  // A bill due on 6 March turns late at midnight on the 7th, with daysLate at 1.
  if (now >= lateFrom(bill.dueAt))
    return { status: 'OVERDUE', paid, remaining, late: true, daysLate: daysBetween(bill.dueAt, now) }
  return { status: paid > 0 ? 'PARTIAL' : 'UNPAID', paid, remaining, late: false, daysLate: 0 }
}

/** What can still be taken for a bill. Rent that was refunded is not owed again while its order pays the bill. */
export function payableOf({ status, total, paid, orderBalance }: KosBill): number {
  return status === 'OPEN' ? Math.max(Math.min(total - paid, orderBalance ?? total), 0) : 0
}

/** Money was booked on it, so its lines stand for good. */
export const isLocked = (bill: KosBill) => bill.orderBalance !== null

export const isEditable = (bill: KosBill) => bill.status === 'OPEN' && !isLocked(bill)

export function planBillPayment(offered: number, remaining: number): BillPaymentPlan {
  const amount = Math.round(offered)
  // Negated so that NaN is refused too; 0.4 rounds to 0 and is refused the same way.
  if (!(amount > 0)) return { ok: false, reason: 'zero' }
  if (amount > remaining) return { ok: false, reason: 'too-much' }
  return { ok: true, amount, settles: amount === remaining }
}

/**
 * Meant for a bill with nothing remaining. A total of 0 with no refund counts as PAID.
 */
function closedStatus({ status, paid, refunded }: KosBill): KosBillState['status'] {
  if (status === 'VOID') return 'VOID'
  return paid === 0 && refunded > 0 ? 'REFUNDED' : 'PAID'
}
