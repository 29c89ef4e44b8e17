/*
 * Keeps a customer's points as signed ledger rows, so that the balance is their sum, worked out
 * anew at each reading and not stored here. An adjustment by hand reads that sum and inserts its
 * row in the same transaction. A refusal is thrown as a PointsError, whose reason picks the text
 * key that the user is shown.
 */
import { insertColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

export interface PointsEntry {
  id: string
  type: 'EARN' | 'REDEEM' | 'ADJUST' | 'REVERSAL'
  /** Signed. */
  points: number
  note: string | null
  orderNumber: string | null
  createdAt: number
}

type PointsReason = 'zero' | 'below-zero'

export class PointsError extends Refusal<PointsReason> {
  override name = 'PointsError'
}

export const POINTS_REFUSALS = refusalTexts(PointsError, {
  zero: 'member.errZero',
  'below-zero': 'member.errBelowZero',
})

export async function pointsBalance(db: Statements, customerId: string): Promise<number> {
  // SUM over no rows is NULL, which COALESCE turns into 0 for a customer without entries.
  const row = await db.getFirst<{ balance: number }>(
    'SELECT COALESCE(SUM(points), 0) AS balance FROM point_ledger WHERE customer_id = ?',
    [customerId],
  )
  return row?.balance ?? 0
}

/** The newest first. */
export function listLedger(db: Statements, customerId: string, limit = 50): Promise<PointsEntry[]> {
  // The left join keeps entries that belong to no order, with a null orderNumber. Entries of the
  // same millisecond are told apart by rowid, so the later insert still comes first.
  return db.getAll<PointsEntry>(
    `SELECT l.id, l.type, l.points, l.note, o.number AS orderNumber, l.created_at AS createdAt
     FROM point_ledger l LEFT JOIN orders o ON o.id = l.order_id
     WHERE l.customer_id = ? ORDER BY l.created_at DESC, l.rowid DESC LIMIT ?`,
    [customerId, limit],
  )
}

/** Adds or takes points by hand; a balance never falls below 0. */
export async function adjustPoints(
  db: ShopDatabase,
  adjustment: { customerId: string; points: number; note: string | null; userId: string | null },
): Promise<void> {
  const { customerId, userId } = adjustment
  // Rounding comes before the zero check: 0.4 becomes 0 and is refused instead of being stored as
  // an empty entry.
  const points = Math.round(adjustment.points)
  if (!points) throw new PointsError('zero')
  await inTransaction(db, async (tx) => {
    // With a balance of 30, taking 30 passes and leaves 0, while taking 31 throws before anything
    // is inserted.
    if ((await pointsBalance(tx, customerId)) + points < 0) throw new PointsError('below-zero')
    await insertColumns(tx, 'point_ledger', {
      id: newId(),
      customer_id: customerId,
      type: 'ADJUST',
      points,
      note: adjustment.note?.trim() || null,
      user_id: userId,
      created_at: Date.now(),
    })
  })
}
