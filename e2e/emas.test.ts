/*
 * Drives the counter of a gold shop in the browser and checks the money that follows from a
 * piece's weight and the rate of the day. The steps go through the page, while fixtures and store
 * functions work on the same database to prepare a sale or to read what was written. Where the day
 * matters, a test sets the clock itself, since a rate holds for one day. Amounts build on each
 * other within a test, so a changed weight or rate shifts the figures after it.
 */
import { expect, type Page } from '@playwright/test'
import { EMPTY_CART } from '../src/cashier/cart/cart-types'
import { getProduct } from '../src/catalog/products/product-store'
import { listBuybacks } from '../src/editions/emas/buybacks/buyback-record-store'
import { loadGoldSettings } from '../src/editions/emas/sale/gold-settings-store'
import { lineOf, sell, startShift } from '../src/sales/testing/sale-fixtures'
import { button, field, radio, scan, tapTwice } from './rig/counter'
import { DESKTOP, PHONE } from './rig/device'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

/**
 * Both days return in what is expected, as in BB-20260309-002 and the label Sen, 9 Mar.
 */
const MONDAY = '2026-03-09T14:00'
const TUESDAY = '2026-03-10T08:00'

const tile = (page: Page, name: string) => page.getByRole('button', { name }).first()
const gate = (page: Page) => page.getByRole('dialog', { name: 'Harga emas hari ini belum diisi' })
const sellRate = (page: Page, kadar: string) =>
  page.getByRole('group', { name: kadar }).getByRole('textbox').first()

/**
 * Waits for the message before reading the printout, as the receipt is sent after the click. The
 * lines are joined so that one pattern can be tried on the whole text.
 */
async function print(page: Page, shop: Shop): Promise<string> {
  await button(page, 'Cetak struk').click()
  await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
  return shop.printer
    .takePrintout()
    .lines.map(({ text }) => text)
    .join('\n')
}

/**
 * Enters old gold without a receipt of this shop, always as 22K and to be melted, which leaves the
 * weight as the one thing a caller chooses.
 */
async function tradeInBracelet(page: Page, grams: string) {
  await button(page, 'Tukar tambah (emas lama)').click()
  await radio(page, 'Nota luar / tanpa nota').click()
  await field(page, 'Barang').fill('Gelang lama')
  await radio(page, '22K').click()
  await field(page, /^Berat/).fill(grams)
  await radio(page, 'Dilebur').click()
  await button(page, /^Pakai untuk tukar tambah/).click()
}

