/*
 * Runs stock bookings against a test shop's database and reads the results back through the
 * product, its movements, the lists and the batches. Each test opens its own shop and fills it
 * through the catalog fixtures, which save by way of the real store code. Many tests end with
 * stockFaults, which adds up the movements again and must find no stock or batch that differs from
 * its sum. The last group repeats the setup with the expiry feature on, where bookings also touch
 * batches.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { listBatchesOf } from '../batches/batch-action-store'
import {
  addProduct,
  productInput,
  readProduct,
  receiveStock,
  saveProductWithOptions,
  stockFaults,
  variantDraft,
  variantsOf,
} from '../testing/catalog-fixtures'
import {
  listCommodities,
  listCountableProducts,
  listExpiring,
  listLowStock,
  listMovements,
} from './stock-list-store'
import { adjustStock, saveStockCount } from './stock-store'

beforeEach(() => runWith())

const BY_NOBODY = { note: null, userId: null }

/**
 * Months count from 0, so 5 is June.
 */
const june = (day: number) => new Date(2026, 5, day).getTime()

test('a stock-in keeps its cost, supplier and date; a count keeps none of them', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 10, costPrice: 1000 })
  const receipt = { unitCost: 1299.5, supplier: ' Toko Jaya ', expiryAt: june(9), note: 'nota 7' }
  // The cost is rounded to 1300 first: (10 × 1000 + 5 × 1300) / 15 = 1100.
  expect(await receiveStock(db, product, { ...receipt, qty: 5, costMethod: 'AVERAGE' })).toBe(15)
  expect(await readProduct(db, product.id)).toMatchObject({ stock: 15, costPrice: 1100 })

  // The receipt's cost, supplier and date are passed again on purpose, to show that a count drops
  // them. Counting 12.5 on 15 books -2.5 and leaves the cost at 1100.
  await adjustStock(db, { ...receipt, productId: product.id, mode: 'COUNT', qty: 12.5, userId: null })
  expect(await readProduct(db, product.id)).toMatchObject({ stock: 12.5, costPrice: 1100 })
  const moves = await listMovements(db, product.id)
  // The opening stock, the stock-in and the count.
  expect(moves).toHaveLength(3)
  expect(moves).toContainEqual(
    expect.objectContaining({
      type: 'IN',
      qtyDelta: 5,
      unitCost: 1300,
      supplier: 'Toko Jaya',
      expiryAt: june(9),
    }),
  )
  expect(moves).toContainEqual(
    expect.objectContaining({
      type: 'ADJUST',
      qtyDelta: -2.5,
      unitCost: null,
      supplier: null,
      expiryAt: null,
    }),
  )
  expect(await stockFaults(db)).toEqual([])
})

test('a count that finds what was recorded writes nothing', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 7 })
  expect(await adjustStock(db, { ...BY_NOBODY, productId: product.id, mode: 'COUNT', qty: 7 })).toBe(7)
  expect(await readProduct(db, product.id)).toEqual(product)
  // The one movement is the opening stock.
  expect(await listMovements(db, product.id)).toHaveLength(1)
})

test('a negative cost counts as none', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 1, costPrice: 500 })
  // The -1 becomes null on the way in, and a null cost leaves the stored 500 in place while the
  // stock still grows.
  await receiveStock(db, product, { qty: 1, unitCost: -1 })
  expect((await readProduct(db, product.id)).costPrice).toBe(500)
})

test("neither another product's variant takes stock nor a product that has variants itself", async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 1 })
  const shirt = await addProduct(db, { name: 'Kaos', variants: [{}] })
  const [variant] = await variantsOf(db, shirt)
  const notFound = { reason: 'product-not-found' }
  // The variant exists, but it is looked up together with the product's id, so the pair matches no
  // row.
  await expect(receiveStock(db, product, { variantId: variant?.id, qty: 1 })).rejects.toMatchObject(notFound)
  await expect(receiveStock(db, shirt, { qty: 1 })).rejects.toMatchObject(notFound)
})

