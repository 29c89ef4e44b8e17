/*
 * Runs the batch functions against a shop database opened before each test, through receipts,
 * sales, refunds, stock-outs, recounts, expiry alerts and the cart check. `sell` and `giveBack`
 * play the part of the order code: in one transaction they change the stock, write the movement
 * and then call the batch function, which relies on the earlier writes. `batchesOf` condenses the
 * outcome to quantities by batch number. Where stock, movements and batches must agree,
 * `stockFaults` is expected to return an empty list.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { addDays } from '../../core/format/dates'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { addMovementWithin } from '../stock/movement-store'
import { listMovements } from '../stock/stock-list-store'
import { parseDateInput } from '../stock/stock-rules'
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
import {
  alertHorizon,
  countBatch,
  countExpiryAlerts,
  listBatchesOf,
  listExpiringLots,
  setBatchNote,
  stockOut,
} from './batch-action-store'
import { moveStock } from './batch-ledger-store'
import { consumeForSaleWithin, receiveBatchWithin, returnToBatchesWithin } from './batch-store'
import type { ExpiredSaleMode } from './batch-types'
import { checkCartForExpiry, loadExpiredSaleMode } from './expiry-check'

// Registered ahead of the hook that opens the shop, so it has run by the time the database is set
// up.
beforeEach(() => runWith('expiry'))
// Undoes the fake clock and the time zone that one test sets, which would otherwise shift the
// dates of the tests after it.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

const DAY = 86_400_000
let db: ShopDatabase
/**
 * Numbers the order items within a test, so that a refund finds the ledger rows of its own sale
 * and of no other.
 */
let items = 0

beforeEach(async () => {
  db = await openTestShop()
  // Lines of sales are not the catalogue's own; the ledger only points to them.
  await db.exec('PRAGMA foreign_keys = OFF')
  items = 0
})

interface Line {
  productId: string
  variantId?: string | null
  qty: number
  mode?: ExpiredSaleMode
}

/** A sale of one line as the sales road books it. */
async function sell({ productId, variantId = null, qty, mode = 'WARN' }: Line) {
  const orderItemId = `item ${++items}`
  const at = Date.now()
  const plan = await inTransaction(db, async (tx) => {
    const movementId = newId()
    // The stock goes down first, because `consumeForSaleWithin` adds the sold quantity back to
    // learn what was there before the sale.
    await moveStock(tx, productId, variantId, -qty, at)
    const movement = { id: movementId, productId, variantId, qtyDelta: -qty, note: null, userId: null, at }
    await addMovementWithin(tx, { ...movement, type: 'SALE' })
    return consumeForSaleWithin(tx, { orderItemId, productId, variantId, qty, movementId, at, mode })
  })
  return { orderItemId, plan }
}

async function giveBack(orderItemId: string, { productId, variantId = null, qty }: Line) {
  const at = Date.now()
  return inTransaction(db, async (tx) => {
    const movementId = newId()
    await moveStock(tx, productId, variantId, qty, at)
    const movement = { id: movementId, productId, variantId, qtyDelta: qty, note: null, userId: null, at }
    // This row must exist before the next call: `returnToBatchesWithin` reads product and variant
    // from it and would return an empty list without it.
    await addMovementWithin(tx, { ...movement, type: 'REFUND' })
    return returnToBatchesWithin(tx, { orderItemId, qty, type: 'REFUND', movementId, at })
  })
}

/**
 * Maps each batch number to its quantity, with goods that belong to no batch under '-'. Emptied
 * batches are absent from the result. Two lots with the same number would overwrite each other
 * here, so tests that use it give their batches distinct numbers.
 */
async function batchesOf(productId: string, variantId: string | null = null) {
  const { lots, unknown } = await listBatchesOf(db, productId, variantId)
  return Object.fromEntries([...lots.map((lot) => [lot.batchNo, lot.qty]), ['-', unknown]])
}

