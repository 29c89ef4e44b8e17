import { addDays, type DateRange } from '../../../core/format/dates'
import { DAY } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { groupRows, sumOf } from '../../../reports/frame/row-sums'
import type { RentalItem } from '../rentals/rental-item-store'
import type { RentalUsageSpan } from './rental-report-store'

type OwnedItem = Pick<RentalItem, 'id' | 'name' | 'stock'>

/** Its times are unit-milliseconds: two units out for an hour are two hours. */
interface Utilisation {
  usedMs: number
  /** At the units owned today. */
  availableMs: number
  /** A fraction; null without units. */
  pct: number | null
}

type ItemUtilisation = OwnedItem & Utilisation & { rentals: number }

const MAX_BUCKETS = 31

/**
 * The days of the period in which an item could be idle: up to today, or as far as something is booked ahead. A
 * period that has not begun counts whole.
 */
export function countedDays(range: DateRange, spans: readonly RentalUsageSpan[], now: number): DateRange {
  if (now < range.from) return range
  const last = spans.reduce((latest, { to }) => Math.max(latest, to), now + 1)
  return { from: range.from, to: Math.min(range.to, addDays(last - 1, 1)) }
}

/** The busiest first, items without units last. */
export function itemUtilisation(
  items: readonly OwnedItem[],
  spans: readonly RentalUsageSpan[],
  range: DateRange,
): ItemUtilisation[] {
  const inRange = spans.filter((span) => overlap(span, range) > 0)
  const spansOf = new Map(groupRows(inRange, ({ productId }) => productId))
  return items
    .map(({ id, name, stock }) => {
      const own = spansOf.get(id) ?? []
      const availableMs = Math.max(0, stock) * Math.max(1, range.to - range.from)
      const used = usedIn(own, range)
      const usedMs = availableMs > 0 ? Math.min(used, availableMs) : used
      return { id, name, stock, ...shareOf(usedMs, availableMs), rentals: own.length }
    })
    .sort((a, b) => (b.pct ?? -1) - (a.pct ?? -1) || b.usedMs - a.usedMs || byName(a, b))
}

export function overallUtilisation(rows: readonly Utilisation[]): Utilisation {
  const owned = rows.filter(({ availableMs }) => availableMs > 0)
  return shareOf(sumOf(owned, 'usedMs'), sumOf(owned, 'availableMs'))
}

/** Here the cap is on all items together, not on each. */
export function utilisationSeries(
  items: readonly OwnedItem[],
  spans: readonly RentalUsageSpan[],
  range: DateRange,
): (DateRange & { pct: number })[] {
  const owned = items.filter(({ stock }) => stock > 0)
  const ids = new Set(owned.map(({ id }) => id))
  const counted = spans.filter(({ productId }) => ids.has(productId))
  const stock = sumOf(owned, 'stock')
  return bucketSpans(range).map((bucket) => {
    const capacity = stock * (bucket.to - bucket.from)
    return { ...bucket, pct: capacity > 0 ? Math.min(1, usedIn(counted, bucket) / capacity) : 0 }
  })
}

export const unitDays = (unitMs: number) => Math.round((unitMs / DAY) * 10) / 10

function bucketSpans({ from, to }: DateRange): DateRange[] {
  const days = Math.max(1, Math.round((to - from) / DAY))
  const step = Math.ceil(days / MAX_BUCKETS)
  return Array.from({ length: Math.ceil(days / step) }, (_, index) => ({
    from: from + index * step * DAY,
    to: Math.min(to, from + (index + 1) * step * DAY),
  }))
}

function shareOf(usedMs: number, availableMs: number): Utilisation {
  return { usedMs, availableMs, pct: availableMs > 0 ? usedMs / availableMs : null }
}

const usedIn = (spans: readonly RentalUsageSpan[], window: DateRange) =>
  spans.reduce((sum, span) => sum + span.qty * overlap(span, window), 0)

const overlap = (a: DateRange, b: DateRange) => Math.max(0, Math.min(a.to, b.to) - Math.max(a.from, b.from))
