/*
 * Follows variants through whole product saves, stock receipts and lookups in a test shop opened
 * for each test. The main concern is that a product's price, cost and stock agree with its
 * variants, and that stock changes leave matching movements. Several tests end with stockFaults,
 * which must come back empty. Edits start from stored variants turned into drafts by toDraft, the
 * way a form would send them back.
 */
import { expect, test } from 'vitest'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { listMovements } from '../stock/stock-list-store'
import { adjustStock } from '../stock/stock-store'
import {
  addProduct,
  productInput,
  readProduct,
  receiveStock,
  saveProductWithOptions,
  setSetting,
  stockFaults,
  variantDraft,
  variantsOf,
} from '../testing/catalog-fixtures'
import type { ProductVariant, VariantDraft } from './option-types'
import { findVariantByCode } from './variant-store'

type TestShop = Awaited<ReturnType<typeof openTestShop>>

async function saveVariants(db: TestShop, productId: string, variants: VariantDraft[]) {
  const input = productInput({ stock: 0 })
  await saveProductWithOptions(db, productId, input, { variants }, null, 'Opening stock')
}

/**
 * Drafts hold blanks where a stored variant has null codes, and they have no productId.
 */
function toDraft({ productId: _, sku, barcode, ...variant }: ProductVariant): VariantDraft {
  return { ...variant, sku: sku ?? '', barcode: barcode ?? '' }
}

test('a new product with variants carries their lowest price, lowest cost and summed stock', async () => {
  const db = await openTestShop()
  // The product's own stock of 10 does not count once there are variants: the total is 3 + 0.5.
  // The missing cost of Besar is passed over, so the lowest cost is 4000 and not null or 0.
  const product = await addProduct(db, {
    stock: 10,
    variants: [
      { name: 'Besar', price: 9000, costPrice: null, stock: 3 },
      { name: 'Kecil', price: 7000, costPrice: 4000, stock: 0.5 },
    ],
  })
  expect(product).toMatchObject({ price: 7000, costPrice: 4000, stock: 3.5, variantCount: 2 })
  expect((await listMovements(db, product.id)).map((move) => [move.type, move.qtyDelta])).toEqual(
    expect.arrayContaining([
      ['IN', 3],
      ['IN', 0.5],
    ]),
  )
  expect(await stockFaults(db)).toEqual([])
})

// A positive stock goes to the first variant on top of its own opening stock: 12 + 3 = 15. A
// negative one is not handed on, so that variant starts with just its 3.
test.each([
  { stock: 12, first: 15, total: 15, moves: ['ADJUST 12', 'IN 12', 'IN 3'] },
  { stock: -2, first: 3, total: 3, moves: ['ADJUST -2', 'IN 3'] },
])('the first variants take over a stock of $stock', async ({ stock, first, total, moves }) => {
  const db = await openTestShop()
  const { id } = await addProduct(db, { stock: Math.max(stock, 0) })
  // The opening stock is held at zero or above, so the negative case is reached through a count.
  if (stock < 0) await adjustStock(db, { productId: id, mode: 'COUNT', qty: stock, note: null, userId: null })
  await saveVariants(db, id, [variantDraft({ name: 'A', stock: 3 }), variantDraft({ name: 'B' })])
  expect((await variantsOf(db, { id })).map((variant) => variant.stock)).toEqual([first, 0])
  expect((await readProduct(db, id)).stock).toBe(total)
  const written = (await listMovements(db, id)).map((move) => `${move.type} ${move.qtyDelta}`)
  // Sorting the texts makes the comparison independent of the order in which movements are listed.
  expect(written.sort()).toEqual(moves)
  expect(await stockFaults(db)).toEqual([])
})

test('an edit keeps ids and stock, follows the new order and lets removed variants go', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, {
    stock: 0,
    variants: [
      { name: 'A', stock: 1 },
      { name: 'B', stock: 2 },
      { name: 'C', stock: 4 },
    ],
  })
  const [a, b, c] = (await variantsOf(db, product)).map(toDraft)
  // Array elements may be undefined to the type checker; this guard narrows all three and stops
  // the test early if one is missing.
  if (!a || !b || !c) throw new Error('Three variants were saved')
  // C moves to the front and its typed stock of 99 must be ignored, A gets a name to trim, and B
  // is left out.
  await saveVariants(db, product.id, [
    { ...c, stock: 99 },
    { ...a, name: ' A2 ' },
  ])

  expect(await variantsOf(db, product)).toMatchObject([
    { id: c.id, stock: 4 },
    { id: a.id, name: 'A2', stock: 1 },
  ])
  // C's 4 and A's 1 remain; the 2 of B have left the total.
  expect((await readProduct(db, product.id)).stock).toBe(5)

  // B is gone meanwhile: a form that still shows it adds it anew.
  await saveVariants(db, product.id, [b])
  // The stock of 2 comes from the stale draft: the variant counts as new, so its opening stock is
  // used.
  expect(await variantsOf(db, product)).toMatchObject([{ name: 'B', stock: 2 }])
  expect((await variantsOf(db, product))[0]?.id).not.toBe(b.id)

  // The last one leaves its stock to the product: no goods move.
  const movements = await db.getAll('SELECT * FROM stock_movements')
  // The product keeps the 2 as its own stock, and the movement table must be the same before and
  // after.
  await saveVariants(db, product.id, [])
  expect(await readProduct(db, product.id)).toMatchObject({ variantCount: 0, stock: 2 })
  expect(await db.getAll('SELECT * FROM stock_movements')).toEqual(movements)
})

