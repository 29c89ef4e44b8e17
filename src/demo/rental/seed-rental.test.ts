/*
 * Seeds the rental set into a fresh test shop and checks the times and amounts of the two open
 * rentals.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { march } from '../../editions/booking/testing/booking-fixtures'
import { listOpenRentals } from '../../editions/rental/rentals/rental-store'
import { seedRentalDemoData } from './seed-rental'

test('one rental is overdue and one within its time, both from a whole minute', async () => {
  const db = await openTestShop()
  // The 42 seconds must vanish: 60 hours before 10 March 10:15 is 7 March 22:15, and two days
  // later is 9 March 22:15.
  expect(await seedRentalDemoData(db, null, { now: march(10, 10, 15) + 42_000 })).toEqual({
    products: 4,
    rentals: 2,
  })
  expect(await listOpenRentals(db)).toMatchObject([
    { status: 'PICKED_UP', endAt: march(9, 22, 15), rentAmount: 400_000, deposit: 1_000_000 },
    { status: 'PICKED_UP', endAt: march(12, 10, 15), rentAmount: 450_000, deposit: 500_000 },
  ])
})
