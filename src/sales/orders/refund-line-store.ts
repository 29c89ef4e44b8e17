/*
 * Loads the sold lines of an order from the database and turns them into the shape that the refund
 * rules work with. The query computes a flag for goods that cannot be split, and a separate step
 * without database access converts one row at a time. The exported SQL fragment expects the order
 * line's table under the alias `i`.
 */
import type { Statements } from '../../core/database/database'
import type { ContainerMode } from '../../editions/trade/sale/container-types'
import { type RefundableLine, soldUnitAllowsDecimal } from './refund-rules'

/** Whether line `i` is a lent container or a piece of gold, which come back whole. */
export const IS_PIECE_SQL = `(i.container_mode IS NOT NULL
  OR EXISTS (SELECT 1 FROM gold_sale_lines WHERE order_item_id = i.id))`

export interface RefundLineRow {
  id: string
  product_id: string | null
  variant_id: string | null
  price_snapshot: number
  total: number
  qty: number
  refunded_qty: number
  unit_id: string | null
  unit_factor: number | null
  /**
   * Null where the line has no unit or the unit's row is gone, because of the left join.
   */
  unit_decimal: number | null
  /**
   * SQLite gives this condition as 0 or 1.
   */
  is_piece: number
  container_mode: ContainerMode | null
}

/** The lines of an order, in the order in which they were sold. */
export function listRefundLines(db: Statements, orderId: string): Promise<RefundLineRow[]> {
  return db.getAll<RefundLineRow>(
    `SELECT i.id, i.product_id, i.variant_id, i.price_snapshot, i.total, i.qty, i.refunded_qty, i.unit_id,
       i.unit_factor, u.allow_decimal AS unit_decimal, i.container_mode,
       ${IS_PIECE_SQL} AS is_piece
     FROM order_items i LEFT JOIN product_units u ON u.id = i.unit_id
     WHERE i.order_id = ? ORDER BY i.rowid`,
    [orderId],
  )
}

export function refundableLineOf(row: RefundLineRow): RefundableLine {
  // A total of 10,000 for 4 units makes 2,500 each, whatever `price_snapshot` says; a line with no
  // quantity is worth 0 instead of dividing by zero.
  return {
    id: row.id,
    unitPrice: row.qty > 0 ? row.total / row.qty : 0,
    qty: row.qty,
    refundedQty: row.refunded_qty,
    allowDecimal: !row.is_piece && soldUnitAllowsDecimal(row.unit_id, row.unit_factor, row.unit_decimal),
  }
}
