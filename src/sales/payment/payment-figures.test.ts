/*
 * Pays small carts by various drafts and checks what the payment page would show. The main table
 * also sends the same figures through paymentSaleInput and saleFigures, so the page can't call a
 * payment ready that the sale would refuse, or the other way round. The remaining tests cover down
 * payments, the button that fills the rest of a split, and the address field.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { saleFigures } from '../checkout/sale-figures'
import { EMPTY_DRAFT, type PaymentDraft } from './payment-draft'
import { deliveryAddress, paymentFigures, restOfSplit } from './payment-figures'
import { paymentSaleInput } from './payment-sale-input'

const NOTHING_ELSE = { userId: null, heldOrderId: null, split: null, delivery: null, tempoDays: null }
/**
 * A step of 100 makes the rounding visible: 10,050 becomes 10,100 in cash and stays 10,050
 * otherwise.
 */
const settings = { ...DEFAULT_SETTINGS, cashRounding: 100 }
const draftOf = (fields: Partial<PaymentDraft>) => ({ ...EMPTY_DRAFT, ...fields })
/**
 * The last argument is the cash handed over, not the cash part of the split.
 */
const splitOf = (CASH: string, QRIS_STATIC: string, TRANSFER = '', splitCash = '') =>
  draftOf({ isSplit: true, splitTexts: { CASH, QRIS_STATIC, TRANSFER }, splitCash })

// Cash typed for a payment that takes none is ignored, as the 5 before QRIS and the 7 in the split
// without cash show. Any cash part brings the rounding in: 50 + 10,000 covers 10,050, but the due
// amount is then 10,100 and 50 is still missing.
test.each([
  { name: 'exact cash', draft: EMPTY_DRAFT, due: 10_100, isReady: true },
  { name: 'too little cash', draft: draftOf({ cash: '10050' }), due: 10_100, isReady: false },
  {
    name: 'QRIS after too little cash',
    draft: draftOf({ cash: '5', method: 'QRIS_STATIC' }),
    due: 10_050,
    isReady: true,
  },
  { name: 'kasbon for nobody', draft: draftOf({ method: 'KASBON' }), due: 10_050, isReady: false },
  { name: 'a split without cash', draft: splitOf('', '50', '10000', '7'), due: 10_050, isReady: true },
  { name: 'a split that forgets the rounding', draft: splitOf('50', '10000'), due: 10_100, isReady: false },
  { name: 'a split of one', draft: splitOf('10100', ''), due: 10_100, isReady: true },
  { name: 'a split with a coin in cash', draft: splitOf('100', '10000'), due: 10_100, isReady: true },
  { name: 'a split with short cash', draft: splitOf('100', '10000', '', '50'), due: 10_100, isReady: false },
])('$name: the page and the sale agree', ({ draft, due, isReady }) => {
  const figures = paymentFigures(cartWith([{ price: 10_050 }]), draft, settings)
  expect([figures.amountDue, figures.problem === null]).toEqual([due, isReady])
  // Kept as a function so that toThrow can call it and catch the error.
  const sale = () => saleFigures(paymentSaleInput({ ...NOTHING_ELSE, figures, settings }))
  if (isReady) expect(sale().dueNow).toBe(due)
  else expect(sale).toThrow()
})

// The draft pays in cash, yet held money switches the rounding off: 120,050 - 50,000 leaves
// 70,050. A deposit of 150,000 covers the bill and gives 29,950 back.
test.each([
  { deposit: 50_000, amountDue: 70_050, refund: 0 },
  { deposit: 150_000, amountDue: 0, refund: 29_950 },
])('a down payment of $deposit leaves $amountDue, unrounded', ({ deposit, ...expected }) => {
  const serviceLink = { kind: 'APPOINTMENT', id: 'a', label: '', queueNo: null, deposit } as const
  const cart = cartWith([{ price: 120_050 }], { serviceLink })
  expect(paymentFigures(cart, EMPTY_DRAFT, settings)).toMatchObject({ ...expected, problem: null })
})

test('one press fills the rest in cash, rounding included', () => {
  const cart = cartWith([{ price: 10_050 }])
  // restOfSplit tries the part with 1 first: 10,100 - 4,001 leaves 6,099, and adding the 1 back
  // gives 6,100. The transfer brings no rounding, hence 6,050. An overpaid split gives 0 instead
  // of a negative part.
  expect(restOfSplit(cart, splitOf('', '4000'), settings, 'CASH')).toBe(6100)
  expect(restOfSplit(cart, splitOf('', '4000'), settings, 'TRANSFER')).toBe(6050)
  expect(restOfSplit(cart, splitOf('20000', '4000'), settings, 'QRIS_STATIC')).toBe(0)
})

// Text typed for the current customer stands even when empty. Text typed for another customer is
// kept too, unless it is blank; then the stored address returns.
test.each([
  { address: null, shown: 'stored' },
  { address: { text: 'typed', typedFor: 'other' }, shown: 'typed' },
  { address: { text: '', typedFor: 'c' }, shown: '' },
  { address: { text: ' ', typedFor: 'other' }, shown: 'stored' },
])('the address $address shows as "$shown"', ({ address, shown }) => {
  expect(deliveryAddress(draftOf({ address }), 'c', 'stored')).toBe(shown)
})
