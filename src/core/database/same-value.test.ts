/*
 * Pins down which pairs of values count as equal, by running a table of pairs through
 * `isSameValue`.
 */
import { expect, test } from 'vitest'
import { isSameValue } from './same-value'

/**
 * Each call returns a new function with the same text, so `Object.is` fails and only the
 * comparison by text can match.
 */
const inline = () => () => 'sales'

// With `{}` first, only the merged keys of both sides reveal `search`.
test.each([
  { what: 'filters made anew', a: [{ ids: ['a'], to: 5 }], b: [{ to: 5, ids: ['a'] }], isSame: true },
  { what: 'another value deep inside', a: { ids: ['a'] }, b: { ids: ['b'] }, isSame: false },
  { what: 'one more key', a: {}, b: { search: 'kopi' }, isSame: false },
  { what: 'a longer list', a: [1], b: [1, 2], isSame: false },
  { what: 'one day twice', a: new Date(5), b: new Date(5), isSame: true },
  { what: 'two days', a: new Date(5), b: new Date(6), isSame: false },
  { what: 'two sets', a: new Set('a'), b: new Set('b'), isSame: false },
  { what: 'a number that is none', a: Number.NaN, b: Number.NaN, isSame: true },
  { what: 'a loader written inline', a: inline(), b: inline(), isSame: true },
  { what: 'two loaders', a: inline(), b: () => 'refunds', isSame: false },
])('$what: $isSame', ({ a, b, isSame }) => {
  expect(isSameValue(a, b)).toBe(isSame)
})
