/*
 * Turns the sold days of a trend into chart bars. The first and last day to draw are settled
 * first, from the range or, where it is open, from the sales; their distance then decides between
 * days and months.
 */
import { dayIndex } from '../../core/format/day'
import { groupRows, sumOf } from '../frame/row-sums'
import { calendarDate } from '../maths/date-texts'
import { lastDrawnDay, type TrendSpan } from '../maths/trend'
import type { OverviewReport } from './load-report'

interface OverviewBar {
  label: string
  revenue: number
  orders: number
}

/** A bar for every day of a short period; of a long one, for every month with sales. */
export function buildBars(
  trend: OverviewReport['trend'],
  { range, offsetMs, now }: TrendSpan,
  maxDays = 45,
): { bars: OverviewBar[]; unit: 'day' | 'month' } {
  // The first and last entries are taken as the earliest and latest sale, so the trend must come
  // sorted by day.
  const [firstSold, lastSold] = [trend[0], trend.at(-1)]
  if (!firstSold || !lastSold) return { bars: [], unit: 'day' }
  const first = range.from > 0 ? dayIndex(range.from, offsetMs) : firstSold.day
  // The end of the range is exclusive, hence the 1 ms taken off before its day is looked up.
  const last =
    range.to < Number.MAX_SAFE_INTEGER / 2
      ? lastDrawnDay(trend, [first, dayIndex(range.to - 1, offsetMs)], dayIndex(now, offsetMs))
      : lastSold.day

  // Both ends count: days 0 to 44 are 45 bars.
  if (last - first + 1 > maxDays) {
    const months = groupRows(trend, ({ day }) => calendarDate(day).toISOString().slice(0, 7))
    return { bars: months.map(([label, days]) => barOf(label, days)), unit: 'month' }
  }
  // Days without sales get a bar of 0, so the axis has no gaps.
  const bars = Array.from({ length: last - first + 1 }, (_, place) => {
    const date = calendarDate(first + place)
    const sold = trend.filter(({ day }) => day === first + place)
    return barOf(`${date.getUTCDate()}/${date.getUTCMonth() + 1}`, sold)
  })
  return { bars, unit: 'day' }
}

function barOf(label: string, days: OverviewReport['trend']): OverviewBar {
  return { label, revenue: sumOf(days, 'revenue'), orders: sumOf(days, 'orders') }
}
