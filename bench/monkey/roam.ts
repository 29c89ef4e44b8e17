/*
 * Plays one outing in a demo shop: it opens a browser context, works through four shifts and then
 * visits the reports. Each step is taken by a Monkey object living in the page, which this side
 * drives through a handle and replaces after a reload. What the monkey has learnt travels in the
 * briefing, read out of the old page before the reload and handed to the new one. After every
 * shift the books are checked. Faults from the page, the books and the browser are gathered by
 * their text, each with the last steps before it.
 */
import type { Browser, JSHandle, Page } from 'playwright-core'
import { DESKTOP, DEVICE, PHONE } from '../../e2e/rig/device'
import { Problems } from '../../e2e/rig/problems'
import { shareByDownload } from '../../e2e/rig/sharing'
import { Shop, type ShopOptions } from '../../e2e/rig/shop'
import { CASHIER_PIN } from '../../e2e/rig/steps'
import { addCashier, listCashiers } from '../../src/core/access/user-store'
import type { Statements } from '../../src/core/database/database'
import { HOUR } from '../../src/core/format/day'
import { between, createRandom } from '../../src/core/support/random'
import { mergeTexts } from '../../src/i18n/dictionaries'
import { checkBooks } from '../../src/sales/testing/check-books'
import type { Briefing, Monkey } from './page/monkey'
import { TRADE_BOOKS } from './trade-books'

/**
 * Set by the init script, so it exists only inside the page, in functions passed to evaluate.
 */
declare global {
  var monkeyPage: typeof import('./page/monkey')
}

/**
 * The same outing gives the same draws: they come from seed and name together. The steps are the
 * total of all shifts; visits to the reports come on top.
 */
export interface Outing {
  name: string
  shop: ShopOptions
  seed: number
  steps: number
}

export interface Outcome {
  steps: number
  routes: Set<string>
  /** Steps after which something had been saved. */
  saves: number
  /** By how many rows each table has grown. */
  grown: Map<string, number>
  /**
   * Orders that are not merely held, counted apart from the growth of the tables.
   */
  sales: number
  /** Each with the steps that led to it. */
  faults: string[]
  trail: string[]
}

export interface Ground {
  browser: Browser
  url: string
  /** The bundle of `page/`. */
  script: string
  /** Where the picture of a fault goes. */
  folder: string
}

const OPENING = new Date('2026-03-10T09:00+07:00').getTime()
/** Each shift begins with a restart, some hours after the one before. */
const SHIFTS = [
  { role: 'OWNER', isWide: false, isEnglish: false },
  { role: 'CASHIER', isWide: true, isEnglish: false },
  { role: 'OWNER', isWide: true, isEnglish: true },
  { role: 'OWNER', isWide: false, isEnglish: true },
] as const
/**
 * In both languages, since the shifts switch between them.
 */
const FAILURE_TEXTS = (['id', 'en'] as const).flatMap((locale) => mergeTexts(locale)['common.error'] ?? [])
const STEPS_TOLD = 15

/** Lets a monkey loose in one demo shop. */
export async function roam(ground: Ground, outing: Outing): Promise<Outcome> {
  const context = await ground.browser.newContext({
    ...DEVICE,
    // Drawing is what a step costs most, and a picture of half the size can still be read.
    deviceScaleFactor: 0.5,
    baseURL: ground.url,
    serviceWorkers: 'block',
    acceptDownloads: false,
    permissions: ['clipboard-read', 'clipboard-write'],
  })
  try {
    const problems = new Problems()
    await problems.watch(context)
    await shareByDownload(context)
    // An init script runs anew in each document, so the class is there again after every reload.
    await context.addInitScript(`${ground.script}\nglobalThis.monkeyPage = monkeyPage`)
    context.setDefaultTimeout(120_000)
    return await new Keeper(await context.newPage(), problems, ground, outing).watch()
  } finally {
    await context.close()
  }
}

/** Starts the monkey again after every reload, and writes down what it does and what goes wrong. */
class Keeper {
  private readonly shop: Shop
  private readonly trail: string[] = []
  private readonly routes = new Set<string>()
  /**
   * Keyed by the bare text of the fault, so one that comes up at every step is told once, with the
   * trail of its first time.
   */
  private readonly faults = new Map<string, string>()
  /**
   * Ids of products with the time from which their stock can be checked. Ids are only added, so a
   * product that was untracked once stays exempt.
   */
  private readonly trackedSince: Record<string, number> = {}
  private briefing: Briefing = {
    role: 'OWNER',
    memory: { tries: {}, fruitful: {} },
    failureTexts: FAILURE_TEXTS,
  }
  /**
   * Responses still awaited, one for each request of the page; a failed request counts as null
   * instead of rejecting.
   */
  private readonly fetches: Promise<unknown>[] = []
  private steps = 0
  private saves = 0

