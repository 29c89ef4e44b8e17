/*
 * Records transactions, voids them, and reads them back for a slip, a list or the totals of a day.
 * A transaction is written as one row with its effect, followed by the movements that carry the
 * same id. A void marks that row and books the opposite of those movements, so nothing is erased.
 * The write functions expect to run inside a transaction that the caller has opened, while
 * createKonterTxn and voidKonterTxn open their own. Row and movements must succeed or fail
 * together, since balances are summed from the movements alone.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { nextSequence } from '../../../core/database/sequences'
import { KonterError } from './konter-error'
import { formatKonterNumber, konterSequenceName } from './konter-numbers'
import {
  checkKonter,
  type KonterAmounts,
  type KonterLeg,
  konterEffect,
  reverseMovements,
  txnMovements,
} from './konter-rules'
import { presentContext, type WriteContext, writeMovements } from './movement-store'

export interface KonterTxnInput extends KonterAmounts {
  accountId: string
  productName: string | null
  /** The fee was typed, not taken from the tiers. */
  feeManual: boolean
  destination: string | null
  customerName: string | null
  customerPhone: string | null
  refNo: string | null
  note: string | null
}

export interface KonterTxn extends KonterTxnInput {
  id: string
  number: string
  status: 'DONE' | 'VOID'
  accountName: string
  /** The effect as it was booked; a void leaves these three alone. */
  cashDelta: number
  saldoDelta: number
  profit: number
  /**
   * Null when no user was given or none is found.
   */
  userName: string | null
  voidedAt: number | null
  voidReason: string | null
  createdAt: number
}

/** Without what was voided. */
interface KonterDayTotals {
  count: number
  profit: number
  cash: number
}

/**
 * Input that fails the check is refused before a transaction opens, so it draws no number. Whether
 * the account exists is left to the foreign key, whose failure rolls everything back.
 */
export async function createKonterTxn(
  db: ShopDatabase,
  input: KonterTxnInput,
  userId: string | null,
): Promise<string> {
  if (checkKonter(input)) throw new KonterError('invalid')
  const { id } = await inTransaction(db, async (tx) =>
    writeKonterTxn(tx, input, await presentContext(tx, userId)),
  )
  return id
}

/** Numbers a checked transaction and books it, inside the caller's transaction. */
export async function writeKonterTxn(
  tx: Statements,
  input: KonterTxnInput,
  context: WriteContext,
): Promise<{ id: string; number: string }> {
  const { shiftId, userId, at } = context
  const effect = konterEffect(input)
  // The same moment gives the day in the number and created_at, so a transaction written around
  // midnight can't be numbered for one day and listed under another.
  const date = new Date(at)
  // The count is drawn in the caller's transaction: if a later step fails, it is rolled back too
  // and the day has no gap.
  const number = formatKonterNumber(date, await nextSequence(tx, konterSequenceName(date)))
  const id = newId()
  await insertColumns(tx, 'konter_txns', {
    id,
    number,
    type: input.type,
    account_id: input.accountId,
    product_name: cleaned(input.productName),
    amount: input.amount,
    fee: input.fee,
    cost: input.cost,
    price: input.price,
    fee_manual: Number(input.feeManual),
    cash_delta: effect.cash,
    saldo_delta: effect.saldo,
    profit: effect.profit,
    destination: cleaned(input.destination),
    customer_name: cleaned(input.customerName),
    customer_phone: cleaned(input.customerPhone),
    ref_no: cleaned(input.refNo),
    note: cleaned(input.note),
    shift_id: shiftId,
    user_id: userId,
    created_at: at,
    updated_at: at,
  })
  // The effect is the one stored in the row, so columns and movements agree. The id on the legs is
  // what a void finds them by.
  await writeMovements(tx, txnMovements(effect, input.accountId), { ...context, type: 'TXN', txnId: id })
  return { id, number }
}

export function voidKonterTxn(
  db: ShopDatabase,
  { id, reason, userId }: { id: string; reason: string | null; userId: string | null },
): Promise<void> {
  return inTransaction(db, async (tx) =>
    writeKonterVoid(tx, id, { ...(await presentContext(tx, userId)), reason }),
  )
}

