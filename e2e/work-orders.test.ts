/*
 * Plays whole working days of the laundry, workshop and pre-order editions through the screen,
 * with shorter tests for single rules of work orders. Fixtures write the starting data straight
 * into the shop's database, the page is then used by its Indonesian labels, and the outcome is
 * read from the page, the printer, a shared file or the database. Steps within a test build on
 * each other: an order taken in is worked on, made ready, picked up and paid, and later amounts
 * follow from earlier input. The long days also check that the books balance.
 */
import { expect, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { insertRows } from '../src/core/database/bulk-rows'
import { deleteCustomer } from '../src/customers/customer-store'
import { addCustomer, addOrderRow, addTier } from '../src/customers/testing/customer-fixtures'
import { addService, settle } from '../src/editions/booking/testing/booking-fixtures'
import {
  advanceWorkOrder,
  listOpenWorkOrders,
  workOrderCart,
} from '../src/editions/workorder/orders/work-order-store'
import {
  addVehicle,
  addWorkOrder,
  makeReady,
  readWorkOrder,
  servisOf,
  workLine,
} from '../src/editions/workorder/testing/work-order-fixtures'
import { getVehicle } from '../src/editions/workorder/vehicles/vehicle-store'
import { listHeldOrders } from '../src/sales/held/held-order-store'
import { sell, startShift } from '../src/sales/testing/sale-fixtures'
import { button, field, radio, scan, tapTwice } from './rig/counter'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

/**
 * Ticket numbers, due dates and reminders below are reckoned from this moment, so another date
 * here means changing the expected texts too.
 */
const now = '2026-03-05T09:20:00+07:00'
const press = (page: Page, name: string | RegExp) => button(page, name).click()
/**
 * The same text may also stand in a hidden part of the page or more than once, and a plain locator
 * would then fail as ambiguous or pick the hidden one.
 */
const shown = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible()

/**
 * The button to pay carries the amount, so it is matched by its beginning. Waiting for the button
 * of the next sale makes sure that this one is finished before the caller goes on.
 */
async function pay(page: Page, pickUp: string) {
  await press(page, pickUp)
  await press(page, /^Bayar/)
  await press(page, /^Selesaikan/)
  await expect(button(page, 'Transaksi baru')).toBeVisible()
}

/** The message of the chat that a button opens. */
async function chatOf(page: Page, name: string) {
  // No window really opens: the address is kept on the body, where the locator below can wait for
  // it. The old one is deleted first, or a second call could return the message of the chat
  // before.
  await page.evaluate(() => {
    delete document.body.dataset.chat
    window.open = (url) => {
      document.body.dataset.chat = String(url)
      return null
    }
  })
  await press(page, name)
  return new URL((await page.locator('body[data-chat]').getAttribute('data-chat')) ?? '').searchParams.get(
    'text',
  )
}

test('a day of a laundry', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'laundry', now, hasPrinter: true, settings: { staffNames: 'Ani' } })
  await addService(shop.db, { name: 'Cuci setrika', unit: 'kg', price: 7000 })
  await addCustomer(shop.db, { name: 'Bu Sri', phone: '081234567890' })
  await startShift(shop.db)
  await shop.restart()
  await press(page, 'Titipan')
  await press(page, 'Titipan baru')
  await press(page, 'Simpan titipan')
  await shown(page, 'Pilih pelanggan dulu.')
  await press(page, 'Pilih pelanggan')
  // The order is there again after Back, but not who was being added to it.
  await field(page, 'Nama').fill('Bu Tini')
  await page.goBack()
  await press(page, 'Lanjut mengisi')
  await press(page, /Bu Sri/)
  await field(page, /^Jumlah/).fill('0')
  await press(page, 'Tambahkan ke daftar')
  await shown(page, 'Isi jumlah lebih dari 0')
  // The comma is a decimal sign: 2,5 kg at 7.000 makes 17.500, and the DP of 5.000 leaves the
  // 12.500 on the ticket. A double tap that added the line twice would give 35.000.
  await field(page, /^Jumlah/).fill('2,5')
  await tapTwice(page, 'Tambahkan ke daftar')
  await field(page, /^Jam/).fill('')
  await shown(page, 'Tanggal atau jam janji tidak valid.')
  await press(page, 'Simpan titipan')
  // Saving with an empty time has to lead the user to the field that is wrong, so the wait is for
  // that field to have the focus.
  await field(page, /^Jam/).and(page.locator(':focus')).waitFor()
  // A dot and a missing zero are accepted: 9.30 comes out as 09:30 on the ticket. The date was
  // left alone and is the day after the order was taken.
  await field(page, /^Jam/).fill('9.30')
  await radio(page, 'Ani').click()
  await field(page, /^DP/).fill('5000')
  await tapTwice(page, 'Simpan titipan')

  await press(page, 'Cetak tiket')
  await shown(page, /dicetak|terkirim/i)
  expect(shop.printer.takePrintout().lines.map(({ text }) => text)).toEqual(
    expect.arrayContaining(['Selesai         06/03/2026 09:30', 'Sisa bayar             Rp 12.500']),
  )
  // The second click may fall on whatever button has taken the place of the first. It must not
  // carry the order two steps on, as the next line still needs the button that marks it ready.
  await button(page, 'Mulai dikerjakan').dblclick({ delay: 60 })
  await press(page, 'Tandai siap diambil')
  expect(await chatOf(page, 'Kabari lewat WhatsApp')).toContain(
    'Halo Bu Sri, pesanan Anda nomor T-20260305-001 sudah siap',
  )
  await shown(page, /^Dikabari 05\/03\/2026/)
  await page.goBack()
  await shown(page, '1 di toko · 1 siap diambil')

  // The order was ready on 5 March, so on 9 March it has waited 4 days. Counted from the promised
  // 6 March it would be 3.
  await shop.setClock('2026-03-09T10:00:00+07:00')
  await shop.restart()
  await press(page, 'Titipan (1)')
  await shown(page, 'Belum diambil 4 hari')
  await press(page, 'T-20260305-001 Bu Sri')
  expect(await chatOf(page, 'Ingatkan belum diambil')).toContain('Sisa yang perlu dibayar Rp 12.500.')
  await press(page, 'Diambil & bayar')
  const cart = page.getByRole('region', { name: 'Keranjang' })
  await expect(cart).toContainText(/Sisa bayar\s*Rp\s12\.500/)
  // Going back from the cart and taking the order again must not bill it twice; the one row of
  // 17.500 below shows that.
  await page.goBack()
  await pay(page, 'Diambil & bayar')
  // The sale holds the full price and not just the 12.500 collected at pick-up, because the DP of
  // 5.000 is part of it.
  expect(await shop.db.getAll('SELECT grand_total, staff_name FROM orders')).toEqual([
    { grand_total: 17_500, staff_name: 'Ani' },
  ])
  const sale = await shop.db.getFirst<{ id: string }>('SELECT id FROM orders')
  await shop.open(`/transaction/${sale?.id}`)
  await shown(page, /^Tidak bisa dibatalkan karena dibayar dengan DP/)
  await expect(button(page, 'Retur barang')).toBeVisible()
  await expect(button(page, 'Batalkan transaksi')).toBeHidden()
  await shop.expectBalancedBooks()
})

