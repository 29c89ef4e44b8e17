/**
 * Each ends a booking without a sale and notes what goes back of its deposit. Parameters: time, kept amount,
 * record. Changes no row when the record was closed elsewhere.
 */

export const NO_SHOW_SQL = closing('appointments', ['BOOKED'], 'NO_SHOW')
export const CANCEL_APPOINTMENT_SQL = closing('appointments', ['BOOKED'], 'CANCELED')
export const CANCEL_WORK_ORDER_SQL = closing('work_orders', ['RECEIVED', 'IN_PROGRESS', 'READY'], 'CANCELED')
export const EXPIRE_RENTAL_SQL = closing('rentals', ['RESERVED'], 'EXPIRED')
export const CANCEL_RENTAL_SQL = closing('rentals', ['RESERVED'], 'CANCELED')

function closing(table: 'appointments' | 'work_orders' | 'rentals', from: string[], to: string): string {
  const deposit = table === 'rentals' ? 'deposit_amount' : 'deposit'
  return `
    UPDATE ${table} SET status = '${to}', updated_at = ?1,
      deposit_refunded = ${deposit} - MIN(MAX(?2, 0), ${deposit})
    WHERE id = ?3 AND status IN ('${from.join("', '")}') AND deleted_at IS NULL`
}
