/*
 * Keeps the cash shifts of a shop: opens one, records cash put in or taken out, works out the
 * figures and closes it with a count. Changes look up the open shift inside the transaction that
 * writes, so the answer still holds when the row is stored. Figures are summed from payments,
 * expenses and movements on each call and handed to the drawer reconciliation. Closing stores a
 * copy of the main ones on the shift row, which the list of closed shifts then reads.
 */
import { updateRows } from '../../core/database/bulk-rows'
import { insertColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { openShiftId } from '../../core/shop/open-shift-store'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import { type DrawerAmount, reconcileDrawer, type ShiftFigures } from './drawer-reconciliation'

type ShiftErrorCode = 'invalid-amount' | 'already-open' | 'no-open-shift'

class ShiftError extends Refusal<ShiftErrorCode> {
  override name = 'ShiftError'
  /**
   * Field initialisers run after the parent's constructor, so the reason is already set here.
   */
  readonly code = this.reason
}

export const SHIFT_REFUSALS = refusalTexts(ShiftError, {
  'invalid-amount': 'shift.invalidAmount',
  'already-open': 'shift.alreadyOpen',
  'no-open-shift': 'shift.notOpen',
})

/**
 * The closing fields are null until the shift is closed.
 */
export interface CashShift {
  id: string
  status: 'OPEN' | 'CLOSED'
  openedBy: string
  openedAt: number
  openingBalance: number
  closedAt: number | null
  expectedCash: number | null
  countedCash: number | null
  variance: number | null
  notes: string | null
}

/**
 * The direction is held here alone; amounts are stored without a sign.
 */
export type DrawerMovementType = 'PAY_IN' | 'PAY_OUT'

export interface DrawerMovement {
  id: string
  type: DrawerMovementType
  amount: number
  /** Typed by the user, or "sys:" and what the shop itself did. */
  reason: string | null
  createdAt: number
}

/** Cash that the shop takes in or pays out beside its sales. */
export interface DrawerCashEntry {
  direction: 'IN' | 'OUT'
  kind: 'deposit' | 'refund' | 'payment'
  source: 'CONTAINER' | 'SALE' | 'RENTAL' | 'TENANCY' | 'ARENA' | 'APPOINTMENT' | 'WORK_ORDER' | 'PURCHASE'
  amount: number
  /** Only cash is recorded. */
  method: string | null
  userId?: string | null
  at?: number
}

export function getOpenShift(db: Statements): Promise<CashShift | null> {
  return db.getFirst<CashShift>(`${SHIFT_SELECT} WHERE status = 'OPEN' LIMIT 1`)
}

export async function openShift(
  db: ShopDatabase,
  { openingBalance, userId }: { openingBalance: number; userId: string },
): Promise<string> {
  checkAmount(openingBalance >= 0, openingBalance)
  const id = newId()
  await inTransaction(db, async (tx) => {
    // Check and insert share one transaction, which keeps a second shift from being opened between
    // them.
    if (await openShiftId(tx)) throw new ShiftError('already-open')
    await insertColumns(tx, 'shifts', {
      id,
      status: 'OPEN',
      opened_by: userId,
      opened_at: Date.now(),
      opening_balance: Math.round(openingBalance),
    })
  })
  return id
}

export async function addMovement(
  db: ShopDatabase,
  movement: { type: DrawerMovementType; amount: number; reason?: string | null; userId: string | null },
): Promise<void> {
  const { type, amount, reason, userId } = movement
  // Refused before the transaction starts, so a bad amount is reported even when no shift is open.
  checkAmount(amount > 0, amount)
  await inTransaction(db, async (tx) => {
    const shiftId = await requireOpenShift(tx)
    await insertMovement(tx, {
      shiftId,
      type,
      amount,
      reason: reason?.trim() || null,
      userId,
      at: Date.now(),
    })
  })
}

/** Runs in the transaction of what moved the cash. Without an open shift there is no drawer to account for. */
export async function recordDrawerCash(tx: Statements, entry: DrawerCashEntry): Promise<void> {
  const { direction, kind, source, method, userId = null, at = Date.now() } = entry
  // Rounded before the test below, so that 0.4 is skipped instead of stored as a movement of 0.
  // The negated comparison turns away NaN as well.
  const amount = Math.round(entry.amount)
  if (method !== 'CASH' || !(amount > 0)) return
  const shiftId = await openShiftId(tx)
  // Returns quietly where addMovement throws: a refund or deposit must still go through in a shop
  // that has no shift open.
  if (!shiftId) return
  const type = direction === 'IN' ? 'PAY_IN' : 'PAY_OUT'
  // The reason becomes a text key in movementLabel: "sys:refund.RENTAL" is looked up as
  // "shift.refund.RENTAL". A new kind or source needs such a text, or the raw reason is shown.
  await insertMovement(tx, { shiftId, type, amount, reason: `sys:${kind}.${source}`, userId, at })
}

/**
 * Movements of the same millisecond are ordered by rowid, so the later insert still comes first.
 */
export function listMovements(db: Statements, shiftId: string): Promise<DrawerMovement[]> {
  return db.getAll<DrawerMovement>(
    `SELECT id, type, amount, reason, created_at AS createdAt FROM shift_movements
     WHERE shift_id = ? ORDER BY created_at DESC, rowid DESC`,
    [shiftId],
  )
}

/** The figures from the rows as they are now; those of a closed shift may have moved since its close. */
export async function shiftFigures(
  db: Statements,
  shiftId: string,
  countedCash: number | null = null,
): Promise<ShiftFigures> {
  // Canceled sales are filtered with IS NOT after a left join, so a payment without an order row
  // still counts; a plain <> would drop it, because its status is null. Of the counter movements,
  // those with an account are left out of the drawer.
  const [shift, sales, expenses, movements, konter] = await Promise.all([
    db.getFirst<{ openingBalance: number }>(
      'SELECT opening_balance AS openingBalance FROM shifts WHERE id = ?',
      [shiftId],
    ),
    db.getFirst<{ cash: number; other: number }>(SHIFT_SALES_SQL, [shiftId]),
    db.getFirst<{ total: number }>(
      `SELECT COALESCE(SUM(amount), 0) AS total FROM expenses
       WHERE shift_id = ? AND pay_source = 'CASH' AND deleted_at IS NULL`,
      [shiftId],
    ),
    db.getAll<DrawerAmount>('SELECT type, amount FROM shift_movements WHERE shift_id = ?', [shiftId]),
    db.getFirst<{ total: number }>(
      `SELECT COALESCE(SUM(amount), 0) AS total FROM konter_movements
       WHERE shift_id = ? AND account_id IS NULL`,
      [shiftId],
    ),
  ])
  // A shift that is not found leaves its opening balance undefined, which the reconciliation takes
  // as 0.
  return reconcileDrawer({
    openingBalance: shift?.openingBalance,
    cashSales: sales?.cash,
    nonCashSales: sales?.other,
    movements,
    cashExpenses: expenses?.total,
    konterCash: konter?.total,
    countedCash,
  })
}

export async function closeShift(
  db: ShopDatabase,
  { countedCash, notes, userId }: { countedCash: number; notes?: string | null; userId: string | null },
): Promise<ShiftFigures> {
  checkAmount(countedCash >= 0, countedCash)
  return inTransaction(db, async (tx) => {
    const shiftId = await requireOpenShift(tx)
    // Read through the same transaction that closes the shift, so the stored expected cash and
    // variance match the rows at that moment.
    const figures = await shiftFigures(tx, shiftId, countedCash)
    // Pay-ins, pay-outs, expenses and counter work are not stored on the shift; shiftFigures has
    // to sum them again for a closed one.
    const closed = {
      id: shiftId,
      status: 'CLOSED',
      closed_by: userId,
      closed_at: Date.now(),
      cash_sales: figures.cashSales,
      non_cash_sales: figures.nonCashSales,
      expected_cash: figures.expectedCash,
      counted_cash: figures.countedCash,
      variance: figures.variance,
      notes: notes?.trim() || null,
    }
    await updateRows(tx, 'shifts', [closed])
    return figures
  })
}

/**
 * Shows the expected cash and variance as stored at the close, which can differ from what
 * shiftFigures gives later.
 */
export function listClosedShifts(db: Statements, limit = 20): Promise<CashShift[]> {
  return db.getAll<CashShift>(`${SHIFT_SELECT} WHERE status = 'CLOSED' ORDER BY closed_at DESC LIMIT ?`, [
    limit,
  ])
}

const SHIFT_SELECT = `
  SELECT id, status, opened_by AS openedBy, opened_at AS openedAt, opening_balance AS openingBalance,
    closed_at AS closedAt, expected_cash AS expectedCash, counted_cash AS countedCash, variance, notes
  FROM shifts`

/** Refunds take away; a payment of a sale that was canceled later leaves its shift. */
const SHIFT_SALES_SQL = `
  SELECT COALESCE(SUM(CASE WHEN p.method = 'CASH' THEN signed END), 0) AS cash,
    COALESCE(SUM(CASE WHEN p.method <> 'CASH' THEN signed END), 0) AS other
  FROM (SELECT method, order_id, CASE type WHEN 'REFUND' THEN -amount ELSE amount END AS signed
    FROM payments WHERE shift_id = ?) p
  LEFT JOIN orders o ON o.id = p.order_id
  WHERE o.status IS NOT 'CANCELED'`

/**
 * For changes that make no sense without a shift; throwing ends the caller's transaction callback
 * before anything is written.
 */
async function requireOpenShift(tx: Statements): Promise<string> {
  const id = await openShiftId(tx)
  if (!id) throw new ShiftError('no-open-shift')
  return id
}

async function insertMovement(
  tx: Statements,
  movement: {
    shiftId: string
    type: DrawerMovementType
    amount: number
    reason: string | null
    userId: string | null
    at: number
  },
): Promise<void> {
  const { shiftId, type, amount, reason, userId, at } = movement
  await insertColumns(tx, 'shift_movements', {
    id: newId(),
    shift_id: shiftId,
    type,
    amount: Math.round(amount),
    reason,
    user_id: userId,
    created_at: at,
  })
}

/**
 * Both tests are needed: NaN fails the caller's comparison, but Infinity passes it and is stopped
 * here. Each caller sets its own limit, above 0 for a movement and from 0 up for a balance or
 * count.
 */
function checkAmount(isAllowed: boolean, amount: number) {
  if (!isAllowed || !Number.isFinite(amount)) throw new ShiftError('invalid-amount')
}
