import { sharedName } from '../../catalog/products/line-name'
import type { Statements } from '../../core/database/database'
import { HAS_TAX_INSIDE, LINE_COST, NET_LINE_VALUE, PRODUCT_KEY } from './sql-pieces'

/**
 * Sums over sold lines. The engine groups by sorting, which takes three times as long as reading the lines,
 * so the lines of a slice come as one JSON array for each column and are added up in a map.
 */

/** Lines of one product in one unit, or of custom items of one name. Unrounded. */
export interface GoodsRow {
  /** The product's id, with "@" and the unit's where it has one; or "custom:" and the name. */
  key: string
  name: string
  unit: string | null
  qty: number
  revenue: number
  /** What is in its revenue, where the costs were read. */
  tax: number
  /** Null when one of its lines has no cost, or when the costs were not read. */
  cost: number | null
}

export interface LiveCategory {
  id: string
  name: string
}

export type LineColumns = Record<'keys' | 'names' | 'units' | 'quantities' | 'revenues', string> & {
  costs?: string
  /** In parts of `WHOLE_PRICE`. */
  taxShares?: string
}

// The engine takes many times longer to write a real than an integer, and most of these reals are whole.
const packed = (real: string) =>
  `json_group_array(IIF(${real} = CAST(${real} AS INTEGER), CAST(${real} AS INTEGER), ${real}))`

/** These select from `PAID_LINES`. */
export const AMOUNT_COLUMNS = `${packed('(i.qty - i.refunded_qty)')} AS quantities,
  json_group_array(IIF(i.refunded_qty = 0 AND o.discount = 0, i.total, ${NET_LINE_VALUE})) AS revenues`
export const LINE_COLUMNS = `json_group_array(${PRODUCT_KEY}) AS keys, json_group_array(i.name_snapshot) AS names,
  json_group_array(i.unit_snapshot) AS units, ${AMOUNT_COLUMNS}`

// The tax in the price of a line is written as a whole share of it.
const WHOLE_PRICE = 1e12

/** For the profit. */
export const COST_COLUMNS = `${packed(LINE_COST)} AS costs, json_group_array(IIF(${HAS_TAX_INSIDE},
  CAST(${WHOLE_PRICE}.0 * o.tax / (o.subtotal - o.discount) AS INTEGER), 0)) AS taxShares`

/** For sums over all lines of a product: the names that they were sold under. */
export const SOLD_NAMES = 'json_group_array(DISTINCT i.name_snapshot) AS names'

export interface SoldNames {
  names: string
}

/** One name for the rows of a product. */
export const soldName = (rows: readonly SoldNames[]) =>
  rows.flatMap(({ names }) => unpack<string>(names)).reduce(sharedName)

/** Of several units that a product was sold under, the greatest stands for it. */
export function addGoods(goods: Map<string, GoodsRow>, columns: LineColumns): void {
  const names = unpack<string>(columns.names)
  const units = unpack<string | null>(columns.units)
  const quantities = unpack<number>(columns.quantities)
  const revenues = unpack<number>(columns.revenues)
  const costs = unpack<number | null>(columns.costs ?? '[]')
  const taxShares = unpack<number>(columns.taxShares ?? '[]')
  unpack<string>(columns.keys).forEach((key, line) => {
    const name = names[line] ?? ''
    let row = goods.get(key)
    if (!row) {
      row = { key, name, unit: null, qty: 0, revenue: 0, tax: 0, cost: 0 }
      goods.set(key, row)
    }
    const unit = units[line] ?? null
    const cost = costs[line] ?? null
    if (name !== row.name) row.name = sharedName(row.name, name)
    if (unit !== null && (row.unit === null || unit > row.unit)) row.unit = unit
    row.qty += quantities[line] ?? 0
    const revenue = revenues[line] ?? 0
    row.revenue += revenue
    row.tax += (revenue * (taxShares[line] ?? 0)) / WHOLE_PRICE
    row.cost = row.cost === null || cost === null ? null : row.cost + cost
  })
}

export function productIdOf({ key }: Pick<GoodsRow, 'key'>): string | null {
  return key.startsWith('custom:') ? null : (key.split('@')[0] ?? key)
}

/** The category that each product has now, deleted products included; one object for each category. */
export async function readProductCategories(db: Statements): Promise<Map<string | null, LiveCategory>> {
  const categoryOf = new Map<string | null, LiveCategory>()
  for (const { productIds, ...category } of await db.getAll<LiveCategory & { productIds: string }>(
    CATEGORIES_SQL,
  )) {
    for (const productId of unpack<string>(productIds)) categoryOf.set(productId, category)
  }
  return categoryOf
}

export const unpack = <Item>(json: string): Item[] => JSON.parse(json)

const CATEGORIES_SQL = `
  SELECT c.id, c.name, json_group_array(p.id) AS productIds FROM categories c JOIN products p ON p.category_id = c.id
  WHERE c.deleted_at IS NULL GROUP BY c.id`
