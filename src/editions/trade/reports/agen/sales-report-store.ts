/*
 * Reads the sales figures for deliveries, customers and walk-ins from the database. The queries
 * bound to a period go through readSlicedRows, which returns them in slices, so a customer or a
 * total can arrive in several parts that are put together here. The last purchases take another
 * path: customer ids first, then the matching sales by id, with no period.
 */
import type { Statements } from '../../../../core/database/database'
import type { DateRange } from '../../../../core/format/dates'
import { mergeRows, sumOf } from '../../../../reports/frame/row-sums'
import { readByIds, readSlicedRows } from '../../../../reports/frame/steady-reading'
import { NET_TOTAL, REMAINING_LINE_VALUE, SOLD_IN_WINDOW } from '../../../../reports/overview/sql-pieces'
import { DELIVERY_FEE_NAME } from '../../sale/delivery-rules'
import type { CustomerLastRow, CustomerSalesRow } from './customer-figures'
import type { DeliveredSale } from './delivery-figures'

interface WalkInTotals {
  orders: number
  revenue: number
}

/** By the time of the payment, not of the delivery. */
export function loadDeliveryRows(db: Statements, range: DateRange): Promise<DeliveredSale[]> {
  // The order follows the placeholders in DELIVERY_ROWS_SQL: the first is compared with =, the
  // second with LIKE. Together they match the bare fee name and the fee name followed by " ·" and
  // more text.
  const feeNames = [DELIVERY_FEE_NAME, `${DELIVERY_FEE_NAME} ·%`]
  return readSlicedRows<DeliveredSale>(db, range, DELIVERY_ROWS_SQL, feeNames)
}

/** Customers who were deleted since are among them. */
export async function loadCustomerSales(db: Statements, range: DateRange): Promise<CustomerSalesRow[]> {
  const slices = await readSlicedRows<CustomerSalesRow>(db, range, CUSTOMER_SALES_SQL)
  // The slices come oldest first: a customer's first has their first sale, and their last the last.
  const lastAt = new Map(slices.map((row) => [row.customerId, row.lastAt]))
  // A customer with 2 orders in one slice and 1 in a later one comes out with 3 orders, the
  // revenue of both and the later slice's lastAt.
  return mergeRows(slices, (row) => row.customerId, ['orders', 'revenue']).map((row) => ({
    ...row,
    lastAt: lastAt.get(row.customerId) ?? row.lastAt,
  }))
}

export async function loadWalkIn(db: Statements, range: DateRange): Promise<WalkInTotals> {
  // An aggregate without GROUP BY gives one row even when no sale matches, with zeros in it, so
  // quiet slices add nothing to the sums.
  const slices = await readSlicedRows<WalkInTotals>(db, range, WALKIN_SQL)
  return { orders: sumOf(slices, 'orders'), revenue: sumOf(slices, 'revenue') }
}

/** Every customer who has ever bought, whatever the period. */
export async function loadCustomerLast(db: Statements): Promise<CustomerLastRow[]> {
  // Deleted customers are left out here, unlike in loadCustomerSales.
  const customers = await db.getAll<{ id: string }>('SELECT id FROM customers WHERE deleted_at IS NULL')
  const ids = customers.map(({ id }) => id)
  return readByIds<CustomerLastRow>(db, ids, CUSTOMER_LAST_SQL)
}

// A "+" keeps the engine off an index that would have it read every sale, or every custom line.
const DELIVERY_ROWS_SQL = `
  SELECT o.delivery_courier AS courier, o.delivery_status AS status, o.delivery_failed_at AS failedAt,
    o.delivery_attempts AS attempts, o.delivery_slot AS slot, o.paid_at AS paidAt,
    (SELECT TOTAL(${REMAINING_LINE_VALUE}) FROM order_items i
      WHERE i.order_id = o.id AND +i.product_id IS NULL AND (i.name_snapshot = ? OR i.name_snapshot LIKE ?)) AS fee
  FROM orders o WHERE +o.delivery_status IS NOT NULL AND ${SOLD_IN_WINDOW}`

/**
 * Sales are grouped before the names are joined. The join also drops the group without a customer
 * id, which WALKIN_SQL counts instead.
 */
const CUSTOMER_SALES_SQL = `
  SELECT sold.*, c.name FROM (
    SELECT o.customer_id AS customerId, COUNT(*) AS orders, TOTAL(${NET_TOTAL}) AS revenue,
      MIN(o.paid_at) AS firstAt, MAX(o.paid_at) AS lastAt
    FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY +o.customer_id
  ) sold CROSS JOIN customers c ON c.id = sold.customerId`

const WALKIN_SQL = `
  SELECT COUNT(*) AS orders, TOTAL(${NET_TOTAL}) AS revenue
  FROM orders o WHERE +o.customer_id IS NULL AND ${SOLD_IN_WINDOW}`

/**
 * The ids arrive as one JSON array. Customers without a paid sale of a net total above 0 give no
 * row at all, rather than a row with zero orders.
 */
const CUSTOMER_LAST_SQL = `
  SELECT c.id AS customerId, c.name, MAX(o.paid_at) AS lastAt, COUNT(*) AS orders
  FROM customers c CROSS JOIN orders o ON o.customer_id = c.id
  WHERE c.id IN (SELECT value FROM json_each(?))
    AND +o.status = 'PAID' AND o.deleted_at IS NULL AND ${NET_TOTAL} > 0
  GROUP BY c.id`
