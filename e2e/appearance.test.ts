import { afterAll, beforeAll, expect, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { setUpShop } from './steps'

let app: Awaited<ReturnType<typeof serveApp>>
let device: Awaited<ReturnType<typeof openDevice>>
beforeAll(async () => {
  app = await serveApp()
  device = await openDevice()
})
afterAll(async () => {
  await device.discard()
  await app.stop()
})

test('the last of several quick choices holds, and the other tabs wear it too', async () => {
  const { page } = await device.start()
  await page.goto(app.url)
  await setUpShop(page)
  const colorOfTabs = () => page.locator('nav').evaluate((bar) => getComputedStyle(bar).backgroundColor)
  const before = await colorOfTabs()

  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('button', { name: 'Pengaturan', exact: true }).click()
  await page.getByRole('button', { name: /^Tampilan/ }).click()
  await page.getByRole('radio', { name: 'Semua' }).click()
  await page.getByTestId('pos-theme-rosepine').press('ArrowLeft')
  for (let moves = 0; moves < 3; moves++) await page.keyboard.press('ArrowLeft')
  const chosen = page.getByTestId('pos-theme-laut')
  expect(await chosen.evaluate((card) => card === document.activeElement)).toBe(true)
  await page.locator('[data-testid=pos-theme-laut][aria-checked=true]').waitFor()

  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: 'Kasir', exact: true }).click()
  expect(await colorOfTabs()).toBe('rgb(14, 32, 35)')
  expect(before).toBe('rgb(255, 255, 255)')
})
