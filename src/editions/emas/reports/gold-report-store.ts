/*
 * Reads the rows behind the gold reports. Sales, making fees and buybacks are read for a date
 * range through readSlicedRows, so a kadar may come back more than once and has to be merged;
 * stock is read as it stands now. Results go to the summaries in gold-figures, whose row types
 * name the columns selected here.
 */
import type { Statements } from '../../../core/database/database'
import type { DateRange } from '../../../core/format/dates'
import { mergeRows, roundSum } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { NET_LINE_VALUE, PAID_IN_WINDOW, REMAINING_LINE_VALUE } from '../../../reports/overview/sql-pieces'
import { todayRateBook } from '../sale/gold-rate-store'
import type { BuybackRow, MakingRow, MeltRow, SoldRow, StockRow } from './gold-figures'

export async function loadGoldSold(db: Statements, range: DateRange): Promise<SoldRow[]> {
  const rows = await readSlicedRows<SoldRow>(db, range, GOLD_SOLD_SQL)
  // Revenue is rounded after the slices are joined, so rounding happens once per kadar and not
  // once per slice.
  return mergeRows(rows, ({ kadar }) => kadar, ['pieces', 'weightMg', 'revenue']).map((row) => ({
    ...row,
    revenue: roundSum(row.revenue),
  }))
}

/** A long period gives several rows for a kadar; the summaries join them. */
export function loadGoldMaking(db: Statements, range: DateRange): Promise<MakingRow[]> {
  return readSlicedRows(db, range, GOLD_MAKING_SQL)
}

export function loadGoldBuybacks(db: Statements, range: DateRange): Promise<BuybackRow[]> {
  // Passes the times of the buybacks themselves, as this report goes by them and not by orders.
  return readSlicedRows(db, range, GOLD_BUYBACK_SQL, [], 'SELECT created_at AS at FROM gold_buybacks')
}

/**
 * Takes no range. Only the sell rate is kept, by kadar id; a kadar without a rate today is simply
 * absent from the map.
 */
export async function loadGoldStock(db: Statements) {
  return {
    stock: await db.getAll<StockRow>(GOLD_STOCK_SQL),
    melt: await db.getAll<MeltRow>(GOLD_MELT_SQL),
    rates: new Map([...(await todayRateBook(db))].map(([kadarId, { sell }]) => [kadarId, sell])),
  }
}

/**
 * Both sales queries share these joins and conditions, so they count the same pieces. A line that
 * was refunded in full drops out. In SQLite a CROSS JOIN also fixes the join order, so the search
 * starts from the orders.
 */
const soldPerKadar = (sums: string) => `
  SELECT g.kadar_name AS kadar, MAX(g.purity) AS purity, COUNT(*) AS pieces, ${sums}
  FROM orders o
  CROSS JOIN gold_sale_lines g ON g.order_id = o.id
  CROSS JOIN order_items i ON i.id = g.order_item_id
  WHERE ${PAID_IN_WINDOW} AND i.refunded_qty < i.qty
  GROUP BY g.kadar_name`

const GOLD_SOLD_SQL = soldPerKadar(`SUM(g.weight_mg) AS weightMg, SUM(${NET_LINE_VALUE}) AS revenue`)

/**
 * What a line lost to the discount of the whole sale is its remaining value less its net value:
 * 2,100,000 less 2,040,000 adds 60,000 to what was bargained off the fee.
 */
const GOLD_MAKING_SQL = soldPerKadar(`SUM(g.making_fee) AS making,
  SUM(g.making_discount + ${REMAINING_LINE_VALUE} - ${NET_LINE_VALUE}) AS discount, SUM(g.stone_price) AS stone, SUM(g.rounding) AS rounding`)

/**
 * The start of the range is included and its end is not, so adjoining ranges don't count a buyback
 * twice.
 */
const GOLD_BUYBACK_SQL = `
  SELECT kadar_name AS kadar, MAX(purity) AS purity, source, disposition, COUNT(*) AS pieces,
    SUM(weight_mg) AS weightMg, SUM(total) AS amount, SUM(deduction) AS deduction, SUM(cash_paid) AS cash
  FROM gold_buybacks WHERE deleted_at IS NULL AND created_at >= ? AND created_at < ?
  GROUP BY kadar_name, source, disposition`

/**
 * Weight is multiplied by stock: 3000 mg with five in stock is 15,000 mg. The LEFT JOIN keeps
 * pieces whose kadar row is gone, under '?' with purity 0.
 */
const GOLD_STOCK_SQL = `
  SELECT g.kadar_id AS kadarId, COALESCE(k.name, '?') AS kadar, COALESCE(k.purity, 0) AS purity, g.condition,
    SUM(p.stock) AS pieces, SUM(g.weight_mg * p.stock) AS weightMg, SUM(p.price * p.stock) AS tagValue
  FROM gold_items g JOIN products p ON p.id = g.product_id LEFT JOIN gold_kadars k ON k.id = g.kadar_id
  WHERE p.deleted_at IS NULL AND p.stock > 0
  GROUP BY g.kadar_id, g.condition`

// Nothing records that gold was melted and sold, so it stays in the figure.
const GOLD_MELT_SQL = `
  SELECT kadar_id AS kadarId, kadar_name AS kadar, MAX(purity) AS purity, SUM(weight_mg) AS weightMg
  FROM gold_buybacks WHERE disposition = 'MELT' AND deleted_at IS NULL
  GROUP BY kadar_id, kadar_name ORDER BY purity DESC`
