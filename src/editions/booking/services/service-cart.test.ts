/*
 * Checks that serviceCart turns plain service lines into a cart whose total comes out right, with
 * and without a promo price.
 */
import { expect, test } from 'vitest'
import { cartTotals } from '../../../cashier/cart/cart-figures'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { serviceCart } from './service-cart'

test('a service record becomes a cart that is priced like any other', () => {
  const service = {
    productId: 'potong',
    variantId: null,
    name: 'Potong',
    variantName: null,
    unit: 'pcs',
    price: 50_000,
    discountPrice: 40_000,
    costPrice: null,
    trackStock: false,
    stock: 0,
  }
  const link = { kind: 'QUEUE', id: 'ticket', label: '7', queueNo: 7 } as const
  // Counted keys show that each line gets one of its own, in the order of the lines.
  let keys = 0
  const cart = serviceCart(
    {
      lines: [service, { ...service, discountPrice: null, qty: 2 }],
      customerId: null,
      customerName: 'Sari',
      staffName: null,
      note: null,
      link,
    },
    () => `key-${++keys}`,
  )
  // The null note has become an empty text.
  expect(cart).toMatchObject({ note: '', customerName: 'Sari', serviceLink: link })
  expect(cart.lines.map(({ key, qty }) => [key, qty])).toEqual([
    ['key-1', 1],
    ['key-2', 2],
  ])
  // The first line has no quantity and counts as one: 1 × 40,000 at its promo price, plus 2 ×
  // 50,000 without one.
  expect(cartTotals(cart, NO_TAX).grandTotal).toBe(140_000)
})
