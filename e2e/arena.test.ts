/*
 * Drives the arena edition in a browser through play, snacks, bookings, deposits and payment. Each
 * test opens its own shop, with a set clock where times or sums are checked, seeds it through
 * stores and fixtures, and then presses what a cashier would press. A session runs until it is
 * stopped, after which its rent and snacks go into the one cart and are settled there. Store calls
 * made while a page is open act as a second screen, so the page has to cope with data that changed
 * behind it.
 */
import { expect, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { DEFAULT_SETTINGS, taxConfigFrom } from '../src/core/shop/settings-store'
import { stopSession } from '../src/editions/arena/sessions/play-store'
import { listLiveSessions } from '../src/editions/arena/sessions/session-store'
import { saveBill } from '../src/editions/arena/snacks/snack-bill-store'
import { addSnack, changeSnacks } from '../src/editions/arena/snacks/snack-changes'
import { addStation, reserve, startPlay, timeAt } from '../src/editions/arena/testing/arena-fixtures'
import { listOrders } from '../src/sales/orders/order-store'
import { button, field, radio, tapTwice } from './rig/counter'
import { test } from './rig/test'

/**
 * A screen and the dialog over it can carry the same label, as with 'Selesai & bayar', so the
 * search stays inside the dialog. Exact matching applies to string names; a pattern such as /^Meja
 * 2/ decides by itself what matches.
 */
const inDialog = (page: Page, name: string | RegExp) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })
/**
 * Hidden matches are dropped first, because an assertion on a locator with several matches fails,
 * even if just one of them can be seen.
 */
const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true })

test('a day at the stations: set up, play, snacks, a move, the bill and its receipt', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T17:00', hasPrinter: true })
  await addProduct(shop.db, { name: 'Es Teh', price: 5000 })
  await addProduct(shop.db, { name: 'Keripik', price: 12_000, stock: 4 })
  await addStation(shop.db, 'Meja 2')
  await button(page, /^Stasiun/).click()
  await button(page, 'Stasiun & tarif').click()
  await button(page, 'Tambah stasiun').click()
  // Typed in lower case on purpose: 'meja 2' has to count as the existing 'Meja 2'. After the
  // refusal just the name is filled in again, so the tariff must have stayed in the form.
  await field(page, 'Nama stasiun').fill('meja 2')
  await field(page, 'Tarif per jam').fill('6000')
  await button(page, 'Simpan').click()
  await expect(shown(page, 'Nama stasiun sudah dipakai.')).toBeVisible()
  await field(page, 'Nama stasiun').fill('Meja 1')
  await button(page, 'Simpan').click()
  await button(page, 'Tambah paket').click()
  await field(page, 'Harga paket').fill('5500')
  await button(page, 'Simpan').click()
  await expect(button(page, /^Paket 1 jam/)).toBeVisible()
  await page.goBack()

  await button(page, 'Meja 1, Siap').click()
  await radio(page, 'Paket 1 jam · Rp 5.500').click()
  await tapTwice(page, 'Mulai main')
  await button(page, 'Tambah jajan').click()
  // Every tap counts here: two double taps make four glasses, 4 × 5.000 = 20.000. The double tap
  // on 'Kurangi' further down brings them back to two.
  await tapTwice(page, 'Es Teh Rp 5.000')
  await tapTwice(page, 'Es Teh Rp 5.000')
  await expect(shown(page, 'Jajan Rp 20.000')).toBeVisible()
  await button(page, 'Selesai').click()
  await tapTwice(page, 'Kurangi')
  await expect(page.getByRole('group', { name: 'Es Teh' })).toContainText('2')
  // The move comes 40 minutes into the package. The hour keeps running from 17:00 on the new
  // station, which is why Meja 2 is over time at 18:10 although play there began at 17:40.
  await shop.setClock('2026-03-10T17:40')
  await button(page, 'Pindah').click()
  await inDialog(page, /^Meja 2/).click()
  await expect(shown(page, 'Meja 2 17:40–skrg')).toBeVisible()
  await page.goBack()

  await shop.setClock('2026-03-10T18:10')
  // Setting the clock changes the time; running it on for five seconds lets the timers of the open
  // page fire, so that the board notices the package is over.
  await page.clock.fastForward(5000)
  await expect(shown(page, 'Waktu habis / hampir habis: Meja 2')).toBeVisible()
  await button(page, /^Meja 2, Dipakai, Lewat waktu/).click()
  await button(page, 'Selesai & bayar').click()
  await inDialog(page, 'Selesai & bayar').click()
  await expect(shown(page, 'Tambahan Meja 2')).toBeVisible()

  // One more snack after the stop, paid from the cart that was already waiting.
  await page.goBack()
  await button(page, 'Tambah jajan').click()
  await button(page, 'Keripik Rp 12.000').click()
  await button(page, 'Selesai').click()
  // Package 5.500, two glasses of tea 10.000 and one Keripik 12.000 make 27.500; the remaining
  // 3.000 is the extra for the ten minutes past the package. The cart has to take up the late
  // snack without being filled anew.
  await expect(button(page, 'Bayar Rp 30.500')).toBeVisible()
  await shop.open('/cart')
  await button(page, 'Bayar Rp 30.500').click()
  await radio(page, 'Rp 50.000').click()
  await button(page, 'Selesaikan transaksi').click()
  await button(page, 'Cetak struk').click()
  // Printing goes on after the press. The first write shows that it has begun and the enabled
  // button that it has ended; a printout taken earlier could be cut short.
  await expect.poll(() => shop.printer.calls.some((call) => call.startsWith('write'))).toBe(true)
  await expect(button(page, 'Cetak struk')).toBeEnabled()
  const paper = shop.printer
    .takePrintout()
    .lines.map(({ text }) => text)
    .join('\n')
  // The move is printed with a plain '>', and no question mark may turn up anywhere on the paper.
  expect(paper).toContain('Meja 1 > Meja 2')
  expect(paper).not.toContain('?')
  // An array in toMatchObject must also match in length, so this proves that there is exactly one
  // order, in spite of the double taps on the way.
  expect(await listOrders(shop.db)).toMatchObject([{ grandTotal: 30_500 }])
  expect(await listLiveSessions(shop.db)).toEqual([])
  await shop.expectBalancedBooks()

  const session = await shop.db.getFirst<{ id: string }>('SELECT id FROM play_sessions')
  // The page of a paid session is opened afresh: it must say that it is settled and still list its
  // snacks instead of the text for an empty list.
  await shop.open(`/arena/${session?.id}`)
  await expect(shown(page, 'Lunas')).toBeVisible()
  await expect(shown(page, 'Belum ada jajan')).toBeHidden()
})

