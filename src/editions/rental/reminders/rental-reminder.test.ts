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

test.each([
  [0, ''],
  [5000, ' Denda telat Rp 5.000 per jam per unit.'],
])('an overdue rental with a late fee of %i', (lateFeePerUnit, fee) => {
  const rental = { itemName: 'Sepeda', qty: 1, endAt: march(13, 9), unit: 'HOUR', lateFeePerUnit } as const
  expect(
    rentalReminderMessage({ ...rental, customerName: ' Tini ', shopName: ' ', now: march(13, 9, 1) }),
  ).toBe(
    'Halo Tini, ini pengingat sewa. Sewa Sepeda (1 unit) sudah lewat jatuh tempo sejak 13/03/2026 09:00.' +
      `${fee} Mohon segera dikembalikan ya. Terima kasih 🙏`,
  )
})
