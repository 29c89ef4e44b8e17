/*
 * Creates bookings, marks them as picked up, ends those that were not, and reads rental records
 * for other code. A new booking is priced from its product, checked for availability, inserted as
 * RESERVED and has its deposit settled, all in one transaction. From RESERVED it moves to
 * PICKED_UP, CANCELED or EXPIRED. Each of these moves looks for a row that is still RESERVED, so
 * repeating one is refused with `bad-status`.
 */
import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { type CloseOptions, keptOnEnding } from '../../booking/deposits/deposit-rules'
import { closeBooking, settleDepositWithin } from '../../booking/deposits/deposit-store'
import { rentalEnd } from '../sale/rental-periods'
import { dueList } from './due-list'
import { getRentalItem, itemAvailability } from './rental-item-store'
import { calculateLinePrice } from './rental-prices'
import { RentalError, type RentalRecord, type RentalStatus } from './rental-record'

export interface RentalInput {
  productId: string
  customerId: string | null
  qty: number
  startAt: number
  duration: number
  depositMethod: DepositMethod
  note: string | null
  userId: string | null
}

export type RentalEnding = 'CANCEL' | 'RENTAL_EXPIRED'

export function getRental(db: Statements, id: string): Promise<RentalRecord | null> {
  return db.getFirst<RentalRecord>(`${SELECT_RENTALS} AND r.id = ?`, [id])
}

/** The rental that an operation is about; refuses one that is gone or in another status. */
export async function needRental(
  db: Statements,
  id: string,
  statuses: readonly RentalStatus[],
): Promise<RentalRecord> {
  const rental = await getRental(db, id)
  // A rental with `deleted_at` set ends up here too, as `getRental` leaves it out.
  if (!rental) throw new RentalError('not-found')
  if (!statuses.includes(rental.status)) throw new RentalError('bad-status')
  return rental
}

export function listOpenRentals(db: Statements): Promise<RentalRecord[]> {
  return db.getAll<RentalRecord>(`${SELECT_RENTALS} AND ${IS_OPEN} ORDER BY r.end_at, r.start_at`)
}

/** The latest first. */
export function listLostRentals(db: Statements, limit = 20): Promise<RentalRecord[]> {
  // The order follows the last write to the row, so a later change to a lost rental moves it up
  // the list.
  return db.getAll<RentalRecord>(
    `${SELECT_RENTALS} AND r.status = 'LOST' ORDER BY r.updated_at DESC LIMIT ?`,
    [limit],
  )
}

export async function countDueRentals(db: Statements, now = Date.now()): Promise<number> {
  // Fetches just the two fields that `dueList` is given and skips the customer join. It does not
  // build on `SELECT_RENTALS`, so it has to exclude deleted rows itself.
  const open = await db.getAll<Pick<RentalRecord, 'status' | 'endAt'>>(
    `SELECT r.status, r.end_at AS endAt FROM rentals r WHERE ${IS_OPEN} AND r.deleted_at IS NULL`,
  )
  return dueList(open, now).length
}

/** Books units and takes their deposit. The rent is paid at the return. */
export function createRental(db: ShopDatabase, input: RentalInput, now = Date.now()): Promise<string> {
  const { productId, customerId, startAt, userId } = input
  const id = newId()
  // The availability check and the insert share a transaction; apart, two bookings could both find
  // the last unit free.
  return inTransaction(db, async (tx) => {
    const item = await getRentalItem(tx, productId)
    if (!item) throw new RentalError('not-found')
    // The quantity and duration come back as whole counts, and these, not the raw input, go into
    // the end time, the check and the row. At a rate of 50,000 and a deposit of 100,000, 2 units
    // for 3 periods give a rent of 300,000 and a deposit of 200,000.
    const price = calculateLinePrice({ ...item, qty: input.qty, duration: input.duration })
    const { qty, duration, rentAmount, depositAmount: deposit } = price
    const endAt = rentalEnd(startAt, duration, item.unit)
    const availability = await itemAvailability(tx, { productId, startAt, endAt, qty, now })
    if (!availability.ok) throw new RentalError('not-available', availability)

    // A method is stored only with a deposit above 0, whatever the input names.
    const depositMethod = deposit > 0 ? input.depositMethod : null
    // The product's name, unit, rate and late fee are copied into the row, so a later change to
    // the product does not alter the terms of this booking.
    await insertColumns(tx, 'rentals', {
      id,
      status: 'RESERVED',
      customer_id: customerId,
      product_id: productId,
      name_snapshot: item.name,
      qty,
      start_at: startAt,
      end_at: endAt,
      rental_unit: item.unit,
      duration,
      rate: item.rate,
      rent_amount: rentAmount,
      deposit_amount: deposit,
      deposit_method: depositMethod,
      late_fee_per_unit: item.lateFee,
      note: input.note?.trim() || null,
      user_id: userId,
      created_at: now,
      updated_at: now,
    })
    // Uses `tx` as well, so that the booking and its deposit are recorded together.
    await settleDepositWithin(tx, null, { deposit, depositMethod }, { source: 'RENTAL', userId, at: now })
    return id
  })
}

