/*
 * Checks how expenses are entered, listed, changed and deleted, and above all what happens when
 * saving and moving between pages overlap. Helpers fill the form, cover it with another page or
 * hold the database, so that a save can be caught halfway. What the page shows is then compared
 * with the rows read straight from the store.
 */
import { expect, type Page } from '@playwright/test'
import { getOwner } from '../src/core/access/user-store'
import { deleteExpense, listExpenses, saveExpense } from '../src/sales/expenses/expense-store'
import { openShift } from '../src/sales/shifts/shift-store'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

/**
 * The first of March, so that yesterday lies in another month and the expense has to be looked up
 * under February.
 */
const now = '2026-03-01T09:00'

test('an expense is recorded, found under its month, changed and deleted', async ({ openShop, page }) => {
  const shop = await openShop({ now })
  await shop.open('/expenses')
  await expect(heading(page, 'Belum ada pengeluaran di bulan ini.')).toBeVisible()
  await button(page, 'Pengeluaran').click()
  await expect(heading(page, 'Pengeluaran baru')).toBeVisible()
  await expect(page.getByRole('radio', { name: 'Uang laci' })).not.toBeChecked()

  // An amount of 0 counts as missing, and 30 February is no date. With the empty name that makes
  // three alerts in the order of the fields, and the cursor goes to the first.
  await page.getByLabel('Jumlah').fill('0')
  await date(page).fill('2026-02-30')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText(['Wajib diisi', 'Wajib diisi', /^Tanggal tidak valid/])
  await expect(name(page)).toBeFocused()
  await fillIn(page)
  await page.getByRole('radio', { name: 'Listrik & air' }).click()
  await button(page, 'Kemarin').click()
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'Simpan').click()

  await button(page, 'Februari 2026').click()
  const row = page.getByRole('button', { name: 'Token listrik' })
  await expect(row).toContainText('Listrik & air · 28 Feb')
  // The form asks for a day and no time, and the day is stored as noon local time.
  expect(await saved(shop)).toMatchObject([{ amount: 150_000, spentAt: Date.parse('2026-02-28T12:00') }])

  await row.click()
  await expect(heading(page, 'Ubah pengeluaran')).toBeVisible()
  await page.getByLabel('Jumlah').fill('175000')
  await button(page, 'Simpan').click()
  await expect(page.getByText('Rp 175.000')).toHaveCount(2)

  await row.click()
  await button(page, 'Hapus pengeluaran').click()
  await button(page, 'Hapus').click()
  await expect(heading(page, 'Belum ada pengeluaran di bulan ini.')).toBeVisible()
  expect(await saved(shop)).toEqual([])
})

test('while a shift is open a new expense is paid from the drawer', async ({ openShop, page }) => {
  const shop = await openShop()
  const owner = await getOwner(shop.db)
  await openShift(shop.db, { openingBalance: 100_000, userId: owner?.id ?? '' })
  await shop.open('/expense/new')
  await expect(page.getByRole('radio', { name: 'Uang laci' })).toBeChecked()
})

test('an expense that is gone cannot be saved', async ({ openShop, page }) => {
  const shop = await openShop()
  const id = await addRent(shop)
  await deleteExpense(shop.db, id)
  await shop.open(`/expense/${id}`)
  await expect(heading(page, 'Data tidak ditemukan.')).toBeVisible()
  await expect(button(page, 'Simpan')).toHaveCount(0)
})

test('a double tap saves once, and does not reach the page below', async ({ openShop, page }) => {
  // Allows animations, so that the second tap can fall while one page gives way to the other.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  const shop = await openShop()
  await openForm(shop)
  // Where the list has its add button.
  await button(page, 'Simpan').dblclick({ position: { x: 320, y: 20 }, delay: 40 })
  // Had the second tap reached the add button of the list, a new form with its name field would be
  // open now.
  await expect(name(page)).toHaveCount(0)
  await expect(page.getByRole('button', { name: 'Token listrik' })).toBeVisible()
  expect(await saved(shop)).toHaveLength(1)
})

test('Save, then Back while it saves, closes one page', async ({ openShop, page }) => {
  const shop = await openShop()
  await openForm(shop)
  // The save cannot finish while the steps run, so Back leaves the form first. When the save gets
  // through afterwards, the form must not go back once more, or the list would be closed too.
  await whileWritesWait(shop, async () => {
    await button(page, 'Simpan').click()
    await expect(button(page, 'Simpan')).toHaveAttribute('aria-busy', 'true')
    await page.goBack()
    await expect(heading(page, 'Pengeluaran')).toBeVisible()
  })
  await expect(page.getByRole('button', { name: 'Token listrik' })).toBeVisible()
  await expect(page).toHaveURL('/expenses')
})

