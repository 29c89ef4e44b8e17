/*
 * Turns rows from the stores into the figures that the restaurant reports show: totals by order
 * type, tables, best sellers and busiest days. The functions are pure: they read no clock or
 * database and leave the rows they are given as they were. Rows arrive finely split, by day and
 * type or by hour and dish, and are filtered first and then summed. Rounding comes after the sums,
 * so that small errors do not add up.
 */
import { sharedName } from '../../../catalog/products/line-name'
import { roundQty } from '../../../catalog/products/quantities'
import { MINUTE } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { elapsedDays } from '../../../reports/frame/report-period'
import { groupRows, mergeRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import type { PeriodMoment } from '../../../reports/frame/use-report-data'
import { averageOf } from '../../../reports/maths/number-texts'
import type { DaySales } from '../../../reports/maths/trend'
import { asOrderType, ORDER_TYPES } from '../sale/order-types'
import type { MenuHourRow } from './kitchen-rows-store'
import type { OrderTypeDayRow, TableBillRow } from './order-rows-store'

/**
 * NONE collects the rows for which `asOrderType` finds no type. The sort by revenue is stable, so
 * types with equal revenue keep this order.
 */
const TYPE_ORDER = [...ORDER_TYPES, 'NONE'] as const

export type TypeKey = (typeof TYPE_ORDER)[number]

/** On a clock whose hours after midnight go on as 24 to 28. */
export const DAYPARTS = [
  { id: 'morning', from: 5, to: 11 },
  { id: 'noon', from: 11, to: 15 },
  { id: 'afternoon', from: 15, to: 18 },
  { id: 'evening', from: 18, to: 23 },
  { id: 'dawn', from: 23, to: 29 },
] as const

type Daypart = (typeof DAYPARTS)[number]['id']

/** A period, and when its figures were read. */
type When = Pick<PeriodMoment, 'range' | 'now'>

type MenuRank = Omit<MenuHourRow, 'hour'>

/** The types that have orders, by their revenue. */
export function typeTotals(rows: readonly OrderTypeDayRow[]) {
  return TYPE_ORDER.map((type) => {
    const own = rowsOfType(rows, type)
    return { type, orders: sumOf(own, 'n'), revenue: sumOf(own, 'revenue') }
  })
    .filter(({ orders }) => orders > 0)
    .sort((a, b) => b.revenue - a.revenue)
}

/**
 * Under ALL a day can have one row for each type; these are added up into one. Days without rows
 * are not filled in.
 */
export function typeDaily(rows: readonly OrderTypeDayRow[], filter: TypeKey | 'ALL'): DaySales[] {
  const days = rowsOfType(rows, filter).map(({ day, n, revenue }) => ({ day, orders: n, revenue }))
  return mergeRows(days, ({ day }) => day, ['orders', 'revenue']).sort((a, b) => a.day - b.day)
}

export function tableStats(rows: readonly TableBillRow[], when: When) {
  return rows.map((row) => ({
    label: row.label,
    bills: row.n,
    revenue: Math.round(row.revenue),
    avgBill: averageOf(row.revenue, row.n),
    avgMinutes: overallMinutes([row]),
    perDay: perDay(row.n, when),
  }))
}

/** The average over all bills whose stay is known, not over the tables. */
export function overallMinutes(rows: readonly TableBillRow[]): number | null {
  // Weighted by bills: one table with 1 bill of 60 minutes and another with 3 bills of 60 minutes
  // together give 120 / 4 = 30, where the mean of the two tables would be 40.
  const bills = sumOf(rows, 'seatedBills')
  return bills > 0 ? Math.round(sumOf(rows, 'seatedTime') / bills / MINUTE) : null
}

export function daypartOf(hour: number): Daypart {
  // Two at night becomes 26 and so falls within dawn, 23 to 29. Without the shift, hours 0 to 4
  // would match no part and end up as morning.
  const late = hour < 5 ? hour + 24 : hour
  return DAYPARTS.find(({ from, to }) => from <= late && late < to)?.id ?? 'morning'
}

/** The best sellers of a part of the day; null is the whole day. */
export function topMenu(rows: readonly MenuHourRow[], daypart: Daypart | null, limit = 8): MenuRank[] {
  // A dish has a row for each hour it sold in, so its hours are added before ranking. Different
  // names under one key shrink to what they share. Equal quantities are settled by revenue, then
  // by name, which keeps the list steady.
  return groupRows(rowsOfDaypart(rows, daypart), ({ key }) => key)
    .map(([key, hours]) => ({
      key,
      name: hours.map(({ name }) => name).reduce(sharedName),
      qty: roundQty(sumOf(hours, 'qty')),
      revenue: roundSum(sumOf(hours, 'revenue')),
    }))
    .sort((a, b) => b.qty - a.qty || b.revenue - a.revenue || byName(a, b))
    .slice(0, limit)
}

export function rowsOfDaypart(rows: readonly MenuHourRow[], daypart: Daypart | null): MenuHourRow[] {
  return rows.filter(({ hour }) => daypart === null || daypartOf(hour) === daypart)
}

/** The ten with the highest count; of two alike, the later first. */
export function busiestDays<Day extends { day: number; n: number }>(days: readonly Day[]): Day[] {
  return days.toSorted((a, b) => b.n - a.n || b.day - a.day).slice(0, 10)
}

/** Of the days that have begun. */
export const perDay = (count: number, { range, now }: When) => perOrder(count, elapsedDays(range, now))

/** To one decimal. */
export const perOrder = (items: number, orders: number) =>
  orders > 0 ? Math.round((items / orders) * 10) / 10 : 0

function rowsOfType(rows: readonly OrderTypeDayRow[], filter: TypeKey | 'ALL'): OrderTypeDayRow[] {
  return rows.filter(({ type }) => filter === 'ALL' || (asOrderType(type) ?? 'NONE') === filter)
}
