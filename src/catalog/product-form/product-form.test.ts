/*
 * Takes the product form through its whole course on a test database: load, type, check, save and
 * read back. open and save are the steps that the tests share, and checkProductForm must pass
 * before saveProductForm runs. Tests that depend on an edition call runAs before they open the
 * shop. Those about changes made meanwhile load the form twice and merge the typed draft with
 * refreshDraft before saving against the later load.
 */
import { expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { findScanTarget } from '../codes/scan-lookup'
import { createCategory, deleteCategory } from '../products/category-store'
import { listProducts } from '../products/product-store'
import {
  addProduct,
  readProduct,
  receiveStock,
  stockFaults,
  variantDraft,
  variantsOf,
} from '../testing/catalog-fixtures'
import { checkProductForm } from './check-form'
import { type FormDraft, refreshDraft } from './form-draft'
import { loadProductForm, type StoredForm } from './load-form'
import { submitUnit, unitFieldsOf, variantFieldsOf } from './option-editors'
import type { ProductSection } from './product-form-slots'
import { saveProductForm } from './save-form'

/**
 * Turns the null of a missing product into an error, so the tests go on with a form that surely
 * exists.
 */
async function open(db: ShopDatabase, id: string | null, sections: ProductSection[] = []) {
  const stored = await loadProductForm(db, id, sections)
  if (!stored) throw new Error('No such product')
  return stored
}

/**
 * Lays the typed fields over the stored draft; what a test leaves out keeps its loaded value.
 * Refused drafts throw their faults as JSON, so a test can match a single one in the message.
 */
async function save(db: ShopDatabase, stored: StoredForm, typed: Partial<FormDraft>) {
  const draft = { ...stored.draft, ...typed }
  const { faults, checked } = checkProductForm(draft, stored)
  if (!checked) throw new Error(JSON.stringify(faults))
  return readProduct(db, await saveProductForm(db, { draft, stored, checked, userId: null, note: 'Opening' }))
}

/** A section whose draft is the price of the piece. */
const pieceSection = (changes: Partial<ProductSection<null, number>> = {}): ProductSection<null, number> => ({
  load: async () => null,
  // Above the 999,999,999 that a typed price may reach, so a save also shows that a price worked
  // out by a section escapes that limit.
  draftFrom: () => 2_000_000_000,
  Fields: () => null,
  isValid: (price) => price > 0,
  pieceOf: (price) => ({ price, newCode: async () => 'EM00001' }),
  saveWithin: async () => {},
  ...changes,
})

test('a piece takes price, stock and code from its section, whatever the hidden fields hold', async () => {
  const db = await openTestShop()
  const stored = await open(db, null, [pieceSection()])
  // A section draft of 0 fails isValid, and that alone must stop the save.
  await expect(save(db, stored, { name: 'Cincin', sections: [0] })).rejects.toThrow('"sections":true')
  // No sections are typed here, so the draft from draftFrom stays and gives the price. The promo
  // and the unreadable reorder point belong to fields that a piece hides, and must neither block
  // the save nor be stored.
  expect(await save(db, stored, { name: 'Cincin', discountPrice: '5', reorderPoint: 'x' })).toMatchObject({
    price: 2_000_000_000,
    discountPrice: null,
    trackStock: true,
    stock: 1,
    barcode: 'EM00001',
  })
})

// saveWithin runs after the product's row is written, so an empty product list shows that the
// failure undid that row as well.
test('a section that fails to save leaves no product behind', async () => {
  const db = await openTestShop()
  const stored = await open(db, null, [
    pieceSection({ saveWithin: () => Promise.reject(new Error('Disk full')) }),
  ])
  await expect(save(db, stored, { name: 'Cincin', photo: 'data:,' })).rejects.toThrow('Disk full')
  expect(await listProducts(db)).toEqual([])
})

test('a rental item tracks no stock and has no promo, and what is hidden stops nothing', async () => {
  runAs('rental')
  const db = await openTestShop()
  // For a product on sale, the stock 'x' and a promo of 9000 over a price of 5000 would both be
  // refused. A new form starts with rental switched on in this edition, which hides them.
  const typed = { name: 'Tenda', price: '5000', discountPrice: '9000', trackStock: true, stock: 'x' }
  expect(await save(db, await open(db, null), typed)).toMatchObject({
    trackStock: false,
    discountPrice: null,
    rental: { unit: 'DAY', stock: 1 },
  })
  // The second half starts from a stored product with a valid promo and switches it to rental, so
  // the save has to clear a value that is already in the row.
  const { id } = await addProduct(db, { price: 5000, discountPrice: 4000 })
  const stored = await open(db, id)
  await save(db, stored, { rental: { ...stored.draft.rental, enabled: true } })
  // Reads the column itself, so a promo left behind would show even if reading the product passed
  // over it.
  expect(await db.getFirst('SELECT discount_price AS promo FROM products WHERE id = ?', [id])).toEqual({
    promo: null,
  })
})

test('a barcode that is typed with the gaps of its print is found by its digits, and by them as typed', async () => {
  runAs('bangunan')
  const db = await openTestShop()
  // Three codes that differ in their last digit: 0 for the product, 1 for its unit and 2 for the
  // variant of another product.
  const code = (last: number) => `8 991234 56789${last}`
  const fields = { name: 'sak', price: '1' }
  // Both editors are still open on a new row when the form is saved, so their codes are found only
  // if saving takes in what an open editor holds.
  const unitEditor = { row: null, fields: { ...unitFieldsOf(), ...fields, factor: '40', barcode: code(1) } }
  const variantEditor = { row: null, fields: { ...variantFieldsOf(), ...fields, barcode: code(2) } }
  const empty = await open(db, null)
  await save(db, empty, { name: 'Semen', price: '1', barcode: code(0), unitEditor })
  await save(db, empty, { name: 'Kaos', variantEditor })
  for (const last of [0, 1, 2]) {
    const found = await findScanTarget(db, code(last).replaceAll(' ', ''))
    expect(found?.product.name).toBe(last < 2 ? 'Semen' : 'Kaos')
    // The spaced text must lead to the same target as the bare digits.
    expect(await findScanTarget(db, code(last))).toEqual(found)
  }
})

// In the first save the variant without a cost takes 26,000 from the product and the other keeps
// its 30,000. The third is added when the product already has variants, so it takes over nothing
// and its cost stays null.
test('the first variants take over the cost of their product, unless they have one', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { costPrice: 26_000 })
  const variants = [variantDraft(), variantDraft({ costPrice: 30_000 }, 1)]
  await save(db, await open(db, product.id), { variants })
  const stored = await open(db, product.id)
  await save(db, stored, { variants: [...stored.draft.variants, variantDraft({}, 2)] })
  const costs = (await variantsOf(db, product)).map(({ costPrice }) => costPrice)
  expect(costs).toEqual([26_000, 30_000, null])
})

