import { dayIndex } from '../../../../core/format/day'
import { byName } from '../../../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../../../../reports/frame/row-sums'
import { calendarDate } from '../../../../reports/maths/date-texts'
import { type DeliveryState, deliveryState } from '../../sale/delivery-rules'

/** A sale that goes out for delivery. */
export interface DeliveredSale {
  courier: string | null
  status: 'PENDING' | 'DELIVERED'
  failedAt: number | null
  /** The failed ones. */
  attempts: number
  slot: string | null
  paidAt: number
  /** After refunds, and not yet rounded. */
  fee: number
}

/** The busiest first, and those without a courier last. */
export function byCourier(rows: readonly DeliveredSale[]) {
  return groupRows(rows, (row) => row.courier)
    .map(([courier, own]) => ({ courier, ...outcomesOf(own), fees: roundSum(sumOf(own, 'fee')) }))
    .sort(
      (a, b) =>
        noneLast(a.courier, b.courier) ||
        b.total - a.total ||
        byName({ name: a.courier ?? '' }, { name: b.courier ?? '' }),
    )
}

/** The fees are those of the couriers as rounded, so that the table adds up. */
export function deliveryTotals(rows: readonly DeliveredSale[]) {
  return { ...outcomesOf(rows), fees: sumOf(byCourier(rows), 'fees') }
}

/** In the order of the texts, which for the usual slots is that of the day; those without one last. */
export function bySlot(rows: readonly DeliveredSale[]) {
  return groupRows(rows, (row) => row.slot)
    .map(([slot, own]) => ({ slot, ...outcomesOf(own) }))
    .sort((a, b) => noneLast(a.slot, b.slot) || ((a.slot ?? '') < (b.slot ?? '') ? -1 : 1))
}

/** By the local day of the payment, Sunday first. */
export function deliveriesByWeekday(rows: readonly DeliveredSale[], offsetMs: number): number[] {
  const days = new Map(groupRows(rows, ({ paidAt }) => calendarDate(dayIndex(paidAt, offsetMs)).getUTCDay()))
  return Array.from({ length: 7 }, (_, weekday) => days.get(weekday)?.length ?? 0)
}

function outcomesOf(rows: readonly DeliveredSale[]) {
  const inState = (state: DeliveryState) =>
    rows.filter(({ status, failedAt }) => deliveryState(status, failedAt) === state)
  const delivered = inState('DELIVERED')
  const tries = delivered.reduce((sum, { attempts }) => sum + Math.max(attempts, 0) + 1, 0)
  return {
    total: rows.length,
    delivered: delivered.length,
    failed: inState('FAILED').length,
    pending: inState('PENDING').length,
    avgAttempts: delivered.length > 0 ? Math.round((tries * 10) / delivered.length) / 10 : null,
  }
}

const noneLast = (a: string | null, b: string | null) => Number(a === null) - Number(b === null)
