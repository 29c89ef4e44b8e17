/*
 * Checks that a name is divided at the blank which leaves its longer line shortest; without a
 * blank the whole length counts.
 */
import { expect, test } from 'vitest'
import { longerOfTwoLines } from './two-lines'

test.each([
  ['Kopi', 4],
  ['Beras Premium 5 kg', 'Premium 5 kg'.length],
  ['Kaos Polos Lengan Panjang Hitam XL', 'Kaos Polos Lengan'.length],
  ['', 0],
])('%s', (name, letters) => {
  expect(longerOfTwoLines(name)).toBe(letters)
})
