/*
 * Turns keys and delays into timed runs and checks where `findCode` and `findBegunCode` see a
 * scanned code begin. The tables pair scanners with hands of similar pace, so a changed limit in
 * either direction should break a row. Finished runs come first, then runs that a hand has
 * started, then runs judged after each key.
 */
import { expect, test } from 'vitest'
import { findBegunCode, findCode } from './typing-pace'

/** Each key with the milliseconds since the one before it. */
const runOf = (keys: readonly string[], steps: readonly number[]) => {
  // The steps repeat when the keys outnumber them, so `[2]` is an even pace and `[10, 10, 10,
  // 120]` stumbles at each fourth key.
  let at = 0
  return keys.map((key, place) => {
    at += steps[place % steps.length] ?? 0
    return { key, at }
  })
}
/**
 * The last digit has to stay a valid check digit: weighted by 1 and 3 from the right, the digits
 * add up to 140.
 */
const EAN = [...'8991234567891']

// The stumbling barcode passes on its average: 13 steps take 460 ms, far below 80 ms each. The
// drummed "123" fails: 30 + 30 + 120 is 180 ms, over the 105 allowed for three steps.
test.each([
  { what: 'a barcode', keys: [...EAN, 'Enter'], steps: [2], scanned: true },
  {
    what: 'a barcode from a scanner that stumbles',
    keys: [...EAN, 'Enter'],
    steps: [10, 10, 10, 120],
    scanned: true,
  },
  { what: 'a barcode that ends with a tab', keys: [...EAN, 'Tab'], steps: [2], scanned: true },
  { what: 'a barcode that ends with nothing', keys: EAN, steps: [2], scanned: true },
  { what: 'a barcode from a slow scanner', keys: EAN, steps: [110], scanned: true },
  { what: 'a barcode in a field for words', keys: EAN, steps: [60], isText: true, scanned: true },
  { what: 'a short barcode from a slow scanner', keys: [...'96385074', 'Tab'], steps: [60], scanned: true },
  { what: 'a phone number by a quick hand', keys: EAN, steps: [110], isText: true, scanned: false },
  { what: 'an amount with its cents', keys: [...'1.250.000,00', 'Tab'], steps: [110], scanned: false },
  { what: 'an amount with its currency', keys: [...'Rp 1.250.000'], steps: [110], scanned: false },
  { what: 'a short code', keys: [...'B12', 'Enter'], steps: [5], scanned: true },
  { what: 'a price by a quick hand', keys: [...'12750', 'Enter'], steps: [70], scanned: false },
  {
    what: 'a price whose end is drummed',
    keys: [...'12750', 'Enter'],
    steps: [90, 90, 40, 45, 45],
    scanned: false,
  },
  {
    what: 'the end of a word',
    keys: [...'santoso', 'Enter'],
    steps: [90, 90, 90, 90, 25, 25, 25, 25],
    isText: true,
    scanned: false,
  },
  { what: 'three fingers that drum', keys: [...'123', 'Enter'], steps: [30, 30, 30, 120], scanned: false },
  { what: 'the zeros of a "000" key', keys: [...'5000000', 'Enter'], steps: [90, 90, 0, 0], scanned: false },
])('$what: scanned is $scanned', ({ keys, steps, isText = false, scanned }) => {
  // 0 means that the code starts at the very first key; a later start would fail too.
  expect(findCode(runOf(keys, steps), isText)).toBe(scanned ? 0 : -1)
})

test.each([
  { what: 'a barcode while a hand types', keys: [...'12', ...EAN, 'Enter'], steps: [0, 150, 90], start: 2 },
  { what: 'a barcode behind a price', keys: [...'50', ...EAN, 'Enter'], steps: [0, 150, 90], start: 2 },
  {
    what: 'a shop code while a hand types',
    keys: [...'12', ...'AB-7', 'Enter'],
    steps: [0, 150, 90],
    start: 2,
  },
  { what: 'a barcode whose first key came early', keys: [...EAN, 'Enter'], steps: [0, 120], start: 0 },
])('$what begins at $start', ({ keys, steps, start }) => {
  // Keys beyond the listed steps follow at 3 ms, so only the first few delays belong to the hand
  // or to a stumble.
  const padded = keys.map((_, place) => steps[place] ?? 3)
  expect(findCode(runOf(keys, padded), false)).toBe(start)
})

test.each([
  { what: 'millions by a quick hand', keys: '12500000', steps: [100], start: -1 },
  { what: 'a "000" key', keys: '5000000', steps: [90, 90, 0, 0, 90, 0, 0], start: -1 },
  { what: 'a short code', keys: '12000', steps: [5], start: 0 },
  { what: 'a code from an unhurried scanner', keys: '89912345', steps: [35], start: 0 },
  { what: 'a barcode at the pace of a hand', keys: EAN, steps: [110], start: 0 },
  {
    what: 'a barcode while a hand types',
    keys: ['5', '0', ...EAN],
    steps: [90, 90, 90, ...EAN.map(() => 2)],
    start: 2,
  },
])('a pad that asks after each key is told that $what begins at $start', ({ keys, steps, start }) => {
  // Each longer prefix gets the previous answer, as on a real pad. "12000" is found at its third
  // key, 10 ms after the first, and `known` keeps that 0 afterwards.
  const run = runOf([...keys], steps)
  expect(run.reduce((known, _, place) => findBegunCode(run.slice(0, place + 1), known), -1)).toBe(start)
})
