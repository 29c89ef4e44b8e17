/** The price to show, and the regular one to strike through beside it when the promo is lower. */
export function promoPrice(product: { price: number; discountPrice?: number | null }): {
  price: number
  original: number | null
} {
  const promo = product.discountPrice ?? 0
  if (promo <= 0) return { price: product.price, original: null }
  return { price: promo, original: promo < product.price ? product.price : null }
}
