const MESSAGES = {
  'product-not-found': 'Product not found',
  'category-not-found': 'Category not found',
  'addon-group-not-found': 'Addon group not found',
  'batch-not-found': 'Batch not found',
  'no-quantity': 'Stock-out needs a quantity',
}

export type CatalogReason = keyof typeof MESSAGES

/** A change of something that is not there, or of nothing at all. None of it was written. */
export class CatalogError extends Error {
  override name = 'CatalogError'
  constructor(readonly reason: CatalogReason) {
    super(MESSAGES[reason])
  }
}
