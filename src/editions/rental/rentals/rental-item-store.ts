/*
 * Reads the rentable products and answers whether a quantity of one is free for a span of time.
 * The queries share one column list and one filter, so they yield the same item shape and leave
 * out deleted products; the offer list also requires status 1. For availability, the stock and the
 * booked ranges are read here, and `checkAvailability` decides.
 */
import type { RentalUnit } from '../../../catalog/products/product-types'
import type { Statements } from '../../../core/database/database'
import { listBookedRanges } from '../sale/booked-range-store'
import { type Availability, checkAvailability } from './availability'

/** A product that is for rent. Its amounts are for one unit, the rate and the late fee also for one period. */
export interface RentalItem {
  id: string
  name: string
  rate: number
  unit: RentalUnit
  /** The units owned. */
  stock: number
  deposit: number
  lateFee: number
}

export type OfferedItem = RentalItem & { hasPhoto: boolean }

export interface ItemRequest {
  productId: string
  startAt: number
  endAt: number
  qty: number
  now?: number
}

/** Those that are on offer. */
export async function listRentalItems(db: Statements): Promise<OfferedItem[]> {
  const rows = await db.getAll<RentalItem & { hasPhoto: number }>(
    `SELECT ${ITEM}, EXISTS (SELECT 1 FROM product_images i WHERE i.product_id = p.id) AS hasPhoto
     FROM products p WHERE ${FOR_RENT} AND p.status = 1 ORDER BY p.name COLLATE NOCASE`,
  )
  // SQLite gives EXISTS as 1 or 0, so it is turned into a boolean here.
  return rows.map((row) => ({ ...row, hasPhoto: row.hasPhoto === 1 }))
}

/** Also those that are switched off for now. */
export function loadRentalItems(db: Statements): Promise<RentalItem[]> {
  return db.getAll<RentalItem>(`SELECT ${ITEM} FROM products p WHERE ${FOR_RENT} ORDER BY p.name`)
}

export function getRentalItem(db: Statements, id: string): Promise<RentalItem | null> {
  return db.getFirst<RentalItem>(`SELECT ${ITEM} FROM products p WHERE ${FOR_RENT} AND p.id = ?`, [id])
}

export async function itemAvailability(
  db: Statements,
  { productId, now = Date.now(), ...request }: ItemRequest,
): Promise<Availability> {
  const [item, booked] = await Promise.all([getRentalItem(db, productId), listBookedRanges(db, productId)])
  // A product that is missing, deleted or not for rent counts as a stock of 0, not as an error.
  return checkAvailability({ ...request, stock: item?.stock ?? 0, booked, now })
}

/**
 * The aliases have to match the fields of `RentalItem`, as rows are used without mapping.
 */
const ITEM = `p.id, p.name, p.price AS rate, p.rental_unit AS unit, p.rental_stock AS stock,
  p.rental_deposit AS deposit, p.rental_late_fee AS lateFee`

/**
 * Expects the products table under the alias `p`.
 */
const FOR_RENT = 'p.rental_unit IS NOT NULL AND p.deleted_at IS NULL'
