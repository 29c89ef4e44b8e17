/*
 * Gathers what the stock page needs about one product: the record, its movements, its variants and
 * the units it can be counted in.
 */
import type { ProductUnit, ProductVariant } from '../../../catalog/options/option-types'
import { listUnits } from '../../../catalog/options/unit-store'
import { listVariants } from '../../../catalog/options/variant-store'
import { getProduct } from '../../../catalog/products/product-store'
import type { Product } from '../../../catalog/products/product-types'
import { listMovements, type StockMovement } from '../../../catalog/stock/stock-list-store'
import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'

export interface ProductStock {
  product: Product
  movements: StockMovement[]
  variants: ProductVariant[]
  /** None for a product with variants, which is counted in its own unit. */
  units: ProductUnit[]
}

/**
 * Null for a missing id, without a read, and for an id that has no product. The four reads don't
 * depend on each other and run together, so the units are read before it is known whether variants
 * rule them out.
 */
export async function loadProductStock(db: Statements, id: string | null): Promise<ProductStock | null> {
  if (id === null) return null
  const [product, movements, variants, units] = await Promise.all([
    getProduct(db, id),
    listMovements(db, id),
    listVariants(db, id),
    hasFeature('multiUnit') ? listUnits(db, id) : [],
  ])
  return product && { product, movements, variants, units: variants.length > 0 ? [] : units }
}
