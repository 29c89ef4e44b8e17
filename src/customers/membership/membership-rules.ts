import { clamp } from '../../core/format/numbers'
import type { ShopSettings } from '../../core/shop/settings-store'
import type { MembershipTier } from './loyalty-rules'
import { pointsEarned } from './loyalty-rules'

export interface MembershipConfig {
  enabled: boolean
  /** Rupiah to spend for one point. */
  earnPer: number
  /** Rupiah that one point pays. */
  pointValue: number
}

export function membershipFrom(
  settings: Pick<ShopSettings, 'membershipEnabled' | 'pointsEarnPer' | 'pointValue'>,
): MembershipConfig {
  const { membershipEnabled, pointsEarnPer, pointValue } = settings
  return { enabled: membershipEnabled === 1, earnPer: pointsEarnPer, pointValue }
}

/** Each is also a tone of the theme. */
export const TIER_COLORS = ['slate', 'amber', 'violet', 'blue', 'green', 'pink', 'orange', 'teal'] as const
type TierColor = (typeof TIER_COLORS)[number]

export function tierColorOf(color: string | null | undefined): TierColor {
  return TIER_COLORS.find((known) => known === color) ?? 'slate'
}

export const SAMPLE_TIERS: readonly Omit<MembershipTier, 'id' | 'grade'>[] = [
  { name: 'Silver', minSpend: 500_000, discountPercent: 2, color: 'slate' },
  { name: 'Gold', minSpend: 2_000_000, discountPercent: 5, color: 'amber' },
  { name: 'Platinum', minSpend: 5_000_000, discountPercent: 8, color: 'violet' },
]

/** Ranks the tiers by the spend that reaches them, from 1. */
export function gradesFor(tiers: readonly Pick<MembershipTier, 'id' | 'minSpend'>[]): Map<string, number> {
  const ranked = tiers.toSorted((a, b) => a.minSpend - b.minSpend)
  return new Map(ranked.map((tier, index) => [tier.id, index + 1]))
}

type Threshold = Pick<MembershipTier, 'minSpend'>

/** How far a customer is on the way from one tier to the next, from 0 to 1. */
export function tierProgress(spend: number, current: Threshold | null, next: Threshold | null): number {
  if (!next) return 1
  const base = current?.minSpend ?? 0
  const span = next.minSpend - base
  return span > 0 ? clamp((spend - base) / span, 0, 1) : 1
}

/** The tier that a purchase has just reached. Goes by what the tiers ask for, not by their grades. */
export function tierReached<Tier extends Threshold>(
  tiers: readonly Tier[],
  spendBefore: number,
  spendAfter: number,
): Tier | null {
  const highest = (spend: number) =>
    tiers
      .filter(({ minSpend }) => minSpend > 0 && minSpend <= spend)
      .reduce<Tier | null>((best, tier) => (best && best.minSpend >= tier.minSpend ? best : tier), null)
  const before = highest(spendBefore)
  const after = highest(spendAfter)
  return after && (!before || after.minSpend > before.minSpend) ? after : null
}

interface PointsExample {
  earn: { spend: number; points: number } | null
  redeem: { points: number; value: number } | null
}

/** Round figures that explain the points rules of the shop. */
export function exampleNumbers(earnPer: number, pointValue: number): PointsExample {
  const spend = Math.round(earnPer * 5.5)
  return {
    earn: earnPer > 0 ? { spend, points: pointsEarned(spend, earnPer) } : null,
    redeem: pointValue > 0 ? { points: 50, value: 50 * pointValue } : null,
  }
}
