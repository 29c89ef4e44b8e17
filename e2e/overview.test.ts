/*
 * Checks that the reports tab tells one story: its figures agree with the shared message, the PDF
 * and the exported lists, and they stay with the period they were computed for. Most expectations
 * are worked out from an export or from another part of the page, not written down. The clock is
 * fixed, since periods such as last month and the days a debt is late are counted from it.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { formatRupiah } from '../src/core/format/money'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { parseCsv } from '../src/platform/files/csv'
import { sell } from '../src/sales/testing/sale-fixtures'
import { button, field, radio } from './rig/counter'
import { readPdf } from './rig/pdf-pages'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

const NOW = '2026-03-10T20:00'
/**
 * Climbs three elements up from the label to the block that also holds the amount, so it depends
 * on how deeply the label is nested. As the period is part of the text, finding the block also
 * proves which period its figures stand under.
 */
const hero = (page: Page, period: string) => page.getByText(`Omzet · ${period}`).locator('../../..')

test('the tab, its message, its PDF and its list of sales tell the same figures', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ demo: true, now: NOW })
  // Would hide the whole page if it were taken for markup. It has to arrive letter for letter in
  // the message and in the PDF.
  const shopName = '<b>Tok"o</b> & <style>*{display:none}</style>'
  await shop.changeSettings({ shopName })
  await shop.open('/reports')
  await radio(page, 'Bulan lalu').click()
  await expect(hero(page, 'Bulan lalu')).toBeVisible()

  // The first row holds the column titles.
  const [, ...rows] = parseCsv((await sharedBy(button(page, 'Daftar transaksi (Excel)'))).text)
  // Canceled sales do not count, and neither do those where column 9 takes away all of column 8.
  // What is left must give both the revenue and the number of sales.
  const kept = rows
    .filter((row) => row[11] !== 'Dibatalkan')
    .map((row) => Number(row[8]) - Number(row[9]))
    .filter((amount) => amount > 0)
  // Keeps the comparison from passing on next to nothing, and `reduce` below would throw on an
  // empty list.
  expect(kept.length).toBeGreaterThan(20)
  expect(rows.filter((row) => !row[1]?.startsWith('2026-02-'))).toEqual([])
  const revenue = formatRupiah(kept.reduce((sum, amount) => sum + amount))
  // The two texts adjoin without a space, because they are separate elements.
  await expect(hero(page, 'Bulan lalu')).toContainText(`${revenue}${kept.length} transaksi`)

  const message = (await sharedBy(button(page, 'Ringkasan (WhatsApp)'))).text
  const pdf = readPdf((await sharedBy(button(page, 'Laporan PDF'))).bytes)
    .flatMap(({ texts }) => texts.map(({ text }) => text))
    .join(' ')
  expect(message).toContain(
    `*Laporan ${shopName}*\nPeriode: Bulan lalu\n\nOmzet: ${revenue}\nTransaksi: ${kept.length}`,
  )
  expect(pdf).toContain(`Laporan ${shopName}`)
  expect(pdf).toContain(`Omzet ${revenue}`)
  for (const name of ['Laba kotor', 'Pengeluaran', 'Laba bersih']) {
    // The minus is optional, as a profit can be a loss.
    const amount = await page.getByRole('group', { name, exact: true }).getByText(/^-?Rp/).innerText()
    expect(message).toContain(`${name}: ${amount}`)
    expect(pdf).toContain(`${name} ${amount}`)
  }
})

