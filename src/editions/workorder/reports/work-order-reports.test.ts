/*
 * Fills a test shop through the work order, cart and sale fixtures, then checks what the report
 * loaders and the figures built on them return. The amounts are chosen so that each rule shows up
 * in a total: canceled orders, capped deposits, discounts, refunds, counter sales and the edges of
 * a period. Orders get their times as arguments, while sales follow a mocked clock, so the order
 * of the steps in a test matters.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Cart } from '../../../cashier/cart/cart-types'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { dayIndex, HOUR, localOffsetMs } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { lineOf, refund, sell } from '../../../sales/testing/sale-fixtures'
import { serviceSaleInput } from '../../booking/sale/service-sale-input'
import { march } from '../../booking/testing/booking-fixtures'
import {
  cancelWorkOrder,
  listOpenWorkOrders,
  type WorkOrderInput,
  workOrderCart,
} from '../orders/work-order-store'
import {
  addVehicle,
  addWorkOrder,
  makeReady,
  readWorkOrder,
  servisOf,
  workLine,
} from '../testing/work-order-fixtures'
import { setNextService } from '../vehicles/vehicle-store'
import { ageBuckets, productionList, unclaimedList } from './orders/open-figures'
import {
  durationBuckets,
  durationText,
  paymentSummary,
  serviceKinds,
  turnaroundStats,
  turnarounds,
} from './orders/period-figures'
import {
  countCanceled,
  loadAveragePickupWait,
  loadTurnaroundRows,
  loadWorkFlow,
  loadWorkPayments,
} from './orders/work-report-store'
import { loadJasaRows, loadPartRows, loadServiceRows } from './sold-lines-store'
import { loadDueList } from './workshop/due-store'
import { loadMechanicRows } from './workshop/mechanics-store'

// The mocked clock would otherwise carry over into the next test.
afterEach(() => void vi.useRealTimers())

/**
 * The end is exclusive: the 10th, 11th and 12th count, and midnight of the 13th is already out.
 */
const RANGE = { from: march(10), to: march(13) }
const OFFSET = localOffsetMs(new Date(march(10)))
const dayOfMarch = (day: number) => dayIndex(march(day), OFFSET)

/** In at 08:00 on the 10th, ready a day later, collected 12 hours after that. */
async function pickUp(
  db: ShopDatabase,
  fields: Partial<WorkOrderInput>,
  changes: Partial<Cart> = {},
  method: 'CASH' | 'KASBON' = 'CASH',
) {
  const id = await addWorkOrder(db, fields, march(10, 8))
  await makeReady(db, id, march(11, 8))
  // The sale is given no time of its own, so the clock has to stand at the pick-up before it runs.
  // It stays there for whatever the test does next.
  vi.setSystemTime(march(11, 20))
  const cart = { ...workOrderCart(await readWorkOrder(db, id)), ...changes }
  return sell(db, { cart, method, ...serviceSaleInput(cart) })
}

test('flow, turnaround and payments of a period', async () => {
  const db = await openTestShop()
  const customerId = (await addCustomer(db)).id
  await pickUp(db, { promisedAt: march(11, 8) })
  // Ready at 08:00 for a promise of 05:00, so 3 hours late. The deposit exceeds the 50,000 of the
  // order, and only 50,000 of it counts as used.
  await pickUp(db, { promisedAt: march(11, 5), deposit: 60_000 })
  // With 20,000 paid ahead and the rest on credit, 30,000 stays owed.
  await pickUp(db, { customerId, deposit: 20_000 }, {}, 'KASBON')
  const canceled = await addWorkOrder(db, { deposit: 1 }, march(10))
  // Made ready first, to show that a later cancellation also takes it out of the ready count and
  // the turnaround.
  await makeReady(db, canceled, march(11))
  await cancelWorkOrder(db, canceled)
  // Comes in at the very end of the range, so it is not received in it. Its deposit still counts
  // as held, which has no period.
  await addWorkOrder(db, { deposit: 7000 }, march(13))

  const [in10th, on11th] = [10, 11].map((day) => [{ day: dayOfMarch(day), orders: 3 }])
  expect(await loadWorkFlow(db, RANGE, OFFSET)).toEqual({ received: in10th, ready: on11th, pickedUp: on11th })
  expect(await countCanceled(db, RANGE)).toBe(1)

  const list = turnarounds(await loadTurnaroundRows(db, RANGE))
  expect(turnaroundStats(list)).toMatchObject({
    avgHours: 24,
    withPromise: 2,
    onTimeRate: 0.5,
    late: [{ lateHours: 3 }],
  })
  // Exactly 24 hours belongs to the second bucket, not the first.
  expect(durationBuckets(list).map(({ count }) => count)).toEqual([0, 3, 0, 0, 0])
  expect(await loadAveragePickupWait(db, RANGE)).toBe(12 * HOUR)

  const { rows, ...standing } = await loadWorkPayments(db, RANGE)
  expect(standing).toEqual({ owed: 30_000, owedOrders: 1, held: 7000 })
  // Three orders of 50,000; the deposits used are 50,000 and 20,000.
  expect(paymentSummary(rows)).toMatchObject({
    value: 150_000,
    depositUsed: 70_000,
    outstanding: 30_000,
    kinds: [{ orders: 1 }, { orders: 1 }, { orders: 1 }],
  })
})

