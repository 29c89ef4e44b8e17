/*
 * These tests walk through the trade in returnable gallons: sale with deposit, delivery, return,
 * loss and exchange at the depot. Fixtures write the starting state straight to the shop's
 * database, the page is then worked like a user would, and the outcome is read both from the
 * screen and from the stores. Some tests change the database behind an open page to make it stale.
 * The page's clock is moved by hand, because quick second taps are judged by time. The fixture's
 * gallon costs 20.000 and carries a deposit of 45.000, from which the sums below follow.
 */
import { expect } from '@playwright/test'
import { EMPTY_CART } from '../src/cashier/cart/cart-types'
import { deleteCustomer } from '../src/customers/customer-store'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import {
  containerSummary,
  forfeitLoans,
  returnEmpties,
} from '../src/editions/trade/containers/container-loan-store'
import { countPendingDeliveries, markDelivered } from '../src/editions/trade/deliveries/delivery-store'
import { CONTAINER_BOOKS } from '../src/editions/trade/testing/container-books'
import { addReturnable, sellContainers } from '../src/editions/trade/testing/container-fixtures'
import { DOUBLE_TAP_MS } from '../src/platform/double-tap'
import { openShift, shiftFigures } from '../src/sales/shifts/shift-store'
import { checkBooks } from '../src/sales/testing/check-books'
import { lineOf, startShift } from '../src/sales/testing/sale-fixtures'
import { button, field, fillCart, radio } from './rig/counter'
import { DESKTOP } from './rig/device'
import { sharedBy } from './rig/sharing'
import { OWNER_PIN, typePin } from './rig/steps'
import { test } from './rig/test'

const now = '2026-03-10T09:00'