test('one number and one date are one batch, in any letters', async () => {
  const [june, july] = [new Date(2026, 5, 1).getTime(), new Date(2026, 6, 1).getTime()]
  const { id: productId } = await addProduct(db, { stock: 0 })
  await receiveStock(db, { id: productId }, { qty: 2, batchNo: 'B-17', expiryAt: june, unitCost: 500 })
  // Differs from the first receipt in letter case and outer spaces only, so it joins that batch: 2
  // + 0.5 = 2.5. It brings no cost, so 500 stays, and its supplier fills the gap.
  await receiveStock(db, { id: productId }, { qty: 0.5, batchNo: ' b-17 ', expiryAt: june, supplier: 'PBF' })
  await receiveStock(db, { id: productId }, { qty: 3, batchNo: 'B-17', expiryAt: july })
  // A missing number equals another missing number, so this receipt and the next form one batch of
  // 2.
  await receiveStock(db, { id: productId }, { qty: 1, expiryAt: june })
  await receiveStock(db, { id: productId }, { qty: 1, expiryAt: june })
  const { lots } = await listBatchesOf(db, productId, null)
  expect(lots.map((lot) => [lot.batchNo, lot.expiryAt, lot.qty, lot.qtyIn])).toEqual(
    expect.arrayContaining([
      ['B-17', june, 2.5, 2.5],
      ['B-17', july, 3, 3],
      [null, june, 2, 2],
    ]),
  )
  expect(lots).toHaveLength(3)
  expect(lots).toContainEqual(expect.objectContaining({ qty: 2.5, unitCost: 500, supplier: 'PBF' }))
  expect(await stockFaults(db)).toEqual([])
})

test('a phone that moves from Makassar to Jakarta finds the same days', async () => {
  // Makassar is one hour ahead of Jakarta, so the same calendar day begins at a different instant
  // in each. Both receipts for 31 December must still meet in one batch of 4.
  vi.stubEnv('TZ', 'Asia/Makassar')
  const product = await addProduct(db, { trackStock: true })
  const lastDay = { batchNo: 'A', qty: 2, expiryAt: parseDateInput('2026-12-31') }
  await receiveStock(db, product, lastDay)

  vi.stubEnv('TZ', 'Asia/Jakarta')
  // Only `Date` is faked, so real timers go on working for the database. The clock stands at nine
  // in the morning of the expiry day itself.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 31, 9) })
  await receiveStock(db, product, { ...lastDay, expiryAt: parseDateInput('2026-12-31') })
  expect(await batchesOf(product.id)).toEqual({ A: 4, '-': 0 })
  const dayAfter = addDays(Date.now(), 1)
  // The horizon is exclusive: a lot that expires today is missing at today's horizon and appears
  // at tomorrow's.
  expect(await listExpiringLots(db, addDays(Date.now(), 0))).toEqual([])
  expect(await listExpiringLots(db, dayAfter)).toMatchObject([{ expiryAt: addDays(Date.now(), 0) }])
  // Goods may still be sold on their last day, even in a shop that blocks expired ones.
  const { plan } = await sell({ productId: product.id, qty: 1, mode: 'BLOCK' })
  expect(plan.blocked).toBe(false)
})

test('refunds return goods to the batches that the sale emptied', async () => {
  const { id: productId } = await addProduct(db, { stock: 0 })
  const soon = Date.now() + 10 * DAY
  await receiveStock(db, { id: productId }, { qty: 3, batchNo: 'A', expiryAt: soon })
  await receiveStock(db, { id: productId }, { qty: 4, batchNo: 'B', expiryAt: soon + DAY })
  // What expires first goes first: 3 from A and 2 from B, which leaves 2 in B.
  const { orderItemId } = await sell({ productId, qty: 5 })
  expect(await batchesOf(productId)).toEqual({ B: 2, '-': 0 })

  // The return runs backwards through the sale: these 2 go to B, the batch taken last, and the
  // next 3 go to A.
  await giveBack(orderItemId, { productId, qty: 2 })
  expect(await batchesOf(productId)).toEqual({ B: 4, '-': 0 })
  await giveBack(orderItemId, { productId, qty: 3 })
  expect(await batchesOf(productId)).toEqual({ A: 3, B: 4, '-': 0 })
  expect(await stockFaults(db)).toEqual([])
})

