/*
 * Plays a hand scanner, which types a code as fast keystrokes and mostly ends it with Enter,
 * against the pages for selling, paying, stock, products and shifts. Goods are written into the
 * shop's database first; then codes are sent through scan or, where the rhythm matters,
 * typeAtPace, while BY_HAND stands for a person at the keys. Totals on the pay button often serve
 * as the count of what was sold. An exclusive transaction holds back the database's answers, so
 * that more input arrives before a code has been looked up.
 */
import { expect, type Page } from '@playwright/test'
import { ean13 } from '../src/catalog/codes/barcodes'
import { EMPTY_GROUP, saveAddonGroup } from '../src/catalog/options/addon-store'
import { addProduct, readProduct } from '../src/catalog/testing/catalog-fixtures'
import { addLargeCatalogue, barcodeOfNumber } from '../src/catalog/testing/large-catalogue'
import { addCoupon } from '../src/customers/testing/customer-fixtures'
import { BY_HAND, button, field, radio, scan, typeAtPace } from './rig/counter'
import { DESKTOP } from './rig/device'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

/** The lines of the docked cart, as "2 × 00042". */
const cartLines = (page: Page) =>
  page
    .getByRole('textbox', { name: /^Jumlah Barang/ })
    .evaluateAll((fields: HTMLInputElement[]) =>
      fields.map(({ value, ariaLabel }) => `${value} × ${ariaLabel?.slice(-5)}`),
    )

async function fill(shop: Shop) {
  await addLargeCatalogue(shop.db)
  await shop.restart()
}

for (const scannerMode of [1, 0]) {
  test(`with scanner mode ${scannerMode}, codes that come faster than their answers are all sold, and nothing else`, async ({
    openShop,
    page,
  }) => {
    const shop = await openShop({ viewport: DESKTOP, settings: { scannerMode } })
    await fill(shop)
    // The tile keeps the focus, and would be pressed by the Enter of the first code.
    await button(page, 'Barang 00001').click()
    // A code twice in a row, one that no product has, and a SKU in place of a barcode: one round
    // sells two of 00042, one of 09000 and one of 00077.
    const codes = [barcodeOfNumber(42), barcodeOfNumber(42), '8990000099999', barcodeOfNumber(9000), 'sku-77']
    // The answer goes after a moment, which a busy machine may well miss.
    const answer = page.getByText('Barang 00077 ditambahkan').waitFor()
    // No lookup gets its answer until all five codes are typed, since the transaction holds the
    // database; the second round runs without it.
    await shop.db.exclusiveTransaction(() => scan(page, ...codes))
    await scan(page, ...codes)
    // Two rounds make 2 × 2 = 4 of 00042. The clicked tile stays at 1, which shows that no Enter
    // pressed it.
    await expect.poll(() => cartLines(page)).toEqual(['1 × 00001', '4 × 00042', '2 × 09000', '2 × 00077'])
    await answer
    await expect(page.getByRole('searchbox')).toHaveValue('')
  })
}

test('in scanner mode the field is ready again after a dialog, and part of a code sells nothing', async ({
  openShop,
  page,
}) => {
  await fill(await openShop({ viewport: DESKTOP, settings: { scannerMode: 1 } }))
  const search = page.getByRole('searchbox')
  await expect(search).toBeFocused()
  // With inputmode none the focused field raises no on-screen keyboard. A click on it makes it a
  // search by hand, and the next scan sets it back.
  await expect(search).toHaveAttribute('inputmode', 'none')
  await button(page, 'Barang manual').click()
  await page.keyboard.type('Kardus', BY_HAND)
  await expect(page.getByLabel('Nama barang')).toHaveValue('Kardus')
  await button(page, 'Batal').click()
  await expect(search).toBeFocused()

  // A barcode without its first three characters. In scanner mode a code must match whole, so this
  // is refused; after the click the same digits are a search, and the product they find is sold.
  const part = barcodeOfNumber(4321).slice(3)
  await scan(page, part)
  await expect(page.getByText(`Kode ${part} tidak ada di daftar produk`)).toBeVisible()
  expect(await cartLines(page)).toEqual([])
  await search.click()
  await expect(search).toHaveAttribute('inputmode', 'search')
  await scan(page, part)
  await expect.poll(() => cartLines(page)).toEqual(['1 × 04321'])
  await expect(search).toHaveAttribute('inputmode', 'none')
})

