/*
 * Runs the built app in a real browser and checks what outlasts a lost server, a crashed browser,
 * a restart or a change on another page. The tests differ in their footing: `device.start()` hands
 * out a browser that can be started again after it died, while `openShop` gives a shop with direct
 * access to its database. Where a choice of look is needed, `openAppearance` walks there through
 * the menus and `palettes` finds the colours to pick from.
 */
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'
import { setUpShop, unlock } from './rig/steps'
import { test } from './rig/test'

async function openAppearance(page: Page) {
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('button', { name: 'Pengaturan', exact: true }).click()
  await page.getByRole('button', { name: 'Tampilan' }).click()
  await palettes(page).first().waitFor()
}

/**
 * The radiogroup's name keeps out the other radios of the page, so that `nth` and `slice` count
 * colours alone.
 */
const palettes = (page: Page) => page.getByRole('radiogroup', { name: 'Warna' }).getByRole('radio')

test('starts and opens pages never seen before with the server gone', async ({ app, device }) => {
  const { page } = await device.start()
  const foreign: string[] = []
  // Listens on the context and before the first `goto`, so that requests of the very first load
  // are counted too.
  page.context().on('request', (request) => {
    if (!request.url().startsWith(app.url)) foreign.push(request.url())
  })
  await page.goto(app.url)
  await setUpShop(page)
  await page.evaluate(async () => {
    // Resolves once a worker is active. Stopping the server earlier could leave the reload without
    // the files it needs.
    await navigator.serviceWorker.ready
  })
  await app.stop()

  await page.reload()
  await unlock(page)
  await openAppearance(page)
  await page
    .getByRole('radio', { name: /Klasik/ })
    .first()
    .click()
  expect(await page.evaluate(() => document.fonts.check('16px PlusJakartaSans_600SemiBold'))).toBe(true)

  await page.getByRole('button', { name: 'Bantuan halaman ini' }).click()
  await page.getByRole('button', { name: 'Bantuan lainnya' }).click()
  await expect(page.getByRole('button', { name: 'Tampilan struk', exact: true })).toBeVisible()
  expect(foreign).toEqual([])
})

test('a browser killed while it writes keeps everything that was confirmed', async ({ app, device }) => {
  const first = await device.start()
  await first.page.goto(app.url)
  await setUpShop(first.page)
  let confirmed = ''

  for (let round = 0; round < 3; round++) {
    const { page, context } = round === 0 ? first : await device.start()
    if (round > 0) {
      await page.goto(app.url)
      await unlock(page)
    }
    await openAppearance(page)
    // The colour that is checked now must be the last one confirmed before the crash of the round
    // before.
    if (round > 0)
      expect(await palettes(page).and(page.locator('[aria-checked=true]')).getAttribute('aria-label')).toBe(
        confirmed,
      )

    // Each round takes four other colours: 0 to 3, then 5 to 8, then 10 to 13. The first click of
    // a round is thus never on the colour already set.
    for (const choice of (await palettes(page).all()).slice(round * 5, round * 5 + 4)) {
      await choice.click()
      await expect.poll(() => choice.getAttribute('aria-checked')).toBe('true')
      confirmed = (await choice.getAttribute('aria-label')) ?? ''
    }
    const browser = context.browser()
    // Listens before the crash is sent, since the close could otherwise pass unheard.
    const killed = new Promise((resolve) => context.once('close', resolve))
    const session = await browser?.newBrowserCDPSession()
    // Not awaited, because a browser that dies may never answer. The `catch` keeps the broken
    // connection from failing the test.
    void session?.send('Browser.crash').catch(() => undefined)
    await killed
  }
})

test('a commit waits for the disk', async ({ openShop }) => {
  // No killed browser can show it: what the system holds for the disk outlives the browser, but not a power cut.
  const FULL = { synchronous: 2 }
  const shop = await openShop()
  expect(await shop.db.getFirst('PRAGMA synchronous')).toEqual(FULL)
  await shop.restart()
  // SQLite keeps `synchronous` per connection and not in the file, so it has to be set again at
  // every opening. WAL mode stays with the file.
  expect(await shop.db.getFirst('PRAGMA synchronous')).toEqual(FULL)
  expect(await shop.db.getFirst('PRAGMA journal_mode')).toEqual({ journal_mode: 'wal' })
})

test('a look chosen on one page is seen on the others at once, and after a restart', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  const barColor = () =>
    page
      .getByRole('button', { name: 'Kasir', exact: true })
      .evaluate((button) => getComputedStyle(button).color)
  const before = await barColor()
  await openAppearance(page)
  await palettes(page).nth(6).click()
  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: 'Kasir', exact: true }).click()
  await expect.poll(barColor).not.toBe(before)
  const chosen = await barColor()
  await shop.restart()
  // Compares with the exact colour read before the restart, as "not the old one" would also let a
  // wrong colour pass.
  await expect.poll(barColor).toBe(chosen)
})

test('the language changes at once, everywhere', async ({ openShop, page }) => {
  await openShop()
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('button', { name: 'Pengaturan', exact: true }).click()
  await page.getByRole('button', { name: 'Bahasa' }).click()
  await page.getByRole('radio', { name: 'English' }).click()
  await page.getByRole('heading', { name: 'Language' }).first().waitFor()
  await page.goBack()
  await page.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  // The reload ends at the lock, whose English heading shows that the language was stored and not
  // just switched in the open page.
  await page.reload()
  await page.getByRole('heading', { name: 'Enter PIN' }).waitFor()
})