test('gallons are lent, delivered, taken back, lost and refilled', async ({ openShop, page, context }) => {
  const shop = await openShop({ edition: 'agen', now, settings: { deliveryCouriers: 'Udin\nAsep' } })
  // The shift opens with nothing in the drawer, so the expected cash at the end comes from this
  // sale and its return alone.
  const shiftId = await startShift(shop.db, 0)
  await addReturnable(shop.db)
  const tini = await addCustomer(shop.db, { name: 'Bu Tini', phone: '081234567890' })
  await shop.restart()

  await button(page, /^Galon/).click()
  await page.getByRole('radio', { name: 'Beli kemasan baru' }).click()
  // The double click brings the quantity from 1 to 3. The exact name is needed because the button
  // that adds to the cart also begins with "Tambah".
  await page.getByRole('dialog').getByRole('button', { name: 'Tambah', exact: true }).click({ clickCount: 2 })
  // 3 × 20.000 is 60.000 for the goods, and 3 × 45.000 is 135.000 for the deposit.
  await button(page, 'Tambah · Rp 60.000 + jaminan Rp 135.000').click()
  await shop.open('/payment')
  await button(page, 'Pilih pelanggan').last().click()
  await button(page, /Bu Tini/).click()
  await page.getByRole('switch', { name: /^Antar/ }).click()
  await field(page, 'Alamat antar').fill('Jl. Mawar 1')
  await field(page, /^Ongkos antar/).fill('5000')
  await button(page, /^Selesaikan/).click()
  await button(page, 'Transaksi baru').click()

  await button(page, 'Antaran (1)').click()
  await button(page, 'Ubah').click()
  // Spaces alone must count as no address, and the courier and time chosen along with them must
  // survive the refusal.
  await field(page, 'Alamat antar').fill('  ')
  await radio(page, 'Udin').click()
  await radio(page, '08:00-11:00').click()
  await button(page, 'Simpan').click()
  await expect(page.getByText('Alamat wajib diisi.')).toBeVisible()
  await field(page, 'Alamat antar').fill('Jl. Mawar 2')
  await button(page, 'Simpan').click()
  await expect(page.getByText('Kurir: Udin · Jam antar: 08:00-11:00')).toBeVisible()
  await page.clock.fastForward(60_000)
  await button(page, 'Gagal diantar').click()
  await field(page, /^Alasan gagal/).fill('Rumah kosong')
  await button(page, 'Simpan').click()
  // 200.000 is 60.000 for the goods, 135.000 deposit and 5.000 for the delivery.
  await expect(page.getByText('0 menunggu · 1 gagal · 0 terantar · Rp 200.000')).toBeVisible()
  await page.clock.fastForward(60_000)
  await button(page, 'Antar lagi').click()
  await expect(page.getByText('Rumah kosong')).toBeHidden()
  await page.clock.fastForward(60_000)
  // The chat link is answered here with an empty page, so the test needs no network.
  await context.route('https://wa.me/**', (route) => route.fulfill({ body: '' }))
  // The wait for the new page starts together with the click; begun afterwards, it could miss a
  // page that opens at once.
  const [chat] = await Promise.all([context.waitForEvent('page'), button(page, 'WhatsApp').click()])
  // The leading 0 of the stored number 081234567890 has become the country code 62, and the
  // address is the edited one.
  await expect(chat).toHaveURL(/6281234567890.*sedang%20kami%20antar%20ke%20Jl.%20Mawar%202/)
  await chat.close()
  await button(page, 'Sudah diantar').click()
  await expect(page.getByText('Tidak ada antaran yang menunggu.')).toBeVisible()

  await shop.open(`/customer/${tini.id}`)
  await expect(page.getByText('Galon ×3 · jaminan Rp 135.000')).toBeVisible()
  await button(page, 'Buka Kemasan beredar').click()
  await button(page, 'Kembalikan kosong').click()
  await expect(page.getByText('Jaminan dikembalikan: Rp 45.000')).toBeVisible()
  // The second click must not record a second return: further down, the history tells of 1
  // returned and 2 lost.
  await button(page, 'Simpan').dblclick()
  await expect(page.getByText('Tercatat. Kembalikan Rp 45.000 tunai ke Bu Tini.')).toBeVisible()
  // Moves the page's clock away from the double click, so that the next one counts as a tap of its
  // own.
  await page.clock.fastForward(1000)
  await button(page, 'Hilang / jaminan hangus').click()
  await button(page, 'Catat hilang').click()
  // The button that asks and the one that confirms have the same name, so the search is kept to
  // the dialog.
  await page
    .getByRole('dialog', { name: 'Catat kemasan hilang?' })
    .getByRole('button', { name: 'Catat hilang' })
    .click()
  // The three deposits are all accounted for: 45.000 paid back and 90.000 kept make the 135.000
  // taken at the sale.
  await expect(
    page.getByText(/1 kembali, jaminan kembali Rp 45.000 · 2 hilang, jaminan hangus Rp 90.000/),
  ).toBeVisible()

  await page.clock.fastForward(1000)
  await button(page, 'Tukar ke depot').click()
  // Five is all there is: the four empties of the fixture and the one just returned.
  await field(page, 'Jumlah kosong yang ditukar').fill('5')
  await button(page, 'Tambah').click()
  await expect(page.getByText('Kosong di toko hanya 5.')).toBeVisible()
  // The refused step has still brought the field to 6, and three steps down make it 3.
  await button(page, 'Kurangi').click({ clickCount: 3 })
  await button(page, 'Tukar 3 kosong jadi isi').dblclick({ delay: 40 })
  // The exchange counted once despite the double click: 5 − 3 leaves 2 empties, and the 47 full
  // ones left after the sale are 50 again.
  await expect(page.getByText('Isi: 50 · Kosong: 2')).toBeVisible()
  await page.clock.fastForward(1000)
  // After an exchange the quantity is back at 1, so one step makes the 2 that are left.
  await button(page, 'Tambah').click()
  await button(page, 'Tukar 2 kosong jadi isi').click()
  await expect(page.getByText(/^Tercatat: 2 Galon/)).toBeVisible()
  // Taking exactly what is there is allowed, and the warning must not appear once the stock of
  // empties has dropped to 0.
  await expect(page.getByText(/^Kosong di toko hanya/)).toBeHidden()

  await shop.open('/report/container-deposits')
  expect((await sharedBy(button(page, /CSV/))).text).toContain(
    'Bu Tini (Galon);2;90000;10 Mar\r\nTotal;2;90000;',
  )
  expect(await containerSummary(shop.db)).toEqual({ held: 0, deposit: 0, empties: 0 })
  // The sale brought in 200.000 in cash and one deposit of 45.000 went out again. The forfeited
  // 90.000 stays in the drawer.
  expect((await shiftFigures(shop.db, shiftId)).expectedCash).toBe(155_000)
  expect(await checkBooks(shop.db, { edition: CONTAINER_BOOKS })).toEqual([])
})

