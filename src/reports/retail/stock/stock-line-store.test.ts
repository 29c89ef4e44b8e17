/*
 * Runs the stock loaders against the database of a test shop, so that the SQL and the code that
 * merges its rows are checked together. Goods and sales go in through the shared fixtures, and
 * plain SQL then sets what the tests need beyond that, such as a payment date in the past. Where
 * the order of the rows is not fixed by the loader, the result is sorted before it is compared.
 * Some results go on into the functions that make figures of them, which ties both halves
 * together.
 */
import { expect, test } from 'vitest'
import { addProduct, receiveStock, variantDraft, variantsOf } from '../../../catalog/testing/catalog-fixtures'
import { DAY, startOfDay } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { lineOf, sell } from '../../../sales/testing/sale-fixtures'
import { filterMovements, summarizeMovements } from './movement-figures'
import { loadMovements, loadMovementsInBrief } from './movement-store'
import { expiring } from './stock-figures'
import {
  loadLastSales,
  loadLots,
  loadMarginItems,
  loadReorderItems,
  loadSalesPaces,
  loadStockItems,
} from './stock-line-store'

test('a variant is a line of its own, and a piece of gold is never bought again', async () => {
  const db = await openTestShop()
  const variants = [
    variantDraft({ name: 'Merah', price: 7000, stock: 2 }),
    variantDraft({ name: 'Putih', price: 8000, costPrice: 3500, stock: 1 }),
  ]
  await addProduct(db, {
    name: 'Kaos',
    price: 5000,
    reorderPoint: 4,
    trackStock: true,
    variants,
  })
  // Runs before Jasa and Cincin are added, so it sets the cost of Kaos alone. Merah has no cost of
  // its own and falls back to these 3000, while Putih keeps its 3500.
  await db.run('UPDATE products SET cost_price = 3000')
  await addProduct(db, { name: 'Jasa' })
  const ring = await addProduct(db, { name: 'Cincin', stock: 1 })
  // Lets the gold row in, although the test adds nothing for its kadar_id to refer to.
  await db.exec('PRAGMA foreign_keys = OFF')
  await db.run(
    "INSERT INTO gold_items (product_id, kadar_id, weight_mg, created_at, updated_at) VALUES (?, 'any', 1000, 0, 0)",
    [ring.id],
  )

  const shirts = [
    { name: 'Kaos · Merah', price: 7000, cost: 3000, reorderPoint: 4, stock: 2 },
    { name: 'Kaos · Putih', price: 8000, cost: 3500, reorderPoint: 4, stock: 1 },
  ]
  // Arrays must also match in length, so a ring among these lines would fail the test. Both
  // variants take the reorder point of 4 from their product.
  expect((await loadReorderItems(db)).sort(byName)).toMatchObject(shirts)
  expect((await loadStockItems(db)).sort(byName)).toMatchObject([{ name: 'Cincin' }, ...shirts])
  expect((await loadMarginItems(db)).sort(byName)).toMatchObject([
    { name: 'Cincin' },
    { name: 'Jasa' },
    ...shirts,
  ])
})

test('what has expired is what its batches hold, also after fresh goods were sold', async () => {
  runAs('obat')
  const db = await openTestShop()
  const obat = { trackExpiry: true, drugClass: null, bpomNo: null, ingredients: null }
  const product = await addProduct(db, { name: 'Amoksisilin', costPrice: 900, stock: 0, obat })
  const today = startOfDay(Date.now())
  await receiveStock(db, product, { batchNo: 'LAMA', qty: 10, expiryAt: today - DAY, unitCost: 700 })
  await receiveStock(db, product, { batchNo: 'BARU', qty: 20, expiryAt: today + 300 * DAY })
  // From the fresh batch: the shop does not sell what has expired.
  await sell(db, { lines: [lineOf(product, 12)] })
  // Of 30 received 18 are left. Were they assigned to the newest lots, the fresh 20 would cover
  // them all and nothing would show as expired. The batch still holds its 10, at its own cost of
  // 700 rather than the 900 of the product.
  const rows = expiring(await loadStockItems(db), await loadLots(db), today, 30)
  expect(rows).toMatchObject([{ name: 'Amoksisilin', qty: 10, days: -1, cost: 7000 }])
})

