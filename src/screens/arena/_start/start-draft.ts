import type { Statements } from '../../../core/database/database'
import type { ArenaPackage, ArenaStation, PlaySession } from '../../../editions/arena/arena-types'
import type { PlayerDraft } from '../../../editions/arena/sessions/player-fields'
import {
  isReservationAwaited,
  isReservationNear,
  reservationsOf,
} from '../../../editions/arena/sessions/reservation-rules'
import { listLiveSessions } from '../../../editions/arena/sessions/session-store'
import { listPackages } from '../../../editions/arena/stations/package-store'
import { packagesFor } from '../../../editions/arena/stations/station-rules'
import { listFreeStations } from '../../../editions/arena/stations/station-store'

export interface StartDraft extends PlayerDraft {
  stationId: string
  /** Empty for open play. */
  packageId: string
  /** The reservation that becomes the session; empty for somebody else, who leaves it alone. */
  reservationId: string
}

export interface Offer {
  /** The free ones. */
  stations: ArenaStation[]
  packages: ArenaPackage[]
  /** The earliest first. */
  reservations: PlaySession[]
  /** The reservation that the page was opened for. */
  asked: PlaySession | null
  loadedAt: number
}

export async function loadOffer(db: Statements, reservationId: string | undefined): Promise<Offer> {
  const [stations, packages, sessions] = await Promise.all([
    listFreeStations(db),
    listPackages(db),
    listLiveSessions(db),
  ])
  const reservations = reservationsOf(sessions)
  const asked = reservations.find(({ id }) => id === reservationId) ?? null
  return { stations, packages, reservations, asked, loadedAt: Date.now() }
}

export function newDraft({ reservations, asked, loadedAt }: Offer, stationId: string): StartDraft {
  const awaited = reservations.find(
    (reservation) => reservation.stationId === stationId && isReservationAwaited(reservation, loadedAt),
  )
  const { id = '', customerName } = asked ?? awaited ?? {}
  return { stationId, packageId: '', reservationId: id, customer: null, name: customerName ?? '' }
}

/** Another player: the name of the one before goes, unless it was typed. */
export function playedBy(draft: StartDraft, { reservations }: Offer, reservationId: string): StartDraft {
  const nameOf = (wanted: string) => reservations.find(({ id }) => id === wanted)?.customerName ?? ''
  const typed = draft.name === nameOf(draft.reservationId) ? '' : draft.name
  return { ...draft, reservationId, name: nameOf(reservationId) || typed }
}

/** What the draft comes to. */
export function choiceOf({ stations, packages, reservations, asked, loadedAt }: Offer, draft: StartDraft) {
  const station = stations.find(({ id }) => id === draft.stationId)
  // A package that the chosen station does not offer counts as open play.
  const offered = station ? packagesFor(packages, station) : []
  const pkg = offered.find(({ id }) => id === draft.packageId) ?? null
  const isHere = ({ stationId }: PlaySession) => stationId === draft.stationId
  const mayCome = reservations.filter(
    (one) =>
      one === asked || one.id === draft.reservationId || (isHere(one) && isReservationNear(one, loadedAt)),
  )
  // One that was closed elsewhere meanwhile leaves a walk-in.
  const reservation = mayCome.find(({ id }) => id === draft.reservationId) ?? null
  const next = reservations.find(
    (one) => one !== reservation && isHere(one) && (one.reservedAt ?? 0) > loadedAt,
  )
  return { station, offered, pkg, mayCome, reservation, nextAt: next?.reservedAt ?? null }
}