test('double taps and stale pages do no harm', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'agen', now })
  const galon = await addReturnable(shop.db)
  const { id: customerId } = await addCustomer(shop.db)
  await sellContainers(shop.db, galon, { customerId, fee: 0 })
  const second = await sellContainers(shop.db, galon, { customerId, fee: 0 })
  await shop.open('/deliveries')
  // The second click may land on the delivery that takes the place of the first. Of the two, one
  // must still be pending.
  await button(page, 'Sudah diantar').first().dblclick({ delay: 60 })
  await expect(page.getByText('Sudah diantar hari ini')).toBeVisible()
  expect(await countPendingDeliveries(shop.db)).toBe(1)

  // Delivered behind the page's back, so the page still offers a button for something already
  // done.
  await markDelivered(shop.db, second.id)
  await page.clock.fastForward(1000)
  await button(page, 'Sudah diantar').click()
  await expect(page.getByRole('alert')).toHaveText(/sudah ditandai atau dibatalkan/)
  // After the refusal the page has caught up and no longer offers the button.
  await expect(button(page, 'Sudah diantar')).toBeHidden()

  await shop.open('/containers')
  await button(page, 'Kembalikan kosong').click()
  await button(page, 'Tambah').click()
  await expect(page.getByText('Jaminan dikembalikan: Rp 90.000')).toBeVisible()
  // The open sheet is set to 2 containers while one of them comes back by another way, which
  // leaves the customer with 1.
  await returnEmpties(shop.db, { customerId, productId: galon.id, qty: 1 })
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Lebih dari yang dipegang pelanggan (1).')
  // The refused return has changed nothing: one container and its 45.000 are left from the direct
  // return.
  expect(await containerSummary(shop.db)).toMatchObject({ held: 1, deposit: 45_000 })
})

test('a quick second tap answers no question that the first has opened, nor the sheet that it has uncovered', async ({
  openShop,
  page,
}) => {
  // The clock leaps from 09:00 to 10:00 further down, and the lock must not cover the sheet then.
  // The fixed points of the taps hold only for this viewport.
  const shop = await openShop({ edition: 'agen', now, viewport: DESKTOP, settings: { autoLockMinutes: 0 } })
  const { id: customerId } = await addCustomer(shop.db)
  await sellContainers(shop.db, await addReturnable(shop.db), { customerId, fee: 0 })
  await shop.open('/containers')
  await button(page, 'Hilang / jaminan hangus').click()
  await expect(button(page, 'Catat hilang')).toBeVisible()
  // However slow the machine, the second tap comes at once.
  await page.clock.pauseAt('2026-03-10T10:00')
  // Both the button that asks and the one that answers "no" stand there, and a thumb never hits the same point twice.
  const tapTwice = async () => {
    await page.touchscreen.tap(735, 520)
    await page.touchscreen.tap(750, 530)
  }
  const question = page.getByRole('dialog', { name: 'Catat kemasan hilang?' })
  await tapTwice()
  await expect(question).toBeVisible()
  // The clock stands still, so the time in which a second tap is ignored has to be run off by
  // hand. Without this the next pair would be swallowed too.
  await page.clock.runFor(DOUBLE_TAP_MS)
  // This time the first tap answers "no", and the second falls on the button of the sheet beneath,
  // which must not ask again.
  await tapTwice()
  await expect(question).toBeHidden()
  await expect(button(page, 'Catat hilang')).toBeVisible()
})

test('what is typed on a delivery outlasts a scroll to the end of a long list, but not Cancel', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'agen', now })
  const galon = await addReturnable(shop.db)
  // The list has to be long enough for its first row to leave the document when scrolled away.
  for (let sale = 0; sale < 16; sale++) await sellContainers(shop.db, galon, { mode: 'SWAP', fee: 0 })
  await shop.open('/deliveries')
  const address = field(page, 'Alamat antar')
  await button(page, 'Ubah').first().click()
  await address.fill('Gang Buntu 9')
  await address.blur()
  await page.mouse.move(10, 400)
  await page.mouse.wheel(0, 10_000)
  // The field itself is gone, not just out of sight, so the typed text can only come back from
  // somewhere outside the row.
  await expect(address).toHaveCount(0)
  // Going back with unsaved text brings up a question, and the answer chosen next is to go on
  // typing.
  await page.goBack()
  await button(page, 'Lanjut mengisi').click()
  // The question still fades.
  await expect(async () => {
    await page.mouse.wheel(0, -20_000)
    await expect(address).toHaveValue('Gang Buntu 9', { timeout: 500 })
  }).toPass()
  // Marking a delivery as done while its address is being edited is held back, and the text stays.
  await button(page, 'Sudah diantar').first().click()
  await expect(page.getByText(/^Perubahan di halaman ini belum disimpan/)).toBeVisible()
  await expect(address).toHaveValue('Gang Buntu 9')

  await button(page, 'Batal').click()
  await page.clock.fastForward(1000)
  await button(page, 'Ubah').first().click()
  // The address from the database is back, so Cancel has dropped the kept text as well.
  await expect(address).toHaveValue('Jl. Mawar 1')
  // The form is open again but unchanged, so this time going back asks nothing.
  await page.goBack()
  await expect(page).toHaveURL('/')
})

