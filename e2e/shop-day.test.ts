/*
 * Plays whole working days at the till, from opening the shift to closing it, and checks that
 * cash, turnover, stock and books agree. The steps of a test share one shop and build on each
 * other: a sale made in one is returned, paid off or counted in a later one, so their order and
 * amounts can't be changed singly. The expected sums are worked out by hand from those amounts and
 * compared with what the app shows or stores. Helpers at the end of the file find fields, move
 * between tabs, and open and close the shift.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { listProducts } from '../src/catalog/products/product-store'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { sell, startShift } from '../src/sales/testing/sale-fixtures'
import { button, radio, scan } from './rig/counter'
import { sharedBy } from './rig/sharing'
import type { Shop } from './rig/shop'
import { CASHIER_PIN, OWNER_PIN, typePin, unlock } from './rig/steps'
import { test } from './rig/test'

const now = '2026-03-10T08:00'
/**
 * The codes are written into the imported file and scanned later, so both places have to use the
 * same ones.
 */
const RICE = '8991000000017'
const SUGAR = '8991000000024'

test('a retail shop runs its day, and the drawer and the books agree at the end', async ({
  openShop,
  page,
}) => {
  // Triples the time limit, since the test walks through a whole day.
  test.slow()
  // One point for each Rp 10,000 spent, and Rp 100 off for each point used. The amounts in the
  // steps below depend on both.
  const settings = { membershipEnabled: 1, pointsEarnPer: 10_000, pointValue: 100 }
  const shop = await openShop({ now, hasPrinter: true, settings })

  await test.step('a product with a photo and variants', async () => {
    await goTo(page, 'Produk')
    await page.getByRole('main').getByRole('button', { name: 'Produk' }).click()
    // A screenshot of the page serves as the photo, so a real PNG is at hand without a file on
    // disk.
    await chooseFile(page, 'Pilih foto', 'kaos.png', 'image/png', await page.screenshot())
    await press(page, 'Pakai foto')
    await field(page, 'Nama produk').fill('Kaos')
    await page.getByRole('switch', { name: 'Hitung stok' }).click()
    for (const [name, price] of Object.entries({ M: '40000', L: '45000' })) {
      await press(page, 'Tambah varian')
      await field(page, 'Nama varian').fill(name)
      // More than one field can have this name. The last one belongs to the variant just added.
      await field(page, 'Harga jual').last().fill(price)
      await field(page, 'Stok awal').last().fill('5')
      await press(page, 'Simpan varian')
    }
    await press(page, 'Simpan')
    await expect(page.getByRole('button', { name: 'Kaos' }).locator('img')).toBeVisible()
  })

  await test.step('the rest of the shelf from a file, and a coupon', async () => {
    await goTo(page, 'Menu', 'Impor & ekspor produk')
    // Rice starts at 20 and sugar at 30, the numbers from which the count at the end of the day is
    // worked out.
    const rows = ['nama;harga_jual;stok;barcode', `Beras;60000;20;${RICE}`, `Gula;15000;30;${SUGAR}`]
    await chooseFile(page, 'Pilih file CSV', 'produk.csv', 'text/csv', Buffer.from(rows.join('\n')))
    await press(page, 'Impor 2 produk', 'Selesai')
    await goTo(page, 'Menu', 'Kupon')
    await press(page, 'Tambah kupon')
    await field(page, 'Kode kupon').fill('HEMAT10')
    await field(page, 'Nama kupon').fill('Hemat')
    await field(page, 'Potongan (%)').fill('10')
    await press(page, 'Simpan')
    await expect(button(page, 'HEMAT10')).toBeVisible()
  })

  await openShift(page, '200000')

  await test.step('a new member buys with the coupon, pays cash and gets a receipt', async () => {
    // Two bags of rice, one of sugar and the shirt in size L make 120,000 + 15,000 + 45,000 =
    // 180,000. The coupon takes a tenth off, which leaves the 162,000 on the button further down.
    await scanAtTill(page, RICE, RICE, SUGAR)
    await press(page, 'Kaos')
    await radio(page, 'L').click()
    await press(page, 'Tambah · Rp 45.000', 'Lihat keranjang', 'Tambah pelanggan')
    await field(page, 'Nama').fill('Sari')
    await press(page, 'Tambah & pilih', 'Pakai kupon', 'HEMAT10', 'Bayar Rp 162.000')
    // The keys add up to 200,000, so the change is 38,000.
    await press(page, '2', '0', '0', '000')
    await press(page, FINISH)
    await expect(block(page, 'Kembalian')).toContainText('Rp 38.000')
    // 162,000 / 10,000 is 16.2, and the part of a point is dropped.
    await expect(block(page, '+16 poin')).toBeVisible()
    await press(page, 'Cetak struk')
    await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
    // As one string without line breaks the printout can be checked by a single pattern, which
    // also fixes the order of goods, coupon, total and change.
    expect(JSON.stringify(shop.printer.takePrintout().lines)).toMatch(
      /Beras.*Gula.*Kaos.*HEMAT10.*162\.000.*38\.000/,
    )
    await press(page, 'Transaksi baru')
  })

  await test.step('one cart waits while the next is sold on credit', async () => {
    // These two bags of sugar, Rp 30,000, wait until the step after the next.
    await scanAtTill(page, SUGAR, SUGAR)
    await press(page, 'Lihat keranjang', 'Simpan pesanan')
    await expect(button(page, 'Pesanan tersimpan (1)')).toBeVisible()
    // Asked at once: a note that came back would be gone again by the time of a second look.
    expect(await page.getByText('Gula ditambahkan').count()).toBe(0)
    await scanAtTill(page, RICE)
    // Rice alone: the cart put aside must have left nothing behind in the new one.
    await press(page, 'Lihat keranjang', 'Bayar Rp 60.000')
    // Sold on credit, so nothing goes into the drawer and Sari owes the whole 60,000.
    await radio(page, 'Kasbon').click()
    await press(page, 'Pilih pelanggan', /Sari/, FINISH)
    await expect(block(page, 'Utang Sari')).toContainText('Rp 60.000')
    await press(page, 'Transaksi baru')
  })

  await test.step('the waiting cart is paid with points, cash and QRIS', async () => {
    await press(page, 'Pesanan tersimpan (1)', 'Lanjutkan', 'Bayar Rp 30.000')
    await press(page, 'Pilih pelanggan untuk dapat poin', /Sari/)
    // Sari has the 16 points of her first purchase, as the sale on credit has added none so far.
    // They take off 1,600 and leave 28,400, of which 10,000 is paid in cash and 18,400 by QRIS.
    await radio(page, 'Pakai semua').click()
    await page.getByRole('switch', { name: 'Bayar campur' }).click()
    // `field` matches a part of the name when given a string. The anchored pattern asks for the
    // whole of it.
    await field(page, /^Tunai$/).fill('10000')
    await press(page, 'Isi sisa QRIS')
    await expect(field(page, /^QRIS$/)).toHaveValue('18.400')
    await press(page, FINISH, 'Transaksi baru')
    // Shows that the till is back in sight. Without it, the check for an absent button could pass
    // before the page was drawn.
    await expect(button(page, 'Kasir buka')).toBeVisible()
    await expect(button(page, /^Pesanan tersimpan/)).toHaveCount(0)
  })

  await test.step('a sale by mistake is canceled, and a sack of rice comes back', async () => {
    // Paid in cash and canceled again, so it changes neither the drawer nor the stock in the end.
    await scanAtTill(page, SUGAR)
    await press(page, 'Lihat keranjang', 'Bayar Rp 15.000', FINISH, 'Transaksi baru')
    await openSale(page, 'Rp 15.000')
    await press(page, 'Batalkan transaksi')
    await typePin(page, OWNER_PIN)
    await expect(page.getByRole('main')).toContainText('Dibatalkan')

    await openSale(page, 'Rp 162.000')
    await press(page, 'Retur barang')
    const returned = page.getByRole('textbox', { name: 'Jumlah Beras' })
    // More than was sold: the field must fall back to the two bags of this sale.
    await returned.fill('99')
    await expect(returned).toHaveValue('2')
    // Emptied, so that one press of the plus makes it a single bag.
    await returned.fill('')
    // Less the coupon's tenth.
    await press(page, 'Beras +', 'Retur Rp 54.000')
    await typePin(page, OWNER_PIN)
    await press(page, 'Kembali ke transaksi')
    await expect(page.getByRole('main')).toContainText('Diretur sebagian')
  })

  await test.step('a part of the debt is paid, and the drawer pays for electricity', async () => {
    await goTo(page, 'Menu', 'Pelanggan & kasbon')
    await press(page, 'Sari')
    // 60,000 - 25,000 leaves the 35,000 that the button offers to settle. The payment goes into
    // the drawer.
    await field(page, 'Jumlah dibayar').fill('25000')
    await press(page, 'Catat pembayaran')
    await expect(button(page, 'Lunas · Rp 35.000')).toBeVisible()

    await goTo(page, 'Menu', 'Pengeluaran')
    await press(page, 'Pengeluaran')
    await field(page, 'Untuk apa?').fill('Token listrik')
    await field(page, 'Jumlah').fill('20000')
    await press(page, 'Simpan')
    await expect(page.getByRole('button', { name: 'Token listrik' })).toBeVisible()
  })

  await test.step('the shelf is counted: a bag of sugar is missing', async () => {
    await goTo(page, 'Menu', 'Stok opname')
    // Rice: 20 - 2 - 1 + 1 = 18, just what the app expects. Sugar: 30 - 1 - 2 = 27, so a count of
    // 26 is the one change reported.
    await field(page, 'Jumlah sebenarnya Beras').fill('18')
    await field(page, 'Jumlah sebenarnya Gula').fill('26')
    await press(page, 'Simpan hitungan (2 produk)', 'Simpan')
    await expect(page.getByText('2 produk dihitung, 1 stoknya berubah.')).toBeVisible()
  })

  // Opening cash, first sale, cash part of the mixed payment, return, debt payment and expense:
  // 323,000. The credit sale, the QRIS part and the canceled sale have no place in it.
  await closeShiftBalanced(page, 200_000 + 162_000 + 10_000 - 54_000 + 25_000 - 20_000)
  await goTo(page, 'Transaksi')
  // Turnover counts credit and QRIS but not the canceled sale: 162,000 - 54,000 + 60,000 + 28,400
  // = 196,400.
  await expect(page.getByRole('main')).toContainText(/Hari ini · 3 transaksi\s*Rp.196\.400/)
  // The shirts are counted over both variants: 5 of M and 4 of L.
  expect(await stocks(shop)).toEqual({ Beras: 18, Gula: 26, Kaos: 9 })
  await shop.expectBalancedBooks()
})

