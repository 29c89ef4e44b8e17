/*
 * Tests the test rig itself, so that other tests can rely on it. Fixtures must write into the
 * database that the page uses, at the page's time; pages closed to a role must be reported; errors
 * and untranslated keys on a page must be noticed; and the build for shops must not contain the
 * bridge.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect } from '@playwright/test'
import { addProduct, readProduct } from '../src/catalog/testing/catalog-fixtures'
import { inTransaction } from '../src/core/database/database'
import { lineOf, sell } from '../src/sales/testing/sale-fixtures'
import { test } from './rig/test'

test('fixtures write into the shop of the page, at its time, wholly or not at all', async ({ openShop }) => {
  const shop = await openShop({ now: '2026-03-10T09:00' })
  const product = await addProduct(shop.db, { stock: 5 })
  await sell(shop.db, { lines: [lineOf(product)] })
  // The update hits every product and then the transaction fails. The stock must still be 4 below,
  // the 5 less the one sold, and not 0.
  const broken = inTransaction(shop.db, async (tx) => {
    await tx.run('UPDATE products SET stock = 0')
    throw new Error('Given up')
  })
  await expect(broken).rejects.toThrow('Given up')

  await shop.restart()
  expect((await readProduct(shop.db, product.id)).stock).toBe(4)
  const order = await shop.db.getFirst<{ at: number }>('SELECT created_at AS at FROM orders')
  const day = await shop.page.evaluate(() => new Date().toDateString())
  // The fixture's sale has to carry the page's date, not that of the machine running the test.
  expect([day, new Date(order?.at ?? 0).toDateString()]).toEqual(['Tue Mar 10 2026', 'Tue Mar 10 2026'])
  await shop.expectBalancedBooks()
})

test('a cashier is kept from the settings', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'kos', role: 'CASHIER', language: 'en' })
  await shop.open('/kos')
  await shop.open('/expenses')
  await expect(page.getByRole('heading', { name: 'Expenses' }).first()).toBeVisible()
  await expect(shop.open('/settings')).rejects.toThrow('no page that this user can reach')
})

test('errors and bare keys are noticed', async ({ openShop, page, problems }) => {
  await openShop()
  await page.evaluate(() => {
    // Only the first of these is a text key; "backup.zip" has the same shape but must not be
    // reported.
    document.body.append('Total: common.nothing, backup.zip')
    reportError(new Error('On purpose'))
  })
  await expect
    .poll(() => problems.list().sort())
    .toEqual(['Bare text key: common.nothing', expect.stringContaining('On purpose')])
  problems.allow(/common\.nothing|On purpose/)
})

test("a shop's build has no bridge", ({ retailBuild }) => {
  const files = readdirSync(retailBuild, { recursive: true, encoding: 'utf8' })
  const scripts = files.filter((file) => file.endsWith('.js'))
  // Guards the next check, which an empty list of scripts would pass as well.
  expect(scripts).toContain('sw.js')
  expect(scripts.filter((file) => readFileSync(join(retailBuild, file)).includes('callPrinter'))).toEqual([])
})