/**
 * Kaos has a variant, so its code opens a sheet to choose in, where Gula and Teh are sold at once.
 * Later totals build on 1.000, 200 and 30.000.
 */
async function stock(shop: Shop) {
  await addProduct(shop.db, { name: 'Gula', barcode: '8990001', price: 1000 })
  await addProduct(shop.db, { name: 'Teh', barcode: '8990002', price: 200 })
  await addProduct(shop.db, { name: 'Kaos', barcode: '8990003', variants: [{ name: 'M', price: 30_000 }] })
  await shop.restart()
}

test('codes that arrive at an open sheet are sold and answered, and press nothing in it', async ({
  openShop,
  page,
}) => {
  await stock(await openShop({ viewport: DESKTOP }))
  const sheet = page.getByRole('dialog')
  // The sheet opens somewhere in the middle of the codes that follow its own.
  await scan(page, '8990003', '8990001', '8990001', '8990003')
  await button(page, 'Tambah · Rp 30.000').focus()
  await scan(page, '8990002', '8990009')
  await expect(sheet.getByText('Kode 8990009 tidak ada di daftar produk')).toBeInViewport()

  // The match is narrowed to the sheet, as the docked cart has buttons of its own. Two of Kaos
  // make 60.000, the sheet of its second code adds 30.000, and with two Gula and one Teh the total
  // is 60.000 + 30.000 + 2.000 + 200 = 92.200.
  await button(page, '+').and(sheet.getByRole('button')).click()
  await button(page, 'Tambah · Rp 60.000').click()
  await button(page, 'Tambah · Rp 30.000').click()
  await expect(button(page, 'Bayar Rp 92.200')).toBeVisible()
  await expect(page.getByRole('searchbox')).toHaveValue('')
})

test('the weight of a scale label and the carton of a code stay while a variant or an add-on is chosen', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'bangunan', viewport: DESKTOP })
  const variants = [{ name: 'Halus', price: 28_000 }, { name: 'Kasar' }]
  await addProduct(shop.db, { name: 'Pasir', unit: 'kg', sku: '00124', variants })
  const options = [{ id: null, name: 'Bungkus', price: 1000, isDefault: false, isAvailable: true }]
  const addonGroupIds = [await saveAddonGroup(shop.db, { ...EMPTY_GROUP, name: 'Jasa', options })]
  const units = [{ name: 'dus', factor: 25, price: 500_000, barcode: '8990012' }]
  await addProduct(shop.db, { name: 'Paku', unit: 'kg', price: 22_000, units, addonGroupIds })
  await shop.restart()

  // ean13 adds the check digit. The label carries the SKU 00124 and then 00250, read as 0,25 kg,
  // so Halus costs 0,25 × 28.000 = 7.000. The carton is scanned right behind it and has to wait
  // for its own sheet.
  await scan(page, ean13('210012400250'), '8990012')
  await radio(page, 'Halus').click()
  await expect(page.getByRole('dialog').getByText('0,25 kg')).toBeVisible()
  await button(page, 'Tambah · Rp 7.000').click()
  await expect(page.getByRole('heading', { name: 'Paku · dus' })).toBeVisible()
  await radio(page, 'Bungkus').click()
  // The carton keeps its own price, not 25 × 22.000 = 550.000, and the add-on counts once: 500.000
  // + 1.000. With the 7.000 from before that makes 508.000.
  await button(page, 'Tambah · Rp 501.000').click()
  await expect(button(page, 'Bayar Rp 508.000')).toBeVisible()
})

