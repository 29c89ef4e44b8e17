import type { Statements } from '../../../core/database/database'
import { type ShiftFigures, varianceState } from '../../../sales/shifts/drawer-reconciliation'
import { type CashShift, shiftFigures } from '../../../sales/shifts/shift-store'

export interface ShiftReport
  extends ShiftFigures,
    Pick<CashShift, 'id' | 'status' | 'openedAt' | 'closedAt' | 'notes'> {
  /** The name. */
  openedBy: string | null
}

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
