/*
 * Checks that the kept product list never differs from a fresh listing, whatever was written in
 * between, and that it is reused where possible. Every test begins with a shop whose catalogue was
 * read once, so the second reading has a copy to catch up from.
 */
import { expect, test } from 'vitest'
import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { clearShopData } from '../../core/database/wipe'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct, receiveStock } from '../testing/catalog-fixtures'
import { readCatalogue } from './catalogue'
import { createCategory, updateCategory } from './category-store'
import { setProductImage } from './photo-store'
import { archiveProduct, listProducts } from './product-store'

async function openShop() {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  await addProduct(db, { name: 'Beras' })
  const { id } = await addProduct(db, { name: 'Kopi', categoryId, stock: 5 })
  await addProduct(db, { name: 'Teh', variants: [{ name: 'Panas' }, { name: 'Es' }], units: [] })
  return { db, id, categoryId, before: await readCatalogue(db) }
}

/**
 * The cases take different ways: a stock-in can be patched in place, an archived product drops
 * out, and a new product or name forces a full listing because its place is unknown.
 */
const CHANGES: Record<string, (db: ShopDatabase, id: string, categoryId: string) => Promise<unknown>> = {
  'a stock-in': (db, id) => receiveStock(db, { id }, { qty: 3 }),
  'a new product': (db) => addProduct(db, { name: 'Gula' }),
  'a new name': (db, id) => db.run("UPDATE products SET name = 'Air' WHERE id = ?", [id]),
  archiving: archiveProduct,
  'a photo': (db, id) => setProductImage(db, id, 'data:image/png;base64,AA=='),
  'variants taken away': (db) => db.run('UPDATE product_variants SET deleted_at = 1'),
  'a renamed category': (db, _, categoryId) => updateCategory(db, categoryId, 'Kedai', null),
  'a cleared shop': clearShopData,
  'a change that nothing watched': async (db) => {
    // The statement fails if no trigger has this name, so renaming the trigger means changing it
    // here too.
    await db.exec('DROP TRIGGER note_product_products_update; UPDATE products SET price = 1')
  },
}

test.each(Object.entries(CHANGES))('after %s it is what the database holds', async (_, change) => {
  const { db, id, categoryId, before } = await openShop()
  await change(db, id, categoryId)
  const after = await readCatalogue(db)
  expect(after).toEqual(await listProducts(db))
  // Without this, a change that altered nothing in the list would pass unnoticed.
  expect(after).not.toEqual(before)
})

test('only what has changed is read again, and a write that was rolled back is no change', async () => {
  const { db, id, before } = await openShop()
  const undone = inTransaction(db, async (tx) => {
    await archiveProduct(tx, id)
    throw new Error('refused')
  })
  await expect(undone).rejects.toThrow('refused')
  // `toBe` asks for the very same array, not an equal one.
  expect(await readCatalogue(db)).toBe(before)

  await receiveStock(db, { id }, { qty: 3 })
  const after = await readCatalogue(db)
  // Compares by identity: products that were not touched stay the same objects and are filtered
  // out, leaving Kopi with 5 + 3 = 8.
  expect(after.filter((product) => !before.includes(product))).toMatchObject([{ name: 'Kopi', stock: 8 }])
})
