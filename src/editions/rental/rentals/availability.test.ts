/*
 * Checks the reason and the number of free units for one request at a time: two units owned, one
 * wanted on 10 March from 12:00 to 17:00, asked at 9:00. Each row replaces only the fields it is
 * about.
 */
import { expect, test } from 'vitest'
import { march } from '../../booking/testing/booking-fixtures'
import { checkAvailability } from './availability'

const hours = (from: number, to: number, status = 'RESERVED') => ({
  qty: 1,
  startAt: march(10, from),
  endAt: march(10, to),
  status,
  returnedAt: null,
})

// Bookings of 12 to 13 and 14 to 16 add up to two units taken, though they never overlap. An item
// due at 8:00 and still out at 9:00 takes a unit from the later span; a mere reservation of those
// hours takes none.
test.each([
  ['a span without length', { endAt: march(10, 12) }, 'bad-range', 0],
  ['no units owned', { stock: 0 }, 'no-units', 0],
  ['bookings that only touch the span', { booked: [hours(10, 12), hours(17, 19)] }, 'ok', 2],
  ['two bookings after each other inside it', { booked: [hours(12, 13), hours(14, 16)] }, 'full', 0],
  ['more than is free', { qty: 2, booked: [hours(11, 13)] }, 'not-enough', 1],
  ['a canceled booking', { booked: [hours(12, 17, 'CANCELED')] }, 'ok', 2],
  ['an item that is out until before it', { booked: [hours(7, 9, 'PICKED_UP')] }, 'ok', 2],
  ['an item that is overdue', { booked: [hours(7, 8, 'PICKED_UP')] }, 'ok', 1],
  ['a booking that was never picked up', { booked: [hours(7, 8)] }, 'ok', 2],
])('%s', (_, fields, reason, remaining) => {
  const request = {
    stock: 2,
    booked: [],
    startAt: march(10, 12),
    endAt: march(10, 17),
    qty: 1,
    now: march(10, 9),
  }
  expect(checkAvailability({ ...request, ...fields })).toMatchObject({
    ok: reason === 'ok',
    reason,
    remaining,
  })
})
