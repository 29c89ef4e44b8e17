/*
 * Pins down how backup codes are made, shown, normalized and judged, with fixed bytes in place of
 * random ones.
 */
import { expect, test } from 'vitest'
import {
  checkCustomPassphrase,
  formatPassphrase,
  generatePassphrase,
  normalizePassphrase,
} from './passphrase'

test('a code takes five bits of each random byte and is shown in groups', () => {
  // 240 & 31 is 16, the letter G; 255 & 31 is 31, the letter Z.
  const code = generatePassphrase((length) => Uint8Array.from({ length }, (_, index) => 240 + index))
  expect(code).toBe('GHJKMNPQRSTVWXYZ')
  expect(formatPassphrase(code)).toBe('GHJK-MNPQ-RSTV-WXYZ')
  expect(formatPassphrase('kopi susu manis!')).toBe('kopi susu manis!')
})

test.each([
  [' 7k2m-9qxw 4tbh-olzc ', '7K2M9QXW4TBH01ZC'],
  ['７K2M9QXW4TBH0IZC', '7K2M9QXW4TBH01ZC'],
  ['  Kopi Susu-Oli  ', 'Kopi Susu-Oli'],
])('"%s" is the code %s', (typed, code) => {
  expect(normalizePassphrase(typed)).toBe(code)
})

// Three different characters are too few, but sixteen ones have a generated code's form and skip
// both checks.
test.each([
  [' sembilan9 ', 'short'],
  ['123456789012', 'weak'],
  ['abcabcabcabc', 'weak'],
  ['abcdabcdab', null],
  ['1111111111111111', null],
])('the own code "%s" is %s', (text, verdict) => {
  expect(checkCustomPassphrase(text)).toBe(verdict)
})
