/*
 * Tests sales with lent containers that are paid in several parts. Each case runs the payment
 * draft through the same figures and sale input as a checkout, sells, cancels, sells again and
 * then returns the containers one at a time. After each step the cash in the drawer must match,
 * and the deposit must go back by the methods that paid for it.
 */
import { expect, test } from 'vitest'
import { cartWith } from '../../../cashier/testing/cart-fixtures'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { createSale } from '../../../sales/checkout/create-sale'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { getOrderDetail } from '../../../sales/orders/order-detail'
import { EMPTY_DRAFT } from '../../../sales/payment/payment-draft'
import { paymentFigures } from '../../../sales/payment/payment-figures'
import { paymentSaleInput } from '../../../sales/payment/payment-sale-input'
import { partAmount } from '../../../sales/payment/tendering'
import { shiftFigures } from '../../../sales/shifts/shift-store'
import { checkBooks } from '../../../sales/testing/check-books'
import { lineOf, startShift } from '../../../sales/testing/sale-fixtures'
import { CONTAINER_BOOKS } from '../testing/container-books'
import { addReturnable } from '../testing/container-fixtures'
import { returnEmpties } from './container-loan-store'

/**
 * The inputs of a sale that no case here uses. The payment parts travel in `figures`, so `split`
 * is null even though each case pays with a split draft.
 */
const NOTHING_ELSE = { userId: null, heldOrderId: null, split: null, delivery: null, tempoDays: null }

const parts = (CASH: string, QRIS_STATIC: string, TRANSFER = '', splitCash = '') => ({
  ...EMPTY_DRAFT,
  isSplit: true,
  splitTexts: { CASH, QRIS_STATIC, TRANSFER },
  splitCash,
})

// One container with its goods costs 20,000 + 45,000 = 65,000, and the typed parts of each case
// add up to its total: 130,000 for two kinds, 195,000 for three pieces, 45,000 when the water is
// free. The thirds, 21,667 twice and 21,666 once, do not divide evenly and so test the rounding.
test.each([
  { name: 'cash', split: parts('55000', '10000') },
  { name: 'deposit in cash, goods not', split: parts('45000', '', '20000', '50000') },
  { name: 'no cash', split: parts('', '5000', '60000') },
  { name: 'one method after all', split: parts('', '', '65000') },
  { name: 'halves', split: parts('32500', '', '32500', '40000') },
  { name: 'thirds', split: parts('21667', '21667', '21666') },
  { name: 'free water', split: parts('20000', '', '25000'), price: 0 },
  { name: 'two kinds', split: parts('90000', '40000'), kinds: 2 },
  { name: 'two kinds, not by the same part', split: parts('60000', '70000'), kinds: 2 },
  { name: 'three of a kind, back one by one', split: parts('97500', '', '97500'), qty: 3 },
])('a split pays for lent containers, and all of it goes back the same way: $name', async (payment) => {
  runAs('agen')
  const { split, price = 20_000, kinds = 1, qty = 1 } = payment
  const db = await openTestShop()
  const shiftId = await startShift(db, 0)
  const drawer = async () => (await shiftFigures(db, shiftId)).expectedCash
  const { id: customerId } = await addCustomer(db)
  const container = { mode: 'NEW', deposit: 45_000 } as const
  // Each kind is a product of its own, so two kinds make two lines and two separate loans.
  const lines = await Promise.all(
    Array.from({ length: kinds }, async () =>
      lineOf({ ...(await addReturnable(db)), price }, qty, { container }),
    ),
  )
  const cart = cartWith([], { lines, customerId })
  const figures = paymentFigures(cart, split, DEFAULT_SETTINGS)
  expect(figures).toMatchObject({ containerDeposit: 45_000 * kinds * qty, problem: null })
  // Called twice with the same input. That is why the deposit figures read from the first sale can
  // be held against the returns of the second.
  const sell = () =>
    createSale(db, paymentSaleInput({ ...NOTHING_ELSE, figures, settings: DEFAULT_SETTINGS }))

  const { id } = await sell()
  // What was typed is what is printed and what lies in the drawer.
  const typed = (figures.parts ?? []).filter(({ amount }) => amount > 0)
  const { payments, containers } = (await getOrderDetail(db, id)) ?? {}
  // Compared as sets, since the order of the payments does not matter. With a single part left,
  // the list of payments is not checked.
  if (typed.length > 1) expect(new Set(payments)).toEqual(new Set(typed))
  expect(await drawer()).toBe(figures.cashDue)
  expect(await checkBooks(db, { edition: CONTAINER_BOOKS })).toEqual([])

  await cancelOrder(db, { orderId: id, userId: null })
  // Back at zero, so the second sale can be checked against `cashDue` without a remainder from the
  // first.
  expect(await drawer()).toBe(0)

  await sell()
  const back = { all: 0, cash: 0 }
  // Repeats each line `qty` times to return single pieces. With three of a kind, each return gives
  // back a share of the 135,000, and the shares must add up to it exactly, in total and in cash.
  for (const { productId } of lines.flatMap((line) => Array.from({ length: qty }, () => line))) {
    const { refund, otherRefund } = await returnEmpties(db, {
      customerId,
      productId: productId ?? '',
      qty: 1,
    })
    back.all += refund
    // `otherRefund` is the share that does not go back in cash, so the difference is what leaves
    // the drawer.
    back.cash += refund - otherRefund
  }
  expect(back).toEqual({
    all: containers?.deposit,
    cash: partAmount(containers?.depositPaidBy ?? [], 'CASH'),
  })
  expect(await drawer()).toBe(figures.cashDue - back.cash)
  expect(await checkBooks(db, { edition: CONTAINER_BOOKS })).toEqual([])
})