test('what was chosen and deleted meanwhile is not saved', async () => {
  const db = await openTestShop()
  const categoryId = await createCategory(db, 'Minuman')
  await deleteCategory(db, categoryId)
  // The category is deleted before the save and 'gone' names no add-on group. Both choices are
  // dropped and the product is saved without them.
  const typed = { name: 'Teh', price: '1', categoryId, addonGroupIds: ['gone'] }
  expect(await save(db, await open(db, null), typed)).toMatchObject({ categoryId: null, addonCount: 0 })
})

test('untouched fields follow the product, in rows and in an open editor too', async () => {
  runAs('agen')
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 0, variants: [{ costPrice: 100 }, { costPrice: 100 }] })
  const before = await open(db, product.id)
  const [first, second] = before.draft.variants
  if (!first || !second) throw new Error('No variants')
  // Two kinds of unsaved typing: a new price in the first row, and a new name in an editor open on
  // the second.
  const typed = {
    ...before.draft,
    variants: [{ ...first, price: 7 }, second],
    variantEditor: { row: 1, fields: { ...variantFieldsOf(second), name: 'Besar' } },
  }
  // Each stock-in changes stored values under the open form: the cost goes from 100 to 900 and the
  // stock to 2.
  for (const { id } of [first, second])
    await receiveStock(db, product, { variantId: id, qty: 2, unitCost: 900 })
  await db.run("UPDATE product_variants SET barcode = 'B' || sort")

  const now = await open(db, product.id)
  // `before` is the baseline and `now` the target. The price of 7 and the name differ from the
  // baseline and stay; the costs and barcodes do not, so they follow. Passing the later load twice
  // would make the old cost of 100 look typed and write it back.
  await save(db, now, refreshDraft(typed, before.draft, now.draft))
  expect(await variantsOf(db, product)).toMatchObject([
    { price: 7, costPrice: 900, barcode: 'B0', stock: 2 },
    { name: 'Besar', costPrice: 900, barcode: 'B1', stock: 2 },
  ])
  expect(await stockFaults(db)).toEqual([])
})

// The container's fields are compared one by one. The deposit was changed from 1000 to 3000 and
// stays, while the 2 empties still match the first load and become 6. Comparing the container as a
// whole would save the old count with the new deposit.
test('empties that came back meanwhile are kept beside a changed deposit', async () => {
  runAs('agen')
  const db = await openTestShop()
  const { id } = await addProduct(db, { stock: 1, container: { deposit: 1000, emptyStock: 2 } })
  const before = await open(db, id)
  await db.run('UPDATE products SET empty_stock = 6')
  const now = await open(db, id)
  const typed = { ...before.draft, container: { ...before.draft.container, deposit: '3000' } }
  const { container } = await save(db, now, refreshDraft(typed, before.draft, now.draft))
  expect(container).toEqual({ deposit: 3000, emptyStock: 6 })
})

// The fields are copied from the marked unit, so the new row asks for the mark too and the old one
// must lose it. The factor passes through the text 0,1 and must come back as 0.1.
test('a new main unit takes the mark from the one before', () => {
  const sak = {
    id: 'a',
    name: 'sak',
    factor: 0.1,
    price: 1,
    barcode: '',
    allowDecimal: false,
    isDefault: true,
  }
  expect(submitUnit([sak], { row: null, fields: { ...unitFieldsOf(sak), name: 'dus' } })).toEqual({
    ok: true,
    rows: [
      { ...sak, isDefault: false },
      { ...sak, id: null, name: 'dus' },
    ],
  })
})
