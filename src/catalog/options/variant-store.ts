/*
 * Reads a product's variants and saves the whole set in one pass, together with the stock, batches
 * and movements that hang on them. A save fills blank codes, checks everything, removes the live
 * variants that no draft names, updates or inserts the rest and at last refreshes the product's
 * own row from them. The product and its variants hand stock to each other only when the first
 * variants appear or the last ones go. No transaction is opened here: the statements run on the
 * handle that is passed in.
 */
import { type Columns, insertColumns, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { stockOf, trimToStockWithin } from '../batches/batch-store'
import { loadAutoCodes, newProductSku, newUniqueBarcode, newVariantSku } from '../codes/automatic-code-store'
import { productHoldsCode, variantHoldsCode } from '../codes/code-clash-store'
import { roundQty } from '../products/quantities'
import { addMovementWithin } from '../stock/movement-store'
import type { ProductVariant, VariantDraft } from './option-types'
import { VariantError, validateVariantDrafts } from './variant-rules'

/**
 * The aliases must match the fields of ProductVariant, and a query that uses this list has to name
 * the table `v`.
 */
const VARIANT_COLUMNS = `v.id, v.product_id AS productId, v.name, v.sku, v.barcode, v.price,
  v.cost_price AS costPrice, v.stock, v.reorder_point AS reorderPoint`

export async function listVariants(db: Statements, productId: string): Promise<ProductVariant[]> {
  return db.getAll<ProductVariant>(
    `SELECT ${VARIANT_COLUMNS} FROM product_variants v
     WHERE v.product_id = ? AND v.deleted_at IS NULL ORDER BY v.sort, v.rowid`,
    [productId],
  )
}

/**
 * Ignores case for ASCII letters. The inner selects also find removed variants, so the outer query
 * is what drops them, along with variants whose product is deleted or has another status than 1.
 */
export async function findVariantByCode(db: Statements, code: string): Promise<ProductVariant | null> {
  const text = code.trim()
  if (!text) return null
  return db.getFirst<ProductVariant>(
    `SELECT ${VARIANT_COLUMNS}
     FROM product_variants v JOIN products p ON p.id = v.product_id AND p.deleted_at IS NULL AND p.status = 1
     WHERE v.deleted_at IS NULL AND v.id IN (
       SELECT id FROM product_variants WHERE barcode = ?1 COLLATE NOCASE
       UNION ALL SELECT id FROM product_variants WHERE sku = ?1 COLLATE NOCASE
     )
     LIMIT 1`,
    [text],
  )
}

interface VariantSave {
  productId: string
  /** In the order to keep; live variants that are missing here are removed. */
  drafts: readonly VariantDraft[]
  /**
   * When false, new variants start at 0, whatever their drafts or the product hold.
   */
  trackStock: boolean
  /** Who books the opening stock, and with which words. */
  userId: string | null
  /**
   * Goes on the movements of new variants only; a removed variant's movement carries its name
   * instead.
   */
  note: string | null
}

/**
 * Makes the product's variants match the drafts. Runs after the product's own row is written. The first
 * variants of a product take over its cost, and its stock and batches, which nothing could sell any more; the
 * last ones leave theirs to the product.
 */
export async function saveVariantsWithin(tx: Statements, save: VariantSave): Promise<void> {
  const { productId, trackStock, userId, note } = save
  const live = await listVariants(tx, productId)
  const liveIds = live.map((variant) => variant.id)
  // Filled in before the checks, so that generated codes are checked like typed ones.
  const drafts = await fillVariantCodes(tx, productId, save.drafts, liveIds)
  validateVariantDrafts(drafts)
  for (const code of drafts.flatMap(codesOf)) {
    const isTaken = (await productHoldsCode(tx, code, null)) || (await variantHoldsCode(tx, code, productId))
    // Thrown before a variant is removed, updated or inserted.
    if (isTaken) throw new VariantError('duplicate-code')
  }

  const at = Date.now()
  for (const variant of live) {
    const { id } = variant
    if (drafts.some((draft) => draft.id === id)) continue
    // Skipped when no drafts are left, because the goods then stay with the product. If a variant
    // with 5 pieces goes while others remain, a movement of -5 is booked; a negative stock is
    // booked back up the same way.
    if (drafts.length > 0 && variant.stock !== 0) await takeStockAway(tx, variant, userId, at)
    await tx.run('UPDATE product_variants SET deleted_at = ?, updated_at = ? WHERE id = ?', [at, at, id])
  }
  if (liveIds.length > 0 && drafts.length === 0) await leaveBatchesToProduct(tx, productId, liveIds, at)
  const takesOver = liveIds.length === 0
  // The cost is null when the product already had variants, so a blank cost on a later variant
  // stays blank.
  const before = takesOver ? await stockOf(tx, productId, null) : { stock: 0, cost: null }
  const carried = trackStock ? Math.max(before.stock, 0) : 0
  for (const [position, draft] of drafts.entries()) {
    // A draft whose id is not among the live variants of this product is inserted under a new id.
    if (draft.id !== null && liveIds.includes(draft.id)) {
      await updateVariant(tx, draft.id, draft, position, at)
      continue
    }
    const id = newId()
    const opening = trackStock ? roundQty(Math.max(draft.stock, 0)) : 0
    // Only the first variant takes the product's stock. With 7 on the product and drafts of 3 and
    // 2, the first row starts at 10, with an ADJUST of 7 and an IN of 3, and the second at 2 with
    // an IN of 2. A negative product stock counts as 0.
    const carriedHere = position === 0 ? carried : 0
    const priced = { ...draft, costPrice: draft.costPrice ?? before.cost }
    await insertVariant(tx, id, productId, priced, position, roundQty(opening + carriedHere), at)
    const movement = { productId, variantId: id, note, userId, at }
    if (carriedHere > 0) {
      await addMovementWithin(tx, { ...movement, id: newId(), type: 'ADJUST', qtyDelta: carriedHere })
    }
    if (opening > 0) await addMovementWithin(tx, { ...movement, id: newId(), type: 'IN', qtyDelta: opening })
    // The batches follow the carried stock to the same variant; `variant_id IS NULL` picks those
    // that belong to the product itself.
    if (takesOver && position === 0) {
      await tx.run(
        'UPDATE stock_batches SET variant_id = ?, updated_at = ? WHERE product_id = ? AND variant_id IS NULL',
        [id, at, productId],
      )
    }
  }
  // Has to come last, since it sums up the rows written above. Without live variants it changes
  // nothing, which is how the product keeps its last price, cost and stock.
  await syncProductFromVariants(tx, productId)
}

/** Gives products with variants their lowest price, their lowest cost and the sum of their stock. */
export async function syncProductFromVariants(tx: Statements, ...productIds: string[]): Promise<void> {
  // The ids travel as one JSON array, so a single placeholder serves any number of them. MIN skips
  // variants without a cost, and ROUND takes off what adding fractions leaves behind the third
  // decimal.
  await tx.run(
    `UPDATE products SET price = live.price, cost_price = live.cost, stock = live.stock, updated_at = ?
     FROM (
       SELECT product_id, MIN(price) AS price, MIN(cost_price) AS cost, ROUND(SUM(stock), 3) AS stock
       FROM product_variants
       WHERE product_id IN (SELECT value FROM json_each(?)) AND deleted_at IS NULL GROUP BY product_id
     ) AS live
     WHERE id = live.product_id`,
    [Date.now(), JSON.stringify(productIds)],
  )
}

/** Gives new variants the codes that they leave blank, as far as the shop wants that. */
async function fillVariantCodes(
  tx: Statements,
  productId: string,
  drafts: readonly VariantDraft[],
  liveIds: readonly string[],
): Promise<VariantDraft[]> {
  const auto = await loadAutoCodes(tx)
  if (!auto.sku && !auto.barcode) return [...drafts]
  const product = await tx.getFirst<{ sku: string | null; categoryId: string | null }>(
    'SELECT sku, category_id AS categoryId FROM products WHERE id = ?',
    [productId],
  )
  let base = product?.sku
  // Typed codes are reserved up front and generated ones join them, so the generators are told of
  // every code used so far in this save.
  const reserved = new Set(drafts.flatMap(codesOf).map((code) => code.toLowerCase()))
  const filled: VariantDraft[] = []
  for (const [index, draft] of drafts.entries()) {
    let { sku, barcode } = draft
    // Only drafts that will be inserted get codes; a live variant whose code was cleared stays
    // without one.
    if (draft.id === null || !liveIds.includes(draft.id)) {
      if (auto.sku && !sku.trim()) {
        // Made at most once, on the first blank SKU of a product without its own, and then shared
        // by the variants after it.
        base ||= await newProductSku(tx, product?.categoryId ?? null)
        sku = await newVariantSku(tx, base, index + 1, reserved)
        reserved.add(sku.toLowerCase())
      }
      if (auto.barcode && !barcode.trim()) {
        barcode = await newUniqueBarcode(tx, reserved)
        reserved.add(barcode)
      }
    }
    filled.push({ ...draft, sku, barcode })
  }
  return filled
}

/**
 * Blank codes drop out, so variants without a code are not compared with each other.
 */
function codesOf(draft: VariantDraft): string[] {
  return [draft.sku.trim(), draft.barcode.trim()].filter(Boolean)
}

/** Goods that leave with their variant. The note is its name, which the history knows from nowhere else. */
async function takeStockAway(
  tx: Statements,
  { id: variantId, productId, name, stock }: ProductVariant,
  userId: string | null,
  at: number,
): Promise<void> {
  // Kept in a variable because the batch trim below is given the same id as the movement.
  const movementId = newId()
  const movement = { id: movementId, productId, variantId, note: name, userId, at }
  await addMovementWithin(tx, { ...movement, type: 'ADJUST', qtyDelta: -stock })
  await tx.run('UPDATE product_variants SET stock = 0 WHERE id = ?', [variantId])
  await trimToStockWithin(tx, { productId, variantId, movementId, at })
}

/** The product's stock is already theirs together, so no goods move. */
async function leaveBatchesToProduct(
  tx: Statements,
  productId: string,
  variantIds: readonly string[],
  at: number,
): Promise<void> {
  await tx.run(
    `UPDATE stock_batches SET variant_id = NULL, updated_at = ?
     WHERE product_id = ? AND variant_id IN (SELECT value FROM json_each(?))`,
    [at, productId, JSON.stringify(variantIds)],
  )
}

/**
 * Leaves the stock alone: the draft's stock counts only when a variant is inserted.
 */
async function updateVariant(tx: Statements, id: string, draft: VariantDraft, position: number, at: number) {
  await updateColumns(tx, 'product_variants', id, {
    ...variantColumns(draft),
    sort: position,
    updated_at: at,
  })
}

/**
 * The stock is passed apart from the draft, as it may include what the product handed over.
 */
async function insertVariant(
  tx: Statements,
  id: string,
  productId: string,
  draft: VariantDraft,
  position: number,
  stock: number,
  at: number,
) {
  await insertColumns(tx, 'product_variants', {
    id,
    product_id: productId,
    ...variantColumns(draft),
    sort: position,
    stock,
    created_at: at,
    updated_at: at,
  })
}

/**
 * Shared by insert and update. Blank codes become null, and stock is absent so that an update
 * cannot overwrite it.
 */
function variantColumns(draft: VariantDraft): Columns {
  return {
    name: draft.name.trim(),
    sku: draft.sku.trim() || null,
    barcode: draft.barcode.trim() || null,
    price: draft.price,
    cost_price: draft.costPrice,
    reorder_point: draft.reorderPoint,
  }
}
