/*
 * Ties the gold section into the product form: loading, drafting, checking, pricing and saving.
 * The form should save only a draft that isValid accepted.
 */
import type { ProductSection } from '../../../catalog/product-form/product-form-slots'
import { nextGoldCode } from '../sale/gold-item-store'
import { type GoldDraft, validateGoldDraft } from './gold-draft'
import { GoldItemFields } from './gold-item-fields'
import { type GoldItemForm, goldDraftFrom, loadGoldItemForm, previewOf } from './gold-item-form'
import { saveGoldItem } from './piece-store'

/** Makes a product one piece of gold, priced by its weight. */
export const GOLD_SECTION: ProductSection<GoldItemForm, GoldDraft> = {
  load: loadGoldItemForm,
  draftFrom: goldDraftFrom,
  Fields: GoldItemFields,
  isValid: (draft) => validateGoldDraft(draft).ok,
  pieceOf(draft, stored) {
    if (!draft.enabled) return null
    const preview = previewOf(draft, stored)
    // A null price means that the draft cannot be priced yet, for want of a rate or a weight.
    return { price: typeof preview === 'string' ? null : preview.price, newCode: nextGoldCode }
  },
  async saveWithin(tx, productId, draft) {
    // Checked again because the draft holds only text, and the numbers to store come out of the
    // check. A section that is switched off gives null, which removes the gold row.
    const checked = validateGoldDraft(draft)
    if (!checked.ok) throw new Error('A gold piece was saved without its check')
    await saveGoldItem(tx, productId, checked.value)
  },
}
