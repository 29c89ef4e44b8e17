import { RENTAL_UNIT_PRINT, RENTAL_UNITS } from '../../../catalog/product-form/rental-draft'
import type { RentalUnit } from '../../../catalog/products/product-types'
import { DAY, HOUR, MINUTE, startOfMinute } from '../../../core/format/day'

export const DEFAULT_RENTAL_UNIT: RentalUnit = 'DAY'

/** Fixed lengths: a day is 24 hours from the start, whatever the calendar does. */
export const UNIT_MS: Readonly<Record<RentalUnit, number>> = { HOUR, DAY, WEEK: 7 * DAY }

/** A moment as a date, as epoch milliseconds or as a text. */
export type Moment = Date | number | string | null | undefined

export function normalizeUnit(value: unknown): RentalUnit {
  const text = String(value).trim().toUpperCase()
  return RENTAL_UNITS.find((unit) => unit === text) ?? DEFAULT_RENTAL_UNIT
}

/** A text without a zone is local time, and a bare day its local midnight. */
export function parseDate(value: Moment): Date | null {
  const date = new Date(value instanceof Date || typeof value === 'number' ? value : isoText(value ?? ''))
  return Number.isNaN(date.getTime()) ? null : date
}

export function rentalEnd(startAt: number, duration: number, unit: RentalUnit): number {
  return startAt + wholeCount(duration) * UNIT_MS[unit]
}

/** A count of items or periods: whole, and at least one. */
export function wholeCount(count: number | null | undefined): number {
  return Math.max(1, Math.floor(count || 1))
}

/** In whole minutes, given in milliseconds; 0 for what is in time. */
export function latenessOf(endAt: number, at: number): number {
  return Math.max(0, startOfMinute(at) - startOfMinute(endAt))
}

export const endHasPassed = (endAt: number, now: number) => latenessOf(endAt, now) > 0

function withinGrace(latenessMs: number, graceMinutes: number): boolean {
  return latenessMs <= Math.max(0, Math.round(graceMinutes) || 0) * MINUTE
}

/** The grace only decides whether a return is late: the periods are counted from the end itself. */
export function unitsOverdue(endAt: number, at: number, unit: RentalUnit, graceMinutes = 0): number {
  const lateness = latenessOf(endAt, at)
  return withinGrace(lateness, graceMinutes) ? 0 : Math.ceil(lateness / UNIT_MS[unit])
}

/** "3 hari": it goes on paper, and so is the same in both languages. */
export function durationText(count: number, unit: RentalUnit): string {
  return `${count} ${RENTAL_UNIT_PRINT[unit]}`
}

// Left alone, `Date` takes a bare day for UTC and guesses at texts that are no ISO date.
function isoText(typed: string): string {
  const text = typed.trim().replace(' ', 'T')
  if (/^\d{4}-\d{2}-\d{2}$/.test(text)) return `${text}T00:00`
  return /^\d{4}-\d{2}-\d{2}T/.test(text) ? text : ''
}
