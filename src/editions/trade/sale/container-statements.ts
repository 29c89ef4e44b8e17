/** Parameters: quantity, time, product. */
export const EMPTY_STOCK_ADD_SQL = `
  UPDATE products SET empty_stock = ROUND(empty_stock + ?1, 3), updated_at = ?2 WHERE id = ?3`

/** For a refill that came back. Parameters: quantity, time, product. */
export const EMPTY_STOCK_TAKE_SQL = `
  UPDATE products SET empty_stock = MAX(0, ROUND(empty_stock - ?1, 3)), updated_at = ?2 WHERE id = ?3`

/**
 * Parameters: id, customer, product, name, quantity, deposit, deposit method, order, user, created and
 * updated time.
 */
export const LOAN_INSERT_SQL = `
  INSERT INTO container_loans (
    id, customer_id, product_id, name_snapshot, qty_out, deposit_amount, deposit_method, order_id, user_id,
    created_at, updated_at
  ) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`

/** For a deposit that came by more than one method. Parameters: the amounts by method as JSON, loan. */
export const LOAN_PARTS_SQL = 'UPDATE container_loans SET deposit_parts = ? WHERE id = ?'

/** What each method paid of the deposit for a loan `l`, as JSON. */
export const DEPOSIT_PARTS_SQL = `
  COALESCE(l.deposit_parts, json_object(COALESCE(l.deposit_method, 'CASH'), l.deposit_amount))`

/** Takes back the empties that a canceled sale brought in. Parameters: order, time. */
export const CANCEL_EMPTIES_SQL = `
  UPDATE products SET updated_at = ?2, empty_stock = MAX(0, ROUND(empty_stock - (
    SELECT SUM(ROUND(qty)) FROM order_items
    WHERE order_id = ?1 AND container_mode = 'SWAP' AND product_id = products.id
  )))
  WHERE id IN (SELECT product_id FROM order_items WHERE order_id = ?1 AND container_mode = 'SWAP')`

/** Parameters: order, time. */
export const CANCEL_LOANS_SQL = `
  UPDATE container_loans SET deleted_at = ?2, updated_at = ?2, deposit_refunded = deposit_amount
  WHERE order_id = ?1 AND deleted_at IS NULL`

/** How many loans of an order have seen a return or a loss, as `n`. */
export const LOANS_RETURNED_SQL = `
  SELECT COUNT(*) AS n FROM container_loans
  WHERE order_id = ? AND deleted_at IS NULL AND (qty_returned > 0 OR lost_qty > 0)`

/** Counts the loans of a canceled order too. */
export const ORDER_CONTAINERS_SQL = `
  SELECT COALESCE(SUM(deposit_amount), 0) AS jaminan, COALESCE(SUM(qty_returned), 0) AS returned
  FROM container_loans WHERE order_id = ?`

const OPEN_LOAN = `
  container_loans.deleted_at IS NULL
  AND container_loans.qty_returned + container_loans.lost_qty < container_loans.qty_out`

/** How many containers a customer still holds, as `n`. */
export const CUSTOMER_HELD_SQL = `
  SELECT COALESCE(SUM(qty_out - qty_returned - lost_qty), 0) AS n
  FROM container_loans WHERE customer_id = ? AND ${OPEN_LOAN}`

/** Parameters: quantity, refund, time, loan. Changes no row when the loan has moved on since it was read. */
export const LOAN_RETURN_SQL = `
  UPDATE container_loans SET
    qty_returned = qty_returned + ?1, deposit_refunded = deposit_refunded + ?2, returned_at = ?3, updated_at = ?3
  WHERE id = ?4 AND deleted_at IS NULL AND qty_returned + lost_qty + ?1 <= qty_out`

/** Parameters: quantity, amount, time, loan. Only a loss that closes the loan exactly is written. */
export const LOAN_FORFEIT_SQL = `
  UPDATE container_loans SET
    lost_qty = lost_qty + ?1, deposit_forfeited = deposit_forfeited + ?2, lost_at = ?3, updated_at = ?3
  WHERE id = ?4 AND deleted_at IS NULL AND qty_returned + lost_qty + ?1 = qty_out`

export const CLOSED_LOANS_SQL = `
  SELECT l.id, c.name AS customerName, l.name_snapshot AS name, l.qty_out AS qtyOut,
    l.qty_returned AS qtyReturned, l.lost_qty AS lostQty, l.deposit_amount AS deposit,
    l.deposit_refunded AS refunded, l.deposit_forfeited AS forfeited,
    COALESCE(l.lost_at, l.returned_at, l.updated_at) AS closedAt
  FROM container_loans l JOIN customers c ON c.id = l.customer_id
  WHERE l.deleted_at IS NULL AND l.qty_returned + l.lost_qty >= l.qty_out
  ORDER BY closedAt DESC LIMIT ?`

/** One row per customer and product, the longest lending first; with `one`, of the customer given. */
export function HOLDER_ROWS_SQL(one: boolean): string {
  return `
    SELECT customer_id AS customerId, customers.name AS customerName, customers.phone AS customerPhone,
      product_id AS productId, MAX(name_snapshot) AS name, SUM(qty_out - qty_returned - lost_qty) AS held,
      SUM(deposit_amount - deposit_refunded - deposit_forfeited) AS deposit
    FROM container_loans JOIN customers ON customers.id = customer_id
    WHERE ${OPEN_LOAN}${one ? ' AND customer_id = ?' : ''}
    GROUP BY customer_id, product_id ORDER BY MIN(container_loans.created_at)`
}
