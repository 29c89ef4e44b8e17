/** In milliseconds. Days of the calendar may be an hour longer or shorter than `DAY`. */
export const MINUTE = 60_000
export const HOUR = 3_600_000
export const DAY = 86_400_000
export const HALF_DAY = DAY / 2

/** Local midnight at the start of the day that holds the given time. */
export function startOfDay(time: Date | number): number {
  return new Date(time).setHours(0, 0, 0, 0)
}

/**
 * The day that a stored midnight stands for, where a date and no moment is meant. Midnight in Bali is 23:00 of
 * the day before in Jakarta: read as it is, a phone that has travelled would find another day. SQL that compares
 * a stored date with a day adds `HALF_DAY` likewise.
 */
export function storedDay(midnight: number): number
export function storedDay(midnight: number | null): number | null
export function storedDay(midnight: number | null): number | null {
  return midnight === null ? null : startOfDay(midnight + HALF_DAY)
}

/** Times are typed and shown without seconds: what is due at 10:00 is not late at 10:00:20. */
export const startOfMinute = (time: number) => time - (time % MINUTE)

/** Days of the calendar, whatever the hours; below 0 when `to` is the earlier one. */
export function daysBetween(from: number, to: number): number {
  // Adding 0 turns a negative zero into a plain one.
  return Math.round((startOfDay(to) - startOfDay(from)) / DAY) + 0
}

/** Whole spans of 24 hours; 0 for a time that is still to come. */
export function daysSince(since: number, now: number): number {
  return Math.max(Math.floor((now - since) / DAY), 0)
}

/** How far the local clock is ahead of UTC, in milliseconds. */
export function localOffsetMs(date = new Date()): number {
  // Adding 0 turns the negative zero of UTC itself into a plain one.
  return -date.getTimezoneOffset() * MINUTE + 0
}

/** The number of the local day of a time, counted from 1 January 1970. */
export function dayIndex(time: number, offsetMs: number): number {
  return Math.floor((time + offsetMs) / DAY)
}
