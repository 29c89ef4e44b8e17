import type { Statements } from '../../core/database/database'
import { tierReached } from '../../customers/membership/membership-rules'
import { getMemberSummary } from '../../customers/membership/membership-store'
import { listTiers } from '../../customers/membership/tier-store'

export interface SalePoints {
  earned: number
  balance: number
  /** The name of the tier that this sale lifted the customer into. */
  tierReached: string | null
}

/** What the sale just made did for its member; null when there is nothing to tell. */
export async function getSalePoints(db: Statements, orderId: string): Promise<SalePoints | null> {
  const sale = await db.getFirst<{ customerId: string; earned: number; total: number }>(
    `SELECT customer_id AS customerId, points_earned AS earned, grand_total AS total
     FROM orders WHERE id = ? AND customer_id IS NOT NULL`,
    [orderId],
  )
  if (!sale) return null
  const tiers = await listTiers(db)
  const { balance, lifetimeSpend, source } = await getMemberSummary(db, sale.customerId, tiers)
  const tier = source === 'ASSIGNED' ? null : tierReached(tiers, lifetimeSpend - sale.total, lifetimeSpend)
  return sale.earned > 0 || tier ? { earned: sale.earned, balance, tierReached: tier?.name ?? null } : null
}
