import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { fixedPrice } from '../../../cashier/pricing/pricing'
import type { Statements } from '../../../core/database/database'
import { buybackValue } from './gold-buyback'
import { getGoldItem, goldLineForProduct } from './gold-item-store'
import { todayKey, todayRateBook } from './gold-rate-store'
import type { GoldTradeIn } from './gold-types'
import { goldVariantLabel } from './gold-weights'

/** Prices the gold pieces of a held cart at today's rates; a piece without one stays as it was. */
export async function withGoldLines(db: Statements, cart: Cart): Promise<Cart> {
  const lines = await Promise.all(cart.lines.map(async (line) => (await atTodaysRate(db, line)) ?? line))
  return { ...cart, lines }
}

/** Whether a piece stands in the cart as an ordinary line: it would be sold at an old price, unrecorded. */
export async function hasUnpricedGold(db: Statements, cart: Cart): Promise<boolean> {
  const items = await Promise.all(
    cart.lines.map(({ gold, productId }) => (!gold && productId ? getGoldItem(db, productId) : null)),
  )
  return items.some((item) => item !== null)
}

/** Prices the gold of an open cart, new and old, at today's rates, and notes where one is missing. */
export async function withTodaysGold(db: Statements, cart: Cart): Promise<Cart> {
  const { goldTrade } = cart
  const [lines, trade] = await Promise.all([
    Promise.all(cart.lines.map((line) => (line.gold ? atTodaysRate(db, line) : line))),
    goldTrade && tradeAtTodaysRate(db, goldTrade),
  ])
  const needsGoldRate = lines.includes(null) || (goldTrade && !trade) || undefined
  return {
    ...cart,
    lines: cart.lines.map((line, index) => lines[index] ?? line),
    goldTrade: trade ?? goldTrade,
    needsGoldRate,
  }
}

/** Null for a piece whose kadar has no rate today. */
async function atTodaysRate(db: Statements, line: CartLine): Promise<CartLine | null> {
  const gold = line.productId ? await goldLineForProduct(db, line.productId) : null
  if (gold === 'no-rate') return null
  if (gold === null) return line
  return { ...line, qty: 1, gold, variantName: goldVariantLabel(gold), pricing: fixedPrice(gold.price) }
}

async function tradeAtTodaysRate(db: Statements, trade: GoldTradeIn): Promise<GoldTradeIn | null> {
  const { priced, kadarId } = trade
  const day = todayKey()
  const rate = (await todayRateBook(db)).get(kadarId)?.buyback || null
  // What was never on the list has a price of its own, for the day.
  if (!priced || (rate === priced.listed && (rate !== null || priced.day === day))) return trade
  if (rate === null) return null
  const { total, ...amounts } = buybackValue({ ...trade, rate })
  return { ...trade, ...amounts, rate, value: total, priced: { day, listed: rate } }
}
