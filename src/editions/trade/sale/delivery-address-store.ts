import type { Statements } from '../../../core/database/database'
import { tidyText } from '../../../core/format/words'

/** Null for a customer who has none, or is gone. */
export async function getCustomerAddress(db: Statements, customerId: string): Promise<string | null> {
  const row = await db.getFirst<{ address: string | null }>(
    'SELECT address FROM customers WHERE id = ? AND deleted_at IS NULL',
    [customerId],
  )
  return row?.address?.trim() || null
}

/** Kept on one line; a blank one clears it. */
export async function setCustomerAddress(db: Statements, customerId: string, address: string): Promise<void> {
  await db.run('UPDATE customers SET address = ?, updated_at = ? WHERE id = ?', [
    tidyText(address) || null,
    Date.now(),
    customerId,
  ])
}

/** Null for a sale that is not delivered. */
export async function orderDeliveryAddress(db: Statements, orderId: string): Promise<string | null> {
  const row = await db.getFirst<{ address: string | null }>(
    'SELECT delivery_address AS address FROM orders WHERE id = ? AND delivery_status IS NOT NULL',
    [orderId],
  )
  return row?.address ?? null
}
