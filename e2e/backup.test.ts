/*
 * Checks backups from both ends: what goes into a file while the shop is in use, and what comes
 * out of it on another device. The owner's PIN stands before the code and the manual backup, and
 * the code is what opens a file later. Several tests replace browser functions, such as the
 * worker, file writing or the save dialog, to stop the app at a chosen point. Those replacements
 * have to be in place before the press or reload that uses them. The helpers at the end of the
 * file do the larger ones.
 */
import { type BrowserContext, expect, type Page } from '@playwright/test'
import { CODE, readForeign } from '../src/backup/testing/foreign-file'
import { shopRows } from '../src/backup/testing/shop-rows'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { formatWhole } from '../src/core/format/money'
import { loadSettings } from '../src/core/shop/settings-store'
import { fileContent, sell } from '../src/sales/testing/sale-fixtures'
import { button, pickFile, restoreWith } from './rig/backup-steps'
import { DEVICE } from './rig/device'
import { sharedBy } from './rig/sharing'
import { Shop } from './rig/shop'
import { OWNER_PIN, typePin, unlock } from './rig/steps'
import { test } from './rig/test'

test('a backup made while sales go on puts that one moment on a new device', async ({
  openShop,
  page,
  browser,
  baseURL,
  problems,
}) => {
  test.slow()
  const shop = await openShop({ demo: true })
  await shop.open('/backup')
  await expect(page.getByText('Belum pernah dicadangkan')).toBeVisible()
  // The first press makes no file: it shows the code and asks that it be written down. The same
  // button is pressed again further down for the real backup.
  await pressWithPin(page, 'Cadangkan sekarang')
  await expect(page.getByRole('alert')).toContainText('Catat kode cadangan di atas dulu')
  const code = await shownCode(page).innerText()

  // The file is frozen when its key is asked for; the test lets the backup go on once it has sold.
  const moment = await shopRows(shop.db)
  const gate = await holdNextWorker(page)
  // Waiting starts before the press, so that a download which comes quickly is not missed.
  const download = page.waitForEvent('download')
  await pressWithPin(page, 'Cadangkan sekarang')
  // The handle's promise settles once the app has posted its first message to the worker. The
  // three sales therefore fall after the start of the backup and before the worker has anything to
  // do.
  await gate.evaluate(({ isReached }) => isReached)
  for (let sale = 0; sale < 3; sale++) await sell(shop.db)
  // More than the log holds before it is moved into the file.
  await shop.db.run('UPDATE product_images SET data = data || hex(zeroblob(200000))')
  await gate.evaluate(({ open }) => open())
  await sell(shop.db)
  const file = await download
  await expect(page.getByText(`Cadangan ${file.suggestedFilename()} siap`).last()).toBeVisible()
  await expect(page.getByText(/^Cadangan terakhir dibagikan/)).toBeVisible()
  // Three sales while the worker was held and one after its release make four more orders in the
  // shop. The file must hold none of them, which the comparison on the other device proves.
  expect((await shopRows(shop.db)).orders).toHaveLength((moment.orders?.length ?? 0) + 4)
  // The code is shown with dashes, so they are taken out before the search; otherwise a copy
  // stored without them would go unnoticed.
  expect(await fileContent(shop.db)).not.toContain(code.replaceAll('-', ''))
  await shop.expectBalancedBooks()

  // A new context has its own empty storage and so stands for a second device. It is created by
  // hand, so it also has to be watched for problems and closed by hand.
  const context = await browser.newContext({ ...DEVICE, baseURL, serviceWorkers: 'block' })
  await problems.watch(context)
  const other = new Shop(await context.newPage(), {})
  await other.page.goto('/')
  await button(other.page, 'Sudah punya cadangan? Pulihkan di sini').click()
  await pickFile(other.page, await file.path())
  await expect(other.page.getByText(/\d+ produk · \d+ transaksi/)).toBeVisible()
  // The new device has no data yet, so the warning about data being replaced would be wrong here.
  await expect(other.page.getByText(/akan diganti/)).toBeHidden()
  // Lower case is used on purpose: a code copied by hand must work however it is written.
  await restoreWith(other.page, code.toLowerCase())
  // The number in the message is the count of rows over all tables of the moment, written the way
  // the app writes whole numbers.
  const rows = formatWhole(Object.values(moment).flat().length)
  await expect(other.page.getByText(`${rows} data dipulihkan`)).toBeVisible()
  expect(await shopRows(other.db)).toEqual(moment)
  await other.expectBalancedBooks()
  await button(other.page, 'Lanjut').click()
  await unlock(other.page)
  await context.close()
})

