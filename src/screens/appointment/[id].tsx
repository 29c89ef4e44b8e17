/*
 * Loads an appointment with the services and decides which view it gets. A closed one goes to
 * ClosedAppointment, an empty service list to NoServicesPage, and a booked or new one to the form.
 * The form and the actions share reloadIfOvertaken, so a change made elsewhere sends either of
 * them back through the load and into the branch that now fits.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRecordId, useRouteParams } from '../../core/routes/navigate'
import { draftOf, newDraft } from '../../editions/booking/appointments/appointment-draft'
import { isBooked } from '../../editions/booking/appointments/appointment-rules'
import { AppointmentError, getAppointment } from '../../editions/booking/appointments/appointment-store'
import { NoServicesPage } from '../../editions/booking/services/service-fields'
import { listServices } from '../../editions/booking/services/service-store'
import { useT } from '../../i18n/use-t'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { AppointmentActions } from './_id/appointment-actions'
import { AppointmentForm } from './_id/appointment-form'
import { ClosedAppointment } from './_id/closed-appointment'

/** Books an appointment, or changes, settles and ends one. */
export function AppointmentScreen() {
  const t = useT()
  const id = useRecordId()
  const { day } = useRouteParams('appointment/[id]')
  const page = useFocusLoad(loadAppointmentPage, id, day)
  const [wasOvertaken, setOvertaken] = useState(false)
  usePageHeader({ title: t(id ? 'appt.detailTitle' : 'appt.newTitle') })

  /** An appointment that was closed elsewhere is shown as it is now, and says why. */
  const reloadIfOvertaken = async (error: unknown) => {
    // The flag is set before the reload, so the closed view already has its reason when it
    // appears. Other errors leave the page as it is.
    if (error instanceof AppointmentError && error.reason === 'bad-status') {
      setOvertaken(true)
      await page.reload()
    }
    // Thrown on in both cases: the caller's refusals still have to see it, and the steps after the
    // failed one must not run.
    throw error
  }

  return (
    <LoadedPage load={page} skeleton={[110, 180]} notFound={t('appt.notFound')}>
      {({ appointment, services, start }) => {
        // Has to come before the test for services, so that a closed appointment is shown even
        // when the catalogue is empty.
        if (appointment && !isBooked(appointment.status))
          return <ClosedAppointment appointment={appointment} wasOvertaken={wasOvertaken} />
        const actions = appointment && (
          <AppointmentActions
            appointment={appointment}
            onClosed={page.reload}
            onFailure={reloadIfOvertaken}
          />
        )
        // Its deposit must not be out of reach because the catalogue was emptied.
        if (services.length === 0) return <NoServicesPage>{actions}</NoServicesPage>
        return (
          <AppointmentForm
            appointment={appointment}
            services={services}
            start={start}
            onFailure={reloadIfOvertaken}
          >
            {actions}
          </AppointmentForm>
        )
      }}
    </LoadedPage>
  )
}

async function loadAppointmentPage(db: Statements, id: string | null, day: string | undefined) {
  const [services, appointment] = await Promise.all([listServices(db), id ? getAppointment(db, id) : null])
  // Null means not found, and only when an id was asked for. For a new appointment a missing
  // record is normal, and the draft starts from the services, the day in the route and the present
  // time.
  if (id && !appointment) return null
  return {
    services,
    appointment,
    start: appointment ? draftOf(appointment) : newDraft(services, day, Date.now()),
  }
}
