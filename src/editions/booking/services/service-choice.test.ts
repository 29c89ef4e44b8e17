/*
 * Checks how a booking gets its options at the till: the pending question ends when the app locks,
 * and chosen options outlast a change of the record.
 */
import { expect, test } from 'vitest'
import type { CartLine } from '../../../cashier/cart/cart-types'
import { cartWith } from '../../../cashier/testing/cart-fixtures'
import type { Product } from '../../../catalog/products/product-types'
import { useAppStore } from '../../../core/shop/app-store'
import { askOptions, useServiceChoiceStore, withSaidOptions } from './service-choice'

test('the options of a booked service are no longer asked for once the app has locked', async () => {
  // Not awaited yet: the promise settles only once the question is answered, here by the lock,
  // with null.
  const chosen = askOptions({ prepared: cartWith([{}]), product: { id: 'cut' } as Product })
  useAppStore.setState({ locked: true })
  expect(useServiceChoiceStore.getState().asked).toBeNull()
  expect(await chosen).toBeNull()
})

test.each([
  { what: 'another variant of the same service', line: { variantId: 'red' }, kept: 1 },
  { what: 'another service', line: { productId: 'cut' }, kept: 0 },
])('the options that were chosen for a booking: $what keeps $kept', ({ line, kept }) => {
  // An appointment is among the kinds that are asked at the till; for a work order the changed
  // cart would come back as it is.
  const link = { kind: 'APPOINTMENT', id: 'a', label: '10:00', queueNo: null } as const
  const booked = (fields: Partial<CartLine>) =>
    cartWith([{ productId: 'dye', variantId: 'black', ...fields }], { serviceLink: link })
  const said = booked({ addons: [{ id: 'long', name: 'Panjang', price: 60_000 }] })
  expect(withSaidOptions(booked(line), said).lines[0]?.addons).toHaveLength(kept)
})
