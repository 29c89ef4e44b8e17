/*
 * Seeds the pharmacy set into a fresh test shop at a fixed moment and compares what remains in the
 * tables: stock per product, quantity per batch, order totals and the single stock adjustment.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { seedObatDemoData } from './seed-obat'

test('sales pass over expired batches, take old stock first, and one strip is written off', async () => {
  const db = await openTestShop()
  const counts = await seedObatDemoData(db, null, { now: new Date('2026-03-10T14:30').getTime() })
  const rows = async (sql: string) =>
    (await db.getAll<object>(sql)).map((row) => Object.values(row).join(' '))

  expect(counts).toEqual({ products: 9, batches: 16, sales: 4 })
  // The first number is the product's stock and the rest are its batches in the order they were
  // inserted. They need not add up: 13 with MS02:10 leaves 3 units that belong to no batch.
  expect(
    await rows(`SELECT p.stock, group_concat(b.batch_no || ':' || printf('%g', b.qty), ' ' ORDER BY b.rowid)
      FROM products p JOIN stock_batches b ON b.product_id = p.id GROUP BY p.id ORDER BY p.rowid`),
  ).toEqual([
    '38 PCT2401:2 PCT2409:6 PCT2503:30',
    '14 OBH231:4 OBH240:10',
    '32 ANT11:12 ANT12:20',
    '9 VC09:2 VC10:7',
    '11 MKP07:11',
    '24 PL01:24',
    '13 MS02:10',
    '9 SS03:3 SS05:6',
    '7 SR01:2 SR02:5',
  ])
  expect(await rows('SELECT number, grand_total FROM orders ORDER BY paid_at')).toEqual([
    'S-20260307-00001 55000',
    'S-20260308-00001 150000',
    'S-20260309-00001 72000',
    'S-20260310-00001 47000',
  ])
  expect(
    await rows("SELECT qty_delta, reason, unit_cost FROM stock_movements WHERE type = 'ADJUST'"),
  ).toEqual(['-1 EXPIRED 3000'])
})
