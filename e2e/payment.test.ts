/*
 * Takes carts through the payment page with cash, transfer, QRIS, kasbon and points, and checks
 * what is sold, printed and stored. Most tests put a cart into the app with `openPayment`, pay on
 * the page, and then look at the success page or the stored orders. Much of it concerns input at
 * awkward moments: double taps, scans in the middle of typing, Back while a sale is being stored,
 * or a saved order that vanishes. Others check that the cash keys stay in sight on small screens.
 */
import { expect, type Page } from '@playwright/test'
import { type Cart, EMPTY_CART } from '../src/cashier/cart/cart-types'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct, receiveStock } from '../src/catalog/testing/catalog-fixtures'
import { addCustomer, addPoints, addTier } from '../src/customers/testing/customer-fixtures'
import { addReturnable } from '../src/editions/trade/testing/container-fixtures'
import { DOUBLE_TAP_MS } from '../src/platform/double-tap'
import { deleteHeldOrder } from '../src/sales/held/held-order-store'
import { loadHeldOrder } from '../src/sales/held/load-held-order'
import { listOrders } from '../src/sales/orders/order-store'
import { createBankAccount } from '../src/sales/payment/bank-account-store'
import { hold, lineOf } from '../src/sales/testing/sale-fixtures'
import {
  BY_HAND,
  button,
  expectKeysInSight,
  field,
  fillCart,
  radio,
  tapTwice,
  typeAtPace,
} from './rig/counter'
import { DESKTOP } from './rig/device'
import type { Shop } from './rig/shop'
import { unlock } from './rig/steps'
import { test } from './rig/test'

const FINISH = 'Selesaikan transaksi'

test('cash is rounded, a double tap sells once, and the receipt prints once by itself', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({
    hasPrinter: true,
    viewport: { width: 360, height: 640 },
    settings: { cashRounding: 500, autoPrint: 1 },
  })
  // Rounded to the next 500 this becomes 10,500, which is where the +250 comes from.
  const cart = cartWith([{ price: 10_250 }])
  await openPayment(shop, cart, await hold(shop.db, cart))
  await expect(page.getByText('+Rp 250')).toBeVisible()
  // Even a low phone shows the last row of keys.
  await expect(button(page, '000')).toBeInViewport({ ratio: 1 })
  // 2,000 is too little. One more 0 makes it 20,000, and the change 9,500.
  await press(page, '2', '000')
  await expect(button(page, FINISH)).toBeDisabled()
  await press(page, '0')
  await tapTwice(page, FINISH)

  await expect(page.getByRole('group', { name: 'Kembalian' })).toContainText('Rp 9.500')
  // Printing starts by itself after the sale, so this waits for it. A second opening of the
  // printer would mean a second receipt.
  await expect.poll(() => shop.printer.calls.filter((call) => call.startsWith('open'))).toHaveLength(1)
  await expect(button(page, 'Cetak struk')).toBeEnabled()
  // Also takes the output away, so the later check for zero bytes sees only what was printed after
  // this.
  expect(shop.printer.takePrintout().lines).not.toEqual([])
  await button(page, 'Lihat struk').click()
  await expect(button(page, 'Transaksi baru')).toBeHidden()
  await page.goBack()
  await button(page, 'Transaksi baru').click()
  await expect(button(page, 'Kasir')).toBeVisible()
  expect(shop.printer.takeBytes()).toHaveLength(0)
  // Exactly one order, although the button was tapped twice.
  expect(await listOrders(shop.db)).toMatchObject([{ grandTotal: 10_500 }])
  await shop.expectBalancedBooks()
})

test('the second half of a double tap on "Pay" does not finish the sale', async ({ openShop, page }) => {
  // The clock is moved from 9:00 to 10:00 further down, and no lock may step in on the way.
  const shop = await openShop({
    now: '2026-03-10T09:00',
    viewport: { width: 360, height: 640 },
    settings: { autoLockMinutes: 0 },
  })
  await fillCart(shop, cartWith([{ price: 12_000 }]))
  await shop.open('/cart')
  await expect(button(page, 'Bayar Rp 12.000')).toBeVisible()
  // However slow the machine, the second tap comes at once.
  await page.clock.pauseAt('2026-03-10T10:00')
  // Both buttons stand there.
  const tap = () => page.touchscreen.tap(200, 615)
  // Taps a point on the screen and not a button, so that the second tap lands on whatever has
  // taken the place of the first button.
  await tap()
  await expect(button(page, FINISH)).toBeEnabled()
  await tap()
  // The clock stands still, so the time in which a second tap is ignored passes only here. After
  // it, the same tap finishes the sale.
  await page.clock.runFor(DOUBLE_TAP_MS)
  await expect(button(page, FINISH)).toBeEnabled()
  await tap()
  await expect(done(page)).toBeVisible()
})

