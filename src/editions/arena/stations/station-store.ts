/*
 * Stores the arena's stations and guards what may happen to them while sessions need them. The
 * checks look for sessions in two sets of statuses: those that occupy a station block a new start
 * and marking it broken, and the wider live set blocks deletion. Changes that depend on such a
 * check run it in the same transaction as the write. Deleted stations stay in the table but are
 * left out of each read.
 */
import { type Columns, insertLast, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { wholeRupiah } from '../../../core/format/money'
import { tidyText } from '../../../core/format/words'
import { ArenaError } from '../arena-error'
import {
  type ArenaStation,
  LIVE_STATUSES,
  ON_STATION,
  type SessionStatus,
  type StationInput,
  type StationStatus,
} from '../arena-types'

export function listStations(db: Statements): Promise<ArenaStation[]> {
  return db.getAll<ArenaStation>(`${SELECT_STATIONS} ORDER BY sort, name COLLATE NOCASE`)
}

/** Those that play can start on now. */
export function listFreeStations(db: Statements): Promise<ArenaStation[]> {
  // The single placeholder sits inside the subquery and takes the list of occupying statuses.
  return db.getAll<ArenaStation>(
    `${SELECT_STATIONS} AND status = 'READY' AND id NOT IN (${STATIONS_WITH})
     ORDER BY sort, name COLLATE NOCASE`,
    [JSON.stringify(ON_STATION)],
  )
}

export function getStation(db: Statements, id: string): Promise<ArenaStation | null> {
  return db.getFirst<ArenaStation>(`${SELECT_STATIONS} AND id = ?`, [id])
}

/** No index keeps two sessions off one station: the start or the move must share this check's transaction. */
export async function requireFreeStationWithin(tx: Statements, id: string): Promise<ArenaStation> {
  const station = await getStation(tx, id)
  if (!station) throw new ArenaError('not-found')
  if (station.status === 'BROKEN') throw new ArenaError('broken')
  if (await hasSession(tx, id, ON_STATION)) throw new ArenaError('busy')
  return station
}

export function saveStation(
  db: ShopDatabase,
  input: StationInput,
  id: string | null,
  now = Date.now(),
): Promise<string> {
  const name = tidyText(input.name)
  const stationId = id ?? newId()
  const columns = {
    name,
    group_name: tidyText(input.group),
    rate: wholeRupiah(input.rate),
    ...altColumns(input),
    updated_at: now,
  }
  return inTransaction(db, async (tx) => {
    // The station's own id is excluded, so saving it under an unchanged name passes. A new
    // station's fresh id matches no row, so the same query serves both cases. Deleted stations
    // don't hold on to their names.
    const namesake = await tx.getFirst(
      'SELECT 1 FROM arena_stations WHERE deleted_at IS NULL AND lower(name) = lower(?) AND id <> ?',
      [name, stationId],
    )
    if (namesake) throw new ArenaError('name-taken')
    if (id) {
      const { changes } = await updateColumns(tx, 'arena_stations', id, columns)
      // An id that matches no living station is refused and never inserted as a new one.
      if (changes === 0) throw new ArenaError('not-found')
    } else await insertLast(tx, 'arena_stations', { id: stationId, ...columns, created_at: now })
    return stationId
  })
}

export function setStationStatus(
  db: ShopDatabase,
  id: string,
  status: StationStatus,
  now = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    // Just the change to BROKEN needs the check; a station can be set to READY whatever sessions
    // it has.
    if (status === 'BROKEN' && (await hasSession(tx, id, ON_STATION))) throw new ArenaError('busy')
    const { changes } = await tx.run(
      'UPDATE arena_stations SET status = ?, updated_at = ? WHERE id = ? AND deleted_at IS NULL',
      [status, now, id],
    )
    if (changes === 0) throw new ArenaError('not-found')
  })
}

export function deleteStation(db: ShopDatabase, id: string, now = Date.now()): Promise<void> {
  return inTransaction(db, async (tx) => {
    // Reservations count here too, as they would otherwise point to a station that can no longer
    // be read.
    if (await hasSession(tx, id, LIVE_STATUSES)) throw new ArenaError('in-use')
    await tx.run('UPDATE arena_stations SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [now, id])
  })
}

async function hasSession(db: Statements, id: string, statuses: readonly SessionStatus[]): Promise<boolean> {
  // The shared query ends inside its WHERE clause, so one more condition can follow. The statuses
  // fill the first placeholder and the station the second.
  return (await db.getFirst(`${STATIONS_WITH} AND station_id = ?`, [JSON.stringify(statuses), id])) !== null
}

/**
 * Clears what does not apply, so an edit leaves no old values behind: without both a rate and a
 * kind all four columns become null, and a kind other than HOURS keeps no times.
 */
function altColumns({ altRate, altKind, altFrom, altTo }: StationInput): Columns {
  const hasAlt = altRate !== null && altKind !== null
  const hasHours = hasAlt && altKind === 'HOURS'
  return {
    alt_rate: hasAlt ? wholeRupiah(altRate) : null,
    alt_kind: hasAlt ? altKind : null,
    alt_from: hasHours ? altFrom : null,
    alt_to: hasHours ? altTo : null,
  }
}

/**
 * Ends in a WHERE clause, so callers may add AND conditions or an ORDER BY, but not a second
 * WHERE.
 */
const SELECT_STATIONS = `
  SELECT id, name, group_name AS "group", rate, alt_rate AS altRate, alt_kind AS altKind, alt_from AS altFrom,
    alt_to AS altTo, status, sort
  FROM arena_stations WHERE deleted_at IS NULL`

const STATIONS_WITH = `
  SELECT station_id FROM play_sessions WHERE status IN (SELECT value FROM json_each(?)) AND deleted_at IS NULL`
