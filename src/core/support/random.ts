/** Gives a number from 0 up to, but not including, 1. Everything below draws exactly one. */
export type Random = () => number

/** Mulberry32: chance that repeats itself for the same seed. Never for secrets. */
export function createRandom(seed: number): Random {
  let state = seed >>> 0
  return () => {
    state = (state + 0x6d2b79f5) >>> 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

/** A whole number from low to high, both included. */
export function between(random: Random, low: number, high: number): number {
  return low + Math.floor(random() * (high - low + 1))
}

export function pick<T>(random: Random, items: readonly T[]): T {
  return found(items[between(random, 0, items.length - 1)])
}

export function pickWeighted<T>(random: Random, items: readonly T[], weightOf: (item: T) => number): T {
  let rest = random() * items.reduce((sum, item) => sum + weightOf(item), 0)
  for (const item of items) {
    rest -= weightOf(item)
    if (rest <= 0) return item
  }
  return found(items.at(-1))
}

function found<T>(item: T | undefined): T {
  if (item === undefined) throw new RangeError('Nothing to pick from')
  return item
}
