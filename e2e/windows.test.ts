import type { Page } from 'playwright-core'
import { afterAll, beforeAll, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { setUpShop, unlock } from './steps'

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

const useHere = (page: Page) => page.getByRole('button', { name: 'Pakai di sini' }).click()

test('one window has the shop; it can be taken there and back, and Back still leads from page to page', async () => {
  const { page: first, context } = await device.start()
  await first.goto(app.url)
  await setUpShop(first)

  const second = await context.newPage()
  await second.goto(app.url)
  await useHere(second)
  await unlock(second)
  await first.getByText('Toko sedang terbuka di jendela lain').waitFor()

  await first.bringToFront()
  await useHere(first)
  await unlock(first)
  await first.getByRole('button', { name: 'Menu', exact: true }).click()
  await first.getByRole('button', { name: 'Kupon' }).click()
  await first.waitForURL('**/coupons')
  await first.goBack()
  await first.waitForURL('**/more')
  await first.getByRole('heading', { name: 'Menu' }).waitFor()
  await first.goBack()
  await first.locator('[aria-current=page]', { hasText: 'Kasir' }).waitFor()
})