  constructor(
    private readonly page: Page,
    private readonly problems: Problems,
    private readonly ground: Ground,
    private readonly outing: Outing,
  ) {
    page.on('request', (request) => this.fetches.push(request.response().catch(() => null)))
    const now = new Date(OPENING).toISOString()
    // Every third seed goes without a printer: 1 and 2 have one, 3 has none.
    this.shop = new Shop(page, { ...outing.shop, demo: true, hasPrinter: outing.seed % 3 > 0, now })
  }

  async watch(): Promise<Outcome> {
    const { shop, trail, routes } = this
    await shop.start()
    // Counted after the start, so that the rows the demo shop begins with are not taken for
    // growth.
    const before = await countRows(shop.db)
    // If the run breaks off, this stays as it is and the growth is told as 0, while steps, trail
    // and faults are kept.
    let after = before
    try {
      await this.playShifts()
      after = await countRows(shop.db)
    } catch (error) {
      // An error ends this outing as a fault among the others, so the caller still gets an outcome
      // and can go on to the next shop.
      await this.note([`The run broke off: ${error}`])
    }
    const grown = new Map([...after].map(([name, count]) => [name, count - (before.get(name) ?? 0)]))
    const sales = grown.get(SALES) ?? 0
    grown.delete(SALES)
    return {
      steps: this.steps,
      routes,
      saves: this.saves,
      grown,
      sales,
      faults: [...this.faults.values()],
      trail,
    }
  }

