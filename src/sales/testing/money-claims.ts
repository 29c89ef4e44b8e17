/*
 * States as SQL what must hold between the money columns of orders, their lines, payments and
 * refunds. Each query selects the orders or lines that break its claim, along with the figures
 * needed to see why, so no rows means that the claim holds. The caller passes the condition that
 * follows the order id, which limits a check to some orders. changeClaim is built by a function
 * because the cash taken beside a sale differs between callers.
 */
import { DEPOSIT_PARTS_SQL } from '../../editions/trade/sale/container-store'
import { type Claim, sumOf } from './claims'

/** Money held earlier has a note, and a method of its own. */
const PAID_AT_THE_TILL = "payments p WHERE p.order_id = o.id AND p.type = 'SALE' AND p.note IS NULL"

export const MONEY_CLAIMS: Claim[] = [
  {
    claim: 'The lines of an order add up to its subtotal',
    kind: 'orders',
    // SQLite lets WHERE use the alias of a selected column, so the sum is written once and also
    // shows up in the result.
    sql: (within) => `
      SELECT o.number, o.subtotal, ${sumOf('i.total', 'order_items i WHERE i.order_id = o.id')} AS lines
      FROM orders o WHERE o.id ${within} AND lines <> o.subtotal`,
  },
  {
    claim: 'Price, quantity and discount make the total of a line',
    kind: 'orders',
    // The product is rounded before the discount comes off: 9,999 x 0.333 is 3,329.667, so 3,330,
    // and less 330 the total must be 3,000.
    sql: (within) => `
      SELECT name_snapshot, price_snapshot, qty, line_discount, total FROM order_items
      WHERE order_id ${within} AND ROUND(price_snapshot * qty) - line_discount <> total`,
  },
  {
    claim: 'Discount, tax, service charge and rounding make the total of a sale',
    kind: 'orders',
    // Inclusive tax and service are already within the subtotal, so they add 0. With 100,000 less
    // 10,000, tax of 9,900 and rounding of 100, the total is 100,000, or 90,100 if the tax is
    // inclusive.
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
    claim: 'A sale is paid by its own method, a split one in its largest part',
    kind: 'orders',
    // An unsplit sale multiplies its own sum by 0, so any payment above 0 by another method breaks
    // the claim. In a split sale only a part larger than the own sum does. Without other payments
    // MAX is NULL, and the row is not selected.
    sql: (within) => `
      SELECT o.number, o.payment_method, o.is_split,
        ${sumOf('p.amount', `${PAID_AT_THE_TILL} AND p.method = o.payment_method`)} AS own,
        (SELECT MAX(p.amount) FROM ${PAID_AT_THE_TILL} AND p.method <> o.payment_method) AS other
      FROM orders o WHERE o.id ${within} AND other > own * o.is_split`,
  },
  {
    claim: 'No debt and no share of a refund is below 0',
    kind: 'orders',
    // MIN is NULL for an order without refunds, which leaves only the debt to be tested.
    sql: (within) => `
      SELECT o.number, o.balance_due,
        (SELECT MIN(s.amount) FROM refunds f JOIN refund_items s ON s.refund_id = f.id WHERE f.order_id = o.id) AS share
      FROM orders o WHERE o.id ${within} AND (o.balance_due < 0 OR share < 0)`,
  },
  {
    claim: 'A sale is paid, owed or refunded',
    kind: 'orders',
    // Refund payments count as negative in "paid". A sale of 100,000 with 40,000 paid and 60,000
    // owed fits; after 30,000 is refunded against the debt, 40,000 + 30,000 + 30,000 still fits. A
    // cancelled sale must owe nothing, and unless it was KASBON its net payments still equal the
    // total. Other statuses get NULL from the CASE and are passed over.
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
    // Quantities are compared at three decimals, so that the noise of adding fractions such as 0.1
    // and 0.2 is no difference. IS gives 0 or 1 even for a NULL status, where = would give NULL
    // and hide the row.
    sql: (within) => `
      SELECT o.number, o.grand_total, o.refunded_amount, o.refund_status,
        ${sumOf('f.amount', 'refunds f WHERE f.order_id = o.id')} AS refunds,
        ${sumOf('s.amount', 'refunds f JOIN refund_items s ON s.refund_id = f.id WHERE f.order_id = o.id')} AS shares,
        ${sumOf('s.qty', 'refunds f JOIN refund_items s ON s.refund_id = f.id WHERE f.order_id = o.id')} AS goods,
        ${sumOf('i.refunded_qty', 'order_items i WHERE i.order_id = o.id')} AS returned,
        ${sumOf('i.qty', 'order_items i WHERE i.order_id = o.id')} AS sold
      FROM orders o WHERE o.id ${within} AND o.status <> 'HELD' AND (
        refunds <> o.refunded_amount OR shares <> o.refunded_amount OR ROUND(goods - returned, 3) <> 0
        OR o.refunded_amount > o.grand_total OR returned > sold
        OR (o.refund_status IS 'FULL') <> (ROUND(sold - returned, 3) = 0)
        OR (o.refund_status IS 'FULL' AND o.refunded_amount <> o.grand_total))`,
  },
]

/**
 * The argument is SQL text, put into the query as it is. It may refer to the order as "o", and
 * must not be NULL for an order, or the comparison never selects it.
 */
export function changeClaim(cashBesideSale = '0'): Claim {
  return {
    claim: 'The cash received, less the change, is the cash that the sale took',
    kind: 'orders',
    // Deposits paid in cash count too: 100,000 received less 15,000 change must equal 65,000 for
    // the sale plus 20,000 of deposits. A missing cash_received counts as 0.
    sql: (within) => `
      SELECT o.number, o.cash_received, o.change_amount,
        ${sumOf('p.amount', `${PAID_AT_THE_TILL} AND p.method = 'CASH'`)}
          + ${sumOf('d.value', `container_loans l, json_each(${DEPOSIT_PARTS_SQL}) d WHERE l.order_id = o.id AND d.key = 'CASH'`)}
          + ${cashBesideSale} AS kept
      FROM orders o WHERE o.id ${within}
        AND (o.change_amount < 0 OR COALESCE(o.cash_received, 0) - o.change_amount <> kept)`,
  }
}
