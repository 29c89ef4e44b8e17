import { randomBytes } from '../../core/access/secrets'
import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import type { ProductInput } from '../products/product-types'
import { generateInternalEan13 } from './barcodes'
import { categoryCode, nextSku, variantSku } from './sku-formats'

/** Which codes the shop wants for new products that have none. */
export interface AutoCodes {
  sku: boolean
  barcode: boolean
}

export async function loadAutoCodes(db: Statements): Promise<AutoCodes> {
  const rows = await db.getAll<{ key: string }>(
    "SELECT key FROM shop_settings WHERE key IN ('autoSku', 'autoBarcode') AND value = '1'",
  )
  const isOn = (key: string) => rows.some((row) => row.key === key)
  return { sku: isOn('autoSku'), barcode: isOn('autoBarcode') && hasFeature('barcode') }
}

/** Where automatic codes are looked up: in the shop's file, or among all of its codes in memory. */
export interface UsedCodes {
  /** Whether the code was ever used: deleted rows count, so that no old label finds a new product. */
  isUsed(code: string): boolean | Promise<boolean>
  /** The SKU with the highest number after the prefix and its hyphen. */
  highestSku(prefix: string): string | null | Promise<string | null>
}

const codesIn = (db: Statements): UsedCodes => ({
  isUsed: (code) => isCodeTaken(db, code),
  highestSku: (prefix) => highestSku(db, prefix),
})

async function isCodeTaken(db: Statements, code: string): Promise<boolean> {
  const row = await db.getFirst(
    `SELECT 1 FROM products WHERE sku = ?1 COLLATE NOCASE
     UNION ALL SELECT 1 FROM products WHERE barcode = ?1 COLLATE NOCASE
     UNION ALL SELECT 1 FROM product_variants WHERE sku = ?1 COLLATE NOCASE
     UNION ALL SELECT 1 FROM product_variants WHERE barcode = ?1 COLLATE NOCASE
     UNION ALL SELECT 1 FROM product_units WHERE barcode = ?1 COLLATE NOCASE
     LIMIT 1`,
    [code],
  )
  return row !== null
}

export async function newUniqueBarcode(
  db: Statements,
  reserved: ReadonlySet<string> = new Set(),
): Promise<string> {
  return generateInternalEan13(async (code) => reserved.has(code) || isCodeTaken(db, code), randomBytes)
}

export async function newProductSku(db: Statements, categoryId: string | null): Promise<string> {
  return nextFreeSku(codesIn(db), await categoryNameOf(db, categoryId))
}

async function nextFreeSku(codes: UsedCodes, categoryName: string | null): Promise<string> {
  const prefix = categoryCode(categoryName)
  let sku = nextSku(prefix, [await codes.highestSku(prefix)])
  // A printed SKU may have been scanned in as somebody's barcode: no save would ever take it again.
  while (await codes.isUsed(sku)) sku = nextSku(prefix, [sku])
  return sku
}

async function categoryNameOf(db: Statements, id: string | null): Promise<string | null> {
  const category = await db.getFirst<{ name: string }>('SELECT name FROM categories WHERE id = ?', [id])
  return category?.name ?? null
}

/** The first free variant SKU from the given position on. */
export async function newVariantSku(
  db: Statements,
  base: string,
  start: number,
  reserved: ReadonlySet<string>,
): Promise<string> {
  for (let position = start; position < start + 100; position++) {
    const sku = variantSku(base, position)
    if (!reserved.has(sku.toLowerCase()) && !(await isCodeTaken(db, sku))) return sku
  }
  return variantSku(base, start + 100)
}

/** Fills the codes that a new product leaves blank, as far as the shop wants that. */
export async function fillProductCodes(db: Statements, input: ProductInput): Promise<ProductInput> {
  if (input.sku?.trim() && input.barcode?.trim()) return input
  const auto = await loadAutoCodes(db)
  const categoryName = auto.sku ? await categoryNameOf(db, input.categoryId) : null
  return fillCodes(input, auto, codesIn(db), categoryName)
}

export async function fillCodes(
  input: ProductInput,
  auto: AutoCodes,
  codes: UsedCodes,
  categoryName: string | null,
): Promise<ProductInput> {
  const filled = { ...input }
  if (auto.sku && !input.sku?.trim()) filled.sku = await nextFreeSku(codes, categoryName)
  if (auto.barcode && !input.barcode?.trim()) {
    filled.barcode = await generateInternalEan13(codes.isUsed, randomBytes)
  }
  return filled
}

/** The expressions are those of an index, so that a long import does not read every SKU for every row. */
async function highestSku(db: Statements, prefix: string): Promise<string | null> {
  const number = "CAST(SUBSTR(sku, LENGTH(RTRIM(sku, '0123456789')) + 1) AS INTEGER)"
  const highest = ['products', 'product_variants'].map(
    (table) => `SELECT * FROM (
      SELECT sku, ${number} AS number FROM ${table}
      WHERE RTRIM(sku, '0123456789') = ? COLLATE NOCASE ORDER BY ${number} DESC LIMIT 1
    )`,
  )
  const row = await db.getFirst<{ sku: string }>(
    `${highest.join(' UNION ALL ')} ORDER BY number DESC LIMIT 1`,
    [`${prefix}-`, `${prefix}-`],
  )
  return row?.sku ?? null
}
