import { afterAll, beforeAll, test } from 'vitest'
import { openDevice, serveApp } from './browser'
import { setUpShop } from './steps'

let app: Awaited<ReturnType<typeof serveApp>>
let device: Awaited<ReturnType<typeof openDevice>>
beforeAll(async () => {
  app = await serveApp()
  device = await openDevice({ serviceWorkers: 'block' })
})
afterAll(async () => {
  await device.discard()
  await app.stop()
})

// The browser may refuse a file for a moment: an older window lets go late, or the disk is busy.
const REFUSE_ONE_FILE = `
  const open = FileSystemFileHandle.prototype.createSyncAccessHandle
  let calls = 0
  FileSystemFileHandle.prototype.createSyncAccessHandle = function (...options) {
    calls += 1
    return calls === 3 ? Promise.reject(new DOMException('busy')) : open.apply(this, options)
  }
`

test('a start at which the shop cannot be opened leaves it whole for the next one', async () => {
  const { page, context } = await device.start()
  await page.goto(app.url)
  await setUpShop(page)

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
