/*
 * Checks how gold pieces behave in the parts of the catalogue that were made for plain products:
 * stock levels, export and import. A piece is normally one of a kind, so the shop's general
 * reorder level must not mark it as low, and its price must not come from a file.
 */
import { expect, test } from 'vitest'
import { importProducts } from '../../../catalog/csv/import-products'
import { parseProductCsv } from '../../../catalog/csv/product-csv-reader'
import { productsToCsv } from '../../../catalog/csv/product-csv-writer'
import { readCatalogue } from '../../../catalog/products/catalogue'
import { listLowStock } from '../../../catalog/stock/stock-list-store'
import { needsReorder, stockStatus } from '../../../catalog/stock/stock-rules'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { addGoldPiece, openGoldShop } from '../../../sales/testing/gold-fixtures'
import { saveGoldItem } from './piece-store'

// The general level is 5. Gold ignores it: one piece in stock is 'ok', and a sold one is 'out'
// without being listed to buy. Only a level of its own, here 2 against a stock of 1, puts it on
// the list.
test.each([
  { stock: 1, level: null, status: 'ok', low: ['Kotak'] },
  { stock: 0, level: null, status: 'out', low: ['Kotak'] },
  { stock: 1, level: 2, status: 'low', low: ['Cincin', 'Kotak'] },
])('gold with a stock of $stock and its level at $level is $status, and $low are to buy', async (gold) => {
  const db = await openGoldShop()
  await addGoldPiece(db)
  // Has no WHERE, so it must run before Kotak is added, which keeps its stock of 1 and no level of
  // its own.
  await db.run('UPDATE products SET stock = ?, reorder_point = ?', [gold.stock, gold.level])
  await addProduct(db, { name: 'Kotak', stock: 1 })

  const products = await readCatalogue(db)
  expect(products.map((product) => stockStatus(product, 5))).toEqual([gold.status, 'low'])
  // The rule in code and the query of the list are held to the same answer.
  expect(products.filter((product) => needsReorder(product, 5)).map(({ name }) => name)).toEqual(gold.low)
  expect((await listLowStock(db, 5)).map(({ name }) => name)).toEqual(gold.low)
})

test('a piece is exported like the plain product that it may become, and only that one runs low', async () => {
  const db = await openGoldShop()
  const { id } = await addGoldPiece(db)
  const pieces = await readCatalogue(db)
  // Null drops the gold row and leaves the product, which from then on falls under the general
  // level of 5.
  await saveGoldItem(db, id, null)
  const plain = await readCatalogue(db)

  expect(productsToCsv(pieces)).toBe(productsToCsv(plain))
  expect([...pieces, ...plain].map((product) => stockStatus(product, 5))).toEqual(['ok', 'low'])
})

test('a product file leaves gold at the price of the day', async () => {
  const db = await openGoldShop()
  const piece = await addGoldPiece(db)
  const file = parseProductCsv(`nama,harga_jual,harga_promo\n${piece.name},1900000,1800000`)
  if (!file.ok) throw new Error(file.reason)
  const rentalUsage = async () => ({ openRentals: 0, unitsBooked: 0 })
  await importProducts(db, file.rows, { userId: null, note: null, rentalUsage })
  const stored = await db.getAll('SELECT price, discount_price AS promo FROM products')
  // Neither the 1,900,000 nor the promo price of 1,800,000 from the file has been stored.
  expect(stored).toEqual([{ price: piece.price, promo: null }])
})
