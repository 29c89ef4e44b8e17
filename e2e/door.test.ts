/*
 * Tests everything that stands between a person and the shop's data: choosing the PIN, typing it,
 * lock-out, recovery, locking by itself, and what the browser's history shows meanwhile. The tests
 * start a browser on a device with a clock under their control, so that minutes pass in an
 * instant. Most of them set the shop up first and then lock it by a reload, by elapsed time or by
 * the lock button. What the device has stored survives a closed browser, which the lock-out test
 * depends on.
 */
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'
import { BY_HAND } from './rig/counter'
import type { Device } from './rig/device'
import { OWNER_PIN, setUpShop, typePin, unlock } from './rig/steps'
import { test } from './rig/test'

const WRONG_PIN = '135791'
const NOON = Date.parse('2026-03-10T12:00+07:00')

/**
 * The clock goes in before the first page load, so that the app never sees the real one. Without a
 * time it starts at the present; it keeps running until a test pauses it.
 */
async function openApp(device: Device, url: string, time?: number) {
  const { page, context } = await device.start()
  await page.clock.install({ time })
  await page.goto(url)
  return { page, context }
}

const typeKeys = (page: Page, keys: string) => page.keyboard.type(keys, BY_HAND)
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
const tab = (page: Page) => page.getByRole('button', { name: 'Kasir', exact: true })

test('sets a shop up, refuses weak PINs, and asks for the PIN after a reload', async ({ app, device }) => {
  const { page } = await openApp(device, app.url)
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByText('Wajib diisi').waitFor()
  await page.getByLabel('Nama toko').fill('Warung Bu Rina')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByLabel('Nama pemilik').fill('Rina')

  // Nothing has been written: a reload starts from the beginning.
  await page.reload()
  await expect(page.getByLabel('Nama toko')).toHaveValue('')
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
  // A mismatch throws away both entries, so the PIN has to be chosen again before it is repeated.
  await page.getByText('PIN tidak sama. Ulangi dari awal.').waitFor()
  await typeKeys(page, OWNER_PIN)
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  // Four right digits and a wrong fifth; Backspace removes only that one, and the last two digits
  // complete the PIN.
  await typeKeys(page, `${OWNER_PIN.slice(0, 4)}0`)
  await page.keyboard.press('Backspace')
  await typeKeys(page, OWNER_PIN.slice(4))
  await page.getByRole('button', { name: 'Saya sudah menyimpan kode ini' }).click()
  await tab(page).waitFor()

  await page.reload()
  await padTitle(page).waitFor()
  await typeKeys(page, WRONG_PIN.slice(0, 4))
  await scan(page, '8991234567890')
  // The scan must neither fill the pad nor leave the four digits typed before it. The next wrong
  // PIN leaves four tries of five, so the scan has not used one up.
  await page.getByRole('img', { name: '0/6' }).waitFor()
  await typePin(page, WRONG_PIN)
  await page.getByText('PIN salah. Sisa 4 percobaan.').waitFor()
  await typePin(page, OWNER_PIN)
  await tab(page).waitFor()
})

test('a PIN may begin while the splash still fades', async ({ app, device }) => {
  const { page } = await openApp(device, app.url, NOON)
  await setUpShop(page)
  // With time standing still, the splash cannot finish fading however slow the machine is. The
  // following 300 ms are all the app gets. The minute added here leaves room for the set-up, as
  // the clock can only be moved forward.
  await page.clock.pauseAt(NOON + 60_000)
  await page.reload()
  await padTitle(page).waitFor()
  await page.clock.runFor(300)
  await typePin(page, OWNER_PIN.slice(0, 2))
  await expect(page.getByRole('img', { name: '2/6' })).toBeVisible()
  await expect(page.locator('#splash')).toBeAttached()
})