test('a part that is sold beside a service is still owed once, whoever pays first', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'bengkel', now })
  await addProduct(shop.db, { name: 'Kampas Rem', price: 45_000, barcode: '8993333333338' })
  const customer = await addCustomer(shop.db)
  const readyOrder = async (customerId: string | null) => {
    const items = [workLine({ name: 'Servis', qty: 1, price: 60_000 })]
    const id = await addWorkOrder(shop.db, { items, customerId })
    await makeReady(shop.db, id)
    return id
  }
  // One order has a customer and the other has none, which tells the two held orders apart further
  // down.
  const [first, other] = [await readyOrder(customer.id), await readyOrder(null)]
  const take = async (id: string) => {
    await shop.open(`/work-order/${id}`)
    await press(page, 'Diambil & bayar')
  }
  const inDialog = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click()
  const addPart = async () => {
    // The bill has to be in the cart before the scan. The part then raises it from 60.000 to
    // 105.000, and the work order itself stays as it was.
    await expect(button(page, 'Bayar Rp 60.000')).toBeVisible()
    await scan(page, '8993333333338')
    await expect(button(page, 'Bayar Rp 105.000')).toBeVisible()
  }

  await take(first)
  await addPart()
  await take(other)
  // Emptying the cart drops the bill of the first order, but its part is not lost: it turns up
  // below as a held order in the name of that customer.
  await inDialog('Kosongkan')
  await press(page, 'Diambil & bayar')
  await addPart()
  await press(page, 'Simpan pesanan')
  const label = `servis ${(await readWorkOrder(shop.db, other)).number}`
  await expect(page.getByRole('dialog')).toContainText(`Tagihan ${label} tidak ikut disimpan.`)
  await inDialog('Simpan pesanan')
  // Each held order is 105.000 less the bill of 60.000, so only the part is left. The matcher also
  // compares the length of the list, so a third held order would fail. The note names the bill
  // that was left out when the user saved.
  await expect
    .poll(() => listHeldOrders(shop.db))
    .toMatchObject([
      { grandTotal: 45_000, customerName: null, note: `Belum termasuk ${label}` },
      { grandTotal: 45_000, customerName: customer.name, note: null },
    ])
  // The first order can still be taken for its own 60.000, without the part that once stood beside
  // it.
  await take(first)
  await expect(button(page, 'Bayar Rp 60.000')).toBeVisible()
})

