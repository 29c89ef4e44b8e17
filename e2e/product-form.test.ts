/*
 * Drives the product form in a real browser, from typing and tapping to what the shop's database
 * holds afterwards. A test opens a shop of the edition it needs, puts products in through fixtures
 * or through the form itself, and finds controls by their visible label, so a changed label breaks
 * the tests that use it. Alerts are read on the page, while stored values are read through the
 * stores, since a form can look right and still save wrongly. Saving goes on after the tap, so
 * database checks poll or wait for the page first.
 */
import { expect, type Page } from '@playwright/test'
import { listUnits } from '../src/catalog/options/unit-store'
import { archiveProduct, listProducts } from '../src/catalog/products/product-store'
import { addProduct, readProduct, receiveStock, variantsOf } from '../src/catalog/testing/catalog-fixtures'
import { DOUBLE_TAP_MS } from '../src/platform/double-tap'
import { scan } from './rig/counter'
import { TEST_BROWSER } from './rig/device'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

// A plain args would replace the rig's own list, so that list is spread in again. The added flag
// gives Chromium a made-up camera picture, which lets the camera test run on a machine without a
// camera.
test.use({
  launchOptions: { ...TEST_BROWSER, args: [...TEST_BROWSER.args, '--use-fake-device-for-media-stream'] },
})

test('a product is made with a cropped photo and variants, and deleted', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/products')
  await page.getByRole('main').getByRole('button', { name: 'Produk' }).click()
  // A screenshot is a ready source of genuine PNG bytes, so no picture file has to be kept beside
  // the test.
  await choosePhoto(page, await page.screenshot())
  await button(page, 'Pakai foto').click()
  await expect(photo(page)).toHaveJSProperty('naturalHeight', 320)
  await field(page, 'Nama produk').fill('Es Teh')
  await page.getByRole('switch', { name: 'Hitung stok' }).click()

  await button(page, 'Tambah varian').click()
  await field(page, 'Nama varian').fill('Kecil')
  await button(page, 'Simpan varian').click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  // The product and the open variant both have a field with this label. The variant's comes last
  // in the page, hence last() here and for the stock.
  await field(page, 'Harga jual').last().fill('3000')
  await field(page, 'Stok awal').last().fill('4')
  await button(page, 'Simpan varian').click()
  // The second one is left open: Save takes it along.
  await button(page, 'Tambah varian').click()
  await field(page, 'Nama varian').fill('kecil')
  await button(page, 'Simpan').click()
  // No last() now: Playwright fails when an assertion on a single element matches two. With one
  // variant stored, the open variant's price must be the sole price field left, and Save puts the
  // cursor there because it is empty.
  await expect(field(page, 'Harga jual')).toBeFocused()
  await field(page, 'Harga jual').fill('5000')
  await button(page, 'Simpan').click()
  // The first variant is Kecil and this one kecil, so names are compared without regard to case.
  await expect(page.getByRole('alert')).toHaveText('Nama varian tidak boleh sama.')
  await field(page, 'Nama varian').fill('Besar')
  // The second tap must not make a second product; onlyProduct further down fails if the list
  // holds two.
  await button(page, 'Simpan').dblclick()

  const row = page.getByRole('button', { name: 'Es Teh' })
  await expect(row.locator('img')).toHaveAttribute('src', /^data:image\/jpeg/)
  const product = await onlyProduct(shop)
  // The product takes its price from Kecil, 3000, not from Besar at 5000. Its stock is the 4 of
  // Kecil, as Besar was given none.
  expect(product).toMatchObject({ price: 3000, stock: 4 })
  expect(await variantsOf(shop.db, product)).toMatchObject([
    { name: 'Kecil' },
    { name: 'Besar', price: 5000 },
  ])
  await shop.expectBalancedBooks()

  await row.click()
  await button(page, 'Hapus produk').click()
  // Looked up inside the dialog because the name here matches by part, and would also find the
  // delete button of the form behind it.
  await page.getByRole('dialog').getByRole('button', { name: 'Hapus' }).click()
  await expect(page.getByRole('heading', { name: 'Belum ada produk' })).toBeVisible()
  // The old address of a deleted product must lead back to the list instead of opening a form for
  // it.
  await shop.open(`/products/${product.id}`)
  await expect(page).toHaveURL('/products')
})

