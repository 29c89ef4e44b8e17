import { between, createRandom, pick } from '../../core/support/random'

/** Chance that repeats itself: the same seed gives the same play. */
export interface Random {
  chance(probability: number): boolean
  /** A whole number from low to high, both included. */
  int(low: number, high: number): number
  pick<T>(list: readonly T[]): T
}

export function seededRandom(seed: number): Random {
  const random = createRandom(seed)
  return {
    chance: (probability) => random() < probability,
    int: (low, high) => between(random, low, high),
    pick: (list) => pick(random, list),
  }
}