/** At any time, also after the booking's end. */
export async function markPickedUp(db: Statements, id: string, now = Date.now()): Promise<void> {
  // The status is tested in the update itself, so of two pickups only the first changes a row. A
  // rental that is missing, deleted or no longer RESERVED changes none, and all three are reported
  // as `bad-status`.
  const { changes } = await db.run(
    `UPDATE rentals SET status = 'PICKED_UP', picked_up_at = ?1, updated_at = ?1
     WHERE id = ?2 AND status = 'RESERVED' AND deleted_at IS NULL`,
    [now, id],
  )
  if (changes !== 1) throw new RentalError('bad-status')
}

export const cancelRental = (db: ShopDatabase, id: string, options: CloseOptions = {}) =>
  close(db, id, 'CANCEL', options)

/** Closes a booking whose item was never picked up. */
export const expireRental = (db: ShopDatabase, id: string, options: CloseOptions = {}) =>
  close(db, id, 'RENTAL_EXPIRED', options)

/**
 * Ends inside its WHERE clause, so callers add conditions with AND. The left join keeps rentals
 * that have no customer; their customer fields are then null.
 */
const SELECT_RENTALS = `
  SELECT r.id, r.customer_id AS customerId, c.name AS customerName, c.phone AS customerPhone,
    c.deleted_at AS customerDeletedAt,
    r.product_id AS productId, r.name_snapshot AS name, r.qty, r.start_at AS startAt, r.end_at AS endAt,
    r.rental_unit AS unit, r.duration, r.rate, r.rent_amount AS rentAmount, r.deposit_amount AS deposit,
    r.deposit_method AS depositMethod, r.late_fee_per_unit AS lateFeePerUnit, r.late_fee AS lateFee,
    r.damage_fee AS damageFee, r.deposit_refunded AS depositRefunded, r.picked_up_at AS pickedUpAt,
    r.returned_at AS returnedAt, r.status, r.order_id AS orderId, r.note, r.damage_note AS damageNote,
    r.damage_photo AS damagePhoto, r.debt_amount AS debt
  FROM rentals r LEFT JOIN customers c ON c.id = r.customer_id WHERE r.deleted_at IS NULL`

/**
 * Expects the rentals table under the alias `r`. LATE belongs here because rows from a file may
 * carry it.
 */
export const IS_OPEN = "r.status IN ('RESERVED', 'PICKED_UP', 'LATE')"

function close(db: ShopDatabase, id: string, kind: RentalEnding, options: CloseOptions): Promise<void> {
  // A single `at` serves both the fee and the closing, so the two cannot fall on different sides
  // of a time limit.
  const { userId = null, now: at = Date.now() } = options
  return closeBooking(db, {
    kind,
    table: 'rentals',
    endsAs: kind === 'CANCEL' ? 'CANCELED' : 'EXPIRED',
    // A rental that was picked up or has already ended does not match, which leads to the refusal
    // below.
    readOpen: (from) =>
      from.getFirst<RentalRecord>(`${SELECT_RENTALS} AND r.id = ? AND r.status = 'RESERVED'`, [id]),
    // The spread hands on the policy, the cutoff and `askedAt`, while `kind` lets the rule treat
    // expiry differently from cancellation.
    keptOf: (rental) => keptOnEnding(rental, kind, { ...options, now: at }),
    refusal: () => new RentalError('bad-status'),
    source: 'RENTAL',
    userId,
    at,
  })
}
