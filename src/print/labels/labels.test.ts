/*
 * Checks the label helpers on fixed values, then the entries that labels are made from against a
 * test shop. Before each test runWith is called without features and a shop is opened anew. Tests
 * that need a feature name it in a runWith call of their own before they load entries.
 */
import { beforeEach, expect, test } from 'vitest'
import { isValidEan13 } from '../../catalog/codes/barcodes'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { generateBarcodeFor, loadCodeRows, loadLabelEntries, withExpiry } from './label-entries'
import {
  clampLabelQty,
  expandJobs,
  type LabelItem,
  labelText,
  quickFillQty,
  fit as shorten,
  totalLabels,
} from './label-jobs'
import { normalizeLabelLanguage, presetById } from './label-presets'

let db: ShopDatabase

beforeEach(async () => {
  runWith()
  db = await openTestShop()
})

test.each([
  { qty: 2.9, clamped: 2 },
  { qty: -3, clamped: 0 },
  { qty: 1000, clamped: 500 },
  { qty: Number.NaN, clamped: 0 },
])('$qty labels are $clamped', ({ qty, clamped }) => expect(clampLabelQty(qty)).toBe(clamped))

// A stock of -4 clamps to 0 and is then raised to 1; 12.5 is cut to 12 and 900 held at 500.
test('a quick fill is the stock, and never less than one', () => {
  expect([null, 0, -4, 12.5, 900].map(quickFillQty)).toEqual([1, 1, 1, 12, 500])
})

// With 5 characters, four letters stay and the full stop takes the fifth; 9 is the exact length,
// so nothing is cut.
test.each([
  { max: 5, shown: 'Kopi.' },
  { max: 9, shown: 'Kopi Susu' },
  { max: 0, shown: '' },
])('in $max characters Kopi Susu is "$shown"', ({ max, shown }) =>
  expect(shorten('Kopi Susu', max)).toBe(shown),
)

test('an unknown preset or language is the usual one', () => {
  expect([presetById('').id, presetById('a4-3x8').kind]).toEqual(['50x30', 'sheet'])
  expect(['TSPL', 'tspl', undefined].map(normalizeLabelLanguage)).toEqual(['escpos', 'tspl', 'escpos'])
})

const item: LabelItem = {
  key: 'a',
  name: ' Kopi ',
  variantName: ' Besar ',
  unitName: 'dus',
  code: 'abc',
  price: 0,
}

// Only the first job counts: an empty code and one that Code 128 cannot hold drop their 5 labels
// each.
test('labels without a usable code are left out', () => {
  const jobs = [
    { item, qty: 3 },
    { item: { ...item, code: '' }, qty: 5 },
    { item: { ...item, code: 'é' }, qty: 5 },
  ]
  expect(totalLabels(jobs)).toBe(3)
  expect(expandJobs(jobs)).toEqual([item, item, item])
})

test('a label says what its options ask for', () => {
  const options = { showPrice: true, showShop: true, shopName: '  ' }
  // A shop name of blanks gives null although showShop is on, and a price of 0 is still printed,
  // since only null means no price.
  expect(labelText(item, options)).toEqual({
    shop: null,
    name: 'Kopi',
    variant: 'Besar · dus',
    code: 'abc',
    price: 'Rp 0',
  })
})

test('variants have labels of their own, in the order that was asked for', async () => {
  runWith('multiUnit')
  const shirt = await addProduct(db, {
    name: 'Kaos',
    stock: 0,
    variants: [
      { name: 'M', barcode: '111', stock: 4 },
      { name: 'L', sku: 'KAOS-L', price: 60_000 },
    ],
  })
  const tea = await addProduct(db, { name: 'Teh', price: 9000, discountPrice: 8000, sku: ' TEH ' })
  const rental = { unit: 'DAY' as const, stock: 1, deposit: 0, lateFee: 0 }
  // A promo from before it was for rent.
  const tent = await addProduct(db, { name: 'Tenda', price: 9000, discountPrice: 8000, sku: 'T1', rental })
  // The order is that of the ids, not of creation, and an unknown id is passed over.
  const entries = await loadLabelEntries(db, [tea.id, 'unknown', shirt.id, tent.id])
  // Tea takes its promo price of 8,000 and a trimmed SKU; the rented tent ignores its promo. M is
  // coded by its barcode, while L, without one, falls back on its SKU.
  expect(
    entries.map(({ item, stock }) => [item.name, item.variantName, item.code, item.price, stock]),
  ).toEqual([
    ['Teh', null, 'TEH', 8000, null],
    ['Kaos', 'M', '111', 10_000, 4],
    ['Kaos', 'L', 'KAOS-L', 60_000, 0],
    ['Tenda', null, 'T1', 9000, null],
  ])
  expect(new Set(entries.map(({ item }) => item.key)).size).toBe(4)
})

