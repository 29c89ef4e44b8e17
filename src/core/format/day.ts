/** In milliseconds. Days of the calendar may be an hour longer or shorter. */
export const DAY = 86_400_000

/** Local midnight at the start of the day that holds the given time. */
export function startOfDay(time: Date | number): number {
  return new Date(time).setHours(0, 0, 0, 0)
}

/** How far the local clock is ahead of UTC, in milliseconds. */
export function localOffsetMs(date = new Date()): number {
  // Adding 0 turns the negative zero of UTC itself into a plain one.
  return -date.getTimezoneOffset() * 60_000 + 0
}

/** The number of the local day of a time, counted from 1 January 1970. */
export function dayIndex(time: number, offsetMs: number): number {
  return Math.floor((time + offsetMs) / DAY)
}
