import { expect, test } from 'vitest'
import type { BookingMode } from '../core/edition/booking-mode'
import { EDITIONS, type EditionId, type FeatureName } from '../core/edition/editions'
import { featuresFor } from '../core/edition/features'
import type { ReportList } from './frame/report-slots'
import { dealGroups, findReport, reportsByGroup, reportsOf } from './report-registry'

interface Plug {
  reports?: { lists?: readonly { anyOf: readonly FeatureName[]; load(): Promise<ReportList> }[] }
}

const plugs = import.meta.glob<Plug>('../editions/*/plug.ts', { eager: true, import: 'plug' })

async function reportsWith(has: (name: FeatureName) => boolean) {
  const entries = Object.values(plugs).flatMap((plug) => plug.reports?.lists ?? [])
  const lists = await Promise.all(entries.filter(({ anyOf }) => anyOf.some(has)).map((entry) => entry.load()))
  return reportsOf({ lists })
}

async function hubOf(edition: EditionId, bookingMode?: BookingMode) {
  const features = featuresFor(EDITIONS[edition], { bookingMode })
  const has = (name: FeatureName) => features[name] === true
  return reportsByGroup(has, await reportsWith(has))
}

const COMMON = 'sales 6, finance 5, stock 6, customers 4'

test.each<[EditionId, string]>([
  ['retail', COMMON],
  ['fnb', `${COMMON}, fnb 7`],
  ['rental', `${COMMON}, rental 7`],
  ['konter', `${COMMON}, konter 4`],
  ['kos', `${COMMON}, kos 4`],
  ['emas', `${COMMON}, emas 4`],
  ['arena', `${COMMON}, arena 4`],
  ['booking', `${COMMON}, booking 3`],
  ['laundry', `${COMMON}, booking 3, workorders 6`],
  ['preorder', `${COMMON}, booking 2, workorders 6`],
  ['bengkel', `${COMMON}, booking 3, workorders 6, bengkel 4`],
  ['obat', 'sales 6, finance 5, stock 10, customers 4'],
  ['devuveruv', 'sales 6, finance 5, stock 7, customers 4'],
  ['agen', 'sales 6, finance 5, stock 6, customers 5, agen 6'],
  ['bangunan', 'sales 7, finance 5, stock 6, customers 5, agen 3'],
])('the hub of %s lists %s', async (edition, groups) => {
  const hub = await hubOf(edition)
  expect(hub.map(({ group, reports }) => `${group} ${reports.length}`).join(', ')).toBe(groups)
})

test('plugged reports stand between the common ones', async () => {
  const customersOf = async (edition: EditionId) =>
    (await hubOf(edition)).find(({ group }) => group === 'customers')?.reports.map(({ id }) => id)
  const retail = ['top-customers', 'members-points', 'kasbon-aging']
  expect(await customersOf('agen')).toEqual(['discounts', 'sales-customers', ...retail])
  expect(await customersOf('bangunan')).toEqual(['discounts', ...retail, 'tempo-customers'])
})

test('an id finds exactly one report', async () => {
  const reports = await reportsWith(() => true)
  expect(new Set(reports.map(({ id }) => id)).size).toBe(reports.length)
  expect(findReport('kos-income', reports)?.group).toBe('kos')
  expect(findReport('Kos-Income', reports)).toBeUndefined()
})

test('two columns come out about equally long', async () => {
  const columns = dealGroups(await hubOf('retail')).map((column) => column.map(({ group }) => group))
  expect(columns).toEqual([
    ['sales', 'customers'],
    ['finance', 'stock'],
  ])
})
