/*
 * Edits the parts of the draft that belong to returnable containers and to services. The container
 * values sit in a nested object, so its changes go through `changed`, which merges them into the
 * draft it is handed. The service values are top-level fields of the draft, mostly bound by
 * `form.text`. Container errors come in as codes from the parent and are worded here, while the
 * service fields use the texts already in the form.
 */
import type { ContainerDraft, ContainerDraftErrors } from '../../../catalog/product-form/container-draft'
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import { WEEK_ORDER } from '../../../catalog/product-form/weekly-schedule'
import { hasFeature } from '../../../core/edition/features'
import { useT } from '../../../i18n/use-t'
import { MultiChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { BlockProps } from './block-props'
import { CardError } from './card-error'

/** A jug or a cylinder that is swapped for an empty one. */
export function ContainerFields({
  form,
  shape,
  errors = {},
}: BlockProps & { errors: ContainerDraftErrors | undefined }) {
  const t = useT()
  const { container } = form.draft
  // Variants only block switching on. A container that is already on can still be switched off,
  // and meanwhile the card error below gives the reason.
  const isBlocked = !container.enabled && shape.hasVariants
  // Returns an updater, so the merge starts from the draft at the time of the change and keeps the
  // other container fields. Only `enabled: true` adds `trackStock`; switching off or typing a
  // deposit leaves stock tracking as it is.
  const changed = (fields: Partial<ContainerDraft>) => (draft: FormDraft) => ({
    container: { ...draft.container, ...fields },
    // The stock is the count of the full ones.
    ...(fields.enabled && { trackStock: true }),
  })
  return (
    <>
      <SwitchRow
        label={t('agen.returnable')}
        body={t(isBlocked ? 'agen.noVariants' : 'agen.returnableBody')}
        disabled={isBlocked}
        value={container.enabled}
        onChange={(enabled) => form.tap(changed({ enabled }))}
      />
      {container.enabled && (
        <>
          <CardError text={shape.hasVariants && t('agen.noVariants')} />
          <MoneyField
            label={t('agen.depositPerUnit')}
            hint={t('agen.depositHint')}
            value={container.deposit}
            onChangeValue={(deposit) => form.set(changed({ deposit }))}
            error={errors.deposit ? t('product.error.invalid') : null}
          />
          <QuantityField
            whole
            label={t('agen.emptyStock')}
            hint={t('agen.emptyStockHint')}
            value={container.emptyStock}
            onChangeText={(emptyStock) => form.set(changed({ emptyStock }))}
            error={errors.emptyStock ? t('agen.countInvalid') : null}
          />
        </>
      )}
    </>
  )
}

/** How long a service takes and, for a class, its seats and its week. */
export function ServiceFields({ form }: BlockProps) {
  const t = useT()
  // Days are kept in the order they were tapped, not in week order: with [1, 3], tapping 5 gives
  // [1, 3, 5] and tapping 3 gives [1]. The chips themselves follow `WEEK_ORDER`.
  const toggleDay = (day: number) =>
    form.tap(({ scheduleDays: days }) => ({
      scheduleDays: days.includes(day) ? days.filter((other) => other !== day) : [...days, day],
    }))
  // The two features are checked separately, so a shop may see the duration, the class fields,
  // both or nothing.
  return (
    <>
      {hasFeature('services') && (
        <QuantityField
          whole
          label={t('booking.duration')}
          hint={t('common.optional')}
          {...form.text('duration')}
        />
      )}
      {hasFeature('sessions') && (
        <>
          <QuantityField
            digits={3}
            label={t('sess.productSeats')}
            hint={t('sess.productSeatsHint')}
            {...form.text('seats')}
          />
          <Field label={t('sess.scheduleDays')} error={form.errors.scheduleDays}>
            <MultiChipGroup<number>
              options={WEEK_ORDER.map((day) => ({ value: day, label: t(`sess.day.${day}`) }))}
              selected={form.draft.scheduleDays}
              onToggle={toggleDay}
            />
          </Field>
          <TextField
            label={t('sess.scheduleTimes')}
            hint={t('sess.scheduleTimesHint')}
            autoCorrect="off"
            autoComplete="off"
            {...form.text('scheduleTimes')}
          />
        </>
      )}
    </>
  )
}
