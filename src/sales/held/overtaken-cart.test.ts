/*
 * Changes a held order after a noted moment, as another window would, and checks whether
 * dropOvertakenCart clears the cart store. Each case goes through a loaded cart, a split and a
 * cart without a held order.
 */
import { expect, test } from 'vitest'
import { useCartStore } from '../../cashier/cart/cart-store'
import { NO_TAX } from '../../cashier/pricing/pricing'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { openTestShop } from '../../core/testing/test-shop'
import { hold, sell } from '../testing/sale-fixtures'
import { deleteHeldOrder, rewriteHeldWithin } from './held-order-store'
import { dropOvertakenCart } from './overtaken-cart'

const TEA = cartWith([{ price: 5000 }])
const TEA_AND_SUGAR = cartWith([{ price: 5000 }, { price: 7000 }])

test.each<{ change: string; run: (db: ShopDatabase, id: string) => unknown; isKept?: boolean }>([
  { change: 'paid', run: (db, heldOrderId) => sell(db, { heldOrderId }) },
  { change: 'held again', run: (db, id) => hold(db, TEA, id) },
  { change: 'deleted', run: deleteHeldOrder },
  // As where a guest has paid for his part of a table.
  { change: 'rewritten', run: (db, id) => inTransaction(db, (tx) => rewriteHeldWithin(tx, id, TEA, NO_TAX)) },
  { change: 'left alone', run: (db) => hold(db), isKept: true },
])('a cart whose held order another window has $change', async ({ run, isKept = false }) => {
  const db = await openTestShop()
  const id = await hold(db, TEA_AND_SUGAR)
  const since = Date.now()
  // The change must get a later timestamp than since; within the same millisecond the two could
  // not be told apart.
  await new Promise((resolve) => setTimeout(resolve, 2))
  await run(db, id)

  const { load, startSplit } = useCartStore.getState()
  load(TEA_AND_SUGAR, id)
  await dropOvertakenCart(db, since)
  expect(useCartStore.getState().cart.lines.length > 0).toBe(isKept)
  // During a split the order id is taken from the split itself, so this path is checked
  // separately.
  startSplit(TEA, { heldOrderId: id, rest: TEA, original: TEA_AND_SUGAR })
  await dropOvertakenCart(db, since)
  expect(useCartStore.getState().split !== null).toBe(isKept)
  // With no held order behind it, the cart stays the very same object, whatever happened to the
  // order.
  load(TEA, null)
  await dropOvertakenCart(db, since)
  expect(useCartStore.getState().cart).toBe(TEA)
})
