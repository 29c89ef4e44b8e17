export interface MembershipTier {
  id: string
  name: string
  /** The rank among the tiers; higher is better. */
  grade: number
  /** The lifetime spend that reaches it; a tier at 0 is only ever assigned by hand. */
  minSpend: number
  discountPercent: number
  color: string | null
}

export interface EffectiveTier<Tier> {
  tier: Tier | null
  source: 'ASSIGNED' | 'AUTO' | null
}

type RankedTier = Pick<MembershipTier, 'grade' | 'minSpend'>

/** The tier that a lifetime spend reaches by itself. */
export function tierFor<Tier extends RankedTier>(tiers: readonly Tier[], spend: number): Tier | null {
  const reached = tiers.filter(({ minSpend }) => minSpend > 0 && minSpend <= spend)
  return reached.sort((a, b) => b.grade - a.grade || b.minSpend - a.minSpend)[0] ?? null
}

/** An assigned tier beats a higher one reached by spending. */
export function effectiveTier<Tier extends RankedTier & { id: string }>(
  tiers: readonly Tier[],
  assignedTierId: string | null,
  spend: number,
): EffectiveTier<Tier> {
  const assigned = tiers.find((tier) => tier.id === assignedTierId)
  if (assigned) return { tier: assigned, source: 'ASSIGNED' }
  const tier = tierFor(tiers, spend)
  return { tier, source: tier && 'AUTO' }
}

export function nextTier<Tier extends RankedTier>(
  tiers: readonly Tier[],
  spend: number,
): { tier: Tier; remaining: number } | null {
  const ahead = tiers.filter(({ minSpend }) => minSpend > 0 && minSpend > spend)
  const tier = ahead.sort((a, b) => a.minSpend - b.minSpend || a.grade - b.grade)[0]
  return tier ? { tier, remaining: tier.minSpend - spend } : null
}

/** The whole points that an amount earns at so many rupiah a point. */
export function pointsEarned(amount: number, earnPer: number): number {
  return amount > 0 && earnPer > 0 ? Math.floor(amount / earnPer) : 0
}

/** The whole points that can pay an amount, from a balance. */
export function maxRedeemablePoints(balance: number, amount: number, pointValue: number): number {
  if (!(pointValue > 0 && balance > 0 && amount > 0)) return 0
  return Math.min(Math.floor(balance), Math.floor(amount / pointValue))
}
