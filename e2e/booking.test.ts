/*
 * Plays through a day in each mode of the booking edition: walk-in queue, appointments, drop-offs
 * and class sessions. Records are seeded through the stores, and the pages then take them from
 * booking to payment through the one shared cart. That cart remembers which record it came from,
 * so paying it settles the record, and a second record has to wait or replace it. Where a store
 * call comes while a page is open, it stands for another screen, and the page must refuse what is
 * out of date. The longer days end by checking that the books balance.
 */
import { expect, type Page } from '@playwright/test'
import { EMPTY_GROUP, saveAddonGroup } from '../src/catalog/options/addon-store'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { cancelAppointment, createAppointment } from '../src/editions/booking/appointments/appointment-store'
import { cancelTicket, createTicket } from '../src/editions/booking/queue/queue-store'
import { addBooking } from '../src/editions/booking/sessions/seat-store'
import { cancelSession, listSessionsDay } from '../src/editions/booking/sessions/session-store'
import {
  addService,
  appointmentInput,
  seatsIn,
  ticketInput,
} from '../src/editions/booking/testing/booking-fixtures'
import { startShift } from '../src/sales/testing/sale-fixtures'
import { button, field, radio, tapTwice } from './rig/counter'
import { test } from './rig/test'

/**
 * The day is put behind a fixed zero, so it has to be a single digit from 1 to 9. The offset is
 * written out, so the time does not depend on the zone of the machine that runs the test.
 */
const at = (day: number, clock: string) => new Date(`2026-03-0${day}T${clock}:00+07:00`).getTime()
const now = '2026-03-05T09:20:00+07:00'
const NOW = Date.parse(now)
const press = (page: Page, name: string | RegExp) => button(page, name).click()
const confirm = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const choose = (page: Page, name: string) => radio(page, name).click()
/**
 * Takes the first visible match, since the same words may stand in several places; it proves that
 * a text can be seen, not that it is there once.
 */
const shown = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible()

/**
 * Needs a filled cart and ends when a new sale is offered. Waiting for that matters, because the
 * steps that follow read what the payment has stored.
 */
async function payCart(page: Page) {
  await press(page, /^Bayar/)
  await press(page, /^Selesaikan/)
  await expect(page.getByRole('button', { name: 'Transaksi baru' })).toBeVisible()
}

test('a day of the walk-in queue', async ({ openShop, page }) => {
  const shop = await openShop({
    edition: 'booking',
    bookingMode: 'WALK_IN',
    now,
    settings: { staffNames: 'Ani\nBudi' },
  })
  const service = await addService(shop.db)
  await addService(shop.db, { name: 'Cuci', price: 20_000 })
  await startShift(shop.db)
  // One ticket from the evening before and two from today. The button counts two, and the next
  // number is 3 although it is the fourth ticket, so numbers and counts go by day.
  await createTicket(shop.db, ticketInput(service), at(4, '20:00'))
  await createTicket(shop.db, ticketInput(service), NOW)
  const gone = await createTicket(shop.db, ticketInput(service, { customerName: 'Pak Joko' }), NOW)
  await shop.restart()
  await press(page, 'Antrean (2)')
  const onTicket = (number: number, name: string) =>
    page.getByRole('group', { name: `Nomor ${number}` }).getByRole('button', { name })

  await press(page, 'Antrean baru')
  await page.getByLabel('Nama pelanggan').fill('Bu Sri')
  await choose(page, 'Potong')
  await choose(page, 'Ani')
  // The double click must draw one number: a second ticket would raise the waiting count that is
  // checked below.
  await page.getByRole('button', { name: 'Ambil nomor antrean' }).dblclick()
  await shown(page, 'Potong · Rp 80.000 · Ani')
  // The second click may land on whatever has taken the place of 'Mulai'. The ticket must stay in
  // service and not be finished by it, hence 'Selesai hari ini 0'.
  await onTicket(3, 'Mulai').dblclick({ delay: 60 })
  await shown(page, 'Menunggu 2 · Dilayani 1 · Selesai hari ini 0')

  // Cancelled behind the page, which still shows the ticket and its button. Cancelling it again
  // has to be answered with a message.
  await cancelTicket(shop.db, gone.id)
  await onTicket(2, 'Batalkan').click()
  await confirm(page, 'Batalkan')
  await shown(page, 'Antrean ini sudah berubah di layar lain')
  await press(page, 'Tutup antrean kemarin')
  await confirm(page, 'Tutup antrean kemarin')
  await expect(page.getByText('dari hari sebelumnya')).toBeHidden()

  await onTicket(1, 'Selesai').click()
  await shown(page, 'Dari antrean 1')
  await page.goBack()
  await onTicket(3, 'Selesai').click()
  await shown(page, 'Selesaikan atau kosongkan pesanan dari antrean 1 dulu.')
  // Ticket 1 is in the cart but not paid. Emptying the cart gives it back to the queue, where it
  // is counted as waiting at the end, while ticket 3 is paid.
  await confirm(page, 'Kosongkan')
  await onTicket(3, 'Selesai').click()
  await payCart(page)

  await shop.open('/queue')
  await shown(page, 'Menunggu 1 · Dilayani 0 · Selesai hari ini 1')
  // The order carries the queue number and the name of the staff over from the ticket.
  expect(await shop.db.getAll('SELECT queue_no, staff_name FROM orders')).toEqual([
    { queue_no: 3, staff_name: 'Ani' },
  ])
  await shop.expectBalancedBooks()
})

