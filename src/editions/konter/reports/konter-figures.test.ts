/*
 * Runs the loaders and the figures together on a small shop database with hand-written rows. The
 * rows sit on the edges of the window and include a void, so one data set checks the window, the
 * status filter and the account sums.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { busiestDay, feeByType, marginTotals } from './konter-figures'
import { loadAccountFlows, loadFeeByType, loadKonterDaily, loadPpobMargin } from './konter-report-store'

// The voided sale is missing from counts and profit, while its -92 and +92 both remain in the
// account's flow.
test('a void earns nothing, but both of its movements show on the account', async () => {
  const db = await openTestShop()
  // Movement 5 has no account and must appear in neither flow.
  await db.exec(`
    INSERT INTO konter_accounts (id, name, kind, opening_balance, created_at, updated_at)
      VALUES ('a', 'A', 'BANK', 1000, 0, 0), ('b', 'B', 'PPOB', 7, 0, 0);
    INSERT INTO konter_txns (id, number, type, account_id, status, amount, fee, price, cost, profit, created_at, updated_at)
      VALUES (1, 1, 'TARIK_TUNAI', 'a', 'DONE', 500, 5, 0, 0, 5, 10, 0), (2, 2, 'PULSA', 'a', 'DONE', 90, 0, 100, 92, 8, 11, 0),
        (3, 3, 'PULSA', 'a', 'VOID', 90, 0, 100, 92, 8, 12, 0), (4, 4, 'PULSA', 'a', 'DONE', 90, 0, 100, 92, 8, 20, 0);
    INSERT INTO konter_movements (id, account_id, type, amount, created_at)
      VALUES (1, 'a', 'TOPUP', 200, 9), (2, 'a', 'TXN', -92, 12), (3, 'a', 'VOID', 92, 13), (4, 'a', 'ADJUST', -3, 14),
        (5, NULL, 'TXN', 100, 12)`)
  // The start is included and the end is not: the transaction at 10 counts, the one at 20 does
  // not.
  const window = [10, 20] as const
  expect(feeByType(await loadFeeByType(db, ...window))).toMatchObject({
    rows: [{ type: 'PULSA' }, { type: 'TARIK_TUNAI' }],
    totals: { count: 2, amount: 590, fee: 5, profit: 13 },
  })
  // Volume is 500 from the amount of the withdrawal, whose price is 0, plus 100 from the price of
  // the credit sale.
  expect(busiestDay(await loadKonterDaily(db, ...window, 0))).toEqual({
    day: 0,
    count: 2,
    volume: 600,
    profit: 13,
  })
  // Only the credit sale counts here; the withdrawal is a bank type.
  expect(marginTotals(await loadPpobMargin(db, ...window))).toEqual({
    count: 1,
    sales: 100,
    cost: 92,
    margin: 8,
    rate: 0.08,
  })
  // The top-up at 9 precedes the window, so it lifts the opening to 1200 and leaves topUp at 0.
  // Out is 92 + 3 = 95, and 1200 + 92 - 95 = 1197.
  expect(await loadAccountFlows(db, ...window)).toMatchObject([
    { opening: 1200, moneyIn: 92, moneyOut: 95, rows: 3, closing: 1197, txn: 0, topUp: 0, adjust: -3 },
    { opening: 7, moneyIn: 0, moneyOut: 0, rows: 0, closing: 7 },
  ])
})
