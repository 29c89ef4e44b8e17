/*
 * Runs bills through payment, refund, cancellation and reminders against a test database, and
 * checks what the stored orders and payments make of them. A bill holds no paid sum of its own: it
 * is derived from the order that pays it, so the tests act on the order and then read the bill
 * again. The clock is fixed at 30 March 2026, which makes the March bill late and lets the April
 * one exist already.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { receiveKasbonPayment } from '../../../customers/kasbon/kasbon-store'
import { tomorrowBounds } from '../../../customers/reminders/reminder-rules'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { refund } from '../../../sales/testing/sale-fixtures'
import { billState } from '../billing/bill-state'
import { listBoard } from '../rooms/board-store'
import { addTenancy, day } from '../testing/kos-fixtures'
import { payBill } from './bill-payment-store'
import { BILL_REMINDERS } from './bill-reminder-store'
import { addBillLine, getBill, listPaidBills, listUnpaidBills, voidBill } from './bill-store'

let db: ShopDatabase
beforeEach(async () => {
  runAs('kos')
  // Only Date is faked; real timers keep running, so asynchronous work is not held up by the
  // frozen clock.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-30T10:00') })
  db = await openTestShop()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

const pay = (billId: string, amount: number) => payBill(db, { billId, amount, method: 'CASH', userId: null })
/**
 * The spaces around the name are there to be trimmed. 10.5 × 1501 is 15,760.5, which is stored as
 * 15,761.
 */
const METER = { kind: 'CHARGE', name: ' Listrik ', qty: 10.5, unit: 'kWh', price: 1501 } as const

test('a bill is sold with its charges and discounts, and is open again when that sale is canceled', async () => {
  const billId = await (await addTenancy(db)).billId()
  await addBillLine(db, billId, METER)
  await addBillLine(db, billId, { kind: 'DISCOUNT', name: 'Promo', qty: 1, unit: '', price: 15_000 })
  // 1,000,000 rent + 15,761 electricity − 15,000 discount makes 1,000,761, so this settles the
  // bill in one sale.
  const { orderId, settled } = await pay(billId, 1_000_761)
  expect(settled).toBe(true)
  expect(await db.getFirst('SELECT * FROM orders')).toMatchObject({
    grand_total: 1_000_761,
    discount: 15_000,
    payment_method: 'CASH',
    note: 'Tagihan 1 · Maret 2026',
  })
  expect(await listPaidBills(db)).toMatchObject([{ id: billId }])

  // A canceled order no longer joins to its bill. The bill therefore shows no payments and can be
  // sold again, under a new order.
  await cancelOrder(db, { orderId, userId: null })
  expect(await getBill(db, billId)).toMatchObject({ bill: { paid: 0 }, payments: [], orderNumber: null })
  expect((await pay(billId, 1_000_761)).orderId).not.toBe(orderId)
})

test('a part leaves kasbon that is due with the bill, and locks it', async () => {
  const { customerId, ...tenancy } = await addTenancy(db)
  const billId = await tenancy.billId()
  await expect(pay(billId, 0.4)).rejects.toMatchObject({ reason: 'bad-amount' })
  const { orderId } = await pay(billId, 300_000)
  // The order is for the full 1,000,000, with the 300,000 taken off its balance at once. It falls
  // due with the bill, not on a date of its own.
  expect(await db.getFirst('SELECT * FROM orders')).toMatchObject({
    payment_method: 'KASBON',
    balance_due: 700_000,
    due_at: day('2026-03-06'),
  })
  // The first is refused for being 1 more than the 700,000 left, the other two because money is
  // booked on the bill. They share one reason.
  for (const attempt of [
    () => pay(billId, 700_001),
    () => voidBill(db, billId),
    () => addBillLine(db, billId, METER),
  ])
    await expect(attempt()).rejects.toMatchObject({ reason: 'paid' })
  // Paid through the customer's kasbon and not through the bill, yet it lowers the balance of the
  // same order, so 500,000 is left for the bill.
  await receiveKasbonPayment(db, { customerId, amount: 200_000, method: 'TRANSFER', userId: null })
  expect(await pay(billId, 500_000)).toEqual({ orderId, settled: true })
})