test('gallons that come back full free their deposit, those that were lost stop a cancel', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'agen', now })
  const galon = await addReturnable(shop.db)
  const { id: customerId } = await addCustomer(shop.db)
  const sale = await sellContainers(shop.db, galon, { qty: 2, customerId, method: 'TRANSFER' })
  await shop.open(`/transaction/${sale.id}`)
  await button(page, 'Retur barang').click()
  await button(page, /^Galon.* \+$/).click()
  await expect(page.getByText('Serahkan ke pembeli: Rp 65.000')).toBeVisible()
  // The button names only the price of the goods. With the deposit of 45.000 the buyer gets
  // 65.000.
  await button(page, 'Retur Rp 20.000').click()
  await typePin(page, OWNER_PIN)
  // The deposit goes back by transfer, as it was paid, while the price is handed out in cash.
  await expect(page.getByText('Tunai Rp 20.000 · Transfer Rp 45.000')).toBeVisible()
  // One of the two gallons is still lent. It came back full, so the empties stay at the four of
  // the fixture.
  expect(await containerSummary(shop.db)).toEqual({ held: 1, deposit: 45_000, empties: 4 })

  const lost = await sellContainers(shop.db, galon, { customerId })
  // The deposit is forfeited, so this container can no longer come back with its sale.
  await forfeitLoans(shop.db, { customerId, productId: galon.id })
  await shop.open(`/transaction/${lost.id}`)
  await expect(page.getByText(/^Tidak bisa dibatalkan: .* hilang/)).toBeVisible()
  await expect(button(page, 'Batalkan transaksi')).toBeHidden()
  await button(page, 'Retur barang').click()
  await button(page, 'Semua').click()
  await expect(page.getByRole('alert')).toHaveText(/sudah kembali kosong atau hilang/)
  // Without putting the goods back into stock the refund is possible, but for the price of 20.000
  // only and not for the deposit.
  await page.getByRole('switch', { name: 'Kembalikan barang ke stok' }).click()
  await expect(button(page, 'Retur Rp 20.000')).toBeEnabled()

  const refill = await sellContainers(shop.db, galon, { qty: 2, mode: 'SWAP' })
  await shop.open(`/refund/${refill.id}`)
  await button(page, 'Semua').click()
  // In a swap the customer handed in 2 empties for 2 full ones, so undoing it means giving those
  // empties back.
  await expect(page.getByText('Kembalikan juga kemasan kosong pelanggan: 2.')).toBeVisible()
})

test('"Rp" stays on the line of its figure, however narrow the text', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'agen', now })
  const { id: customerId } = await addCustomer(shop.db)
  await sellContainers(shop.db, await addReturnable(shop.db), { customerId })
  await shop.open('/containers')
  const line = page.getByText('1 kemasan · jaminan Rp 45.000')
  const heights = await line.evaluate((text: HTMLElement) => {
    const [currency, figure] = [text.lastElementChild, document.createRange()]
    // A range is used because the figure may be a bare text node, which has no box of its own to
    // measure.
    figure.selectNode(text.lastChild ?? text)
    return Array.from({ length: 40 }, (_, step) => {
      // Tries 40 widths from 80 to 236 pixels, in steps of 4, so that the line breaks in different
      // places.
      text.style.width = `${80 + 4 * step}px`
      return figure.getBoundingClientRect().top - (currency?.getBoundingClientRect().top ?? 0)
    })
  })
  // A difference of 0 at every width means that the currency and its figure begin at the same
  // height, thus on one line.
  expect(new Set(heights)).toEqual(new Set([0]))
})

