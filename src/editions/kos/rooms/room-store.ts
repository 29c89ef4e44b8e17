/*
 * Reads, saves and removes rooms. Whether a room is occupied is not stored on it but worked out
 * from its active contracts, by one SQL condition that the queries share. The functions ending in
 * `Within` run on the caller's transaction, so that a check and the write that relies on it belong
 * together.
 */
import { insertLast, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { tidyText } from '../../../core/format/words'
import { checkedAmount, KosError } from '../kos-error'

/**
 * Being occupied is no status: a rented room is still `READY` here.
 */
export const ROOM_STATUSES = ['READY', 'REPAIR'] as const

export interface KosRoom {
  id: string
  name: string
  /** What a check-in starts from; a contract has rates of its own. */
  monthlyPrice: number
  facilities: string | null
  status: (typeof ROOM_STATUSES)[number]
}

export async function getRoom(db: Statements, id: string): Promise<(KosRoom & { occupied: boolean }) | null> {
  const row = await db.getFirst<KosRoom & { occupied: number }>(
    `SELECT ${ROOM_COLUMNS}, ${IS_OCCUPIED} AS occupied FROM rooms r WHERE r.id = ? AND r.deleted_at IS NULL`,
    [id],
  )
  // SQLite answers EXISTS with 0 or 1, which becomes a boolean; a missing room stays null.
  return row && { ...row, occupied: row.occupied === 1 }
}

export function listVacantRooms(db: Statements): Promise<KosRoom[]> {
  return db.getAll<KosRoom>(
    `SELECT ${ROOM_COLUMNS} FROM rooms r WHERE r.deleted_at IS NULL AND r.status = 'READY' AND NOT ${IS_OCCUPIED}
     ORDER BY r.sort, r.name COLLATE NOCASE`,
  )
}

/** The room, if somebody can move in. */
export async function vacantRoomWithin(tx: Statements, id: string): Promise<KosRoom> {
  const room = await emptyRoomWithin(tx, id)
  if (room.status === 'REPAIR') throw new KosError('repair')
  return room
}

/** Gives its id. Contracts and bills keep the name that the room had. */
export async function saveRoom(
  db: ShopDatabase,
  existingId: string | null,
  room: Omit<KosRoom, 'id'>,
): Promise<string> {
  const name = tidyText(room.name)
  if (!name) throw new KosError('invalid')
  const id = existingId ?? newId()
  const columns = {
    name,
    monthly_price: checkedAmount(room.monthlyPrice),
    facilities: room.facilities?.trim() || null,
    status: room.status,
    updated_at: Date.now(),
  }

  await inTransaction(db, async (tx) => {
    // The room's own id is left out, so it can be saved again under the same name.
    const others = await tx.getAll<{ name: string }>(
      'SELECT name FROM rooms WHERE deleted_at IS NULL AND id <> ?',
      [id],
    )
    // Names are compared without regard to case: "Room A" and "room a" clash.
    if (others.some((other) => roomKey(other.name) === roomKey(name))) throw new KosError('duplicate')
    if (existingId) {
      // A room with a tenant cannot go into repair, but its other details can still be changed.
      if (room.status === 'REPAIR') await emptyRoomWithin(tx, id)
      const { changes } = await updateColumns(tx, 'rooms', id, columns)
      if (changes === 0) throw new KosError('not-found')
    } else await insertLast(tx, 'rooms', { id, ...columns, created_at: columns.updated_at })
  })
  return id
}

export function deleteRoom(db: ShopDatabase, id: string): Promise<void> {
  // The row stays and is only marked, since contracts and bills may still refer to it. An occupied
  // room is refused.
  return inTransaction(db, async (tx) => {
    await emptyRoomWithin(tx, id)
    await tx.run('UPDATE rooms SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [Date.now(), id])
  })
}

/**
 * Separates a room that is missing from one that is taken, by the code of the error. A room under
 * repair passes; `vacantRoomWithin` turns that one away.
 */
async function emptyRoomWithin(tx: Statements, id: string): Promise<KosRoom> {
  const room = await getRoom(tx, id)
  if (!room) throw new KosError('not-found')
  if (room.occupied) throw new KosError('occupied')
  return room
}

const roomKey = (name: string) => tidyText(name).toLowerCase()

const ROOM_COLUMNS = 'r.id, r.name, r.monthly_price AS monthlyPrice, r.facilities, r.status'

/**
 * Works only inside a query that names the rooms table `r`.
 */
const IS_OCCUPIED =
  "EXISTS (SELECT 1 FROM contracts k WHERE k.room_id = r.id AND k.status = 'ACTIVE' AND k.deleted_at IS NULL)"
