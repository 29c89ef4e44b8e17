/*
 * Runs sessions through a real test database, from booking and waiting to payment, cancellation,
 * scheduling and reminders. Most tests start from one studio with a Yoga session of ten seats, and
 * then follow how many seats are taken as bookings change status. Refusals are checked by their
 * reason, so the order in which the stores test their conditions matters here too.
 */
import { expect, test } from 'vitest'
import { dbVersion } from '../../../core/database/write-counter'
import { dayBounds } from '../../../core/format/dates'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { addService, march, seatsIn, sessionInput, settle } from '../testing/booking-fixtures'
import { generateScheduledSessions } from './schedule-store'
import {
  addBooking,
  addToWaitlist,
  bookingCart,
  cancelBooking,
  listBookings,
  listWaitlist,
  markBookingNoShow,
  markWaitlistNotified,
  promoteWaitlist,
  removeFromWaitlist,
} from './seat-store'
import { SESSION_REMINDERS } from './session-reminder-store'
import { cancelSession, createSession, getSession, listSessionsDay, updateSession } from './session-store'

/**
 * Opens a shop with one session on 5 March at 08:30, and hands back helpers bound to it. The
 * capacity of 10 comes from `sessionInput`.
 */
async function openStudio() {
  const db = await openTestShop()
  const yoga = await addService(db, { name: 'Yoga', price: 60_000, durationMin: 60 })
  const input = sessionInput(yoga, march(5, 8, 30), { staffName: 'Sinta' })
  const id = await createSession(db, input)
  // Reads the session and the booking anew at each call, so a cart shows their state at that
  // moment. A test that wants an outdated cart has to keep one.
  const cartOf = async (bookingId: string) => {
    const session = await getSession(db, id)
    const booking = (await listBookings(db, id)).find((each) => each.id === bookingId)
    if (!session || !booking) throw new Error('No such booking')
    return bookingCart(db, session, booking)
  }
  const book = (seats: number) => addBooking(db, seatsIn(id, seats))
  const wait = (seats: number) => addToWaitlist(db, seatsIn(id, seats))
  const taken = async () => (await getSession(db, id))?.taken
  return { db, yoga, input, id, cartOf, book, wait, taken }
}

