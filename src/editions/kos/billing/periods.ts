import { daysBetween, startOfDay } from '../../../core/format/day'
import { wholeRupiah } from '../../../core/format/money'
import { anchorOf, nextAnchorAfter, periodKey, previousAnchor } from './calendar'

interface Span {
  start: number
  /** The first day that is no longer part of it. */
  end: number
}

export interface BillPeriod extends Span {
  /** Unique in a contract. */
  key: string
  /** A first period that begins on another day than the billing day. */
  partial: boolean
}

export interface Rate {
  effectiveFrom: number
  /** Rupiah a month. */
  amount: number
}

interface Terms {
  startDate: number
  billingDay: number
  endedAt?: number | null
}

/** The periods that begin up to a day. The limit keeps a mistyped year from billing centuries. */
export function periodsUntil({ startDate, billingDay, endedAt }: Terms, until: number, max = 240) {
  const periods: BillPeriod[] = []
  let start = startOfDay(startDate)
  while (start <= until && start < (endedAt ?? Number.POSITIVE_INFINITY) && periods.length < max) {
    const end = nextAnchorAfter(start, billingDay)
    const partial = periods.length === 0 && start !== anchorOf(start, billingDay)
    periods.push({ key: periodKey(start), start, end, partial })
    start = end
  }
  return periods
}

/** The rate in force; before the first one, that one. */
export function rateFor(rates: readonly Rate[], time: number): number {
  const inOrder = rates.toSorted((a, b) => a.effectiveFrom - b.effectiveFrom)
  return (inOrder.findLast((rate) => rate.effectiveFrom <= time) ?? inOrder[0])?.amount ?? 0
}

/** A prorated period costs its share of the whole one that ends on the same day, not of a calendar month. */
export function periodRent(
  monthly: number,
  period: BillPeriod,
  billingDay: number,
  prorate: boolean,
): number {
  const rent = wholeRupiah(monthly)
  if (!(period.partial && prorate)) return rent
  const full = daysBetween(previousAnchor(period.end, billingDay), period.end)
  const days = daysBetween(period.start, period.end)
  return days >= full ? rent : Math.round((rent * days) / full)
}

/** In Indonesian, as everything that a tenant is given to read. */
export function rentLineName(roomName: string, { start, end }: Span, isProrated: boolean): string {
  return isProrated ? `Sewa ${roomName} (${daysBetween(start, end)} hari)` : `Sewa ${roomName}`
}
