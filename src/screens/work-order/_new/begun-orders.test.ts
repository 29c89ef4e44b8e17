/*
 * Checks how long an order that was begun can be found again, and by whom. The orders live in a
 * list inside the module, so the tests share it, and locking the app empties it between them. Time
 * is faked and moved by hand, which makes the limit of one hour exact. Looking for an order is the
 * same call as opening one, so each look may also reorder the list or add to it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MINUTE } from '../../../core/format/day'
import { useAppStore } from '../../../core/shop/app-store'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { addVehicle } from '../../../editions/workorder/testing/work-order-fixtures'
import type { Vehicle } from '../../../editions/workorder/vehicles/vehicle-rules'
import { updateVehicle } from '../../../editions/workorder/vehicles/vehicle-store'
import { followVehicles, openBegunOrder, openBeside } from './begun-orders'
import { newDraft } from './work-order-draft'

/**
 * Only the fields that these tests need; the cast stands in for the rest.
 */
const vehicleOf = (id: string) => ({ id, plate: id }) as Vehicle
const startFor = (vehicleId?: string) => newDraft(vehicleId ? vehicleOf(vehicleId) : null, Date.now())

/** Opens the page, types, and leaves. */
function begin(complaint: string, vehicleId?: string) {
  const order = openBegunOrder(startFor(vehicleId))
  order.form.current = { ...startFor(vehicleId), complaint }
  order.leftAt = Date.now()
}
/**
 * Undefined means that a new order was opened, because its form holds nothing yet.
 */
const found = (vehicleId?: string) => openBegunOrder(startFor(vehicleId)).form.current?.complaint

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-05T09:00') }))
afterEach(() => {
  // Locking drops the orders that are left over, and unlocking gives the next test an open app.
  useAppStore.setState({ locked: true })
  useAppStore.setState({ locked: false })
  vi.useRealTimers()
})

test('an order that was begun is found for an hour, until the app locks', () => {
  begin('Rem bunyi')
  vi.advanceTimersByTime(59 * MINUTE)
  expect(found()).toBe('Rem bunyi')
  // Now exactly 60 minutes have passed. The limit itself is outside: an order waits only while
  // less than an hour has gone by.
  vi.advanceTimersByTime(MINUTE)
  expect(found()).toBeUndefined()
  begin('Ganti oli')
  useAppStore.setState({ locked: true })
  expect(found()).toBeUndefined()
})

test('it stays away from another vehicle, whose order does not replace it; a page that was only looked at is none', () => {
  begin('Rem bunyi', 'B 1')
  expect(found('B 2')).toBeUndefined()
  begin('Ganti oli', 'B 2')
  // The form equals its start here, so the order does not count as begun and the next look passes
  // over it.
  begin('', 'B 3')
  expect(found()).toBe('Ganti oli')
  expect(found('B 1')).toBe('Rem bunyi')
  // It was in hand last.
  expect(found()).toBe('Rem bunyi')
})

test('an order that waits beside another one is found for an hour from then on', () => {
  begin('Rem bunyi', 'B 1')
  const order = openBegunOrder(startFor())
  // Longer than an hour since it was typed, but `openBeside` sets the time of leaving anew, so the
  // hour starts here. The last look comes 120 minutes after the typing and 59 after the leaving.
  vi.advanceTimersByTime(61 * MINUTE)
  expect(openBeside(order, startFor('B 2')).form.current).toMatchObject({
    complaint: '',
    vehicle: { id: 'B 2' },
  })
  vi.advanceTimersByTime(59 * MINUTE)
  expect(found()).toBe('Rem bunyi')
})

test('the order of a vehicle whose owner was corrected meanwhile is for the right one', async () => {
  const db = await openTestShop()
  const vehicle = await addVehicle(db, { customerId: (await addCustomer(db, { name: 'Andi' })).id })
  const order = openBegunOrder(newDraft(vehicle, Date.now()))
  order.form.current = { ...order.start, complaint: 'Rem bunyi' }
  order.leftAt = Date.now()
  const { id: customerId } = await addCustomer(db, { name: 'Beni' })
  await updateVehicle(db, vehicle.id, { ...vehicle, customerId })
  // Reads the vehicle again from the database and puts it into the waiting draft, which still held
  // Andi as the owner.
  await followVehicles(db)
  expect(openBegunOrder(startFor()).form.current?.vehicle).toMatchObject({ customerId, customerName: 'Beni' })
})