test('a sale without batches is remembered as such; one from before batches returns to none', async () => {
  const { id: productId } = await addProduct(db, { stock: 5 })
  const { orderItemId, plan } = await sell({ productId, qty: 2 })
  // Goods from no batch are still booked as a take with a null batch. That lets a refund tell this
  // sale from one that the ledger has no rows for, which gives an empty list.
  expect(plan.takes).toEqual([{ batchId: null, qty: 2 }])
  expect(await giveBack(orderItemId, { productId, qty: 2 })).toEqual([{ batchId: null, qty: 2 }])
  expect(await giveBack('sold long ago', { productId, qty: 1 })).toEqual([])
})

test('a shop that forbids expired goods gets a blocked plan and an untouched ledger', async () => {
  const { id: productId } = await addProduct(db, { stock: 0 })
  await receiveStock(db, { id: productId }, { qty: 3, batchNo: 'old', expiryAt: Date.now() - 2 * DAY })
  // `sell` doesn't act on a blocked plan, so the stock and the movement are changed all the same.
  // What stays untouched is the ledger of the batches.
  const { plan } = await sell({ productId, qty: 1, mode: 'BLOCK' })
  expect(plan).toMatchObject({ blocked: true, expiredQty: 1 })
  expect(await db.getAll("SELECT * FROM batch_moves WHERE type = 'SALE'")).toEqual([])
})

test('a stock-out values each batch at its own cost and names who gets it back', async () => {
  const product = await addProduct(db, { stock: 2, costPrice: 1000 })
  const expiryAt = Date.now() - 2 * DAY
  await receiveStock(db, product, { qty: 10, batchNo: 'old', expiryAt, unitCost: 700, supplier: 'PBF' })
  // Fixes the product's cost after the receipt, because goods outside any batch are valued at it.
  await db.run('UPDATE products SET cost_price = 1000')
  const out = { productId: product.id, variantId: null, note: ' rusak ', userId: null }
  // The 2 units outside any batch go first at 1000, then 3 from the batch at its own 700, together
  // 4100. The movement below carries the average, 4100 / 5 = 820.
  expect(await stockOut(db, { ...out, qty: 5, reason: 'SUPPLIER_RETURN' })).toBe(2 * 1000 + 3 * 700)

  expect(await batchesOf(product.id)).toEqual({ old: 7, '-': 0 })
  const moves = await listMovements(db, product.id)
  expect(moves).toContainEqual(
    expect.objectContaining({ type: 'ADJUST', qtyDelta: -5, unitCost: 820, supplier: 'PBF', note: 'rusak' }),
  )
  // A quantity this small rounds to zero, so it is refused like no quantity at all.
  await expect(stockOut(db, { ...out, qty: 0.0001, reason: 'OTHER' })).rejects.toThrow(
    'Stock-out needs a quantity',
  )
  expect(await stockFaults(db)).toEqual([])
})

test('a recount moves batch, variant and product alike', async () => {
  const product = await addProduct(db, { stock: 0, variants: [{ stock: 1 }] })
  const [variant] = await variantsOf(db, product)
  const variantId = variant?.id ?? ''
  await receiveStock(db, product, { variantId, qty: 4, batchNo: 'A' })
  const batchId = (await listBatchesOf(db, product.id, variantId)).lots[0]?.id ?? ''
  const count = { batchId, note: null, userId: null }
  const moves = (await listMovements(db, product.id)).length
  // A count that agrees with the record must not leave a movement behind.
  expect(await countBatch(db, { ...count, qty: 4 })).toBe(0)
  expect(await listMovements(db, product.id)).toHaveLength(moves)

  // 4 on record and 1 found give -3. The variant had 1 loose unit and 4 in the batch, so 5 - 3 = 2
  // remain, 1 of them in A.
  expect(await countBatch(db, { ...count, qty: 1 })).toBe(-3)
  expect(await batchesOf(product.id, variantId)).toEqual({ A: 1, '-': 1 })
  expect((await readProduct(db, product.id)).stock).toBe(2)
  expect(await stockFaults(db)).toEqual([])
  await expect(countBatch(db, { ...count, batchId: 'gone', qty: 1 })).rejects.toThrow('Batch not found')
})

