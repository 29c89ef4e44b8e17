/*
 * Checks that a cart lets go of a record that was changed after the cart took it, and of nothing
 * else. Each entry of RECORDS makes a record, the cart that settles it and a change that is not
 * yet run. The test takes that cart at ten, adds an item of the cashier's own, and looks for
 * changes twice: once before the change has run, once after. The clock is set by hand, because the
 * outcome rests on comparing updated_at with a given time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { stopSession } from '../../arena/sessions/play-store'
import { sessionCheckoutCart } from '../../arena/sessions/session-checkout'
import { addSnack, changeSnacks } from '../../arena/snacks/snack-changes'
import { addStation, startPlay } from '../../arena/testing/arena-fixtures'
import { cancelWorkOrder, workOrderCart } from '../../workorder/orders/work-order-store'
import { addWorkOrder, makeReady, readWorkOrder } from '../../workorder/testing/work-order-fixtures'
import {
  appointmentCart,
  createAppointment,
  getAppointment,
  updateAppointment,
} from '../appointments/appointment-store'
import { cancelTicket, createTicket, ticketCart } from '../queue/queue-store'
import { addBooking, bookingCart, listBookings } from '../sessions/seat-store'
import { createSession, getSession, updateSession } from '../sessions/session-store'
import {
  addService,
  appointmentInput,
  getTicket,
  march,
  seatsIn,
  sessionInput,
  ticketInput,
} from '../testing/booking-fixtures'
import { dropOvertakenRecord } from './overtaken-record'
import { takeIntoCart } from './use-service-checkout'

// The set date would otherwise carry over into the next case.
afterEach(() => void vi.useRealTimers())

/** The cart that settles a record, and a change of that record. */
type InCart = [cart: Cart, change: () => Promise<unknown>]

/**
 * Narrows the type and fails at once when a fixture finds nothing, instead of later on a null.
 */
const there = <Found>(found: Found | null | undefined): Found => {
  if (!found) throw new Error('No such record')
  return found
}

/**
 * The keys are the names of the cases. The change comes back as a function, so that it can run
 * after the clock has moved on from the making of the cart.
 */
const RECORDS: Record<string, (db: ShopDatabase) => Promise<InCart>> = {
  async 'a ticket'(db) {
    const { id } = await createTicket(db, ticketInput(await addService(db)))
    return [await ticketCart(db, there(await getTicket(db, id))), () => cancelTicket(db, id)]
  },
  async 'the deposit of an appointment'(db) {
    const input = appointmentInput(await addService(db), march(6))
    const id = await createAppointment(db, input)
    const cart = await appointmentCart(db, there(await getAppointment(db, id)))
    return [cart, () => updateAppointment(db, id, { ...input, deposit: 50_000 })]
  },
  async 'the class of a seat'(db) {
    const input = sessionInput(await addService(db), march(6))
    const id = await createSession(db, input)
    await addBooking(db, seatsIn(id, 1))
    const [booking] = await listBookings(db, id)
    const cart = await bookingCart(db, there(await getSession(db, id)), there(booking))
    // Saves the class with the input it already had: the time of the change decides, not whether a
    // value differs. The seat is found overtaken through its class.
    return [cart, () => updateSession(db, id, input)]
  },
  async 'a work order'(db) {
    const id = await addWorkOrder(db)
    await makeReady(db, id)
    return [workOrderCart(await readWorkOrder(db, id)), () => cancelWorkOrder(db, id)]
  },
  async 'the snacks of a play session'(db) {
    const snack = addSnack(await addProduct(db), null)
    const id = await startPlay(db, await addStation(db, 'A'))
    await changeSnacks(db, id, snack)
    // The cart is built from the stopped session; the change then runs the same snack change once
    // more.
    await stopSession(db, id)
    const cart = await sessionCheckoutCart(db, id)
    return [cart, () => changeSnacks(db, id, snack)]
  },
}

test.each(Object.keys(RECORDS))('%s that another window has changed leaves the cart', async (name) => {
  vi.setSystemTime(march(5, 10))
  const db = await openTestShop()
  const [cart, change] = await there(RECORDS[name])(db)
  // Kept as a function, since each call gives the state of that moment.
  const store = useCartStore.getState
  // The store is shared by all cases of this file.
  store().clear()
  await takeIntoCart(db, cart)
  store().addCustomItem({ name: 'Sabun', price: 5000, qty: 1 })
  const full = store().cart

  vi.setSystemTime(march(5, 11))
  await dropOvertakenRecord(db, Date.now())
  // Last changed at ten, which is not later than eleven, so the very same cart object must remain.
  expect(store().cart).toBe(full)
  // The other window has a cart of its own.
  store().clear()
  await change()
  store().load(full, null)
  // The change was made at eleven, after this half past ten, so the record goes; the item without
  // a record stays.
  await dropOvertakenRecord(db, march(5, 10, 30))
  expect(store().cart.serviceLink).toBeUndefined()
  expect(store().cart.lines.map(({ name }) => name)).toEqual(['Sabun'])
})