test('a stock count books every difference, or none when one product is unknown', async () => {
  const db = await openTestShop()
  const [a, b, c] = [
    await addProduct(db, { name: 'A', stock: 5 }),
    await addProduct(db, { name: 'B', stock: 5 }),
    await addProduct(db, { name: 'C', stock: 5 }),
  ]
  const counts = [
    { productId: a.id, qty: 4 },
    { productId: b.id, qty: 5 },
    { productId: c.id, qty: 9 },
  ]
  // The unknown product comes last, so the counts before it are already written when the error is
  // thrown. That A is back at 5 afterwards shows that the transaction took them back.
  const broken = saveStockCount(db, { ...BY_NOBODY, counts: [...counts, { productId: 'gone', qty: 1 }] })
  await expect(broken).rejects.toMatchObject({ reason: 'product-not-found' })
  expect((await readProduct(db, a.id)).stock).toBe(5)

  // A goes from 5 to 4 and C from 5 to 9; B is found as recorded and does not count.
  expect(await saveStockCount(db, { ...BY_NOBODY, counts })).toBe(2)
  expect(await stockFaults(db)).toEqual([])
})

test('lists for counting and buying pick the right products', async () => {
  const db = await openTestShop()
  const hadVariants = await addProduct(db, { name: 'Kaos', stock: 0, variants: [{}] })
  // Saving without variants leaves the product with deleted ones only. That keeps it out of the
  // stock count but not out of the commodities, where it appears as Kopi, the default name of
  // productInput.
  await saveProductWithOptions(db, hadVariants.id, productInput({ stock: 0 }), { variants: [] }, null, null)
  await addProduct(db, { name: 'at default', stock: 5 })
  await addProduct(db, { name: 'own level', stock: 3, reorderPoint: 0 })
  await addProduct(db, { name: 'untracked' })
  await addProduct(db, { name: 'Telur', trackStock: true, variants: [{ stock: 9 }] })
  const names = (products: { name: string }[]) => products.map(({ name }) => name)
  expect(names(await listCountableProducts(db))).toEqual(['at default', 'own level'])
  expect(names(await listCommodities(db))).toEqual(['at default', 'Kopi', 'own level'])
  const ring = await addProduct(db, { name: 'Cincin', stock: 1 })
  // Lets the gold row below go in with a kadar_id that refers to nothing.
  await db.exec('PRAGMA foreign_keys = OFF')
  // With a stock of 1 the ring would fall under the default level of 5; this row is what keeps it
  // off the low list.
  await db.run(
    "INSERT INTO gold_items (product_id, kadar_id, weight_mg, created_at, updated_at) VALUES (?, 'any', 1000, 0, 0)",
    [ring.id],
  )
  await addProduct(db, {
    name: 'Kaos',
    trackStock: true,
    variants: [variantDraft({ name: 'M', stock: 1 }), variantDraft({ name: 'XL', stock: 40 }, 1)],
  })
  // Ordered by stock: 0, 1 and 5. Size M is low on its own although XL has 40, and "own level"
  // with 3 is above its own level of 0.
  expect(names(await listLowStock(db, 5))).toEqual(['Kopi', 'Kaos · M', 'at default'])
  // The total is counted before the limit cuts the list, so one row still reports three.
  expect(await listLowStock(db, 5, 1)).toMatchObject([{ name: 'Kopi', total: 3 }])
  // Without a default, goods that have no level of their own compare with null and are left out.
  expect(await listLowStock(db, null)).toEqual([])
})

