/** Parameters: address, order. A second start changes nothing. */
export const DELIVERY_START_SQL = `
  UPDATE orders SET delivery_status = 'PENDING', delivery_address = ?1 WHERE id = ?2 AND delivery_status IS NULL`

/** Remembers the address of a customer who has none. Parameters: address, time, customer. */
export const SAVE_CUSTOMER_ADDRESS_SQL = `
  UPDATE customers SET address = ?1, updated_at = ?2 WHERE id = ?3 AND TRIM(COALESCE(address, '')) = ''`

/** Deliveries still to do, the failed ones among them; on `orders o`. */
export const PENDING_DELIVERY_WHERE = `
  o.status = 'PAID' AND o.deleted_at IS NULL AND o.delivery_status = 'PENDING'
  AND o.refund_status IS NOT 'FULL'`

/** Parameters: time, order, user. */
export const MARK_DELIVERED_SQL = `
  UPDATE orders SET
    delivery_status = 'DELIVERED', delivered_at = ?1, updated_at = ?1, delivered_by = ?3, delivery_failed_at = NULL
  WHERE id = ?2 AND delivery_status = 'PENDING' AND status = 'PAID' AND refund_status IS NOT 'FULL'`

/** Parameters: time, order, reason. */
export const MARK_FAILED_SQL = `
  UPDATE orders SET
    delivery_failed_at = ?1, delivery_fail_reason = ?3, delivery_attempts = delivery_attempts + 1, updated_at = ?1
  WHERE id = ?2 AND delivery_status = 'PENDING' AND delivery_failed_at IS NULL AND status = 'PAID'
    AND refund_status IS NOT 'FULL'`

/** Parameters: time, order. */
export const RETRY_DELIVERY_SQL = `
  UPDATE orders SET delivery_failed_at = NULL, delivery_fail_reason = NULL, updated_at = ?1
  WHERE id = ?2 AND delivery_status = 'PENDING' AND delivery_failed_at IS NOT NULL`

/** Parameters: address, courier, note, slot, time, order. */
export const UPDATE_DELIVERY_SQL = `
  UPDATE orders SET
    delivery_address = ?1, delivery_courier = ?2, delivery_note = ?3, delivery_slot = ?4, updated_at = ?5
  WHERE id = ?6 AND delivery_status = 'PENDING' AND status = 'PAID'`