test('labour and parts count after discounts and refunds; for mechanics those of vehicles and labour of the counter', async () => {
  const db = await openTestShop()
  const oil = await addProduct(db, { trackStock: true, stock: 9 })
  const servis = servisOf(await addVehicle(db))
  const items = [
    workLine({ name: 'Servis', qty: 1, price: 60_000 }),
    workLine({ name: 'Oli', productId: oil.id, qty: 2, price: 20_000, costPrice: 15_000 }),
  ]
  // The discount is a tenth of 100,000, which leaves 54,000 for Servis and 36,000 for the two Oli.
  const { id: orderId } = await pickUp(
    db,
    { servis, items, staffName: ' Agus ' },
    { discount: { type: 'AMOUNT', value: 10_000 } },
  )
  // Quantities by line: none of Servis and one Oli, so 18,000 of parts remains.
  await refund(db, orderId, [0, 1])
  await pickUp(db, { servis, items: [workLine({ name: 'Servis', qty: 1, price: 70_000 })] })
  const doll = workLine({ name: 'Boneka', unit: 'gram', qty: 500, price: 20 })
  await pickUp(db, { staffName: 'Agus', items: [workLine(), doll] })
  await sell(db, { lines: [lineOf({ ...oil, price: 1000 })] })
  // Of what the counter sells, the labour under a mechanic's name alone counts, and not the tax in its price.
  vi.setSystemTime(march(13, 1))
  const patch = cartLine({ name: 'Tambal', price: 44_000 })
  const tax = { taxRate: 10, serviceChargeRate: 0, taxInclusive: true, serviceChargeTaxable: true }
  await sell(db, { cart: cartWith([], { lines: [patch, lineOf(oil)], staffName: 'Agus' }), tax })
  await sell(db, { lines: [patch] })

  // Servis is 54,000 + 70,000 over two orders, grouped by name as it has no product. Tambal is
  // absent because it was sold on the 13th.
  expect(await loadJasaRows(db, RANGE)).toMatchObject([
    { key: 'custom:Servis', qty: 2, revenue: 124_000, orders: 2 },
    { name: 'Cuci kering' },
    { name: 'Boneka' },
  ])
  // One Oli at 18,000 and one from the counter at 1,000. Stock is today's, so the sale on the 13th
  // lowers it too: 9 - 2 + 1 - 1 - 1 = 6.
  expect(await loadPartRows(db, RANGE)).toMatchObject([
    { qty: 2, revenue: 19_000, cost: 15_000, stock: 6, orders: 2 },
  ])
  // Agus has 54,000 from the vehicle and 40,000 from Tambal, which is 44,000 less the tax inside
  // it. His order without a vehicle, the counter's oil and the unnamed Tambal add nothing.
  expect(await loadMechanicRows(db, { ...RANGE, to: march(14) })).toEqual([
    { name: 'Agus', servis: 1, jasa: 94_000, counterJasa: 40_000, parts: 18_000 },
    { name: '', servis: 1, jasa: 70_000, counterJasa: 0, parts: 0 },
  ])
  // Work orders alone: 54,000 + 18,000 + 70,000 + 60,000. The weight is 2 + 1 + 5, and 500 gram as
  // 0.5.
  expect(serviceKinds(await loadServiceRows(db, RANGE))).toMatchObject({
    revenue: 202_000,
    weighed: { qty: 8.5 },
  })
})

test('what waits and what has to be made, late in the evening', async () => {
  const db = await openTestShop()
  for (const promisedAt of [null, march(11), march(10, 23, 30), march(9), march(8)])
    await addWorkOrder(db, { promisedAt, items: [workLine(), workLine({ qty: 0.1 })] })
  for (const day of [7, 9])
    await makeReady(db, await addWorkOrder(db, { promisedAt: march(10) }), march(day, 23))
  const [open, now] = [await listOpenWorkOrders(db), march(10, 23)]

  // One day ahead means today only, so the promise for midnight of the 11th is left out. Four
  // orders of 5.1 remain, two of them overdue, and the ready ones are no longer to be made.
  expect(productionList(open, now, OFFSET, 1)).toMatchObject({
    orders: 4,
    overdue: 2,
    totals: [{ qty: 20.4, orders: 4 }],
    days: [
      { day: 'overdue', items: [{ qty: 10.2, orders: 2 }] },
      { day: dayOfMarch(10) },
      { day: 'undated' },
    ],
  })
  // Waiting for exactly the limit of 3 days is enough to be flagged.
  const waiting = unclaimedList(open, now, 3)
  expect(waiting).toMatchObject([
    { days: 3, flagged: true },
    { days: 1, flagged: false },
  ])
  expect(ageBuckets(waiting).map(({ value }) => value)).toEqual([50_000, 50_000, 0, 0, 0])
})

test('the due list has the last day of its horizon, and all that is overdue', async () => {
  const db = await openTestShop()
  for (const day of [18, 17, -200])
    await setNextService(db, (await addVehicle(db, { plate: `B ${day}` })).id, { at: march(day), km: null })
  // Seven days from the 10th reach through the 17th; the 18th is out, although it is late in the
  // evening. Overdue has no lower limit.
  expect(await loadDueList({ db, now: march(10, 23) }, 7)).toMatchObject({
    list: [{ days: -210 }, { days: 7 }],
    overdue: 1,
    soon: 1,
  })
})

// The unit is chosen before rounding: 23.96 rounds to 24 but still reads as hours, and only a full
// 24 becomes a day.
test.each([
  [0.5, '< 1 jam'],
  [5.25, '5,3 jam'],
  [23.96, '24 jam'],
  [24, '1 hari'],
  [36, '1,5 hari'],
])('%d hours read %s', (hours, text) => {
  expect(durationText(hours, 'id')).toBe(text)
})
