import { HOUR, MINUTE, startOfMinute } from '../../../core/format/day'
import { type DepositRule, keptAmount, keptOnCancel } from '../../booking/deposits/deposit-rules'
import type { PlaySession } from '../arena-types'

/** A reservation shows on its station from so long before its time. */
const RESERVATION_LOOKAHEAD_MS = HOUR

const RESERVATION_GRACE_MS = 15 * MINUTE

type Reserved = Pick<PlaySession, 'reservedAt'>

/** The earliest first. */
export function reservationsOf(sessions: readonly PlaySession[]): PlaySession[] {
  return sessions
    .filter(({ status }) => status === 'RESERVED')
    .sort((a, b) => (a.reservedAt ?? 0) - (b.reservedAt ?? 0))
}

/** Its time is near, or has passed. */
export function isReservationNear({ reservedAt }: Reserved, now: number): boolean {
  return reservedAt !== null && reservedAt - now <= RESERVATION_LOOKAHEAD_MS
}

/** What a station is reserved for next, once that is near. */
export const nearReservation = (reservations: readonly PlaySession[], stationId: string, now: number) =>
  reservations.find((one) => one.stationId === stationId && isReservationNear(one, now))

/** Whoever comes to its station now is most likely the one who reserved it. */
export function isReservationAwaited(reservation: Reserved, now: number): boolean {
  const { reservedAt } = reservation
  return reservedAt !== null && reservedAt - now <= RESERVATION_GRACE_MS && !reservationLate(reservation, now)
}

export function reservationLate({ reservedAt }: Reserved, now: number): boolean {
  return reservedAt !== null && startOfMinute(now) - reservedAt > RESERVATION_GRACE_MS
}

/** Only other reservations stand in the way, and not those that merely touch it. */
export function reservationClash(
  sessions: readonly PlaySession[],
  { stationId, at, minutes }: { stationId: string; at: number; minutes: number },
): boolean {
  return sessions.some(
    (other) =>
      other.status === 'RESERVED' &&
      other.stationId === stationId &&
      other.reservedAt !== null &&
      other.reservedAt < at + minutes * MINUTE &&
      other.reservedAt + (other.reservedMinutes ?? 60) * MINUTE > at,
  )
}

export interface ClosingTerms {
  noShow: boolean
  rule: DepositRule
  cutoffHours: number
  now: number
}

/** What the shop keeps of the deposit when a reservation ends without play. */
export function keptOnReservation(
  { deposit, reservedAt }: Pick<PlaySession, 'deposit' | 'reservedAt'>,
  { noShow, rule, cutoffHours, now }: ClosingTerms,
): number {
  return noShow ? keptAmount(deposit, rule) : keptOnCancel(deposit, rule, reservedAt ?? 0, now, cutoffHours)
}
