/*
 * Sends a monkey through every chosen shop and sums up what came of it. The outings form one
 * queue, which several browsers empty side by side against a single server and a single bundle of
 * the page script. Each outing leaves a trail file and a few printed lines as soon as it ends; the
 * totals follow when all are through.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { chromium } from 'playwright-core'
import { build } from 'vite'
import { DEVICE, PAGE_BROWSER } from '../../e2e/rig/device'
import { resetFixtureClock } from '../../e2e/rig/fixture-clock'
import type { ShopOptions } from '../../e2e/rig/shop'
import { cachedBuild } from '../../scripts/cached-build.mjs'
import { serveBuild } from '../../scripts/serve.mjs'
import { BOOKING_MODES } from '../../src/core/edition/booking-mode'
import { EDITION_IDS, EDITIONS } from '../../src/core/edition/editions'
import { type Outcome, type Outing, roam } from './roam'

const FOLDER = '.cache/test-results/monkey'

/**
 * An edition with booking modes gives one shop for each mode, any other a single shop.
 */
const SHOPS = EDITION_IDS.flatMap((edition): ShopOptions[] =>
  EDITIONS[edition].modes ? BOOKING_MODES.map((bookingMode) => ({ edition, bookingMode })) : [{ edition }],
)

/** Lets a monkey loose in the demo shop of every edition. A fault that it finds fails the run. */
export async function runMonkey(): Promise<string[]> {
  // Comes first, so that a wrong setting throws before anything is built or started. The length is
  // taken now because the queue is empty at the end.
  const waiting = chosenOutings()
  const count = waiting.length
  // Node has to write and reckon dates in the same zone as the browser.
  process.env.TZ = DEVICE.timezoneId
  mkdirSync(FOLDER, { recursive: true })
  const [server, script] = [await serveBuild(cachedBuild('switcher')), await bundlePage()]
  const outcomes: Outcome[] = []
  const start = performance.now()

  async function workThrough() {
    const browser = await chromium.launch(PAGE_BROWSER)
    try {
      // Taking from the queue is synchronous, so no two browsers can get the same outing, and a
      // slow shop holds up only its own browser.
      for (let outing = waiting.shift(); outing; outing = waiting.shift()) {
        const outcome = await roam({ browser, url: server.url, script, folder: FOLDER }, outing)
        outcomes.push(outcome)
        tell(outing, outcome)
      }
    } finally {
      await browser.close()
    }
  }
  try {
    // Half the cores, but no more browsers than shops: 8 cores give 4 browsers, or 2 if only 2
    // shops are chosen.
    const browsers = Math.min(count, setting('BROWSERS', Math.ceil(availableParallelism() / 2)))
    await Promise.all(Array.from({ length: browsers }, workThrough))
  } finally {
    resetFixtureClock()
    await server.stop()
  }

  const sum = (of: (outcome: Outcome) => number) =>
    outcomes.reduce((total, outcome) => total + of(outcome), 0)
  const routes = new Set(outcomes.flatMap((outcome) => [...outcome.routes]))
  const faults = sum((outcome) => outcome.faults.length)
  // Only the exit code is set, so the remaining output is still written.
  if (faults > 0) process.exitCode = 1
  return [
    `The monkey took ${sum(({ steps }) => steps)} steps in ${count} shops in ` +
      `${Math.round((performance.now() - start) / 1000)} s, saw ${routes.size} routes, made ` +
      `${sum(({ sales }) => sales)} sales and found ${faults} faults. Its trails are in ${FOLDER}.`,
  ]
}

function chosenOutings(): Outing[] {
  const [seed, steps] = [setting('SEED', 1), setting('STEPS', 600)]
  // The values are joined in the order of their keys: edition booking with mode WORK_ORDER becomes
  // "booking-work_order". TRADE_BOOKS is looked up by this name, so the two must agree.
  const all = SHOPS.map((shop) => ({ name: Object.values(shop).join('-').toLowerCase(), shop, seed, steps }))
  const wanted = process.env.SHOPS?.split(',')
  if (!wanted) return all
  return wanted.flatMap((word) => {
    // A word may be a full name or an edition, so "booking" takes all its modes. A shop that two
    // words match is played twice.
    const found = all.filter(({ name, shop }) => word === name || word === shop.edition)
    if (found.length === 0)
      throw new Error(`No such shop: ${word}. Take ${all.map(({ name }) => name).join(', ')}.`)
    return found
  })
}

function setting(name: string, usual: number): number {
  // Unset and empty both take the usual value, but "0" is a non-empty string and so reaches the
  // check, which refuses it along with 1.5 and words.
  const value = Number(process.env[name] || usual)
  if (!Number.isInteger(value) || value < 1) throw new Error(`${name} must be a whole number above 0`)
  return value
}

function tell({ name, seed, steps }: Outing, outcome: Outcome) {
  // Tables that shrank or stayed the same are left out, and the most grown come first.
  const grown = [...outcome.grown].filter(([, rows]) => rows > 0).sort(([, a], [, b]) => b - a)
  const rows = grown.reduce((sum, [, count]) => sum + count, 0)
  const tables = grown.map(([table, count]) => `${table} +${count}`).join(', ')
  // Written even when nothing went wrong; a second run with the same shop and seed replaces it.
  writeFileSync(`${FOLDER}/${name}-${seed}.txt`, [...outcome.trail, tables, ...outcome.faults, ''].join('\n'))
  const lines = [
    `${name.padEnd(20)} ${outcome.steps} steps, ${outcome.routes.size} routes, ${outcome.saves} saves, ` +
      `${outcome.sales} sales, ${rows} new rows in ${grown.length} tables`,
    ...outcome.faults,
  ]
  if (outcome.faults.length > 0)
    lines.push(`  Again: SHOPS=${name} SEED=${seed} STEPS=${steps} npm run bench -- monkey`)
  process.stdout.write(`${lines.join('\n')}\n`)
}

/**
 * Bundles the page's code in memory into one script that declares monkeyPage, the name that roam
 * puts on globalThis. The project's own Vite configuration is left aside.
 */
async function bundlePage(): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    build: {
      write: false,
      minify: false,
      lib: { entry: 'bench/monkey/page/monkey.ts', name: 'monkeyPage', formats: ['iife'] },
    },
  })
  // Vite may return one result, a list of them or a watcher; flat evens out the first two, and the
  // check for output rules out the last.
  const [bundle] = [built].flat()
  if (!bundle || !('output' in bundle)) throw new Error('The monkey was not bundled')
  return bundle.output[0].code
}
