/*
 * Lists the sales of a period for export, each with the methods that paid it. For each slice it
 * reads the orders first, then the payments of split sales and of those paid partly from held
 * money, and joins them by order id. The three queries share one filter and one pair of
 * parameters, so the payments belong to the orders listed.
 */
import type { Statements } from '../../core/database/database'
import { saleMethods } from '../../sales/orders/order-payments'
import { groupRows } from '../frame/row-sums'
import { readSlices } from '../frame/steady-reading'
import { HELD_PAYMENTS } from './sql-pieces'

export interface ExportOrder {
  number: string
  paidAt: number
  customerName: string | null
  /** Of several, the first. */
  paymentMethod: string | null
  subtotal: number
  discount: number
  tax: number
  serviceCharge: number
  grandTotal: number
  refundedAmount: number
  balanceDue: number
  status: 'PAID' | 'CANCELED'
  refundStatus: 'PARTIAL' | 'FULL' | null
  rounding: number | null
  /** The largest payment first; only where there were several. */
  splitMethods?: string[]
}

/** The paid and the canceled sales of a period, oldest first. */
export async function listOrdersForExport(db: Statements, from: number, to: number): Promise<ExportOrder[]> {
  const slices = await readSlices(db, { from, to }, async (slice) => {
    const window = [slice.from, slice.to]
    const orders = await db.getAll<ExportOrder & { id: string; isSplit: number }>(ORDERS_SQL, window)
    // The query for split sales runs only if the slice has one. No order gets parts from both
    // queries, as one asks for `is_split = 1` and the other for 0, so the largest payment stays
    // first.
    const parts = [
      ...(orders.some(({ isSplit }) => isSplit) ? await db.getAll<PartRow>(SPLIT_SQL, window) : []),
      ...(await db.getAll<PartRow>(HELD_SQL, window)),
    ]
    const partsOf = new Map(groupRows(parts, (part) => part.orderId))
    // The id and the split flag serve only the join and are left out of the result.
    return orders.map(({ id, isSplit: _, ...order }) => {
      const paid = partsOf.get(id)?.map(({ method }) => method) ?? []
      const splitMethods = saleMethods(order.paymentMethod, paid)
      const [paymentMethod = null] = splitMethods
      // Spreading `false` adds nothing, so a sale with one method has no `splitMethods` key at
      // all.
      return { ...order, paymentMethod, ...(splitMethods.length > 1 && { splitMethods }) }
    })
  })
  return slices.flat()
}

interface PartRow {
  orderId: string
  method: string
}

/**
 * Takes the start and the end of the slice, in this order. The end is excluded, so a sale on the
 * border of two slices is listed once.
 */
const LISTED =
  "o.status IN ('PAID', 'CANCELED') AND o.deleted_at IS NULL AND o.paid_at >= ? AND o.paid_at < ?"

/**
 * The LEFT JOIN keeps sales without a customer, with a null name.
 */
const ORDERS_SQL = `
  SELECT o.id, o.number, o.paid_at AS paidAt, c.name AS customerName, o.payment_method AS paymentMethod,
    o.subtotal, o.discount, o.tax, o.service_charge AS serviceCharge, o.grand_total AS grandTotal,
    o.refunded_amount AS refundedAmount, o.balance_due AS balanceDue, o.status,
    o.refund_status AS refundStatus, o.rounding, o.is_split AS isSplit
  FROM orders o LEFT JOIN customers c ON c.id = o.customer_id WHERE ${LISTED} ORDER BY o.paid_at, o.number`

const SPLIT_SQL = `
  SELECT o.id AS orderId, p.method FROM orders o CROSS JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
  WHERE ${LISTED} AND o.is_split = 1 ORDER BY p.amount DESC`

// The other sales that a deposit or old gold helped to pay.
const HELD_SQL = `
  SELECT o.id AS orderId, s.method
  FROM ${HELD_PAYMENTS} CROSS JOIN payments s ON s.order_id = o.id AND s.type = 'SALE'
  WHERE ${LISTED} AND o.is_split = 0 ORDER BY s.amount DESC`
