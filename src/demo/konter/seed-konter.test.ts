/*
 * Seeds the konter demo at a fixed moment and checks the sums that its transactions must leave
 * behind.
 */
import { expect, test } from 'vitest'
import { createUser } from '../../core/access/user-store'
import { openShiftId } from '../../core/shop/open-shift-store'
import { openTestShop } from '../../core/testing/test-shop'
import { listAccounts } from '../../editions/konter/accounts/account-store'
import { konterDay } from '../../editions/konter/ledger/txn-store'
import { shiftFigures } from '../../sales/shifts/shift-store'
import { seedKonterDemoData } from './seed-konter'

test('the day leaves the server low, and a drawer that its shift accounts for', async () => {
  const db = await openTestShop()
  const owner = await createUser(db, { name: 'Sari', role: 'OWNER', pin: '1234' })
  const now = new Date('2026-03-10T14:30').getTime()
  expect(await seedKonterDemoData(db, owner.id, { now })).toEqual({ accounts: 2, txns: 12, products: 4 })
  // The seven server sales that stand cost 483,400 together, and 750,000 - 483,400 = 266,600.
  expect(await listAccounts(db)).toMatchObject([{ balance: 3_550_000 }, { balance: 266_600 }])
  // The voided sale drops out, which leaves 11 of the 12 transactions.
  expect(await konterDay(db, 0, now)).toEqual({ count: 11, profit: 42_100, cash: -24_500 })
  // The opening cash of 1,500,000 less the day's 24,500.
  expect(await shiftFigures(db, (await openShiftId(db)) ?? '')).toMatchObject({ expectedCash: 1_475_500 })
})
