/*
 * Reads the room board once and shows it as figures, a donut of room states, a table and a CSV
 * file. `boardSummary` gives the counts and `roomState` the state of a single room; the summary is
 * built on the same function, so the donut and the rows cannot disagree. The chosen range does not
 * filter anything here and merely goes into the name of the exported file.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { dateText } from '../../../reports/maths/date-texts'
import { listBoard } from '../rooms/board-store'
import { boardSummary, type KosBoardRow, roomState } from '../rooms/room-board'

/** The rooms as they stand now, whatever the period. */
export function KosOccupancyReport() {
  const t = useT()
  const locale = useLocale()
  // `listBoard` reads without generating due bills first, unlike `loadKosHome`, so late rooms are
  // judged by the bills already stored.
  const report = useReportData(({ db, now }) => listBoard(db, now))
  // The state is part of the text key, so a new `RoomState` needs a text of its own under
  // `kos.room.state`.
  const stateOf = (room: KosBoardRow) => t(`kos.room.state.${roomState(room)}`)
  // An occupied room shows the rate of its contract, a room without one its list price. A rate of
  // 0 stays 0, since `??` gives way to null alone.
  const rentOf = (room: KosBoardRow) => room.rate ?? room.monthlyPrice

  return (
    <ReportScaffold
      report={report}
      title={t('rk.occ.title')}
      description={t('rk.occ.intro')}
      emptyText={t('rk.occ.empty')}
    >
      {(rooms, { range }) => {
        if (rooms.length === 0) return null
        // `monthlyIncome` adds up contract rates only, so it can be less than the sum of the rate
        // column, where vacant rooms appear with their list price.
        const { rentable, occupied, vacant, repair, late, occupancyPct, monthlyIncome } = boardSummary(rooms)
        // `occupied` includes the late rooms. They are taken off here, or the donut would count
        // them twice: 10 occupied with 2 late gives slices of 8 and 2.
        const counts = [
          ['OCCUPIED', occupied - late],
          ['LATE', late],
          ['VACANT', vacant],
          ['REPAIR', repair],
        ] as const
        // Rooms under repair are left out of the percentage: 6 occupied, 2 vacant and 1 in repair
        // give 6 of 8, or 75%.
        return {
          kpis: [
            {
              key: 'pct',
              label: t('rk.occ.kpiPct'),
              value: `${occupancyPct}%`,
              sub: t('rk.occ.kpiPctSub', { occupied, total: rentable }),
            },
            {
              key: 'vacant',
              label: t('rk.occ.kpiVacant'),
              value: String(vacant),
              sub: t('rk.occ.kpiVacantSub', { repair }),
            },
            {
              key: 'income',
              label: t('rk.occ.kpiIncome'),
              value: formatRupiah(monthlyIncome),
              sub: t('rk.occ.kpiIncomeSub'),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rk.occ.chartTitle')}>
                <DonutChart
                  slices={counts
                    .filter(([, value]) => value > 0)
                    .map(([key, value]) => ({ key, label: t(`kos.room.state.${key}`), value }))}
                  format={String}
                  centerLabel={t('rk.occ.rooms')}
                  accessibilityLabel={t('rk.occ.a11y', { occupied, vacant, repair })}
                />
              </ReportSection>
              <ReportSection title={t('rk.occ.listTitle')}>
                <DataTable
                  columns={[
                    { key: 'room', label: t('rk.col.room'), flex: 1.2 },
                    { key: 'state', label: t('rk.col.state'), flex: 1.2, align: 'left' },
                    { key: 'tenant', label: t('rk.col.tenant'), flex: 1.6, align: 'left' },
                    { key: 'rate', label: t('rk.col.rate'), flex: 1.4 },
                  ]}
                  rows={rooms.map((room) => ({
                    key: room.id,
                    cells: [room.name, stateOf(room), room.tenantName ?? '-', formatRupiah(rentOf(room))],
                    tone: roomState(room) === 'LATE' ? 'danger' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Rent goes out as a plain number, and a room without a tenant leaves the name and the
          // date empty instead of showing a dash. The date of moving in appears here but not in
          // the table.
          exportCsv: () => ({
            filename: reportFileName('okupansi-kamar', range),
            csv: tableToCsv(
              [t('rk.col.room'), t('rk.col.state'), t('rk.col.tenant'), t('rk.col.since'), t('rk.col.rate')],
              rooms.map((room) => [
                room.name,
                stateOf(room),
                room.tenantName ?? '',
                room.since === null ? '' : dateText(room.since, locale),
                rentOf(room),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
