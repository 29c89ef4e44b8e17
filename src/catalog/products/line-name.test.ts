/*
 * Checks the name that several lines share when they are reduced pair by pair.
 */
import { expect, test } from 'vitest'
import { sharedName } from './line-name'

test.each([
  [['Es Teh · Kecil', 'Es Teh · Kecil'], 'Es Teh · Kecil'],
  [['Es Teh · Kecil', 'Es Teh · Besar', 'Es Teh · Kecil'], 'Es Teh'],
  [['Es Teh', 'Es Teh · Besar'], 'Es Teh'],
  [['Teh · Kecil', 'Es Teh · Kecil'], 'Teh · Kecil'],
  [['Es Teh · Besar', 'Es Teh · Kecil', 'Teh · Besar'], 'Teh'],
])('%j together are "%s", in any order', (names, shared) => {
  expect(names.reduce(sharedName)).toBe(shared)
  // reverse() turns the array round in place, so this runs from the last name to the first.
  expect(names.reverse().reduce(sharedName)).toBe(shared)
})
