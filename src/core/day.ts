/** Local midnight at the start of the day that holds the given time. */
export function startOfDay(time: Date | number): number {
  return new Date(time).setHours(0, 0, 0, 0)
}
