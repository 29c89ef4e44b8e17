/*
 * Spoils the private files or the storage space of a shop, then checks what the app tells its user
 * and that the shop opens again. Page code changes the files through the browser's origin private
 * file system, on an address where the app does not run. Going back to `app.url` then lets the app
 * meet the result. Each test receives a page whose shop is already set up, so unlocking it is
 * enough to show that its data can be read.
 */
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'
import { setUpShop, unlock } from './rig/steps'
import { test as base } from './rig/test'

/** Its page shows a shop that was set up after a first start had been killed half-way. */
const test = base.extend({
  // The half-made folder must be there before the app runs for the first time, hence the still
  // address comes first. Setting the shop up on top of it is thus part of what is tested.
  async page({ app, device, problems }, use) {
    // The browser looks for an icon where no page of the app names one.
    problems.allow(/favicon/)
    const { page } = await device.start({ serviceWorkers: 'block' })
    await page.goto(app.url + STILL)
    await leaveHalfStart(page)
    await page.goto(app.url)
    await setUpShop(page)
    await use(page)
  },
})

/** An address of the app that does not start it, so that its files lie still. */
const STILL = '/manifest.webmanifest'

/** Writes over the private files of the shop and gives what stood there; empty files are passed over. */
function overwrite(page: Page, at: number, bytes: number[][]) {
  return page.evaluate(
    async ({ at, bytes }) => {
      const root = await navigator.storage.getDirectory()
      const folder = await (await root.getDirectoryHandle('.tokova-pocko')).getDirectoryHandle('.opaque')
      const before: number[][] = []
      for await (const handle of folder.values()) {
        if (!(handle instanceof FileSystemFileHandle)) continue
        const file = await handle.getFile()
        if (file.size <= 4096) continue
        // A file without an entry of its own takes the first one, so a single block can go over
        // several files. Passed-over files add nothing to `before`, which keeps its length usable
        // as the index; putting bytes back relies on the folder listing its files in the same
        // order again.
        const data = new Uint8Array(bytes[before.length] ?? bytes[0] ?? [])
        before.push([...new Uint8Array(await file.slice(at, at + data.length).arrayBuffer())])
        if (data.length === 0) continue
        // Without `keepExistingData` the file would start out empty and lose everything around the
        // written block.
        const writable = await handle.createWritable({ keepExistingData: true })
        await writable.write({ type: 'write', position: at, data })
        await writable.close()
      }
      return before
    },
    { at, bytes },
  )
}

/** What is there after a first start that was killed half-way: a folder with too few files. */
function leaveHalfStart(page: Page) {
  return page.evaluate(async () => {
    const root = await navigator.storage.getDirectory()
    const folder = await root.getDirectoryHandle('.tokova-pocko', { create: true })
    const files = await folder.getDirectoryHandle('.opaque', { create: true })
    await files.getFileHandle('half', { create: true })
  })
}

test('a damaged shop is told of and left as it is, and opens again once it is whole', async ({
  app,
  page,
}) => {
  await page.goto(app.url + STILL)
  const damage = [Array.from({ length: 100 }, (_, index) => (index * 37 + 11) % 256)]
  const whole = await overwrite(page, 4096, damage)

  await page.goto(app.url)
  await page.getByText('Data Anda tidak dihapus.').waitFor()
  await page.getByText('file is not a database').waitFor()

  await page.goto(app.url + STILL)
  // The call returns what it replaces, so this also proves that the app wrote nothing over the
  // damaged bytes while it showed the error. With one entry in `damage`, exactly one file may be
  // larger than 4096 bytes.
  expect(await overwrite(page, 4096, whole)).toEqual(damage)
  await page.goto(app.url)
  await unlock(page)
})

test('a shop that another window still holds opens as soon as it is let go', async ({
  app,
  page,
  problems,
}) => {
  await page.goto(app.url + STILL)
  problems.allow(/createSyncAccessHandle/)
  const holder = await page.context().newPage()
  await holder.goto(app.url + STILL)
  await holder.evaluate(async () => {
    const root = await navigator.storage.getDirectory()
    const folder = await (await root.getDirectoryHandle('.tokova-pocko')).getDirectoryHandle('.opaque')
    for await (const handle of folder.values()) {
      if (!(handle instanceof FileSystemFileHandle)) continue
      // An open writable holds a lock on the file, and the app cannot get a sync access handle
      // until it goes. Aborting after 1.5 seconds releases it and discards the copy, leaving the
      // file unchanged.
      const writable = await handle.createWritable({ keepExistingData: true })
      setTimeout(() => writable.abort(), 1500)
      return
    }
  })
  await page.bringToFront()
  await page.goto(app.url)
  await unlock(page)
})

test('a full device is told of, and the shop opens once there is room', async ({ app, page }) => {
  const session = await page.context().newCDPSession(page)
  await session.send('Storage.overrideQuotaForOrigin', { origin: app.url, quotaSize: 1000 })
  await page.reload()
  await page.getByText('Memori HP mungkin penuh').waitFor()
  // Sent without a size, the command lifts the limit again.
  await session.send('Storage.overrideQuotaForOrigin', { origin: app.url })
  await page.reload()
  await unlock(page)
})

test('a shop whose files have lost their names is found again, with what was saved last', async ({
  app,
  page,
}) => {
  for (const name of ['Menu', 'Pengaturan', 'Bahasa'])
    await page.getByRole('button', { name, exact: true }).click()
  await page.getByRole('radio', { name: 'English' }).click()
  await page.getByRole('heading', { name: 'Language' }).first().waitFor()
  await page.goto(app.url + STILL)
  // Only the first 4096 bytes are blanked; the damage in the first test began right behind them.
  await overwrite(page, 0, [Array(4096).fill(0)])
  await page.goto(app.url)
  // The English heading is the evidence: the language was the last thing saved, and an older state
  // would ask in Indonesian.
  await page.getByRole('heading', { name: 'Enter PIN' }).waitFor()
})
