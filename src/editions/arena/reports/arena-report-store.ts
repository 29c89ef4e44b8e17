import type { Statements } from '../../../core/database/database'
import { roundSum, sumOf } from '../../../reports/frame/row-sums'
import { readSlicedRows, readSlices } from '../../../reports/frame/steady-reading'
import { PAID_IN_WINDOW, REMAINING_LINE_VALUE } from '../../../reports/overview/sql-pieces'

/** A stint of a session that was really played, paid or not. */
export interface PlaySpanRow {
  sessionId: string
  stationId: string
  stationName: string
  startedAt: number
  endedAt: number
  /** When its session began, perhaps before the period. */
  begunAt: number
}

export interface PaidSegmentRow {
  sessionId: string
  stationId: string
  stationName: string
  charge: number
}

export interface PaidSessionRow {
  sessionId: string
  /** Where it stopped. */
  stationId: string
  stationName: string
  timeCharge: number
  snacks: number
}

/** The stints that reach into the period; one that is still open ends now. */
export async function loadPlaySegments(
  db: Statements,
  from: number,
  to: number,
  now: number,
): Promise<PlaySpanRow[]> {
  // Read by their end, which the index serves: first those inside the period, then the few that outlast it.
  const inside = await readSlicedRows<PlaySpanRow>(
    db,
    { from: from + 1, to },
    ENDED_INSIDE_SQL,
    [],
    END_TIMES,
  )
  return [...inside, ...(await db.getAll<PlaySpanRow>(OUTLASTING_SQL, [from, to, now]))]
}

/** The sessions whose sale was paid in the period, whenever they were played, with what was kept of it. */
export function loadPaidSessions(db: Statements, from: number, to: number): Promise<PaidSessionRow[]> {
  return readSlicedRows<PaidSessionRow>(db, { from, to }, PAID_SESSIONS_SQL)
}

export async function loadPaidPlay(db: Statements, from: number, to: number) {
  const slices = await readSlices(db, { from, to }, async (slice) => ({
    segments: await db.getAll<PaidSegmentRow>(PAID_SEGMENTS_SQL, [slice.from, slice.to]),
    sessions: await db.getAll<PaidSessionRow>(PAID_SESSIONS_SQL, [slice.from, slice.to]),
  }))
  return {
    segments: slices.flatMap(({ segments }) => segments),
    sessions: slices.flatMap(({ sessions }) => sessions),
  }
}

/** All snacks of the period, with or without a session. */
export async function loadProductSales(db: Statements, from: number, to: number): Promise<number> {
  return roundSum(
    sumOf(await readSlicedRows<{ total: number }>(db, { from, to }, PRODUCT_SALES_SQL), 'total'),
  )
}

const END_TIMES = 'SELECT ended_at AS at FROM play_segments'

const STINT = 'g.session_id AS sessionId, g.station_id AS stationId, g.station_name AS stationName'

const spans = (end: string) => `
  SELECT ${STINT}, g.started_at AS startedAt, ${end} AS endedAt, s.started_at AS begunAt
  FROM play_segments g CROSS JOIN play_sessions s ON s.id = g.session_id
  WHERE s.deleted_at IS NULL AND s.status NOT IN ('CANCELED', 'RESERVED', 'NO_SHOW')`

const ENDED_INSIDE_SQL = `${spans('g.ended_at')} AND g.ended_at >= ? AND g.ended_at < ?`

const OUTLASTING_SQL = `
  ${spans('g.ended_at')} AND g.ended_at >= ?2 AND g.started_at < ?2
  UNION ALL ${spans('?3')} AND g.ended_at IS NULL AND g.started_at < ?2 AND ?3 > ?1`

// The plus keeps the engine from reading the paid sessions of all years through the index of their status.
const PAID_SESSIONS = `
  orders o CROSS JOIN play_sessions s ON s.order_id = o.id AND +s.status = 'PAID' AND s.deleted_at IS NULL`

/** Time stands in the sale of its session under the names of its stations. */
const IS_PLAY_TIME = `i.product_id IS NULL AND EXISTS (
  SELECT 1 FROM play_segments t WHERE t.session_id = s.id AND i.name_snapshot LIKE '% ' || t.station_name)`

/**
 * Whatever else was sold, also what was typed in or has left the catalogue since it was ordered. The deposit of
 * who never came is no snack.
 */
const SNACKS = `(SELECT TOTAL(${REMAINING_LINE_VALUE}) FROM order_items i
  WHERE i.order_id = o.id AND (i.product_id IS NOT NULL OR NOT EXISTS (
    SELECT 1 FROM play_sessions s WHERE s.order_id = o.id AND (s.status <> 'PAID' OR ${IS_PLAY_TIME}))))`

/** A charge of a session, less what was refunded of its time. Only refunded sales are looked into. */
const kept = (charge: string) => `IIF(o.refund_status IS NULL, ${charge}, ${charge} * COALESCE((
  SELECT SUM(${REMAINING_LINE_VALUE}) / SUM(i.total) FROM order_items i
  WHERE i.order_id = o.id AND ${IS_PLAY_TIME}), 1))`

const PAID_SEGMENTS_SQL = `
  SELECT ${STINT}, ${kept('g.charge')} AS charge FROM ${PAID_SESSIONS} CROSS JOIN play_segments g ON g.session_id = s.id
  WHERE ${PAID_IN_WINDOW}`

const PAID_SESSIONS_SQL = `
  SELECT s.id AS sessionId, s.station_id AS stationId, COALESCE(a.name, s.station_id) AS stationName,
    ${kept('s.time_charge')} AS timeCharge, ${SNACKS} AS snacks
  FROM ${PAID_SESSIONS} LEFT JOIN arena_stations a ON a.id = s.station_id
  WHERE ${PAID_IN_WINDOW}`

const PRODUCT_SALES_SQL = `SELECT TOTAL(${SNACKS}) AS total FROM orders o WHERE ${PAID_IN_WINDOW}`
