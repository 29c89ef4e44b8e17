/*
 * Adds one class with sessions, bookings and a waitlist to a randomly played shop. Moves pick
 * among the latest ids and call the real stores, which refuse what is full, closed or already
 * ended. New ids are stored after a successful save, and so become targets for later moves. The
 * claims then look for rows in which seats, statuses and sales disagree.
 */
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import {
  addBooking,
  addToWaitlist,
  bookingCart,
  cancelBooking,
  listBookings,
  markBookingNoShow,
  promoteWaitlist,
} from '../sessions/seat-store'
import {
  cancelSession,
  createSession,
  getSession,
  SEATS_TAKEN_SQL,
  updateSession,
} from '../sessions/session-store'
import { addService, seatsIn, sessionInput } from './booking-fixtures'
import { changePrice, checkOut, tellCart } from './check-out'

/** Classes with seats and a waiting list. Acts on the latest records, also after they are closed. */
export async function playSessions(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId } = shop
  const service = await addService(db)
  // Two to eight seats against parties of one to three fill a session quickly, so that waiting and
  // moving up get their turn. A changed session draws its capacity anew, which can fall below what
  // is taken.
  const plan = () => sessionInput(service, Date.now(), { capacity: random.int(2, 8) })
  const sessions = [await createSession(db, plan())]
  // An id that matches no record, so there is something to pick before the first booking. It drops
  // out of reach once three real ones follow it; the same goes for the entries.
  const bookings: string[] = ['none']
  const entries: string[] = ['none']
  const recent = (ids: string[]) => random.pick(ids.slice(-3))
  const party = () => seatsIn(recent(sessions), random.int(1, 3), random.pick(shop.customers).id)

  async function pay() {
    const session = await getSession(db, recent(sessions))
    // Takes the last booking listed whatever its status, so one that is paid or ended can come to
    // the cashier again.
    const booking = session && (await listBookings(db, session.id)).at(-1)
    if (booking) await checkOut(shop, await bookingCart(db, session, booking))
  }

  async function end() {
    const id = recent(bookings)
    // Either way of ending takes the same arguments. If it is refused, the throw skips the next
    // line and the cart keeps the booking.
    await random.pick([cancelBooking, markBookingNoShow])(db, id)
    await tellCart(shop, 'SESSION', id, null)
  }

  return {
    moves: [
      ['plan a session', 3, async () => void sessions.push(await createSession(db, plan()))],
      ['change a session', 5, () => updateSession(db, recent(sessions), plan())],
      ['cancel a session', 1, () => cancelSession(db, recent(sessions))],
      ['book seats', 20, async () => void bookings.push(await addBooking(db, party()))],
      ['wait', 10, async () => void entries.push(await addToWaitlist(db, party()))],
      ['move up', 10, async () => void bookings.push(await promoteWaitlist(db, recent(entries), userId))],
      ['end a booking', 8, end],
      ['change the price of a class', 3, () => changePrice(shop, service.productId)],
      ['pay a booking', 6, pay],
    ],
    claims: [
      {
        claim: 'no session holds more than its seats',
        // The table must be called `s` here, because the shared subquery refers to it by that
        // name.
        sql: () => `SELECT id FROM booking_sessions s WHERE ${SEATS_TAKEN_SQL} > capacity`,
      },
      {
        claim: 'nobody is booked or waits in a canceled session',
        sql: () => `
          SELECT id FROM booking_sessions WHERE status = 'CANCELED' AND id IN (
            SELECT session_id FROM session_bookings WHERE status = 'BOOKED'
            UNION SELECT session_id FROM session_waitlist WHERE status = 'WAITING')`,
      },
      {
        claim: 'a booking is done exactly when a sale has paid it',
        // Both sides are 0 or 1, so `<>` catches either mismatch: done without a sale, or a sale
        // on a booking that is not done.
        sql: () => "SELECT id FROM session_bookings WHERE (status = 'DONE') <> (order_id IS NOT NULL)",
      },
    ],
  }
}
