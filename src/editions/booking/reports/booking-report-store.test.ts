/*
 * Checks the figures of the booking reports from stored rows to finished sums: appointments and
 * deposits, the queue, sessions, services and staff, and work orders. Where the stores can produce
 * a state, the tests go through them; where times or states must be exact or odd, `insert` writes
 * the rows directly. The loaders' results then pass through the same summary functions that the
 * reports use. Most expectations are small sums that can be followed from the rows above them.
 */
import { expect, test } from 'vitest'
import type { Statements } from '../../../core/database/database'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { refund } from '../../../sales/testing/sale-fixtures'
import {
  appointmentCart,
  cancelAppointment,
  createAppointment,
  getAppointment,
  markNoShow,
} from '../appointments/appointment-store'
import { addBooking, addToWaitlist, cancelBooking } from '../sessions/seat-store'
import { cancelSession, createSession } from '../sessions/session-store'
import {
  addService,
  appointmentInput,
  march,
  seatsIn,
  sessionInput,
  settle,
} from '../testing/booking-fixtures'
import { apptDp, apptFunnel, apptTrend, sessionSummary } from './booking-figures'
import {
  loadApptDays,
  loadApptDp,
  loadHeldAppointments,
  loadQueue,
  loadSessionRows,
} from './booking-report-store'
import { heldFromAppointments, heldFromWorkOrders, heldSummary } from './held-deposits'
import { spanText } from './report-spans'
import { loadServiceSales, loadStaffPerformance } from './service-sales-store'
import { loadWorkOrderFlow, workOrderLists } from './work-order-flow-store'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

/** Rows with times and states that no store would write in one go. */
async function insert(db: Statements, table: string, columns: string, rows: (string | number | null)[][]) {
  // Turns each column name into a mark: 'status, start_at' becomes '?, ?'. The values of a row
  // must therefore follow the order of the names.
  const marks = columns.replace(/\w+/g, '?')
  // The position serves as id, so a second call for the same table in one database would repeat
  // ids.
  for (const [id, row] of rows.entries())
    await db.run(`INSERT INTO ${table} (id, updated_at, ${columns}) VALUES (?, 0, ${marks})`, [
      String(id),
      ...row,
    ])
}

test('a fee that was given back is not kept', async () => {
  const db = await openTestShop()
  const booked = appointmentInput(await addService(db), Date.now(), { deposit: 50_000 })
  const rule = { policy: 'KEEP_PERCENT', percent: 60 } as const
  // Three deposits of 50,000. Each no-show keeps 60 percent, 30,000, and the cancellation gives
  // all back: 60,000 kept, and 20,000 + 20,000 + 50,000 = 90,000 refunded.
  for (const end of [markNoShow, markNoShow, cancelAppointment])
    await end(db, await createAppointment(db, booked), { rule })
  // A kept fee is stored as an order, so it can be refunded like a sale. That moves its 30,000
  // from kept to refunded, and the sum stays 150,000.
  const [fee] = await db.getAll<{ id: string }>('SELECT id FROM orders')
  const fates = async () => apptDp(await loadApptDp(db, 0, Number.MAX_SAFE_INTEGER))
  expect(await fates()).toMatchObject({ kept: 60_000, refunded: 90_000 })
  await refund(db, fee?.id ?? '')
  expect(await fates()).toMatchObject({ kept: 30_000, refunded: 120_000 })
})

