/*
 * Runs the sold goods queries against a test shop's database, with sales entered through the sale
 * fixtures. The first test draws three results from one set of sales: rows by product, the unsold
 * list and the sums by category. The second checks that the sizes of a product merge into one row,
 * with the included tax told apart from the revenue.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import { createCategory } from '../../../catalog/products/category-store'
import { addProduct, variantsOf } from '../../../catalog/testing/catalog-fixtures'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { lineOf, sell } from '../../../sales/testing/sale-fixtures'
import { loadCategorySales, loadProductSales, loadTopProducts } from './sold-goods-store'

test('sold goods are told apart by product, and what is left is unsold', async () => {
  const db = await openTestShop()
  const drinks = await createCategory(db, 'Minuman')
  const gone = await createCategory(db, 'Lama')
  const coffee = await addProduct(db, { name: 'Kopi', price: 5000, costPrice: 3000, categoryId: drinks })
  const tea = await addProduct(db, { name: 'Teh', price: 2000, costPrice: 500, categoryId: drinks })
  const rice = await addProduct(db, { name: 'Beras', price: 9000, categoryId: gone })
  const refunded = await addProduct(db, { name: 'apel', price: 1000 })
  for (const name of ['Susu', 'Gula', 'Arsip']) await addProduct(db, { name })
  // Belongs to none of the added products, so it is reported under a `custom:` key and has no
  // category.
  const bag = () => cartLine({ name: 'Kantong', price: 500 })
  await sell(db, { lines: [lineOf(coffee, 4), lineOf(tea, 2), lineOf(rice), lineOf(refunded), bag()] })
  // One line of unknown cost makes the cost of all 3 teas null, though the first 2 had one.
  await sell(db, { lines: [lineOf({ ...tea, costPrice: null }), bag()] })
  // Changed after the sales: the full refund moves apel to the unsold, status 0 keeps Arsip off
  // that list, and rice stays sold but loses its live category.
  await db.run("UPDATE order_items SET refunded_qty = qty WHERE name_snapshot = 'apel'")
  await db.run("UPDATE products SET status = 0 WHERE name = 'Arsip'")
  await db.run('UPDATE categories SET deleted_at = 1 WHERE id = ?', [gone])

  const { products, unsold } = await loadTopProducts(db, 0, Date.now() + DAY)
  expect(products).toMatchObject([
    { key: coffee.id, qty: 4, revenue: 20_000, cost: 12_000 },
    { key: tea.id, qty: 3, revenue: 6000, cost: null },
    { key: 'custom:Kantong', unit: 'pcs', qty: 2, revenue: 1000 },
    { key: rice.id, qty: 1, cost: null },
  ])
  // Capitals sort before small letters, so apel comes last.
  expect(unsold).toEqual({ count: 3, names: ['Gula', 'Susu', 'apel'] })
  // 4 coffees and 3 teas make 7 for 26,000; the rice and two bags make 3 for 10,000.
  expect(await loadCategorySales(db, 0, Date.now() + DAY)).toEqual([
    { id: drinks, name: 'Minuman', orders: 2, qty: 7, revenue: 26_000 },
    { id: null, name: null, orders: 2, qty: 3, revenue: 10_000 },
  ])
})

test('several sizes are one product, whose price may hold a tax that is no profit', async () => {
  const db = await openTestShop()
  const variants = ['Kecil', 'Besar'].map((name) => ({ name, price: 11_100 }))
  const tea = await addProduct(db, { name: 'Es Teh', variants })
  const [small, large] = await variantsOf(db, tea)
  // The price includes the tax: 44,400 / 1.11 = 40,000, which leaves 4,400.
  const tax = { taxRate: 11, serviceChargeRate: 0, taxInclusive: true, serviceChargeTaxable: true }
  await sell(db, { lines: [lineOf(tea, 1, { variant: small }), lineOf(tea, 3, { variant: large })], tax })
  const [sold] = await loadProductSales(db, 0, Date.now() + DAY)
  expect(sold).toMatchObject({ name: 'Es Teh', qty: 4, revenue: 44_400, tax: 4400 })
})
