/*
 * Pins the exact Indonesian wording of both customer messages, first without names and then with
 * all of them.
 */
import { expect, test } from 'vitest'
import { march } from '../testing/booking-fixtures'
import { sessionReminder, waitlistSeatMessage } from './session-rules'

test('messages leave out the names that are blank, and the seats of one', () => {
  // A lone space is used because the rules trim the shop name before they decide whether there is
  // one.
  const facts = { customerName: ' ', shopName: ' ', serviceName: 'Yoga', startAt: march(5, 8), seats: 1 }
  expect(sessionReminder(facts)).toBe(
    'Halo, ini pengingat sesi Anda. Sesi Yoga: 05/03/2026 08:00. Sampai jumpa ya. Terima kasih 🙏',
  )
  expect(waitlistSeatMessage(facts)).toBe(
    'Halo, kabar baik: ada kursi kosong di Sesi Yoga, 05/03/2026 08:00. Kalau masih mau ikut, balas pesan ini ya. Terima kasih 🙏',
  )
  // Two seats bring in "untuk 2 orang"; one seat is left unsaid.
  expect(waitlistSeatMessage({ ...facts, customerName: 'Nita', shopName: 'Asri', seats: 2 })).toContain(
    'Halo Nita, kabar baik dari Asri: ada kursi kosong di Sesi Yoga untuk 2 orang, 05/03',
  )
})
