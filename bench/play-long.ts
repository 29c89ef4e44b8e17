/*
 * Plays ten seeded shops of every trade under a made-up clock, adding up the moves and collecting
 * the books that broke.
 */
import { closeTestShops } from '../src/core/testing/test-shop'
import { PLAYED_TRADES, playTrade } from '../src/editions/testing/played-trades'
import { BooksError } from '../src/sales/testing/play-shop'

const SHOPS = 10
const MOVES = 1000

/** Plays shops of every trade, none of them seen before, and tells how that ended. */
export async function playLong(): Promise<string[]> {
  // Taken from the clock, so each run plays new shops; the closing line tells the seed, by which a
  // run can be repeated.
  const firstSeed = Date.now() % 1_000_000_000
  const faults: string[] = []
  let done = 0
  for (const trade of PLAYED_TRADES) {
    for (let seed = firstSeed; seed < firstSeed + SHOPS; seed++) {
      const clock = startClock(new Date(2026, 2, 10, 9).getTime())
      try {
        const report = await playTrade(trade, { seed, moves: MOVES, wait: clock.advance })
        for (const move of Object.values(report)) done += move.done + move.refused
      } catch (error) {
        // Only broken books are a finding; any other error ends the whole run.
        if (!(error instanceof BooksError)) throw error
        faults.push(`${trade.edition}: ${error.message}`)
      } finally {
        // The real clock has to be back before the next one is made, which would otherwise wrap
        // this one.
        clock.stop()
        closeTestShops()
      }
    }
  }
  return [
    ...faults,
    `${done} moves in ${SHOPS} shops of each trade, from seed ${firstSeed} on: ${faults.length} broke.`,
  ]
}

/** Makes the time pass only as the player wishes. */
function startClock(time: number) {
  const RealDate = Date
  let now = time
  // Only new Date() without values and Date.now() are faked; dates built from values work as
  // usual.
  globalThis.Date = new Proxy(RealDate, {
    construct: (target, values) => Reflect.construct(target, values.length > 0 ? values : [now]),
    get: (target, key) => (key === 'now' ? () => now : Reflect.get(target, key)),
  })
  return {
    advance(by: number) {
      now += by
    },
    stop() {
      globalThis.Date = RealDate
    },
  }
}
