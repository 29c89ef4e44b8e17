/*
 * Runs the rental store against a test shop, from booking through pickup and extension to
 * cancellation and expiry. Most cases set two operations against each other, over the same units
 * or the same status, and check that the second is refused.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { shiftFigures } from '../../../sales/shifts/shift-store'
import { fileContent, startShift } from '../../../sales/testing/sale-fixtures'
import { march } from '../../booking/testing/booking-fixtures'
import { extendRental } from '../extension/extension-store'
import { addRentalItem, book, rentOut } from '../testing/rental-fixtures'
import { cancelRental, countDueRentals, expireRental, getRental, markPickedUp } from './rental-store'

test('of two who book the last unit at once, one gets it', async () => {
  const db = await openTestShop()
  const item = await addRentalItem(db, { stock: 1, deposit: 0 })
  // Both bookings are started before either is awaited. The first covers the 10th up to the 13th
  // and so takes the only unit on the 12th.
  const [id, refusal] = await Promise.all([
    book(db, item, march(10), { note: ' ' }),
    book(db, item, march(12)).catch((error: unknown) => error),
  ])
  expect(refusal).toMatchObject({ reason: 'not-available', availability: { reason: 'full', remaining: 0 } })
  expect(await getRental(db, id)).toMatchObject({
    endAt: march(13),
    rentAmount: 150_000,
    depositMethod: null,
    note: null,
  })
  // The rental ends on the 13th, so it is not yet due late on the 12th.
  expect([await countDueRentals(db, march(12, 23)), await countDueRentals(db, march(13))]).toEqual([0, 1])
})

// Keeping 40 percent of a 100,000 deposit makes 40,000. Pickup is on the 10th at 12, so a
// cancellation on the 10th at 9 falls within the 24 hours and costs the fee, while one on the 9th
// at 6 is 30 hours ahead and free. Expiry at that same early time is charged all the same.
test.each([
  { close: cancelRental, now: march(10, 9), status: 'CANCELED', fee: 'Biaya pembatalan' },
  { close: cancelRental, now: march(9, 6), status: 'CANCELED', fee: undefined },
  // Answered after the limit, but asked before it.
  { close: cancelRental, now: march(10, 9), askedAt: march(9, 6), status: 'CANCELED', fee: undefined },
  { close: expireRental, now: march(9, 6), status: 'EXPIRED', fee: 'Biaya sewa tidak diambil' },
])('a booking that is $status is charged $fee, once', async ({ close, status, fee, ...times }) => {
  const db = await openTestShop()
  const shiftId = await startShift(db, 0)
  const id = await book(db, await addRentalItem(db), march(10, 12))
  const options = { rule: { policy: 'KEEP_PERCENT', percent: 40 }, cutoffHours: 24, ...times } as const
  await close(db, id, options)
  const kept = fee ? 40_000 : 0
  expect(await getRental(db, id)).toMatchObject({ status, depositRefunded: 100_000 - kept, orderId: null })
  expect((await db.getFirst<{ name: string }>('SELECT name_snapshot AS name FROM order_items'))?.name).toBe(
    fee,
  )
  // Once the rest of the deposit is paid back, expected cash holds just the part that was kept.
  expect((await shiftFigures(db, shiftId)).expectedCash).toBe(kept)

  // Comparing the whole content shows that a refused closing or pickup writes nothing, so no fee
  // is booked twice.
  const before = await fileContent(db)
  await expect(close(db, id, options)).rejects.toThrow('bad-status')
  await expect(markPickedUp(db, id)).rejects.toThrow('bad-status')
  expect(await fileContent(db)).toBe(before)
})

test('units that were picked up early are out from then on', async () => {
  const db = await openTestShop()
  const item = await addRentalItem(db)
  // By the planned dates the 10th would be free: one booking ends then and the other starts on the
  // 12th. Handing out the two units on the 10th takes them from that day.
  const id = await book(db, item, march(12), { qty: 2 })
  await book(db, item, march(9), { duration: 1 })
  await markPickedUp(db, id, march(10))
  await expect(book(db, item, march(10), { duration: 1 })).rejects.toThrow('not-available')
})

test('an extension reaches up to the next booking, and is not added twice from one view', async () => {
  const db = await openTestShop()
  const item = await addRentalItem(db)
  await book(db, item, march(16))
  const id = await rentOut(db, item, march(10), { qty: 2, note: 'KTP ditinggal' })
  // `endDay` is the end that the caller last saw. After the first extension the end is the 14th,
  // so a second request that still names the 13th is refused.
  const extend = (endDay: number, units: number) =>
    extendRental(db, { id, endAt: march(endDay) }, units, march(11))

  await extend(13, 1)
  await expect(extend(13, 1)).rejects.toThrow('bad-status')
  await expect(extend(14, 1.5)).rejects.toThrow('bad-status')
  // Three more days would run to the 17th, across the booking that starts on the 16th. Two days
  // end exactly where it starts, which is allowed.
  await expect(extend(14, 3)).rejects.toMatchObject({ availability: { reason: 'not-enough', remaining: 1 } })
  await extend(14, 2)
  // 3 + 1 + 2 days make 6, and 6 days × 2 units × 50,000 = 600,000. The deposit does not grow with
  // the extension.
  expect(await getRental(db, id)).toMatchObject({
    endAt: march(16),
    duration: 6,
    rentAmount: 600_000,
    deposit: 200_000,
    note: 'KTP ditinggal\nDiperpanjang +1 hari\nDiperpanjang +2 hari',
  })
})
