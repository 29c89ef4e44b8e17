/*
 * Runs whole check-outs against a test database on a fixed day and looks at what they leave
 * behind: the settlement returned, the bills, the contract, the sales and the drawer. The clock
 * stands at 30 March 2026, when the March rent of 1,000,000 is running and the April bill exists
 * but has not begun. Several tests go on after the tenant has left, with refunds, cancellations or
 * a second attempt, and some let checkBooks confirm that the books still agree.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { deleteCustomer } from '../../../customers/customer-store'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { cancelObstacle } from '../../../sales/orders/order-cancel-rules'
import { getOrderDetail } from '../../../sales/orders/order-detail'
import { shiftFigures } from '../../../sales/shifts/shift-store'
import { checkBooks } from '../../../sales/testing/check-books'
import { fileContent, refund, startShift } from '../../../sales/testing/sale-fixtures'
import { payableOf } from '../billing/bill-state'
import { payBill } from '../bills/bill-payment-store'
import { KOS_BOOKS } from '../testing/kos-books'
import { addTenancy, day } from '../testing/kos-fixtures'
import { checkOut } from './check-out-store'
import { getContract } from './contract-store'

let db: ShopDatabase
beforeEach(async () => {
  runAs('kos')
  // Only Date is faked, so real timers keep working for the asynchronous database calls.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-30T10:00') })
  db = await openTestShop()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

/**
 * The blanks around the note show that it is stored trimmed.
 */
const leave = (contractId: string, damage = 0) =>
  checkOut(db, { contractId, damage, note: ' kunci ', userId: null })
const pay = (billId: string, amount: number) =>
  payBill(db, { billId, amount, method: 'TRANSFER', userId: null })

test('the deposit pays the running month, the next falls away, and only the rest leaves the drawer', async () => {
  const shiftId = await startShift(db, 0)
  const { contractId, bills } = await addTenancy(db, { deposit: 2_000_000 })
  // From 2,000,000 the deposit pays 1,000,000 rent and 300,000 damage, which leaves 700,000 to
  // give back.
  expect(await leave(contractId, 300_000)).toEqual({ refund: 700_000, arrearsLeft: 0, damageOwed: 0 })
  expect(await bills()).toMatchObject([{ paid: 1_000_000 }, { status: 'VOID' }])
  expect(await getContract(db, contractId)).toMatchObject({
    status: 'ENDED',
    depositUsed: 1_300_000,
    depositRefunded: 700_000,
    damageAmount: 300_000,
    checkoutNote: 'kunci',
  })
  // The deposit came in as 2,000,000 cash and 700,000 went out. Paying rent and damage from it
  // moves no cash, or the drawer would count the same money twice.
  expect((await shiftFigures(db, shiftId)).expectedCash).toBe(1_300_000)
  await expect(leave(contractId)).rejects.toMatchObject({ reason: 'changed' })
})

test('who leaves on the first day of a month owes that month', async () => {
  const { contractId, bills } = await addTenancy(db, { deposit: 2_500_000 })
  // April's period starts today and so is no longer ahead: both months are paid, 2,000,000 of
  // 2,500,000.
  vi.setSystemTime(new Date('2026-04-01T08:00'))
  expect(await leave(contractId)).toMatchObject({ refund: 500_000, arrearsLeft: 0 })
  expect(await bills()).toMatchObject([{ paid: 1_000_000 }, { paid: 1_000_000 }])
})

test('what the deposit does not cover stays owed, but nothing for a month that has not begun', async () => {
  const { contractId, bills, billId } = await addTenancy(db, {
    startDate: day('2026-02-01'),
    deposit: 1_000_000,
    depositMethod: 'QRIS_STATIC',
  })
  await pay(await billId(0), 300_000)
  await pay(await billId(2), 100_000)
  // February still owes 700,000 and takes that first; March gets the remaining 300,000 and keeps
  // owing 700,000. Nothing is left for the damage, so all 250,000 of it is owed.
  expect(await leave(contractId, 250_000)).toEqual({ refund: 0, arrearsLeft: 700_000, damageOwed: 250_000 })
  expect((await bills()).map(({ orderBalance }) => orderBalance)).toEqual([0, 700_000, 0])
  // Deposit payments carry the method by which the deposit came in. The damage got 0 from it and
  // adds no payment row.
  expect(
    await db.getAll("SELECT method, amount FROM payments WHERE note = 'Jaminan' ORDER BY rowid"),
  ).toEqual([
    { method: 'QRIS_STATIC', amount: 700_000 },
    { method: 'QRIS_STATIC', amount: 300_000 },
  ])
  expect(await checkBooks(db)).toEqual([])

  // What was paid ahead can be given back, which makes it no debt.
  await refund(db, (await bills())[2]?.orderId ?? '', [1])
  // April was cut down from 1,000,000 to the 100,000 paid ahead, so refunding that leaves a
  // balance of 0.
  expect((await bills())[2]).toMatchObject({ total: 100_000, paid: 0, refunded: 100_000, orderBalance: 0 })
  expect(await checkBooks(db)).toEqual([])
})

