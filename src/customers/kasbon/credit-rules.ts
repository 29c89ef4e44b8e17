import { DAY } from '../../core/format/day'
export const AGING_BUCKETS = ['CURRENT', 'D0_7', 'D8_30', 'D31'] as const
export type AgingBucket = (typeof AGING_BUCKETS)[number]

export type AgingTotals = Record<AgingBucket, { amount: number; count: number }>

export type CreditMode = 'OFF' | 'WARN' | 'BLOCK'

interface PaymentAllocation {
  /** Only the debts that receive something. */
  allocations: { id: string; amount: number }[]
  applied: number
  /** What found no debt. */
  unapplied: number
}

export function dueDateFor(from: number, days: number): number {
  return from + termOf(days)
}

/** A number of days as milliseconds; a negative one is none. */
export function termOf(days: number): number {
  return Math.max(Math.round(days), 0) * DAY
}

/** Negative before the due time, 0 during the first 24 hours after it. */
export function daysOverdue(dueAt: number, now: number): number {
  return Math.floor((now - dueAt) / DAY)
}

/** What is past its date, and since how many days the oldest of it; null while nothing is. */
export function overdueDebt(
  debts: readonly { dueAt: number; balanceDue: number }[],
  now: number,
): { amount: number; days: number } | null {
  const late = debts.filter(({ dueAt }) => dueAt <= now)
  if (late.length === 0) return null
  return {
    amount: late.reduce((sum, { balanceDue }) => sum + balanceDue, 0),
    days: Math.max(...late.map(({ dueAt }) => daysOverdue(dueAt, now))),
  }
}

export function agingBucket(dueAt: number, now: number): AgingBucket {
  const days = daysOverdue(dueAt, now)
  if (days < 0) return 'CURRENT'
  if (days <= 7) return 'D0_7'
  return days <= 30 ? 'D8_30' : 'D31'
}

export function agingTotals(
  debts: readonly { dueAt: number; balanceDue: number }[],
  now: number,
): AgingTotals {
  const empty = () => ({ amount: 0, count: 0 })
  const totals: AgingTotals = { CURRENT: empty(), D0_7: empty(), D8_30: empty(), D31: empty() }
  for (const { dueAt, balanceDue } of debts) {
    const total = totals[agingBucket(dueAt, now)]
    total.amount += balanceDue
    total.count++
  }
  return totals
}

/** Clears the debts one after the other, in their order. */
export function allocatePayment(
  debts: readonly { id: string; balanceDue: number }[],
  amount: number,
): PaymentAllocation {
  const paid = Math.max(Math.round(amount) || 0, 0)
  const allocations: PaymentAllocation['allocations'] = []
  let unapplied = paid
  for (const { id, balanceDue } of debts) {
    const part = Math.min(unapplied, balanceDue)
    if (part <= 0) continue
    allocations.push({ id, amount: part })
    unapplied -= part
  }
  return { allocations, applied: paid - unapplied, unapplied }
}

/** What a payment holds beyond the debt. */
export function overpayment(balance: number, amount: number): number {
  return Math.max(Math.round(amount) - Math.max(balance, 0), 0)
}

export function resolveCreditMode(setting: string | null | undefined): CreditMode {
  return setting === 'WARN' || setting === 'BLOCK' ? setting : 'OFF'
}

/** Reaching the limit is allowed, passing it is not. */
export function creditCheck(
  mode: CreditMode,
  limit: number | null,
  owed: number,
  amount: number,
): { state: 'ok' | 'warn' | 'block'; over: number } {
  const over = mode !== 'OFF' && limit !== null && limit > 0 ? owed + amount - limit : 0
  if (over <= 0) return { state: 'ok', over: 0 }
  return { state: mode === 'BLOCK' ? 'block' : 'warn', over }
}
