/*
 * Follows one class with two bookings from the open variant to the cart. settlingCart gives null
 * as long as the variant has to be asked for, and a cart once it is passed in or can be read from
 * the cart in the store. That store is shared, so it is cleared before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { openTestShop } from '../../../core/testing/test-shop'
import { withOpenVariants } from '../services/service-options'
import { listServices } from '../services/service-store'
import { takeIntoCart } from '../services/use-service-checkout'
import { addService, march, seatsIn, sessionInput } from '../testing/booking-fixtures'
import { settlingCart } from './booking-checkout'
import { addBooking, listBookings } from './seat-store'
import { createSession, getSession, updateSession } from './session-store'

beforeEach(() => useCartStore.getState().clear())

test('a class that leaves the variant open asks for it once for each booking', async () => {
  const db = await openTestShop()
  const variants = [
    { name: 'Umum', price: 100_000 },
    { name: 'Mahasiswa', price: 60_000 },
  ]
  for (const name of ['Yoga', 'Zumba']) await addService(db, { name, variants })
  // Each open option stands before its variants: index 0 is Yoga left open, 2 its Mahasiswa
  // variant and 3 Zumba left open.
  const [yoga, , student, zumba] = withOpenVariants(await listServices(db))
  if (!yoga || !zumba) throw new Error('No services')
  expect([yoga, zumba]).toMatchObject([
    { name: 'Yoga', variantId: null, price: 60_000 },
    { name: 'Zumba', variantId: null },
  ])
  const id = await createSession(db, sessionInput(yoga, march(5)))
  for (const seats of [2, 1]) await addBooking(db, seatsIn(id, seats))
  // A missing variant is passed on as undefined, so that settlingCart falls back on what the cart
  // in the store says.
  const cartOf = async (index: number, variantId?: string | null) => {
    const [session, booking] = [await getSession(db, id), (await listBookings(db, id))[index]]
    if (!session || !booking) throw new Error('No such booking')
    return settlingCart(db, session, booking, variantId ?? undefined)
  }

  expect(await cartOf(0)).toBeNull()
  const chosen = await cartOf(0, student?.variantId)
  if (!chosen) throw new Error('Asked again')
  expect(chosen.lines).toMatchObject([{ variantName: 'Mahasiswa', qty: 2, pricing: { price: 60_000 } }])
  await takeIntoCart(db, chosen)
  expect((await cartOf(0))?.lines).toMatchObject([{ variantName: 'Mahasiswa' }])
  // The other booking has its own id, so the answer given for the first does not count for it.
  expect(await cartOf(1)).toBeNull()
  // What was said of one service says nothing of another.
  await updateSession(db, id, sessionInput(zumba, march(5)))
  expect(await cartOf(0)).toBeNull()
})
