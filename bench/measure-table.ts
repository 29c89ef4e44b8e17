import { openDevice, PHONE } from '../e2e/rig/device'
import { type Bridge, pageDatabase } from '../e2e/rig/page-database'
import { cachedBuild } from '../scripts/cached-build.mjs'
import { serveBuild } from '../scripts/serve.mjs'
import { summarise } from './compare'
import { type Row, timeRow } from './table'

const SLOW_DOWN = 4
const ROUNDS = 3

/** The long table of a report grows as the reader gets there: its last stretch against its first one. */
export async function measureTable(): Promise<Row> {
  const server = await serveBuild(cachedBuild('switcher'))
  const device = await openDevice()
  try {
    const { page, context } = await device.start({ viewport: PHONE, reducedMotion: 'no-preference' })
    await page.goto(server.url)
    const bridge: Bridge = await page.evaluateHandle("import('/bridge.js')")
    await bridge.evaluate((app) => app.setUp({ autoLockMinutes: 0 }, false))
    // Such amounts leave the names too little room, so that the table takes smaller type.
    await pageDatabase(async () => bridge).exec(`
      WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 1500)
      INSERT INTO products (id, name, price, cost_price, created_at, updated_at)
      SELECT 'p' || i, 'Kulkas dua pintu ' || i, 12500000 + i * 1000, 11000000, 1, 1 FROM n`)
    await bridge.evaluate((app) => app.enter('OWNER'))
    const devTools = await context.newCDPSession(page)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN })

    const pairs: [number, number][] = []
    for (let round = 0; round < ROUNDS; round++) {
      await bridge.evaluate((app) => app.open('/report/product-margin'))
      await bridge.evaluate((app) => app.settle())
      const times = await page.evaluate(timeStretches)
      pairs.push([times.at(-1) ?? Number.NaN, times[0] ?? Number.NaN])
      await bridge.evaluate((app) => app.open('/'))
      await bridge.evaluate((app) => app.settle())
    }
    const name = 'Last stretch of a table of 1,500 rows, CPU 4 times slower'
    return timeRow(name, summarise(pairs), 'its first one', 2)
  } finally {
    await device.discard()
    await server.stop()
  }
}

/** Runs in the page. Each time reaches from the scroll to the table's end to the frame that shows more of it. */
async function timeStretches(): Promise<number[]> {
  const rows = document.querySelector('tbody')?.rows
  if (!rows) throw new Error('No table')
  const times: number[] = []
  while (rows.length < 1500) {
    const drawn = rows.length
    const start = performance.now()
    rows[drawn - 1]?.scrollIntoView()
    while (rows.length === drawn) await new Promise(requestAnimationFrame)
    // The table looks whether its type still fits once the new rows have their place.
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame)
    await new Promise((resolve) => setTimeout(resolve))
    times.push(performance.now() - start)
  }
  return times
}