test('a quick hand types millions on the keyboard, and a scan leaves what was typed or tapped', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await openPayment(shop, cartWith([{ price: 1_200_000 }]))
  const price = '1250000'
  // The seven digits of the price come at a pace of 100, the code and its Enter at a pace of 1.
  // The quick run has to be taken for a scan: it is reported, and none of its digits ends up in
  // the sum.
  await typeAtPace(page, [...Array.from(price, () => 100), 90, 1], ...price, ...'8991234567891', 'Enter')
  await expect(page.getByText('Kode 8991234567891 belum masuk')).toBeVisible()
  await expect(page.getByText('Rp 1.250.000', { exact: true })).toBeVisible()

  await radio(page, 'Uang pas').click()
  // After a sum that was tapped, the next digit begins anew.
  await typeAtPace(page, [1000, 1], ...'8991234567891', 'Enter')
  // The sum starts again at 2 and is not added to the 1,200,000 that was tapped, even with a scan
  // in between.
  await typeAtPace(page, 1500, '2')
  await expect(page.getByText('Rp 2', { exact: true })).toBeVisible()
})

test('cash begins anew for another total, and the Enter that ends it finishes the sale as its button would', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await addProduct(shop.db, { name: 'Beras', price: 95_000 })
  await addProduct(shop.db, { name: 'Sampo', price: 45_000 })
  await shop.restart()
  // Looks at the end of the text around the label, where the amount stands.
  const received = (amount: string) =>
    expect(page.getByText('Uang diterima').locator('..')).toHaveText(new RegExp(`${amount}$`))
  const { keyboard } = page
  await button(page, 'Beras').click()
  await button(page, 'Bayar Rp 95.000').click()
  for (const key of ['1', '0', '0', '000']) await button(page, key).click()
  // Not after the keys on the screen: nobody knows what it was meant for.
  await keyboard.press('Enter')
  await received('100.000')

  await page.goBack()
  // Adds 45,000 to the 95,000 in the cart. The cash entered before stays on show for the new total
  // of 140,000.
  await button(page, 'Sampo').click()
  await button(page, 'Bayar Rp 140.000').click()
  await received('100.000')
  // The first key replaces the old 100,000. Enter then does nothing, because 50,000 does not cover
  // 140,000.
  await keyboard.type('50000', BY_HAND)
  await keyboard.press('Enter')
  await received('50.000')
  await radio(page, 'Rp 150.000').click()
  // Typing replaces an amount that was chosen by button as well.
  await keyboard.type('200000', BY_HAND)
  await received('200.000')
  // The Enter that ends a scan must not finish the sale, although 200,000 would be enough.
  await typeAtPace(page, 2, ...'8991234567891', 'Enter')
  await expect(page.getByText('Kode 8991234567891 belum masuk')).toBeVisible()
  await received('200.000')
  // Whoever works by keyboard has come from there.
  await radio(page, 'Tunai').focus()
  // Takes one zero off and puts it back, so the amount is 200,000 again but was last touched by
  // hand. Now Enter finishes the sale, with 60,000 in change.
  await keyboard.press('Backspace')
  await keyboard.type('0', BY_HAND)
  await keyboard.press('Enter')
  await expect(page.getByRole('group', { name: 'Kembalian' })).toContainText('Rp 60.000')
})

