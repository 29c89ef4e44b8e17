/*
 * Loads one play session, along with the tax and membership terms from the settings, and picks the
 * page by its status: RESERVED gets the reservation page, any other status the play page. Both
 * pages are given reload.
 */
import { useEffect } from 'react'
import { useEveryFocusLoad } from '../../core/database/use-focus-load'
import { useNavigate, useRecordId } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { taxConfigFrom } from '../../core/shop/settings-store'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { LoadedPage } from '../../ui/page/loaded-page'
import { PlayPage } from './_id/play-page'
import { ReservationPage } from './_id/reservation-page'
import { loadSessionView } from './_id/session-view'

/** One play session: its reservation before it starts, and its control panel from then on. */
export function SessionScreen() {
  const { replace } = useNavigate()
  const settings = useAppStore((store) => store.settings)
  const terms = [taxConfigFrom(settings), membershipFrom(settings)] as const
  const load = useEveryFocusLoad(loadSessionView, useRecordId(), ...terms)
  // Only a strict null counts as gone; undefined does not, so missing data alone doesn't send the
  // user away.
  const isGone = load.data === null
  // Navigating is a side effect and has to wait until after the render. replace keeps the page of
  // a missing session out of the way back.
  useEffect(() => {
    if (isGone) replace('arena/index')
  }, [isGone, replace])

  return (
    <LoadedPage load={load} skeleton={[160, 120]}>
      {(view) =>
        view.session.status === 'RESERVED' ? (
          <ReservationPage view={view} reload={load.reload} />
        ) : (
          <PlayPage view={view} reload={load.reload} />
        )
      }
    </LoadedPage>
  )
}
