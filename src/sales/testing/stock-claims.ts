/*
 * Each claim pairs a rule about stock with a query for the rows that break it, so an empty result
 * means that the rule holds. `within` narrows a query to some products or orders, as `kind` says.
 * The fixed claims compare stored stock with the movements behind it; soldStockClaim compares
 * orders with movements and is built anew because it depends on when tracking was switched.
 */
import { type Claim, sumOf } from './claims'

/**
 * Sums are rounded to three decimals before they are compared, since 0.1 + 0.2 is not exactly 0.3
 * in floating point. The last claim allows a range, as a refund need not restock: with 10 sold, 4
 * refunded and a factor of 1, the batches may have moved by -10.001 to -5.999.
 */
export const STOCK_CLAIMS: Claim[] = [
  {
    claim: 'The stock of a product is the sum of its movements',
    kind: 'products',
    // One that had variants has kept their stock without a movement.
    sql: (within) => `
      SELECT p.name, p.stock,
        ${sumOf('m.qty_delta', 'stock_movements m WHERE m.product_id = p.id AND m.variant_id IS NULL')} AS moved
      FROM products p WHERE p.id ${within} AND ROUND(moved, 3) <> p.stock
        AND NOT EXISTS (SELECT 1 FROM product_variants v WHERE v.product_id = p.id)`,
  },
  {
    claim: 'The stock of a product is that of its variants together',
    kind: 'products',
    // Only variants that are not deleted count here, whereas the claim above passes over a product
    // with any variant, deleted or not. Kaos with 12 and 3 must show 15.
    sql: (within) => `
      SELECT p.name, p.stock, SUM(v.stock) AS together
      FROM products p JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
      WHERE p.id ${within} GROUP BY p.id HAVING ROUND(together, 3) <> p.stock`,
  },
  {
    claim: 'The stock of a variant is the sum of its movements',
    kind: 'products',
    // Deleted variants are not left out: their stock must still match their movements.
    sql: (within) => `
      SELECT v.name, v.stock,
        ${sumOf('m.qty_delta', 'stock_movements m WHERE m.product_id = v.product_id AND m.variant_id = v.id')} AS moved
      FROM product_variants v WHERE v.product_id ${within} AND ROUND(moved, 3) <> v.stock`,
  },
  {
    claim: 'A batch holds what its ledger says',
    kind: 'products',
    sql: (within) => `
      SELECT b.batch_no, b.qty, ${sumOf('m.qty_delta', 'batch_moves m WHERE m.batch_id = b.id')} AS moved
      FROM stock_batches b WHERE b.product_id ${within} AND ROUND(moved, 3) <> b.qty`,
  },
  {
    claim: 'The batches give and take what was sold and came back',
    kind: 'orders',
    // Half a thousandth may be rounded either way.
    sql: (within) => `
      SELECT i.name_snapshot, i.qty, i.refunded_qty, SUM(b.qty_delta) AS moved
      FROM order_items i JOIN orders o ON o.id = i.order_id JOIN batch_moves b ON b.order_item_id = i.id
      WHERE o.id ${within} GROUP BY i.id
      HAVING moved NOT BETWEEN -i.qty * i.unit_factor - 0.001
        AND CASE o.status WHEN 'CANCELED' THEN 0 ELSE (i.refunded_qty - i.qty) * i.unit_factor END + 0.001`,
  },
]

/**
 * Compares per order and product, because two lines may sell the same product in different units.
 * Two dus of 12.5 make 25 sold, so 25 must be taken, and a cancel must bring 25 back. The slack
 * grows with the number of lines and returns. A product without an entry in `trackedSince` counts
 * from 0, so all its paid sales are checked.
 */
export function soldStockClaim(trackedSince: Readonly<Record<string, number>>): Claim {
  return {
    claim: 'A sale takes its goods out of stock; a cancel and a restocking refund put them back',
    kind: 'orders',
    // Each return is rounded to a thousandth by itself.
    sql: (within) => `
      SELECT g.number, p.name, g.sold, g.returned, -${moved('SALE', 'g.paid_at')} AS taken,
        ${moved('CANCEL', 'g.canceled_at')} +
          ${moved('REFUND', 'SELECT created_at FROM refunds WHERE order_id = g.id')} AS back
      FROM (
        SELECT o.id, o.number, o.paid_at, o.canceled_at, i.product_id,
          SUM(ROUND(i.qty * i.unit_factor, 3)) AS sold, COUNT(*) * 0.0011 AS slack,
          SUM(i.unit_factor * CASE o.status WHEN 'CANCELED' THEN i.qty ELSE ${restocked('s.qty')} END) AS returned,
          SUM(${restocked('0.001')}) AS returns_slack
        FROM orders o JOIN order_items i ON i.order_id = o.id
        WHERE o.id ${within} AND o.status <> 'HELD' GROUP BY o.id, i.product_id
      ) g JOIN products p ON p.id = g.product_id AND p.track_stock = 1 AND p.status = 1 AND p.deleted_at IS NULL
      WHERE g.paid_at > COALESCE((SELECT value FROM json_each(?) WHERE key = p.id), 0)
        AND (ABS(taken - sold) > slack OR ABS(back - returned) > slack + returns_slack)`,
    params: [JSON.stringify(trackedSince)],
  }
}

/** By their time, the movements of an order are found without reading all of the product's. */
function moved(type: string, times: string): string {
  // The query around it must name the product `p` and the order `g`. The times must match exactly,
  // so a movement has to carry the very moment of its payment, cancel or refund.
  return sumOf(
    'm.qty_delta',
    `stock_movements m WHERE m.product_id = p.id AND m.created_at IN (${times})
      AND m.ref_id = g.id AND m.type = '${type}'`,
  )
}

/**
 * Needs the aliases `o` and `i` around it. Given 's.qty' it sums what came back into stock for one
 * order line; given '0.001' it allows a thousandth for each such return.
 */
function restocked(value: string): string {
  return sumOf(
    value,
    `refunds f JOIN refund_items s ON s.refund_id = f.id
     WHERE f.order_id = o.id AND f.restock = 1 AND s.order_item_id = i.id`,
  )
}
