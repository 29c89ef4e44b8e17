/*
 * Runs the unit store against a test shop opened anew for each test. Units are written through
 * whole product saves, so the tests also cover what surrounds the store: ids that survive an edit,
 * and a product row that disappears again when one of its units is refused. Lookups are then
 * checked by reading back.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct, productInput, saveProductWithOptions, unitDraft } from '../testing/catalog-fixtures'
import { toUnitDraft } from './unit-drafts'
import { findUnitByCode, listUnits, unitsByProduct } from './unit-store'

test('units keep their ids and order, and only one stays the default', async () => {
  const db = await openTestShop()
  const units = [
    { name: 'sak', isDefault: true },
    { name: 'ton', isDefault: true, barcode: ' T1 ' },
  ]
  const product = await addProduct(db, { units })
  const [sak, ton] = await listUnits(db, product.id)
  expect([sak, ton]).toMatchObject([
    { isDefault: true, barcode: null },
    { isDefault: false, barcode: 'T1' },
  ])
  if (!sak || !ton) throw new Error('Two units were saved')

  // The draft of ton carries its id and is updated in place; sak is absent from the list and so is
  // removed, while ons is new.
  const drafts = [{ ...toUnitDraft(ton), price: 5 }, unitDraft({ name: 'ons' })]
  await saveProductWithOptions(db, product.id, productInput(), { units: drafts }, null, null)
  expect(await listUnits(db, product.id)).toMatchObject([{ id: ton.id, price: 5 }, { name: 'ons' }])
  expect([...(await unitsByProduct(db)).keys()]).toEqual([product.id])

  await saveProductWithOptions(db, product.id, productInput(), { units: [] }, null, null)
  expect(await listUnits(db, product.id)).toEqual([])
  expect(await unitsByProduct(db)).toEqual(new Map())
})

// The codes are stored in capitals and typed in small letters, so a match must ignore case.
test.each([
  { holder: 'its own product', barcode: 'own' },
  { holder: 'a variant', barcode: 'variant' },
  { holder: 'a unit of another product', barcode: 'unit' },
])('a barcode of $holder is refused and undoes the save', async ({ barcode }) => {
  const db = await openTestShop()
  await addProduct(db, { name: 'A', variants: [{ sku: 'VARIANT' }] })
  await addProduct(db, { name: 'B', units: [{ barcode: 'UNIT' }] })
  const save = addProduct(db, { sku: 'OWN', units: [{ barcode }] })
  await expect(save).rejects.toMatchObject({ name: 'UnitError', reason: 'duplicate-code' })
  // Only A and B remain: the third product's row was undone along with its unit.
  expect(await db.getFirst('SELECT COUNT(*) AS count FROM products')).toEqual({ count: 2 })
})

test('a unit is found by its barcode while its product is for sale', async () => {
  const db = await openTestShop()
  await addProduct(db, { units: [{ barcode: 'ABC12' }] })
  expect(await findUnitByCode(db, ' abc12 ')).toMatchObject({ barcode: 'ABC12' })
  // The unit's own row is untouched; the deleted product alone hides it.
  await db.run('UPDATE products SET deleted_at = 1')
  expect(await findUnitByCode(db, 'abc12')).toBeNull()
})
