/*
 * Makes sure that no report with amounts escapes the comparison with the books, and that the
 * comparison itself notices a wrong figure. The first test gathers the reports of each edition and
 * looks for their ids among the pages that were read; the second feeds made-up figures for one
 * sale of 10,000.
 */
import { expect, test } from 'vitest'
import { EDITION_IDS, type FeatureName } from '../../../core/edition/editions'
import { hasFeature } from '../../../core/edition/features'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import type { ReportList } from '../../../reports/frame/report-slots'
import { reportsOf } from '../../../reports/report-registry'
import { sell } from '../../../sales/testing/sale-fixtures'
import { readPages } from './book-keeper'
import { amounts, wrongFigures } from './figures'

const ALL = { from: 0, to: Number.MAX_SAFE_INTEGER, offsetMs: 0 }

/** They tell times and dates. Only a pharmacy's expiry dates are of whole batches. */
const WITHOUT_AMOUNTS = ['bengkel-due', 'rental-utilisation', 'stock-expiry']

/**
 * Loaded eagerly from every edition's folder, so the lists of a new plug are checked without being
 * named here.
 */
const plugs = import.meta.glob<{ reports?: { lists?: readonly ListEntry[] } }>('../../*/plug.ts', {
  eager: true,
  import: 'plug',
})
interface ListEntry {
  anyOf: readonly FeatureName[]
  load(): Promise<ReportList>
}

test.each(EDITION_IDS)('every report of %s is held against the books', async (edition) => {
  runAs(edition)
  const db = await openTestShop()
  const entries = Object.values(plugs).flatMap((plug) => plug.reports?.lists ?? [])
  const lists = await Promise.all(
    entries.filter(({ anyOf }) => anyOf.some(hasFeature)).map((entry) => entry.load()),
  )
  const pages = await readPages(db, ALL)
  // Only the ids of the pages matter here, not their amounts, so the shop needs no sales.
  const unbooked = reportsOf({ lists }).filter(
    ({ id, requires = [] }) =>
      requires.every(hasFeature) && !WITHOUT_AMOUNTS.includes(id) && !Object.keys(pages).includes(id),
  )
  const hint = 'name the figures of these reports to the book-keeper, in a file beside this test'
  expect(
    unbooked.map(({ id }) => id),
    hint,
  ).toEqual([])
})

test('a figure that differs from the books is named', async () => {
  const db = await openTestShop()
  await sell(db)
  const byMethod = 'SELECT method, SUM(amount) FROM parts GROUP BY method'
  const tell = (revenue: number, method: string) =>
    wrongFigures(db, ALL, {
      tab: {
        revenue: [revenue, 'SELECT SUM(kept) FROM sold'],
        'paid by': [amounts([{ method, revenue }], 'method', 'revenue'), byMethod],
      },
    })
  expect(await tell(10_000, 'CASH')).toEqual([])
  // One too many is wrong twice: in the revenue and in the cash.
  expect(await tell(10_001, 'CASH')).toHaveLength(2)
  // The revenue is right but stands under the wrong method, so both names are told, each with 0 on
  // the side that lacks it.
  expect(await tell(10_000, 'KASBON')).toEqual([
    'tab, paid by CASH: 0, by the books 10000',
    'tab, paid by KASBON: 10000, by the books 0',
  ])
})
