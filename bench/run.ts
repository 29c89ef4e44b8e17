import { openDevice } from '../e2e/browser'
import { serveBuild } from '../scripts/serve.mjs'
import { measureStart } from './measure-start'
import { printTable, ratioRow } from './table'

/** Measures the built app and prints what came out. */
export async function runBench(appFolder: string, benchFolder: string): Promise<void> {
  const rows = await inBenchPage(benchFolder, async (page) => {
    const { read, insert, transaction } = await page.evaluate(async () =>
      (await window.measures()).measureHandle(),
    )
    return [
      ratioRow('100 reads of a row by its key', read, 'the bare engine, asked the same way'),
      ratioRow('10 inserts', insert, 'the bare engine, asked the same way'),
      ratioRow('10 transactions of 10 inserts', transaction, 'the bare engine, each sent in one go'),
    ]
  })
  const { start, scripts } = await measureStart(appFolder, benchFolder)
  rows.push(ratioRow('Start to the lock screen, CPU 4 times slower', start, 'an empty page'), {
    name: 'Scripts before the lock screen',
    ours: `${scripts.toFixed(0)} kB`,
    reference: '250 kB',
    ratio: scripts / 250,
    against: 'the budget',
  })
  printTable(rows)
}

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
