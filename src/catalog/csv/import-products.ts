import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { listUnits, saveUnitsWithin, UnitError } from '../options/unit-store'
import { syncProductFromVariants } from '../options/variant-store'
import { rentalDraftFrom, validateRentalFields } from '../product-form/rental-draft'
import { createCategory, listCategories } from '../products/category-store'
import { DuplicateCodeError, getProduct, listProducts, saveProductWithin } from '../products/product-store'
import type { Product } from '../products/product-types'
import { saveEditionFieldsWithin } from '../products/save-product'
import { adjustStockWithin } from '../stock/stock-store'
import type { ImportRow, ProductFile } from './product-csv-reader'
import { mergeEdition, mergeRow, mergeUnits } from './product-merge'

export interface ImportResult {
  created: number
  updated: number
  /** Rows that were refused for a code that something else holds. */
  skipped: { line: number; field: 'sku' | 'barcode' }[]
  /** Lines that were left out because several products have their name. A preview lists them beforehand. */
  ambiguous: number[]
  /** Lines whose product has variants and so was not made returnable. */
  notReturnable: number[]
  /** Lines whose rental terms were left out: variants or rentals in progress forbid them. */
  notRentable: number[]
}

interface ImportContext {
  userId: string | null
  /** Stands on the stock movements that the import writes. */
  note: string | null
  /** Hears of the share of rows that is done, after every hundred: a small file reports nothing. */
  onProgress?: (share: number) => void
  /** The rentals in progress of a product. */
  rentalUsage(
    db: Statements,
    productId: string,
    now: number,
  ): Promise<{ openRentals: number; unitsBooked: number }>
}

/** The file as this shop can take it: a row that could mean several of its products is a problem too. */
export async function previewImport(db: Statements, file: ProductFile): Promise<ProductFile> {
  const known = indexProducts(await listProducts(db))
  const rows: ImportRow[] = []
  const problems = [...file.problems]
  for (const row of file.rows) {
    if (known.find(row) !== 'ambiguous') rows.push(row)
    else problems.push({ line: row.line, name: row.input.name, fields: ['ambiguousName'] })
  }
  return { rows, problems: problems.sort((a, b) => a.line - b.line), ignored: file.ignored }
}

/** Imports all rows in one transaction. A refused row leaves nothing behind but its category. */
export async function importProducts(
  db: ShopDatabase,
  rows: readonly ImportRow[],
  context: ImportContext,
): Promise<ImportResult> {
  return inTransaction(db, async (tx) => {
    const result: ImportResult = {
      created: 0,
      updated: 0,
      skipped: [],
      ambiguous: [],
      notReturnable: [],
      notRentable: [],
    }
    const categories = new Map((await listCategories(tx)).map(({ id, name }) => [name.toLowerCase(), id]))
    const known = indexProducts(await listProducts(tx))
    for (const [index, row] of rows.entries()) {
      if (index > 0 && index % 100 === 0) context.onProgress?.(index / rows.length)
      const match = known.find(row)
      if (match === 'ambiguous') {
        result.ambiguous.push(row.line)
        continue
      }
      const categoryId = await findOrCreateCategory(tx, categories, row.categoryName)
      const product = match && (await match())
      // A taken code is refused before anything is written; only units are refused after that.
      const mayNeedUndo = row.edition.units !== undefined
      if (mayNeedUndo) await tx.run('SAVEPOINT import_row')
      try {
        if (product) {
          await updateFromRow(tx, product, row, categoryId, context, result)
          result.updated += 1
        } else {
          const id = await createFromRow(tx, row, categoryId, context)
          let saved: Promise<Product | null> | undefined
          known.add(row, () => (saved ??= getProduct(tx, id)))
          result.created += 1
        }
      } catch (error) {
        const field = refusedField(error)
        if (!field) throw error
        if (mayNeedUndo) await tx.run('ROLLBACK TO import_row')
        result.skipped.push({ line: row.line, field })
      }
      if (mayNeedUndo) await tx.run('RELEASE import_row')
    }
    return result
  })
}

