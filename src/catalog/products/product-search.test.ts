import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct } from '../testing/catalog-fixtures'
import { createCategory } from './category-store'
import { searchProducts } from './product-search'
import { listProducts } from './product-store'

test('finds what the store finds', async () => {
  const db = await openTestShop()
  const drinks = await createCategory(db, 'Minuman')
  await addProduct(db, { name: 'Kopi Susu', sku: 'KS-1', barcode: '8991', categoryId: drinks })
  await addProduct(db, { name: 'Susu Bubuk', sku: 'SB_1' })
  const obat = { drugClass: null, bpomNo: null, ingredients: 'Paracetamol', trackExpiry: false }
  await addProduct(db, { name: 'Obat Demam', obat })
  const all = await listProducts(db)

  for (const search of ['', ' ', 'SUSU', ' ks-', '899', 'cetam', 'su%su', 'b_1', 'null', 'susu ks']) {
    for (const categoryId of [null, drinks]) {
      expect(searchProducts(all, search, categoryId), search).toEqual(
        await listProducts(db, { search, categoryId }),
      )
    }
  }
})
