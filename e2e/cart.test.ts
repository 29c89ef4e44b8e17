/*
 * Drives the cart page, and the docked cart on a wide screen, through the edits a cashier makes:
 * quantities, line discounts, coupons, holding and resuming. Carts, coupons and held orders are
 * mostly put in place by fixtures, after which the page is opened and worked by hand. The total on
 * the pay button serves as the main check on the arithmetic, and the list of held orders shows
 * what was really saved. The same groceries cart, worth 45,000, underlies many of the tests.
 */
import { expect, type Page } from '@playwright/test'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addCoupon } from '../src/customers/testing/customer-fixtures'
import { deleteHeldOrder, listHeldOrders } from '../src/sales/held/held-order-store'
import { hold } from '../src/sales/testing/sale-fixtures'
import { BY_HAND, button, field, fillCart, pressUntil, radio, tapTwice } from './rig/counter'
import { DESKTOP, PHONE } from './rig/device'
import { test } from './rig/test'

/**
 * 2.5 kg at 16,000 is 40,000, and one tea at 5,000 brings the total to 45,000.
 */
const groceries = () =>
  cartWith([
    { name: 'Gula', unit: 'kg', qty: 2.5, price: 16_000 },
    { name: 'Teh', price: 5000 },
  ])

test('lines are changed, removed and brought back', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-10T09:00' })
  await fillCart(shop, groceries())
  await shop.open('/cart')
  const sugar = field(page, 'Jumlah Gula')
  await expect(sugar).toHaveValue('2,5')
  // A half-typed "0," is no quantity yet, so the old 2.5 kg stays in the total. With "0,50" the
  // sugar costs 8,000 and the total is 13,000.
  await sugar.fill('0,')
  await expect(pay(page, '45.000')).toBeVisible()
  await sugar.pressSequentially('50')
  await expect(sugar).toHaveValue('0,50')
  await expect(pay(page, '13.000')).toBeVisible()
  // No quantity: what is paid for comes back when the field is left.
  await sugar.fill('0')
  await sugar.press('Enter')
  await expect(sugar).toHaveValue('0,5')

  await button(page, 'Diskon barang Teh').click()
  await radio(page, 'Persen').click()
  // The field takes no more than three digits here, and 150 percent still takes off no more than
  // the line is worth: the tea falls to 0 and the sugar's 8,000 remains.
  await field(page, 'Diskon barang Teh').pressSequentially('1500')
  await expect(field(page, 'Diskon barang Teh')).toHaveValue('150')
  await expect(pay(page, '8.000')).toBeVisible()

  // Minus at half a kilo removes the line instead of going below zero; undo brings it back with
  // its 0,5.
  await button(page, 'Jumlah -').first().click()
  await expect(sugar).toBeHidden()
  await button(page, 'Urungkan').click()
  await expect(sugar).toHaveValue('0,5')
  await button(page, 'Kosongkan').click()
  await expect(page.getByRole('heading', { name: 'Keranjang masih kosong' })).toBeVisible()
  await page.clock.fastForward(5000)
  await expect(button(page, 'Urungkan')).toBeHidden()
})

test('the end of a long name, which tells a product from its neighbour, is not cut off', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  const name = 'Semen Portland abu-abu Cap Tugu Karang 40 kg'
  await fillCart(shop, cartWith([{ name, price: 1_350_000 }]))
  await shop.open('/cart')
  // Text that is cut off makes scrollHeight larger than clientHeight. The lower bound of 50 shows
  // that the name really wraps, and fails too if no box was found.
  const end = await page.getByText(name).evaluate((text) => {
    const box = text.closest('[class]')
    return { needed: box?.scrollHeight, shown: box?.clientHeight }
  })
  expect(end.shown).toBeGreaterThan(50)
  expect(end.needed).toBe(end.shown)
})

test('half a gallon is never ten times too many', async ({ openShop, page }) => {
  const shop = await openShop()
  await fillCart(shop, cartWith([{ name: 'Galon', price: 20_000, unitDecimal: false }]))
  await shop.open('/cart')
  const gallons = field(page, 'Jumlah Galon')
  await gallons.click()
  // The gallon has no decimals, so typing stops counting at the comma: 2 × 20,000 is 40,000. Were
  // just the comma dropped, this would be 25 gallons.
  await page.keyboard.type('2,5', BY_HAND)
  await expect(pay(page, '40.000')).toBeVisible()
  await page.keyboard.press('Enter')
  await expect(gallons).toHaveValue('2')
  // "No, three. Oh, two."
  for (const qty of ['3', '2']) {
    await gallons.click()
    await page.keyboard.type(qty, BY_HAND)
  }
  await expect(gallons).toHaveValue('2')

  await button(page, 'Diskon barang Galon').click()
  await radio(page, 'Persen').click()
  await field(page, 'Diskon barang Galon').click()
  // The percentage loses its fraction as well: 2% of 40,000 is 800, which leaves 39,200.
  await page.keyboard.type('2,5', BY_HAND)
  await expect(pay(page, '39.200')).toBeVisible()

  await radio(page, 'Rp').click()
  await field(page, 'Diskon barang Galon').fill('')
  // The decimals are ignored and not read as further digits, so 5,000 goes off and not 500,000.
  await page.keyboard.type('5000,00', BY_HAND)
  await expect(pay(page, '35.000')).toBeVisible()
  await radio(page, 'Persen').click()
  // Typed without a click on the field, so choosing the kind must leave it ready for input. 10% of
  // 40,000 leaves 36,000.
  await page.keyboard.type('10', BY_HAND)
  await expect(pay(page, '36.000')).toBeVisible()
})

