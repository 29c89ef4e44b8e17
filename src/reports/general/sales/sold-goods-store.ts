import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { mergeRows, roundSum, sumOf } from '../../frame/row-sums'
import { readSlicedRows } from '../../frame/steady-reading'
import {
  LINE_COST,
  NET_LINE_VALUE,
  PAID_IN_WINDOW,
  PAID_LINES,
  PRODUCT_KEY,
  REMAINING_LINE_VALUE,
} from '../../overview/sql-pieces'

/** What is left of the sold lines after refunds, before and after the discounts of their orders. */
export interface LineValues {
  gross: number
  afterDiscount: number
}

export interface ProductSalesRow {
  /** The product's id, with "@" and the unit's where it has one; or "custom:" and the name. */
  key: string
  name: string
  unit: string
  qty: number
  revenue: number
  /** Null when one of its lines has no cost. Goods that were refunded and not put back are in it. */
  cost: number | null
}

export interface UnsoldProducts {
  count: number
  /** The first few. */
  names: string[]
}

export interface CategorySalesRow {
  /** Null for all that has no live category. */
  id: string | null
  name: string | null
  orders: number
  qty: number
  revenue: number
}

export async function loadLineValues(db: Statements, from: number, to: number): Promise<LineValues> {
  const rows = await readSlicedRows<LineValues>(db, { from, to }, LINE_VALUES_SQL)
  return { gross: roundSum(sumOf(rows, 'gross')), afterDiscount: roundSum(sumOf(rows, 'afterDiscount')) }
}

/** The most sold first; what was all refunded has no row. */
export async function loadProductSales(db: Statements, from: number, to: number): Promise<ProductSalesRow[]> {
  const sums = new Map<string, ProductSums>()
  for (const slice of await readSlicedRows<{ lines: string }>(db, { from, to }, SOLD_LINES_SQL)) {
    const lines: SoldLine[] = JSON.parse(slice.lines)
    for (const line of lines) addLine(sums, line)
  }
  return [...sums.values()]
    .map(({ key, name, unit, qty, revenue, cost }) => ({
      key,
      name,
      unit: unit ?? 'pcs',
      qty: roundQty(qty),
      revenue: roundSum(revenue),
      cost: cost === null ? null : roundSum(cost),
    }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.qty - a.qty || b.revenue - a.revenue)
}

/** The products on sale that are not among the sold ones of `loadProductSales`. */
export async function loadUnsoldProducts(
  db: Statements,
  sold: readonly Pick<ProductSalesRow, 'key'>[],
  limit = 10,
): Promise<UnsoldProducts> {
  const ids = JSON.stringify(sold.map(({ key }) => key.split('@')[0]))
  const rows = await db.getAll<{ name: string; count: number }>(UNSOLD_SQL, [ids, limit])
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
  const rows = await readSlicedRows<CategorySalesRow>(db, { from, to }, CATEGORIES_SQL)
  return mergeRows(rows, ({ id }) => id, ['orders', 'qty', 'revenue'])
    .map((row) => ({ ...row, qty: roundQty(row.qty), revenue: roundSum(row.revenue) }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => b.revenue - a.revenue)
}

type ProductSums = Omit<ProductSalesRow, 'unit'> & { unit: string | null }
type SoldLine = [
  key: string,
  name: string,
  unit: string | null,
  qty: number,
  revenue: number,
  cost: number | null,
]

/** Of several names or units that a product was sold under, the greatest stands for it. */
function addLine(products: Map<string, ProductSums>, [key, name, unit, qty, revenue, cost]: SoldLine): void {
  const sums = products.get(key)
  if (!sums) {
    products.set(key, { key, name, unit, qty, revenue, cost })
    return
  }
  if (name > sums.name) sums.name = name
  if (unit !== null && (sums.unit === null || unit > sums.unit)) sums.unit = unit
  sums.qty += qty
  sums.revenue += revenue
  sums.cost = sums.cost === null || cost === null ? null : sums.cost + cost
}

const LINE_VALUES_SQL = `
  SELECT TOTAL(${REMAINING_LINE_VALUE}) AS gross, TOTAL(${NET_LINE_VALUE}) AS afterDiscount FROM ${PAID_LINES}`

// In a large catalogue a slice has nearly as many products as lines. Grouping them saves nothing, and one
// text crosses from the engine faster than thousands of rows.
const SOLD_LINES_SQL = `
  SELECT json_group_array(json_array(${PRODUCT_KEY}, i.name_snapshot, i.unit_snapshot, i.qty - i.refunded_qty,
    ${NET_LINE_VALUE}, ${LINE_COST})) AS lines
  FROM ${PAID_LINES}`

const UNSOLD_SQL = `
  SELECT name, COUNT(*) OVER () AS count FROM products
  WHERE deleted_at IS NULL AND status = 1 AND id NOT IN (SELECT value FROM json_each(?))
  ORDER BY name LIMIT ?`

const CATEGORIES_SQL = `
  SELECT c.id, c.name, COUNT(DISTINCT o.rowid) AS orders, TOTAL(i.qty - i.refunded_qty) AS qty,
    TOTAL(${NET_LINE_VALUE}) AS revenue
  FROM orders o JOIN order_items i ON i.order_id = o.id
    LEFT JOIN products p ON p.id = i.product_id
    LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL
  WHERE ${PAID_IN_WINDOW} GROUP BY c.id`