test('a code becomes no quantity and presses no button; the cart page sells it, the payment page says that it is unsold', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await stock(shop)
  await scan(page, '8990001')
  await field(page, 'Jumlah Gula').fill('12')
  // The quantity field still has the focus, so the digits could join the 12. They sell Teh
  // instead: 12 × 1.000 + 200 = 12.200.
  await scan(page, '8990002')
  await expect(button(page, 'Bayar Rp 12.200')).toBeVisible()
  await expect(field(page, 'Jumlah Gula')).toHaveValue('12')

  await shop.open('/cart')
  // Teh goes to 2 and its button has the focus, where the Enter of the next codes could press it
  // again. The total leaves no room for that: 13 × 1.000 + 2 × 200 + 30.000 = 43.400.
  await button(page, 'Jumlah +').last().click()
  await scan(page, '8990001', '8990003')
  await button(page, 'Tambah · Rp 30.000').click()
  await button(page, 'Bayar Rp 43.400').click()
  await radio(page, 'QRIS').click()
  await button(page, 'Selesaikan transaksi').focus()
  await scan(page, '8990002')
  await expect(page.getByText('Kode 8990002 belum masuk')).toBeInViewport()
  expect(await shop.db.getAll('SELECT id FROM orders')).toEqual([])
})

test("at the till a product's code is sold, whichever field has the cursor; any other one is what the field was for", async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await addCoupon(shop.db, { code: 'HEMAT', value: 100 })
  await stock(shop)
  const quantity = field(page, 'Jumlah Gula')
  await scan(page, '8990001')
  // Each round opens another field and scans into it. One Gula was sold before, so the quantity
  // after a round is index + 2: 2, 3, then 4. Only the dialog is closed, by Escape; the coupon
  // field stays open for the code below, which takes 100 off 4.000.
  for (const [index, open, name] of [
    [0, 'Tambah catatan', 'Tambah catatan Gula'],
    [1, 'Barang manual', 'Nama barang'],
    [2, 'Pakai kupon', 'Kode kupon'],
  ] as const) {
    await button(page, open).click()
    await field(page, name).click()
    await scan(page, '8990001')
    await expect(quantity).toHaveValue(String(index + 2))
    await expect(field(page, name)).toHaveValue('')
    if (open === 'Barang manual') await page.keyboard.press('Escape')
  }
  await scan(page, 'HEMAT')
  await expect(button(page, 'Bayar Rp 3.900')).toBeVisible()
  await scan(page, '8990002')
  await expect(button(page, 'Bayar Rp 4.100')).toBeVisible()
  await field(page, 'Tambah catatan Gula').click()
  await scan(page, '356938035643809')
  await expect(field(page, 'Tambah catatan Gula')).toHaveValue('356938035643809')
})

test('what is scanned beside the change begins the next sale; whoever pays or has to unlock is told that nothing was taken', async ({
  openShop,
  page,
}) => {
  const now = '2026-03-10T09:00'
  const settings = { idleLockMinutes: 1 }
  const shop = await openShop({ edition: 'bangunan', viewport: DESKTOP, settings, now })
  await stock(shop)
  await scan(page, '8990001')
  await button(page, 'Catatan / nama proyek').click()
  await page.keyboard.type('Rumah Bu Siti', BY_HAND)
  await button(page, 'Bayar Rp 1.000').click()
  await page.getByRole('switch').first().click()
  await expect(field(page, 'Alamat antar')).toBeFocused()
  await scan(page, '8990002')
  await expect(page.getByText('Kode 8990002 belum masuk')).toBeVisible()
  await expect(field(page, 'Alamat antar')).toHaveValue('')
  await page.getByRole('switch').first().click()
  await button(page, 'Selesaikan transaksi').click()

  await expect(button(page, 'Transaksi baru')).toBeVisible()
  await scan(page, '8990009')
  await expect(page.getByText('Kode 8990009 tidak ada di daftar produk')).toBeVisible()
  await expect(button(page, 'Transaksi baru')).toBeVisible()
  // A known code leaves the change for a new sale. The first opens a sheet, and the second is sold
  // behind it: 30.000 + 200 = 30.200, with nothing of the last sale's 1.000.
  await scan(page, '8990003', '8990002')
  await button(page, 'Tambah · Rp 30.000').click()
  await expect(button(page, 'Bayar Rp 30.200')).toBeVisible()
  // The last customer's note was open, and must not wait for the next one's.
  await expect(field(page, /^Catatan/)).not.toBeFocused()

  // More than the one minute of idleLockMinutes, so the lock comes up by itself.
  await page.clock.fastForward(80_000)
  await expect(page.getByText('Masukkan PIN')).toBeVisible()
  // As long as a PIN, but none.
  for (const code of ['8990001', 'RAK-07']) {
    await scan(page, code)
    await expect(page.getByText(`Kode ${code} belum masuk`)).toBeVisible()
  }
})

