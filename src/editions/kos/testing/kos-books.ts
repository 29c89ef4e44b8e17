import { type EditionBooks, sumOf } from '../../../sales/testing/claims'

/**
 * The sale `o` that pays bill `b`. One that was returned whole still does where all that came back since its last
 * payment was money: nothing was owed any more.
 */
export const PAYING_SALE = `
  LEFT JOIN orders o ON o.id = b.order_id AND o.status = 'PAID' AND (
    o.refund_status IS NOT 'FULL' OR o.paid_amount = (
      SELECT TOTAL(amount) FROM refunds WHERE order_id = o.id AND created_at >= (
        SELECT MAX(created_at) FROM payments WHERE order_id = o.id AND type <> 'REFUND')))`

/** What is true of every boarding house. */
export const KOS_BOOKS: EditionBooks = {
  claims: [
    {
      claim: 'A deposit is used, given back or still held',
      sql: () => `
        SELECT id, deposit_amount - deposit_used - deposit_refunded AS held FROM contracts
        WHERE held < 0 OR (status = 'ENDED' AND held <> 0)`,
    },
    {
      claim: 'What was used of a deposit paid something, outside the drawer',
      sql: () => `
        SELECT k.customer_id, SUM(k.deposit_used) AS used,
          ${sumOf('p.amount', "payments p WHERE p.customer_id = k.customer_id AND p.note = 'Jaminan' AND p.shift_id IS NULL AND p.order_id IN (SELECT id FROM orders WHERE status = 'PAID')")} AS paid
        FROM contracts k GROUP BY 1 HAVING used <> paid`,
    },
    {
      claim: 'A bill is the sum of its lines, and of the sale that pays it',
      sql: () => `
        SELECT b.id, b.total, o.grand_total,
          ${sumOf("IIF(l.kind = 'DISCOUNT', -l.amount, l.amount)", 'bill_lines l WHERE l.bill_id = b.id')} AS lines
        FROM bills b ${PAYING_SALE}
        WHERE b.total <> MAX(lines, 0) OR o.grand_total <> b.total OR (b.status = 'VOID' AND o.id IS NOT NULL)`,
    },
    {
      claim: 'Each day of a tenancy is billed once',
      // A phone that travels stores the midnights of several time zones.
      sql: () => `
        SELECT * FROM (
          SELECT b.id, b.period_start,
            LAG(b.period_end, 1, k.start_date) OVER (PARTITION BY k.id ORDER BY b.period_start) AS expected
          FROM bills b JOIN contracts k ON k.id = b.contract_id
        ) WHERE ABS(period_start - expected) > 43200000`,
    },
    {
      claim: 'Every sale of rent belongs to a bill, unless all of it was returned',
      sql: () => `
        SELECT o.number FROM orders o
        WHERE o.status = 'PAID' AND o.refund_status IS NOT 'FULL' AND o.note LIKE 'Tagihan %'
          AND NOT EXISTS (SELECT 1 FROM bills b WHERE b.order_id = o.id)`,
    },
  ],
}
