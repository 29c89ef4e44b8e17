/*
 * Checks how moments are read, how long a rental runs and when a return counts as late.
 */
import { expect, test } from 'vitest'
import { DAY, MINUTE } from '../../../core/format/day'
import { endHasPassed, parseDate, rentalEnd, unitsOverdue } from './rental-periods'

// The first two are local time, and the one with a `Z` is UTC. '12' is refused, though `Date`
// alone might make a date of it.
test.each([
  [' 2026-03-05 ', new Date(2026, 2, 5)],
  ['2026-03-05 09:30', new Date(2026, 2, 5, 9, 30)],
  ['2026-03-05T09:30:00Z', new Date(Date.UTC(2026, 2, 5, 9, 30))],
  [0, new Date(0)],
  [Number.POSITIVE_INFINITY, null],
  [new Date(Number.NaN), null],
  ['12', null],
  ['', null],
  [null, null],
])('%s is read as %s', (value, date) => {
  expect(parseDate(value)).toEqual(date)
})

test.each([
  [0, 1],
  [-3, 1],
  [2.7, 2],
])('a rental of %s days ends after %s', (duration, days) => {
  expect(rentalEnd(500, duration, 'DAY')).toBe(500 + days * DAY)
})

// Seconds are dropped before the grace is compared, so one millisecond short of 31 minutes is
// still within 30. Past the grace the whole lateness counts: 61 minutes are 2 hours begun, not 31
// minutes and so 1.
test.each([
  { late: -90 * MINUTE, grace: 0, hours: 0 },
  { late: 0, grace: -5, hours: 0 },
  { late: MINUTE - 1, grace: 0, hours: 0 },
  { late: MINUTE, grace: 0, hours: 1 },
  { late: 30 * MINUTE, grace: 30, hours: 0 },
  { late: 31 * MINUTE - 1, grace: 30, hours: 0 },
  { late: 31 * MINUTE, grace: 30, hours: 1 },
  { late: 61 * MINUTE, grace: 30, hours: 2 },
])('$late ms late with $grace minutes of grace are $hours hours', ({ late, grace, hours }) => {
  expect(unitsOverdue(DAY, DAY + late, 'HOUR', grace)).toBe(hours)
  expect(endHasPassed(DAY, DAY + late)).toBe(late >= MINUTE)
})
