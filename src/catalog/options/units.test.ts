/*
 * Tests the pure unit functions: conversion and wording of quantities, parsing of typed fields,
 * checks on a list of drafts, and the CSV cell in both directions. No database is involved. Most
 * tables list the edges, such as values just under a full unit or just over a limit.
 */
import { expect, test } from 'vitest'
import { parseRupiah } from '../../core/format/money'
import { unitDraft } from '../testing/catalog-fixtures'
import {
  cleanUnitName,
  formatUnitsCell,
  parseFactor,
  parseUnitFields,
  parseUnitsCell,
  unitDraftsError,
} from './unit-drafts'
import {
  describeInUnits,
  factorLabel,
  fromBaseQty,
  parseUnitQty,
  suggestedUnitPrice,
  toBaseQty,
  unitChoices,
  unitCostFor,
  unitQty,
} from './units'

// The ons never shows up because units with a factor of one or less are skipped. A negative stock
// is split by its absolute value and gets one minus in front: 45 is 1 sak and 5 kg. For 79.999 the
// quotient rounds to 2, but 2 x 40 exceeds the quantity, so one sak is taken off again.
test.each([
  { qty: 105, says: '2 sak + 25 kg' },
  { qty: 80, says: '2 sak' },
  { qty: 30, says: '30 kg' },
  { qty: 0, says: '0 kg' },
  { qty: -45, says: '-1 sak + 5 kg' },
  { qty: 39.99, says: '39,99 kg' },
  { qty: 79.999, says: '1 sak + 39,999 kg' },
])('$qty kg in sacks of 40 is $says', ({ qty, says }) => {
  expect(
    describeInUnits(qty, 'kg', [
      { name: 'ons', factor: 0.1 },
      { name: 'sak', factor: 40 },
    ]),
  ).toBe(says)
})

test('stock reads from the largest unit down, and a near-full one is not full', () => {
  const units = [
    { name: 'pak', factor: 6 },
    { name: 'dus', factor: 24 },
  ]
  expect(describeInUnits(50, 'pcs', units)).toBe('2 dus + 2 pcs')
  expect(describeInUnits(55.5, 'pcs', units, 'en')).toBe('2 dus + 1 pak + 1.5 pcs')
  expect(describeInUnits(999.6, 'kg', [{ name: 'ton', factor: 1000 }])).toBe('999,6 kg')
})

test('quantities, costs and prices convert without a float tail', () => {
  // In plain floating point 3 * 0.1 is 0.30000000000000004; the rounding removes the tail.
  expect([toBaseQty(2.5, 40), toBaseQty(3, 0.1), toBaseQty(-1, 40)]).toEqual([100, 0.3, -40])
  // A factor of zero or NaN gives 0 instead of Infinity or NaN.
  expect([fromBaseQty(105, 40), fromBaseQty(5, 0), fromBaseQty(5, Number.NaN)]).toEqual([2.625, 0, 0])
  // A unit sold whole turns 0.4 into 1, not 0, but a negative quantity becomes 0.
  expect([unitQty(0.4, false), unitQty(2.5, false), unitQty(1.2345, true), unitQty(-1, true)]).toEqual([
    1, 3, 1.235, 0,
  ])
  // The minimum of one applies above zero only, so a typed 0 stays 0, while unreadable text gives
  // null.
  expect([parseUnitQty('1,5', false), parseUnitQty('0', false), parseUnitQty('x', true)]).toEqual([
    2,
    0,
    null,
  ])
  expect([unitCostFor(1250, 40), unitCostFor(null, 40)]).toEqual([50_000, null])
  // 1305 x 0.1 is 130.5, which rounds up to 131; a negative price is raised to 0.
  expect([suggestedUnitPrice(1305, 0.1), suggestedUnitPrice(-5, 2)]).toEqual([131, 0])
})

