/*
 * Covers how a recovery code is made, brought into one form for comparison, sealed and verified.
 */
import { expect, test } from 'vitest'
import {
  formatRecoveryCode,
  newRecoveryCode,
  normalizeRecoveryCode,
  sealRecoveryCode,
  verifyRecoveryCode,
} from './recovery-code'

test('a code has two groups of letters and digits that cannot be confused', () => {
  // Each byte picks a character by its remainder of 32, so 32 gives A like 0, and 255 gives 9 like
  // 31.
  expect(formatRecoveryCode(Uint8Array.of(0, 7, 8, 23, 24, 31, 32, 255))).toBe('AHJZ-29A9')
  expect(newRecoveryCode()).toMatch(/^[A-HJ-NP-Z2-9]{4}-[A-HJ-NP-Z2-9]{4}$/)
})

test.each([
  ['k7qm 2xpa', 'K7QM-2XPA'],
  [' K7-QM–2x.pa ', 'K7QM-2XPA'],
  ['K7QM2XPAB', 'K7QM-2XPA-B'],
  [' – ', ''],
])('"%s" is compared as "%s"', (typed, code) => {
  expect(normalizeRecoveryCode(typed)).toBe(code)
})

test('only the code that was sealed opens, and a shop without one opens to none', async () => {
  const stored = await sealRecoveryCode('K7QM-2XPA')
  expect(await verifyRecoveryCode('k7qm2xpa', stored)).toBe(true)
  expect(await verifyRecoveryCode('K7QM-2XPB', stored)).toBe(false)
  expect(await verifyRecoveryCode('', { recoveryHash: '', recoverySalt: '' })).toBe(false)
})