test('a pharmacy sells what expires first, never what has expired, and is reminded of prescriptions', async ({
  openShop,
  page,
}) => {
  test.slow()
  const shop = await openShop({ edition: 'obat', now, settings: { expiredSaleMode: 'BLOCK' } })
  // Sorted by batch number, so the rows can be compared with a fixed list.
  const batches = () => shop.db.getAll('SELECT batch_no AS batch, qty FROM stock_batches ORDER BY batch_no')

  await test.step('a prescription drug comes in, in three batches', async () => {
    await shop.open('/products/new')
    await page.getByRole('textbox').first().fill('Amoksisilin')
    await field(page, 'Harga jual').fill('9000')
    // Sets the switch on whatever its state was, where a click would turn it over.
    await page.getByRole('switch', { name: 'Hitung stok' }).setChecked(true)
    await radio(page, 'Obat keras').click()
    await press(page, 'Simpan')
    await goTo(page, 'Produk')
    await page.getByRole('button', { name: 'Amoksisilin' }).click()
    await press(page, 'Barang masuk & hitung ulang')
    // The batch that lasts longest arrives first. If sales took the goods in order of arrival, C
    // would be emptied before B and the check after the sale would fail.
    for (const [batch, qty, expiry] of [
      ['C', '10', '31/12/2027'],
      ['A', '4', '11/03/2026'],
      ['B', '3', '30/04/2026'],
    ] as const) {
      await field(page, 'Jumlah masuk').fill(qty)
      await field(page, 'Batch').fill(batch)
      await field(page, 'Tanggal kedaluwarsa').fill(expiry)
      await press(page, 'Simpan')
      // Waits until the batch is listed, so the next one isn't typed into a form that is still
      // being saved.
      await expect(button(page, `Batch ${batch}`)).toBeVisible()
    }
  })

  // By the next opening the first batch has expired.
  await shop.setClock('2026-03-13T08:00')
  // It is now 13 March, and batch A was good until the 11th. Its 4 strips are still in stock but
  // may not be sold.
  await shop.restart()
  await openShift(page, '100000')

  await test.step('more than the good stock is refused, less is sold', async () => {
    await press(page, 'Amoksisilin', 'Lihat keranjang')
    // There are 17 strips in all but only 13 good ones, so 14 is one too many. The alert names
    // that one in brackets.
    await field(page, 'Jumlah Amoksisilin').fill('14')
    await press(page, 'Bayar Rp 126.000')
    await expect(page.getByRole('alert')).toContainText('Amoksisilin (1)')
    await expect(button(page, FINISH)).toBeDisabled()

    // Back to the cart, where the quantity can be lowered.
    await page.goBack()
    await field(page, 'Jumlah Amoksisilin').fill('5')
    await press(page, 'Bayar Rp 45.000')
    await expect(page.getByRole('main')).toContainText('resep dokter')
    await press(page, FINISH, 'Transaksi baru')
    // The 5 strips are the 3 of B, which expires first among the good ones, and 2 of C. The
    // expired A is untouched.
    expect(await batches()).toEqual([
      { batch: 'A', qty: 4 },
      { batch: 'B', qty: 0 },
      { batch: 'C', qty: 8 },
    ])
  })

  await test.step('one strip comes back, and the expired batch is written off', async () => {
    await openSale(page, 'Rp 45.000')
    await press(page, 'Retur barang', 'Amoksisilin +', 'Retur Rp 9.000')
    await typePin(page, OWNER_PIN)
    await press(page, 'Kembali ke transaksi')

    await goTo(page, 'Kasir')
    await press(page, /^Kedaluwarsa \(\d\)/)
    // Several batches can be listed under this name. The expired one comes first.
    await page.getByRole('button', { name: 'Amoksisilin' }).first().click()
    await press(page, 'Hapus sebagai kedaluwarsa')
    await field(page, 'Jumlah keluar').fill('4')
    await press(page, 'Keluarkan stok')
    // Asks the database again and again, because the click returns before the stock has been
    // written.
    await expect.poll(batches).toContainEqual({ batch: 'A', qty: 0 })
    await expect(page.getByRole('dialog')).toBeHidden()
  })

  // 136,000: one strip was paid back, and writing off the expired ones costs the drawer nothing.
  await closeShiftBalanced(page, 100_000 + 45_000 - 9000)
  // 17 received - 5 sold + 1 returned - 4 written off = 9.
  expect(await stocks(shop)).toEqual({ Amoksisilin: 9 })
  await shop.expectBalancedBooks()
})

