import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import type { ProductVariant, UnitDraft, VariantDraft } from '../options/option-types'
import { listVariants } from '../options/variant-store'
import { getProduct } from '../products/product-store'
import type { Product, ProductInput } from '../products/product-types'
import { type ProductSaveOptions, saveProductWithOptionsWithin } from '../products/save-product'
import { adjustStock } from '../stock/stock-store'
import type { StockAdjustment } from '../stock/stock-types'

/** Fixtures for tests: they save as the app does and fill in what a test does not care about. */

type ProductFields = Partial<Omit<ProductInput, 'initialStock'>> & {
  /** The opening stock; giving one makes the product track its stock. */
  stock?: number
  variants?: Partial<VariantDraft>[]
  units?: Partial<UnitDraft>[]
} & Omit<ProductSaveOptions, 'variants' | 'units'>

export async function addProduct(db: ShopDatabase, fields: ProductFields = {}): Promise<Product> {
  const { variants, units, addonGroupIds, rental, durationMin, sessions, container, obat, ...own } = fields
  const options = { addonGroupIds, rental, durationMin, sessions, container, obat }
  const id = await saveProductWithOptions(
    db,
    null,
    productInput(own),
    { ...options, variants: variants?.map(variantDraft), units: units?.map(unitDraft) },
    null,
    'Opening stock',
  )
  return readProduct(db, id)
}

export function productInput({
  stock,
  ...fields
}: Partial<Omit<ProductInput, 'initialStock'>> & { stock?: number } = {}): ProductInput {
  return {
    name: 'Kopi',
    price: 10_000,
    costPrice: null,
    unit: 'pcs',
    categoryId: null,
    trackStock: stock !== undefined,
    initialStock: stock ?? 0,
    reorderPoint: null,
    sku: null,
    barcode: null,
    discountPrice: null,
    grosirPrice: null,
    grosirMinQty: null,
    notes: null,
    ...fields,
  }
}

export function variantDraft(fields: Partial<VariantDraft> = {}, index = 0): VariantDraft {
  return {
    id: null,
    name: `Variant ${index + 1}`,
    sku: '',
    barcode: '',
    price: 10_000,
    costPrice: null,
    stock: 0,
    reorderPoint: null,
    ...fields,
  }
}

export function unitDraft(fields: Partial<UnitDraft> = {}, index = 0): UnitDraft {
  return {
    id: null,
    name: `unit ${index + 1}`,
    factor: 12,
    price: 100_000,
    barcode: '',
    allowDecimal: false,
    isDefault: false,
    ...fields,
  }
}

/** The product as it is now; fails when it is gone. */
export async function readProduct(db: Statements, id: string): Promise<Product> {
  const product = await getProduct(db, id)
  if (!product) throw new Error(`No product ${id}`)
  return product
}

export async function variantsOf(db: Statements, product: { id: string }): Promise<ProductVariant[]> {
  return listVariants(db, product.id)
}

/** Books goods in; with the feature for expiry dates on, a batch number or a date opens a batch. */
export async function receiveStock(
  db: ShopDatabase,
  product: { id: string },
  receipt: Partial<StockAdjustment> & { qty: number },
): Promise<number> {
  return adjustStock(db, { productId: product.id, mode: 'IN', note: null, userId: null, ...receipt })
}

export async function setSetting(db: Statements, key: string, value: string): Promise<void> {
  await db.run(
    `INSERT INTO shop_settings (key, value) VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value`,
    [key, value],
  )
}

/**
 * Every stock that its movements do not explain, and every batch that its ledger does not. Empty unless
 * something is wrong. A product that had variants is not asked: it kept their stock without a movement.
 */
export async function stockFaults(
  db: Statements,
): Promise<{ name: string; stock: number; booked: number }[]> {
  return db.getAll(
    `SELECT * FROM (
       SELECT p.name, p.stock, (SELECT ROUND(COALESCE(SUM(m.qty_delta), 0), 3) FROM stock_movements m
         WHERE m.product_id = p.id AND m.variant_id IS NULL) AS booked
       FROM products p WHERE NOT EXISTS (
         SELECT 1 FROM product_variants v WHERE v.product_id = p.id)
       UNION ALL
       SELECT v.name, v.stock, (SELECT ROUND(COALESCE(SUM(m.qty_delta), 0), 3) FROM stock_movements m
         WHERE m.variant_id = v.id) AS booked
       FROM product_variants v
       UNION ALL
       SELECT p.name, p.stock, ROUND(SUM(v.stock), 3) AS booked
       FROM products p JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL GROUP BY p.id
       UNION ALL
       SELECT 'batch ' || COALESCE(b.batch_no, ''), b.qty,
         (SELECT ROUND(COALESCE(SUM(m.qty_delta), 0), 3) FROM batch_moves m WHERE m.batch_id = b.id) AS booked
       FROM stock_batches b
     ) WHERE stock <> booked`,
  )
}

export function saveProductWithOptions(
  db: ShopDatabase,
  id: string | null,
  input: ProductInput,
  options: ProductSaveOptions,
  userId: string | null,
  note: string | null,
): Promise<string> {
  return inTransaction(db, (tx) => saveProductWithOptionsWithin(tx, id, input, options, userId, note))
}
