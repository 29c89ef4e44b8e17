import { once } from 'node:events'
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { get } from 'node:http'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { chromium, expect, type Page } from '@playwright/test'
import { startHost } from '../desktop/host'
import { printOnPaper } from '../src/print/drawn-printer/paper-printer'
import { pickFile, restoreWith } from './rig/backup-steps'
import { button, field } from './rig/counter'
import { TEST_BROWSER } from './rig/device'
import { OWNER_PIN, setUpShop, typePin, unlock } from './rig/steps'
import { test as base } from './rig/test'

type Desktop = Awaited<ReturnType<typeof startHost>> & { page: Page; dataFolder: string }

const test = base.extend<{ startDesktop(): Promise<Desktop> }>({
  async startDesktop({ retailBuild, problems }, use) {
    const dataFolder = await mkdtemp(join(tmpdir(), 'tokova-'))
    const hosts: Awaited<ReturnType<typeof startHost>>[] = []
    // The test looks in through a port, which a shop's window does not have.
    const args = [
      ...TEST_BROWSER.args,
      '--headless',
      '--no-sandbox',
      '--remote-debugging-port=0',
      '--force-prefers-reduced-motion',
    ]
    await use(async () => {
      // The first host gets port 0, which lets the system pick a free one, and later hosts ask for
      // that same port. Browser storage belongs to an origin, port included, so on another port
      // the second window would find no shop.
      const port = hosts[0] ? Number(new URL(hosts[0].url).port) : 0
      const host = await startHost({
        buildFolder: retailBuild,
        dataFolder,
        backupsPath: join(dataFolder, 'backups'),
        port,
        browser: { ...TEST_BROWSER, args },
      })
      hosts.push(host)
      // Chromium writes the port it picked on the first line of this file in its profile folder.
      const [debugPort] = (await readFile(join(dataFolder, 'profile/DevToolsActivePort'), 'utf8')).split('\n')
      const [context] = (await chromium.connectOverCDP(`http://127.0.0.1:${debugPort}`)).contexts()
      const page = context?.pages()[0]
      if (!context || !page) throw new Error('The host has no window')
      await problems.watch(context)
      page.setDefaultTimeout(30_000)
      return { ...host, page, dataFolder }
    })
    // The folder may go only after the hosts have ended, as a running browser still writes to its
    // profile. Hosts that a test has already closed are closed once more here.
    for (const host of hosts) host.close()
    await Promise.all(hosts.map((host) => host.ended))
    await rm(dataFolder, { recursive: true, force: true, maxRetries: 5 })
  },
})

test('a shop on the desktop sells, prints, is backed up, restored and opened again', async ({
  startDesktop,
}) => {
  test.slow()
  const jobs: Buffer[] = []
  // Each connection becomes one print job, complete when the sender ends the connection. Because
  // of `unref` the listening server does not keep the test process alive.
  const printer = createServer(async (socket) => jobs.push(await buffer(socket)))
    .listen(0, '127.0.0.1')
    .unref()
  await once(printer, 'listening')
  const address = printer.address()

  const { page, url, dataFolder, askToClose, ended } = await startDesktop()
  await setUpShop(page)
  // Loads the app anew each time, so each call has to pass the PIN before it follows the named
  // buttons. Called without names it ends on the page that comes after unlocking.
  const open = async (...names: (string | RegExp)[]) => {
    await page.goto(url)
    await unlock(page)
    for (const name of names) await page.getByRole('button', { name }).first().click()
  }
  await open('Menu', 'Printer & struk')
  await page.getByRole('textbox').fill(`127.0.0.1:${typeof address === 'object' && address?.port}`)
  await button(page, 'Pakai printer ini').click()
  await expect(page.getByText(/^Printer: Printer jaringan/)).toBeVisible()

  await open(/^Produk$/)
  await page.getByRole('main').getByRole('button', { name: 'Produk' }).click()
  await field(page, 'Nama produk').fill('Es Teh')
  await field(page, 'Harga jual').fill('7000')
  await button(page, 'Simpan').click()
  await button(page, 'Kasir').click()
  await sellTea(page)
  await button(page, 'Cetak struk').click()
  // The job arrives some time after the tap, hence the polling. The `s` flag lets the pattern run
  // across the lines of the receipt: shop name, then product, then price.
  await expect
    .poll(() => jobs.flatMap((job) => printOnPaper(job).lines.map(({ text }) => text)).join('\n'))
    .toMatch(/Warung Bu Rina.*Es Teh.*7\.000/s)

  await open('Menu', 'Pengaturan', 'Cadangkan & pulihkan')
  await button(page, 'Tampilkan kode').click()
  await typePin(page, OWNER_PIN)
  const code = await page.getByText(/^(\w{4}-){3}\w{4}$/).innerText()
  const saved = await answerSaveDialog(page)
  await button(page, 'Cadangkan sekarang').click()
  await typePin(page, OWNER_PIN)
  // This waits until the app has closed the file, because `bytes` resolves only at the end of the
  // stream.
  const file = Buffer.from(await saved.evaluate(({ bytes }) => bytes))
  await expect(page.getByText(/^Cadangan terakhir/)).toBeVisible()

  // The first unlock has left an automatic one, and the window reads it byte for byte.
  await expect
    .poll(() => readdir(join(dataFolder, 'backups')))
    .toEqual([expect.stringMatching(/auto-backup.*\.zip$/)])
  const automatic = await page.evaluate(() =>
    (tokovaDesktop?.backups.list() ?? []).map(({ name }) => ({
      name,
      bytes: [...(tokovaDesktop?.backups.read(name) ?? [])],
    })),
  )
  expect(automatic).toHaveLength(1)
  for (const { name, bytes } of automatic)
    expect(Buffer.from(bytes)).toEqual(await readFile(join(dataFolder, 'backups', name)))

  // This second sale is not in the backup. Restoring must take it away again, which is why the
  // report further down counts one transaction and one item instead of two.
  await open()
  await sellTea(page)
  await open('Menu', 'Pengaturan', 'Cadangkan & pulihkan', 'Pulihkan dari file')
  await pickFile(page, file)
  await restoreWith(page, code)
  await expect(page.getByRole('heading', { name: 'Pemulihan selesai' })).toBeVisible()
  askToClose()
  await ended

  const again = await startDesktop()
  await unlock(again.page)
  await button(again.page, 'Laporan').click()
  await expect(again.page.getByText('1 transaksi · 1 barang terjual')).toBeVisible()
  expect(
    await again.page.evaluate(async () => [tokovaDesktop?.platform, await navigator.storage.persisted()]),
  ).toEqual([process.platform, true])

  // In place of the print dialog, the window's title tells what it was offered.
  await again.page.evaluate(() => {
    // A frame has a window only once it is in the document, so the original `append` runs first
    // and `print` is replaced right after it, before the caller goes on. The title becomes "drawn"
    // if the frame contains a `path`, otherwise the frame's own title.
    const { append } = document.body
    document.body.append = (frame: HTMLIFrameElement) => {
      append.call(document.body, frame)
      const view = frame.contentWindow
      if (view)
        view.print = () =>
          Object.assign(document, {
            title: view.document.querySelector('path') ? 'drawn' : view.document.title,
          })
    }
  })
  await button(again.page, 'Laporan PDF').click()
  await expect(again.page).toHaveTitle('Laporan Warung Bu Rina')
  for (const name of ['Menu', 'Printer & struk']) await again.page.getByRole('button', { name }).click()
  await again.page.getByRole('radio', { name: 'Dialog cetak Windows' }).click()
  await expect(again.page.getByText('Printer: Dialog cetak Windows')).toBeVisible()
  await again.page.getByRole('button', { name: 'Cetak percobaan' }).click()
  await expect(again.page).toHaveTitle('drawn')

  // Over a filled cart the window asks before it closes.
  await again.page.goto(url)
  await unlock(again.page)
  await again.page.getByRole('button', { name: 'Es Teh' }).first().click()
  await expect(button(again.page, 'Bayar Rp 7.000')).toBeVisible()
  const question = () => {
    // The wait begins before the request to close, so that a dialog which appears at once is not
    // missed. Dismissing it must leave window and cart as they were; accepting it lets the host
    // end.
    const asked = again.page.waitForEvent('dialog')
    again.askToClose()
    return asked
  }
  await (await question()).dismiss()
  await expect(button(again.page, 'Bayar Rp 7.000')).toBeVisible()
  await (await question()).accept()
  await again.ended
})

