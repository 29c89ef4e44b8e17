import type { Statements } from '../../core/database/database'
import { PRODUCT_CODE_CLASH_SQL } from './sku-formats'

/**
 * Who already holds a code, ignoring letter case. The product named as exception is left out: its own
 * row, its variants, its units. Variants and units of archived products keep their codes.
 */
export async function productHoldsCode(
  db: Statements,
  code: string,
  exceptProductId: string | null,
): Promise<boolean> {
  return (await db.getFirst(PRODUCT_CODE_CLASH_SQL, [code, exceptProductId])) !== null
}

export async function variantHoldsCode(
  db: Statements,
  code: string,
  exceptProductId: string | null,
): Promise<boolean> {
  const row = await db.getFirst(
    `SELECT id FROM product_variants
     WHERE sku = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2
     UNION ALL
     SELECT id FROM product_variants
     WHERE barcode = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2
     LIMIT 1`,
    [code, exceptProductId],
  )
  return row !== null
}

export async function unitHoldsCode(
  db: Statements,
  code: string,
  exceptProductId: string | null,
): Promise<boolean> {
  const row = await db.getFirst(
    `SELECT id FROM product_units
     WHERE barcode = ?1 COLLATE NOCASE AND deleted_at IS NULL AND product_id IS NOT ?2
     LIMIT 1`,
    [code, exceptProductId],
  )
  return row !== null
}
