import type { Statements } from '../../core/database/database'
import { findUnitByCode } from '../options/unit-store'
import { fromBaseQty, kilosIn } from '../options/units'
import { findVariantByCode } from '../options/variant-store'
import { findProductByCode, getProduct } from '../products/product-store'
import type { Product } from '../products/product-types'
import { parseScaleBarcode, plainBarcode } from './barcodes'
import { otherUpcForms } from './upc'

export interface ScanTarget {
  product: Product
  variantId: string | null
  unitId?: string
  /** Read from the barcode of a scale, in the unit of the product. */
  qty?: number
}

/** What a scanned or typed code means. The shop's own codes win over the reading as a scale barcode. */
export async function findScanTarget(db: Statements, code: string): Promise<ScanTarget | null> {
  const plain = plainBarcode(code)
  const forms = [...new Set([code, plain, ...otherUpcForms(plain)])]
  const own = (await findOwnCode(db, forms)) ?? (await findOwnCode(db, await listPrintedForms(db, forms)))
  if (own) return own

  const weighed = parseScaleBarcode(plain)
  if (!weighed) return null
  const goods =
    (await findProductByCode(db, weighed.plu)) ??
    (await findProductByCode(db, weighed.plu.replace(/^0+/, '')))
  return goods && { product: goods, variantId: null, qty: labelQty(weighed.kg, goods.unit) }
}

/** Three decimals of a kwintal or a ton are too coarse for a bag: only what is smaller than a kilo converts. */
const labelQty = (kg: number, unit: string) => fromBaseQty(kg, Math.min(kilosIn(unit) ?? 1, 1))

/** The codes as they are kept from before their gaps were left out. It reads all barcodes, so it comes last. */
async function listPrintedForms(db: Statements, codes: readonly string[]): Promise<string[]> {
  const rows = await db.getAll<{ barcode: string }>(
    `SELECT barcode FROM (
       SELECT barcode FROM products UNION ALL SELECT barcode FROM product_variants
       UNION ALL SELECT barcode FROM product_units)
     WHERE barcode GLOB '* *' AND barcode NOT GLOB '*[^0-9 ]*'
       AND REPLACE(barcode, ' ', '') IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(codes)],
  )
  return rows.map(({ barcode }) => barcode)
}

async function findOwnCode(db: Statements, forms: readonly string[]): Promise<ScanTarget | null> {
  for (const form of forms) {
    const target = await findHolder(db, form)
    if (target) return target
  }
  return null
}

async function findHolder(db: Statements, code: string): Promise<ScanTarget | null> {
  const product = await findProductByCode(db, code)
  if (product) return { product, variantId: null }

  const variant = await findVariantByCode(db, code)
  if (variant) {
    const owner = await getProduct(db, variant.productId)
    return owner && { product: owner, variantId: variant.id }
  }

  const unit = await findUnitByCode(db, code)
  const unitOwner = unit && (await getProduct(db, unit.productId))
  return unit && unitOwner && { product: unitOwner, variantId: null, unitId: unit.id }
}
