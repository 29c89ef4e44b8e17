import { HOUR, MINUTE, startOfMinute } from '../../../core/format/day'
import { type DepositRule, keptAmount, keptOnCancel } from '../../booking/deposits/deposit-rules'
import type { PlaySession } from '../arena-types'

/** A reservation shows on its station from so long before its time. */
export const RESERVATION_LOOKAHEAD_MS = HOUR

const RESERVATION_GRACE_MS = 15 * MINUTE

export function reservationLate({ reservedAt }: Pick<PlaySession, 'reservedAt'>, now: number): boolean {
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
