/*
 * Runs the same checks on the demo set of each edition that has one: the books balance, a
 * replacement leaves only the demo, and a used shop is refused. Sets are found by their folders,
 * so a new one is tested without a change here.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { addProduct } from '../catalog/testing/catalog-fixtures'
import type { Statements } from '../core/database/database'
import { EDITIONS } from '../core/edition/editions'
import { DEFAULT_SETTINGS } from '../core/shop/settings-store'
import { runAs } from '../core/testing/test-edition'
import { openTestShop } from '../core/testing/test-shop'
import { figureFaults } from '../editions/testing/book-keeper/book-keeper'
import { translate } from '../i18n/translate'
import { checkBooks } from '../sales/testing/check-books'
import { type DemoSet, loadDemoSet } from './demo-sets'
import type { DemoSeedOptions } from './seed-frame'
import { WIPE_ORDER } from './wipe-store'

/**
 * Only the paths are used; the modules stay unloaded until `loadDemoSet` picks one.
 */
const FOLDERS = Object.keys(import.meta.glob('./*/demo-set.ts'))
const WITH_A_SET = Object.values(EDITIONS).filter(({ id }) => FOLDERS.includes(`./${id}/demo-set.ts`))

afterEach(() => void vi.useRealTimers())

describe.each(WITH_A_SET)('the demo set of $id', ({ id }) => {
  async function openShop() {
    // The edition has to be set first, as `loadDemoSet` chooses by it.
    runAs(id)
    const db = await openTestShop()
    const set: DemoSet | null = await loadDemoSet()
    if (!set) throw new Error('It does not load')
    return { db, set, seed: (options: DemoSeedOptions) => set.seed(db, null, options, DEFAULT_SETTINGS) }
  }

  // An ordinary afternoon, half a minute after a midnight early in the month, and the last minute
  // of a year: times at which hours of today or days ago cross a border.
  test.each(['2026-03-10T14:30', '2026-03-02T00:00:30', '2026-12-31T23:59'])(
    'balances at %s',
    async (time) => {
      // Only the date is faked; real timers keep running, so awaited work cannot hang on them.
      vi.useFakeTimers({ toFake: ['Date'], now: new Date(time) })
      const { db, set, seed } = await openShop()
      const { counts } = await seed({})
      expect([...(await checkBooks(db)), ...(await figureFaults(db))]).toEqual([])
      // A brace left in the text means that the counts lack one of its placeholders.
      expect(translate('en', set.doneKey, counts)).not.toContain('{')
    },
  )

  test('replaces a shop with itself and nothing else, and its progress only rises', async () => {
    const { db, seed } = await openShop()
    // Both runs share one `now`, so that they write the same number of rows.
    const now = Date.now()
    await seed({ now })
    const rows = await countRows(db)
    // This product must be gone after the replacement, or the counts differ.
    await addProduct(db)
    const progress: number[] = []
    await seed({ now, replace: true, onProgress: async (fraction) => void progress.push(fraction) })

    expect(await countRows(db)).toEqual(rows)
    expect(progress).toEqual(progress.toSorted((a, b) => a - b))
    expect(progress.at(-1)).toBeGreaterThanOrEqual(0.9)
  })

  test('does not mix into a shop that once had a product', async () => {
    const { db, seed } = await openShop()
    await addProduct(db)
    // Marked as deleted, the row still shows that the shop was used.
    await db.run('UPDATE products SET deleted_at = 1')
    const rows = await countRows(db)
    await expect(seed({})).rejects.toThrow('Demo data needs an empty shop')
    // The refusal must come before anything is written.
    expect(await countRows(db)).toEqual(rows)
  })
})

/**
 * Gives one row with a count for each table. Coupons and tiers are added to the wipe list so that
 * a change in them would show too.
 */
function countRows(db: Statements) {
  const tables = [...WIPE_ORDER, 'coupons', 'membership_tiers']
  return db.getFirst(
    `SELECT ${tables.map((table) => `(SELECT COUNT(*) FROM ${table}) AS ${table}`).join(', ')}`,
  )
}
