import type { Statements } from '../../core/database/database'
import { searchPattern } from '../../core/database/search-pattern'
import { startOfDay } from '../../core/format/day'
import { matchesCustomer } from '../../customers/customer-search'
import { saleMethods } from './order-payments'
import { type OrderView, PLAIN_ORDER_VIEW } from './order-view'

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

interface OrderListOptions extends Partial<OrderView> {
  limit?: number
  /** Paid at or after. */
  from?: number
  /** Paid before. */
  to?: number
  /** A part of the sale's number, or of the customer's name or phone number. */
  search?: string
}

/** The newest sales first, unless another order is asked for. */
export async function listOrders(
  db: Statements,
  { limit = 100, from = 0, to = Number.MAX_SAFE_INTEGER, search = '', ...view }: OrderListOptions = {},
): Promise<OrderListRow[]> {
  type Row = Omit<OrderListRow, 'methods'> & { paymentMethod: string | null; paid: string | null }
  const rows = await db.getAll<Row>(listSql({ ...PLAIN_ORDER_VIEW, ...view }), [
    from,
    to,
    searchPattern(search),
    limit,
  ])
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

const salesWhere = (condition: string, paidAt = 'o.paid_at') => `
  SELECT o.id, o.paid_at AS paidAt, o.number, o.grand_total AS grandTotal FROM orders o
  WHERE ${condition} AND o.deleted_at IS NULL AND ${paidAt} >= ?1 AND ${paidAt} < ?2
    AND (?3 = '%%' OR o.number LIKE ?3 OR o.customer_id IN (
      SELECT c.id FROM customers c WHERE ${matchesCustomer('c', '?3')}))`

// Each half comes sorted from its index, so that a short list reads little of years of sales. Open debts and refunds
// are few: a plus keeps the engine from looking for them among all sales by their dates.
const FILTERS: Record<OrderView['filter'], string> = {
  all: `${salesWhere("o.status = 'PAID'")} UNION ALL ${salesWhere("o.status = 'CANCELED'")}`,
  completed: salesWhere("o.status = 'PAID'"),
  debt: salesWhere("+o.status = 'PAID' AND o.balance_due > 0", '+o.paid_at'),
  refunded: salesWhere(
    'o.refund_status IS NOT NULL AND o.id IN (SELECT order_id FROM refunds)',
    '+o.paid_at',
  ),
  canceled: salesWhere("o.status = 'CANCELED'"),
}

const SORTS: Record<OrderView['sort'], string> = {
  newest: 'paidAt DESC, number DESC',
  oldest: 'paidAt, number',
  totalDesc: 'grandTotal DESC, paidAt DESC, number DESC',
  totalAsc: 'grandTotal, paidAt DESC, number DESC',
}

const listSql = ({ filter, sort }: OrderView) => `
  SELECT o.id, listed.number AS number, listed.grandTotal, o.payment_method AS paymentMethod,
    o.balance_due AS balanceDue, listed.paidAt, c.name AS customerName,
    (SELECT GROUP_CONCAT(method) FROM (
      SELECT method FROM payments WHERE order_id = o.id AND +type = 'SALE' ORDER BY amount DESC)) AS paid,
    (SELECT ROUND(COALESCE(SUM(i.qty), 0), 3) FROM order_items i WHERE i.order_id = o.id) AS itemCount,
    o.status, o.refunded_amount AS refundedAmount, o.refund_status AS refundStatus
  FROM (${FILTERS[filter]} ORDER BY ${SORTS[sort]} LIMIT ?4) listed
  JOIN orders o ON o.id = listed.id LEFT JOIN customers c ON c.id = o.customer_id
  ORDER BY ${SORTS[sort]}`