test('the first press on a small phone brings the code and what to do with it into sight', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ viewport: { width: 360, height: 640 } })
  await shop.open('/backup')
  await button(page, 'Cadangkan sekarang').click()
  await typePin(page, OWNER_PIN)
  // A ratio of 1 asks for the whole alert to be in sight; an edge of it at the bottom of the
  // screen is not enough.
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 })
})

test('the code is shown for the PIN only, and can be changed', async ({
  openShop,
  page,
  context,
  problems,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const shop = await openShop()
  await shop.open('/backup')
  await button(page, 'Tampilkan kode').click()
  // A wrong PIN leaves the dialog open, so the right one is typed into it without pressing the
  // button again.
  await typePin(page, '111222')
  await expect(page.getByRole('dialog').getByText(/PIN salah/)).toBeVisible()
  await typePin(page, OWNER_PIN)
  await button(page, 'Salin').click()
  await expect(page.getByRole('status').filter({ hasText: 'Kode disalin.' })).toBeVisible()
  const code = await shownCode(page).innerText()
  // The code is copied without the dashes it is shown with.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code.replaceAll('-', ''))

  await button(page, 'Pulihkan dari file').click()
  await expect(button(page, 'Pilih file cadangan')).toBeVisible()
  await page.goBack()
  await expect(button(page, 'Tampilkan kode')).toBeVisible()

  // Whoever moves to another phone because this one is full needs it for the backups that are there.
  problems.allow(/write\(\) failure|disk I\/O error/)
  const browser = await context.newCDPSession(page)
  const { origin } = new URL(page.url())
  // With 1000 bytes allowed, the browser refuses further writes. The code has to be shown
  // nevertheless, next to the warning. Sending the command without a size lifts the limit, which
  // the change of code below needs.
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1000 })
  await pressWithPin(page, 'Tampilkan kode')
  await expect(page.getByRole('alert')).toContainText('Memori HP mungkin penuh')
  await expect(shownCode(page)).toHaveText(code)
  await browser.send('Storage.overrideQuotaForOrigin', { origin })

  await pressWithPin(page, 'Ganti kode')
  await page.getByLabel('Atau tulis kode sendiri').fill('sembilan9')
  await button(page, 'Simpan kode').click()
  await expect(page.getByRole('alert')).toContainText('Terlalu pendek')
  // Sixteen characters are needed, and 'sembilan9' has nine. Here spaces, lower case and
  // lookalikes are put right: 'olzc' becomes '01ZC', with o read as zero and l as one.
  await page.getByLabel('Atau tulis kode sendiri').fill('7k2m 9qxw 4tbh olzc')
  await button(page, 'Simpan kode').click()
  await expect(shownCode(page)).toHaveText('7K2M-9QXW-4TBH-01ZC')
})

test('an unlock writes an automatic backup, and a full disk leaves it whole', async ({
  openShop,
  page,
  context,
}) => {
  test.slow()
  const shop = await openShop({ now: '2026-03-10T09:00' })
  await addProduct(shop.db, { name: 'Es Teh' })
  await shop.open('/backup')
  await expect(page.getByText('Belum ada cadangan otomatis.')).toBeVisible()
  await pressWithPin(page, 'Ganti kode')
  // A known code is set so that the test can open the file itself later on.
  await page.getByLabel('Atau tulis kode sendiri').fill(CODE)
  await button(page, 'Simpan kode').click()
  await expect(shownCode(page)).toBeVisible()

  const lastAt = async () => (await loadSettings(shop.db)).lastAutoBackupAt
  await page.reload()
  await unlock(page)
  await expect.poll(lastAt, { timeout: 60_000 }).toBeGreaterThan(0)

  // Back to zero, so that the next unlock finds a backup due again. The new product is what tells
  // a second file from the first.
  await shop.changeSettings({ lastAutoBackupAt: 0 })
  await addProduct(shop.db, { name: 'Kopi' })
  await fillDiskHalfWay(context)
  await page.reload()
  // The listener is set up before the unlock that starts the write, and the test goes on after the
  // write has failed. Looking at the file earlier would prove nothing.
  const failed = page.waitForEvent('console', {
    predicate: (message) => message.text() === 'disk full',
    timeout: 60_000,
  })
  await unlock(page)
  await failed

  await shop.open('/backup')
  await expect(page.getByText('20260310', { exact: true })).toBeVisible()
  const { name, bytes } = await sharedBy(button(page, 'Bagikan'))
  expect(name).toBe('tokova-pocko-auto-backup-20260310.zip')
  const products = readForeign(bytes, CODE).lines.filter(({ t }) => t === 'products')
  // Just 'Es Teh' is in the file, so the broken write of the same day has not touched the earlier
  // one.
  expect(products).toMatchObject([{ r: { name: 'Es Teh' } }])
  // A failed attempt does not count as an automatic backup, and sharing an automatic file does not
  // count as a manual one: both times stay at zero.
  expect(await loadSettings(shop.db)).toMatchObject({ lastAutoBackupAt: 0, lastBackupAt: 0 })

  // Erasing everything leaves no file of the old shop.
  await shop.open('/settings/dev-edition')
  await page.getByRole('button', { name: /^Erase everything/ }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Erase everything' }).click()
  await expect(page.getByLabel('Nama toko')).toBeVisible()
  const isEmpty = await page.evaluate(async () => {
    // The folder is opened without asking for its creation, so it must still exist; the first step
    // through its names has to find none.
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('backups')
    return (await folder.keys().next()).done
  })
  expect(isEmpty).toBe(true)
})

test('a save dialog that is closed is no backup and no failure', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/backup')
  // Once the code has been shown, the next press really starts a backup instead of stopping to
  // show it.
  await pressWithPin(page, 'Tampilkan kode')
  await expect(shownCode(page)).toBeVisible()
  await page.evaluate(() => {
    globalThis.showSaveFilePicker = () => Promise.reject(new DOMException('closed', 'AbortError'))
  })
  await pressWithPin(page, 'Cadangkan sekarang')
  // A check that there is no alert passes at once on a page that is still working. Seeing the
  // button busy and then idle makes sure that the attempt is over before anything is said to be
  // absent.
  await expect(button(page, 'Cadangkan sekarang')).toHaveAttribute('aria-busy', 'true')
  await expect(button(page, 'Cadangkan sekarang')).toHaveAttribute('aria-busy', 'false', { timeout: 60_000 })
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(page.getByText('Belum pernah dicadangkan')).toBeVisible()
})

