/*
 * Draws random carts, and the options, quantities and discounts that go into them, for moves that
 * sell, hold or fill an open cart. Chance comes from the generator of the shop alone, so one draw
 * more or less shifts all that follow it. The products of a drawn cart are noted in "touched"
 * before anything is done with it.
 */
import type { AddProductOptions } from '../../cashier/cart/cart'
import type { Cart, CartLine, DiscountSpec } from '../../cashier/cart/cart-types'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { toCartCoupon } from '../../customers/coupons/coupon-rules'
import { goldLineFrom } from '../../editions/emas/sale/gold-pricing'
import type { PlayedProduct, PlayedShop } from './played-shop'
import { lineOf } from './sale-fixtures'

/** A cart as a busy day makes them: of any goods, in odd quantities, with any discount. */
export function playCart(shop: PlayedShop, lineCount = shop.random.int(1, 6)): Cart {
  const { random, customers, coupons, touched } = shop
  // Repeated gold is dropped, not drawn again, so the cart may have fewer lines than asked for;
  // the first line always stays.
  const lines = Array.from({ length: lineCount }, () => playLine(shop)).filter(isOnlyPiece)
  touched.products.push(...lines.flatMap((line) => line.productId ?? []))
  const customer = random.chance(0.6) ? random.pick(customers) : null
  return cartWith([], {
    lines,
    customerId: customer?.id ?? null,
    customerName: customer?.name ?? null,
    discount: random.chance(0.3) ? playDiscount(shop, 40_000) : null,
    coupon: random.chance(0.2) ? toCartCoupon(random.pick(coupons)) : null,
    memberPercent: customer && random.chance(0.3) ? 2.5 : 0,
    redeemPoints: customer && random.chance(0.3) ? random.int(1, 60) : 0,
    pointValue: 100,
    tableLabel: random.chance(0.2) ? String(random.int(1, 4)) : null,
    note: random.chance(0.1) ? 'titip' : '',
  })
}

/** A piece of gold is in a cart once. */
function isOnlyPiece({ gold, productId }: CartLine, index: number, lines: readonly CartLine[]): boolean {
  // With ring, tea, ring, the third line finds its product at index 0 instead of 2 and is dropped.
  return !gold || lines.findIndex((line) => line.productId === productId) === index
}

function playLine(shop: PlayedShop): CartLine {
  const { random, products } = shop
  // One line in ten is typed in by hand instead of picked from the products, and its price may be
  // 0.
  if (random.chance(0.1))
    return cartLine({ name: 'Lain-lain', price: random.int(0, 90_000), qty: playQty(shop) })
  const played = random.pick(products)
  return lineOf(played.product, playQty(shop), {
    ...playOptions(shop, played),
    addons: random.chance(0.15)
      ? [{ id: 'kado', name: 'Bungkus kado', price: 2500, qty: random.int(1, 3) }]
      : [],
    lineDiscount: random.chance(0.2) ? playDiscount(shop, 15_000) : null,
  })
}

export function playOptions(
  { random }: PlayedShop,
  { product, variants, units }: PlayedProduct,
): AddProductOptions {
  // The first match decides: a product with variants never gets a unit, and one with units is sold
  // without one in four cases of ten.
  if (variants.length > 0) return { variant: random.pick(variants) }
  if (units.length > 0 && random.chance(0.6)) return { unit: random.pick(units) }
  if (product.name === 'Cincin') return { gold: RING }
  if (!product.container) return {}
  return { container: { mode: random.pick(['SWAP', 'NEW']), deposit: product.container.deposit } }
}

/**
 * 1.25 grams at 1,133,333 come to 1,416,666.25, which is no round amount. The line is priced once,
 * when the module loads, and does not follow the rates in the database.
 */
const RING = goldLineFrom(
  {
    code: 'EM00001',
    kadarId: '22K',
    kadarName: '22K',
    purity: 916,
    weightMg: 1250,
    rate: 1_133_333,
    makingMode: 'PER_GRAM',
    makingFee: 45_500,
    stonePrice: 0,
  },
  { step: 1000, mode: 'UP' },
)

/**
 * A quarter of the quantities are thousandths, from 0.001 to 4; the others are whole.
 */
export function playQty({ random }: PlayedShop): number {
  return random.chance(0.25) ? random.int(1, 4000) / 1000 : random.int(1, 6)
}

/**
 * Percentages run from 0.5 to 100 in halves. An amount is not measured against the cart, so it may
 * exceed what the goods cost.
 */
export function playDiscount({ random }: PlayedShop, most: number): DiscountSpec {
  return random.chance(0.5)
    ? { type: 'PERCENT', value: random.int(1, 200) / 2 }
    : { type: 'AMOUNT', value: random.int(1, most) }
}
