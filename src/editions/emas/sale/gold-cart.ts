import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { fixedPrice } from '../../../cashier/pricing/pricing'
import type { Statements } from '../../../core/database/database'
import { getGoldItem, goldLineForProduct } from './gold-item-store'
import { goldVariantLabel } from './gold-weights'

/** Prices the gold pieces of a held cart at today's rates; a piece without one stays as it was. */
export async function withGoldLines(db: Statements, cart: Cart): Promise<Cart> {
  return { ...cart, lines: await Promise.all(cart.lines.map((line) => atTodaysRate(db, line))) }
}

/** Whether a piece stands in the cart as an ordinary line: it would be sold at an old price, unrecorded. */
export async function hasUnpricedGold(db: Statements, cart: Cart): Promise<boolean> {
  const items = await Promise.all(
    cart.lines.map(({ gold, productId }) => (!gold && productId ? getGoldItem(db, productId) : null)),
  )
  return items.some((item) => item !== null)
}

async function atTodaysRate(db: Statements, line: CartLine): Promise<CartLine> {
  const gold = line.productId ? await goldLineForProduct(db, line.productId) : null
  if (gold === null || gold === 'no-rate') return line
  return { ...line, qty: 1, gold, variantName: goldVariantLabel(gold), pricing: fixedPrice(gold.price) }
}
