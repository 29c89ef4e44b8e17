import type { Statements } from '../database/database'

/** The shift that money taken or paid now belongs to. Within a transaction it sees that transaction's own work. */
export async function openShiftId(db: Statements): Promise<string | null> {
  const row = await db.getFirst<{ id: string }>("SELECT id FROM shifts WHERE status = 'OPEN' LIMIT 1")
  return row?.id ?? null
}
