/*
 * Lists the class sessions of the chosen day and leads to one of them or to a new one. Each load
 * first writes the sessions that the schedules call for and then reads the day, so new ones show
 * up in the same result. If the writing fails, the failure travels along with the list, and the
 * footer puts it into words.
 */
import type { ShopDatabase } from '../core/database/database'
import { useEveryFocusLoad } from '../core/database/use-focus-load'
import { useShownPeriod, useToday } from '../core/format/use-today'
import { useNavigate } from '../core/routes/navigate'
import { useUserId } from '../core/shop/app-store'
import { DaySwitcher } from '../editions/booking/day-switcher'
import { withTodaysPrice } from '../editions/booking/services/service-store'
import { generateScheduledSessions } from '../editions/booking/sessions/schedule-store'
import { listSessionsDay } from '../editions/booking/sessions/session-store'
import { failureTextOf } from '../i18n/failure-text'
import { useT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { ListPage } from '../ui/page/list-page'
import { ErrorText } from '../ui/text/error-text'
import { SessionCard } from './_sessions/session-card'

/** The class sessions of one day. */
export function SessionsScreen() {
  const t = useT()
  const { push } = useNavigate()
  const userId = useUserId()
  const [day, setDay] = useShownPeriod(useToday())
  const load = useEveryFocusLoad(loadSessionsDay, day, userId)
  // Falls back to the earlier result while there is no current one, which keeps the count and the
  // footer filled.
  const shown = load.data ?? load.earlier
  // Canceled sessions stay in the list but are left out of this count.
  const count = shown?.sessions.filter(({ status }) => status === 'OPEN').length ?? 0

  return (
    <ListPage
      load={load}
      rowsOf={({ sessions }) => sessions}
      skeleton={[72, 72]}
      filters={
        <DaySwitcher of="sess" day={day} summary={t('sess.daySummary', { count })} onChange={setDay} />
      }
      renderRow={(session) => (
        <SessionCard session={session} onPress={() => push('session/[id]', { id: session.id })} />
      )}
      empty={{ art: 'clock', icon: 'timer-outline', title: t('sess.empty'), body: t('sess.emptyBody') }}
      footer={
        <>
          <ErrorText text={shown?.failure ? failureTextOf(shown.failure.cause, t) : null} />
          <Button
            label={t('sess.new')}
            icon="add"
            onPress={() => push('session/[id]', { id: 'new', day: String(day) })}
          />
        </>
      }
    />
  )
}

/** The sessions that exist are listed also when those of the schedules could not be written. */
async function loadSessionsDay(db: ShopDatabase, day: number, userId: string | null) {
  // The cause is wrapped in an object so that the footer's test works whatever was thrown, even
  // undefined.
  let failure: { cause: unknown } | null = null
  try {
    await generateScheduledSessions(db, userId)
  } catch (cause) {
    // Reported here because the error is caught and does not reach whoever awaits this load.
    reportError(cause)
    failure = { cause }
  }
  // Stands outside the `try`, so a failed read still rejects the load: without the list there is
  // nothing to show.
  const sessions = await withTodaysPrice(db, await listSessionsDay(db, day), { areClasses: true })
  return { failure, sessions }
}