test('a booked service asks for its required options before it is paid', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'booking' })
  // No option is preset, so the cashier has to choose one before the service can go into the cart.
  const option = { id: null, isDefault: false, isAvailable: true }
  const length = await saveAddonGroup(shop.db, {
    ...EMPTY_GROUP,
    name: 'Panjang rambut',
    isRequired: true,
    options: [
      { ...option, name: 'Pendek', price: 0 },
      { ...option, name: 'Panjang', price: 60_000 },
    ],
  })
  const service = await addService(shop.db, { price: 200_000, addonGroupIds: [length] })
  await createTicket(shop.db, ticketInput(service))
  await shop.open('/queue')
  await press(page, 'Selesai')
  // Closing the question leaves the ticket as it was, so it can be finished again right after.
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup' }).click()
  // 200.000 plus 60.000 makes 260.000, and the short cut adds nothing. The second round has to
  // replace the first: the cart asks for 200.000, not for the sum of both.
  for (const [name, price] of [
    ['Panjang', '260.000'],
    ['Pendek', '200.000'],
  ] as const) {
    await press(page, 'Selesai')
    await choose(page, name)
    await press(page, `Tambah · Rp ${price}`)
    await button(page, `Bayar Rp ${price}`).waitFor()
    await page.goBack()
  }
})

