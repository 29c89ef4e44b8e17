/*
 * Plays a thousand random moves in a rental shop for each of two seeds, on a clock that the moves
 * push forward.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { playShop } from '../../../sales/testing/play-shop'
import { march } from '../../booking/testing/booking-fixtures'
import { playRentals } from './play-rentals'

afterEach(() => void vi.useRealTimers())

test.each([1, 2])(
  'the books of a rental shop balance (seed %i)',
  async (seed) => {
    runAs('rental')
    vi.setSystemTime(march(30, 9))
    const wait = (time: number) => void vi.setSystemTime(Date.now() + time)
    const report = await playShop(await openTestShop(), { seed, moves: 1000, wait, join: playRentals })
    const own = Object.entries(report).filter(([move]) => /a rental|end a booking/.test(move))
    // Six moves match by name; each must have succeeded and been refused at least once, or the run
    // proves too little about it.
    expect(own.filter(([, { done, refused }]) => done > 0 && refused > 0)).toHaveLength(6)
  },
  120_000,
)
