import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { UnitError } from '../options/unit-store'
import { rentalDraftFrom, validateRentalFields } from '../product-form/rental-draft'
import { createCategory, listCategories } from '../products/category-store'
import { DuplicateCodeError, getProduct, listProducts } from '../products/product-store'
import type { Product } from '../products/product-types'
import { type ImportSource, ImportWriter } from './import-writer'
import type { ImportRow, ProductFile } from './product-csv-reader'
import { indexProducts } from './product-matching'
import { changesStock, countedStock, mergeEdition, mergeRow } from './product-merge'
import { nameKey } from './spreadsheet-forms'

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

interface ImportContext extends ImportSource {
  /** Hears of the share of rows that is done, after every hundred: a small file reports nothing. */
  onProgress?: (share: number) => void
  /** The rentals in progress of a product. */
  rentalUsage(
    db: Statements,
    productId: string,
    now: number,
  ): Promise<{ openRentals: number; unitsBooked: number }>
}

export interface ImportPreview extends ProductFile {
  /** How many of the shop's products get another stock. */
  stockChanges: number
  /** Its products that get another name: a code of the file may be that of another product here. */
  renamed: { from: string; to: string }[]
  /** The names that are new to it, also where the file only renamed an old product. None in its first file. */
  added: string[]
}

/** The file as this shop can take it: a row that could mean several of its products is a problem too. */
export async function previewImport(db: Statements, file: ProductFile): Promise<ImportPreview> {
  const products = await listProducts(db)
  const known = indexProducts(products, [...file.rows.map(({ input }) => input), ...file.problems])
  const recounted = new Set<string>()
  const renamed: ImportPreview['renamed'] = []
  const rows: ImportRow[] = []
  const problems = [...file.problems]
  for (const row of file.rows) {
    const found = known.find(row)
    if (!('row' in found)) {
      const { name, sku, barcode } = row.input
      problems.push({ line: row.line, name, sku, barcode, fields: found.wrong })
      continue
    }
    rows.push({ ...found.row, isNew: !found.match })
    if (!found.match) known.add(found.row, () => null)
    const product = await found.match?.()
    if (!product) continue
    if (changesStock(product, found.row)) recounted.add(product.id)
    const [from, to] = [product.name, found.row.input.name]
    if (from.toLowerCase() !== to.toLowerCase()) renamed.push({ from, to })
  }
  problems.sort((a, b) => a.line - b.line)
  const added = products.length > 0 ? rows.filter((row) => row.isNew).map(({ input }) => input.name) : []
  return { rows, problems, ignored: file.ignored, stockChanges: recounted.size, renamed, added }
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
    const categories = new Map((await listCategories(tx)).map(({ id, name }) => [nameKey(name), id]))
    const names = rows.map(({ input }) => input)
    const known = indexProducts(await listProducts(tx), names)
    const writer = await ImportWriter.open(tx, context)
    for (const [index, given] of rows.entries()) {
      if (index > 0 && index % ROWS_AT_ONCE === 0) {
        await writer.flush()
        context.onProgress?.(index / rows.length)
      }
      const found = known.find(given)
      if (!('row' in found)) {
        const [field] = found.wrong
        if (field === 'sku' || field === 'barcode') result.skipped.push({ line: given.line, field })
        else result.ambiguous.push(given.line)
        continue
      }
      const { row, match } = found
      const categoryId = await findOrCreateCategory(tx, categories, row.categoryName)
      const product = match && (await match())
      try {
        if (product) {
          await updateFromRow(tx, writer, product, row, categoryId, context, result)
          result.updated += 1
        } else {
          const write = { input: { ...row.input, categoryId }, edition: mergeEdition(null, row) }
          const id = await writer.create({ ...write, units: row.edition.units }, row.categoryName)
          let saved: Promise<Product | null> | undefined
          known.add(row, () => (saved ??= writer.flush().then(() => getProduct(tx, id))))
          result.created += 1
        }
      } catch (error) {
        const field = refusedField(error)
        if (!field) throw error
        result.skipped.push({ line: row.line, field })
      }
    }
    await writer.flush()
    return result
  })
}

const ROWS_AT_ONCE = 100

function refusedField(error: unknown): 'sku' | 'barcode' | null {
  if (error instanceof DuplicateCodeError) return error.field
  return error instanceof UnitError ? 'barcode' : null
}

async function updateFromRow(
  tx: Statements,
  writer: ImportWriter,
  product: Product,
  row: ImportRow,
  categoryId: string | null,
  context: ImportContext,
  result: ImportResult,
) {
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
  const write = { input: mergeRow(product, allowed, categoryId), edition: mergeEdition(product, allowed) }
  await writer.update(product, { ...write, units: edition.units }, countedStock(product, allowed))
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
  const key = nameKey(name)
  const id = categories.get(key) ?? (await createCategory(tx, name))
  categories.set(key, id)
  return id
}