test('only the latest dated stock-in warns of expiry', async () => {
  const db = await openTestShop()
  // Only Date is faked, so real timers keep running for the awaited database calls.
  vi.useFakeTimers({ toFake: ['Date'] })
  const renewed = await addProduct(db, { name: 'renewed', stock: 1 })
  const old = await addProduct(db, { name: 'old', stock: 1 })
  for (const [index, [product, expiryAt]] of (
    [
      [renewed, june(1)],
      [old, june(2)],
      [renewed, june(20)],
      [old, undefined],
    ] as const
  ).entries()) {
    // Gives each stock-in its own millisecond, so that the latest one is settled by time and not
    // by id.
    vi.setSystemTime(1_000_000 + index)
    await receiveStock(db, product, { qty: 1, expiryAt, supplier: 'PBF' })
  }
  vi.useRealTimers()
  // The renewed goods now go by 20 June, past the limit. The later stock-in of the old goods has
  // no date and so does not replace 2 June; their stock is 1 + 1 + 1 = 3.
  expect(await listExpiring(db, june(10))).toMatchObject([
    { name: 'old', expiryAt: june(2), supplier: 'PBF', stock: 3 },
  ])
})

describe('with batches', () => {
  // Runs after the outer hook, so the expiry feature is what these tests end up with.
  beforeEach(() => runWith('expiry'))

  test('goods with a number or a date open a batch; a lower count trims the earliest', async () => {
    const db = await openTestShop()
    const product = await addProduct(db, { stock: 1 })
    await receiveStock(db, product, { qty: 4, batchNo: 'B2', expiryAt: june(2) })
    await receiveStock(db, product, { qty: 5, batchNo: 'B1', expiryAt: june(1) })
    await receiveStock(db, product, { qty: 2 })
    const summary = async () => {
      const { lots, unknown } = await listBatchesOf(db, product.id, null)
      return [...lots.map((lot) => `${lot.batchNo} ${lot.qty}`), `- ${unknown}`]
    }
    // The opening 1 and the last 2 came without number or date, so 3 of the 12 belong to no batch.
    expect((await summary()).sort()).toEqual(['- 3', 'B1 5', 'B2 4'])

    // Six must go: first the 3 without a batch, then 3 from B1, which expires a day before B2.
    await adjustStock(db, { ...BY_NOBODY, productId: product.id, mode: 'COUNT', qty: 6 })
    expect((await summary()).sort()).toEqual(['- 0', 'B1 2', 'B2 4'])
    // A higher count does not refill the batches; the 4 found are booked without one.
    await adjustStock(db, { ...BY_NOBODY, productId: product.id, mode: 'COUNT', qty: 10 })
    expect((await summary()).sort()).toEqual(['- 4', 'B1 2', 'B2 4'])
    expect(await stockFaults(db)).toEqual([])
  })

  test('the first variant takes over the batches with the stock, the last one leaves them', async () => {
    const db = await openTestShop()
    const { id } = await addProduct(db, { stock: 0 })
    await receiveStock(db, { id }, { qty: 4, batchNo: 'B1', expiryAt: june(1) })
    // Strip is first and is drafted with no stock, yet it ends up with the product's 4 from B1.
    const variants = [variantDraft({ name: 'Strip' }), variantDraft({ name: 'Box', stock: 2 })]
    await saveProductWithOptions(db, id, productInput({ stock: 0 }), { variants }, null, null)

    const [strip, box] = await variantsOf(db, { id })
    expect(await listBatchesOf(db, id, strip?.id ?? '')).toMatchObject({
      lots: [{ batchNo: 'B1', qty: 4 }],
      unknown: 0,
    })
    expect(await listBatchesOf(db, id, box?.id ?? '')).toMatchObject({ lots: [], unknown: 2 })
    expect(await listBatchesOf(db, id, null)).toMatchObject({ lots: [] })
    expect(await stockFaults(db)).toEqual([])

    await saveProductWithOptions(db, id, productInput({ stock: 0 }), { variants: [] }, null, null)
    // The product gets back B1 from Strip and the 2 of Box that had no batch.
    expect(await listBatchesOf(db, id, null)).toMatchObject({ lots: [{ batchNo: 'B1', qty: 4 }], unknown: 2 })
    expect(await stockFaults(db)).toEqual([])
  })
})