test('wrong fields say so and keep what was typed; a warning is asked once', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-10T09:00' })
  await addProduct(shop.db, { name: 'Kopi', barcode: '8991' })
  await shop.open('/products/new')
  await field(page, 'Harga jual').fill('5000')
  await button(page, '+ Harga lain').click()
  await field(page, 'Harga promo').fill('5000')
  await button(page, '− Harga lain').click()
  await button(page, 'Simpan').click()
  // The promo price was typed and then folded away, yet it is still checked: 5000 is not accepted
  // beside a selling price of 5000. The array asks for exactly two alerts in this order. Save also
  // unfolds the section again, or the fill of the promo field below would find nothing to type in.
  await expect(page.getByRole('alert')).toHaveText(['Wajib diisi', /^Harga promo harus/])

  await field(page, 'Nama produk').fill('Gula')
  await field(page, 'Harga promo').fill('')
  await field(page, 'Harga modal').fill('6000')
  await field(page, 'Barcode').fill('8991')
  await button(page, 'Simpan').click()
  // A cost of 6000 above the price of 5000 is a warning, not an error. It is the sole alert here,
  // although the barcode is taken too: that comes to light once the warning has been passed.
  await expect(page.getByRole('alert')).toHaveText(/^Harga modal lebih tinggi/)
  // A second Save within this time counts as part of a double tap and does not answer the warning,
  // so the page's clock has to move on first.
  await page.clock.fastForward(DOUBLE_TAP_MS)
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText([/^Harga modal/, 'Barcode ini sudah dipakai produk lain.'])
  await field(page, 'Barcode').fill('8992')
  await button(page, 'Simpan').click()
  // The third Save goes through without asking about the cost again, since the barcode is all that
  // changed in between.
  await expect
    .poll(() => listProducts(shop.db))
    .toMatchObject([{ name: 'Gula', costPrice: 6000 }, { name: 'Kopi' }])
})

test('a double tap passes no warning, deletes one variant and answers no question', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: '2026-03-10T09:00' })
  const { id } = await addProduct(shop.db, { name: 'Kaos', variants: [{ name: 'M' }, { name: 'L' }] })
  await shop.open(`/products/${id}`)
  // However slow the machine, the taps come at one moment.
  await page.evaluate(() => {
    const now = performance.now()
    performance.now = () => now
  })
  // Both taps land on the same spot, where the button of L may have moved up once M is gone. One
  // button must be left.
  await button(page, 'Hapus').first().dblclick()
  await expect(button(page, 'Hapus')).toHaveCount(1)

  // The first tap opens the question and the second must neither confirm nor close it.
  await button(page, 'Hapus produk').dblclick()
  await expect(page.getByRole('dialog')).toBeVisible()
  await button(page, 'Batal').click()

  await shop.open('/products/new')
  await field(page, 'Nama produk').fill('Gula')
  await field(page, 'Harga jual').fill('0')
  // The second round is again too soon after the first to count as an answer, so the same warning
  // must still stand.
  for (const _ of ['first', 'second']) {
    await button(page, 'Simpan').click()
    await expect(page.getByRole('alert')).toHaveText(/^Harga jual Rp 0/)
    // The list below is read once, without polling. Waiting until Save is idle makes sure that a
    // product saved by mistake would already be there.
    await expect(button(page, 'Simpan')).toHaveAttribute('aria-busy', 'false')
  }
  expect(await listProducts(shop.db)).toMatchObject([{ name: 'Kaos' }])
})

test('a jug becomes returnable, and its stock is then counted', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'agen', language: 'en' })
  await shop.open('/products/new')
  await field(page, 'Product name').fill('Galon')
  await field(page, 'Selling price').fill('20000')
  await page.getByRole('switch', { name: 'Returnable container' }).click()
  // Nobody touched this switch: making the container returnable turns stock counting on by itself.
  await expect(page.getByRole('switch', { name: 'Track stock' })).toBeChecked()
  await field(page, 'Container deposit per unit').fill('35000')
  await field(page, 'Empties in the shop').fill('4')
  await field(page, 'Opening stock').fill('10')
  await button(page, 'Save').click()
  expect(await onlyProduct(shop)).toMatchObject({ stock: 10, container: { deposit: 35_000, emptyStock: 4 } })
  await shop.expectBalancedBooks()
})