test('a phone shows every cash key above the footer, with tax, a table and a member over them', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb', settings: { taxRate: 10, membershipEnabled: 1 } })
  const member = await addCustomer(shop.db)
  const bill = cartWith([{ price: 25_000 }], { tableLabel: 'Meja 4', orderType: 'DINE_IN' })
  // An amount this long takes more width than the ordinary bill.
  const dearBill = { ...bill, lines: cartWith([{ price: 712_673_000 }]).lines }
  const membersBill = { ...bill, customerId: member.id, customerName: 'Sari' }
  const phones = [
    { width: 360, height: 640, cart: bill },
    { width: 360, height: 640, cart: dearBill },
    { width: 360, height: 640, cart: membersBill },
    { width: 390, height: 844, cart: bill },
    { width: 412, height: 915, cart: membersBill },
  ]
  for (const { cart, ...size } of phones) {
    // Set before the page opens, so the layout is built for this size from the start.
    await page.setViewportSize(size)
    await openPayment(shop, cart)
    await expectKeysInSight(page)
    const quickCash = page.getByRole('radiogroup', { name: 'Uang diterima' })
    await expect(quickCash.getByRole('radio').last()).toBeInViewport({ ratio: 1 })
  }
  // Larger type needs more room above the keys.
  await page.evaluate(() => document.documentElement.style.setProperty('font-size', '130%'))
  // Repeated as a whole until it passes, since the layout needs a moment to follow the larger
  // type.
  await expect(() => expectKeysInSight(page)).toPass()
})

test('a small phone shows every cash key under a notice, a member and a delivery, each on one line', async ({
  openShop,
  page,
}) => {
  const viewport = { width: 360, height: 640 }
  const shop = await openShop({ edition: 'agen', viewport, settings: { membershipEnabled: 1 } })
  const member = await addCustomer(shop.db)
  // The deposit brings up the notice that takes room above the keys.
  const container = { mode: 'NEW', deposit: 45_000 } as const
  const lines = [lineOf(await addReturnable(shop.db), 1, { container })]
  await openPayment(shop, { ...EMPTY_CART, lines, customerId: member.id, customerName: 'Sari' })
  await button(page, /^Sari/).click()
  await expect(page.getByText('Belanja ini dapat 2 poin')).toBeVisible()
  // The second tap folds the details of the member away again.
  await button(page, /^Sari/).click()

  await page.getByRole('switch', { name: 'Antar' }).click()
  // The form can be left without an address. Only finishing the sale insists on one, and it opens
  // the form again with the cursor in that field.
  await button(page, 'Simpan').click()
  await expectKeysInSight(page)
  await button(page, FINISH).click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  await expect(field(page, 'Alamat antar')).toBeFocused()
  await field(page, 'Alamat antar').fill('Jl. Mawar 1')
  await field(page, /^Ongkos antar/).fill('5000')
  await button(page, 'Simpan').click()
  await expectKeysInSight(page)
  await button(page, /Jl. Mawar 1 · Rp 5.000/).click()
  await expect(field(page, 'Alamat antar')).toHaveValue('Jl. Mawar 1')
  await button(page, 'Simpan').click()
  await button(page, FINISH).click()
  await expect(done(page)).toBeVisible()
  // The fee of 5,000 is part of the total, but the deposit of 45,000 cannot be.
  expect(await listOrders(shop.db)).toMatchObject([{ grandTotal: 25_000 }])
})

test('a sale that finds no room, Back, the lock and a turn keep the cart and what was typed', async ({
  openShop,
  page,
  problems,
}) => {
  const shop = await openShop({ now: '2026-03-10T09:00', settings: { idleLockMinutes: 5 } })
  await fillCart(shop, cartWith([{ price: 12_000 }]))
  await shop.open('/cart')
  await button(page, 'Bayar Rp 12.000').click()
  await radio(page, 'Rp 50.000').click()

  problems.allow(/write\(\) failure|disk I\/O error/)
  const browser = await page.context().newCDPSession(page)
  const { origin } = new URL(page.url())
  // Leaves the shop's origin so little storage that writing the sale fails. The call without a
  // size further down lifts the limit.
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1000 })
  await button(page, FINISH).click()
  await expect(page.getByRole('alert')).toHaveText(/^Transaksi gagal disimpan.* Memori HP mungkin penuh/)
  await browser.send('Storage.overrideQuotaForOrigin', { origin })

  await page.goBack()
  await button(page, 'Bayar Rp 12.000').click()
  // Neither the failed sale nor going back has cleared the chosen amount.
  await expect(radio(page, 'Rp 50.000')).toBeChecked()
  await page.setViewportSize(DESKTOP)
  // Six minutes, one more than the idle time after which the shop locks.
  await page.clock.fastForward('06:00')
  await unlock(page)
  await button(page, 'Bayar Rp 12.000').click()
  await button(page, FINISH).click()
  // Still the 50,000 chosen before the failure, less the price of 12,000.
  await expect(page.getByRole('group', { name: 'Kembalian' })).toContainText('Rp 38.000')

  // The same total again, yet the amount chosen for the finished sale must not carry over.
  await openPayment(shop, cartWith([{ price: 12_000 }]))
  await expect(radio(page, 'Uang pas')).toBeChecked()
})

