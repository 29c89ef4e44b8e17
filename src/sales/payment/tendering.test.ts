/*
 * Pins down in tables of plain amounts how cash is suggested, typed, counted and rounded, when a
 * split is accepted, and how money handed over is divided between a sale and a deposit. The
 * functions are called directly with values and share no state, so a case can be added or removed
 * without touching the others.
 */
import { describe, expect, test } from 'vitest'
import {
  appendCashKey,
  asRoundingStep,
  buildCashSuggestions,
  checkSplit,
  divideParts,
  isTendered,
  parseCashInput,
  primaryMethod,
  roundingFor,
  saleCash,
} from './tendering'

describe('cash', () => {
  // For 12,300 the next multiples of the notes are 15,000, 20,000, 20,000, 50,000 and 100,000. The
  // double is dropped, and the cut to four amounts drops 100,000. A fraction is rounded up first,
  // so 1234.5 offers 1235.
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

  // Leading zeros are stripped, so 000 on an empty field leaves it empty. Ten digits and 000 would
  // make thirteen, one above the limit of twelve, and the key is refused whole instead of adding
  // two zeros.
  test.each([
    ['', '000', ''],
    ['7', '000', '7000'],
    ['1234567890', '000', '1234567890'],
    ['123456789012', '3', '123456789012'],
  ])('%j and the key %j make %j', (text, key, next) => {
    expect(appendCashKey(text, key)).toBe(next)
  })

  // A due of 0 does not count as tendered, although 0 received would cover it.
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

  // The deposit comes on top: 47,000 + 20,000 = 67,000 is needed, so 50,000 is 17,000 short.
  // Without a received amount exactly the need is assumed.
  test.each([
    { sale: { method: 'CASH' }, taken: { cash: 67_000, change: 0, short: false } },
    { sale: { method: 'CASH', cashReceived: 50_000 }, taken: { cash: 50_000, change: -17_000, short: true } },
    { sale: { method: 'KASBON' }, taken: { cash: null, change: 0, short: false } },
  ])('$sale takes $taken', ({ sale, taken }) => {
    expect(saleCash({ dueNow: 47_000, depositIn: 20_000, ...sale })).toEqual(taken)
  })

  // 10,250 / 500 is 20.5, which goes up to 21 steps or 10,500; 10,249 stays just below the half
  // and goes down to 10,000. A step of 0 and a total that is not positive are left alone.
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

  // The empty text and null both turn into the number 0, which is itself a step. The others fall
  // back to 0 because they match no step.
  test('only the known steps are taken from the settings', () => {
    expect(['1000', 500, 200, '', 'x', null].map(asRoundingStep)).toEqual([1000, 500, 0, 0, 0, 0])
  })
})

describe('a split', () => {
  const part = (method: string, amount: number) => ({ method, amount })
  // Parts are cleaned before they are counted: two cash parts merge into one, 0.4 rounds to
  // nothing, and KASBON is dropped because it is no money method. With equal amounts the first
  // part gives the main method, and without parts it is CASH.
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
    // Yields true for an accepted split and the reason for a refused one, so one column can hold
    // both.
    expect(check.ok || check.reason).toBe(result)
    expect(primaryMethod(parts)).toBe(main)
  })
})

/** Amounts by method, of which some may be missing. */
const amounts = (parts: readonly { method: string; amount: number }[]) =>
  Object.fromEntries(parts.map(({ method, amount }) => [method, amount]))

// The three numbers are cash, QRIS and transfer. Cash goes first only if it covers all 45, as in
// the second case, where it is taken before the larger 60. Otherwise the largest part goes first:
// 15 cash and 50 by transfer pay the deposit with 45 of the transfer, which leaves 5 of it and the
// cash for the sale. When the parts come to less than 45, the deposit takes them all and the sale
// gets none.
test.each([
  { name: 'cash covers it', parts: [55, 10, 0], deposit: { CASH: 45 }, sale: { CASH: 10, QRIS_STATIC: 10 } },
  {
    name: 'cash covers it, another part is larger',
    parts: [45, 0, 60],
    deposit: { CASH: 45 },
    sale: { TRANSFER: 60 },
  },
  { name: 'too little cash', parts: [15, 0, 50], deposit: { TRANSFER: 45 }, sale: { CASH: 15, TRANSFER: 5 } },
  { name: 'halves', parts: [32, 0, 32], deposit: { CASH: 32, TRANSFER: 13 }, sale: { TRANSFER: 19 } },
  {
    name: 'two large parts and a small one',
    parts: [5, 30, 30],
    deposit: { QRIS_STATIC: 30, TRANSFER: 15 },
    sale: { CASH: 5, TRANSFER: 15 },
  },
  {
    name: 'thirds of little else',
    parts: [16, 16, 16],
    deposit: { CASH: 16, QRIS_STATIC: 16, TRANSFER: 13 },
    sale: { TRANSFER: 3 },
  },
  { name: 'free goods', parts: [20, 25, 0], deposit: { CASH: 20, QRIS_STATIC: 25 }, sale: {} },
  { name: 'not enough yet', parts: [10, 10, 0], deposit: { CASH: 10, QRIS_STATIC: 10 }, sale: {} },
])(
  'a deposit of 45 on top of a sale: $name',
  ({ parts: [cash = 0, qris = 0, transfer = 0], deposit, sale }) => {
    // The order counts for equal amounts, because the sort is stable: in the halves case cash is
    // used up before the transfer.
    const handedOver = [
      { method: 'CASH', amount: cash },
      { method: 'QRIS_STATIC', amount: qris },
      { method: 'TRANSFER', amount: transfer },
    ]
    const { ofDeposit, ofSale } = divideParts(handedOver, 45)
    expect([amounts(ofDeposit), amounts(ofSale)]).toEqual([deposit, sale])
  },
)
