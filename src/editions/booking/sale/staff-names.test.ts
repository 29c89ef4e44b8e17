/*
 * Checks how parseStaffNames splits, tidies and limits a text of names.
 */
import { expect, test } from 'vitest'
import { parseStaffNames } from './staff-names'

test('names are tidied, kept once, and limited in length and number', () => {
  expect(parseStaffNames(' Ani ,Budi   Santoso\r\nANI,,\n')).toEqual(['Ani', 'Budi Santoso'])
  // These are 31 characters; a cut at 30 ends on the space, which goes too.
  expect(parseStaffNames(`${'a'.repeat(29)} b`)).toEqual(['a'.repeat(29)])
  expect(parseStaffNames(Array.from({ length: 25 }, (_, index) => index).join())).toHaveLength(20)
})
