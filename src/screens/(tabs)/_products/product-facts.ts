/*
 * Turns a product into the stock status and the ready texts that its views show, so that a row and
 * a card say the same. Wording and number format come from the translator and locale passed in,
 * while hasFeature leaves out the container and grosir parts where the edition lacks them.
 */
import { gateGrosir, hasGrosir } from '../../../cashier/pricing/pricing'
import type { Product } from '../../../catalog/products/product-types'
import { formatQty } from '../../../catalog/products/quantities'
import { type StockStatus, stockStatus } from '../../../catalog/stock/stock-rules'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'

/** What every view says about a product. A line that has nothing to say is empty. */
export interface ProductFacts {
  status: StockStatus
  /**
   * Null without such a price, and also for a product with variants.
   */
  grosir: { text: string; price: string; qty: string } | null
  options: string
  container: string
  stock: string
}

export function productFacts(
  product: Product,
  lowDefault: number,
  t: Translator,
  locale: Locale,
): ProductFacts {
  const status = stockStatus(product, lowDefault)
  const { variantCount, addonCount, unit } = product
  const qty = formatQty(product.stock, locale)
  const container =
    hasFeature('containers') && product.container
      ? t('agen.fullEmpty', { full: qty, empty: formatQty(product.container.emptyStock, locale) })
      : ''
  // The container text already holds the full count, so it replaces the plain stock line. Without
  // a container, a low product gets its amount followed by the word for low, and one that is out
  // gets only its status word.
  const amount =
    container || ((status === 'ok' || status === 'low') && t('products.stockLine', { qty, unit }))
  return {
    status,
    grosir: grosirOf(product, t, locale),
    options: joinPresent([
      variantCount > 0 && t('product.variantsCount', { count: variantCount }),
      addonCount > 0 && t('product.hasAddons'),
    ]),
    container,
    stock: joinPresent([amount, (status === 'out' || status === 'low') && t(`products.${status}`)]),
  }
}

function grosirOf(product: Product, t: Translator, locale: Locale): ProductFacts['grosir'] {
  const pricing = gateGrosir(product, hasFeature('grosir'))
  if (!hasGrosir(pricing) || product.variantCount > 0) return null
  const qty = formatQty(pricing.grosirMinQty ?? 0, locale)
  return { text: t('product.grosirFlag', { qty }), price: formatRupiah(pricing.grosirPrice ?? 0), qty }
}
