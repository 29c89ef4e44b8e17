import { type DateRange, shiftMonth } from '../../../core/format/dates'
import { DAY } from '../../../core/format/day'
import { type AgingTotals, agingTotals } from '../../../customers/kasbon/credit-rules'
import { roundSum, sumOf } from '../../../reports/frame/row-sums'
import { billState } from '../billing/bill-state'
import type { KosBill } from '../bills/bill-types'
import type { BilledRow, IncomeRow } from './kos-report-store'

const MAX_MONTHS = 24

interface KosTenantArrears {
  /** The id of the contract. */
  key: string
  name: string
  subject: string
  remaining: number
  bills: number
  oldestDue: number
  daysLate: number
}

/** By the days that each bill is late, just as the table of tenants counts them. */
export function arrearsBuckets(bills: readonly KosBill[], now: number): AgingTotals {
  const debts = bills
    .map((bill) => billState(bill, now))
    .filter(({ remaining }) => remaining > 0)
    .map(({ remaining, late, daysLate }) => ({
      balanceDue: remaining,
      dueAt: late ? now - daysLate * DAY : now + DAY,
    }))
  return agingTotals(debts, now)
}

/** Who owes most comes first. A tenant who has moved is named with the room of the first bill given. */
export function arrearsByTenant(bills: readonly KosBill[], now: number): KosTenantArrears[] {
  const tenants = new Map<string, KosTenantArrears>()
  for (const bill of bills) {
    const { remaining, daysLate } = billState(bill, now)
    if (remaining === 0) continue
    const { contractId: key, tenantName, subject, dueAt } = bill
    const tenant = tenants.get(key) ?? {
      key,
      name: tenantName ?? '-',
      subject,
      remaining: 0,
      bills: 0,
      oldestDue: dueAt,
      daysLate,
    }
    tenant.remaining += remaining
    tenant.bills++
    tenant.oldestDue = Math.min(tenant.oldestDue, dueAt)
    tenant.daysLate = Math.max(tenant.daysLate, daysLate)
    tenants.set(key, tenant)
  }
  return [...tenants.values()].sort((a, b) => b.remaining - a.remaining || a.oldestDue - b.oldestDue)
}

/** The first months of the range, up to the present one. A range without a beginning begins with its rows. */
export function incomeByMonth(
  income: readonly IncomeRow[],
  billed: readonly IncomeRow[],
  range: DateRange,
  now: number,
) {
  const first = range.from || [...income, ...billed].reduce((earliest, { at }) => Math.min(earliest, at), now)
  const end = Math.min(range.to, shiftMonth(now, 1))
  return Array.from({ length: MAX_MONTHS }, (_, index) => shiftMonth(first, index))
    .filter((start) => start < end)
    .map((start) => {
      const next = shiftMonth(start, 1)
      const sumIn = (rows: readonly IncomeRow[]) =>
        roundSum(
          sumOf(
            rows.filter(({ at }) => at >= start && at < next),
            'amount',
          ),
        )
      return { start, billed: sumIn(billed), collected: sumIn(income) }
    })
}

/** How much of these bills is paid, in whole percent. */
export function collectionRate(bills: readonly BilledRow[]): number {
  const billed = sumOf(bills, 'amount')
  const paidPart = bills.reduce((sum, { amount, paid }) => sum + Math.min(paid, amount), 0)
  return billed > 0 ? Math.round((paidPart * 100) / billed) : 0
}
