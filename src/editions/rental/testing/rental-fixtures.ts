import { NO_TAX } from '../../../cashier/pricing/pricing'
import type { RentalTerms } from '../../../catalog/products/product-types'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { createRental, markPickedUp, type RentalInput } from '../rentals/rental-store'
import { type ReturnInput, returnRental } from '../settling/settling-store'

/** Fixtures for tests: they save as the app does and fill in what a test does not care about. */

/** Two tents at 50,000 a day, each with a deposit of 100,000 and a late fee of 20,000. */
export async function addRentalItem(
  db: ShopDatabase,
  { name = 'Tenda', price = 50_000, ...terms }: Partial<RentalTerms & { name: string; price: number }> = {},
): Promise<string> {
  const rental = { unit: 'DAY', stock: 2, deposit: 100_000, lateFee: 20_000, ...terms } as const
  return (await addProduct(db, { name, price, rental })).id
}

/** One unit for three periods, with its deposit in cash. */
export function book(
  db: ShopDatabase,
  productId: string,
  startAt: number,
  fields: Partial<RentalInput> = {},
) {
  const nobody = { customerId: null, note: null, userId: null }
  return createRental(
    db,
    { productId, startAt, qty: 1, duration: 3, depositMethod: 'CASH', ...nobody, ...fields },
    startAt,
  )
}

/** Booked and picked up at its start. */
export async function rentOut(...booking: Parameters<typeof book>): Promise<string> {
  const [db, , startAt] = booking
  const id = await book(...booking)
  await markPickedUp(db, id, startAt)
  return id
}

export function bringBack(
  db: ShopDatabase,
  rentalId: string,
  now: number,
  fields: Partial<ReturnInput> = {},
) {
  return returnRental(db, { rentalId, now, method: 'CASH', tax: NO_TAX, userId: null, ...fields })
}