// The shift begins on the evening of 9 March and is closed half an hour into the 10th. The summary
// must carry the date of the 9th and the sale made on it.
test('the summary after a shift that ended past midnight is that of its own day', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: '2026-03-09T18:00' })
  // Shift and sale are written straight to the database, since only the closing is tested here.
  // 100,000 + 50,000 is the cash counted below.
  await startShift(shop.db, 100_000)
  await sell(shop.db, { lines: [cartLine({ price: 50_000 })] })
  await shop.setClock('2026-03-10T00:30')
  await shop.open('/shift')
  await button(page, 'Tutup kasir').click()
  await field(page, 'Uang yang dihitung').fill('150000')
  await button(page, 'Tutup kasir').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup kasir' }).click()
  const { text } = await sharedBy(button(page, 'Kirim ringkasan 9 Maret 2026 (WhatsApp)'))
  // Amounts may hold non-breaking spaces, which are made plain before matching. The group with
  // `\n` lets the pattern run over several lines, which a dot alone would not.
  expect(text.replaceAll('\u00a0', ' ')).toMatch(/9 Maret 2026(.|\n)*Omzet: Rp 50\.000/)
})

test("a cashier's account sells, and finds nothing of the owner's", async ({ openShop, page }) => {
  test.slow()
  const shop = await openShop({ role: 'CASHIER', now })
  // The cost price is one that the page would write as 47.500, so a leak of it can be searched
  // for.
  const { id } = await addProduct(shop.db, { name: 'Beras', price: 60_000, costPrice: 47_500, stock: 20 })

  await shop.restart()

  // The owner leaves the reports open and hands the phone over.
  await goTo(page, 'Menu')
  await press(page, 'Kunci aplikasi')
  await unlock(page, OWNER_PIN)
  await goTo(page, 'Laporan')
  await goTo(page, 'Menu')
  await press(page, 'Kunci aplikasi')
  await unlock(page, CASHIER_PIN)

  // Given a list, `toHaveText` wants just these buttons in this order, so a tab for the reports
  // would fail it.
  await expect(page.getByRole('navigation').getByRole('button')).toHaveText([
    'Kasir',
    'Transaksi',
    'Produk',
    'Menu',
  ])
  await goTo(page, 'Menu')
  // Unlike `toHaveText`, this accepts further buttons between the listed ones, which is why the
  // forbidden ones are ruled out separately below.
  await expect(page.getByRole('main').locator('section').getByRole('button')).toContainText([
    'Pelanggan & kasbon',
    'Pengeluaran',
    'Tutup kasir',
    'Pesanan tersimpan',
  ])
  await expect(
    button(page, /Pengaturan|Edit toko|Laporan|Kupon|Kategori|opname|Impor|Printer|Pajak/),
  ).toHaveCount(0)

  await goTo(page, 'Produk')
  // Waits for the product to be listed, so that the missing cost price is checked on a filled
  // page.
  await expect(page.getByRole('main')).toContainText('Beras')
  await expect(page.getByRole('main')).not.toContainText('47.500')
  // The product may be shown as a button but not as one that can be pressed, and the button that
  // adds a product must not be there at all.
  await expect(
    page.getByRole('main').getByRole('button', { name: /Beras|^Produk$/, disabled: false }),
  ).toHaveCount(0)

  await openShift(page, '0')
  await press(page, 'Beras', 'Lihat keranjang', 'Bayar Rp 60.000')
  // Paid without cash, so the shift that opened with 0 must also close with 0.
  await radio(page, 'QRIS').click()
  await expect(page.getByText('QRIS toko belum diatur.')).toBeVisible()
  // The cashier is told that the QRIS is not set up but gets no way to the settings, and the sale
  // can still be finished.
  await expect(button(page, 'Atur QRIS')).toHaveCount(0)
  await press(page, FINISH, 'Transaksi baru')

  await openSale(page, 'Rp 60.000')
  await expect(page.getByRole('main')).toContainText(/Kasir\s*Budi/)
  await press(page, 'Batalkan transaksi')
  // The cashier's PIN opens the app but must not approve a cancellation.
  await typePin(page, CASHIER_PIN)
  await expect(page.getByRole('dialog')).toContainText('PIN salah')
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toBeHidden()

  await closeShiftBalanced(page, 0)
  await expect(button(page, /^Kirim ringkasan/)).toHaveCount(0)

  for (const path of [
    ...['/reports', '/report/profit-loss', '/backup', '/settings', '/settings/staff', '/settings/security'],
    ...['/products/new', `/products/${id}`, `/stock/${id}`, '/stock/opname', '/import-products', '/coupons'],
  ]) {
    // `shop.open` is expected to fail with this message for each of the paths, so a page that
    // opens by mistake fails the test.
    await expect(shop.open(path)).rejects.toThrow('no page that this user can reach')
  }
  // Loads the address itself, as if typed into the browser. After the unlocking, the cashier must
  // land on the first page.
  await page.goto('/settings/staff')
  await unlock(page, CASHIER_PIN)
  await expect(page).toHaveURL('/')
})

