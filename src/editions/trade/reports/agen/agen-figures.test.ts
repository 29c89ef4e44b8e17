/*
 * Checks the reports of the agen edition on containers, deposits, refills, customers and
 * deliveries. Most tests open a shop whose clock stands at the start of March, make sales, returns
 * or refunds, and compare what the loaders give for March and April; the delivery figures are
 * tested on plain rows. The cases sit on the edges: the last millisecond of a month, a sale
 * refunded whole, a customer on the exact day of turning quiet, a delivery around local midnight.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DAY } from '../../../../core/format/day'
import { runAs } from '../../../../core/testing/test-edition'
import { openTestShop } from '../../../../core/testing/test-shop'
import { addCustomer } from '../../../../customers/testing/customer-fixtures'
import { SLICE_SIZE } from '../../../../reports/frame/steady-reading'
import { loadProfitLoss } from '../../../../reports/general/finance/profit-loss-store'
import { profitLossSteps } from '../../../../reports/maths/profit-loss'
import { refund } from '../../../../sales/testing/sale-fixtures'
import { forfeitLoans, returnEmpties } from '../../containers/container-loan-store'
import { addReturnable, sellContainers } from '../../testing/container-fixtures'
import { outByItem, summarizeRefill } from './container-figures'
import {
  loadDeposit,
  loadForfeits,
  loadHolders,
  loadRefillRows,
  loadTurnover,
} from './container-report-store'
import { customerStats, dormantCustomers } from './customer-figures'
import {
  byCourier,
  bySlot,
  type DeliveredSale,
  deliveriesByWeekday,
  deliveryTotals,
} from './delivery-figures'
import { loadCustomerLast, loadCustomerSales, loadDeliveryRows, loadWalkIn } from './sales-report-store'

/**
 * Built from local dates, with `to` belonging to the next period: an event at `march.to` counts
 * for April.
 */
const march = { from: new Date(2026, 2, 1).getTime(), to: new Date(2026, 3, 1).getTime() }
const april = { from: march.to, to: new Date(2026, 4, 1).getTime() }

afterEach(() => {
  vi.useRealTimers()
})

async function openDistributor() {
  runAs('agen')
  // Time stands still unless a test moves it, so a sale or return without a time of its own
  // happens at the first moment of March.
  vi.useFakeTimers({ toFake: ['Date'], now: march.from })
  const db = await openTestShop()
  const sari = (await addCustomer(db, { name: 'Sari' })).id
  const budi = (await addCustomer(db, { name: 'Budi' })).id
  return { db, sari, budi, galon: await addReturnable(db), gas: await addReturnable(db, 'Gas') }
}

test('a loan that comes back in steps counts whole in the period of its last return', async () => {
  const { db, sari, budi, galon, gas } = await openDistributor()
  await sellContainers(db, galon, { qty: 5, customerId: sari })
  await sellContainers(db, gas, { qty: 3, customerId: budi })
  await returnEmpties(db, { customerId: sari, productId: galon.id, qty: 2 }, march.to - 1)
  // Two of Sari's five containers came back in the last millisecond of March and three in the
  // first of April. The loan is complete with this second return, so March shows 0 returned and
  // April shows 5.
  await returnEmpties(db, { customerId: sari, productId: galon.id, qty: 3 }, march.to)
  await returnEmpties(db, { customerId: budi, productId: gas.id, qty: 1 })
  await forfeitLoans(db, { customerId: budi, productId: gas.id })
  // Gas is no longer returnable but keeps its row for March, with null in place of a count of
  // empties.
  await db.run('UPDATE products SET returnable = 0 WHERE id = ?', [gas.id])

  expect(await loadHolders(db)).toEqual([])
  expect(await loadTurnover(db, march)).toMatchObject([
    { name: 'Galon', outQty: 5, returnedQty: 0, emptyStock: 9 },
    { name: 'Gas', outQty: 3, returnedQty: 1, lostQty: 2, emptyStock: null },
  ])
  expect(await loadTurnover(db, april)).toMatchObject([{ name: 'Galon', outQty: 0, returnedQty: 5 }])
  // With 45,000 a container, 8 went out for 360,000, 1 came back and 2 were written off. `held` is
  // the present balance and not that of the end of March, when Sari still had containers out.
  expect(await loadDeposit(db, march)).toEqual({
    taken: 360_000,
    refunded: 45_000,
    forfeited: 90_000,
    held: 0,
  })
  expect(await loadForfeits(db, march)).toMatchObject([
    { customerName: 'Budi', lostQty: 2, forfeited: 90_000 },
  ])
  expect(await loadForfeits(db, april)).toEqual([])
})

