import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { type BuybackInput, type SavedBuyback, saveBuybackWithin } from '../sale/buyback-store'
import type { BuybackAmounts } from '../sale/gold-buyback'

export interface GoldBuyback
  extends SavedBuyback,
    BuybackAmounts,
    Pick<BuybackInput, 'source' | 'description' | 'kadarName' | 'purity' | 'weightMg' | 'rate' | 'note'>,
    Pick<BuybackInput, 'method' | 'cashPaid' | 'tradeAmount' | 'tradeOrderId' | 'disposition'> {
  /** As typed, or else that of the customer. */
  customerName: string | null
  /** Of the sale that the piece came from, and of the one that it paid. */
  orderNumber: string | null
  tradeOrderNumber: string | null
  resaleProductId: string | null
  resaleCode: string | null
  cashierName: string | null
  createdAt: number
}

/** A piece that this shop sold, and did not take back by a refund. */
export interface SoldGoldPiece {
  orderId: string
  orderItemId: string
  orderNumber: string
  paidAt: number
  productId: string | null
  code: string | null
  /** As sold, with purity and weight. */
  name: string
  kadarId: string | null
  kadarName: string
  purity: number
  weightMg: number
  price: number
  customerId: string | null
  customerName: string | null
  categoryId: string | null
  /** The number of the buyback that holds it already. */
  boughtBack: string | null
}

/** Buys gold for cash or by transfer. */
export function saveBuyback(db: ShopDatabase, input: BuybackInput): Promise<SavedBuyback> {
  return inTransaction(db, (tx) => saveBuybackWithin(tx, input))
}

export function listBuybacks(db: Statements, limit = 100): Promise<GoldBuyback[]> {
  return db.getAll<GoldBuyback>(
    `${BUYBACKS} WHERE b.deleted_at IS NULL ORDER BY b.created_at DESC, b.rowid DESC LIMIT ?`,
    [limit],
  )
}

export function getBuyback(db: Statements, id: string): Promise<GoldBuyback | null> {
  return db.getFirst<GoldBuyback>(`${BUYBACKS} WHERE b.id = ?`, [id])
}

/** By the number of the sale or the code of the piece, the newest sale first. */
export async function findSoldPieces(db: Statements, text: string): Promise<SoldGoldPiece[]> {
  const sought = text.trim()
  return sought ? db.getAll<SoldGoldPiece>(SOLD_PIECES_SQL, [sought]) : []
}

const BUYBACKS = `
  SELECT b.id, b.number, b.source, COALESCE(b.customer_name, c.name) AS customerName, sold.number AS orderNumber,
    b.description, b.kadar_name AS kadarName, b.purity, b.weight_mg AS weightMg, b.rate, b.gross,
    b.cut_percent AS cutPercent, b.deduction, b.total, b.method, b.cash_paid AS cashPaid,
    b.trade_amount AS tradeAmount, b.trade_order_id AS tradeOrderId, paid.number AS tradeOrderNumber,
    b.disposition, b.resale_product_id AS resaleProductId, p.barcode AS resaleCode, b.note,
    u.name AS cashierName, b.created_at AS createdAt
  FROM gold_buybacks b
  LEFT JOIN customers c ON c.id = b.customer_id
  LEFT JOIN orders sold ON sold.id = b.order_id
  LEFT JOIN orders paid ON paid.id = b.trade_order_id
  LEFT JOIN products p ON p.id = b.resale_product_id
  LEFT JOIN users u ON u.id = b.user_id`

// The numbers of sales are written in capitals. The cross joins keep the engine from walking all sales by their time.
const SOLD_PIECES_SQL = `
  SELECT o.id AS orderId, i.id AS orderItemId, o.number AS orderNumber, o.paid_at AS paidAt,
    g.product_id AS productId, g.code, i.name_snapshot AS name, g.kadar_id AS kadarId, g.kadar_name AS kadarName,
    g.purity, g.weight_mg AS weightMg, i.total AS price, o.customer_id AS customerId, c.name AS customerName,
    p.category_id AS categoryId,
    (SELECT number FROM gold_buybacks
     WHERE order_id = o.id AND order_item_id = i.id AND deleted_at IS NULL) AS boughtBack
  FROM gold_sale_lines g
  CROSS JOIN orders o ON o.id = g.order_id
  CROSS JOIN order_items i ON i.id = g.order_item_id
  LEFT JOIN customers c ON c.id = o.customer_id
  LEFT JOIN products p ON p.id = g.product_id
  WHERE (g.code = ?1 COLLATE NOCASE OR g.order_id = (SELECT id FROM orders WHERE number = UPPER(?1)))
    AND o.status = 'PAID' AND i.refunded_qty < i.qty
  ORDER BY o.paid_at DESC, i.rowid LIMIT 20`
