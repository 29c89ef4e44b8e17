import { expect, test } from 'vitest'
import { listProducts } from '../../../catalog/products/product-store'
import { stockStatus } from '../../../catalog/stock/stock-rules'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { addGoldPiece, openGoldShop } from '../../../sales/testing/gold-fixtures'

test('a piece of gold is never running low, while the last box is', async () => {
  const db = await openGoldShop()
  await addGoldPiece(db)
  await addProduct(db, { name: 'Kotak', trackStock: true, stock: 1 })
  expect((await listProducts(db)).map((product) => stockStatus(product, 5))).toEqual(['ok', 'low'])
})
