import type { Statements } from '../core/database/database'

/** Whether the shop never had a product or an order; deleted and held ones count. */
export async function canSeedDemoData(db: Statements): Promise<boolean> {
  return (await db.getFirst('SELECT 1 FROM products UNION ALL SELECT 1 FROM orders LIMIT 1')) === null
}
