import type { Statements } from '../../core/database/database'
import { HALF_DAY, storedDay } from '../../core/format/day'
import { IS_ONE_OF_A_KIND_SQL } from '../../editions/emas/sale/one-of-a-kind'
import type { MovementType } from './stock-types'

export interface StockMovement {
  id: string
  variantId: string | null
  type: MovementType
  qtyDelta: number
  note: string | null
  createdAt: number
  unitCost: number | null
  supplier: string | null
  expiryAt: number | null
}

export interface CountableProduct {
  id: string
  name: string
  unit: string
  stock: number
  sku: string | null
  barcode: string | null
  categoryName: string | null
}

interface LowStockItem {
  id: string
  variantId: string | null
  name: string
  unit: string
  stock: number
  /** How many run low, also beyond the limit. */
  total: number
}

interface ExpiringProduct {
  id: string
  variantId: string | null
  name: string
  unit: string
  stock: number
  expiryAt: number
  supplier: string | null
  /** How many expire, also beyond the limit. */
  total: number
}

/** Newest first, those of the variants included. */
export async function listMovements(db: Statements, productId: string, limit = 50): Promise<StockMovement[]> {
  const movements = await db.getAll<StockMovement>(
    `SELECT id, variant_id AS variantId, type, qty_delta AS qtyDelta, note, created_at AS createdAt,
       unit_cost AS unitCost, supplier, expiry_at AS expiryAt
     FROM stock_movements WHERE product_id = ? ORDER BY created_at DESC, id DESC LIMIT ?`,
    [productId, limit],
  )
  return movements.map((movement) => ({ ...movement, expiryAt: storedDay(movement.expiryAt) }))
}

/** What a stock count covers. A product that ever had variants is counted on its own page. */
export const listCountableProducts = (db: Statements) => listCounted(db, 'TRUE')

/** What can be bought by weight: also what has no variants any more. */
export const listCommodities = (db: Statements) => listCounted(db, 'v.deleted_at IS NULL')

function listCounted(db: Statements, barringVariant: string): Promise<CountableProduct[]> {
  return db.getAll<CountableProduct>(
    `SELECT p.id, p.name, p.unit, p.stock, p.sku, p.barcode, c.name AS categoryName
     FROM products p LEFT JOIN categories c ON c.id = p.category_id
     WHERE p.deleted_at IS NULL AND p.status = 1 AND p.track_stock = 1
       AND NOT EXISTS (SELECT 1 FROM product_variants v WHERE v.product_id = p.id AND ${barringVariant})
     ORDER BY c.id IS NULL, c.sort, p.name COLLATE NOCASE`,
  )
}

/** The least first. Each variant counts by its own stock: a size that is sold out is not made up for by another. */
export async function listLowStock(
  db: Statements,
  defaultReorderPoint: number | null,
  limit = 50,
): Promise<LowStockItem[]> {
  const isWatched = `p.deleted_at IS NULL AND p.status = 1 AND p.track_stock = 1 AND NOT ${IS_ONE_OF_A_KIND_SQL}`
  return db.getAll<LowStockItem>(
    `SELECT *, COUNT(*) OVER () AS total FROM (
       SELECT p.id, NULL AS variantId, p.name, p.unit, p.stock FROM products p
       WHERE ${isWatched} AND p.stock <= COALESCE(p.reorder_point, ?)
         AND NOT EXISTS (SELECT 1 FROM product_variants v WHERE v.product_id = p.id AND v.deleted_at IS NULL)
       UNION ALL
       SELECT p.id, v.id, p.name || ' · ' || v.name, p.unit, v.stock
       FROM product_variants v CROSS JOIN products p ON p.id = v.product_id
       WHERE v.deleted_at IS NULL AND ${isWatched} AND v.stock <= COALESCE(v.reorder_point, p.reorder_point, ?)
     ) ORDER BY stock, name COLLATE NOCASE LIMIT ?`,
    [defaultReorderPoint, defaultReorderPoint, limit],
  )
}

/** Products whose latest dated stock-in expires before the given time, for shops that keep no batches. */
export async function listExpiring(db: Statements, before: number, limit = 50): Promise<ExpiringProduct[]> {
  const products = await db.getAll<ExpiringProduct>(
    `SELECT p.id, m.variant_id AS variantId, p.name, p.unit, p.stock, m.expiry_at AS expiryAt, m.supplier,
       COUNT(*) OVER () AS total
     FROM products p
     JOIN stock_movements m ON m.id = (
       SELECT latest.id FROM stock_movements latest
       WHERE latest.product_id = p.id AND latest.type = 'IN' AND latest.expiry_at IS NOT NULL
       ORDER BY latest.created_at DESC, latest.id DESC LIMIT 1
     )
     WHERE p.deleted_at IS NULL AND p.track_stock = 1 AND p.stock > 0 AND m.expiry_at < ?
     ORDER BY m.expiry_at, p.name COLLATE NOCASE LIMIT ?`,
    [before - HALF_DAY, limit],
  )
  return products.map((product) => ({ ...product, expiryAt: storedDay(product.expiryAt) }))
}
