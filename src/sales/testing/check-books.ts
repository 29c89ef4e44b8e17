import type { Statements } from '../../core/database/database'

/** What to look at; without a list everything of that kind. */
export interface BooksScope {
  orders?: readonly string[]
  products?: readonly string[]
}

/**
 * What must always be true of a shop's books, whatever was done to it: gives a text for each thing that is
 * not. Stock equals its movements and batches; lines, discounts, tax, rounding and payments add up; points
 * follow the sales; numbers have no gap and no double.
 */
export async function checkBooks(db: Statements, scope: BooksScope = {}): Promise<string[]> {
  const faults: string[] = []
  for (const { claim, kind, sql } of CLAIMS) {
    const ids = kind && scope[kind]
    if (ids?.length === 0) continue
    const rows = await db.getAll(
      sql(ids ? 'IN (SELECT value FROM json_each(?))' : 'IS NOT NULL'),
      ids ? [JSON.stringify(ids)] : [],
    )
    for (const row of rows) faults.push(`${claim}: ${JSON.stringify(row)}`)
  }
  return faults
}

interface Claim {
  claim: string
  kind?: keyof BooksScope
  /** Selects what breaks the claim among the ids that the condition allows. */
  sql(within: string): string
}

const sumOf = (column: string, from: string) => `(SELECT COALESCE(SUM(${column}), 0) FROM ${from})`

const STOCK_CLAIMS: Claim[] = [
  {
    claim: 'The stock of a product is the sum of its movements',
    kind: 'products',
    sql: (within) => `
      SELECT p.name, p.stock,
        ${sumOf('m.qty_delta', 'stock_movements m WHERE m.product_id = p.id AND m.variant_id IS NULL')} AS moved
      FROM products p WHERE p.id ${within} AND ROUND(moved, 3) <> p.stock
        AND NOT EXISTS (SELECT 1 FROM product_variants v WHERE v.product_id = p.id)`,
  },
  {
    claim: 'The stock of a product is that of its variants together',
    kind: 'products',
    sql: (within) => `
      SELECT p.name, p.stock, SUM(v.stock) AS together
      FROM products p JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
      WHERE p.id ${within} GROUP BY p.id HAVING ROUND(together, 3) <> p.stock`,
  },
  {
    claim: 'The stock of a variant is the sum of its movements',
    kind: 'products',
    sql: (within) => `
      SELECT v.name, v.stock,
        ${sumOf('m.qty_delta', 'stock_movements m WHERE m.product_id = v.product_id AND m.variant_id = v.id')} AS moved
      FROM product_variants v WHERE v.product_id ${within} AND ROUND(moved, 3) <> v.stock`,
  },
  {
    claim: 'A batch holds what its ledger says',
    kind: 'products',
    sql: (within) => `
      SELECT b.batch_no, b.qty, ${sumOf('m.qty_delta', 'batch_moves m WHERE m.batch_id = b.id')} AS moved
      FROM stock_batches b WHERE b.product_id ${within} AND ROUND(moved, 3) <> b.qty`,
  },
  {
    claim: 'The batches give and take what was sold and came back',
    kind: 'orders',
    // Half a thousandth may be rounded either way.
    sql: (within) => `
      SELECT i.name_snapshot, i.qty, i.refunded_qty, SUM(b.qty_delta) AS moved
      FROM order_items i JOIN orders o ON o.id = i.order_id JOIN batch_moves b ON b.order_item_id = i.id
      WHERE o.id ${within} GROUP BY i.id
      HAVING moved NOT BETWEEN -i.qty * i.unit_factor - 0.001
        AND CASE o.status WHEN 'CANCELED' THEN 0 ELSE (i.refunded_qty - i.qty) * i.unit_factor END + 0.001`,
  },
]

