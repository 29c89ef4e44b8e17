/*
 * Checks what applying a demo set changes in the running app, besides the rows that its seeding
 * writes.
 */
import { expect, test } from 'vitest'
import { useCartStore } from '../cashier/cart/cart-store'
import { useAppStore } from '../core/shop/app-store'
import { openTestShop } from '../core/testing/test-shop'
import { applyDemoSet } from './apply-demo-set'
import { demoSet } from './obat/demo-set'

test('replacing lets go of the held order in the cart, and the settings of the set are taken over', async () => {
  // This seeding writes no rows, so the changes checked below come from applyDemoSet itself.
  const seed = async () => ({ counts: {}, settings: { staffNames: 'Sari' } })
  // The id needs no order behind it; replacing clears the cart without looking the order up.
  useCartStore.setState({ heldOrderId: 'wiped' })
  await applyDemoSet(await openTestShop(), { ...demoSet, seed }, null, { replace: true })
  expect(useCartStore.getState().heldOrderId).toBeNull()
  expect(useAppStore.getState().settings.staffNames).toBe('Sari')
})
