/*
 * Pins down the delivery rules that need no database: checking the form, adding the fee to a cart,
 * reading courier names, totals by courier and the message to the customer. Inputs are
 * deliberately untidy, with stray spaces, line breaks, blanks and odd numbers, since the rules
 * take text as it was typed. Messages are compared whole, so a change of wording or spacing fails
 * here.
 */
import { expect, test } from 'vitest'
import { cartTotals } from '../../../cashier/cart/cart-figures'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import {
  cleanDeliveryText,
  deliveryMessage,
  deliveryState,
  parseCourierNames,
  summarizeByCourier,
  validateDelivery,
  withDeliveryFee,
} from './delivery-rules'

// With delivery off, even the fee 'x' passes, because nothing else is looked at. A blank fee means
// free, while text that is no amount is an error, reported together with a missing address.
test.each([
  { form: { on: false, address: '', fee: 'x' }, result: { ok: true, value: null } },
  {
    form: { on: true, address: ' Jl.  Mawar\n5 ', fee: '10.000' },
    result: { ok: true, value: { address: 'Jl. Mawar 5', fee: 10_000 } },
  },
  {
    form: { on: true, address: 'Jl. Mawar', fee: ' ' },
    result: { ok: true, value: { address: 'Jl. Mawar', fee: 0 } },
  },
  {
    form: { on: true, address: ' \n ', fee: 'gratis' },
    result: { ok: false, errors: { address: 'required', fee: 'invalid' } },
  },
])('a delivery to $form.address for $form.fee', ({ form, result }) => {
  expect(validateDelivery(form)).toEqual(result)
})

test('a fee is sold as a line without cost, no fee as no line', () => {
  // The fee is rounded before it becomes a price, so 9999.5 is charged as 10,000. Zero, negative
  // and NaN fees return the cart as it was.
  const cart = withDeliveryFee(EMPTY_CART, 9999.5)
  expect(cart.lines).toMatchObject([{ key: 'delivery-fee', name: 'Ongkos antar', qty: 1, costPrice: 0 }])
  expect(cartTotals(cart, NO_TAX).grandTotal).toBe(10_000)
  expect([0, -5, Number.NaN].map((fee) => withDeliveryFee(EMPTY_CART, fee))).toEqual(
    Array(3).fill(EMPTY_CART),
  )
})

test('a courier is listed once, cut to length, and the twenty-first not at all', () => {
  // Names match regardless of case and the first spelling stays, so 'BUDI' adds nothing after
  // 'Budi'.
  expect(parseCourierNames(`Budi,,  pak   Ali \nBUDI, ${'x'.repeat(50)}`)).toEqual([
    'Budi',
    'pak Ali',
    'x'.repeat(40),
  ])
  expect(parseCourierNames(Array.from({ length: 25 }, (_, index) => `k${index}`).join('\n'))).toHaveLength(20)
  // Cutting 'a b' to 2 characters leaves no trailing space, and blank text becomes null.
  expect([cleanDeliveryText(' a  b ', 2), cleanDeliveryText(' \n ')]).toEqual(['a', null])
})

// Names are trimmed before grouping, so ' Budi' and 'Budi' share an entry, and a blank name counts
// as nobody. The amount covers every state: 2 failed + 8 pending = 10 for Budi.
test('the summary counts by state, with nobody last', () => {
  const rows = [
    { courier: ' ', state: deliveryState('PENDING', null), total: 1 },
    { courier: ' Budi', state: deliveryState('PENDING', 5), total: 2 },
    { courier: null, state: deliveryState('DELIVERED', null), total: 4 },
    { courier: 'Budi', state: deliveryState('PENDING', null), total: 8 },
  ]
  expect(summarizeByCourier(rows)).toEqual([
    { courier: 'Budi', pending: 1, failed: 1, delivered: 0, amount: 10 },
    { courier: null, pending: 1, failed: 0, delivered: 1, amount: 5 },
  ])
})

test('the message leaves out what the shop does not know', () => {
  const delivery = { number: 'S-1', address: 'Jl. Mawar 5', totalText: 'Rp 5.000' }
  expect(deliveryMessage({ ...delivery, customerName: 'Sari ', shopName: 'Toko', state: 'DELIVERED' })).toBe(
    'Halo Sari, pesanan Anda S-1 dari Toko sudah kami antar ke Jl. Mawar 5. Total Rp 5.000. Terima kasih 🙏',
  )
  expect(deliveryMessage({ ...delivery, customerName: null, shopName: ' ', state: 'PENDING' })).toBe(
    'Halo, pesanan Anda S-1 sedang kami antar ke Jl. Mawar 5. Total Rp 5.000. Terima kasih 🙏',
  )
  expect(deliveryMessage({ ...delivery, customerName: null, shopName: ' ', state: 'FAILED' })).toBe(
    'Halo, pesanan Anda S-1 belum berhasil kami antar ke Jl. Mawar 5. Total Rp 5.000. Kapan bisa kami antar lagi? Terima kasih 🙏',
  )
})
