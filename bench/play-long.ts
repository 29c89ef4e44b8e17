import { openTestShop } from '../src/core/testing/test-shop'
import { BooksError, playShop } from '../src/sales/testing/play-shop'

const SHOPS = 10
const MOVES = 1000

/** Plays ten thousand moves in shops of their own and tells how that ended. */
export async function playLong(): Promise<string> {
  let done = 0
  for (let seed = 1; seed <= SHOPS; seed++) {
    const clock = startClock(new Date(2026, 2, 10, 9).getTime())
    try {
      const report = await playShop(await openTestShop(), { seed, moves: MOVES, wait: clock.advance })
      for (const move of Object.values(report)) done += move.done + move.refused
    } catch (error) {
      if (!(error instanceof BooksError)) throw error
      return `The books broke after ${done} operations. ${error.message}`
    } finally {
      clock.stop()
    }
  }
  return `${done} operations in ${SHOPS} shops, and the books balance after each.`
}

/** Makes the time pass only as the player wishes. */
function startClock(time: number) {
  const RealDate = Date
  let now = time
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
