/*
 * Checks how daily sales are cut into day, week or month buckets, how far a running period is
 * drawn, which of equal peaks wins and how dates and hours are worded. The bucket tests work with
 * day indexes and an explicit offset, so they don't depend on the machine's time zone. The last
 * test parses local times instead.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import { dateTimeText, hourRange, rangeText, weekdayName } from './date-texts'
import { bucketTrend, peakOf } from './trend'

const JAKARTA = 7 * 3_600_000
/**
 * A date without a time is parsed as UTC midnight, so the division leaves a whole day index.
 */
const dayOf = (date: string) => Date.parse(date) / DAY

/** One sale of 1000 on each day, from the day before the range to the day after it. */
function trendOf(date: string, days: number) {
  const first = dayOf(date)
  const daily = Array.from({ length: days + 2 }, (_, index) => ({
    day: first - 1 + index,
    orders: 1,
    revenue: 1000,
  }))
  // The range begins at midnight in Jakarta, seven hours before the UTC one. With `now` at its end
  // the period is over and gets drawn in full.
  const range = { from: first * DAY - JAKARTA, to: (first + days) * DAY - JAKARTA }
  return bucketTrend(daily, { range, offsetMs: JAKARTA, now: range.to }, 'id')
}

// Both sides of each limit are tried. With 0 days the last day lies before the first, so there is
// no bucket and the sum is 0.
test.each([
  [0, 'day'],
  [45, 'day'],
  [46, 'week'],
  [180, 'week'],
  [181, 'month'],
])('%i days go by the %s, each counted once', (days, unit) => {
  const trend = trendOf('2026-03-05', days)
  expect(trend.unit).toBe(unit)
  expect(trend.buckets.reduce((sum, { revenue }) => sum + revenue, 0)).toBe(days * 1000)
})

test('weeks begin on Monday and are named by the days inside the range', () => {
  const { buckets } = trendOf('2026-03-05', 62)
  // 5 March 2026 is a Thursday: the key is its Monday, 2 March, but only the 4 days from the 5th
  // to the 8th are counted and named.
  expect(buckets[0]).toEqual({
    key: String(dayOf('2026-03-02')),
    label: '5 Mar',
    detail: '5 Mar – 8 Mar',
    orders: 4,
    revenue: 4000,
  })
  expect(buckets.at(-1)).toMatchObject({ detail: '4 Mei – 5 Mei', orders: 2 })
})

test('a month that the range cuts keeps its name', () => {
  const { buckets } = trendOf('2025-01-15', 200)
  // 15 to 31 January are 17 days.
  expect(buckets[0]).toEqual({
    key: '2025-01',
    label: 'Jan 25',
    detail: 'Jan 2025',
    orders: 17,
    revenue: 17_000,
  })
  expect(buckets.at(-1)?.label).toBe('Agu 25')
})

test('a day without sales is there with zeros', () => {
  const from = Date.parse('2026-03-02')
  expect(
    bucketTrend([], { range: { from, to: from + DAY }, offsetMs: 0, now: from }, 'en').buckets,
  ).toMatchObject([{ label: '2 Mar', detail: 'Mon, 2 Mar 2026', orders: 0, revenue: 0 }])
})

// A booking ahead stretches the drawn part, but not past the end of March. When today is before or
// after March, the whole month is drawn.
test.each([
  { today: '2026-03-10', booked: [], shown: 10 },
  { today: '2026-03-10', booked: ['2026-03-02', '2026-03-14'], shown: 14 },
  { today: '2026-03-10', booked: ['2026-04-02'], shown: 31 },
  { today: '2026-02-27', booked: ['2026-03-02'], shown: 31 },
  { today: '2026-04-05', booked: [], shown: 31 },
])('on $today, March with bookings on $booked has $shown days', ({ today, booked, shown }) => {
  const range = { from: dayOf('2026-03-01') * DAY - JAKARTA, to: dayOf('2026-04-01') * DAY - JAKARTA }
  const daily = booked.map((date) => ({ day: dayOf(date), orders: 1, revenue: 0 }))
  // At half past midnight in Jakarta it is still the day before in London.
  const now = dayOf(today) * DAY - JAKARTA + 1_800_000
  expect(bucketTrend(daily, { range, offsetMs: JAKARTA, now }, 'id').buckets).toHaveLength(shown)
})

test('the earlier of two equal peaks is the peak', () => {
  expect(peakOf([{ value: 1 }, { value: 5 }, { value: 5 }])?.index).toBe(1)
  expect(peakOf([])).toBeUndefined()
})

test('dates and hours are written by the local clock', () => {
  // A date with a time but no zone is parsed as local time.
  const from = Date.parse('2026-03-01T00:00')
  expect(rangeText({ from, to: Date.parse('2026-03-02T00:00') }, 'id')).toBe('1 Mar 2026')
  expect(rangeText({ from, to: Date.parse('2026-06-01T00:00') }, 'en')).toBe('1 Mar 2026 – 31 May 2026')
  expect(dateTimeText(Date.parse('2026-10-03T00:05'), 'id')).toBe('3 Okt 00.05')
  expect(hourRange(23)).toBe('23.00–00.00')
  // Weekday numbers wrap around the week: 7 is Sunday again and -1 is Saturday.
  expect([weekdayName(7, 'id'), weekdayName(-1, 'en', true)]).toEqual(['Min', 'Saturday'])
})
