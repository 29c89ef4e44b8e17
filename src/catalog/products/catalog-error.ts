import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

const MESSAGES = {
  'product-not-found': 'Product not found',
  'category-not-found': 'Category not found',
  'addon-group-not-found': 'Addon group not found',
  'batch-not-found': 'Batch not found',
  'no-quantity': 'Stock-out needs a quantity',
}

type CatalogReason = keyof typeof MESSAGES

/** A change of something that is not there, or of nothing at all. None of it was written. */
export class CatalogError extends Refusal<CatalogReason> {
  override name = 'CatalogError'
  override message = MESSAGES[this.reason]
}

export const CATALOG_REFUSALS = refusalTexts(CatalogError, {
  'product-not-found': 'common.error',
  'category-not-found': 'common.error',
  'addon-group-not-found': 'common.error',
  'batch-not-found': 'common.error',
  'no-quantity': 'product.error.invalid',
})
