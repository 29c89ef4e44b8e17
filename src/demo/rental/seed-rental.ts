/*
 * Writes the rental demo in one transaction: categories, products and opening stock, then
 * customers, then the rentals that are already picked up. The rentals come last because each row
 * needs the ids of its product and customer, found by key. Their times and amounts come from
 * priceDemoBooking, which gets the same moment as the other rows.
 */
import type { ShopDatabase, Statements } from '../../core/database/database'
import {
  insertCategories,
  insertCustomers,
  insertKeyed,
  insertRow,
  madeAt,
  productColumns,
} from '../demo-rows-store'
import { bookOpeningStock } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  priceDemoBooking,
  RENTAL_DEMO_BOOKINGS,
  RENTAL_DEMO_CATEGORIES,
  RENTAL_DEMO_CUSTOMERS,
  RENTAL_DEMO_ITEMS,
} from './rental-data'

const need = needOf('Rental demo')

/** A small rental shop with two items out. Their deposits stand on the rentals only, in no drawer. */
export function seedRentalDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    const productIds = await insertItems(tx, userId, now)
    const customerIds = await insertCustomers(tx, RENTAL_DEMO_CUSTOMERS, now)
    for (const booking of RENTAL_DEMO_BOOKINGS) {
      const rental = priceDemoBooking(booking, now)
      // Name, rate and late fee are copied into the row, so the rental keeps its terms apart from
      // the product. The record is dated at the start of the rental, which is also its pickup, and
      // not at the seeding.
      await insertRow(tx, 'rentals', {
        customer_id: need(customerIds, rental.customerKey),
        product_id: need(productIds, rental.itemKey),
        name_snapshot: rental.name,
        qty: rental.qty,
        start_at: rental.startAt,
        end_at: rental.endAt,
        rental_unit: rental.unit,
        duration: rental.duration,
        rate: rental.rate,
        rent_amount: rental.rentAmount,
        deposit_amount: rental.depositAmount,
        deposit_method: rental.depositMethod,
        late_fee_per_unit: rental.lateFeePerUnit,
        picked_up_at: rental.startAt,
        status: 'PICKED_UP',
        user_id: userId,
        ...madeAt(rental.startAt),
      })
    }
    return { products: RENTAL_DEMO_ITEMS.length, rentals: RENTAL_DEMO_BOOKINGS.length }
  })
}

async function insertItems(tx: Statements, userId: string | null, at: number) {
  const categoryIds = await insertCategories(tx, RENTAL_DEMO_CATEGORIES, at)
  // The nested terms are taken out of the item and flattened into the rental columns, which get
  // null or 0 for goods that are for sale. Items for rent do not track stock; their units are
  // counted in rental_stock instead.
  const productIds = await insertKeyed(tx, 'products', RENTAL_DEMO_ITEMS, ({ rental, ...item }) => ({
    ...productColumns(
      { ...item, unit: rental ? 'unit' : 'pcs', trackStock: !rental },
      need(categoryIds, item.categoryKey),
      at,
    ),
    rental_unit: rental?.unit ?? null,
    rental_stock: rental?.stock ?? 0,
    rental_deposit: rental?.deposit ?? 0,
    rental_late_fee: rental?.lateFee ?? 0,
  }))
  for (const { key, stock: qtyDelta } of RENTAL_DEMO_ITEMS) {
    // Items for rent have no stock of this kind, so only the batteries get an opening movement, of
    // 10.
    if (!qtyDelta) continue
    await bookOpeningStock(tx, { productId: need(productIds, key), qtyDelta, userId, at })
  }
  return productIds
}
