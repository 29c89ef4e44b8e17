/*
 * Pins the layout arithmetic at the widths where its result changes.
 */
import { expect, test } from 'vitest'
import { cellWidth, columnsFor, layoutFor } from './layout'

// The panel is 0.36 of the content, held between 340 and 440: 792 gives 285, raised to 340; 1172
// gives 422.
test.each([
  { width: 899, wide: false, contentWidth: 899, panelWidth: 0, gridAreaWidth: 899 },
  { width: 900, wide: true, contentWidth: 792, panelWidth: 340, gridAreaWidth: 452 },
  { width: 1280, wide: true, contentWidth: 1172, panelWidth: 422, gridAreaWidth: 750 },
  { width: 1600, wide: true, contentWidth: 1492, panelWidth: 440, gridAreaWidth: 1052 },
])('a window of $width has $gridAreaWidth for products', (layout) => {
  expect(layoutFor(layout.width)).toEqual(layout)
})

// Two cells of 320 and a gap of 12 need 652; at 1400, four share 1400 − 36, so 341 each.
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
