/*
 * Pins the delay at 45 milliseconds an item, counted from 0 up to 10 items.
 */
import { expect, test } from 'vitest'
import { staggerDelay } from './motion'

test.each([
  [0, 0, 0],
  [3, 0, 135],
  [25, 0, 450],
  [-2, 0, 0],
  [2, 60, 150],
  [12, 60, 510],
])('item %d enters after its turn, from %d on: %d ms', (index, base, delay) => {
  expect(staggerDelay(index, base)).toBe(delay)
})