test('a till that just stands there says when a package runs out', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T18:00' })
  const pkg = { name: 'Paket 1 jam', minutes: 60, price: 5500 }
  await startPlay(shop.db, await addStation(shop.db, 'PS-1'), { pkg, now: timeAt('18:00') })
  // The session was written straight to the database, so the app starts again with it already
  // running. From here on nobody touches the page.
  await shop.restart()
  await expect(button(page, 'Stasiun')).toBeVisible()
  // '56:00' is minutes and seconds, which makes it 18:56. The count on the button therefore has to
  // appear four minutes before the hour is up, and by the page's own timers.
  await page.clock.fastForward('56:00')
  await expect(button(page, 'Stasiun (1)')).toBeVisible()
})

test('a cashier books for after midnight, is told of a clash, and gives a deposit back', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T23:30', role: 'CASHIER' })
  await addStation(shop.db, 'Meja 1')
  await shop.open('/arena')
  await expect(button(page, 'Stasiun & tarif')).toBeHidden()
  // Both bookings keep the start that the form proposes, 00:30 on the next day, an hour after the
  // clock. Yoga's is saved once despite the double tap; Dimas asks for the same time and is told
  // of the clash.
  for (const name of ['Yoga', 'Dimas']) {
    await button(page, 'Pesan tempat').click()
    await field(page, 'Nama pemain').fill(name)
    await field(page, /^DP/).fill('20000')
    await tapTwice(page, 'Simpan pesanan')
  }
  await expect(shown(page, 'Bentrok dengan pesanan lain')).toBeVisible()
  // On a low phone the start has scrolled away by now: a refused save brings it back.
  await field(page, 'Jam mulai').fill('25:00')
  await button(page, 'Simpan pesanan').click()
  await expect(field(page, 'Tanggal mulai')).toBeFocused()
  await field(page, 'Jam mulai').fill('00:30')
  // With the date set back to 10 March, 00:30 lies 23 hours in the past. The date has to be part
  // of the check, since the hour alone looks like one that is still to come.
  await field(page, 'Tanggal mulai').fill('2026-03-10')
  await button(page, 'Simpan pesanan').click()
  await expect(shown(page, 'Waktu mainnya sudah lewat')).toBeVisible()
  await page.goBack()
  await button(page, 'Keluar').click()
  await button(page, /Yoga.*11\/03\/2026 00:30/).click()
  await button(page, 'Tidak datang').click()
  // Yoga is marked as absent before his start has come, and the whole deposit of 20.000 goes back.
  // The empty list afterwards also shows that the booking of Dimas was never stored.
  await expect(shown(page, 'Ditahan toko Rp 0, dikembalikan Rp 20.000.')).toBeVisible()
  await inDialog(page, 'Tidak datang').click()
  await expect(shown(page, 'Belum ada pesanan tempat.')).toBeVisible()
})