test('a lock-out outlives the browser, grows with the next wrong PIN and ends with a recovery', async ({
  app,
  device,
}) => {
  const first = await openApp(device, app.url)
  const { recoveryCode } = await setUpShop(first.page)
  await first.page.reload()
  // The first four wrong PINs count down from 4 to 1, and the fifth starts the lock-out.
  for (let attempt = 0; attempt < 5; attempt++) {
    await typePin(first.page, WRONG_PIN)
    await first.page.getByText(attempt < 4 ? `Sisa ${4 - attempt} percobaan` : 'Terlalu banyak').waitFor()
  }
  const lockedAt = await first.page.evaluate(() => Date.now())
  await first.context.close()

  // However long the browser takes to start, the lock-out has not run out.
  const { page } = await openApp(device, app.url, lockedAt)
  await page.getByText(/Coba lagi dalam (30|[12]?\d) detik/).waitFor()
  // The right PIN typed during the lock-out must have no effect, not even later: once the time is
  // up, the shop is still shut.
  await typeKeys(page, OWNER_PIN)
  await page.clock.fastForward(31_000)
  await page.getByText('Terlalu banyak').waitFor({ state: 'detached' })
  await expect(tab(page)).toBeHidden()
  // One more wrong PIN is enough now, without five new tries, and the wait doubles from 30 to 60
  // seconds.
  await typePin(page, WRONG_PIN)
  await page.getByText(/Coba lagi dalam (60|[45]\d) detik/).waitFor()

  await page.getByRole('button', { name: 'Lupa PIN?' }).click()
  const code = page.getByLabel('Kode pemulihan')
  await code.fill('AAAA-AAAA')
  await page.getByRole('button', { name: 'Lanjut' }).click()
  await page.getByText('Kode pemulihan salah.').waitFor()
  const enterCode = async () => {
    // Lower case, a leading space and a space in place of the first hyphen must all be accepted,
    // as people copy the code by hand.
    await code.fill(` ${recoveryCode.toLowerCase().replace('-', ' ')}`)
    await page.getByRole('button', { name: 'Lanjut' }).click()
    await page.getByRole('heading', { name: 'Buat PIN baru' }).waitFor()
  }
  await enterCode()
  // Left half way, it would let in whoever finds the phone next.
  await page.clock.fastForward(5 * 60_000)
  // The code is asked for again, so the first entry has expired and cannot be used to set a PIN.
  await enterCode()
  await typePin(page, '700814')
  await page.getByRole('heading', { name: 'Ulangi PIN' }).waitFor()
  await typePin(page, '700814')
  await tab(page).waitFor()

  await page.reload()
  await typePin(page, OWNER_PIN)
  // The old PIN no longer opens the shop, and four tries left show that the recovery has also
  // cleared the earlier count.
  await page.getByText('PIN salah. Sisa 4 percobaan.').waitFor()
  await unlock(page, '700814')
})

test('locks after five minutes in the background and, where the owner wants it, after one untouched', async ({
  app,
  device,
}) => {
  const { page } = await openApp(device, app.url)
  await setUpShop(page)
  // The page is never really hidden; the app is only told so by the property and its event.
  // `configurable` allows the property to be defined again on the next call.
  const show = (state: 'hidden' | 'visible') =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)

  await show('hidden')
  await page.clock.fastForward(4 * 60_000)
  await show('visible')
  await expect(tab(page)).toBeVisible()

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
  // The touch on the heading restarts the minute. After the second step 70 seconds have passed
  // since the choice but only 35 since the touch, so the page stays open; the third step makes it
  // 70 untouched seconds and locks.
  await page.clock.fastForward(35_000)
  await page.getByRole('heading', { name: 'Kunci otomatis' }).click()
  await page.clock.fastForward(35_000)
  await expect(idleLock).toBeVisible()
  await page.clock.fastForward(35_000)
  await padTitle(page).waitFor()
})

test('while locked, neither Back, Forward nor a typed address shows anything but the lock screen', async ({
  app,
  device,
}) => {
  const { page } = await openApp(device, app.url)
  await setUpShop(page)
  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: 'Pengeluaran' }).click()
  await page.getByRole('heading', { name: 'Pengeluaran', exact: true }).waitFor()
  // Going back before locking leaves the expenses page ahead in the history, where
  // `history.forward()` can reach for it.
  await page.goBack()
  await page.getByRole('button', { name: 'Kunci aplikasi' }).click()

  const isShut = async () => {
    await padTitle(page).waitFor()
    await expect.poll(() => new URL(page.url()).pathname).toBe('/lock')
    await expect(page.getByRole('heading', { name: /Pengeluaran|Menu/ })).toHaveCount(0)
  }
  await isShut()
  await page.evaluate(() => history.forward())
  await isShut()
  // Back does not close the app either: a cart may be waiting behind the lock.
  await page.evaluate(() => history.back())
  await isShut()
  // A page that exists, the set-up and an address that leads nowhere must all end at the lock.
  // Each `goto` also loads the app anew, so this covers a fresh start as well.
  for (const path of ['/expenses', '/onboarding', '/nothing-here']) {
    await page.goto(app.url + path)
    await isShut()
  }
  await unlock(page)
})