/** Books back the stored legs, inside the caller's transaction. The cash goes to the shift of the void. */
export async function writeKonterVoid(
  tx: Statements,
  txnId: string,
  { reason, ...context }: WriteContext & { reason: string | null },
): Promise<void> {
  const { at, userId } = context
  // The status is part of the condition, so of two voids only the first changes the row. The
  // second changes none and stops below, before it could book the money back twice.
  const done = { id: txnId, status: 'DONE' }
  const { changes } = await updateColumns(tx, 'konter_txns', done, {
    status: 'VOID',
    voided_at: at,
    voided_by: userId,
    void_reason: cleaned(reason),
    updated_at: at,
  })
  // Nothing changed for one of two reasons, and only a lookup tells them apart.
  if (changes === 0) throw new KonterError((await getKonterTxn(tx, txnId)) ? 'already-void' : 'not-found')
  // Read from what was booked, not worked out again, so a void stays exact even if the rules for
  // the effect change. Legs of 500,000 on the account and -495,000 on the drawer come back as
  // -500,000 and 495,000.
  const legs = await tx.getAll<KonterLeg>(
    "SELECT account_id AS accountId, amount FROM konter_movements WHERE txn_id = ? AND type = 'TXN'",
    [txnId],
  )
  await writeMovements(tx, reverseMovements(legs), { ...context, type: 'VOID', txnId, note: reason })
}

/**
 * Finds voided and deleted transactions as well, unlike the list.
 */
export async function getKonterTxn(db: Statements, id: string): Promise<KonterTxn | null> {
  const row = await db.getFirst<TxnRow>(`${SELECT_TXNS} WHERE t.id = ?`, [id])
  return row && txnOf(row)
}

/** Newest first, the voided ones among them; all of them, unless a limit is given. */
export async function listKonterTxns(
  db: Statements,
  from: number,
  to: number,
  limit = -1,
): Promise<KonterTxn[]> {
  // The start is included and the end is not, so days that adjoin never share a transaction. Those
  // of the same millisecond go by rowid, and SQLite takes a limit of -1 as none.
  const rows = await db.getAll<TxnRow>(
    `${SELECT_TXNS} WHERE t.deleted_at IS NULL AND t.created_at >= ? AND t.created_at < ?
     ORDER BY t.created_at DESC, t.rowid DESC LIMIT ?`,
    [from, to, limit],
  )
  return rows.map(txnOf)
}

/**
 * Covers the same half-open range as the list. A void removes the transaction from its own day,
 * whenever the void happens.
 */
export async function konterDay(db: Statements, from: number, to: number): Promise<KonterDayTotals> {
  // SUM over no rows is NULL, so an empty day needs COALESCE to give 0.
  const totals = await db.getFirst<KonterDayTotals>(
    `SELECT COUNT(*) AS count, COALESCE(SUM(profit), 0) AS profit, COALESCE(SUM(cash_delta), 0) AS cash
     FROM konter_txns
     WHERE status = 'DONE' AND deleted_at IS NULL AND created_at >= ? AND created_at < ?`,
    [from, to],
  )
  return totals ?? { count: 0, profit: 0, cash: 0 }
}

/**
 * SQLite has no boolean: the flag is stored as 0 or 1 and turned back in txnOf.
 */
type TxnRow = Omit<KonterTxn, 'feeManual'> & { feeManual: number }

/**
 * In SQLite a CROSS JOIN keeps the transactions as the outer loop, and with its ON it matches like
 * an inner join. Accounts aren't filtered by deleted_at, so old transactions keep their account
 * name. The LEFT JOIN keeps those without a user.
 */
const SELECT_TXNS = `
  SELECT t.id, t.number, t.type, t.status, t.account_id AS accountId, a.name AS accountName,
    t.product_name AS productName, t.amount, t.fee, t.cost, t.price, t.fee_manual AS feeManual,
    t.cash_delta AS cashDelta, t.saldo_delta AS saldoDelta, t.profit, t.destination,
    t.customer_name AS customerName, t.customer_phone AS customerPhone, t.ref_no AS refNo, t.note,
    u.name AS userName, t.voided_at AS voidedAt, t.void_reason AS voidReason, t.created_at AS createdAt
  FROM konter_txns t CROSS JOIN konter_accounts a ON a.id = t.account_id LEFT JOIN users u ON u.id = t.user_id`

const txnOf = (row: TxnRow): KonterTxn => ({ ...row, feeManual: row.feeManual === 1 })

/**
 * Text that is missing, empty or only spaces is stored as null.
 */
const cleaned = (text: string | null) => text?.trim() || null
