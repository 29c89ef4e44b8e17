/*
 * Seeds a fresh test shop with the retail catalogue and reads the tables back with SQL. The first
 * test compares them with a dataset built again from the same inputs; the other two cover
 * purchases and failing extras, with the volume at 0 to keep the month small.
 */
import { expect, test, vi } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { RETAIL_CATALOG } from '../retail/retail-catalog'
import { buildDemoDataset, DEMO_SEED } from './demo-dataset'
import { seedDemoData } from './seed-month'

/**
 * Fixed, as the dataset depends on it. Without a zone in the text it is local time.
 */
const now = new Date('2026-03-10T14:30').getTime()

test('the retail month arrives with its stock, codes, photos, coupons and points', async () => {
  const db = await openTestShop()
  const counts = await seedDemoData(db, null, { now, catalog: RETAIL_CATALOG })
  const { finalStock, events } = buildDemoDataset(now, DEMO_SEED, RETAIL_CATALOG)
  // Flattens the rows, so two columns come out in turn: sku, barcode, sku, barcode.
  const column = async (sql: string) => (await db.getAll<object>(sql)).flatMap((row) => Object.values(row))

  expect(counts).toEqual({
    products: 20,
    customers: 8,
    expenses: 12,
    orders: events.filter(({ type }) => type === 'sale').length,
  })
  // Compares by position: products are expected in catalogue order, as is `finalStock`.
  expect(await column('SELECT stock FROM products ORDER BY rowid')).toEqual(Object.values(finalStock))
  expect(await column('SELECT sku, barcode FROM products ORDER BY rowid LIMIT 2')).toEqual([
    'SMB-001',
    '8991000000003',
    'SMB-002',
    '8991007919001',
  ])
  expect(
    await column("SELECT COUNT(*) FROM product_images WHERE data LIKE 'data:image/jpeg;base64,/9j/%'"),
  ).toEqual([20])
  expect(await column('SELECT code FROM coupons ORDER BY rowid')).toEqual(['HEMAT10', 'DISKON5K', 'BARU20'])
  expect(await column('SELECT name FROM membership_tiers ORDER BY grade')).toEqual([
    'Silver',
    'Gold',
    'Platinum',
  ])
  expect(await column('SELECT points FROM point_ledger ORDER BY rowid')).toEqual([120, 45, 300, 80])
})

test('purchases are written with what was paid of them', async () => {
  const db = await openTestShop()
  const purchase = {
    productKey: 'beras',
    supplier: 'Pak Tani',
    daysAgo: 2,
    grossKg: 1200,
    deductionPct: 4,
    pricePerKg: 6300,
  }
  // 1200 kg less 4 percent is 1152 kg, at 6300 each 7,257,600. An unpaid purchase has no payment
  // row, hence the null. The one with a deduction of 60 percent is left out, so two rows remain.
  const purchases = [
    { ...purchase, paid: 'ALL' as const },
    { ...purchase, paid: 0 },
    { ...purchase, deductionPct: 60, paid: 1 },
  ]
  await seedDemoData(db, null, { now, catalog: { ...RETAIL_CATALOG, volume: 0, purchases } })

  expect(
    await db.getAll(
      'SELECT net_qty AS net, total, amount FROM purchases p LEFT JOIN purchase_payments ON purchase_id = p.id ORDER BY p.rowid',
    ),
  ).toEqual([
    { net: 1152, total: 7_257_600, amount: 7_257_600 },
    { net: 1152, total: 7_257_600, amount: null },
  ])
})

test('an extra that fails neither fails the run nor stops the next one', async () => {
  const next = vi.fn(async () => undefined)
  // The failing one goes first, to show that the second still runs.
  const extras = [() => Promise.reject(new Error('Taken')), next]
  await seedDemoData(await openTestShop(), null, { now, catalog: { ...RETAIL_CATALOG, volume: 0, extras } })
  expect(next).toHaveBeenCalled()
})