// The numbers in back are the quantities returned of the rent and of the electricity. In the last
// case 300,000 of 1,100,000 is paid, and the refund of 100,000 lowers the debt from 800,000 to
// 700,000 without touching what was paid.
test.each([
  { offered: 1_100_000, back: [1, 1], state: { status: 'REFUNDED', paid: 0, remaining: 0 } },
  { offered: 1_100_000, back: [0, 1], state: { status: 'PAID', paid: 1_000_000, remaining: 0 } },
  { offered: 300_000, back: [0, 1], state: { status: 'OVERDUE', paid: 300_000, remaining: 700_000 } },
])('what is refunded is not owed again: $state.status', async ({ offered, back, state }) => {
  const { bills, billId } = await addTenancy(db)
  // With the other bill void, the unpaid list and the board tell of this one alone.
  await voidBill(db, await billId(1))
  await addBillLine(db, await billId(), { ...METER, qty: 1, price: 100_000 })
  const { orderId } = await pay(await billId(), offered)
  await refund(db, orderId, back)

  // 1 when something remains, else 0; it serves as the expected number of unpaid and of late
  // bills.
  const owing = Math.sign(state.remaining)
  expect((await bills()).map((bill) => billState(bill, Date.now()))[0]).toMatchObject(state)
  expect(await listUnpaidBills(db)).toHaveLength(owing)
  expect(await listBoard(db)).toMatchObject([{ owed: state.remaining, lateCount: owing }])
})

test.each([
  { way: 'at once', steps: [[1, 1]] },
  { way: 'the unpaid electricity first', steps: [[0, 1], [1]] },
])(
  'a part payment that was returned whole is owed again, on a bill that can be changed: $way',
  async ({ steps }) => {
    const billId = await (await addTenancy(db)).billId()
    await addBillLine(db, billId, { ...METER, qty: 1, price: 100_000 })
    // Nobody can return what cost nothing.
    await addBillLine(db, billId, { ...METER, name: 'Wifi', price: 0 })
    // Leaves 100,000 of the 1,100,000 as debt. A refund takes that debt first, and once everything
    // is returned the order no longer counts as paying the bill.
    const { orderId } = await pay(billId, 1_000_000)
    for (const [minute, back] of steps.entries()) {
      // Stored times decide whether a payment came after a refund, so each refund gets its own
      // minute, later than the sale at 10:00.
      vi.setSystemTime(new Date(2026, 2, 30, 11, minute))
      await refund(db, orderId, back)
    }
    expect(await getBill(db, billId)).toMatchObject({ bill: { paid: 0, refunded: 0 }, payments: [] })
    expect(await listUnpaidBills(db)).toContainEqual(expect.objectContaining({ id: billId }))

    await addBillLine(db, billId, { ...METER, qty: 1, price: 50_000 })
    // The three earlier lines still stand: 1,000,000 + 100,000 + 0 + 50,000. The returned order is
    // not reused.
    expect(await pay(billId, 1_150_000)).toMatchObject({
      settled: true,
      orderId: expect.not.stringMatching(orderId),
    })
  },
)

test('rent that was lowered by a refund, paid off and then returned is not owed again', async () => {
  const billId = await (await addTenancy(db)).billId()
  const { orderId } = await pay(billId, 300_000)
  // Half the rent is 500,000, which lowers the debt from 700,000 to 200,000; the 300,000 stays
  // paid.
  await refund(db, orderId, [0.5])
  // The next payment must be strictly later than the refund. At the same instant it would not
  // count as paying off the order, and the rent would be owed again.
  vi.setSystemTime(new Date('2026-03-30T10:01'))
  await pay(billId, 200_000)
  await refund(db, orderId, [0.5])
  expect((await getBill(db, billId))?.bill).toMatchObject({ paid: 0, refunded: 1_000_000, orderBalance: 0 })
})

test('every paid bill is listed, however long a tenant has lived there', async () => {
  // A month that costs nothing is paid.
  const { bills } = await addTenancy(db, { startDate: day('2023-01-01'), monthly: 0 })
  // January 2023 to April 2026: the April bill is made up to three days ahead, so it is there on
  // 30 March.
  expect(await bills()).toHaveLength(40)
  expect(await listPaidBills(db)).toHaveLength(40)
})

test('of two payments at once, one takes the bill', async () => {
  const billId = await (await addTenancy(db)).billId()
  // Both can read the bill as open. The order is linked only while the bill is still editable, so
  // the second sale fails and leaves no payment behind.
  const results = await Promise.allSettled([pay(billId, 1_000_000), pay(billId, 1_000_000)])
  expect(results).toMatchObject([{ status: 'fulfilled' }, { reason: { reason: 'changed' } }])
  expect(await db.getAll('SELECT amount FROM payments')).toHaveLength(1)
})

test('tenants are reminded of what is late or due within three days', async () => {
  await addTenancy(db)
  const list = (date: string) =>
    BILL_REMINDERS.list(db, { shopName: 'Kos Melati', now: day(date), tomorrow: tomorrowBounds(day(date)) })
  expect(await list('2026-04-02')).toMatchObject([
    { at: day('2026-03-06'), title: '1', customerName: 'Sari' },
  ])
  // The April bill is due on the 6th: four days away on 2 April, and three on the 3rd.
  expect(await list('2026-04-03')).toHaveLength(2)
})
