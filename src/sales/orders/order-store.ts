import type { Statements } from '../../core/database/database'
import { searchPattern } from '../../core/database/search-pattern'
import { startOfDay } from '../../core/format/day'
import { matchesCustomer } from '../../customers/customer-search'
import { saleMethods } from './order-payments'

export type OrderStatus = 'PAID' | 'CANCELED'
export type RefundStatus = 'PARTIAL' | 'FULL'

export interface OrderListRow {
  id: string
  number: string
  grandTotal: number
  /** The main one first; none only where the sale has no method. */
  methods: string[]
  balanceDue: number
  paidAt: number
  customerName: string | null
  itemCount: number
  status: OrderStatus
  refundedAmount: number
  refundStatus: RefundStatus | null
}

interface OrderListOptions {
  limit?: number
  /** Paid at or after. */
  from?: number
  /** Paid before. */
  to?: number
  /** A part of the sale's number, or of the customer's name or phone number. */
  search?: string
}

/** The newest sales first. */
export async function listOrders(
  db: Statements,
  { limit = 100, from = 0, to = Number.MAX_SAFE_INTEGER, search = '' }: OrderListOptions = {},
): Promise<OrderListRow[]> {
  type Row = Omit<OrderListRow, 'methods'> & { paymentMethod: string | null; paid: string | null }
  const rows = await db.getAll<Row>(LIST_ORDERS_SQL, [from, to, searchPattern(search), limit])
  return rows.map(({ paymentMethod, paid, ...order }) => ({
    ...order,
    methods: saleMethods(paymentMethod, paid?.split(',') ?? []),
  }))
}

/** What today's sales came to, refunds taken off; what came back whole was not sold. */
export async function todaySummary(
  db: Statements,
  date = new Date(),
): Promise<{ orders: number; revenue: number }> {
  const row = await db.getFirst<{ orders: number; revenue: number }>(
    `SELECT COUNT(*) AS orders, COALESCE(SUM(grand_total - refunded_amount), 0) AS revenue FROM orders
     WHERE status = 'PAID' AND paid_at >= ? AND deleted_at IS NULL AND grand_total > refunded_amount`,
    [startOfDay(date)],
  )
  return row ?? { orders: 0, revenue: 0 }
}

export async function hasAnySale(db: Statements): Promise<boolean> {
  const row = await db.getFirst(
    "SELECT 1 FROM orders WHERE status IN ('PAID', 'CANCELED') AND deleted_at IS NULL LIMIT 1",
  )
  return row !== null
}

const newestOf = (status: OrderStatus) => `
  SELECT o.id, o.paid_at, o.number FROM orders o
  WHERE o.status = '${status}' AND o.deleted_at IS NULL AND o.paid_at >= ?1 AND o.paid_at < ?2
    AND (?3 = '%%' OR o.number LIKE ?3 OR o.customer_id IN (
      SELECT c.id FROM customers c WHERE ${matchesCustomer('c', '?3')}))`

// Each half comes sorted from its index, so that a short list reads little of years of sales.
const LIST_ORDERS_SQL = `
  SELECT o.id, o.number, o.grand_total AS grandTotal, o.payment_method AS paymentMethod,
    o.balance_due AS balanceDue, o.paid_at AS paidAt, c.name AS customerName,
    (SELECT GROUP_CONCAT(method) FROM (
      SELECT method FROM payments WHERE order_id = o.id AND +type = 'SALE' ORDER BY amount DESC)) AS paid,
    (SELECT ROUND(COALESCE(SUM(i.qty), 0), 3) FROM order_items i WHERE i.order_id = o.id) AS itemCount,
    o.status, o.refunded_amount AS refundedAmount, o.refund_status AS refundStatus
  FROM (${newestOf('PAID')} UNION ALL ${newestOf('CANCELED')} ORDER BY 2 DESC, 3 DESC LIMIT ?4) newest
  JOIN orders o ON o.id = newest.id LEFT JOIN customers c ON c.id = o.customer_id
  ORDER BY o.paid_at DESC, o.number DESC`
