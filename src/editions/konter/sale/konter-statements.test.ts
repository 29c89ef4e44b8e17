/*
 * Runs the counter's SQL statements against a test shop's database, without the stores that
 * normally wrap them. The first test writes one transfer and five movements, then reads them back
 * through the sums for shift, account and day before and after a void. The second checks the order
 * of the fee tiers.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import {
  KONTER_ACCOUNTS_SQL,
  KONTER_MOVEMENT_INSERT_SQL,
  KONTER_SHIFT_CASH_SQL,
  KONTER_TIERS_SQL,
  KONTER_TODAY_SQL,
  KONTER_TXN_INSERT_SQL,
  KONTER_TXN_ROWS_SQL,
  KONTER_VOID_SQL,
} from './konter-statements'

test('the drawer counts its own legs of a shift, an account all of its own', async () => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO users (id, name, role, pin_hash, pin_salt, created_at, updated_at) VALUES ('u', 'Ani', 'OWNER', '', '', 1, 1);
    INSERT INTO shifts (id, status, opened_by, opened_at) VALUES ('shift', 'OPEN', 'u', 1);
    INSERT INTO konter_accounts (id, name, kind, opening_balance, created_at, updated_at) VALUES ('bank', 'Bank', 'BANK', 1000, 1, 1);
  `)
  // Positional: the values must follow the column list of `KONTER_TXN_INSERT_SQL`. Here 550 is the
  // cash delta, -500 the saldo delta and 50 the profit.
  const txn = [
    'txn',
    'K-1',
    'TRANSFER',
    'bank',
    null,
    500,
    50,
    0,
    0,
    0,
    550,
    -500,
    50,
    null,
    null,
    null,
    null,
    null,
    'shift',
    'u',
    10,
    10,
  ]
  await db.run(KONTER_TXN_INSERT_SQL, txn)
  const movements = [
    ['a', 'bank', 'TXN', -500, 'txn', null],
    ['b', null, 'TXN', 550, 'txn', 'shift'],
    ['c', null, 'TOPUP', -200, null, 'shift'],
    ['d', 'bank', 'TOPUP', 200, null, null],
    ['e', null, 'TOPUP', -9, null, null],
  ] as const
  for (const [id, account, type, amount, txnId, shift] of movements) {
    await db.run(KONTER_MOVEMENT_INSERT_SQL, [id, account, type, amount, txnId, null, null, shift, 'u', 10])
  }
  // Only b and c are drawer legs of this shift: 550 - 200 = 350. The -9 of e has no shift and
  // stays out.
  expect(await db.getFirst(KONTER_SHIFT_CASH_SQL, ['shift'])).toEqual({ total: 350 })
  expect(await db.getFirst(KONTER_SHIFT_CASH_SQL, ['other'])).toEqual({ total: 0 })
  // Account legs count whatever their shift: 1000 - 500 + 200 = 700.
  expect(await db.getAll(KONTER_ACCOUNTS_SQL)).toMatchObject([
    { id: 'bank', openingBalance: 1000, balance: 700 },
  ])
  expect(await db.getAll(KONTER_TXN_ROWS_SQL, ['txn'])).toHaveLength(2)

  // The range includes its start and excludes its end, so a transaction made at 10 falls within 10
  // to 11.
  expect(await db.getFirst(KONTER_TODAY_SQL, [10, 11])).toEqual({ count: 1, profit: 50, cash: 550 })
  expect(await db.run(KONTER_VOID_SQL, [11, 'u', 'salah', 11, 'txn'])).toMatchObject({ changes: 1 })
  // The first void changed the status, so the second matches no row and cannot overwrite the
  // reason.
  expect(await db.run(KONTER_VOID_SQL, [12, 'u', 'lagi', 12, 'txn'])).toMatchObject({ changes: 0 })
  expect(await db.getFirst(KONTER_TODAY_SQL, [10, 11])).toEqual({ count: 0, profit: 0, cash: 0 })
})

test('the open tier of a type comes last', async () => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO konter_fee_tiers (id, type, max_amount, fee, created_at, updated_at)
    VALUES ('a', 'TRANSFER', NULL, 3, 1, 1), ('b', 'TRANSFER', 900, 2, 1, 1), ('c', 'TRANSFER', 100, 1, 1, 1)
  `)
  const tiers = await db.getAll<{ maxAmount: number | null }>(KONTER_TIERS_SQL)
  expect(tiers.map((tier) => tier.maxAmount)).toEqual([100, 900, null])
})
