/*
 * Fills a shop with 205 customers, each with a debt and 2 points, and checks that the totals and
 * the rows cover all of them.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../core/testing/test-shop'
import { loadCustomerList } from './customer-list'
import { addCustomer, addOrderRow, addPoints } from './testing/customer-fixtures'

test('whoever is in a total is in the list, with their points', async () => {
  const db = await openTestShop()
  for (let place = 1; place <= 205; place++) {
    const customer = await addCustomer(db, { name: `Pelanggan ${place}` })
    await addOrderRow(db, customer, { balance_due: place })
    await addPoints(db, customer, 2)
  }
  const { rows, owed, points } = await loadCustomerList(db, { search: '', termDays: 14, withMembers: true })
  // The debts run from 1 to 205, so they add up to 21,115.
  expect({ owed, points }).toEqual({ owed: (205 * 206) / 2, points: 410 })
  expect(rows.map(({ member }) => member?.balance)).toEqual(Array(205).fill(2))
})
