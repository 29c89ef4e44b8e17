import type { Statements } from '../../../core/database/database'
import type { DateRange } from '../../../core/format/dates'
import { DEPOSIT_NOTE } from '../../../editions/kos/sale/deposit-payments'
import { type ShiftFigures, varianceState } from '../../../sales/shifts/drawer-reconciliation'
import { type CashShift, type DrawerMovementType, shiftFigures } from '../../../sales/shifts/shift-store'
import { sumOf } from '../../frame/row-sums'
import { readSlicedRows } from '../../frame/steady-reading'

export interface ShiftReport
  extends ShiftFigures,
    Pick<CashShift, 'id' | 'status' | 'openedAt' | 'closedAt' | 'notes'> {
  /** The name. */
  openedBy: string | null
}

/** What moved cash in a shift beside its sales: all movements of one reason, or the expenses of one name. */
export interface DrawerEntry {
  shiftId: string
  type: DrawerMovementType | 'EXPENSE'
  name: string | null
  count: number
  amount: number
  isDeleted: boolean
}

/** The cash of a period that belongs to no shift. Deposits are not recorded without one. */
export type UncountedCash = Pick<ShiftFigures, 'cashSales' | 'cashExpenses' | 'konterCash'>

/** As the `limit`. */
export const ALL_SHIFTS = -1

/** The shifts opened in the period, newest first. A closed one keeps what was counted at its close. */
export async function loadShiftReports(
  db: Statements,
  from: number,
  to: number,
  limit = 100,
): Promise<ShiftReport[]> {
  const reports: ShiftReport[] = []
  for (const row of await db.getAll<ShiftRow>(SHIFTS_SQL, [from, to, limit])) {
    const { id, status, openedAt, closedAt, openedBy, notes } = row
    const figures = figuresAtClose(row) ?? { ...(await shiftFigures(db, id)), ...countOf(row) }
    reports.push({ ...figures, id, status, openedAt, closedAt, openedBy, notes })
  }
  return reports
}

/** Of the same shifts, the first one first. An expense that was deleted after the close is still in its count. */
export async function loadDrawerEntries(db: Statements, from: number, to: number): Promise<DrawerEntry[]> {
  const rows = await db.getAll<Omit<DrawerEntry, 'isDeleted'> & { isDeleted: number }>(ENTRIES_SQL, [
    from,
    to,
  ])
  return rows.map((row) => ({ ...row, isDeleted: row.isDeleted === 1 }))
}

export async function loadUncountedCash(db: Statements, range: DateRange): Promise<UncountedCash> {
  const sales = await readSlicedRows<{ amount: number }>(db, range, UNCOUNTED_SALES_SQL, [], PAYMENT_TIMES)
  const beside = await db.getFirst<Omit<UncountedCash, 'cashSales'>>(UNCOUNTED_BESIDE_SQL, [
    range.from,
    range.to,
  ])
  const paidBack = await db.getFirst<{ amount: number }>(PAID_BACK_SQL, [range.from, range.to])
  const cashSales = sumOf(sales, 'amount') - (paidBack?.amount ?? 0)
  return { cashExpenses: 0, konterCash: 0, ...beside, cashSales }
}

/** As its close stored them. A sale canceled since belongs to the shift that paid the money back. */
function figuresAtClose(row: ShiftRow): ShiftFigures | null {
  const { openingBalance, payIn, payOut, konterCash, cashSales, nonCashSales } = row
  const count = countOf(row)
  if (!count || cashSales === null || nonCashSales === null) return null
  // An expense may have been corrected since; what it was then is all that the sum leaves.
  const cashExpenses = openingBalance + cashSales + payIn - payOut + konterCash - count.expectedCash
  return { openingBalance, payIn, payOut, konterCash, cashSales, nonCashSales, cashExpenses, ...count }
}

/** Null while the shift is open. */
function countOf({ expectedCash, countedCash }: ShiftRow) {
  if (expectedCash === null || countedCash === null) return null
  const variance = countedCash - expectedCash
  return { expectedCash, countedCash, variance, varianceState: varianceState(variance) }
}

type ShiftRow = Omit<ShiftReport, 'cashSales' | 'nonCashSales' | 'expectedCash'> &
  Record<'cashSales' | 'nonCashSales' | 'expectedCash', number | null>