function refusedField(error: unknown): 'sku' | 'barcode' | null {
  if (error instanceof DuplicateCodeError) return error.field
  return error instanceof UnitError ? 'barcode' : null
}

async function createFromRow(
  tx: Statements,
  row: ImportRow,
  categoryId: string | null,
  { userId, note }: ImportContext,
): Promise<string> {
  const id = await saveProductWithin(tx, null, { ...row.input, categoryId }, userId, note)
  await saveEditionFieldsWithin(tx, id, mergeEdition(null, row))
  if (row.edition.units?.length) await saveUnitsWithin(tx, id, row.input.unit, row.edition.units)
  return id
}

async function updateFromRow(
  tx: Statements,
  product: Product,
  row: ImportRow,
  categoryId: string | null,
  context: ImportContext,
  result: ImportResult,
) {
  const { userId, note } = context
  const hasVariants = product.variantCount > 0
  const edition = { ...row.edition }
  if (edition.container && hasVariants) {
    result.notReturnable.push(row.line)
    delete edition.container
  }
  if (edition.rental !== undefined && !(await mayChangeRental(tx, product, edition.rental, context))) {
    result.notRentable.push(row.line)
    delete edition.rental
  }
  const allowed = { ...row, edition }
  const input = mergeRow(product, allowed, categoryId)
  await saveProductWithin(tx, product.id, input, userId, note)
  await saveEditionFieldsWithin(tx, product.id, mergeEdition(product, allowed))
  if (hasVariants) {
    await syncProductFromVariants(tx, product.id)
    return
  }
  if (edition.units) {
    const units = mergeUnits(await listUnits(tx, product.id), edition.units)
    await saveUnitsWithin(tx, product.id, input.unit, units)
  }
  if (row.stock !== null) {
    await adjustStockWithin(tx, { productId: product.id, mode: 'COUNT', qty: row.stock, note, userId })
  }
}

/** The same rules as on the product form. */
async function mayChangeRental(
  tx: Statements,
  product: Product,
  rental: Product['rental'],
  { rentalUsage }: ImportContext,
): Promise<boolean> {
  const usage = product.rental ? await rentalUsage(tx, product.id, Date.now()) : {}
  const state = { hasVariants: product.variantCount > 0, unitsOwned: product.rental?.stock, ...usage }
  return validateRentalFields(rentalDraftFrom(rental), state).ok
}

async function findOrCreateCategory(
  tx: Statements,
  categories: Map<string, string>,
  name: string | null,
): Promise<string | null> {
  if (name === null) return null
  const key = name.toLowerCase()
  const id = categories.get(key) ?? (await createCategory(tx, name))
  categories.set(key, id)
  return id
}

/** A product as it was before any row changed it. One that the file has made is read only when needed. */
type Match = () => Product | Promise<Product | null>

/** Finds the stored product that a row means: by barcode, then SKU, then name. */
function indexProducts(products: readonly Product[]) {
  const byBarcode = new Map<string | null, Match>()
  const bySku = new Map<string | null, Match>()
  const byName = new Map<string, Match | 'ambiguous'>()
  for (const product of products) {
    const match = () => product
    byBarcode.set(product.barcode, match)
    bySku.set(product.sku, match)
    const name = product.name.toLowerCase()
    byName.set(name, byName.has(name) ? 'ambiguous' : match)
  }
  return {
    find({ input: { barcode, sku, name } }: ImportRow): Match | 'ambiguous' | undefined {
      return (
        (barcode ? byBarcode.get(barcode) : undefined) ??
        (sku ? bySku.get(sku) : undefined) ??
        byName.get(name.toLowerCase())
      )
    },
    /** Under the codes of the row only: automatic ones were never in the file. */
    add({ input: { barcode, sku, name } }: ImportRow, match: Match) {
      if (barcode) byBarcode.set(barcode, match)
      if (sku) bySku.set(sku, match)
      byName.set(name.toLowerCase(), match)
    },
  }
}
