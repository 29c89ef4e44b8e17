import type { Statements } from '../../core/database/database'
import { type BooksScope, type Claim, type EditionBooks, sumOf } from './claims'
import { changeClaim, MONEY_CLAIMS } from './money-claims'
import { STOCK_CLAIMS, soldStockClaim } from './stock-claims'

interface CheckOptions {
  scope?: BooksScope
  edition?: EditionBooks
  /** When the stock of a product began to be tracked, if it was not always: the books do not say. */
  trackedSince?: Readonly<Record<string, number>>
}

/**
 * What must always be true of a shop's books, whatever was done to it: gives a text for each thing that is
 * not. Stock equals its movements and batches and follows the sales; lines, discounts, tax, rounding, change
 * and payments add up; points follow the sales; numbers have no gap and no double.
 */
export async function checkBooks(
  db: Statements,
  { scope = {}, edition = {}, trackedSince = {} }: CheckOptions = {},
): Promise<string[]> {
  const claims = [
    ...STOCK_CLAIMS,
    soldStockClaim(trackedSince),
    ...MONEY_CLAIMS,
    changeClaim(edition.cashBesideSale),
    ...OTHER_CLAIMS,
    ...(edition.claims ?? []),
  ]
  const faults: string[] = []
  for (const { claim, kind, sql, params = [] } of claims) {
    const ids = kind && scope[kind]
    if (ids?.length === 0) continue
    const rows = await db.getAll(sql(ids ? 'IN (SELECT value FROM json_each(?))' : 'IS NOT NULL'), [
      ...(ids ? [JSON.stringify(ids)] : []),
      ...params,
    ])
    for (const row of rows) faults.push(`${claim}: ${JSON.stringify(row)}`)
  }
  return faults
}

const OTHER_CLAIMS: Claim[] = [
  {
    claim: 'Points follow the sale',
    kind: 'orders',
    sql: (within) => `
      SELECT o.number, o.status, o.points_earned, o.points_redeemed,
        ${sumOf('l.points', "point_ledger l WHERE l.order_id = o.id AND l.type <> 'REVERSAL'")} AS moved,
        ${sumOf('MAX(l.points, 0)', "point_ledger l WHERE l.order_id = o.id AND l.type = 'REVERSAL'")} AS returned,
        ${sumOf('MIN(l.points, 0)', "point_ledger l WHERE l.order_id = o.id AND l.type = 'REVERSAL'")} AS taken
      FROM orders o WHERE o.id ${within} AND o.status <> 'HELD' AND (
        moved <> o.points_earned - o.points_redeemed
        OR returned > o.points_redeemed OR taken < -o.points_earned
        OR ((o.status = 'CANCELED' OR o.refund_status IS 'FULL') AND returned <> o.points_redeemed))`,
  },
  {
    claim: 'No balance of points is below 0',
    sql: () => 'SELECT customer_id, SUM(points) AS balance FROM point_ledger GROUP BY 1 HAVING balance < 0',
  },
  {
    claim: 'Who owes money is still a customer',
    sql: () => `
      SELECT o.number, o.balance_due FROM orders o JOIN customers c ON c.id = o.customer_id
      WHERE o.balance_due > 0 AND o.status = 'PAID' AND c.deleted_at IS NOT NULL`,
  },
  {
    claim: 'The deposit of a settled booking paid its sale or went back',
    sql: () => `
      SELECT b.*, ${sumOf('p.amount', "payments p WHERE p.order_id = b.order_id AND p.note = 'DP'")} AS paid FROM (
        SELECT order_id, deposit, deposit_refunded FROM appointments
        UNION ALL SELECT order_id, deposit, deposit_refunded FROM work_orders
      ) b WHERE b.order_id IS NOT NULL AND b.deposit <> paid + b.deposit_refunded`,
  },
  {
    claim: 'The kitchen cooks for an order that is there',
    sql: () => 'SELECT id FROM kitchen_tickets WHERE order_id NOT IN (SELECT id FROM orders)',
  },
  {
    claim: 'A coupon is used no more often than it may be',
    sql: () => `
      SELECT c.code, c.max_uses, ${sumOf("o.status = 'PAID'", 'orders o WHERE o.coupon_id = c.id')} AS uses
      FROM coupons c WHERE uses > c.max_uses`,
  },
  {
    claim: 'The sales of a day are numbered without a gap',
    // The numbers themselves are unique: as many as were counted means that none is missing.
    sql: () => `
      SELECT name, value, (SELECT COUNT(*) FROM orders
        WHERE number >= 'S-' || substr(name, 7) || '-' AND number < 'S-' || substr(name, 7) || '.') AS sales
      FROM sequences WHERE name LIKE 'order-%' AND sales <> value`,
  },
]
