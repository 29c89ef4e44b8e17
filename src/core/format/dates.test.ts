/*
 * Checks the calendar arithmetic at its edges: ends of months and years, leap days and texts that
 * only resemble dates. Spans are compared as local midnights, with `to` being the first moment
 * outside the span. The last test covers the formatter cache of the neighbouring module.
 */
import { expect, test } from 'vitest'
import { dateFormat } from './date-format'
import { noonOf, parseIsoDate, type RangeKind, rangeFor, shiftMonth, toIsoDate } from './dates'

/**
 * Counts months from 1, while the bare `new Date(...)` calls beside it count from 0.
 */
const local = (year: number, month: number, day: number, hour = 0) =>
  new Date(year, month - 1, day, hour).getTime()

// A week is today and the six days before it, so 3 March begins at 25 February and ends at the
// midnight of 4 March.
test.each<[RangeKind, Date, number, number]>([
  ['today', new Date(2026, 11, 31, 15), local(2026, 12, 31), local(2027, 1, 1)],
  ['week', new Date(2026, 2, 3, 9), local(2026, 2, 25), local(2026, 3, 4)],
  ['month', new Date(2026, 0, 31, 23), local(2026, 1, 1), local(2026, 2, 1)],
  ['lastMonth', new Date(2026, 0, 15), local(2025, 12, 1), local(2026, 1, 1)],
])('the period %s at %s', (kind, now, from, to) => {
  expect(rangeFor(kind, now)).toEqual({ from, to })
})

test('a period that the caller handles itself has no range', () => {
  expect(rangeFor('custom', new Date())).toBeUndefined()
})

test('months are shifted from their first day', () => {
  // Going back from 31 March by month alone would give 31 February, which rolls over into March.
  expect(shiftMonth(new Date(2026, 2, 31), -1)).toBe(local(2026, 2, 1))
  expect(shiftMonth(local(2026, 1, 31), 1)).toBe(local(2026, 2, 1))
  expect(shiftMonth(new Date(2026, 0, 9), -1)).toBe(local(2025, 12, 1))
})

test.each([' 2026-03-05 ', '2028-02-29', '2026-12-31'])('the date "%s" is read and written back', (text) => {
  const date = parseIsoDate(text)
  expect(date && toIsoDate(date)).toBe(text.trim())
  expect(date?.getHours()).toBe(0)
})

test.each([
  '2026-3-5',
  '2026-02-29',
  '2026-04-31',
  '2026-13-01',
  '2026-12-31T00:00',
  '0226-01-01',
  '1999-12-31',
  '2101-01-01',
  '',
])('"%s" is no date', (text) => {
  expect(parseIsoDate(text)).toBeNull()
})

test('noon stands for the day it lies in', () => {
  expect(noonOf(new Date(2026, 4, 9, 23, 59))).toBe(local(2026, 5, 9, 12))
})

test('a formatter is made once for its language and options', () => {
  const options = { day: 'numeric', month: 'long', year: 'numeric' } as const
  // The copied options are another object, so this passes only because the cache key is their JSON
  // text.
  expect(dateFormat('id-ID', { ...options })).toBe(dateFormat('id-ID', options))
  expect(dateFormat('id-ID', options).format(new Date(2026, 7, 17))).toBe('17 Agustus 2026')
  expect(dateFormat('en-GB', options).format(new Date(2026, 7, 17))).toBe('17 August 2026')
})
