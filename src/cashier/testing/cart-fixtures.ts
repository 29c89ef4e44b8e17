import { type AddProductOptions, addProduct, type CartProduct } from '../cart/cart'
import type { Cart, CartLine } from '../cart/cart-types'
import { EMPTY_CART } from '../cart/cart-types'
import { fixedPrice } from '../pricing/pricing'

let count = 0
const nextKey = () => `test-${++count}`

/** A product as the cart takes it, tracked and in stock. */
export function cartProduct(fields: Partial<CartProduct> = {}): CartProduct {
  return {
    id: nextKey(),
    name: 'Produk',
    unit: 'pcs',
    price: 10_000,
    discountPrice: null,
    grosirPrice: null,
    grosirMinQty: null,
    costPrice: 6000,
    trackStock: true,
    stock: 100,
    image: null,
    ...fields,
  }
}

type LineFields = Partial<CartLine> & { price?: number }

/** A line without a product, so that nothing need be in the catalogue; `price` is its unit price. */
export function cartLine({ price = 10_000, ...fields }: LineFields = {}): CartLine {
  return {
    key: nextKey(),
    productId: null,
    name: 'Produk',
    unit: 'pcs',
    qty: 1,
    note: '',
    pricing: fixedPrice(price),
    costPrice: null,
    trackStock: false,
    stock: 0,
    variantId: null,
    variantName: null,
    image: null,
    addons: [],
    ...fields,
  }
}

export function cartWith(lines: readonly LineFields[], fields: Partial<Cart> = {}): Cart {
  return { ...EMPTY_CART, lines: lines.map(cartLine), ...fields }
}

/** The line that a product becomes in an empty cart. */
export function productLine(
  product: Partial<CartProduct>,
  qty?: number,
  options?: AddProductOptions,
): CartLine {
  const line = addProduct(EMPTY_CART, cartProduct(product), nextKey(), qty, options).lines[0]
  if (!line) throw new Error('The product made no line')
  return line
}
