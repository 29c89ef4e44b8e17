/*
 * Follows new versions of the app from the host to the device, together with the failures on that
 * way. `openHost` serves a private copy of the build whose files can be exchanged or answered
 * wrongly while a browser uses it, and `lookForUpdate` has the browser fetch the worker and
 * reports how its installation ended. The tests offer a version, start the browser again where it
 * should take over, and look at the page, the caches and the waiting worker. Other tests leave the
 * worker out, or change what it has kept, to see how a start recovers. Each host is closed in a
 * `finally`, whatever the test did.
 */
import { createHash } from 'node:crypto'
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from '@playwright/test'
import { expect } from '@playwright/test'
import { serveBuild } from '../scripts/serve.mjs'
import { setUpShop, unlock } from './rig/steps'
import { test } from './rig/test'

/** A file that the next version has and this one has not. */
const NEW_FILE = '/assets/next-1.js'
/**
 * Both written to the host and hashed into the worker's list. The two must come from the same
 * text, or the worker would refuse a good file.
 */
const NEW_PROGRAM = 'export {}'

/** A host whose files change under an app in use. */
async function openHost(build: string) {
  // A copy of its own lets a test change files without touching the build that other tests use.
  const folder = mkdtempSync(join(tmpdir(), 'tokova-host-'))
  cpSync(build, folder, { recursive: true })
  writeFileSync(folder + NEW_FILE, NEW_PROGRAM)
  const wrongAnswers = new Map<string, string>()
  const { url, stop } = await serveBuild(folder, 0, {
    answer(request, response) {
      // The first entry whose name begins the asset's name wins. Without one, `name` is undefined
      // and `false` leaves the request to the ordinary server.
      const [name, type] =
        [...wrongAnswers].find(([name]) => request.url?.startsWith(`/assets/${name}`)) ?? []
      if (!name) return false
      // An empty type is an entry too and means 404, which is why `name` and `type` are checked
      // apart.
      if (!type) response.writeHead(404).end()
      // As hosts do it that were told to let every file be kept for a year.
      else
        response
          .writeHead(200, { 'content-type': type, 'cache-control': 'public, max-age=31536000, immutable' })
          .end('{"error":"busy"}')
      return true
    },
  })
  // Read once, before any offer. Each offer starts from these texts, so a page broken by one is
  // whole again in the next.
  const worker = readFileSync(join(folder, 'sw.js'), 'utf8')
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  return {
    url,
    /** Answers by the beginning of an asset's name: an error sent as this type with status 200, or without one a 404. */
    wrongAnswers,
    /** Offers another version, with the page that the host has for it so far. */
    offer(version: string, change: (page: string) => string) {
      // Puts the version in front of the 16 characters that follow `tokova-`. Offering "next"
      // turns `tokova-` plus those characters into `tokova-next` plus the same ones, which makes
      // the worker differ and gives it another name for its files.
      const next = worker.replace(/tokova-(?=\w{16})/, `tokova-${version}`)
      const hash = createHash('sha256').update(NEW_PROGRAM).digest('base64')
      // The list of files stands in the worker as a text of its own.
      writeFileSync(join(folder, 'sw.js'), next.replace('["/",""]', `$&,["${NEW_FILE}","sha256-${hash}"]`))
      writeFileSync(join(folder, 'index.html'), change(page))
    },
    announce(feed: string) {
      writeFileSync(join(folder, 'updates/retail.json'), feed)
    },
    async close() {
      // The server stops first, so that no request meets a folder that is half gone.
      await stop()
      rmSync(folder, { recursive: true })
    },
  }
}

/** Lets the browser look for a new version, and tells what has become of it. */
const lookForUpdate = (page: Page) =>
  page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready
    // `update()` fetches the worker again. If its bytes are the same nothing is installing, and
    // the error says so instead of letting the test wait.
    const worker = (await registration.update()).installing
    if (!worker) throw new Error('There is no new version')
    return new Promise<string>((resolve) => {
      // The first change after "installing" decides: "installed" if all of it arrived, "redundant"
      // if it was given up.
      worker.onstatechange = () => resolve(worker.state)
    })
  })

test('a new version comes whole, at the next start, and never into an open window', async ({
  retailBuild,
  device,
}) => {
  const host = await openHost(retailBuild)
  try {
    const { page: first, context } = await device.start()
    await first.goto(host.url)
    await setUpShop(first)

    // The page names a program that the host does not have, as if only some of the files had been
    // copied. Such a version must be refused.
    host.offer('half', (page) => page.replace(/\/assets\/index-[\w-]+\.js/, '/assets/index-of-another.js'))
    expect(await lookForUpdate(first)).toBe('redundant')

    // The added attribute changes nothing in the app and only tells which version a page comes
    // from.
    host.offer('whole', (page) => page.replace('<html', '<html data-version="new"'))
    expect(await lookForUpdate(first)).toBe('installed')
    // A reload is not a new start: the old worker keeps the window, so the old page has to come
    // again.
    await first.reload()
    await unlock(first)
    await expect(first.locator('[data-version]')).toHaveCount(0)
    // Nor may it take over behind the page, whose files it would clear away.
    const waiting = () => navigator.serviceWorker.ready.then((registration) => registration.waiting?.state)
    expect(await first.evaluate(waiting)).toBe('installed')

    // A waiting worker takes over once no window uses the old one. The next start has the same
    // device's storage, as `unlock` shows by finding the shop set up.
    await context.close()
    const { page: next } = await device.start()
    await next.goto(host.url)
    await unlock(next)
    await expect(next.locator('[data-version]')).toHaveCount(1)
  } finally {
    await host.close()
  }
})