const MONEY_CLAIMS: Claim[] = [
  {
    claim: 'The lines of an order add up to its subtotal',
    kind: 'orders',
    sql: (within) => `
      SELECT o.number, o.subtotal, ${sumOf('i.total', 'order_items i WHERE i.order_id = o.id')} AS lines
      FROM orders o WHERE o.id ${within} AND lines <> o.subtotal`,
  },
  {
    claim: 'Price, quantity and discount make the total of a line',
    kind: 'orders',
    sql: (within) => `
      SELECT name_snapshot, price_snapshot, qty, line_discount, total FROM order_items
      WHERE order_id ${within} AND ROUND(price_snapshot * qty) - line_discount <> total`,
  },
  {
    claim: 'Discount, tax, service charge and rounding make the total of a sale',
    kind: 'orders',
    sql: (within) => `
      SELECT number, subtotal, discount, tax, service_charge, rounding, grand_total FROM orders
      WHERE id ${within} AND status <> 'HELD' AND grand_total <>
        subtotal - discount + rounding + CASE tax_inclusive WHEN 1 THEN 0 ELSE tax + service_charge END`,
  },
  {
    claim: 'Tax and service charge are their rates of what was sold',
    kind: 'orders',
    // Prices that hold their tax are divided back: the three parts make the price, but for their rounding.
    sql: (within) => `
      SELECT *, sold * service_charge_rate / 100 AS service, (sold + taxed_service) * tax_rate / 100 AS taxed FROM (
        SELECT number, subtotal - discount AS sold, tax, tax_rate, tax_inclusive, service_charge,
          service_charge_rate, service_charge * service_charge_taxable AS taxed_service
        FROM orders WHERE id ${within} AND status <> 'HELD'
      ) WHERE CASE tax_inclusive
        WHEN 0 THEN tax <> ROUND(taxed) OR service_charge <> ROUND(service)
        ELSE ABS((sold - tax - service_charge) * service_charge_rate / 100 - service_charge) > 2
          OR ABS((sold - tax - service_charge + taxed_service) * tax_rate / 100 - tax) > 2 END`,
  },
  {
    claim: 'The cash received covers its part of the sale',
    kind: 'orders',
    sql: (within) =>
      `SELECT number, cash_received, change_amount FROM orders WHERE id ${within} AND change_amount < 0`,
  },
  {
    claim: 'A sale is paid, owed or refunded',
    kind: 'orders',
    sql: (within) => `
      SELECT o.number, o.status, o.grand_total, o.balance_due, o.refunded_amount,
        ${sumOf("CASE p.type WHEN 'REFUND' THEN -p.amount ELSE p.amount END", 'payments p WHERE p.order_id = o.id')} AS paid,
        ${sumOf('p.amount', "payments p WHERE p.order_id = o.id AND p.type <> 'REFUND'")} AS received
      FROM orders o WHERE o.id ${within} AND CASE o.status
        WHEN 'PAID' THEN paid + o.balance_due + o.refunded_amount <> o.grand_total OR received <> o.paid_amount
        WHEN 'CANCELED' THEN o.balance_due <> 0 OR (o.payment_method <> 'KASBON' AND paid <> o.grand_total)
      END`,
  },
  {
    claim: 'The refunds of a sale add up, by amount and by goods',
    kind: 'orders',
    sql: (within) => `
      SELECT o.number, o.grand_total, o.refunded_amount, o.refund_status,
        ${sumOf('f.amount', 'refunds f WHERE f.order_id = o.id')} AS refunds,
        ${sumOf('s.amount', 'refunds f JOIN refund_items s ON s.refund_id = f.id WHERE f.order_id = o.id')} AS shares,
        ${sumOf('s.qty', 'refunds f JOIN refund_items s ON s.refund_id = f.id WHERE f.order_id = o.id')} AS goods,
        ${sumOf('i.refunded_qty', 'order_items i WHERE i.order_id = o.id')} AS returned,
        ${sumOf('i.qty', 'order_items i WHERE i.order_id = o.id')} AS sold
      FROM orders o WHERE o.id ${within} AND (
        refunds <> o.refunded_amount OR shares <> o.refunded_amount OR ROUND(goods - returned, 3) <> 0
        OR o.refunded_amount > o.grand_total OR returned > sold
        OR (o.refund_status IS 'FULL') <> (ROUND(sold - returned, 3) = 0)
        OR (o.refund_status IS 'FULL' AND o.refunded_amount <> o.grand_total))`,
  },
]

const OTHER_CLAIMS: Claim[] = [
  {
    claim: 'Points follow the sale, and nobody has less than none',
    kind: 'orders',
    sql: (within) => `
      SELECT o.number, o.status, o.points_earned, o.points_redeemed,
        ${sumOf('l.points', "point_ledger l WHERE l.order_id = o.id AND l.type <> 'REVERSAL'")} AS moved,
        ${sumOf('MAX(l.points, 0)', "point_ledger l WHERE l.order_id = o.id AND l.type = 'REVERSAL'")} AS returned,
        ${sumOf('MIN(l.points, 0)', "point_ledger l WHERE l.order_id = o.id AND l.type = 'REVERSAL'")} AS taken,
        ${sumOf('l.points', 'point_ledger l WHERE l.customer_id = o.customer_id')} AS balance
      FROM orders o WHERE o.id ${within} AND o.status <> 'HELD' AND (
        moved <> o.points_earned - o.points_redeemed OR balance < 0
        OR returned > o.points_redeemed OR taken < -o.points_earned
        OR ((o.status = 'CANCELED' OR o.refund_status IS 'FULL') AND returned <> o.points_redeemed))`,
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

const CLAIMS: readonly Claim[] = [...STOCK_CLAIMS, ...MONEY_CLAIMS, ...OTHER_CLAIMS]
