/*
 * Collects the products for the CSV writer. Where the shop sells in several units, it first joins
 * the units to their products; otherwise the writer gets the products as listed.
 */
import type { Statements } from '../../core/database/database'
import { toUnitDraft } from '../options/unit-drafts'
import { unitsByProduct } from '../options/unit-store'
import { listProducts } from '../products/product-store'
import type { EditionFlags } from './product-csv-columns'
import { productsToCsv } from './product-csv-writer'

/** The whole catalogue as a file, or null when there is nothing to export. */
export async function exportProducts(db: Statements, flags: EditionFlags): Promise<string | null> {
  const products = await listProducts(db)
  if (products.length === 0) return null
  if (!flags.multiUnit) return productsToCsv(products, flags)
  const units = await unitsByProduct(db)
  // The units are read in one query and matched by product id. A product that is not in the map
  // gets an empty list, so that the writer finds `units` on each row.
  const withUnits = products.map((product) => ({
    ...product,
    units: units.get(product.id)?.map(toUnitDraft) ?? [],
  }))
  return productsToCsv(withUnits, flags)
}
