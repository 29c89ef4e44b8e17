/*
 * Computes the figures of a period from rows that were already read: revenue by weight or piece,
 * how long the work took, and how it was paid. turnarounds adds the hours to each row, and
 * turnaroundStats and durationBuckets build on its result. payKind is the one place that sorts a
 * payment, and paymentSummary counts by it.
 */
import { kilosIn } from '../../../../catalog/options/units'
import { roundQty } from '../../../../catalog/products/quantities'
import { HOUR } from '../../../../core/format/day'
import type { Locale } from '../../../../i18n/locale'
import { sumOf } from '../../../../reports/frame/row-sums'
import { byNumber } from '../../orders/work-order-rules'
import type { SoldItem } from '../sold-lines-store'
import type { PaymentRow, TurnaroundRow } from './work-report-store'

export const isWeighed = (unit: string) => kilosIn(unit) !== null

/** By the kilo and by the piece. */
export function serviceKinds(list: readonly SoldItem[]) {
  // Weights are brought to kilos before they are added: 3 of a unit worth half a kilo count as
  // 1.5. Units without a weight count as they are.
  const sums = (items: SoldItem[]) => ({
    qty: roundQty(items.reduce((sum, { qty, unit }) => sum + qty * (kilosIn(unit) ?? 1), 0)),
    revenue: sumOf(items, 'revenue'),
  })
  return {
    weighed: sums(list.filter(({ unit }) => isWeighed(unit))),
    piece: sums(list.filter(({ unit }) => !isWeighed(unit))),
    revenue: sumOf(list, 'revenue'),
  }
}

export interface Turnaround extends TurnaroundRow {
  hours: number
  /** 0 for one that was on time, or not promised. */
  lateHours: number
}

/** A clock that was set back gives 0 hours. */
export function turnarounds(rows: readonly TurnaroundRow[]): Turnaround[] {
  // An order without a promise is measured against its own ready time, which gives 0. Ready at
  // 18:30 for a promise of 17:00 is 1.5 hours late; an early one would be negative and is cut to
  // 0.
  return rows.map((row) => ({
    ...row,
    hours: Math.max(row.readyAt - row.createdAt, 0) / HOUR,
    lateHours: Math.max(row.readyAt - (row.promisedAt ?? row.readyAt), 0) / HOUR,
  }))
}

export function turnaroundStats(list: readonly Turnaround[]) {
  const withPromise = list.filter(({ promisedAt }) => promisedAt !== null).length
  const late = list.filter(({ lateHours }) => lateHours > 0)
  // Only a promised order can be late, so with 4 promised and 1 late the rate is 3 / 4 = 0.75.
  // Without promises it is null, not 0, while the average of an empty list is 0.
  return {
    avgHours: sumOf(list, 'hours') / Math.max(list.length, 1),
    withPromise,
    /** The latest first. */
    late: late.sort((a, b) => b.lateHours - a.lateHours),
    onTimeRate: withPromise > 0 ? (withPromise - late.length) / withPromise : null,
  }
}

/**
 * `above` is excluded and `upTo` included, so exactly 24 hours belongs to h24. The first range
 * starts at -1 to take in 0 hours.
 */
const DURATION_BUCKETS = [
  { key: 'h6', above: -1, upTo: 6 },
  { key: 'h24', above: 6, upTo: 24 },
  { key: 'h48', above: 24, upTo: 48 },
  { key: 'h72', above: 48, upTo: 72 },
  { key: 'more', above: 72, upTo: Number.POSITIVE_INFINITY },
] as const

export function durationBuckets(list: readonly Turnaround[]) {
  return DURATION_BUCKETS.map(({ key, above, upTo }) => ({
    key,
    count: list.filter(({ hours }) => hours > above && hours <= upTo).length,
  }))
}

export const toTenths = (value: number) => Math.round(value * 10) / 10

/** "5,3 jam", and in days from 24 hours on. */
export function durationText(hours: number, locale: Locale): string {
  const [hourWord, dayWord, mark] =
    locale === 'id' ? (['jam', 'hari', ','] as const) : (['h', 'days', '.'] as const)
  if (hours < 1) return `< 1 ${hourWord}`
  // The unit is chosen before rounding: 23.97 hours still reads "24 jam", while 36 hours becomes
  // "1,5 hari".
  const [count, word] = hours < 24 ? [hours, hourWord] : [hours / 24, dayWord]
  return `${String(toTenths(count)).replace('.', mark)} ${word}`
}

/** By what is owed today: a debt that was paid off since counts as paid. */
export function payKind({ balance, deposit }: PaymentRow): 'full' | 'dp' | 'debt' {
  // Checked first, so an order with a deposit that still has something owing is a debt.
  if (balance > 0) return 'debt'
  return deposit > 0 ? 'dp' : 'full'
}

export function paymentSummary(rows: readonly PaymentRow[]) {
  return {
    value: sumOf(rows, 'value'),
    depositUsed: sumOf(rows, 'deposit'),
    outstanding: sumOf(rows, 'balance'),
    kinds: (['full', 'dp', 'debt'] as const).map((kind) => {
      // Each row has exactly one kind, so the three values add up to the whole. A kind without
      // rows stays in the list with zeros.
      const ofKind = rows.filter((row) => payKind(row) === kind)
      return { kind, orders: ofKind.length, value: sumOf(ofKind, 'value') }
    }),
  }
}

export function debtors(rows: readonly PaymentRow[]): PaymentRow[] {
  // The filter makes a new array, so sorting it leaves the caller's rows in their order.
  return rows.filter(({ balance }) => balance > 0).sort((a, b) => b.balance - a.balance || byNumber(a, b))
}
