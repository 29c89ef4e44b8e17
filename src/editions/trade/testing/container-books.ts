/*
 * States the rules of lent containers as SQL over the stored tables. Each query selects the rows
 * that break its claim, so a claim holds when its query returns nothing. SQLite lets WHERE use the
 * names given in SELECT, and the queries rely on that.
 */
import { type EditionBooks, sumOf } from '../../../sales/testing/claims'
import { DEPOSIT_PARTS_SQL } from '../sale/container-store'

/** What is true of every shop that lends containers. */
export const CONTAINER_BOOKS: EditionBooks = {
  claims: [
    {
      claim: 'A container is out, back or lost, and its deposit is held only while it is out',
      // With 5 lent, 3 returned and 2 lost, `out` is 0 and the whole deposit must be refunded or
      // forfeited. A deleted loan may not hold a deposit either.
      sql: () => `
        SELECT id, qty_out - qty_returned - lost_qty AS out,
          deposit_amount - deposit_refunded - deposit_forfeited AS held
        FROM container_loans
        WHERE out < 0 OR held < 0 OR (held > 0 AND (out = 0 OR deleted_at IS NOT NULL))`,
    },
    {
      claim: 'What each method paid of a deposit adds up to it',
      sql: () => `
        SELECT l.id, l.deposit_amount, ${sumOf('d.value', `json_each(${DEPOSIT_PARTS_SQL}) d`)} AS parts
        FROM container_loans l WHERE parts <> l.deposit_amount`,
    },
    {
      claim: 'The containers that a sale lent are its loans, until it is canceled',
      // Only lines in mode NEW lend containers. For an order that is not PAID the expected count
      // is 0, so its loans must be gone or marked as deleted.
      sql: () => `
        SELECT o.number, ${sumOf('l.qty_out', 'container_loans l WHERE l.order_id = o.id AND l.deleted_at IS NULL')} AS lent,
          ${sumOf('ROUND(i.qty)', "order_items i WHERE i.order_id = o.id AND i.container_mode = 'NEW'")} AS sold
        FROM orders o WHERE lent <> IIF(o.status = 'PAID', sold, 0)`,
    },
    {
      claim: 'Nobody is deleted while holding containers',
      // Returned and lost both count as settled; a loan still short of `qty_out` keeps its
      // customer from being deleted.
      sql: () => `
        SELECT c.name FROM container_loans l JOIN customers c ON c.id = l.customer_id
        WHERE c.deleted_at IS NOT NULL AND l.deleted_at IS NULL AND l.qty_returned + l.lost_qty < l.qty_out`,
    },
    {
      claim: 'No shop has fewer empties than none',
      sql: () => 'SELECT name, empty_stock FROM products WHERE empty_stock < 0',
    },
  ],
}
