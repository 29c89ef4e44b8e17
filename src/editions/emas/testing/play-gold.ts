import { getProduct } from '../../../catalog/products/product-store'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { refundOrder } from '../../../sales/orders/refund-order'
import type { Claim } from '../../../sales/testing/claims'
import { addGoldPiece, oldGold } from '../../../sales/testing/gold-fixtures'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { buybackInputOf } from '../buybacks/buyback-draft'
import { findSoldPieces, type SoldGoldPiece, saveBuyback } from '../buybacks/buyback-record-store'
import { saveRates } from '../rates/day-rate-store'
import { summarizeStock } from '../reports/gold-figures'
import { loadGoldStock } from '../reports/gold-report-store'
import { tradeNet } from '../sale/gold-buyback'
import { todayKey } from '../sale/gold-rate-store'
import type { GoldTradeIn } from '../sale/gold-types'
import { sellGold } from './sell-gold'

/** Pieces that are sold, brought back in every way, also twice, and sold again. The player weighs the safe. */
export async function playGold(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const sold: (SoldGoldPiece & { cash: number })[] = []
  let [heldMg, added] = [0, 0]
  const recent = () => (sold.length > 0 ? random.pick(sold.slice(-3)) : null)

  async function stockPiece() {
    await addGoldPiece(db, `P${++added}`)
    heldMg += 2000
  }

  function broughtGold(): GoldTradeIn {
    const value = random.int(0, 5_000_000)
    const terms = { value, gross: value, disposition: random.pick(['SECOND', 'MELT'] as const) }
    const own = random.chance(0.6) && recent()
    if (!own) return oldGold({ ...terms, weightMg: random.int(1, 9000) })
    const { orderId, orderItemId, productId, weightMg } = own
    return oldGold({ ...terms, source: 'OWN', orderId, orderItemId, productId, weightMg })
  }

  async function sellPiece(goldTrade: GoldTradeIn | null) {
    const sellRate = random.int(900_000, 1_100_000)
    await saveRates(db, todayKey(), [{ kadarId: 'k', sellRate, buybackRate: null }], userId)
    const onSale = await db.getAll<{ id: string }>(
      'SELECT id FROM products JOIN gold_items ON product_id = id WHERE stock >= ? ORDER BY products.rowid',
      // Now and then from a held order, whose piece may be gone.
      [random.chance(0.2) ? 0 : 1],
    )
    const product = onSale.length > 0 && (await getProduct(db, random.pick(onSale).id))
    if (!product) return
    const sale = await sellGold(db, [product], { goldTrade })
    const [piece] = await findSoldPieces(db, sale.number)
    if (!piece) throw new Error(`The piece of ${sale.number} is not found again`)
    const { cashDue, cashOut } = tradeNet(product.price, goldTrade?.value ?? 0)
    sold.push({ ...piece, cash: cashDue })
    shop.touched.orders.push(sale.id)
    purse.take(cashDue)
    purse.give(cashOut)
    heldMg += (goldTrade?.weightMg ?? 0) - piece.weightMg
  }

  async function buy() {
    const [gold, method] = [broughtGold(), random.pick(['CASH', 'TRANSFER'] as const)]
    await saveBuyback(db, buybackInputOf(gold, { method, piece: null }, userId))
    purse.give(gold.value, method)
    heldMg += gold.weightMg
  }

  async function cancel() {
    const piece = recent()
    if (!piece) return
    await cancelOrder(db, { orderId: piece.orderId, reason: null, userId })
    purse.give(piece.cash)
    heldMg += piece.weightMg
  }

  async function refund() {
    const piece = recent()
    if (!piece) return
    const selection = { [piece.orderItemId]: 1 }
    await refundOrder(db, { orderId: piece.orderId, selection, method: 'CASH', restock: true, userId })
    purse.give(piece.price)
    heldMg += piece.weightMg
  }

  return {
    moves: [
      ['stock a piece', 10, stockPiece],
      ['sell a piece', 14, () => sellPiece(null)],
      ['trade in', 12, () => sellPiece(broughtGold())],
      ['buy gold', 12, buy],
      ['cancel a gold sale', 8, cancel],
      ['refund a piece', 8, refund],
    ],
    claims: GOLD_CLAIMS,
    async checkReckoning() {
      const { stock, melt, rates } = await loadGoldStock(db)
      const { weightMg } = summarizeStock(stock, melt, rates)
      return weightMg === heldMg ? [] : [`The safe holds ${heldMg} mg, the books say ${weightMg}`]
    },
  }
}

export const GOLD_CLAIMS: readonly Claim[] = [
  {
    claim: 'a piece is on the shelf or with one customer',
    sql: (within) => `
      SELECT p.id FROM products p JOIN gold_items g ON g.product_id = p.id
      WHERE p.id ${within} AND 1 <> p.stock + (
        SELECT COUNT(*) FROM order_items i JOIN orders o ON o.id = i.order_id
        WHERE i.product_id = p.id AND o.status = 'PAID' AND i.refunded_qty < i.qty)`,
  },
  {
    claim: 'traded gold is paid in full, by a sale that stands and by change',
    sql: (within) => `
      SELECT b.id FROM gold_buybacks b JOIN orders o ON o.id = b.trade_order_id
      WHERE b.id ${within} AND (o.status <> 'PAID' OR b.trade_amount + b.cash_paid <> b.total)`,
  },
]
