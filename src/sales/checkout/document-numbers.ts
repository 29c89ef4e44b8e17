import type { Statements } from '../../core/database/database'
import { toIsoDate } from '../../core/format/dates'

/**
 * Every number is drawn with these two statements, bump first, inside the transaction that writes its
 * document: nobody else draws the same one, and a refused document gives its number back.
 */
export const SEQUENCE_BUMP_SQL =
  'INSERT INTO sequences (name, value) VALUES (?, 1) ON CONFLICT(name) DO UPDATE SET value = value + 1'
export const SEQUENCE_READ_SQL = 'SELECT value FROM sequences WHERE name = ?'

export async function nextSequence(tx: Statements, name: string): Promise<number> {
  const [, row] = await Promise.all([
    tx.run(SEQUENCE_BUMP_SQL, [name]),
    tx.getFirst<{ value: number }>(SEQUENCE_READ_SQL, [name]),
  ])
  return row?.value ?? 1
}

export async function nextOrderNumber(tx: Statements, date: Date): Promise<string> {
  return formatOrderNumber(date, await nextSequence(tx, sequenceName(date)))
}

/** The local date as "20260305". */
export function dateKey(date: Date): string {
  return toIsoDate(date).replaceAll('-', '')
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
  return `S-${dateKey(date)}-${String(count).padStart(5, '0')}`
}

/** "RF-S-20260305-00007-260305142305": the sale and the moment of its refund. */
export function refundNumber(saleNumber: string, date: Date): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()]
  return `RF-${saleNumber}-${dateKey(date).slice(2)}${time.map((part) => String(part).padStart(2, '0')).join('')}`
}
