/*
 * Pins the colour arithmetic to exact results: the hue of a category, initials, mixing, contrast
 * and flattening a see-through colour. The expected values are literals, so a change in rounding
 * or hashing shows up here.
 */
import { expect, test } from 'vitest'
import { categoryHue, contrastRatio, initialsOf, mixHex, opaqueOn, readableOn } from './color-math'

const [RED, ORANGE, CYAN, PINK, BROWN] = ['#dc2626', '#f97316', '#0891b2', '#db2777', '#92400e']
/**
 * One key more than there are hues, so "k10" at place 10 wraps around to the first.
 */
const ELEVEN = Array.from({ length: 11 }, (_, index) => `k${index}`)

// Without a place the hash decides: "a" hashes to 97, and 97 % 10 picks hue 7. For a key listed
// twice the first place counts.
test.each([
  { key: '', keys: undefined, hue: RED },
  { key: 'a', keys: undefined, hue: PINK },
  { key: 'abc', keys: [], hue: CYAN },
  // Its hash leaves the 32 bits on the way.
  { key: 'Minuman', keys: ['Makanan'], hue: BROWN },
  { key: 'k1', keys: ELEVEN, hue: ORANGE },
  { key: 'k10', keys: ELEVEN, hue: RED },
  { key: 'twice', keys: ['other', 'twice', 'twice'], hue: ORANGE },
])('"$key" has the hue $hue', ({ key, keys, hue }) => {
  expect(categoryHue(key, keys)).toBe(hue)
})

// Letters are taken by code point, so an emoji stays whole. A word of mere punctuation, like the
// dash, is dropped before the first two words are picked.
test.each([
  ['', '?'],
  ['   ', '?'],
  ['kopi', 'KO'],
  ['kopi susu gula', 'KS'],
  ['  es  teh ', 'ET'],
  ['a', 'A'],
  ['😀😃😄', '😀😃'],
  ['ß', 'SS'],
  ['Ani (toko)', 'AT'],
  ['Teh - manis', 'TM'],
])('the initials of "%s" are "%s"', (name, initials) => {
  expect(initialsOf(name)).toBe(initials)
})

test.each([
  ['#000000', '#FFFFFF', 0.5, '#808080'],
  ['#ABCDEF', '#000000', 0, '#abcdef'],
  ['#ABCDEF', '#00000F', 1, '#00000f'],
  // Exact halves in decimal that fall below the half in floating point.
  ['#6e96fa', '#000000', 0.55, '#314470'],
])('%s toward %s by %d is %s', (first, second, t, mixed) => {
  expect(mixHex(first, second, t)).toBe(mixed)
})

test('contrast runs from 1 to 21 in either order', () => {
  expect(contrastRatio('#000000', '#ffffff')).toBeCloseTo(21)
  expect(contrastRatio('#ffffff', '#000000')).toBeCloseTo(21)
  expect(contrastRatio('#4945ff', '#4945ff')).toBe(1)
})

test.each([
  ['#db2777', '#ffffff'],
  ['#f97316', '#000000'],
  ['#16a34a', '#000000'],
])('on %s one reads %s', (background, text) => {
  expect(readableOn(background)).toBe(text)
})

// Red of the first row: 24 * 0.86 + 255 * 0.14 = 56.34, rounded to 56, which is 38 in hex.
test.each([
  { color: 'rgba(255, 136, 183, 0.14)', seen: '#382935' },
  { color: 'rgba(255,255,255,0)', seen: '#181a20' },
  { color: '#fdeee8', seen: '#fdeee8' },
])('$color on a dark card is $seen', ({ color, seen }) => {
  expect(opaqueOn('#181a20', color)).toBe(seen)
})
