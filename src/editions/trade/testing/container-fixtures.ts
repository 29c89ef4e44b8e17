/*
 * Gives container tests a returnable product and a way to sell it. The sale goes through the same
 * cart, delivery fee and `agenSaleInput` steps that the edition uses, so that loans and deposits
 * arise from the sale itself and are not written by hand.
 */
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import type { Product } from '../../../catalog/products/product-types'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import type { PaymentMethod } from '../../../core/shop/payment-methods'
import { lineOf, sell } from '../../../sales/testing/sale-fixtures'
import type { ContainerMode } from '../sale/container-types'
import { withDeliveryFee } from '../sale/delivery-rules'
import { agenSaleInput } from '../sale/trade-sale-input'

/** Sold for 20,000 and lent for 45,000; the shop has 50 full ones and 4 empties. */
export function addReturnable(db: ShopDatabase, name = 'Galon'): Promise<Product> {
  return addProduct(db, { name, price: 20_000, stock: 50, container: { deposit: 45_000, emptyStock: 4 } })
}

interface ContainerSale {
  qty?: number
  mode?: ContainerMode
  customerId?: string | null
  method?: PaymentMethod
  /** With one, the sale is delivered. */
  fee?: number
}

/** Sells as the payment page does. */
export function sellContainers(
  db: ShopDatabase,
  product: Product,
  { qty = 1, mode = 'NEW', customerId = null, method = 'CASH', fee }: ContainerSale = {},
) {
  // A product without a container gets a deposit of 0.
  const line = lineOf(product, qty, { container: { mode, deposit: product.container?.deposit ?? 0 } })
  const cart: Cart = withDeliveryFee({ ...EMPTY_CART, lines: [line], customerId }, fee ?? 0)
  // Only a missing fee means no delivery: a fee of 0 still gives the sale an address.
  const delivery = fee === undefined ? null : { address: 'Jl. Mawar 1' }
  // What `agenSaleInput` returns is spread last, so it wins over the cart and method given before
  // it.
  return sell(db, { cart, method, ...agenSaleInput({ cart, method, delivery, userId: null }) })
}
