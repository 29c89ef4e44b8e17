/*
 * Runs the chosen measures one after another and prints their rows as one table, followed by their
 * notes. Most give timings beside a yardstick, while the long play and the monkey give only notes.
 * Several do their work inside the bench page, which is served and opened for them and closed
 * again afterwards.
 */
import { openDevice } from '../e2e/rig/device'
import { serveBuild } from '../scripts/serve.mjs'
import { measureBackup } from './measure-backup'
import { measureCashier } from './measure-cashier'
import { measurePayment } from './measure-payment'
import { measureStart } from './measure-start'
import { measureTable } from './measure-table'
import { runMonkey } from './monkey/run-monkey'
import { playLong } from './play-long'
import { printTable, type Row, sizeRow, timeRow } from './table'

/** Each gives the folder of a build, which is made when it is first asked for. */
interface Builds {
  /**
   * Functions rather than paths, so that a run whose measures need no build does not wait for one.
   */
  app(): string
  bench(): string
}

type Measure = (builds: Builds) => Promise<{ rows?: Row[]; notes?: string[] }>

/** Runs the measures of the given names, or all for none, and prints what came out. */
export async function runBench(names: readonly string[], builds: Builds): Promise<void> {
  // One wrong name stops the run before any measure starts, so a typing error does not show only
  // after minutes of work.
  const unknown = names.filter((name) => !MEASURES.has(name))
  if (unknown.length > 0) {
    process.stderr.write(`No such measure: ${unknown.join(', ')}. Take ${[...MEASURES.keys()].join(', ')}.\n`)
    process.exitCode = 1
    return
  }
  const results = []
  // Walks the map, not the names given, so the order is fixed and a name given twice runs once.
  // Each measure is awaited before the next, since two at a time would slow each other and spoil
  // the timings.
  for (const [name, measure] of MEASURES) {
    if (names.length === 0 || names.includes(name)) results.push(await measure(builds))
  }
  const rows = results.flatMap((result) => result.rows ?? [])
  if (rows.length > 0) printTable(rows)
  process.stdout.write(`\n${results.flatMap((result) => result.notes ?? []).join('\n')}\n`)
}

/**
 * The keys are the names that the command takes, and their order is the order of running and
 * printing. Measures that need a build ask for it only when called.
 */
const MEASURES = new Map<string, Measure>([
  ['handle', handleRows],
  ['start', startRows],
  ['shop', shopRows],
  ['import', importRows],
  ['cashier', async () => ({ rows: await measureCashier() })],
  ['payment', async () => ({ rows: [await measurePayment()] })],
  ['table', async () => ({ rows: [await measureTable()] })],
  ['backup', async ({ bench }) => ({ rows: await measureBackup(bench()) })],
  ['play', async () => ({ notes: await playLong() })],
  ['monkey', async () => ({ notes: await runMonkey() })],
])

async function handleRows({ bench }: Builds) {
  // The inner function runs in the browser, where window.measures loads the module on demand; only
  // its plain result comes back.
  const handle = await inBenchPage(bench(), (page) =>
    page.evaluate(async () => (await window.measures()).measureHandle()),
  )
  const rows = [
    timeRow('Read a row by its key', handle.read, 'the bare engine, asked the same way'),
    timeRow('Insert a row', handle.insert, 'the bare engine, asked the same way'),
    timeRow('Transaction of 10 inserts', handle.transaction, 'the bare engine, sent in one go'),
  ]
  return { rows }
}

async function importRows({ bench }: Builds) {
  const comparison = await inBenchPage(bench(), (page) =>
    page.evaluate(async () => (await window.measures()).measureImport()),
  )
  return {
    rows: [timeRow('Import of 10,000 products', comparison, 'bare inserts of them, sent in one go', 3)],
  }
}

async function startRows({ app, bench }: Builds) {
  // Needs both builds: the app is timed against the empty bench page.
  const { start, scripts } = await measureStart(app(), bench())
  const rows = [
    timeRow('Start to the lock screen, CPU 4 times slower', start, 'an empty page'),
    sizeRow('Scripts before the lock screen', scripts, SCRIPT_BUDGET),
  ]
  return { rows }
}

/**
 * One visit to the page yields all these figures, so the big shop is shared by them. The scans are
 * passed on as notes and printed below the table.
 */
async function shopRows({ bench }: Builds) {
  const { sale, overview, lookUps, reports, update, scans } = await inBenchPage(bench(), (page) =>
    page.evaluate(async () => (await window.measures()).measureShop()),
  )
  const rows = [
    timeRow('Sale of 20 lines after 100,000 others', sale, 'its bare statements, sent in one go', 1.5),
    timeRow("A year's overview in that shop", overview.year, 'the best bare statements', 1.3),
    timeRow('Sale during that overview', overview.sale, 'a sale before it'),
    ...lookUps.map(({ name, comparison }) => timeRow(name, comparison, 'a shop with 1,000 sales')),
    timeRow('First start after an update that adds a column', update, 'a plain start of that shop', 2),
    ...reports.map(({ name, comparison }) => timeRow(name, comparison, 'the best bare statements', 1.3)),
  ]
  return { rows, notes: scans }
}

/** Kilobytes, compressed, without the engine's binary. */
const SCRIPT_BUDGET = 250

/**
 * Derived from what the rig's device returns, so it follows the rig without an import of its own.
 */
type Page = Awaited<ReturnType<Awaited<ReturnType<typeof openDevice>>['start']>>['page']

/**
 * Serves the folder, opens it on a device of its own and hands the page to the task. The task's
 * result is awaited inside the try; without that, device and server would be gone while it still
 * ran.
 */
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
