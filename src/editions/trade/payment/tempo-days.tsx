/*
 * Offers the number of days a credit sale may stay unpaid, and shows the due date that follows
 * from it. The choice lives in the payment draft, and the shop's usual number of days stands in
 * until there is one.
 */
import { useToday } from '../../../core/format/use-today'
import { useAppStore } from '../../../core/shop/app-store'
import { dueDateFor } from '../../../customers/kasbon/credit-rules'
import { useDates } from '../../../i18n/use-dates'
import { useT } from '../../../i18n/use-t'
import { changeDraft, usePaymentDraft } from '../../../sales/payment/payment-draft'
import { ChipGroup } from '../../../ui/controls/chips'
import { Field } from '../../../ui/fields/field'
import { AppText } from '../../../ui/text/app-text'
import { tempoDayChoices } from '../tempo/tempo-rules'

/** How long a sale on credit may stay unpaid. */
export function TempoDays() {
  const t = useT()
  const dates = useDates()
  const usual = useAppStore(({ settings }) => settings.kasbonDueDays)
  // The fallback is for display and is not written to the draft. With `??` a choice of 0 would
  // stand, where `||` would replace it.
  const days = usePaymentDraft(({ tempoDays }) => tempoDays) ?? usual
  const today = useToday()
  return (
    <>
      <Field label={t('bgn.pay.dueTitle')}>
        <ChipGroup
          scroll
          bleed={16}
          options={tempoDayChoices(usual).map((value) => ({
            value,
            label: t('bgn.pay.dueDays', { days: value }),
          }))}
          value={days}
          onChange={(tempoDays) => changeDraft({ tempoDays })}
        />
      </Field>
      <AppText variant="caption" tone="secondary">
        {t('bgn.pay.dueHint', { date: dates.longDate(dueDateFor(today, days)) })}
      </AppText>
    </>
  )
}
