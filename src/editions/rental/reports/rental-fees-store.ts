import type { Statements } from '../../../core/database/database'

/** Of the rentals that came back in a period. */
interface RentalFeeTotals {
  returned: number
  lateCount: number
  lateFees: number
  damageCount: number
  damage: number
  /** Damages with a note or a photo. */
  documented: number
  debt: number
  debtCount: number
}

export async function loadRentalFees(db: Statements, from: number, to: number): Promise<RentalFeeTotals> {
  const totals = await db.getFirst<RentalFeeTotals>(FEES_SQL, [from, to])
  if (!totals) throw new Error('A sum gave no row')
  return totals
}

/** When a rental came back, was lost, canceled or expired. An index knows it by this very wording. */
export const CLOSED_AT = 'COALESCE(r.returned_at, r.updated_at)'

/** Takes from and to. */
export const CLOSED_IN_PERIOD = `r.deleted_at IS NULL AND ${CLOSED_AT} >= ? AND ${CLOSED_AT} < ?`

export const PAID_RETURNS = `rentals r CROSS JOIN orders o ON o.id = r.order_id
  WHERE ${CLOSED_IN_PERIOD} AND o.status = 'PAID' AND o.deleted_at IS NULL`

/** The rental only remembers what went on kasbon; its sale knows what has been paid since. */
export const STILL_OWED = 'MIN(r.debt_amount, o.balance_due)'

const FEES_SQL = `
  SELECT COUNT(*) AS returned, TOTAL(r.late_fee > 0) AS lateCount, TOTAL(r.late_fee) AS lateFees,
    TOTAL(r.damage_fee > 0) AS damageCount, TOTAL(r.damage_fee) AS damage,
    TOTAL(r.damage_fee > 0 AND (r.damage_note IS NOT NULL OR r.damage_photo IS NOT NULL)) AS documented,
    TOTAL(${STILL_OWED}) AS debt, TOTAL(${STILL_OWED} > 0) AS debtCount
  FROM ${PAID_RETURNS} AND r.status = 'RETURNED'`
