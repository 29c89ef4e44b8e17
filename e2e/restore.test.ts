/*
 * Restores backups made by the test into a shop that already has its own data, and checks which of
 * the two shops is left. Bad files and wrong codes must leave the old one as it was, a good file
 * brings in the new one with its own PIN, and a browser that dies halfway must still open the old
 * one. The backups carry a second shop whose owner has OTHER_PIN, so unlocking with it proves the
 * change.
 */
import { expect, type Page } from '@playwright/test'
import { CODE, foreignBackup, type Line } from '../src/backup/testing/foreign-file'
import { productLine, settingLine, shopRows } from '../src/backup/testing/shop-rows'
import { cartWith } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { createUser } from '../src/core/access/user-store'
import { openTestShop } from '../src/core/testing/test-shop'
import { fileContent } from '../src/sales/testing/sale-fixtures'
import { button, pickFile, restoreWith } from './rig/backup-steps'
import { fillCart } from './rig/counter'
import { setUpShop, typePin, unlock } from './rig/steps'
import { test } from './rig/test'

const OTHER_PIN = '905172'

/** A shop that is set up, with an owner and a PIN of its own. */
async function otherShop(): Promise<Line[]> {
  // The owner is created in a database of its own, so that the row with the PIN has the form the
  // app itself writes.
  const db = await openTestShop()
  await createUser(db, { name: 'Joko', role: 'OWNER', pin: OTHER_PIN })
  const users = (await shopRows(db)).users ?? []
  return [
    ...users.map((r) => ({ t: 'users', r })),
    settingLine('setupCompletedAt', '5'),
    settingLine('shopName', 'Toko Lama'),
  ]
}

test('each bad file gets its text and changes nothing; Back from the good one leads into the new shop', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await addProduct(shop.db)
  // The content of the whole shop, to be compared after all the refusals.
  const before = await fileContent(shop.db)
  const lines = await otherShop()
  const good = foreignBackup({ lines })
  await shop.open('/restore')
  const alert = (text: string) => page.getByRole('alert').filter({ hasText: text })

  // These are refused as soon as they are chosen: the first is cut off after 400 bytes, the others
  // name a wrong edition or version. No contents are shown and no code is asked for.
  for (const [file, text] of [
    [good.subarray(0, 400), 'bukan cadangan Tokova Pocko'],
    [foreignBackup({ manifest: { edition: 'kos' } }), 'edisi Tokova Pocko yang lain'],
    [foreignBackup({ manifest: { schemaVersion: 999 } }), 'versi aplikasi yang lebih baru'],
  ] as const) {
    await pickFile(page, file)
    await expect(alert(text)).toBeVisible()
    await expect(page.getByText('Isi cadangan', { exact: true })).toBeHidden()
  }
  // These faults come out only once a code is given. The good file with a wrong code has to be
  // last: it stays chosen, and the right code below opens it without another pick.
  for (const [file, code, text] of [
    [foreignBackup({ kdf: { m: 8, p: 16 } }), CODE, 'bukan cadangan Tokova Pocko'],
    [foreignBackup({ lines: [productLine('a', { category_id: 'none' })] }), CODE, 'Isi cadangan tidak valid'],
    [good, 'not the code', 'Kode cadangan atau PIN salah'],
  ] as const) {
    await pickFile(page, file)
    // A code typed for the file before must not be carried over to the next.
    await expect(page.getByRole('textbox')).toHaveValue('')
    await restoreWith(page, code)
    await expect(alert(text)).toBeVisible()
  }
  await expect(page.getByText(/akan diganti/)).toBeVisible()
  expect(await fileContent(shop.db)).toBe(before)

  // Its goods are of the old shop.
  await fillCart(shop, cartWith([{}]))
  await restoreWith(page, CODE)
  await expect(done(page)).toBeVisible()
  await page.goBack()
  await unlock(page, OTHER_PIN)
  await expect(page.getByText('Toko Lama')).toBeVisible()
  // The cart was filled before the restore, so it must be gone with the shop it belonged to.
  await expect(page.getByRole('button', { name: 'Lihat keranjang' })).toBeHidden()
})

