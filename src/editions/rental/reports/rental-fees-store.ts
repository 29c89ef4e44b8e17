import type { Statements } from '../../../core/database/database'

/** Of the rentals that came back in a period. */
export interface RentalFeeTotals {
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

const FEES_SQL = `
  SELECT COUNT(*) AS returned, TOTAL(r.late_fee > 0) AS lateCount, TOTAL(r.late_fee) AS lateFees,
    TOTAL(r.damage_fee > 0) AS damageCount, TOTAL(r.damage_fee) AS damage,
    TOTAL(r.damage_fee > 0 AND (r.damage_note IS NOT NULL OR r.damage_photo IS NOT NULL)) AS documented,
    TOTAL(r.debt_amount) AS debt, TOTAL(r.debt_amount > 0) AS debtCount
  FROM rentals r CROSS JOIN orders o ON o.id = r.order_id
  WHERE r.status = 'RETURNED' AND r.deleted_at IS NULL AND r.returned_at >= ? AND r.returned_at < ?
    AND o.status = 'PAID' AND o.deleted_at IS NULL`
