/*
 * Runs the rates and kadars against a test database, together with what depends on them: prices,
 * settings, sales and the question for today's rates. Most cases turn on which day is today, so
 * the clock is set by hand and moved within a test. The gold shop of the fixtures starts with a
 * kadar 'k' that has a rate of 1,000,000 for 10 March.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getProduct } from '../../../catalog/products/product-store'
import type { Product } from '../../../catalog/products/product-types'
import type { Statements } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { addGoldPiece, goldCartLine, openGoldShop } from '../../../sales/testing/gold-fixtures'
import { sell } from '../../../sales/testing/sale-fixtures'
import { askForRates, loadMorningQuestion, useRaisedQuestion } from '../cashier/rate-question'
import { repriceGoldItems } from '../items/piece-store'
import { DEFAULT_GOLD_SETTINGS, DEFAULT_KADARS } from '../sale/gold-settings'
import { loadGoldSettings } from '../sale/gold-settings-store'
import { applyGoldSettings } from '../settings/apply-gold-settings'
import { copyMissingRates, copyPreviousRates, rateHistory, ratesForDay, saveRates } from './day-rate-store'
import { deleteKadar, listKadars, saveKadar } from './kadar-store'

beforeEach(() => {
  runAs('emas')
  // Months count from 0, so this is 10 March, one minute before midnight. Two minutes more make it
  // a day without rates.
  vi.setSystemTime(new Date(2026, 2, 10, 23, 59))
})
afterEach(() => void vi.useRealTimers())

const rate = (sellRate: number, kadarId = 'k', buybackRate: number | null = null) => ({
  kadarId,
  sellRate,
  buybackRate,
})
const priceOf = async (db: Statements, { id }: { id: string }) => (await getProduct(db, id))?.price

test('two pages at once seed the kadars once; deleted ones do not come back, until they are made anew', async () => {
  const db = await openTestShop()
  // Both calls may find the table empty; the insert asks again, so the second one adds nothing.
  const [, kadars] = await Promise.all([listKadars(db), listKadars(db)])
  expect(kadars).toMatchObject(DEFAULT_KADARS.map((kadar, index) => ({ ...kadar, sort: index + 1 })))
  for (const kadar of kadars) await deleteKadar(db, kadar)
  expect(await listKadars(db)).toEqual([])
  // The deleted kadars keep their rows, which is why the table is not seeded again and the new one
  // is sorted behind them, at 8.
  await saveKadar(db, { name: ' 20K ', purity: 833, buybackPercent: 90.5 })
  expect(await listKadars(db)).toMatchObject([{ name: '20K', buybackPercent: 90.5, sort: 8 }])
  // A piece that was sold as the old 24K may still come back.
  await saveKadar(db, { name: '24K', purity: 1000, buybackPercent: null })
  // The old row is back with its id and its place, ahead of 20K.
  expect(await listKadars(db)).toMatchObject([{ id: kadars[0]?.id, purity: 1000 }, { name: '20K' }])
})

test('a kadar stays while a piece of it is on sale, and is there again with a piece that comes back', async () => {
  const db = await openGoldShop()
  const ring = await addGoldPiece(db)
  await expect(deleteKadar(db, { id: 'k', name: '22K' })).rejects.toMatchObject({ reason: 'in-use' })
  const { id: orderId } = await sell(db, { lines: [await goldCartLine(db, ring)] })
  // The sale has taken the ring out of stock, so the kadar is no longer in use and may go.
  await deleteKadar(db, { id: 'k', name: '22K' })
  expect(await listKadars(db)).toEqual([])
  await cancelOrder(db, { orderId, userId: null })
  // The cancelled order put the ring back in stock, and listing the kadars restores the one it
  // needs.
  expect(await listKadars(db)).toMatchObject([{ id: 'k', name: '22K' }])
})

test("prices follow today's rates and the rounding, and nothing else", async () => {
  const db = await openGoldShop()
  const ring = await addGoldPiece(db)
  // Yesterday's rate is stored but prices nothing, and the 0 for today is skipped, so the ring
  // stays at the price of the fixture's rate.
  await saveRates(db, '2026-03-09', [rate(5)], null)
  await saveRates(db, '2026-03-10', [rate(0)], null)
  expect(await priceOf(db, ring)).toBe(2_100_000)

  await saveRates(db, '2026-03-10', [rate(1_000_100)], null)
  // The ring's prices fit 2 grams and 100,000 on top: 2 x 1,000,100 + 100,000 = 2,100,200, which
  // is rounded up to 2,101,000.
  expect(await priceOf(db, ring)).toBe(2_101_000)
  // Pricing again with the same rates finds nothing to change.
  expect(await repriceGoldItems(db)).toBe(0)

  const settings = { ...DEFAULT_GOLD_SETTINGS, roundStep: 0, buybackPercent: 92.5, terms: '' }
  await applyGoldSettings(db, settings)
  expect(await loadGoldSettings(db)).toEqual(settings)
  // A roundStep of 0 switches rounding off, and applying the settings has priced the ring anew.
  expect(await priceOf(db, ring)).toBe(2_100_200)

  vi.setSystemTime(new Date(2026, 2, 11, 0, 1))
  await applyGoldSettings(db, DEFAULT_GOLD_SETTINGS)
  // It is 11 March now and no rate has been entered, so the ring keeps its last price although the
  // rounding is back.
  expect(await priceOf(db, ring)).toBe(2_100_200)
})

test('a rate that cannot be stored takes the others with it', async () => {
  const db = await openGoldShop()
  // The kadar 'gone' does not exist. Its failure rolls back the 7 that was written for 'k' in the
  // same transaction.
  await expect(saveRates(db, '2026-03-10', [rate(7), rate(7, 'gone')], null)).rejects.toThrow()
  expect(await ratesForDay(db, '2026-03-10')).toEqual([rate(1_000_000)])
})

test('after a holiday the tab offers the last day with rates, typed buyback rates included', async () => {
  const db = await openGoldShop()
  // The only rates so far are those of 10 March itself, and a day does not count as earlier than
  // itself.
  expect(await copyPreviousRates(db, '2026-03-10', null)).toBe(false)
  await saveRates(db, '2026-03-10', [rate(1_200_000, 'k', 1_111_000)], null)
  await saveKadar(db, { name: '9K', purity: 375, buybackPercent: null })

  vi.setSystemTime(new Date(2026, 2, 14, 0, 1))
  // Nothing is on sale yet, so there is no need to ask for rates.
  expect(await loadMorningQuestion(db)).toBeNull()
  const ring = await addGoldPiece(db)
  expect(await loadMorningQuestion(db)).toEqual({ day: '2026-03-14', previous: '2026-03-10' })
  // That day has a price for the ring, and none for a piece of 9K.
  const previousFor = async (piece: Product) => {
    // askForRates leaves its question in a store, from where it is read back.
    await askForRates(db, piece.id)
    return useRaisedQuestion.getState().question?.previous
  }
  const small = await addGoldPiece(db, 'EM00002')
  // Moves the second piece to 9K, which was added without any rate, so 10 March has nothing to
  // offer for it.
  await db.run(
    "UPDATE gold_items SET kadar_id = (SELECT id FROM gold_kadars WHERE name = '9K') WHERE product_id = ?",
    [small.id],
  )
  expect([await previousFor(ring), await previousFor(small)]).toEqual(['2026-03-10', null])

  await saveRates(db, '2026-03-14', [rate(1_300_000)], null)
  await copyMissingRates(db, '2026-03-14', null)
  // The rate entered today stays: copyMissingRates passes over a kadar that already has one.
  expect(await ratesForDay(db, '2026-03-14')).toEqual([rate(1_300_000)])
  expect(await copyPreviousRates(db, '2026-03-14', null)).toBe(true)
  // copyPreviousRates does overwrite it, and brings the typed buyback rate along.
  expect(await ratesForDay(db, '2026-03-14')).toEqual([rate(1_200_000, 'k', 1_111_000)])
  // 2 x 1,200,000 + 100,000.
  expect(await priceOf(db, ring)).toBe(2_500_000)
  expect(await loadMorningQuestion(db)).toBeNull()
  // A limit of 1 keeps the newest day and leaves out 10 March.
  expect(await rateHistory(db, 1)).toEqual([{ day: '2026-03-14', rates: { k: 1_200_000 } }])
})
