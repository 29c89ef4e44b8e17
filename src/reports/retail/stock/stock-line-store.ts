import type { Statements } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { DAY, daysBetween, storedDay } from '../../../core/format/day'
import { IS_ONE_OF_A_KIND_SQL } from '../../../editions/emas/sale/one-of-a-kind'
import { groupRows, sumOf } from '../../frame/row-sums'
import { readByIds, readSlicedRows } from '../../frame/steady-reading'
import { PAID_IN_WINDOW, PAID_LINES } from '../../overview/sql-pieces'

/** What has a stock of its own: a product without variants, or one variant. */
export interface StockItem {
  /** The id of the variant, or else of the product. */
  key: string
  productId: string
  name: string
  categoryId: string | null
  /** Null also for one that was deleted. */
  category: string | null
  unit: string
  stock: number
  reorderPoint: number | null
  /** Null where no purchase price was entered, which is not a price of 0. */
  cost: number | null
  price: number
  createdAt: number
}

interface ItemSalesRow {
  key: string
  /** In the base unit, after refunds. */
  qty: number
  /** A sale counts for these two even when it was all refunded. */
  firstAt: number
  lastAt: number
}

/** How fast a line sells: so much in so many days. */
export interface SalesPace {
  key: string
  qty: number
  days: number
}

/** Goods that came in with an expiry date. */
interface DatedLot {
  key: string
  qty: number
  expiryAt: number
}

export interface DatedLots {
  /** What is left of each batch, where the shop keeps them. */
  batches: (DatedLot & { unitCost: number | null })[]
  /** Other stock-ins as they came, newest first. */
  received: (DatedLot & { createdAt: number })[]
}

export const loadStockItems = (db: Statements) => db.getAll<StockItem>(STOCK_ITEMS_SQL)

/** Also what keeps no stock. */
export const loadMarginItems = (db: Statements) => db.getAll<StockItem>(MARGIN_ITEMS_SQL)

/** What can be bought again: a piece of gold is one of a kind, and never runs low. */
export const loadReorderItems = (db: Statements) => db.getAll<StockItem>(REORDER_ITEMS_SQL)

export async function loadItemSales(db: Statements, from: number, to: number): Promise<ItemSalesRow[]> {
  const rows = await readSlicedRows<ItemSalesRow>(db, { from, to }, ITEM_SALES_SQL)
  return groupRows(rows, ({ key }) => key).map(([key, own]) => ({
    key,
    qty: sumOf(own, 'qty'),
    firstAt: Math.min(...own.map(({ firstAt }) => firstAt)),
    lastAt: Math.max(...own.map(({ lastAt }) => lastAt)),
  }))
}

/**
 * The sales of the last 30 days. What began to sell since has had fewer days for them; the first few tell too
 * little, so that no pace is taken from less than a week.
 */
export async function loadSalesPaces(db: Statements, now: number): Promise<SalesPace[]> {
  const since = now - MAX_PACE_DAYS * DAY
  const sales = await loadItemSales(db, since, now + 1)
  const keys = sales.map(({ key }) => key)
  const known = await readByIds<{ key: string }>(db, keys, SOLD_BEFORE_SQL, [0, since])
  const older = new Set(known.map(({ key }) => key))
  return sales.map(({ key, qty, firstAt }) => {
    const days = older.has(key) ? MAX_PACE_DAYS : daysBetween(firstAt, now) + 1
    return { key, qty, days: Math.min(Math.max(days, MIN_PACE_DAYS), MAX_PACE_DAYS) }
  })
}

/**
 * When each line with stock last sold, up to now. Most did in the last months, so that only the history of the
 * rest is read.
 */
export async function loadLastSales(
  db: Statements,
  items: readonly StockItem[],
  now: number,
): Promise<LastSale[]> {
  const since = now - 90 * DAY
  const recent = await loadItemSales(db, since, now + 1)
  const found = new Set(recent.map(({ key }) => key))
  const idle = items.filter(({ key, stock }) => stock > 0 && !found.has(key))
  const productIds = [...new Set(idle.map(({ productId }) => productId))]
  const earlier = await readByIds<LastSale>(db, productIds, LAST_SALES_SQL, [0, since])
  return [...recent, ...earlier.filter(({ key }) => !found.has(key))]
}

export type LastSale = Pick<ItemSalesRow, 'key' | 'lastAt'>

const MIN_PACE_DAYS = 7
const MAX_PACE_DAYS = 30

