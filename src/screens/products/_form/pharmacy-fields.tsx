import { asDrugClass, DRUG_CLASSES } from '../../../catalog/products/drug-classes'
import type { ObatFields } from '../../../catalog/products/product-types'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import { AppText } from '../../../ui/text/app-text'

interface ObatProductFieldsProps {
  value: ObatFields
  onChange: (value: ObatFields) => void
}

/** What a pharmacy keeps of a product. */
export function ObatProductFields({ value, onChange }: ObatProductFieldsProps) {
  const t = useT()
  return (
    <>
      <Field label={t('obat.class')}>
        <ChipGroup
          options={[
            { value: 'NONE', label: t('obat.classNone') },
            ...DRUG_CLASSES.map((code) => ({ value: code, label: t(`obat.class.${code}`) })),
          ]}
          value={value.drugClass ?? 'NONE'}
          onChange={(code) => onChange({ ...value, drugClass: asDrugClass(code) })}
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
        onChange={(trackExpiry) => onChange({ ...value, trackExpiry })}
      />
      <TextField
        label={t('obat.bpom')}
        hint={t('common.optional')}
        autoCapitalize="characters"
        autoComplete="off"
        value={value.bpomNo ?? ''}
        onChangeText={(bpomNo) => onChange({ ...value, bpomNo })}
      />
      <TextField
        label={t('obat.ingredients')}
        hint={t('obat.ingredientsHint')}
        multiline
        value={value.ingredients ?? ''}
        onChangeText={(ingredients) => onChange({ ...value, ingredients })}
      />
    </>
  )
}