test('Back while the sale is stored neither hides it nor lets the cart be held too', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await fillCart(shop, cartWith([{ price: 12_000 }]))
  await shop.open('/cart')
  await button(page, 'Bayar Rp 12.000').click()
  await expect(button(page, FINISH)).toBeEnabled()
  // Holds the database, so the sale is still waiting to be stored while the user goes back, tries
  // to save the cart as an order and presses Pay again.
  await shop.db.exclusiveTransaction(async () => {
    await button(page, FINISH).click()
    await page.goBack()
    await button(page, 'Simpan pesanan').click()
    await button(page, 'Bayar Rp 12.000').click()
  })
  await expect(done(page)).toBeVisible()
  // One single row, and it is paid: the cart was neither sold twice nor kept as a second order.
  expect(await shop.db.getAll('SELECT status FROM orders')).toEqual([{ status: 'PAID' }])
  // Past the emptied cart.
  await page.goBack()
  await expect(button(page, 'Kasir')).toBeVisible()
})

test('a member spends points and splits the rest over cash and transfer', async ({
  openShop,
  page,
  context,
}) => {
  // The test reads the copied account number back from the clipboard.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const shop = await openShop({ settings: { membershipEnabled: 1 } })
  await addPoints(shop.db, await addCustomer(shop.db, { phone: '081234567890' }), 50)
  // The sale below is worth 100,000 after points, which is enough for this tier.
  await addTier(shop.db, { name: 'Perak', minSpend: 90_000 })
  await createBankAccount(shop.db, { bankName: 'BRI', accountNo: '1234567890123', accountName: 'Rina' })
  await openPayment(shop, cartWith([{ price: 105_000 }]))
  await button(page, 'Pilih pelanggan untuk dapat poin').click()
  await button(page, /Sari/).click()
  // The 50 points take 5,000 off, so 100,000 is left to pay.
  await radio(page, 'Pakai semua').click()

  await page.getByRole('switch', { name: 'Bayar campur' }).click()
  // Covers 60,000 of the 100,000, hence the 40,000 still open until the transfer is filled in.
  await field(page, 'Tunai').fill('60000')
  await expect(button(page, FINISH)).toBeDisabled()
  await expect(button(page, FINISH)).toContainText('Belum dibayar Rp 40.000')
  await button(page, 'Isi sisa Transfer').click()
  await button(page, 'Salin BRI').click()
  await expect(button(page, 'Tersalin BRI')).toHaveText('Tersalin')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('1234567890123')
  await button(page, 'Kirim via WhatsApp').click()
  await expect(field(page, 'Nomor WhatsApp pembeli')).toHaveValue('081234567890')
  // The buyer is asked for the transfer part only, not for the whole sum.
  await expect(field(page, 'Pesan')).toHaveValue(/Yang perlu ditransfer: \*Rp 40\.000/)
  await page.keyboard.press('Escape')

  // Cash handed over is measured against the cash part of 60,000: 50,000 is too little, and
  // 100,000 gives 40,000 back.
  await field(page, /^Uang tunai diterima/).fill('50000')
  await expect(button(page, FINISH)).toBeDisabled()
  await field(page, /^Uang tunai diterima/).fill('100000')
  await button(page, FINISH).click()
  await expect(page.getByRole('group', { name: 'Kembalian' })).toContainText('Rp 40.000')
  // The 50 points are spent, so the balance is just the 10 earned with this sale.
  await expect(page.getByRole('group', { name: '+10 poin' })).toContainText(
    'Poin sekarang: 10Naik ke tingkat Perak!',
  )
})

test('kasbon needs a customer within the limit, and takes the chosen term', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan', settings: { creditLimitMode: 'BLOCK' } })
  // The sale of 80,000 exceeds this limit. The other customer has none set and may buy on credit.
  await addCustomer(shop.db, { name: 'Sari', creditLimit: 50_000 })
  await addCustomer(shop.db, { name: 'Joko' })
  await openPayment(shop, cartWith([{ price: 80_000 }]))
  await radio(page, 'Kasbon').click()
  await expect(button(page, FINISH)).toBeDisabled()
  await pick(page, 'Pilih pelanggan', 'Sari')
  await expect(page.getByRole('alert')).toContainText('Melewati batas kasbon Rp 50.000')
  await expect(button(page, FINISH)).toBeDisabled()
  await pick(page, 'Sari', 'Joko')
  await radio(page, '45 hari').click()
  await button(page, FINISH).click()
  await expect(page.getByRole('group', { name: 'Utang Joko' })).toContainText('Rp 80.000')
  // Both times are in milliseconds, and 86,400,000 of them make a day.
  expect(await shop.db.getFirst('SELECT (due_at - paid_at) / 86400000 AS days FROM orders')).toEqual({
    days: 45,
  })
})