test('a new shop enters a piece and its rate, sells it against old gold, and buys it back', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'emas', hasPrinter: true, now: MONDAY })
  await startShift(shop.db, 10_000_000)
  await shop.open('/products/new')
  await field(page, /^Nama produk/).fill('Cincin Polos')
  // Saved too early on purpose: the weight is missing, and the form has to put the cursor there.
  await button(page, 'Simpan').click()
  await expect(field(page, /^Berat/)).toBeFocused()
  await field(page, /^Berat/).fill('3,25')
  await field(page, 'Ongkos bikin per gram').fill('50000')
  await button(page, /Ketuk untuk mengisi/).click()
  await sellRate(page, '22K').fill('1000000')
  await expect(page.getByText('Beli kembali Rp 920.000/g (92%)')).toBeVisible()
  await button(page, 'Simpan harga hari ini').click()
  await expect(page.getByText('Harga 1 kadar disimpan.')).toBeVisible()
  await page.goBack()
  // 3.25 g at 1,000,000 make 3,250,000, and the work at 50,000 per gram adds 162,500. The sum of
  // 3,412,500 is shown in whole thousands. It also proves that the half-filled form outlived the
  // visit to the rates.
  await expect(page.getByText('Harga hari ini Rp 3.413.000')).toBeVisible()
  await button(page, 'Simpan').click()

  await tile(page, 'Cincin Polos').click()
  await button(page, 'Lihat keranjang').click()
  await expect(page.getByText('EM00001 · Rp 1.000.000/g · ongkos Rp 162.500')).toBeVisible()
  await tradeInBracelet(page, '5')
  // The old gold counts for 3,413,000 + 957,000 = 4,370,000, which is 5% less than 5 g at the
  // buyback rate of 920,000.
  await expect(page.getByText('Toko mengembalikan Rp 957.000 ke pelanggan')).toHaveCount(2)
  await button(page, /^Bayar/).click()
  await button(page, 'Selesaikan transaksi').click()
  await expect(page.getByRole('group', { name: 'Kembalian tukar tambah emas' })).toContainText('Rp 957.000')
  await expect(page.getByRole('group', { name: 'Uang pas' })).toBeHidden()
  const receipt = await print(page, shop)
  expect(receipt).toMatch(/Uang kembali \(emas lama\)\s+Rp 957\.000/)
  expect(receipt).not.toContain('?')
  await button(page, 'Transaksi baru').click()
  await expect(tile(page, 'Cincin Polos')).toBeHidden()

  await shop.open('/gold/buyback-new')
  // Too narrow for the whole row of kadar: scrolling to 9K pushes 22K out of sight, and the lookup
  // has to bring it back when it selects it.
  await page.setViewportSize({ width: 300, height: 1000 })
  await radio(page, '9K').scrollIntoViewIfNeeded()
  await expect(radio(page, '22K')).not.toBeInViewport({ ratio: 1 })
  await field(page, /^No\. nota/).fill('em00001')
  await page.keyboard.press('Enter')
  await expect(field(page, 'Barang')).toHaveValue('Cincin Polos')
  await expect(radio(page, '22K')).toBeInViewport({ ratio: 1 })
  await page.setViewportSize(PHONE)
  // 3.25 g at 920,000 make 2,990,000; the 162,500 for the work is not paid back. Two taps must
  // still lead to one purchase, as the list below confirms.
  await tapTwice(page, 'Bayar Rp 2.990.000')
  await expect(page.getByText('dengan kode EM00002')).toBeVisible()
  expect(await print(page, shop)).toMatch(/TOTAL +Rp 2\.990\.000/)
  // Newest first. The bracelet from the trade-in was the first record of the day, which is why the
  // ring's number ends in 002.
  expect(await listBuybacks(shop.db)).toMatchObject([
    { method: 'CASH' },
    { method: 'TRADE', cashPaid: 957_000 },
  ])

  await shop.open('/gold/buyback-new')
  await field(page, /^No\. nota/).fill('EM00001')
  await button(page, 'Cari').click()
  await expect(page.getByText('sudah dibeli kembali (BB-20260309-002)')).toBeVisible()
  await expect(button(page, 'Bayar Rp 0')).toBeDisabled()
  await shop.expectBalancedBooks()
})

test("a piece held overnight waits for the new day's rate", async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'emas', demo: true, viewport: DESKTOP, now: MONDAY })
  await tile(page, 'Anting Jurai').click()
  await tradeInBracelet(page, '1')
  // In the card of the old gold, and above the button that names the whole sale.
  await expect(page.getByText('Pelanggan menambah Rp 3.187.200')).toHaveCount(2)
  await button(page, /^Simpan/).click()
  // A held cart does not keep its trade-in, so the app asks before it drops the old gold.
  await page
    .getByRole('dialog', { name: 'Simpan tanpa tukar tambah?' })
    .getByRole('button', { name: /^Simpan/ })
    .click()
  await expect(button(page, 'Batalkan tukar tambah')).toBeHidden()

  await shop.setClock(TUESDAY)
  await shop.restart()
  await button(page, 'Nanti').click()
  await tile(page, 'Anting Jurai').click()
  await expect(gate(page)).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(gate(page)).toBeHidden()

  await shop.open('/held')
  await button(page, 'Lanjutkan').click()
  await button(page, 'Isi harga hari ini').click()
  await sellRate(page, '22K').fill('2000000')
  await button(page, 'Simpan harga hari ini').click()
  await expect(page.getByText('Sebagian')).toBeVisible()
  await page.goBack()
  await button(page, 'Lanjutkan').click()
  // The new rate reprices the held piece, from 4,673,000 on Monday to 5,465,000.
  await expect(button(page, 'Bayar Rp 5.465.000')).toBeVisible()

  // It stays in the cart for another night.
  await shop.setClock('2026-03-11T08:00')
  // The payment page still opens, but finishing is refused until the new day has its rates, here
  // by taking over the earlier ones.
  await button(page, 'Bayar Rp 5.465.000').click()
  await button(page, 'Selesaikan transaksi').click()
  await expect(page.getByText('Harga emas hari ini belum diisi')).toBeVisible()
  await button(page, 'Isi harga hari ini').click()
  await button(page, /^Pakai harga/).click()
  await page.goBack()
  await button(page, 'Selesaikan transaksi').click()
  await expect(button(page, 'Transaksi baru')).toBeVisible()
})

