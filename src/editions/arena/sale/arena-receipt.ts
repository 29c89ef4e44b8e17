import { MINUTE } from '../../../core/format/day'
import { durationText } from './play-duration'

export interface ArenaReceiptBlock {
  stations: string
  startAt: number
  endAt: number
  /** The time played, in words. */
  played: string
  packageName: string | null
}

export interface PlayedSession {
  startedAt: number | null
  endedAt: number | null
  packageName: string | null
  packageMinutes: number
}

/** A stretch of play on one station; a pause or a move begins the next. */
export interface PlayedSegment {
  stationName: string
  startedAt: number
  endedAt: number | null
}

/** Takes the segments in the order played; null for a session that never started. */
export function arenaReceipt(
  session: PlayedSession,
  segments: readonly PlayedSegment[],
): ArenaReceiptBlock | null {
  if (session.startedAt === null) return null
  const names = segments.map((segment) => segment.stationName)
  const playedMs = segments.reduce(
    (sum, { startedAt, endedAt }) => sum + Math.max(0, (endedAt ?? session.endedAt ?? startedAt) - startedAt),
    0,
  )
  return {
    stations: names.filter((name, index) => name !== names[index - 1]).join(' → '),
    startAt: session.startedAt,
    endAt: session.endedAt ?? session.startedAt,
    played: durationText(playedMs / MINUTE),
    packageName: session.packageMinutes > 0 ? session.packageName : null,
  }
}
