/*
 * Adds the moves of a gold shop to the random play: stocking, pricing, selling, trading in, buying
 * and taking back. Alongside the database it keeps its own count of the gold in the safe, changed
 * only after a move has gone through. checkReckoning compares that count with the stock report,
 * and GOLD_CLAIMS are queries that find rows breaking a rule. Sold pieces and waiting carts are
 * remembered between moves, so that later ones can return a piece twice or pay for a cart that is
 * out of date.
 */
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { archiveProduct, getProduct } from '../../../catalog/products/product-store'
import type { Claim } from '../../../sales/testing/claims'
import { addGoldPiece, oldGold } from '../../../sales/testing/gold-fixtures'
import { type ChosenGoods, cancel, refund } from '../../../sales/testing/play-returns'
import { payFor } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedSale, PlayedShop } from '../../../sales/testing/played-shop'
import { lineOf } from '../../../sales/testing/sale-fixtures'
import { buybackInputOf } from '../buybacks/buyback-draft'
import { findSoldPieces, type SoldGoldPiece, saveBuyback } from '../buybacks/buyback-record-store'
import { saveRates } from '../rates/day-rate-store'
import { summarizeStock } from '../reports/gold-figures'
import { loadGoldStock } from '../reports/gold-report-store'
import { goldLineForProduct } from '../sale/gold-item-store'
import { todayKey } from '../sale/gold-rate-store'
import type { GoldTradeIn } from '../sale/gold-types'

