import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseStart, toTimeText } from '../../../core/format/clock'
import type { AppointmentDraft } from '../../../editions/booking/appointments/appointment-draft'
import {
  appointmentEnd,
  type ClashSlot,
  serviceMinutes,
} from '../../../editions/booking/appointments/appointment-rules'
import { type ClashGuard, checkBookingClash } from '../../../editions/booking/appointments/appointment-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Notice } from '../../../ui/feedback/notice'
import { DateField } from '../../../ui/fields/date-field'
import { FieldError } from '../../../ui/fields/field'
import { TimeField } from '../../../ui/fields/time-field'
import type { Form } from '../../../ui/fields/use-form'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'

interface StartFieldsProps {
  form: Form<AppointmentDraft>
  durationMin: number | null
  ownId: string | null
  guard: ClashGuard
}

/** When the appointment begins, when it ends, and what else is booked then. */
export function StartFields({ form, durationMin, ownId, guard }: StartFieldsProps) {
  const t = useT()
  const { dateText, timeText, staffName } = form.draft
  const startAt = parseStart(dateText, timeText)
  const slot = startAt !== null && {
    startAt,
    endAt: appointmentEnd(startAt, durationMin),
    excludeId: ownId,
    staffName,
  }
  return (
    <>
      <Box aria-invalid={slot ? undefined : true} style={GROUP}>
        <Box style={SIDE_BY_SIDE}>
          <DateField label={t('appt.date')} hint={t('appt.dateHint')} {...form.text('dateText')} />
          <TimeField
            label={t('appt.time')}
            hint={t('appt.timeHint')}
            {...form.text('timeText')}
            error={null}
          />
        </Box>
        <FieldError text={!slot && t('appt.badStart')} />
        {slot && (
          <AppText variant="caption" tone="secondary">
            {t('appt.ends', { time: toTimeText(slot.endAt), minutes: serviceMinutes(durationMin) })}
          </AppText>
        )}
      </Box>
      {slot && <ClashNotices slot={slot} guard={guard} />}
    </>
  )
}

function ClashNotices({ slot, guard }: { slot: ClashSlot; guard: ClashGuard }) {
  const t = useT()
  const clash = useFocusLoad(checkBookingClash, slot, guard).data
  if (!clash) return null
  const { count, overbooked, staffBusy, blocked } = clash
  const tone = blocked ? 'danger' : 'warning'
  const chairs = { count, capacity: guard.capacity }
  return (
    <>
      {overbooked && (
        <Notice tone={tone} text={t(blocked ? 'appt.clashFull' : 'appt.clashWarning', chairs)} />
      )}
      {staffBusy && <Notice tone={tone} text={t('appt.staffBusy', { name: slot.staffName ?? '' })} />}
      <ErrorText text={blocked ? t('appt.clashBlocked') : null} />
    </>
  )
}

const GROUP: Style = { gap: 4 }
const SIDE_BY_SIDE: Style = { display: 'grid', gridTemplateColumns: '3fr 2fr', alignItems: 'end', gap: 12 }
