/*
 * Checks that results read in slices are joined correctly. It fills one day with more sales than
 * two slices hold, adds a sale voided across midnight, and compares all four loaders with sums
 * worked out by hand.
 */
import { expect, test } from 'vitest'
import { inTransaction } from '../../../core/database/database'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { SLICE_SIZE } from '../../../reports/frame/steady-reading'
import { writeKonterTxn, writeKonterVoid } from '../ledger/txn-store'
import { addAccount, txnInput } from '../testing/konter-fixtures'
import { loadAccountFlows, loadFeeByType, loadKonterDaily, loadPpobMargin } from './konter-report-store'

test('a day of several slices is summed as one, without what was voided', async () => {
  const db = await openTestShop()
  const accountId = await addAccount(db, { openingBalance: 1000 })
  // One more than two full slices, so the same product and day must return from several slices.
  const count = 2 * SLICE_SIZE + 1
  const sale = (productName: string, price: number) =>
    txnInput(accountId, { type: 'PULSA', productName, cost: 10, price })
  const at = (time: number) => ({ shiftId: null, userId: null, at: time })
  await inTransaction(db, async (tx) => {
    // Sold on day 0 and voided on day 1: it vanishes from the sales reports, but its movements
    // fall on different days.
    const before = await writeKonterTxn(tx, sale('Kemarin', 11), at(DAY - 1))
    await writeKonterVoid(tx, before.id, { ...at(DAY), reason: null })
    // It leads its own slice, but not the day.
    await writeKonterTxn(tx, sale('Sekali', 1510), at(DAY))
    for (let index = 0; index < count; index++) await writeKonterTxn(tx, sale('Laris', 11), at(DAY + index))
  })

  // Each 'Laris' sale earns 11 - 10 = 1 and 'Sekali' earns 1510 - 10 = 1500.
  const sums = { count: count + 1, profit: count + 1500 }
  expect(await loadFeeByType(db, 0, 2 * DAY)).toMatchObject([sums])
  expect(await loadKonterDaily(db, 0, 2 * DAY, 0)).toEqual([{ ...sums, day: 1, volume: 11 * count + 1510 }])
  // 'Laris' leads only once its slices are added up, and only if `count` exceeds 1500.
  expect(await loadPpobMargin(db, 0, 2 * DAY)).toMatchObject([
    { name: 'Laris', margin: count },
    { name: 'Sekali' },
  ])
  // The earlier sale lowers the opening to 990. Its void returns 10, which offsets the cost of
  // 'Sekali' and leaves -10 * count.
  expect(await loadAccountFlows(db, DAY, 2 * DAY)).toMatchObject([
    { opening: 990, moneyIn: 10, txn: -10 * count, closing: 990 - 10 * count },
  ])
})
