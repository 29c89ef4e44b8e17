import type { Statements } from '../../../core/database/database'

/** Empties of a product that came into the shop. */
export async function addEmptiesWithin(
  tx: Statements,
  { productId, qty }: { productId: string; qty: number },
  at: number,
): Promise<void> {
  await tx.run('UPDATE products SET empty_stock = ROUND(empty_stock + ?, 3), updated_at = ? WHERE id = ?', [
    qty,
    at,
    productId,
  ])
}
