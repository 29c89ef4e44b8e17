/*
 * Runs play sessions against a test shop, from start or reservation through pause, move and stop
 * to payment or cancellation. The tests pass clock times in, so minutes and charges can be worked
 * out by hand. Several go on into the cashier's cart, to check that a new checkout keeps what was
 * changed there, and others read the shift movements to see where a deposit went.
 */
import { beforeEach, expect, test } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { getProduct } from '../../../catalog/products/product-store'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase, Statements } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { sell, startShift } from '../../../sales/testing/sale-fixtures'
import { serviceSaleInput } from '../../booking/sale/service-sale-input'
import { dropFromCart, takeIntoCart } from '../../booking/services/use-service-checkout'
import { loadBill } from '../snacks/snack-bill-store'
import { addSnack, changeSnacks, stepSnack } from '../snacks/snack-changes'
import { saveStation } from '../stations/station-store'
import { addStation, EVENING_RATE, FLAT_RATE, reserve, startPlay, timeAt } from '../testing/arena-fixtures'
import {
  cancelSession,
  extendSession,
  moveSession,
  pauseSession,
  resumeSession,
  stopSession,
} from './play-store'
import { cancelReservation } from './reservation-store'
import { sessionCheckoutCart } from './session-checkout'
import { getSession, requireSession } from './session-store'

// The cart store is shared by all tests in this module, so a cart left by one would show up in the
// next.
beforeEach(() => {
  runAs('arena')
  useCartStore.getState().clear()
})

/**
 * Each test gets its own shop with two stations. A has a second rate from 18:00, and B has a
 * single rate, which the tests below show as Rp 12.000 an hour.
 */
async function openArena() {
  const db = await openTestShop()
  return { db, a: await addStation(db, 'A', EVENING_RATE), b: await addStation(db, 'B') }
}

/**
 * A snack line has an empty note, and trim takes away the space that this would leave at the end.
 */
const linesOf = ({ lines }: Cart) => lines.map(({ qty, name, note }) => `${qty} ${name} ${note}`.trim())
const settle = (db: ShopDatabase, cart: Cart) => sell(db, { cart, ...serviceSaleInput(cart) })
const drawerOf = (db: Statements) => db.getAll('SELECT amount, reason FROM shift_movements ORDER BY rowid')

test('a pause is not billed, and each stint keeps the rates that it began with', async () => {
  const { db, a, b } = await openArena()
  const id = await startPlay(db, a, { now: timeAt('17:30') })
  // This rate is saved after the start and must not appear in the bill, because the open stint has
  // its own copy of the old one.
  await saveStation(db, { name: 'A', group: '', ...FLAT_RATE, rate: 99_000 }, a)
  await changeSnacks(db, id, addSnack(await addProduct(db, { name: 'Teh' }), null))
  await pauseSession(db, id, timeAt('18:20'))
  // A paused session still holds its station, so nobody else can start there.
  await expect(startPlay(db, a)).rejects.toThrow('busy')
  await expect(moveSession(db, id, a)).rejects.toThrow('same-station')
  // Moving during a pause opens no stint. That happens on resuming, which is why only two segments
  // are expected and B is billed from 19:00.
  await moveSession(db, id, b, timeAt('18:30'))
  await resumeSession(db, id, timeAt('19:00'))

  expect(await stopSession(db, id, timeAt('19:20'))).toBe(11_000)
  expect(await db.getAll('SELECT minutes, charge FROM play_segments ORDER BY rowid')).toEqual([
    { minutes: 50, charge: 6000 },
    { minutes: 25, charge: 5000 },
  ])
  // The one order here is the held snack bill, and its label has followed the session to B.
  expect(await db.getAll('SELECT table_label AS label FROM orders')).toEqual([{ label: 'Arena · B' }])
  expect(linesOf(await sessionCheckoutCart(db, id))).toEqual([
    '1 Sewa A 30 mnt × Rp 6.000/jam',
    '1 Sewa A 20 mnt × Rp 9.000/jam (18:00-24:00)',
    '1 Sewa B 25 mnt × Rp 12.000/jam',
    '1 Teh',
  ])
  await expect(stopSession(db, id)).rejects.toThrow('bad-status')
})

