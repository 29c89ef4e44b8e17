import type { Statements } from '../../core/database/database'
import { type AgingTotals, agingTotals, daysOverdue, termOf } from '../../customers/kasbon/credit-rules'
import { openDebt } from '../../customers/kasbon/kasbon-store'
import { groupRows, sumOf } from '../frame/row-sums'

interface KasbonReceivables {
  total: number
  buckets: AgingTotals
  /** The ten customers who are longest overdue, with what is past its date. */
  overdue: { customerId: string; name: string; amount: number; days: number }[]
}

/** `termDays` is the term of the debts that have no due date of their own. */
export async function loadKasbonReceivables(
  db: Statements,
  now = Date.now(),
  termDays = 14,
): Promise<KasbonReceivables> {
  const debts = await db.getAll<Debt>(DEBTS_SQL, [termOf(termDays)])
  const late = debts.filter(({ dueAt }) => dueAt <= now)
  const overdue = groupRows(late, (debt) => debt.customerId).map(([customerId, own]) => ({
    customerId,
    name: own[0]?.name ?? '',
    amount: sumOf(own, 'balanceDue'),
    days: own.reduce((most, { dueAt }) => Math.max(most, daysOverdue(dueAt, now)), 0),
  }))
  return {
    total: sumOf(debts, 'balanceDue'),
    buckets: agingTotals(debts, now),
    overdue: overdue.sort((a, b) => b.days - a.days || b.amount - a.amount).slice(0, 10),
  }
}

interface Debt {
  customerId: string
  name: string
  balanceDue: number
  dueAt: number
}

// The plus keeps the engine to the index of the few open debts.
const DEBTS_SQL = `
  SELECT c.id AS customerId, c.name, o.balance_due AS balanceDue, COALESCE(o.due_at, o.paid_at + ?) AS dueAt
  FROM orders o CROSS JOIN customers c ON c.id = o.customer_id
  WHERE ${openDebt('o')}`
