/*
 * Pins down how typed clock texts are read and how moments are written back. Expected moments come
 * from the local `Date` constructor, as the tested functions also work in local time.
 */
import { expect, test } from 'vitest'
import { formatReceiptDate, parseClock, parseStart, toTimeText, typedClock } from './clock'

test.each([
  ['0:00', 0],
  [' 9.05 ', 545],
  ['23:59', 1439],
  ['24:00', null],
  ['12:60', null],
  ['12:5', null],
  ['1205', null],
  ['', null],
])('the time "%s" is minute %s of the day', (text, minutes) => {
  expect(parseClock(text)).toBe(minutes)
})

test('a start needs a day that exists and a time, and midnight is one', () => {
  const start = new Date(2026, 2, 5, 9, 5).getTime()
  expect(parseStart('2026-03-05', '9.05')).toBe(start)
  expect(toTimeText(start)).toBe('09:05')
  // Midnight is minute 0, which `parseStart` must tell from null.
  expect(parseStart('2026-03-05', '00:00')).toBe(new Date(2026, 2, 5).getTime())
  expect(parseStart('2026-02-30', '09:05')).toBeNull()
  expect(parseStart('2026-03-05', '9')).toBeNull()
})

test.each([
  ['0930', '09:30'],
  ['930', '9:30'],
  ['1405', '14:05'],
  ['9,30', '9:30'],
  ['14.05', '14:05'],
  ['14:05', '14:05'],
])('the keys %s give %s, one by one or pasted', (keys, shown) => {
  // The field rewrites its text after each key: "093" becomes "09:3", but "930" becomes "9:30",
  // since 93 is no hour.
  expect([...keys].reduce((text, key) => typedClock(text + key), '')).toBe(shown)
  expect(typedClock(keys)).toBe(shown)
})

test('dates have two digits for everything but the year', () => {
  expect(formatReceiptDate(new Date(2026, 2, 5, 4, 7).getTime())).toBe('05/03/2026 04:07')
})
