import { expect, test } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { addGoldPiece, openGoldShop } from '../../../sales/testing/gold-fixtures'
import { sellGold } from '../testing/sell-gold'
import { loadGoldSold } from './gold-report-store'

test('sold gold brought what was left of its price after the discount of the order', async () => {
  runAs('emas')
  const db = await openGoldShop()
  await sellGold(db, [await addGoldPiece(db)], { discount: { type: 'AMOUNT', value: 200_000 } })
  expect(await loadGoldSold(db, { from: 0, to: Number.MAX_SAFE_INTEGER })).toMatchObject([
    { revenue: 1_900_000 },
  ])
})
