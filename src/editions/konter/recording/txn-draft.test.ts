/*
 * Follows a draft through the edits made at the counter and checks the transaction it would
 * record. Each edit is a partial draft laid over the one before, so a case reads as the order in
 * which things were typed or chosen. Null in fee, cost or price means that the value follows the
 * amount, while an empty string means that somebody cleared it. The keypad's digit rules are
 * checked at the end.
 */
import { expect, test } from 'vitest'
import type { KonterPriceItem } from '../tariffs/tariff-store'
import { afterKey } from './amount-keypad'
import {
  amountTyped,
  type CounterSetup,
  emptyTxnDraft,
  feeTyped,
  itemChosen,
  quoteTxn,
  type TxnDraft,
  typeChosen,
} from './txn-draft'

const account = { name: '', openingBalance: 0, lowBalance: 0, sort: 0, balance: 0, deletedAt: null }
/**
 * The server account comes first, so a transfer that lands on the bank proves a choice by kind and
 * not by position. Transfers have no open tier, which leaves amounts above 1,000,000 without a
 * fee.
 */
const SETUP: Omit<CounterSetup, 'priceItems'> = {
  accounts: [
    { ...account, id: 'server', kind: 'PPOB' },
    { ...account, id: 'bank', kind: 'BANK' },
  ],
  tiers: [
    { type: 'TRANSFER', maxAmount: 1_000_000, fee: 5000 },
    { type: 'TAGIHAN', maxAmount: null, fee: 3000 },
  ],
}
const CREDIT: KonterPriceItem = {
  id: 'i',
  type: 'PULSA',
  name: 'Elang',
  nominal: 10_000,
  cost: 10_250,
  price: 12_000,
  sort: 0,
}
const ITEM = itemChosen(CREDIT)
/**
 * Stands for an item without a sum of its own: a nominal of 0 lets any amount be typed beside it.
 */
const DATA = { ...CREDIT, nominal: 0 }
/**
 * Serves twice: as an edit, and as the earlier draft that amountTyped compares the new amount
 * with.
 */
const PULSA = { ...typeChosen('PULSA'), amount: '10000' }
const BILL = { ...typeChosen('TAGIHAN'), amount: '150000' }

// The bill of 150,000 shows the chain: its tier gives 3000, so the price is 153,000. A typed price
// of 155,000 sets the recorded fee to 0, as the price already holds it. Typing a fee of 4000
// afterwards clears that price, which becomes 154,000.
test.each<[string, Partial<TxnDraft>[], object]>([
  [
    'a transfer takes its tier and the bank',
    [{ amount: '1000000' }],
    { accountId: 'bank', fee: 5000, cost: 0, price: 0, feeManual: false },
  ],
  ['above all tiers there is no fee', [{ amount: '1000001' }], { fee: 0 }],
  ['an emptied fee is none, not the tier', [{ amount: '5000' }, feeTyped('')], { fee: 0, feeManual: true }],
  ['a bill is priced by itself', [BILL], { accountId: 'server', fee: 3000, cost: 150_000, price: 153_000 }],
  ['a typed price holds the fee', [BILL, { price: '155000' }], { fee: 0, price: 155_000 }],
  [
    'a typed fee frees the price',
    [BILL, { price: '155000' }, feeTyped('4000')],
    { fee: 4000, price: 154_000 },
  ],
  [
    'an item fills everything',
    [typeChosen('PULSA'), ITEM],
    { productName: 'Elang', amount: 10_000, cost: 10_250, price: 12_000 },
  ],
  [
    'another sum than the item holds is not sold at its price',
    [typeChosen('PULSA'), ITEM, amountTyped('100000', PULSA, CREDIT)],
    { productName: '', amount: 100_000, cost: 100_000, price: 100_000 },
  ],
  [
    'an item without a sum keeps its price beside any',
    [typeChosen('PULSA'), itemChosen(DATA), amountTyped('50000', PULSA, DATA)],
    { productName: 'Elang', amount: 50_000, cost: 10_250, price: 12_000 },
  ],
  [
    'an item without a cost costs its sum',
    [typeChosen('PULSA'), itemChosen({ ...CREDIT, cost: 0 })],
    { cost: 10_000, price: 12_000 },
  ],
  ['an emptied cost is the sum too', [BILL, { cost: '' }], { cost: 150_000 }],
  [
    'a typed price is not that of another sum',
    [PULSA, { cost: '10200', price: '12000' }, amountTyped('50000', PULSA, undefined)],
    { amount: 50_000, cost: 50_000, price: 50_000 },
  ],
  [
    'a typed price stays where the same sum is tapped again',
    [PULSA, { price: '12000' }, amountTyped('10000', PULSA, undefined)],
    { amount: 10_000, price: 12_000 },
  ],
  [
    'what the bank takes stays beside another sum',
    [
      { amount: '10000', cost: '2500' },
      amountTyped('50000', { type: 'TRANSFER', amount: '10000' }, undefined),
    ],
    { amount: 50_000, cost: 2500 },
  ],
  [
    'another type keeps only the amount',
    [ITEM, { accountId: 'server' }, typeChosen('TRANSFER')],
    { accountId: 'bank', productName: '', amount: 10_000, cost: 0 },
  ],
  ['an account that is gone gives way', [{ accountId: 'gone' }], { accountId: 'bank' }],
])('%s', (_, changes, input) => {
  // Later edits win, as Object.assign copies from left to right. The target is a new draft in each
  // case, so the shared edits stay unchanged.
  expect(quoteTxn(Object.assign(emptyTxnDraft('TRANSFER'), ...changes), SETUP).input).toMatchObject(input)
})

test('the cost is asked for where no sum gives it', () => {
  const problemOf = (...changes: Partial<TxnDraft>[]) =>
    quoteTxn(Object.assign(emptyTxnDraft('PAKET_DATA'), ...changes), SETUP).problem
  // With neither cost nor sum, the cost stays null and the amount is 0, so there is nothing to
  // take the cost from.
  const item = itemChosen({ ...DATA, cost: 0 })
  expect(problemOf(item)).toBe('cost')
  // Any of three things settles it: a typed 0, which is an answer and not a gap, an amount that
  // serves as the cost, or an item with a cost of its own.
  expect([
    problemOf(item, { cost: '0' }),
    problemOf(item, { amount: '5000' }),
    problemOf(itemChosen(DATA)),
  ]).toEqual([null, null, null])
})

// An amount holds at most 12 digits: of the 14 that 000 would make after eleven, the first 12
// stay. Zeros typed into an empty field leave it empty.
test.each([
  ['', '000', ''],
  ['0', '7', '7'],
  ['5', '000', '5000'],
  ['12345678901', '000', '123456789010'],
  ['123456789012', '3', '123456789012'],
  ['', 'delete', ''],
] as const)('"%s" and the key %s make "%s"', (digits, key, next) => {
  expect(afterKey(digits, key)).toBe(next)
})
