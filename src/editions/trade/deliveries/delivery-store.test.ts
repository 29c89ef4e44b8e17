/*
 * Tests the states a delivery passes through and what the lists show of it. Each test opens a shop
 * with three deliveries at a fixed time, then marks, fails, retries or edits them. The boolean
 * results matter as much as the rows: false means that the delivery was no longer open to that
 * change.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { refund } from '../../../sales/testing/sale-fixtures'
import { addReturnable, sellContainers } from '../testing/container-fixtures'
import {
  countPendingDeliveries,
  listDeliveries,
  markDelivered,
  markDeliveryFailed,
  retryDelivery,
  updateDelivery,
} from './delivery-store'

afterEach(() => {
  vi.useRealTimers()
})

/**
 * The clock stands still at 9:00 on 9 March 2026 (months count from 0), so sales made here share
 * their time and the sale number settles their order. The sale without a fee is no delivery and
 * must not show up in any list or count. The three deliveries are awaited one after another, which
 * fixes their order.
 */
async function openWithDeliveries() {
  runAs('agen')
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 9, 9) })
  const db = await openTestShop()
  const galon = await addReturnable(db)
  const send = async () => (await sellContainers(db, galon, { mode: 'SWAP', fee: 5000 })).id
  await sellContainers(db, galon, { mode: 'SWAP' })
  return { db, first: await send(), second: await send(), third: await send() }
}

/**
 * Untidy on purpose: line breaks and double spaces in the address, an empty courier, a note of 300
 * characters and a slot with spaces around it.
 */
const typed = { address: ' Jl.\n Melati  2 ', courier: '', note: 'x'.repeat(300), slot: ' sore ' }

test('failed deliveries come first, and one that was canceled takes no change', async () => {
  const { db, first, second, third } = await openWithDeliveries()
  expect(await markDeliveryFailed(db, third, ' rumah\nkosong ')).toBe(true)
  // The second report of the same failure is refused, which keeps `attempts` at 1 and the first
  // reason in place.
  expect(await markDeliveryFailed(db, third, '')).toBe(false)
  await cancelOrder(db, { orderId: second, userId: null })
  expect(await markDelivered(db, second)).toBe(false)
  expect(await updateDelivery(db, second, typed)).toBe(false)

  expect((await listDeliveries(db)).pending).toMatchObject([
    { orderId: third, state: 'FAILED', failReason: 'rumah kosong', attempts: 1 },
    { orderId: first, state: 'PENDING', total: 25_000, customerName: null },
  ])
  expect(await countPendingDeliveries(db)).toBe(2)
  expect(await retryDelivery(db, third)).toBe(true)
  // Once retried, the third loses its place at the front and is sorted behind the first again.
  expect((await listDeliveries(db)).pending.map(({ orderId }) => orderId)).toEqual([first, third])
})

test('a delivery that failed twice ends delivered, and keeps its address then', async () => {
  const { db, first } = await openWithDeliveries()
  expect(await markDeliveryFailed(db, first, 'tutup')).toBe(true)
  await retryDelivery(db, first)
  expect(await markDeliveryFailed(db, first, '')).toBe(true)
  // A failed delivery can be marked delivered without a retry in between. That clears `failedAt`
  // but keeps both attempts on record.
  expect(await markDelivered(db, first)).toBe(true)
  expect(await updateDelivery(db, first, typed)).toBe(false)
  expect((await listDeliveries(db)).doneToday).toMatchObject([{ attempts: 2, failedAt: null }])
})

test('what came back as a whole is not delivered', async () => {
  const { db, first } = await openWithDeliveries()
  // Set directly in the table, so that the refund status alone is what takes the order off the
  // list.
  await db.run("UPDATE orders SET refund_status = 'FULL' WHERE id = ?", [first])
  expect(await countPendingDeliveries(db)).toBe(2)
  expect(await markDelivered(db, first)).toBe(false)
  expect(await markDeliveryFailed(db, first, '')).toBe(false)
})

test('a delivery costs what is bought and lent, less what came back before it left', async () => {
  const { db } = await openWithDeliveries()
  const { id: customerId } = await addCustomer(db)
  const galon = await addReturnable(db)
  const { id } = await sellContainers(db, galon, { qty: 2, customerId, fee: 5000 })
  const total = async () => (await listDeliveries(db)).pending.find(({ orderId }) => orderId === id)?.total
  // Two pieces at 20,000, a fee of 5,000 and two deposits of 45,000 make 135,000. One piece back
  // takes off 20,000 and its 45,000, which leaves 70,000.
  expect(await total()).toBe(135_000)
  await refund(db, id, [1])
  expect(await total()).toBe(70_000)
})

test('an edit is cleaned, and never empties the address', async () => {
  const { db, first } = await openWithDeliveries()
  expect(await updateDelivery(db, first, typed)).toBe(true)
  // An address of nothing but white space is refused before any write, so the values of the first
  // edit are still there below.
  expect(await updateDelivery(db, first, { ...typed, address: ' \n' })).toBe(false)
  expect((await listDeliveries(db)).pending[0]).toMatchObject({
    address: 'Jl. Melati 2',
    courier: null,
    note: 'x'.repeat(200),
    slot: 'sore',
  })
})

test('today begins at local midnight', async () => {
  const { db, first, second, third } = await openWithDeliveries()
  // One millisecond earlier still belongs to the day before, while midnight itself counts as
  // today. The newest comes first in the list.
  const midnight = new Date(2026, 2, 10).getTime()
  await markDelivered(db, first, null, midnight - 1)
  await markDelivered(db, second, null, midnight)
  await markDelivered(db, third, null, midnight + 1)
  const { pending, doneToday } = await listDeliveries(db, new Date(2026, 2, 10, 23, 59))
  expect(pending).toEqual([])
  expect(doneToday.map(({ orderId }) => orderId)).toEqual([third, second])
})

test.each([
  { known: null, kept: 'Jl. Mawar 1' },
  { known: '  ', kept: 'Jl. Mawar 1' },
  { known: 'Jl. Lama', kept: 'Jl. Lama' },
])('a customer who lives at "$known" is remembered at "$kept"', async ({ known, kept }) => {
  // The sales made in here have no customer, so the one added next is the sole row in `customers`
  // and the SQL below needs no WHERE.
  const { db } = await openWithDeliveries()
  const { id: customerId } = await addCustomer(db)
  await db.run('UPDATE customers SET address = ?', [known])
  // A fee of 0 still makes a delivery, unlike no fee. Its address fills in a customer whose own is
  // missing or blank, and leaves a known one alone.
  await sellContainers(db, await addReturnable(db), { mode: 'SWAP', fee: 0, customerId })
  expect(await db.getFirst('SELECT address FROM customers')).toEqual({ address: kept })
})