test('nobody who was deleted since gets a container, and the button says what is missing', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'agen', now, viewport: { width: 360, height: 640 } })
  const galon = await addReturnable(shop.db)
  const { id: customerId, name: customerName } = await addCustomer(shop.db, { name: 'Bu Tini' })
  await addCustomer(shop.db, { name: 'Pak Budi' })
  const lines = [lineOf(galon, 1, { container: { mode: 'NEW', deposit: 45_000 } })]
  await fillCart(shop, { ...EMPTY_CART, lines, customerId, customerName })
  // The cart still holds the id and name of this customer, as when someone is deleted during a
  // sale.
  await deleteCustomer(shop.db, customerId)
  await shop.open('/payment')
  await expect(page.getByRole('alert')).toContainText('Pelanggan ini sudah dihapus.')
  const finish = button(page, 'Selesaikan transaksi')
  await expect(finish).toBeDisabled()
  await expect(finish).toContainText('Pilih pelanggan')
  await button(page, 'Pilih pelanggan').click()
  await button(page, /Pak Budi/).click()

  await page.getByRole('switch', { name: 'Bayar campur' }).click()
  await field(page, 'Transfer').fill('20000')
  // Of the 65.000 to pay, 20.000 goes by transfer, which leaves 45.000 in cash.
  await button(page, 'Isi sisa Tunai').click()
  await expect(page.getByText('Tunai + jaminan')).toBeVisible()
  await finish.click()
  await expect(page.getByRole('group', { name: 'Uang pas' })).toBeVisible()
  expect(await containerSummary(shop.db)).toMatchObject({ held: 1, deposit: 45_000 })
})

test('two people pay half of a new gallon each, and its deposit goes back as it came', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'agen', now })
  await startShift(shop.db, 0)
  const galon = await addReturnable(shop.db)
  const { id: customerId, name: customerName } = await addCustomer(shop.db, { name: 'Bu Tini' })
  const lines = [lineOf(galon, 1, { container: { mode: 'NEW', deposit: 45_000 } })]
  await fillCart(shop, { ...EMPTY_CART, lines, customerId, customerName })
  await shop.open('/cart')
  await expect(page.getByText('Total + jaminan Rp 45.000')).toBeVisible()
  await expect(page.getByRole('main')).toContainText(/Rp.65\.000/)
  await button(page, /^Bayar/).click()
  await page.getByRole('switch', { name: 'Bayar campur' }).click()
  // Half of 65.000, the price of 20.000 and the deposit of 45.000 together.
  await field(page, 'Tunai').fill('32500')
  await button(page, 'Isi sisa Transfer').click()
  await expect(field(page, 'Transfer')).toHaveValue('32.500')
  await button(page, 'Selesaikan transaksi').click()
  await button(page, 'Lihat struk').click()
  await expect(page.getByRole('main')).toContainText(/Tunai\s+Rp.32\.500Transfer\s+Rp.32\.500/)

  await shop.open('/shift')
  await button(page, 'Tutup kasir').click()
  // The shift opened at 0 and took only the cash half; the transfer must not be expected in the
  // drawer.
  await field(page, 'Uang yang dihitung').fill('32500')
  await button(page, 'Tutup kasir').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup kasir' }).click()
  await expect(page.getByText('Kasir ditutup. Pas')).toBeVisible()

  await shop.setClock('2026-03-11T09:00')
  const owner = await shop.db.getFirst<{ id: string }>('SELECT id FROM users')
  // The deposit goes back in another shift than the one that took it, so the cash has to leave
  // today's drawer.
  const tomorrow = await openShift(shop.db, { openingBalance: 50_000, userId: owner?.id ?? '' })
  await shop.open('/containers')
  await button(page, 'Kembalikan kosong').click()
  // The 45.000 goes back in cash up to the 32.500 that was paid in cash, and the remaining 12.500
  // by transfer.
  await expect(page.getByText(/dikembalikan: Tunai Rp.32\.500 · Transfer Rp.12\.500/)).toBeVisible()
  await button(page, 'Simpan').click()
  await expect(page.getByText(/Kembalikan Rp.32\.500 tunai dan Rp.12\.500 lewat transfer/)).toBeVisible()
  // The opening 50.000 less the 32.500 handed back in cash; the transfer does not touch the
  // drawer.
  expect((await shiftFigures(shop.db, tomorrow)).expectedCash).toBe(17_500)
  expect(await checkBooks(shop.db, { edition: CONTAINER_BOOKS })).toEqual([])
})
