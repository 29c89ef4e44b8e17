import { anythingHoldsCode } from '../../../catalog/codes/code-clash-store'
import { updateColumns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import { nextSequence } from '../../../core/database/sequences'
import { formatGoldCode, GOLD_CODE_SEQUENCE } from './gold-numbers'
import { type GoldPriceItem, goldLineFrom } from './gold-pricing'
import { todayRateBook } from './gold-rate-store'
import { goldRoundingOf } from './gold-settings'
import { loadGoldSettings } from './gold-settings-store'
import type { GoldCondition, GoldLine } from './gold-types'

/** What makes a product a piece of gold. */
export interface GoldItem extends GoldPriceItem {
  productId: string
  kadarId: string
  kadarName: string
  purity: number
  stoneNote: string | null
  condition: GoldCondition
  /** The buyback that brought the piece into the shop. */
  buybackId: string | null
}

export function getGoldItem(db: Statements, productId: string): Promise<GoldItem | null> {
  return db.getFirst<GoldItem>(
    `SELECT g.product_id AS productId, g.kadar_id AS kadarId, COALESCE(k.name, '?') AS kadarName,
       COALESCE(k.purity, 0) AS purity, g.weight_mg AS weightMg, g.making_mode AS makingMode,
       g.making_fee AS makingFee, g.stone_note AS stoneNote, g.stone_price AS stonePrice, g.condition,
       g.buyback_id AS buybackId
     FROM gold_items g LEFT JOIN gold_kadars k ON k.id = g.kadar_id WHERE g.product_id = ?`,
    [productId],
  )
}

/** A piece at today's rate; null for a product that is no gold. */
export async function goldLineForProduct(
  db: Statements,
  productId: string,
): Promise<GoldLine | 'no-rate' | null> {
  const item = await getGoldItem(db, productId)
  if (!item) return null
  const settings = await loadGoldSettings(db)
  const rate = (await todayRateBook(db, settings)).get(item.kadarId)?.sell
  if (!rate) return 'no-rate'
  const product = await db.getFirst<{ code: string | null }>(
    'SELECT COALESCE(barcode, sku) AS code FROM products WHERE id = ?',
    [productId],
  )
  return goldLineFrom({ ...item, code: product?.code ?? null, rate }, goldRoundingOf(settings))
}

/** A piece that comes back is on sale again though its entry was deleted, without a code that was taken since. */
export async function relistPieceWithin(tx: Statements, productId: string, at: number): Promise<void> {
  const entry = await tx.getFirst<Record<'sku' | 'barcode', string | null>>(
    `SELECT sku, barcode FROM products
     WHERE id = ? AND deleted_at IS NOT NULL AND id IN (SELECT product_id FROM gold_items)`,
    [productId],
  )
  if (!entry) return
  const ifFree = async (code: string | null) =>
    code && (await anythingHoldsCode(tx, code, productId)) ? null : code
  const codes = { sku: await ifFree(entry.sku), barcode: await ifFree(entry.barcode) }
  await tx.run('UPDATE products SET deleted_at = NULL WHERE id = ?', [productId])
  await updateColumns(tx, 'products', productId, { ...codes, updated_at: at })
}

/** Skips the codes that were typed by hand. Needs a transaction, or two callers may draw the same code. */
export async function nextGoldCode(tx: Statements): Promise<string> {
  for (;;) {
    const code = formatGoldCode(await nextSequence(tx, GOLD_CODE_SEQUENCE))
    if (!(await tx.getFirst(CODE_TAKEN_SQL, [code]))) return code
  }
}

// Deleted products count too: their labels may still hang on a piece.
const CODE_TAKEN_SQL = `
  SELECT 1 FROM products WHERE barcode = ?1 COLLATE NOCASE OR sku = ?1 COLLATE NOCASE
  UNION ALL SELECT 1 FROM product_variants WHERE barcode = ?1 COLLATE NOCASE
  LIMIT 1`
