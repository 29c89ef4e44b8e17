/*
 * Reads play sessions from the database and shapes each row into a PlaySession with its rate
 * segments. Every read goes through one private function, which runs one query for the sessions
 * and a second for all their segments, then joins the two in memory. Deleted sessions are left
 * out, so to callers they look the same as absent ones.
 */
import type { Statements } from '../../../core/database/database'
import { ArenaError } from '../arena-error'
import { LIVE_STATUSES, type PlaySegment, type PlaySession, type SessionStatus } from '../arena-types'
import type { RateRule } from '../billing/rate-windows'

export async function getSession(db: Statements, id: string): Promise<PlaySession | null> {
  return (await readSessions(db, 's.id = ?', id))[0] ?? null
}

/** By their start; one that has not started, by its reserved time. */
export function listLiveSessions(db: Statements): Promise<PlaySession[]> {
  // The statuses travel as one JSON array that json_each unpacks, so the list can change length
  // without changing the SQL.
  return readSessions(db, 's.status IN (SELECT value FROM json_each(?))', JSON.stringify(LIVE_STATUSES))
}

/** Refuses a session that is gone, or that another screen has moved on. */
export async function requireSession(
  db: Statements,
  id: string,
  statuses: readonly SessionStatus[],
): Promise<PlaySession> {
  const session = await getSession(db, id)
  if (!session) throw new ArenaError('not-found')
  if (!statuses.includes(session.status)) throw new ArenaError('bad-status')
  return session
}

type SessionRow = Omit<PlaySession, 'rule' | 'segments'> & { step: number; minMinutes: number }
type SegmentRow = Omit<PlaySegment, 'rule'> & RateRule & { sessionId: string }

/**
 * `condition` goes into the SQL as it stands, so it must be fixed text with exactly one
 * placeholder, which `value` fills.
 */
async function readSessions(db: Statements, condition: string, value: string): Promise<PlaySession[]> {
  // The left joins keep a session whose station or customer row is absent: the station name
  // becomes empty, and the customer name falls back to the one stored with the session.
  const rows = await db.getAll<SessionRow>(
    `SELECT s.id, s.station_id AS stationId, COALESCE(a.name, '') AS stationName, s.customer_id AS customerId,
       COALESCE(c.name, s.customer_name) AS customerName, s.status, s.reserved_at AS reservedAt,
       s.reserved_minutes AS reservedMinutes, s.started_at AS startedAt, s.ended_at AS endedAt,
       s.package_name AS packageName, s.package_minutes AS packageMinutes, s.package_price AS packagePrice,
       s.bill_step AS step, s.min_minutes AS minMinutes, s.time_charge AS timeCharge, s.deposit,
       s.deposit_method AS depositMethod, s.bill_id AS billId, s.order_id AS orderId, s.note
     FROM play_sessions s
     LEFT JOIN arena_stations a ON a.id = s.station_id
     LEFT JOIN customers c ON c.id = s.customer_id
     WHERE ${condition} AND s.deleted_at IS NULL ORDER BY COALESCE(s.started_at, s.reserved_at)`,
    [value],
  )
  if (rows.length === 0) return []
  // Each session starts with an empty list, so one without segments still gets an array. The map's
  // keys also serve as the ids for the second query.
  const segments = new Map<string, PlaySegment[]>(rows.map(({ id }) => [id, []]))
  for (const row of await db.getAll<SegmentRow>(SEGMENTS_SQL, [JSON.stringify([...segments.keys()])])) {
    // What remains after these five columns is the rate rule of the segment.
    const { sessionId, stationId, stationName, startedAt, endedAt, ...rule } = row
    segments.get(sessionId)?.push({ stationId, stationName, rule, startedAt, endedAt })
  }
  // `warnMinutes` is fixed at 0 here and not read from the row.
  return rows.map(({ step, minMinutes, ...session }) => ({
    ...session,
    rule: { step, minMinutes, warnMinutes: 0 },
    segments: segments.get(session.id) ?? [],
  }))
}

/**
 * Segments come in the order they started; rowid settles the order of those with the same start.
 */
const SEGMENTS_SQL = `
  SELECT session_id AS sessionId, station_id AS stationId, station_name AS stationName, rate,
    alt_rate AS altRate, alt_kind AS altKind, alt_from AS altFrom, alt_to AS altTo, started_at AS startedAt,
    ended_at AS endedAt
  FROM play_segments WHERE session_id IN (SELECT value FROM json_each(?)) ORDER BY started_at, rowid`
