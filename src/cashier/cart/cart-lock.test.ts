/*
 * Checks that releasing a stored cart subtracts its quantities by line key from the current cart
 * and drops the old customer and note.
 */
import { expect, test } from 'vitest'
import { cartProduct } from '../testing/cart-fixtures'
import { releaseCart } from './cart-lock'
import { useCartStore } from './cart-store'

test('goods that are added while a sale is being stored begin the next one, with nothing else of it', () => {
  const { addProduct, setCustomer, setNote } = useCartStore.getState()
  const [coffee, tea] = [cartProduct({ name: 'Kopi' }), cartProduct({ name: 'Teh' })]
  addProduct(coffee)
  setCustomer({ id: 'sari', name: 'Sari' })
  setNote('Tanpa gula')
  const stored = useCartStore.getState().cart
  // Coffee now stands at 3; less the stored 1, 2 remain. Tea was not stored and keeps its 1.
  addProduct(coffee, {}, 2)
  addProduct(tea)
  releaseCart(stored)
  expect(useCartStore.getState().cart).toMatchObject({
    lines: [
      { name: 'Kopi', qty: 2 },
      { name: 'Teh', qty: 1 },
    ],
    customerId: null,
    note: '',
  })
})
