/*
 * Edits the rental part of the product draft in two blocks: one switches rental on and picks the
 * period, the other holds stock, deposit and late fee. Both read `form.draft.rental` and write
 * through `changed`. Limits that depend on existing rentals come from `stored.usage`, and the
 * error codes passed in are turned into texts here.
 */
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import {
  RENTAL_UNITS,
  type RentalDraft,
  type RentalDraftErrors,
  rentalToggleBlock,
} from '../../../catalog/product-form/rental-draft'
import { normalizeUnit } from '../../../editions/rental/sale/rental-periods'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import type { BlockProps } from './block-props'
import { CardError } from './card-error'

/**
 * `errors` is undefined until the parent has faults to pass, so both blocks default it to an empty
 * object.
 */
type RentalProps = BlockProps & { errors: RentalDraftErrors | undefined }

/**
 * Reading the unit through this one function keeps the selected chip, the rate label and the late
 * fee label on the same period.
 */
export const rentalUnitOf = (draft: FormDraft) => normalizeUnit(draft.rental.unit)

/** Whether the product is for rent, and by which period. */
export function RentalSwitch({ form, stored, shape, errors = {} }: RentalProps) {
  const t = useT()
  const { enabled } = form.draft.rental
  const { openRentals } = stored.usage
  // Null means the switch may be used. Any other value is a key of `why`, which gives the text
  // shown in place of the usual description.
  const block = rentalToggleBlock({ enabled, hasVariants: shape.hasVariants, openRentals })
  const why = {
    variants: t('rental.noVariants'),
    'open-rentals': t('rental.openBlock', { count: openRentals }),
  }
  // A variants error is shown before an `enabled` error, so only one reason appears in the card at
  // a time.
  return (
    <>
      <SwitchRow
        label={t('rental.isRental')}
        body={block ? why[block] : t('rental.isRentalBody')}
        disabled={block !== null}
        value={enabled}
        onChange={(isOn) => form.tap(changed({ enabled: isOn }))}
      />
      <CardError text={errors.variants ? why.variants : errors.enabled && why[errors.enabled]} />
      {enabled && (
        <ChipGroup
          label={t('rental.isRental')}
          options={RENTAL_UNITS.map((value) => ({ value, label: t(`rental.unit.${value}`) }))}
          value={rentalUnitOf(form.draft)}
          onChange={(unit) => form.tap(changed({ unit }))}
        />
      )}
    </>
  )
}

export function RentalTermFields({ form, stored, errors = {} }: RentalProps) {
  const t = useT()
  const { rental } = form.draft
  // Keyed by the codes that `errors.stock` can hold. The last text names the units already booked,
  // so the user sees which count the stock fell below.
  const stockErrors = {
    required: t('field.required'),
    invalid: t('rental.countInvalid'),
    'below-booked': t('rental.stockBelowBooked', { count: stored.usage.unitsBooked }),
  }
  // Builds the props that both amounts share; the name picks the value, the error and the key that
  // is written.
  const money = (name: 'deposit' | 'lateFee') => ({
    hint: t('common.optional'),
    value: rental[name],
    onChangeValue: (digits: string) => form.set(changed({ [name]: digits })),
    error: errors[name] ? t('product.error.invalid') : null,
  })
  return (
    <>
      <QuantityField
        whole
        label={t('rental.stock')}
        hint={t('rental.stockHint')}
        value={rental.stock}
        onChangeText={(stock) => form.set(changed({ stock }))}
        error={errors.stock ? stockErrors[errors.stock] : null}
      />
      <MoneyField label={t('rental.depositPerUnit')} {...money('deposit')} />
      <MoneyField label={t(`rental.lateFeePer.${rentalUnitOf(form.draft)}`)} {...money('lateFee')} />
    </>
  )
}

/**
 * Merges into the current rental draft, so `changed({ unit })` keeps the stock, deposit and late
 * fee.
 */
const changed =
  (fields: Partial<RentalDraft>) =>
  ({ rental }: FormDraft) => ({ rental: { ...rental, ...fields } })