test('rent that was paid ahead is not owed again when its sale is canceled after the tenant has left', async () => {
  const { contractId, bills, billId } = await addTenancy(db)
  const [march, april] = [await pay(await billId(0), 1_000_000), await pay(await billId(1), 1_000_000)]
  await leave(contractId)
  for (const { orderId } of [march, april]) await cancelOrder(db, { orderId, userId: null })
  // March was lived in, so canceling its sale makes the rent payable again; April had not begun at
  // the check-out and stays at 0.
  expect((await bills()).map(payableOf)).toEqual([1_000_000, 0])
  expect(await checkBooks(db, { edition: KOS_BOOKS })).toEqual([])
})

test('rent that was refunded keeps nobody in', async () => {
  const { contractId, billId } = await addTenancy(db, { deposit: 500_000 })
  const { orderId } = await pay(await billId(), 1_000_000)
  await refund(db, orderId, [1], { method: 'TRANSFER' })
  // The refunded March rent is no arrears, so the deposit goes back whole.
  expect(await leave(contractId)).toEqual({ refund: 500_000, arrearsLeft: 0, damageOwed: 0 })
})

test('a sale that the deposit paid is not canceled, which would make the tenant pay twice', async () => {
  // After the rent, 100,000 is left for damage of 300,000. Both sales are blocked, even the damage
  // sale that the deposit paid only in part.
  const { contractId } = await addTenancy(db, { deposit: 1_100_000 })
  await leave(contractId, 300_000)
  const sales = await db.getAll<{ id: string }>('SELECT id FROM orders')
  expect(sales).toHaveLength(2)
  for (const { id: orderId } of sales) {
    const order = await getOrderDetail(db, orderId)
    expect(order && cancelObstacle(order)).toBe('detail.cancelBlockedDeposit')
    await expect(cancelOrder(db, { orderId, userId: null })).rejects.toThrow('not-cancelable')
  }
})

test('a check-out that breaks off voids no month and charges no damage twice', async () => {
  const { contractId, bills } = await addTenancy(db, { deposit: 1_500_000 })
  // The trigger fires only when the contract is ended, so the rent payment before it commits while
  // the last transaction rolls back.
  await db.exec(
    "CREATE TRIGGER broken BEFORE UPDATE OF ended_at ON contracts BEGIN SELECT RAISE(ABORT, 'full'); END",
  )
  await expect(leave(contractId, 200_000)).rejects.toThrow('full')
  expect(await bills()).toMatchObject([{ paid: 1_000_000 }, { status: 'OPEN' }])
  await db.exec('DROP TRIGGER broken')
  // The second run finds 500,000 still held and no arrears: 200,000 pays the damage and 300,000
  // goes back. The two orders are the rent and a single damage sale.
  expect(await leave(contractId, 200_000)).toMatchObject({ refund: 300_000 })
  expect(await db.getAll('SELECT id FROM orders')).toHaveLength(2)
})

test('a deleted customer can leave, but not with new kasbon', async () => {
  const { contractId, customerId } = await addTenancy(db, { deposit: 1_200_000 })
  await deleteCustomer(db, customerId)
  const before = await fileContent(db)
  // The rent leaves 200,000, so this damage is one rupiah too much and would need kasbon. The
  // refusal must come before anything is written, which the unchanged file content proves.
  await expect(leave(contractId, 200_001)).rejects.toMatchObject({ reason: 'kasbon-needs-customer' })
  expect(await fileContent(db)).toBe(before)
  expect(await leave(contractId, 150_000)).toMatchObject({ refund: 50_000 })
})
