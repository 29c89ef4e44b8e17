import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PLAYED_TRADES, playTrade } from './played-trades'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 30, 9) }))
afterEach(() => void vi.useRealTimers())

// `npm run bench -- play` plays many more.
test.each(PLAYED_TRADES)(
  'purse and books agree after every move of busy days: $edition $bookingMode',
  async (trade) => {
    const wait = (time: number) => void vi.advanceTimersByTime(time)
    const moves = new Map<string, number>()
    const neverMade = () => [...moves].filter(([, done]) => done === 0)
    // Whatever is new in the play changes its luck: a rare move may take a few more games to come up.
    for (let seed = 1; seed <= 2 || (seed <= 6 && neverMade().length > 0); seed++) {
      const report = await playTrade(trade, { seed, moves: 500, wait })
      for (const [name, { done }] of Object.entries(report)) moves.set(name, (moves.get(name) ?? 0) + done)
    }
    expect(neverMade()).toEqual([])
  },
  120_000,
)