const FINISH = 'Selesaikan transaksi'

/**
 * A string matches any part of the name, regardless of case. Where another field could match too,
 * pass an anchored pattern or narrow the result.
 */
const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name })
const block = (page: Page, name: string) => page.getByRole('group', { name })

/**
 * Each click waits for its button to appear, so one list of names can lead through several pages
 * and dialogs.
 */
async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await button(page, name).click()
}

/** Goes back to the tabs, and on to one of them and a tile of its menu. */
async function goTo(page: Page, tab: string, ...tile: string[]) {
  const target = page.getByRole('navigation').getByRole('button', { name: tab, exact: true })
  // The tabs are hidden on deeper pages, so each try goes back at most one page and then clicks
  // the tab. The short time limits end a click on a button that has just gone, and the next try
  // looks afresh.
  await expect(async () => {
    if (!(await target.isVisible())) await button(page, 'Kembali').click({ timeout: 1000 })
    await target.click({ timeout: 1000 })
  }).toPass({ intervals: [0] })
  // Outside the retries, so a tile is not pressed a second time when something goes wrong after
  // it.
  await press(page, ...tile)
}

async function scanAtTill(page: Page, ...codes: string[]) {
  await page.getByRole('searchbox', { name: 'Cari produk atau scan barcode' }).focus()
  await scan(page, ...codes)
}

