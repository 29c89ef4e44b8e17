/*
 * Checks who can reach which report, and how the frame around a report handles periods, loading
 * and export. The first two tests use a real shop. The others use a sample report from the kit,
 * whose load is told to answer, hang, fail or be empty, and whose rent is 50.000 a day, so each
 * total tells how many days were read.
 */
import { expect, type Page } from '@playwright/test'
import { DESKTOP } from './rig/device'
import { openKit } from './rig/kit'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })

test('the hub leads to the reports of its own edition only', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bangunan', viewport: DESKTOP })
  await shop.open('/report')
  await expect(heading(page, 'PENGIRIMAN')).toBeVisible()
  await expect(heading(page, 'RESTORAN')).toBeHidden()
  await page.getByRole('button', { name: /^Penjualan per satuan/ }).click()
  await expect(page).toHaveURL(/\/report\/sales-units$/)
  await expect(heading(page, 'Laporan tidak ditemukan')).toBeHidden()

  // The addresses are opened directly, so a report that the hub does not list has to be refused by
  // the page itself.
  for (const id of ['fnb-tables', 'sales-customers', 'Sales-Trend']) {
    await shop.open(`/report/${id}`)
    await expect(heading(page, 'Laporan tidak ditemukan')).toBeVisible()
  }
})

test('a cashier reaches neither the hub nor a report', async ({ openShop }) => {
  const shop = await openShop({ role: 'CASHIER' })
  for (const path of ['/report', '/report/profit-loss']) {
    await expect(shop.open(path)).rejects.toThrow('no page that this user can reach')
  }
})

test.describe('the page of a report', () => {
  const rent = (page: Page, amount: string) => page.getByRole('group', { name: `Sewa: Rp ${amount}` })
  const exportButton = (page: Page) => page.getByRole('button', { name: 'Bagikan / ekspor CSV' })

  test.beforeEach(async ({ page }) => {
    // The date is set before the kit opens, as the periods are counted back from it. The first
    // one, 9 to 15 March, gives 7 × 50.000 = 350.000.
    await page.clock.setSystemTime(new Date('2026-03-15T10:00'))
    await openKit(page, 'report')
    await expect(rent(page, '350.000')).toBeVisible()
  })

  test('keeps figures under their own dates, and exports those in sight', async ({ page }) => {
    await choose(page, 'hangs')
    await choose(page, 'Bulan lalu')
    // While the new period hangs, the old dates stay above the old figures, and nothing can be
    // exported under the wrong dates.
    await expect(exportButton(page)).toBeDisabled()
    await expect(page.getByRole('status', { name: 'Periode 9 Mar 2026 – 15 Mar 2026' })).toBeVisible()

    await choose(page, 'answers')
    await choose(page, 'Kemarin')
    await expect(rent(page, '50.000')).toBeVisible()
    // The hung load is overtaken by yesterday's, and the file holds that one day in its name and
    // in its rows. It starts with a byte order mark.
    expect(await sharedBy(exportButton(page))).toMatchObject({
      name: 'laporan-sewa-2026-03-14_2026-03-14.csv',
      text: '\uFEFFPeriode;Total\r\n14 Mar 2026;50000\r\n',
    })
  })

  test('says when a load fails or finds nothing, and tries again', async ({ page, problems }) => {
    problems.allow(/The sample load failed/)
    await choose(page, 'fails')
    await choose(page, '30 hari')
    await expect(heading(page, 'Laporan belum bisa dimuat')).toBeVisible()
    // Figures of the earlier period must not stay beside the error. The second try reads the
    // period asked for: 30 × 50.000.
    await expect(rent(page, '350.000')).toBeHidden()
    await choose(page, 'answers')
    await page.getByRole('button', { name: 'Coba lagi' }).click()
    await expect(rent(page, '1.500.000')).toBeVisible()

    await choose(page, 'is empty')
    await choose(page, 'Hari ini')
    await expect(heading(page, 'Belum ada data')).toBeVisible()
    await expect(exportButton(page)).toBeHidden()
  })

  test('refuses a mistyped year, and reads again when it is uncovered', async ({ page }) => {
    await choose(page, 'Kustom')
    // The custom period starts out as 1 to 15 March, 15 days. From the 12th it is 4 days, hence
    // the 200.000 below.
    await expect(rent(page, '750.000')).toBeVisible()
    await page.getByLabel('Dari tanggal').fill('0226-03-01')
    await expect(page.getByText('Tanggal tidak valid')).toBeVisible()
    await expect(exportButton(page)).toBeHidden()
    await page.getByLabel('Dari tanggal').fill('2026-03-12')
    await expect(rent(page, '200.000')).toBeVisible()

    await choose(page, 'is empty')
    // Covering and uncovering changes no dates, so the empty answer can show only if the report
    // was read again.
    await page.getByLabel('covered').selectOption('yes')
    await page.getByLabel('covered').selectOption('')
    await expect(heading(page, 'Belum ada data')).toBeVisible()
  })
})
