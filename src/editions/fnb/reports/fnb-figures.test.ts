/*
 * Checks the restaurant reports from the stored rows up to the finished figures. The first three
 * tests share one small set of orders, add-ons and kitchen tickets, whose amounts are chosen so
 * that refunds, spelling and period limits each change a result. The last two fill more than two
 * slices, to prove that rows cut apart by sliced reading come together again.
 */
import { expect, test } from 'vitest'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { SLICE_SIZE } from '../../../reports/frame/steady-reading'
import { daypartOf, overallMinutes, tableStats, topMenu, typeDaily, typeTotals } from './fnb-figures'
import {
  loadAddonRows,
  loadItemsPerDay,
  loadMenuHourRows,
  loadTicketDays,
  loadTicketTables,
} from './kitchen-rows-store'
import { loadOrderTypeRows, loadQueueDays, loadQueueHours, loadTableRows } from './order-rows-store'

const HOUR = 3_600_000
const NOON = DAY + 12 * HOUR
/**
 * Seven days: the start is included, and the end is the first moment after them.
 */
const WEEK = [DAY, 8 * DAY] as const

/**
 * Order a keeps 2 of its 3 Soto and 54000 - 18000 = 36000 of its money; b is paid at 23:00. Ticket
 * 3 was sent a millisecond before the period, and ticket 2 holds text that is not JSON.
 */
