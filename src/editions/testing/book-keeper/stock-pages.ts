/*
 * Checks the stock and pharmacy reports against SQL over the shelf, the batches, the stock
 * movements and the goods sold. Each reader loads items once, hands them to the report functions
 * that need them, and returns pages of pairs, a report's amount and its query. Stock on hand is
 * taken as it is now, while sales and movements follow the period. Items go by their variant if
 * they have one and otherwise by their product, and both halves of a pair must use that same key.
 */
import { listExpiringLots } from '../../../catalog/batches/batch-action-store'
import { startOfDay } from '../../../core/format/day'
import { sumOf } from '../../../reports/frame/row-sums'
import {
  loadClassSales,
  loadClassStock,
  loadExpiryLoss,
  loadSupplierLots,
} from '../../../reports/pharmacy/pharmacy-store'
import { loadMovements } from '../../../reports/retail/stock/movement-store'
import { deadStock, expiring, marginRows, stockValue } from '../../../reports/retail/stock/stock-figures'
import {
  loadItemSales,
  loadLastSales,
  loadLots,
  loadMarginItems,
  loadStockItems,
} from '../../../reports/retail/stock/stock-line-store'
import { amounts, having, inPeriod, type PageReader } from './figures'

/**
 * Items with no stock or with less than none are left out, so a negative count cannot lower the
 * value. The text ends inside its WHERE, so a caller can add more with AND.
 */
const ON_SHELF = 'FROM shelf WHERE status = 1 AND track_stock = 1 AND stock > 0'

export const readStock: PageReader = async (db, { from, to }) => {
  // One reading of the clock serves the report and the query, so an item near the limit falls on
  // the same side in both.
  const now = Date.now()
  const items = await loadStockItems(db)
  const { cost, sell } = stockValue(items)
  // The limit of 1 day is the 86400000 milliseconds in the query. MAX over no sales gives null, so
  // an item that never sold is judged by its created_at, and a new one is not idle on its first
  // day.
  const idle = deadStock(items, await loadLastSales(db, items, now), now, 1)
  // Quantities sold are turned into base units first: 2 of a unit with a unit_factor of 12 count
  // as 24. The margin needs a price above 0 and a known cost, but no stock.
  return {
    'stock-value': {
      'at cost': [cost, `SELECT SUM(stock * cost) ${ON_SHELF}`],
      'at price': [sell, `SELECT SUM(stock * price) ${ON_SHELF}`],
    },
    'stock-low': {
      'sold of': [
        amounts(await loadItemSales(db, from, to), 'key', 'qty'),
        `SELECT COALESCE(variant_id, product_id), SUM(remains * unit_factor) FROM goods
          WHERE product_id IS NOT NULL GROUP BY 1`,
      ],
    },
    'dead-stock': {
      'idle since a day': [
        amounts(idle, 'key', 'capital'),
        `SELECT item, stock * cost ${ON_SHELF} AND ${now} - 86400000 > COALESCE((
            SELECT MAX(o.paid_at) FROM order_items i JOIN orders o ON o.id = i.order_id AND o.status = 'PAID'
            WHERE COALESCE(i.variant_id, i.product_id) = item), created_at)`,
      ],
    },
    'product-margin': {
      'profit on': [
        amounts(marginRows(await loadMarginItems(db), 'high').rows, 'key', 'profit'),
        'SELECT item, price - cost FROM shelf WHERE status = 1 AND price > 0 AND cost IS NOT NULL',
      ],
    },
    'stock-movements': {
      'moved by': [
        amounts(await loadMovements(db, from, to), 'type', 'qty'),
        `SELECT type, SUM(qty_delta) FROM stock_movements WHERE ${inPeriod('created_at')} GROUP BY type`,
      ],
    },
  }
}

/** What has expired is what the batches hold, in each report that tells of it. */
export const readPharmacy = having('expiry', async (db, { from, to }) => {
  // The query allows 43200000 milliseconds, half a day, around this midnight. A batch stored 11
  // hours before it still counts as today's, since 12 hours more lie past midnight; one stored 24
  // hours before has expired.
  const today = startOfDay(Date.now())
  const expired = expiring(await loadStockItems(db), await loadLots(db), today, -1)
  // A phone that travels has stored the midnights of several time zones.
  const expiredLots = (items: string) => `
    SELECT SUM(qty) FROM stock_batches WHERE expiry_at + 43200000 < ${today} AND deleted_at IS NULL
      AND COALESCE(variant_id, product_id) IN (SELECT item FROM shelf WHERE ${items})`
  // The two expiry reports cover different items: the first only active ones whose stock is
  // tracked, the second everything on the shelf. Expired stock leaves with a negative qty_delta,
  // so its loss is negated to stand above zero.
  return {
    'stock-expiry': { expired: [sumOf(expired, 'qty'), expiredLots('status = 1 AND track_stock = 1')] },
    'obat-expiring': { expired: [sumOf(await listExpiringLots(db, today), 'qty'), expiredLots('TRUE')] },
    'obat-class-turnover': {
      'revenue of': [
        amounts(await loadClassSales(db, from, to), 'drugClass', 'revenue'),
        `SELECT p.drug_class, SUM(value) FROM goods g LEFT JOIN products p ON p.id = g.product_id GROUP BY 1`,
      ],
      'stock of': [
        amounts(await loadClassStock(db), 'drugClass', 'value'),
        'SELECT drug_class, SUM(stock * cost) FROM shelf WHERE track_stock = 1 AND stock > 0 GROUP BY 1',
      ],
    },
    'obat-expiry-loss': {
      lost: [
        sumOf(await loadExpiryLoss(db, from, to), 'value'),
        `SELECT -SUM(qty_delta * unit_cost) FROM stock_movements WHERE reason = 'EXPIRED' AND ${inPeriod('created_at')}`,
      ],
    },
    'obat-supplier-batches': {
      received: [
        sumOf(await loadSupplierLots(db, from, to), 'qtyIn'),
        `SELECT SUM(qty_in) FROM stock_batches WHERE deleted_at IS NULL AND ${inPeriod('received_at')}
          AND product_id IN (SELECT product_id FROM shelf)`,
      ],
    },
  }
})
