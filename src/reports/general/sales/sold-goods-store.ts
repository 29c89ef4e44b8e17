/*
 * Adds up the sold lines of a period by product, by category or as one pair of totals, and finds
 * the products that did not sell. A period is read in slices; for products and categories the SQL
 * packs the columns of a slice into JSON arrays, which are unpacked and added to a map that lives
 * across the slices. Rounding waits until all slices are in, and rows without a remaining quantity
 * are dropped after it. The unsold list needs the product rows first, since it is what they leave
 * over.
 */
import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import type { DateRange } from '../../../core/format/dates'
import { roundSum, sumOf } from '../../frame/row-sums'
import { eachSlice, readSlicedRows } from '../../frame/steady-reading'
import {
  AMOUNT_COLUMNS,
  addGoods,
  COST_COLUMNS,
  type GoodsRow,
  LINE_COLUMNS,
  type LineColumns,
  type LiveCategory,
  productIdOf,
  readProductCategories,
  unpack,
} from '../../overview/sold-line-store'
import { NET_LINE_VALUE, PAID_LINES, REMAINING_LINE_VALUE } from '../../overview/sql-pieces'

/** What is left of the sold lines after refunds, before and after the discounts of their orders. */
interface LineValues {
  gross: number
  afterDiscount: number
}

/** Rounded. Goods that were refunded and not put back are in its cost. */
export interface ProductSalesRow extends GoodsRow {
  unit: string
}

/**
 * `count` covers all unsold products, so it can be higher than the length of `names`.
 */
interface UnsoldProducts {
  count: number
  /** The first few. */
  names: string[]
}

interface CategorySalesRow {
  /** Null for all that has no live category. */
  id: string | null
  name: string | null
  orders: number
  qty: number
  revenue: number
}

export async function loadLineValues(db: Statements, from: number, to: number): Promise<LineValues> {
  const rows = await readSlicedRows<LineValues>(db, { from, to }, LINE_VALUES_SQL)
  // The slices are summed first and rounded once, so that no rounding error builds up from slice
  // to slice.
  return { gross: roundSum(sumOf(rows, 'gross')), afterDiscount: roundSum(sumOf(rows, 'afterDiscount')) }
}

/** The most sold first; what was all refunded has no row. */
export async function loadProductSales(db: Statements, from: number, to: number): Promise<ProductSalesRow[]> {
  const goods = new Map<string, GoodsRow>()
  for await (const lines of packedSlices<LineColumns>(db, from, to, SOLD_LINES_SQL)) addGoods(goods, lines)
  // The filter and the sort see the rounded figures. A null cost stays null, as 0 would pass for
  // goods that cost nothing.
  return [...goods.values()]
    .map(({ key, name, unit, qty, revenue, tax, cost }) => ({
      key,
      name,
      unit: unit ?? 'pcs',
      qty: roundQty(qty),
      revenue: roundSum(revenue),
      tax: roundSum(tax),
      cost: cost === null ? null : roundSum(cost),
    }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.qty - a.qty || b.revenue - a.revenue)
}

/** The products on sale that are not among the sold ones of `loadProductSales`. */
async function loadUnsoldProducts(
  db: Statements,
  sold: readonly Pick<ProductSalesRow, 'key'>[],
  limit = 10,
): Promise<UnsoldProducts> {
  // Rows without a product id must drop out: a NULL in the list would make `NOT IN` true for no
  // product at all. As one JSON text the ids take a single parameter, however many there are.
  const ids = JSON.stringify(sold.flatMap((row) => productIdOf(row) ?? []))
  const rows = await db.getAll<{ name: string; count: number }>(UNSOLD_SQL, [ids, limit])
  // Each row carries the full count, so the first will do; no row means nothing is unsold.
  return { count: rows[0]?.count ?? 0, names: rows.map(({ name }) => name) }
}

export async function loadTopProducts(db: Statements, from: number, to: number) {
  const products = await loadProductSales(db, from, to)
  return { products, unsold: await loadUnsoldProducts(db, products) }
}

/** By the category that a product has now. An order counts in each category that it has a line of. */
export async function loadCategorySales(
  db: Statements,
  from: number,
  to: number,
): Promise<CategorySalesRow[]> {
  // Lines whose product is not in this map all end up in the one row with a null id.
  const categoryOf = await readProductCategories(db)
  const sums: CategorySums = new Map()
  for await (const lines of packedSlices<CategoryColumns>(db, from, to, CATEGORY_LINES_SQL)) {
    addCategoryLines(sums, lines, categoryOf)
  }
  return [...sums.values()]
    .map(({ lastOrder: _, ...row }) => ({ ...row, qty: roundQty(row.qty), revenue: roundSum(row.revenue) }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.revenue - a.revenue)
}

/**
 * Yields the packed rows slice by slice. The SQL must take exactly two parameters, the start and
 * the end of the slice, in that order.
 */
async function* packedSlices<Columns>(db: Statements, from: number, to: number, sql: string) {
  const read = (slice: DateRange) => db.getAll<Columns>(sql, [slice.from, slice.to])
  for await (const rows of eachSlice(db, { from, to }, read)) yield* rows
}

/**
 * Keyed by the category object itself, so the products of a category must share one object to land
 * in one row.
 */
type CategorySums = Map<LiveCategory | undefined, CategorySalesRow & { lastOrder: number | undefined }>
type CategoryColumns = Record<'orders' | 'products' | 'quantities' | 'revenues', string>

function addCategoryLines(
  sums: CategorySums,
  columns: CategoryColumns,
  categoryOf: ReadonlyMap<string | null, LiveCategory>,
): void {
  const orders = unpack<number>(columns.orders)
  const quantities = unpack<number>(columns.quantities)
  const revenues = unpack<number>(columns.revenues)
  // The four arrays run in parallel: one index is the same sold line in each.
  unpack<string | null>(columns.products).forEach((productId, line) => {
    const category = categoryOf.get(productId)
    let row = sums.get(category)
    if (!row) {
      // Spreading an undefined category adds nothing, which leaves the nulls in place.
      row = { id: null, name: null, ...category, orders: 0, qty: 0, revenue: 0, lastOrder: undefined }
      sums.set(category, row)
    }
    // Compares with the last line of this category only, so the lines of an order have to come
    // together: orders 7, 7, 8 count as 2, but 7, 8, 7 would count as 3.
    if (row.lastOrder !== orders[line]) row.orders++
    row.lastOrder = orders[line]
    row.qty += quantities[line] ?? 0
    row.revenue += revenues[line] ?? 0
  })
}

/**
 * `TOTAL` gives 0 for a slice without lines, where `SUM` would give null.
 */
const LINE_VALUES_SQL = `
  SELECT TOTAL(${REMAINING_LINE_VALUE}) AS gross, TOTAL(${NET_LINE_VALUE}) AS afterDiscount FROM ${PAID_LINES}`

const SOLD_LINES_SQL = `SELECT ${LINE_COLUMNS}, ${COST_COLUMNS} FROM ${PAID_LINES}`

/**
 * The window count is taken before `LIMIT` cuts the rows: with 25 unsold products and a limit of
 * 10, each of the 10 rows says 25.
 */
const UNSOLD_SQL = `
  SELECT name, COUNT(*) OVER () AS count FROM products
  WHERE deleted_at IS NULL AND status = 1 AND id NOT IN (SELECT value FROM json_each(?))
  ORDER BY name LIMIT ?`

const CATEGORY_LINES_SQL = `
  SELECT json_group_array(o.rowid) AS orders, json_group_array(i.product_id) AS products, ${AMOUNT_COLUMNS}
  FROM ${PAID_LINES}`
