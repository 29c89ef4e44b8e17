/*
 * Runs the queue's ticket store against a test database that is opened anew for each test,
 * together with one service to take tickets for. The clock stands at march(5, 10) unless a call
 * passes its own time, so tests move between days by handing over another moment. The later tests
 * take tickets first, then move them by start, cancel, close or sale, and read the result back
 * through the lists and counts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import type { ServiceOption } from '../services/service-options'
import { addService, getTicket, march, settle, ticketInput } from '../testing/booking-fixtures'
import { cleanCustomerName } from './queue-rules'
import {
  cancelTicket,
  closeStaleTickets,
  countDoneToday,
  countStaleTickets,
  countWaiting,
  createTicket,
  listOpenTickets,
  startTicket,
  ticketCart,
} from './queue-store'

let db: ShopDatabase
let service: ServiceOption
beforeEach(async () => {
  // Without fake timers this replaces only the date, so the asynchronous database work still runs
  // on real timers.
  vi.setSystemTime(march(5, 10))
  db = await openTestShop()
  service = await addService(db)
})
afterEach(() => void vi.useRealTimers())

/**
 * Without `at` the store's own default, the set clock, applies. The blank note should be stored as
 * null.
 */
const take = (at?: number) => createTicket(db, ticketInput(service, { note: '  ' }), at)

async function cartOf(id: string) {
  const ticket = await getTicket(db, id)
  if (!ticket) throw new Error('No ticket')
  return ticketCart(db, ticket)
}

test('numbers count up through a day and are never given twice, also with the clock set back', async () => {
  await take()
  await cancelTicket(db, (await take()).id)
  // The failing insert takes its number back with it, so the next ticket still gets 3. The
  // canceled ticket keeps 2.
  await expect(createTicket(db, ticketInput(service, { userId: 'nobody' }))).rejects.toThrow()
  expect((await take()).queueNo).toBe(3)
  expect((await take(march(6))).queueNo).toBe(1)
  // Back on the 5th the count goes on from 3, although the 6th has begun its own.
  expect((await take(march(5, 23, 59))).queueNo).toBe(4)
})

test('those in service come first, by their start', async () => {
  await take()
  // The last of the three stays unnamed; it is number 4.
  const [second, third] = [await take(), await take(), await take()]
  await startTicket(db, third.id, march(5, 10, 1))
  await startTicket(db, second.id, march(5, 10, 5))
  expect((await listOpenTickets(db)).map(({ queueNo }) => queueNo)).toEqual([3, 2, 1, 4])
  expect(await countWaiting(db)).toBe(2)
})

test('at midnight an open ticket turns stale, and closing those leaves today alone', async () => {
  // One minute before midnight is yesterday, and midnight itself is already today.
  const stale = await take(march(4, 23, 59))
  const { id } = await take(march(5))
  expect([await countWaiting(db), await countStaleTickets(db)]).toEqual([1, 1])
  expect([await closeStaleTickets(db), await closeStaleTickets(db)]).toEqual([[stale.id], []])
  expect(await listOpenTickets(db)).toMatchObject([{ id, note: null }])
})

test('one sale settles a ticket, under its number and on the day of the sale', async () => {
  await take(march(4, 9))
  const { id } = await take(march(4, 9))
  const cart = await cartOf(id)
  const sale = await settle(db, cart)
  expect(await getTicket(db, id)).toMatchObject({ status: 'DONE', orderId: sale.id })
  expect(await db.getAll('SELECT queue_no FROM orders')).toEqual([{ queue_no: 2 }])
  // Taken on the 4th and paid on the 5th, it counts for the 5th.
  expect([await countDoneToday(db), await countDoneToday(db, march(6))]).toEqual([1, 0])

  await expect(settle(db, cart)).rejects.toThrow('service-closed')
  await expect(startTicket(db, id)).rejects.toThrow('bad-status')
  await expect(cancelTicket(db, id)).rejects.toThrow('bad-status')
})

test('a name is tidied and cut', () => {
  // The last name has 41 characters; the cut must not leave the space at its end.
  expect(['  ', ' Bu   Sri ', `${'a'.repeat(39)} b`].map(cleanCustomerName)).toEqual([
    null,
    'Bu Sri',
    'a'.repeat(39),
  ])
})
