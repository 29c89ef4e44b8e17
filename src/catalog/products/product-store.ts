/*
 * Reads products from the database and writes the product row itself, together with the movement
 * for its opening stock. Lists and single reads share the row readers, but only single reads fetch
 * a missing photo. A save first checks the typed codes, then either fills in automatic codes and
 * inserts, or updates the existing row. The functions that take a transaction open none
 * themselves, so the caller decides what is committed together.
 */
import { columnsOf, insertColumns, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import { fillProductCodes } from '../codes/automatic-code-store'
import { anythingHoldsCode } from '../codes/code-clash-store'
import { addMovementWithin, type NewMovement } from '../stock/movement-store'
import { CatalogError } from './catalog-error'
import { loadProductPhoto } from './photo-store'
import { PRODUCT_COLUMNS, readProductRow, readProductRows } from './product-rows'
import { searchProducts } from './product-search'
import type { Product, ProductFields, ProductInput } from './product-types'

/** Another product, variant or unit already has the SKU or barcode. */
export class DuplicateCodeError extends Refusal<'sku' | 'barcode'> {
  /**
   * These fields are initialised after the constructor of Refusal has returned, which is why they
   * can read the reason.
   */
  override name = 'DuplicateCodeError'
  override message = `Duplicate ${this.reason}`
  readonly field = this.reason
}

export const DUPLICATE_CODE_REFUSALS = refusalTexts(DuplicateCodeError, {
  sku: 'product.error.duplicateSku',
  barcode: 'product.error.duplicateBarcode',
})

/** Products by name. Their photos are there only as far as they were loaded before. */
export async function listProducts(
  db: Statements,
  { search = '', categoryId = null }: { search?: string; categoryId?: string | null } = {},
): Promise<readonly Product[]> {
  // The search text never reaches the SQL: every active product is read, and the filtering happens
  // in memory.
  const products = await readProductRows(db, 'p.deleted_at IS NULL AND p.status = 1', [])
  return searchProducts(products, search, categoryId)
}

export async function getProduct(db: Statements, id: string): Promise<Product | null> {
  // Status is not checked here, so an inactive product can still be opened by its id.
  return readProduct(db, 'p.id = ? AND p.deleted_at IS NULL', [id])
}

/** An exact barcode wins over a code that matches only without regard to case. */
export async function findProductByCode(db: Statements, code: string): Promise<Product | null> {
  const text = code.trim()
  if (!text) return null
  // Both subqueries ignore case, and the sort then puts an exact barcode first. IS gives 0 for a
  // null barcode where = would give null, so products found by SKU alone sort as plain
  // non-matches. Equal candidates are settled by the lowest rowid.
  return readProduct(
    db,
    `p.id IN (
       SELECT id FROM products WHERE barcode = ?1 COLLATE NOCASE
       UNION ALL SELECT id FROM products WHERE sku = ?1 COLLATE NOCASE
     ) AND p.deleted_at IS NULL AND p.status = 1
     ORDER BY p.barcode IS ?1 DESC, p.rowid LIMIT 1`,
    [text],
  )
}

/** Refuses a taken code before anything is written, so the caller's transaction stays usable. */
export async function saveProductWithin(
  tx: Statements,
  id: string | null,
  input: ProductInput,
  userId: string | null,
  note: string | null,
): Promise<string> {
  // Only the typed codes: an automatic one is chosen among the free.
  await refuseTakenCodes(tx, input, id)
  // Only a new product is given automatic codes; an edit with an empty code keeps it empty.
  if (id === null) return insertProduct(tx, await fillProductCodes(tx, input), userId, note)
  await updateProduct(tx, id, input)
  return id
}

/** Takes the product out of every list. Its variants, batches and movements stay. */
export async function archiveProduct(db: Statements, id: string): Promise<void> {
  const now = Date.now()
  await db.run('UPDATE products SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
}

async function readProduct(db: Statements, conditions: string, params: string[]): Promise<Product | null> {
  const product = await readProductRow(db, conditions, params)
  // A missing product passes through as null. Otherwise the photo is loaded only when the row does
  // not already carry it.
  return product && { ...product, image: product.image ?? (await loadProductPhoto(db, product)) }
}

/**
 * The product's own id is passed along so that its own codes, variants and units do not count as
 * clashes; a new product passes null. An empty code is never looked up. When both codes are taken,
 * the SKU is reported.
 */
async function refuseTakenCodes(tx: Statements, { sku, barcode }: ProductInput, productId: string | null) {
  const isTaken = (code: string | null) => code && anythingHoldsCode(tx, code, productId)
  const [isSkuTaken, isBarcodeTaken] = await Promise.all([isTaken(sku), isTaken(barcode)])
  if (isSkuTaken) throw new DuplicateCodeError('sku')
  if (isBarcodeTaken) throw new DuplicateCodeError('barcode')
}

export const productColumns = (product: ProductFields) => columnsOf(PRODUCT_COLUMNS, product)

async function updateProduct(tx: Statements, id: string, product: ProductInput) {
  const columns = { ...productColumns(product), updated_at: Date.now() }
  const { changes } = await updateColumns(tx, 'products', id, columns)
  // No changed row means that there was nothing to edit, and without this check the save would
  // look successful.
  if (changes === 0) throw new CatalogError('product-not-found')
}

async function insertProduct(
  tx: Statements,
  product: ProductInput,
  userId: string | null,
  note: string | null,
): Promise<string> {
  const { columns, opening } = newProduct(product, userId, note)
  await insertColumns(tx, 'products', columns)
  // The inserted row already holds the opening stock, and this call writes only its history, so
  // the quantity is not counted twice.
  if (opening) await addMovementWithin(tx, opening)
  return columns.id
}

/** The row of a new product, and the movement that its opening stock needs. */
export function newProduct(product: ProductInput, userId: string | null, note: string | null) {
  // The id is made before anything is written because the row and its movement both need it.
  const id = newId()
  const now = Date.now()
  const stock = product.trackStock ? product.initialStock : 0
  const movement = { id: newId(), productId: id, qtyDelta: stock, note, userId, at: now }
  // An opening stock of 12.5 is booked as IN and one of -3 as ADJUST, each with its sign kept in
  // qtyDelta. Zero, which includes untracked stock, books nothing.
  const opening: NewMovement | null = stock === 0 ? null : { ...movement, type: stock > 0 ? 'IN' : 'ADJUST' }
  return {
    columns: { id, ...productColumns(product), stock, created_at: now, updated_at: now },
    opening,
  }
}
