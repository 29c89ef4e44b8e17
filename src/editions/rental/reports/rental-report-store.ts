import type { Statements } from '../../../core/database/database'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { depositGivenBack } from '../../booking/deposits/kept-fee'
import type { RentalStatus } from '../rentals/rental-record'
import { IS_OPEN } from '../rentals/rental-store'
import {
  CLOSED_AT,
  CLOSED_IN_PERIOD,
  DAMAGE_FEE,
  keptOfLine,
  LATE_FEE,
  PAID_RETURNS,
  STILL_OWED,
} from './rental-fees-store'

interface RentalRow {
  id: string
  productId: string
  /** Of the item, as it was booked. */
  name: string
  customerId: string | null
  customerName: string | null
  qty: number
}

export interface EarnedRentalRow extends RentalRow {
  /** Less what was refunded of it. */
  rent: number
  returnedAt: number
}

export interface RentalFeeRow extends RentalRow {
  lateFee: number
  damageFee: number
  /** What is still owed of the kasbon at its return. */
  debt: number
}

export interface OpenRentalRow extends RentalRow {
  status: RentalStatus
  endAt: number
  deposit: number
  createdAt: number
}

export interface RentalLossRow extends RentalRow {
  status: 'LOST' | 'EXPIRED'
  rent: number
  deposit: number
  refunded: number
  at: number
}

export interface RentalUsageSpan {
  productId: string
  qty: number
  from: number
  to: number
}

export interface ClosedDepositTotals {
  count: number
  deposited: number
  refunded: number
}

/** Returned or lost in the period with a sale that stands, the earliest first. */
export function loadEarnedRentals(db: Statements, from: number, to: number): Promise<EarnedRentalRow[]> {
  return readSlicedRows<EarnedRentalRow>(db, { from, to }, EARNED_SQL, [], RETURN_TIMES)
}

/** The returns that were charged a fee or left a debt, the latest first. */
export function loadFeeRows(db: Statements, from: number, to: number): Promise<RentalFeeRow[]> {
  return db.getAll<RentalFeeRow>(FEES_SQL, [from, to])
}

export function loadOpenRentals(db: Statements): Promise<OpenRentalRow[]> {
  return db.getAll<OpenRentalRow>(OPEN_SQL)
}

/** The spans that meet the period. What is still open past its end is occupied until now. */
export async function loadRentalUsage(
  db: Statements,
  from: number,
  to: number,
  now: number,
): Promise<RentalUsageSpan[]> {
  const open = await db.getAll<RentalUsageSpan>(OPEN_USAGE_SQL, [now, to, from])
  // What was out in the period may have come back at any time since.
  const since = { from: from + 1, to: Number.MAX_SAFE_INTEGER }
  return [
    ...open,
    ...(await readSlicedRows<RentalUsageSpan>(db, since, CLOSED_USAGE_SQL, [to], RETURN_TIMES)),
  ]
}

export async function loadClosedDeposits(
  db: Statements,
  from: number,
  to: number,
): Promise<ClosedDepositTotals> {
  const totals = await db.getFirst<ClosedDepositTotals>(CLOSED_DEPOSIT_SQL, [from, to])
  return totals ?? { count: 0, deposited: 0, refunded: 0 }
}

/** The latest first; also a loss whose sale was canceled since. */
export function loadLossRows(db: Statements, from: number, to: number): Promise<RentalLossRow[]> {
  return db.getAll<RentalLossRow>(LOSS_SQL, [from, to])
}

const RENTAL = `r.id, r.product_id AS productId, r.name_snapshot AS name, r.customer_id AS customerId,
  (SELECT name FROM customers WHERE id = r.customer_id) AS customerName, r.qty`

const RETURN_TIMES = `SELECT ${CLOSED_AT} AS at FROM rentals r WHERE r.status = 'RETURNED'`

// A loss without a customer was billed no more than its deposit.
const BILLED_RENT = "IIF(r.status = 'LOST', MIN(r.rent_amount, o.grand_total), r.rent_amount)"

const EARNED_SQL = `
  SELECT ${RENTAL}, r.returned_at AS returnedAt, ${keptOfLine(BILLED_RENT, 'product_id = r.product_id')} AS rent
  FROM ${PAID_RETURNS} AND r.status IN ('RETURNED', 'LOST') ORDER BY r.returned_at`

const FEES_SQL = `
  SELECT ${RENTAL}, ${LATE_FEE} AS lateFee, ${DAMAGE_FEE} AS damageFee, ${STILL_OWED} AS debt
  FROM ${PAID_RETURNS} AND r.status = 'RETURNED' AND (lateFee > 0 OR damageFee > 0 OR debt > 0)
  ORDER BY ${CLOSED_AT} DESC`

const OPEN_SQL = `
  SELECT ${RENTAL}, r.status, r.end_at AS endAt, r.deposit_amount - r.deposit_refunded AS deposit,
    r.created_at AS createdAt
  FROM rentals r WHERE ${IS_OPEN} AND r.deleted_at IS NULL ORDER BY r.end_at`

const SPAN = 'r.product_id AS productId, r.qty, COALESCE(r.picked_up_at, r.start_at) AS "from"'

const OPEN_USAGE_SQL = `
  SELECT ${SPAN}, MAX(r.end_at, ?) AS "to" FROM rentals r
  WHERE ${IS_OPEN} AND r.deleted_at IS NULL AND "from" < ? AND "to" > ?`

const CLOSED_USAGE_SQL = `
  SELECT ${SPAN}, r.returned_at AS "to" FROM rentals r
  WHERE r.status IN ('RETURNED', 'LOST') AND "from" < ? AND ${CLOSED_IN_PERIOD}`

const GIVEN_BACK = depositGivenBack('r.deposit_amount')

const CLOSED_DEPOSIT_SQL = `
  SELECT COUNT(*) AS count, TOTAL(r.deposit_amount) AS deposited, TOTAL(${GIVEN_BACK}) AS refunded
  FROM rentals r
  WHERE r.status IN ('RETURNED', 'LOST', 'CANCELED', 'EXPIRED') AND r.deposit_amount > 0 AND ${CLOSED_IN_PERIOD}`

const LOSS_SQL = `
  SELECT ${RENTAL}, r.status, r.rent_amount AS rent, r.deposit_amount AS deposit,
    ${GIVEN_BACK} AS refunded, ${CLOSED_AT} AS at
  FROM rentals r WHERE r.status IN ('LOST', 'EXPIRED') AND ${CLOSED_IN_PERIOD} ORDER BY at DESC`
