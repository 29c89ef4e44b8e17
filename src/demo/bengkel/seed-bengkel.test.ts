/*
 * Seeds the workshop demo at a fixed noon into a test shop and reads it back through the stores
 * for open work orders, reminders and sold parts. So it checks that the seeded rows mean the same
 * to the program as real ones.
 */
import { expect, test } from 'vitest'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { openTestShop } from '../../core/testing/test-shop'
import { loadTomorrowReminders } from '../../customers/reminders/reminder-store'
import { march } from '../../editions/booking/testing/booking-fixtures'
import { listOpenWorkOrders } from '../../editions/workorder/orders/work-order-store'
import { loadPartRows } from '../../editions/workorder/reports/sold-lines-store'
import { SERVICE_REMINDERS } from '../../editions/workorder/vehicles/service-reminders'
import { demoSet } from './demo-set'

test('the workshop has a service at each step, two vehicles to remind of, and its parts sold from stock', async () => {
  const db = await openTestShop()
  const now = march(10, 12)
  const { settings } = await demoSet.seed(db, null, { now }, { ...DEFAULT_SETTINGS, staffNames: 'Joko' })
  // Staff names were passed in, so the set must not offer its own.
  expect(settings).toBeUndefined()
  // A matched array must also agree in length, so the two finished services may not appear here.
  // They take no number of this day either, which starts at 001.
  expect(await listOpenWorkOrders(db)).toMatchObject([
    {
      number: 'T-20260310-001',
      status: 'READY',
      total: 208_000,
      readyAt: march(10, 11),
      servis: { nextServiceKm: 32_100 },
    },
    { number: 'T-20260310-002', status: 'IN_PROGRESS', total: 119_000 },
    { number: 'T-20260310-003', status: 'RECEIVED', total: 120_000, deposit: 50_000 },
  ])
  // One vehicle is three days overdue, the other is due tomorrow.
  expect(await loadTomorrowReminders(db, [SERVICE_REMINDERS], '', now)).toMatchObject([
    { at: march(7) },
    { at: march(11) },
  ])
  // Each seeded line sells one piece, so a qty of 2 comes from two lines.
  expect(await loadPartRows(db, { from: 0, to: now })).toMatchObject([
    { qty: 2, stock: 22 },
    { qty: 1, stock: 11 },
  ])
})