/** Pieces that are sold, brought back in every way, also twice, and sold again. The player weighs the safe. */
export async function playGold(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const sold: { piece: SoldGoldPiece; sale: PlayedSale }[] = []
  /** Carts of people who think it over, some until the next day. */
  const waiting: Cart[] = []
  let [heldMg, added] = [0, 0]
  // Picking from the last three sales makes it likely that a piece is brought back more than once.
  const recent = () => (sold.length > 0 ? random.pick(sold.slice(-3)) : null)

  async function stockPiece() {
    await addGoldPiece(db, `P${++added}`)
    // Has to match the weight that addGoldPiece gives a piece, or the safe will not balance.
    heldMg += 2000
  }

  async function setRates() {
    const sellRate = random.int(900_000, 1_100_000)
    await saveRates(db, todayKey(), [{ kadarId: 'k', sellRate, buybackRate: null }], userId)
  }

  function broughtGold(): GoldTradeIn {
    const value = random.int(0, 5_000_000)
    // What was never on the list keeps the price that was agreed.
    const priced = random.chance(0.5) ? { day: todayKey(), listed: 900_000 } : undefined
    // Gross equals value, so this gold is bought without a deduction.
    const terms = { value, gross: value, priced, disposition: random.pick(['SECOND', 'MELT'] as const) }
    // With nothing sold yet, recent() is null and the gold comes from outside, at a random weight.
    const own = random.chance(0.6) && recent()?.piece
    if (!own) return oldGold({ ...terms, weightMg: random.int(1, 9000) })
    const { orderId, orderItemId, productId, weightMg } = own
    // A piece of this shop comes back at the weight it was sold with, along with the sale and line
    // it came from.
    return oldGold({ ...terms, source: 'OWN', orderId, orderItemId, productId, weightMg })
  }

  async function show(goldTrade: GoldTradeIn | null) {
    // Usually only pieces with a stock of 1 are offered; one time in five the limit is 0, which
    // lets in sold ones and leads to refusals.
    const onSale = await db.getAll<{ id: string }>(
      'SELECT id FROM products JOIN gold_items ON product_id = id WHERE stock >= ? ORDER BY products.rowid',
      // Now and then from a held order, whose piece may be gone.
      [random.chance(0.2) ? 0 : 1],
    )
    const product = onSale.length > 0 && (await getProduct(db, random.pick(onSale).id))
    const gold = product && (await goldLineForProduct(db, product.id))
    // Nothing on sale, or a piece without a rate for its price, ends the move without a sale.
    if (!gold || gold === 'no-rate') return
    const { id: customerId, name: customerName } = random.pick(shop.customers)
    const cart = { ...EMPTY_CART, lines: [lineOf(product, 1, { gold })], goldTrade, customerId, customerName }
    // A waiting cart keeps the price and trade of this moment, while the rates may change and the
    // piece may be sold before 'sell after all' takes it up.
    if (random.chance(0.3)) waiting.push(cart)
    else await sell(cart)
  }

  async function sell(cart: Cart | undefined) {
    const line = cart?.lines[0]
    if (!cart || !line?.gold?.code) return
    // Read before paying, to have the label as it stands at the moment of the sale.
    const label = await goldLineForProduct(db, line.productId ?? '')
    const sale = await payFor(shop, cart)
    const [piece] = await findSoldPieces(db, line.gold.code)
    if (!piece) throw new Error(`${line.gold.code} was sold and is not found again`)
    // Unless the shop is hectic, the saved price must equal the label, also for a cart that waited
    // through a change of rates.
    if (!shop.isHectic && (label === 'no-rate' || label?.price !== piece.price))
      throw new Error(
        `${line.gold.code} was sold for ${piece.price}, its label says ${JSON.stringify(label)}`,
      )
    sold.push({ piece, sale })
    // The old gold comes in and the piece goes out: 3000 mg traded for a piece of 2000 mg adds
    // 1000. If payFor throws, this line is not reached and the count stays right.
    heldMg += (cart.goldTrade?.weightMg ?? 0) - piece.weightMg
  }

  async function buy() {
    const [gold, method] = [broughtGold(), random.pick(['CASH', 'TRANSFER'] as const)]
    // Saved before the purse and the count change, so a buyback that throws leaves both alone.
    await saveBuyback(db, buybackInputOf(gold, { method, piece: null }, userId))
    purse.give(gold.value, method)
    heldMg += gold.weightMg
  }

  /** Its entry says "Habis"; the piece may come back all the same. */
  async function tidyAway() {
    const { productId } = recent()?.piece ?? {}
    // Only a piece with a stock of 0 is archived, so no gold that is still in the safe drops out
    // of sight.
    if (productId && (await getProduct(db, productId))?.stock === 0) await archiveProduct(db, productId)
  }

  async function takeBack(way: (shop: PlayedShop, sale: PlayedSale, chosen: ChosenGoods) => Promise<void>) {
    const latest = recent()
    if (!latest) return
    const { piece, sale } = latest
    // The goods are put back in stock, which is why their weight returns to the safe. When a
    // second return of the same piece throws, the weight is not added again.
    await way(shop, sale, { selection: { [piece.orderItemId]: 1 }, restock: true })
    heldMg += piece.weightMg
  }

  return {
    moves: [
      ['stock a piece', 10, stockPiece],
      ['set the rates', 8, setRates],
      ['sell a piece', 14, () => show(null)],
      ['trade in', 12, () => show(broughtGold())],
      ['sell after all', 6, () => sell(waiting.shift())],
      ['buy gold', 12, buy],
      ['tidy a sold piece away', 8, tidyAway],
      ['cancel a gold sale', 8, () => takeBack(cancel)],
      ['refund a piece', 8, () => takeBack(refund)],
    ],
    claims: GOLD_CLAIMS,
    // Gold set aside for melting counts along with the stock, as it is in the safe too. An empty
    // list means that both sides agree.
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
    // Stock plus paid sales not yet refunded must be 1: a piece on the shelf gives 1 + 0, a sold
    // one 0 + 1. One sold twice gives 0 + 2 and is reported.
    sql: (within) => `
      SELECT p.id FROM products p JOIN gold_items g ON g.product_id = p.id
      WHERE p.id ${within} AND 1 <> p.stock + (
        SELECT COUNT(*) FROM order_items i JOIN orders o ON o.id = i.order_id
        WHERE i.product_id = p.id AND o.status = 'PAID' AND i.refunded_qty < i.qty)`,
  },
  {
    claim: 'traded gold is paid in full, by a sale that stands and by change',
    // Old gold worth 2,000,000 for a sale of 1,246,900 needs 753,100 in change. A buyback whose
    // sale is no longer paid is reported as well, even if its sums are right.
    sql: (within) => `
      SELECT b.id FROM gold_buybacks b JOIN orders o ON o.id = b.trade_order_id
      WHERE b.id ${within} AND (o.status <> 'PAID' OR b.trade_amount + b.cash_paid <> b.total)`,
  },
]
