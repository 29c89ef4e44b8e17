import type { Statements } from '../../core/database/database'
import { nextSequence } from '../../core/database/sequences'
import { toIsoDate, twoDigits } from '../../core/format/dates'

export async function nextOrderNumber(tx: Statements, date: Date): Promise<string> {
  return formatOrderNumber(date, await nextSequence(tx, sequenceName(date)))
}

/** The local date as "20260305". */
export function dateKey(date: Date): string {
  return toIsoDate(date).replaceAll('-', '')
}

/** The number of any document: its kind, its day, and its place among those of that day. */
export function datedNumber(prefix: string, date: Date, count: number, digits = 3): string {
  return `${prefix}-${dateKey(date)}-${String(count).padStart(digits, '0')}`
}

export function sequenceName(date: Date): string {
  return `order-${dateKey(date)}`
}

/** Restaurant orders and walk-in tickets draw from this one counter. */
export function queueSequenceName(date: Date): string {
  return `queue-${dateKey(date)}`
}

/** "S-20260305-00007" */
export function formatOrderNumber(date: Date, count: number): string {
  return datedNumber('S', date, count, 5)
}

/** "RF-S-20260305-00007-260305142305": the sale and the moment of its refund. */
export function refundNumber(saleNumber: string, date: Date): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()]
  return `RF-${saleNumber}-${dateKey(date).slice(2)}${time.map(twoDigits).join('')}`
}
