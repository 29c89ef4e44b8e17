/** Only rentals in these statuses hold units. */
export const BLOCKING_STATUSES = ['RESERVED', 'PICKED_UP', 'LATE'] as const

/** The latest time that a date can hold: the end of a span that has none. */
const OPEN_ENDED = 8_640_000_000_000_000

/** What availability needs to know of one rental. */
export interface BookedRange {
  qty: number
  startAt: number
  endAt: number
  status: string
  returnedAt: number | null
}

export function isBlocking(status: string | null | undefined): boolean {
  return BLOCKING_STATUSES.some((blocking) => blocking === status?.toUpperCase())
}

/** What is out and overdue holds its units without end: nobody knows when it comes back. */
export function blockingEnd({ status, endAt, returnedAt }: BookedRange, now: number): number {
  const isOut = ['PICKED_UP', 'LATE'].includes(status.toUpperCase()) && returnedAt === null
  return isOut && endAt < now ? OPEN_ENDED : endAt
}

/** The most units held at any one moment from now on. */
export function peakUnitsBooked(ranges: readonly BookedRange[], now: number): number {
  const changes = ranges
    .filter((range) => isBlocking(range.status) && blockingEnd(range, now) > now)
    .flatMap((range) => [
      { at: Math.max(range.startAt, now), qty: range.qty },
      { at: blockingEnd(range, now), qty: -range.qty },
    ])
    // An end comes before a start at the same moment.
    .sort((a, b) => a.at - b.at || a.qty - b.qty)
  let [held, peak] = [0, 0]
  for (const { qty } of changes) {
    held += qty
    peak = Math.max(peak, held)
  }
  return peak
}
