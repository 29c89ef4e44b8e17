/*
 * Drives the report pages in a browser and checks what they show and the CSV files they share.
 * Sales, stock and shifts go straight into the database of a shop that each test opens for itself,
 * mostly with the clock pinned, so that day borders and file names come out the same in every run.
 * A chosen period holds for the reports opened after it, which the export tests rely on: they
 * choose once, then walk through a whole list of reports.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { parseCsv } from '../src/platform/files/csv'
import { GENERAL_REPORTS } from '../src/reports/general/general-reports'
import { OBAT_REPORTS } from '../src/reports/pharmacy/obat-reports'
import { RETAIL_REPORTS } from '../src/reports/retail/retail-reports'
import { lineOf, sell } from '../src/sales/testing/sale-fixtures'
import { sharedBy } from './rig/sharing'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

const REPORTS = [...GENERAL_REPORTS, ...RETAIL_REPORTS]
const NOW = '2026-03-15T10:00+07:00'
const DAY = 86_400_000

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
const figure = (page: Page, name: string) => page.getByRole('group', { name }).first()
const exported = (page: Page) => sharedBy(page.getByRole('button', { name: 'Bagikan / ekspor CSV' }))

// The two sales are one minute apart, on either side of midnight at +07:00. The period that the
// page opens with holds both, 30.000 + 5.000 = 35.000, and yesterday only the first. Days cut by
// UTC would fail here, as both sales fall on the 14th there.
test('the figures and their file follow the period, from one report to the next', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: NOW })
  await shop.setClock('2026-03-14T23:59+07:00')
  await sell(shop.db, { lines: [cartLine({ name: '=Kue; manis', price: 30_000, costPrice: 20_000 })] })
  await shop.setClock('2026-03-15T00:00+07:00')
  await sell(shop.db, { lines: [cartLine({ name: 'Teh', price: 5000 })] })

  await shop.open('/report/sales-trend')
  await expect(figure(page, 'Omzet: Rp 35.000')).toBeVisible()
  await choose(page, 'Kemarin')
  await expect(figure(page, 'Omzet: Rp 30.000')).toBeVisible()
  expect(await exported(page)).toMatchObject({
    name: 'laporan-penjualan-2026-03-14_2026-03-14.csv',
    text: '\uFEFFPeriode;Transaksi;Omzet\r\n"Sab, 14 Mar 2026";1;30000\r\nTotal;1;30000\r\n',
  })
  await shop.open('/report/top-products')
  // The name begins with = and holds the separator, so it gets an apostrophe, without which a
  // spreadsheet would read a formula, and quotes. The last column is profit as a share of the
  // sale: 10000 / 30000 = 33.3 percent.
  expect((await exported(page)).text).toContain(`\r\n"'=Kue; manis";pcs;1;30000;20000;10000;33.3\r\n`)
})

test('a running period ends today, and its sales meet those up to the same time', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: '2026-03-09T08:00' })
  for (const time of ['09T09', '09T18', '10T09']) {
    await shop.setClock(`2026-03-${time}:00`)
    await sell(shop.db)
  }
  await shop.setClock('2026-03-10T10:00')
  await shop.open('/report/sales-trend')
  await choose(page, 'Hari ini')
  // At 10:00 on the 10th, today has one sale. Yesterday had two, but only the one at 09:00 lies
  // before the same hour; with the one at 18:00 it would be two against one.
  await expect(page.getByLabel('Sama seperti periode sebelumnya')).toHaveCount(4)
  await choose(page, 'Bulan ini')
  // One row a day from the 1st to the 10th, those without a sale included, and none for the days
  // to come.
  await expect(page.getByRole('row', { name: /Mar 2026/ })).toHaveCount(10)
})

test('goods that were given away are a loss, and what expires today has not expired', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: NOW })
  const milk = await addProduct(shop.db, { name: 'Susu', price: 0, costPrice: 4000, stock: 5 })
  // The start of the day that NOW lies in: ten hours past as an instant, yet the goods count as
  // expiring today.
  await shop.db.run('UPDATE stock_movements SET expiry_at = ?', [Date.parse('2026-03-15T00:00+07:00')])
  await sell(shop.db, { lines: [lineOf(milk)] })

  await shop.open('/reports')
  await expect(figure(page, 'Laba bersih')).toContainText('-Rp 4.000')
  await shop.open('/report/profit-loss')
  await expect(figure(page, 'Laba bersih: -Rp 4.000')).toBeVisible()
  await shop.open('/report/stock-expiry')
  await expect(page.getByRole('row', { name: /Susu.*4 pcs.*15 Mar 2026\s+hari ini/ })).toBeVisible()
  await choose(page, '7 hari')
  await expect(page.getByRole('group', { name: 'Habis masa dalam 7 hari' })).toHaveCount(1)
})

test('a young shop without shifts is not told that all is sold, that all is safe, or that no cash came in', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: NOW })
  await addProduct(shop.db, { name: 'Susu', stock: 50 })
  await sell(shop.db, { lines: [lineOf(await addProduct(shop.db, { name: 'Gula', stock: 20 }), 10)] })

  await shop.open('/report/dead-stock')
  await expect(page.getByText('Belum ada barang yang 30 hari tidak laku.')).toBeVisible()
  await shop.open('/report/stock-low')
  await expect(figure(page, 'Paling cepat habis: Gula, 7 hari')).toBeVisible()
  await expect(page.getByText('Belum ada barang yang sampai batas stoknya.')).toBeVisible()
  await shop.open('/report/cash-flow')
  await expect(page.getByText('+ Rp 100.000')).toBeVisible()
  await expect(page.getByRole('group', { name: 'Penjualan tunai: Rp 0' })).toHaveCount(0)
})

test('every report exports a file with its columns in place', async ({ openShop, page }) => {
  test.slow()
  const shop = await openShop({ demo: true, now: NOW })
  // What the demo shop has none of.
  await shop.changeSettings({ membershipEnabled: 1 })
  await shop.db.run('UPDATE orders SET tax = grand_total / 11')
  await shop.db.run("UPDATE stock_movements SET expiry_at = ? WHERE type = 'IN'", [Date.parse(NOW) + DAY])
  await shop.db.run(
    "INSERT INTO shifts (id, status, opened_by, opened_at, opening_balance) SELECT 'shift', 'OPEN', id, ?, 0 FROM users LIMIT 1",
    [Date.parse(NOW)],
  )
  const { id: idle } = await addProduct(shop.db, { name: 'Payung', stock: 3 })
  // Goods just added are no dead stock yet, as in the young shop above, so this one is dated back
  // to 1970 to give that report a row.
  await shop.db.run('UPDATE products SET created_at = 0 WHERE id = ?', [idle])

  await shop.open('/report/sales-trend')
  await choose(page, '30 hari')
  await expectWholeFiles(shop, page, REPORTS)
})

test('so does every report of a pharmacy', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat', demo: true, now: NOW })
  // The inner select has no LIMIT, but SQLite takes the first row of a select used as a value, so
  // just the newest outgoing movement becomes a loss.
  await shop.db.run(
    "UPDATE stock_movements SET reason = 'EXPIRED' WHERE id = (SELECT id FROM stock_movements WHERE qty_delta < 0 ORDER BY created_at DESC)",
  )
  await shop.db.run('UPDATE stock_batches SET received_at = ?', [Date.parse(NOW) - DAY])
  await shop.open('/report/obat-expiry-loss')
  await choose(page, '30 hari')
  await expectWholeFiles(shop, page, OBAT_REPORTS)
})

/**
 * Expects the 30-day period to be chosen already: 14 February to 15 March is 30 days with both
 * ends. The start date is optional in the file name, for reports that carry one date alone.
 */
