/** In milliseconds. Days of the calendar may be an hour longer or shorter. */
export const DAY = 86_400_000

/** Local midnight at the start of the day that holds the given time. */
export function startOfDay(time: Date | number): number {
  return new Date(time).setHours(0, 0, 0, 0)
}