test('what is left of a variant leaves with it, out of its batches too, and stands in the history', async () => {
  runWith('expiry')
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 0, variants: [{ name: 'M' }, { name: 'L' }] })
  const [m, l] = (await variantsOf(db, product)).map(toDraft)
  if (!m || !l) throw new Error('Two variants were saved')
  // Both variants receive 3 under the same batch number, so the save must empty the batch of L
  // without touching that of M.
  for (const { id } of [m, l]) await receiveStock(db, product, { variantId: id, qty: 3, batchNo: 'B1' })
  await saveVariants(db, product.id, [m])
  expect(await readProduct(db, product.id)).toMatchObject({ stock: 3 })
  // The movement takes out the 3 that were left and keeps the removed variant's name as its note,
  // so the history still says what it was.
  expect(await listMovements(db, product.id)).toContainEqual(
    expect.objectContaining({ type: 'ADJUST', qtyDelta: -3, variantId: l.id, note: 'L' }),
  )
  expect(await db.getAll('SELECT variant_id AS id FROM stock_batches WHERE qty > 0')).toEqual([{ id: m.id }])
  expect(await stockFaults(db)).toEqual([])
})

// The last two cases clash with codes outside the list of drafts, in the product itself and in
// another product. Letter case differs in each, so the match must ignore it.
test.each([
  { fault: 'a blank name', drafts: [{ name: ' ' }], reason: 'name' },
  { fault: 'a negative price', drafts: [{ price: -1 }], reason: 'price' },
  { fault: 'one name twice', drafts: [{ name: 'Large' }, { name: ' large ' }], reason: 'duplicate-name' },
  { fault: 'its own code twice', drafts: [{ sku: 'a', barcode: 'A' }], reason: 'duplicate-code' },
  { fault: "its product's SKU", drafts: [{ barcode: 'own' }], reason: 'duplicate-code' },
  { fault: "another variant's code", drafts: [{ sku: 'TAKEN' }], reason: 'duplicate-code' },
])('$fault is refused and undoes the whole save', async ({ drafts, reason }) => {
  const db = await openTestShop()
  await addProduct(db, { name: 'Lain', variants: [{ barcode: 'taken' }] })
  const product = await addProduct(db, { sku: 'OWN', stock: 5 })
  // The name changes too, so that comparing with the old product afterwards shows whether its own
  // row was restored.
  const input = { ...productInput({ stock: 0, sku: 'OWN' }), name: 'Baru' }
  const save = saveProductWithOptions(
    db,
    product.id,
    input,
    { variants: drafts.map(variantDraft) },
    null,
    null,
  )
  await expect(save).rejects.toMatchObject({ name: 'VariantError', reason })
  expect(await readProduct(db, product.id)).toEqual(product)
})

test('new variants get codes that no row ever held', async () => {
  const db = await openTestShop()
  await setSetting(db, 'autoSku', '1')
  const product = await addProduct(db, { variants: [{}, {}, {}] })
  expect(product.sku).toBe('PRD-0001')
  const skus = async () => (await variantsOf(db, product)).map((variant) => variant.sku)
  expect(await skus()).toEqual(['PRD-0001-01', 'PRD-0001-02', 'PRD-0001-03'])

  const [first, second] = (await variantsOf(db, product)).map(toDraft)
  if (!first || !second) throw new Error('Variants were saved')
  // The first variant's SKU is cleared, the second is kept, and the third is left out and so
  // removed.
  const kept = [{ ...first, sku: '' }, second]
  const input = productInput({ sku: product.sku })
  const variants = [...kept, variantDraft({ name: 'Baru' })]
  await saveProductWithOptions(db, product.id, input, { variants }, null, null)
  // A cleared SKU on an existing variant stays empty and is not filled in again. The new variant
  // gets 04, because 03 belonged to the removed one and is not given out twice.
  expect(await skus()).toEqual([null, 'PRD-0001-02', 'PRD-0001-04'])
})

test('a stock-in of a variant moves the figures of its product', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 0, variants: [{ stock: 1, costPrice: 500 }, { stock: 2 }] })
  const [, second] = await variantsOf(db, product)
  await receiveStock(db, product, { variantId: second?.id, qty: 4, unitCost: 300 })
  // The stock is 1 + 2 + 4 = 7, and the receipt's cost of 300 is now lower than the 500 of the
  // first variant.
  expect(await readProduct(db, product.id)).toMatchObject({ stock: 7, costPrice: 300 })
  expect(await stockFaults(db)).toEqual([])
})

test('a variant is found by either code while its product is for sale', async () => {
  const db = await openTestShop()
  await addProduct(db, { variants: [{ name: 'L', sku: 'Kaos-L' }] })
  expect(await findVariantByCode(db, ' kaos-l ')).toMatchObject({ name: 'L' })
  // Blank text finds nothing, even though this variant was given no barcode.
  expect(await findVariantByCode(db, '')).toBeNull()
  // Status 0 takes the product off sale without deleting it, and that alone hides its variant.
  await db.run('UPDATE products SET status = 0')
  expect(await findVariantByCode(db, 'kaos-l')).toBeNull()
})
