/** For a refill that came back. Parameters: quantity, time, product. */
export const EMPTY_STOCK_TAKE_SQL = `
  UPDATE products SET empty_stock = MAX(0, ROUND(empty_stock - ?1, 3)), updated_at = ?2 WHERE id = ?3`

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

/** Parameters: quantity, refund, time, loan. Changes no row when the loan has moved on since it was read. */
export const LOAN_RETURN_SQL = `
  UPDATE container_loans SET
    qty_returned = qty_returned + ?1, deposit_refunded = deposit_refunded + ?2, returned_at = ?3, updated_at = ?3
  WHERE id = ?4 AND deleted_at IS NULL AND qty_returned + lost_qty + ?1 <= qty_out`
