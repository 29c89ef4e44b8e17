/*
 * Reads the rental that a sale settled and shapes it into its receipt block.
 */
import type { Statements } from '../../../core/database/database'
import { type BilledRental, type RentalReceiptBlock, rentalReceipt } from './rental-receipt'

/** Null for a sale that settled no rental. */
export async function getRentalReceipt(db: Statements, orderId: string): Promise<RentalReceiptBlock | null> {
  // The aliases have to match the fields of `BilledRental`, as the row goes to `rentalReceipt`
  // unchanged. Of several rentals on one order, the lowest `rowid` is taken.
  const rental = await db.getFirst<BilledRental>(
    `SELECT status, start_at AS startAt, end_at AS endAt, returned_at AS returnedAt, rental_unit AS unit,
       deposit_amount AS depositAmount, deposit_method AS depositMethod,
       deposit_refunded AS depositRefunded
     FROM rentals WHERE order_id = ? AND deleted_at IS NULL ORDER BY rowid LIMIT 1`,
    [orderId],
  )
  return rental && rentalReceipt(rental)
}
