import type { CartLine } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { type StockShortfall, stockKeys, stockShortfalls } from './stock-shortfalls'

/** What the lines need beyond the stock that the other held orders leave; the bill's own copy does not count. */
export async function billStockShortfalls(
  db: Statements,
  lines: readonly CartLine[],
  heldOrderId: string | null,
): Promise<StockShortfall[]> {
  const keys = stockKeys(lines)
  if (keys.length === 0) return []
  const [stock, held] = await Promise.all([
    db.getAll<Amount>(STOCK_SQL, [JSON.stringify(keys.map((key) => key.slice(2)))]),
    db.getAll<Amount>(HELD_SQL, [heldOrderId]),
  ])
  return stockShortfalls(lines, byKey(stock), byKey(held))
}

interface Amount {
  key: string
  qty: number
}

const byKey = (amounts: readonly Amount[]) => new Map(amounts.map(({ key, qty }) => [key, qty]))

const STOCK_SQL = `
  SELECT 'p:' || id AS key, stock AS qty FROM products WHERE id IN (SELECT value FROM json_each(?1))
  UNION ALL
  SELECT 'v:' || id, stock FROM product_variants WHERE id IN (SELECT value FROM json_each(?1))`

// The few held orders lead: the other way round, every line ever sold would be read.
const HELD_SQL = `
  WITH held AS (
    SELECT i.product_id, i.variant_id, i.qty * COALESCE(i.unit_factor, 1) AS qty
    FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
    WHERE o.status = 'HELD' AND o.deleted_at IS NULL AND o.id IS NOT ?1)
  SELECT 'p:' || product_id AS key, SUM(qty) AS qty FROM held WHERE product_id IS NOT NULL GROUP BY product_id
  UNION ALL
  SELECT 'v:' || variant_id, SUM(qty) FROM held WHERE variant_id IS NOT NULL GROUP BY variant_id`
