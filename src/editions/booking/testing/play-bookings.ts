/*
 * Adds tickets and appointments to a randomly played shop. The moves call the real stores, and
 * keep beside them a list of appointments and a purse with the money that should have changed
 * hands. A store that refuses throws, which ends the move before either is updated, so both follow
 * what was really saved. After a change or an ending the cart of the counter is told as well. The
 * claims at the end are queries over the saved books.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { HOUR } from '../../../core/format/day'
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import {
  type AppointmentInput,
  appointmentCart,
  cancelAppointment,
  createAppointment,
  getAppointment,
  markNoShow,
  updateAppointment,
} from '../appointments/appointment-store'
import { keptOnEnding, NO_SHOW_POLICIES, refundFor } from '../deposits/deposit-rules'
import { cancelTicket, closeStaleTickets, createTicket, startTicket, ticketCart } from '../queue/queue-store'
import { addService, appointmentInput, getTicket, ticketInput } from './booking-fixtures'
import { changePrice, checkOut, tellCart } from './check-out'

/** Tickets and appointments in the played shop, acted on also after they are closed. */
export async function playBookings(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const services = [
    await addService(db, { durationMin: 90 }),
    await addService(db, { name: 'Cuci', price: 17_500 }),
  ]
  const tickets: string[] = []
  const appointments: { id: string; input: AppointmentInput }[] = []
  // Picks from the last two, so that the same records are hit again and again, also once closed.
  // An empty list gives null, and the move then does nothing.
  const recent = <Item>(items: Item[]) => (items.length > 0 ? random.pick(items.slice(-2)) : null)

  // An appointment from two hours ago to eight hours ahead, so endings fall on both sides of the
  // three-hour cutoff. About one in five has no deposit; others can exceed the price of the
  // service.
  const wish = () =>
    appointmentInput(random.pick(services), Date.now() + random.int(-2, 8) * HOUR, {
      customerId: random.pick(shop.customers).id,
      staffName: 'Ani',
      deposit: random.chance(0.2) ? 0 : random.int(1, 120_000),
      depositMethod: random.pick(DEPOSIT_METHODS),
      guard: { capacity: 2, mode: 'BLOCK' },
      userId,
    })

  async function book() {
    const input = wish()
    // The push and the purse wait for the save: a refused appointment leaves no trace in either.
    appointments.push({ id: await createAppointment(db, input), input })
    purse.take(input.deposit, input.depositMethod)
  }

  async function change() {
    const [appointment, input] = [recent(appointments), wish()]
    if (!appointment) return
    await updateAppointment(db, appointment.id, input)
    // The old deposit goes back whole by its own method before the new one comes in. From 50,000
    // in cash to 20,000 by another method, the purse gives 50,000 cash and takes 20,000 of the
    // other. `appointment.input` may be replaced only after this, as it still holds the old
    // figures.
    purse.give(appointment.input.deposit, appointment.input.depositMethod)
    purse.take(input.deposit, input.depositMethod)
    appointment.input = input
    // Read again, so the cart is built from what was saved and not from the wish.
    const changed = await getAppointment(db, appointment.id)
    await tellCart(shop, 'APPOINTMENT', appointment.id, changed && (await appointmentCart(db, changed)))
  }

  async function end() {
    const appointment = recent(appointments)
    if (!appointment) return
    const rule = { policy: random.pick(NO_SHOW_POLICIES), percent: 35 }
    const isNoShow = random.chance(0.5)
    const terms = { rule, cutoffHours: 3, userId }
    // Both functions take the same arguments, so one set of terms serves either ending.
    await (isNoShow ? markNoShow : cancelAppointment)(db, appointment.id, terms)
    // As it was when it ended: somebody may have changed it at the last moment.
    const { input } = appointment
    // Works out the kept part from the same terms that the store was given, and returns the rest
    // by the method of the deposit.
    const kept = keptOnEnding(input, isNoShow ? 'NO_SHOW' : 'CANCEL', terms)
    purse.give(refundFor(input.deposit, kept), input.depositMethod)
    await tellCart(shop, 'APPOINTMENT', appointment.id, null)
  }

  async function onTicket(move: (id: string) => Promise<unknown>) {
    const id = recent(tickets)
    if (id) await move(id)
  }

  // Does nothing without a record. No total is passed to `checkOut`, so its comparison with a told
  // total is skipped here.
  async function pay<Record>(
    record: Record | null,
    cartOf: (from: typeof db, record: Record) => Promise<Cart>,
  ) {
    if (record) await checkOut(shop, await cartOf(db, record))
  }

  const takeTicket = () => createTicket(db, ticketInput(random.pick(services), { userId }))
  return {
    moves: [
      ['take a ticket', 6, async () => void tickets.push((await takeTicket()).id)],
      ['start a ticket', 3, () => onTicket((id) => startTicket(db, id))],
      [
        'cancel a ticket',
        2,
        () => onTicket((id) => cancelTicket(db, id).then(() => tellCart(shop, 'QUEUE', id, null))),
      ],
      ['change the price of a service', 3, () => changePrice(shop, random.pick(services).productId)],
      ['pay a ticket', 4, () => onTicket(async (id) => pay(await getTicket(db, id), ticketCart))],
      ['close old tickets', 1, async () => void (await closeStaleTickets(db))],
      ['book an appointment', 14, book],
      ['change an appointment', 6, change],
      ['end an appointment', 8, end],
      [
        'pay an appointment',
        5,
        async () => pay(await getAppointment(db, recent(appointments)?.id ?? ''), appointmentCart),
      ],
    ],
    claims: BOOKING_CLAIMS,
  }
}

/**
 * Each query selects what breaks its claim, so a claim holds when its query returns no rows.
 */
export const BOOKING_CLAIMS: EditionPlay['claims'] = [
  {
    claim: 'the deposit of a settled appointment has paid its sale or gone back',
    // Compared per appointment: of a deposit of 50,000 with 10,000 refunded, the payments marked
    // 'DP' on its order must come to 40,000. COALESCE makes no payments count as 0 rather than
    // null.
    sql: () => `
      SELECT id FROM appointments a WHERE status = 'DONE' AND deposit - deposit_refunded <>
        (SELECT COALESCE(SUM(amount), 0) FROM payments WHERE order_id = a.order_id AND note = 'DP')`,
  },
  {
    claim: 'what was kept of deposits is what the fee sales brought',
    // Compares two sums over the whole shop, and returns a single row when they differ. TOTAL
    // gives 0 where there are no rows, so a shop without endings balances.
    sql: () => `
      SELECT 'fees' AS id
      WHERE (SELECT TOTAL(deposit - deposit_refunded) FROM appointments WHERE status IN ('CANCELED', 'NO_SHOW'))
        <> (SELECT TOTAL(amount) FROM payments WHERE note = 'DP ditahan')`,
  },
  {
    claim: 'nobody has two open appointments at once',
    // `a.id < b.id` takes each pair once and keeps an appointment from meeting itself. One that
    // ends at 11:30 and one that starts at 11:30 do not overlap. Rows without a staff name match
    // nobody.
    sql: () => `
      SELECT a.id FROM appointments a JOIN appointments b ON a.id < b.id AND a.staff_name = b.staff_name
      WHERE a.status = 'BOOKED' AND b.status = 'BOOKED' AND a.start_at < b.end_at AND b.start_at < a.end_at`,
  },
]