test('a day of pre-orders', async ({ openShop, page }) => {
  const shop = await openShop({
    edition: 'preorder',
    now,
    settings: { noShowPolicy: 'KEEP_PERCENT', noShowPercent: 50 },
  })
  // The lower price is the one that counts: the CSV row below has 60000 for this cake, not 65000.
  await addService(shop.db, { name: 'Bolu pandan', price: 65_000, discountPrice: 60_000 })
  const customer = await addCustomer(shop.db)
  await startShift(shop.db)
  const overtaken = await addWorkOrder(shop.db, { deposit: 20_000 })
  await shop.open('/work-order/new')
  await press(page, 'Pilih pelanggan')
  await press(page, /Sari/)
  await press(page, 'Tambahkan ke daftar')
  await field(page, /^DP/).fill('30000')
  await radio(page, 'Transfer').click()
  await press(page, 'Simpan pesanan')
  await press(page, 'Batalkan pesanan')
  // A transfer never was in the drawer.
  await shown(page, 'Toko menahan Rp 0 dari DP, Rp 30.000 (lewat transfer) dikembalikan')
  // Escape closes the dialog without cancelling, so the order can go on to be made and paid.
  await page.keyboard.press('Escape')
  await press(page, 'Mulai disiapkan')
  await press(page, 'Tandai siap diambil/diantar')
  // The customer is deleted while the order waits for pick-up. It must still be possible to pay
  // for it.
  await deleteCustomer(shop.db, customer.id)
  await pay(page, 'Diambil/diantar & bayar')

  await shop.open('/report/wo-services')
  await shown(page, 'Bolu pandan (satuan)')
  await shop.open('/report/wo-payments')
  const file = await sharedBy(button(page, 'Bagikan / ekspor CSV'))
  expect(file.text).toContain('DP lalu lunas;60000;30000;0')
  await shop.open('/report/wo-production')
  await shown(page, '5 kg')
  await shop.open(`/work-order/${overtaken}`)
  // The store moves the order on while the page still shows it as received. The press that follows
  // asks for a step already taken and has to be refused with a message, not carried out again.
  await advanceWorkOrder(shop.db, overtaken, 'RECEIVED', 'IN_PROGRESS')
  await press(page, 'Mulai disiapkan')
  await shown(page, 'Pesanan ini sudah berubah di layar lain')
  await press(page, 'Batalkan pesanan')
  // Here the policy does take its share: 50 percent of the 20.000 is kept and the other 10.000
  // goes back.
  await shown(page, 'Toko menahan Rp 10.000 dari DP, Rp 10.000 dikembalikan')
  // The button that confirms has the same name as the one that opened the dialog, so it is looked
  // for inside the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Batalkan pesanan' }).click()
  await shown(page, 'DP dikembalikan: Rp 10.000')
  await expect(page.getByText('Sisa bayar', { exact: true }).filter({ visible: true })).toHaveCount(0)

  // A DP above the total leaves money to give back, so the row is named for the return and not for
  // a rest to pay.
  await shop.open(`/work-order/${await addWorkOrder(shop.db, { deposit: 1_000_000 })}`)
  await expect(page.getByText('Sisa DP kembali', { exact: true }).filter({ visible: true })).toHaveCount(1)
  // With no DP there is nothing to keep or return. The exact match makes sure that the dialog has
  // a sentence without any word of it.
  await shop.open(`/work-order/${await addWorkOrder(shop.db, { deposit: 0 })}`)
  await press(page, 'Batalkan pesanan')
  await expect(page.getByRole('dialog').getByText('Pesanan ini dibatalkan.', { exact: true })).toBeVisible()
  await shop.expectBalancedBooks()

  // However many owe, each has a row above their total.
  const at = new Date(now).getTime()
  const debts = Array.from({ length: 16 }, (_, place) => ({ id: `${place}`, created_at: at, updated_at: at }))
  const sale = { status: 'PAID', paid_at: at, grand_total: 5000 }
  await insertRows(
    shop.db,
    'orders',
    debts.map((row, place) => ({ ...row, ...sale, number: `S-${place}`, balance_due: 1000 + place })),
  )
  // Each work order points through order_id to the sale with the same id, and that sale holds the
  // debt. T-0 owes the least, 1.000 against 1.015 for T-15, so a list cut to the largest debts
  // would lose the very row looked for.
  await insertRows(
    shop.db,
    'work_orders',
    debts.map((row) => ({ ...row, number: `T-${row.id}`, status: 'PICKED_UP', order_id: row.id })),
  )
  await shop.open('/report/wo-payments')
  await expect(page.getByRole('table').last().getByRole('row', { name: /T-0 / })).toBeVisible()
})

