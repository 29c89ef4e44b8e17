/*
 * Plays hundreds of random moves on a test shop, such as check-ins, payments, refunds and
 * check-outs, with the checks of `KOS_BOOKS` joined in. `openHouse` supplies the moves, which
 * share the list of tenancies and the list of orders not paid in cash. Whenever a move takes or
 * returns cash, it also tells the played shop through `moveCash`, so the expected cash follows the
 * real one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DAY } from '../../../core/format/day'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { getOrderDetail } from '../../../sales/orders/order-detail'
import { refundOrder } from '../../../sales/orders/refund-order'
import { MONEY_METHODS } from '../../../sales/payment/tendering'
import { type EditionPlay, playShop } from '../../../sales/testing/play-shop'
import { moveCash, type PlayedShop } from '../../../sales/testing/played-shop'
import { generateDueBills } from '../billing/bill-generation-store'
import { payableOf } from '../billing/bill-state'
import { payBill } from '../bills/bill-payment-store'
import { addBillLine, listUnpaidBills, voidBill } from '../bills/bill-store'
import { checkOut } from '../contracts/check-out-store'
import { changeRate, moveRoom } from '../contracts/tenancy-store'
import { KOS_BOOKS } from './kos-books'
import { addRoom, addTenancy } from './kos-fixtures'

afterEach(() => {
  // Without this the faked date would leak into later tests.
  vi.useRealTimers()
})

test('the books of a boarding house balance after every move of many months', async () => {
  runAs('kos')
  // Only `Date` is faked, so real timers and pending database work go on as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 10, 9) })
  // Time runs twenty times as fast as the play asks, which lets the moves spread over many months
  // and new rent fall due.
  const wait = (time: number) => vi.advanceTimersByTime(time * 20)
  const report = await playShop(await openTestShop(), { seed: 31, moves: 600, wait, join: openHouse })
  // Books also balance when nearly nothing succeeds, so these moves must each have been done at
  // least six times.
  for (const name of ['check in', 'pay rent', 'move', 'undo rent', 'check out'])
    expect(report[name]?.done, name).toBeGreaterThan(5)
}, 60_000)

async function openHouse(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId } = shop
  const rooms: string[] = []
  for (let number = 1; number <= 10; number++) rooms.push(await addRoom(db, String(number)))
  const tenancies: Awaited<ReturnType<typeof addTenancy>>[] = []
  const transferred: string[] = []
  const someDay = () => Date.now() + random.int(-70, 10) * DAY
  // Picks from the twelve latest tenancies. Those that have checked out stay in the list, so a
  // move may well meet an ended contract.
  const someContract = () => (tenancies.length > 0 ? random.pick(tenancies.slice(-12)) : null)
  const someBill = async () => {
    // The clock has moved on since the last call, so rent that has fallen due is billed first.
    await generateDueBills(db)
    const bills = await listUnpaidBills(db)
    return bills.length > 0 ? random.pick(bills) : null
  }

  async function checkInTenant() {
    const tenancy = await addTenancy(db, {
      roomId: random.pick(rooms),
      customerId: (await addCustomer(db)).id,
      startDate: someDay(),
      monthly: random.int(500_000, 1_500_000),
      billingDay: random.pick([1, 15, 29, 31]),
      prorateFirst: random.chance(0.5),
      deposit: random.pick([0, 700_000, 5_000_000]),
      depositMethod: random.pick(MONEY_METHODS),
      userId,
    })
    // Reached only if the check-in went through; a refused one leaves neither a tenancy nor a cash
    // movement behind.
    tenancies.push(tenancy)
    if (tenancy.depositMethod === 'CASH') moveCash(shop, tenancy.deposit)
  }

  async function editBill() {
    const bill = await someBill()
    if (!bill) return
    if (random.chance(0.2)) return voidBill(db, bill.id)
    const kind = random.pick(['CHARGE', 'DISCOUNT'] as const)
    // Quantities go in eighths from 0.125 to 10, so a line can come to a fraction of a rupiah:
    // 0.125 times 99,999 is 12,499.875.
    await addBillLine(db, bill.id, {
      kind,
      name: 'Air',
      qty: random.int(1, 80) / 8,
      unit: null,
      price: random.int(0, 99_999),
    })
  }

  async function payRent() {
    const bill = await someBill()
    if (!bill) return
    // Half of the payments take what `payableOf` gives; the others may be 0 or more than is still
    // owed.
    const amount = random.chance(0.5) ? payableOf(bill) : random.int(0, bill.total)
    const method = random.pick(MONEY_METHODS)
    const { orderId } = await payBill(db, { billId: bill.id, amount, method, userId })
    shop.touched.orders.push(orderId)
    if (method === 'CASH') moveCash(shop, amount)
    else transferred.push(orderId)
  }

  async function undoRent() {
    // These orders were not paid in cash and are refunded by transfer, so no `moveCash` is needed.
    // Popping the order keeps it from being undone twice.
    const orderId = transferred.pop()
    if (!orderId) return
    if (random.chance(0.5)) return void (await cancelOrder(db, { orderId, userId }))
    // Refunds one unit of the first line of the order.
    const selection = { [(await getOrderDetail(db, orderId))?.items[0]?.id ?? '']: 1 }
    await refundOrder(db, { orderId, selection, method: 'TRANSFER', restock: false, userId })
  }

  async function move() {
    const change = {
      contractId: someContract()?.contractId ?? '',
      amount: random.int(0, 2_000_000),
      from: someDay(),
    }
    await (random.chance(0.5)
      ? changeRate(db, change)
      : moveRoom(db, { ...change, roomId: random.pick(rooms) }))
  }

  async function leave() {
    const tenancy = someContract()
    if (!tenancy) return
    const damage = random.pick([0, 150_000, 900_000])
    // The refund leaves the till only if the deposit had come in as cash, hence the negative
    // amount.
    const tap = async () => {
      const { refund } = await checkOut(db, { contractId: tenancy.contractId, damage, note: '', userId })
      if (tenancy.depositMethod === 'CASH') moveCash(shop, -refund)
    }
    // Three times in ten the same check-out is started twice at once, as by a double tap.
    // `allSettled` waits for both, so the one that succeeds has booked its cash before an error is
    // thrown.
    const results = await Promise.allSettled(random.chance(0.3) ? [tap(), tap()] : [tap()])
    const errors = results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []))
    // Keeps the reasons of both taps when both fail.
    if (errors.length > 0) throw new AggregateError(errors)
  }

  // The test looks up its counts by these names, so they must match its list.
  return {
    ...KOS_BOOKS,
    moves: [
      ['check in', 40, checkInTenant],
      ['edit a bill', 30, editBill],
      ['pay rent', 60, payRent],
      ['undo rent', 10, undoRent],
      ['move', 25, move],
      ['check out', 35, leave],
    ],
  }
}
