/*
 * Loads one product, or an empty form where the address has no id, and saves, warns about or
 * archives it. A save reads the product again, brings the typed draft up to date with that
 * reading, checks it and only then writes. Faults stop the save; warnings stop it once, and the
 * next press on the same amounts goes through. Refusals that come from the database are turned
 * into texts under the fields they concern.
 */
import { useState } from 'react'
import { UNIT_REFUSALS } from '../../catalog/options/unit-store'
import { VARIANT_REFUSALS } from '../../catalog/options/variant-rules'
import { type CheckedProduct, checkProductForm } from '../../catalog/product-form/check-form'
import { type FormDraft, refreshDraft } from '../../catalog/product-form/form-draft'
import { loadProductForm, type StoredForm } from '../../catalog/product-form/load-form'
import type { ProductFormSlots } from '../../catalog/product-form/product-form-slots'
import { saveProductForm } from '../../catalog/product-form/save-form'
import { CATALOG_REFUSALS, CatalogError } from '../../catalog/products/catalog-error'
import {
  archiveProduct,
  DUPLICATE_CODE_REFUSALS,
  DuplicateCodeError,
} from '../../catalog/products/product-store'
import { useDatabase } from '../../core/database/database-context'
import { isSameValue } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRecordId } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { useTapGuard } from '../../ui/controls/use-tap-guard'
import type { FormErrors } from '../../ui/fields/use-form'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { useSlots } from '../frame/slots'
import { faultTexts, warningTexts } from './_form/fault-texts'
import { ProductFields } from './_form/product-fields'

/** Makes, changes or deletes one product with all that hangs on it. */
export function ProductFormScreen() {
  const t = useT()
  const slots = useSlots('productForm')
  const id = useRecordId()
  const stored = useFocusLoad(loadProductForm, id, slots.sections)
  usePageHeader({ title: t(id ? 'product.editTitle' : 'product.newTitle') })
  return (
    <LoadedPage load={stored} skeleton={[104, 56, 56, 56]} closesWhenGone>
      {(data) => <ProductForm stored={data} slots={slots} />}
    </LoadedPage>
  )
}

/** The warnings that were shown, and the amounts that they were about. */
type Warned = Pick<FormDraft, 'price' | 'costPrice'> & Pick<CheckedProduct, 'warnings'>

function ProductForm({ stored, slots }: { stored: StoredForm; slots: ProductFormSlots }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const [warned, setWarned] = useState<Warned | null>(null)
  const taps = useTapGuard()
  const { product } = stored
  // Warnings hold only for the two amounts they were given for. Warned at a price of 5000 and a
  // cost of 6000, they vanish as soon as the cost is changed to 4000, and come back if 6000 is
  // typed again. Before the first warning this gives an empty object.
  const shownWarnings = ({ price, costPrice }: FormDraft) =>
    warned?.price === price && warned.costPrice === costPrice ? warned.warnings : {}

  const save = async (
    typed: FormDraft,
    refuse: (errors: FormErrors<FormDraft>) => void,
    tell: (id: string, what: string) => void,
  ) => {
    // Asked before the first wait, while the tap that started this save is still the latest one.
    const isUnread = taps.isSecondTap()
    // The read on the return from another page may have failed, or still be on its way.
    const now = await loadProductForm(db, product?.id ?? null, slots.sections)
    if (!now) throw new CatalogError('product-not-found')
    // Three drafts go in: what was typed, what the form was loaded with and what is stored now.
    // From here on the check and the save use `now`, not the older `stored`.
    const draft = refreshDraft(typed, stored.draft, now.draft)
    const { faults, checked } = checkProductForm(draft, now)
    if (!checked)
      return refuse({
        ...faultTexts(faults, t),
        ...(faults.editor && { [faults.editor]: t('common.error') }),
      })

    // On the first press the warnings found differ from the empty object on show, so they are put
    // up and the save stops. On a second, deliberate press the same warnings are already on show,
    // and the save goes on. If the warnings have changed in between, the new ones are shown first.
    const { warnings } = checked
    // The second half of a double tap is no answer to a warning that the first has brought up.
    if (Object.keys(warnings).length > 0 && (isUnread || !isSameValue(warnings, shownWarnings(typed)))) {
      if (!isUnread) taps.noteMove()
      setWarned({ price: typed.price, costPrice: typed.costPrice, warnings })
      // Ends the save without marking a field, as a warning is not a fault.
      return refuse({})
    }
    try {
      const { afterSaveWithin } = slots
      const id = await saveProductForm(db, {
        draft,
        stored: now,
        checked,
        afterSaveWithin,
        userId,
        note: t('product.openingStock'),
      })
      tell(id, checked.input.name)
    } catch (error) {
      // Only codes, variants and units are handled here. Other errors are thrown on to the form
      // page, which is given `CATALOG_REFUSALS` for those of the catalog.
      const errors = refusalErrors(error, t)
      if (!errors) throw error
      refuse(errors)
    }
  }

  return (
    <FormPage
      defer
      start={stored.draft}
      refresh={refreshDraft}
      check={(draft) => faultTexts(checkProductForm(draft, stored).faults, t)}
      onSave={save}
      refusals={[CATALOG_REFUSALS]}
      deletion={
        product !== null && {
          label: t('product.archive'),
          message: t('product.archiveConfirm', { name: product.name }),
          // What the page offers as deletion archives the product; a new product has no such
          // button.
          onDelete: () => archiveProduct(db, product.id),
        }
      }
    >
      {(form) => (
        <ProductFields form={form} stored={stored} warnings={warningTexts(shownWarnings(form.draft), t)} />
      )}
    </FormPage>
  )
}

/** What only the database can tell goes under the field or the card that it is about. */
function refusalErrors(error: unknown, t: Translator): FormErrors<FormDraft> | null {
  // The error names the field itself, so the text lands under the code that is already taken.
  if (error instanceof DuplicateCodeError) return { [error.field]: DUPLICATE_CODE_REFUSALS.textOf(error, t) }
  const [variants, units] = [VARIANT_REFUSALS.textOf(error, t), UNIT_REFUSALS.textOf(error, t)]
  // Null tells the caller that the error is none of these, and must be thrown on.
  return variants || units ? { variants, units } : null
}
