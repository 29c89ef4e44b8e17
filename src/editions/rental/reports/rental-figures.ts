/*
 * Turns the rows of the rental report store into the groups, rankings and totals that the reports
 * show. The functions are free of database access and share no state; those that build a ranking
 * filter first, then group by a key, sum each group and sort the result. Amounts arrive with
 * refunds and payments already taken into account where the query does so, which means that the
 * same field name can stand for different sums.
 */
import { DAY, dayIndex, startOfDay } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { groupRows, sumOf } from '../../../reports/frame/row-sums'
import { averageOf } from '../../../reports/maths/number-texts'
import type { DaySales } from '../../../reports/maths/trend'
import { isOut } from '../rentals/due-list'
import { latenessOf } from '../sale/rental-periods'
import type {
  ClosedDepositTotals,
  EarnedRentalRow,
  OpenRentalRow,
  RentalFeeRow,
  RentalLossRow,
} from './rental-report-store'

/** A group goes by the name of its first row. */

export function revenueByItem(rows: readonly EarnedRentalRow[]) {
  return groupRows(rows, ({ productId }) => productId)
    .map(([key, own]) => ({
      key,
      name: own[0]?.name ?? '',
      rentals: own.length,
      units: sumOf(own, 'qty'),
      revenue: totalRent(own),
    }))
    .sort((a, b) => b.revenue - a.revenue || b.rentals - a.rentals || byName(a, b))
}

/** The whole rent falls on the day on which the item came back. */
export function dailyRent(rows: readonly EarnedRentalRow[], offsetMs: number): DaySales[] {
  // Days without a return get no entry, and orders counts rentals here, not sales.
  return groupRows(rows, ({ returnedAt }) => dayIndex(returnedAt, offsetMs))
    .map(([day, own]) => ({ day, orders: own.length, revenue: totalRent(own) }))
    .sort((a, b) => a.day - b.day)
}

/**
 * Takes earned and lost rows alike, though their rent differs: the first is less refunds, the
 * second is the full amount of the booking.
 */
export const totalRent = (rows: readonly { rent: number }[]) => sumOf(rows, 'rent')

export function topRenters(rows: readonly EarnedRentalRow[]) {
  const named = rows.filter(({ customerId }) => customerId)
  const renters = groupRows(named, ({ customerId }) => customerId ?? '')
    .map(([key, own]) => {
      const rent = totalRent(own)
      return {
        key,
        name: own[0]?.customerName ?? '',
        rentals: own.length,
        rent,
        avg: averageOf(rent, own.length),
      }
    })
    .sort((a, b) => b.rent - a.rent || b.rentals - a.rentals || byName(a, b))
  // Walk-ins are counted but not ranked, as nothing tells one from another. Three rows of which
  // two have a customer leave 1.
  return { renters, walkIns: rows.length - named.length }
}

/** What is out and has to be back by the end of today, the longest overdue first. */
export function dueRentals(open: readonly OpenRentalRow[], now: number) {
  // Exclusive, so a rental due later today is already in the list.
  const endOfToday = startOfDay(now) + DAY
  return open
    .filter(({ status, endAt }) => isOut(status) && endAt < endOfToday)
    .map((row) => ({ ...row, lateMs: latenessOf(row.endAt, now) }))
    .sort((a, b) => a.endAt - b.endAt)
}

export function feesByItem(rows: readonly RentalFeeRow[]) {
  // A return that left only a debt is no fee, and would raise the count of returns if it stayed.
  const charged = rows.filter(({ lateFee, damageFee }) => lateFee > 0 || damageFee > 0)
  return groupRows(charged, ({ productId }) => productId)
    .map(([key, own]) => {
      const [lateFees, damage] = [sumOf(own, 'lateFee'), sumOf(own, 'damageFee')]
      return {
        key,
        name: own[0]?.name ?? '',
        returns: own.length,
        lateFees,
        damage,
        total: lateFees + damage,
      }
    })
    .sort((a, b) => b.total - a.total || byName(a, b))
}

export function debtors(rows: readonly RentalFeeRow[]) {
  const owing = rows.filter(({ debt }) => debt > 0)
  // All returns without a customer fall into one group with an empty name, for which the report
  // puts in its own label.
  return groupRows(owing, ({ customerId }) => customerId ?? 'none')
    .map(([key, own]) => ({
      key,
      name: own[0]?.customerName ?? '',
      debt: sumOf(own, 'debt'),
      returns: own.length,
    }))
    .sort((a, b) => b.debt - a.debt)
}

/** Held since the booking, the longest first. */
export function heldDeposits(open: readonly OpenRentalRow[]): OpenRentalRow[] {
  // The filter makes a new array, so the sort leaves the caller's rows in their order.
  return open.filter(({ deposit }) => deposit > 0).sort((a, b) => a.createdAt - b.createdAt)
}

export function depositOutcome({ deposited, refunded }: ClosedDepositTotals) {
  // Clamped once on the totals: 500,000 deposited and 230,000 refunded leave 270,000.
  return { refunded, kept: Math.max(0, deposited - refunded) }
}

/**
 * Relies on the rows being either LOST or EXPIRED, since the expired ones are worked out as the
 * remainder. What was kept is clamped row by row: 100,000 with nothing refunded and 50,000 with
 * 60,000 refunded give 100,000, not 90,000.
 */
export function lossTotals(rows: readonly RentalLossRow[]) {
  const lost = rows.filter(({ status }) => status === 'LOST')
  return {
    /** Items. */
    lost: sumOf(lost, 'qty'),
    /** Bookings. */
    expired: rows.length - lost.length,
    lostValue: totalRent(lost),
    expiredValue: totalRent(rows) - totalRent(lost),
    kept: rows.reduce((sum, { deposit, refunded }) => sum + Math.max(0, deposit - refunded), 0),
  }
}

/** By the name that it was booked under, not by product. */
export function lossByItem(rows: readonly RentalLossRow[]) {
  // Products that share a name merge into one line, and a renamed product gets one line for each
  // name.
  return groupRows(rows, ({ name }) => name)
    .map(([name, own]) => ({ name, count: sumOf(own, 'qty'), value: totalRent(own) }))
    .sort((a, b) => b.value - a.value || b.count - a.count)
}
