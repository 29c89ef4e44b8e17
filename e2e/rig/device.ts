import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, type BrowserContextOptions, chromium, type Page } from 'playwright-core'

export const PHONE = { width: 390, height: 844 }
export const DESKTOP = { width: 1280, height: 800 }

const BROWSER = {
  executablePath: process.env.CHROMIUM || '/usr/bin/chromium',
  args: ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic'],
}

export const TEST_BROWSER = {
  ...BROWSER,
  args: [
    ...BROWSER.args,
    // Without a graphics card, drawing plainly costs far less than playing one.
    '--disable-gpu',
    // A test is over before optimising SQLite's code has paid for itself.
    '--js-flags=--no-wasm-tier-up --no-wasm-dynamic-tiering',
  ],
}

/** The same engine without the browser around it, at half the cost: for tests that need only a page. */
export const PAGE_BROWSER = {
  executablePath: process.env.HEADLESS_SHELL || BROWSER.executablePath,
  // Else it rounds each letter to whole pixels, and texts are not as wide as on a phone.
  args: [...TEST_BROWSER.args, '--font-render-hinting=none'],
}

export const DEVICE = {
  viewport: PHONE,
  hasTouch: true,
  reducedMotion: 'reduce',
  locale: 'id-ID',
  timezoneId: 'Asia/Jakarta',
} as const satisfies BrowserContextOptions

export interface Device {
  /** Starts the browser, also again after it was closed or killed. */
  start(options?: BrowserContextOptions): Promise<{ context: BrowserContext; page: Page }>
  discard(): Promise<void>
}

/** A device whose files outlive the browser, as on a phone. */
export async function openDevice(
  browser = BROWSER,
  onStart?: (context: BrowserContext) => Promise<void>,
): Promise<Device> {
  const folder = await mkdtemp(join(tmpdir(), 'tokova-'))
  const contexts: BrowserContext[] = []
  return {
    async start(options) {
      const context = await chromium.launchPersistentContext(folder, {
        ...browser,
        ...DEVICE,
        serviceWorkers: 'allow',
        ...options,
      })
      contexts.push(context)
      await onStart?.(context)
      return { context, page: context.pages()[0] ?? (await context.newPage()) }
    },
    async discard() {
      await Promise.all(contexts.map((context) => context.close().catch(() => undefined)))
      await rm(folder, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}
