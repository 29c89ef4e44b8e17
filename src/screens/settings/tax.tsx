/*
 * Edits tax, service charge and cash rounding as one draft. The stored settings are turned into a
 * draft for the form, the draft's rates are checked, and on saving it is turned back into
 * settings, which the app store writes to the database. The fields shown depend on the draft's own
 * switches, so they change before anything is saved.
 */
import { useDatabase } from '../../core/database/database-context'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { ROUNDING_STEPS } from '../../sales/payment/tendering'
import { rateOf, type TaxDraft, taxDraftOf, taxSettingsOf } from '../../settings/tax-draft'
import { SectionTitle } from '../../ui/cards/section-title'
import { ChipGroup } from '../../ui/controls/chips'
import { SwitchRow } from '../../ui/controls/switch-row'
import { TextField } from '../../ui/fields/text-field'
import type { Form } from '../../ui/fields/use-form'
import { FormPage } from '../../ui/page/form-page'
import { FormSection } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'

/** Tax, service charge and the rounding of cash, saved together. */
export function TaxSettingsScreen() {
  const t = useT()
  const db = useDatabase()
  const settings = useAppStore((state) => state.settings)
  const updateSettings = useAppStore((state) => state.updateSettings)
  // A rate is refused when rateOf gives null for it. The test is against null and not for a falsy
  // value, so a rate of 0 is no error. The footer has room for one message: the tax rate's comes
  // first, then the service rate's.
  return (
    <FormPage
      staysOpen
      start={taxDraftOf(settings)}
      check={(draft) => ({
        taxRate: rateOf(draft.hasTax, draft.taxRate) === null && t('tax.invalidRate'),
        serviceRate: rateOf(draft.hasService, draft.serviceRate) === null && t('tax.invalidRate'),
      })}
      onSave={(draft) => updateSettings(db, taxSettingsOf(draft))}
      footer={({ errors }) => <ErrorText text={errors.taxRate || errors.serviceRate || null} />}
    >
      {(form) => <TaxFields form={form} />}
    </FormPage>
  )
}

function TaxFields({ form }: { form: Form<TaxDraft> }) {
  const t = useT()
  // Inclusive prices matter once there is either charge, tax on the service only when there are
  // both. With tax on and service off, the tax rate and the inclusive switch show, but not the
  // service rate or the taxable switch. A rounding step of 0 is labelled as off instead of as an
  // amount.
  const { hasTax, hasService } = form.draft
  return (
    <>
      <FormSection>
        <SwitchRow label={t('tax.ppn')} body={t('tax.ppnBody')} {...form.choice('hasTax')} />
        {hasTax && <TextField label={t('tax.rate')} {...PERCENT} {...form.text('taxRate')} />}
        <SwitchRow label={t('tax.service')} body={t('tax.serviceBody')} {...form.choice('hasService')} />
        {hasService && <TextField label={t('tax.serviceRate')} {...PERCENT} {...form.text('serviceRate')} />}
        {(hasTax || hasService) && (
          <SwitchRow
            label={t('tax.inclusive')}
            body={t('tax.inclusiveBody')}
            {...form.choice('isInclusive')}
          />
        )}
        {hasTax && hasService && (
          <SwitchRow label={t('tax.serviceTaxable')} {...form.choice('isServiceTaxable')} />
        )}
      </FormSection>
      <FormSection>
        <SectionTitle title={t('rounding.title')} body={t('rounding.body')} />
        <ChipGroup
          label={t('rounding.title')}
          options={ROUNDING_STEPS.map((value) => ({
            value,
            label: value ? formatRupiah(value) : t('rounding.off'),
          }))}
          {...form.choice('rounding')}
        />
      </FormSection>
    </>
  )
}

/**
 * Shared by both rate fields. Without "as const" the input mode would widen to a plain string and
 * no longer fit the field's prop.
 */
const PERCENT = { inputMode: 'decimal', suffix: '%' } as const
