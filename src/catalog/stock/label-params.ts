interface Goods {
  productId: string
  variantId: string | null
  qty: number
  expiryAt: number | null
}

/** Opens the label page with one label for each whole piece of these goods, and at least one. */
export function labelParams({ productId, variantId, qty, expiryAt }: Goods) {
  return {
    id: productId,
    qty: String(Math.max(1, Math.floor(qty))),
    ...(variantId !== null && { variantId }),
    ...(expiryAt !== null && { expiry: String(expiryAt) }),
  }
}
