/*
 * Works out what the open work orders mean for the shop: which finished ones still wait to be
 * collected, and what has yet to be made. unclaimedList gives the waiting orders that ageBuckets
 * then counts by age, while productionList groups the unfinished ones by promised day and sums
 * their goods. Everything is computed from the orders, time and offset passed in, without reading
 * a database.
 */
import { roundQty } from '../../../../catalog/products/quantities'
import { addDays } from '../../../../core/format/dates'
import { dayIndex } from '../../../../core/format/day'
import { byName } from '../../../../core/format/name-order'
import { greatest, groupRows, sumOf } from '../../../../reports/frame/row-sums'
import {
  byNumber,
  canPickUp,
  daysWaiting,
  isUnclaimed,
  nextStatus,
  type WorkOrder,
} from '../../orders/work-order-rules'

/** The figures of the work orders that are open now. */

type Unclaimed = ReturnType<typeof unclaimedList>[number]

/** All that are ready, the longest waiting first. */
export function unclaimedList(open: readonly WorkOrder[], now: number, unclaimedDays: number) {
  // A wait that daysWaiting cannot tell counts as 0 days. The deposit is what is still held:
  // 50,000 with 20,000 refunded gives 30,000. Equal waits are settled by number, which keeps the
  // order stable.
  return open
    .filter(({ status }) => canPickUp(status))
    .map((order) => ({
      id: order.id,
      number: order.number,
      customer: order.customerName,
      readyAt: order.readyAt,
      days: daysWaiting(order, now) ?? 0,
      value: order.total,
      deposit: order.deposit - order.depositRefunded,
      items: order.items.map(({ name }) => name).join(', '),
      flagged: isUnclaimed(order, now, unclaimedDays),
    }))
    .sort((a, b) => b.days - a.days || byNumber(a, b))
}

/**
 * Both ends are included and the ranges adjoin, so each whole number of days from 0 up lands in
 * exactly one: 7 in the third, 8 in the fourth. Null means no upper end.
 */
const AGE_BUCKETS = [
  [0, 1],
  [2, 3],
  [4, 7],
  [8, 14],
  [15, null],
] as const

export function ageBuckets(list: readonly Unclaimed[]) {
  // A range without orders stays in the result with a count of 0, so the rows do not shift.
  return AGE_BUCKETS.map(([least, most]) => {
    const aged = list.filter(({ days }) => days >= least && (most === null || days <= most))
    return {
      range: most === null ? `${least}+` : `${least}-${most}`,
      count: aged.length,
      value: sumOf(aged, 'value'),
    }
  })
}

/** In days, today included. */
export const HORIZONS = [1, 2, 3, 7, 14] as const

export interface ProductionItem {
  /**
   * The variant's id, else the product's, else "custom:" and the name.
   */
  key: string
  name: string
  unit: string
  qty: number
  /**
   * Counts work orders, not lines.
   */
  orders: number
}

export interface ProductionDay {
  /** A day's index; all days that have passed are one group. */
  day: number | 'overdue' | 'undated'
  items: ProductionItem[]
  orders: number
}

/** What is not ready yet and promised within the horizon, or not promised at all. */
export function productionList(open: readonly WorkOrder[], now: number, offsetMs: number, horizon: number) {
  const [today, end] = [dayIndex(now, offsetMs), addDays(now, horizon)]
  // An order without a promise counts as 0 and so passes every horizon, and an overdue one passes
  // because there is no lower limit. `end` itself is excluded.
  const orders = open.filter(
    ({ status, promisedAt, items }) => nextStatus(status) && (promisedAt ?? 0) < end && items.length > 0,
  )
  const dayOf = ({ promisedAt }: WorkOrder): ProductionDay['day'] => {
    if (promisedAt === null) return 'undated'
    const day = dayIndex(promisedAt, offsetMs)
    // Compared by day and not by the hour: what was promised for 09:00 today is still today's work
    // at 15:00.
    return day < today ? 'overdue' : day
  }
  // Every promise that got this far lies before `end`, so using `end` for the undated ones sorts
  // them last.
  const byPromise = orders.toSorted((a, b) => (a.promisedAt ?? end) - (b.promisedAt ?? end))
  const days = groupRows(byPromise, dayOf).map(
    ([day, group]): ProductionDay => ({ day, items: productionTotals(group), orders: group.length }),
  )
  // The totals are summed afresh from all orders, because the same product may appear under
  // several days.
  return {
    days,
    totals: productionTotals(orders),
    orders: orders.length,
    overdue: days.find(({ day }) => day === 'overdue')?.orders ?? 0,
  }
}

function productionTotals(orders: readonly WorkOrder[]): ProductionItem[] {
  // Each line takes its work order's id along, so that the orders behind a product can be counted
  // after grouping.
  const lines = orders.flatMap(({ id, items }) => items.map((item) => ({ ...item, id })))
  // Variants stay apart: two small cakes and a large one are not three large ones.
  return groupRows(lines, ({ productId, variantId, name }) => variantId ?? productId ?? `custom:${name}`)
    .map(([key, group]) => ({
      key,
      name: greatest(group.map(({ name }) => name)) ?? '',
      unit: greatest(group.map(({ unit }) => unit)) ?? 'pcs',
      qty: roundQty(sumOf(group, 'qty')),
      orders: new Set(group.map(({ id }) => id)).size,
    }))
    .sort((a, b) => b.qty - a.qty || byName(a, b))
}