test('after a week the cashier tab reminds the owner of a shop that has something to lose', async ({
  openShop,
  page,
}) => {
  // From 1 March 09:00 to 10 March 10:00 is nine days and one hour, shown as 9. The empty shop
  // gets no reminder, however old its backup is.
  const settings = { lastBackupAt: Date.parse('2026-03-01T09:00+07:00') }
  const shop = await openShop({ now: '2026-03-10T10:00', settings })
  const reminder = page.getByText('Sudah 9 hari data belum dicadangkan')
  await expect(reminder).toBeHidden()
  await addProduct(shop.db, { name: 'Es Teh' })
  await page.addInitScript(() => {
    // Stores the text of the page at the first change after which the product is there. The ??=
    // keeps that first text, so a reminder that came later would be missing from it. Attributes
    // are not observed, so writing the result does not call the observer again.
    new MutationObserver(() => {
      const { textContent, dataset } = document.documentElement
      if (textContent.includes('Es Teh')) dataset.withFirstTile ??= textContent
    }).observe(document, { childList: true, subtree: true })
  })
  await shop.restart()
  await expect(reminder).toBeVisible()
  // One that came after the tiles would push them away under a finger.
  await expect(page.locator('html')).toHaveAttribute('data-with-first-tile', /Sudah 9 hari/)
  await button(page, 'Cadangkan').click()
  await expect(button(page, 'Cadangkan sekarang')).toBeVisible()
})

/**
 * Matches four groups of four characters as an element's whole text, so a code inside a sentence
 * is not taken for it.
 */
const shownCode = (page: Page) => page.getByText(/^(\w{4}-){3}\w{4}$/)

async function pressWithPin(page: Page, name: string) {
  await button(page, name).click()
  await typePin(page, OWNER_PIN)
}

/** Keeps the first message from the next worker that is started, until `open` is called. */
function holdNextWorker(page: Page) {
  // A handle is returned because a promise and a function cannot be copied out of the page; the
  // test works on them where they are.
  return page.evaluateHandle(() => {
    const Real = Worker
    const gate = { isReached: Promise.resolve(), open() {} }
    gate.isReached = new Promise((reach) => {
      globalThis.Worker = class extends Real {
        override postMessage(message: unknown) {
          // The real class goes back as soon as the first message is caught, so workers started
          // later run as usual. The message waits in the closure that 'open' then calls.
          globalThis.Worker = Real
          gate.open = () => super.postMessage(message)
          reach()
        }
      }
    })
    return gate
  })
}

/** From the next start on, a file takes its first bytes and no more. */
function fillDiskHalfWay(context: BrowserContext) {
  return context.addInitScript(() => {
    const { write } = FileSystemWritableFileStream.prototype
    const { debug } = console
    FileSystemWritableFileStream.prototype.write = async function () {
      // The saved original does the first write, so that the file has really been begun when the
      // error comes. The console line tells the test that this point was reached.
      await write.call(this, 'PK')
      debug('disk full')
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
}
