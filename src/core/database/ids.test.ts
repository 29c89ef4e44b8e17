/*
 * Checks that ids sort by their time and that their random part loses no bits.
 */
import { expect, test } from 'vitest'
import { createUlid, encodeRandom, encodeTime, newId } from './ids'

// Ten characters hold 50 bits but a time has 48, so the first character takes three bits and ends
// at 7.
test.each([
  [0, '0000000000'],
  [31, '000000000Z'],
  [1_469_918_176_385, '01ARYZ6S41'],
  [2 ** 48 - 1, '7ZZZZZZZZZ'],
])('the time %i is written %s', (time, text) => {
  expect(encodeTime(time)).toBe(text)
})

test.each([-1, 2 ** 48, 1.5, Number.NaN])('the time %d makes no id', (time) => {
  expect(() => encodeTime(time)).toThrow(new RangeError(`ULID time out of range: ${time}`))
})

test('the random part takes its bytes high bit first', () => {
  expect(encodeRandom(new Uint8Array(10))).toBe('0'.repeat(16))
  expect(encodeRandom(new Uint8Array(10).fill(255))).toBe('Z'.repeat(16))
  // 8 is 00001000: its first five bits make the leading 1, the very last bit the closing one.
  expect(encodeRandom(Uint8Array.of(8, 0, 0, 0, 0, 0, 0, 0, 0, 1))).toBe('1000000000000001')
  expect(() => encodeRandom(new Uint8Array(9))).toThrow('exactly 10 random bytes')
})

test('ids of later milliseconds sort later, and no two are alike', () => {
  // The earlier id gets the highest random part, so only the time can put it first.
  const low = createUlid((count) => new Uint8Array(count).fill(255), 1000)
  const high = createUlid((count) => new Uint8Array(count), 1001)
  expect(low < high).toBe(true)
  // Without their times, so that chance alone has to tell them apart.
  expect(new Set(Array.from({ length: 1000 }, () => newId().slice(10))).size).toBe(1000)
})
