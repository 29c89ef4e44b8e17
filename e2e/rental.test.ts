/*
 * Plays the life of a rental through its pages: booking, pickup, extension, return, loss, no-show
 * and cancelling. Fixtures write the starting state straight into the shop's database, the page
 * does the step under test, and the amounts are then read back from the page, the database or an
 * exported report. Several tests move the clock or write behind an open page, to see that it acts
 * on the present state. Most end with a check that the books balance.
 */
import { expect, type Page } from '@playwright/test'
import { getOwner } from '../src/core/access/user-store'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { extendRental } from '../src/editions/rental/extension/extension-store'
import { listOpenRentals } from '../src/editions/rental/rentals/rental-store'
import { addRentalItem, book, bringBack, rentOut } from '../src/editions/rental/testing/rental-fixtures'
import { DOUBLE_TAP_MS } from '../src/platform/double-tap'
import { openShift, shiftFigures } from '../src/sales/shifts/shift-store'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

const now = '2026-03-30T09:00'
/**
 * Nine in the morning of a day in March 2026. Days past 31 run on into April, so at(32) is 1
 * April.
 */
const at = (day: number) => new Date(2026, 2, day, 9).getTime()

test('a tent is booked, picked up, extended and comes back late and torn', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'rental', demo: true, now })
  // The shift opens with nothing in it and before the first payment, so its expected cash is just
  // what this rental brings in and gives back.
  const shiftId = await openShift(shop.db, { openingBalance: 0, userId: (await getOwner(shop.db))?.id ?? '' })
  await button(page, 'Tenda Dome 4 Orang').click()
  await expect(page.getByRole('radio', { name: 'Tenda Dome 4 Orang' })).toBeChecked()
  await page.getByLabel('Jumlah unit').fill('6')
  // Asking for 6 of 5 units blocks saving by the button itself, while a missing customer is
  // reported only when it is pressed.
  await expect(page.getByText('Hanya 5 unit tersedia di waktu itu.')).toBeVisible()
  await expect(button(page, 'Simpan sewa')).toBeDisabled()
  await page.getByLabel('Jumlah unit').fill('2')
  await button(page, 'Simpan sewa').click()
  await expect(page.getByRole('alert')).toHaveText('Pilih pelanggan dulu.')
  await button(page, 'Pilih pelanggan').click()
  await button(page, 'Dimas Wicaksana').click()
  await expect(page.getByRole('radio', { name: 'Transfer' })).toBeInViewport()
  await button(page, 'Simpan sewa').click()

  await button(page, 'Sudah diambil').click()
  await button(page, 'Perpanjang').click()
  // One day from 30 March 09:00 ends on the 31st; the extension adds a day, to 1 April 09:00.
  await expect(main(page)).toContainText('Jatuh tempo baru01/04/2026 09:00')
  await button(page, 'Simpan perpanjangan').click()
  await expect(main(page)).toContainText('Diperpanjang +1 hari')

  // The evening of 31 March is still before the new end, so the return would be on time.
  await shop.setClock('2026-03-31T20:00')
  await button(page, 'Barang kembali').click()
  await expect(main(page)).toContainText('Tepat waktu')
  // Left open over night, the page does not settle it as of the evening.
  await shop.setClock('2026-04-01T11:00')
  // The page has to work out the lateness again by itself: 11:00 on 1 April is two hours past the
  // end and counts as a day.
  await page.clock.fastForward(60_000)
  await expect(main(page)).toContainText('Terlambat 1 hari')
  await page.getByLabel('Ganti rugi kerusakan').fill('30000')
  await page.getByLabel('Catatan kerusakan').fill('Pintu\nsobek')
  await expect(main(page)).toContainText('Dibayar sekarangRp 200.000')
  // Switched on, the amount goes on the customer's debt and nothing is paid now. It is switched
  // off again, so the 200.000 is paid after all.
  const onKasbon = page.getByRole('switch', { name: /kasbon/ })
  await onKasbon.click()
  await expect(main(page)).toContainText('Dibayar sekarangRp 0')
  await onKasbon.click()
  // The second click must not settle the rental again; the cash and the books below would show it.
  await button(page, 'Selesaikan pengembalian').dblclick()
  await expect(page.getByLabel('Kembalikan deposit Rp 120.000')).toBeVisible()

  await page.goBack()
  // The comparison folds white space, so the note fits whether its line break was kept or became a
  // space.
  await expect(main(page)).toContainText('Pintu sobek')
  // The 200.000 paid now and the 80.000 kept from the deposit make 280.000; the other 120.000 was
  // handed back.
  expect((await shiftFigures(shop.db, shiftId)).expectedCash).toBe(280_000)
  await shop.expectBalancedBooks()

  await shop.open('/report/rental-fees')
  const { text } = await sharedBy(button(page, 'CSV'))
  // The same 80.000 in the report: 50.000 for being late and 30.000 for the damage.
  expect(text).toContain('Tenda Dome 4 Orang;50000;30000;80000')
})