test('figures stay under their own period, and a failed load can be tried again', async ({
  openShop,
  page,
  problems,
}) => {
  const shop = await openShop({ now: NOW })
  await sell(shop.db, { lines: [cartLine({ price: 7000 })] })
  await shop.open('/reports')
  await expect(hero(page, 'Hari ini')).toContainText('Rp 7.000')
  // Holds the database so that the new period cannot load yet. Until it has, the old figures must
  // keep their old label.
  await shop.db.exclusiveTransaction(async () => {
    await radio(page, 'Bulan lalu').click()
    await expect(hero(page, 'Hari ini')).toContainText('Rp 7.000')
  })
  await expect(page.getByRole('heading', { name: 'Belum ada penjualan di periode ini.' })).toBeVisible()
  await expect(button(page, 'Laporan PDF')).toBeHidden()

  await radio(page, 'Pilih tanggal').click()
  // The first date is in the year 226, the second a day after the end of the range. Neither may
  // replace the figures of the last valid range.
  for (const [from, problem] of [
    ['0226-03-01', 'Tanggal tidak valid'],
    ['2026-03-11', 'Tanggal akhir harus'],
  ] as const) {
    await field(page, /^Dari/).fill(from)
    await expect(page.getByText(problem)).toBeVisible()
    await expect(hero(page, '2026-03-01 – 2026-03-10')).toContainText('Rp 7.000')
  }

  problems.allow(/no such table: expenses/)
  // Makes the load fail for real. Renaming the table back further down lets the retry succeed.
  await shop.db.exec('ALTER TABLE expenses RENAME TO hidden')
  await radio(page, 'Semua').click()
  await expect(button(page, 'Coba lagi')).toBeVisible()
  await expect(page.getByText(/^Omzet ·/)).toBeHidden()
  await shop.db.exec('ALTER TABLE hidden RENAME TO expenses')
  await button(page, 'Coba lagi').click()
  await expect(hero(page, 'Semua')).toContainText('Rp 7.000')
})

test('a late debt and a product that runs out lead to their pages', async ({ openShop, page }) => {
  // By 10 March 28 days have passed, of which the report counts 14 as late.
  const shop = await openShop({ now: '2026-02-10T20:00' })
  const { id: customerId } = await addCustomer(shop.db, { name: 'Bu Sari' })
  await sell(shop.db, { customerId, method: 'KASBON', lines: [cartLine({ price: 9000 })] })
  const { id } = await addProduct(shop.db, { name: 'Beras', unit: 'kg', stock: 2.5 })
  // Together with the rice 13 products run low. The report shows 10 of them and puts the other 3
  // behind a button.
  for (let count = 1; count <= 12; count++) await addProduct(shop.db, { name: `Gelas ${count}`, stock: 3 })
  await shop.setClock('2026-03-10T21:00')
  await shop.restart()
  await shop.open('/reports')
  await radio(page, 'Semua').click()
  await button(page, 'Bu Sari 14 hari Rp 9.000').click()
  await expect(page).toHaveURL(new RegExp(`/customer/${customerId}$`))
  await page.goBack()
  await button(page, 'Beras Sisa 2,5 kg').click()
  await expect(page).toHaveURL(new RegExp(`/stock/${id}$`))
  await page.goBack()
  await button(page, 'Lihat 3 barang lainnya').click()
  await expect(page.getByRole('row', { name: /^Barang Gelas/ })).toHaveCount(12)
})

test('a cashier has no reports tab', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER' })
  await expect(button(page, 'Laporan')).toBeHidden()
  await expect(shop.open('/reports')).rejects.toThrow('no page that this user can reach')
})

test("a pharmacy's expiry report lists what its tab warns of", async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat', demo: true, now: NOW })
  await shop.open('/reports')
  await radio(page, 'Semua').click()
  const warning = await page.getByRole('button', { name: /^Kedaluwarsa/ }).innerText()
  // Takes each amount out of the warning and drops the dots between thousands, so "1.250.000"
  // becomes 1250000.
  const amounts = Array.from(warning.matchAll(/Rp ([\d.]+)/g), ([, digits = '']) =>
    Number(digits.replaceAll('.', '')),
  )
  await shop.open('/report/obat-expiring')
  const { name, text } = await sharedBy(button(page, 'Bagikan / ekspor CSV'))
  const [, ...rows] = parseCsv(text)
  expect(name).toBe('stok-mendekati-kedaluwarsa-2026-03-10.csv')
  // The warning may split the value over several amounts, so the sums are compared.
  expect(rows.reduce((sum, row) => sum + Number(row[4]), 0)).toBe(
    amounts.reduce((sum, amount) => sum + amount),
  )
})
