/*
 * Seeds the emas demo into a test shop at a fixed date and checks the stored payments, buybacks
 * and reports against exact figures. Both tests start from openDemoShop, and the expected amounts
 * follow from the rates, weights and fees in the demo data.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { listLowStock } from '../../catalog/stock/stock-list-store'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { listBuybacks } from '../../editions/emas/buybacks/buyback-record-store'
import { repriceGoldItems } from '../../editions/emas/items/piece-store'
import { listKadars } from '../../editions/emas/rates/kadar-store'
import {
  summarizeBuybacks,
  summarizeMaking,
  summarizeSold,
  summarizeStock,
} from '../../editions/emas/reports/gold-figures'
import {
  loadGoldBuybacks,
  loadGoldMaking,
  loadGoldSold,
  loadGoldStock,
} from '../../editions/emas/reports/gold-report-store'
import { seedEmasDemoData } from './seed-emas'

afterEach(() => void vi.useRealTimers())

async function openDemoShop() {
  runAs('emas')
  // Order and buyback numbers contain the date, so the clock is fixed. At 14:30 the seeder's
  // offsets of up to four hours stay within the same day.
  vi.setSystemTime(new Date(2026, 2, 10, 14, 30))
  const db = await openTestShop()
  // Makes the default kadars exist beforehand, so the seeder has rows to replace.
  await listKadars(db)
  expect(await seedEmasDemoData(db, null)).toEqual({ products: 25, sales: 5, buybacks: 3 })
  return db
}

test("its amounts are those that the shop's own rules give", async () => {
  const db = await openDemoShop()
  expect(await listKadars(db)).toHaveLength(7)
  // Zero means that the pieces were stored at the prices that today's rates give.
  expect(await repriceGoldItems(db)).toBe(0)
  expect(await listLowStock(db, 5)).toEqual([])
  // The last two rows pay for one bar: 10 g × 1,900,000 + 250,000 = 19,250,000, of which the old
  // gold covers 9,360,540.
  expect(await db.getAll('SELECT method, amount FROM payments ORDER BY rowid')).toEqual([
    { method: 'CASH', amount: 3_726_000 },
    { method: 'TRANSFER', amount: 8_096_000 },
    { method: 'CASH', amount: 1_960_000 },
    { method: 'QRIS_STATIC', amount: 2_744_000 },
    { method: 'OTHER', amount: 9_360_540 },
    { method: 'CASH', amount: 9_889_460 },
  ])
  // The 25 pieces took the codes before EM00026, so the ring taken back for resale gets the next
  // one.
  expect(await listBuybacks(db)).toMatchObject([
    { number: 'BB-20260310-002', tradeAmount: 9_360_540, cashPaid: 0, tradeOrderNumber: 'S-20260310-00001' },
    { number: 'BB-20260310-001', total: 4_464_742, resaleCode: null },
    { number: 'BB-20260309-001', total: 3_352_710, resaleCode: 'EM00026' },
  ])
})

test('the four reports add it up', async () => {
  const db = await openDemoShop()
  const range = { from: 0, to: Date.now() }
  const sold = summarizeSold(await loadGoldSold(db, range))
  expect(sold).toMatchObject({ pieces: 6, weightMg: 20_260, revenue: 35_776_000, perGram: 1_765_844 })
  expect(sold.items.map(({ kadar }) => kadar)).toEqual(['24K', '22K', '18K'])
  // The net also holds the rounding of the prices: 917,700 - 30,000 + 2200 = 889,900.
  expect(summarizeMaking(await loadGoldMaking(db, range))).toMatchObject({
    making: 917_700,
    discount: 30_000,
    net: 889_900,
  })
  expect(summarizeBuybacks(await loadGoldBuybacks(db, range))).toMatchObject({
    items: [{ kadar: '22K', pieces: 2, ownMg: 2150, outsideMg: 6300, meltMg: 6300 }, { kadar: '17K' }],
    amount: 17_177_992,
    cash: 7_817_452,
    deduction: 727_646,
  })

  const { stock, melt, rates } = await loadGoldStock(db)
  const now = summarizeStock(stock, melt, rates)
  // 25 pieces, less 6 sold, plus 1 taken back for resale; the melt gold is 3870 + 6300 mg.
  expect(now).toMatchObject({ pieces: 20, meltMg: 10_170, missingRate: false })
  // The value counts melt gold too: 21.49 + 2.15 + 6.3 g at 1,700,000.
  expect(now.items[2]).toMatchObject({ kadar: '22K', newMg: 21_490, secondMg: 2150, value: 50_898_000 })
  expect(summarizeStock(stock, melt, new Map())).toMatchObject({ value: 0, missingRate: true })
})
