import type { Statements } from '../../core/database/database'
import { searchPattern } from '../../core/database/search-pattern'
import { MATCHES_SEARCH } from '../customer-search'
import { type EffectiveTier, effectiveTier, type MembershipTier, nextTier } from './loyalty-rules'
import type { MembershipConfig } from './membership-rules'
import { listTiers } from './tier-store'

export interface MemberSummary {
  customerId: string
  /** Points. */
  balance: number
  /** Rupiah of all paid orders less what was refunded. */
  lifetimeSpend: number
  tier: MembershipTier | null
  source: EffectiveTier<MembershipTier>['source']
  assignedTierId: string | null
  /** Null for an assigned tier, which no spending changes. */
  next: { tier: MembershipTier; remaining: number } | null
}

interface Member extends MemberSummary {
  name: string
  phone: string | null
}

interface MemberRow {
  customerId: string
  tierId: string | null
  lifetimeSpend: number
  balance: number
}

// The plus keeps the status from choosing the index: that would read every paid sale of the shop.
const SPEND = `
  (SELECT COALESCE(SUM(grand_total - refunded_amount), 0) FROM orders
   WHERE customer_id = customers.id AND +orders.status = 'PAID' AND orders.deleted_at IS NULL)`

const MEMBER_COLUMNS = `
  customers.id AS customerId, tier_id AS tierId, ${SPEND} AS lifetimeSpend,
  (SELECT COALESCE(SUM(points), 0) FROM point_ledger WHERE customer_id = customers.id) AS balance`

export async function getMemberSummary(
  db: Statements,
  customerId: string,
  tiers?: readonly MembershipTier[],
): Promise<MemberSummary> {
  const row = await db.getFirst<MemberRow>(`SELECT ${MEMBER_COLUMNS} FROM customers WHERE id = ?`, [
    customerId,
  ])
  const nobody = { customerId, tierId: null, lifetimeSpend: 0, balance: 0 }
  return summaryOf(row ?? nobody, tiers ?? (await listTiers(db)))
}

/** What the till takes off today for each customer, in percent. */
export async function listMemberPercents(
  db: Statements,
  customerIds: readonly (string | null)[],
  { enabled }: Pick<MembershipConfig, 'enabled'>,
): Promise<Map<string | null, number>> {
  if (!enabled) return new Map()
  const [tiers, rows] = await Promise.all([
    listTiers(db),
    db.getAll<MemberRow>(
      `SELECT ${MEMBER_COLUMNS} FROM customers WHERE id IN (SELECT value FROM json_each(?))`,
      [JSON.stringify(customerIds)],
    ),
  ])
  return new Map(rows.map((row) => [row.customerId, summaryOf(row, tiers).tier?.discountPercent ?? 0]))
}

/** Those who spent the most first. */
export async function listMembers(db: Statements, search = ''): Promise<Member[]> {
  const tiers = await listTiers(db)
  const rows = await db.getAll<MemberRow & { name: string; phone: string | null }>(
    `SELECT ${MEMBER_COLUMNS}, name, phone FROM customers WHERE ${MATCHES_SEARCH}
     ORDER BY lifetimeSpend DESC, name COLLATE NOCASE`,
    [searchPattern(search)],
  )
  return rows.map((row) => ({ ...summaryOf(row, tiers), name: row.name, phone: row.phone }))
}

/** How many customers are at each tier, by its id; a tier without any is absent. */
export async function tierCounts(db: Statements): Promise<Map<string, number>> {
  const tiers = await listTiers(db)
  const rows = await listMemberSpends(db)
  const counts = new Map<string, number>()
  for (const { tierId, lifetimeSpend } of rows) {
    const { tier } = effectiveTier(tiers, tierId, lifetimeSpend)
    if (tier) counts.set(tier.id, (counts.get(tier.id) ?? 0) + 1)
  }
  return counts
}

function summaryOf(
  { customerId, tierId, lifetimeSpend, balance }: MemberRow,
  tiers: readonly MembershipTier[],
): MemberSummary {
  const { tier, source } = effectiveTier(tiers, tierId, lifetimeSpend)
  const isAssigned = source === 'ASSIGNED'
  return {
    customerId,
    balance,
    lifetimeSpend,
    tier,
    source,
    assignedTierId: isAssigned ? tierId : null,
    next: isAssigned ? null : nextTier(tiers, lifetimeSpend),
  }
}

export type MemberSpend = Pick<MemberRow, 'tierId' | 'lifetimeSpend'>

/** What decides the tier of each live customer. */
export function listMemberSpends(db: Statements): Promise<MemberSpend[]> {
  return db.getAll<MemberSpend>(
    `SELECT tier_id AS tierId, ${SPEND} AS lifetimeSpend FROM customers WHERE deleted_at IS NULL`,
  )
}
