/*
 * Opens the pages of each kind of shop in a browser and stops at the first one that leaves an
 * error behind. The running page tells through the bridge which paths it can reach, so no full
 * list is kept here. Both sorts of test hand such a list to one walk, which opens a path, lets a
 * callback look at it and then expects nothing to have been recorded. The callback opens help in
 * the plain shops and checks accessibility in the demo ones.
 */
import { existsSync } from 'node:fs'
import { expect } from '@playwright/test'
import { BOOKING_MODES } from '../src/core/edition/booking-mode'
import { EDITION_IDS, EDITIONS } from '../src/core/edition/editions'
import { featuresFor } from '../src/core/edition/features'
import { ROUTE_RULES } from '../src/core/routes/route-table'
import { createPathMatcher } from '../src/platform/navigation/paths'
import { expectAccessible } from './rig/accessibility'
import { DESKTOP, PHONE } from './rig/device'
import { withRecord } from './rig/record-paths'
import type { Shop, ShopOptions } from './rig/shop'
import { test } from './rig/test'

/**
 * An edition with modes gives one shop for each booking mode, the others a single shop without
 * one. The position in this list decides device, role and language below, so an entry added in the
 * middle shifts those after it.
 */
const SHOPS = EDITION_IDS.flatMap((edition): ShopOptions[] =>
  EDITIONS[edition].modes ? BOOKING_MODES.map((bookingMode) => ({ edition, bookingMode })) : [{ edition }],
)

// Most pages are common to all, so by turns they are seen in both sizes, both languages and both roles.
for (const [index, options] of SHOPS.entries()) {
  test(`every page of ${Object.values(options).join(' ')} opens`, async ({ openShop, problems }) => {
    test.slow()
    // Index 2 is a cashier on a phone in English, index 3 a cashier on a desktop in Indonesian,
    // and index 4 an owner on a phone again.
    const role = index % 4 < 2 ? 'OWNER' : 'CASHIER'
    const shop = await openShop({
      ...options,
      role,
      viewport: index % 2 === 0 ? PHONE : DESKTOP,
      language: index % 3 === 2 ? 'en' : 'id',
    })
    const bridge = await shop.bridge()
    const paths = await bridge.evaluate((page) => page.reachablePaths())
    // Without this an empty list would pass, as the walk would have nothing to open.
    expect(paths).toEqual(expect.arrayContaining(['/', '/expenses', '/expense/new', '/expense/unknown']))

    const openHelp = openHelpOnce(shop)
    await walk(shop, paths, problems, openHelp)
    if (role === 'OWNER') return

    await bridge.evaluate((page) => page.enter('OWNER'))
    const all = await bridge.evaluate((page) => page.reachablePaths())
    const ownerOnly = all.filter((path) => !paths.includes(path))
    expect(ownerOnly).toEqual(expect.arrayContaining(['/backup', '/settings', '/report/sales-trend']))
    await walk(shop, ownerOnly, problems, openHelp)
  })

  // This skips only the demo test; the walk above is registered by then.
  if (!existsSync(new URL(`../src/demo/${options.edition}/demo-set.ts`, import.meta.url))) continue
  test(`every report of ${Object.values(options).join(' ')} opens on its demo data, and its own pages are accessible`, async ({
    openShop,
    problems,
  }) => {
    test.slow()
    const shop = await openShop({ ...options, demo: true, viewport: index % 2 === 0 ? PHONE : DESKTOP })
    const bridge = await shop.bridge()
    const reports = await bridge.evaluate((page) => page.reportPaths())
    expect(reports).toContain('/report/sales-trend')

    // A page is checked in the first shop that has it; every trade draws the cashier tab in its own way.
    const earlier = SHOPS.slice(0, index).map((other) =>
      featuresFor(EDITIONS[other.edition ?? 'retail'], other),
    )
    const own = await bridge.evaluate((page, others) => page.reachablePaths(others), earlier)
    // The home page is checked in every shop, even where an earlier one had it. Reports outside
    // this set are opened too, but not checked for accessibility.
    const checked = new Set(['/', ...(await Promise.all(own.map((path) => withRecord(shop, path))))])
    await walk(shop, [...new Set([...checked, ...reports])], problems, async (path) => {
      if (checked.has(path)) await expectAccessible(shop.page)
    })
  })
}

async function walk(
  shop: Shop,
  paths: readonly string[],
  problems: { list(): unknown[] },
  visit: (path: string) => Promise<void>,
) {
  const bridge = await shop.bridge()
  for (const path of paths) {
    await test.step(path, async () => {
      await shop.open(path)
      await visit(path)
      // A load that fails is shown and recorded, never thrown.
      const recorded = await bridge.evaluate((page) => page.recordedError())
      // With the path on both sides, a failure names its page.
      expect({ path, recorded, problems: problems.list() }).toEqual({ path, recorded: null, problems: [] })
    })
  }
}

/** Opens the help of each page the first time that the walk comes by. */
function openHelpOnce({ page }: Shop) {
  const match = createPathMatcher(Object.keys(ROUTE_RULES))
  // Names put in beforehand count as seen, so this walk opens no help on these three.
  const seen = new Set<string | undefined>(['help', 'sale/[id]', 'settings/dev-edition'])
  return async (path: string) => {
    // Returning before the name is added leaves the help to a later path of the same route.
    const name = match(path)?.name
    // A page whose record is unknown may have closed itself.
    if (seen.has(name) || match(new URL(page.url()).pathname)?.name !== name) return
    seen.add(name)
    await page.getByRole('button', { name: /^(Bantuan halaman ini|Help for this page)$/ }).click()
    const sheet = page.getByRole('dialog')
    await expect(sheet.getByRole('heading', { name: /^(Cara pakai|How to use it)$/ })).toBeVisible()
    await expect(sheet).not.toContainText(/help\.[a-z]/)
    await page.keyboard.press('Escape')
    await expect(sheet).toBeHidden()
  }
}