test('a coupon and a manual discount push each other out', async ({ openShop, page }) => {
  const shop = await openShop()
  await addCoupon(shop.db, { code: 'HEMAT', value: 5000, minPurchase: 42_000 })
  await fillCart(shop, { ...groceries(), discount: { type: 'PERCENT', value: 10 } })
  await shop.open('/cart')
  await button(page, 'Pakai kupon').click()
  // Blanks are dropped and letters raised, so the field ends up showing BOROS.
  await field(page, 'Kode kupon').fill(' bo ros')
  await button(page, 'Pakai').click()
  await expect(page.getByRole('alert')).toHaveText('Kode kupon tidak ditemukan.')
  await expect(field(page, 'Kode kupon')).toHaveValue('BOROS')

  await button(page, 'HEMAT').click()
  await expect(page.getByText('Diskon manual diganti kupon.')).toBeVisible()
  // 45,000 less the coupon's 5,000. Had the 10% stayed as well, the total would be lower.
  await expect(pay(page, '40.000')).toBeVisible()
  // Without the tea 40,000 is left, which is below the coupon's minimum of 42,000.
  await button(page, 'Hapus Teh').click()
  await expect(page.getByText('Belanja kurang dari Rp 42.000')).toBeVisible()

  await button(page, 'Tambah diskon').click()
  // The discount that the coupon replaced was not kept for later.
  await expect(radio(page, 'Tanpa')).toBeChecked()
  await radio(page, 'Rp').click()
  await field(page, 'Besar diskon').fill('1000')
  await expect(page.getByText('Kupon dilepas')).toBeVisible()
  await expect(pay(page, '39.000')).toBeVisible()
})

test('a code that stands typed is taken along by holding and paying, or left behind at the second press', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await addCoupon(shop.db, { code: 'HEMAT', value: 5000 })
  await fillCart(shop, groceries())
  await shop.open('/cart')
  const type = async (code: string) => {
    await button(page, 'Pakai kupon').click()
    await field(page, 'Kode kupon').fill(code)
  }
  await type('BOROS')
  // Its row is closed meanwhile.
  await button(page, 'Tambah diskon').click()
  // The second half of a double click must not pass for the deliberate second press: the warning
  // has to be still there.
  await pay(page, '45.000').dblclick()
  await expect(page.getByRole('alert')).toHaveText(
    'Kode kupon tidak ditemukan. Tekan lagi untuk lanjut tanpa itu.',
  )
  await pressUntil(pay(page, '45.000'), button(page, 'Selesaikan transaksi'))
  await page.goBack()

  await type('HEMAT')
  // A code that is just typed does not change the button, which still says 45,000. Paying applies
  // it, so the next page asks for 40,000.
  await pay(page, '45.000').click()
  await button(page, 'Selesaikan transaksi').waitFor()
  await expect(page.getByText('Rp 40.000').filter({ visible: true }).first()).toBeVisible()
  await page.goBack()
  await button(page, 'Hapus kupon').click()
  await field(page, 'Kode kupon').fill('HEMAT')
  await button(page, 'Simpan pesanan').click()
  await expect.poll(() => listHeldOrders(shop.db)).toMatchObject([{ grandTotal: 40_000 }])
})

test('a coupon that stands typed gives way to a larger discount, and the button says so', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await addCoupon(shop.db, { code: 'HEMAT', value: 5000 })
  await fillCart(shop, groceries())
  await shop.open('/cart')
  await button(page, 'Pakai kupon').click()
  await field(page, 'Kode kupon').fill('HEMAT')
  await button(page, 'Tambah diskon').click()
  await radio(page, 'Rp').click()
  // One rupiah more than the coupon is worth, so the manual discount wins: 45,000 − 5,001 =
  // 39,999.
  await field(page, 'Besar diskon').fill('5001')
  await pay(page, '39.999').click()
  await expect(page.getByRole('alert')).toHaveText(
    'Diskon di keranjang lebih besar: kupon HEMAT tidak dipakai. Tekan lagi untuk lanjut tanpa itu.',
  )
  await pressUntil(pay(page, '39.999'), button(page, 'Selesaikan transaksi'))
  await expect(page.getByText('Rp 39.999').filter({ visible: true }).first()).toBeVisible()
  await page.goBack()

  // One of the same worth is taken along at once.
  await field(page, 'Besar diskon').fill('5000')
  await button(page, 'Simpan pesanan').click()
  // The total is 40,000 with either discount; what counts is that one press was enough to save the
  // order.
  await expect.poll(() => listHeldOrders(shop.db)).toMatchObject([{ grandTotal: 40_000 }])
})

