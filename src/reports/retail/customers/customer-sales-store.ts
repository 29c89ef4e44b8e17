import type { Statements } from '../../../core/database/database'
import { mergeRows, sumOf } from '../../frame/row-sums'
import { readByIds, readSlicedRows } from '../../frame/steady-reading'
import { NET_TOTAL, SOLD_IN_WINDOW } from '../../overview/sql-pieces'

/** A live customer who bought in the period. */
export interface CustomerSalesRow {
  id: string
  name: string
  orders: number
  spend: number
  lastAt: number
  /** Of all times; a sale that was all refunded is not the first. */
  firstAt: number
}

interface CustomerShare {
  orders: number
  /** Deleted customers included. */
  withCustomer: number
}

export async function loadCustomerSales(
  db: Statements,
  from: number,
  to: number,
): Promise<CustomerSalesRow[]> {
  const buyers = await loadBuyers(db, from, to)
  const firsts = await readByIds<{ id: string; firstAt: number | null }>(
    db,
    buyers.map(({ id }) => id),
    FIRST_SALES_SQL,
  )
  const firstAt = new Map(firsts.map((row) => [row.id, row.firstAt]))
  return buyers.map((buyer) => ({ ...buyer, firstAt: firstAt.get(buyer.id) ?? buyer.lastAt }))
}

/** The same without a look at earlier times. */
export async function loadBuyers(db: Statements, from: number, to: number): Promise<Buyer[]> {
  const rows = await readSlicedRows<Buyer>(db, { from, to }, CUSTOMERS_SQL)
  // Reversed, the row of the latest slice comes first and gives the time.
  return mergeRows(rows.reverse(), ({ id }) => id, ['orders', 'spend'])
}

export async function loadCustomerShare(db: Statements, from: number, to: number): Promise<CustomerShare> {
  const rows = await readSlicedRows<CustomerShare>(db, { from, to }, CUSTOMER_SHARE_SQL)
  return { orders: sumOf(rows, 'orders'), withCustomer: sumOf(rows, 'withCustomer') }
}

type Buyer = Omit<CustomerSalesRow, 'firstAt'>

// The order of the cross join, and each plus, keep the engine to the index that reads the fewest sales.
const CUSTOMERS_SQL = `
  SELECT c.id, c.name, COUNT(*) AS orders, SUM(${NET_TOTAL}) AS spend, MAX(o.paid_at) AS lastAt
  FROM orders o CROSS JOIN customers c ON c.id = +o.customer_id
  WHERE ${SOLD_IN_WINDOW} AND c.deleted_at IS NULL GROUP BY c.id`

const FIRST_SALES_SQL = `
  SELECT buyer.value AS id, (SELECT MIN(o.paid_at) FROM orders o WHERE o.customer_id = buyer.value
    AND +o.status = 'PAID' AND o.deleted_at IS NULL AND ${NET_TOTAL} > 0) AS firstAt
  FROM json_each(?) buyer`

const CUSTOMER_SHARE_SQL = `
  SELECT COUNT(*) AS orders, COUNT(o.customer_id) AS withCustomer FROM orders o WHERE ${SOLD_IN_WINDOW}`
