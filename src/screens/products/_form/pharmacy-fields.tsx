/*
 * Edits the `obat` object inside the product draft. Values are read from `form.draft.obat`, and
 * each edit goes back through `changed`, which builds an updater that merges one field into that
 * object. Chips and the switch hand it to `form.tap`, typed text to `form.set`.
 */
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import { asDrugClass, DRUG_CLASSES } from '../../../catalog/products/drug-classes'
import type { ObatFields } from '../../../catalog/products/product-types'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { AppText } from '../../../ui/text/app-text'

/** What a pharmacy keeps of a product. */
export function ObatProductFields({ form }: { form: Form<FormDraft> }) {
  const t = useT()
  // The drug class, number and ingredients may be missing here. A missing class selects the `NONE`
  // chip and missing texts show as empty, so the controls always get a value. A tapped chip goes
  // through `asDrugClass` before it is stored.
  const value = form.draft.obat
  return (
    <>
      <Field label={t('obat.class')}>
        <ChipGroup
          options={[
            { value: 'NONE', label: t('obat.classNone') },
            ...DRUG_CLASSES.map((code) => ({ value: code, label: t(`obat.class.${code}`) })),
          ]}
          value={value.drugClass ?? 'NONE'}
          onChange={(code) => form.tap(changed({ drugClass: asDrugClass(code) }))}
        />
        {value.drugClass === 'KERAS' && (
          <AppText variant="caption" tone="secondary">
            {t('obat.kerasFormNote')}
          </AppText>
        )}
      </Field>
      <SwitchRow
        label={t('obat.trackExpiry')}
        body={t('obat.trackExpiryBody')}
        value={value.trackExpiry}
        onChange={(trackExpiry) => form.tap(changed({ trackExpiry }))}
      />
      <TextField
        label={t('obat.bpom')}
        hint={t('common.optional')}
        autoCapitalize="characters"
        autoComplete="off"
        value={value.bpomNo ?? ''}
        onChangeText={(bpomNo) => form.set(changed({ bpomNo }))}
      />
      <TextField
        label={t('obat.ingredients')}
        hint={t('obat.ingredientsHint')}
        multiline
        value={value.ingredients ?? ''}
        onChangeText={(ingredients) => form.set(changed({ ingredients }))}
      />
    </>
  )
}

/**
 * Merging is needed because the updater returns a whole new `obat`; without the spread, changing
 * one field would drop the rest. Switching expiry on also switches stock counting on, but
 * switching it off leaves the counting alone.
 */
const changed =
  (fields: Partial<ObatFields>) =>
  ({ obat }: FormDraft) => ({
    obat: { ...obat, ...fields },
    // Only counted stock has batches, and without them nothing ever warns of a date.
    ...(fields.trackExpiry && { trackStock: true }),
  })
