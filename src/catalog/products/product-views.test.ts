/*
 * Checks the cashier's column counts and the fallbacks for stored views.
 */
import { expect, test } from 'vitest'
import { cashierColumns, cashierViewOf, productViewOf, type TileKind } from './product-views'

// A card grid starts from two columns here. Offset -1 makes that one, but from a width of 340 the
// minimum is two.
test.each<[TileKind, number, number, number]>([
  ['card', 360, -1, 2],
  ['card', 330, -1, 1],
  ['photo', 700, 1, 5],
  ['dense', 1000, 0, 2],
  ['row', 899, 1, 1],
])('%s tiles on %d with offset %d stand in %d columns', (tile, width, offset, columns) => {
  expect(cashierColumns(tile, width, offset)).toBe(columns)
})

test('a stored view of the other list falls back', () => {
  expect([cashierViewOf('grid'), cashierViewOf(''), cashierViewOf('compact')]).toEqual([
    'theme',
    'theme',
    'compact',
  ])
  expect([productViewOf('thumbnail'), productViewOf('grid')]).toEqual(['list', 'grid'])
})
