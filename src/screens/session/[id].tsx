/*
 * Loads one class session by its route id, or a blank draft when there is no id, and shows it as a
 * form, or as a summary once it is canceled. Both views take the same participants element as
 * children. One runner is made here with the page's reload and shared by the form and the
 * participants, so a change from either reads the page's data again and a failure shows in one
 * place.
 */
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRecordId, useRouteParams } from '../../core/routes/navigate'
import { NoServicesPage } from '../../editions/booking/services/service-fields'
import { withOpenVariants } from '../../editions/booking/services/service-options'
import { listServices } from '../../editions/booking/services/service-store'
import { listBookings, listWaitlist } from '../../editions/booking/sessions/seat-store'
import { newSessionDraft, sessionDraftOf } from '../../editions/booking/sessions/session-draft'
import { getSession } from '../../editions/booking/sessions/session-store'
import { useT } from '../../i18n/use-t'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { CanceledSession } from './_id/canceled-session'
import { SessionForm } from './_id/session-form'
import { SessionParticipants } from './_id/session-participants'
import { useSessionRunner } from './_id/use-session-runner'

/** Plans a class session, or changes one and looks after its participants. */
export function SessionScreen() {
  const t = useT()
  const id = useRecordId()
  const { day } = useRouteParams('session/[id]')
  const page = useFocusLoad(loadSessionPage, id, day)
  const runner = useSessionRunner(page.reload)
  usePageHeader({ title: t(id ? 'sess.detailTitle' : 'sess.newTitle') })

  return (
    <LoadedPage load={page} skeleton={[110, 180]} notFound={t('sess.notFound')}>
      {({ session, services, start, ...people }) => {
        // A session that was sold stays within reach when the catalogue is emptied.
        if (!session && services.length === 0) return <NoServicesPage />
        // Null for a new session, so the form then gets no participants below its fields. `people`
        // carries the bookings and the waitlist from the loader.
        const participants = session && <SessionParticipants session={session} run={runner.run} {...people} />
        return session?.status === 'CANCELED' ? (
          <CanceledSession session={session} message={runner.error}>
            {participants}
          </CanceledSession>
        ) : (
          <SessionForm session={session} services={services} start={start} runner={runner}>
            {participants}
          </SessionForm>
        )
      }}
    </LoadedPage>
  )
}

async function loadSessionPage(db: Statements, id: string | null, day: string | undefined) {
  if (!id) {
    const services = await listClassServices(db)
    return {
      services,
      session: null,
      bookings: [],
      waitlist: [],
      start: newSessionDraft(services, day, Date.now()),
    }
  }
  // None of these reads needs another's result, so they run together, and one that fails rejects
  // the whole load.
  const [services, session, bookings, waitlist] = await Promise.all([
    listClassServices(db),
    getSession(db, id),
    listBookings(db, id),
    listWaitlist(db, id),
  ])
  // Without a session its own falsy value is passed on, so `sessionDraftOf` is not called without
  // one and the page gets no half-filled object.
  return session && { services, session, bookings, waitlist, start: sessionDraftOf(session) }
}

const listClassServices = async (db: Statements) => withOpenVariants(await listServices(db))
