/*
 * Turns rows of the shared product query into the `Product` objects that the rest of the catalogue
 * uses. The query's column aliases are the field names of the row type, so a new column has to be
 * added to the query, the row type and the mapping alike. The mapping makes booleans of the 0 and
 * 1 flags and gathers flat columns into nested rental, container and medicine parts.
 */
import { asDrugClass } from './drug-classes'
import { cachedPhoto } from './product-photos'
import type { Product, RentalUnit } from './types'

export interface ProductRow {
  id: string
  categoryId: string | null
  /**
   * Null without a category, and also when the category is marked deleted; `categoryId` then still
   * holds the old id.
   */
  categoryName: string | null
  name: string
  sku: string | null
  barcode: string | null
  unit: string
  price: number
  costPrice: number | null
  discountPrice: number | null
  grosirPrice: number | null
  grosirMinQty: number | null
  /**
   * A flag as stored: only exactly 1 becomes true in `toProduct`.
   */
  trackStock: number
  stock: number
  reorderPoint: number | null
  notes: string | null
  /**
   * When the row in `product_images` was last updated, null without one. The query does not fetch
   * the picture itself.
   */
  imageAt: number | null
  /**
   * Variants marked deleted are not counted; the same goes for units, and for add-on groups.
   */
  variantCount: number
  addonCount: number
  unitCount: number
  /**
   * Decides whether there are rental terms at all: when null, the three rental columns below are
   * ignored. A set unit with a stock of 0 still gives terms.
   */
  rentalUnit: RentalUnit | null
  rentalStock: number
  rentalDeposit: number
  rentalLateFee: number
  durationMin: number | null
  sessionSeats: number | null
  sessionSchedule: string | null
  /**
   * Unless this is 1, the container is null and the deposit and empty stock below are dropped.
   */
  returnable: number
  containerDeposit: number
  emptyStock: number
  drugClass: string | null
  bpomNo: string | null
  ingredients: string | null
  trackExpiry: number
}

/** The one query through which products are read; each caller adds its conditions on `p`. */
export const PRODUCT_SELECT = `
  SELECT p.id, p.category_id AS categoryId, c.name AS categoryName, p.name, p.sku, p.barcode, p.unit,
    p.price, p.cost_price AS costPrice, p.discount_price AS discountPrice,
    p.grosir_price AS grosirPrice, p.grosir_min_qty AS grosirMinQty, p.track_stock AS trackStock,
    p.stock, p.reorder_point AS reorderPoint, p.notes, i.updated_at AS imageAt,
    (SELECT COUNT(*) FROM product_variants v WHERE v.product_id = p.id AND v.deleted_at IS NULL)
      AS variantCount,
    (SELECT COUNT(*) FROM product_addons a JOIN addon_groups g ON g.id = a.group_id
      WHERE a.product_id = p.id AND g.deleted_at IS NULL) AS addonCount,
    (SELECT COUNT(*) FROM product_units u WHERE u.product_id = p.id AND u.deleted_at IS NULL) AS unitCount,
    p.rental_unit AS rentalUnit, p.rental_stock AS rentalStock, p.rental_deposit AS rentalDeposit,
    p.rental_late_fee AS rentalLateFee, p.duration_min AS durationMin, p.session_seats AS sessionSeats,
    p.session_schedule AS sessionSchedule, p.returnable, p.container_deposit AS containerDeposit,
    p.empty_stock AS emptyStock, p.drug_class AS drugClass, p.bpom_no AS bpomNo, p.ingredients,
    p.track_expiry AS trackExpiry
  FROM products p
  LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL
  LEFT JOIN product_images i ON i.product_id = p.id`

/**
 * `hasOptions` looks at variants and add-ons only, so a product with 2 units and neither of those
 * has it false.
 */
export function toProduct(row: ProductRow): Product {
  return {
    id: row.id,
    categoryId: row.categoryId,
    categoryName: row.categoryName,
    name: row.name,
    sku: row.sku,
    barcode: row.barcode,
    unit: row.unit,
    price: row.price,
    costPrice: row.costPrice,
    discountPrice: row.discountPrice,
    grosirPrice: row.grosirPrice,
    grosirMinQty: row.grosirMinQty,
    trackStock: row.trackStock === 1,
    stock: row.stock,
    reorderPoint: row.reorderPoint,
    notes: row.notes,
    image: cachedPhoto(row),
    imageAt: row.imageAt,
    variantCount: row.variantCount,
    addonCount: row.addonCount,
    unitCount: row.unitCount,
    hasOptions: row.variantCount > 0 || row.addonCount > 0,
    rental: row.rentalUnit
      ? {
          unit: row.rentalUnit,
          stock: row.rentalStock,
          deposit: row.rentalDeposit,
          lateFee: row.rentalLateFee,
        }
      : null,
    durationMin: row.durationMin,
    sessionSeats: row.sessionSeats,
    sessionSchedule: row.sessionSchedule,
    container: row.returnable === 1 ? { deposit: row.containerDeposit, emptyStock: row.emptyStock } : null,
    obat: {
      drugClass: asDrugClass(row.drugClass),
      bpomNo: row.bpomNo,
      ingredients: row.ingredients,
      trackExpiry: row.trackExpiry === 1,
    },
  }
}
