/*
 * Lays out the form fields for the booking settings, showing those that suit the edition and the
 * current choices. BookingFields asks shownFields about the live draft on each render, so picking
 * another mode or policy brings fields in or takes them away at once. The values live in the form
 * that is passed in; the helpers here bind a field to it by name, and Topic gives a group its
 * title and text.
 */
import type { ReactNode } from 'react'
import { CLASH_MODES } from '../../../editions/booking/appointments/appointment-rules'
import { NO_SHOW_POLICIES } from '../../../editions/booking/deposits/deposit-rules'
import type { TextKey } from '../../../i18n/dictionaries'
import { useTermT } from '../../../i18n/use-t'
import { BookingModePicker } from '../../../settings/booking-mode-picker'
import { SectionTitle } from '../../../ui/cards/section-title'
import { RadioRows } from '../../../ui/controls/choice-rows'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Form } from '../../../ui/fields/use-form'
import { FormSection } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'
import { type BookingDraft, type NumberName, shownFields } from './booking-draft'

/**
 * Holds no state of its own and does not save. Hiding a field leaves its text in the draft, so it
 * is still there when the field comes back.
 */
export function BookingFields({ form }: { form: Form<BookingDraft> }) {
  const t = useTermT()
  // Read from the draft and not from the stored settings, so that the fields follow a choice
  // before it is saved.
  const shown = shownFields(form.draft)
  // Yields false for a hidden field, which React renders as nothing. That lets a number stand
  // inside a wider section and still come and go by itself, as the percentage does under the
  // policy.
  const number = (name: NumberName, label: TextKey, hint: TextKey) =>
    shown[name] && <QuantityField whole label={t(label)} hint={t(hint)} {...form.text(name)} />
  // Has no check of its own on visibility, so a caller must test shown first, as both uses below
  // do.
  const names = (name: 'staffNames' | 'deliveryCouriers', label: TextKey, hint: TextKey) => (
    <TextField label={t(label)} hint={t(hint)} multiline autoCapitalize="words" {...form.text(name)} />
  )

  // The outer conditions keep an empty section or a lone title from appearing. One flag can stand
  // for several fields: both service intervals hang on the same feature, so testing the months is
  // enough for the kilometres. The deposit section opens on the policy, and number() then settles
  // its two fields one by one. The option labels are built from the values themselves, so a new
  // clash mode or policy also needs a text under the matching key.
  return (
    <>
      {shown.bookingMode && (
        <Topic title={t('booking.mode.title')} body={t('booking.mode.body')}>
          <BookingModePicker {...form.choice('bookingMode')} />
          {number('bookingCapacity', 'booking.capacity', 'booking.capacityHint')}
        </Topic>
      )}
      {shown.staffNames && (
        <FormSection>
          {names('staffNames', 'booking.staff', 'booking.staffHint')}
          <AppText variant="caption" tone="secondary">
            {t('booking.staffBody')}
          </AppText>
        </FormSection>
      )}
      {shown.clashMode && (
        <Topic title={t('booking.clash.title')} body={t('booking.clash.body')}>
          <RadioRows
            label={t('booking.clash.title')}
            options={CLASH_MODES.map((value) => ({ value, label: t(`booking.clash.${value}`) }))}
            {...form.choice('clashMode')}
          />
        </Topic>
      )}
      {shown.unclaimedDays && (
        <FormSection>{number('unclaimedDays', 'wo.unclaimedDays', 'wo.unclaimedDaysHint')}</FormSection>
      )}
      {shown.serviceIntervalMonths && (
        <Topic title={t('servis.intervalTitle')} body={t('servis.intervalBody')}>
          {number('serviceIntervalMonths', 'servis.intervalMonths', 'servis.intervalMonthsHint')}
          {number('serviceIntervalKm', 'servis.intervalKm', 'servis.intervalKmHint')}
        </Topic>
      )}
      {shown.deliveryCouriers && (
        <FormSection>{names('deliveryCouriers', 'agen.couriers', 'agen.couriersHint')}</FormSection>
      )}
      {shown.rentalGraceMinutes && (
        <FormSection>{number('rentalGraceMinutes', 'rental.grace', 'rental.graceHint')}</FormSection>
      )}
      {shown.noShowPolicy && (
        <Topic title={t('fee.title')} body={t('fee.body')}>
          <RadioRows
            label={t('fee.title')}
            options={NO_SHOW_POLICIES.map((value) => ({ value, label: t(`fee.policy.${value}`) }))}
            {...form.choice('noShowPolicy')}
          />
          {number('noShowPercent', 'fee.percent', 'fee.percentHint')}
          {number('cancelCutoffHours', 'fee.cutoff', 'fee.cutoffHint')}
        </Topic>
      )}
    </>
  )
}

/**
 * Title and body come already translated; the children share one form section with them.
 */
function Topic({ title, body, children }: { title: string; body: string; children: ReactNode }) {
  return (
    <FormSection>
      <SectionTitle title={title} body={body} />
      {children}
    </FormSection>
  )
}
