/*
 * Stores the counter's accounts and books whatever changes their balance. The balance is computed
 * by BALANCE_SQL when accounts are listed, and getAccount and liveBalance read it from that same
 * list. Top-ups and adjustments therefore write movements and leave the account's own row alone.
 * Where a write depends on the balance, reading and writing share one transaction.
 */
import { insertLast, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { AccountKind } from '../konter-types'
import { KonterError } from '../ledger/konter-error'
import { adjustmentFor, isWholeAmount, topUpMovements } from '../ledger/konter-rules'
import {
  BALANCE_SQL,
  LISTED_SQL,
  presentContext,
  restoreAccount,
  writeMovements,
} from '../ledger/movement-store'

export interface AccountFields {
  name: string
  kind: AccountKind
  /** Counts only when the account is made. */
  openingBalance: number
  /** Below it the account warns; 0 never does. */
  lowBalance: number
}

export interface KonterAccount extends AccountFields {
  id: string
  sort: number
  /** The opening balance and all movements. */
  balance: number
  /**
   * Null while the account is live, otherwise the time of deletion in milliseconds.
   */
  deletedAt: number | null
}

interface TopUp {
  /** Null is the cash drawer, on either side. */
  fromAccountId: string | null
  toAccountId: string | null
  amount: number
  note: string | null
  userId: string | null
}

interface Adjustment {
  accountId: string
  /** What the bank or the server shows. */
  actualBalance: number
  reason: string
  userId: string | null
}

/** The deleted ones that still hold money come last. */
export function listAccounts(db: Statements): Promise<KonterAccount[]> {
  // `deleted_at IS NOT NULL` is 0 for live accounts and 1 for deleted ones, which puts the live
  // ones first.
  return db.getAll(
    `SELECT id, name, kind, opening_balance AS openingBalance, low_balance AS lowBalance, sort,
       deleted_at AS deletedAt, ${BALANCE_SQL} AS balance
     FROM konter_accounts WHERE ${LISTED_SQL} ORDER BY deleted_at IS NOT NULL, sort, name`,
  )
}

async function getAccount(db: Statements, id: string): Promise<KonterAccount | null> {
  // Searches the list, so an account that LISTED_SQL leaves out is null here too.
  return (await listAccounts(db)).find((account) => account.id === id) ?? null
}

export async function saveAccount(db: Statements, id: string | null, fields: AccountFields): Promise<string> {
  const { kind, openingBalance, lowBalance } = fields
  const name = fields.name.trim()
  // isSafeInteger also turns down NaN, infinity and fractions. A limit of 0 passes.
  if (!name || !Number.isSafeInteger(lowBalance) || lowBalance < 0) throw new KonterError('invalid')
  // These columns serve both the update and the insert. The opening balance is not among them, so
  // an edit cannot shift a balance that movements were built on.
  const columns = { name, kind, low_balance: lowBalance, updated_at: Date.now() }
  if (id !== null) {
    // Gets the same time as the update that follows, so both carry one moment.
    if (await getAccount(db, id)) await restoreAccount(db, id, columns.updated_at)
    await updateColumns(db, 'konter_accounts', id, columns)
    return id
  }
  // Unlike the limit, an opening balance may be negative, for an account that starts in debt.
  if (!Number.isSafeInteger(openingBalance)) throw new KonterError('invalid')
  const made = { id: newId(), opening_balance: openingBalance, created_at: columns.updated_at }
  await insertLast(db, 'konter_accounts', { ...made, ...columns })
  return made.id
}

/** Hides an account that holds nothing; its history stays. */
export function deleteAccount(db: ShopDatabase, id: string): Promise<void> {
  return inTransaction(db, async (tx) => {
    // Read inside the transaction, so that no movement slips in between the check and the update.
    // Only exactly 0 passes: a debt blocks the deletion just as money does.
    if ((await liveBalance(tx, id)) !== 0) throw new KonterError('not-empty')
    const now = Date.now()
    await tx.run('UPDATE konter_accounts SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
  })
}

/** Nobody asks whether the source holds that much: it may go below 0. */
export async function topUpAccount(
  db: ShopDatabase,
  { fromAccountId, toAccountId, amount, note, userId }: TopUp,
): Promise<void> {
  if (!isWholeAmount(amount)) throw new KonterError('invalid')
  // Also refuses null on both sides, which would move cash from the drawer to the drawer.
  if (fromAccountId === toAccountId) throw new KonterError('same-account')
  await inTransaction(db, async (tx) => {
    const context = await presentContext(tx, userId)
    const legs = topUpMovements(fromAccountId, toAccountId, amount)
    // The one groupId marks the legs as parts of the same top-up.
    await writeMovements(tx, legs, { ...context, type: 'TOPUP', groupId: newId(), note })
  })
}

/** Gives the signed amount that was booked: 0 for a balance that matched already. */
export async function adjustAccount(
  db: ShopDatabase,
  { accountId, actualBalance, reason, userId }: Adjustment,
): Promise<number> {
  // The real balance may be 0 or negative, so it is not held to the rule for amounts. A reason of
  // blanks counts as none.
  if (!Number.isSafeInteger(actualBalance) || !reason.trim()) throw new KonterError('invalid')
  return inTransaction(db, async (tx) => {
    // The difference that brings the books to the real balance: 50,000 booked and 47,500 found
    // give -2,500. The balance is read in the transaction, or a movement made meanwhile would
    // falsify it.
    const amount = adjustmentFor(await liveBalance(tx, accountId), actualBalance)
    // An adjustment is booked outside any shift, unlike a top-up, which takes its context from
    // presentContext.
    const context = { shiftId: null, userId, at: Date.now() }
    if (amount !== 0)
      await writeMovements(tx, [{ accountId, amount }], { ...context, type: 'ADJUST', note: reason })
    return amount
  })
}

async function liveBalance(tx: Statements, id: string): Promise<number> {
  const account = await getAccount(tx, id)
  if (!account) throw new KonterError('not-found')
  return account.balance
}
