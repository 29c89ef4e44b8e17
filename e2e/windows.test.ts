import type { Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, beforeEach, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { setUpShop, unlock } from './steps'

let app: Awaited<ReturnType<typeof serveApp>>
let device: Awaited<ReturnType<typeof openDevice>>
beforeAll(async () => {
  app = await serveApp()
})
afterAll(() => app.stop())
beforeEach(async () => {
  // The pages ask for their files themselves, so that a test can hold one back.
  device = await openDevice({ serviceWorkers: 'block' })
})
afterEach(() => device.discard())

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

test('a window that is still opening the shop hands it over', async () => {
  const { page: slow, context } = await device.start()
  await slow.route('**/*.wasm', async (route) => {
    await slow.waitForTimeout(1500)
    await route.continue()
  })
  await slow.goto(app.url)
  const second = await context.newPage()
  await second.goto(app.url)
  await useHere(second)
  await second
    .getByRole('button', { name: 'Pakai di sini' })
    .and(second.locator('[aria-busy=true]'))
    .waitFor()
  await second.getByLabel('Nama toko').waitFor()
  await slow.getByText('Toko sedang terbuka di jendela lain').waitFor()
})