test('a file that is no photo and a refused camera are told; an allowed one takes a photo', async ({
  openShop,
  page,
  context,
}) => {
  const shop = await openShop()
  await shop.open('/products/new')
  // choosePhoto hands these bytes over as photo.png of type image/png, so the name and type look
  // right and the refusal has to come from reading the content.
  await choosePhoto(page, Buffer.from('no picture'))
  await expect(page.getByRole('alert')).toHaveText(/^Foto tidak bisa diproses/)
  // In Chromium a grant refuses whatever it does not name, so an empty one turns the camera down
  // without a prompt.
  await context.grantPermissions([])
  await button(page, 'Ambil foto').click()
  await expect(page.getByRole('alert')).toHaveText(/^Izin kamera ditolak/)

  await context.grantPermissions(['camera'])
  await button(page, 'Ambil foto').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Ambil foto' }).click()
  await button(page, 'Pakai foto').click()
  await expect(photo(page)).toHaveJSProperty('naturalWidth', 320)

  // Leaving the crop with Escape must keep the camera photo that was there before and count as no
  // error.
  await choosePhoto(page, await page.screenshot())
  await expect(button(page, 'Pakai foto')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(photo(page)).toBeVisible()
  await expect(page.getByRole('alert')).toHaveCount(0)
})

test('a cost and a barcode made on a page above are never written back', async ({ openShop, page }) => {
  const shop = await openShop()
  const product = await addProduct(shop.db, { stock: 2, costPrice: 1000 })
  await shop.open(`/products/${product.id}`)
  await field(page, 'Nama produk').fill('Kopi Hitam')
  await button(page, 'Barang masuk & hitung ulang').click()
  await expect(page).toHaveURL(/stock/)
  // Written straight to the database while the stock page covers the form, whose new name is not
  // saved yet.
  await receiveStock(shop.db, product, { qty: 3, unitCost: 2000 })
  await button(page, 'Kembali').click()
  await expect(page.getByText('Stok sekarang: 5 pcs')).toBeVisible()
  // The cost is that of the last delivery, 2000, and not the average, which would be (2 × 1000 + 3
  // × 2000) / 5 = 1600. The form must show it although it was opened with 1000.
  await expect(field(page, 'Harga modal')).toHaveValue('2.000')

  // The form has not seen this barcode. Saving must write the typed name and leave the barcode
  // alone. No WHERE is needed, as the shop has one product.
  await shop.db.run("UPDATE products SET barcode = '2001'")
  await button(page, 'Simpan').click()
  await expect
    .poll(() => readProduct(shop.db, product.id))
    .toMatchObject({ name: 'Kopi Hitam', costPrice: 2000, barcode: '2001', stock: 5 })
})

test('a product that was deleted meanwhile is not reported as saved', async ({ openShop, page }) => {
  const shop = await openShop()
  const { id } = await addProduct(shop.db)
  await shop.open(`/products/${id}`)
  await archiveProduct(shop.db, id)
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText(/kesalahan/)
})

test('a building shop adds a unit at the suggested price', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan' })
  await begin(shop, 'Semen', '1300')
  await page.getByRole('radio', { name: 'kg' }).click()
  await button(page, 'Tambah satuan').click()
  await button(page, 'Selesai').click()
  // Name, content and price are all still empty, and each gets its own alert.
  await expect(page.getByRole('alert')).toHaveCount(3)
  await field(page, 'Nama satuan').fill(' Sak ')
  await field(page, 'Isi per satuan').fill('40')
  // The suggestion is the price per kg times the content: 1300 × 40 = 52,000.
  await page.getByRole('button', { name: 'Rp 52.000' }).click()
  // It is the code of what is being described, or else that of the field with the cursor.
  await scan(page, '8990012')
  await expect(page.getByText('Barcode terisi: 8990012')).toBeVisible()
  await field(page, 'Harga jual').first().click()
  await scan(page, '8990001')
  await expect(page.getByText('Barcode terisi: 8990001')).toBeVisible()
  await button(page, 'Selesai').click()
  await button(page, 'Tambah satuan').click()
  // The cursor is back at the product, which already has 8990001. A refused code must not replace
  // it, as the stored barcode shows at the end.
  await field(page, 'Harga jual').first().click()
  // Goods that pass by are refused, and no more taken when the cursor is gone.
  for (const code of ['8990077', '8990078']) {
    await scan(page, code)
    await expect(page.getByText(`Kode ${code} belum masuk`)).toBeVisible()
  }
  await button(page, 'Batal').click()
  await expect(page.getByText('1 sak = 40 kg · Rp 52.000')).toBeVisible()
  await button(page, 'Simpan').click()
  expect((await onlyProduct(shop)).barcode).toBe('8990001')
  // The name was typed as Sak with spaces around it and is stored trimmed and in small letters.
  expect(await listUnits(shop.db, (await onlyProduct(shop)).id)).toMatchObject([
    { name: 'sak', price: 52_000, barcode: '8990012' },
  ])
})

