import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { NET_LINE_VALUE, REMAINING_LINE_VALUE, SOLD_IN_WINDOW } from '../../../reports/overview/sql-pieces'
import { DELIVERY_FEE_NAME } from '../sale/delivery-rules'
import type { NoteRow, UnitSalesRow } from './building-figures'

/** One row for each product, unit and factor; what was all refunded has none. */
export async function loadUnitSales(db: Statements, from: number, to: number): Promise<UnitSalesRow[]> {
  const rows = await readSlicedRows<UnitSalesRow>(db, { from, to }, UNIT_SALES_SQL)
  const keyOf = ({ productId, factor, unit }: UnitSalesRow) => `${productId} ${factor} ${unit}`
  return mergeRows(rows, keyOf, ['qty', 'revenue', 'orders']).filter(({ qty }) => roundQty(qty) > 0)
}

/** By the time of payment, not of delivery; the newest first. */
export async function loadNoteRows(db: Statements, from: number, to: number): Promise<NoteRow[]> {
  return (await readSlicedRows<NoteRow>(db, { from, to }, NOTE_ROWS_SQL)).reverse()
}

// CROSS JOIN keeps the order of the tables: the slice's few sales first, not a product's whole history.
const UNIT_SALES_SQL = `
  SELECT s.productId, COALESCE(p.name, s.name) AS name, s.unit, s.factor, COALESCE(p.unit, s.unit) AS baseUnit,
    s.qty, s.revenue, s.orders
  FROM (
    SELECT i.product_id AS productId, MAX(i.name_snapshot) AS name,
      COALESCE(NULLIF(i.unit_snapshot, ''), 'pcs') AS unit, i.unit_factor AS factor,
      TOTAL(i.qty - i.refunded_qty) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue, COUNT(DISTINCT o.rowid) AS orders
    FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
    WHERE ${SOLD_IN_WINDOW} AND i.product_id IS NOT NULL GROUP BY productId, unit, factor
  ) s LEFT JOIN products p ON p.id = s.productId`

// The plus keeps the engine from looking through all custom lines for each sale.
const NOTE_ROWS_SQL = `
  SELECT o.id AS orderId, o.number, c.name AS customer, o.delivery_address AS address, o.delivery_status AS status,
    o.paid_at AS paidAt, o.delivered_at AS deliveredAt, COALESCE(n.driver, o.delivery_courier) AS driver,
    n.number AS noteNumber, n.vehicle_plate AS plate, n.issued_at AS issuedAt,
    (SELECT TOTAL(${REMAINING_LINE_VALUE}) FROM order_items i
      WHERE i.order_id = o.id AND +i.product_id IS NULL
        AND (i.name_snapshot = '${DELIVERY_FEE_NAME}' OR i.name_snapshot LIKE '${DELIVERY_FEE_NAME} ·%')) AS fee
  FROM orders o LEFT JOIN customers c ON c.id = o.customer_id
    LEFT JOIN delivery_notes n ON n.order_id = o.id AND n.deleted_at IS NULL
  WHERE ${SOLD_IN_WINDOW} AND o.delivery_status IS NOT NULL ORDER BY o.paid_at, o.number`
