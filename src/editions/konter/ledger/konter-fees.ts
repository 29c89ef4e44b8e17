export interface KonterFeeTier {
  /** The highest amount that the tier covers; null for the open tier above all others. */
  maxAmount: number | null
  fee: number
}

/** By their bounds, the open tier last. */
export function sortTiers<Tier extends KonterFeeTier>(tiers: readonly Tier[]): Tier[] {
  return tiers.toSorted((a, b) => {
    if (a.maxAmount === b.maxAmount) return 0
    if (a.maxAmount === null) return 1
    return b.maxAmount === null ? -1 : a.maxAmount - b.maxAmount
  })
}

/** The fee for an amount, from the tiers of one type; null when none covers it. */
export function feeFor(tiers: readonly KonterFeeTier[], amount: number): number | null {
  if (!(amount > 0)) return null
  const tier = sortTiers(tiers).find(({ maxAmount }) => maxAmount === null || maxAmount >= amount)
  return tier?.fee ?? null
}

export type TierProblem = 'fee' | 'max' | 'duplicate' | 'open'

/** The first fault in the tiers of one type. */
export function checkTiers(tiers: readonly KonterFeeTier[]): TierProblem | null {
  const bounds = tiers.flatMap(({ maxAmount }) => (maxAmount === null ? [] : [maxAmount]))
  if (tiers.some(({ fee }) => !Number.isSafeInteger(fee) || fee < 0)) return 'fee'
  if (bounds.some((bound) => !Number.isSafeInteger(bound) || bound <= 0)) return 'max'
  if (new Set(bounds).size < bounds.length) return 'duplicate'
  return tiers.length - bounds.length > 1 ? 'open' : null
}
