import { edLabel } from '../../catalog/batches/expiry-buckets'
import { newUniqueBarcode } from '../../catalog/codes/automatic-code-store'
import { barcodeValueOf, type CodeRow } from '../../catalog/codes/barcodes'
import type { ProductUnit } from '../../catalog/options/option-types'
import { listUnits } from '../../catalog/options/unit-store'
import { fromBaseQty } from '../../catalog/options/units'
import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import { joinPresent } from '../../core/format/words'
import { goldLabelText } from '../../editions/emas/sale/gold-labels'
import { IS_PIECE_SQL } from '../../editions/emas/sale/one-of-a-kind'
import type { LabelItem } from './label-jobs'

/** Something that can have a label of its own: a product, one of its variants or one of its units. */
export interface LabelEntry {
  productId: string
  variantId: string | null
  unitId: string | null
  /** In the entry's own unit; null when stock is not tracked. */
  stock: number | null
  item: LabelItem
}

interface EntryRow extends CodeRow {
  productId: string
  variantId: string | null
  name: string
  variantName: string | null
  unit: string
  price: number
  stock: number
  trackStock: number
}

/** In the order of the ids; a product with variants has one entry for each and none of its own. */
export async function loadLabelEntries(db: Statements, productIds: readonly string[]): Promise<LabelEntry[]> {
  const rows = await db.getAll<EntryRow>(
    `SELECT p.id AS productId, v.id AS variantId, p.name, v.name AS variantName, p.unit,
       p.track_stock AS trackStock,
       CASE WHEN v.id IS NULL THEN p.barcode ELSE v.barcode END AS barcode,
       CASE WHEN v.id IS NULL THEN p.sku ELSE v.sku END AS sku,
       COALESCE(v.price, IIF(p.rental_unit IS NULL AND NOT ${IS_PIECE_SQL}, p.discount_price, NULL),
         p.price) AS price,
       CASE WHEN v.id IS NULL THEN p.stock ELSE v.stock END AS stock
     FROM json_each(?) AS wanted
     JOIN products p ON p.id = wanted.value AND p.deleted_at IS NULL
     LEFT JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
     ORDER BY wanted.key, v.sort, v.rowid`,
    [JSON.stringify(productIds)],
  )
  const entries: LabelEntry[] = []
  for (const row of rows) {
    const units = hasFeature('multiUnit') && !row.variantId ? await listUnits(db, row.productId) : []
    entries.push(...unitLabelRows(toEntry(row), row.unit, units))
  }
  if (hasFeature('goldPricing')) await goldLabelText(db, entries)
  return entries
}

/** The entry in its base unit, then in its other units from small to large. */
function unitLabelRows(entry: LabelEntry, baseUnit: string, units: readonly ProductUnit[]): LabelEntry[] {
  if (units.length === 0) return [{ ...entry, unitId: null }]
  const inUnits = units
    .toSorted((a, b) => a.factor - b.factor)
    .map((unit) => ({
      ...entry,
      unitId: unit.id,
      stock: entry.stock === null ? null : fromBaseQty(entry.stock, unit.factor),
      item: {
        ...entry.item,
        key: unit.id,
        unitName: unit.name,
        // A carton scanned as a piece would sell one piece, so the product's own code is not lent.
        code: unit.barcode?.trim() ?? '',
        price: unit.price,
      },
    }))
  return [{ ...entry, unitId: null, item: { ...entry.item, unitName: baseUnit } }, ...inUnits]
}

/** Adds the expiry date of a batch, on one variant's entries where the batch belongs to one. */
export function withExpiry(
  entries: readonly LabelEntry[],
  expiryAt: number,
  variantId: string | null,
): LabelEntry[] {
  if (!Number.isFinite(expiryAt) || expiryAt <= 0) return [...entries]
  return entries.map((entry) => {
    if (variantId !== null && entry.variantId !== variantId) return entry
    const variantName = joinPresent([entry.item.variantName, edLabel(expiryAt)])
    return { ...entry, item: { ...entry.item, variantName } }
  })
}

/** Gives the entry a barcode of the shop's own, and returns it. */
export async function generateBarcodeFor(db: Statements, entry: LabelEntry): Promise<string> {
  const code = await newUniqueBarcode(db)
  const [table, id] = entry.unitId
    ? ['product_units', entry.unitId]
    : entry.variantId
      ? ['product_variants', entry.variantId]
      : ['products', entry.productId]
  await db.run(`UPDATE ${table} SET barcode = ?, updated_at = ? WHERE id = ?`, [code, Date.now(), id])
  return code
}

/** Every code in the shop, to find those that two goods share. */
export async function loadCodeRows(db: Statements): Promise<CodeRow[]> {
  return db.getAll<CodeRow>(
    `SELECT barcode, sku FROM products WHERE deleted_at IS NULL
     UNION ALL SELECT barcode, sku FROM product_variants WHERE deleted_at IS NULL
     UNION ALL SELECT barcode, NULL FROM product_units WHERE deleted_at IS NULL`,
  )
}

function toEntry(row: EntryRow): LabelEntry {
  return {
    productId: row.productId,
    variantId: row.variantId,
    unitId: null,
    stock: row.trackStock ? row.stock : null,
    item: {
      key: row.variantId ?? row.productId,
      name: row.name,
      variantName: row.variantName,
      code: barcodeValueOf(row),
      price: row.price,
    },
  }
}
