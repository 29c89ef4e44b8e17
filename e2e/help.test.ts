/*
 * Walks through a shop's help in the browser: the sheet that a page opens about itself, the help
 * centre at /help, and the about page. Each test opens its own shop with the edition, language or
 * role it needs, then finds things by the names a user sees. The small locators below are shared,
 * and since Playwright resolves a locator when it is used, the same call serves before and after a
 * navigation.
 */
import { expect, type Page } from '@playwright/test'
import { DESKTOP } from './rig/device'
import { test } from './rig/test'

const helpButton = (page: Page) => page.getByRole('button', { name: 'Bantuan halaman ini' })
const topic = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const openPage = (page: Page) => page.getByRole('button', { name: 'Buka halamannya' })

test("a page's help arrives when it is asked for, and leads on to the help centre", async ({
  openShop,
  page,
}) => {
  // Keeps the matched part of a request's address: one that contains "id-help" adds just that, one
  // without a match adds nothing. The listener is set before the shop opens, or an early download
  // would go unnoticed.
  const fetched: string[] = []
  page.on('request', (request) =>
    fetched.push(...(/(id|en)-(help|faq)/.exec(request.url())?.slice(0, 1) ?? [])),
  )
  const shop = await openShop()
  await shop.open('/membership-types')
  expect(fetched).toEqual([])

  await helpButton(page).click()
  const sheet = page.getByRole('dialog')
  await sheet.getByText('Cara pakai').click()
  await expect(sheet.getByRole('heading', { name: 'Jenis membership', exact: true })).toBeVisible()
  await page.mouse.click(5, 5)
  await expect(sheet).toBeHidden()
  // The exact list also catches a repeated download: opening the sheet a second time below may not
  // add another "id-help".
  expect(fetched).toEqual(['id-help'])

  await helpButton(page).click()
  await sheet.getByRole('button', { name: 'Bantuan lainnya' }).click()
  await expect(page.getByRole('searchbox')).toHaveValue('Jenis membership')
  await expect(topic(page, 'Jenis membership')).toBeVisible()
  await expect(helpButton(page)).toHaveCount(0)
  expect(fetched).toEqual(['id-help', 'id-faq'])

  await page.goBack()
  await expect(page).toHaveURL('/membership-types')
  await expect(sheet).toBeHidden()
})

test('an answer is searched for, filtered and followed', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'fnb', viewport: DESKTOP })
  await shop.open('/help')
  const search = page.getByRole('searchbox')
  await page.getByRole('radio', { name: 'Per halaman' }).click()
  await expect(topic(page, 'Daftar meja')).toHaveAttribute('aria-expanded', 'false')
  await expect(topic(page, 'Antaran')).toHaveCount(0)

  // The message below quotes the word without the spaces typed around it.
  await search.fill('  zzyzx ')
  await expect(page.getByText('Tidak ada yang cocok dengan "zzyzx".')).toBeVisible()
  await expect(page.getByText('0 topik')).toBeVisible()
  await expect(page.getByRole('radio')).toHaveCount(0)

  // A lone result stands open.
  await search.fill('SENDIRI méja-meja')
  // Capitals, the accent and the hyphen in the query must not keep this topic from being found.
  await expect(topic(page, 'Daftar meja')).toHaveAttribute('aria-expanded', 'true')
  await expect(page.getByText('Tekan "Tambah meja" untuk mendaftarkan meja.', { exact: true })).toBeVisible()
  await openPage(page).click()
  await expect(page.getByRole('button', { name: 'Tambah meja' })).toBeVisible()

  await page.goBack()
  await expect(search).toHaveValue('SENDIRI méja-meja')
  await search.clear()
  // The radios were gone while a search found nothing, yet the choice made at the start has to
  // outlast the search and the trip to another page.
  await expect(page.getByRole('radio', { name: 'Per halaman' })).toBeChecked()
})

test("a cashier reads about the owner's pages, but is not led to them", async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER' })
  await shop.open('/help')
  await page.getByRole('radio', { name: 'Per halaman' }).click()
  await topic(page, 'Pengeluaran').click()
  await expect(openPage(page)).toBeVisible()
  await topic(page, 'Laporan').click()
  await expect(page.getByText('Ringkasan usaha Anda')).toBeVisible()
  await expect(page.getByText('Hanya pemilik yang bisa membuka halaman ini.')).toBeVisible()
  // "Pengeluaran" showed this button a moment ago, so a count of zero also means that opening
  // "Laporan" closed the earlier topic.
  await expect(openPage(page)).toHaveCount(0)
})

test('the about page names the edition and the version', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'kos', language: 'en' })
  await shop.open('/about')
  await expect(page.getByText('Tokova Pocko Kos', { exact: true })).toBeVisible()
  await expect(page.getByText(/^Version \d+\.\d+\.\d+$/)).toBeVisible()
  await expect(page.getByRole('heading', { name: 'WHAT YOU CAN DO', exact: true })).toBeVisible()
})
