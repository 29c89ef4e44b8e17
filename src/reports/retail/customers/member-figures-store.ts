/*
 * Collects the figures of the membership report from the point ledger, the orders, the tiers and
 * the customers. One grouped ledger read serves two ends: pointTotals turns it into the period's
 * totals, and its EARN rows become the daily points. The balance is summed apart, without a time
 * window, so it does not follow the chosen period.
 */
import type { Statements } from '../../../core/database/database'
import type { MembershipTier } from '../../../customers/membership/loyalty-rules'
import { listMemberSpends, type MemberSpend } from '../../../customers/membership/membership-store'
import { listTiers } from '../../../customers/membership/tier-store'
import { sumOf } from '../../frame/row-sums'
import { readSlicedRows } from '../../frame/steady-reading'
import { localDay, SOLD_IN_WINDOW } from '../../overview/sql-pieces'
import { type LedgerSums, type PointTotals, pointTotals } from './customer-figures'

interface MemberData {
  points: PointTotals
  /** Of all customers, now. */
  balance: number
  /** What points took off the sales of the period. */
  discount: { amount: number }
  /** The points earned; a day without any has no row. */
  days: { day: number; points: number }[]
  tiers: MembershipTier[]
  customers: MemberSpend[]
}

export async function loadMemberData(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<MemberData> {
  // The offset is bound first because the day expression stands ahead of the window in the
  // statement. The end of the window is exclusive, so neighbouring periods never share an entry.
  const ledger = await db.getAll<LedgerSums & { day: number }>(LEDGER_SQL, [offsetMs, from, to])
  const discounts = await readSlicedRows<{ amount: number }>(db, { from, to }, POINT_DISCOUNT_SQL)
  return {
    points: pointTotals(ledger),
    balance: (await db.getFirst<{ points: number }>(POINT_BALANCE_SQL))?.points ?? 0,
    discount: { amount: sumOf(discounts, 'amount') },
    days: ledger.filter(({ type }) => type === 'EARN').map(({ day, points }) => ({ day, points })),
    tiers: await listTiers(db),
    customers: await listMemberSpends(db),
  }
}

const LEDGER_SQL = `
  SELECT ${localDay('created_at')} AS day, type, SUM(points) AS points, COUNT(*) AS times FROM point_ledger
  WHERE created_at >= ? AND created_at < ? GROUP BY 1, 2 ORDER BY 1`

/**
 * TOTAL gives 0 for an empty ledger, where SUM would give null.
 */
const POINT_BALANCE_SQL = 'SELECT TOTAL(points) AS points FROM point_ledger'

const POINT_DISCOUNT_SQL = `
  SELECT TOTAL(o.points_discount) AS amount FROM orders o WHERE ${SOLD_IN_WINDOW} AND o.points_redeemed > 0`
