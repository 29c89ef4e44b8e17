/*
 * Tests debts and their payment against a real test schema, where each test starts with one
 * customer whose limit is 100,000. Sales on credit are inserted as order rows; payments then go
 * through `receiveKasbonPayment`, and the list and balance reads show what it left behind. The
 * later tests cover which orders count as debts, how due times are derived, and the credit check.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { DAY } from '../../core/format/day'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer, addOrderRow } from '../testing/customer-fixtures'
import {
  customerBalance,
  kasbonCreditCheck,
  listCustomersWithBalance,
  listKasbonPayments,
  listOpenDebts,
  receiveKasbonPayment,
} from './kasbon-store'

let db: ShopDatabase
let sari: { id: string }

beforeEach(async () => {
  db = await openTestShop()
  sari = await addCustomer(db, { creditLimit: 100_000 })
})

describe('a payment', () => {
  const pay = (amount: number) =>
    receiveKasbonPayment(db, { customerId: sari.id, amount, method: 'CASH', userId: null })

  beforeEach(async () => {
    // S-2 is inserted first, but both share a `paid_at` and so a due time. The number then
    // decides, and the sort by due time keeps that order, so S-1 is paid first.
    await addOrderRow(db, sari, { number: 'S-2', grand_total: 30_000, balance_due: 30_000, paid_at: 5 })
    await addOrderRow(db, sari, {
      number: 'S-1',
      grand_total: 60_000,
      paid_amount: 10_000,
      balance_due: 50_000,
      paid_at: 5,
    })
  })

  test('clears the oldest debt, then a part of the next', async () => {
    expect(await pay(60_000)).toEqual({ applied: 60_000, unapplied: 0 })
    expect(await listOpenDebts(db, sari.id)).toMatchObject([{ number: 'S-2', balanceDue: 20_000 }])
    // Both rows carry the same `created_at`; the row id puts the one written last, 10,000 for S-2,
    // on top.
    expect((await listKasbonPayments(db, sari.id)).map(({ amount }) => amount)).toEqual([10_000, 50_000])
    // A payment moves its amount from `balance_due` to `paid_amount`, so the two must still add up
    // to the total.
    const orders = await db.getAll('SELECT * FROM orders WHERE paid_amount + balance_due <> grand_total')
    expect(orders).toEqual([])
  })

  test('clears what falls due first, though a debt with a longer term is older', async () => {
    // Paid for at 1 but due only after 90 days, while the other two fall due after the default 14.
    // Their 80,000 uses up the whole payment.
    await addOrderRow(db, sari, { number: 'S-0', balance_due: 40_000, paid_at: 1, due_at: 90 * DAY })
    await pay(80_000)
    expect(await listOpenDebts(db, sari.id)).toMatchObject([{ number: 'S-0', balanceDue: 40_000 }])
  })

  test('keeps nothing of what found no debt', async () => {
    expect(await pay(100_000)).toEqual({ applied: 80_000, unapplied: 20_000 })
    expect(await customerBalance(db, sari.id)).toBe(0)
    expect(await pay(10)).toEqual({ applied: 0, unapplied: 10 })
    expect(await listKasbonPayments(db, sari.id)).toHaveLength(2)
  })

  test('of a month of small debts has a row for each', async () => {
    for (let day = 1; day <= 25; day++) await addOrderRow(db, sari, { balance_due: 10 })
    expect(await pay(80_250)).toEqual({ applied: 80_250, unapplied: 0 })
    expect(await listKasbonPayments(db, sari.id)).toHaveLength(27)
  })

  test('counts once when it is sent twice at the same time', async () => {
    // The debts are read inside the transaction, so the second payment sees what the first has
    // cleared and finds nothing to pay.
    const results = await Promise.all([pay(80_000), pay(80_000)])
    expect(results.map(({ applied }) => applied)).toEqual([80_000, 0])
  })

  test('changes nothing when a part of it fails', async () => {
    // The 60,000 splits into 50,000 and 10,000. The trigger stops the second insert, when both
    // orders and the first payment row are already written, so all of that must be rolled back.
    await db.exec(`
      CREATE TRIGGER second_fails BEFORE INSERT ON payments WHEN NEW.amount = 10000
      BEGIN SELECT RAISE(ABORT, 'disk full'); END
    `)
    await expect(pay(60_000)).rejects.toThrow('disk full')
    expect(await customerBalance(db, sari.id)).toBe(80_000)
    expect(await listKasbonPayments(db, sari.id)).toEqual([])
  })
})

test('only what is paid for on credit is a debt', async () => {
  // Each amount is a different power of ten, so a wrong balance tells which row was counted by
  // mistake.
  await addOrderRow(db, sari, { balance_due: 1 })
  await addOrderRow(db, sari, { balance_due: 10, status: 'CANCELED' })
  await addOrderRow(db, sari, { balance_due: 100, status: 'HELD' })
  await addOrderRow(db, sari, { balance_due: 1000, deleted_at: 5 })
  await addOrderRow(db, null, { balance_due: 10_000 })
  expect(await customerBalance(db, sari.id)).toBe(1)
  expect(await listCustomersWithBalance(db)).toMatchObject([{ balance: 1 }])
})

test('a debt without a due time of its own falls due after the term', async () => {
  await addOrderRow(db, sari, { balance_due: 1, paid_at: 1000 })
  await addOrderRow(db, sari, { balance_due: 1, paid_at: 2000, due_at: 3000 })
  const dueTimes = async (term?: number) => (await listOpenDebts(db, sari.id, term)).map(({ dueAt }) => dueAt)
  expect(await dueTimes()).toEqual([1000 + 14 * DAY, 3000])
  // A negative term counts as 0 days, and a due time stored on the order is not touched by the
  // term.
  expect(await dueTimes(-1)).toEqual([1000, 3000])
  expect(await listCustomersWithBalance(db, '', 0)).toMatchObject([{ balance: 2, oldestDueAt: 1000 }])
})

test('a payment clears what falls due first, by the term of the shop', async () => {
  // With 30 days for the shop, this debt falls due first, after 20. Under the default of 14 the
  // other one would be paid instead.
  await addOrderRow(db, sari, { number: 'own', balance_due: 10, paid_at: 1000, due_at: 1000 + 20 * DAY })
  await addOrderRow(db, sari, { number: 'shop', balance_due: 10, paid_at: 1000 })
  const payment = { customerId: sari.id, amount: 10, method: 'CASH', userId: null } as const
  await receiveKasbonPayment(db, { ...payment, termDays: 30 })
  expect(await listOpenDebts(db, sari.id, 30)).toMatchObject([{ number: 'shop' }])
})

test('those who owe the most come first, then by name', async () => {
  for (const [name, owes] of [
    ['ani', 0],
    ['budi', 1000],
    ['Cici', 1000],
    ['Dedi', 2000],
  ] as const)
    await addOrderRow(db, await addCustomer(db, { name }), { balance_due: owes })
  // Case is ignored, or "Cici" would come before "budi". Those who owe nothing stay in the list
  // with a balance of 0.
  expect((await listCustomersWithBalance(db)).map(({ name }) => name)).toEqual([
    'Dedi',
    'budi',
    'Cici',
    'ani',
    'Sari',
  ])
})

test('a new kasbon is tested against the limit and what is owed', async () => {
  await addOrderRow(db, sari, { balance_due: 90_000 })
  const check = (id: string, amount: number, mode: 'OFF' | 'BLOCK') => kasbonCreditCheck(db, id, amount, mode)
  expect(await check(sari.id, 10_000, 'BLOCK')).toEqual({
    state: 'ok',
    over: 0,
    limit: 100_000,
    owed: 90_000,
  })
  // 90,000 + 10,001 - 100,000 is 1 too much; the 10,000 above reaches the limit exactly and
  // passes.
  expect(await check(sari.id, 10_001, 'BLOCK')).toMatchObject({ state: 'block', over: 1 })
  // OFF answers before it reads anything, so the limit and the debt come back empty although this
  // customer has both.
  expect(await check(sari.id, 10_001, 'OFF')).toEqual({ state: 'ok', over: 0, limit: null, owed: 0 })
  const { id } = await addCustomer(db)
  expect(await check(id, 1e9, 'BLOCK')).toEqual({ state: 'ok', over: 0, limit: null, owed: 0 })
})