test('a deposit is profit in the period in which its container was written off', async () => {
  const { db, sari, galon } = await openDistributor()
  await sellContainers(db, galon, { customerId: sari })
  // Sold in March but written off at the first moment of April, so April's profit carries the
  // whole deposit of 45,000.
  await forfeitLoans(db, { customerId: sari, productId: galon.id }, april.from)
  const { netProfit } = profitLossSteps(await loadProfitLoss(db, april.from, april.to))
  expect(netProfit).toBe(45_000)
})

test('holders are listed by their oldest loan, then by name', async () => {
  const { db, sari, budi, galon, gas } = await openDistributor()
  await sellContainers(db, gas, { customerId: sari })
  await sellContainers(db, galon, { customerId: budi })
  // Sari's later loan must not move her: `since` stays at her first one. Budi's dates from the
  // same moment, so the name puts him first.
  vi.advanceTimersByTime(DAY)
  await sellContainers(db, galon, { qty: 2, customerId: sari })
  const holders = await loadHolders(db)
  // Gas precedes Galon because it was lent a day earlier; by name the order would be the reverse.
  expect(holders).toMatchObject([
    { name: 'Budi', held: 1 },
    {
      name: 'Sari',
      held: 3,
      deposit: 135_000,
      since: march.from,
      items: [{ name: 'Gas' }, { name: 'Galon' }],
    },
  ])
  expect(outByItem(holders)).toMatchObject([
    { name: 'Galon', held: 3, holders: 2 },
    { name: 'Gas', held: 1, holders: 1 },
  ])
})

test('refunds lower refills, fees and customers, and what is refunded whole drops out', async () => {
  const { db, sari, budi, galon, gas } = await openDistributor()
  // The refund list gives a quantity for each sale line, with the delivery fee as the second line.
  // This one takes back 1 of 2 refills, the next one just the fee, and Budi's the whole sale.
  await refund(
    db,
    (await sellContainers(db, galon, { qty: 2, mode: 'SWAP', customerId: sari, fee: 5000 })).id,
    [1],
  )
  await refund(db, (await sellContainers(db, galon, { qty: 2, mode: 'SWAP', fee: 4000 })).id, [0, 1])
  await refund(db, (await sellContainers(db, gas, { mode: 'SWAP', customerId: budi, fee: 3000 })).id, [1, 1])
  await sellContainers(db, galon, { customerId: sari })

  // The 3 refills are the 1 left to Sari and the 2 of the walk-in sale. Gas is gone, as its one
  // refill was refunded.
  expect(summarizeRefill(await loadRefillRows(db, march)).items).toEqual([
    {
      productId: galon.id,
      name: 'Galon',
      refillQty: 3,
      newQty: 1,
      refillRevenue: 60_000,
      newRevenue: 20_000,
    },
  ])
  expect(await loadTurnover(db, march)).toMatchObject([
    { name: 'Galon', swapQty: 3 },
    { name: 'Gas', swapQty: 0 },
  ])
  expect((await loadDeliveryRows(db, march)).map(({ fee }) => fee).sort()).toEqual([0, 5000])
  // Sari's 45,000 is one refill at 20,000, the fee of 5000 and a new container at 20,000. The
  // deposit on that container is not revenue.
  expect(await loadCustomerSales(db, march)).toMatchObject([{ name: 'Sari', orders: 2, revenue: 45_000 }])
  expect(await loadWalkIn(db, march)).toEqual({ orders: 1, revenue: 40_000 })
  expect(await loadCustomerLast(db)).toMatchObject([{ name: 'Sari', orders: 2 }])
})

