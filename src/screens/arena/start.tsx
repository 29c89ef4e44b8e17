/*
 * Starts a session on a station and then moves on to that session's page. The offer is loaded for
 * the reservation named in the route, if there is one, and together with the chosen station it
 * makes the first draft. On save, choiceOf finds the package and reservation that the draft stands
 * for, and they go to the store with the player, the user and the current billing rule.
 */
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { ARENA_REFUSALS } from '../../editions/arena/arena-error'
import { useBillingRule } from '../../editions/arena/billing/use-billing-rule'
import { startSession } from '../../editions/arena/sessions/play-store'
import { playerOf } from '../../editions/arena/sessions/player-fields'
import { useT } from '../../i18n/use-t'
import { EmptyState } from '../../ui/feedback/empty-state'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { choiceOf, loadOffer, newDraft, type StartDraft } from './_start/start-draft'
import { StartFields } from './_start/start-fields'

/** Begins play on a free station, for a walk-in or for a reservation. Nothing is paid here. */
export function StartScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const { stationId, reservationId } = useRouteParams('arena/start')
  const userId = useUserId()
  const rule = useBillingRule()
  const load = useFocusLoad(loadOffer, reservationId)

  return (
    <LoadedPage load={load} skeleton={[48, 120]}>
      {(offer) => {
        const { stations } = offer
        // The station from the route is preselected if it is in the offer. If it is missing there
        // or was not given, the first one offered takes its place; first is undefined only when
        // the list is empty.
        const first = stations.find(({ id }) => id === stationId) ?? stations[0]
        if (!first) {
          return (
            <Screen edges={['bottom']}>
              <EmptyState art="clock" title={t('arena.noFree')} />
            </Screen>
          )
        }
        return (
          <FormPage<StartDraft>
            start={newDraft(offer, first.id)}
            saveLabel={t('arena.startButton')}
            refusals={[ARENA_REFUSALS]}
            onSave={async (draft) => {
              const { pkg, reservation } = choiceOf(offer, draft)
              // The rule is handed over at the start, which is how a session comes to begin under
              // the rule in force at that moment.
              const id = await startSession(db, {
                stationId: draft.stationId,
                pkg,
                ...playerOf(draft),
                reservationId: reservation?.id ?? null,
                rule,
                userId,
              })
              // Replaces the form in the history, so going back from the session does not return
              // to a form that would start another.
              navigate.replace('arena/[id]', { id })
            }}
          >
            {(form) => <StartFields form={form} offer={offer} />}
          </FormPage>
        )
      }}
    </LoadedPage>
  )
}
