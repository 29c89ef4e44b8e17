/*
 * Runs real sales, customers, tiers and points through the stores and the figure functions, so the
 * SQL and the arithmetic are checked together. Sales are made first and then moved to set days by
 * an update.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer, addPoints, addTier } from '../../../customers/testing/customer-fixtures'
import { sell } from '../../../sales/testing/sale-fixtures'
import { summarizeCustomers, tierDistribution } from './customer-figures'
import { loadCustomerSales, loadCustomerShare } from './customer-sales-store'
import { loadMemberData } from './member-figures-store'

test('a customer is new with the first sale that stayed sold', async () => {
  const db = await openTestShop()
  const regular = await addCustomer(db, { name: 'Tini' })
  const again = await addCustomer(db, { name: 'Budi' })
  const gone = await addCustomer(db, { name: 'Wati' })
  // Each row is a customer, the day of the sale and the amount refunded from its 10,000. Budi's
  // sale on day 0 was refunded in full, so day 6 is his first; Tini's on day 0 stands, so she is
  // returning.
  for (const [customer, day, refunded] of [
    [regular, 0, 0],
    [regular, 5, 0],
    [regular, 6, 999],
    [again, 0, 10_000],
    [again, 6, 0],
    [gone, 5, 0],
  ] as const) {
    const { id } = await sell(db, { customerId: customer.id, lines: [cartLine({ price: 10_000 })] })
    await db.run('UPDATE orders SET paid_at = ?, refunded_amount = ? WHERE id = ?', [day * DAY, refunded, id])
  }
  await db.run('UPDATE customers SET deleted_at = 1 WHERE id = ?', [gone.id])

  const [from, to] = [5 * DAY, 7 * DAY]
  // Tini spent 10,000 + 9,001 = 19,001 and bought twice, Budi 10,000 once: one of two repeats, and
  // 29,001 / 2 rounds to 14,501. Wati is deleted and does not appear.
  expect(summarizeCustomers(await loadCustomerSales(db, from, to), from, to, 0)).toMatchObject({
    active: 2,
    fresh: 1,
    repeatRate: 0.5,
    freshSpend: 10_000,
    returningSpend: 19_001,
    average: 14_501,
    top: [{ name: 'Tini', lastAt: 6 * DAY }, { name: 'Budi' }],
    freshDays: [{ day: 6, count: 1 }],
  })
  // Here Wati's sale does count, which makes four sales with a customer.
  expect(await loadCustomerShare(db, from, to)).toEqual({ orders: 4, withCustomer: 4 })
})

test('points go by their type, and customers by the tier that they have or reach', async () => {
  const db = await openTestShop()
  const staff = await addTier(db, { name: 'Staf', grade: 2, minSpend: 0 })
  await addTier(db, { name: 'Emas', grade: 3, minSpend: 900_000 })
  await addTier(db, { name: 'Perak', grade: 1, minSpend: 10_000 })
  const buyer = await addCustomer(db, { name: 'Tini' })
  const { id } = await addCustomer(db, { name: 'Budi' })
  await addCustomer(db, { name: 'Wati' })
  await db.run('UPDATE customers SET tier_id = ? WHERE id = ?', [staff.id, id])
  await sell(db, { customerId: buyer.id, lines: [cartLine({ price: 10_000 })] })
  for (const points of [900, -300, -200, 7]) await addPoints(db, buyer, points)
  // The entry of 900 keeps its type, the negative ones become redemptions and the 7 an adjustment.
  // The balance takes them all: 900 - 300 - 200 + 7 = 407.
  await db.run("UPDATE point_ledger SET type = IIF(points < 0, 'REDEEM', 'ADJUST') WHERE points < 900")

  const { points, balance, days, tiers, customers } = await loadMemberData(db, 0, Date.now() + DAY, 0)
  expect({ points, balance, days }).toMatchObject({
    points: { earned: 900, earnedTimes: 1, redeemed: 500, redeemedTimes: 2 },
    balance: 407,
    days: [{ points: 900 }],
  })
  // Tini reaches Perak by spending 10,000, and Budi has Staf by assignment. Wati stays without a
  // tier although Staf asks for a minimum of 0.
  expect(tierDistribution(tiers, customers).map(({ name, count, spend }) => [name, count, spend])).toEqual([
    ['Perak', 1, 10_000],
    ['Staf', 1, 0],
    ['Emas', 0, 0],
    ['', 1, 0],
  ])
})
