import type { Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { OWNER_PIN, setUpShop, typePin, unlock } from './steps'

const WRONG_PIN = '135791'

let app: Awaited<ReturnType<typeof serveApp>>
let device: Awaited<ReturnType<typeof openDevice>>
beforeAll(async () => {
  app = await serveApp()
})
afterAll(() => app.stop())
beforeEach(async () => {
  device = await openDevice()
})
afterEach(() => device.discard())

async function openApp(path = '') {
  const { page, context } = await device.start()
  await page.clock.install()
  await page.goto(app.url + path)
  return { page, context }
}

/** As a hand does it: what comes faster is taken for a scanner. */
const typeKeys = (page: Page, keys: string) => page.keyboard.type(keys, { delay: 60 })
/** As a scanner does it: so fast that a busy machine could not send the keys one by one. */
const scan = (page: Page, code: string) =>
  page.evaluate(
    (keys) => {
      for (const key of keys)
        document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
    },
    [...code, 'Enter'],
  )
const padTitle = (page: Page) => page.getByRole('heading', { name: 'Masukkan PIN' })
const tab = (page: Page) => page.getByRole('button', { name: 'Kasir' })

test('sets a shop up, refuses weak PINs, and asks for the PIN after a reload', async () => {
  const { page } = await openApp()
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByText('Wajib diisi').waitFor()
  await page.getByLabel('Nama toko').fill('Warung Bu Rina')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByLabel('Nama pemilik').fill('Rina')

  // Nothing has been written: a reload starts from the beginning.
  await page.reload()
  expect(await page.getByLabel('Nama toko').inputValue()).toBe('')
  await page.getByLabel('Nama toko').fill('Warung Bu Rina')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByLabel('Nama pemilik').fill('Rina')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByRole('heading', { name: 'Buat PIN' }).waitFor()
  await typeKeys(page, '234567')
  await page.getByText('Jangan pakai angka berurutan.').waitFor()
  await typeKeys(page, OWNER_PIN)
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  await typeKeys(page, WRONG_PIN)
  await page.getByText('PIN tidak sama. Ulangi dari awal.').waitFor()
  await typeKeys(page, OWNER_PIN)
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  await typeKeys(page, `${OWNER_PIN.slice(0, 4)}0`)
  await page.keyboard.press('Backspace')
  await typeKeys(page, OWNER_PIN.slice(4))
  await page.getByRole('button', { name: 'Saya sudah menyimpan kode ini' }).click()
  await tab(page).waitFor()

  await page.reload()
  await padTitle(page).waitFor()
  await scan(page, '8991234567890')
  await page.getByRole('img', { name: '0/6' }).waitFor()
  await typePin(page, WRONG_PIN)
  await page.getByText('PIN salah. Sisa 4 percobaan.').waitFor()
  await typePin(page, OWNER_PIN)
  await tab(page).waitFor()
})

test('a lock-out outlives the browser, grows with the next wrong PIN and ends with a recovery', async () => {
  const first = await openApp()
  const { recoveryCode } = await setUpShop(first.page)
  await first.page.reload()
  for (let attempt = 0; attempt < 5; attempt++) {
    await typePin(first.page, WRONG_PIN)
    await first.page.getByText(attempt < 4 ? `Sisa ${4 - attempt} percobaan` : 'Terlalu banyak').waitFor()
  }
  await first.context.close()

  const { page } = await openApp()
  await page.getByText(/Coba lagi dalam (30|2\d|1\d) detik/).waitFor()
  await typeKeys(page, OWNER_PIN)
  await page.clock.fastForward(31_000)
  await page.getByText('Terlalu banyak').waitFor({ state: 'detached' })
  expect(await tab(page).isVisible()).toBe(false)
  await typePin(page, WRONG_PIN)
  await page.getByText(/Coba lagi dalam (60|5\d) detik/).waitFor()

  await page.getByRole('button', { name: 'Lupa PIN?' }).click()
  const code = page.getByLabel('Kode pemulihan')
  await code.fill('AAAA-AAAA')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByText('Kode pemulihan salah.').waitFor()
  await code.fill(` ${recoveryCode.toLowerCase().replace('-', ' ')}`)
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByRole('heading', { name: 'Buat PIN baru' }).waitFor()
  await typePin(page, '700814')
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  await typePin(page, '700814')
  await tab(page).waitFor()

  await page.reload()
  await typePin(page, OWNER_PIN)
  await page.getByText('PIN salah. Sisa 4 percobaan.').waitFor()
  await unlock(page, '700814')
})

test('locks after five minutes in the background and, where the owner wants it, after one untouched', async () => {
  const { page } = await openApp()
  await setUpShop(page)
  const show = (state: 'hidden' | 'visible') =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)

  await show('hidden')
  await page.clock.fastForward(4 * 60_000)
  await show('visible')
  expect(await tab(page).isVisible()).toBe(true)

  await show('hidden')
  await page.clock.fastForward(5 * 60_000)
  await show('visible')
  await unlock(page)

  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: 'Pengaturan', exact: true }).click()
  await page.getByRole('button', { name: 'Keamanan & PIN' }).click()
  const idleLock = page.getByRole('radiogroup', { name: 'Kunci saat tidak disentuh' })
  await idleLock.getByRole('radio', { name: '1 menit' }).click()
  await idleLock.getByRole('radio', { name: '1 menit', checked: true }).waitFor()
  await page.clock.fastForward(50_000)
  await page.getByRole('heading', { name: 'Kunci otomatis' }).click()
  await page.clock.fastForward(50_000)
  expect(await idleLock.isVisible()).toBe(true)
  await page.clock.fastForward(20_000)
  await padTitle(page).waitFor()
})

test('while locked, neither Back, Forward nor a typed address shows anything but the lock screen', async () => {
  const { page } = await openApp()
  await setUpShop(page)
  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: 'Pengeluaran' }).click()
  await page.getByRole('heading', { name: 'Pengeluaran' }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: 'Kunci aplikasi' }).click()

  const isShut = async () => {
    await padTitle(page).waitFor()
    await expect.poll(() => new URL(page.url()).pathname).toBe('/lock')
    expect(await page.getByRole('heading', { name: /Pengeluaran|Menu/ }).count()).toBe(0)
  }
  await isShut()
  await page.evaluate(() => history.forward())
  await isShut()
  // Back does not close the app either: a cart may be waiting behind the lock.
  await page.evaluate(() => history.back())
  await isShut()
  for (const path of ['/expenses', '/onboarding', '/nothing-here']) {
    await page.goto(app.url + path)
    await isShut()
  }
  await unlock(page)
})
