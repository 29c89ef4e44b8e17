import { parseCount } from '../../core/format/numbers'

/** Each reads a typed text as a whole number; null where it is none, or out of range. */

const MAX_UNCLAIMED_DAYS = 365
const MAX_SERVICE_MONTHS = 24
const MAX_SERVICE_KM = 100_000
const MAX_KM = 9_999_999

export const parseUnclaimedDays = (typed: string) => parseCount(typed, 0, MAX_UNCLAIMED_DAYS)

export const parseServiceMonths = (typed: string) => parseCount(typed, 0, MAX_SERVICE_MONTHS)

export function parseServiceKm(typed: string): number | null {
  const km = parseKm(typed)
  return km !== null && km <= MAX_SERVICE_KM ? km : null
}

export const parseKm = (typed: string) => parseCount(ungrouped(typed), 0, MAX_KM)

export const parseYear = (typed: string) => parseCount(ungrouped(typed), 1900, 2100)

/** Of a field that may stay empty: something was typed, and it could not be read. */
export const isMisread = (typed: string, read: number | null) => read === null && typed.trim() !== ''

/** Kilometres are written as "12.500" or "12,500". */
const ungrouped = (typed: string) => typed.replace(/[.,\s]/g, '')
