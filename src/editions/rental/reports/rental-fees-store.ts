import type { Statements } from '../../../core/database/database'
import { DAMAGE_LINE, LATE_FEE_LINE } from '../settling/return-settlement'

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
  /** Of customers, however many returns each has to pay. */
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

/** What was kept of an amount that stands on its own line of the sale. Only the few refunded sales are looked into. */
export const keptOfLine = (amount: string, line: string) => `IIF(o.refund_status IS NULL, ${amount},
  COALESCE((SELECT ROUND(${amount} * SUM(qty - refunded_qty) / SUM(qty)) FROM order_items
    WHERE order_id = o.id AND ${line}), ${amount}))`

const feeLine = (name: string) => `product_id IS NULL AND name_snapshot GLOB '${name}*'`

export const LATE_FEE = keptOfLine('r.late_fee', feeLine(LATE_FEE_LINE))
export const DAMAGE_FEE = keptOfLine('r.damage_fee', feeLine(DAMAGE_LINE))

const FEES_SQL = `
  WITH returns AS MATERIALIZED (
    SELECT COALESCE(r.customer_id, '') AS customer, ${LATE_FEE} AS lateFee, ${DAMAGE_FEE} AS damageFee, ${STILL_OWED} AS owed,
      r.damage_note IS NOT NULL OR r.damage_photo IS NOT NULL AS isDocumented
    FROM ${PAID_RETURNS} AND r.status = 'RETURNED')
  SELECT COUNT(*) AS returned, TOTAL(lateFee > 0) AS lateCount, TOTAL(lateFee) AS lateFees,
    TOTAL(damageFee > 0) AS damageCount, TOTAL(damageFee) AS damage,
    TOTAL(damageFee > 0 AND isDocumented) AS documented, TOTAL(owed) AS debt,
    COUNT(DISTINCT customer) FILTER (WHERE owed > 0) AS debtCount
  FROM returns`
