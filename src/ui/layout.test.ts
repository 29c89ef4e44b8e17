/*
 * Pins down the width arithmetic and the fallbacks for stored views with tables of cases, chosen
 * mostly in pairs on either side of a limit.
 */
import { expect, test } from 'vitest'
import { cellWidth, columnsFor, layoutFor } from './layout'
import { cashierColumns, cashierViewOf, productViewOf, type TileKind } from './product-views'

// The wide layout begins at exactly 900. The grid area is what the panel leaves of the content
// width, as in 1172 - 422 = 750.
test.each([
  { width: 899, wide: false, contentWidth: 899, panelWidth: 0, gridAreaWidth: 899 },
  { width: 900, wide: true, contentWidth: 792, panelWidth: 340, gridAreaWidth: 452 },
  { width: 1280, wide: true, contentWidth: 1172, panelWidth: 422, gridAreaWidth: 750 },
  { width: 1600, wide: true, contentWidth: 1492, panelWidth: 440, gridAreaWidth: 1052 },
])('a window of $width has $gridAreaWidth for products', (layout) => {
  expect(layoutFor(layout.width)).toEqual(layout)
})

// The gap between columns is 12, so two columns of 320 need 652 and 651 still holds one. Cells
// share what the gaps leave: (1400 - 36) / 4 = 341. A width of 0 still gives one column.
test.each([
  { width: 0, columns: 1, cell: 0 },
  { width: 300, columns: 1, cell: 300 },
  { width: 651, columns: 1, cell: 651 },
  { width: 652, columns: 2, cell: 320 },
  { width: 700, columns: 2, cell: 344 },
  { width: 1400, columns: 4, cell: 341 },
])('$width holds $columns columns of $cell', ({ width, columns, cell }) => {
  expect(columnsFor(width, 320)).toBe(columns)
  expect(cellWidth(width, columns)).toBe(cell)
})

// The offset is the user's step away from the default count. A row stays at one column even with
// an offset of 1.
test.each<[TileKind, number, number, number]>([
  ['card', 360, -1, 2],
  ['card', 330, -1, 1],
  ['photo', 700, 1, 5],
  ['dense', 1000, 0, 2],
  ['row', 899, 1, 1],
])('%s tiles on %d with offset %d stand in %d columns', (tile, width, offset, columns) => {
  expect(cashierColumns(tile, width, offset)).toBe(columns)
})

// The two lists have different fallbacks: "grid" is a product view but becomes "theme" for the
// cashier, and "thumbnail" becomes "list" for products.
test('a stored view of the other list falls back', () => {
  expect([cashierViewOf('grid'), cashierViewOf(''), cashierViewOf('compact')]).toEqual([
    'theme',
    'theme',
    'compact',
  ])
  expect([productViewOf('thumbnail'), productViewOf('grid')]).toEqual(['list', 'grid'])
})