test('the last sale is found however long ago it was, but not a canceled one', async () => {
  const db = await openTestShop()
  const now = Date.now()
  const quick = await addProduct(db, { name: 'Kopi', stock: 9 })
  const slow = await addProduct(db, { name: 'Payung', stock: 9 })
  for (const [product, days, status] of [
    [quick, 400, 'PAID'],
    [quick, 2, 'PAID'],
    [slow, 300, 'PAID'],
    [slow, 500, 'PAID'],
    [slow, 200, 'CANCELED'],
  ] as const) {
    const { id } = await sell(db, { lines: [lineOf(product)] })
    // A sale is made now and then moved back, since the loaders go by paid_at and status.
    await db.run('UPDATE orders SET paid_at = ?, status = ? WHERE id = ?', [now - days * DAY, status, id])
  }
  // Kopi turns up within the last 90 days. Payung does not, so its older history is read, where
  // 300 days ago is later than 500 and the canceled sale is passed over.
  expect(await loadLastSales(db, await loadStockItems(db), now)).toMatchObject([
    { key: quick.id, lastAt: now - 2 * DAY },
    { key: slow.id, lastAt: now - 300 * DAY },
  ])
})

test('a pace is that of the days since the first sale, 7 at least and 30 at most', async () => {
  const db = await openTestShop()
  const now = Date.now()
  const sold = async (name: string, ...daysAgo: number[]) => {
    const product = await addProduct(db, { name, trackStock: true, variants: [variantDraft({ name: 'M' })] })
    const [variant] = await variantsOf(db, product)
    for (const days of daysAgo) {
      const { id } = await sell(db, { lines: [lineOf(product, 2, { variant })] })
      await db.run('UPDATE orders SET paid_at = ? WHERE id = ?', [now - days * DAY, id])
    }
  }
  await sold('new', 4, 0)
  await sold('younger', 11, 10)
  await sold('old', 400, 3)
  const names = new Map((await loadReorderItems(db)).map(({ key, name }) => [key, name]))
  const paces = await loadSalesPaces(db, now)
  // The first sale of new was 4 days ago, which makes 5 days and is raised to 7; younger gets 11 +
  // 1 = 12. The sale of old 400 days ago adds nothing to its quantity, but it proves the line is
  // not new, so its 2 pieces count over the full 30 days.
  expect(paces.map(({ key, qty, days }) => [names.get(key), qty, days]).sort()).toEqual([
    ['new · M', 4, 7],
    ['old · M', 2, 30],
    ['younger · M', 4, 12],
  ])
})

test('movements in brief lack nothing but the older sales', async () => {
  const db = await openTestShop()
  const { id } = await addProduct(db)
  // Rows 1 to 4 are stock-ins and the rest sales. Halving n as an integer gives neighbours the
  // same time: 2400 and 2401 share 1200, right where the newest 100 end, so both loaders must
  // break ties alike.
  await db.run(
    `WITH RECURSIVE counter(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counter WHERE n < 2500)
     INSERT INTO stock_movements (id, product_id, type, qty_delta, unit_cost, supplier, created_at)
     SELECT 'm' || n, ?, IIF(n <= 4, 'IN', 'SALE'), IIF(n <= 4, 1.5, -1), IIF(n <= 3, 333, NULL),
       CASE n WHEN 1 THEN 'Toko A' WHEN 2 THEN ' Toko A ' WHEN 3 THEN ' ' END, n / 2 FROM counter`,
    [id],
  )
  const all = await loadMovements(db, 0, DAY)
  const brief = await loadMovementsInBrief(db, 0, DAY, 100)
  expect([all.length, brief.length]).toEqual([2500, 104])
  expect(brief.slice(0, 100)).toEqual(all.slice(0, 100))
  expect(filterMovements(brief, 'in')).toEqual(filterMovements(all, 'in'))
  // Each stock-in is rounded before it is added: 1.5 × 333 = 499.5 becomes 500, and three of them
  // 1500. The supplier name is trimmed, and a blank one counts as none, together with the missing
  // one of row 4.
  expect(summarizeMovements(brief, 0)).toEqual({
    stockIns: 4,
    inValue: 1500,
    inWithoutCost: 1,
    inDays: [{ day: 0, value: 1500, times: 4 }],
    suppliers: [
      { supplier: 'Toko A', value: 1000, times: 2 },
      { supplier: null, value: 500, times: 2 },
    ],
    adjustments: 0,
  })
})
