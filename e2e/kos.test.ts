/*
 * Follows the rent of rooms in the kos edition, from check-in through bills, payments and
 * reminders to check-out, and changes data behind an open page to see it refuse. Pages are worked
 * as a user would, while fixtures and stores write to the same database directly. The sums are
 * carried from step to step, so a changed rent, date or payment alters the figures expected later.
 */
import { expect, type Page } from '@playwright/test'
import { payBill } from '../src/editions/kos/bills/bill-payment-store'
import { KOS_BOOKS } from '../src/editions/kos/testing/kos-books'
import { addRoom, addTenancy } from '../src/editions/kos/testing/kos-fixtures'
import { shiftFigures } from '../src/sales/shifts/shift-store'
import { checkBooks } from '../src/sales/testing/check-books'
import { startShift } from '../src/sales/testing/sale-fixtures'
import { pressUntil } from './rig/counter'
import { test } from './rig/test'

const now = '2026-03-10T09:00'

test('a room is let, billed, paid for and left again', async ({ openShop, page, context }) => {
  const shop = await openShop({
    edition: 'kos',
    now,
    hasPrinter: true,
    viewport: { width: 360, height: 640 },
  })
  // The shift starts with an empty drawer, so the cash expected at the end comes from this test
  // alone.
  const shiftId = await startShift(shop.db, 0)
  await shop.open('/kos')
  await button(page, 'Tambah kamar').click()
  await field(page, 'Nama kamar').fill('Melati 1')
  await field(page, 'Harga sewa per bulan').fill('1000000')
  await button(page, 'Simpan & check-in penyewa').click()

  await button(page, 'Check-in').click()
  await expect(page.getByRole('alert')).toHaveText('Pilih penyewa dulu.')
  await button(page, /Pilih penyewa/).click()
  await field(page, /^Nama$/).fill('Sari')
  await field(page, 'No. HP').fill('081234567890')
  await button(page, 'Tambah & pilih').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await field(page, 'Mulai menempati').fill('2023-03-10')
  // From 10 March 2023 to today there are 36 full months, and the one beginning today is the 37th.
  await expect(page.getByText('Membuat 37 tagihan')).toBeVisible()
  await field(page, 'Mulai menempati').fill('2026-03-10')
  await field(page, /^Tanggal tagihan/).fill('1')
  await page.getByRole('switch').click()
  await field(page, 'Jaminan').fill('1500000')
  // With bills on the 1st, the first period is 10 to 31 March: 22 of 31 days of 1.000.000, which
  // is 709.677.
  await expect(page.getByText('Rp 709.677')).toBeVisible()
  await button(page, 'Check-in').click()

  await button(page, /10 Mar – 31 Mar 2026/).click()
  await button(page, 'Biaya tambahan').click()
  await page.getByRole('radio', { name: 'Listrik' }).click()
  // The comma is a decimal one: 10,5 units at 2.000 add 21.000, which brings the bill to 730.677.
  await field(page, 'Jumlah').fill('10,5')
  await field(page, 'Harga per satuan').fill('2000')
  await button(page, 'Tambahkan').click()
  await expect(button(page, 'Hapus Listrik')).toBeInViewport()
  await button(page, 'Terima pembayaran Rp 730.677').click()
  await field(page, 'Jumlah dibayar').fill('230677')
  await button(page, 'Simpan pembayaran').dblclick()
  await expect(button(page, 'Terima pembayaran Rp 500.000')).toBeVisible()
  // Once something has been paid, the bill takes no more extra charges.
  await expect(button(page, 'Biaya tambahan')).toBeHidden()
  await button(page, 'Cetak').click()
  await expect(page.getByRole('status')).toBeVisible()
  expect(
    shop.printer
      .takePrintout()
      .lines.map(({ text }) => text)
      .join('\n'),
  ).toMatch(/10 Mar - 31 Mar 2026.*DIBAYAR SEBAGIAN/s)

  await shop.setClock('2026-04-07T09:00')
  await shop.restart()
  await button(page, 'Telat bayar 1').click()
  // The 500.000 left from March and the full 1.000.000 of April.
  await expect(page.getByText('Belum dibayar Rp 1.500.000 · 2 tagihan')).toBeVisible()
  await button(page, /April 2026/).click()
  // Answers the chat address within the test, so nothing is sent to the real service.
  await context.route('https://wa.me/**', (route) => route.fulfill({ body: '' }))
  // Listening starts before the click, or the new page could open unnoticed. In its address the
  // leading 0 of the number has become 62.
  const [chat] = await Promise.all([
    context.waitForEvent('page'),
    button(page, 'Ingatkan lewat WhatsApp').click(),
  ])
  await expect(chat).toHaveURL(/6281234567890.*sudah%20lewat%201%20hari/)
  await chat.close()
  await expect(button(page, 'Ingatkan lagi')).toBeVisible()
  await button(page, 'Terima pembayaran Rp 1.000.000').click()
  await page.getByRole('radio', { name: 'Transfer' }).click()
  await button(page, 'Simpan pembayaran').click()
  await expect(button(page, 'Ingatkan lagi')).toBeHidden()

  await shop.open('/kos')
  await button(page, 'Melati 1 · Telat bayar').click()
  await button(page, 'Check-out').click()
  await field(page, 'Potongan kerusakan').fill('200000')
  // The deposit of 1.500.000 less 200.000 for damage and the 500.000 still owed for March.
  await expect(page.getByText('Rp 800.000')).toBeVisible()
  await button(page, 'Check-out & kosongkan kamar').dblclick()
  await expect(page.getByText('Sudah keluar', { exact: true }).filter({ visible: true })).toBeVisible()
  // Cash only: 230.677 paid, plus the deposit of 1.500.000, less the 800.000 given back. April was
  // paid by transfer and stays out.
  expect((await shiftFigures(shop.db, shiftId)).expectedCash).toBe(930_677)
  expect(await checkBooks(shop.db, { edition: KOS_BOOKS })).toEqual([])
})