test('the cashier offers the base unit first, then small to large', () => {
  // The larger unit comes first here, so the expected order proves the sort.
  const units = [
    { ...unitDraft({ name: 'sak', factor: 40 }), id: 's', productId: 'p' },
    { ...unitDraft({ name: 'ons', factor: 0.1 }), id: 'o', productId: 'p' },
  ]
  const choices = unitChoices({ unit: 'kg', price: 1300 }, units)
  expect(choices.map((choice) => [choice.id, choice.name])).toEqual([
    [null, 'kg'],
    ['o', 'ons'],
    ['s', 'sak'],
  ])
  expect(factorLabel({ name: 'ons', factor: 0.1 }, 'kg')).toBe('1 ons = 0,1 kg')
})

test.each([
  [' Sak   Besar ', 'sak besar'],
  ['dus:24; isi', 'dus 24 isi'],
  ['abcdefghijklmnopqrs tuvwx', 'abcdefghijklmnopqrs'],
])('the unit name "%s" is kept as "%s"', (typed, name) => {
  expect(cleanUnitName(typed)).toBe(name)
})

// A single point is a decimal mark even in "1.000", so that is one and not a thousand. The value
// 0,0000004 rounds to zero at six decimals and is refused.
test.each([
  ['0,1', 0.1],
  ['1.000', 1],
  ['.5', 0.5],
  ['100000', 100_000],
  ['100000,1', null],
  ['0,0000004', null],
  ['-1', null],
  ['40 kg', null],
])('the factor "%s" is %d', (text, factor) => {
  expect(parseFactor(text)).toBe(factor)
})

test('typed fields are all checked at once', () => {
  const fields = {
    name: ' SAK ',
    factor: '40',
    price: 'Rp 52.000',
    barcode: ' 1 ',
    allowDecimal: false,
    isDefault: true,
  }
  expect(parseUnitFields(fields, 'u', parseRupiah)).toEqual({
    ok: true,
    value: {
      id: 'u',
      name: 'sak',
      factor: 40,
      price: 52_000,
      barcode: '1',
      allowDecimal: false,
      isDefault: true,
    },
  })
  // Three faults give three keys; the check does not stop at the first.
  expect(parseUnitFields({ ...fields, name: ' ', factor: '0', price: '' }, null, parseRupiah)).toEqual({
    ok: false,
    errors: { name: true, factor: true, price: true },
  })
})

// The nine drafts have blank names as well, which shows that the count is checked before any name.
// The two empty drafts pass, so the fixture must give them different names.
test.each([
  { drafts: Array.from({ length: 9 }, () => ({ name: '' })), reason: 'too-many' },
  { drafts: [{ name: ' ' }], reason: 'name' },
  { drafts: [{ name: 'KG ' }], reason: 'same-as-base' },
  { drafts: [{ name: 'sak' }, { name: 'SAK' }], reason: 'duplicate-name' },
  { drafts: [{ factor: Number.NaN }], reason: 'factor' },
  { drafts: [{ price: 1.5 }], reason: 'price' },
  { drafts: [{ barcode: 'ABC' }, { barcode: ' abc' }], reason: 'duplicate-code' },
  { drafts: [{}, {}], reason: null },
])('units are refused for $reason', ({ drafts, reason }) => {
  expect(unitDraftsError('kg', drafts.map(unitDraft))).toBe(reason)
})

test('the units of a CSV cell come back as they were', () => {
  // The flags are chosen to survive the trip: the cell does not carry allowDecimal, and parsing
  // derives it from a factor below one.
  const units = [
    unitDraft({ name: 'ons', factor: 0.1, price: 1500, barcode: 'X1', allowDecimal: true }),
    unitDraft({ name: 'sak', factor: 40, price: 52_000 }),
  ]
  expect(formatUnitsCell(units)).toBe('ons:0,1:1500:X1; sak:40:52000')
  expect(parseUnitsCell(formatUnitsCell(units))).toEqual(units)
})

test.each([
  ['sak:40:52.000', 1],
  [' ; ', 0],
  ['sak:40', null],
  ['sak:0:100', null],
  ['sak:40:-5', null],
  ['sak:40:100; dus', null],
])('the units cell "%s" holds %d units', (text, count) => {
  // A refused cell counts as null, while an empty list keeps its 0, because ?? replaces only null
  // and undefined.
  expect(parseUnitsCell(text)?.length ?? null).toBe(count)
})
