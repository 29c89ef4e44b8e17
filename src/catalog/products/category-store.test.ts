/*
 * Runs one test shop through making, deleting, listing and renaming categories, each step building
 * on the rows the earlier ones left.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct } from '../testing/catalog-fixtures'
import { createCategory, deleteCategory, listCategories, updateCategory } from './category-store'
import { archiveProduct } from './product-store'

test('categories line up in the order of their making and count what is not archived', async () => {
  const db = await openTestShop()
  const drinks = await createCategory(db, ' Minuman ', 'data:photo')
  const food = await createCategory(db, 'Makanan')
  const last = await createCategory(db, 'Makanan')
  await deleteCategory(db, food)
  await createCategory(db, 'Aneka')
  await addProduct(db, { categoryId: drinks })
  const archived = await addProduct(db, { name: 'Teh', categoryId: drinks })
  await archiveProduct(db, archived.id)
  // Minuman counts 1 of its two products because Teh is archived. Aneka stays last although it
  // comes first in the alphabet.
  expect(await listCategories(db)).toMatchObject([
    { name: 'Minuman', productCount: 1, image: 'data:photo' },
    { id: last, productCount: 0 },
    { name: 'Aneka' },
  ])

  await updateCategory(db, drinks, ' Es ', null)
  // The two empty objects still demand that exactly three categories are listed.
  expect(await listCategories(db)).toMatchObject([{ id: drinks, name: 'Es', image: null }, {}, {}])
  await expect(updateCategory(db, food, 'x', null)).rejects.toMatchObject({ reason: 'category-not-found' })
})
