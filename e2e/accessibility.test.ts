/*
 * The accessibility check runs over the first set-up, the lock, the recovery and the overlays of
 * the kit. Each state is waited for before it is checked, since a check that comes too early would
 * judge the one before. Two tests then break a label on purpose, to prove that the check can fail.
 */
import { expect } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { expectAccessible, listViolations } from './rig/accessibility'
import { button } from './rig/counter'
import { openKit } from './rig/kit'
import { OWNER_PIN, typePin } from './rig/steps'
import { test } from './rig/test'

// The pages behind the door are checked on the walk, and those of a sale under way in keyboard-sale.test.ts.

test('the door is accessible: each step of the set-up, the first help, the lock and the recovery', async ({
  page,
}) => {
  await page.goto('/')
  for (const label of ['Nama toko', 'Nama pemilik']) {
    await page.getByLabel(label).fill('Rina')
    await expectAccessible(page)
    await button(page, 'Lanjut').click()
  }
  // Both steps take the same PIN, so only the heading tells that the second has begun.
  for (const name of ['Buat PIN', 'Ulangi PIN']) {
    await page.getByRole('heading', { name }).waitFor()
    await expectAccessible(page)
    await typePin(page, OWNER_PIN)
  }
  const finish = button(page, 'Saya sudah menyimpan kode ini')
  await finish.waitFor()
  await expectAccessible(page)
  await finish.click()
  await button(page, 'Bantuan halaman ini').click()
  await page.getByRole('heading', { name: 'Cara pakai' }).waitFor()
  await expectAccessible(page)

  // The set-up is finished by now, so a reload ends at the lock.
  await page.reload()
  await page.getByRole('heading', { name: 'Masukkan PIN' }).waitFor()
  await expectAccessible(page)
  await button(page, /^Lupa PIN/).click()
  await page.getByLabel('Kode pemulihan').waitFor()
  await expectAccessible(page)
})

test('the dialogs and sheets of the kit are accessible, and a fault in one is found', async ({ page }) => {
  await openKit(page, 'overlays')
  const dialog = page.getByRole('dialog')
  for (const name of ['Tutup kas', 'Pilihan', 'Lembar panjang', 'Minta PIN']) {
    await button(page, name).click()
    await dialog.waitFor()
    await expectAccessible(page)
    await page.keyboard.press('Escape')
    // The locator fits any dialog, so the old one has to be gone before the next is waited for.
    await expect(dialog).toBeHidden()
  }

  // The close button loses the only name it was found by. One finding and no other shows that the
  // check sees into an open dialog.
  await button(page, 'Pilihan').click()
  await button(page, 'Tutup').evaluate((close) => close.removeAttribute('aria-label'))
  expect(await listViolations(page)).toEqual([expect.stringMatching(/^button-name/)])
})

test('a button whose short name has a word that it does not show is found', async ({ openShop, page }) => {
  const shop = await openShop()
  // The product is written straight to the database, and the restart lets the page show it.
  await addProduct(shop.db, { name: 'Es Teh' })
  await shop.restart()
  await button(page, 'Es Teh')
    .getByRole('img', { name: 'Es Teh' })
    .evaluate((name) => name.setAttribute('aria-label', 'Es Kopi'))
  // The list must hold exactly this one finding, so the rest of the page has to pass.
  expect(await listViolations(page)).toEqual([expect.stringMatching(/^label-in-name: "Es Kopi"/)])
})
