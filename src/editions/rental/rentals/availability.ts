import { type BookedRange, blockingEnd, isBlocking } from '../sale/booked-ranges'
import { wholeCount } from '../sale/rental-periods'

export interface Availability {
  ok: boolean
  reason: 'ok' | 'bad-range' | 'no-units' | 'not-enough' | 'full'
  /** The units owned. */
  stock: number
  /** The units that are free over the whole span. */
  remaining: number
}

interface AvailabilityRequest {
  stock: number
  booked: readonly BookedRange[]
  startAt: number
  endAt: number
  qty: number
  now: number
}

/** Counts every booking that meets the span, also two that follow each other: it errs on the safe side. */
export function checkAvailability(request: AvailabilityRequest): Availability {
  const { booked, startAt, endAt, qty, now } = request
  const stock = Math.max(0, Math.floor(request.stock))
  if (endAt <= startAt) return { ok: false, reason: 'bad-range', stock, remaining: 0 }
  if (stock === 0) return { ok: false, reason: 'no-units', stock, remaining: 0 }

  const taken = booked
    .filter((range) => isBlocking(range.status))
    .filter((range) => rangesOverlap(range.startAt, blockingEnd(range, now), startAt, endAt))
    .reduce((sum, range) => sum + range.qty, 0)
  const remaining = Math.max(stock - taken, 0)
  if (wholeCount(qty) <= remaining) return { ok: true, reason: 'ok', stock, remaining }
  return { ok: false, reason: remaining > 0 ? 'not-enough' : 'full', stock, remaining }
}

/** A span that ends when the other starts does not overlap it. */
const rangesOverlap = (aStart: number, aEnd: number, bStart: number, bEnd: number) =>
  aStart < bEnd && bStart < aEnd
