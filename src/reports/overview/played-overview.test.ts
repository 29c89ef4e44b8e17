/*
 * Plays a shop from a fixed seed and checks the reports against plain sums over its raw rows. The
 * tables are read once, after the play; for each of three ranges the expected figures are worked
 * out in JavaScript, apart from the SQL of the reports, and compared with the overview, the class
 * sales, the export, the commission and the open debts. The faked clock has to stay on until the
 * end, since the ranges and the age of debts depend on the current time.
 */
import { expect, test, vi } from 'vitest'
import { rangeFor } from '../../core/format/dates'
import { openTestShop } from '../../core/testing/test-shop'
import { parseCsv } from '../../platform/files/csv'
import type { SqlValue } from '../../platform/sqlite/statement'
import { playShop } from '../../sales/testing/play-shop'
import { loadClassSales } from '../pharmacy/pharmacy-store'
import { commissionRows, commissionToCsv } from './commission'
import { loadCommission } from './commission-store'
import { listOrdersForExport } from './export-order-store'
import { loadReport } from './load-report'
import { ordersToCsv } from './orders-csv'
import { loadKasbonReceivables } from './receivables-store'

type Row = Record<string, SqlValue>

const sum = <Item>(items: readonly Item[], of: (item: Item) => unknown) =>
  items.reduce((total, item) => total + Number(of(item)), 0)
/** Within the half rupiah of rounding. */
const about = (amount: number) =>
  expect.toSatisfy((figure: number) => Math.abs(figure - amount) < 0.501, `${amount}`)

