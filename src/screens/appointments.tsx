/*
 * Lists the appointments of one day and leads to an existing or a new one. The chosen day drives
 * the load, and both the booked count in the summary and the clash mark on each card are worked
 * out from the loaded rows, without asking the database again.
 */
import { useEveryFocusLoad } from '../core/database/use-focus-load'
import { useShownPeriod, useToday } from '../core/format/use-today'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { clashes, isBooked, isOverbooked } from '../editions/booking/appointments/appointment-rules'
import { type Appointment, listDay } from '../editions/booking/appointments/appointment-store'
import { capacityOf } from '../editions/booking/booking-limits'
import { DaySwitcher } from '../editions/booking/day-switcher'
import { useT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { ListPage } from '../ui/page/list-page'
import { AppointmentCard } from './_appointments/appointment-card'

/** The appointments of one day. */
export function AppointmentsScreen() {
  const t = useT()
  const navigate = useNavigate()
  const capacity = useAppStore(({ settings }) => capacityOf(settings.bookingCapacity))
  const [day, setDay] = useShownPeriod(useToday())
  const appointments = useEveryFocusLoad(listDay, day)
  // Without current data the earlier result stands in, and an empty list if there is none, so the
  // count and the clash marks can be worked out in every state.
  const rows = appointments.data ?? appointments.earlier ?? []
  const count = rows.filter(({ status }) => isBooked(status)).length
  // The row's own id is excluded, or each appointment would count as a clash with itself. Only the
  // rows of the shown list are compared, and a row that isn't booked is never marked.
  const isClashing = (row: Appointment) =>
    isBooked(row.status) && isOverbooked(clashes(rows, { ...row, excludeId: row.id }).length, capacity)

  // A new appointment opens the same route as a row does, with "new" in place of an id and the
  // shown day passed along as text.
  return (
    <ListPage
      load={appointments}
      skeleton={[72, 72]}
      filters={
        <DaySwitcher
          of="appt"
          day={day}
          summary={t('appt.daySummary', { count, capacity })}
          onChange={setDay}
        />
      }
      renderRow={(row) => (
        <AppointmentCard
          appointment={row}
          isClashing={isClashing(row)}
          onPress={() => navigate.push('appointment/[id]', { id: row.id })}
        />
      )}
      empty={{ art: 'calendar', icon: 'calendar-outline', title: t('appt.empty'), body: t('appt.emptyBody') }}
      footer={
        <Button
          label={t('appt.new')}
          icon="add"
          onPress={() => navigate.push('appointment/[id]', { id: 'new', day: String(day) })}
        />
      }
    />
  )
}
