import { expect, test } from 'vitest'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { openShiftId } from '../../core/shop/open-shift-store'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer } from '../../customers/testing/customer-fixtures'
import { createSale } from '../checkout/create-sale'
import { saleFigures } from '../checkout/sale-figures'
import { listSplitPayments } from '../orders/order-parts'
import { shiftFigures } from '../shifts/shift-store'
import { checkBooks } from '../testing/check-books'
import { lineOf, startShift } from '../testing/sale-fixtures'
import { EMPTY_DRAFT, type PaymentDraft } from './payment-draft'
import { deliveryAddress, paymentFigures, restOfSplit } from './payment-figures'
import { paymentSaleInput } from './payment-sale-input'

const NOTHING_ELSE = { userId: null, heldOrderId: null, split: null, delivery: null, tempoDays: null }
const settings = { ...DEFAULT_SETTINGS, cashRounding: 100 }
const draftOf = (fields: Partial<PaymentDraft>) => ({ ...EMPTY_DRAFT, ...fields })
const splitOf = (CASH: string, QRIS_STATIC: string, TRANSFER = '', splitCash = '') =>
  draftOf({ isSplit: true, splitTexts: { CASH, QRIS_STATIC, TRANSFER }, splitCash })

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
  { name: 'a split with short cash', draft: splitOf('100', '10000', '', '50'), due: 10_100, isReady: false },
])('$name: the page and the sale agree', ({ draft, due, isReady }) => {
  const figures = paymentFigures(cartWith([{ price: 10_050 }]), draft, settings)
  expect([figures.amountDue, figures.problem === null]).toEqual([due, isReady])
  const sale = () => saleFigures(paymentSaleInput({ ...NOTHING_ELSE, figures, settings }))
  if (isReady) expect(sale().dueNow).toBe(due)
  else expect(sale).toThrow()
})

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
  expect(restOfSplit(cart, splitOf('', '4000'), settings, 'CASH')).toBe(6100)
  expect(restOfSplit(cart, splitOf('', '4000'), settings, 'TRANSFER')).toBe(6050)
  expect(restOfSplit(cart, splitOf('20000', '4000'), settings, 'QRIS_STATIC')).toBe(0)
})

test.each([
  {
    name: 'cash',
    split: splitOf('55000', '10000'),
    deposit: 'CASH',
    goods: { CASH: 10_000, QRIS_STATIC: 10_000 },
  },
  {
    name: 'deposit in cash, goods not',
    split: splitOf('45000', '', '20000'),
    deposit: 'CASH',
    goods: { TRANSFER: 20_000 },
  },
  {
    name: 'no cash',
    split: splitOf('', '5000', '60000'),
    deposit: 'TRANSFER',
    goods: { QRIS_STATIC: 5000, TRANSFER: 15_000 },
  },
  {
    name: 'little cash',
    split: splitOf('15000', '', '50000'),
    deposit: 'TRANSFER',
    goods: { CASH: 15_000, TRANSFER: 5000 },
  },
  {
    name: 'one method after all',
    split: splitOf('', '', '65000'),
    deposit: 'TRANSFER',
    goods: { TRANSFER: 20_000 },
  },
  { name: 'halves', split: splitOf('32500', '', '32500'), deposit: null, goods: null },
  { name: 'forgotten deposit', split: splitOf('10000', '10000'), deposit: null, goods: null },
])('a split pays for a lent container, whole and by one method: $name', async ({ split, deposit, goods }) => {
  runAs('agen')
  const db = await openTestShop()
  await startShift(db, 0)
  const { id: customerId } = await addCustomer(db)
  const gallon = await addProduct(db, { price: 20_000, container: { deposit: 45_000, emptyStock: 0 } })
  const container = { mode: 'NEW', deposit: 45_000 } as const
  const cart = cartWith([], { lines: [lineOf(gallon, 1, { container })], customerId })
  const figures = paymentFigures(cart, split, settings)
  expect(figures).toMatchObject({ amountDue: 65_000, depositMethod: deposit })
  const input = () => paymentSaleInput({ ...NOTHING_ELSE, figures, settings })
  if (!goods) return expect(input).toThrow('split-invalid')

  const { id } = await createSale(db, input())
  const paid = await db.getAll<{ method: string; amount: number }>('SELECT method, amount FROM payments')
  expect(Object.fromEntries(paid.map(({ method, amount }) => [method, amount]))).toEqual(goods)
  const loans = await db.getAll(
    'SELECT deposit_method AS method, deposit_amount AS amount FROM container_loans',
  )
  expect(loans).toEqual([{ method: deposit, amount: 45_000 }])
  // What was typed is what is printed and what lies in the drawer.
  const typed = (figures.parts ?? []).filter(({ amount }) => amount > 0)
  if (typed.length > 1) expect(await listSplitPayments(db, id)).toEqual(expect.arrayContaining(typed))
  const { expectedCash } = await shiftFigures(db, (await openShiftId(db)) ?? '')
  expect(expectedCash).toBe(figures.cashDue)
  expect(await checkBooks(db)).toEqual([])
})

test.each([
  { address: null, shown: 'stored' },
  { address: { text: 'typed', typedFor: 'other' }, shown: 'typed' },
  { address: { text: '', typedFor: 'c' }, shown: '' },
  { address: { text: ' ', typedFor: 'other' }, shown: 'stored' },
])('the address $address shows as "$shown"', ({ address, shown }) => {
  expect(deliveryAddress(draftOf({ address }), 'c', 'stored')).toBe(shown)
})