test('a day of appointments, with their deposits', async ({ openShop, page }) => {
  const settings = { staffNames: 'Ani\nBudi', clashMode: 'BLOCK', noShowPolicy: 'KEEP_PERCENT' } as const
  const shop = await openShop({ edition: 'booking', bookingMode: 'APPOINTMENT', now, settings })
  const service = await addService(shop.db, { durationMin: 60 })
  await addCustomer(shop.db, { name: 'Bu Sri', phone: '081234567890' })
  const { id: customerId } = await addCustomer(shop.db, { name: 'Pak Joko' })
  await startShift(shop.db)
  const book = (startAt: number, fields = {}) =>
    createAppointment(shop.db, appointmentInput(service, startAt, { customerId, ...fields }))
  await book(at(5, '10:00'), { staffName: 'Ani', deposit: 100_000 })
  // Starts at 23:30 the day before and lasts an hour, so it reaches into today. It is listed as
  // carried over, but the count on the button stays at the three that start today.
  await book(at(4, '23:30'))
  const late = await book(at(5, '15:00'), { deposit: 40_000, depositMethod: 'TRANSFER' })
  await book(at(5, '15:30'))
  await shop.restart()
  await press(page, 'Janji temu (3)')
  await shown(page, 'lanjut dari kemarin')
  // 15:00–16:00 and 15:30–16:30 overlap, and both of them are marked.
  await expect(page.getByText('Bentrok', { exact: true })).toHaveCount(2)

  await press(page, 'Janji baru')
  await press(page, 'Simpan janji')
  await shown(page, 'Pilih pelanggan dulu.')
  await press(page, 'Pilih pelanggan')
  await press(page, /Bu Sri/)
  await choose(page, 'Ani')
  await page.getByLabel('DP (uang muka)').fill('30000')
  // The start proposed by the form falls into Ani's hour from 10:00. Because the shop blocks
  // clashes, saving is refused and the notice is then there twice.
  await shown(page, 'Ani sudah punya janji di jam ini.')
  await press(page, 'Simpan janji')
  await expect(page.getByText('Jadwal ini bentrok')).toHaveCount(2)
  // A dot is taken for the colon. 11:00 is just when Ani's other appointment ends, and touching it
  // is no clash.
  await page.getByLabel('JJ:MM').fill('11.00')
  await shown(page, 'Selesai sekitar 12:00 (60 menit)')
  await expect(page.getByText('Jadwal ini bentrok')).toHaveCount(0)
  await press(page, 'Simpan janji')

  await press(page, '10:00–11:00 Pak Joko')
  await press(page, 'Tidak datang')
  // Half of the 100.000 is kept, as the share for somebody who did not come. The cancellation
  // further down keeps nothing.
  await shown(page, 'Toko menahan Rp 50.000 dari DP, Rp 50.000 dikembalikan')
  await confirm(page, 'Tidak datang')
  await shown(page, 'DP dikembalikan: Rp 50.000')
  await page.goBack()

  await press(page, '15:00–16:00 Pak Joko')
  await press(page, 'Batalkan janji')
  // A transfer never was in the drawer.
  await shown(page, 'Toko menahan Rp 0 dari DP, Rp 40.000 (lewat transfer) dikembalikan')
  // The appointment is cancelled elsewhere while the question is open. Confirming must not pay the
  // deposit back a second time; the page shows what was returned and says that it has changed.
  await cancelAppointment(shop.db, late)
  await confirm(page, 'Batalkan janji')
  await shown(page, 'DP dikembalikan: Rp 40.000')
  await shown(page, 'Janji ini sudah berubah di layar lain')
  await page.goBack()

  await press(page, '15:30–16:30 Pak Joko')
  // Its cart goes with it, and keeps nobody else from paying.
  await press(page, 'Selesai & bayar')
  await shown(page, 'Dari janji 15:30')
  await page.goBack()
  await press(page, 'Batalkan janji')
  // The pattern covers the whole sentence, so nothing about a deposit may follow: this appointment
  // has none.
  await shown(page, /^Janji ini dibatalkan\.$/)
  await confirm(page, 'Batalkan janji')
  await shown(page, /^Dibatalkan$/)
  await page.goBack()

  await press(page, '11:00–12:00 Bu Sri')
  await press(page, 'Batalkan janji')
  await shown(page, 'DP Rp 30.000 dicatat keluar dari laci kas')
  await confirm(page, 'Batal')
  await press(page, 'Selesai & bayar')
  await shown(page, 'Dari janji 11:00')
  await page.goBack()
  // The cart was filled with the old deposit and the new one is not saved yet, so payment is held
  // back until it is.
  await page.getByLabel('DP (uang muka)').fill('25000')
  await press(page, 'Selesai & bayar')
  await shown(page, /^Perubahan di halaman ini belum disimpan/)
  await press(page, 'Simpan perubahan')
  await shop.open('/cart')
  await payCart(page)
  await shop.open('/appointments')
  await press(page, '11:00–12:00 Bu Sri')
  await press(page, 'Lihat struk')
  // 80.000 less the new deposit of 25.000 leaves 55.000. With the earlier 30.000 it would be
  // 50.000, so the waiting cart must have followed the change.
  await shown(page, /55\.000/)
  await shop.expectBalancedBooks()
})

test('leaving a mode with open records is asked about, and changes the cashier at once', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'booking', bookingMode: 'APPOINTMENT', now })
  await createAppointment(shop.db, appointmentInput(await addService(shop.db), NOW, { deposit: 75_000 }))
  await shop.open('/settings/booking')
  await page.getByRole('radio').first().click()
  await press(page, 'Simpan')
  // The question names the deposit that is still held. Until it is answered nothing may be stored,
  // which is why the setting is read from the database after 'Batal'.
  await shown(page, 'Rp 75.000')
  await confirm(page, 'Batal')
  const mode = () => shop.db.getFirst("SELECT value FROM shop_settings WHERE key = 'bookingMode'")
  expect(await mode()).toEqual({ value: 'APPOINTMENT' })

  await press(page, 'Simpan')
  await page.getByRole('dialog').getByRole('button').first().click()
  await expect(page.getByRole('button', { name: 'Tersimpan' })).toBeVisible()
  await page.goBack()
  // The cashier shows the queue after going back, without a restart.
  await expect(page.getByRole('button', { name: 'Antrean' })).toBeVisible()
})