test('the feed of the host tells of a new version, which is fetched for the next start', async ({
  retailBuild,
  device,
  problems,
}) => {
  // The tiny quota set further down makes the browser complain, which would otherwise count as a
  // problem.
  problems.allow(/[Qq]uota/)
  const host = await openHost(retailBuild)
  try {
    const { page, context } = await device.start()
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
    await page.goto(host.url)
    await setUpShop(page)
    await page.evaluate(() => navigator.serviceWorker.ready)
    await press('Menu')
    await press('Pengaturan')
    await page.getByRole('button', { name: /Versi & pembaruan/ }).click()
    await press('Cek pembaruan')
    await expect(page.getByText('Sudah versi terbaru', { exact: true })).toBeVisible()

    // Something that is not JSON, as a host may send in place of a missing file. It must give a
    // message and not pass for "no news".
    host.announce('<html>')
    await press('Cek pembaruan')
    await expect(page.getByRole('alert')).toHaveText(/tidak bisa dibaca/)

    host.announce(JSON.stringify({ version: '99.0', url: '/', notes: 'Lebih cepat' }))
    await press('Cek pembaruan')
    await expect(page.getByText('Lebih cepat')).toBeVisible()
    // Announced, but the host does not have it yet.
    await press('Unduh')
    await expect(page.getByRole('alert')).toHaveText(/tidak bisa dibuka/)
    host.offer('next', (html) => html.replace('<html', '<html data-version="new"'))
    const browser = await context.newCDPSession(page)
    // With room for 1000 bytes the download has to fail for lack of space, and the message must
    // name that as a likely cause.
    await browser.send('Storage.overrideQuotaForOrigin', { origin: host.url, quotaSize: 1000 })
    await press('Unduh')
    await expect(page.getByRole('alert')).toHaveText(/tidak bisa dibuka.*Memori HP mungkin penuh/)
    // Without a size the override is lifted, so the same button can now succeed.
    await browser.send('Storage.overrideQuotaForOrigin', { origin: host.url })
    await press('Unduh')
    await expect(page.getByText(/^Sudah diunduh/)).toBeVisible()

    await context.close()
    const { page: next } = await device.start()
    await next.goto(host.url)
    // Downloading alone changed no open page. The new version shows only here, after the browser
    // was started again.
    await expect(next.locator('[data-version]')).toHaveCount(1)
  } finally {
    await host.close()
  }
})

test('a release elsewhere is shown in the menus and opens in the browser', async ({
  openShop,
  page,
  context,
}) => {
  const url = 'https://example.com/tokova'
  await page.route('**/updates/retail.json', (route) => route.fulfill({ json: { version: 'v99.1', url } }))
  // The release opens in a tab of its own, which a route on `page` would not reach. So this one is
  // set on the context.
  await context.route(url, (route) => route.fulfill({ body: '' }))
  const shop = await openShop()
  const row = page.getByRole('button', { name: /Versi & pembaruan/ })
  for (const path of ['/more', '/settings']) {
    await shop.open(path)
    await expect(row).toContainText('Ada v99.1')
  }
  await row.click()
  const check = page.getByRole('button', { name: 'Cek pembaruan' })
  await check.click()
  // Listens before the click, as the new tab could open before anyone waits for it.
  const opened = context.waitForEvent('page')
  await page.getByRole('button', { name: 'Unduh' }).click()
  await expect(await opened).toHaveURL(url)

  // Playwright asks the route added last first, so this one hides the answer given above.
  await page.route('**/updates/retail.json', (route) => route.abort())
  await check.click()
  await expect(page.getByRole('heading', { name: /^Tidak ada koneksi/ })).toBeVisible()
  // An offer from an earlier check must not stay beside the message that there is no connection.
  await expect(page.getByRole('button', { name: 'Unduh' })).toHaveCount(0)
})

