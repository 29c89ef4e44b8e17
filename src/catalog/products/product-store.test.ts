/*
 * These tests run the product store against a shop database opened fresh in each test, so rows,
 * codes and photos never carry over. They cover what a save writes, which codes it refuses, what
 * archiving and inactive status hide, and when a photo appears in a list. Saves go mostly through
 * the fixture helpers, while the last test calls the store inside a transaction of its own.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { listMovements } from '../stock/stock-list-store'
import {
  addProduct,
  productInput,
  readProduct,
  saveProductWithOptions,
  setSetting,
  stockFaults,
} from '../testing/catalog-fixtures'
import { createCategory, deleteCategory } from './category-store'
import { setProductImage } from './photo-store'
import {
  archiveProduct,
  findProductByCode,
  getProduct,
  listProducts,
  saveProductWithin,
} from './product-store'

test('a new product keeps all that was typed, and books its opening stock', async () => {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  const input = {
    ...productInput({ stock: 12.5, categoryId }),
    name: 'Es teh',
    costPrice: 3000,
    discountPrice: 4500,
    grosirPrice: 4000,
    grosirMinQty: 10,
    reorderPoint: 2,
    sku: 'ET-1',
    barcode: '899123',
    notes: 'manis',
  }
  const id = await saveProductWithOptions(db, null, input, {}, null, 'Opening stock')

  // The input's initialStock has no field of that name on the stored product, so it is split off
  // and compared with stock instead.
  const { initialStock, ...kept } = input
  expect(await getProduct(db, id)).toMatchObject({ ...kept, categoryName: 'Minuman', stock: initialStock })
  expect(await listMovements(db, id)).toMatchObject([{ type: 'IN', qtyDelta: 12.5, note: 'Opening stock' }])
})

test('stock that is not tracked opens at nothing and leaves no movement', async () => {
  const db = await openTestShop()
  // The twelve typed pieces are dropped because tracking is off. The second product is tracked but
  // opens at zero, which also books no movement.
  const untracked = await addProduct(db, { stock: 12, trackStock: false })
  const empty = await addProduct(db, { name: 'Teh', stock: 0 })
  expect(untracked.stock).toBe(0)
  expect(await listMovements(db, untracked.id)).toEqual([])
  expect(await listMovements(db, empty.id)).toEqual([])
})

test('an edit changes neither stock nor edition fields, and creates no codes', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, {
    stock: 5,
    durationMin: 30,
    container: { deposit: 10, emptyStock: 2 },
  })
  // Automatic codes are switched on to show that only a new product gets them: the edit below has
  // no SKU, and the stored one must stay as it was.
  await setSetting(db, 'autoSku', '1')
  await saveProductWithOptions(
    db,
    product.id,
    { ...productInput({ stock: 99 }), name: 'Teh' },
    {},
    null,
    null,
  )
  // Comparing the whole product proves that stock is still 5 rather than 99, and that the duration
  // and container survive an edit that does not mention them.
  expect(await readProduct(db, product.id)).toEqual({ ...product, name: 'Teh' })
})

test('an edit of a product that is gone fails instead of reporting success', async () => {
  const db = await openTestShop()
  const product = await addProduct(db)
  await archiveProduct(db, product.id)
  // An archived row and an id that never existed must give the same refusal.
  for (const id of [product.id, 'unknown']) {
    await expect(saveProductWithOptions(db, id, productInput(), {}, null, null)).rejects.toMatchObject({
      reason: 'product-not-found',
    })
  }
})

// Stored and typed codes differ in case, so the clash has to be found without regard to it. In the
// last case both typed codes are taken, and the SKU is the one reported.
test.each([
  { holder: 'a product', fields: { barcode: 'x1' }, input: { sku: 'X1' }, field: 'sku' },
  { holder: 'a variant', fields: { variants: [{ sku: 'x1' }] }, input: { barcode: 'X1' }, field: 'barcode' },
  {
    holder: 'a unit',
    fields: { units: [{ barcode: 'x1' }] },
    input: { sku: 'X1', barcode: 'X1' },
    field: 'sku',
  },
])('a code that $holder holds is refused and nothing is written', async ({ fields, input, field }) => {
  const db = await openTestShop()
  const holder = await addProduct(db, fields)
  const other = await addProduct(db, { name: 'Teh' })
  // Null tries the code on a new product and other.id on an edit, since both paths must refuse it.
  for (const id of [null, other.id]) {
    const save = saveProductWithOptions(db, id, { ...productInput(), name: 'Baru', ...input }, {}, null, null)
    await expect(save).rejects.toMatchObject({ name: 'DuplicateCodeError', field })
  }
  // A write made before the refusal would show here as a product named Baru.
  expect((await listProducts(db)).map((product) => product.name)).toEqual(['Kopi', 'Teh'])

  // Its own variants and units never stand in a product's way.
  await saveProductWithOptions(db, holder.id, { ...productInput(), ...input }, {}, null, null)
})

test('an archived product frees its own codes and keeps those of its variants', async () => {
  const db = await openTestShop()
  const old = await addProduct(db, { sku: 'A1', variants: [{ barcode: 'V1' }] })
  await archiveProduct(db, old.id)
  // The code differs from the archived A1 only in case, so it would be refused if that product
  // still held it.
  await addProduct(db, { sku: 'a1' })
  await expect(addProduct(db, { barcode: 'V1' })).rejects.toMatchObject({ field: 'barcode' })
  expect(await getProduct(db, old.id)).toBeNull()
})

test('a code finds its product in any case, the exact barcode first', async () => {
  const db = await openTestShop()
  const bySku = await addProduct(db, { name: 'A', sku: 'ABC123' })
  // Rows of older shops may hold codes that differ only in case.
  const exact = await addProduct(db, { name: 'B' })
  // The code is written by SQL because a save would refuse it beside ABC123.
  await db.run("UPDATE products SET barcode = 'abc123' WHERE id = ?", [exact.id])
  // Trimmed, the text matches both products when case is ignored, but equals neither barcode
  // exactly. The tie goes to the lower rowid, which is the product added first.
  expect(await findProductByCode(db, ' ABC123 ')).toMatchObject({ id: bySku.id })
  expect(await findProductByCode(db, 'abc123')).toMatchObject({ id: exact.id })
  expect(await findProductByCode(db, '  ')).toBeNull()

  // Status 0 hides a product from code lookup and lists, yet reading it by id still works because
  // getProduct checks only for deletion.
  await db.run('UPDATE products SET status = 0')
  expect(await findProductByCode(db, 'abc123')).toBeNull()
  expect(await listProducts(db)).toEqual([])
  expect(await getProduct(db, exact.id)).not.toBeNull()
})

test('lists leave out photos until one is loaded, and never show an old one', async () => {
  const db = await openTestShop()
  const { id } = await addProduct(db)
  await setProductImage(db, id, 'data:one')
  // The image is null although a photo exists; imageAt is what tells a list row that there is one
  // to load.
  expect(await listProducts(db)).toMatchObject([{ image: null, imageAt: expect.any(Number) }])
  // This read is also a step of the test: it loads the photo that the next list then carries.
  expect(await getProduct(db, id)).toMatchObject({ image: 'data:one' })
  expect(await listProducts(db)).toMatchObject([{ image: 'data:one' }])

  // After the change the list must fall back to null rather than repeat the photo loaded earlier.
  await setProductImage(db, id, 'data:two')
  expect(await listProducts(db)).toMatchObject([{ image: null }])
  expect(await getProduct(db, id)).toMatchObject({ image: 'data:two' })
  await setProductImage(db, id, null)
  expect(await getProduct(db, id)).toMatchObject({ image: null, imageAt: null })
})

test('a list of products reads no photo from the disk', async () => {
  const db = await openTestShop()
  const plan: string[] = []
  // The copy of the database notes the query plan of each getFirst statement before running it, so
  // the list still gets its real rows.
  const explaining: typeof db = {
    ...db,
    getFirst: async (sql, params) => {
      const steps = await db.getAll<{ detail: string }>(`EXPLAIN QUERY PLAN ${sql}`, params)
      plan.push(...steps.map((step) => step.detail))
      return db.getFirst(sql, params)
    },
  }
  await listProducts(explaining)
  // A covering index answers from its own entries without visiting the table's rows, so this
  // single step shows that the photo data is left unread.
  const photoSteps = plan.filter((step) => /product_images/.test(step))
  expect(photoSteps).toEqual([expect.stringContaining('COVERING INDEX idx_product_images_changed')])
})

test('products outlive their category', async () => {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  await addProduct(db, { categoryId })
  await addProduct(db, { name: 'Teh' })
  expect(await listProducts(db, { categoryId })).toMatchObject([{ name: 'Kopi', categoryName: 'Minuman' }])
  await deleteCategory(db, categoryId)
  // The empty object matches whatever the second product holds; it only requires that the product
  // is still listed.
  expect(await listProducts(db)).toMatchObject([{ categoryId: null, categoryName: null }, {}])
})

test('a refused save leaves the transaction of its caller usable', async () => {
  const db = await openTestShop()
  await addProduct(db, { sku: 'A' })
  await db.exclusiveTransaction(async (tx) => {
    // The refusal is swallowed inside the transaction on purpose. The next save uses the same
    // transaction and must still be committed.
    await saveProductWithin(tx, null, productInput({ sku: 'A' }), null, null).catch(() => undefined)
    await saveProductWithin(tx, null, productInput({ sku: 'B', stock: 1 }), null, null)
  })
  expect((await listProducts(db)).map((product) => product.sku)).toEqual(['A', 'B'])
  expect(await stockFaults(db)).toEqual([])
})
