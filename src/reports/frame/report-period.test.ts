/*
 * Pins down the calendar rules of report periods: which days a key covers, what they are compared
 * with, which typed dates are refused and how many days have passed. Each case passes in its own
 * `now`, so the results do not depend on the day of the run. Ranges end at the midnight after
 * their last day, and the expected texts show that end.
 */
import { expect, test } from 'vitest'
import { type DateRange, toIsoDate } from '../../core/format/dates'
import {
  elapsedDays,
  type PeriodKey,
  previousRange,
  rangeDays,
  resolveCustomPeriod,
  resolvePeriod,
  upToSameTime,
  wholeDays,
} from './report-period'

/**
 * The time is spelled out because a bare ISO date would be parsed as UTC, not as local time.
 */
const rangeOf = (from: string, to: string) => ({
  from: Date.parse(`${from}T00:00`),
  to: Date.parse(`${to}T00:00`),
})
const textOf = ({ from, to }: DateRange) =>
  [from, to].map((time) => toIsoDate(new Date(time)).slice(5)).join(' ')

// The columns are the key, today, the range and the range before. A running month is compared with
// as many days of the last one: on 03-27 that is 02-01 up to 02-28, and on 03-31 it stops at
// 03-01, where February ends.
test.each<[PeriodKey, string, string, string]>([
  ['today', '03-15', '03-15 03-16', '03-14 03-15'],
  ['yesterday', '03-15', '03-14 03-15', '03-13 03-14'],
  ['days7', '03-15', '03-09 03-16', '03-02 03-09'],
  ['days30', '03-15', '02-14 03-16', '01-15 02-14'],
  ['month', '03-15', '03-01 04-01', '02-01 02-16'],
  ['month', '03-27', '03-01 04-01', '02-01 02-28'],
  ['month', '03-31', '03-01 04-01', '02-01 03-01'],
  ['month', '04-30', '04-01 05-01', '03-01 03-31'],
  ['lastMonth', '03-15', '02-01 03-01', '01-01 02-01'],
  ['lastMonth', '01-01', '12-01 01-01', '11-01 12-01'],
  ['custom', '03-15', '03-01 03-02', '02-28 03-01'],
])('%s on %s is %s, compared with %s', (key, today, days, previous) => {
  const now = new Date(`2026-${today}T23:59`)
  // The spaces around the first date have to be ignored, and equal dates make a period of one day.
  const { range } = resolvePeriod({ key, customFrom: ' 2026-03-01 ', customTo: '2026-03-01' }, now)
  expect(range && [textOf(range), textOf(previousRange(key, range, now))]).toEqual([days, previous])
})

// The end moves to the same moment of the earlier period, and for expenses on to the next
// midnight. The custom March has 31 days, so its predecessor starts on 01-29; 14 days and 10 hours
// later it is 02-12 10:00. A period that is over, or has yet to begin, is compared with the whole
// one before.
test.each<[PeriodKey, string, string, string]>([
  ['today', '2026-03-15T10:00', '03-14 10:00', '03-15 00:00'],
  ['yesterday', '2026-03-15T10:00', '03-14 00:00', '03-14 00:00'],
  ['days7', '2026-03-15T10:00', '03-08 10:00', '03-09 00:00'],
  ['month', '2026-03-15T10:00', '02-15 10:00', '02-16 00:00'],
  ['month', '2026-03-30T10:00', '03-01 00:00', '03-01 00:00'],
  ['custom', '2026-03-15T10:00', '02-12 10:00', '02-13 00:00'],
  ['custom', '2026-02-15T10:00', '03-01 00:00', '03-01 00:00'],
])('%s read at %s is compared with sales up to %s, and expenses up to %s', (key, time, sales, expenses) => {
  const now = new Date(time)
  const { range } = resolvePeriod({ key, customFrom: '2026-03-01', customTo: '2026-03-31' }, now)
  if (!range) throw new Error('No such period')
  // Cut to the time first and widened to whole days after; an end that is at midnight already
  // stays there.
  const before = upToSameTime(previousRange(key, range, now), range, now.getTime())
  const ends = [before, wholeDays(before)].map(({ to }) => new Date(to))
  expect(ends.map((end) => `${toIsoDate(end).slice(5)} ${end.toTimeString().slice(0, 5)}`)).toEqual([
    sales,
    expenses,
  ])
})

// A date has to be padded with zeros, exist and have a plausible year. The third row is also in
// the wrong order, yet gives `date`: the order counts only between valid dates.
test.each([
  ['2026-3-1', '2026-03-05', 'date'],
  ['2026-03-01', '', 'date'],
  ['2026-02-30', '2026-01-01', 'date'],
  ['0226-03-01', '2026-03-05', 'date'],
  ['2026-03-01', '2206-03-05', 'date'],
  ['2026-03-10', '2026-03-01', 'order'],
])('"%s" to "%s" has the problem %s', (from, to, problem) => {
  expect(resolveCustomPeriod(from, to)).toEqual({ range: null, problem })
})

// Today counts as a full day even at 08:00, a past month counts whole, and one still ahead gives
// 1, not 0.
test('days that are still to come have not elapsed', () => {
  const now = new Date('2026-03-15T08:00')
  expect(rangeDays(rangeOf('2026-03-01', '2026-04-01'))).toBe(31)
  expect(elapsedDays(rangeOf('2026-03-01', '2026-04-01'), now)).toBe(15)
  expect(elapsedDays(rangeOf('2026-02-01', '2026-03-01'), now)).toBe(28)
  expect(elapsedDays(rangeOf('2026-05-01', '2026-06-01'), now)).toBe(1)
})
