/*
 * Covers the rules for choosing a PIN and the growing lock-out after wrong ones.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../testing/test-shop'
import { checkNewPin, lockoutSeconds, refuseNewPin } from './pin-rules'
import { createUser } from './user-store'

// Length is checked first. "567890" and "109876" pass because a sequence does not wrap around
// between 9 and 0.
test.each([
  ['11111', 'length'],
  ['1111111', 'length'],
  ['12 456', 'digits'],
  ['12345\u0666', 'digits'],
  ['777777', 'repeated'],
  ['456789', 'sequence'],
  ['543210', 'sequence'],
  ['567890', null],
  ['109876', null],
  ['482913', null],
])('as a new PIN "%s" is refused for %s', (pin, reason) => {
  expect(checkNewPin(pin)).toBe(reason)
})

test('a PIN that someone else has is refused, the own one is not', async () => {
  const db = await openTestShop()
  const owner = await createUser(db, { name: 'Budi', role: 'OWNER', pin: '617283' })
  expect(await refuseNewPin(db, '617283')).toBe('taken')
  expect(await refuseNewPin(db, '617283', owner.id)).toBeNull()
  expect(await refuseNewPin(db, '111111')).toBe('repeated')
})

// The time doubles from 30 seconds at the fifth failure. The tenth would give 960, which is cut to
// 900.
test.each([
  [4, 0],
  [5, 30],
  [6, 60],
  [9, 480],
  [10, 900],
  [5000, 900],
])('%i wrong PINs lock for %i seconds', (failures, seconds) => {
  expect(lockoutSeconds(failures)).toBe(seconds)
})
