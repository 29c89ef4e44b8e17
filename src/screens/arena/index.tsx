/*
 * Shows the arena's board: live stations, sessions waiting for payment and reservations, or an
 * empty state while there are no stations. loadPage reads the board and then the amounts asked of
 * the waiting sessions, with the tax and membership settings handed in as arguments. The page
 * loads on focus and again each minute, and its buttons lead to reserving and to managing
 * stations.
 */
import type { Statements } from '../../core/database/database'
import { useEveryFocusLoad, useReloadEachMinute } from '../../core/database/use-focus-load'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { type TaxConfig, taxConfigFrom } from '../../core/shop/settings-store'
import { type MembershipConfig, membershipFrom } from '../../customers/membership/membership-rules'
import { loadBoard, waitingOf } from '../../editions/arena/board/load-board'
import { askedAmounts } from '../../editions/arena/sessions/asked-amounts'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Row } from '../../ui/layout/box'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { LiveStations } from './_index/live-stations'
import { Reservations, WaitingSessions } from './_index/session-lists'

/** Every station at a glance, with the sessions that wait for payment and the reservations. */
export function ArenaBoardScreen() {
  const t = useT()
  const { push } = useNavigate()
  // Gates both the stations button in the footer and the add button of the empty state. Without it
  // the empty state still shows, but with no action.
  const mayEdit = useCan('editCatalog')
  const settings = useAppStore((store) => store.settings)
  // The two configs follow the database handle into loadPage as its tax and membership parameters,
  // so their order here must match its signature.
  const board = useEveryFocusLoad(loadPage, taxConfigFrom(settings), membershipFrom(settings))
  // Repeats the same load, so sessions and amounts do not stay as they were at the last focus.
  useReloadEachMinute(board.reload)

  const footer = (
    <Row style={BUTTONS}>
      <Button
        label={t('arena.reserve')}
        variant="secondary"
        icon="calendar-outline"
        style={SNUG}
        onPress={() => push('arena/reserve')}
      />
      {mayEdit && (
        <Button
          label={t('arena.stations')}
          variant="ghost"
          icon="settings-outline"
          style={SNUG}
          onPress={() => push('arena/stations')}
        />
      )}
    </Row>
  )
  const addStation = (
    <Button
      label={t('arena.addStation')}
      icon="add"
      onPress={() => push('arena/station/[id]', { id: 'new' })}
    />
  )
  return (
    <LoadedPage load={board} skeleton={[64, 140, 140]}>
      {({ stations, sessions, asked }) => (
        <Screen scroll={stations.length > 0} edges={['bottom']} footer={footer}>
          {stations.length === 0 ? (
            <EmptyState
              art="clock"
              title={t('arena.emptyTitle')}
              body={t('arena.emptyBody')}
              action={mayEdit && addStation}
            />
          ) : (
            <>
              <LiveStations stations={stations} sessions={sessions} />
              <WaitingSessions sessions={sessions} asked={asked} />
              <Reservations sessions={sessions} />
            </>
          )}
        </Screen>
      )}
    </LoadedPage>
  )
}

async function loadPage(db: Statements, tax: TaxConfig, membership: MembershipConfig) {
  const board = await loadBoard(db)
  // waitingOf needs the sessions just read, so this step cannot run beside loadBoard. Sessions
  // that are not waiting get no amount here; the result travels with the board as asked, for
  // WaitingSessions.
  return { ...board, asked: await askedAmounts(db, waitingOf(board.sessions), tax, membership) }
}

const BUTTONS: Style = { alignItems: 'stretch', gap: 4 }
// Each as wide as its label asks: in equal halves of a narrow phone the longer one would break.
const SNUG: Style = { flex: '1 1 auto', paddingInline: 6 }
