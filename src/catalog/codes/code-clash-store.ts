import type { Statements } from '../../core/database/database'

/**
 * Who already holds a code, ignoring letter case. The product named as exception is left out: its own
 * row, its variants, its units. Variants and units of archived products keep their codes.
 */
type HoldsCode = (db: Statements, code: string, exceptProductId: string | null) => Promise<boolean>

/**
 * A live product other than the one being saved (null for a new one) that holds the code. Two searches,
 * because an OR over both columns would read every product.
 */
const PRODUCT_CODE_CLASH_SQL = `
  SELECT id FROM products WHERE sku = ?1 COLLATE NOCASE AND deleted_at IS NULL AND id IS NOT ?2
  UNION ALL
  SELECT id FROM products WHERE barcode = ?1 COLLATE NOCASE AND deleted_at IS NULL AND id IS NOT ?2
  LIMIT 1`

const VARIANT_CLASH_SQL = `
  SELECT id FROM product_variants
  WHERE sku = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2
  UNION ALL
  SELECT id FROM product_variants
  WHERE barcode = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2`

const UNIT_CLASH_SQL = `
  SELECT id FROM product_units
  WHERE barcode = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2`

export const productHoldsCode = heldIn(PRODUCT_CODE_CLASH_SQL)
export const variantHoldsCode = heldIn(VARIANT_CLASH_SQL)
export const unitHoldsCode = heldIn(UNIT_CLASH_SQL)
/** One statement: an import asks this for every row. */
export const anythingHoldsCode = heldIn(PRODUCT_CODE_CLASH_SQL, VARIANT_CLASH_SQL, UNIT_CLASH_SQL)

function heldIn(...searches: string[]): HoldsCode {
  const sql = `SELECT 1 WHERE ${searches.map((search) => `EXISTS (${search})`).join(' OR ')}`
  return async (db, code, exceptProductId) => (await db.getFirst(sql, [code, exceptProductId])) !== null
}
