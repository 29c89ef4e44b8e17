/*
 * Tests what a scanned code finds in a shop with real tables. Each test stores products through
 * the fixtures, scans, and compares the target: the product, with a variant, a unit or a quantity
 * where the code says so. Together they fix the order of the lookup: codes as stored, then codes
 * stored with gaps, then the reading as a scale label.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { listUnits } from '../options/unit-store'
import { archiveProduct } from '../products/product-store'
import { addProduct, variantsOf } from '../testing/catalog-fixtures'
import { findScanTarget } from './scan-lookup'

/**
 * A label of a scale: goods number 00042, weight 1.250 kg, check digit 9.
 */
const SCALE_CODE = '2100042012509'

test('a scan finds a product, a variant, a unit or weighed goods', async () => {
  const db = await openTestShop()
  const shirt = await addProduct(db, { name: 'Kaos', barcode: '111', variants: [{ sku: 'KAOS-L' }] })
  const cement = await addProduct(db, { name: 'Semen', units: [{ barcode: '222' }] })
  // The label says 00042. The lookup tries that first and then the number without its leading
  // zeros, which is this SKU.
  const rice = await addProduct(db, { name: 'Beras', sku: '42' })
  const [large] = await variantsOf(db, shirt)
  const [sack] = await listUnits(db, cement.id)

  expect(await findScanTarget(db, ' 111 ')).toEqual({ product: shirt, variantId: null })
  expect(await findScanTarget(db, 'kaos-l')).toEqual({ product: shirt, variantId: large?.id })
  expect(await findScanTarget(db, '222')).toEqual({ product: cement, variantId: null, unitId: sack?.id })
  expect(await findScanTarget(db, SCALE_CODE)).toEqual({ product: rice, variantId: null, qty: 1.25 })
  expect(await findScanTarget(db, '333')).toBeNull()
  // A blank code must not match the products that have no code.
  expect(await findScanTarget(db, ' ')).toBeNull()

  // Archiving the product also takes its variants, its units and its weighed goods out of reach of
  // the scanner.
  for (const product of [shirt, cement, rice]) await archiveProduct(db, product.id)
  for (const code of ['111', 'kaos-l', '222', SCALE_CODE]) expect(await findScanTarget(db, code)).toBeNull()
})

// The label weighs 1.25 kg. Units smaller than a kilo convert, to 1250 grams or 12.5 ons. For a
// ton the number stays 1.25, since three decimals of a ton could not hold the weight of a bag.
test.each([
  { unit: 'gr', qty: 1250 },
  { unit: 'Ons', qty: 12.5 },
  { unit: 'ton', qty: 1.25 },
])('the weight on a scale label is $qty $unit', async ({ unit, qty }) => {
  const db = await openTestShop()
  await addProduct(db, { unit, sku: '42' })
  expect(await findScanTarget(db, SCALE_CODE)).toMatchObject({ qty })
})

test("a product's own barcode wins over its reading as a weight", async () => {
  const db = await openTestShop()
  // Stored with its zeros, the number matches at the first try. Once a product holds the whole
  // code as its barcode, that one is found before the label is read as a weight.
  await addProduct(db, { name: 'Beras', sku: '00042' })
  expect(await findScanTarget(db, SCALE_CODE)).toMatchObject({ qty: 1.25 })
  const exact = await addProduct(db, { name: 'Paket', barcode: SCALE_CODE })
  expect(await findScanTarget(db, SCALE_CODE)).toEqual({ product: exact, variantId: null })
})

test('a barcode that is stored with the gaps of its print is found without them', async () => {
  const db = await openTestShop()
  // Two steps meet here: the scan has thirteen digits, its other form has twelve, and that form
  // equals this barcode once the gaps are taken out.
  const tea = await addProduct(db, { barcode: '0 12345 67890 5' })
  const tiles = await addProduct(db, { units: [{ barcode: '8 991111 111113' }] })
  await addProduct(db, { barcode: 'RAK 7' })
  expect(await findScanTarget(db, '0012345678905')).toMatchObject({ product: { id: tea.id } })
  expect(await findScanTarget(db, '8991111111113')).toMatchObject({
    unitId: (await listUnits(db, tiles.id))[0]?.id,
  })
  // Gaps are overlooked only in barcodes made of digits and blanks. "RAK 7" has letters, so its
  // blank is part of the code.
  expect(await findScanTarget(db, 'RAK7')).toBeNull()
})
