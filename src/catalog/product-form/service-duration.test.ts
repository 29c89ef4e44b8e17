/*
 * Pins the limits of a service's length: 1 and 1440 pass, 0 and 1441 fail, and blank text means
 * none.
 */
import { expect, test } from 'vitest'
import { parseDurationMin } from './service-duration'

test.each([
  ['', { ok: true, value: null }],
  [' 1 ', { ok: true, value: 1 }],
  ['1440', { ok: true, value: 1440 }],
  ['0', { ok: false }],
  ['1441', { ok: false }],
  ['1.5', { ok: false }],
  ['30 menit', { ok: false }],
])('"%s" minutes', (text, result) => {
  expect(parseDurationMin(text)).toEqual(result)
})
