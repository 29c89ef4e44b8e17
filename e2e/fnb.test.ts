/*
 * Follows the bills of a restaurant through the browser: opening tables, sending dishes to the
 * kitchen, moving, joining and splitting bills, and paying them. An open table is a held order
 * with a table label, so tests prepare one through the store and restart the app to see it as a
 * chip above the dishes. Several tests replace a printer method or hold the database, to fix the
 * order of things that would otherwise be a matter of luck. Others leave a table name typed but
 * unconfirmed and check which later press keeps it, refuses it or drops it.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine, cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addCoupon } from '../src/customers/testing/customer-fixtures'
import { listOpenTables } from '../src/editions/fnb/bills/table-bill-store'
import { saveDiningTable } from '../src/editions/fnb/tables/dining-table-store'
import { tableQrPayload } from '../src/editions/fnb/tables/dining-tables'
import { rasterToPng } from '../src/print/testing/png-writer'
import { hold } from '../src/sales/testing/sale-fixtures'
import { button, field, fillCart, pressUntil, radio, tapTwice } from './rig/counter'
import { DESKTOP } from './rig/device'
import { PDF_PAGE, readPdf, scan, scanPdf } from './rig/pdf-pages'
import { shareByDownload, sharedBy } from './rig/sharing'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

test('a table orders twice, moves, joins another and pays in two parts', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'fnb', demo: true, hasPrinter: true })
  await addTables(shop, 6)
  // The tables were written straight to the database while the app was running, so it is started
  // again to read them.
  await shop.restart()

  await button(page, 'Meja baru').click()
  await field(page, /^Nama atau nomor meja/).fill('4')
  await button(page, 'Buka meja').click()
  await expect(page.getByRole('alert')).toContainText('Meja ini sudah terbuka')
  await table(page, 'Meja 2').click()
  await button(page, 'Buka meja').click()
  await expect(button(page, 'Meja 2 · baru')).toHaveAttribute('aria-pressed', 'true')
  await order(page, 'Soto Ayam')
  await shop.open('/cart')
  await tapTwice(page, 'Kirim ke dapur')
  await button(page, 'Cetak tiket').click()
  await button(page, 'Meja 2 · Rp 16.000').click()
  await expect(button(page, 'Meja 2 · Rp 16.000')).toHaveAttribute('aria-pressed', 'true')
  expect(printed(shop)).toEqual(expect.arrayContaining(['MEJA 2', '1x Soto Ayam']))

  await order(page, 'Soto Ayam')
  await shop.open('/cart')
  await button(page, 'Kirim ke dapur').click()
  // The second ticket lists what is new since the first: one soup, though the bill has two.
  // Marking it as sent counts like printing it.
  await expect(page.getByRole('figure')).toContainText(/TAMBAHAN.*1x Soto Ayam/)
  await button(page, 'Tandai sudah dikirim').click()
  await button(page, 'Meja 2 · Rp 32.000').click()
  await expect(button(page, 'Meja 2 · Rp 32.000')).toHaveAttribute('aria-pressed', 'true')

  await shop.open('/cart')
  await expect(button(page, 'Cetak ulang tiket dapur')).toBeVisible()
  await button(page, 'Meja Meja 2').click()
  // A table with a bill of its own cannot be added here, while a free one simply joins the name.
  // Two open bills are put together further down, with Gabung bill.
  await table(page, 'Meja 1 · Terisi').click()
  await expect(page.getByRole('alert')).toContainText('sedang punya pesanan terbuka')
  await table(page, 'Meja 3').click()
  await expect(field(page, /^Nama atau nomor meja/)).toHaveValue('Meja 2 + Meja 3')
  await button(page, 'Pindah meja').click()
  await field(page, 'Atau ketik nama meja').fill('1')
  await button(page, 'Pindahkan').click()
  await expect(page.getByRole('alert')).toHaveText('Meja itu sudah dipakai bill lain.')
  await radio(page, 'Meja 5').click()
  await button(page, 'Meja Meja 5').click()
  await button(page, 'Gabung bill').click()
  await expect(button(page, 'Gabungkan Meja 1')).toBeVisible()
  await button(page, 'Gabungkan Meja 1').click()
  await button(page, 'Meja Meja 5 + Meja 1').click()

  await button(page, 'Bagi bill').click()
  await expect(button(page, 'Bayar bagian ini')).toBeDisabled()
  await radio(page, 'Bagi rata').click()
  // Meja 2 brought two soups for 32,000 and Meja 1 the other 72,000. The bill is 104,000, and half
  // of it 52,000.
  await expect(page.getByText('Yang dibayar sekarang: Rp 52.000')).toBeVisible()
  await button(page, 'Bayar bagian ini').click()
  await expect(button(page, FINISH)).toBeVisible()
  // Going back before paying gives up the share, and the whole 104,000 is due again.
  await page.goBack()
  await expect(button(page, 'Bayar Rp 104.000')).toBeVisible()
  await button(page, 'Bagi bill').click()
  // This time the bill is split by dish: one soup of 16,000 is paid, which leaves 88,000.
  await page
    .getByRole('dialog')
    .getByRole('group', { name: 'Soto Ayam' })
    .getByRole('button', { name: '+' })
    .click()
  await tapTwice(page, 'Bayar bagian ini')
  await button(page, FINISH).click()
  await button(page, 'Transaksi baru').click()

  await button(page, 'Meja 5 + Meja 1 · Rp 88.000').click()
  await expect(button(page, /^Meja 5 \+/)).toHaveAttribute('aria-pressed', 'true')
  await shop.open('/payment')
  await button(page, FINISH).click()
  await button(page, 'Cetak ulang tiket dapur').click()
  // Both tickets keep the table they were sent for, though the bill has moved to Meja 5 since.
  await expect(page.getByText(/ · Meja 2$/)).toHaveCount(2)
  await button(page, 'Cetak ulang').click()
  await expect(button(page, 'Transaksi baru')).toBeVisible()
  expect(printed(shop)).toEqual(expect.arrayContaining(['** CETAK ULANG **', '  + Pedas, Telur ceplok']))
  expect(await listOpenTables(shop.db)).toMatchObject([{ label: 'Meja 4' }])
  await shop.expectBalancedBooks()

  await shop.open('/report/fnb-tables')
  // The bill was paid in two parts, 16,000 and 88,000, and 52,000 is their average.
  await expect(page.getByRole('row', { name: 'Meja 5 + Meja 1' })).toContainText('Rp 52.000')
})

test('each guest of a bill pays the same share, and its dishes can be sent after the last one has paid', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb', viewport: DESKTOP })
  await hold(shop.db, { lines: [cartLine({ name: 'Ikan', price: 100_000 })], tableLabel: 'Meja 1' })
  await shop.restart()
  const openShares = async () => {
    await button(page, /^Meja 1 · /).click()
    await button(page, 'Meja Meja 1').click()
    await button(page, 'Bagi bill').click()
    await radio(page, 'Bagi rata').click()
  }
  await openShares()
  // Runs twice, once for each character, and raises the guests from 2 to 4. A share is then
  // 100,000 / 4 = 25,000.
  for (const _ of '34') await button(page, '+').last().click()
  await button(page, 'Bayar bagian ini').click()
  await button(page, FINISH).click()
  await button(page, 'Transaksi baru').click()
  await button(page, 'Transaksi').click()
  await button(page, /^Detail transaksi/).click()
  await button(page, 'Batalkan transaksi').click()
  // The others have not paid yet.
  await expect(page.getByRole('dialog')).toContainText('Pesanannya tidak kembali ke bill Meja 1.')
  await expect(page.getByRole('dialog')).not.toContainText('Tidak dibuka lagi')
  await page.keyboard.press('Escape')
  await button(page, 'Kembali').click()
  await button(page, 'Kasir').click()
  await openShares()
  // The bill remembers that three guests are left: 75,000 / 3 is 25,000 again. Starting over with
  // two guests would give 37,500.
  await expect(page.getByText('Yang dibayar sekarang: Rp 25.000')).toBeVisible()
  await page.keyboard.press('Escape')
  await button(page, 'Bayar Rp 75.000').click()
  await button(page, FINISH).click()
  await button(page, 'Transaksi baru').click()

  await button(page, 'Transaksi').click()
  await page.getByText('Rp 75.000').click()
  // The bill is closed and its dishes have not gone to the kitchen yet, so they are sent from the
  // last payment.
  await button(page, 'Kirim ke dapur').click()
  await expect(page.getByRole('figure')).toContainText('1x Ikan')
  await button(page, 'Tandai sudah dikirim').click()
  await expect(button(page, 'Lihat struk')).toBeVisible()
  await button(page, 'Batalkan transaksi').click()
  // This payment closed the bill, so cancelling it now comes with the notice that was absent for
  // the first guest.
  await expect(page.getByRole('dialog')).toContainText('Tidak dibuka lagi: bill Meja 1.')
  await expect(button(page, 'Kirim ke dapur')).toBeHidden()
})

test('a takeaway prints its ticket by itself and is called out', async ({ openShop, page }) => {
  const settings = { autoPrint: 1, autoPrintKitchen: 1, paperWidthMm: 80 }
  const shop = await openShop({ edition: 'fnb', demo: true, hasPrinter: true, viewport: DESKTOP, settings })
  await order(page, 'Soto Ayam')
  await radio(page, 'Bungkus').click()
  await expect(button(page, 'Meja Tanpa meja')).toBeHidden()
  await button(page, 'Bayar Rp 16.000').click()
  await button(page, FINISH).click()
  await expect(button(page, 'Cetak ulang tiket dapur')).toBeEnabled()
  // Nobody pressed a button for the ticket. Exactly one line with the dish means that it was
  // printed, and not twice.
  expect(printed(shop).filter((text) => text === '1x Soto Ayam')).toHaveLength(1)

  await shop.open('/antrean')
  await tapTwice(page, 'Siap')
  await expect(page.getByText('0 dibuat · 1 siap · 0 sudah diambil')).toBeVisible()
  // Changes the order underneath the page, as a second device would. The tap then meets a state
  // that no longer holds: it is refused, and the counts are brought up to date.
  await shop.db.run("UPDATE orders SET pickup_status = 'DONE' WHERE queue_no = 1")
  await button(page, 'Sudah diambil').click()
  await expect(page.getByRole('alert')).toContainText('Antrean ini sudah berubah')
  await expect(page.getByText('0 dibuat · 0 siap · 1 sudah diambil')).toBeVisible()
})

test('the ticket follows the receipt even when the next sale has begun', async ({ openShop, page }) => {
  const settings = { autoPrint: 1, autoPrintKitchen: 1 }
  const shop = await openShop({ edition: 'fnb', hasPrinter: true, settings })
  const write = shop.printer.write.bind(shop.printer)
  // A placeholder until the promise below is made. Its executor runs at once, so goOn is the real
  // function before anything can call it.
  let goOn = () => {}
  const stall = new Promise<void>((resolve) => {
    goOn = resolve
  })
  // Writes wait for goOn, so the receipt is stuck while the cashier starts the next sale. The
  // ticket still has to follow, although the page that began the printing is gone.
  shop.printer.write = (...args) => stall.then(() => write(...args))
  await fillCart(shop, cartWith([{ name: 'Soto', price: 5000 }]))
  await shop.open('/payment')
  await button(page, FINISH).click()
  await button(page, 'Transaksi baru').click()
  await expect(button(page, 'Transaksi baru')).toBeHidden()
  goOn()
  await expect.poll(() => shop.db.getAll('SELECT id FROM kitchen_tickets')).toHaveLength(1)
  expect(printed(shop)).toContain('1x Soto')
})

test('a table pays while the kitchen printer does not answer, and whoever is there hears that it failed', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb', viewport: DESKTOP, hasPrinter: true })
  await hold(shop.db, { lines: [cartLine({ name: 'Teh' })], tableLabel: 'Meja 5' })
  await shop.restart()
  const open = shop.printer.open.bind(shop.printer)
  let giveUp = () => {}
  // Stays pending like a printer that gives no answer, until giveUp makes it fail. In between,
  // neither the bill nor its payment may be held up by the ticket.
  const isOff = new Promise<never>((_, reject) => {
    giveUp = () => reject(new Error('The printer is off'))
  })
  shop.printer.open = () => isOff
  await button(page, /^Meja 5/).click()
  await button(page, 'Kirim ke dapur').click()
  await button(page, 'Cetak tiket').click()
  await page.goBack()
  await pressUntil(button(page, /^Meja 5/), button(page, /^Bayar/))
  await button(page, /^Bayar/).click()
  await button(page, FINISH).click()
  await button(page, 'Transaksi baru').click()

  giveUp()
  // The cashier has left the bill by now, so the notice has to name the ticket and its table.
  const notice = page.getByRole('alert').filter({ hasText: 'Tidak tercetak: Tiket dapur · Meja 5' })
  await expect(notice).toContainText('Tidak bisa terhubung ke printer')
  shop.printer.open = open
  await notice.getByRole('button', { name: 'Cetak lagi' }).click()
  await expect(notice).toBeHidden()
  expect(printed(shop)).toEqual(expect.arrayContaining(['MEJA 5', '1x Teh']))
})

test('a table that was typed goes along, whatever is pressed next', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'fnb', viewport: DESKTOP })
  await addProduct(shop.db, { name: 'Soto', price: 9000 })
  await shop.restart()
  // Leaves the table typed but not confirmed. What the next press does with it is the point of
  // this test.
  const order = async (table: string) => {
    await button(page, 'Soto').click()
    await button(page, 'Meja Tanpa meja').click()
    await field(page, /^Nama atau nomor meja/).fill(table)
  }
  // Takeaway has none.
  await order('9')
  await radio(page, 'Bungkus').click()
  await button(page, 'Simpan pesanan').click()
  await expect(button(page, 'Pesanan tersimpan (1)')).toBeVisible()

  await order('7')
  await button(page, 'Simpan pesanan').click()
  await expect(button(page, 'Kosongkan')).toBeHidden()
  await expect(button(page, /^Meja 7 · /)).toBeVisible()

  // Meja 7 is the bill that was saved just before, so paying is refused until another table is
  // typed.
  await order('7')
  await button(page, 'Bayar Rp 9.000').click()
  await expect(page.getByRole('alert')).toContainText('Meja ini sudah terbuka')
  await field(page, /^Nama atau nomor meja/).fill('8')
  // The customer and discount buttons come in between, and the 8 has to get through to the payment
  // all the same.
  await button(page, 'Tambah pelanggan').click()
  await page.keyboard.press('Escape')
  await button(page, 'Tambah diskon').click()
  await button(page, 'Bayar Rp 9.000').click()
  await expect(page.getByRole('main')).toContainText('Meja 8')

  // Of two that are refused, each is told, and neither stands in the way for good.
  await page.goBack()
  await button(page, 'Pakai kupon').click()
  // This shop has no coupons, so the code is refused, and so is table 7, which is taken. Pressing
  // on must still reach the payment in the end.
  await field(page, 'Kode kupon').fill('BOROS')
  await button(page, 'Meja Meja 8').click()
  await field(page, /^Nama atau nomor meja/).fill('7')
  await pressUntil(button(page, 'Bayar Rp 9.000'), button(page, FINISH))
})

test('a table that was typed outlasts a look at the dishes, but not its order', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb' })
  await addProduct(shop.db, { name: 'Soto', price: 9000 })
  await shop.restart()
  const order = async () => {
    await button(page, 'Soto').click()
    await button(page, 'Lihat keranjang').click()
  }
  await order()
  await button(page, 'Meja Tanpa meja').click()
  await field(page, /^Nama atau nomor meja/).fill('7')
  // The name was never confirmed, yet it waits until the cart is opened again. It goes with the
  // saved order and must not pass to the next one.
  await page.goBack()
  await order()
  await button(page, 'Simpan pesanan').click()
  await expect(button(page, /^Meja 7 · /)).toBeVisible()
  await order()
  // 9,000 is one soup, so the new order began with an empty cart. The saved one held two.
  await button(page, 'Bayar Rp 9.000').click()
  await expect(button(page, FINISH)).toBeVisible()
  await expect(page.getByText('Meja 7').filter({ visible: true })).toHaveCount(0)
})

test('guests who moved are found at their new table, also when the next table calls', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb' })
  await openTables(shop, 3)
  await addCoupon(shop.db, { code: 'HEMAT', value: 1000 })
  await shop.restart()
  // Types the new table without confirming it, so that the step after it decides whether the move
  // is kept.
  const moveTo = async (from: string, to: string) => {
    await button(page, 'Lihat keranjang').click()
    await button(page, `Meja ${from}`).click()
    await field(page, /^Nama atau nomor meja/).fill(to)
  }
  await button(page, /^Meja 1 · /).click()
  await moveTo('Meja 1', '7')
  await button(page, 'Simpan nama meja').click()
  await page.goBack()
  // It was a slip, and they stay.
  await button(page, /^Meja 1 · /).click()
  await button(page, /^Meja 2 · /).click()
  await expect(openTable(page, 'Meja 2')).toBeVisible()
  // Still called Meja 1: pressing a bill's own chip put it away without the move. Going on to
  // another table, as happens below, keeps the move instead.
  await button(page, /^Meja 1 · /).click()
  await expect(openTable(page, 'Meja 1')).toBeVisible()
  await moveTo('Meja 1', '7')
  // Table and coupon are both unconfirmed when Meja 2 is pressed, and both are kept: 4,000 less
  // 1,000 is 3,000.
  await button(page, 'Pakai kupon').click()
  await field(page, 'Kode kupon').fill('HEMAT')
  await page.goBack()
  await button(page, /^Meja 2 · /).click()
  await expect(openTable(page, 'Meja 2')).toBeVisible()
  await expect(button(page, 'Meja 7 · Rp 3.000')).toBeVisible()

  // Where others sit already, the strip says so first, but not to whoever goes there.
  await moveTo('Meja 2', '3')
  await page.goBack()
  await button(page, /^Meja 7 · /).click()
  await expect(page.getByRole('alert')).toContainText('Meja 3: Meja ini sudah terbuka')
  // The refusal does not block the way for good. Pressed again, the chip opens Meja 7, and the
  // other bill stays Meja 2.
  await pressUntil(button(page, /^Meja 7 · /), openTable(page, 'Meja 7'))
  // The move names Meja 3, which is also where the cashier goes next. It opens without a message,
  // and the bill left behind stays Meja 7.
  await moveTo('Meja 7', '3 + 5')
  await page.goBack()
  await button(page, /^Meja 3 · /).click()
  await expect(openTable(page, 'Meja 3')).toBeVisible()

  await moveTo('Meja 3', '8')
  await page.goBack()
  await button(page, 'Meja baru').click()
  await field(page, /^Nama atau nomor meja/).fill('9')
  await button(page, 'Buka meja').click()
  await expect(openTable(page, 'Meja 9')).toBeVisible()
  // Meja 3 has become Meja 8. Meja 9 is on the screen but not in the store, as it has no dishes
  // yet.
  expect((await listOpenTables(shop.db)).map(({ label }) => label)).toEqual(['Meja 2', 'Meja 7', 'Meja 8'])
})

test('a double tap on a table opens it, and a later one puts it away', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'fnb' })
  await openTables(shop, 2)
  await addProduct(shop.db, { name: 'Soto', price: 9000 })
  await shop.restart()
  const first = button(page, /^Meja 1 · /)
  // From inside the page: on a busy machine this test would hear too late that the table is open.
  const second = first.evaluate(async (chip: HTMLElement) => {
    // This function is started before the first click and is not awaited until later, because it
    // cannot end before the table has opened.
    while (chip.ariaPressed !== 'true') await new Promise(requestAnimationFrame)
    // A tenth of a second after opening, the press is still the second half of a double tap and
    // must not put the table away.
    await new Promise((resolve) => setTimeout(resolve, 100))
    chip.click()
  })
  // Keeps the database busy, so that the first tap is still being handled when Meja 2 is pressed.
  await shop.db.exclusiveTransaction(async () => {
    await first.click()
    // Not heard: the first one is still on its way.
    await button(page, /^Meja 2 · /).click()
  })
  await second
  await order(page, 'Soto')
  // Tea for 4,000 and soup for 9,000: the table was still open and received the dish.
  await expect(openTable(page, 'Meja 1')).toHaveText('Meja 1 · Rp 13.000')
  // Another one is no second half.
  await button(page, /^Meja 2 · /).click()
  await expect(openTable(page, 'Meja 2')).toBeVisible()
  await pressUntil(
    button(page, /^Meja 2 · /),
    page.getByRole('button', { name: /^Meja 2 · /, pressed: false }),
  )
})

test('no cart is lost between tables, and a table is closed only when asked twice', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb', demo: true, viewport: DESKTOP })
  // The cart claims Meja 4, where the demo already has a bill. It is refused and not merged, and
  // goes on without a table once the name is emptied.
  await fillCart(shop, cartWith([{ price: 5000 }], { tableLabel: 'Meja 4' }))
  await button(page, 'Kirim ke dapur').click()
  await expect(page.getByRole('alert')).toContainText('Meja ini sudah terbuka')
  await field(page, /^Nama atau nomor meja/).fill('')
  await button(page, 'Simpan nama meja').click()

  await button(page, /^Meja 1 · /).click()
  // The cart belongs to no table, so the app asks before another bill takes its place.
  await button(page, 'Simpan & buka').click()
  // Away from its table for a moment, the bill goes back to it from its chip.
  const chip = button(page, /^Meja 1 · /)
  await expect(chip).toHaveAttribute('aria-pressed', 'true')
  await radio(page, 'Bungkus').click()
  await expect(chip).toHaveAttribute('aria-pressed', 'false')
  await chip.click()
  await button(page, 'Meja Meja 1').click()
  await button(page, 'Tutup meja').click()
  await expect(page.getByRole('dialog')).toContainText('Dapur sudah menerima sebagian pesanan Meja 1')
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup meja' }).click()
  await expect(button(page, /^Meja 1 · /)).toBeHidden()
  // The first cart was kept without a table, Meja 1 is gone and Meja 4 is still there. ORDER BY 2
  // sorts by the second column, the total.
  expect(
    await shop.db.getAll('SELECT table_label AS label, grand_total AS total FROM orders ORDER BY 2'),
  ).toEqual([
    { label: null, total: 5000 },
    { label: 'Meja 4', total: 36_000 },
  ])
})

test('each card, printed or on the sheet, reads back as its table', async ({ openShop, page, context }) => {
  await shareByDownload(context)
  const shop = await openShop({ edition: 'fnb', hasPrinter: true })
  const ids = await addTables(shop, 7)
  await hold(shop.db, { tableLabel: 'Meja 3' })
  await shop.open('/tables')
  await button(page, 'Tambah meja').click()
  // Counts as the same table as 7: neither the word in front nor its small letter makes a new
  // name.
  await field(page, /^Nama atau nomor meja/).fill('meja 7')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Sudah ada meja dengan nama ini.')
  await field(page, /^Nama atau nomor meja/).fill('Teras')
  await page.getByRole('switch').click()
  await button(page, 'Simpan').click()
  await expect(page.getByText('Nonaktif', { exact: true })).toBeVisible()
  await button(page, 'Cetak semua QR (7)').click()
  await expect(page.getByText('QR dikirim ke printer.')).toBeVisible()
  const onPaper = await scan(rasterToPng(shop.printer.takePrintout().picture))
  // Sorted on both sides, as the order in which the codes are found in the picture does not
  // matter.
  expect(onPaper.sort()).toEqual(ids.map(tableQrPayload).sort())

  const { bytes } = await sharedBy(button(page, 'Lembar A4 semua meja'))
  // A sheet holds six cards, two across and three down. Cells are scanned one by one, row by row,
  // so the unsorted comparison checks their places too. Seven tables fill one sheet and one cell
  // of the next, and the empty cells add nothing.
  const [width, height] = [PDF_PAGE.width / 2, PDF_PAGE.height / 3]
  const read = []
  for (const sheet of readPdf(bytes)) {
    for (const y of [0, height, 2 * height]) {
      for (const x of [0, width]) read.push(...(await scanPdf(sheet, { x, y, width, height })))
    }
  }
  expect(read).toEqual(ids.map(tableQrPayload))

  await button(page, /^Meja 3/).click()
  // The order that was held at the start keeps Meja 3 from being renamed.
  await field(page, /^Nama atau nomor meja/).fill('30')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toContainText('Meja 3 masih punya pesanan terbuka')
})

const FINISH = 'Selesaikan transaksi'

const table = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true })
const order = (page: Page, name: string) => page.getByRole('button', { name }).first().click()
/**
 * The dot after the name keeps Meja 1 from matching Meja 1 + Meja 2, and pressed leaves out bills
 * that are not in the cart. The name becomes part of the pattern as it is, so it must not contain
 * signs such as +.
 */
const openTable = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name} · `), pressed: true })
const printed = (shop: Shop) => shop.printer.takePrintout().lines.map(({ text }) => text)

/**
 * Stores the bare number, which the app shows with Meja in front. The ids are returned in the
 * order of the tables, and the check of the A4 sheet relies on that.
 */
async function addTables({ db }: Shop, count: number): Promise<string[]> {
  const ids = []
  for (let number = 1; number <= count; number++) {
    ids.push(await saveDiningTable(db, null, { name: String(number), seats: 4, active: true }))
  }
  return ids
}

/** Each with a tea for Rp 4.000. */
async function openTables({ db }: Shop, count: number): Promise<void> {
  for (let number = 1; number <= count; number++) {
    await hold(db, { lines: [cartLine({ name: 'Teh', price: 4000 })], tableLabel: `Meja ${number}` })
  }
}
