/*
 * Seeds the booking, laundry and bakery sets and compares rows read back by SQL with joined
 * strings. The seed helper opens a new shop on each call, so no case sees another's records. It
 * expects checkBooks to find nothing before it returns the seeder's result with a reader for
 * further queries.
 */
import { expect, test } from 'vitest'
import type { BookingMode } from '../../core/edition/booking-mode'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { openTestShop } from '../../core/testing/test-shop'
import { checkBooks } from '../../sales/testing/check-books'
import { demoSet } from '../booking/demo-set'
import { demoSet as laundry } from '../laundry/demo-set'
import { demoSet as preorder } from '../preorder/demo-set'

/**
 * Without a zone this is read as local time, which the seeders also use for their hours and day
 * numbers.
 */
const now = new Date('2026-03-10T14:30').getTime()
const LINES = `SELECT w.number, w.status, w.deposit, name_snapshot, price, cost_snapshot, qty
  FROM work_order_items i JOIN work_orders w ON w.id = i.work_order_id ORDER BY w.number, sort`

async function seed(set: typeof demoSet, bookingMode: BookingMode, staffNames = '') {
  const db = await openTestShop()
  const result = await set.seed(db, null, { now }, { ...DEFAULT_SETTINGS, bookingMode, staffNames })
  expect(await checkBooks(db)).toEqual([])
  // Joining turns null into an empty string, so '-240|45|0|' ends in a deposit method that is
  // null.
  const rows = async (sql: string) =>
    (await db.getAll<object>(sql)).map((row) => Object.values(row).join('|'))
  return { ...result, rows }
}

test.each([
  {
    mode: 'WALK_IN',
    sql: `SELECT queue_no, status, service_name, price, (SELECT value FROM sequences WHERE name = 'queue-20260310')
      FROM queue_tickets`,
    records: ['1|IN_SERVICE|Potong Rambut|35000|2', '2|WAITING|Cuci Motor · Besar|25000|2'],
  },
  {
    mode: 'APPOINTMENT',
    sql: `SELECT (start_at - ${now}) / 60000, (end_at - start_at) / 60000, deposit, deposit_method FROM appointments`,
    records: ['-270|60|20000|TRANSFER', '-240|45|0|', '-30|60|0|'],
  },
  {
    mode: 'WORK_ORDER',
    sql: LINES,
    records: [
      'T-20260310-001|IN_PROGRESS|10000|Cuci Kering Setrika|7000||3.5',
      'T-20260310-002|READY|0|Bed Cover · Besar|35000||1',
    ],
  },
  {
    mode: 'SESSION',
    sql: 'SELECT capacity, (SELECT TOTAL(seats) FROM session_bookings WHERE session_id = s.id) FROM booking_sessions s',
    records: ['8|3', '2|2', '15|0'],
  },
] as const)('the booking demo follows the mode $mode', async ({ mode, sql, records }) => {
  // Each query returns one row for each record, which is why the count can be compared with the
  // list. This holds for work orders too, as the two here have a single line each.
  const { counts, rows } = await seed(demoSet, mode)
  expect(await rows(sql)).toEqual(records)
  expect(counts.records).toBe(records.length)
})

test('pre-orders carry the costs of their variants, and the next number follows theirs', async () => {
  // The bakery's seed function does not take the settings, so the mode given here makes no
  // difference to it.
  const { rows } = await seed(preorder, 'WALK_IN')
  expect(await rows(LINES)).toEqual([
    'T-20260310-001|RECEIVED|100000|Kue Ulang Tahun · 20 cm|220000|130000|1',
    'T-20260310-002|RECEIVED|0|Nasi Box · Ayam Bakar|30000|19000|50',
    'T-20260310-002|RECEIVED|0|Snack Box · Isi 5|18000|10500|50',
  ])
  // Two orders with three lines between them raise the counter to 2, not 3. The queue has no row
  // at all, since the set has no tickets.
  expect(await rows('SELECT name, value FROM sequences')).toEqual(['wo-20260310|2'])
})

test('staff and chairs are only set in a shop that has named no staff', async () => {
  expect((await seed(demoSet, 'APPOINTMENT')).settings).toEqual({
    staffNames: 'Rina\nMaya',
    bookingCapacity: 2,
  })
  expect((await seed(laundry, 'SESSION')).settings).toEqual({ staffNames: 'Yuni\nTono' })
  // The shop already names Ani, so the result carries no settings and her name is not replaced.
  expect((await seed(demoSet, 'APPOINTMENT', 'Ani')).settings).toBeUndefined()
})
