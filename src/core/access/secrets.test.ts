/*
 * Pins the stored form of secrets, as a changed digest would fit no PIN already saved.
 */
import { expect, test, vi } from 'vitest'
import { hashSecret, newSalt } from './secrets'

test('a digest takes the salt first: shops in use have stored it so', async () => {
  expect(await hashSecret('482913', '00ff')).toBe(
    // printf '00ff:482913' | sha256sum
    'edf85a8b76c947f6f42135590b591d4189f13089fe803cd0f204018fcf8e4b92',
  )
})

test('a salt keeps its length when bytes are small', () => {
  // Leaves the array at its zeros, so each byte must be padded to two digits.
  vi.spyOn(crypto, 'getRandomValues').mockImplementation((bytes) => bytes)
  expect(newSalt()).toBe('0'.repeat(32))
  vi.restoreAllMocks()
})
