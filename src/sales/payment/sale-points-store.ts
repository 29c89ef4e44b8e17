import type { Statements } from '../../core/database/database'
import { tierReached } from '../../customers/membership/membership-rules'
import { getMemberSummary } from '../../customers/membership/membership-store'
import { listTiers } from '../../customers/membership/tier-store'
import type { SoldOrder } from '../orders/order-detail'

export interface SalePoints {
  earned: number
  balance: number
  /** The name of the tier that this sale lifted the customer into. */
  tierReached: string | null
}

export type PointsOfSale = Pick<SoldOrder, 'customerId' | 'pointsEarned' | 'grandTotal'>

/** What the sale just made did for its member; null when there is nothing to tell. */
export async function getSalePoints(
  db: Statements,
  { customerId, pointsEarned: earned, grandTotal }: PointsOfSale,
): Promise<SalePoints | null> {
  if (!customerId) return null
  const tiers = await listTiers(db)
  const { balance, lifetimeSpend, source } = await getMemberSummary(db, customerId, tiers)
  const tier = source === 'ASSIGNED' ? null : tierReached(tiers, lifetimeSpend - grandTotal, lifetimeSpend)
  return earned > 0 || tier ? { earned, balance, tierReached: tier?.name ?? null } : null
}
