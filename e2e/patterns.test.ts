/*
 * Tries out two patterns on the sample page of the interface kit, a long searchable list and a
 * sheet that edits one of its entries. No shop is involved; the page is loaded afresh before each
 * test, so changes made to the list do not carry over.
 */
import { expect, type Page } from '@playwright/test'
import { test } from './rig/test'

test.beforeEach(({ page }) => page.goto('/kit.html?part=patterns'))

test('a search starts at the top, and says when nothing matches', async ({ page }) => {
  const first = page.getByText('Topping 1', { exact: true })
  await first.hover()
  await page.mouse.wheel(0, 5000)
  // Rows far out of view are taken off the page, so the first one is gone and not merely hidden.
  await expect(first).toHaveCount(0)
  // The leading space must not count. The list has to jump back to the top, or the match would lie
  // out of view.
  await page.getByRole('searchbox').fill(' Topping 1')
  await expect(first).toBeInViewport()
  await page.getByRole('searchbox').fill('Keju')
  await expect(page.getByRole('heading', { name: 'Topping tidak ditemukan.' })).toBeVisible()
})

test('a sheet stays while it saves, shows its failure, and opens clean again', async ({ page, problems }) => {
  problems.allow(/told to fail/)
  await button(page, 'Tambah').click()
  await page.getByLabel('Nama').fill('Gagal')
  await page.getByLabel('Harga').fill('3000')
  // The sample's save waits for a timer.
  await page.clock.install({ time: 0 })
  // With the clock standing still the save cannot end, so the attempts to close meet a sheet that
  // is still busy.
  await page.clock.pauseAt(3_600_000)
  await page.keyboard.press('Enter')
  await expect(button(page, 'Simpan')).toHaveAttribute('aria-busy', 'true')
  // The browser lets a page refuse only the first one.
  for (let times = 0; times < 3; times++) await page.keyboard.press('Escape')
  await button(page, 'Tutup').click()
  await page.clock.resume()
  await expect(page.getByRole('alert')).toHaveText('Terjadi kesalahan. Coba lagi.')
  await expect(page.getByLabel('Nama')).toHaveValue('Gagal')

  // What was typed is not saved, so closing asks first.
  await button(page, 'Tutup').click()
  await button(page, 'Keluar').click()
  await button(page, 'Topping baru').click()
  await expect(page.getByLabel('Nama')).toHaveValue('')
  await expect(page.getByRole('alert')).toHaveCount(0)
})

test('a sheet shows a refusal under its field, and closes after saving and deleting', async ({ page }) => {
  await page.getByText('Topping 2', { exact: true }).click()
  await page.getByLabel('Nama').fill('Topping 1')
  await button(page, 'Simpan').click()
  await expect(page.getByLabel('Nama')).toHaveAccessibleDescription('Nama sudah dipakai')
  await expect(page.getByLabel('Nama')).toBeFocused()
  await page.getByLabel('Nama').fill('Keju')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'Simpan').click()

  await page.getByRole('button', { name: 'Keju' }).click()
  await button(page, 'Hapus topping').click()
  // Closes only the question and not the sheet, whose delete button is then used again.
  await page.keyboard.press('Escape')
  await button(page, 'Hapus topping').click()
  await button(page, 'Hapus').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // The renaming left the number at 2000, and the deletion took one away.
  await expect(page.getByRole('heading', { name: '1999 topping' })).toBeVisible()
})

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
