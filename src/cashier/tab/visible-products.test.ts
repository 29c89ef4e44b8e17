/*
 * Puts five products through sorting and then narrowing, and compares the names that are left, in
 * order. Each case opens its own shop and varies the sort or the filter.
 */
import { expect, test } from 'vitest'
import { listProducts } from '../../catalog/products/product-store'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../core/testing/test-shop'
import { sortProducts, visibleProducts } from './visible-products'

test.each([
  ['default', 'all', 'apel Beras Cabai Dodol'],
  ['nameDesc', 'all', 'Dodol Cabai Beras apel'],
  ['priceAsc', 'all', 'Cabai apel Beras Dodol'],
  ['priceDesc', 'all', 'Dodol apel Beras Cabai'],
  ['default', 'inStock', 'apel Cabai Dodol'],
  ['default', 'promo', 'Cabai'],
  ['default', 'inCart', 'apel'],
] as const)(
  'sorted by %s and filtered by %s, without the piece that is sold: %s',
  async (sort, filter, names) => {
    const db = await openTestShop()
    const apel = await addProduct(db, { name: 'apel', price: 9000 })
    // Sold out but not a piece, so it stays under 'all'. Its price ties with that of apel, which
    // stays first in both price orders.
    await addProduct(db, { name: 'Beras', price: 9000, stock: 0 })
    await addProduct(db, { name: 'Cabai', price: 10_000, discountPrice: 8000, stock: 1 })
    // Its discountPrice is above its price: the cases expect it to sort as 12,000, yet to be
    // missing under 'promo'.
    const dodol = await addProduct(db, { name: 'Dodol', price: 5000, discountPrice: 12_000, stock: 1 })
    const sold = await addProduct(db, { name: 'Emas', stock: 0 })

    const visible = visibleProducts(sortProducts(await listProducts(db), sort), {
      ...{ search: '', categoryId: '', filter },
      cartProductIds: [null, apel.id],
      pieceIds: new Set([dodol.id, sold.id]),
    })
    expect(visible.map(({ name }) => name).join(' ')).toBe(names)
  },
)