test('what is scanned beside the change is sold where the next sale has begun before the answer, and else said to be unsold', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await stock(shop)
  for (const [way, outcome] of [
    ['Lihat struk', page.getByText('Kode 8990002 belum masuk')],
    ['Transaksi baru', button(page, 'Bayar Rp 200')],
  ] as const) {
    await scan(page, '8990001')
    await button(page, 'Bayar Rp 1.000').click()
    await button(page, 'Selesaikan transaksi').click()
    await expect(button(page, way)).toBeVisible()
    // The lookup of the code hangs until this callback ends. Waiting inside it for the button to
    // be hidden makes sure that the page has been left before the answer comes; only then does the
    // receipt report the code as unsold, and the new sale take it.
    await shop.db.exclusiveTransaction(async () => {
      await scan(page, '8990002')
      await button(page, way).click()
      await expect(button(page, way)).toBeHidden()
    })
    await expect(outcome).toBeVisible()
    await shop.open('/')
  }
})

/**
 * A full EAN-13: 8+9+2+4+6+8 = 37 and 3 × (9+1+3+5+7+9) = 102 make 139, and the last digit, 1,
 * brings that to 140.
 */
const CODE = '8991234567891'

test('a scan sells once, whatever ends it, and every press of the space bar counts', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP, settings: { scannerMode: 1 } })
  await addProduct(shop.db, { name: 'Gula', barcode: CODE, price: 1000 })
  await shop.restart()
  const quantity = field(page, 'Jumlah Gula')
  await expect(page.getByRole('searchbox')).toBeFocused()
  // Two Enters, Tab, no end at all and one Enter. Each round must add just one, so the quantity
  // runs 1, 2, 3, 4; waiting for it keeps the rounds apart.
  for (const [index, end] of [['Enter', 'Enter'], ['Tab'], [], ['Enter']].entries()) {
    await typeAtPace(page, 2, ...CODE, ...end)
    await expect(quantity).toHaveValue(String(index + 1))
  }
  // A busy device hears the second one before it has noticed the end of the first.
  await typeAtPace(page, [...Array.from(CODE, () => 2), 300, 2], ...CODE, ...CODE)
  await expect(quantity).toHaveValue('6')
  await button(page, 'Jumlah +').focus()
  for (let press = 0; press < 4; press++) await page.keyboard.press('Space')
  await expect(quantity).toHaveValue('10')

  // Nor does a text that a hand has typed sell twice.
  await shop.changeSettings({ scannerMode: 0 })
  await page.getByRole('searchbox').click()
  // Both Enters arrive while the database is held. Still just one Gula is sold, 10 + 1 = 11, and
  // the field is emptied.
  await shop.db.exclusiveTransaction(() => typeAtPace(page, 90, ...'gula', 'Enter', 'Enter'))
  await expect(page.getByRole('searchbox')).toHaveValue('')
  await expect(quantity).toHaveValue('11')

  await shop.open('/shift')
  await field(page, 'Uang awal di laci').fill('1000')
  await typeAtPace(page, 2, ...CODE, 'Enter', 'Enter')
  await expect(page.getByText(`Kode ${CODE} belum masuk`)).toBeInViewport()
  expect(await shop.db.getAll('SELECT id FROM shifts')).toEqual([])
})

