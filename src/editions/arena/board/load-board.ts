/*
 * Reads the stations and live sessions that the board is built from, and counts what needs
 * attention on it. The count goes through the same cards and alert keys as the board, so both
 * follow one rule for "soon" and "over".
 */
import type { Statements } from '../../../core/database/database'
import type { ArenaStation, PlaySession } from '../arena-types'
import { reservationLate, reservationsOf } from '../sessions/reservation-rules'
import { listLiveSessions } from '../sessions/session-store'
import { listStations } from '../stations/station-store'
import { alertKeys, boardCards } from './board-cards'

export interface Board {
  stations: ArenaStation[]
  sessions: PlaySession[]
}

export async function loadBoard(db: Statements): Promise<Board> {
  const [stations, sessions] = await Promise.all([listStations(db), listLiveSessions(db)])
  return { stations, sessions }
}

/** The sessions that have left their station and are not paid yet. */
export const waitingOf = (sessions: readonly PlaySession[]) =>
  sessions.filter(({ status }) => status === 'STOPPED')

/** Packages that run out, and reservations whose customer is late. */
export async function countArenaAlerts(
  db: Statements,
  warnMinutes: number,
  now = Date.now(),
): Promise<number> {
  const { stations, sessions } = await loadBoard(db)
  // Late reservations are added apart, as alert keys come from play time alone. One station can
  // thus count twice: its package is over and its next customer is late.
  const late = reservationsOf(sessions).filter((reservation) => reservationLate(reservation, now))
  return alertKeys(boardCards(stations, sessions, warnMinutes, now)).length + late.length
}
