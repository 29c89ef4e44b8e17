import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { setProductImage } from '../products/photo-store'
import { saveProductWithOptionsWithin } from '../products/save-product'
import type { CheckedProduct } from './check-form'
import type { FormDraft } from './form-draft'
import type { StoredForm } from './load-form'
import type { ProductFormSlots } from './product-form-slots'

interface FormSave {
  draft: FormDraft
  stored: StoredForm
  checked: CheckedProduct
  afterSaveWithin?: ProductFormSlots['afterSaveWithin']
  /** Who books the opening stock, and with which words. */
  userId: string | null
  note: string
}

/** Writes all of the form or nothing, so that a second Save after a failure never makes a second product. */
export function saveProductForm(db: ShopDatabase, save: FormSave): Promise<string> {
  const { draft, stored, checked, afterSaveWithin = [], userId, note } = save
  return inTransaction(db, async (tx) => {
    const barcode = checked.input.barcode ?? (await checked.piece?.newCode(tx)) ?? null
    const input = { ...checked.input, barcode }
    const id = await saveProductWithOptionsWithin(
      tx,
      stored.product?.id ?? null,
      input,
      checked.options,
      userId,
      note,
    )
    if (draft.photo !== stored.draft.photo) await setProductImage(tx, id, draft.photo)
    for (const [at, { section, stored: record }] of stored.sections.entries()) {
      await section.saveWithin(tx, id, draft.sections[at], record)
    }
    for (const step of afterSaveWithin) await step(tx, id, userId)
    return id
  })
}
