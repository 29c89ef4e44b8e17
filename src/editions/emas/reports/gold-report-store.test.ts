/*
 * Checks the report queries against a real sale and a real restock: a discount on the whole sale
 * has to lower both revenue and net making, and stock has to be weighed by quantity.
 */
import { expect, test } from 'vitest'
import { receiveStock } from '../../../catalog/testing/catalog-fixtures'
import { runAs } from '../../../core/testing/test-edition'
import { addGoldPiece, openGoldShop } from '../../../sales/testing/gold-fixtures'
import { sellGold } from '../testing/sell-gold'
import { summarizeMaking } from './gold-figures'
import { loadGoldMaking, loadGoldSold, loadGoldStock } from './gold-report-store'

const EVER = { from: 0, to: Number.MAX_SAFE_INTEGER }

test('what was taken off the whole sale is neither income nor a making fee', async () => {
  runAs('emas')
  const db = await openGoldShop()
  // Gold for 2,000,000 and a making fee of 100,000.
  await sellGold(db, [await addGoldPiece(db)], { discount: { type: 'AMOUNT', value: 60_000 } })
  // 2,000,000 of gold plus the fee of 100,000 less 60,000 is 2,040,000; the same 60,000 leaves
  // 40,000 of the fee.
  expect(await loadGoldSold(db, EVER)).toMatchObject([{ revenue: 2_040_000 }])
  expect(summarizeMaking(await loadGoldMaking(db, EVER))).toMatchObject({ discount: 60_000, net: 40_000 })
})

test('an entry that was restocked counts each of its bars', async () => {
  runAs('emas')
  const db = await openGoldShop()
  const bar = await addGoldPiece(db)
  // Read before the restock, while the entry holds one bar; four more make five.
  const [one] = (await loadGoldStock(db)).stock
  await receiveStock(db, bar, { qty: 4 })
  expect((await loadGoldStock(db)).stock).toMatchObject([{ pieces: 5, weightMg: 5 * (one?.weightMg ?? 0) }])
})
