/*
 * Pins down how a route becomes a text key, which routes have help and how a text is split into
 * tips.
 */
import { expect, test } from 'vitest'
import { helpKey, isHelpRoute, tipLines } from './page-help'

// The last two rows differ only in `hasBarcode`, which adds `noBarcode` to the key; the rental row
// shows that not every route gets it.
test.each([
  { route: 'index', hasBarcode: true, key: 'help.index.title' },
  { route: 'kos/index', hasBarcode: true, key: 'help.kos.title' },
  { route: 'rental/return/[id]', hasBarcode: false, key: 'help.rental.return.id.title' },
  { route: 'settings/catalog', hasBarcode: true, key: 'help.settings.catalog.title' },
  { route: 'settings/catalog', hasBarcode: false, key: 'help.settings.catalog.noBarcode.title' },
])('$route is titled by $key', ({ route, hasBarcode, key }) => {
  expect(helpKey(route, 'title', () => hasBarcode)).toBe(key)
})

// "cart" shows that the filter does let a route through.
test('the door, the result of a sale and the help centre have no help', () => {
  expect(['lock', 'onboarding', 'sale/[id]', 'help', 'kos', 'cart'].filter(isHelpRoute)).toEqual(['cart'])
})

test('tips are the lines that hold something', () => {
  expect(tipLines(' 1. Satu \n\n  \nDua')).toEqual(['1. Satu', 'Dua'])
  expect(tipLines('')).toEqual([])
})