test('a rental item keeps room for what is booked', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'rental' })
  const { id } = await addProduct(shop.db, { rental: { unit: 'DAY', stock: 5, deposit: 0, lateFee: 0 } })
  // Three units are out with a customer. The period lies at the very start of the clock, but the
  // status is still PICKED_UP, so they count as taken.
  await shop.db.run(
    `INSERT INTO rentals (id, product_id, name_snapshot, qty, start_at, end_at, rental_unit, duration, status,
       created_at, updated_at) VALUES ('r', ?, 'Kopi', 3, 0, 1, 'DAY', 1, 'PICKED_UP', 0, 0)`,
    [id],
  )
  await shop.open(`/products/${id}`)
  await expect(page.getByRole('switch', { name: 'Disewakan' })).toBeDisabled()
  // With 3 units out, 2 is refused and 3 is just enough.
  await field(page, 'Jumlah unit').fill('2')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText(/^Sudah ada 3 unit/)
  await field(page, 'Jumlah unit').fill('3')
  await page.getByRole('radio', { name: 'Per jam' }).click()
  await field(page, 'Tarif per jam').fill('7000')
  await button(page, 'Simpan').click()
  // The hourly rate is stored as the product's price, next to the new unit.
  await expect
    .poll(() => readProduct(shop.db, id))
    .toMatchObject({ price: 7000, rental: { unit: 'HOUR', stock: 3 } })
})

test('a class gets its seats and its week', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'booking', bookingMode: 'SESSION' })
  await begin(shop, 'Yoga', '50000')
  await field(page, 'Jumlah kursi per sesi').fill('1a2b3c4')
  await field(page, 'Jadwal mingguan: jam mulai').fill('17:00, 8:00 8:00')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Pilih hari untuk jadwalnya.')
  for (const name of ['Rab', 'Sen']) await page.getByRole('checkbox', { name }).click()
  await button(page, 'Simpan').click()
  // Seats keep digits alone and at most three of them, so 1a2b3c4 becomes 123. Times may be parted
  // by commas or spaces; they are padded, sorted and stripped of doubles. Days are sorted too,
  // Monday being 1, although Wednesday was ticked first.
  expect(await onlyProduct(shop)).toMatchObject({ sessionSeats: 123, sessionSchedule: '1,3|08:00,17:00' })
  // Two days a week at two times for four weeks; those of today may have passed.
  expect(
    (await shop.db.getAll('SELECT id FROM booking_sessions WHERE capacity = 123')).length,
  ).toBeGreaterThanOrEqual(14)
})

test('a drug wears its badge, and with expiry dates its stock is counted', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat' })
  await shop.open('/products')
  await begin(shop, 'Amoksisilin', '9000')
  await page.getByRole('radio', { name: 'Obat keras' }).click()
  await page.getByRole('switch', { name: 'Lacak kedaluwarsa' }).click()
  // Expiry dates turn stock counting on by themselves.
  await expect(page.getByRole('switch', { name: 'Hitung stok' })).toBeChecked()
  await button(page, 'Simpan').click()
  await expect(page.getByRole('button', { name: 'Amoksisilin' })).toContainText('Keras')
})

/**
 * Starts a new product in any edition. The name goes into the first textbox whatever its label, so
 * that field must stay first on the form.
 */
async function begin(shop: Shop, name: string, price: string) {
  await shop.open('/products/new')
  await shop.page.getByRole('textbox').first().fill(name)
  await field(shop.page, 'Harga jual').fill(price)
}

/**
 * The wait is set up before the tap and awaited after it. Awaiting it first would hang, and
 * starting it after the tap could miss the event.
 */
async function choosePhoto(page: Page, buffer: Buffer) {
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Pilih foto').click()
  await (await chooser).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer })
}

/**
 * Polls until the save has arrived, then reads the full product. It fails on two products as well
 * as on none, so the fallback id is there for the type checker.
 */
async function onlyProduct(shop: Shop) {
  await expect.poll(() => listProducts(shop.db)).toHaveLength(1)
  return readProduct(shop.db, (await listProducts(shop.db))[0]?.id ?? '')
}

/**
 * Exact, because Simpan would otherwise also find Simpan varian.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Matches part of a label, so where two fields share one the caller narrows it with first() or
 * last().
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name })
const photo = (page: Page) => page.locator('img[alt="Foto"][src^="data:"]')
