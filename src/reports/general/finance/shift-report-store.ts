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

/** The shifts opened in the period, newest first. A closed one keeps what was expected at its close. */
export async function loadShiftReports(
  db: Statements,
  from: number,
  to: number,
  limit = 100,
): Promise<ShiftReport[]> {
  const reports: ShiftReport[] = []
  for (const row of await db.getAll<ShiftRow>(SHIFTS_SQL, [from, to, limit])) {
    const { expectedCash, countedCash, ...shift } = row
    const counted = shift.status === 'CLOSED' ? countedCash : null
    const figures = await shiftFigures(db, shift.id, counted)
    const atClose = counted !== null &&
      expectedCash !== null && {
        expectedCash,
        variance: counted - expectedCash,
        varianceState: varianceState(counted - expectedCash),
      }
    reports.push({ ...figures, ...atClose, ...shift })
  }
  return reports
}

type ShiftRow = Omit<ShiftReport, keyof ShiftFigures> & Pick<CashShift, 'expectedCash' | 'countedCash'>

const SHIFTS_SQL = `
  SELECT s.id, s.status, s.opened_at AS openedAt, s.closed_at AS closedAt, u.name AS openedBy, s.notes,
    s.expected_cash AS expectedCash, s.counted_cash AS countedCash
  FROM shifts s LEFT JOIN users u ON u.id = s.opened_by
  WHERE s.opened_at >= ? AND s.opened_at < ? ORDER BY s.opened_at DESC LIMIT ?`
