/*
 * Runs the built app in a browser on a large shop and turns taps and scrolls into rows of the
 * result table. Taps come first, at desktop size and full speed. Then the page becomes as small as
 * a phone and the processor slower, and both stay so for the scrolls. The bridge is the way into
 * the app: it sets the shop up, enters it and waits until it has settled.
 */
import type { Page } from 'playwright-core'
import { DESKTOP, openDevice, PHONE } from '../e2e/rig/device'
import { type Bridge, pageDatabase } from '../e2e/rig/page-database'
import { cachedBuild } from '../scripts/cached-build.mjs'
import { serveBuild } from '../scripts/serve.mjs'
import { addLargeCatalogue } from '../src/catalog/testing/large-catalogue'
import { against, median } from './compare'
import { FRAME, gestureRow, scriptRow } from './scrolling'
import { type Row, timeRow } from './table'

const SLOW_DOWN = 4

/** Taps and scrolls on the cashier tab of a shop with 10,000 products, 500 of them with a photo. */
export async function measureCashier(): Promise<Row[]> {
  const server = await serveBuild(cachedBuild('switcher'))
  const device = await openDevice()
  try {
    const { page, context } = await device.start({ viewport: DESKTOP, reducedMotion: 'no-preference' })
    await page.goto(server.url)
    const bridge = await enterLargeShop(page)
    const taps = await page.evaluate(timeTaps)
    const [tap, bare] = [median(taps.ours), median(taps.bare)]

    await page.setViewportSize(PHONE)
    // Without this wait, the work of the new layout would be counted as scrolling.
    await bridge.evaluate((app) => app.settle())
    const devTools = await context.newCDPSession(page)
    // Set after the taps and not lifted again, so the tiles, the script and the list are all
    // measured under it.
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN })
    const tiles = await gestureRow('Frame while scrolling their tiles, CPU 4 times slower', page, devTools)
    const byScript = await scriptRow("The page's thread when a script scrolls them", page)
    await page.getByRole('radio', { name: 'Daftar' }).click()
    await bridge.evaluate((app) => app.settle())
    const lines = await gestureRow('Frame while scrolling them as a list', page, devTools)
    return [
      timeRow(
        'Tap on one of 10,000 products to its line',
        against(tap, bare + FRAME),
        'a bare redraw and one frame',
        1,
      ),
      tiles,
      lines,
      byScript,
    ]
  } finally {
    await device.discard()
    await server.stop()
  }
}

async function enterLargeShop(page: Page): Promise<Bridge> {
  const bridge: Bridge = await page.evaluateHandle("import('/bridge.js')")
  await bridge.evaluate((app) => app.setUp({}, false))
  const db = pageDatabase(async () => bridge)
  await addLargeCatalogue(db)
  // The first ones by name, which are those that the scrolling passes; no two are the same to the browser.
  for (const [index, data] of (await page.evaluate(drawPhotos, 500)).entries()) {
    // The index starts at 0 and the product ids at p1, so the 500 photos go to p1 up to p500.
    await db.run('INSERT INTO product_images (product_id, data, updated_at) VALUES (?, ?, 1)', [
      `p${index + 1}`,
      data,
    ])
  }
  // The shop is entered after it was filled, so that the first screen already finds the products
  // and photos.
  await bridge.evaluate((app) => app.enter('OWNER'))
  await bridge.evaluate((app) => app.settle())
  return bridge
}

/** This and the next one run in the page. */
function drawPhotos(count: number): string[] {
  // Playwright sends the function's source to the page, so it can use nothing from this module's
  // scope, not even a constant.
  const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 480 })
  const pen = canvas.getContext('2d', { willReadFrequently: true })
  if (!pen) throw new Error('No canvas')
  return Array.from({ length: count }, () => {
    for (let patch = 0; patch < 300; patch++) {
      pen.fillStyle = `hsl(${Math.random() * 360} 60% 60%)`
      pen.fillRect(Math.random() * 480, Math.random() * 480, 40, 40)
    }
    return canvas.toDataURL('image/jpeg', 0.7)
  })
}

/** Each time reaches from the start of a frame to the end of its painting. */
async function timeTaps(): Promise<{ ours: number[]; bare: number[] }> {
  // The pause lets the work of the previous change run out. The clock starts inside a frame
  // callback, before the browser paints, and the timer set there usually fires after the painting,
  // so that style, layout and paint are in the time.
  const timeOf = async (change: () => void) => {
    await new Promise((resolve) => setTimeout(resolve, 100))
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    change()
    await new Promise((resolve) => setTimeout(resolve))
    return performance.now() - start
  }
  const title = document.querySelector('h1')
  const tiles = [
    ...document.querySelectorAll<HTMLElement>('[data-row] button:has(> [aria-label^="Barang"])'),
  ].slice(0, 20)
  const times = { ours: [] as number[], bare: [] as number[] }
  for (const [index, tile] of tiles.entries()) {
    // Redraws and taps take turns, so that a slow spell hits both. The index makes each title new,
    // as the same text might need no painting.
    times.bare.push(await timeOf(() => title?.replaceChildren(`Toko ${index}`)))
    times.ours.push(await timeOf(() => tile.click()))
    // Looked up right after the clock stops: a line that came later would make the time too short,
    // so this ends the run instead.
    if (!document.querySelector(`[aria-label="Jumlah ${tile.firstElementChild?.ariaLabel}"]`))
      throw new Error('A tap made no line')
  }
  return times
}