// Both calls are made before either is awaited. The check for a free station and the insert share
// a transaction, so the second start finds the station taken.
test('of two starts at once on one station, one is refused', async () => {
  const { db, a } = await openArena()
  const starts = await Promise.allSettled([startPlay(db, a), startPlay(db, a)])
  expect(starts.map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
})

// Two packages cover 120 minutes for 14.000. Stopping at 12:01 leaves one minute over, which is
// billed as 15 minutes at 12.000 an hour: 3.000 more, so 17.000.
test('only a package is extended, and its overtime is a line of its own', async () => {
  const { db, a, b } = await openArena()
  const pkg = { name: 'Sejam', minutes: 60, price: 7000 }
  await expect(extendSession(db, await startPlay(db, a), pkg)).rejects.toThrow('bad-status')
  const id = await startPlay(db, b, { pkg, now: timeAt('10:00') })
  await extendSession(db, id, pkg)
  expect(await stopSession(db, id, timeAt('12:01'))).toBe(17_000)
  expect(linesOf(await sessionCheckoutCart(db, id))).toEqual([
    '1 Sejam + Sejam · B',
    '1 Tambahan B 15 mnt × Rp 12.000/jam',
  ])
})

// Both sessions begin at 10:00 and end at 09:00. The canceled one loses its snack order, and the
// stopped one costs 0 but still gets a line, since a sale needs one.
test('a clock that was set back does not keep a session from ending', async () => {
  const { db, a, b } = await openArena()
  const now = timeAt('10:00')
  const [stopped, canceled] = [await startPlay(db, a, { now }), await startPlay(db, b, { now })]
  await changeSnacks(db, canceled, addSnack(await addProduct(db), null))
  await cancelSession(db, canceled, timeAt('09:00'))
  expect(await db.getAll('SELECT 1 FROM orders')).toEqual([])
  expect(await stopSession(db, stopped, timeAt('09:00'))).toBe(0)
  expect(linesOf(await sessionCheckoutCart(db, stopped))).toEqual(['1 Sewa A'])
})

// The discounts are set while the cart holds the time and the tea. The chips come later and so
// have none, which explains the null at the end of the expected list.
test('a snack that is added after the stop reaches the cart that is waiting, and its discounts outlast a new checkout', async () => {
  const { db, b } = await openArena()
  const [tea, chips] = [
    await addProduct(db, { name: 'Teh', stock: 9 }),
    await addProduct(db, { name: 'Keripik' }),
  ]
  const id = await startPlay(db, b, { now: timeAt('10:00') })
  await changeSnacks(db, id, addSnack(tea, null))
  await stopSession(db, id, timeAt('11:00'))
  const store = useCartStore.getState
  const discount = { type: 'PERCENT', value: 10 } as const
  await takeIntoCart(db, await sessionCheckoutCart(db, id))
  store().setDiscount(discount)
  for (const { key } of store().cart.lines) store().setLineDiscount(key, discount)

  const shown = await loadBill(db, await requireSession(db, id, ['STOPPED']))
  // Each change to the bill of a stopped session also has to reach the waiting cart. The cart is
  // therefore captured before the second checkout, which must leave it exactly as it was.
  for (const line of shown.lines) await changeSnacks(db, id, stepSnack(shown, line, 1))
  await changeSnacks(db, id, addSnack(chips, null))
  const waiting = store().cart
  await takeIntoCart(db, await sessionCheckoutCart(db, id))
  const { cart } = store()
  expect(cart).toEqual(waiting)
  expect(linesOf(cart).slice(1)).toEqual(['2 Teh', '1 Keripik'])
  expect([cart.discount, ...cart.lines.map((line) => line.lineDiscount ?? null)]).toEqual([
    discount,
    discount,
    discount,
    null,
  ])
  await settle(db, cart)
  // Two teas were sold from a stock of 9. The refused second payment below must not take more.
  expect(await getProduct(db, tea.id)).toMatchObject({ stock: 7 })
  await expect(settle(db, cart)).rejects.toThrow('service-closed')
  await expect(changeSnacks(db, id, addSnack(tea, null))).rejects.toThrow('bad-status')
})

// The session brings 2 Keripik and 1 Teh. The cashier adds 1 Teh and 1 Air and sets Keripik to 1,
// which is one less than the bill.
test('what the cashier added to the waiting cart, or took out, outlasts a new checkout and the end of the session', async () => {
  const { db, b } = await openArena()
  const [tea, chips, water] = [
    await addProduct(db, { name: 'Teh' }),
    await addProduct(db, { name: 'Keripik' }),
    await addProduct(db, { name: 'Air' }),
  ]
  const id = await startPlay(db, b, { now: timeAt('10:00') })
  for (const snack of [chips, tea, chips]) await changeSnacks(db, id, addSnack(snack, null))
  await stopSession(db, id, timeAt('11:00'))
  const store = useCartStore.getState
  await takeIntoCart(db, await sessionCheckoutCart(db, id))
  for (const product of [tea, water]) store().addProduct(product)
  store().setQty(store().cart.lines.find(({ name }) => name === 'Keripik')?.key ?? '', 1)
  const shown = await loadBill(db, await requireSession(db, id, ['STOPPED']))
  for (const line of shown.lines) await changeSnacks(db, id, stepSnack(shown, line, 1))
  await takeIntoCart(db, await sessionCheckoutCart(db, id))
  // The bill now says 3 Keripik and 2 Teh. With the cashier's own changes of -1 and +1 this makes
  // 2 and 3, and the Air is untouched.
  expect(linesOf(store().cart).slice(1)).toEqual(['2 Keripik', '3 Teh', '1 Air'])

  await cancelSession(db, id)
  dropFromCart('PLAY', id)
  // Once the session's share has gone, only what the cashier added is left.
  expect(linesOf(store().cart)).toEqual(['1 Teh', '1 Air'])
})

test('a reservation clashes only with one that overlaps it on its station', async () => {
  const { db, a, b } = await openArena()
  await reserve(db, a)
  for (const clock of ['18:01', '19:59'])
    await expect(reserve(db, a, { at: timeAt(clock) })).rejects.toThrow('clash')
  // Bookings that merely touch are allowed: 18:00 and 20:00 pass, while one minute nearer on
  // either side clashes.
  for (const clock of ['18:00', '20:00']) await reserve(db, a, { at: timeAt(clock) })
  await reserve(db, b)
})

// The reservation was made for A but is played on B under the same id. One hour there costs
// 12.000, so 50.000 - 12.000 = 38.000 goes back. Canceling is refused as long as the session holds
// the deposit.
test('a deposit pays first, and its surplus leaves the drawer', async () => {
  const { db, a, b } = await openArena()
  await startShift(db)
  const id = await reserve(db, a, { deposit: 50_000 })
  await startPlay(db, b, { reservationId: id, now: timeAt('19:00') })
  await expect(cancelSession(db, id)).rejects.toThrow('has-deposit')
  await stopSession(db, id, timeAt('20:00'))
  await settle(db, await sessionCheckoutCart(db, id))
  expect(await getSession(db, id)).toMatchObject({ status: 'PAID', stationName: 'B', customerName: 'Yoga' })
  expect(await drawerOf(db)).toEqual([
    { amount: 50_000, reason: 'sys:deposit.ARENA' },
    { amount: 38_000, reason: 'sys:refund.ARENA' },
  ])
})

// Half of 1001 cannot be paid out evenly: 500 goes back and 501 is kept, and the kept part is
// booked as an order. The plain cancellation returns everything and makes no order.
test.each([
  { noShow: true, status: 'NO_SHOW', back: 500, fees: [{ total: 501 }] },
  { noShow: false, status: 'CANCELED', back: 1001, fees: [] },
])('$status gives $back of 1001 back, once', async ({ noShow, status, back, fees }) => {
  const { db, a } = await openArena()
  await startShift(db)
  const id = await reserve(db, a, { deposit: 1001 })
  const terms = {
    noShow,
    rule: { policy: 'KEEP_PERCENT', percent: 50 },
    cutoffHours: 0,
    now: timeAt('20:00'),
    userId: null,
  } as const
  // Two cancellations at once must give one refund, so the drawer shows just the deposit and a
  // single amount back.
  await Promise.allSettled([cancelReservation(db, id, terms), cancelReservation(db, id, terms)])
  await expect(startPlay(db, a, { reservationId: id })).rejects.toThrow('bad-status')
  expect(await getSession(db, id)).toMatchObject({ status, segments: [] })
  expect(await drawerOf(db)).toMatchObject([{ amount: 1001 }, { amount: back }])
  expect(await db.getAll('SELECT grand_total AS total FROM orders')).toEqual(fees)
})
