import { startOfDay } from './day'

/** A span of epoch milliseconds: from is part of it, to no more. */
export interface DateRange {
  from: number
  to: number
}

export type RangeKind = 'today' | 'week' | 'month' | 'lastMonth' | 'all'

/** The span of a period around now; a kind such as "custom", which the caller handles itself, has none. */
export function rangeFor(kind: RangeKind, now: Date): DateRange
export function rangeFor(kind: string, now: Date): DateRange | undefined
export function rangeFor(kind: string, now: Date): DateRange | undefined {
  switch (kind) {
    case 'today':
      return dayBounds(now)
    case 'week':
      return { from: addDays(now, -6), to: addDays(now, 1) }
    case 'month':
      return { from: startOfMonth(now), to: shiftMonth(now, 1) }
    case 'lastMonth':
      return { from: shiftMonth(now, -1), to: startOfMonth(now) }
    case 'all':
      // No calendar reaches this end: a formatter throws on it.
      return { from: 0, to: Number.MAX_SAFE_INTEGER }
    default:
      return undefined
  }
}

export const startOfMonth = (time: Date | number) => shiftMonth(time, 0)

/** The first midnight of the month that lies that many months later. */
export function shiftMonth(time: Date | number, months: number): number {
  const date = new Date(time)
  return new Date(date.getFullYear(), date.getMonth() + months, 1).getTime()
}

/** Stands for a whole calendar day: no change of the clock moves it to another one. */
export const noonOf = (date: Date) => new Date(date).setHours(12, 0, 0, 0)

/** The local date as "2026-03-05". */
export function toIsoDate(date: Date): string {
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** Local midnight of a date written as "2026-03-05"; null for any other text and for days that do not exist. */
export function parseIsoDate(text: string): Date | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})$/.exec(text.trim())
  if (!match) return null
  const [year = 0, month = 0, day = 0] = match.slice(1).map(Number)
  return existingDate(year, month, day)
}

/**
 * Local midnight of a typed date whose months count from 1; null for a day that does not exist, and for a year that
 * is a slip of the finger: rent since "0226" would make thousands of bills.
 */
export function existingDate(year: number, month: number, day: number): Date | null {
  if (year < 2000 || year > 2100) return null
  const date = new Date(year, month - 1, day)
  const exists = date.getFullYear() === year && date.getMonth() === month - 1 && date.getDate() === day
  return exists ? date : null
}

/** The midnight that begins the day so many days later. */
export function addDays(time: Date | number, days: number): number {
  const date = new Date(time)
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime()
}

/** The day of the calendar that holds the time. */
export const dayBounds = (time: Date | number): DateRange => ({
  from: startOfDay(time),
  to: addDays(time, 1),
})

export const twoDigits = (value: number) => String(value).padStart(2, '0')
