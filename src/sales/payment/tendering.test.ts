import { describe, expect, test } from 'vitest'
import {
  appendCashKey,
  asRoundingStep,
  buildCashSuggestions,
  checkSplit,
  isTendered,
  parseCashInput,
  primaryMethod,
  roundingFor,
  saleCash,
} from './tendering'

describe('cash', () => {
  test.each([
    [37_500, [37_500, 40_000, 50_000, 100_000]],
    [12_300, [12_300, 15_000, 20_000, 50_000]],
    [50_000, [50_000, 60_000, 100_000]],
    [100_000, [100_000]],
    [1234.5, [1235, 5000, 10_000, 20_000]],
    [0, []],
    [null, []],
  ])('for %s offers %j', (due, suggestions) => {
    expect(buildCashSuggestions(due)).toEqual(suggestions)
  })

  test.each([
    ['', '000', ''],
    ['7', '000', '7000'],
    ['1234567890', '000', '1234567890'],
    ['123456789012', '3', '123456789012'],
  ])('%j and the key %j make %j', (text, key, next) => {
    expect(appendCashKey(text, key)).toBe(next)
  })

  test('is read from a formatted amount, and nothing typed is nothing', () => {
    expect([parseCashInput('Rp 25.000'), parseCashInput(''), parseCashInput(undefined)]).toEqual([
      25_000, 0, 0,
    ])
    expect([isTendered(0, 0), isTendered(50_000, 50_000), isTendered(49_999, 50_000)]).toEqual([
      false,
      true,
      false,
    ])
  })

  test.each([
    { sale: { method: 'CASH' }, taken: { cash: 67_000, change: 0, short: false } },
    { sale: { method: 'CASH', cashReceived: 50_000 }, taken: { cash: 50_000, change: -17_000, short: true } },
    { sale: { method: 'KASBON' }, taken: { cash: null, change: 0, short: false } },
  ])('$sale takes $taken', ({ sale, taken }) => {
    expect(saleCash({ dueNow: 47_000, depositIn: 20_000, ...sale })).toEqual(taken)
  })

  test.each([
    [10_250, 500, 250],
    [10_249, 500, -249],
    [10_000, 500, 0],
    [10_050, 100, 50],
    [12_500, 1000, 500],
    [12_345, 0, 0],
    [-5, 500, 0],
  ])('%i in steps of %i is rounded by %i', (total, step, rounding) => {
    expect(roundingFor(total, step)).toBe(rounding)
  })

  test('only the known steps are taken from the settings', () => {
    expect(['1000', 500, 200, '', 'x', null].map(asRoundingStep)).toEqual([1000, 500, 0, 0, 0, 0])
  })
})

describe('a split', () => {
  const part = (method: string, amount: number) => ({ method, amount })
  test.each([
    { parts: [part('CASH', 60_000), part('QRIS_STATIC', 40_000)], result: true, main: 'CASH' },
    { parts: [part('CASH', 50_000), part('CASH', 50_000)], result: 'too-few', main: 'CASH' },
    { parts: [part('CASH', 30_000), part('TRANSFER', 69_999)], result: 'mismatch', main: 'TRANSFER' },
    { parts: [part('CASH', 100_000), part('QRIS_STATIC', 0.4)], result: 'too-few', main: 'CASH' },
    { parts: [part('KASBON', 50_000), part('TRANSFER', 50_000)], result: 'too-few', main: 'TRANSFER' },
    { parts: [part('CASH', 50_000), part('TRANSFER', 50_000)], result: true, main: 'CASH' },
    { parts: [], result: 'too-few', main: 'CASH' },
  ])('of $parts is $result', ({ parts, result, main }) => {
    const check = checkSplit(parts, 100_000)
    expect(check.ok || check.reason).toBe(result)
    expect(primaryMethod(parts)).toBe(main)
  })
})
