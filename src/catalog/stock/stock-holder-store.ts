import type { Statements } from '../../core/database/database'

/** A variant of a product, or the product itself. */
interface StockHolder {
  productId: string
  variantId: string | null
}

/**
 * Which variants hold the stock of goods now, in the order given; null where the product itself does. Goods
 * may be older than their product's variants, whose first one took over its stock, or younger than the last
 * one, which left its stock to the product.
 */
export async function stockHolders(
  tx: Statements,
  goods: readonly StockHolder[],
): Promise<(string | null)[]> {
  const holders = goods.map(({ variantId }) => variantId)
  const moved = await tx.getAll<{ position: number; holder: string | null }>(MOVED_SQL, [
    JSON.stringify(goods.map(({ productId, variantId }) => [productId, variantId])),
  ])
  for (const { position, holder } of moved) holders[position] = holder
  return holders
}

const MOVED_SQL = `
  SELECT position, holder FROM (
    SELECT key AS position, value ->> 1 AS sold, (
      SELECT id FROM product_variants WHERE product_id = value ->> 0 AND deleted_at IS NULL ORDER BY sort, rowid
    ) AS holder
    FROM json_each(?)
  )
  WHERE (sold IS NULL) <> (holder IS NULL)`
