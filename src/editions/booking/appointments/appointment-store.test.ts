/*
 * Runs the appointment store against a fresh test shop with an open shift and a service of 60
 * minutes. The tests look at the stored appointment and at its traces in money: `drawer` lists the
 * cash movements, `sales` the orders. Several start from a state that has changed in the meantime,
 * to show that a refused action writes nothing.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { loadTomorrowReminders } from '../../../customers/reminders/reminder-store'
import { fileContent, startShift } from '../../../sales/testing/sale-fixtures'
import type { ServiceOption } from '../services/service-options'
import { addService, appointmentInput, march, settle } from '../testing/booking-fixtures'
import { APPOINTMENT_REMINDERS } from './appointment-reminder-store'
import {
  type AppointmentInput,
  appointmentCart,
  cancelAppointment,
  countBookedToday,
  createAppointment,
  getAppointment,
  listDay,
  markNoShow,
  updateAppointment,
} from './appointment-store'

let db: ShopDatabase
let service: ServiceOption
beforeEach(async () => {
  db = await openTestShop()
  service = await addService(db, { durationMin: 60 })
  await startShift(db)
})

const START = march(5, 10)
const BLOCK = { capacity: 1, mode: 'BLOCK' } as const
const input = (fields: Partial<AppointmentInput> = {}) => appointmentInput(service, START, fields)
const book = (fields: Partial<AppointmentInput> = {}) => createAppointment(db, input(fields))

async function column(sql: string) {
  return (await db.getAll<{ value: number }>(sql)).map(({ value }) => value)
}
/**
 * Cash in counts as positive and anything else as negative, in the order in which it was written.
 */
const drawer = () =>
  column("SELECT IIF(type = 'PAY_IN', amount, -amount) AS value FROM shift_movements ORDER BY rowid")
const sales = () => column('SELECT grand_total AS value FROM orders')

async function cartOf(id: string) {
  const appointment = await getAppointment(db, id)
  if (!appointment) throw new Error('No appointment')
  return appointmentCart(db, appointment)
}

test('of two that want the last chair at once, one gets it and the other leaves no trace', async () => {
  const wanted = { guard: BLOCK, deposit: 50_000 }
  // Both start before either has finished. The single drawer entry shows that the refused one did
  // not leave its deposit behind.
  const [first, second] = await Promise.allSettled([book(wanted), book(wanted)])
  expect([first, second]).toMatchObject([{ status: 'fulfilled' }, { reason: { reason: 'clash' } }])
  expect(await drawer()).toEqual([50_000])
  await book({ guard: { ...BLOCK, mode: 'WARN' } })
  expect(await listDay(db, START)).toHaveLength(2)
})

test('a change moves only the difference in cash, and does not clash with itself', async () => {
  const id = await book({ deposit: 50_000 })
  // Applied in turn: the same 50,000 moves nothing, 80,000 adds 30,000, and the switch to transfer
  // hands back all 80,000 in cash. The next change is in cash again and takes 20,000, which the
  // last one returns. It also names no start, so the appointment is back at 10:00 and ends at
  // 11:00.
  const changes: Partial<AppointmentInput>[] = [
    { deposit: 50_000, startAt: march(5, 10, 30) },
    { deposit: 80_000 },
    { deposit: 80_000, depositMethod: 'TRANSFER' },
    { deposit: 20_000 },
    { deposit: 0 },
  ]
  for (const change of changes) await updateAppointment(db, id, input({ ...change, guard: BLOCK }))
  expect(await drawer()).toEqual([50_000, 30_000, -80_000, 20_000, -20_000])
  expect(await getAppointment(db, id)).toMatchObject({ deposit: 0, depositMethod: null, endAt: march(5, 11) })
})

test('a service that takes longer by now keeps nobody from adding a deposit, only from moving', async () => {
  const [id, next] = [await book(), await book({ startAt: march(5, 11) })]
  // At 75 minutes the first would run until 11:15, into the next one at 11:00. It keeps its old
  // end as long as time, service and staff stay the same; a new start or another hand brings in
  // the new length, and with it the clash.
  const longer = { service: { ...service, durationMin: 75 }, guard: BLOCK }
  await updateAppointment(db, id, input({ ...longer, deposit: 50_000, note: 'Poni' }))
  expect(await getAppointment(db, id)).toMatchObject({ deposit: 50_000, note: 'Poni', endAt: march(5, 11) })
  for (const change of [{ startAt: march(5, 10, 5) }, { staffName: 'Ani' }])
    await expect(updateAppointment(db, id, input({ ...longer, ...change }))).rejects.toThrow('clash')
  await updateAppointment(db, next, input({ ...longer, startAt: march(5, 12) }))
  expect(await getAppointment(db, next)).toMatchObject({ endAt: march(5, 13, 15) })
})

