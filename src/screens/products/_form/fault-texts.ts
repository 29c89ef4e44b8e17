/*
 * Turns the outcome of the form check into translated texts keyed by draft field, with a falsy
 * value where nothing is wrong.
 */
import type { FormFaults } from '../../../catalog/product-form/check-form'
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import type { DraftWarnings } from '../../../catalog/product-form/product-draft'
import type { Translator } from '../../../i18n/translate'
import type { FormErrors } from '../../../ui/fields/use-form'

/** The text under each wrong field. Sections of several fields word their own; here they only stop the save. */
export function faultTexts(faults: FormFaults, t: Translator): FormErrors<FormDraft> {
  // A `required` fault shares one general text; any other code becomes part of the key, so
  // `invalid` reads `product.error.invalid`.
  const fields = Object.entries(faults.fields).map(([field, error]) => [
    field,
    t(error === 'required' ? 'field.required' : `product.error.${error}`),
  ])
  // The named keys come after the spread and would win over a field fault of the same name.
  // `schedule` holds one code, so days and times are never both marked.
  return {
    ...Object.fromEntries(fields),
    rental: Object.keys(faults.rental).length > 0 && t('common.error'),
    container: Object.keys(faults.container).length > 0 && t('common.error'),
    sections: faults.sections && t('common.error'),
    duration: faults.duration && t('booking.durationInvalid'),
    seats: faults.seats && t('sess.capacityInvalid'),
    scheduleDays: faults.schedule === 'days' && t('sess.scheduleDaysRequired'),
    scheduleTimes: faults.schedule === 'times' && t('sess.scheduleTimesInvalid'),
  }
}

/**
 * Warnings have the same shape as errors, so a field can show either.
 */
export function warningTexts({ price, costPrice }: DraftWarnings, t: Translator): FormErrors<FormDraft> {
  return {
    price: price && t(`product.warn.${price}`),
    costPrice: costPrice && t(`product.warn.${costPrice}`),
  }
}
