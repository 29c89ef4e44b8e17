/*
 * Overwrites the variant name of gold label entries with one built from kadar and weight, mutating
 * the caller's objects.
 */
import type { Statements } from '../../../core/database/database'
import { goldVariantLabel } from './gold-weights'

interface GoldLabelEntry {
  productId: string
  item: { variantName: string | null }
}

/** Names the gold pieces among the label entries by purity and weight, in place. */
export async function goldLabelText(db: Statements, entries: readonly GoldLabelEntry[]): Promise<void> {
  // The ids travel as one JSON array, so a single bound parameter serves any number of entries.
  const pieces = await db.getAll<{ productId: string; kadarName: string; weightMg: number }>(
    `SELECT g.product_id AS productId, k.name AS kadarName, g.weight_mg AS weightMg
     FROM gold_items g JOIN gold_kadars k ON k.id = g.kadar_id
     WHERE g.product_id IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(entries.map((entry) => entry.productId))],
  )
  const names = new Map(pieces.map((piece) => [piece.productId, goldVariantLabel(piece)]))
  // An entry without a match keeps its name.
  for (const { productId, item } of entries) item.variantName = names.get(productId) ?? item.variantName
}
