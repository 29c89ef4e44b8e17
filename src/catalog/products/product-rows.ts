/*
 * Reads products from the database and turns their rows into Product objects. COLUMNS ties each
 * field of a row to its SQL, and both statements are built from it: one gives a single named row,
 * the other packs the whole list into one JSON text that toRow unpacks by position. Both paths end
 * in toProduct, which turns flags into booleans, groups related columns and hides prices that
 * don't apply.
 */
import type { Statements } from '../../core/database/database'
import { IS_PIECE_SQL } from '../../editions/emas/sale/one-of-a-kind'
import type { SqlValue } from '../../platform/sqlite/statement'
import { plainBarcode } from '../codes/barcodes'
import { asDrugClass } from './drug-classes'
import { cachedPhoto } from './photo-store'
import type { Product, ProductFields, RentalUnit } from './product-types'

/** The column of each field that is written as it is read. */
export const PRODUCT_COLUMNS: Readonly<Record<keyof ProductFields, string>> = {
  name: 'name',
  price: 'price',
  costPrice: 'cost_price',
  unit: 'unit',
  categoryId: 'category_id',
  trackStock: 'track_stock',
  reorderPoint: 'reorder_point',
  sku: 'sku',
  barcode: 'barcode',
  discountPrice: 'discount_price',
  grosirPrice: 'grosir_price',
  grosirMinQty: 'grosir_min_qty',
  notes: 'notes',
}

/**
 * A product as SQLite hands it over: flags are the numbers 0 and 1, and the rental, container and
 * drug details still lie flat beside the rest.
 */
type ProductRow = Omit<ProductFields, 'trackStock'> & {
  id: string
  categoryName: string | null
  trackStock: number
  stock: number
  isPiece: number
  imageAt: number | null
  variantCount: number
  addonCount: number
  unitCount: number
  rentalUnit: RentalUnit | null
  rentalStock: number
  rentalDeposit: number
  rentalLateFee: number
  durationMin: number | null
  sessionSeats: number | null
  sessionSchedule: string | null
  returnable: number
  containerDeposit: number
  emptyStock: number
  drugClass: string | null
  bpomNo: string | null
  ingredients: string | null
  trackExpiry: number
}

/**
 * The order of the keys matters: readProductRows gets bare cells in this order, and toRow names
 * them by the same one. A new field needs an entry here and in ProductRow, and toProduct has to
 * pass it on.
 */
const COLUMNS: Readonly<Record<keyof ProductRow, string>> = {
  ...ofProduct(PRODUCT_COLUMNS),
  id: 'p.id',
  categoryName: 'c.name',
  stock: 'p.stock',
  isPiece: IS_PIECE_SQL,
  imageAt: 'i.updated_at',
  variantCount: `(SELECT COUNT(*) FROM product_variants v
    WHERE v.product_id = p.id AND v.deleted_at IS NULL)`,
  addonCount: `(SELECT COUNT(*) FROM product_addons a JOIN addon_groups g ON g.id = a.group_id
    WHERE a.product_id = p.id AND g.deleted_at IS NULL)`,
  unitCount: '(SELECT COUNT(*) FROM product_units u WHERE u.product_id = p.id AND u.deleted_at IS NULL)',
  rentalUnit: 'p.rental_unit',
  rentalStock: 'p.rental_stock',
  rentalDeposit: 'p.rental_deposit',
  rentalLateFee: 'p.rental_late_fee',
  durationMin: 'p.duration_min',
  sessionSeats: 'p.session_seats',
  sessionSchedule: 'p.session_schedule',
  returnable: 'p.returnable',
  containerDeposit: 'p.container_deposit',
  emptyStock: 'p.empty_stock',
  drugClass: 'p.drug_class',
  bpomNo: 'p.bpom_no',
  ingredients: 'p.ingredients',
  trackExpiry: 'p.track_expiry',
}

/**
 * Puts the alias of the products table before each column, so costPrice is read from p.cost_price.
 * Without it name would be ambiguous, as categories has one too.
 */