test("a delivery needs an address, and follows the customer's own", async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan' })
  for (const name of ['Sari', 'Joko']) await addCustomer(shop.db, { name })
  // Gives each customer an address that can be told from the other's.
  await shop.db.run("UPDATE customers SET address = 'Rumah ' || name")
  await openPayment(shop, cartWith([{ price: 80_000 }]))
  await page.getByRole('switch', { name: 'Antar' }).click()
  await field(page, /^Ongkos antar/).fill('15000')
  await button(page, FINISH).click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  await expect(field(page, 'Alamat antar')).toBeFocused()

  await radio(page, 'Kasbon').click()
  await pick(page, 'Pilih pelanggan', 'Sari')
  await expect(field(page, 'Alamat antar')).toHaveValue('Rumah Sari')
  await pick(page, 'Sari', 'Joko')
  // An address that came from one customer must give way when another is picked, or the goods
  // would go to the wrong house.
  await expect(field(page, 'Alamat antar')).toHaveValue('Rumah Joko')
  await button(page, FINISH).click()
  await expect(page.getByText('Antar ke: Rumah Joko')).toBeVisible()
  await expect(button(page, 'Surat jalan')).toBeVisible()
  // 80,000 for the goods and 15,000 for the delivery.
  expect(await listOrders(shop.db)).toMatchObject([{ grandTotal: 95_000 }])
})

test('a pharmacy that blocks expired stock cannot finish', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat', settings: { expiredSaleMode: 'BLOCK' } })
  // Starts without stock, so the five bottles received next are the whole stock and lie in one
  // batch.
  const syrup = await addProduct(shop.db, { name: 'Sirup', stock: 0 })
  await receiveStock(shop.db, syrup, { qty: 5, batchNo: 'A1' })
  // Puts the expiry date far in the past, so whatever is sold comes from expired stock.
  await shop.db.run('UPDATE stock_batches SET expiry_at = 1')
  await openPayment(shop, { ...EMPTY_CART, lines: [lineOf(syrup, 2)] })
  await expect(page.getByRole('alert')).toContainText('Sirup (2)')
  await expect(button(page, FINISH)).toBeDisabled()
  // Changed while the page is open, which has to unlock the button without a reload.
  await shop.changeSettings({ expiredSaleMode: 'WARN' })
  await expect(button(page, FINISH)).toBeEnabled()
  await page.setViewportSize({ width: 360, height: 640 })
  // On a low screen the notice shrinks to one line to leave room for the keys, and a tap brings
  // the products back.
  await expect(page.getByText('Sirup (2)')).toBeHidden()
  await expectKeysInSight(page)
  await button(page, 'Sebagian diambil dari stok kedaluwarsa').click()
  await expect(page.getByText('Sirup (2)')).toBeVisible()
})

