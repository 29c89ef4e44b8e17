import { test as base, expect } from '@playwright/test'
import { cachedBuild } from '../../scripts/cached-build.mjs'
import { serveBuild } from '../../scripts/serve.mjs'
import { keepPaceOfKeys } from './counter'
import { type Device, openDevice, TEST_BROWSER } from './device'
import { resetFixtureClock } from './fixture-clock'
import { Problems } from './problems'
import { shareByDownload } from './sharing'
import { Shop, type ShopOptions } from './shop'

type Server = Awaited<ReturnType<typeof serveBuild>>

interface TestFixtures {
  /** Starts the app in `page`, set up and unlocked. Once in a test. */
  openShop(options?: ShopOptions): Promise<Shop>
  problems: Problems
  /** The retail edition as a shop gets it, on a server of the test's own. */
  app: Server
  /** A browser with a lasting profile and a service worker. */
  device: Device
}

interface WorkerFixtures {
  /** The folder of the retail edition's build. */
  retailBuild: string
  switcherApp: Server
}

const BUILD_TIME = 600_000

export const test = base.extend<TestFixtures, WorkerFixtures>({
  retailBuild: [
    ({ browserName: _ }, use) => use(cachedBuild('retail')),
    { scope: 'worker', timeout: BUILD_TIME },
  ],
  switcherApp: [
    ({ browserName: _ }, use) => serving(cachedBuild('switcher'), use),
    { scope: 'worker', timeout: BUILD_TIME },
  ],
  baseURL: ({ switcherApp }, use) => use(switcherApp.url),
  app: ({ retailBuild }, use) => serving(retailBuild, use),

  async problems({ browserName: _ }, use) {
    const problems = new Problems()
    await use(problems)
    expect(problems.list(), 'what went wrong in the page').toEqual([])
  },
  async context({ context, problems }, use) {
    await problems.watch(context)
    await shareByDownload(context)
    await keepPaceOfKeys(context)
    await use(context)
  },
  async device({ problems }, use) {
    const device = await openDevice(TEST_BROWSER, async (context) => {
      await problems.watch(context)
      await shareByDownload(context)
    })
    await use(device)
    await device.discard()
  },
  async openShop({ page }, use) {
    await use(async (options = {}) => {
      const shop = new Shop(page, options)
      await shop.start()
      return shop
    })
    resetFixtureClock()
  },
})

async function serving(folder: string, use: (server: Server) => Promise<void>) {
  const server = await serveBuild(folder)
  await use(server)
  await server.stop()
}
