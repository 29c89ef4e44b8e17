/*
 * Shows the board of rooms, with a summary above it and recently ended contracts below. One load
 * fetches the rooms and the ended contracts together, and the summary is worked out from the same
 * rows that fill the grid. From here the user goes on to a room, the bills, the check-in or an old
 * contract; the screen itself changes no data.
 */
import type { ShopDatabase } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { type EndedContract, listEndedContracts } from '../../editions/kos/contracts/contract-store'
import { loadKosHome } from '../../editions/kos/rooms/board-store'
import { boardSummary, type KosBoardRow } from '../../editions/kos/rooms/room-board'
import { useLocale, useT } from '../../i18n/use-t'
import { dateText } from '../../reports/maths/date-texts'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { EmptyState } from '../../ui/feedback/empty-state'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box, Row } from '../../ui/layout/box'
import { GridList } from '../../ui/lists/grid-list'
import { RecordRow } from '../../ui/lists/record-row'
import { LoadedPage } from '../../ui/page/loaded-page'
import { useScrollReport } from '../../ui/page/page-header-store'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { RoomCard } from './_index/room-card'

/** Every room with its tenant and what they owe, and who has lived here before. */
export function KosBoardScreen() {
  const t = useT()
  const navigate = useNavigate()
  const reportScroll = useScrollReport()
  const board = useFocusLoad(loadBoard)
  const addRoom = (
    <Button
      label={t('kos.room.add')}
      icon="add"
      onPress={() => navigate.push('kos/room/[id]', { id: 'new' })}
    />
  )

  // With no rooms the screen pads itself around the empty state. With rooms the padding comes from
  // `CONTENT` inside the list instead, so the two are not added together. The former tenants are
  // the footer of that list and therefore don't appear beside the empty state. The button for
  // adding a room stays in both cases.
  return (
    <LoadedPage load={board} skeleton={[132, 240]}>
      {({ rooms, ended }) => (
        <Screen padded={rooms.length === 0} edges={['bottom']} footer={addRoom}>
          {rooms.length === 0 ? (
            <EmptyState
              art="rental"
              icon="key-outline"
              title={t('kos.board.empty')}
              body={t('kos.board.emptyBody')}
            />
          ) : (
            <GridList
              data={rooms}
              keyExtractor={idOf}
              renderItem={renderRoom}
              minColumnWidth={136}
              maxColumns={4}
              header={<BoardHead rooms={rooms} />}
              footer={ended.length > 0 && <FormerTenants contracts={ended} />}
              onScroll={reportScroll}
              contentStyle={CONTENT}
            />
          )}
        </Screen>
      )}
    </LoadedPage>
  )
}

async function loadBoard(db: ShopDatabase) {
  // The two reads don't depend on each other, so they are started together. If either fails,
  // `Promise.all` rejects and the board gets no half-filled result. The 10 limits how many ended
  // contracts are asked for.
  const [rooms, ended] = await Promise.all([loadKosHome(db), listEndedContracts(db, 10)])
  return { rooms, ended }
}

/**
 * The vacant and late chips stay visible at zero, with the late one turning neutral, while the
 * repair chip disappears. The late count is also added to the bills button: 3 late gives the title
 * followed by "(3)", and 0 gives the bare title.
 */
function BoardHead({ rooms }: { rooms: readonly KosBoardRow[] }) {
  const t = useT()
  const navigate = useNavigate()
  // The percentage and the total shown with it come from `rentable`, not from `rooms.length`, so
  // the heading need not match the number of cards in the grid.
  const { rentable, occupied, vacant, repair, late, occupancyPct, monthlyIncome } = boardSummary(rooms)
  return (
    <Box style={HEAD}>
      <Card>
        <AppText variant="heading">
          {t('kos.board.occupied', { occupied, total: rentable, pct: occupancyPct })}
        </AppText>
        <Row style={CHIPS}>
          <StatusChip tone="success" label={t('kos.board.vacantCount', { count: vacant })} />
          <StatusChip
            tone={late > 0 ? 'danger' : 'neutral'}
            label={t('kos.board.lateCount', { count: late })}
          />
          {repair > 0 && <StatusChip tone="warning" label={t('kos.board.repairCount', { count: repair })} />}
        </Row>
        <AppText variant="caption" tone="secondary">
          {t('kos.board.monthly', { amount: formatRupiah(monthlyIncome) })}
        </AppText>
      </Card>
      <ButtonRow>
        <Button
          label={t('kos.bills.title') + (late > 0 ? ` (${late})` : '')}
          icon="receipt-outline"
          variant="secondary"
          onPress={() => navigate.push('kos/bills')}
        />
        <Button
          label={t('kos.checkIn')}
          icon="key-outline"
          variant="secondary"
          onPress={() => navigate.push('kos/check-in')}
        />
      </ButtonRow>
    </Box>
  )
}

/**
 * Expects at least one contract, since its title would otherwise stand alone; the screen checks
 * the length before drawing it. A contract without a tenant name shows a dash, and one without an
 * end date leaves that part of the subtitle out.
 */
function FormerTenants({ contracts }: { contracts: readonly EndedContract[] }) {
  const t = useT()
  const locale = useLocale()
  const navigate = useNavigate()
  return (
    <Box style={FOOT}>
      <SectionTitle title={t('kos.board.ended')} />
      {contracts.map(({ id, tenantName, subject, endedAt }) => (
        <RecordRow
          key={id}
          title={tenantName ?? '-'}
          subtitle={[
            subject,
            endedAt !== null && t('kos.contract.endedOn', { date: dateText(endedAt, locale) }),
          ]}
          onPress={() => navigate.push('kos/contract/[id]', { id })}
        />
      ))}
    </Box>
  )
}

/**
 * These two need nothing from the screen, so they sit outside it and remain the same functions
 * from one render to the next.
 */
const idOf = (room: KosBoardRow) => room.id
const renderRoom = (room: KosBoardRow) => <RoomCard room={room} />

const CONTENT: Style = { paddingTop: 16, paddingInline: 16, paddingBottom: 16 }
/**
 * `flexShrink: 0` keeps the head at its natural height if its container is a flex column that runs
 * short of space; the foot does the same.
 */
const HEAD: Style = { gap: 12, marginBottom: 12, flexShrink: 0 }
const FOOT: Style = { gap: 12, marginTop: 20, flexShrink: 0 }
const CHIPS: Style = { gap: 8, flexWrap: 'wrap' }
