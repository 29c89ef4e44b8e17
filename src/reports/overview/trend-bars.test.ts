/*
 * Checks how many bars a period gets, where they start and when days give way to months.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import { buildBars } from './trend-bars'

const NEW_YEAR = Date.UTC(2026, 0, 1) / DAY
const OFFSET = 7 * 3_600_000

// 45 days still give days and 46 give months. Day 70 falls in March, so 90 days make two bars:
// February has no sales and gets none.
test.each([
  { days: 3, sold: [], count: 0, first: undefined },
  { days: 31, now: 9, sold: [1], count: 10, first: { label: '1/1', revenue: 0 } },
  { days: 45, sold: [1], count: 45, first: { label: '1/1', revenue: 0 } },
  { days: 46, sold: [0, 1], count: 1, first: { label: '2026-01', revenue: 20, orders: 2 } },
  { days: 90, sold: [0, 70], count: 2, first: { label: '2026-01', revenue: 10 } },
  { days: null, sold: [4, 6], count: 3, first: { label: '5/1', revenue: 10 } },
])('$days days with sales on $sold make $count bars', ({ days, now = 365, sold, count, first }) => {
  // Local midnight of New Year, seven hours ahead of UTC.
  const from = NEW_YEAR * DAY - OFFSET
  // Null stands for the range without bounds, where the bars run from the first sold day to the
  // last.
  const range = days ? { from, to: from + days * DAY } : { from: 0, to: Number.MAX_SAFE_INTEGER }
  const { bars } = buildBars(
    sold.map((day) => ({ day: NEW_YEAR + day, orders: 1, revenue: 10 })),
    { range, offsetMs: OFFSET, now: from + now * DAY },
  )
  expect(bars).toHaveLength(count)
  if (first) expect(bars[0]).toMatchObject(first)
})
