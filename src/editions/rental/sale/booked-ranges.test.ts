/*
 * Checks the peak of units held from a fixed `NOW` on, with ranges that are reserved unless a case
 * says otherwise.
 */
import { expect, test } from 'vitest'
import { type BookedRange, peakUnitsBooked } from './booked-ranges'

const NOW = 100
const range = (qty: number, startAt: number, endAt: number, status = 'RESERVED'): BookedRange => ({
  qty,
  startAt,
  endAt,
  status,
  returnedAt: null,
})

// At 120 the end goes before the start, so the peak stays 1. The overdue 4 never end and meet the
// later 1, making 5.
test.each([
  ['nothing', [], 0],
  ['one after the other', [range(1, 110, 120), range(1, 120, 130)], 1],
  ['overlapping', [range(2, 110, 125), range(1, 120, 130)], 3],
  ['never picked up', [range(4, 10, 20), range(1, 110, 120)], 1],
  ['out and overdue', [range(4, 10, 20, 'PICKED_UP'), range(1, 900, 950)], 5],
  ['canceled', [range(4, 110, 120, 'CANCELED')], 0],
])('units held at once: %s', (_, ranges, peak) => {
  expect(peakUnitsBooked(ranges, NOW)).toBe(peak)
})
