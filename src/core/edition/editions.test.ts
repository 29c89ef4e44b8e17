/*
 * Checks how a build name becomes an edition, and how an edition and its booking mode together
 * become a set of features.
 */
import { expect, test } from 'vitest'
import { EDITION_IDS, EDITIONS, type FeatureName, resolveEdition } from './editions'
import { featuresFor, hasFeature } from './features'

// Blanks and case are ignored, and what matches no id falls back to `retail`. `constructor` does
// too, since the name is sought in the list of ids and not as a key of an object.
test.each([
  [' DevuvEruv ', 'devuveruv'],
  ['', 'retail'],
  [undefined, 'retail'],
  ['warung', 'retail'],
  ['constructor', 'retail'],
])('a build named %j is the edition %s', (name, edition) => {
  expect(resolveEdition(name)).toBe(edition)
})

// Only `booking` has modes, so `laundry` keeps its work orders and `retail` gets none of the four,
// whatever mode is set.
test.each([
  { edition: 'booking', bookingMode: undefined, on: 'queueTickets' },
  { edition: 'booking', bookingMode: '', on: 'queueTickets' },
  { edition: 'booking', bookingMode: 'walk_in ', on: 'queueTickets' },
  { edition: 'booking', bookingMode: ' session', on: 'sessions' },
  { edition: 'booking', bookingMode: 'APPOINTMENT', on: 'appointments' },
  { edition: 'laundry', bookingMode: 'APPOINTMENT', on: 'workOrders' },
  { edition: 'retail', bookingMode: 'SESSION', on: undefined },
] as const)('$edition in mode $bookingMode receives customers by $on', ({ edition, bookingMode, on }) => {
  const features = featuresFor(EDITIONS[edition], { bookingMode })
  const modes: FeatureName[] = ['queueTickets', 'appointments', 'workOrders', 'sessions']
  expect(modes.filter((name) => features[name])).toEqual(on ? [on] : [])
})

// `featuresFor` must switch on a copy: otherwise one shop mode would stay on in the shared
// definition for later calls.
test('a mode of the booking edition leaves the edition itself as it was', () => {
  featuresFor(EDITIONS.booking, { bookingMode: 'SESSION' })
  expect(EDITIONS.booking.features.sessions).toBe(false)
})

test('every edition is kept under its own id and name', () => {
  for (const id of EDITION_IDS) expect(EDITIONS[id].demo.toLowerCase()).toBe(id)
  expect(new Set(EDITION_IDS.map((id) => EDITIONS[id].appName)).size).toBe(15)
})

// `constructor` finds an inherited function, which is truthy, so `hasFeature` has to compare with
// `true` itself.
test('a name that is no feature is off, also one that every object has', () => {
  const outside: string[] = ['constructor', 'toString', 'warp']
  expect(outside.map((name) => hasFeature(name as FeatureName))).toEqual([false, false, false])
  expect(hasFeature('barcode')).toBe(true)
})
