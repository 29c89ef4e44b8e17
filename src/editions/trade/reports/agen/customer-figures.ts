import { DAY, daysSince } from '../../../../core/format/day'
import { byName } from '../../../../core/format/name-order'

/** In days. */
export const DORMANT_CHOICES = [14, 30, 60] as const

/** A customer's sales: how many, and when the last was. */
export interface CustomerLastRow {
  customerId: string
  name: string
  orders: number
  lastAt: number
}

export interface CustomerSalesRow extends CustomerLastRow {
  /** After refunds. */
  revenue: number
  firstAt: number
}

/** The best first; `everyDays` is the usual time between two of their sales. */
export function customerStats(rows: readonly CustomerSalesRow[]) {
  return rows
    .map((row) => ({
      ...row,
      revenue: Math.round(row.revenue),
      everyDays:
        row.orders > 1 ? Math.round(((row.lastAt - row.firstAt) * 10) / DAY / (row.orders - 1)) / 10 : null,
    }))
    .sort((a, b) => b.revenue - a.revenue || b.orders - a.orders || byName(a, b))
}

/** Those who have bought nothing for so many days, the longest away first. */
export function dormantCustomers(rows: readonly CustomerLastRow[], now: number, days: number) {
  return rows
    .map((row) => ({ ...row, daysAgo: daysSince(row.lastAt, now) }))
    .filter(({ daysAgo }) => daysAgo >= days)
    .sort((a, b) => b.daysAgo - a.daysAgo || byName(a, b))
}
