/*
 * Checks the money rules of the checkout on plain values, without a database: document numbers,
 * cash, rounding, splits, refunds, the drawer, deposits and payment terms. Many cases are tables
 * whose rows hold the input and the expected result. State is handed in with each call, so a
 * second refund is tested by passing the first one as alreadyRefunded.
 */
import { describe, expect, test } from 'vitest'
import {
  normalizeRefundQty,
  quoteRefund,
  type RefundableLine,
  refundPoints,
  refundQtyOk,
  selectAll,
} from '../orders/refund-rules'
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
} from '../payment/tendering'
import { isShiftStale, reconcileDrawer } from '../shifts/drawer-reconciliation'
import { formatOrderNumber, refundNumber } from './document-numbers'
import { tempoDayChoices } from './edition-sale-inputs'
import { checkoutDecision, depositSplit } from './service-checkout'

describe('documents', () => {
  const date = new Date(2026, 2, 5, 14, 3, 9)
  test('are numbered by the local day, and a long count is never cut', () => {
    expect(formatOrderNumber(date, 7)).toBe('S-20260305-00007')
    // Five digits are the least, not the most: 7 is padded to 00007, while 100,000 keeps its six.
    expect(formatOrderNumber(date, 100_000)).toBe('S-20260305-100000')
    expect(refundNumber('S-20260305-00007', date)).toBe('RF-S-20260305-00007-260305140309')
  })
})