test('the host lets nobody else in', async ({ startDesktop }) => {
  const { page, url } = await startDesktop()
  await page.getByLabel('Nama toko').waitFor()
  // The window's own call reveals the authorization it sends. The checks below start from these
  // valid headers and spoil one thing at a time, so a 403 can be traced to that one change.
  const [request] = await Promise.all([
    page.waitForRequest(/listPrinters/),
    page.evaluate(() => tokovaDesktop?.listPrinters()),
  ])
  const own = { origin: url, authorization: (await request.headerValue('authorization')) ?? '' }
  const statusOf = async (headers: Record<string, string>, method = 'POST') =>
    (await fetch(`${url}/.host/listBackups`, { method, headers })).status

  expect(await statusOf(own)).toBe(200)
  expect(await statusOf(own, 'GET')).toBe(403)
  expect(await statusOf({ origin: url })).toBe(403)
  expect(await statusOf({ ...own, authorization: `Bearer ${'0'.repeat(64)}` })).toBe(403)
  expect(await statusOf({ ...own, origin: 'https://example.com' })).toBe(403)
  // The request reaches the right address but names another host, as happens when a foreign domain
  // is made to point at this machine. Even the start page is refused then.
  const [rebound] = await once(get(url, { headers: { host: 'example.com' } }), 'response')
  expect(rebound.statusCode).toBe(403)
  // What this odd path is answered with does not matter; the next line checks that the host still
  // serves its window afterwards.
  await fetch(`${url}//`)
  expect(await statusOf(own)).toBe(200)

  await page.goto('data:text/html,another page')
  expect(await page.evaluate(() => 'tokovaDesktop' in globalThis)).toBe(false)
})

/**
 * Expects the page with the products, an empty cart and a price of 7000, since the pay button
 * carries the total. It stops on the page of the finished sale, where the receipt can be printed.
 */
async function sellTea(page: Page) {
  await page.getByRole('button', { name: 'Es Teh' }).first().click()
  await button(page, 'Bayar Rp 7.000').click()
  await page.getByRole('radio', { name: 'Uang pas' }).click()
  await button(page, 'Selesaikan transaksi').click()
  await button(page, 'Transaksi baru').waitFor()
}

/** Stands in for the person at the system's dialog, which no test can reach. */
function answerSaveDialog(page: Page) {
  // The promise is wrapped in an object, because `evaluateHandle` would wait for a bare one, and
  // the stream ends only after the backup has been written. The bytes leave the page as plain
  // numbers.
  return page.evaluateHandle(() => {
    const { readable, writable } = new TransformStream()
    Object.assign(globalThis, { showSaveFilePicker: async () => ({ createWritable: async () => writable }) })
    return { bytes: new Response(readable).arrayBuffer().then((bytes) => [...new Uint8Array(bytes)]) }
  })
}
