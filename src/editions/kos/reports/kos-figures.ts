import { type DateRange, shiftMonth, startOfMonth } from '../../../core/format/dates'
import { DAY } from '../../../core/format/day'
import { type AgingTotals, agingTotals } from '../../../customers/kasbon/credit-rules'
import { groupRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import { billState } from '../billing/bill-state'
import type { KosBill } from '../bills/bill-types'
import type { BilledRow, IncomeRow } from './kos-report-store'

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

/** The months of the range, up to the present one or the last row's. A range without a beginning begins with its rows. */
export function incomeByMonth(
  income: readonly IncomeRow[],
  billed: readonly IncomeRow[],
  range: DateRange,
  now: number,
) {
  const times = [...income, ...billed].map(({ at }) => at)
  const first = range.from || times.reduce((earliest, at) => Math.min(earliest, at), now)
  const last = times.reduce((latest, at) => Math.max(latest, at), now)
  const end = Math.min(range.to, shiftMonth(last, 1))
  const sums = { billed: sumsByMonth(billed), collected: sumsByMonth(income) }
  const months = []
  for (let start = startOfMonth(first); start < end; start = shiftMonth(start, 1)) {
    months.push({ start, billed: sums.billed.get(start) ?? 0, collected: sums.collected.get(start) ?? 0 })
  }
  return months
}

function sumsByMonth(rows: readonly IncomeRow[]): Map<number, number> {
  const months = groupRows(rows, ({ at }) => startOfMonth(at))
  return new Map(months.map(([start, ofMonth]) => [start, roundSum(sumOf(ofMonth, 'amount'))]))
}

/** How much of these bills is paid, in whole percent. */
export function collectionRate(bills: readonly BilledRow[]): number {
  const billed = sumOf(bills, 'amount')
  const paidPart = bills.reduce((sum, { amount, paid }) => sum + Math.min(paid, amount), 0)
  return billed > 0 ? Math.round((paidPart * 100) / billed) : 0
}
