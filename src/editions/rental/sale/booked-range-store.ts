import type { Statements } from '../../../core/database/database'
import { BLOCKING_STATUSES, type BookedRange, peakUnitsBooked } from './booked-ranges'

export interface RentalUsage {
  /** A booking that was never picked up counts until it is closed. */
  openRentals: number
  unitsBooked: number
}

// What was picked up early is out already.
const BOOKED_RANGES_SQL = `
  SELECT qty, COALESCE(picked_up_at, start_at) AS startAt, end_at AS endAt, status, returned_at AS returnedAt
  FROM rentals
  WHERE product_id = ? AND status IN (${BLOCKING_STATUSES.map((status) => `'${status}'`).join(', ')})
    AND deleted_at IS NULL AND id IS NOT ?`

/** The rentals that hold units of a product, but for the one named. */
export function listBookedRanges(
  db: Statements,
  productId: string,
  excludeId: string | null = null,
): Promise<BookedRange[]> {
  return db.getAll<BookedRange>(BOOKED_RANGES_SQL, [productId, excludeId])
}

/** What a change of a product's rental terms has to leave room for. */
export async function rentalUsage(db: Statements, productId: string, now = Date.now()): Promise<RentalUsage> {
  const ranges = await listBookedRanges(db, productId)
  return { openRentals: ranges.length, unitsBooked: peakUnitsBooked(ranges, now) }
}