test('a code stays out of every field for a number, and its Enter saves nothing', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'obat', viewport: DESKTOP })
  const { id } = await addProduct(shop.db, { name: 'Sirup', stock: 10, barcode: CODE })
  await shop.open(`/stock/${id}`)
  const scans = {
    quick: () => scan(page, CODE),
    slow: () => typeAtPace(page, 120, ...CODE, 'Enter'),
    'without Enter': () => typeAtPace(page, 1, ...CODE),
  }
  // Label, text typed and text shown. The price gets its thousands dot, and the date is left half
  // typed, as unfinished text has to survive too. With three ways of scanning this makes nine
  // steps.
  for (const [label, typed, shown] of [
    [/^Jumlah masuk/, '2', '2'],
    [/^Harga beli/, '12500', '12.500'],
    [/^Tanggal kedaluwarsa/, '2027-0', '2027-0'],
  ] as const) {
    for (const [how, fire] of Object.entries(scans)) {
      await test.step(`${label} ${how}`, async () => {
        await field(page, label).fill(typed)
        // Moves the cursor before the last character, so that a code would land inside the text
        // and could not be removed by cutting off the end.
        await field(page, label).press('ArrowLeft')
        await fire()
        await expect(field(page, label)).toHaveValue(shown)
        await expect(field(page, label)).toBeFocused()
      })
    }
  }
  // What was selected still gives way to the next number.
  await field(page, /^Jumlah masuk/).focus()
  await scan(page, CODE)
  // The scan has to leave the 2 in the field selected, or the typed 25 would join it.
  await page.keyboard.type('25', BY_HAND)
  await expect(field(page, /^Jumlah masuk/)).toHaveValue('25')
  // It may fire in the middle of typing.
  await typeAtPace(page, [150, 150, 100, 1], ...'12', ...CODE, 'Enter')
  // The 12 typed by hand joins the 25 to 2512, while the code that follows in the same run of keys
  // is kept out.
  await expect(field(page, /^Jumlah masuk/)).toHaveValue('2512')
  await field(page, /^Nomor batch/).focus()
  // A batch number may look like a code, so here it stays, and the kept focus shows that its Enter
  // moved nothing. The note below is text too, yet it lets no code in.
  await scan(page, CODE)
  await expect(field(page, /^Nomor batch/)).toHaveValue(CODE)
  await expect(field(page, /^Nomor batch/)).toBeFocused()
  await field(page, /^Catatan/).focus()
  await scan(page, CODE)
  await expect(field(page, /^Catatan/)).toHaveValue('')
  await field(page, /^Catatan/).fill('nota')
  await typeAtPace(page, [150, 150, 100, 1], ...' 7', ...CODE, 'Enter')
  await expect(field(page, /^Catatan/)).toHaveValue('nota 7')

  await shop.open('/shift')
  await field(page, 'Uang awal di laci').fill('100000')
  await scan(page, CODE)
  await expect(page.getByText(`Kode ${CODE} belum masuk`)).toBeInViewport()
  await expect(field(page, 'Uang awal di laci')).toHaveValue('100.000')
  await expect(field(page, 'Uang awal di laci')).toBeFocused()
  expect(await shop.db.getAll('SELECT id FROM shifts')).toEqual([])
})

