/*
 * Seeds the kos demo at two moments and checks the bill count, the open bills and the books.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { listUnpaidBills } from '../../editions/kos/bills/bill-store'
import { KOS_BOOKS } from '../../editions/kos/testing/kos-books'
import { checkBooks } from '../../sales/testing/check-books'
import { seedKosDemoData } from './seed-kos'

// Room 1D uses 60 kWh plus 6 in the first case and plus 14 in the second, hence 1,049,000 and
// 1,061,000. Rooms 2A, 2B and 1A show up only while their latest bill is not yet late.
test.each([
  {
    now: '2025-03-20T10:00',
    bills: 39,
    unpaid: [
      ['Kamar 1C', '2025-02-28', 950_000, 0],
      ['Kamar 2B', '2025-03-15', 850_000, 0],
      ['Kamar 1D', '2025-03-19', 1_049_000, 525_000],
    ],
  },
  {
    now: '2025-03-01T08:00',
    bills: 35,
    unpaid: [
      ['Kamar 1C', '2025-02-09', 950_000, 0],
      ['Kamar 2A', '2025-02-28', 850_000, 0],
      ['Kamar 1A', '2025-03-01', 1_200_000, 0],
      ['Kamar 1D', '2025-02-28', 1_061_000, 531_000],
    ],
  },
])('the house on $now has $bills bills', async ({ now, bills, unpaid }) => {
  const db = await openTestShop()
  // The 39 or 35 bills include four of the tenant who left.
  expect(await seedKosDemoData(db, null, { now: Date.parse(now) })).toEqual({ rooms: 9, tenants: 7, bills })
  expect(
    (await listUnpaidBills(db)).map((bill) => [bill.subject, bill.periodKey, bill.total, bill.paid]),
  ).toEqual(unpaid)
  expect(await checkBooks(db, { edition: KOS_BOOKS })).toEqual([])
})
