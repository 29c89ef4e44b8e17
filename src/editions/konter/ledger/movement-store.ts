import { insertColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { openShiftId } from '../../../core/shop/open-shift-store'
import type { KonterType } from '../konter-types'
import type { KonterLeg } from './konter-rules'

type MovementType = 'TXN' | 'VOID' | 'TOPUP' | 'ADJUST'

/** One line of an account's history. */
export interface KonterMovement {
  id: string
  accountId: string
  type: MovementType
  /** Signed. */
  amount: number
  txnId: string | null
  txnNumber: string | null
  txnType: KonterType | null
  note: string | null
  createdAt: number
}

export interface WriteContext {
  shiftId: string | null
  userId: string | null
  at: number
}

interface Booking extends WriteContext {
  type: MovementType
  txnId?: string
  /** Ties the two legs of a top-up together. */
  groupId?: string
  note?: string | null
}

/** For what is written at this moment. Ask inside the transaction: the shift may have closed while it waited. */
export async function presentContext(tx: Statements, userId: string | null): Promise<WriteContext> {
  return { shiftId: await openShiftId(tx), userId, at: Date.now() }
}

/** What the account of the row holds; it is stored nowhere. */
export const BALANCE_SQL = `opening_balance + COALESCE(
  (SELECT SUM(amount) FROM konter_movements WHERE account_id = konter_accounts.id), 0)`

/** Versions before the one that restores accounts have left money on some that are deleted. */
export const LISTED_SQL = `(deleted_at IS NULL OR ${BALANCE_SQL} <> 0)`

/** Only a leg on the drawer belongs to the shift. A void may reach an account that was deleted: it is there again. */
export async function writeMovements(
  tx: Statements,
  legs: readonly KonterLeg[],
  { type, txnId, groupId, note, shiftId, userId, at }: Booking,
): Promise<void> {
  for (const { accountId, amount } of legs) {
    await insertColumns(tx, 'konter_movements', {
      id: newId(),
      account_id: accountId,
      type,
      amount,
      txn_id: txnId ?? null,
      group_id: groupId ?? null,
      note: note?.trim() || null,
      shift_id: accountId === null ? shiftId : null,
      user_id: userId,
      created_at: at,
    })
    if (accountId !== null) await restoreAccount(tx, accountId, at)
  }
}

/** Puts a deleted account behind the others, so that no new transaction goes there by itself. */
export async function restoreAccount(tx: Statements, id: string, at: number): Promise<void> {
  await tx.run(
    `UPDATE konter_accounts SET deleted_at = NULL, updated_at = ?, sort = (SELECT MAX(sort) + 1 FROM konter_accounts)
     WHERE id = ? AND deleted_at IS NOT NULL`,
    [at, id],
  )
}

/** Newest first. */
export function listAccountMovements(
  db: Statements,
  accountId: string,
  limit = 200,
): Promise<KonterMovement[]> {
  return db.getAll(
    `SELECT m.id, m.account_id AS accountId, m.type, m.amount, m.txn_id AS txnId, t.number AS txnNumber,
       t.type AS txnType, m.note, m.created_at AS createdAt
     FROM konter_movements m LEFT JOIN konter_txns t ON t.id = m.txn_id
     WHERE m.account_id = ? ORDER BY m.created_at DESC, m.rowid DESC LIMIT ?`,
    [accountId, limit],
  )
}