test('who plays before a booking leaves it and its deposit to its owner, who then plays elsewhere', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T18:50' })
  await reserve(shop.db, await addStation(shop.db, 'PS-1'), { at: timeAt('19:00'), deposit: 25_000 })
  await addStation(shop.db, 'PS-2')
  await shop.open('/arena')
  await button(page, 'PS-1, Siap').click()
  // Ten minutes before the booking the form proposes its owner. Choosing 'Orang lain' must cut the
  // new session loose from the booking, or the stranger would start with a deposit of 25.000.
  await expect(field(page, /^Nama pemain/)).toHaveValue('Yoga')
  await radio(page, 'Orang lain').click()
  await field(page, /^Nama pemain/).fill('Orang lewat')
  await button(page, 'Mulai main').click()

  await button(page, /^Pesanan Yoga/).click()
  await button(page, 'Mulai sekarang').click()
  // The booked station is taken by now, so the booking is started on the other one. The deposit
  // follows its owner there: 0 on PS-1 and 25.000 on PS-2.
  await expect(shown(page, 'PS-1 belum siap dipakai.')).toBeVisible()
  await button(page, 'Mulai main').click()
  await expect(button(page, 'Selesai & bayar')).toBeVisible()
  expect(await listLiveSessions(shop.db)).toMatchObject([
    { stationName: 'PS-1', customerName: 'Orang lewat', deposit: 0 },
    { stationName: 'PS-2', customerName: 'Yoga', deposit: 25_000 },
  ])
})

test('who has stopped playing is on the board with what the till asks, and pays later under the name written down', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T18:00', settings: { taxRate: 10 } })
  const station = await addStation(shop.db, 'Meja 1')
  const id = await startPlay(shop.db, station, { customerName: 'Gilang', now: timeAt('17:00') })
  // The bill is saved with the default tax settings, while the shop charges 10%. The board has to
  // ask what the till will ask: 12.000 rent and 5.000 tea make 17.000, with tax 18.700.
  await saveBill(shop.db, id, cartWith([{ name: 'Es Teh', price: 5000 }]), taxConfigFrom(DEFAULT_SETTINGS))
  await stopSession(shop.db, id, timeAt('18:00'))
  await shop.open('/arena')
  await expect(page.getByText('0 dari 1 stasiun dipakai · 1 menunggu bayar')).toBeVisible()
  await button(page, 'Meja 1 Rp 18.700').click()
  await button(page, /^Bayar Rp/).click()
  await button(page, 'Bayar Rp 18.700').click()
  await radio(page, 'Kasbon').click()
  // Gilang is just a name on the session and was not added as a customer. Pressing it has to carry
  // the name into the form for a new one, so that nobody types it again.
  await button(page, 'Gilang').click()
  await expect(field(page, 'Nama')).toHaveValue('Gilang')
})

test('a stale page is refused and catches up, and the cart settles one session at a time', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena' })
  const first = await startPlay(shop.db, await addStation(shop.db, 'Meja 1'))
  const second = await startPlay(shop.db, await addStation(shop.db, 'Meja 2'))
  await shop.open(`/arena/${first}`)
  // Stopped behind the open page, which still offers 'Jeda'. That press must be refused, and the
  // page must then show the pay button of a stopped session without a reload.
  await stopSession(shop.db, first)
  await button(page, 'Jeda').click()
  await expect(shown(page, 'Sesi ini sudah berubah di layar lain.')).toBeVisible()
  await button(page, /^Bayar Rp/).click()
  await expect(shown(page, 'Sewa Meja 1')).toBeVisible()

  await shop.open(`/arena/${second}`)
  await button(page, 'Selesai & bayar').click()
  await inDialog(page, 'Selesai & bayar').click()
  // The cart still holds the rent of Meja 1. The second session is stopped all the same, but the
  // cart has to be emptied before 'Bayar' can put Meja 2 into it.
  await inDialog(page, 'Kosongkan').click()
  await button(page, /^Bayar Rp/).click()
  await expect(shown(page, 'Sewa Meja 2')).toBeVisible()
})

test('the pay button names what the till asks for, and snacks that came off in the cart come off once', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'arena', now: '2026-03-10T18:00', settings: { taxRate: 10 } })
  const tea = addSnack(await addProduct(shop.db, { name: 'Es Teh', price: 5000 }), null)
  const id = await startPlay(shop.db, await addStation(shop.db, 'Meja 1'), { now: timeAt('17:05') })
  // The string is walked through by character, so this runs twice and adds two glasses. With
  // 12.000 rent that makes 22.000, with tax 24.200.
  for (const _ of '12') await changeSnacks(shop.db, id, tea)
  await stopSession(shop.db, id)
  await shop.open(`/arena/${id}`)
  await button(page, 'Bayar Rp 24.200').click()
  await button(page, 'Jumlah -').click()
  await button(page, 'Bayar Rp 18.700').waitFor()
  await page.goBack()
  // One glass already came off in the cart, and this press takes it off on the session's page. The
  // sum must stay at (12.000 + 5.000) × 1.1 = 18.700; 13.200 would mean that both glasses were
  // gone.
  await button(page, 'Kurangi').click()
  await button(page, 'Bayar Rp 18.700').click()
  // Both pages have a button with this very name, so the heading is awaited first. Without it the
  // last wait could be met by the page that is being left.
  await page.getByRole('heading', { name: 'Keranjang' }).waitFor()
  await button(page, 'Bayar Rp 18.700').waitFor()
})