test('a day of drop-offs', async ({ openShop, page }) => {
  const settings = { noShowPolicy: 'KEEP_DP' } as const
  const shop = await openShop({ edition: 'booking', bookingMode: 'WORK_ORDER', now, settings, demo: true })
  await startShift(shop.db)
  await shop.restart()
  await press(page, 'Titipan (1)')
  await press(page, 'Titipan baru')
  await press(page, 'Pilih pelanggan')
  await press(page, /Pak Hendra/)
  await press(page, 'Tambahkan ke daftar')
  await field(page, /^DP/).fill('30000')
  await press(page, 'Simpan titipan')
  // The demo shop already has two drop-offs of this day, so the new one gets number 003.
  await shown(page, 'T-20260305-003')
  await press(page, 'Mulai dikerjakan')
  await press(page, 'Tandai siap diambil')
  await press(page, 'Diambil & bayar')
  await press(page, /^Bayar/)
  // The deposit of 30.000 is more than the 25.000 to pay. The remaining 5.000 is announced before
  // the payment and shown once more after it.
  await shown(page, 'Sisa DP Rp 5.000 dikembalikan ke pelanggan')
  await press(page, /^Selesaikan/)
  await expect(page.getByRole('group', { name: /^Sisa DP/ })).toContainText('Rp 5.000')
  await expect(button(page, 'Transaksi baru')).toBeVisible()

  await shop.setClock('2026-03-14T10:00:00+07:00')
  await shop.open('/report/work-orders')
  // A range over the text has one rectangle for each line it takes up, so a count of 1 means that
  // the number is not broken in the table.
  const linesOfNumber = page.getByRole('cell', { name: 'T-20260305-002' }).evaluate((cell) => {
    const text = document.createRange()
    text.selectNodeContents(cell)
    return text.getClientRects().length
  })
  expect(await linesOfNumber).toBe(1)

  await shop.open('/work-orders')
  await press(page, 'T-20260305-001 Bu Ratna')
  await press(page, 'Batalkan titipan')
  await shown(page, 'Toko menahan Rp 10.000 dari DP, Rp 0 dikembalikan')
  await confirm(page, 'Batalkan titipan')
  await expect(button(page, 'Tandai siap diambil')).toBeHidden()
  await shop.open('/report/dp-work-orders')
  await shown(page, 'Tidak ada DP yang sedang ditahan.')
  // Under this policy the shop keeps the whole deposit of a cancelled drop-off. The 10.000 are
  // booked as an order of their own, next to the 25.000 from the pickup.
  expect(await shop.db.getAll('SELECT grand_total FROM orders ORDER BY paid_at')).toEqual([
    { grand_total: 25_000 },
    { grand_total: 10_000 },
  ])
  await shop.expectBalancedBooks()
})

