/*
 * Turns the unrounded rows of a period into the figures that the overview shows. loadReport reads
 * them once through readSteadily and derives each figure from that single reading, so that the
 * totals and the trend rest on the same sales rows. The helpers below add up a group first and
 * round it once at the end, because rounding the partial sums of each slice would let the errors
 * pile up.
 */
import { roundQty } from '../../catalog/products/quantities'
import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { localOffsetMs } from '../../core/format/day'
import { groupRows, roundSum, sumOf } from '../frame/row-sums'
import { readSteadily } from '../frame/steady-reading'
import { readOverviewRows } from './overview-store'
import { type GoodsRow, type LiveCategory, productIdOf } from './sold-line-store'

/** Everything that the overview of a period shows. Money in rupiah, after refunds. */
export interface OverviewReport {
  range: DateRange
  orders: number
  revenue: number
  /**
   * Contained in the revenue, not on top of it.
   */
  tax: number
  /** The cost of the goods sold, as far as it is known. */
  cogs: number
  expenses: number
  itemsSold: number
  /** The part of the sales whose cost is known, from 0 to 1. */
  costCoverage: number
  uncostedLines: number
  /** Cash taken less cash refunded. */
  cashIn: number
  /** By the number of the local day since 1970. */
  trend: { day: number; orders: number; revenue: number }[]
  /**
   * A split sale counts once under each of its methods, so these orders can add up to more than
   * the orders above.
   */
  methods: { method: string | null; orders: number; revenue: number }[]
  /** The ten best sellers. */
  products: { name: string; unit: string; qty: number; revenue: number }[]
  /** What has no live category is summed under null. */
  categories: { name: string | null; revenue: number }[]
  /**
   * Sales without a staff name are left out, so these rows can add up to less than the revenue.
   */
  staff: { name: string; orders: number; revenue: number }[]
  /** Open debts, however old. */
  kasbon: { total: number; customers: number }
}

/**
 * The offset only decides under which local day of the trend a sale falls; from and to are used as
 * given.
 */
export async function loadReport(
  db: Statements,
  from: number,
  to: number,
  offsetMs = localOffsetMs(),
): Promise<OverviewReport> {
  const range = { from, to }
  const rows = await readSteadily(db, () => readOverviewRows(db, range, offsetMs))
  const { sales, splitParts, heldParts, lines, goods, expenses, cashIn, kasbon } = rows
  // The weight for the cost coverage: with 200,000 sold and 50,000 of it uncosted, the coverage is
  // 1 - 0.25 = 0.75. Without any value it is 1, which also avoids a division by zero.
  const value = sumOf(lines, 'value')
  // Split sales leave the methods here because splitParts brings them back part by part. heldParts
  // can hold negative counts: one cash sale paid wholly by a deposit gives cash 1 - 1 = 0 orders,
  // so the filter on orders has to come after the grouping.
  return {
    range,
    ...salesSums(sales),
    tax: roundSum(sumOf(sales, 'tax')),
    cogs: roundSum(sumOf(lines, 'cogs')),
    expenses,
    itemsSold: roundQty(sumOf(goods, 'qty')),
    costCoverage: value > 0 ? 1 - sumOf(lines, 'uncostedValue') / value : 1,
    uncostedLines: sumOf(lines, 'uncostedLines'),
    cashIn,
    trend: groupRows(sales, (row) => row.day)
      .map(([day, group]) => ({ day, ...salesSums(group) }))
      .sort((a, b) => a.day - b.day),
    methods: groupRows(
      [...sales.filter(({ isSplit }) => !isSplit), ...splitParts, ...heldParts],
      (row) => row.method,
    )
      .map(([method, group]) => ({ method, ...salesSums(group) }))
      .filter(({ orders }) => orders > 0)
      .sort(byRevenue),
    products: bestSellers(goods),
    categories: categorySales(goods, rows.categoryOf),
    staff: groupRows(sales, (row) => row.staff)
      .flatMap(([name, group]) => (name === null ? [] : [{ name, ...salesSums(group) }]))
      .sort((a, b) => byRevenue(a, b) || (a.name < b.name ? -1 : 1)),
    kasbon,
  }
}

/**
 * Ranks by quantity, and revenue only breaks ties. Quantities are rounded before the filter, so a
 * remainder that rounds to zero takes no place among the ten.
 */
function bestSellers(goods: readonly GoodsRow[]): OverviewReport['products'] {
  return goods
    .map(({ name, unit, qty, revenue }) => ({
      name,
      unit: unit ?? 'pcs',
      qty: roundQty(qty),
      revenue: roundSum(revenue),
    }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.qty - a.qty || byRevenue(a, b))
    .slice(0, 10)
}

function categorySales(
  goods: readonly GoodsRow[],
  categoryOf: ReadonlyMap<string | null, LiveCategory>,
): OverviewReport['categories'] {
  return groupRows(goods, (row) => categoryOf.get(productIdOf(row)))
    .flatMap(([category, group]) => {
      // The quantity only decides whether the category is listed; it is not returned.
      const { qty, revenue } = goodsSums(group)
      return qty > 0 ? [{ name: category?.name ?? null, revenue }] : []
    })
    .sort(byRevenue)
}

function salesSums(rows: readonly { orders: number; revenue: number }[]) {
  return { orders: sumOf(rows, 'orders'), revenue: roundSum(sumOf(rows, 'revenue')) }
}

function goodsSums(rows: readonly GoodsRow[]) {
  return { qty: roundQty(sumOf(rows, 'qty')), revenue: roundSum(sumOf(rows, 'revenue')) }
}

/**
 * Highest first; a tie gives 0, which lets callers go on to a second rule with ||.
 */
function byRevenue(a: { revenue: number }, b: { revenue: number }): number {
  return b.revenue - a.revenue
}
