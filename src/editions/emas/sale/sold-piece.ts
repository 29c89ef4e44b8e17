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
 * A held order reserves nothing, so its piece may have gone to another customer meanwhile. Inside the sale the
 * stock is taken already. A shop that sells what is out of stock is not stopped.
 */
export async function refuseSoldPieces(
  db: Statements,
  lines: readonly CartLine[],
  { isStockTaken = false } = {},
): Promise<void> {
  const ids = lines.flatMap(({ gold, productId }) => (gold && productId ? productId : []))
  if (ids.length === 0) return
  const gone = await db.getFirst<{ name: string }>(
    `SELECT name || COALESCE(' (' || barcode || ')', '') AS name FROM products
     WHERE id IN (SELECT value FROM json_each(?)) AND track_stock = 1 AND stock < ?`,
    [JSON.stringify(ids), isStockTaken ? 0 : 1],
  )
  if (gone && !(await loadSettings(db)).allowSoldOutSale) throw new SoldPieceError(gone.name)
}