  private async playShifts() {
    const { seed, steps, name } = this.outing
    // The name is hashed on top of the seed, so that shops with the same seed do not all draw the
    // same numbers.
    const random = createRandom(
      [...name].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), seed),
    )
    // Each flips its column of SHIFTS for the whole outing. Unflipped, the first shift is on a
    // phone in Indonesian; with both flipped it is on a desktop in English.
    const [turnsSize, turnsLanguage] = [random() < 0.5, random() < 0.5]
    let now = OPENING
    await this.noteUntracked()
    for (const [index, { role, isWide, isEnglish }] of SHIFTS.entries()) {
      const [viewport, locale] = [
        isWide === turnsSize ? PHONE : DESKTOP,
        isEnglish === turnsLanguage ? 'id' : 'en',
      ] as const
      this.trail.push(`${role}, ${locale}, ${viewport.width} wide, ${new Date(now).toLocaleString('sv')}`)
      this.briefing.role = role
      // Clock, size and language are set before the restart, so that the reloaded app begins with
      // them.
      await this.shop.setClock(now)
      await this.page.setViewportSize(viewport)
      await this.shop.changeSettings({ locale })
      let monkey = await this.restart()
      // The bounds are running totals, not shares: 600 steps end the four shifts at 150, 300, 450
      // and 600.
      while (this.steps < (steps * (index + 1)) / SHIFTS.length) {
        // Each step gets its own seed from this side, so the draws carry on unbroken when the page
        // is reloaded.
        const needsRestart = await this.step(monkey, between(random, 0, 2 ** 31))
        if (needsRestart) monkey = await this.restart(monkey)
      }
      // The next restart is called without a handle and reloads at once, so what was learnt in
      // this shift has to be fetched here.
      this.briefing = await monkey.evaluate(({ briefing }) => briefing)
      const broken = await checkBooks(this.shop.db, {
        edition: TRADE_BOOKS[name],
        trackedSince: this.trackedSince,
      })
      await this.note(broken.map((claim) => `The books: ${claim}`))
      now += between(random, 3, 40) * HOUR
    }
    // Runs in the role and language of the last shift, which is an owner's.
    await this.readReports()
  }

  /** Whatever odd figure was saved has to pass through them. */
  private async readReports() {
    let monkey = await this.restart()
    for (const path of await (await this.shop.bridge()).evaluate((app) => app.reportPaths())) {
      if (await this.step(monkey, 0, path)) monkey = await this.restart(monkey)
    }
  }

  /**
   * Takes one step and tells whether the monkey has to be started again before the next. The trail
   * line is written before the faults are noted, because a fault quotes the end of the trail and
   * carries the step's number.
   */
  private async step(monkey: JSHandle<Monkey>, seed: number, path?: string): Promise<boolean> {
    await withinTime(this.awaitFetches())
    const step = await withinTime(
      monkey.evaluate((it, { seed, path }) => it.step(seed, path), { seed, path }),
    )
    this.trail.push(`${++this.steps} ${step.told}${step.hasWritten ? ' (saved)' : ''}`)
    this.routes.add(step.route)
    if (step.hasWritten) this.saves++
    // Such a save may have switched off the tracking of a product, and the next check of the books
    // must know.
    if (step.hasWritten && /product/.test(step.told)) await this.noteUntracked()
    await this.note([...step.faults.map((fault) => `${fault}, at ${step.route}`), ...this.problems.list()])
    return step.needsRestart
  }

  /** A sheet whose program is on its way looks like no sheet; racing it would take a replay elsewhere. */
  private async awaitFetches() {
    // Settling can set off new requests, hence the loop. The splice empties the list before the
    // wait, so requests that arrive meanwhile are left for the next round.
    while (this.fetches.length > 0) {
      await Promise.all(this.fetches.splice(0))
      await (await this.shop.bridge()).evaluate((app) => app.settle())
    }
  }

  private async restart(last?: JSHandle<Monkey>): Promise<JSHandle<Monkey>> {
    // The handle dies with the page, so the briefing is read before the reload.
    if (last) this.briefing = await last.evaluate(({ briefing }) => briefing)
    await this.page.reload()
    const { db } = this.shop
    // Looked at on every restart, so that a cashier is there for the CASHIER shift even if the
    // monkey has removed the last one.
    if ((await listCashiers(db)).length === 0) {
      await addCashier(db, { name: 'Budi', pin: CASHIER_PIN, commissionRate: 0, commissionBasis: 'SALES' })
    }
    const bridge = await this.shop.bridge()
    return withinTime(
      bridge.evaluateHandle(async (app, briefing) => {
        await app.enter(briefing.role)
        await app.settle()
        // The object stays in the page, and only a handle to it comes back; the briefing crosses
        // over as a copy, which is why it must be plain data.
        return new monkeyPage.Monkey(app, briefing)
      }, this.briefing),
    )
  }

  /** The books cannot tell whether stock was tracked at the time of a sale. */
  private async noteUntracked() {
    // The largest safe integer lies after every sale, so these products count as never tracked.
    const sql = 'SELECT id FROM products WHERE track_stock = 0 OR status <> 1'
    for (const { id } of await this.shop.db.getAll<{ id: string }>(sql))
      this.trackedSince[id] = Number.MAX_SAFE_INTEGER
  }

  private async note(faults: readonly string[]) {
    const { name, seed } = this.outing
    for (const fault of faults.filter((text) => !this.faults.has(text))) {
      const path = `${this.ground.folder}/${name}-${seed}-${this.steps}.png`
      // A picture that fails must not cost the fault itself, so the error is swallowed.
      await this.page.screenshot({ path, timeout: 10_000 }).catch(() => undefined)
      const told = this.trail.slice(-STEPS_TOLD).map((line) => `    ${line}`)
      this.faults.set(fault, [`${name}, seed ${seed}, step ${this.steps}: ${fault}`, ...told].join('\n'))
    }
  }
}

/**
 * Stands among the table names as a key of countRows; with its space it does not look like one of
 * them.
 */
const SALES = 'sales made'

/**
 * Counts everything in one statement, so that all figures belong to the same moment. Table names
 * go in unquoted and therefore have to be plain identifiers.
 */
async function countRows(db: Statements): Promise<Map<string, number>> {
  const tables = await db.getAll<{ name: string }>("SELECT name FROM sqlite_schema WHERE type = 'table'")
  const counts = await db.getAll<{ name: string; count: number }>(
    [
      `SELECT '${SALES}' AS name, COUNT(*) AS count FROM orders WHERE status <> 'HELD'`,
      ...tables.map(({ name }) => `SELECT '${name}', COUNT(*) FROM ${name}`),
    ].join(' UNION ALL '),
  )
  return new Map(counts.map(({ name, count }) => [name, count]))
}

/** A page that is caught in a loop cannot say so itself. */
function withinTime<T>(work: Promise<T>): Promise<T> {
  // Playwright sets no time limit on evaluate. After 90 seconds this rejects, though the work
  // itself is not cancelled; clearing the timer keeps it from holding the process open.
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The page does not answer')), 90_000)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
