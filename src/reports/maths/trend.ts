import { type DateRange, twoDigits } from '../../core/format/dates'
import { dayIndex } from '../../core/format/day'
import type { Locale } from '../../i18n/locale'
import { calendarDate, dayDetail, dayLabel, monthName } from './date-texts'

type BucketUnit = 'day' | 'week' | 'month'

export interface DaySales {
  /** A day index. */
  day: number
  orders: number
  revenue: number
}

/** The period of a trend, and when it was read. */
export interface TrendSpan {
  range: DateRange
  offsetMs: number
  now: number
}

interface TrendBucket {
  key: string
  /** Short, for the axis. */
  label: string
  /** Long, for the readout and the table. */
  detail: string
  revenue: number
  orders: number
}

const DAY_LIMIT = 45
const WEEK_LIMIT = 180

function bucketUnitFor(days: number): BucketUnit {
  if (days <= DAY_LIMIT) return 'day'
  return days <= WEEK_LIMIT ? 'week' : 'month'
}

/** The range by day, week or month, oldest first; stretches without sales are there with zeros. */
export function bucketTrend(
  daily: readonly DaySales[],
  { range, offsetMs, now }: TrendSpan,
  locale: Locale,
): { unit: BucketUnit; buckets: TrendBucket[] } {
  const first = dayIndex(range.from, offsetMs)
  const last = lastDrawnDay(daily, [first, dayIndex(range.to - 1, offsetMs)], dayIndex(now, offsetMs))
  const unit = bucketUnitFor(last - first + 1)
  const rows = new Map(daily.map((row) => [row.day, row]))
  const buckets = new Map<string, TrendBucket>()
  for (let day = first; day <= last; day++) {
    const names = bucketNames(unit, day, last, locale)
    const bucket = buckets.get(names.key) ?? { ...names, revenue: 0, orders: 0 }
    bucket.revenue += rows.get(day)?.revenue ?? 0
    bucket.orders += rows.get(day)?.orders ?? 0
    buckets.set(names.key, bucket)
  }
  return { unit, buckets: [...buckets.values()] }
}

/**
 * Days to come are no days without sales: a running period is drawn up to today, or as far as something is booked.
 */
export function lastDrawnDay(
  daily: readonly Pick<DaySales, 'day'>[],
  [first, last]: [first: number, last: number],
  today: number,
): number {
  if (today < first) return last
  return Math.min(
    last,
    daily.reduce((latest, { day }) => Math.max(latest, day), today),
  )
}

/** The bars of one amount a day, such as expenses or points; `count` is how many records make a bar. */
export function amountBars(
  days: readonly { day: number; amount: number; count?: number }[],
  span: TrendSpan,
  locale: Locale,
) {
  const daily = days.map(({ day, amount, count = 0 }) => ({ day, revenue: amount, orders: count }))
  const { unit, buckets } = bucketTrend(daily, span, locale)
  const bars = buckets.map(({ label, detail, revenue, orders }) => ({
    label,
    detail,
    value: revenue,
    count: orders,
  }))
  return { unit, bars }
}

/** The first of the bars or points with the highest value, and its place. */
export function peakOf<Item extends { value: number }>(
  items: readonly Item[],
): (Item & { index: number }) | undefined {
  let peak: (Item & { index: number }) | undefined
  for (const [index, item] of items.entries()) {
    if (!peak || item.value > peak.value) peak = { ...item, index }
  }
  return peak
}

/** The names of the bucket that begins on the day. A week is named by the days that the range has of it. */
function bucketNames(unit: BucketUnit, day: number, lastDay: number, locale: Locale) {
  const date = calendarDate(day)
  if (unit === 'month') {
    const year = date.getUTCFullYear()
    const month = monthName(date.getUTCMonth(), locale)
    const key = `${year}-${twoDigits(date.getUTCMonth() + 1)}`
    return { key, label: `${month} ${twoDigits(year % 100)}`, detail: `${month} ${year}` }
  }
  const label = dayLabel(day, locale)
  if (unit === 'day') return { key: String(day), label, detail: dayDetail(day, locale) }
  const monday = day - ((date.getUTCDay() + 6) % 7)
  return {
    key: String(monday),
    label,
    detail: `${label} – ${dayLabel(Math.min(monday + 6, lastDay), locale)}`,
  }
}
