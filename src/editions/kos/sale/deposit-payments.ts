/** On every payment that is taken from a tenant's deposit. */
export const DEPOSIT_NOTE = 'Jaminan'

/**
 * What a tenant's deposit paid of order `o`. Such a sale is refunded, never canceled: a cancel hands no deposit
 * back, and would make the tenant owe the bill a second time.
 */
export const FROM_TENANT_DEPOSIT_SQL = `
  (SELECT COALESCE(SUM(amount), 0) FROM payments WHERE order_id = o.id AND +type = 'SALE' AND note = '${DEPOSIT_NOTE}')`
