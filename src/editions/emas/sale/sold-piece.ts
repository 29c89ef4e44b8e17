import type { CartLine } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { loadSettings } from '../../../core/shop/settings-store'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'

/** A sale of a piece that has left the shop; nothing of it was written. */
class SoldPieceError extends Refusal<'piece-sold'> {
  override name = 'SoldPieceError'
  constructor(readonly pieceName: string) {
    super('piece-sold')
  }
}

export const SOLD_PIECE_REFUSALS = refusalTexts(SoldPieceError, {
  'piece-sold': ({ pieceName }, t) => t('emas.pieceSold', { name: pieceName }),
})

/**
 * A held order reserves nothing, so its piece may have been sold or deleted meanwhile. Inside the sale the stock
 * is taken already, and its gold lines are not yet written. A shop that sells what is out of stock may sell a
 * piece that was miscounted, but never one that a customer has.
 */
export async function refuseSoldPieces(
  db: Statements,
  lines: readonly CartLine[],
  { isStockTaken = false } = {},
): Promise<void> {
  const ids = lines.flatMap(({ gold, productId }) => (gold && productId ? productId : []))
  if (ids.length === 0) return
  const { allowSoldOutSale } = await loadSettings(db)
  const gone = await db.getFirst<{ name: string }>(GONE_PIECE_SQL, [
    JSON.stringify(ids),
    isStockTaken ? 0 : 1,
    allowSoldOutSale,
  ])
  if (gone) throw new SoldPieceError(gone.name)
}

const GONE_PIECE_SQL = `
  SELECT p.name || COALESCE(' (' || p.barcode || ')', '') AS name FROM products p
  WHERE p.id IN (SELECT value FROM json_each(?1))
    AND (p.deleted_at IS NOT NULL OR (p.track_stock = 1 AND p.stock < ?2 AND (NOT ?3 OR EXISTS (
      SELECT 1 FROM gold_sale_lines g
      CROSS JOIN orders o ON o.id = g.order_id
      CROSS JOIN order_items i ON i.id = g.order_item_id
      WHERE g.product_id = p.id AND o.status = 'PAID' AND i.refunded_qty < i.qty))))`