test('units follow the product from small to large, each with its own code only', async () => {
  const noodles = await addProduct(db, {
    name: 'Mi',
    barcode: '222',
    stock: 30,
    units: [
      { name: 'dus', factor: 12, price: 30_000, barcode: '333' },
      { name: 'pak', factor: 6, price: 16_000 },
    ],
  })
  expect(await loadLabelEntries(db, [noodles.id])).toHaveLength(1)
  runWith('multiUnit')
  const entries = await loadLabelEntries(db, [noodles.id])
  // Stock is counted in the unit of the entry: 30 pieces are 5 pak of 6 and 2.5 dus of 12. The pak
  // has no barcode, and its code stays empty instead of borrowing 222.
  expect(entries.map(({ item, stock }) => [item.unitName, item.code, item.price, stock])).toEqual([
    ['pcs', '222', 10_000, 30],
    ['pak', '', 16_000, 5],
    ['dus', '333', 30_000, 2.5],
  ])
})

test('a gold piece is labelled by purity and weight, at the price of the day', async () => {
  runWith('goldPricing')
  // A promo that a product file once gave it.
  const ring = await addProduct(db, { name: 'Cincin', price: 900_000, discountPrice: 800_000 })
  const box = await addProduct(db, { name: 'Kotak', price: 9000 })
  // The gold row is what makes the ring a gold piece: its 5250 mg appear as 5,250 g with a decimal
  // comma. The box has no such row and keeps a null variant.
  await db.exec(`
    INSERT INTO gold_kadars (id, name, purity, created_at, updated_at) VALUES ('k', '22K', 916, 1, 1);
    INSERT INTO gold_items (product_id, kadar_id, weight_mg, created_at, updated_at)
      VALUES ('${ring.id}', 'k', 5250, 1, 1);
  `)
  const entries = await loadLabelEntries(db, [ring.id, box.id])
  expect(entries.map(({ item }) => [item.variantName, item.price])).toEqual([
    ['22K · 5,250 g', 900_000],
    [null, 9000],
  ])
})

test('a new barcode belongs to the entry that it was made for', async () => {
  runWith('multiUnit')
  const shirt = await addProduct(db, { variants: [{ name: 'M' }, { name: 'L' }] })
  const noodles = await addProduct(db, { units: [{ name: 'dus', factor: 12 }] })
  const entries = await loadLabelEntries(db, [shirt.id, noodles.id])
  const codes = []
  // One at a time, so that the codes have the order of the entries and each call is done before
  // the next begins.
  for (const entry of entries) codes.push(await generateBarcodeFor(db, entry))
  expect(codes.every(isValidEan13)).toBe(true)
  expect((await loadLabelEntries(db, [shirt.id, noodles.id])).map(({ item }) => item.code)).toEqual(codes)
  // Sorted on both sides, as the order of the rows is not part of this check.
  expect((await loadCodeRows(db)).flatMap(({ barcode }) => barcode ?? []).toSorted()).toEqual(
    codes.toSorted(),
  )
})

test('an expiry date is added to the entries that it concerns', async () => {
  const shirt = await addProduct(db, { variants: [{ name: 'M' }, { name: 'L' }] })
  const entries = await loadLabelEntries(db, [shirt.id])
  const names = (expiryAt: number, variantId: string | null) =>
    withExpiry(entries, expiryAt, variantId).map((entry) => entry.item.variantName)
  // Months count from 0, so 2 is March.
  const march = new Date(2027, 2, 9).getTime()
  expect(names(march, null)).toEqual(['M · ED 03/2027', 'L · ED 03/2027'])
  expect(names(march, entries[1]?.variantId ?? null)).toEqual(['M', 'L · ED 03/2027'])
  // An expiry of 0 stands for no date and leaves the names as they are.
  expect(names(0, null)).toEqual(['M', 'L'])
})