test('a day of class sessions', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'booking', bookingMode: 'SESSION', now, demo: true })
  await startShift(shop.db)
  await page.evaluate(() => {
    // The chat is not opened: the address is decoded and left on the body, where the test can read
    // the number and the message.
    window.open = (url) => {
      document.body.dataset.chat = decodeURIComponent(String(url))
      return null
    }
  })
  const party = (name: string, label: string) =>
    page.getByRole('group', { name }).getByRole('button', { name: label })
  const pick = async (name: RegExp) => {
    await press(page, 'Pilih pelanggan')
    await press(page, name)
  }

  await shop.open('/sessions')
  await shown(page, '2/2 kursi · Penuh')
  await press(page, '10:00–11:00 Kelas Pilates')
  await expect(button(page, 'Daftarkan')).toBeDisabled()
  for (const name of [/Mbak Wulan/, /Mas Bayu/]) {
    await pick(name)
    await tapTwice(page, 'Masuk daftar tunggu')
  }
  await expect(page.getByText(/^Antrean \d/)).toHaveCount(2)
  // Telling somebody about a free seat makes no sense while the class is full, so the button has
  // to be off until one is given up.
  await expect(party('Mbak Wulan', 'Kabari kursi kosong')).toBeDisabled()

  await party('Bu Nita', 'Tidak datang').click()
  await confirm(page, 'Tidak datang')
  // The seat is offered to the one who has waited longest. Mas Bayu, who is second, can still be
  // told.
  await shown(page, 'Kursi kosong: Mbak Wulan (1 kursi)')
  await party('Mas Bayu', 'Kabari kursi kosong').click()
  await shown(page, 'Sudah dikabari')
  await expect(page.locator('body')).toHaveAttribute('data-chat', /6281200003302.*Halo Mas Bayu, kabar baik/)
  // The double click must move her once. Bu Nita had held both seats, so after her absence and
  // this move one of two is taken.
  await party('Mbak Wulan', 'Pindahkan ke sesi').dblclick({ delay: 60 })
  await shown(page, '1 dari 2 kursi terisi')

  await party('Mbak Wulan', 'Hadir & bayar').click()
  await payCart(page)
  await shop.open('/sessions')
  await press(page, '10:00–11:00 Kelas Pilates')
  await expect(party('Mbak Wulan', 'Lihat struk')).toBeVisible()

  const pilates = (await listSessionsDay(shop.db, NOW))[1]?.id ?? ''
  // Takes the last seat behind the page. Mas Bayu is still offered it there, so the seats have to
  // be counted again at the moment of moving him.
  await addBooking(shop.db, seatsIn(pilates, 1))
  await party('Mas Bayu', 'Pindahkan ke sesi').click()
  await shown(page, 'Kursi sudah terisi lagi.')
  // Now the whole session is cancelled behind the page. Saving is refused, and the buttons for
  // payment go away with the message.
  await cancelSession(shop.db, pilates)
  await press(page, 'Simpan perubahan')
  await shown(page, 'Sesi ini sudah berubah di perangkat lain.')
  await expect(button(page, 'Hadir & bayar')).toBeHidden()

  await page.goBack()
  await shown(page, '2 sesi')
  await press(page, 'Hari berikutnya')
  await press(page, 'Sesi baru')
  await choose(page, 'Kelas Yoga')
  await field(page, /^Jumlah kursi/).fill('0')
  await press(page, 'Simpan sesi')
  // Zero seats are refused with the range, and the form stays open for the correction.
  await shown(page, 'Isi jumlah kursi 1 sampai 999.')
  await field(page, /^Jumlah kursi/).fill('3')
  await tapTwice(page, 'Simpan sesi')
  await press(page, '09:00–10:00 Kelas Yoga')
  await pick(/Bu Nita/)
  const newcomer = page.getByRole('group', { name: 'Tambah peserta · 3 kursi tersisa' })
  // Four seats in a class of three: a party is refused as a whole and not partly booked.
  await newcomer.getByRole('textbox', { name: 'Jumlah kursi' }).fill('4')
  await press(page, 'Daftarkan')
  await shown(page, 'Kursi tidak cukup. Sisa 3.')
  await field(page, 'Jumlah kursi').fill('1')
  await field(page, /^Catatan sesi/).fill('Bawa matras')
  await tapTwice(page, 'Daftarkan')
  await shown(page, '1 dari 3 kursi terisi')
  // The note has been typed but not saved. Adding a participant refreshes the session and must not
  // wipe it out.
  await expect(field(page, /^Catatan sesi/)).toHaveValue('Bawa matras')

  // The class was planned without a variant: whoever pays says which.
  for (const variant of [
    ['Umum', 90_000],
    ['Mahasiswa', 45_000],
  ])
    await shop.db.run(
      `INSERT INTO product_variants (id, product_id, name, price, created_at, updated_at)
       SELECT ?1, id, ?1, ?2, 1, 1 FROM products WHERE name = 'Kelas Yoga'`,
      variant,
    )
  await press(page, 'Simpan perubahan')
  await press(page, '09:00–10:00 Kelas Yoga')
  await party('Bu Nita', 'Hadir & bayar').click()
  await press(page, /^Mahasiswa/)
  await button(page, 'Bayar Rp 45.000').waitFor()
  await page.goBack()
  // The same participant is sent to the till again with another variant. The cart must then ask
  // for 90.000 and not for 135.000, the sum of both.
  await party('Bu Nita', 'Hadir & bayar').click()
  await press(page, /^Umum/)
  await button(page, 'Bayar Rp 90.000').waitFor()
  await shop.open('/reminders')
  await shown(page, 'Bu Nita')

  await shop.open('/report/session-occupancy')
  await shown(page, '3/8 kursi')
  await shop.expectBalancedBooks()
})
