import type { Page } from 'playwright-core'

export const OWNER_PIN = '482913'
export const CASHIER_PIN = '730518'

/** Types a PIN on the pad in sight. */
export async function typePin(page: Page, pin: string) {
  for (const digit of pin) await page.getByRole('button', { name: digit, exact: true }).click()
}

/** Takes a new device from the first page to the tabs, and tells the recovery code it was given. */
export async function setUpShop(page: Page, { shopName = 'Warung Bu Rina', ownerName = 'Rina' } = {}) {
  await page.getByLabel('Nama toko').fill(shopName)
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByLabel('Nama pemilik').fill(ownerName)
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await typePin(page, OWNER_PIN)
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  await typePin(page, OWNER_PIN)
  const recoveryCode = await page.getByText(/^[A-Z2-9]{4}-[A-Z2-9]{4}$/).innerText()
  await page.getByRole('button', { name: 'Saya sudah menyimpan kode ini' }).click()
  await page.getByRole('button', { name: 'Kasir', exact: true }).waitFor()
  return { recoveryCode }
}

/** Opens the shop at its lock screen. */
export async function unlock(page: Page, pin = OWNER_PIN) {
  await page.getByRole('heading', { name: 'Masukkan PIN' }).first().waitFor()
  await typePin(page, pin)
  await page.getByRole('button', { name: 'Kasir', exact: true }).waitFor()
}