test('a day of a workshop', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bengkel', now, demo: true })
  await shop.open('/work-order/new')
  await press(page, 'Pilih kendaraan')
  await page.getByLabel('Cari plat nomor').fill('d 77 ab')
  await shown(page, 'Plat belum terdaftar')
  await press(page, 'Simpan & pakai')
  await shown(page, 'Pilih pemilik kendaraan dulu.')
  await press(page, 'Pilih pemilik')
  await page.getByRole('dialog', { name: 'Pilih pelanggan' }).getByRole('button', { name: 'Bu Yuni' }).click()
  // Lower case without spaces still finds the plate that is already registered.
  await field(page, /^Plat/).fill('b3412klm')
  await press(page, 'Simpan & pakai')
  await shown(page, 'Plat B3412KLM sudah terdaftar')
  // With the field emptied, the plate that was searched for is used: the vehicle is found below as
  // D 77 AB. In the km field the dot separates thousands, so 10.000 is ten thousand.
  await field(page, /^Plat/).fill('')
  await field(page, /^Km terakhir/).fill('10.000')
  await press(page, 'Simpan & pakai')
  await shown(page, 'terakhir tercatat 10.000 km')

  await shop.open('/vehicles')
  await page.getByLabel('Cari plat nomor').fill('d77')
  await press(page, 'D 77 AB Bu Yuni')
  await press(page, 'Servis baru')
  // The next service is proposed from this reading: 2.000 km more gives the 14.500 below. The
  // proposed date of 5 May lies two months after the fixed clock.
  await field(page, /^Km masuk/).fill('12500')
  await press(page, 'Tambahkan ke daftar')
  await radio(page, 'Sparepart').click()
  await page.getByLabel('Cari jasa atau sparepart').fill('depan')
  // What is about to be added is the part that will be chosen, at its own price.
  await expect(field(page, 'Harga')).toHaveValue('')
  await radio(page, 'Kampas Rem Depan · stok 10').click()
  // Eleven of a part with ten in stock brings a warning, yet the service can still be saved.
  await field(page, /^Jumlah/).fill('11')
  await press(page, 'Tambahkan ke daftar')
  await shown(page, 'Stok kurang: Kampas Rem Depan.')
  await press(page, 'Simpan servis')
  await press(page, 'Mulai dikerjakan')
  await expect(field(page, /^Tanggal servis/)).toHaveValue('2026-05-05')
  // The 30th of February has the right form but is no date, so the service cannot be finished with
  // it. The next value is read day first, as 6 March.
  await field(page, /^Tanggal servis/).fill('2026-02-30')
  await press(page, 'Servis selesai')
  await shown(page, 'Tanggal atau km tidak valid.')
  await field(page, /^Tanggal servis/).fill('06/03/2026')
  await press(page, 'Servis selesai')
  await shown(page, 'Servis berikutnya 06/03/2026 · 14.500 km')

  await page.goBack()
  await field(page, /^Merk/).fill('Arunika')
  await press(page, 'Simpan kendaraan')
  await expect(button(page, 'Tersimpan')).toBeVisible()
  await shown(page, 'Km terakhir 12.500 km')
  await field(page, /^Atau di km/).fill('13000')
  await press(page, 'Simpan jadwal')
  // The dots in the pattern stand for any character, so it fits the slashes of the date and
  // whatever kind of space comes before km.
  await shown(page, /^Jadwal 06.03.2026 · atau 13.000.km/)
  // The schedule is for 6 March and the clock stands at 5 March, hence the word for tomorrow.
  expect(await chatOf(page, 'Ingatkan lewat WhatsApp')).toContain(
    'motor Arunika D 77 AB jadwal servisnya besok',
  )
  await shown(page, 'Sudah diingatkan')
  await press(page, 'T-20260305-004')
  await pay(page, 'Diambil & bayar')

  await shop.open('/stock/opname')
  await shown(page, /Hitung juga sparepart yang sudah dipasang tapi belum dibayar/)
  await shop.open('/reminders')
  await shown(page, 'F 4580 GH')
  await shop.open('/vehicles')
  await press(page, 'D 77 AB Bu Yuni')
  await press(page, /^Bu Yuni · /)
  await press(page, 'D 77 AB')
  await press(page, 'Hapus kendaraan')
  await press(page, 'Hapus')
  // The other vehicle of the owner is awaited first. Otherwise the deleted plate would also count
  // as hidden while the list is still empty.
  await expect(button(page, 'B 5193 WPA')).toBeVisible()
  await expect(button(page, 'D 77 AB')).toBeHidden()
  await shop.expectBalancedBooks()
})

