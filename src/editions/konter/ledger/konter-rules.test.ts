/*
 * Runs the pure rules of the ledger on fixed numbers: what a transaction does to drawer and
 * account, how that becomes movements and is reversed, which fee a tier gives, and which input is
 * refused. Nothing here opens a database, so the results depend on the arguments alone. The tables
 * hold one case per row, and the single tests cover rules that join several functions.
 */
import { expect, test } from 'vitest'
import { accountsFor, KONTER_TYPES } from '../konter-types'
import { checkTiers, feeFor, type KonterFeeTier } from './konter-fees'
import { formatKonterNumber, konterSequenceName } from './konter-numbers'
import {
  adjustmentFor,
  checkKonter,
  feePrice,
  isLowBalance,
  konterEffect,
  reverseMovements,
  topUpMovements,
  txnMovements,
} from './konter-rules'

/**
 * Spread beneath each case, so that a row names only the amounts that matter to it.
 */
const amounts = { amount: 0, fee: 0, cost: 0, price: 0 }

// For the withdrawal the drawer gives 500,000 and keeps the fee: 5000 - 500,000 = -495,000. The
// last row is broken input: NaN and -100 count as 0 and 2.5 rounds to 3, so only the fee is left.
// Its saldo must be 0 and not -0, which toEqual tells apart.
test.each([
  {
    given: { type: 'TARIK_TUNAI', amount: 500_000, fee: 5000 },
    effect: { cash: -495_000, saldo: 500_000, profit: 5000, customerPays: 5000, customerGets: 500_000 },
  },
  {
    given: { type: 'TRANSFER', amount: 1_000_000, fee: 5000, cost: 2500 },
    effect: { cash: 1_005_000, saldo: -1_002_500, profit: 2500, customerPays: 1_005_000, customerGets: 0 },
  },
  {
    given: { type: 'PULSA', amount: 10_000, fee: 2000, cost: 10_250, price: 12_000 },
    effect: { cash: 12_000, saldo: -10_250, profit: 1750, customerPays: 12_000, customerGets: 0 },
  },
  {
    given: { type: 'SETOR_TUNAI', amount: Number.NaN, fee: 2.5, cost: -100 },
    effect: { cash: 3, saldo: 0, profit: 3, customerPays: 3, customerGets: 0 },
  },
] as const)('$given.type moves cash and balance', ({ given, effect }) => {
  expect(konterEffect({ ...amounts, ...given })).toEqual(effect)
})

// A withdrawal shows the sum: cash 3000 - 150,000 = -147,000 and saldo 150,000 - 1200 = 148,800
// together give 1800, the fee less the cost.
test('what cash and balance gain together is the profit, and a reversal undoes it', () => {
  for (const type of KONTER_TYPES) {
    const effect = konterEffect({ type, amount: 150_000, fee: 3000, cost: 1200, price: 153_000 })
    const legs = txnMovements(effect, 'account')
    const all = [...legs, ...reverseMovements(legs)]
    expect(effect.cash + effect.saldo).toBe(effect.profit)
    expect(legs).toHaveLength(2)
    // Null is the drawer, so both places must come back to 0 on their own, not just in total.
    for (const place of ['account', null]) {
      const moved = all.filter((leg) => leg.accountId === place).reduce((sum, leg) => sum + leg.amount, 0)
      expect(moved).toBe(0)
    }
  }
  // A leg of 0 is never booked, so a transaction without amounts leaves no movement.
  expect(txnMovements(konterEffect({ type: 'TRANSFER', ...amounts }), 'account')).toEqual([])
})

/**
 * The open tier stands first on purpose: the fee must come from the lowest bound that holds the
 * amount, not from the first tier in the list.
 */
const tiers: KonterFeeTier[] = [
  { maxAmount: null, fee: 15_000 },
  { maxAmount: 2_500_000, fee: 7500 },
  { maxAmount: 1_000_000, fee: 5000 },
]