test('appointments count on their local day, and every rupiah of their deposits has one fate', async () => {
  const db = await openTestShop()
  // Midnight at the start of local day 10 for an offset of seven hours. The first row, a minute
  // earlier, belongs to day 9.
  const midnight = 10 * DAY - 7 * HOUR
  const rows = [
    ['DONE', midnight - MINUTE, 100_000, 20_000],
    ['DONE', midnight, 0, 0],
    ['DONE', midnight, 0, 0],
    ['NO_SHOW', midnight, 50_000, 15_000],
    ['CANCELED', midnight, 10_000, 10_000],
    ['BOOKED', midnight, 7000, 0],
    ['BOOKED', 20 * DAY, 9000, 0],
  ]
  await insert(
    db,
    'appointments',
    'status, start_at, deposit, deposit_refunded, end_at, service_name, created_at',
    rows.map((row) => [...row, 30 * DAY, 'Spa', 0]),
  )

  // The end is not included, so the booking at 20 * DAY is missing here and 6 of the 7 rows
  // remain.
  const days = await loadApptDays(db, 0, 20 * DAY, 7 * HOUR)
  expect(apptTrend(days)).toEqual([
    { day: 9, orders: 1, revenue: 1 },
    { day: 10, orders: 5, revenue: 2 },
  ])
  // One no-show against three done: 1 / 4.
  expect(apptFunnel(days)).toMatchObject({ scheduled: 6, upcoming: 1, noShowRate: 0.25 })
  // The four fates add up to 167,000, the deposits of the six rows. The canceled one went back in
  // full and adds nothing to kept.
  expect(apptDp(await loadApptDp(db, 0, 20 * DAY))).toEqual({
    held: 7000,
    kept: 35_000,
    refunded: 45_000,
    usedInSale: 80_000,
  })
  // Held deposits have no period, so the 9000 at 20 * DAY joins the 7000.
  expect(heldSummary(heldFromAppointments(await loadHeldAppointments(db)))).toMatchObject({
    total: 16_000,
    byMethod: [{ method: 'NONE', count: 2 }],
    oldest: { held: 7000 },
  })
})

test('the queue averages only what was measured, also over several slices', async () => {
  const db = await openTestShop()
  // Each waits 10 minutes and is served for 30; they are a millisecond apart, all on day 0.
  const usual = Array.from({ length: 1200 }, (_, at) => [
    'DONE',
    at,
    at + 10 * MINUTE,
    at + 40 * MINUTE,
    'Potong',
  ])
  // The first was never started, so its wait runs until it was done, 1211 minutes, and it has no
  // service time. The second has times that run backwards, which count for neither average. The
  // canceled one has a start, but its wait is not counted.
  const odd = [
    ['DONE', DAY, null, DAY + 1211 * MINUTE, 'Cuci'],
    ['DONE', DAY, 5, 4, 'Cuci'],
    ['CANCELED', DAY, 9 * DAY, null, 'Cuci'],
    ['WAITING', DAY, null, null, 'Cuci'],
  ]
  await insert(
    db,
    'queue_tickets',
    'status, created_at, started_at, done_at, service_name, queue_no',
    [...usual, ...odd].map((row) => [...row, 1]),
  )
  // The wait is (1200 * 10 + 1211) / 1201 = 11 minutes. Both DONE tickets of day 1 still count as
  // served, with or without usable times.
  expect(await loadQueue(db, 0, 2 * DAY, 0)).toEqual({
    days: [
      { day: 0, tickets: 1200, served: 1200 },
      { day: 1, tickets: 4, served: 2 },
    ],
    waitMs: 11 * MINUTE,
    serviceMs: 30 * MINUTE,
    byService: [
      { name: 'Potong', n: 1200 },
      { name: 'Cuci', n: 2 },
    ],
  })
  // Nothing measured gives null, not a wait of zero.
  expect(await loadQueue(db, 2 * DAY, 3 * DAY, 0)).toMatchObject({ waitMs: null, serviceMs: null })
})

test('a canceled session is only counted, and none is more than full', async () => {
  const db = await openTestShop()
  const service = await addService(db)
  const plan = (capacity: number) => createSession(db, sessionInput(service, march(5, 8), { capacity }))
  const [shrunk, empty, canceled] = [await plan(5), await plan(5), await plan(9)]
  await addBooking(db, seatsIn(shrunk, 5))
  await addToWaitlist(db, seatsIn(shrunk, 2))
  // Written directly, after five seats were taken, to get a session with 5 booked of 3.
  await db.run('UPDATE booking_sessions SET capacity = 3 WHERE id = ?', [shrunk])
  await cancelBooking(db, await addBooking(db, seatsIn(empty, 1)))
  await cancelSession(db, canceled)
  // The shrunk session counts as 3 of 3, the other as 0 of 5 after its booking was canceled: 3 of
  // 8 is 37.5, rounded to 38. The canceled session's 9 seats are left out. One waitlist entry asks
  // for 2 seats.
  expect(sessionSummary(await loadSessionRows(db, march(5), march(6)))).toEqual({
    sessions: 2,
    canceled: 1,
    capacity: 8,
    booked: 3,
    fill: 38,
    full: 1,
    empty: 1,
    waiting: 1,
    waitingSeats: 2,
  })
})