describe('cash', () => {
  // The amount due comes first, in whole rupiah (1234.5 as 1235), then larger round sums in rising
  // order without repeats. Nothing due gives no offers.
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

  // A key that would take the text past twelve digits is refused whole: ten digits and 000 would
  // make thirteen, so not even two of the zeros are added.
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

  // Cash has to cover the amount due and the deposit taken in with it: 47,000 + 20,000 = 67,000.
  // Without cashReceived the exact sum is assumed; 50,000 gives 50,000 - 67,000 = -17,000 and is
  // short.
  test.each([
    { sale: { method: 'CASH' }, taken: { cash: 67_000, change: 0, short: false } },
    { sale: { method: 'CASH', cashReceived: 50_000 }, taken: { cash: 50_000, change: -17_000, short: true } },
    { sale: { method: 'KASBON' }, taken: { cash: null, change: 0, short: false } },
  ])('$sale takes $taken', ({ sale, taken }) => {
    expect(saleCash({ dueNow: 47_000, depositIn: 20_000, ...sale })).toEqual(taken)
  })

  // Half a step goes up: 10,250 becomes 10,500, but 10,249 falls to 10,000. A step of 0 rounds
  // nothing, and a negative total is left alone.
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
  // A split needs two different methods that count: CASH twice is one, 0.4 rounds to nothing, and
  // KASBON is passed over. The main method is that of the largest remaining part, or CASH when
  // there are no parts.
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

describe('a refund', () => {
  const line = (fields: Partial<RefundableLine>): RefundableLine => ({
    id: 'a',
    unitPrice: 30_000,
    qty: 2,
    refundedQty: 0,
    allowDecimal: true,
    ...fields,
  })

  // Of 3 with 1 refunded, 2 are left, so 5 is cut to 2, and 1.5 to 1 where decimals are not
  // allowed. A remainder of 2.5 may still go back whole on such a line.
  test.each([
    { of: { qty: 3, refundedQty: 1, allowDecimal: false }, asked: 5, qty: 2, ok: false },
    { of: { qty: 3, refundedQty: 1, allowDecimal: false }, asked: 1.5, qty: 1, ok: false },
    { of: { qty: 3, refundedQty: 1 }, asked: 1.5, qty: 1.5, ok: true },
    { of: { qty: 2.5, allowDecimal: false }, asked: 2.4, qty: 2, ok: false },
    { of: { qty: 2.5, allowDecimal: false }, asked: 2.5, qty: 2.5, ok: true },
    { of: {}, asked: -1, qty: 0, ok: false },
    { of: {}, asked: Number.NaN, qty: 0, ok: false },
  ])('of $asked from $of takes $qty', ({ of, asked, qty, ok }) => {
    expect(normalizeRefundQty(line(of), asked)).toBe(qty)
    expect(refundQtyOk(line(of), asked)).toBe(ok)
  })

  test('takes its share of the total, and the last one all that is left', () => {
    const sale = { subtotal: 100_000, grandTotal: 95_000 }
    const other = line({ id: 'b', qty: 1, unitPrice: 40_000 })
    // One piece at 30,000 is 30% of the subtotal, so 30% of the 95,000 paid goes back: 28,500.
    const first = quoteRefund({ ...sale, alreadyRefunded: 0, lines: [line({}), other], selection: { a: 1 } })
    expect(first).toEqual({ amount: 28_500, itemsValue: 30_000, isFull: false, valid: true })

    const left = [line({ refundedQty: 1 }), other]
    // Everything still refundable is selected, so the amount is the rest: 95,000 - 28,500 =
    // 66,500.
    const last = quoteRefund({ ...sale, alreadyRefunded: 28_500, lines: left, selection: selectAll(left) })
    expect(last).toMatchObject({ amount: 66_500, isFull: true, valid: true })
    expect(quoteRefund({ ...sale, alreadyRefunded: 0, lines: left, selection: {} }).valid).toBe(false)
  })

  test('moves exactly the points of the sale in the end', () => {
    const sale = { grandTotal: 100_000, pointsRedeemed: 50, pointsEarned: 10, balance: 100 }
    // 40,000 of 100,000 is 40%: 20 of the 50 redeemed points return and 4 of the 10 earned are
    // taken back. The second refund completes both sums.
    expect(refundPoints({ ...sale, alreadyRefunded: 0, amount: 40_000 })).toEqual({
      returned: 20,
      takenBack: 4,
    })
    expect(refundPoints({ ...sale, alreadyRefunded: 40_000, amount: 60_000 })).toEqual({
      returned: 30,
      takenBack: 6,
    })
    // With a balance of 0 the 10 earned points are already spent, so none are taken back.
    const spent = { ...sale, pointsRedeemed: 0, balance: 0 }
    expect(refundPoints({ ...spent, alreadyRefunded: 0, amount: 100_000 })).toEqual({
      returned: 0,
      takenBack: 0,
    })
  })
})

describe('the drawer', () => {
  const shift = {
    openingBalance: 100_000,
    cashSales: 250_000,
    movements: [
      { type: 'PAY_IN', amount: 10_000 },
      { type: 'PAY_OUT', amount: 5000 },
    ],
    cashExpenses: 20_000,
  }
  // In the first row 100,000 + 250,000 + 10,000 + 15,000 - 5000 - 20,000 = 350,000 is expected.
  // The variance is the counted cash less that, and stays null until there is a count.
  test.each([
    {
      konterCash: 15_000,
      countedCash: 350_000,
      expected: { expectedCash: 350_000, payIn: 10_000, varianceState: 'BALANCED' },
    },
    { konterCash: 15_000, countedCash: 350_001, expected: { variance: 1, varianceState: 'OVER' } },
    {
      konterCash: -30_000,
      countedCash: 304_999,
      expected: { expectedCash: 305_000, payOut: 5000, variance: -1 },
    },
    {
      konterCash: 0,
      countedCash: null,
      expected: { variance: null, varianceState: 'PENDING', payIn: 10_000 },
    },
  ])('with $konterCash from the counter, counted $countedCash', ({ expected, ...amounts }) => {
    expect(reconcileDrawer({ ...shift, ...amounts })).toMatchObject(expected)
  })

  test('is stale from the first minute of the next day', () => {
    // 59 seconds later it is still the same day, 60 seconds later it is midnight: the date
    // decides, not how long the shift has been open.
    const opened = new Date(2026, 2, 5, 23, 59).getTime()
    expect([isShiftStale(opened, opened + 59_000), isShiftStale(opened, opened + 60_000)]).toEqual([
      false,
      true,
    ])
  })
})

test.each([
  [50_000, 120_000, { fromDeposit: 50_000, dueNow: 70_000, refund: 0 }],
  [150_000, 120_000, { fromDeposit: 120_000, dueNow: 0, refund: 30_000 }],
  [49_999.6, 120_000, { fromDeposit: 50_000, dueNow: 70_000, refund: 0 }],
  [undefined, 120_000, { fromDeposit: 0, dueNow: 120_000, refund: 0 }],
])('a deposit of %s against %i', (deposit, total, split) => {
  expect(depositSplit(deposit, total)).toEqual(split)
})

test('a service record takes the cart only when no other is in it', () => {
  const record = { kind: 'QUEUE', id: '1' } as const
  expect(checkoutDecision(undefined, record)).toBe('load')
  expect(checkoutDecision(record, { ...record })).toBe('open')
  expect(checkoutDecision({ kind: 'PLAY', id: '1' }, record)).toBe('blocked')
})

// The usual term is rounded (10.6 to 11) and put in rising order. 30 is already a choice and is
// not repeated; NaN adds nothing.
test.each([
  [21, [7, 14, 21, 30, 45, 60]],
  [30, [7, 14, 30, 45, 60]],
  [10.6, [7, 11, 14, 30, 45, 60]],
  [Number.NaN, [7, 14, 30, 45, 60]],
])('the usual term of %s days stands among the others', (days, choices) => {
  expect(tempoDayChoices(days)).toEqual(choices)
})
