import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { listFeeTiers, listPriceItems, saveFeeTiers, savePriceItem } from './tariff-store'

test('tiers are replaced for one type, and a faulty list keeps the old ones', async () => {
  const db = await openTestShop()
  const open = { maxAmount: null, fee: 3000 }
  await saveFeeTiers(db, 'TAGIHAN', [open])
  await saveFeeTiers(db, 'TRANSFER', [open])
  await expect(saveFeeTiers(db, 'TAGIHAN', [open, open])).rejects.toThrow('invalid')
  await saveFeeTiers(db, 'TRANSFER', [])
  expect(await listFeeTiers(db)).toMatchObject([{ type: 'TAGIHAN', ...open }])
})

test('a price item needs a name and a price, and keeps its place when changed', async () => {
  const db = await openTestShop()
  const item = { type: 'PULSA', name: ' Elang ', nominal: 0, cost: 13_000, price: 12_000 } as const
  for (const fault of [{ name: ' ' }, { price: 0 }, { cost: -1 }, { nominal: 0.5 }]) {
    await expect(savePriceItem(db, null, { ...item, ...fault })).rejects.toThrow('invalid')
  }
  await savePriceItem(db, null, item)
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
