/*
 * Runs the pure stack functions on places built by `walk`, which starts from the guards and opens
 * one path after another. Two plans stand for the two states of the app: in `unlocked` no gate is
 * reachable, so the tabs lie at the bottom; in `locked` the gate "lock" does. Where nothing may
 * change, `toBe` checks for the identical object, which the navigator relies on to skip an update.
 */
import { expect, test } from 'vitest'
import {
  applyGuards,
  back,
  closeCovered,
  depthOf,
  type Entry,
  open,
  type Place,
  replaceTop,
  topOf,
} from './stack'

let lastKey = 0
/**
 * Every call gives a new key, so two entries of the same path are still different pages.
 */
const at = (path: string): Entry => {
  const name = path === '/' ? 'index' : path.slice(1)
  return { key: `k${++lastKey}`, name, path, params: {} }
}
const makeEntry = (name: string) => at(name === 'index' ? '/' : `/${name}`)

function planFor(...closed: string[]) {
  const isReachable = (name: string) => !closed.includes(name)
  return { tabNames: ['index', 'products', 'reports'], gateNames: ['onboarding', 'lock'], isReachable }
}
const unlocked = planFor('onboarding', 'lock', 'recover-pin')
const locked = planFor('onboarding', 'index', 'products', 'reports', 'cart', 'payment')

function walk(...paths: string[]): Place {
  return paths.reduce(
    (place, path) => open(place, at(path), unlocked),
    applyGuards(null, makeEntry, unlocked),
  )
}
const paths = (place: Place) => [place.root.path, ...place.pages.map((page) => page.path)]

test('locking drops every open page, and unlocking shows the tabs, not the old stack', () => {
  const atLock = applyGuards(walk('/cart', '/payment'), makeEntry, locked)
  expect(paths(atLock)).toEqual(['/lock'])
  // One step in reserve, with no other tab and no pages above.
  expect(depthOf(atLock, locked)).toBe(1)
  expect(paths(applyGuards(atLock, makeEntry, unlocked))).toEqual(['/'])
})

test('no page that a guard forbids can be opened, not even in the place of another', () => {
  const atLock = applyGuards(null, makeEntry, locked)
  expect(open(atLock, at('/payment'), locked)).toBe(atLock)
  expect(replaceTop(atLock, at('/payment'), locked)).toBe(atLock)
  // A reachable page is not enough: a gate is not stacked on the tabs, and here it is closed as
  // well.
  expect(open(walk(), at('/lock'), unlocked).root.path).toBe('/')
})

test('a second tap on the same way opens no second page', () => {
  expect(paths(walk('/cart', '/cart'))).toEqual(['/', '/cart'])
})

test('a tab closes what lies above it, and keeps the other tabs', () => {
  const place = walk('/products', '/cart', '/reports')
  expect(paths(place)).toEqual(['/reports'])
  expect(place.tabs.map((tab) => tab.path)).toEqual(['/', '/products', '/reports'])
  // The visited tab comes back as the very same entry, so its key stays and the new one is
  // dropped.
  expect(open(place, at('/products'), unlocked).root).toBe(place.tabs[1])
})

test('a covered page whose work is done is closed, and the one on top stays', () => {
  const sold = walk('/customers', '/cart', '/payment')
  expect(paths(closeCovered(sold, ['cart', 'payment']))).toEqual(['/', '/customers', '/payment'])
  // "payment" is on top and "held" is not open, so nothing is taken out.
  expect(closeCovered(sold, ['payment', 'held'])).toBe(sold)
})

test('back closes page after page, then leads to the first tab, then stays', () => {
  let place = walk('/products', '/cart', '/payment')
  // One in reserve, one for standing on another tab than the first, and two pages.
  expect(depthOf(place, unlocked)).toBe(4)
  const seen = [place].map(topOf)
  for (let step = 0; step < 4; step++) {
    place = back(place, makeEntry, unlocked)
    seen.push(topOf(place))
  }
  expect(seen.map((entry) => entry.path)).toEqual(['/payment', '/cart', '/products', '/', '/'])
})

test('a tab that is closed to the next user gives way to the first one', () => {
  const place = applyGuards(walk('/reports'), makeEntry, planFor('onboarding', 'lock', 'reports'))
  expect(paths(place)).toEqual(['/'])
  // "products" is reachable but was never visited, so it has no entry.
  expect(place.tabs.map((tab) => tab.name)).toEqual(['index'])
})