test('a form that is covered while it saves closes itself, not the page above', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await openForm(shop)
  await whileWritesWait(shop, async () => {
    await button(page, 'Simpan').click()
    await cover(shop)
  })
  // The save ends after the database is released, hence the polling. The form then has to take
  // itself out from under the settings, so that Kembali leads to the list.
  await expect.poll(() => saved(shop)).toHaveLength(1)
  await expect(page).toHaveURL('/settings')
  await button(page, 'Kembali').click()
  await expect(page).toHaveURL('/expenses')
})

test('a covered form keeps what was typed, though its record is read again', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open(`/expense/${await addRent(shop)}`)
  await name(page).fill('Sewa gudang')
  await cover(shop)
  // Changes the record underneath the open form. Saving writes what the form holds, so its 900,000
  // replaces the 1.
  await shop.db.run('UPDATE expenses SET amount = 1')
  await button(page, 'Kembali').click()
  await button(page, 'Simpan').click()
  await expect.poll(() => saved(shop)).toMatchObject([{ name: 'Sewa gudang', amount: 900_000 }])
})

test('a failed load or save says so, is recorded and can be tried again', async ({
  openShop,
  page,
  problems,
}) => {
  problems.allow(/no such table/)
  const shop = await openShop()
  // Without its table, reading and writing expenses fails with a real database error. Renaming it
  // back restores the rows as they were.
  const breakTable = () => shop.db.exec('ALTER TABLE expenses RENAME TO away')
  const mendTable = () => shop.db.exec('ALTER TABLE away RENAME TO expenses')
  const row = page.getByRole('button', { name: 'Sewa kios' })
  await addRent(shop)
  await breakTable()
  await shop.open('/expenses')
  await expect(heading(page, FAILURE)).toBeVisible()
  expect(await (await shop.bridge()).evaluate((app) => app.recordedError())).toMatch(/no such table/)
  await mendTable()
  await button(page, 'Coba lagi').click()

  await row.click()
  await name(page).fill('Sewa gudang')
  await breakTable()
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText(FAILURE)
  await expect(name(page)).toHaveValue('Sewa gudang')

  // The rows that the list had stay, under a warning.
  await button(page, 'Kembali').click()
  // The typed name was not saved, so leaving has to be confirmed.
  await button(page, 'Keluar').click()
  await expect(row).toBeVisible()
  await expect(button(page, 'Coba lagi')).toBeVisible()
  await mendTable()
  await button(page, 'Coba lagi').click()
  await expect(page.getByRole('alert')).toHaveCount(0)
})

/**
 * The constants from here on stand below the tests that use them. This works because test bodies
 * run after the whole module has been evaluated; at the top level they could not be used yet.
 */
const FAILURE = 'Terjadi kesalahan. Coba lagi.'

/**
 * Exact, since Hapus would otherwise match Hapus pengeluaran too, and Playwright refuses to click
 * when several elements match.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
const name = (page: Page) => page.getByLabel('Untuk apa?')
const date = (page: Page) => page.getByRole('textbox', { name: /^Tanggal/ })
/**
 * The widest range, so that an expense is found whatever its date.
 */
const saved = (shop: Shop) => listExpenses(shop.db, 0, Number.MAX_SAFE_INTEGER)
/**
 * Holds the database while the steps run, so a save that they start has to wait until they are
 * done. The steps must therefore not wait for that save to finish.
 */
const whileWritesWait = (shop: Shop, steps: () => Promise<void>) => shop.db.exclusiveTransaction(steps)

function addRent({ db }: Shop) {
  return saveExpense(
    db,
    null,
    { name: 'Sewa kios', category: 'RENT', amount: 900_000, notes: '', spentAt: Date.now() },
    null,
  )
}

async function fillIn(page: Page) {
  await name(page).fill('Token listrik')
  await page.getByLabel('Jumlah').fill('150000')
}

async function openForm(shop: Shop) {
  await shop.open('/expenses')
  await button(shop.page, 'Pengeluaran').click()
  await fillIn(shop.page)
}

async function cover(shop: Shop) {
  // Pushed from within the app, so that the form stays open beneath the settings.
  await (await shop.bridge()).evaluate((app) => app.push('/settings'))
  await expect(heading(shop.page, 'Pengaturan')).toBeVisible()
}
