/*
 * Exercises the tariff store against a test shop's database: replacing fee tiers by type, checking
 * and editing price items, and the order in which tiers are listed.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import type { KonterType } from '../konter-types'
import type { KonterFeeTier } from '../ledger/konter-fees'
import { listFeeTiers, listPriceItems, saveFeeTiers, savePriceItem } from './tariff-store'

test('tiers are replaced for the types given, and one faulty list keeps all the old ones', async () => {
  const db = await openTestShop()
  const open = { maxAmount: null, fee: 3000 }
  const save = (...tiers: [KonterType, KonterFeeTier[]][]) => saveFeeTiers(db, new Map(tiers))
  await save(['TAGIHAN', [open]], ['TRANSFER', [open]])
  // The empty TRANSFER list is valid by itself, but two open tiers for TAGIHAN make the whole call
  // fail. TAGIHAN therefore still has its single tier of 3000 at the end.
  await expect(save(['TRANSFER', []], ['TAGIHAN', [open, open]])).rejects.toThrow('invalid')
  await save(['TRANSFER', [{ ...open, fee: 5000 }]])
  expect(await listFeeTiers(db)).toMatchObject([
    { type: 'TAGIHAN', fee: 3000 },
    { type: 'TRANSFER', fee: 5000 },
  ])
})

test('a price item needs a name and a price, and keeps its place when changed', async () => {
  const db = await openTestShop()
  // A price below cost is accepted, and so is a nominal of 0; the name is stored trimmed.
  const item = { type: 'PULSA', name: ' Elang ', nominal: 0, cost: 13_000, price: 12_000 } as const
  for (const fault of [{ name: ' ' }, { price: 0 }, { cost: -1 }, { nominal: 0.5 }]) {
    await expect(savePriceItem(db, null, { ...item, ...fault })).rejects.toThrow('invalid')
  }
  await savePriceItem(db, null, item)
  // `sort` is not among the fields a caller can save, so the test sets it directly and then
  // expects the edit to leave it at 4.
  await db.run('UPDATE konter_price_items SET sort = 4')
  const id = (await listPriceItems(db))[0]?.id ?? null
  await savePriceItem(db, id, { ...item, price: 14_000 })
  expect(await listPriceItems(db)).toEqual([{ ...item, id, name: 'Elang', price: 14_000, sort: 4 }])
})

test('the open tier of a type comes last', async () => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO konter_fee_tiers (id, type, max_amount, fee, created_at, updated_at)
    VALUES ('a', 'TRANSFER', NULL, 3, 1, 1), ('b', 'TRANSFER', 900, 2, 1, 1), ('c', 'TRANSFER', 100, 1, 1, 1)
  `)
  expect((await listFeeTiers(db)).map((tier) => tier.maxAmount)).toEqual([100, 900, null])
})
