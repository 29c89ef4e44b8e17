/*
 * Checks the product search in the database through listProducts, over lists in memory through
 * searchFromCategory and searchProducts, and by name alone through findByName. The first test puts
 * the same searches to listProducts and searchFromCategory, so the two can't drift apart on what
 * matches.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct } from '../testing/catalog-fixtures'
import { createCategory } from './category-store'
import { findByName, searchFromCategory, searchProducts } from './product-search'
import { listProducts } from './product-store'

const [DEXTROSE, COFFEE, MILK] = ['Dextrose 5%  500 ml', 'Kopi Susu', 'Susu Bubuk']

// 'susu ks' finds nothing although Kopi Susu has both parts, one in its name and one in its sku.
// 'null' must not match fields that hold no value.
test.each([
  { search: ' SUSU ', found: [COFFEE, MILK] },
  { search: 'ks-1', found: [COFFEE] },
  { search: 'glukosa', found: [DEXTROSE] },
  // As the page shows the name.
  { search: 'dextrose 5% 500', found: [DEXTROSE] },
  { search: '50%', found: [DEXTROSE] },
  { search: '%', found: [DEXTROSE, COFFEE, MILK] },
  // As the barcode is printed.
  { search: '8 991234', found: [MILK] },
  { search: 'susu ks', found: [] },
  { search: 'null', found: [] },
])('searching "$search" finds $found', async ({ search, found }) => {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  const obat = { drugClass: null, bpomNo: null, ingredients: 'Glukosa', trackExpiry: false }
  await addProduct(db, { name: DEXTROSE, obat })
  await addProduct(db, { name: COFFEE, sku: 'KS-1', categoryId })
  await addProduct(db, { name: MILK, barcode: '8991234567898' })
  const namesOf = async (category: string | null) =>
    (await listProducts(db, { search, categoryId: category })).map(({ name }) => name)
  expect(await namesOf(null)).toEqual(found)
  // COFFEE is the only product in the category.
  const ofCategory = found.filter((name) => name === COFFEE)
  expect(await namesOf(categoryId)).toEqual(ofCategory)
  const sought = searchFromCategory(await listProducts(db), search, categoryId).map(({ name }) => name)
  // Matches of the category win; without one the whole shop counts. ' SUSU ' gives only Kopi Susu,
  // while 'glukosa' still gives the Dextrose.
  expect(sought).toEqual(ofCategory.length > 0 ? ofCategory : found)
})

test.each([
  ['setrika', ['Setrika', 'Setrika  uap', 'Cuci setrika']],
  [' SETRIKA uap', ['Setrika  uap']],
  [' ', ['Cuci setrika', 'Setrika', 'Karpet', 'Setrika  uap']],
])('names that begin with "%s" come before those that only hold it', (typed, found) => {
  // Cuci setrika stands first here but is expected last for 'setrika', which shows the reordering.
  // Blank text leaves the order as it is.
  const services = ['Cuci setrika', 'Setrika', 'Karpet', 'Setrika  uap'].map((name) => ({ name }))
  expect(findByName(services, typed).map(({ name }) => name)).toEqual(found)
})

test('a barcode that is stored with the gaps of its print is found without them, also in the stock count', () => {
  // The tea is handed over directly, so its barcode still has the gaps when the search gets it.
  const tea = { name: 'Teh', sku: null, barcode: '8 991234 567898' }
  for (const typed of ['8991234567898', '8 991234']) expect(searchProducts([tea], typed)).toEqual([tea])
})
