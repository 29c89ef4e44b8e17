/*
 * Grows a small shop once and then asks its tables whether the books add up and whether the rarer
 * kinds of rows came out at all.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../src/core/testing/test-shop'
import { getOpenShift } from '../src/sales/shifts/shift-store'
import { checkBooks } from '../src/sales/testing/check-books'
import { growShop } from './grow-shop'

test('a grown shop has balanced books, debts, points, refunds, categories, photos and an open drawer', async () => {
  const db = await openTestShop()
  // At 100 sales a day, 1050 make eleven days. A debt is paid seven days later at the earliest, so
  // those of the last seven days are sure to be open still.
  await growShop(db, { products: 50, customers: 10, sales: 1050, photos: 3 })
  expect(await checkBooks(db)).toEqual([])
  expect(await db.getFirst('SELECT COUNT(*) AS sales FROM orders')).toEqual({ sales: 1050 })
  expect(await db.getFirst('SELECT 1 AS some FROM orders WHERE balance_due > 0 LIMIT 1')).toEqual({ some: 1 })
  expect(await db.getFirst('SELECT 1 AS some FROM point_ledger LIMIT 1')).toEqual({ some: 1 })
  for (const rows of ['refunds', 'product_images', 'products WHERE category_id IS NOT NULL']) {
    expect(await db.getFirst(`SELECT 1 AS some FROM ${rows} LIMIT 1`), rows).toEqual({ some: 1 })
  }
  expect(await getOpenShift(db)).not.toBeNull()
})
