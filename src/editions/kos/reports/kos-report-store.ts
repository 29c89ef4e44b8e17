import type { Statements } from '../../../core/database/database'
import type { DateRange } from '../../../core/format/dates'
import { HALF_DAY, storedDay } from '../../../core/format/day'
import { BILL_PAID_SQL, PAYING_ORDER_JOIN } from '../bills/bill-store'

export interface IncomeRow {
  at: number
  amount: number
}

export interface BilledRow extends IncomeRow {
  paid: number
}

interface KosHeldDeposit {
  id: string
  tenantName: string | null
  subject: string
  startDate: number
  held: number
}

interface KosClosedDeposits {
  count: number
  used: number
  refunded: number
}

/** What was paid on bills and not given back, from a deposit too; damage pays no bill. Round the sums. */
export function loadKosIncome(db: Statements, { from, to }: DateRange): Promise<IncomeRow[]> {
  return db.getAll<IncomeRow>(KOS_INCOME_SQL, [from, to])
}

/** The bills whose period begins in the range. */
export async function loadKosBilled(db: Statements, { from, to }: DateRange): Promise<BilledRow[]> {
  const rows = await db.getAll<BilledRow>(KOS_BILLED_SQL, [from - HALF_DAY, to - HALF_DAY])
  return rows.map((row) => ({ ...row, at: storedDay(row.at) }))
}

/** The largest first; a deposit that is used up is not among them. */
export async function loadHeldDeposits(db: Statements): Promise<KosHeldDeposit[]> {
  const rows = await db.getAll<KosHeldDeposit>(KOS_HELD_SQL)
  return rows.map((row) => ({ ...row, startDate: storedDay(row.startDate) }))
}

export async function loadClosedKosDeposits(
  db: Statements,
  { from, to }: DateRange,
): Promise<KosClosedDeposits> {
  const row = await db.getFirst<KosClosedDeposits>(KOS_CLOSED_DEPOSIT_SQL, [from, to])
  return row ?? { count: 0, used: 0, refunded: 0 }
}

const IS_PAID_IN = "IN ('SALE', 'KASBON_PAYMENT')"

/** A refund takes the same share of each payment `p` on its sale `o`. */
const KEPT_PAYMENT = `IIF(o.refunded_amount = 0, p.amount, p.amount * 1.0 * ${BILL_PAID_SQL} /
  (SELECT SUM(amount) FROM payments WHERE order_id = o.id AND type ${IS_PAID_IN}))`

// CROSS JOIN keeps the order of the tables: left to itself, the engine walks the period once for every sale.
const KOS_INCOME_SQL = `
  SELECT p.created_at AS at, ${KEPT_PAYMENT} AS amount FROM payments p CROSS JOIN orders o ON o.id = p.order_id AND o.status = 'PAID'
  WHERE p.type ${IS_PAID_IN} AND p.created_at >= ? AND p.created_at < ?
    AND EXISTS (SELECT 1 FROM bills b WHERE b.order_id = o.id)`

const KOS_BILLED_SQL = `
  SELECT b.period_start AS at, b.total AS amount, ${BILL_PAID_SQL} AS paid FROM bills b ${PAYING_ORDER_JOIN}
  WHERE b.status = 'OPEN' AND b.deleted_at IS NULL AND b.period_start >= ? AND b.period_start < ?`

const KOS_HELD_SQL = `
  SELECT k.id, c.name AS tenantName, k.subject_name AS subject, k.start_date AS startDate,
    k.deposit_amount - k.deposit_used - k.deposit_refunded AS held
  FROM contracts k LEFT JOIN customers c ON c.id = k.customer_id
  WHERE k.status = 'ACTIVE' AND k.deleted_at IS NULL AND held > 0 ORDER BY held DESC, k.start_date`

const KOS_CLOSED_DEPOSIT_SQL = `
  SELECT COUNT(*) AS count, TOTAL(deposit_used) AS used, TOTAL(deposit_refunded) AS refunded FROM contracts
  WHERE status = 'ENDED' AND deleted_at IS NULL AND ended_at >= ? AND ended_at < ?`