test('an error in place of a program is never kept, nor does it keep the new version away', async ({
  retailBuild,
  device,
}) => {
  const host = await openHost(retailBuild)
  try {
    const { page } = await device.start()
    await page.goto(host.url)
    await setUpShop(page)
    await page.evaluate(async () => {
      await navigator.serviceWorker.ready
      // Left by a browser that was closed while a version arrived.
      await (await caches.open('tokova-half')).put('/assets/half.js', new Response())
    })
    host.offer('next', (html) => html)
    // The last stands for half a program, from a host to which it is still being copied.
    for (const type of ['text/html', 'text/plain', 'application/json', '', 'text/javascript']) {
      host.wrongAnswers.set('next-1', type)
      expect(await lookForUpdate(page)).toBe('redundant')
      // Half a version would take the room that the next sale needs.
      expect(await page.evaluate(() => caches.keys())).toHaveLength(1)
    }
    host.wrongAnswers.clear()
    // The errors were sent to be kept for a year. The good file gets in only if the worker does
    // not take the browser's stored copy.
    expect(await lookForUpdate(page)).toBe('installed')
  } finally {
    await host.close()
  }
})

test('a first visit on which a file is missing says so, and gets past what the browser has kept', async ({
  retailBuild,
  device,
  problems,
}) => {
  problems.allow(/MIME type|draw-app/)
  const host = await openHost(retailBuild)
  try {
    const { page } = await device.start()
    // The names are beginnings, as the rest of a built file's name changes. Both files come as
    // HTML, which the browser refuses to run as a module.
    host.wrongAnswers.set('index-', 'text/html').set('draw-app-', 'text/html')
    await page.goto(host.url)
    const goOn = page.getByRole('button', { name: /belum selesai dimuat/ })
    // Mends one file per round. With `index-` back, the missing `draw-app-` has to bring the same
    // button again. Deleting the current key does not disturb a Map's iteration.
    for (const name of host.wrongAnswers.keys()) {
      await goOn.waitFor()
      host.wrongAnswers.delete(name)
      // Waits for the load from before the click, since the tap loads the page anew.
      await Promise.all([page.waitForEvent('load'), goOn.click()])
    }
    await page.getByLabel('Nama toko').waitFor()
  } finally {
    await host.close()
  }
})

test('an engine that did not arrive at first comes with the app', async ({
  retailBuild,
  device,
  problems,
}) => {
  problems.allow(/404/)
  const host = await openHost(retailBuild)
  try {
    // Without a service worker the requests go to the host, where the wrong answers and the route
    // below can reach them.
    const { page } = await device.start({ serviceWorkers: 'block' })
    host.wrongAnswers.set('worker-', '')
    // Holds the main program back until the early engine has failed, then lets the host answer
    // rightly. This fixes the order: the app comes second and has to start an engine itself.
    await page.route('**/index-*.js', async (route) => {
      // The page has set an engine off, and has heard that it does not come.
      await expect.poll(() => page.evaluate(() => 'engine' in window && !window.engine)).toBe(true)
      host.wrongAnswers.clear()
      await route.continue()
    })
    await page.goto(host.url)
    await page.getByLabel('Nama toko').waitFor()
  } finally {
    await host.close()
  }
})

test('a shop whose kept program is broken opens again with a tap, and has its data', async ({
  app,
  device,
  problems,
}) => {
  problems.allow(/MIME type/)
  const { page } = await device.start()
  await page.goto(app.url)
  await setUpShop(page)
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready
    const [name = ''] = await caches.keys()
    const program = document.querySelector<HTMLScriptElement>('script[src]')?.src ?? ''
    // Puts an error in place of the program under its own address, so the next load gets JSON
    // where it expects a script.
    await (await caches.open(name)).put(program, Response.json({ error: 'busy' }))
  })
  await page.reload()
  const goOn = page.getByRole('button', { name: /belum selesai dimuat/ })
  // A host that was given up answers everything with a page: then what the device has kept is all there is.
  await page.route('**/sw.js', (route) => route.fulfill({ contentType: 'text/html', body: '<html>' }))
  await goOn.click()
  // The button can be pressed again, so the attempt has ended without success and the user is not
  // stuck.
  await expect(goOn).toBeEnabled()
  // The broken cache may go only once something better can be fetched. Here it can't, so it has to
  // stay.
  expect(await page.evaluate(() => caches.keys())).toHaveLength(1)
  await page.unroute('**/sw.js')
  await goOn.click()
  // The lock of the shop appears and takes the PIN, so the repair renewed the program and left the
  // data alone.
  await unlock(page)
})

test('a page that the host has no more comes with a new start', async ({ retailBuild, device, problems }) => {
  problems.allow(/404|dynamically imported/)
  const host = await openHost(retailBuild)
  try {
    const { page } = await device.start({ serviceWorkers: 'block' })
    await page.goto(host.url)
    await setUpShop(page)
    // Set after the app has loaded, so that only the page fetched on demand fails and the rest
    // keeps running.
    host.wrongAnswers.set('expenses-', '')
    await page.getByRole('button', { name: 'Menu', exact: true }).click()
    await page.getByRole('button', { name: /^Pengeluaran/ }).click()
    await page.getByRole('button', { name: 'Coba lagi' }).click()
    // Trying again ends at the lock, which shows that the whole app was started anew and not just
    // the one file asked for again.
    await unlock(page)
  } finally {
    await host.close()
  }
})