test('an old file asks for its PIN, and a lock on the last view asks for the PIN of the new shop', async ({
  openShop,
  page,
}) => {
  // The lock comes after one idle minute, and the jump to 09:30 below is far beyond it.
  const shop = await openShop({ now: '2026-03-10T09:00', settings: { idleLockMinutes: 1 } })
  await shop.open('/restore')
  await pickFile(page, foreignBackup({ lines: await otherShop(), isOld: true, secret: OTHER_PIN }))
  await expect(page.getByText('5 Maret 2025 pukul 14.05')).toBeVisible()
  await button(page, 'Pulihkan sekarang').click()
  await typePin(page, '111222')
  await expect(page.getByRole('dialog').getByText(/Kode cadangan atau PIN salah/)).toBeVisible()
  // A wrong PIN leaves the dialog open, so the right one is typed without starting over.
  await typePin(page, OTHER_PIN)
  await expect(done(page)).toBeVisible()
  await shop.setClock('2026-03-10T09:30')
  await expect(page.getByText('Toko Lama')).toBeVisible({ timeout: 30_000 })
  await unlock(page, OTHER_PIN)
})

test('a browser killed in the middle of a restore still has the old shop', async ({ app, device }) => {
  test.slow()
  // More than the engine keeps in memory, so that unsaved pages are on the disk when it dies.
  const products = Array.from({ length: 150_000 }, (_, id) =>
    productLine(String(id), { name: `${id} `.repeat(60) }),
  )
  const file = foreignBackup({ lines: [...(await otherShop()), ...products] })
  const { page, context } = await device.start()
  await page.goto(app.url)
  await setUpShop(page)
  for (const name of ['Menu', 'Pengaturan']) await button(page, name).click()
  await page.getByRole('button', { name: 'Cadangkan & pulihkan' }).click()
  await button(page, 'Pulihkan dari file').click()
  await pickFile(page, file)
  // Set after the last page load, which would undo it, and before the restore sends its first
  // rows.
  await stallAfterInserts(page, 40_000)
  await restoreWith(page, CODE)
  await expect(page.getByRole('dialog').getByText('40.000 data diproses…')).toBeVisible({ timeout: 120_000 })
  await page.goBack()
  // Back must not leave a restore that is under way.
  await expect(page.getByRole('dialog')).toBeVisible()

  // The wait for the close is set up before the crash, so that it cannot be missed.
  const killed = new Promise((resolve) => context.once('close', resolve))
  const session = await context.browser()?.newBrowserCDPSession()
  // The browser dies before it can answer, so the command is not awaited and its failure is
  // ignored.
  void session?.send('Browser.crash').catch(() => undefined)
  await killed

  // The same device starts again with what was on its disk. The old shop's name and its PIN show
  // that the half-written restore was dropped.
  const again = await device.start()
  await again.page.goto(app.url)
  await expect(again.page.getByText('Warung Bu Rina')).toBeVisible()
  await unlock(again.page)
})

const done = (page: Page) => page.getByRole('heading', { name: 'Pemulihan selesai' })

/** Once so many products are in, the engine is told nothing more. */
function stallAfterInserts(page: Page, most: number) {
  return page.evaluate((left) => {
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = function (...message: unknown[]) {
      // Later messages of any kind are dropped, so the commit cannot follow. The check comes
      // before the counting, so the batch that goes past the limit is still sent.
      if (left < 0) return
      const text = JSON.stringify(message[0])
      // Each row of an insert opens with "(?", so "(?, ?), (?, ?)" splits into three parts and
      // counts as 2 rows.
      if (text.includes('INSERT INTO products')) left -= text.split('(?').length - 1
      Reflect.apply(postMessage, this, message)
    }
  }, most)
}
