import type { Product } from '../../catalog/products/product-types'
import { formatQty } from '../../catalog/products/quantities'
import { type StockStatus, stockStatus } from '../../catalog/stock/stock-rules'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import type { Translator } from '../../i18n/translate'
import { gateGrosir, hasGrosir } from '../pricing/pricing'

/** What every kind of tile shows of its product, worked out once. */
export interface TileFacts {
  status: StockStatus
  /** Takes no press, whatever the settings allow a scan. */
  isOut: boolean
  /** Sold out, and not in the cart either. */
  isDimmed: boolean
  /** The quantity in the cart; null when there is none. */
  inCart: string | null
  stock: { qty: string; unit: string }
  /** A variant has its own price, so the product's promo and grosir say nothing about it. */
  showPromo: boolean
  grosir: { text: string; qty: string; price: string } | null
}

/** What a kind of tile is drawn from. */
export interface TileFace {
  product: Product
  facts: TileFacts
  index: number
  hueOrder: readonly string[]
  onPress: () => void
  onMinus: () => void
}

export function tileFacts(
  product: Product,
  { qty, lowDefault, locale }: { qty: number; lowDefault: number; locale: string },
  t: Translator,
): TileFacts {
  const status = stockStatus(product, lowDefault)
  const showPromo = product.variantCount === 0
  const hasFlag = showPromo && hasGrosir(gateGrosir(product, hasFeature('grosir')))
  const least = formatQty(product.grosirMinQty ?? 0, locale)
  return {
    status,
    isOut: status === 'out',
    isDimmed: status === 'out' && qty <= 0,
    inCart: qty > 0 ? formatQty(qty, locale) : null,
    stock: { qty: formatQty(product.stock, locale), unit: product.unit },
    showPromo,
    grosir: hasFlag
      ? {
          text: t('product.grosirFlag', { qty: least }),
          qty: least,
          price: formatRupiah(product.grosirPrice ?? 0),
        }
      : null,
  }
}
