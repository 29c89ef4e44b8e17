/** Parameters: address, order. A second start changes nothing. */
export const DELIVERY_START_SQL = `
  UPDATE orders SET delivery_status = 'PENDING', delivery_address = ?1 WHERE id = ?2 AND delivery_status IS NULL`

/** Remembers the address of a customer who has none. Parameters: address, time, customer. */
export const SAVE_CUSTOMER_ADDRESS_SQL = `
  UPDATE customers SET address = ?1, updated_at = ?2 WHERE id = ?3 AND TRIM(COALESCE(address, '')) = ''`
