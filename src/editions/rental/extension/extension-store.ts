import { updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { type Availability, checkAvailability } from '../rentals/availability'
import { RentalError, type RentalRecord } from '../rentals/rental-record'
import { needRental } from '../rentals/rental-store'
import { listBookedRanges } from '../sale/booked-range-store'
import { type ExtensionPlan, planExtension } from './extension-plan'

interface ExtensionPreview {
  plan: ExtensionPlan
  /** Of the added time only, beside the other rentals. */
  availability: Availability
}

/** Null for periods that make no plan. */
export async function previewExtension(
  db: Statements,
  rental: RentalRecord,
  units: number,
  now = Date.now(),
): Promise<ExtensionPreview | null> {
  const { id, productId, qty, endAt: startAt } = rental
  const plan = planExtension(rental, units)
  if (!plan) return null
  // Also of a product that has left the catalogue since.
  const [product, booked] = await Promise.all([
    db.getFirst<{ stock: number }>('SELECT rental_stock AS stock FROM products WHERE id = ?', [productId]),
    listBookedRanges(db, productId, id),
  ])
  const stock = product?.stock ?? 0
  return { plan, availability: checkAvailability({ stock, booked, startAt, endAt: plan.endAt, qty, now }) }
}

/**
 * Takes the rental as the caller has seen it: one whose end has moved since is refused, so that nothing is
 * added twice. No money moves; the added rent is paid at the return.
 */
export function extendRental(
  db: ShopDatabase,
  seen: Pick<RentalRecord, 'id' | 'endAt'>,
  units: number,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const rental = await needRental(tx, seen.id, ['PICKED_UP'])
    const preview = rental.endAt === seen.endAt && (await previewExtension(tx, rental, units, now))
    if (!preview) throw new RentalError('bad-status')
    const { plan, availability } = preview
    if (!availability.ok) throw new RentalError('not-available', availability)
    await updateColumns(tx, 'rentals', rental.id, {
      end_at: plan.endAt,
      duration: plan.duration,
      rent_amount: plan.rentAmount,
      note: plan.note,
      updated_at: now,
    })
  })
}
