import { insertColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { storedDay } from '../../../core/format/day'
import type { SqlValue } from '../../../platform/sqlite/statement'
import { isEditable, isLocked } from '../billing/bill-state'
import { KosError } from '../kos-error'
import { cleanLine, lineAmount } from './bill-lines'
import type { BillPayment, KosBill, KosBillDetail, KosBillLine, NewBillLine } from './bill-types'

/**
 * True of an order `o` that pays its bill. A canceled one pays nothing, nor does one that was returned whole before
 * it was paid off: a refund took the last of its debt, with no payment after it. Its free lines are never returned.
 */
const PAYS_BILL_SQL = `o.status = 'PAID' AND NOT (o.refunded_amount >= o.grand_total AND EXISTS (
  SELECT 1 FROM refunds r LEFT JOIN payments p ON p.order_id = r.order_id
    AND IIF(p.type = 'REFUND', p.note = r.number AND p.amount = r.amount, p.created_at > r.created_at)
  WHERE r.order_id = o.id AND p.id IS NULL))`

/** Gives bill `b` the order `o` that pays it. */
export const PAYING_ORDER_JOIN = `LEFT JOIN orders o ON o.id = b.order_id AND ${PAYS_BILL_SQL}`

/**
 * The one definition of what is paid on a bill, after `PAYING_ORDER_JOIN`. A refund lowers the debt first, and
 * only the rest of it takes back what was paid.
 */
export const BILL_PAID_SQL = 'COALESCE(MAX(o.grand_total - o.refunded_amount - o.balance_due, 0), 0)'

/** What an open bill still owes, as `payableOf` tells it. */
export const BILL_OWED_SQL = 'COALESCE(o.balance_due, b.total)'

/** True of a row of `bills` on which no money is booked. */
export const IS_EDITABLE_SQL = `bills.status = 'OPEN' AND bills.deleted_at IS NULL
  AND NOT EXISTS (SELECT 1 FROM orders o WHERE o.id = bills.order_id AND ${PAYS_BILL_SQL})`

export async function getBill(db: Statements, id: string): Promise<KosBillDetail | null> {
  const [bill] = await listBills(db, 'b.id = ?', [id])
  if (!bill) return null
  const orderId = isLocked(bill) ? bill.orderId : null
  const [lines, payments, order] = await Promise.all([
    listBillLines(db, id),
    db.getAll<BillPayment>(BILL_PAYMENTS_SQL, [orderId]),
    db.getFirst<{ number: string }>('SELECT number FROM orders WHERE id = ?', [orderId]),
  ])
  return { bill, lines, payments, orderNumber: order?.number ?? null }
}

export function listBillLines(db: Statements, billId: string): Promise<KosBillLine[]> {
  return db.getAll<KosBillLine>(
    'SELECT id, kind, name, qty, unit, price, amount FROM bill_lines WHERE bill_id = ? ORDER BY sort, rowid',
    [billId],
  )
}

/** Of any status, the latest period first. */
export function contractBills(db: Statements, contractId: string): Promise<KosBill[]> {
  return listBills(db, 'b.contract_id = ? ORDER BY b.period_start DESC', [contractId])
}

/** By due date, which puts the late ones first. */
export function listUnpaidBills(db: Statements): Promise<KosBill[]> {
  return listBills(db, `b.status = 'OPEN' AND ${BILL_OWED_SQL} > 0 ORDER BY b.due_at, c.name COLLATE NOCASE`)
}

/** The latest period first. */
export function listPaidBills(db: Statements): Promise<KosBill[]> {
  return listBills(db, `b.status = 'OPEN' AND ${BILL_OWED_SQL} <= 0 ORDER BY b.period_start DESC`)
}

export async function addBillLine(db: ShopDatabase, billId: string, typed: NewBillLine): Promise<void> {
  const line = cleanLine(typed)
  if (!line) throw new KosError('invalid')
  await editBill(db, billId, (tx) => insertBillLine(tx, billId, line))
}

export function removeBillLine(db: ShopDatabase, billId: string, lineId: string): Promise<void> {
  return editBill(db, billId, (tx) =>
    tx.run('DELETE FROM bill_lines WHERE id = ? AND bill_id = ?', [lineId, billId]),
  )
}

/** Its period is never billed again. */
export function voidBill(db: ShopDatabase, billId: string): Promise<void> {
  return editBill(db, billId, (tx) => tx.run("UPDATE bills SET status = 'VOID' WHERE id = ?", [billId]))
}

export async function markBillReminded(db: Statements, billId: string, dueAt: number): Promise<void> {
  await db.run('UPDATE bills SET reminded_for = ? WHERE id = ?', [dueAt, billId])
}

/** Behind the bill's other lines. Its total is the caller's to keep. */
export async function insertBillLine(tx: Statements, billId: string, line: NewBillLine): Promise<void> {
  const { kind, name, qty, unit, price } = line
  const last = await tx.getFirst<{ sort: number | null }>(
    'SELECT MAX(sort) AS sort FROM bill_lines WHERE bill_id = ?',
    [billId],
  )
  await insertColumns(tx, 'bill_lines', {
    id: newId(),
    bill_id: billId,
    kind,
    name,
    qty,
    unit,
    price,
    amount: lineAmount(qty, price),
    sort: (last?.sort ?? -1) + 1,
  })
}

export async function refreshTotalWithin(tx: Statements, billId: string, now: number): Promise<void> {
  await tx.run(REFRESH_TOTAL_SQL, [billId, now])
}

function editBill(db: ShopDatabase, billId: string, edit: (tx: Statements) => Promise<unknown>) {
  return inTransaction(db, async (tx) => {
    const [bill] = await listBills(tx, 'b.id = ?', [billId])
    if (!bill) throw new KosError('not-found')
    if (!isEditable(bill)) throw new KosError('paid')
    await edit(tx)
    await refreshTotalWithin(tx, billId, Date.now())
  })
}

async function listBills(db: Statements, condition: string, params: SqlValue[] = []): Promise<KosBill[]> {
  const rows = await db.getAll<KosBill>(
    `${BILL_SELECT_SQL} WHERE b.deleted_at IS NULL AND ${condition}`,
    params,
  )
  return rows.map((row) => ({
    ...row,
    periodStart: storedDay(row.periodStart),
    periodEnd: storedDay(row.periodEnd),
    dueAt: storedDay(row.dueAt),
    remindedFor: row.remindedFor === null ? null : storedDay(row.remindedFor),
  }))
}

const BILL_SELECT_SQL = `
  SELECT b.id, b.contract_id AS contractId, b.customer_id AS customerId, c.name AS tenantName,
    c.phone AS tenantPhone, b.subject_name AS subject, b.period_key AS periodKey, b.period_start AS periodStart,
    b.period_end AS periodEnd, b.due_at AS dueAt, b.total, b.status, b.order_id AS orderId,
    o.balance_due AS orderBalance, b.reminded_for AS remindedFor, ${BILL_PAID_SQL} AS paid,
    COALESCE(o.refunded_amount, 0) AS refunded
  FROM bills b ${PAYING_ORDER_JOIN} LEFT JOIN customers c ON c.id = b.customer_id`

const BILL_PAYMENTS_SQL = `
  SELECT created_at AS at, method, amount, note FROM payments
  WHERE order_id = ? AND type IN ('SALE', 'KASBON_PAYMENT') ORDER BY created_at, rowid`

const REFRESH_TOTAL_SQL = `
  UPDATE bills SET updated_at = ?2, total = (
    SELECT MAX(COALESCE(SUM(CASE kind WHEN 'DISCOUNT' THEN -amount ELSE amount END), 0), 0)
    FROM bill_lines WHERE bill_id = ?1
  ) WHERE id = ?1`