test('form, page, board and history of a service tell one total', async ({ openShop, page }) => {
  const settings = { membershipEnabled: 1, taxRate: 11 }
  const shop = await openShop({ edition: 'bengkel', now, settings })
  const { db } = shop
  const customer = await addCustomer(db)
  await addTier(db, { minSpend: 100, discountPercent: 10 })
  // The earlier order of 100 just reaches the minSpend of the tier, so the customer gets its 10
  // percent.
  await addOrderRow(db, customer, { grand_total: 100 })
  const vehicle = await addVehicle(db, { customerId: customer.id })
  await addService(db, { name: 'Servis', price: 50_000 })
  const vehiclePage = `/vehicle/${vehicle.id}`

  await shop.open(vehiclePage)
  await press(page, 'Servis baru')
  await press(page, 'Tambahkan ke daftar')
  // The tier takes 5.000 off 50.000, and 11 percent tax on the remaining 45.000 is 4.950, which
  // makes 49.950. Tax on the full price would be 5.500.
  for (const row of ['-Rp 5.000', 'Rp 4.950', 'Rp 49.950']) await shown(page, row)
  await press(page, 'Simpan servis')
  await expect(page.getByRole('heading', { name: /^T-/ })).toBeVisible()
  for (const row of ['-Rp 5.000', 'Rp 4.950', 'Rp 49.950']) await shown(page, row)
  await shop.open('/work-orders')
  await shown(page, 'Rp 49.950')
  await shop.open(vehiclePage)
  await shown(page, 'Rp 49.950')

  for (const order of await listOpenWorkOrders(db)) {
    await makeReady(db, order.id)
    // The service is settled at other terms than the page had reckoned. The history must then show
    // what was really charged, 50.000 less 20 percent, and no longer the 49.950.
    await settle(db, { ...workOrderCart(order), discount: { type: 'PERCENT', value: 20 } })
  }
  await shop.restart()
  await shop.open(vehiclePage)
  await shown(page, 'Rp 40.000')
})

