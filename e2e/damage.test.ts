import type { BrowserContext, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { setUpShop, unlock } from './steps'

let app: Awaited<ReturnType<typeof serveApp>>
let device: Awaited<ReturnType<typeof openDevice>>
let context: BrowserContext
let page: Page
/** One shop for all; every test leaves it whole. */
beforeAll(async () => {
  app = await serveApp()
  device = await openDevice({ serviceWorkers: 'block' })
  const started = await device.start()
  context = started.context
  page = started.page
  await leaveApp()
  await leaveHalfStart()
  await page.goto(app.url)
  await setUpShop(page)
})
afterAll(async () => {
  await device.discard()
  await app.stop()
})

/** Opens an address of the app that does not start it, so that its files lie still. */
const leaveApp = (window = page) => window.goto(`${app.url}/manifest.webmanifest`)

/** Writes over the private files of the shop and gives what stood there; empty files are passed over. */
function overwrite(at: number, bytes: number[][]) {
  return page.evaluate(
    async ({ at, bytes }) => {
      const root = await navigator.storage.getDirectory()
      const folder = await (await root.getDirectoryHandle('.tokova-pocko')).getDirectoryHandle('.opaque')
      const before: number[][] = []
      for await (const handle of folder.values()) {
        if (!(handle instanceof FileSystemFileHandle)) continue
        const file = await handle.getFile()
        if (file.size <= 4096) continue
        const data = new Uint8Array(bytes[before.length] ?? bytes[0] ?? [])
        before.push([...new Uint8Array(await file.slice(at, at + data.length).arrayBuffer())])
        if (data.length === 0) continue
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
function leaveHalfStart() {
  return page.evaluate(async () => {
    const root = await navigator.storage.getDirectory()
    const folder = await root.getDirectoryHandle('.tokova-pocko', { create: true })
    const files = await folder.getDirectoryHandle('.opaque', { create: true })
    await files.getFileHandle('half', { create: true })
  })
}

test('a damaged shop is told of and left as it is, and opens again once it is whole', async () => {
  await leaveApp()
  const damage = [Array.from({ length: 100 }, (_, index) => (index * 37 + 11) % 256)]
  const whole = await overwrite(4096, damage)

  await page.goto(app.url)
  await page.getByText('Data Anda tidak dihapus.').waitFor()
  await page.getByText('file is not a database').waitFor()

  await leaveApp()
  expect(await overwrite(4096, whole)).toEqual(damage)
  await page.goto(app.url)
  await unlock(page)
})

test('a shop that another window still holds opens as soon as it is let go', async () => {
  await leaveApp()
  const holder = await context.newPage()
  await leaveApp(holder)
  await holder.evaluate(async () => {
    const root = await navigator.storage.getDirectory()
    const folder = await (await root.getDirectoryHandle('.tokova-pocko')).getDirectoryHandle('.opaque')
    for await (const handle of folder.values()) {
      if (!(handle instanceof FileSystemFileHandle)) continue
      const writable = await handle.createWritable({ keepExistingData: true })
      setTimeout(() => writable.abort(), 1500)
      return
    }
  })
  await page.bringToFront()
  await page.goto(app.url)
  await unlock(page)
})

test('a full device is told of, and the shop opens once there is room', async () => {
  const session = await context.newCDPSession(page)
  await session.send('Storage.overrideQuotaForOrigin', { origin: app.url, quotaSize: 1000 })
  await page.reload()
  await page.getByText('Memori HP mungkin penuh').waitFor()
  await session.send('Storage.overrideQuotaForOrigin', { origin: app.url })
  await page.reload()
  await unlock(page)
})

test('a shop whose files have lost their names is found again, with what was saved last', async () => {
  for (const name of ['Menu', 'Pengaturan', 'Bahasa'])
    await page.getByRole('button', { name, exact: true }).click()
  await page.getByRole('radio', { name: 'English' }).click()
  await page.getByRole('heading', { name: 'Language' }).first().waitFor()
  await leaveApp()
  await overwrite(0, [Array(4096).fill(0)])
  await page.goto(app.url)
  await page.getByRole('heading', { name: 'Enter PIN' }).waitFor()
})