test('services are what has a duration, after refunds; staff go by the name on the sale', async () => {
  const db = await openTestShop()
  const spa = await addService(db, { name: 'Spa', price: 90_000, durationMin: 90 })
  const facial = await addService(db, { name: 'Facial', price: 50_000, durationMin: 60 })
  // Has no duration, so its sale appears under staff with 0 services, but not among the services.
  const pomade = await addService(db, { name: 'Pomade', price: 90_000 })
  for (const [service, staffName] of [
    [spa, 'Rina'],
    [spa, ' Rina '],
    [spa, null],
    [pomade, 'Maya'],
    [facial, 'Tia'],
  ] as const) {
    const appointment = await getAppointment(
      db,
      await createAppointment(db, appointmentInput(service, 0, { staffName })),
    )
    const sale = appointment && (await settle(db, await appointmentCart(db, appointment)))
    // The refund takes the facial out of both lists, and Tia with it.
    if (sale && service === facial) await refund(db, sale.id)
  }

  // One past the present, to take in sales made in this same millisecond.
  const to = Date.now() + 1
  expect(await loadServiceSales(db, 0, to)).toEqual([
    { key: spa.productId, name: 'Spa', qty: 3, revenue: 270_000, minutes: 270 },
  ])
  // ' Rina ' is counted with 'Rina', and a sale without a name goes under an empty one.
  expect(await loadStaffPerformance(db, 0, to)).toEqual([
    { name: 'Rina', orders: 2, revenue: 180_000, services: 2 },
    { name: '', orders: 1, revenue: 90_000, services: 1 },
    { name: 'Maya', orders: 1, revenue: 90_000, services: 0 },
  ])
})

test('work orders flow by the period, and are late or uncollected by the present', async () => {
  const db = await openTestShop()
  const now = 20 * DAY
  // T-1 came in before the period but left within it, so it counts as outflow only. T-3 is ready
  // without a time for it, T-4 has one in the future, and T-5 is promised for exactly now.
  await insert(
    db,
    'work_orders',
    'number, status, created_at, promised_at, ready_at, picked_up_at, deposit',
    [
      ['T-1', 'PICKED_UP', DAY, null, 10 * DAY, 11 * DAY, 5000],
      ['T-2', 'CANCELED', 10 * DAY, DAY, null, null, 5000],
      ['T-3', 'READY', 11 * DAY, DAY, null, null, 0],
      ['T-4', 'READY', 11 * DAY, null, 30 * DAY, null, 0],
      ['T-5', 'RECEIVED', DAY, now, null, null, 3000],
      ['T-6', 'IN_PROGRESS', DAY, now - HOUR, null, null, 0],
    ],
  )
  const { open, ...flow } = await loadWorkOrderFlow(db, 10 * DAY, now, 0)
  expect(flow).toEqual({
    inflow: [
      { day: 10, n: 1 },
      { day: 11, n: 2 },
    ],
    outflow: [{ day: 11, n: 1 }],
    turnaroundMs: 10 * DAY,
    toReadyMs: 9 * DAY,
    canceled: 1,
  })
  // T-3 is counted from its creation, 20 - 11 = 9 days, and T-4 does not go below zero. Being late
  // takes more than reaching the promised moment, so T-5 is absent. T-3 is past its promise but
  // ready, and so is only unclaimed.
  expect(workOrderLists(open, now)).toMatchObject({
    unclaimed: [
      { number: 'T-3', spanMs: 9 * DAY },
      { number: 'T-4', spanMs: 0 },
    ],
    overdue: [{ number: 'T-6', spanMs: HOUR }],
  })
  // The deposits of T-1 and T-2 are no longer held, as one was picked up and the other canceled.
  expect(heldFromWorkOrders(open)).toMatchObject([{ label: 'T-5', held: 3000 }])
})

// Hours run up to 47 h 59 min; from 48 hours on, whole days are shown, rounded: 3600 minutes are
// 2.5 days and read as 3. A negative span reads as zero.
test.each([
  [-5, 'id', '0 mnt'],
  [120, 'id', '2 j'],
  [135, 'en', '2 h 15 min'],
  [2879, 'id', '47 j 59 mnt'],
  [2880, 'id', '2 hari'],
  [3600, 'en', '3 days'],
] as const)('%i minutes read in %s as %s', (minutes, locale, text) => {
  expect(spanText(minutes * MINUTE, locale)).toBe(text)
})
