/*
 * Draws the date and time fields of the appointment form and warns when the chosen time clashes
 * with other bookings. On each render the texts of the draft are parsed into a start, which makes
 * up a slot together with the service's length and the staff name. ClashNotices then asks the
 * database about that slot.
 */
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseStart } from '../../../core/format/clock'
import { MINUTE } from '../../../core/format/day'
import type { AppointmentDraft } from '../../../editions/booking/appointments/appointment-draft'
import {
  appointmentEnd,
  type ClashSlot,
  keepsSlot,
} from '../../../editions/booking/appointments/appointment-rules'
import {
  type Appointment,
  type ClashGuard,
  checkBookingClash,
} from '../../../editions/booking/appointments/appointment-store'
import type { ServiceOption } from '../../../editions/booking/services/service-options'
import { StartRow } from '../../../editions/booking/services/start-row'
import { useT } from '../../../i18n/use-t'
import { Notice } from '../../../ui/feedback/notice'
import type { Form } from '../../../ui/fields/use-form'
import { ErrorText } from '../../../ui/text/error-text'

interface StartFieldsProps {
  form: Form<AppointmentDraft>
  /** Null for a new one. */
  appointment: Appointment | null
  service: ServiceOption | undefined
  guard: ClashGuard
}

/** When the appointment begins, when it ends, and what else is booked then. */
export function StartFields({ form, appointment, service, guard }: StartFieldsProps) {
  const { dateText, timeText, staffName } = form.draft
  const startAt = parseStart(dateText, timeText)
  // Holds the appointment while the draft still keeps its slot. It is null for a new appointment,
  // without a service, or when the start can't be parsed.
  const kept =
    appointment && service && startAt !== null && keepsSlot(appointment, { ...service, startAt, staffName })
      ? appointment
      : null
  // A kept appointment shows its stored length and not the service's present one. The times are in
  // milliseconds, so a span of 5,400,000 divided by 60,000 gives 90 minutes.
  const durationMin = kept ? (kept.endAt - kept.startAt) / MINUTE : (service?.durationMin ?? null)
  // False when there is no valid start or the slot is kept, and then no clash is looked up.
  // excludeId leaves out the appointment being edited, which would otherwise clash with itself.
  const slot = startAt !== null &&
    !kept && {
      startAt,
      endAt: appointmentEnd(startAt, durationMin),
      excludeId: appointment?.id ?? null,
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
  // Too many bookings and a busy staff member are separate findings and can show together. blocked
  // turns both notices from warning to danger and adds the error line.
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
