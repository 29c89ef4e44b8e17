import { insertColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { searchPattern } from '../../core/database/search-pattern'
import { openShiftId } from '../../core/shop/open-shift-store'
import type { MoneyMethod } from '../../core/shop/payment-methods'
import { MATCHES_SEARCH } from '../customer-search'
import { allocatePayment, type CreditMode, creditCheck, termOf } from './credit-rules'

export interface OpenDebt {
  orderId: string
  number: string
  balanceDue: number
  grandTotal: number
  paidAt: number
  dueAt: number
}

export interface CustomerWithBalance {
  id: string
  name: string
  phone: string | null
  balance: number
  /** When the first of the open debts falls due; null without any. */
  oldestDueAt: number | null
}

export interface KasbonPayment {
  id: string
  amount: number
  method: string
  createdAt: number
}

export interface KasbonPaymentInput {
  customerId: string
  amount: number
  method: MoneyMethod
  userId: string | null
  /** The shop's term, for debts without a due time of their own. */
  termDays?: number
}

export interface KasbonPaymentResult {
  applied: number
  /** What found no debt. Nothing is kept of it, so the user must be told. */
  unapplied: number
}

export interface CreditCheckResult {
  state: 'ok' | 'warn' | 'block'
  /** What the new kasbon takes the customer past the limit. */
  over: number
  limit: number | null
  /** Before the new kasbon. */
  owed: number
}

const DEFAULT_TERM_DAYS = 14

/** A sale on which something is still owed; `order` is the name of its table in the statement. */
export function openDebt(order: string): string {
  // The plus keeps the status from choosing the index: that would read every paid sale of the shop.
  return `+${order}.status = 'PAID' AND ${order}.balance_due > 0 AND ${order}.deleted_at IS NULL`
}

const OPEN_DEBT = openDebt('orders')

export async function customerBalance(db: Statements, customerId: string): Promise<number> {
  const row = await db.getFirst<{ balance: number }>(
    `SELECT COALESCE(SUM(balance_due), 0) AS balance FROM orders WHERE customer_id = ? AND ${OPEN_DEBT}`,
    [customerId],
  )
  return row?.balance ?? 0
}

/** The oldest first. */
export function listOpenDebts(
  db: Statements,
  customerId: string,
  termDays = DEFAULT_TERM_DAYS,
): Promise<OpenDebt[]> {
  return db.getAll<OpenDebt>(
    `SELECT id AS orderId, number, balance_due AS balanceDue, grand_total AS grandTotal, paid_at AS paidAt,
       COALESCE(due_at, paid_at + ?2) AS dueAt
     FROM orders WHERE customer_id = ?1 AND ${OPEN_DEBT} ORDER BY paid_at, number`,
    [customerId, termOf(termDays)],
  )
}

/** The newest first. A payment that cleared several debts is one row for each. */
export function listKasbonPayments(db: Statements, customerId: string): Promise<KasbonPayment[]> {
  return db.getAll<KasbonPayment>(
    `SELECT id, amount, method, created_at AS createdAt FROM payments
     WHERE customer_id = ? AND type = 'KASBON_PAYMENT' ORDER BY created_at DESC, rowid DESC`,
    [customerId],
  )
}

/** Those who owe the most first. */
export function listCustomersWithBalance(
  db: Statements,
  search = '',
  termDays = DEFAULT_TERM_DAYS,
): Promise<CustomerWithBalance[]> {
  return db.getAll<CustomerWithBalance>(
    `SELECT customers.id, name, phone, COALESCE(SUM(balance_due), 0) AS balance,
       MIN(COALESCE(due_at, paid_at + ?2)) AS oldestDueAt
     FROM customers LEFT JOIN orders ON customer_id = customers.id AND ${OPEN_DEBT}
     WHERE ${MATCHES_SEARCH} GROUP BY customers.id ORDER BY balance DESC, name COLLATE NOCASE`,
    [searchPattern(search), termOf(termDays)],
  )
}

/** Whether a new kasbon takes the customer past the limit. In a sale it reads through its transaction. */
export async function kasbonCreditCheck(
  db: Statements,
  customerId: string,
  amount: number,
  mode: CreditMode,
): Promise<CreditCheckResult> {
  if (mode === 'OFF') return { state: 'ok', over: 0, limit: null, owed: 0 }
  const customer = await db.getFirst<{ creditLimit: number | null }>(
    'SELECT credit_limit AS creditLimit FROM customers WHERE id = ? AND deleted_at IS NULL',
    [customerId],
  )
  const limit = customer?.creditLimit ?? null
  const owed = await customerBalance(db, customerId)
  return { ...creditCheck(mode, limit, owed, amount), limit, owed }
}

/** Pays the debts that fall due first, then the oldest; cash belongs to the drawer of the open shift. */
export function receiveKasbonPayment(
  db: ShopDatabase,
  { customerId, amount, method, userId, termDays }: KasbonPaymentInput,
): Promise<KasbonPaymentResult> {
  return inTransaction(db, async (tx) => {
    const debts = await listOpenDebts(tx, customerId, termDays)
    // Whoever pays what a reminder calls late is no longer late.
    debts.sort((a, b) => a.dueAt - b.dueAt)
    const { allocations, applied, unapplied } = allocatePayment(
      debts.map(({ orderId, balanceDue }) => ({ id: orderId, balanceDue })),
      amount,
    )
    const now = Date.now()
    const shiftId = await openShiftId(tx)
    for (const { id: orderId, amount: part } of allocations) {
      await tx.run(
        `UPDATE orders SET balance_due = balance_due - ?1, paid_amount = paid_amount + ?1, updated_at = ?2
         WHERE id = ?3`,
        [part, now, orderId],
      )
      await insertColumns(tx, 'payments', {
        id: newId(),
        type: 'KASBON_PAYMENT',
        method,
        amount: part,
        order_id: orderId,
        customer_id: customerId,
        shift_id: shiftId,
        user_id: userId,
        created_at: now,
      })
    }
    return { applied, unapplied }
  })
}
