/*
 * Works out the customer, points and tier figures from rows that the stores have read. The
 * functions are pure and leave their input as it is, since they sort copies. `summarizeCustomers`
 * relies on `firstAt` reaching back over all time, not just the period; otherwise every buyer
 * would look new. Points and tiers are separate paths that share only the grouping and summing
 * helpers.
 */
import type { DateRange } from '../../../core/format/dates'
import { dayIndex } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { effectiveTier, type MembershipTier } from '../../../customers/membership/loyalty-rules'
import type { MemberSpend } from '../../../customers/membership/membership-store'
import { groupRows, sumOf } from '../../frame/row-sums'
import { averageOf } from '../../maths/number-texts'
import type { CustomerSalesRow } from './customer-sales-store'

interface CustomerSummary {
  active: number
  /** Those whose first sale lies in the period. */
  fresh: number
  /**
   * Active customers who are not fresh, so the two add up to `active`.
   */
  returning: number
  /** The fraction that bought twice or more. */
  repeatRate: number
  spend: number
  freshSpend: number
  returningSpend: number
  average: number
  /** All of them, the best first. */
  top: CustomerSalesRow[]
  /**
   * Days without a new customer are left out, not listed with 0.
   */
  freshDays: { day: number; count: number }[]
}

export interface LedgerSums {
  type: string
  /**
   * Signed as in the ledger: redemptions are negative.
   */
  points: number
  times: number
}

export interface PointTotals {
  earned: number
  earnedTimes: number
  redeemed: number
  redeemedTimes: number
}

interface TierBucket {
  key: string
  name: string
  color: string | null
  count: number
  /**
   * Spent over the customers' lifetime, not in a period.
   */
  spend: number
}

/** The key of the customers without a tier. */
export const NO_TIER = '-'

export const isFresh = ({ firstAt }: CustomerSalesRow, { from, to }: DateRange) =>
  firstAt >= from && firstAt < to

export function summarizeCustomers(
  rows: readonly CustomerSalesRow[],
  from: number,
  to: number,
  offsetMs: number,
): CustomerSummary {
  const fresh = rows.filter((row) => isFresh(row, { from, to }))
  const spend = sumOf(rows, 'spend')
  const freshSpend = sumOf(fresh, 'spend')
  // Dividing by at least 1 makes the repeat rate 0 for an empty period instead of NaN. Equal
  // spenders are ranked by number of sales, then by name.
  return {
    active: rows.length,
    fresh: fresh.length,
    returning: rows.length - fresh.length,
    repeatRate: rows.filter(({ orders }) => orders >= 2).length / Math.max(rows.length, 1),
    spend,
    freshSpend,
    returningSpend: spend - freshSpend,
    average: averageOf(spend, rows.length),
    top: rows.toSorted((a, b) => b.spend - a.spend || b.orders - a.orders || byName(a, b)),
    freshDays: groupRows(fresh, ({ firstAt }) => dayIndex(firstAt, offsetMs))
      .map(([day, group]) => ({ day, count: group.length }))
      .sort((a, b) => a.day - b.day),
  }
}

/** Adjustments and reversals are neither earned nor redeemed. */
export function pointTotals(rows: readonly LedgerSums[]): PointTotals {
  const earned = rows.filter(({ type }) => type === 'EARN')
  const redeemed = rows.filter(({ type }) => type === 'REDEEM')
  // Redeemed points sum to a negative number, such as -300 - 200, and are shown as 500.
  return {
    earned: sumOf(earned, 'points'),
    earnedTimes: sumOf(earned, 'times'),
    redeemed: Math.abs(sumOf(redeemed, 'points')),
    redeemedTimes: sumOf(redeemed, 'times'),
  }
}

/** Every tier from the lowest up, also an empty one, and last those without a tier. */
export function tierDistribution(
  tiers: readonly MembershipTier[],
  customers: readonly MemberSpend[],
): TierBucket[] {
  // `effectiveTier` weighs an assigned tier and the lifetime spend together, so a customer can
  // count for a tier without having its id stored.
  const members = new Map(
    groupRows(
      customers,
      ({ tierId, lifetimeSpend }) => effectiveTier(tiers, tierId, lifetimeSpend).tier?.id ?? NO_TIER,
    ),
  )
  // The grade ranks first; the minimum spend only separates tiers of equal grade.
  const ranked = tiers.toSorted((a, b) => a.grade - b.grade || a.minSpend - b.minSpend)
  // The group without a tier is added as if it were one, under the key used for grouping above,
  // and so takes the same path. It stays last because it joins after the sorting.
  return [...ranked, { id: NO_TIER, name: '', color: null }].map(({ id, name, color }) => {
    const group = members.get(id) ?? []
    return { key: id, name, color, count: group.length, spend: sumOf(group, 'lifetimeSpend') }
  })
}
