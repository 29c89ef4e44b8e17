import { byName } from '../../../core/format/name-order'
import { daysOverdue } from '../../../customers/kasbon/credit-rules'
import { groupRows, sumOf } from '../../../reports/frame/row-sums'

/** A sale on credit that is not paid off. */
export interface TempoRow {
  customerId: string
  name: string
  phone: string | null
  creditLimit: number | null
  orderId: string
  number: string
  /** The note of the sale. */
  project: string | null
  balance: number
  total: number
  paidAt: number
  dueAt: number
}

interface Debt {
  owed: number
  sales: number
  nextDueAt: number
}

export interface TempoProject extends Debt {
  project: string | null
}

export interface TempoCustomer extends Debt, Pick<TempoRow, 'customerId' | 'name' | 'phone' | 'creditLimit'> {
  overdue: number
  /** Of the oldest sale that is due: 0 on its first day, null while none is. */
  lateDays: number | null
  overLimit: number
  projects: TempoProject[]
}

/** Who owes the most comes first. The rows stand in the order in which they fall due. */
export function tempoByCustomer(rows: readonly TempoRow[], now: number): TempoCustomer[] {
  return groupRows(rows, ({ customerId }) => customerId)
    .flatMap(([, sales]) => sales.slice(0, 1).map((first) => customerOf(first, sales, now)))
    .sort((a, b) => b.owed - a.owed || byName(a, b))
}

export function tempoTotals(customers: readonly TempoCustomer[]) {
  return {
    owed: sumOf(customers, 'owed'),
    overdue: sumOf(customers, 'overdue'),
    customers: customers.length,
    sales: sumOf(customers, 'sales'),
    overLimit: customers.filter(({ overLimit }) => overLimit > 0).length,
  }
}

function customerOf(
  { customerId, name, phone, creditLimit }: TempoRow,
  sales: readonly TempoRow[],
  now: number,
): TempoCustomer {
  const debt = debtOf(sales)
  const due = sales.filter(({ dueAt }) => now >= dueAt)
  return {
    customerId,
    name,
    phone,
    creditLimit,
    ...debt,
    overdue: sumOf(due, 'balance'),
    lateDays: due.length > 0 ? daysOverdue(debt.nextDueAt, now) : null,
    overLimit: creditLimit !== null && creditLimit > 0 ? Math.max(debt.owed - creditLimit, 0) : 0,
    projects: projectsOf(sales),
  }
}

/** A project keeps the spelling of its first sale; the sales without one come last. */
function projectsOf(sales: readonly TempoRow[]): TempoProject[] {
  return groupRows(sales, ({ project }) => (project ?? '').trim().toLowerCase())
    .map(([, rows]) => ({ project: rows[0]?.project?.trim() || null, ...debtOf(rows) }))
    .sort((a, b) => Number(a.project === null) - Number(b.project === null) || b.owed - a.owed)
}

function debtOf(sales: readonly TempoRow[]): Debt {
  return {
    owed: sumOf(sales, 'balance'),
    sales: sales.length,
    nextDueAt: sales.reduce((first, { dueAt }) => Math.min(first, dueAt), Infinity),
  }
}

/** Days of credit that building-materials shops offer. */
const TEMPO_DAYS: readonly number[] = [7, 14, 30, 45, 60]

/** The usual terms with the shop's own among them. */
export function tempoDayChoices(days: number): number[] {
  const own = Math.round(days)
  return [...new Set([...TEMPO_DAYS, ...(own > 0 ? [own] : [])])].sort((a, b) => a - b)
}
