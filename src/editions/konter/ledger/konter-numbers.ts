import { toIsoDate } from '../../../core/format/dates'

export function konterSequenceName(date: Date): string {
  return `konter-${dayDigits(date)}`
}

/** "K-20261010-007" */
export function formatKonterNumber(date: Date, count: number): string {
  return `K-${dayDigits(date)}-${String(count).padStart(3, '0')}`
}

const dayDigits = (date: Date) => toIsoDate(date).replaceAll('-', '')
