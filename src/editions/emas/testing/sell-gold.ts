/*
 * Sells gold pieces in tests, with cart lines priced by goldCartLine and the extras of
 * goldSaleInput, so the price rows and any trade-in are written as part of the sale.
 */
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import type { Product } from '../../../catalog/products/product-types'
import type { ShopDatabase } from '../../../core/database/database'
import type { SaleResult } from '../../../sales/checkout/sale-input'
import { goldCartLine } from '../../../sales/testing/gold-fixtures'
import { sell } from '../../../sales/testing/sale-fixtures'
import { goldSaleInput } from '../sale/gold-sale-input'

/** Sells pieces for cash at today's rates; the fields are those of the cart. */
export async function sellGold(
  db: ShopDatabase,
  pieces: readonly Product[],
  fields: Partial<Cart> = {},
): Promise<SaleResult> {
  const lines = await Promise.all(pieces.map((piece) => goldCartLine(db, piece)))
  // The given fields come last: a goldTrade makes it a trade-in, and lines would replace the
  // priced ones.
  const cart = { ...EMPTY_CART, lines, ...fields }
  return sell(db, { cart, ...goldSaleInput(cart, null) })
}
