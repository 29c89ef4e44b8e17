/*
 * Puts a piece of gold into the cart with the price worked out for it, and answers with the
 * message to show at the cashier.
 */
import { addPlain } from '../../../cashier/tab/adding-products'
import type { ProductSeller } from '../../../cashier/tab/cashier-slots'
import { formatRupiah } from '../../../core/format/money'
import { listGoldProductIds } from '../items/piece-store'
import { goldLineForProduct } from '../sale/gold-item-store'
import { goldVariantLabel } from '../sale/gold-weights'
import { askForRates } from './rate-question'

/** A piece goes into the cart at today's rate, or not at all. */
export const GOLD_SELLER: ProductSeller = {
  listProductIds: listGoldProductIds,
  async add(db, product, t) {
    const gold = await goldLineForProduct(db, product.id)
    // Null is handed on: nothing is added and no message is given.
    if (gold === null) return null
    if (gold === 'no-rate') {
      // Raises the question that opens the dialog for rates; the cart stays as it was.
      await askForRates(db, product.id)
      return { text: t('emas.needRate'), tone: 'danger' }
    }
    addPlain(product, { gold })
    return {
      text: `${product.name} · ${goldVariantLabel(gold)} · ${formatRupiah(gold.price)}`,
      tone: 'success',
    }
  },
}
