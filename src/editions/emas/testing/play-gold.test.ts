/*
 * Plays 800 random moves in a gold shop for each of two seeds and leaves the balance checks to
 * playShop. It also demands that the main gold moves were both done and refused, since a run that
 * never reached them would prove nothing.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openGoldShop } from '../../../sales/testing/gold-fixtures'
import { playShop } from '../../../sales/testing/play-shop'
import { playGold } from './play-gold'

afterEach(() => void vi.useRealTimers())

test.each([1, 2])(
  'the books and the safe of a gold shop balance (seed %i)',
  async (seed) => {
    runAs('emas')
    vi.setSystemTime(new Date(2026, 2, 30, 9))
    // Moves the mocked clock forward instead of waiting.
    const wait = (time: number) => void vi.setSystemTime(Date.now() + time)
    const report = await playShop(await openGoldShop(), { seed, moves: 800, wait, join: playGold })
    for (const move of ['trade in', 'buy gold', 'cancel a gold sale', 'refund a piece']) {
      expect(report[move]?.done, move).toBeGreaterThan(0)
      expect(report[move]?.refused, move).toBeGreaterThan(0)
    }
  },
  120_000,
)
