import { type DateRange, toIsoDate } from '../../core/format/dates'

/** The name of a period report's file: its first and its last day, both part of the period. */
export function reportFileName(base: string, range: DateRange, extension = 'csv'): string {
  const lastDay = new Date(range.to - 1)
  return `laporan-${base}-${toIsoDate(new Date(range.from))}_${toIsoDate(lastDay)}.${extension}`
}

/** The name of the file of a report without a period: it carries a day, as a rule that of the export. */
export function snapshotFileName(base: string, day = toIsoDate(new Date())): string {
  return `laporan-${base}-${day}.csv`
}
