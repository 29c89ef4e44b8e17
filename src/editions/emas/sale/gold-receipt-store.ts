/*
 * Collects the gold details of one order for its receipt: a row per order item and the old gold
 * that paid for it, read side by side. The terms are loaded only once there is gold to report.
 */
import type { Statements } from '../../../core/database/database'
import type { GoldReceiptBlock, GoldReceiptItem, GoldReceiptTrade } from './gold-receipt'
import { loadGoldSettings } from './gold-settings-store'

/** Null for a sale that neither sold gold nor was paid with it. */
export async function goldReceiptExtras(db: Statements, orderId: string): Promise<GoldReceiptBlock | null> {
  const [rows, trade] = await Promise.all([
    db.getAll<ItemRow>(ITEMS_SQL, [orderId]),
    db.getFirst<GoldReceiptTrade>(TRADE_SQL, [orderId]),
  ])
  // Other items become null instead of being dropped, so each position still matches the order's
  // item. SQLite returns the EXISTS flag as 0 or 1, hence the comparison.
  const items = rows.map(({ isGold, isBoughtBack, ...item }) =>
    isGold ? { ...item, isBoughtBack: isBoughtBack === 1 } : null,
  )
  if (!trade && items.every((item) => item === null)) return null
  return { items, trade, terms: (await loadGoldSettings(db)).terms }
}

type ItemRow = Omit<GoldReceiptItem, 'isBoughtBack'> & { isGold: number; isBoughtBack: number }

/**
 * The left join keeps items without gold, and the rowid order fixes their positions.
 */
const ITEMS_SQL = `
  SELECT g.order_item_id IS NOT NULL AS isGold, g.code, g.kadar_name AS kadarName, g.purity,
    g.weight_mg AS weightMg, g.rate, g.making_fee AS making, g.making_discount AS makingDiscount,
    g.stone_price AS stone,
    EXISTS (SELECT 1 FROM gold_buybacks WHERE order_item_id = i.id AND deleted_at IS NULL) AS isBoughtBack
  FROM order_items i LEFT JOIN gold_sale_lines g ON g.order_item_id = i.id
  WHERE i.order_id = ? ORDER BY i.rowid`

const TRADE_SQL = `
  SELECT description, kadar_name AS kadarName, weight_mg AS weightMg, trade_amount AS amount, cash_paid AS cashOut
  FROM gold_buybacks WHERE trade_order_id = ? AND deleted_at IS NULL ORDER BY rowid LIMIT 1`