/**
 * The total has to belong to a single sale in the list, because Playwright refuses to click when
 * several match.
 */
async function openSale(page: Page, total: string) {
  await goTo(page, 'Transaksi')
  await page.getByRole('button', { name: 'Detail transaksi' }).filter({ hasText: total }).click()
}

async function openShift(page: Page, cash: string) {
  // This press leads to the form. The second press of the same name, after the cash is filled in,
  // opens the shift.
  await goTo(page, 'Kasir', 'Buka kasir')
  await field(page, 'Uang awal di laci').fill(cash)
  await press(page, 'Buka kasir')
  await expect(page.getByText('Uang di laci seharusnya')).toBeVisible()
  await goTo(page, 'Kasir')
}

/**
 * `cash` is the sum the test has worked out. 'Pas' appears when it equals what the app expects in
 * the drawer, so this compares the two.
 */
async function closeShiftBalanced(page: Page, cash: number) {
  await goTo(page, 'Kasir', 'Kasir buka', 'Tutup kasir')
  await field(page, 'Uang yang dihitung').fill(String(cash))
  await press(page, 'Tutup kasir')
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup kasir' }).click()
  await expect(page.getByText('Kasir ditutup. Pas')).toBeVisible()
}

async function chooseFile(page: Page, opener: string, name: string, mimeType: string, buffer: Buffer) {
  // Waiting and clicking begin together, as the event could otherwise pass before anyone listens
  // for it.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, opener)])
  await chooser.setFiles({ name, mimeType, buffer })
}

/**
 * Keyed by name, so two products of one name would show up as one.
 */
const stocks = async ({ db }: Shop) =>
  Object.fromEntries((await listProducts(db)).map(({ name, stock }) => [name, stock]))