test('a new rental names the total that is asked for when it comes back', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'rental', now, settings: { taxRate: 11 } })
  await addRentalItem(shop.db)
  await shop.open('/rental/new')
  // A day for 50.000 with its tax, and the deposit of 100.000.
  await expect(main(page)).toContainText('PPN / layananRp 5.500')
  // The deposit bears no tax: 50.000 + 5.500 + 100.000 = 155.500. Taxed as well, it would bring
  // the tax to 16.500.
  await expect(main(page)).toContainText('Total tagihanRp 155.500')
})

test('a late renter is reminded, and pays by transfer for a damage with its photo', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'rental', demo: true, now })
  await shop.open('/rentals')
  const chats: URL[] = []
  // The page's `open` is replaced by one that hands the address to the test, so no chat window
  // opens. The call arrives a little later, which is why the first address is polled for.
  await page.exposeFunction('open', (url: string) => void chats.push(new URL(url)))
  await button(page, 'Ingatkan lewat WhatsApp').click()
  await expect.poll(() => chats.at(0)?.pathname).toBe('/6285755500172')
  expect(chats[0]?.searchParams.get('text')).toContain('sudah lewat jatuh tempo sejak 29/03/2026 21:00')

  await button(page, 'Kamera Mirrorless · Laras').first().click()
  await button(page, 'Barang kembali').click()
  await page.getByLabel('Ganti rugi kerusakan').fill('50000')
  // The wait for the file chooser starts together with the click, as the event could otherwise be
  // missed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'Pilih foto').click()])
  await chooser.setFiles('assets/editions/rental/icon-192.png')
  await button(page, 'Pakai foto').click()
  await expect(button(page, 'Hapus foto')).toBeVisible()
  const transfer = page.getByRole('radio', { name: 'Transfer' })
  // The way of paying has to be in sight without scrolling, even with the photo on the page.
  await expect(transfer).toBeInViewport()
  await transfer.click()
  await button(page, 'Selesaikan pengembalian').click()
  await expect(page.getByLabel('Kembalikan deposit Rp 850.000')).toBeVisible()

  await page.goBack()
  // The chosen file is a PNG, but the photo is kept as a JPEG inside the data itself.
  await expect(page.getByRole('img', { name: 'Foto kerusakan' })).toHaveAttribute('src', /^data:image\/jpeg/)
  // The whole list is compared: no payment was booked as cash, and the 850.000 of deposit handed
  // back is no row here.
  expect(await shop.db.getAll('SELECT method, amount FROM payments ORDER BY amount')).toEqual([
    { method: 'TRANSFER', amount: 150_000 },
    { method: 'TRANSFER', amount: 400_000 },
  ])
  await shop.expectBalancedBooks()
})

test('a no-show is closed after a question, and a loss goes on kasbon', async ({ openShop, page }) => {
  const settings = { noShowPolicy: 'KEEP_PERCENT', noShowPercent: 40 } as const
  const shop = await openShop({ edition: 'rental', now, settings })
  const item = await addRentalItem(shop.db, { stock: 5 })
  const { id: customerId } = await addCustomer(shop.db, { name: 'Tini' })
  // Both bookings should have been picked up well before now, 30 March, so either can be closed as
  // a no-show. The third rental is already with its customer.
  for (const day of [20, 21]) await book(shop.db, item, at(day))
  await rentOut(shop.db, item, at(29), { customerId })
  await shop.open('/rentals')

  // The second click of the pair must not confirm the dialog that the first one opened, so all
  // three rentals are still open afterwards.
  await button(page, 'Batalkan · deposit kembali Rp 60.000').first().dblclick({ delay: 60 })
  // 40 percent of a deposit of 100.000 is kept, and 60.000 goes back, as the button says.
  await expect(page.getByRole('dialog')).toContainText('Toko menahan Rp 40.000 dari DP')
  expect(await listOpenRentals(shop.db)).toHaveLength(3)
  await page.getByRole('dialog').getByRole('button', { name: 'Tidak diambil' }).dblclick({ delay: 60 })
  // Three deposits of 100.000 were held and one is settled. Had the double click closed the second
  // no-show too, 100.000 would be left.
  await expect(page.getByText('Deposit dipegang: Rp 200.000')).toBeVisible()
  await button(page, 'Tenda · Tini').click()
  await button(page, 'Hilang / tidak dikembalikan').click()
  await expect(page.getByRole('dialog')).toContainText('Kurangnya Rp 50.000 dicatat sebagai kasbon')
  await page.getByRole('dialog').getByRole('button', { name: 'Hilang' }).click()
  await expect(button(page, 'Lihat struk')).toBeVisible()
  await page.goBack()
  await expect(button(page, 'Tenda · Hilang')).toBeVisible()
  // Of three rentals, one was closed as a no-show and one as lost; the second booking stays open.
  expect(await listOpenRentals(shop.db)).toHaveLength(1)
  const closed = await shop.db.getFirst<{ id: string }>("SELECT id FROM rentals WHERE status = 'EXPIRED'")
  await shop.open(`/rental/${closed?.id}`)
  await expect(main(page)).toContainText('Deposit dikembalikanRp 60.000')
  await shop.expectBalancedBooks()
})

