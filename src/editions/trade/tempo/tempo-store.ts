import type { Statements } from '../../../core/database/database'
import { termOf } from '../../../customers/kasbon/credit-rules'
import { openDebt } from '../../../customers/kasbon/kasbon-store'
import type { TempoRow } from './tempo-rules'

/** However old they are. `dueDays` is the term of a sale that has no due date of its own. */
export function loadTempoRows(db: Statements, dueDays: number): Promise<TempoRow[]> {
  return db.getAll<TempoRow>(TEMPO_ROWS_SQL, [termOf(dueDays)])
}

// The plus keeps the engine on the index of open debts; that of the status holds all years.
const TEMPO_ROWS_SQL = `
  SELECT c.id AS customerId, c.name, c.phone, c.credit_limit AS creditLimit, o.id AS orderId, o.number,
    o.note AS project, o.balance_due AS balance, o.grand_total AS total, o.paid_at AS paidAt,
    COALESCE(o.due_at, o.paid_at + ?) AS dueAt
  FROM orders o CROSS JOIN customers c ON c.id = o.customer_id
  WHERE ${openDebt('o')}
  ORDER BY dueAt, o.number`
