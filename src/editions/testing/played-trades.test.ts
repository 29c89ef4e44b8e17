import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PLAYED_TRADES, playTrade } from './played-trades'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 30, 9) }))
afterEach(() => void vi.useRealTimers())

// `npm run bench -- play` plays many more.
test.each(PLAYED_TRADES)(
  'purse and books agree after every move of busy days: $edition $bookingMode',
  async (trade) => {
    const wait = (time: number) => void vi.advanceTimersByTime(time)
    const report = await playTrade(trade, { seed: 1, moves: 800, wait })
    expect(Object.entries(report).filter(([, { done }]) => done === 0)).toEqual([])
  },
  120_000,
)