test('a part of a bill: left unpaid it joins the rest, paid it leaves the rest open', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'fnb' })
  const soto = await addProduct(shop.db, { name: 'Soto', price: 20_000, stock: 3 })
  const bill = (qty: number, tableLabel = 'Meja 1') => ({
    ...EMPTY_CART,
    tableLabel,
    lines: [lineOf(soto, qty)],
  })
  // Another table has claimed 2 of the 3 in stock.
  await hold(shop.db, bill(2, 'Meja 2'))
  // The bill of 3 is split into a part of 2 to pay now and a rest of 1. The full bill goes along
  // so that it can be put back together.
  const split = { heldOrderId: await hold(shop.db, bill(3)), rest: bill(1), original: bill(3) }
  async function payPart() {
    await shop.open('/cart')
    // The function runs inside the page and cannot see the variables of this test, so the carts
    // are handed over as an argument.
    await (await shop.bridge()).evaluate(
      (app, { part, ...whole }) => {
        app.startSplit(part, whole)
        app.push('/payment')
      },
      { part: bill(2), ...split },
    )
  }

  await payPart()
  // Being covered is not being left.
  await radio(page, 'QRIS').click()
  await button(page, 'Atur QRIS').click()
  await expect(button(page, FINISH)).toBeHidden()
  await page.goBack()
  await expect(button(page, FINISH)).toBeVisible()
  await expect(page.getByText(/sebagian.*Meja 1/i)).toBeVisible()
  // Leaving without paying undoes the split: 3 × 20,000 = 60,000 is due again.
  await page.goBack()
  await expect(button(page, 'Bayar Rp 60.000')).toBeVisible()

  await payPart()
  await button(page, FINISH).click()
  // Of the 3 in stock the other table holds 2. The bill's own claim is not held against it.
  await expect(page.getByRole('dialog')).toContainText('Soto: butuh 2, tersedia 1')
  await button(page, 'Tetap bayar').click()
  await expect(done(page)).toBeVisible()
  // The saved bill stays open with just the portion that was not paid.
  expect(await loadHeldOrder(shop.db, split.heldOrderId)).toMatchObject({ lines: [{ qty: 1 }] })
  await shop.open('/cart')
  await expect(page.getByRole('heading', { name: 'Keranjang masih kosong' })).toBeVisible()
  await shop.expectBalancedBooks()
})

test('a saved order that the stock may not cover is asked about, in the words of a shop without tables', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  const soap = await addProduct(shop.db, { name: 'Sabun', stock: 3 })
  const cart = { ...EMPTY_CART, lines: [lineOf(soap, 2)] }
  // A second order for the same soap, which leaves 1 of the 3 for the one being paid.
  await hold(shop.db, cart)
  await openPayment(shop, cart, await hold(shop.db, cart))
  await button(page, FINISH).click()
  const question = page.getByRole('dialog', { name: 'Stok mungkin tidak cukup' })
  await expect(question).toContainText('Sabun: butuh 2, tersedia 1')
  // The question must not speak of tables or a menu in a shop that has neither.
  await expect(question).not.toContainText(/meja|menu/)
})

test('a saved order that is gone is not sold, and only clearing is offered', async ({ openShop, page }) => {
  const shop = await openShop()
  const id = await hold(shop.db)
  await openPayment(shop, cartWith([{}]), id)
  // Deleted while the payment page is already open, so the sale finds out only when it is about to
  // be stored.
  await deleteHeldOrder(shop.db, id)
  await button(page, FINISH).click()
  await expect(page.getByRole('alert')).toContainText('sudah ditutup')
  await button(page, 'Kosongkan').click()
  await expect(button(page, 'Kasir')).toBeVisible()
  // The refusal must leave no order behind.
  expect(await listOrders(shop.db)).toEqual([])
})

test('the keyboard under an address leaves it in sight, also above a QRIS code', async ({
  openShop,
  page,
}) => {
  const qrisImage = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
  const shop = await openShop({ edition: 'bangunan', settings: { qrisImage } })
  await openPayment(shop, cartWith([{ price: 10_000 }]))
  await radio(page, 'QRIS').click()
  await page.getByRole('switch', { name: 'Antar' }).click()
  await field(page, /^Alamat/).click()
  // Shrinks the window after the tap, as the keyboard of a phone would. The field has to move into
  // what is left of the screen.
  await page.setViewportSize({ width: 390, height: 520 })
  await expect(field(page, /^Alamat/)).toBeInViewport({ ratio: 1 })
})

/**
 * With a `heldOrderId` the cart counts as that saved order, and without one as a new sale.
 */
async function openPayment(shop: Shop, cart: Cart, heldOrderId: string | null = null) {
  await fillCart(shop, cart, heldOrderId)
  await shop.open('/payment')
}

async function press(page: Page, ...keys: string[]) {
  for (const key of keys) await button(page, key).click()
}

/**
 * The opener carries the chosen customer's name once there is one, so a change passes the old name
 * here. Waiting for the dialog to close keeps the next step from acting on a page that is still
 * covered.
 */
async function pick(page: Page, opener: string, name: string) {
  await page.getByRole('main').getByRole('button', { name: opener, exact: true }).first().click()
  await page.getByRole('dialog').getByRole('button', { name }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
}

/**
 * The heading appears only after the sale has gone through, so tests wait for it before they look
 * into the database.
 */
const done = (page: Page) => page.getByRole('heading', { name: 'Transaksi berhasil' })
