/*
 * Pins the widths at which the cards change their rows.
 */
import { expect, test } from 'vitest'
import { kpiCell, kpisPerRow } from './kpi-cells'

// Three cards of 200 with two gaps of 8 need 616 pixels; four need 824.
test.each([
  [615, [0, 0, 0, 0, 0, 0, 0, 0, 0, 0]],
  [616, [1, 2, 3, 2, 3, 3, 3, 3, 3, 3]],
  [824, [1, 2, 3, 4, 3, 3, 4, 4, 3, 4]],
])('at %i pixels the rows of one to ten cards are balanced', (width, perRow) => {
  expect(perRow.map((_, index) => kpisPerRow(width, index + 1, 8))).toEqual(perRow)
})

test('a wide card has a row of its own only on a phone', () => {
  expect(kpiCell(358, 4, true).flexBasis).toBe('100%')
  // Four cards stand two by two here: (700 - 8) / 2 = 346.
  expect(kpiCell(700, 4, true).flexBasis).toBe(346)
})