async function openRestaurant() {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO orders (id, status, order_type, table_label, queue_no, subtotal, discount, grand_total,
        refunded_amount, paid_at, created_at, updated_at) VALUES
      ('a', 'PAID', 'DINE_IN', 'Meja 1', NULL, 60000, 6000, 54000, 18000, ${NOON}, 1, 1),
      ('b', 'PAID', 'DINE_IN', ' meja 1', NULL, 20000, 0, 20000, 0, ${NOON + 11 * HOUR}, 1, 1),
      ('c', 'PAID', NULL, NULL, 2, 5000, 0, 5000, 0, ${NOON}, 1, 1),
      ('refunded', 'PAID', 'TAKEAWAY', NULL, 3, 5000, 0, 5000, 5000, ${NOON}, 1, 1),
      ('canceled', 'CANCELED', 'TAKEAWAY', NULL, 4, 5000, 0, 5000, 0, ${NOON}, 1, 1);
    INSERT INTO order_items (id, order_id, name_snapshot, price_snapshot, qty, refunded_qty, total) VALUES
      ('a1', 'a', 'Soto', 20000, 3, 1, 60000), ('b1', 'b', 'Soto', 20000, 1, 0, 20000),
      ('c1', 'c', 'Teh', 5000, 1, 0, 5000), ('r1', 'refunded', 'Kopi', 5000, 1, 1, 5000);
    INSERT INTO order_item_addons (id, order_item_id, name_snapshot, price_snapshot, qty) VALUES
      ('x', 'a1', 'Telur', 3000, 2), ('y', 'b1', 'telur', 3000, 1), ('z', 'r1', 'Susu', 1000, 1);
    INSERT INTO kitchen_tickets (id, order_id, table_label, items, sent_at) VALUES
      ('1', 'a', 'Meja 1', '[{"qty":1.5},{"qty":2},"x",{}]', ${NOON - 1.25 * HOUR}),
      ('2', 'a', 'Meja 1', 'not json', ${NOON - HOUR}),
      ('3', 'b', 'Meja 1', '[]', ${DAY - 1}), ('4', 'b', NULL, '[{"qty":1}]', ${NOON});
  `)
  return db
}

test('orders count with what is left of them, tables with the stays that are known', async () => {
  const db = await openRestaurant()
  // With an offset of seven hours, a and c fall at 19:00 on day 1, and b moves from 23:00 to 06:00
  // on day 2. The dine-in revenue is 36000 + 20000.
  const types = await loadOrderTypeRows(db, ...WEEK, 7 * HOUR)
  expect(typeTotals(types)).toEqual([
    { type: 'DINE_IN', orders: 2, revenue: 56_000 },
    { type: 'NONE', orders: 1, revenue: 5000 },
  ])
  expect(typeDaily(types, 'ALL').map(({ day, orders }) => [day, orders])).toEqual([
    [1, 2],
    [2, 1],
  ])
  // The two spellings of the label make one table. The 75 minutes run from the first ticket of a
  // at 10:45 to its payment at 12:00; b adds no stay. Two bills in seven days give 0.29, rounded
  // to 0.3.
  const tables = await loadTableRows(db, ...WEEK)
  expect(tableStats(tables, { range: { from: WEEK[0], to: WEEK[1] }, now: WEEK[1] })).toEqual([
    { label: 'meja 1', bills: 2, revenue: 56_000, avgBill: 28_000, avgMinutes: 75, perDay: 0.3 },
  ])
  expect(overallMinutes([])).toBeNull()
  // Only c is left: the other numbered orders were refunded or cancelled.
  expect(await loadQueueHours(db, ...WEEK, 7 * HOUR)).toEqual([{ hour: 19, n: 1, revenue: 5000 }])
})

test('dishes and add-ons count without what was refunded', async () => {
  const db = await openRestaurant()
  const menu = await loadMenuHourRows(db, ...WEEK, 0)
  // Soto is 2 from a and 1 from b. Kopi was refunded in full and is missing.
  expect(topMenu(menu, null)).toMatchObject([{ name: 'Soto', qty: 3, revenue: 56_000 }, { name: 'Teh' }])
  // Without an offset b stays at 23:00, the first hour of dawn.
  expect(topMenu(menu, 'dawn')).toMatchObject([{ name: 'Soto', qty: 1 }])
  // Two sizes under one key, an hour apart, must come out under the part their names share.
  const sizes = ['Es · Kecil', 'Es · Besar'].map((name, hour) => ({
    hour,
    key: 'x',
    name,
    qty: 1,
    revenue: 1,
  }))
  expect(topMenu(sizes, null)).toMatchObject([{ name: 'Es', qty: 2 }])
  expect([4, 5, 22, 23].map(daypartOf)).toEqual(['dawn', 'morning', 'evening', 'dawn'])
  // Telur is 2 × 2 from a and 1 × 1 from b, so 5 at 3000 each. Susu hung on a refunded line and
  // drops out.
  expect(await loadAddonRows(db, ...WEEK)).toMatchObject([{ name: 'telur', n: 2, qty: 5, revenue: 15_000 }])
  expect(await loadItemsPerDay(db, ...WEEK, 0)).toEqual([{ day: 1, items: 4 }])
})

test('a damaged ticket counts without items, and one after a ticket of before the period is a follow-up', async () => {
  const db = await openRestaurant()
  // Tickets 1, 2 and 4 lie in the period. Ticket 4 is a follow-up because of ticket 3 outside it.
  // The items are 1.5 + 2 from the first, none from the damaged one and 1 from the last.
  expect(await loadTicketDays(db, ...WEEK, 0)).toEqual([{ day: 1, n: 3, followups: 2, items: 4.5 }])
  expect(await loadTicketTables(db, ...WEEK)).toMatchObject([{ label: 'Meja 1', n: 2 }])
})

test('a day that is read in several slices is one row with its highest number', async () => {
  const db = await openTestShop()
  // Two and a half slices, so that the day is cut more than once.
  const count = SLICE_SIZE * 2.5
  await db.exec(`
    WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < ${count})
    INSERT INTO orders (id, status, queue_no, subtotal, grand_total, paid_at, created_at, updated_at)
    SELECT n, 'PAID', n, 10, 10, ${DAY} + n, 1, 1 FROM numbers`)
  expect(await loadQueueDays(db, ...WEEK, 0)).toEqual([
    { day: 1, n: count, peak: count, revenue: count * 10 },
  ])
})

test('a dish that is renamed between two slices is one row under its greatest name', async () => {
  const db = await openTestShop()
  const count = SLICE_SIZE * 2.5
  const { id } = await addProduct(db)
  await db.exec(`
    WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < ${count})
    INSERT INTO orders (id, status, subtotal, grand_total, paid_at, created_at, updated_at)
    SELECT n, 'PAID', 10, 10, ${DAY} + n, 1, 1 FROM numbers`)
  // One order in the middle carries the longer name, so that a single slice sees it and the others
  // see only "Soto".
  await db.run(
    `INSERT INTO order_items (id, order_id, product_id, name_snapshot, price_snapshot, qty, total)
    SELECT id, id, ?, IIF(paid_at = ${DAY + count / 2}, 'Soto Ayam', 'Soto'), 10, 1, 10 FROM orders`,
    [id],
  )
  expect(await loadMenuHourRows(db, ...WEEK, 0)).toEqual([
    { hour: 0, key: id, name: 'Soto Ayam', qty: count, revenue: count * 10 },
  ])
})
