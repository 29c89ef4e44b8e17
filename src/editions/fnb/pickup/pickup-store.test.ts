/*
 * Runs the pickup store against a test shop and walks several orders over the board, across
 * midnight. The calls build on each other: numbers 1 to 4 follow from the order of the sales, and
 * each move relies on the status the one before it left.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { cartWith } from '../../../cashier/testing/cart-fixtures'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { sell } from '../../../sales/testing/sale-fixtures'
import { itemsText } from './pickup-orders'
import { countPickedUpToday, listPickupOrders, movePickup, PickupError } from './pickup-store'

afterEach(() => vi.useRealTimers())

test('orders move forward only, and the board begins anew at midnight', async () => {
  runAs('fnb')
  const db = await openTestShop()
  // One minute before midnight, so that the jump to 00:00 puts these orders on the day before.
  vi.setSystemTime('2026-03-31T23:59')
  const [first, second, third, fourth] = [await sell(db), await sell(db), await sell(db), await sell(db)]
  // This sale carries a table label, and the board below must not show it.
  await sell(db, { cart: cartWith([{}], { tableLabel: 'Meja 1' }) })
  const board = async () => (await listPickupOrders(db)).map(({ queueNo, status }) => `${queueNo} ${status}`)

  await movePickup(db, third.id, 'WAITING', 'READY')
  await movePickup(db, second.id, 'WAITING', 'DONE')
  await cancelOrder(db, { orderId: fourth.id, reason: null, userId: null })
  // Three refusals: a `from` that no longer holds, a step back, and an order that was cancelled.
  await expect(movePickup(db, third.id, 'WAITING', 'DONE')).rejects.toThrow(PickupError)
  await expect(movePickup(db, third.id, 'READY', 'WAITING')).rejects.toThrow(PickupError)
  await expect(movePickup(db, fourth.id, 'WAITING', 'READY')).rejects.toThrow(PickupError)
  expect(await board()).toEqual(['3 READY', '1 WAITING'])
  expect(await countPickedUpToday(db)).toBe(1)

  vi.setSystemTime('2026-04-01T00:00')
  await sell(db)
  // An order of yesterday can still be moved, yet it does not count as picked up today.
  await movePickup(db, first.id, 'WAITING', 'DONE')
  expect(await board()).toEqual(['1 WAITING'])
  expect(await countPickedUpToday(db)).toBe(0)
})

test('a card names four lines and counts the others', () => {
  expect(itemsText([...'ABCDEF'].map((name) => ({ name, qty: 2 })))).toBe('2× A, 2× B, 2× C, 2× D +2')
})
