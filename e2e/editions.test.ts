/*
 * Takes every edition through a real build, a local server and a browser, from first set-up to the
 * list of reports, so that one which does not start or shows the wrong name is noticed.
 */
import { expect } from '@playwright/test'
import { cachedBuild } from '../scripts/cached-build.mjs'
import { serveBuild } from '../scripts/serve.mjs'
import { EDITION_IDS, EDITIONS } from '../src/core/edition/editions'
import { button } from './rig/counter'
import { setUpShop } from './rig/steps'
import { test } from './rig/test'

for (const edition of EDITION_IDS) {
  test(`the build of ${edition} starts, is set up and lists its reports`, async ({ page }) => {
    // Triples the time limit, as the build may have to be made first.
    test.slow()
    const app = await serveBuild(cachedBuild(edition))
    try {
      await page.goto(app.url)
      await expect(page).toHaveTitle(EDITIONS[edition].appName)
      await setUpShop(page)
      await expect(button(page, 'Buka kasir')).toBeVisible()

      await page.getByRole('navigation').getByRole('button').last().click()
      await expect(page.getByRole('img', { name: EDITIONS[edition].appName })).toBeVisible()
      await button(page, 'Semua laporan').click()
      await expect(page.getByRole('button', { name: /^Ringkasan penjualan/ })).toBeVisible()
    } finally {
      // The page goes first, so that it asks nothing of a server that is stopping.
      await page.close()
      await app.stop()
    }
  })
}