async function expectWholeFiles(shop: Pick<Shop, 'open'>, page: Page, reports: readonly { id: string }[]) {
  const names = new Set<string>()
  for (const { id } of reports) {
    await test.step(id, async () => {
      await shop.open(`/report/${id}`)
      const { name, text } = await exported(page)
      const [header = [], ...rows] = parseCsv(text)
      expect(name).toMatch(/^[a-z0-9-]+-(2026-02-14_)?2026-03-15\.csv$/)
      // Equal sets mean that every row is as wide as the header. A file without rows gives an
      // empty set and fails, which is why the callers fill in what the demo shop lacks.
      expect(new Set(rows.map((row) => row.length))).toEqual(new Set([header.length]))
      expect(text).not.toMatch(/NaN|undefined|null|Rp /)
      names.add(name)
    })
  }
  expect(names.size).toBe(reports.length)
}

test('a long list keeps its export in reach, and billions are not cut', async ({ openShop, page }) => {
  const shop = await openShop({ now: NOW })
  for (let count = 0; count < 60; count++) {
    await addProduct(shop.db, {
      name: `Cincin ${count}`,
      price: 900_000_000,
      costPrice: 800_000_000,
      stock: 3,
    })
  }
  await shop.open('/report/stock-low')
  await expect(page.getByRole('button', { name: 'Bagikan / ekspor CSV' })).toBeInViewport({ ratio: 1 })
  await expect(page.getByText('Angka dan grafik untuk saat ini')).toBeVisible()

  await shop.open('/report/stock-value')
  const worth = figure(page, 'Rp 162.000.000.000').getByText('Rp 162.000.000.000')
  await expect.poll(() => worth.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0)
})

test('a cashier reaches none of them', async ({ openShop }) => {
  const shop = await openShop({ edition: 'obat', role: 'CASHIER' })
  for (const { id } of [...REPORTS, ...OBAT_REPORTS])
    await expect(shop.open(`/report/${id}`)).rejects.toThrow('no page that this user can reach')
})

test('all shifts of a period are summed, and drawn as the reader gets to them', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ now: NOW })
  // Opened one minute apart, from 09:59 back to 08:00, all on 15 March. Each is 100 short of its
  // expected cash, so together they miss 120 × 100 = 12.000.
  await shop.db.run(
    `WITH RECURSIVE counter(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM counter WHERE n < 120)
     INSERT INTO shifts (id, status, opened_by, opened_at, opening_balance, expected_cash, counted_cash)
     SELECT 's' || n, 'CLOSED', (SELECT id FROM users), ? - n * 60000, 0, 100, 0 FROM counter`,
    [Date.parse(NOW)],
  )
  await shop.open('/report/cash-flow')
  await expect(figure(page, '− Rp 12.000')).toBeVisible()
  const shifts = page.getByRole('heading', { name: /^15 Mar/ })
  // Each try scrolls to the last heading drawn so far, which brings on more, until all 120 are
  // there.
  await expect(async () => {
    await shifts.last().scrollIntoViewIfNeeded()
    expect(await shifts.count()).toBe(120)
  }).toPass({ timeout: 20_000 })
})