// A bound includes its own amount: 1,000,000 still costs 5000, one more costs 7500. An amount of 0
// has no fee at all, which is null and not 0.
test.each([
  [1_000_000, 5000],
  [1_000_001, 7500],
  [6_000_000, 15_000],
  [0, null],
])('the fee for %i is %s', (amount, fee) => {
  expect(feeFor(tiers, amount)).toBe(fee)
})

test('an amount above every bound has no fee without an open tier', () => {
  expect(feeFor(tiers.slice(1), 2_500_001)).toBeNull()
})

// The first faulty list has a negative fee and a repeated bound; the fee is what gets reported.
test.each([
  { list: [], problem: null },
  { list: tiers, problem: null },
  {
    list: [
      { maxAmount: 5, fee: -1 },
      { maxAmount: 5, fee: 1 },
    ],
    problem: 'fee',
  },
  { list: [{ maxAmount: 0, fee: 1 }], problem: 'max' },
  {
    list: [
      { maxAmount: 5, fee: 1 },
      { maxAmount: 5, fee: 2 },
    ],
    problem: 'duplicate',
  },
  {
    list: [
      { maxAmount: null, fee: 1 },
      { maxAmount: null, fee: 2 },
    ],
    problem: 'open',
  },
])('a list of tiers: $problem', ({ list, problem }) => {
  expect(checkTiers(list)).toBe(problem)
})

// The first row lacks both account and amount, and the account is named first. A data package
// passes with an amount of 0, but its price must be a whole number above 0.
test.each([
  { type: 'TRANSFER', accountId: null, amount: 0, price: 0, problem: 'account' },
  { type: 'TRANSFER', accountId: 'a', amount: 0, price: 0, problem: 'amount' },
  { type: 'PAKET_DATA', accountId: 'a', amount: 0, price: 52_000, problem: null },
  { type: 'PAKET_DATA', accountId: 'a', amount: 50_000, price: 0.5, problem: 'price' },
] as const)('$type of $amount for $price: $problem', ({ problem, ...input }) => {
  expect(checkKonter(input)).toBe(problem)
})

// Two nulls are the same place too: from drawer to drawer nothing moves.
test('balance moves between two places, never to the same one', () => {
  expect(topUpMovements(null, 'a', 100.4)).toEqual([
    { accountId: null, amount: -100 },
    { accountId: 'a', amount: 100 },
  ])
  expect([topUpMovements('a', 'a', 5), topUpMovements(null, null, 5)]).toEqual([[], []])
})

test('corrections keep their sign, marks of 0 never warn', () => {
  // Math.round takes halves upwards, so -2.5 becomes -2, and -2 - 1000 = -1002.
  expect(adjustmentFor(1000, -2.5)).toBe(-1002)
  expect(feePrice(150_000, 3000)).toBe(153_000)
  expect([isLowBalance(-1, 0), isLowBalance(999, 1000), isLowBalance(1000, 1000)]).toEqual([
    false,
    true,
    false,
  ])
})

// Within the preferred kinds, and among the rest, the given order stays.
test('accounts of the preferred kinds come first and none is lost', () => {
  const accounts = [{ kind: 'PPOB' }, { kind: 'BANK' }, { kind: 'EWALLET' }] as const
  expect(accountsFor('TARIK_TUNAI', accounts).map(({ kind }) => kind)).toEqual(['BANK', 'EWALLET', 'PPOB'])
  expect(accountsFor('PULSA', accounts).map(({ kind }) => kind)).toEqual(['PPOB', 'BANK', 'EWALLET'])
})

test('numbers count by the local day', () => {
  // Months count from 0, so 9 is October. One minute before midnight shows a number slipping to
  // another day if UTC were used in a zone behind it.
  const lateEvening = new Date(2026, 9, 10, 23, 59)
  expect(konterSequenceName(lateEvening)).toBe('konter-20261010')
  expect(formatKonterNumber(lateEvening, 7)).toBe('K-20261010-007')
  // Three digits are the least, not the limit: the count 1000 is written in full.
  expect(formatKonterNumber(new Date(2026, 9, 11), 1000)).toBe('K-20261011-1000')
})