test('a scan finds its product in the count, in the list and among the goods that come in', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await stock(shop)
  const many = Array.from({ length: 60 }, (_, place) => ({ name: `Barang ${place}`, stock: 5 }))
  for (const product of many) await addProduct(shop.db, product)
  for (const name of ['Gula', 'Teh'])
    await shop.db.run('UPDATE products SET track_stock = 1, stock = 10 WHERE name = ?', [name])

  await shop.open('/stock/opname')
  await field(page, 'Jumlah sebenarnya Barang 0').fill('9')
  await scan(page, '8990002')
  await expect(field(page, 'Jumlah sebenarnya Teh')).toBeFocused()
  await page.keyboard.type('20', BY_HAND)
  // The next number must not join that of the same good either.
  await scan(page, '8990002')
  // A selection from 0 lets the next digits replace the 20; otherwise 20 and 12 could become 2012.
  await expect(field(page, 'Jumlah sebenarnya Teh')).toHaveJSProperty('selectionStart', 0)
  await page.keyboard.type('12', BY_HAND)
  await scan(page, '8990001')
  await expect(field(page, 'Jumlah sebenarnya Gula')).toBeFocused()
  await expect(page.getByText(/^Selisih/)).toHaveText(['Selisih +4 pcs'])

  await shop.open('/products')
  await scan(page, '8990003')
  await expect(page.getByRole('searchbox')).toHaveValue('8990003')
  await expect(button(page, /Kaos/)).toBeVisible()
  await page.getByRole('searchbox').click()
  // Two codes in a row into the focused field: the second takes the place of the first, or the
  // list would be searched for both joined and show no Gula.
  await scan(page, '8990002', '8990001')
  await expect(button(page, /Gula/)).toBeVisible()

  await shop.open('/products/new')
  // Typed as it is printed, in groups, it is the same.
  await field(page, /^Barcode/).fill('8 991234 567891')
  await field(page, /^Harga jual/).fill('5000')
  // The price has the focus, yet the code belongs to the barcode field and leaves the 5.000 alone.
  // A different code, further down, does not replace the one that is there.
  await scan(page, CODE)
  await expect(field(page, /^Barcode/)).toHaveValue(CODE)
  // Read twice, it is not refused, and the price is typed on.
  await scan(page, CODE)
  await expect(field(page, /^Harga jual/)).toBeFocused()
  await scan(page, '8990002')
  await expect(page.getByText('Kode 8990002 belum masuk')).toBeVisible()
  await expect(field(page, /^Barcode/)).toHaveValue(CODE)
  await expect(field(page, /^Harga jual/)).toHaveValue('5.000')

  await shop.open('/products')
  const [sugar] = await shop.db.getAll<{ id: string }>("SELECT id FROM products WHERE name = 'Gula'")
  await shop.open(`/stock/${sugar?.id}`)
  await scan(page, '8990002')
  await expect(page.getByRole('heading', { name: 'Teh' })).toBeVisible()
  await expect(field(page, /^Jumlah masuk/)).toBeFocused()
  await page.keyboard.type('2', BY_HAND)
  await scan(page, '8990002')
  await expect(field(page, /^Jumlah masuk/)).toHaveJSProperty('selectionStart', 0)
  // The 5 replaces the selected 2 and is still unsaved after the Enter that \n presses. With a
  // number waiting, the code of another product no longer changes the page, as it did above when
  // nothing was typed.
  await page.keyboard.type('5\n', BY_HAND)
  await scan(page, '8990001')
  await expect(page.getByText('Simpan dulu yang ini, lalu scan Gula lagi.')).toBeInViewport()
  await expect(field(page, /^Jumlah masuk/)).toHaveValue('5')
})

