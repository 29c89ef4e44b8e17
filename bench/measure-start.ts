import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { BrowserContext } from 'playwright-core'
import { openDevice } from '../e2e/rig/device'
import { setUpShop } from '../e2e/rig/steps'
import { serveBuild } from '../scripts/serve.mjs'
import { type Comparison, summarise } from './compare'

const SLOW_DOWN = 4
const ROUNDS = 11
const LOCK_SCREEN = '[role="group"][aria-label="Masukkan PIN"]'
const BENCH_PAGE = '#root:not(:empty)'

interface Start {
  /** Milliseconds from the call of the page to the frame that shows it. */
  shownAt: number
  /** The paths of the scripts that had been asked for by then. */
  scripts: string[]
}

declare global {
  interface Window {
    start: Promise<Start>
  }
}

/**
 * Starts the app to its lock screen on a slow device, against the start of an empty page that is served
 * and kept offline the same way; and weighs the scripts that the lock screen needs, in kilobytes.
 */
export async function measureStart(
  appFolder: string,
  benchFolder: string,
): Promise<{ start: Comparison; scripts: number }> {
  const app = await serveBuild(appFolder)
  const bench = await serveBuild(benchFolder)
  const device = await openDevice()
  try {
    const { page, context } = await device.start()
    await page.goto(app.url)
    await setUpShop(page)
    for (const { url } of [app, bench]) {
      await page.goto(url)
      await page.evaluate(() => navigator.serviceWorker.ready)
    }
    await page.goto('about:blank')

    const pairs: [number, number][] = []
    let scripts: string[] = []
    for (let round = 0; round < ROUNDS; round++) {
      const ours = await startOnce(context, app.url, LOCK_SCREEN)
      const reference = await startOnce(context, bench.url, BENCH_PAGE)
      scripts = ours.scripts
      // The first start fills the browser's own caches.
      if (round > 0) pairs.push([ours.shownAt, reference.shownAt])
    }
    return { start: summarise(pairs), scripts: compressedSize(appFolder, scripts) }
  } finally {
    await device.discard()
    await Promise.all([app.stop(), bench.stop()])
  }
}

async function startOnce(context: BrowserContext, url: string, selector: string): Promise<Start> {
  const page = await context.newPage()
  const devTools = await context.newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN })
  await page.addInitScript(noteStart, selector)
  await page.goto(url)
  // Asked past the page's own functions, which bring a large program along in the middle of the start.
  const options = { expression: 'start', awaitPromise: true, returnByValue: true }
  const { result } = await devTools.send('Runtime.evaluate', options)
  await page.close()
  return result.value
}

/** Runs in the page, before its own scripts. */
function noteStart(selector: string) {
  let tell: (start: Start) => void
  window.start = new Promise((resolve) => {
    tell = resolve
  })
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    observer.disconnect()
    const isScript = ({ name }: PerformanceEntry) => name.endsWith('.js')
    const scripts = performance.getEntriesByType('resource').filter(isScript)
    // The frame after the next one starts when this one is on the screen.
    requestAnimationFrame(() =>
      requestAnimationFrame(() => {
        tell({
          shownAt: performance.now(),
          scripts: scripts.map(({ name }) => new URL(name).pathname),
        })
      }),
    )
  })
  observer.observe(document, { childList: true, subtree: true })
}

function compressedSize(folder: string, scripts: readonly string[]): number {
  const sizes = [...new Set(scripts)].map((path) => gzipSync(readFileSync(folder + path)).length)
  return sizes.reduce((sum, size) => sum + size, 0) / 1000
}