test('a page that is out of date says so and takes nothing', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'kos', now })
  const billId = await (await addTenancy(shop.db, {}, Date.parse(now))).billId()
  await shop.open(`/kos/bill/${billId}`)
  await button(page, 'Potongan').click()
  await field(page, 'Keterangan potongan').fill('Promo')
  await field(page, 'Besar potongan').fill('5000')
  // Pays behind the page's back while the discount form is open, so the form now rests on an
  // outdated bill.
  await payBill(shop.db, { billId, amount: 400_000, method: 'CASH', userId: null })
  await button(page, 'Tambahkan').click()
  await expect(page.getByRole('alert')).toContainText('tidak bisa diubah lagi')

  // What is typed is left behind only at the second press.
  await button(page, 'Terima pembayaran Rp 600.000').dblclick()
  // The double click counts as one press; otherwise it would already have discarded the form.
  await expect(page.getByText(/belum disimpan/)).toBeVisible()
  await pressUntil(button(page, 'Terima pembayaran Rp 600.000'), field(page, 'Jumlah dibayar'))
  // A detail of 2 marks the second click of a double click, such as one that began on the button
  // that opened this form. It must not save.
  await button(page, 'Simpan pembayaran').dispatchEvent('click', { detail: 2 })
  await field(page, 'Jumlah dibayar').fill('600001')
  await button(page, 'Simpan pembayaran').click()
  await expect(page.getByRole('alert')).toHaveText('Lebih dari sisa tagihan (Rp 600.000).')
  // The single row is the payment made directly; neither the stray click nor the sum that was one
  // rupiah too high added another.
  expect(await shop.db.getAll('SELECT id FROM payments')).toHaveLength(1)
})

test('a tenant gets another rent and another room', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'kos', now: '2026-03-30T09:00' })
  const { contractId, bills } = await addTenancy(shop.db, {}, Date.parse('2026-03-30T09:00'))
  const taken = await addRoom(shop.db, 'Mawar')
  await addRoom(shop.db, 'Melati')
  await shop.open(`/kos/contract/${contractId}`)
  await button(page, 'Ubah harga').click()
  await field(page, 'Harga sewa baru').fill('1100000')
  await button(page, 'Simpan').click()
  await expect(button(page, /April 2026/)).toContainText('Rp 1.100.000')

  await button(page, 'Pindah kamar').click()
  // Mawar is let after the choice of rooms has been opened. The page still offers it, and the move
  // is refused only when it is confirmed.
  await addTenancy(shop.db, { roomId: taken })
  await button(page, 'Pindahkan').click()
  await expect(page.getByRole('alert')).toContainText('baru saja terisi')
  await page.getByRole('radio', { name: 'Melati' }).click()
  await button(page, 'Pindahkan').click()
  await expect(button(page, 'Pindahkan')).toBeHidden()
  // The bill already begun keeps its room; the next one carries the new room and the new rent.
  expect((await bills()).slice(0, 2)).toMatchObject([
    { subject: '1' },
    { subject: 'Melati', total: 1_100_000 },
  ])
})

/**
 * The exact option has no effect on a regular expression, so patterns carry their own anchors
 * where part of a name would match too much.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name })
