/*
 * Lays out the whole product form and decides which blocks appear. On each render `ProductFields`
 * derives the shape from the draft and the stored data, then hands form, stored data and shape to
 * the blocks as one bundle. The blocks write to the same draft, so a change in one, such as
 * turning on rental, can show or hide others on the next render. Feature checks decide on top of
 * the shape which blocks a shop gets.
 */
import { BUILDING_UNITS } from '../../../catalog/options/units'
import { PhotoField } from '../../../catalog/photos/photo-field'
import { categoryIdOf, checkProductForm, shapeOf } from '../../../catalog/product-form/check-form'
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import { UNITS } from '../../../catalog/product-form/product-draft'
import { hasFeature } from '../../../core/edition/features'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { TextLink } from '../../../ui/controls/text-link'
import { Field } from '../../../ui/fields/field'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import type { FormErrors } from '../../../ui/fields/use-form'
import { FormSection } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'
import { AddonsCard } from './addons-card'
import type { BlockProps } from './block-props'
import { CodeFields, OtherPrices } from './code-fields'
import { ContainerFields, ServiceFields } from './edition-fields'
import { ObatProductFields } from './pharmacy-fields'
import { RentalSwitch, RentalTermFields, rentalUnitOf } from './rental-fields'
import { StockFields } from './stock-fields'
import { UnitsCard } from './units-card'
import { VariantsCard } from './variants-card'

interface ProductFieldsProps extends Omit<BlockProps, 'shape'> {
  /** Shown under a field that has no error. */
  warnings: FormErrors<FormDraft>
}

/** The product form from top to bottom. */
export function ProductFields({ form, stored, warnings }: ProductFieldsProps) {
  const t = useT()
  const { draft, submitted } = form
  // Derived from the draft rather than kept in state, so it can't fall behind what the user has
  // just changed.
  const shape = shapeOf(draft, stored)
  const block = { form, stored, shape }
  // The detailed faults stay null until the first submit, so rental and container fields show no
  // errors of their own before it. Afterwards they are worked out again on each render and
  // disappear as the user corrects them.
  const faults = submitted ? checkProductForm(draft, stored).faults : null
  // An error takes the place of a warning on the same field. `||` is used because an absent text
  // may be false as well as undefined, and `??` would stop at false.
  const money = (name: 'price' | 'costPrice') => ({
    ...form.money(name),
    error: form.errors[name] || warnings[name] || null,
  })

  return (
    <>
      <FormSection>
        <PhotoField value={draft.photo} onChange={(photo) => form.set({ photo })} />
        <TextField
          label={t('product.name')}
          placeholder={t('product.namePlaceholder')}
          autoCapitalize="words"
          autoComplete="off"
          {...form.text('name')}
        />
        {!shape.hasVariants && <PluggedFields {...block} />}
        {hasFeature('rentals') && <RentalSwitch {...block} errors={faults?.rental} />}
        {!shape.hidden.includes('price') && (
          <MoneyField
            label={t(shape.isRental ? `rental.rate.${rentalUnitOf(draft)}` : 'product.price')}
            {...money('price')}
          />
        )}
        {hasFeature('containers') && <ContainerFields {...block} errors={faults?.container} />}
        {hasFeature('expiry') && <ObatProductFields form={form} />}
        <ServiceFields {...block} />
        {shape.isRental && <RentalTermFields {...block} errors={faults?.rental} />}
      </FormSection>
      <FormSection>
        <CategoryAndUnit {...block} />
        {shape.hasVariants ? (
          <AppText variant="caption" tone="secondary">
            {t('variant.priceHint')}
          </AppText>
        ) : (
          <MoneyField label={t('product.cost')} hint={t('product.costHint')} {...money('costPrice')} />
        )}
        {!shape.isRental && <StockFields {...block} />}
      </FormSection>
      <FormSection>
        <CodeFields {...block} />
        <OtherPrices {...block} />
      </FormSection>
      {shape.isPlain && (
        <>
          <VariantsCard {...block} />
          {hasFeature('multiUnit') && <UnitsCard {...block} />}
          <AddonsCard {...block} />
        </>
      )}
      <FormSection>
        <TextField label={t('product.notes')} hint={t('common.optional')} multiline {...form.text('notes')} />
      </FormSection>
    </>
  )
}

/**
 * The stored sections and `draft.sections` are matched by position, so both must keep the same
 * order and length; `with` throws on an index beyond the end. `onChange` replaces the section's
 * whole draft, while `onTap` merges a partial change into it. `Object(...)` turns a missing draft
 * into an empty object before the spread. Example: a change at 1 leaves the entry at 0 as it was.
 */
function PluggedFields({ form, stored }: BlockProps) {
  return stored.sections.map(({ section, stored: record }, at) => (
    <section.Fields
      // biome-ignore lint/suspicious/noArrayIndexKey: the sections never change their places
      key={at}
      stored={record}
      draft={form.draft.sections[at]}
      onChange={(next) => form.set(({ sections }) => ({ sections: sections.with(at, next) }))}
      onTap={(change) =>
        form.tap(({ sections }) => ({ sections: sections.with(at, { ...Object(sections[at]), ...change }) }))
      }
      submitted={form.submitted}
    />
  ))
}

function CategoryAndUnit({ form, stored }: BlockProps) {
  const t = useT()
  const navigate = useNavigate()
  const { categories, product } = stored
  // The product's saved unit is added so that it still has a chip when it is in neither list. The
  // set removes duplicates, and the empty string that a new product contributes is filtered out
  // below.
  const units = new Set([...UNITS, ...(hasFeature('multiUnit') ? BUILDING_UNITS : []), product?.unit ?? ''])
  // A chip can't carry null, so "no category" is the empty string on screen and is turned back
  // into null when chosen. The selected chip comes from `categoryIdOf`, not straight from the
  // draft.
  return (
    <>
      <Field label={t('product.category')}>
        {categories.length > 0 && (
          <ChipGroup
            options={[
              { value: '', label: t('product.noCategory') },
              ...categories.map(({ id, name }) => ({ value: id, label: name })),
            ]}
            value={categoryIdOf(form.draft, stored) ?? ''}
            onChange={(id) => form.choice('categoryId').onChange(id || null)}
          />
        )}
        <TextLink label={t('product.manageCategories')} onPress={() => navigate.push('categories')} />
      </Field>
      <Field label={t('product.unit')}>
        <ChipGroup
          options={[...units].filter(Boolean).map((unit) => ({ value: unit, label: unit }))}
          {...form.choice('unit')}
        />
      </Field>
    </>
  )
}