test('alerts look ahead by whole days; archived goods leave the list', async () => {
  const noon = new Date(2026, 2, 1, 12).getTime()
  // Thirty days after 1 March is 31 March, and the horizon is the midnight that ends it, so the
  // time of day at which one asks makes no difference.
  expect(alertHorizon(30, noon)).toBe(new Date(2026, 3, 1).getTime())

  const product = await addProduct(db, {
    name: 'Sirup',
    stock: 0,
    costPrice: 900,
    variants: [{ name: '60 ml' }],
  })
  const [variant] = await variantsOf(db, product)
  const expiryAt = addDays(Date.now(), 30)
  await receiveStock(db, product, { variantId: variant?.id, qty: 1, expiryAt })
  // One day beyond the horizon, so only the first of the two lots may show up.
  await receiveStock(db, product, { variantId: variant?.id, qty: 1, expiryAt: addDays(expiryAt, 1) })
  expect(await listExpiringLots(db, alertHorizon(30))).toMatchObject([
    { name: 'Sirup', variantName: '60 ml', expiryAt },
  ])

  const other = { variants: [variantDraft({ name: '120 ml' })] }
  await saveProductWithOptions(db, product.id, productInput({ stock: 0 }), other, null, null)
  // Older versions left the batches of a dropped size behind.
  await db.run('UPDATE stock_batches SET deleted_at = NULL, qty = 1 WHERE product_id = ?', [product.id])
  expect(await listExpiringLots(db, alertHorizon(30))).toEqual([])
  expect(await countExpiryAlerts(db, 30)).toBe(0)
})

test('before payment, lines of one product are checked together', async () => {
  const obat = { drugClass: 'KERAS' as const, bpomNo: null, ingredients: null, trackExpiry: true }
  const product = await addProduct(db, { name: 'Amoxicillin', stock: 0, obat })
  await receiveStock(db, product, { qty: 2, expiryAt: Date.now() + DAY })
  await receiveStock(db, product, { qty: 5, expiryAt: Date.now() - 2 * DAY })
  const line = { productId: product.id, variantId: null, qty: 2, trackStock: true, name: 'Amoxicillin' }
  // A line without a product has no batches to look up and must pass through the check without
  // effect.
  const free = { ...line, productId: null, name: 'Jasa' }
  expect(await checkCartForExpiry(db, [line])).toEqual({ expired: [], classes: ['KERAS'] })
  // The two product lines add up to 4. The goods still in date cover 2 and the other 2 would be
  // expired, although each line on its own would pass. A different `variantName` doesn't separate
  // them, since the ids are the same.
  expect(await checkCartForExpiry(db, [line, free, { ...line, variantName: 'x' }])).toEqual({
    expired: [{ name: 'Amoxicillin', qty: 2 }],
    classes: ['KERAS'],
  })
  // The quantity exceeds the goods in date, but a line whose stock isn't tracked is not checked
  // for expiry.
  expect(await checkCartForExpiry(db, [{ ...line, qty: 9, trackStock: false }])).toMatchObject({
    expired: [],
  })
})

test('a line from before its product had variants is checked against the one that took the stock', async () => {
  const product = await addProduct(db, { stock: 0 })
  await receiveStock(db, product, { qty: 5, expiryAt: Date.now() - 2 * DAY })
  const variants = [variantDraft(), variantDraft({}, 1)]
  await saveProductWithOptions(
    db,
    product.id,
    productInput({ stock: 0 }),
    { variants },
    null,
    'Opening stock',
  )
  // The line still names no variant while the goods now belong to one, so the check has to find
  // the variant that took them over.
  const line = { productId: product.id, variantId: null, qty: 2, trackStock: true, name: 'Kopi' }
  expect((await checkCartForExpiry(db, [line])).expired).toEqual([{ name: 'Kopi', qty: 2 }])
})

test('goods whose stock is no longer counted stay within reach when their product gets variants', async () => {
  const product = await addProduct(db, { stock: 0 })
  await receiveStock(db, product, { qty: 5, batchNo: 'A', expiryAt: Date.now() - 2 * DAY })
  const variants = [variantDraft()]
  await saveProductWithOptions(db, product.id, productInput(), { variants }, null, null)
  const [variant] = await variantsOf(db, product)
  // The lot now carries the variant's id and keeps its 5 units. Had it stayed without a variant,
  // `lotsOf` would not find it for that variant.
  expect(await listExpiringLots(db, Date.now())).toMatchObject([
    { variantId: variant?.id, batchNo: 'A', qty: 5 },
  ])
})