test('a carton or a size that is scanned in the count is what is counted there', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'bangunan', viewport: DESKTOP })
  const units = [{ name: 'dus', factor: 24, barcode: '8990012' }]
  const { id } = await addProduct(shop.db, { name: 'Keramik', stock: 5, units })
  const variants = [
    { name: 'M', stock: 12, barcode: '8990010' },
    { name: 'L', stock: 3, barcode: '8990011' },
  ]
  await addProduct(shop.db, { name: 'Rompi', trackStock: true, variants })
  await shop.open('/stock/opname')
  // The first opens the page of its product; the others take its place, or are chosen there.
  for (const [code, name, chosen] of [
    ['8990012', 'Keramik', 'dus'],
    ['8990011', 'Rompi', 'L · 3'],
    ['8990010', 'Rompi', 'M · 12'],
  ] as const) {
    await scan(page, code)
    await expect(page.getByRole('heading', { name })).toBeVisible()
    await expect(radio(page, chosen)).toBeChecked()
    await expect(radio(page, 'Hitung ulang')).toBeChecked()
    await expect(field(page, 'Jumlah sebenarnya di rak')).toBeFocused()
    await page.keyboard.type('5', BY_HAND)
    await button(page, 'Simpan').click()
    await expect(page.getByText('Stok tersimpan')).toBeVisible()
  }
  // Five cartons of 24 are 120 pieces; counted as single pieces they would leave 5.
  expect((await readProduct(shop.db, id)).stock).toBe(120)
})

test('a second search takes the place of the first', async ({ openShop, page }) => {
  await stock(await openShop())
  const search = page.getByRole('searchbox')
  await search.click()
  await page.keyboard.type('teh', BY_HAND)
  await button(page, 'Teh').click()
  await search.click()
  await page.keyboard.type('gula', BY_HAND)
  await expect(button(page, 'Gula')).toBeVisible()
})

test('a search reads nothing, a scan one row, and a change of stock only its product', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: DESKTOP })
  await fill(shop)
  const statements = await page.evaluateHandle(() => {
    const sent: string[] = []
    // The wrapper notes the SQL of each message to a worker and passes the message on. One without
    // SQL is noted as an empty string, so an empty list means that nothing at all was sent. The
    // list lives in the page and would be lost with a full reload.
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = function (...message: [{ request?: { sql?: string } }]) {
      sent.push(message[0].request?.sql ?? '')
      Reflect.apply(postMessage, this, message)
    }
    return sent
  })
  // Hands over the list and empties it, so each call reports what was sent since the last.
  const takeStatements = () => statements.evaluate((sent) => sent.splice(0))

  // Matches 07770 to 07779, the ten that the page names.
  await page.keyboard.type('ang 0777', BY_HAND)
  await expect(page.getByText('Semua produk sudah tampil · 10 produk')).toBeVisible()
  await button(page, 'Batal').click()
  expect(await takeStatements()).toEqual([])
  await scan(page, barcodeOfNumber(5))
  await expect.poll(() => cartLines(page)).toEqual(['1 × 00005'])
  expect(await takeStatements()).toHaveLength(1)

  await shop.open('/more')
  await shop.db.run("UPDATE products SET stock = 99 WHERE id = 'p5'")
  await shop.open('/')
  await expect(page.getByText('Stok 99 pcs')).toBeVisible()
  // Other statements may run as well, so only those with json_group_array are kept. Just one may
  // remain, and it has to pick its products by id.
  const lists = (await takeStatements()).filter((sql) => sql.includes('json_group_array'))
  expect(lists).toEqual([expect.stringContaining('p.id IN')])
})

test('a tap draws its own tile and the cart again, and nothing else', async ({ openShop, page }) => {
  await fill(await openShop())
  const redrawn = await button(page, 'Barang 00002').evaluate(async (pressed: HTMLElement) => {
    // React keeps on each element what it was last drawn with.
    const drawnWith = (element: Element) =>
      Object.entries(element).find(([name]) => name.startsWith('__reactProps'))?.[1]
    // Remembers the props object of each button and input. A redraw gives an element a new one, so
    // those that differ a frame later were drawn again. A button that the tap adds is not in the
    // map and goes unreported.
    const before = new Map(
      [...document.querySelectorAll('button, input')].map((one) => [one, drawnWith(one)]),
    )
    pressed.click()
    await new Promise(requestAnimationFrame)
    return [...before]
      .filter(([one, props]) => drawnWith(one) !== props)
      .map(([one]) => one.firstElementChild?.ariaLabel)
  })
  expect(redrawn).toEqual(['Barang 00002'])
  await expect(button(page, 'Lihat keranjang')).toBeVisible()
})
