import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseStart } from '../../../core/format/clock'
import type { AppointmentDraft } from '../../../editions/booking/appointments/appointment-draft'
import { appointmentEnd, type ClashSlot } from '../../../editions/booking/appointments/appointment-rules'
import { type ClashGuard, checkBookingClash } from '../../../editions/booking/appointments/appointment-store'
import { StartRow } from '../../../editions/booking/services/start-row'
import { useT } from '../../../i18n/use-t'
import { Notice } from '../../../ui/feedback/notice'
import type { Form } from '../../../ui/fields/use-form'
import { ErrorText } from '../../../ui/text/error-text'

interface StartFieldsProps {
  form: Form<AppointmentDraft>
  durationMin: number | null
  ownId: string | null
  guard: ClashGuard
}

/** When the appointment begins, when it ends, and what else is booked then. */
export function StartFields({ form, durationMin, ownId, guard }: StartFieldsProps) {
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
      <StartRow
        of="appt"
        date={form.text('dateText')}
        time={form.text('timeText')}
        durationMin={durationMin}
      />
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
