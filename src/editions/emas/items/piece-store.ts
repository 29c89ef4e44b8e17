import { upsertColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { type GoldPriceItem, goldPrice } from '../sale/gold-pricing'
import { todayRateBook } from '../sale/gold-rate-store'
import { goldRoundingOf } from '../sale/gold-settings'
import { loadGoldSettings } from '../sale/gold-settings-store'
import type { GoldItemInput } from './gold-draft'

/** Sold and deleted pieces included. */
export async function listGoldProductIds(db: Statements): Promise<Set<string>> {
  const rows = await db.getAll<{ id: string }>('SELECT product_id AS id FROM gold_items')
  return new Set(rows.map(({ id }) => id))
}

export async function hasGoldPieces(db: Statements): Promise<boolean> {
  return (await db.getFirst('SELECT 1 FROM gold_items LIMIT 1')) !== null
}

/** Null makes the piece a plain product. Runs in the product's transaction. */
export async function saveGoldItem(
  tx: Statements,
  productId: string,
  item: GoldItemInput | null,
): Promise<void> {
  if (!item) {
    await tx.run('DELETE FROM gold_items WHERE product_id = ?', [productId])
    return
  }
  const now = Date.now()
  const columns = {
    kadar_id: item.kadarId,
    weight_mg: item.weightMg,
    making_mode: item.makingMode,
    making_fee: item.makingFee,
    stone_note: item.stoneNote,
    stone_price: item.stonePrice,
    condition: item.condition,
    updated_at: now,
  }
  await upsertColumns(tx, 'gold_items', { product_id: productId }, columns, { created_at: now })
  await repriceGoldItems(tx, productId)
}

/**
 * Sets the prices of all pieces, or of one, by today's rates, and says how many changed. A piece without a
 * rate keeps its last price. Runs in the transaction that changed what they depend on.
 */
export async function repriceGoldItems(tx: Statements, productId?: string): Promise<number> {
  const settings = await loadGoldSettings(tx)
  const book = await todayRateBook(tx, settings)
  const pieces = await tx.getAll<GoldPriceItem & { id: string; kadarId: string; price: number }>(
    `SELECT p.id, p.price, g.kadar_id AS kadarId, g.weight_mg AS weightMg, g.making_mode AS makingMode,
       g.making_fee AS makingFee, g.stone_price AS stonePrice
     FROM gold_items g JOIN products p ON p.id = g.product_id ${productId ? 'WHERE g.product_id = ?' : ''}`,
    productId ? [productId] : [],
  )
  const changed = pieces.flatMap((piece) => {
    const rate = book.get(piece.kadarId)?.sell
    const price = rate ? goldPrice(piece, rate, goldRoundingOf(settings)).price : piece.price
    return price === piece.price ? [] : [[piece.id, price]]
  })
  if (changed.length > 0) {
    await tx.run(
      `UPDATE products SET price = priced.value, updated_at = ?
       FROM json_each(?) AS priced WHERE products.id = priced.key`,
      [Date.now(), JSON.stringify(Object.fromEntries(changed))],
    )
  }
  return changed.length
}
