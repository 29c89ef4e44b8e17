/*
 * Checks the rental figures and the queries beneath them against one shared month in a test
 * database. openMonth plays that month through the real store functions, so each expected amount
 * follows from a rental of 150,000 with a deposit of 100,000 that is due back on the 13th. The
 * tests then refund a sale or alter a row, and compare what the loaders and the grouping functions
 * make of it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { refund } from '../../../sales/testing/sale-fixtures'
import { march } from '../../booking/testing/booking-fixtures'
import { cancelRental, expireRental } from '../rentals/rental-store'
import { markRentalLost } from '../settling/settling-store'
import { addRentalItem, book, bringBack, rentOut } from '../testing/rental-fixtures'
import { loadRentalFees } from './rental-fees-store'
import {
  debtors,
  dueRentals,
  feesByItem,
  lossTotals,
  revenueByItem,
  topRenters,
  totalRent,
} from './rental-figures'
import {
  loadClosedDeposits,
  loadEarnedRentals,
  loadFeeRows,
  loadLossRows,
  loadOpenRentals,
  loadRentalUsage,
} from './rental-report-store'

// openMonth sets the clock to March 20, which would otherwise stay in force for the tests that
// follow.
afterEach(() => void vi.useRealTimers())

/**
 * The end is exclusive, so day 32 takes in the whole of the 31st.
 */
const MARCH = [march(1), march(32)] as const

/** A late return on kasbon, a damaged one, a loss without a customer, a no-show, a cancel and two that are open. */
async function openMonth() {
  // The loss, the expiry and the cancel take place at this moment, which puts them inside MARCH.
  vi.setSystemTime(march(20))
  const db = await openTestShop()
  const item = await addRentalItem(db, { stock: 20 })
  const { id: customerId } = await addCustomer(db, { name: 'Tini' })
  const out = () => rentOut(db, item, march(10), { customerId })
  const owed = await bringBack(db, await out(), march(14), { kasbon: true })
  const damaged = await bringBack(db, await out(), march(12), { damage: 50_000 })
  await markRentalLost(db, { rentalId: await rentOut(db, item, march(10)), userId: null })
  await expireRental(db, await book(db, item, march(10)), { rule: { policy: 'KEEP_DP', percent: 0 } })
  await cancelRental(db, await book(db, item, march(10)))
  const overdue = await out()
  await book(db, item, march(16))
  return { db, owed, damaged, overdue }
}

test('income is the rent that was billed and not refunded', async () => {
  const { db, damaged } = await openMonth()
  // Half of the first line goes back, so 150,000 of rent becomes 75,000. It came back on the 12th
  // and leads the list; the loss comes last with 100,000, as its sale was billed no more than the
  // deposit.
  await refund(db, damaged.id, [0.5])
  const rows = await loadEarnedRentals(db, ...MARCH)
  expect(rows.map(({ rent }) => rent)).toEqual([75_000, 150_000, 100_000])
  expect(revenueByItem(rows)).toMatchObject([{ name: 'Tenda', rentals: 3, revenue: 325_000 }])
  expect(topRenters(rows)).toMatchObject({
    renters: [{ name: 'Tini', rent: 225_000, avg: 112_500 }],
    walkIns: 1,
  })
  expect(await loadEarnedRentals(db, march(12), march(14))).toHaveLength(1)
})

test.each([150_000, 40_000, 0])('with %i left to pay, no more is shown as owed', async (debt) => {
  const { db, owed } = await openMonth()
  // Stands in for payments made after the return: the debt is the smaller of the kasbon and this
  // balance.
  await db.run('UPDATE orders SET balance_due = ? WHERE id = ?', [debt, owed.id])
  const rows = await loadFeeRows(db, ...MARCH)
  expect(debtors(rows)).toMatchObject(debt > 0 ? [{ name: 'Tini', debt }] : [])
  expect(feesByItem(rows)).toMatchObject([{ returns: 2, lateFees: 20_000, damage: 50_000 }])
  expect(await loadRentalFees(db, ...MARCH)).toMatchObject({
    debt,
    debtCount: Math.sign(debt),
    documented: 0,
  })
})

test('a late fee that was given back is no income, and leaves the damage and the rent alone', async () => {
  const { db } = await openMonth()
  const id = await rentOut(db, await addRentalItem(db), march(10))
  const { id: orderId } = await bringBack(db, id, march(15), { damage: 30_000 })
  expect(await loadRentalFees(db, ...MARCH)).toMatchObject({ lateFees: 60_000, damage: 80_000 })
  const rent = totalRent(await loadEarnedRentals(db, ...MARCH))
  // Refunds none of the first line and all of the second, the late fee of 40,000 for two days.
  await refund(db, orderId, [0, 1])
  expect(await loadRentalFees(db, ...MARCH)).toMatchObject({ lateFees: 20_000, damage: 80_000 })
  expect(totalRent(await loadEarnedRentals(db, ...MARCH))).toBe(rent)
  expect(feesByItem(await loadFeeRows(db, ...MARCH)).map(({ total }) => total)).toEqual([70_000, 30_000])
})

test('deposits, losses, what is due and what was occupied', async () => {
  const { db, overdue } = await openMonth()
  // Five closed rentals held 100,000 each. The loss and the no-show gave nothing back, as the
  // 200,000 kept below shows, so the 230,000 comes from the other three.
  expect(await loadClosedDeposits(db, ...MARCH)).toEqual({ count: 5, deposited: 500_000, refunded: 230_000 })
  await db.run("UPDATE rentals SET qty = 3 WHERE status = 'LOST'")
  expect(lossTotals(await loadLossRows(db, ...MARCH))).toEqual({
    lost: 3,
    expired: 1,
    lostValue: 150_000,
    expiredValue: 150_000,
    kept: 200_000,
  })
  expect(dueRentals(await loadOpenRentals(db), march(20))).toMatchObject([
    { id: overdue, lateMs: march(20) - march(13) },
  ])
  // The return on the 12th ends just as the period starts and the booking for the 16th starts just
  // as it ends, so neither counts. The overdue one runs until now, the 21st.
  const spans = await loadRentalUsage(db, march(12), march(16), march(21))
  expect(spans.map(({ to }) => to).sort()).toEqual([march(14), march(20), march(21)])
})