test('a laundry, whose products have no length, is not told that its staff did nothing', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'laundry' })
  await sell(shop.db, { cart: cartWith([{}], { staffName: 'Ani' }) })
  await shop.open('/report/staff-performance')
  // Given a list, toHaveText also wants exactly that many cells, so a further column about working
  // time would fail here.
  await expect(page.getByRole('row', { name: /Ani/ }).getByRole('cell')).toHaveText(['Ani', '1', 'Rp 10.000'])
})

test('what stays behind of a work order is named before it is paid', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'laundry', now })
  const items = [workLine({ name: 'Bed cover', qty: 1 }), workLine()]
  const id = await addWorkOrder(shop.db, { items })
  await makeReady(shop.db, id)
  await shop.open(`/work-order/${id}`)
  await press(page, 'Diambil & bayar')
  // With the bed cover taken out, the other line alone makes the Rp 50.000 to pay. The user has to
  // read what is left out before the sale is completed.
  await press(page, 'Hapus Bed cover')
  await press(page, 'Bayar Rp 50.000')
  await shown(page, 'Tidak ikut dibayar: Bed cover')
})

test('an odometer at its limit holds up no step', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bengkel', now })
  const id = await addWorkOrder(shop.db, { servis: servisOf(await addVehicle(shop.db), 9_999_999) })
  await shop.open(`/work-order/${id}`)
  await press(page, 'Mulai dikerjakan')
  await press(page, 'Servis selesai')
  await shown(page, 'Tanggal atau km tidak valid.')
  // The reading is already at 9.999.999, and the km for the next service is not accepted. Emptying
  // that field leaves the date alone to go by, and the service can be finished.
  await field(page, /^Atau di km/).fill('')
  await press(page, 'Servis selesai')
  await expect(button(page, 'Diambil & bayar')).toBeVisible()
})

test('a vehicle goes by its stored owner after another page has changed him', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bengkel', now })
  const { db } = shop
  const sari = await addCustomer(db, { name: 'Sari', phone: '0812' })
  const budi = await addCustomer(db, { name: 'Budi' })
  const { id } = await addVehicle(db, { customerId: sari.id })
  // The change is made while the customer's page is open, so the vehicle page learns of it only on
  // coming back. The check of the address keeps the change from running too early.
  const visitOwner = async (name: string, change: () => Promise<unknown>) => {
    await press(page, name)
    await expect(page).toHaveURL(/customer/)
    await change()
    await page.goBack()
  }

  await shop.open(`/vehicle/${id}`)
  await visitOwner('Sari · 0812', () => db.run("UPDATE customers SET phone = '0813' WHERE phone = '0812'"))
  await expect(button(page, 'Sari · 0813')).toBeVisible()
  // One Back has to be enough: a phone number that was refreshed from the database is not an edit
  // that holds the user on the page.
  await page.goBack()
  await expect(page.getByLabel('Merk')).toHaveCount(0)

  await shop.open(`/vehicle/${id}`)
  await field(page, 'Merk').fill('Honda')
  // The shop has a single vehicle, so the update needs no condition. The brand typed before is
  // still unsaved at this point.
  await visitOwner('Sari · 0813', () => db.run('UPDATE vehicles SET customer_id = ?', [budi.id]))
  await expect(page.getByRole('group', { name: 'Pemilik' })).toContainText('Budi')
  await press(page, 'Simpan kendaraan')
  await expect(button(page, 'Tersimpan')).toBeVisible()
  // Saving keeps both changes: the typed brand, and the owner stored meanwhile. Had the page
  // written back the owner it first loaded, Sari would be here again.
  expect(await getVehicle(db, id)).toMatchObject({ brand: 'Honda', customerId: budi.id })
})