test('a held piece that went to another customer is not sold again', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'emas', demo: true, viewport: DESKTOP, now: MONDAY })
  await tile(page, 'Anting Jurai').click()
  await button(page, /^Simpan/).click()
  // Waits for the cart to empty, so that the order is held before the database is used directly.
  await expect(button(page, 'Bayar Rp 4.673.000')).toBeHidden()
  // Sells the same piece without the page, as a second till would. The held order still names it
  // and has to be refused when it is finished.
  const piece = await shop.db.getFirst<{ id: string }>("SELECT id FROM products WHERE barcode = 'EM00019'")
  const product = await getProduct(shop.db, piece?.id ?? '')
  await sell(shop.db, { cart: { ...EMPTY_CART, lines: product ? [lineOf(product, 1)] : [] } })

  await shop.open('/held')
  await button(page, 'Lanjutkan').click()
  await button(page, 'Bayar Rp 4.673.000').click()
  await radio(page, 'Transfer').click()
  await button(page, 'Selesaikan transaksi').click()
  await expect(page.getByRole('alert')).toContainText('Anting Jurai (EM00019) sudah terjual')
  expect(await shop.db.getAll('SELECT id FROM products WHERE stock < 0')).toEqual([])
})

test('a hand scanner finds sold pieces one after the other, wherever the cursor is', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'emas', demo: true, now: MONDAY })
  await shop.open('/gold/buyback-new')
  await field(page, /^No\. nota/).focus()
  await scan(page, 'EM00008')
  await expect(field(page, 'Barang')).toHaveValue('Kalung Italy')
  // Nothing is cleared in between, so the second code has to replace the first and not be added to
  // it.
  await scan(page, 'EM00016')
  await expect(field(page, 'Barang')).toHaveValue('Anting Jepit Bulat')
  await field(page, /^Potongan lain/).focus()
  // The digits of the code must not end up in the amount that has the cursor.
  await scan(page, 'EM00008')
  await expect(field(page, 'Barang')).toHaveValue('Kalung Italy')
  await button(page, 'Bayar Rp 5.538.400').focus()
  await scan(page, 'EM00023')
  await expect(field(page, 'Barang')).toHaveValue('Emas Batangan 1 gram')
  // Nothing here pays, so the three records came with the demo. A scan that had pressed the
  // focused pay button would have made a fourth.
  expect(await listBuybacks(shop.db)).toHaveLength(3)
})

test("yesterday's rates price the shelf, and rates saved after midnight belong to the new day", async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'emas', demo: true, now: MONDAY })
  // Spoils the stored prices, so that the 4,673,000 below cannot be one that was left over.
  await shop.db.run('UPDATE products SET price = 1')
  await shop.setClock(TUESDAY)
  await shop.restart()
  await button(page, 'Pakai harga Sen, 9 Mar').click()
  await expect(page.getByText('Rp 4.673.000')).toBeVisible()

  await shop.open('/gold/rates')
  await sellRate(page, '24K').fill('1950000')
  // The page was opened on the 10th and is saved a minute after midnight. The day is taken on
  // saving, so the row belongs to the 11th.
  await shop.setClock('2026-03-11T00:01')
  await button(page, 'Simpan harga hari ini').click()
  await expect(page.getByRole('heading', { name: 'Harga Rab, 11 Mar' })).toBeVisible()
  expect(await shop.db.getAll('SELECT day FROM gold_rates WHERE sell_rate = 1950000')).toEqual([
    { day: '2026-03-11' },
  ])
})

test('changing a kadar leaves the typed settings alone', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'emas', demo: true })
  await shop.open('/gold/settings')
  // Stays unsaved while the dialogs below change the list of kadar, and must still be there for
  // the last Simpan.
  await field(page, /^Persen beli kembali/).fill('90,5')
  await button(page, 'Tambah kadar').click()
  await field(page, 'Nama kadar').fill('20K')
  await field(page, /^Kadar per mil/).fill('833')
  await page.getByRole('dialog').getByRole('button', { name: 'Simpan' }).click()
  await expect(button(page, '20K · 833')).toBeVisible()

  await button(page, '22K · 916').click()
  await button(page, 'Hapus').click()
  const question = page.getByRole('dialog', { name: 'Hapus kadar 22K?' })
  // The demo still uses 22K, so the question stays open and gives the reason.
  await question.getByRole('button', { name: 'Hapus' }).click()
  await expect(question).toContainText('masih dipakai')
  await question.getByRole('button', { name: 'Batal' }).click()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)

  await button(page, 'Simpan').click()
  await expect(page.getByText('Pengaturan emas disimpan.')).toBeVisible()
  expect((await loadGoldSettings(shop.db)).buybackPercent).toBe(90.5)
})
