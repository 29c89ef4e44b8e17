/*
 * Checks which reports each edition offers and in what order, using the real plugs of the editions
 * instead of made-up lists. `hubOf` goes the whole way: features of the edition, lists to load,
 * then groups for the hub. The last test needs only the lengths of groups and builds them by hand.
 */
import { expect, test } from 'vitest'
import type { BookingMode } from '../core/edition/booking-mode'
import { EDITIONS, type EditionId, type FeatureName } from '../core/edition/editions'
import { featuresFor } from '../core/edition/features'
import type { ReportList } from './frame/report-slots'
import { dealGroups, findReport, reportsByGroup, reportsOf } from './report-registry'

/**
 * Just the part of a plug that matters here; a plug may come without reports.
 */
interface Plug {
  reports?: { lists?: readonly { anyOf: readonly FeatureName[]; load(): Promise<ReportList> }[] }
}

/**
 * Eager loading gives the plugs themselves, keyed by path, rather than functions that import them.
 * A new edition folder with a `plug.ts` joins by itself.
 */
const plugs = import.meta.glob<Plug>('../editions/*/plug.ts', { eager: true, import: 'plug' })

async function reportsWith(has: (name: FeatureName) => boolean) {
  const entries = Object.values(plugs).flatMap((plug) => plug.reports?.lists ?? [])
  // One enabled feature out of `anyOf` is enough for a list to be loaded; its single reports are
  // still filtered by their own requirements later.
  const lists = await Promise.all(entries.filter(({ anyOf }) => anyOf.some(has)).map((entry) => entry.load()))
  return reportsOf({ lists })
}

async function hubOf(edition: EditionId, bookingMode?: BookingMode) {
  const features = featuresFor(EDITIONS[edition], { bookingMode })
  const has = (name: FeatureName) => features[name] === true
  // The same test picks the lists and filters the reports, so both steps see the same features.
  return reportsByGroup(has, await reportsWith(has))
}

const COMMON = ['sales', 'finance', 'stock', 'customers']

test.each<[EditionId, string[]]>([
  ['retail', []],
  ['obat', []],
  ['fnb', ['fnb']],
  ['rental', ['rental']],
  ['booking', ['booking']],
  ['laundry', ['booking', 'workorders']],
  ['bengkel', ['booking', 'workorders', 'bengkel']],
  ['bangunan', ['agen']],
])('the hub of %s has the groups of its trade behind the common ones', async (edition, own) => {
  // Exact equality also rules out groups of other trades and a changed order.
  expect((await hubOf(edition)).map(({ group }) => group)).toEqual([...COMMON, ...own])
})

test.each<[id: string, has: EditionId, hasNot: EditionId]>([
  ['tempo-customers', 'bangunan', 'agen'],
  ['sales-customers', 'agen', 'bangunan'],
])('%s is a report of %s and not of %s', async (id, has, hasNot) => {
  const idsOf = async (edition: EditionId) =>
    (await hubOf(edition)).flatMap(({ reports }) => reports.map((report) => report.id))
  expect(await idsOf(has)).toContain(id)
  expect(await idsOf(hasNot)).not.toContain(id)
})

test('plugged reports stand between the common ones', async () => {
  const customers = (await hubOf('agen')).find(({ group }) => group === 'customers')
  const ids = customers?.reports.map(({ id }) => id) ?? []
  const places = ['discounts', 'sales-customers', 'top-customers'].map((id) => ids.indexOf(id))
  expect(places).toEqual(places.toSorted((a, b) => a - b))
  // A missing report has the place -1, and [-1, 3, 5] would pass as sorted; hence this second
  // check.
  expect(places).not.toContain(-1)
})

test('an id finds exactly one report', async () => {
  // With every feature on, all lists of all editions are together, which is where a doubled id
  // would show.
  const reports = await reportsWith(() => true)
  expect(new Set(reports.map(({ id }) => id)).size).toBe(reports.length)
  expect(findReport('kos-income', reports)?.group).toBe('kos')
  expect(findReport('Kos-Income', reports)).toBeUndefined()
})

test('two columns come out about equally long', async () => {
  const [report] = await reportsWith(() => true)
  if (!report) throw new Error('No report')
  const groups = (
    [
      ['sales', 6],
      ['finance', 5],
      ['stock', 6],
      ['customers', 4],
    ] as const
  ).map(([group, count]) => ({ group, reports: Array.from({ length: count }, () => report) }))
  // With headings, sales puts 7 on the left and finance 6 on the right. Stock goes right (13),
  // customers then left (12).
  expect(dealGroups(groups).map((column) => column.map(({ group }) => group))).toEqual([
    ['sales', 'customers'],
    ['finance', 'stock'],
  ])
})
