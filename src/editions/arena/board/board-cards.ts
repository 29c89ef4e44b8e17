import { groupRows } from '../../../reports/frame/row-sums'
import { type ArenaStation, ON_STATION, type PlaySession } from '../arena-types'
import { chargeOf, playedMs, remainingMs, type TimeAlert, timeAlert } from '../billing/time-charge'
import { nearReservation, reservationsOf } from '../sessions/reservation-rules'

export interface BoardCard {
  station: ArenaStation
  state: 'FREE' | 'PLAYING' | 'PAUSED' | 'BROKEN'
  /** A stopped session has left its station, though it is not paid yet. */
  session: PlaySession | null
  elapsedMs: number
  remainingMs: number | null
  /** Of the time alone. */
  cost: number
  alert: TimeAlert | null
  /** The next one, once it is near or overdue. */
  reservation: PlaySession | null
}

interface CardGroup {
  group: string
  cards: BoardCard[]
}

export function boardCards(
  stations: readonly ArenaStation[],
  sessions: readonly PlaySession[],
  warnMinutes: number,
  now: number,
): BoardCard[] {
  const reservations = reservationsOf(sessions)
  const playing = sessions.filter(({ status }) => ON_STATION.includes(status))
  return stations.map((station) => {
    const isHere = ({ stationId }: PlaySession) => stationId === station.id
    const session = playing.find(isHere) ?? null
    const remaining = session && remainingMs(session.segments, session.packageMinutes, now)
    return {
      station,
      state: stateOf(station, session),
      session,
      elapsedMs: session ? playedMs(session.segments, now) : 0,
      remainingMs: remaining,
      cost: session ? chargeOf(session, now).total : 0,
      alert: timeAlert(remaining, warnMinutes),
      reservation: nearReservation(reservations, station.id, now) ?? null,
    }
  })
}

/** In the order in which the groups first appear; the stations without one come last. */
export function groupCards(cards: readonly BoardCard[]): CardGroup[] {
  return groupRows(cards, ({ station }) => station.group)
    .map(([group, own]) => ({ group, cards: own }))
    .sort((a, b) => Number(a.group === '') - Number(b.group === ''))
}

/** A key holds the level too, so that going from "soon" to "over" is a new alert. */
export function alertKeys(cards: readonly BoardCard[]): string[] {
  return cards.flatMap(({ station, alert }) => (alert ? [`${station.id}:${alert}`] : []))
}

export function newAlerts(previous: readonly string[], current: readonly string[]): string[] {
  return current.filter((key) => !previous.includes(key))
}

function stateOf(station: ArenaStation, session: PlaySession | null): BoardCard['state'] {
  if (session) return session.status === 'PAUSED' ? 'PAUSED' : 'PLAYING'
  return station.status === 'BROKEN' ? 'BROKEN' : 'FREE'
}
