/*
 * Starts a set-up shop once with a worker whose third file open is refused, then once more
 * undisturbed, and expects the PIN page, not a new setup, at the end.
 */
import { setUpShop } from './rig/steps'
import { test } from './rig/test'

// The browser may refuse a file for a moment: an older window lets go late, or the disk is busy.
const REFUSE_ONE_FILE = `
  const open = FileSystemFileHandle.prototype.createSyncAccessHandle
  let calls = 0
  FileSystemFileHandle.prototype.createSyncAccessHandle = function (...options) {
    calls += 1
    return calls === 3 ? Promise.reject(new DOMException('busy')) : open.apply(this, options)
  }
`

test('a start at which the shop cannot be opened leaves it whole for the next one', async ({
  app,
  device,
  problems,
}) => {
  problems.allow(/DOMException: busy/)
  // Requests that a service worker answers would pass by the route below, so it is blocked.
  const { page, context } = await device.start({ serviceWorkers: 'block' })
  await page.goto(app.url)
  await setUpShop(page)

  // The patch goes in front of the worker's real code, so it is in place before the first open.
  await context.route('**/worker-*.js', async (route) => {
    const response = await route.fetch()
    await route.fulfill({ response, body: REFUSE_ONE_FILE + (await response.text()) })
  })
  await page.reload()
  await page.getByText('Tokova Pocko tidak bisa membuka data.').waitFor()

  await context.unrouteAll()
  await page.reload()
  await page.getByRole('heading', { name: 'Masukkan PIN' }).waitFor()
})
