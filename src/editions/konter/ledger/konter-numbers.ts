/*
 * Builds the name of a day's counter and the number printed for one count of it.
 */
import { datedNumber, dateKey } from '../../../sales/checkout/document-numbers'

export function konterSequenceName(date: Date): string {
  return `konter-${dateKey(date)}`
}

/** "K-20261010-007" */
export function formatKonterNumber(date: Date, count: number): string {
  return datedNumber('K', date, count)
}