// A no-show 30 hours ahead still loses the deposit, so the cutoff of 24 hours does not help it. A
// cancellation 10 hours ahead loses half, and one exactly 24 hours ahead loses nothing.
test.each([
  { end: markNoShow, policy: 'KEEP_DP', hoursBefore: 30, kept: 100_000 },
  { end: markNoShow, policy: 'REFUND', hoursBefore: 0, kept: 0 },
  { end: cancelAppointment, policy: 'KEEP_PERCENT', hoursBefore: 10, kept: 50_000 },
  { end: cancelAppointment, policy: 'KEEP_DP', hoursBefore: 24, kept: 0 },
] as const)('$policy keeps $kept, $hoursBefore hours before', async ({ end, policy, hoursBefore, kept }) => {
  const id = await book({ deposit: 100_000 })
  const options = { rule: { policy, percent: 50 }, cutoffHours: 24, now: START - hoursBefore * 3_600_000 }
  await end(db, id, options)
  expect(await getAppointment(db, id)).toMatchObject({ depositRefunded: 100_000 - kept, orderId: null })
  expect(await sales()).toEqual(kept ? [kept] : [])
  // The filter drops the refund of 0 that is left when the whole deposit is kept.
  expect(await drawer()).toEqual([100_000, kept - 100_000].filter(Boolean))

  const closed = await fileContent(db)
  // A closed appointment can be neither closed again nor edited, and the attempts leave the file
  // as it was.
  await expect(end(db, id, options)).rejects.toThrow('bad-status')
  await expect(updateAppointment(db, id, input())).rejects.toThrow('bad-status')
  expect(await fileContent(db)).toBe(closed)
})

test('a no-show that an edit overtakes keeps nothing of a deposit that has gone back', async () => {
  const id = await book({ deposit: 100_000 })
  // Not awaited yet, so that the edit, which removes the deposit, can get in between. The closing
  // must then be refused, or it would book a sale from money already returned.
  const closing = markNoShow(db, id, { rule: { policy: 'KEEP_DP', percent: 0 } })
  await Promise.all([expect(closing).rejects.toThrow('bad-status'), updateAppointment(db, id, input())])
  expect([await sales(), await drawer()]).toEqual([[], [100_000, -100_000]])
})

test('the sale gives back what is left of the deposit, and refuses a cart from before its change', async () => {
  const id = await book({ deposit: 50_000 })
  const stale = await cartOf(id)
  await updateAppointment(db, id, input({ deposit: 100_000 }))
  // The old cart still carries a deposit of 50,000 while the appointment now holds 100,000.
  await expect(settle(db, stale)).rejects.toThrow('service-closed')

  const { id: orderId } = await settle(db, await cartOf(id))
  // The sale uses 80,000 of the 100,000, and the other 20,000 leaves the drawer.
  expect(await getAppointment(db, id)).toMatchObject({ status: 'DONE', depositRefunded: 20_000, orderId })
  expect(await drawer()).toEqual([50_000, 50_000, -20_000])
})

test('a day lists what meets it; the badge and the reminders only what is open', async () => {
  // The one from 23:00 on the 4th ends at midnight and so misses the 5th; the day-long one below
  // ends at 00:01 and just meets it.
  const starts = [march(5, 18), march(4, 23), march(5, 12), march(5, 13, 30), march(6), march(7)]
  for (const startAt of starts) await book({ startAt })
  await book({ startAt: march(4, 0, 1), service: { ...service, durationMin: 1440 } })
  for (const startAt of [march(5, 20), march(6, 9)]) await cancelAppointment(db, await book({ startAt }))

  expect((await listDay(db, START)).map(({ startAt, carriedOver }) => [startAt, carriedOver])).toEqual([
    [march(4, 0, 1), true],
    ...[march(5, 12), march(5, 13, 30), march(5, 18), march(5, 20)].map((startAt) => [startAt, false]),
  ])
  // At 14:00 the one from 13:30 is still running and the one at 18:00 is to come. The one from
  // 12:00 is over, and the one at 20:00 is canceled.
  expect(await countBookedToday(db, march(5, 14))).toBe(2)
  expect(await loadTomorrowReminders(db, [APPOINTMENT_REMINDERS], 'Ayu', START)).toMatchObject([
    { at: march(6), title: 'Potong', message: expect.stringContaining('06/03/2026 00:00') },
  ])
})
