import { openDevice } from '../e2e/rig/device'
import { serveBuild } from '../scripts/serve.mjs'
import { measureBackup } from './measure-backup'
import { measureCashier } from './measure-cashier'
import { measurePayment } from './measure-payment'
import { measureStart } from './measure-start'
import { playLong } from './play-long'
import { printTable, sizeRow, timeRow } from './table'

/** Measures the built app and prints what came out. */
export async function runBench(appFolder: string, benchFolder: string): Promise<void> {
  const handle = await inBenchPage(benchFolder, (page) =>
    page.evaluate(async () => (await window.measures()).measureHandle()),
  )
  const { start, scripts } = await measureStart(appFolder, benchFolder)
  const { sale, overview, lookUps, reports, scans } = await inBenchPage(benchFolder, (page) =>
    page.evaluate(async () => (await window.measures()).measureShop()),
  )
  printTable([
    timeRow('Read a row by its key', handle.read, 'the bare engine, asked the same way'),
    timeRow('Insert a row', handle.insert, 'the bare engine, asked the same way'),
    timeRow('Transaction of 10 inserts', handle.transaction, 'the bare engine, sent in one go'),
    timeRow('Start to the lock screen, CPU 4 times slower', start, 'an empty page'),
    sizeRow('Scripts before the lock screen', scripts, SCRIPT_BUDGET),
    timeRow('Sale of 20 lines after 100,000 others', sale, 'its bare statements, sent in one go', 1.5),
    timeRow("A year's overview in that shop", overview.year, 'the best bare statements', 1.3),
    timeRow('Sale during that overview', overview.sale, 'a sale before it'),
    ...lookUps.map(({ name, comparison }) => timeRow(name, comparison, 'a shop with 1,000 sales')),
    ...reports.map(({ name, comparison }) => timeRow(name, comparison, 'the best bare statements', 1.3)),
    ...(await measureCashier()),
    await measurePayment(),
    ...(await measureBackup(benchFolder)),
  ])
  const notes = [...scans, await playLong()]
  process.stdout.write(`\n${notes.join('\n')}\n`)
}

/** Kilobytes, compressed, without the engine's binary. */
const SCRIPT_BUDGET = 250

type Page = Awaited<ReturnType<Awaited<ReturnType<typeof openDevice>>['start']>>['page']

async function inBenchPage<T>(folder: string, task: (page: Page) => Promise<T>): Promise<T> {
  const server = await serveBuild(folder)
  const device = await openDevice()
  try {
    const { page } = await device.start()
    await page.goto(server.url)
    return await task(page)
  } finally {
    await device.discard()
    await server.stop()
  }
}