test('on a played shop, every figure equals a plain sum over its rows', async () => {
  // Only Date is faked, so real timers go on working for the database. Months count from 0, so
  // this is 27 March; the play has to carry the clock into April, as the last month is expected to
  // be March below.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 27, 9) })
  const db = await openTestShop()
  await playShop(db, {
    seed: 7,
    moves: 400,
    fullCheckEvery: 400,
    wait: (time) => vi.advanceTimersByTime(time),
  })
  // The rate is in hundredths of a percent: 1250 is 12.5%, or one eighth, which is why the
  // commission is checked against the base divided by 8.
  await db.run("UPDATE users SET role = 'CASHIER', commission_rate = 1250")
  const table = (name: string) => db.getAll<Row>(`SELECT * FROM ${name}`)
  const [orders, items, payments, refunds, refundItems] = [
    await table('orders'),
    await table('order_items'),
    await table('payments'),
    await table('refunds'),
    await table('refund_items'),
  ]
  const orderOf = (row: Row) => orders.find(({ id }) => id === row.order_id)
  const kept = (order: Row) => Number(order.grand_total) - Number(order.refunded_amount)
  const left = (line: Row) => Number(line.qty) - Number(line.refunded_qty)
  // Only goods from refunds that put them back into stock lower the cost; other refunded goods
  // still count as spent.
  const restocked = (line: Row) =>
    sum(
      refundItems.filter(
        (item) => item.order_item_id === line.id && refunds.find(({ id }) => id === item.refund_id)?.restock,
      ),
      (item) => item.qty,
    )
  // Takes the share of the line that was not refunded, less its part of the order's discount. A
  // line of 30,000 for 3 pieces with 1 refunded, in an order of 100,000 with 10,000 off, gives
  // 20,000 × 0.9 = 18,000. Without a subtotal the factor is 1, to avoid dividing by zero.
  function lineRevenue(line: Row) {
    const { subtotal, discount } = orderOf(line) ?? {}
    return (
      ((Number(line.total) * left(line)) / Number(line.qty)) *
      (subtotal ? 1 - Number(discount) / Number(subtotal) : 1)
    )
  }

  for (const kind of ['all', 'month', 'lastMonth'] as const) {
    const range = rangeFor(kind, new Date())
    const { from, to } = range
    const isWithin = (time: unknown) => Number(time) >= from && Number(time) < to
    // Fully refunded orders stay in here, because the cost of their lines may remain; they drop
    // out of the sales just below.
    const paid = orders.filter(
      (order) => order.status === 'PAID' && !order.deleted_at && isWithin(order.paid_at),
    )
    const sold = paid.filter((order) => kept(order) > 0)
    const lines = items.filter((line) => paid.some(({ id }) => id === line.order_id))
    const cash = payments.filter(
      (row) => row.method === 'CASH' && isWithin(row.created_at) && orderOf(row)?.status !== 'CANCELED',
    )
    const revenue = sum(sold, kept)
    // The tax shrinks with the refund: 11,000 on a total of 111,000 of which 55,500 is kept leaves
    // 5,500. The total cannot be zero here, as only orders with something kept are passed in.
    const taxOf = (order: Row) => (Number(order.tax) * kept(order)) / Number(order.grand_total)
    // A line without a cost counts as 0, since Number(null) is 0.
    const cogs = sum(lines, (line) => Number(line.cost_snapshot) * (Number(line.qty) - restocked(line)))
    // Keeps the comparisons from passing on a range that is almost empty.
    expect(sold.length, kind).toBeGreaterThan(10)

    const report = await loadReport(db, from, to)
    expect(report).toMatchObject({
      orders: sold.length,
      revenue,
      tax: about(sum(sold, taxOf)),
      cogs: about(cogs),
      itemsSold: expect.closeTo(sum(lines, left), 3),
      cashIn: sum(cash, (row) => (row.type === 'REFUND' ? -Number(row.amount) : row.amount)),
    })
    expect(sum(report.trend, (day) => day.revenue)).toBe(revenue)
    // Each row is rounded by itself, so their sum may drift a little from the total.
    expect(Math.abs(sum(report.methods, (row) => row.revenue) - revenue)).toBeLessThanOrEqual(2)
    expect(
      Math.abs(sum(report.categories, (row) => row.revenue) - sum(lines, lineRevenue)),
    ).toBeLessThanOrEqual(2)
    // Gathers for each line all lines of the same goods in the same unit; lines without a product
    // are matched by name. The same group comes up once per line, which does no harm as only the
    // first after sorting is used.
    const twins = lines.map((line) =>
      lines.filter(
        (other) =>
          other.product_id === line.product_id &&
          other.unit_id === line.unit_id &&
          (line.product_id || other.name_snapshot === line.name_snapshot),
      ),
    )
    const [best = []] = twins.sort(
      (a, b) => sum(b, left) - sum(a, left) || sum(b, lineRevenue) - sum(a, lineRevenue),
    )
    expect(report.products[0]).toMatchObject({
      qty: expect.closeTo(sum(best, left), 3),
      revenue: about(sum(best, lineRevenue)),
    })

    const classes = await loadClassSales(db, from, to)
    expect([sum(classes, (row) => row.revenue), sum(classes, (row) => row.cogs)]).toEqual([
      about(sum(lines, lineRevenue)),
      about(cogs),
    ])

    // The heading row is dropped. By position, 3 holds the methods, 8 the total, 9 the refunded
    // amount and 11 the status.
    const [, ...listed] = parseCsv(ordersToCsv(await listOrdersForExport(db, from, to)))
    expect(
      sum(
        listed.filter((row) => row[11] !== 'Dibatalkan'),
        (row) => Number(row[8]) - Number(row[9]),
      ),
    ).toBe(revenue)
    expect(listed.some((row) => row[3]?.includes(' + '))).toBe(paid.some((order) => order.is_split))

    const [earned] = commissionRows(await loadCommission(db, from, to))
    const own = sold.filter((order) => order.user_id === earned?.userId)
    expect(earned).toMatchObject({
      orders: own.length,
      base: about(sum(own, kept) - sum(own, taxOf)),
      amount: about(Number(earned?.base) / 8),
    })
    // The end of a range is exclusive, but the file names the last day that is included, 31 March.
    if (kind === 'lastMonth' && earned)
      expect(commissionToCsv([earned], range)).toMatch(/\n2026-03-01;2026-03-31;.*;12\.5;\d+\r\n$/)

    // Open debts are not bound to the range, so they are summed over all paid orders and come out
    // the same on each pass.
    const { total, buckets } = await loadKasbonReceivables(db)
    const owed = sum(
      orders.filter(({ status }) => status === 'PAID'),
      (order) => order.balance_due,
    )
    expect([report.kasbon.total, total, sum(Object.values(buckets), ({ amount }) => amount)]).toEqual([
      owed,
      owed,
      owed,
    ])
  }
  vi.useRealTimers()
}, 60_000)
