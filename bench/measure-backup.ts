import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import type { BrowserContext } from 'playwright-core'
import { openDevice } from '../e2e/rig/device'
import { serveBuild } from '../scripts/serve.mjs'
import { against, median } from './compare'
import { type Row, timeRow } from './table'

const MEGABYTE = 1e6
/** Beside the finished file, in megabytes. */
const MEMORY_BUDGET = 150
/** In milliseconds. */
const SALE_BUDGET = 150

/** Backs up a shop of 100,000 sales and 500 photos while it sells, and restores it. */
export async function measureBackup(benchFolder: string): Promise<Row[]> {
  const server = await serveBuild(benchFolder)
  const device = await openDevice()
  try {
    const growing = await device.start()
    await growing.page.goto(server.url)
    await growing.page.evaluate(async () => (await window.measures()).growBackupShop())
    // A new browser: the memory that the growing took must not be there to be used again.
    await growing.context.close()
    const { page, context } = await device.start()
    await page.goto(server.url)
    const shop = await page.evaluateHandle(async () => (await window.measures()).openBackupShop())

    const stopWatching = await watchMemory(context)
    const { time, size, quietSale, sales } = await shop.evaluate((steps) => steps.backUpWhileSelling())
    const memory = ((await stopWatching()) - size) / MEGABYTE
    const restore = await shop.evaluate((steps) => steps.restore())
    return [
      {
        name: `Memory of a backup, beside its ${(size / MEGABYTE).toFixed(0)} MB`,
        ours: `${memory.toFixed(0)} MB`,
        reference: `${MEMORY_BUDGET} MB`,
        ratio: memory / MEMORY_BUDGET,
        against: 'the budget',
        goal: 1,
      },
      timeRow('Usual sale during that backup', against(median(sales), quietSale), 'a sale before it'),
      timeRow('Slowest sale during that backup', against(Math.max(...sales), SALE_BUDGET), 'the budget', 1),
      timeRow('Restore of that backup', against(restore, time), 'making it'),
    ]
  } finally {
    await device.discard()
    await server.stop()
  }
}

/** Gives the way to stop, which tells by how many bytes the page and its workers had grown at the most. */
async function watchMemory(context: BrowserContext): Promise<() => Promise<number>> {
  const session = await context.browser()?.newBrowserCDPSession()
  const { processInfo = [] } = (await session?.send('SystemInfo.getProcessInfo')) ?? {}
  const ids = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id)
  async function read() {
    const { stdout } = await promisify(execFile)('ps', ['-o', 'rss=', '-p', ids.join(',')])
    return stdout.split('\n').reduce((sum, kibibytes) => sum + Number(kibibytes) * 1024, 0)
  }
  const start = await read()
  let isWatching = true
  async function watch() {
    let most = start
    while (isWatching) {
      most = Math.max(most, await read())
      await new Promise((resolve) => setTimeout(resolve, 25))
    }
    return most - start
  }
  const growth = watch()
  return () => {
    isWatching = false
    return growth
  }
}
