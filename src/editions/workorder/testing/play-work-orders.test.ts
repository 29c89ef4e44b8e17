/*
 * Plays 800 random moves with work orders joined in, once per seed, and expects three of the work
 * order moves to have both succeeded and been refused at least once.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { playShop } from '../../../sales/testing/play-shop'
import { march } from '../../booking/testing/booking-fixtures'
import { playWorkOrders } from './play-work-orders'

afterEach(() => void vi.useRealTimers())

test.each([1, 2])(
  'the books of a workshop balance (seed %i)',
  async (seed) => {
    runAs('bengkel')
    vi.setSystemTime(march(30, 9))
    // Waiting moves the mocked clock forward and takes no real time.
    const wait = (time: number) => void vi.setSystemTime(Date.now() + time)
    const report = await playShop(await openTestShop(), { seed, moves: 800, wait, join: playWorkOrders })
    // The refusals matter as much: without them, stale screens went untested.
    for (const move of ['advance work', 'cancel work', 'hand work over']) {
      expect(report[move]?.done, move).toBeGreaterThan(0)
      expect(report[move]?.refused, move).toBeGreaterThan(0)
    }
  },
  120_000,
)