function ofProduct<Field extends string>(names: Readonly<Record<Field, string>>): Record<Field, string> {
  const columns: Record<Field, string> = { ...names }
  for (const field in names) columns[field] = `p.${names[field]}`
  return columns
}

/**
 * Left joins keep products that have no category or photo. The category's deleted_at is tested in
 * the join and not in WHERE, so a product that points at a deleted category still comes, with
 * categoryName null. photos names a table with product_id and updated_at.
 */
const productsWith = (photos: string) => `
  FROM products p
  LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL
  LEFT JOIN ${photos} i ON i.product_id = p.id`

const SELECT_ONE = `SELECT ${Object.entries(COLUMNS)
  .map(([field, sql]) => `${sql} AS ${field}`)
  .join(', ')} ${productsWith('product_images')}`

// Ten thousand products as one text arrive several times as fast as cell by cell. The time of a photo is
// stored behind its data: read by itself it comes from an index, and the photos stay on the disk.
const SELECT_LIST = `WITH photo_times AS MATERIALIZED (SELECT product_id, updated_at FROM product_images)
  SELECT json_group_array(
    json_array(${Object.values(COLUMNS).join(', ')}) ORDER BY p.name COLLATE NOCASE
  ) AS list ${productsWith('photo_times')}`

/** The first product that meets the conditions on `p`. */
export async function readProductRow(
  db: Statements,
  conditions: string,
  params: readonly SqlValue[],
): Promise<Product | null> {
  // conditions becomes part of the SQL as it stands; values go through params, one for each
  // question mark.
  const row = await db.getFirst<ProductRow>(`${SELECT_ONE} WHERE ${conditions}`, params)
  return row && toProduct(row)
}

/** All products that meet the conditions on `p`, by name. */
export async function readProductRows(
  db: Statements,
  conditions: string,
  params: readonly SqlValue[],
): Promise<Product[]> {
  // An aggregate without GROUP BY gives one row even when nothing matches, and its list is then
  // '[]'. A LIMIT in conditions would apply to that one row, not to the products.
  const row = await db.getFirst<{ list: string }>(`${SELECT_LIST} WHERE ${conditions}`, params)
  const list: unknown[][] = JSON.parse(row?.list ?? '[]')
  return list.map((cells) => toProduct(toRow(cells)))
}

const FIELDS = Object.keys(COLUMNS)

/**
 * Gives the cells of one product their names: as name and price come first in COLUMNS, ['Teh',
 * 5000, …] becomes { name: 'Teh', price: 5000, … }.
 */
function toRow(cells: readonly unknown[]): ProductRow {
  const row: Record<string, unknown> = {}
  for (let index = 0; index < FIELDS.length; index++) row[FIELDS[index] ?? ''] = cells[index]
  // The cells stand in the order of the columns above, which name every field of the row.
  return row as ProductRow
}

function toProduct(row: ProductRow): Product {
  const isPiece = row.isPiece === 1
  // Nobody is charged another price for gold, a rental or what has variants, though one may be stored.
  const hasOtherPrices = !isPiece && row.rentalUnit === null && row.variantCount === 0
  // A stored discountPrice of 8.000 comes out as null when the product has two variants. image is
  // filled only if this version of the photo is already cached; otherwise it is null while imageAt
  // still tells that a photo exists. rental is null without a rental unit, and container unless
  // returnable is 1.
  return {
    id: row.id,
    categoryId: row.categoryId,
    categoryName: row.categoryName,
    name: row.name,
    sku: row.sku,
    barcode: row.barcode && plainBarcode(row.barcode),
    unit: row.unit,
    price: row.price,
    costPrice: row.costPrice,
    discountPrice: hasOtherPrices ? row.discountPrice : null,
    grosirPrice: hasOtherPrices ? row.grosirPrice : null,
    grosirMinQty: hasOtherPrices ? row.grosirMinQty : null,
    trackStock: row.trackStock === 1,
    stock: row.stock,
    reorderPoint: row.reorderPoint,
    isPiece,
    isOneOfAKind: isPiece && row.reorderPoint === null,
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
