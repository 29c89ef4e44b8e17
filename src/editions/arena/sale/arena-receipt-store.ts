/*
 * Finds the play session that a sale paid, reads its segments and leaves the wording and the
 * arithmetic to arenaReceipt.
 */
import type { Statements } from '../../../core/database/database'
import { type ArenaReceiptBlock, arenaReceipt, type PlayedSegment, type PlayedSession } from './arena-receipt'

/** Null for a sale that paid no play session. */
export async function getArenaReceipt(db: Statements, orderId: string): Promise<ArenaReceiptBlock | null> {
  const session = await db.getFirst<PlayedSession & { id: string }>(
    `SELECT id, started_at AS startedAt, ended_at AS endedAt, package_name AS packageName,
       package_minutes AS packageMinutes
     FROM play_sessions WHERE order_id = ? AND status = 'PAID' AND deleted_at IS NULL`,
    [orderId],
  )
  if (!session) return null
  // The order matters, as arenaReceipt drops a station name that repeats the one before it. The
  // rowid settles segments that began at the same moment.
  const segments = await db.getAll<PlayedSegment>(
    `SELECT station_name AS stationName, started_at AS startedAt, ended_at AS endedAt
     FROM play_segments WHERE session_id = ? ORDER BY started_at, rowid`,
    [session.id],
  )
  return arenaReceipt(session, segments)
}
