/*
 * Tests which rentals the reminder source picks from a database, and then the exact Indonesian
 * text for a rental that is still to be fetched and for one that is overdue.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { march } from '../../booking/testing/booking-fixtures'
import { addRentalItem, book, rentOut } from '../testing/rental-fixtures'
import { rentalReminderMessage } from './rental-reminder'
import { RENTAL_REMINDERS } from './rental-reminder-store'

test('only what is out and ends tomorrow is reminded of', async () => {
  const db = await openTestShop()
  const item = await addRentalItem(db, { stock: 9 })
  const id = await rentOut(db, item, march(10), { qty: 2 })
  // The rental above runs from 10 to 13 March. This one starts a day later and so ends on the
  // 14th, where the span of tomorrow stops. The booking below ends in time but was never handed
  // out.
  await rentOut(db, item, march(11))
  await book(db, item, march(10))
  const tomorrow = { from: march(13), to: march(14) }
  expect(await RENTAL_REMINDERS.list(db, { shopName: 'Rimba', now: march(12), tomorrow })).toMatchObject([
    {
      id,
      message:
        'Halo, ini pengingat dari Rimba. Sewa Tenda (2 unit) jatuh tempo 13/03/2026 00:00. ' +
        'Mohon dikembalikan tepat waktu ya. Terima kasih 🙏',
    },
  ])
})

/**
 * The clock stands one minute past the end, so the text is the overdue one unless a test changes
 * that. The spaces show the trimming: the name becomes "Tini", and a blank shop name gives "ini
 * pengingat sewa."
 */
const BIKE = {
  itemName: 'Sepeda',
  qty: 1,
  status: 'PICKED_UP',
  startAt: march(13, 8),
  endAt: march(13, 9),
  unit: 'HOUR',
  lateFeePerUnit: 0,
  customerName: ' Tini ',
  shopName: ' ',
  now: march(13, 9, 1),
} as const

test('who has not fetched it yet is told when that can be done', () => {
  expect(rentalReminderMessage({ ...BIKE, status: 'RESERVED', now: march(12) })).toBe(
    'Halo Tini, ini pengingat sewa. Sewa Sepeda (1 unit) bisa diambil mulai 13/03/2026 08:00. Terima kasih 🙏',
  )
})

// Without a fee the whole sentence has to go, rather than speak of Rp 0.
test.each([
  [0, ''],
  [5000, ' Denda telat Rp 5.000 per jam per unit.'],
])('an overdue rental with a late fee of %i', (lateFeePerUnit, fee) => {
  expect(rentalReminderMessage({ ...BIKE, lateFeePerUnit })).toBe(
    'Halo Tini, ini pengingat sewa. Sewa Sepeda (1 unit) sudah lewat jatuh tempo sejak 13/03/2026 09:00.' +
      `${fee} Mohon segera dikembalikan ya. Terima kasih 🙏`,
  )
})
