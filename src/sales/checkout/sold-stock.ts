import { lineBaseQty } from '../../cashier/cart/cart-figures'
import type { CartLine } from '../../cashier/cart/cart-types'
import { consumeForSaleWithin } from '../../catalog/batches/batch-store'
import type { ExpiredSaleMode } from '../../catalog/batches/batch-types'
import { loadExpiredSaleMode } from '../../catalog/batches/expiry-check'
import { movementColumns } from '../../catalog/stock/movement-store'
import { stockHolders } from '../../catalog/stock/stock-holder-store'
import { insertRows } from '../../core/database/bulk-rows'
import type { Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { hasFeature } from '../../core/edition/features'
import { SaleError } from './sale-error'
import type { SavedSale } from './sale-input'

interface SoldLine {
  itemId: string
  productId: string
  variantId: string | null
  movementId: string
  /** In base units. */
  qty: number
}

/** Takes the sold goods out of stock, and out of their batches where the shop keeps any. */
export async function takeSoldStock(
  tx: Statements,
  sale: SavedSale & { userId: string | null },
  lines: readonly CartLine[],
  itemIds: readonly string[],
): Promise<void> {
  const asked = lines.flatMap((line, index) => soldLine(line, itemIds[index]))
  if (asked.length === 0) return
  const holders = await stockHolders(tx, asked)
  const sold = asked.map((line, index) => ({ ...line, variantId: holders[index] ?? null }))
  if (!hasFeature('expiry')) return lowerStock(tx, sale, sold)

  const mode = await loadExpiredSaleMode(tx)
  // One by one for each product: the batches of a line are planned from what the lines before it have left.
  const done = new Map<string, Promise<void>>()
  for (const line of sold) {
    const before = done.get(line.productId) ?? Promise.resolve()
    done.set(
      line.productId,
      before.then(() => takeFromBatches(tx, sale, line, mode)),
    )
  }
  await Promise.all(done.values())
}

async function takeFromBatches(
  tx: Statements,
  sale: SavedSale & { userId: string | null },
  line: SoldLine,
  mode: ExpiredSaleMode,
): Promise<void> {
  // Sent in this order: the plan has to find the stock already lowered.
  const [, { blocked }] = await Promise.all([
    lowerStock(tx, sale, [line]),
    consumeForSaleWithin(tx, { ...line, orderItemId: line.itemId, at: sale.at, mode }),
  ])
  if (blocked) throw new SaleError('expired-stock')
}

function soldLine(line: CartLine, itemId: string | undefined): SoldLine[] {
  const { trackStock, productId, variantId } = line
  const qty = lineBaseQty(line)
  // Stock is counted in thousandths: a quarter of a gram takes nothing from kilograms.
  if (!trackStock || !productId || !itemId || qty === 0) return []
  return [{ itemId, productId, variantId, movementId: newId(), qty }]
}

async function lowerStock(
  tx: Statements,
  { id, number, at, userId }: SavedSale & { userId: string | null },
  sold: readonly SoldLine[],
): Promise<void> {
  const rows = JSON.stringify(sold.map(({ productId, variantId, qty }) => [productId, variantId, qty]))
  const movements = sold.map(({ movementId, productId, variantId, qty }) =>
    movementColumns({
      id: movementId,
      productId,
      variantId,
      type: 'SALE',
      qtyDelta: -qty,
      refId: id,
      note: number,
      userId,
      at,
    }),
  )
  await Promise.all([
    sold.some((line) => line.variantId !== null) && tx.run(LOWER_VARIANTS_SQL, [rows, at]),
    tx.run(LOWER_PRODUCTS_SQL, [rows, at]),
    insertRows(tx, 'stock_movements', movements),
  ])
}

/** What was sold of each; the rows are product, variant and quantity. */
const soldBy = (idAt: number) =>
  `(SELECT value ->> ${idAt} AS id, SUM(value ->> 2) AS qty FROM json_each(?1) GROUP BY 1) sold`

const LOWER_VARIANTS_SQL = `
  UPDATE product_variants SET stock = ROUND(stock - sold.qty, 3), updated_at = ?2
  FROM ${soldBy(1)} WHERE product_variants.id = sold.id`

// A product with variants has their stock together, also when the sold one was taken out of the catalogue.
const LOWER_PRODUCTS_SQL = `
  UPDATE products SET updated_at = ?2, stock = COALESCE(
    (SELECT ROUND(SUM(v.stock), 3) FROM product_variants v
      WHERE v.product_id = products.id AND v.deleted_at IS NULL),
    ROUND(products.stock - sold.qty, 3))
  FROM ${soldBy(0)} WHERE products.id = sold.id`
