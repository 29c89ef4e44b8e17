/*
 * Checks how rentals are closed, by return or by loss, against a fresh test shop for each case.
 * The expected figures rest on the fixture's terms: three days at 50,000, a deposit of 100,000 and
 * a late fee of 20,000. Most cases look at the sale, at the rental row and at the books, since one
 * closing touches all three. Others set two closings or an extension against each other, or delete
 * the customer in between.
 */
import { expect, test } from 'vitest'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { openTestShop } from '../../../core/testing/test-shop'
import { deleteCustomer } from '../../../customers/customer-store'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { checkBooks } from '../../../sales/testing/check-books'
import { fileContent } from '../../../sales/testing/sale-fixtures'
import { march } from '../../booking/testing/booking-fixtures'
import { extendRental } from '../extension/extension-store'
import { getRentalItem } from '../rentals/rental-item-store'
import { getRental } from '../rentals/rental-store'
import { addRentalItem, book, bringBack, rentOut } from '../testing/rental-fixtures'
import { cleanDamageNote } from './return-settlement'
import { markRentalLost } from './settling-store'

const [START, END] = [march(10, 10), march(13, 10)]

/**
 * The customer is needed for the cases with `kasbon`: without one the bill cannot become a debt.
 */
async function openRental() {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const item = await addRentalItem(db)
  return { db, item, customerId, id: await rentOut(db, item, START, { customerId }) }
}

// The rent is 150,000 in each row, and the deposit pays only for lateness and damage while the
// rest is owed. A day and an hour late counts as two late days, so 150,000 + 40,000 + 90,000 makes
// 280,000 and uses up the deposit. With tax, 200,000 becomes 220,000, yet the deposit gives only
// the 50,000 of the damage.
test.each([
  ['before its end, by a clock set back', START - 1, {}, { total: 150_000, refund: 100_000 }],
  ['at the end of the grace', END + 30 * 60_000, {}, { total: 150_000, refund: 100_000 }],
  ['a minute later', END + 31 * 60_000, {}, { total: 170_000, refund: 80_000 }],
  ['with more damage than deposit', march(14, 11), { damage: 90_000 }, { total: 280_000, refund: 0 }],
  ['with tax', END, { damage: 50_000, tax: { ...NO_TAX, taxRate: 10 } }, { total: 220_000, refund: 50_000 }],
])('a return %s', async (_, now, fields, { total, refund }) => {
  const { db, id } = await openRental()
  const proof = { damageNote: 'Sobek', damagePhoto: 'data:' }
  const sale = await bringBack(db, id, now, { graceMinutes: 30, kasbon: true, ...proof, ...fields })
  // What the deposit paid is 100,000 less the refund. A minute past the grace that is 20,000,
  // which leaves 150,000 of the 170,000 as debt.
  const debt = total - (100_000 - refund)
  expect(sale).toMatchObject({ grandTotal: total, balanceDue: debt })
  expect(await getRental(db, id)).toMatchObject({
    status: 'RETURNED',
    returnedAt: now,
    orderId: sale.id,
    depositRefunded: refund,
    debt,
    ...('damage' in fields ? proof : { damageNote: null, damagePhoto: null }),
  })
  expect(await checkBooks(db)).toEqual([])
})

// Three units for three periods, with a deposit of 300,003. A rent of 900,000 leaves 599,997 owed;
// without a customer the bill stops at the deposit; a rent of 90,000 gives 210,003 back.
test.each([
  { price: 100_000, hasCustomer: true, bill: 900_000, kasbon: 599_997, refund: 0 },
  { price: 100_000, hasCustomer: false, bill: 300_003, kasbon: 0, refund: 0 },
  { price: 10_000, hasCustomer: true, bill: 90_000, kasbon: 0, refund: 210_003 },
])('a loss is billed $bill and leaves the stock', async ({ price, hasCustomer, bill, kasbon, refund }) => {
  const db = await openTestShop()
  const item = await addRentalItem(db, { price, stock: 4, deposit: 100_001 })
  const customerId = hasCustomer ? (await addCustomer(db)).id : null
  const rentalId = await rentOut(db, item, START, { customerId, qty: 3 })
  expect(await markRentalLost(db, { rentalId, userId: null })).toMatchObject({
    grandTotal: bill,
    balanceDue: kasbon,
  })
  expect(await getRental(db, rentalId)).toMatchObject({ status: 'LOST', depositRefunded: refund })
  expect(await getRentalItem(db, item)).toMatchObject({ stock: 1 })
  expect(await checkBooks(db)).toEqual([])
})

test('one sale closes a rental, and none that was worked out before an extension', async () => {
  const { db, id } = await openRental()
  // The steps are already running when they are passed in, so both work on the same rental at
  // once. The statuses come in the order of the arguments, not of finishing.
  const outcomes = async (...steps: Promise<unknown>[]) =>
    (await Promise.allSettled(steps)).map(({ status }) => status)
  const oneOfTwo = ['rejected', 'fulfilled']
  // The extension moves the end, so the return no longer matches the row that it was billed from
  // and is refused.
  expect(await outcomes(bringBack(db, id, END), extendRental(db, { id, endAt: END }, 1, START))).toEqual(
    oneOfTwo,
  )
  expect(await outcomes(bringBack(db, id, END), markRentalLost(db, { rentalId: id, userId: null }))).toEqual(
    oneOfTwo.toReversed(),
  )
  // One order for four days at 50,000: the return that was refused left no sale behind.
  expect(await db.getAll('SELECT grand_total AS total FROM orders')).toEqual([{ total: 200_000 }])
})

test('a deleted customer can pay, but not owe; what was not picked up does not come back', async () => {
  const { db, id, item, customerId } = await openRental()
  const booked = await book(db, item, START)
  await deleteCustomer(db, customerId)
  const before = await fileContent(db)
  await expect(bringBack(db, booked, END)).rejects.toThrow('bad-status')
  // Without `kasbon` the same return passes below, as it is paid at once.
  await expect(bringBack(db, id, END, { kasbon: true })).rejects.toThrow('kasbon-needs-customer')
  expect(await fileContent(db)).toBe(before)
  expect(await bringBack(db, id, END)).toMatchObject({ grandTotal: 150_000 })
})

test('what a deleted customer lost is closed with the deposit alone', async () => {
  const { db, id: rentalId, customerId } = await openRental()
  await deleteCustomer(db, customerId)
  // The rent is 150,000, but the 50,000 above the deposit can neither be owed nor be paid here, as
  // a loss takes no further payment.
  expect(await markRentalLost(db, { rentalId, userId: null })).toMatchObject({
    grandTotal: 100_000,
    balanceDue: 0,
  })
  expect(await checkBooks(db)).toEqual([])
})

test('a damage note is one line of at most 300 characters', () => {
  expect([' \n', ' a\n\n b ', 'x'.repeat(400)].map(cleanDamageNote)).toEqual([null, 'a b', 'x'.repeat(300)])
})