const moved = (type: 'PAY_IN' | 'PAY_OUT') =>
  `(SELECT COALESCE(SUM(amount), 0) FROM shift_movements WHERE shift_id = s.id AND type = '${type}')`

const SHIFTS_SQL = `
  SELECT s.id, s.status, s.opened_at AS openedAt, s.closed_at AS closedAt, u.name AS openedBy, s.notes,
    s.opening_balance AS openingBalance, s.cash_sales AS cashSales, s.non_cash_sales AS nonCashSales,
    s.expected_cash AS expectedCash, s.counted_cash AS countedCash,
    ${moved('PAY_IN')} AS payIn, ${moved('PAY_OUT')} AS payOut,
    (SELECT COALESCE(SUM(amount), 0) FROM konter_movements WHERE shift_id = s.id AND account_id IS NULL) AS konterCash
  FROM shifts s LEFT JOIN users u ON u.id = s.opened_by
  WHERE s.opened_at >= ? AND s.opened_at < ? ORDER BY s.opened_at DESC LIMIT ?`

const ENTRIES_SQL = `
  SELECT m.shift_id AS shiftId, m.type, m.reason AS name, COUNT(*) AS count, SUM(m.amount) AS amount,
    0 AS isDeleted, MIN(m.created_at) AS at
  FROM shifts s CROSS JOIN shift_movements m ON m.shift_id = s.id
  WHERE s.opened_at >= ?1 AND s.opened_at < ?2 GROUP BY 1, 2, 3
  UNION ALL
  SELECT e.shift_id, 'EXPENSE', e.name, COUNT(*), SUM(e.amount), e.deleted_at IS NOT NULL, MIN(e.created_at)
  FROM shifts s CROSS JOIN expenses e ON e.shift_id = s.id AND e.pay_source = 'CASH'
  WHERE s.opened_at >= ?1 AND s.opened_at < ?2 AND (e.deleted_at IS NULL OR e.deleted_at > s.closed_at)
  GROUP BY 1, 3, 6 ORDER BY at`

const PAYMENT_TIMES = 'SELECT created_at AS at FROM payments'

/** Money that was held before a sale came in earlier. */
const IS_HELD = `(p.type = 'SALE' AND p.note IS NOT NULL OR p.type = 'KASBON_PAYMENT' AND p.note IS '${DEPOSIT_NOTE}')`

/** Whether a shift was open when an order was canceled: then its drawer paid the money back. */
const IS_CANCELED_IN_SHIFT = `EXISTS (
  SELECT 1 FROM shifts s WHERE s.opened_at <= o.canceled_at AND COALESCE(s.closed_at, o.canceled_at) >= o.canceled_at)`

// The plus keeps the engine on the times.
const UNCOUNTED_SALES_SQL = `
  SELECT COALESCE(SUM(IIF(p.type = 'REFUND', -p.amount, p.amount)), 0) AS amount
  FROM payments p LEFT JOIN orders o ON o.id = p.order_id
  WHERE +p.shift_id IS NULL AND p.method = 'CASH' AND NOT ${IS_HELD}
    AND (o.canceled_at IS NULL OR ${IS_CANCELED_IN_SHIFT})
    AND p.created_at >= ? AND p.created_at < ?`

/** What a closed shift had taken for sales that were canceled after it. */
const PAID_BACK_SQL = `
  SELECT COALESCE(SUM(p.amount), 0) AS amount
  FROM orders o CROSS JOIN payments p ON p.order_id = o.id AND p.method = 'CASH' AND p.shift_id IS NOT NULL
  WHERE o.status = 'CANCELED' AND o.canceled_at >= ? AND o.canceled_at < ? AND NOT ${IS_CANCELED_IN_SHIFT}`

const UNCOUNTED_BESIDE_SQL = `
  SELECT
    (SELECT COALESCE(SUM(amount), 0) FROM expenses WHERE +shift_id IS NULL AND pay_source = 'CASH'
      AND deleted_at IS NULL AND spent_at >= ?1 AND spent_at < ?2) AS cashExpenses,
    (SELECT COALESCE(SUM(amount), 0) FROM konter_movements WHERE shift_id IS NULL AND account_id IS NULL
      AND created_at >= ?1 AND created_at < ?2) AS konterCash`
