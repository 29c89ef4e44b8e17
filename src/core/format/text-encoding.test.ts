/*
 * Checks the base64url pair against fixed bytes and the UTF-8 pair against broken input.
 */
import { expect, test } from 'vitest'
import { decodeBase64Url, encodeBase64Url, utf8Decode, utf8Encode } from './text-encoding'

test.each([
  { bytes: [], text: '' },
  { bytes: [65], text: 'QQ' },
  { bytes: [251, 255], text: '-_8' },
  { bytes: [0, 16, 131], text: 'ABCD' },
  { bytes: [255, 254, 253, 252], text: '__79_A' },
])('$bytes and "$text" stand for each other', ({ bytes, text }) => {
  expect(encodeBase64Url(Uint8Array.from(bytes))).toBe(text)
  expect(decodeBase64Url(text)).toEqual(Uint8Array.from(bytes))
})

// "R" carries four bits beyond the first byte; the decoder drops them, whatever they hold.
test.each(['QQ==', 'QQ===', 'QR'])('"%s" is read like "QQ"', (text) => {
  expect(decodeBase64Url(text)).toEqual(Uint8Array.of(65))
})

// A lone "Q" holds six bits, too few for a byte.
test.each(['Q', 'QQ=x', '+/8', 'QQ Q', 'QQé'])('"%s" is no base64url', (text) => {
  expect(decodeBase64Url(text)).toBeNull()
})

test('bytes that are not UTF-8 and half characters do not fail', () => {
  expect(utf8Decode(Uint8Array.of(0xef, 0xbb, 0xbf, 65, 0xff))).toBe('A\ufffd')
  // The encoder itself replaces the lone surrogate.
  expect(utf8Decode(utf8Encode('kopi \ud83d'))).toBe('kopi \ufffd')
})
