import { existsSync } from 'node:fs'
import { expect } from '@playwright/test'
import { BOOKING_MODES } from '../src/core/edition/booking-mode'
import { EDITION_IDS, EDITIONS } from '../src/core/edition/editions'
import { DESKTOP, PHONE } from './rig/device'
import type { Shop, ShopOptions } from './rig/shop'
import { test } from './rig/test'

const SHOPS = EDITION_IDS.flatMap((edition): ShopOptions[] =>
  EDITIONS[edition].modes ? BOOKING_MODES.map((bookingMode) => ({ edition, bookingMode })) : [{ edition }],
)

// Most pages are common to all, so by turns they are seen in both sizes and both languages.
for (const [index, options] of SHOPS.entries()) {
  test(`every page of ${Object.values(options).join(' ')} opens`, async ({ openShop, problems }) => {
    test.slow()
    const shop = await openShop({
      ...options,
      viewport: index % 2 === 0 ? PHONE : DESKTOP,
      language: index % 3 === 2 ? 'en' : 'id',
    })
    const bridge = await shop.bridge()
    const paths = await bridge.evaluate((page) => page.reachablePaths())
    expect(paths).toEqual(expect.arrayContaining(['/', '/expenses', '/expense/new', '/expense/unknown']))

    await walk(shop, paths, problems)
  })

  if (!existsSync(new URL(`../src/demo/${options.edition}/demo-set.ts`, import.meta.url))) continue
  test(`every report of ${Object.values(options).join(' ')} opens on its demo data`, async ({
    openShop,
    problems,
  }) => {
    test.slow()
    const shop = await openShop({ ...options, demo: true, viewport: index % 2 === 0 ? PHONE : DESKTOP })
    const paths = await (await shop.bridge()).evaluate((page) => page.reportPaths())
    expect(paths).toContain('/report/sales-trend')
    await walk(shop, paths, problems)
  })
}

async function walk(shop: Shop, paths: readonly string[], problems: { list(): unknown[] }) {
  const bridge = await shop.bridge()
  for (const path of paths) {
    await test.step(path, async () => {
      await shop.open(path)
      // A load that fails is shown and recorded, never thrown.
      const recorded = await bridge.evaluate((page) => page.recordedError())
      expect({ path, recorded, problems: problems.list() }).toEqual({ path, recorded: null, problems: [] })
    })
  }
}