test('settings and notes', async () => {
  // A shop that has never stored the setting gets a warning and no block.
  expect(await loadExpiredSaleMode(db)).toBe('WARN')
  await setSetting(db, 'expiredSaleMode', 'BLOCK')
  expect(await loadExpiredSaleMode(db)).toBe('BLOCK')

  const { id: productId } = await addProduct(db)
  const receipt = {
    productId,
    variantId: null,
    batchNo: 'A',
    expiryAt: 5,
    qty: 1,
    unitCost: null,
    supplier: '',
  }
  // Called directly, without raising the stock first, so this test doesn't compare stock and
  // batches. The blank supplier is stored as null.
  const batchId = await receiveBatchWithin(db, { ...receipt, movementId: 'm', at: 1 })
  await setBatchNote(db, batchId, ' diskon 20% ')
  expect((await listBatchesOf(db, productId, null)).lots).toMatchObject([
    { note: 'diskon 20%', supplier: null },
  ])
})

test('whatever the shop does, stock equals its movements and batches their ledger', async () => {
  const product = await addProduct(db, { stock: 5, variants: [{ name: 'A', stock: 3 }, { name: 'B' }] })
  const plain = await addProduct(db, { name: 'Teh', stock: 2.5 })
  const [a, b] = await variantsOf(db, product)
  const holders = [
    { productId: plain.id, variantId: null },
    { productId: product.id, variantId: a?.id ?? '' },
    { productId: product.id, variantId: b?.id ?? '' },
  ]
  const sold: { orderItemId: string; line: Line }[] = []
  // A fixed sequence that looks random, so that a failure comes back.
  let seed = 7
  // Each call advances the seed, so the order of the calls is part of the sequence. The first
  // gives 7 * 48271 = 337897, and its remainder by 3 is 1, which picks the first variant. The
  // modulus is prime, so the seed never becomes 0 and gets stuck.
  const pick = (count: number) => {
    seed = (seed * 48_271) % 2_147_483_647
    return seed % count
  }
  for (let step = 0; step < 250; step++) {
    const holder = holders[pick(3)] ?? { productId: plain.id, variantId: null }
    // From 0.1 to 6.0 in steps of a tenth, so that sums of fractions are put to the test as well.
    const qty = (pick(60) + 1) / 10
    const by = { note: null, userId: null }
    // From three days ago to four days ahead, which mixes expired goods with good ones.
    const expiryAt = Date.now() + (pick(8) - 3) * DAY
    // These are functions, so that only the chosen one runs and the numbers picked inside it are
    // drawn only then.
    const actions = [
      () => receiveStock(db, { id: holder.productId }, { ...holder, qty, batchNo: `B${pick(4)}`, expiryAt }),
      () => receiveStock(db, { id: holder.productId }, { ...holder, qty }),
      async () =>
        sold.push({ orderItemId: (await sell({ ...holder, qty })).orderItemId, line: { ...holder, qty } }),
      async () => {
        // The sale leaves the list, so it is refunded at most once. With no sales, `pick(1)` gives
        // 0, the splice finds nothing and the step does nothing.
        const [sale] = sold.splice(pick(sold.length || 1), 1)
        if (sale) await giveBack(sale.orderItemId, sale.line)
      },
      () => adjustStock(db, { ...by, ...holder, mode: 'COUNT', qty }),
      () => stockOut(db, { ...by, ...holder, qty, reason: 'DAMAGED' }),
      async () => {
        const [lot] = (await listBatchesOf(db, holder.productId, holder.variantId)).lots
        if (lot) await countBatch(db, { ...by, batchId: lot.id, qty })
      },
    ]
    const action = pick(actions.length)
    await actions[action]?.()
    // Checked after every step, so that a failure names the step and the action that caused it.
    expect(await stockFaults(db), `after step ${step}, action ${action}`).toEqual([])
  }
})