test('the last seats go to one of two who ask at once, and only who does not fit may wait', async () => {
  const { book, wait, taken } = await openStudio()
  await book(7)
  // 7 + 4 = 11 is over 10. The error carries the capacity and the seats taken, not just the
  // reason.
  await expect(book(4)).rejects.toMatchObject({ reason: 'full', seats: { capacity: 10, taken: 7 } })
  // Three seats are still free, so a party of 3 has to book rather than wait; the party of 4 below
  // does not fit and may.
  await expect(wait(3)).rejects.toThrow('not-full')
  await wait(4)
  // Both calls start before either is awaited. The first brings 7 to 10, and the second would need
  // 13, so it must see the seats of the first.
  const both = await Promise.allSettled([book(3), book(3)])
  expect(both.map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
  expect(await taken()).toBe(10)
})

test('a paid booking keeps its seats; an ended one frees them, for whoever is moved up', async () => {
  const { db, id, book, wait, taken, cartOf } = await openStudio()
  // 5 + 2 + 3 fills all ten seats, which the waiting below depends on: with room left,
  // `addToWaitlist` would refuse.
  const [paid, missed, canceled] = [await book(5), await book(2), await book(3)]
  const [large, small, gone] = [await wait(4), await wait(2), await wait(1)]
  await settle(db, await cartOf(paid))
  await expect(cancelBooking(db, paid)).rejects.toThrow('bad-status')
  await cancelBooking(db, canceled)
  // The paid 5 and the open 2 remain, since cancelling gave back 3.
  expect(await taken()).toBe(7)

  // A party of 4 does not fit the 3 free seats, but the party of 2 behind it does and brings the
  // count to 9.
  await expect(promoteWaitlist(db, large, null)).rejects.toThrow('full')
  await promoteWaitlist(db, small, null)
  await removeFromWaitlist(db, gone)
  // An entry leaves the waitlist once, by moving up or by removal, and cannot be promoted after
  // either.
  for (const entry of [small, gone])
    await expect(promoteWaitlist(db, entry, null)).rejects.toThrow('bad-status')
  await markBookingNoShow(db, missed)
  await markWaitlistNotified(db, large, 77)
  // 9 less the 2 seats of the missed booking.
  expect(await taken()).toBe(7)
  // Being notified does not take an entry off the list; the large party still waits, with its
  // stamp.
  expect(await listWaitlist(db, id)).toMatchObject([{ id: large, notifiedAt: 77, customerName: null }])
})

test('a session cannot shrink below its bookings, and once canceled takes nothing more', async () => {
  const { db, id, input, book, wait, cartOf } = await openStudio()
  const [open, paid, missed] = [await book(2), await book(4), await book(1)]
  await settle(db, await cartOf(paid))
  await markBookingNoShow(db, missed)
  // The open 2 and the paid 4 hold six seats, while the missed one holds none. So 5 is refused,
  // and 6, which is exactly what is taken, passes below.
  await expect(updateSession(db, id, { ...input, capacity: 5 })).rejects.toThrow('below-taken')
  await updateSession(db, id, { ...input, capacity: 6 })
  // With the capacity cut to 6 the session is full, so even one person may wait.
  await wait(1)
  // Made while the booking is still open, to be paid after the session is canceled.
  const staleCart = await cartOf(open)

  await cancelSession(db, id)
  // Only the open booking changes; the paid and the missed one keep their status.
  expect((await listBookings(db, id)).map(({ status }) => status)).toEqual(['CANCELED', 'DONE', 'NO_SHOW'])
  expect(await listWaitlist(db, id)).toEqual([])
  await expect(settle(db, staleCart)).rejects.toThrow('service-closed')
  await expect(book(1)).rejects.toThrow('closed')
  // Nine would not fit either, but the status is looked at before the seats, so the answer is
  // "closed" and not a place on the list.
  await expect(wait(9)).rejects.toThrow('closed')
  await expect(updateSession(db, id, input)).rejects.toThrow('bad-status')
  await expect(cancelSession(db, id)).rejects.toThrow('bad-status')
})

test("seats are sold at today's price, and at the session's own once the service is gone", async () => {
  const { db, book, cartOf } = await openStudio()
  const booking = await book(3)
  await db.run('UPDATE products SET price = 70000')
  // The cart takes the new 70,000 and not the 60,000 at which the session was planned.
  expect(await cartOf(booking)).toMatchObject({
    lines: [{ qty: 3, pricing: { price: 70_000 } }],
    staffName: 'Sinta',
    serviceLink: { kind: 'SESSION', id: booking, label: '08:30' },
  })
  // With the product deleted, the cart falls back to the name and price stored with the session,
  // and its line points to no product.
  await db.run('UPDATE products SET deleted_at = 1')
  expect((await cartOf(booking)).lines).toMatchObject([
    { productId: null, name: 'Yoga', pricing: { price: 60_000 } },
  ])
})

test('a schedule fills four weeks once, whatever becomes of its sessions', async () => {
  const db = await openTestShop()
  const yoga = await addService(db, { name: 'Yoga' })
  await addService(db, { name: 'Arsip' })
  // The comparison yields 1 for Yoga and 0 for Arsip, so both have a schedule but just one is
  // active.
  await db.run("UPDATE products SET session_schedule = '1|08:00,17:00', status = (name = 'Yoga')")
  const monday = march(9, 10)
  // Four Mondays (9, 16, 23 and 30 March) with two times each make 8, less the 08:00 of the 9th,
  // which has passed by 10:00.
  expect(await generateScheduledSessions(db, null, monday)).toBe(7)
  expect(await listSessionsDay(db, monday)).toMatchObject([
    { startAt: march(9, 17), endAt: march(9, 17, 30), capacity: 10 },
  ])

  // The four sessions changed from here on are canceled, given a variant, moved an hour later and
  // moved to another day. None of them may leave a gap that the next run fills again.
  const [early, late] = await listSessionsDay(db, march(16))
  await cancelSession(db, early?.id ?? '')
  await db.run(
    "INSERT INTO product_variants (id, product_id, name, price, created_at, updated_at) VALUES ('v', ?, 'Pagi', 1, 1, 1)",
    [yoga.productId],
  )
  await updateSession(db, late?.id ?? '', sessionInput({ ...yoga, variantId: 'v' }, march(16, 17)))
  const [postponed, broughtForward] = await listSessionsDay(db, march(23))
  await updateSession(db, postponed?.id ?? '', sessionInput(yoga, march(23, 9)))
  await updateSession(db, broughtForward?.id ?? '', sessionInput(yoga, march(8, 17)))
  // The write counter must stand still too: a run that finds nothing to add may not count as a
  // change.
  const version = dbVersion()
  expect(await generateScheduledSessions(db, null, monday)).toBe(0)
  expect(dbVersion()).toBe(version)

  await db.run('UPDATE products SET session_seats = 6')
  // A day later the four weeks reach one more Monday, 6 April, written below as `march(37)`. Its
  // two sessions get the new six seats.
  expect(await generateScheduledSessions(db, null, march(10))).toBe(2)
  expect(await listSessionsDay(db, march(37))).toMatchObject([{ capacity: 6 }, { capacity: 6 }])
})

test("tomorrow's open bookings are reminded of", async () => {
  const { db, id, yoga, book } = await openStudio()
  const customer = await addCustomer(db, { name: 'Wulan', phone: '0812345678' })
  await addBooking(db, seatsIn(id, 3, customer.id))
  await cancelBooking(db, await book(1))
  // Midnight on 6 March is the first moment after the day asked for, so this booking must stay
  // out, like the canceled one above.
  await addBooking(db, seatsIn(await createSession(db, sessionInput(yoga, march(6))), 1))
  const asked = { shopName: 'Studio Asri', now: march(4, 20), tomorrow: dayBounds(march(5)) }
  expect(await SESSION_REMINDERS.list(db, asked)).toMatchObject([
    {
      phone: '0812345678',
      message:
        'Halo Wulan, ini pengingat dari Studio Asri. Sesi Yoga untuk 3 orang: 05/03/2026 08:30. Sampai jumpa ya. Terima kasih 🙏',
    },
  ])
})