test('docked, it follows the tiles, survives a turn, and holds once with no undo left', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await addProduct(shop.db, { name: 'Kopi', price: 3000 })
  await shop.restart()
  await fillCart(shop, groceries())
  const tile = page.getByRole('button', { name: /^Kopi/ })
  await tile.click()
  await tile.click()
  await expect(field(page, 'Jumlah Kopi')).toHaveValue('2')
  await button(page, 'Tambah catatan').last().click()
  await expect(field(page, 'Tambah catatan Kopi')).toBeFocused()
  await page.keyboard.type('pahit')
  // The docked cart disappears at phone width, yet a note still being typed has to be there when
  // the width returns.
  await page.setViewportSize(PHONE)
  await expect(field(page, 'Jumlah Kopi')).toBeHidden()
  await page.setViewportSize(DESKTOP)
  await expect(field(page, 'Tambah catatan Kopi')).toHaveValue('pahit')

  await button(page, 'Hapus Teh').click()
  // While this transaction is open the hold cannot write, so both presses and the tile fall into
  // its waiting time.
  await shop.db.exclusiveTransaction(async () => {
    await tapTwice(page, 'Simpan pesanan')
    await expect(button(page, 'Urungkan')).toBeHidden()
    // The next customer's first product, while the hold still waits.
    await tile.click()
  })
  await expect(pay(page, '3.000')).toBeVisible()
  // One order, not two: sugar for 40,000 and two coffees for 6,000. The third coffee belongs to
  // the new cart, which is why that one stands at 3,000.
  expect(await listHeldOrders(shop.db)).toMatchObject([{ grandTotal: 46_000 }])
})

test('resuming parks the cart in hand, after a question where its link would be lost', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'laundry' })
  await hold(shop.db, groceries())
  const serviceLink = { kind: 'WORK_ORDER', id: 'wo', label: 'L-7', queueNo: null } as const
  await fillCart(shop, cartWith([{ name: 'Cuci', price: 21_000 }], { serviceLink }))
  await shop.open('/held')
  await button(page, 'Lanjutkan').click()
  await expect(page.getByRole('dialog')).toContainText('tautannya ke titipan L-7')
  await button(page, 'Simpan pesanan').click()
  await expect(pay(page, '45.000')).toBeVisible()
  const parked = page.getByText('Isi keranjang sebelumnya ada di Pesanan tersimpan.')
  await expect(parked).toBeVisible()
  // The resumed order of 45,000 stays on the list while it is in the cart, next to the parked
  // 21,000.
  expect(await listHeldOrders(shop.db)).toMatchObject([{ grandTotal: 21_000 }, { grandTotal: 45_000 }])

  // Its saved copy is deleted, and the cart can still be held.
  await shop.open('/held')
  await button(page, 'Hapus').last().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Hapus' }).click()
  await expect(button(page, 'Lanjutkan')).toHaveCount(1)
  await shop.open('/cart')
  await expect(parked).toBeHidden()
  await button(page, 'Simpan pesanan').click()
  await expect.poll(() => listHeldOrders(shop.db)).toHaveLength(2)
})

test('a hold that is refused says why and keeps the cart', async ({ openShop, page }) => {
  const shop = await openShop()
  const id = await hold(shop.db, groceries())
  await fillCart(shop, groceries(), id)
  // Deleted directly in the database, so the cart still carries the id of an order that is gone.
  // Deleting it on the held page, as in the test before, leaves a cart that can be held anew.
  await deleteHeldOrder(shop.db, id)
  await shop.open('/cart')
  await button(page, 'Simpan pesanan').click()
  await expect(page.getByRole('alert')).toContainText('sudah ditutup')
  await expect(pay(page, '45.000')).toBeVisible()
})

test('the browser asks before it reloads over a filled cart, and only then', async ({ openShop, page }) => {
  const shop = await openShop()
  await fillCart(shop, groceries())
  await shop.open('/cart')
  await expect(page.locator('html')).toHaveCSS('overscroll-behavior-y', 'none')
  // Chromium asks before unloading just when the page has been used, so a real click has to come
  // first. It also makes the total 50,000.
  await button(page, 'Jumlah +').last().click()
  const asked: string[] = []
  page.on('dialog', (dialog) => {
    asked.push(dialog.type())
    // Dismissing means staying, so the filled cart must still be there.
    void dialog.dismiss()
  })
  await page.evaluate(() => location.reload())
  await expect.poll(() => asked).toEqual(['beforeunload'])
  await expect(pay(page, '50.000')).toBeVisible()

  await button(page, 'Kosongkan').click()
  await page.reload()
  expect(asked).toHaveLength(1)
})

/**
 * Defined below its users, which works because the test bodies run after the module has been
 * loaded.
 */
const pay = (page: Page, total: string) => button(page, `Bayar Rp ${total}`)