test('a customer is one row over many slices, and quiet from the very day on', async () => {
  const { db, sari } = await openDistributor()
  // One order more than two full slices, so the customer's rows must be merged across slice
  // borders. The step spreads them so that the last falls exactly ten days after the first.
  const orders = 2 * SLICE_SIZE + 1
  const step = (10 * DAY) / (orders - 1)
  await db.run(
    `WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i + 1 < ?1)
     INSERT INTO orders (id, status, customer_id, grand_total, paid_at, created_at, updated_at)
     SELECT 'sale' || i, 'PAID', ?2, 1000, ?3 + i * ?4, 1, 1 FROM n`,
    [orders, sari, march.from, step],
  )
  const lastAt = march.from + 10 * DAY
  const [row] = await loadCustomerSales(db, march)
  expect(row).toMatchObject({ orders, revenue: orders * 1000, firstAt: march.from, lastAt })
  // Three orders in ten days leave two gaps of 5 days. A single order has no gap, so its interval
  // is null, and it comes last although it was passed first.
  const stats = customerStats([1, 3].flatMap((count) => (row ? { ...row, orders: count } : [])))
  expect(stats.map(({ everyDays }) => everyDays)).toEqual([5, null])

  const last = await loadCustomerLast(db)
  // One millisecond short of 30 full days is not quiet yet; the exact moment is.
  expect(dormantCustomers(last, lastAt + 30 * DAY - 1, 30)).toEqual([])
  expect(dormantCustomers(last, lastAt + 30 * DAY, 30)).toMatchObject([{ name: 'Sari', daysAgo: 30 }])
  // A deleted customer leaves the list of last orders, but sales of the period still count.
  await db.run('UPDATE customers SET deleted_at = 1')
  expect(await loadCustomerLast(db)).toEqual([])
  expect(await loadCustomerSales(db, march)).toHaveLength(1)
})

test('deliveries are counted by courier, slot and local weekday', () => {
  // 23:30 on a Sunday at UTC+7. The row paid an hour later is on Monday there, though still on
  // Sunday in UTC.
  const lateSunday = Date.UTC(2026, 2, 8, 16, 30)
  const waiting: DeliveredSale = {
    courier: null,
    status: 'PENDING',
    failedAt: null,
    attempts: 0,
    slot: null,
    paidAt: lateSunday,
    fee: 0.5,
  }
  const rows: DeliveredSale[] = [
    waiting,
    waiting,
    { ...waiting, status: 'DELIVERED', paidAt: lateSunday + 3_600_000 },
    { ...waiting, courier: 'Udin', status: 'DELIVERED', attempts: 2, slot: '14:00-17:00' },
    { ...waiting, courier: 'Udin', failedAt: 1, attempts: 1, slot: '08:00-11:00' },
    { ...waiting, courier: 'Asep', status: 'DELIVERED', slot: '14:00-17:00' },
  ]
  // Udin's failed delivery still has the status PENDING; `failedAt` is what makes it failed. The
  // row without a courier comes last despite having the most deliveries.
  expect(byCourier(rows)).toMatchObject([
    { courier: 'Udin', total: 2, delivered: 1, failed: 1, pending: 0, avgAttempts: 3 },
    { courier: 'Asep', total: 1 },
    { courier: null, total: 3, pending: 2 },
  ])
  // Attempts are divided by completed deliveries, failed tries included, and a completed one with
  // none logged counts as one: (2 + 1 + 1 + 1) / 3 is 1.7. The six fees of 0.5 sum to 3, so the
  // expected 4 shows that part sums are rounded before they are added.
  expect(deliveryTotals(rows)).toEqual({
    total: 6,
    delivered: 3,
    failed: 1,
    pending: 2,
    fees: 4,
    avgAttempts: 1.7,
  })
  expect(deliveryTotals([waiting]).avgAttempts).toBeNull()
  expect(bySlot(rows).map(({ slot, total }) => [slot, total])).toEqual([
    ['08:00-11:00', 1],
    ['14:00-17:00', 2],
    [null, 3],
  ])
  expect(deliveriesByWeekday(rows, 7 * 3_600_000)).toEqual([5, 1, 0, 0, 0, 0, 0])
})
