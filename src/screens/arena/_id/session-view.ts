/*
 * Reads everything the page of one session shows in a single pass, and wraps changes to that
 * session so the page reads it all again afterwards. `loadSessionView` needs the session itself
 * first, because the bill, the amount asked and the station are looked up from it; the rest is
 * then read side by side. `useSessionStep` is handed the page's `reload` and calls it after the
 * task, so figures on the page come from a new read, not from patching the old view.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import type { Statements } from '../../../core/database/database'
import { formatReceiptDate } from '../../../core/format/clock'
import type { TaxConfig } from '../../../core/shop/settings-store'
import type { MembershipConfig } from '../../../customers/membership/membership-rules'
import { ARENA_REFUSALS } from '../../../editions/arena/arena-error'
import type { ArenaPackage, ArenaStation, PlaySession } from '../../../editions/arena/arena-types'
import { waitingOf } from '../../../editions/arena/board/load-board'
import { askedAmounts } from '../../../editions/arena/sessions/asked-amounts'
import { reservationsOf } from '../../../editions/arena/sessions/reservation-rules'
import { getSession, listLiveSessions } from '../../../editions/arena/sessions/session-store'
import { loadBill } from '../../../editions/arena/snacks/snack-bill-store'
import { listPackages } from '../../../editions/arena/stations/package-store'
import { packagesFor } from '../../../editions/arena/stations/station-rules'
import { getStation, listFreeStations } from '../../../editions/arena/stations/station-store'
import { tick } from '../../../platform/haptics'
import { useAction } from '../../../ui/controls/use-action'

interface SessionView {
  session: PlaySession
  bill: Cart
  /** What the till asks, once the session has stopped. */
  asked: number | null
  /** Where it can move to. */
  freeStations: ArenaStation[]
  /** Of all stations, the earliest first. */
  reservations: PlaySession[]
  /** What it can be extended by. */
  packages: ArenaPackage[]
}

export interface SessionPageProps {
  view: SessionView
  reload: () => Promise<void>
}

export async function loadSessionView(
  db: Statements,
  id: string | null,
  tax: TaxConfig,
  membership: MembershipConfig,
): Promise<SessionView | null> {
  // An absent or empty id skips the query. That case and a session that isn't found both end in
  // null, which callers must handle before they draw anything.
  const session = id ? await getSession(db, id) : null
  if (!session) return null
  // The names on the left follow the order of the calls below, so a new read must be added at the
  // same place in both. If one read fails, the whole load fails and no half-filled view comes out.
  const [asked, bill, freeStations, station, packages, live] = await Promise.all([
    askedAmounts(db, waitingOf([session]), tax, membership),
    loadBill(db, session),
    listFreeStations(db),
    getStation(db, session.stationId),
    listPackages(db),
    listLiveSessions(db),
  ])
  // `asked` has an entry only for a session that `waitingOf` let through, and a missing entry
  // becomes null here. When the station can't be found, the packages are passed on unfiltered.
  return {
    session,
    bill,
    asked: asked.get(session.id) ?? null,
    freeStations,
    reservations: reservationsOf(live),
    packages: station ? packagesFor(packages, station) : packages,
  }
}

/** Runs a change of the session. However it ends, the page then shows what is stored. */
export function useSessionStep(reload: () => Promise<void>) {
  return useAction(
    async (task: () => Promise<unknown>) => {
      // A failed task skips the haptic tick but still reloads, and its error then goes on to
      // `useAction`.
      try {
        await task()
        tick()
      } finally {
        await reload()
      }
    },
    { refusals: [ARENA_REFUSALS] },
  )
}

/**
 * Only null gives the dash; a time of 0 is still formatted as a date.
 */
export const timeOrDash = (time: number | null) => (time === null ? '-' : formatReceiptDate(time))
