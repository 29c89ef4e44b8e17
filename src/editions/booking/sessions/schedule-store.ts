import { parseSchedule, scheduleStarts } from '../../../catalog/product-form/weekly-schedule'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { DEFAULT_CAPACITY } from './session-rules'
import { createSession, type SessionInput } from './session-store'

/** Today is the first of them. */
const SCHEDULE_HORIZON_DAYS = 28

/** Creates the sessions that the weekly schedules still lack, and gives their number. */
export async function generateScheduledSessions(
  db: ShopDatabase,
  userId: string | null,
  now = Date.now(),
): Promise<number> {
  // It runs at every look at the day's list, and a transaction would make every page load again.
  if ((await listMissing(db, now)).length === 0) return 0
  return inTransaction(db, (tx) => generateScheduledSessionsWithin(tx, userId, now))
}

export async function generateScheduledSessionsWithin(
  tx: Statements,
  userId: string | null,
  now = Date.now(),
): Promise<number> {
  const missing = await listMissing(tx, now)
  for (const { id, ...session } of missing)
    await createSession(tx, { ...session, staffName: null, note: null, userId }, now, id)
  return missing.length
}

type ScheduledService = SessionInput['service'] & { seats: number | null; schedule: string }

/**
 * Any session of the product fills its time: also a canceled one, and one that was given a variant. A scheduled
 * session has the time it was made for in its id, so that it is not made again after it was moved.
 */
async function listMissing(db: Statements, now: number) {
  const services = await db.getAll<ScheduledService>(
    `SELECT id AS productId, NULL AS variantId, name, NULL AS variantName, price, duration_min AS durationMin,
       session_seats AS seats, session_schedule AS schedule
     FROM products WHERE session_schedule <> '' AND deleted_at IS NULL AND status = 1`,
  )
  const existing = await db.getAll<{ productId: string | null; startAt: number }>(
    'SELECT product_id AS productId, start_at AS startAt FROM booking_sessions WHERE start_at >= ? AND deleted_at IS NULL',
    [now],
  )
  const filled = new Set(existing.map(({ productId, startAt }) => `${productId}@${startAt}`))
  const unfilled = services.flatMap((service) => {
    const schedule = parseSchedule(service.schedule)
    return (schedule ? scheduleStarts(schedule, SCHEDULE_HORIZON_DAYS, now) : [])
      .filter((startAt) => !filled.has(`${service.productId}@${startAt}`))
      .map((startAt) => ({
        id: `${service.productId}-${startAt}`,
        service,
        startAt,
        capacity: service.seats || DEFAULT_CAPACITY,
      }))
  })
  const moved = await db.getAll<{ id: string }>(
    'SELECT id FROM booking_sessions WHERE id IN (SELECT value FROM json_each(?))',
    [JSON.stringify(unfilled.map(({ id }) => id))],
  )
  return unfilled.filter((session) => !moved.some(({ id }) => id === session.id))
}