test('a late cancel on a page that was left open is late in its question too', async ({ openShop, page }) => {
  const settings = { noShowPolicy: 'KEEP_DP', cancelCutoffHours: 24 } as const
  const shop = await openShop({ edition: 'rental', now: '2026-03-30T09:58', settings })
  // Pickup is on 31 March at 10:00, so with 24 hours the free cancelling ends on 30 March at
  // 10:00. The page opens two minutes before that.
  const id = await book(shop.db, await addRentalItem(shop.db), new Date('2026-03-31T10:00').getTime())
  await shop.open(`/rental/${id}`)
  // Three minutes too late now, and no timers are forwarded: the question has to look at the time
  // when the button is pressed. It then names the whole deposit of 100.000.
  await shop.setClock('2026-03-30T10:03')
  await button(page, 'Batalkan sewa').click()
  await expect(page.getByRole('dialog')).toContainText('Toko menahan Rp 100.000 dari DP')
  await page.getByRole('dialog').getByRole('button', { name: 'Batalkan sewa' }).click()
  await expect(main(page)).toContainText('Dibatalkan')
  await expect(main(page)).not.toContainText('Deposit dikembalikan')
})

test('a quick second tap meets no button that has taken the place of the first', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'rental', now, viewport: { width: 360, height: 640 } })
  const { id: customerId } = await addCustomer(shop.db, { name: 'Tini', phone: '081234567890' })
  const id = await rentOut(shop.db, await addRentalItem(shop.db), at(29), { customerId })
  await shop.open(`/rental/${id}`)
  // A chat that opens shows itself in the title, which can be read without a second window.
  await page.evaluate(() => {
    window.open = () => {
      document.title = 'Chat'
      return null
    }
  })
  // The place is measured beforehand, since the taps go to bare coordinates. A click on a located
  // button would wait for that button and could not hit whatever has replaced it.
  const { x, y } = (await button(page, 'Perpanjang').boundingBox()) ?? { x: 0, y: 0 }
  // However slow the machine, the second tap comes soon.
  await page.clock.pauseAt('2026-03-30T10:00')
  await page.touchscreen.tap(x + 60, y + 20)
  await page.clock.runFor(100)
  const chat = await button(page, 'Ingatkan lewat WhatsApp').boundingBox()
  // Proves that the reminder button now begins exactly where the first one did; otherwise the
  // second tap might miss it and the test would pass for nothing.
  expect(chat).toMatchObject({ x, y })
  await page.touchscreen.tap(x + 65, y + 24)
  // Time stands still except for these runs, so the second tap falls 100 ms after the first. Once
  // DOUBLE_TAP_MS has passed, the same tap counts.
  await page.clock.runFor(DOUBLE_TAP_MS)
  await expect(page).not.toHaveTitle('Chat')
  await page.touchscreen.tap(x + 65, y + 24)
  await expect(page).toHaveTitle('Chat')
})

test('pages that were overtaken say so and write nothing', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'rental', now })
  const item = await addRentalItem(shop.db)
  await addCustomer(shop.db, { name: 'Tini' })
  const id = await rentOut(shop.db, item, at(29))

  await shop.open('/rental/new')
  await button(page, 'Pilih pelanggan').click()
  await button(page, 'Tini').click()
  await expect(page.getByText('Tersedia 1 dari 2 unit')).toBeVisible()
  // Takes the last free unit behind the page, which still shows 1 of 2 as available.
  await book(shop.db, item, at(29))
  await button(page, 'Simpan sewa').click()
  await expect(page.getByText('Semua unit sudah disewa di waktu itu.')).toBeVisible()

  await shop.open(`/rental/${id}`)
  await button(page, 'Perpanjang').click()
  // The rental ran 3 days from 29 March, to at(32). Two more make the 5 that the page shows, so
  // its own extension was not added on top.
  await extendRental(shop.db, { id, endAt: at(32) }, 2)
  await button(page, 'Simpan perpanjangan').click()
  await expect(page.getByRole('alert')).toContainText('sudah berubah di layar lain')
  await expect(main(page)).toContainText('Lama sewa5 hari')
  // The note on the extension is put into words when it is shown, so it follows the language.
  await shop.changeSettings({ locale: 'en' })
  await expect(main(page)).toContainText('Extended +2 day(s)')
  await shop.changeSettings({ locale: 'id' })

  await button(page, 'Barang kembali').click()
  await expect(main(page)).toContainText('Tepat waktu')
  await bringBack(shop.db, id, at(30))
  await button(page, 'Selesaikan pengembalian').click()
  await expect(page.getByText('Sewa ini sudah selesai.')).toBeVisible()
  // The one order comes from the return made behind the page; a second would mean that the page
  // had settled it again.
  expect(await shop.db.getAll('SELECT id FROM orders')).toHaveLength(1)
})

/**
 * Names match in part and in any case, so a button with more text than the name is found too.
 * Where several fit, the tests take the first.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name })
const main = (page: Page) => page.getByRole('main')
