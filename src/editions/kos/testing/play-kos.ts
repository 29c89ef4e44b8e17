/*
 * Gives a played shop ten rooms and returns the moves that can be made there, with the claims its
 * books must meet. The moves share two lists: check-in adds the tenancies that moving and
 * check-out pick from, and paying adds the rents that undoing takes off again. Money that
 * check-in, rent and check-out move is also told to the purse, after the store call has succeeded.
 */
import { DAY } from '../../../core/format/day'
import { MONEY_METHODS } from '../../../core/shop/payment-methods'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { cancel, refund } from '../../../sales/testing/play-returns'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedSale, PlayedShop } from '../../../sales/testing/played-shop'
import { generateDueBills } from '../billing/bill-generation-store'
import { payableOf } from '../billing/bill-state'
import { isLongStay } from '../billing/calendar'
import { payBill } from '../bills/bill-payment-store'
import { addBillLine, listUnpaidBills, voidBill } from '../bills/bill-store'
import { checkOut } from '../contracts/check-out-store'
import { changeRate, moveRoom } from '../contracts/tenancy-store'
import { KOS_BOOKS } from './kos-books'
import { addRoom, addTenancy } from './kos-fixtures'

/** Tenants who come, pay, move and leave over many months. */
export async function playKos(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const rooms: string[] = []
  for (let number = 1; number <= 10; number++) rooms.push(await addRoom(db, String(number)))
  const tenancies: Awaited<ReturnType<typeof addTenancy>>[] = []
  const rents: PlayedSale[] = []
  const someDay = () => Date.now() + random.int(-70, 10) * DAY
  // Only the twelve latest check-ins are picked from. A tenancy stays in the list after its
  // check-out, so a contract that has ended can be picked again.
  const someContract = () => (tenancies.length > 0 ? random.pick(tenancies.slice(-12)) : null)
  const someBill = async () => {
    // Bills are generated before the list is read, so that the pick includes those that have come
    // due since the last move.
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
    tenancies.push(tenancy)
    // Runs only once the check-in has succeeded. The deposit of what isLongStay calls a long stay,
    // judged by its start date, is not counted as money taken now.
    if (!isLongStay(tenancy.startDate, Date.now())) purse.take(tenancy.deposit, tenancy.depositMethod)
  }

  async function editBill() {
    const bill = await someBill()
    if (!bill) return
    if (random.chance(0.2)) return voidBill(db, bill.id)
    const kind = random.pick(['CHARGE', 'DISCOUNT'] as const)
    // Quantities go in eighths, so the product is often not a whole amount: 0.375 × 99,999 =
    // 37,499.625.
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
    // Half of the payments are what payableOf gives; the others are anything up to the total of
    // the bill, zero included.
    const amount = random.chance(0.5) ? payableOf(bill) : random.int(0, bill.total)
    const method = random.pick(MONEY_METHODS)
    const { orderId } = await payBill(db, { billId: bill.id, amount, method, userId })
    shop.touched.orders.push(orderId)
    purse.take(amount, method)
    rents.push({ id: orderId, customerId: bill.customerId, cash: method === 'CASH' ? amount : 0, debt: 0 })
  }

  async function move() {
    const change = {
      contractId: someContract()?.contractId ?? '',
      amount: random.int(0, 2_000_000),
      from: someDay(),
    }
    // Both calls get the same contract, amount and day. The room is picked from all ten, so it can
    // be the one the tenant already has.
    await (random.chance(0.5)
      ? changeRate(db, change)
      : moveRoom(db, { ...change, roomId: random.pick(rooms) }))
  }

  async function leave() {
    const tenancy = someContract()
    if (!tenancy) return
    const damage = random.pick([0, 150_000, 900_000])
    const tap = async () => {
      const { refund } = await checkOut(db, { contractId: tenancy.contractId, damage, note: '', userId })
      purse.give(refund, tenancy.depositMethod)
    }
    // Three times in ten, two check-outs of the same contract run at once, like a double tap.
    // allSettled waits for both, so a refund that went through is in the purse before the error of
    // the other is thrown. Promise.all would reject while one could still be running.
    const results = await Promise.allSettled(random.chance(0.3) ? [tap(), tap()] : [tap()])
    const errors = results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []))
    if (errors.length > 0) throw new AggregateError(errors)
  }

  // A rent is popped before its undoing is tried, so each payment is offered for return once at
  // most, even if that attempt fails. Null is passed when no rent is left.
  return {
    ...KOS_BOOKS,
    moves: [
      ['check in', 40, checkInTenant],
      ['edit a bill', 30, editBill],
      ['pay rent', 60, payRent],
      ['undo rent', 10, () => random.pick([cancel, refund])(shop, rents.pop() ?? null)],
      ['move', 25, move],
      ['check out', 35, leave],
    ],
  }
}