export async function loadLots(db: Statements): Promise<DatedLots> {
  if (!hasFeature('expiry')) return { batches: [], received: await listDated(db, RECEIVED_SQL) }
  return { batches: await listDated(db, BATCHES_SQL), received: await listDated(db, UNBATCHED_SQL) }
}

async function listDated<Lot extends DatedLot>(db: Statements, sql: string): Promise<Lot[]> {
  const lots = await db.getAll<Lot>(sql)
  return lots.map((lot) => ({ ...lot, expiryAt: storedDay(lot.expiryAt) }))
}

const LIVE_CATEGORY = 'LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL'

const linesSql = (products: string) => `
  SELECT p.id AS key, p.id AS productId, p.name, p.category_id AS categoryId, c.name AS category, p.unit, p.stock,
    p.reorder_point AS reorderPoint, p.cost_price AS cost, p.price, p.created_at AS createdAt
  FROM products p ${LIVE_CATEGORY}
  WHERE ${products}
    AND NOT EXISTS (SELECT 1 FROM product_variants v WHERE v.product_id = p.id AND v.deleted_at IS NULL)
  UNION ALL
  SELECT v.id, p.id, p.name || ' · ' || v.name, p.category_id, c.name, p.unit, v.stock,
    COALESCE(v.reorder_point, p.reorder_point), COALESCE(v.cost_price, p.cost_price), v.price, v.created_at
  FROM product_variants v CROSS JOIN products p ON p.id = v.product_id ${LIVE_CATEGORY}
  WHERE v.deleted_at IS NULL AND ${products}`

const ON_SALE = 'p.deleted_at IS NULL AND p.status = 1'
const TRACKED = `${ON_SALE} AND p.track_stock = 1`

const MARGIN_ITEMS_SQL = linesSql(ON_SALE)
const STOCK_ITEMS_SQL = linesSql(TRACKED)
const REORDER_ITEMS_SQL = linesSql(`${TRACKED} AND NOT ${IS_ONE_OF_A_KIND_SQL}`)

const ITEM_SALES_SQL = `
  SELECT COALESCE(i.variant_id, i.product_id) AS key, TOTAL((i.qty - i.refunded_qty) * i.unit_factor) AS qty,
    MIN(o.paid_at) AS firstAt, MAX(o.paid_at) AS lastAt
  FROM ${PAID_LINES} AND +i.product_id IS NOT NULL GROUP BY 1`

const LAST_SALES_SQL = `
  SELECT COALESCE(i.variant_id, i.product_id) AS key, MAX(o.paid_at) AS lastAt
  FROM order_items i CROSS JOIN orders o ON o.id = i.order_id
  WHERE i.product_id IN (SELECT value FROM json_each(?)) AND ${PAID_IN_WINDOW} GROUP BY 1`

// The lines of a product are looked at from the oldest on, until one is found.
const SOLD_BEFORE_SQL = `
  SELECT value AS key FROM json_each(?) WHERE EXISTS (
    SELECT 1 FROM order_items i CROSS JOIN orders o ON o.id = i.order_id
    WHERE i.product_id = COALESCE((SELECT product_id FROM product_variants WHERE id = value), value)
      AND COALESCE(i.variant_id, i.product_id) = value AND ${PAID_IN_WINDOW})`

const BATCHES_SQL = `
  SELECT COALESCE(variant_id, product_id) AS key, qty, expiry_at AS expiryAt, unit_cost AS unitCost
  FROM stock_batches
  WHERE qty > 0 AND expiry_at IS NOT NULL AND deleted_at IS NULL`

// The plus keeps the engine from walking all movements for the sake of their order.
const receivedSql = (products: string) => `
  SELECT COALESCE(m.variant_id, m.product_id) AS key, m.qty_delta AS qty, m.expiry_at AS expiryAt,
    m.created_at AS createdAt
  FROM stock_movements m JOIN products p ON p.id = m.product_id
  WHERE m.type = 'IN' AND m.qty_delta > 0 AND m.expiry_at IS NOT NULL AND ${products}
  ORDER BY +m.created_at DESC, m.id DESC`

const RECEIVED_SQL = receivedSql('p.deleted_at IS NULL')
const UNBATCHED_SQL = receivedSql(`p.deleted_at IS NULL
    AND NOT EXISTS (SELECT 1 FROM stock_batches b WHERE b.product_id = p.id AND b.deleted_at IS NULL)`)
