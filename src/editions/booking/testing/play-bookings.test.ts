/*
 * Plays 1000 random moves in a booking shop for each of two seeds and checks the report of what
 * was done and refused.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { playShop } from '../../../sales/testing/play-shop'
import { march } from './booking-fixtures'
import { playBookings } from './play-bookings'

// The faked clock would otherwise carry over into the next test.
afterEach(() => void vi.useRealTimers())

test.each([1, 2])(
  'the books of a shop with tickets and appointments balance (seed %i)',
  async (seed) => {
    runAs('booking')
    vi.setSystemTime(march(30, 9))
    // Steps add up, because `Date.now()` already reads the faked time.
    const wait = (time: number) => void vi.setSystemTime(Date.now() + time)
    const report = await playShop(await openTestShop(), { seed, moves: 1000, wait, join: playBookings })
    for (const move of [
      'pay a ticket',
      'book an appointment',
      'change an appointment',
      'end an appointment',
      'pay an appointment',
    ]) {
      // Each of these moves must have worked and been refused at least once; a run that met one
      // side alone would prove little.
      expect(report[move]?.done, move).toBeGreaterThan(0)
      expect(report[move]?.refused, move).toBeGreaterThan(0)
    }
  },
  120_000,
)
