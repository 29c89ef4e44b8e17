/*
 * Checks from both sides when a cell counts as a changed form of the stored text: keepStored gives
 * back the stored text for the first table and the cell itself for the second.
 */
import { expect, test } from 'vitest'
import { keepStored } from './spreadsheet-forms'

test.each([
  { stored: '012345678905', cell: '12345678905' },
  { stored: '012345678905', cell: '1,23457E+10' },
  { stored: '8991234567890', cell: '8.99123E+12' },
  { stored: '12345678901234567890', cell: '1,23456789012346E+019' },
  { stored: '12345678901234567', cell: '12345678901234600' },
  { stored: '1E5', cell: '1,00E+05' },
  { stored: '10.001', cell: '10001' },
  { stored: '1/2', cell: '01/02/2026' },
  { stored: '1-2', cell: '02-Jan' },
  { stored: 'MAR-0001', cell: '03/01/1' },
  { stored: 'Des-26', cell: '01/12/26' },
  { stored: 'Teh → 茶', cell: 'Teh ? ?' },
])('$cell is what a spreadsheet made of $stored', ({ cell, stored }) => {
  expect(keepStored(cell, stored)).toBe(stored)
})

// Near misses: 8,99124E+12 differs in the sixth digit, the last one shown. 12345678901234568 has
// digits other than zero after the fifteenth, which a spreadsheet would not have kept.
test.each([
  { stored: '8991234567890', cell: '8,99124E+12' },
  { stored: '8991234567890', cell: '8991234567891' },
  { stored: '007', cell: '70' },
  { stored: '7', cell: '007' },
  { stored: '12345678901234567', cell: '12345678901234568' },
  { stored: '1/2', cell: '01/03/2026' },
  { stored: 'A-1', cell: 'A-2' },
  { stored: 'Teh', cell: 'TEH' },
  { stored: 'Kopi', cell: 'Kop?' },
])('$cell is another text than $stored', ({ cell, stored }) => {
  expect(keepStored(cell, stored)).toBe(cell)
})
