import { type AddProductOptions, addProduct as addToCart } from '../../cashier/cart/cart'
import { type Cart, type CartLine, EMPTY_CART } from '../../cashier/cart/cart-types'
import { NO_TAX } from '../../cashier/pricing/pricing'
import { cartLine } from '../../cashier/testing/cart-fixtures'
import type { Product } from '../../catalog/products/product-types'
import { createUser } from '../../core/access/user-store'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { createSale } from '../checkout/create-sale'
import type { SaleInput, SaleResult } from '../checkout/sale-input'
import { holdOrder } from '../held/held-order-store'
import { getOrderDetail } from '../orders/order-detail'
import { refundOrder } from '../orders/refund-order'
import { openShift } from '../shifts/shift-store'

/** Fixtures for tests: they do what the app does and fill in what a test does not care about. */

type SaleFields = Partial<SaleInput> & Pick<Partial<Cart>, 'customerId' | 'lines'>

/** Sells, for cash and without tax unless told otherwise. */
export function sell(db: ShopDatabase, fields: SaleFields = {}): Promise<SaleResult> {
  return createSale(db, saleInput(fields))
}

export function saleInput({ customerId, lines, ...fields }: SaleFields = {}): SaleInput {
  const cart = { ...EMPTY_CART, lines: lines ?? [cartLine()], ...(customerId && { customerId }) }
  return { cart, tax: NO_TAX, method: 'CASH', userId: null, ...fields }
}

/** Takes so many of each line of a sale back, in their order; for cash and into stock unless told otherwise. */
export async function refund(
  db: ShopDatabase,
  orderId: string,
  quantities: readonly number[] = [1],
  fields: Partial<Parameters<typeof refundOrder>[1]> = {},
) {
  const items = (await getOrderDetail(db, orderId))?.items ?? []
  const selection = Object.fromEntries(items.map(({ id }, index) => [id, quantities[index] ?? 0]))
  return refundOrder(db, { orderId, selection, method: 'CASH', restock: true, userId: null, ...fields })
}

/** The line that a product of the catalogue makes in a cart. */
export function lineOf(
  product: Product,
  qty = 1,
  { lineDiscount, ...options }: AddProductOptions & Pick<CartLine, 'lineDiscount'> = {},
): CartLine {
  const [line] = addToCart(EMPTY_CART, product, newId(), qty, options).lines
  if (!line) throw new Error('The product made no line')
  return { ...line, lineDiscount }
}

/** Parks a cart; the fields are those of the cart itself. */
export function hold(db: ShopDatabase, cart: Partial<Cart> = {}, replaceId?: string): Promise<string> {
  const held = { ...EMPTY_CART, lines: [cartLine()], ...cart }
  return holdOrder(db, { cart: held, tax: NO_TAX, userId: null, replaceId })
}

export async function startShift(db: ShopDatabase, openingBalance = 100_000): Promise<string> {
  const owner = await createUser(db, { name: 'Sari', role: 'OWNER', pin: '1234' })
  return openShift(db, { openingBalance, userId: owner.id })
}

/** Everything that the shop's file holds, to show that something left no trace. */
export async function fileContent(db: Statements): Promise<string> {
  const tables = await db.getAll<{ name: string }>(
    "SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%' ORDER BY name",
  )
  const rows = []
  for (const { name } of tables) rows.push([name, await db.getAll(`SELECT * FROM "${name}" ORDER BY rowid`)])
  return JSON.stringify(rows)
}
