/*
 * Follows one product through several edits to show how optional parts are kept, changed or
 * cleared. Each save builds on the one before, so their order matters.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct, productInput, readProduct, saveProductWithOptions } from '../testing/catalog-fixtures'

test('parts that are left out stay, null clears them', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, {
    units: [{}],
    rental: { unit: 'DAY', stock: 2, deposit: 500, lateFee: 50 },
    container: { deposit: 45_000, emptyStock: 5 },
    sessions: { seats: 8, schedule: '1|08:00' },
    durationMin: 60,
  })
  // The blank number is stored as null, and the ingredients lose their outer spaces.
  const obat = { drugClass: 'JAMU' as const, bpomNo: ' ', ingredients: ' jahe ', trackExpiry: true }
  const save = (options: Parameters<typeof saveProductWithOptions>[3]) =>
    saveProductWithOptions(db, product.id, productInput(), options, null, null)

  await save({ obat })
  const stored = { ...obat, bpomNo: null, ingredients: 'jahe' }
  expect(await readProduct(db, product.id)).toEqual({ ...product, obat: stored })

  // Units are not mentioned in this save, so the unit count must still be 1.
  await save({ rental: null, container: null, durationMin: null, sessions: { seats: null, schedule: null } })
  expect(await readProduct(db, product.id)).toMatchObject({
    rental: null,
    container: null,
    durationMin: null,
    sessionSeats: null,
    unitCount: 1,
  })
  // In SQL a sum with a null in it is null, so getting 0 proves that the cleared amounts are
  // stored as zeros and not as nulls.
  const left = await db.getFirst(
    'SELECT rental_stock + rental_deposit + container_deposit + empty_stock AS sum FROM products',
  )
  expect(left).toEqual({ sum: 0 })

  // A product sold by variant has no further units.
  await save({
    variants: [
      { id: null, name: 'A', sku: '', barcode: '', price: 1, costPrice: null, stock: 0, reorderPoint: null },
    ],
    units: [],
  })
  expect(await readProduct(db, product.id)).toMatchObject({ unitCount: 0, variantCount: 1 })
})
