/*
 * Reports on the deliveries paid for in a period: how many are done, how many have a delivery
 * note, the fees, and the trips per vehicle. loadNoteRows supplies the rows, and noteTotals and
 * tripsByVehicle each derive their figures from that same list. The table and the CSV list the
 * rows themselves in the order of loading, newest payment first.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { isDelivered, type NoteRow, noteTotals, tripsByVehicle } from './building-figures'
import { loadNoteRows } from './building-report-store'

export function DeliveryNotesReport() {
  const t = useT()
  // The period applies to the time of payment: a sale paid on its last day and delivered a day
  // later is included, and one delivered within it but paid before is not.
  const report = useReportData(({ db, range }) => loadNoteRows(db, range.from, range.to))
  // Shared by the table and the CSV, so that both word a status alike. Whatever is not DELIVERED
  // reads as pending.
  const statusText = (row: NoteRow) => t(isDelivered(row) ? 'rb.notes.delivered' : 'rb.notes.pending')

  return (
    <ReportScaffold
      report={report}
      title={t('rb.notes.title')}
      description={t('rb.notes.intro')}
      emptyText={t('rb.notes.empty')}
    >
      {(rows, { range }) => {
        if (rows.length === 0) return null
        // Fees are rounded row by row before they are added, and the counts with and without a
        // note sum up to the total.
        const totals = noteTotals(rows)
        // Only rows with a note number count as trips, so the bars can add up to less than the
        // total KPI: of 10 deliveries, 7 with a note, the vehicles share 7. If none has a note the
        // list is empty and its section is left out. Trips without a plate form one group at the
        // end.
        const vehicles = tripsByVehicle(rows)
        // The first table column falls back to the sale's number where there is no note, so a
        // number there does not prove that a note exists; the withNote KPI tells that.
        return {
          kpis: [
            { key: 'total', label: t('rb.notes.kpi.total'), value: String(totals.total) },
            { key: 'done', label: t('rb.notes.kpi.done'), value: String(totals.delivered), tone: 'success' },
            {
              key: 'withNote',
              label: t('rb.notes.kpi.withNote'),
              value: String(totals.withNote),
              sub: t('rb.notes.kpi.withoutNote', { count: totals.withoutNote }),
            },
            { key: 'fees', label: t('rb.notes.kpi.fees'), value: formatRupiah(totals.fees) },
          ],
          sections: (
            <>
              {vehicles.length > 0 && (
                <ReportSection title={t('rb.notes.vehicles')}>
                  <HBarList
                    items={vehicles.map(({ plate, trips, delivered }) => ({
                      key: plate ?? '',
                      label: plate ?? t('rb.notes.noPlate'),
                      sub: t('rb.notes.tripsSub', { done: delivered }),
                      value: trips,
                    }))}
                    format={(count) => t('rb.notes.trips', { count })}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rb.notes.table')}>
                <DataTable
                  columns={[
                    { key: 'note', label: t('rb.notes.col.note'), flex: 1.6 },
                    { key: 'customer', label: t('rb.notes.col.customer'), flex: 1.4, align: 'left' },
                    { key: 'driver', label: t('rb.notes.col.driver'), flex: 1.1, align: 'left' },
                    { key: 'status', label: t('rb.notes.col.status'), flex: 1 },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.orderId,
                    cells: [
                      row.noteNumber ?? row.number,
                      row.customer ?? '-',
                      row.driver ?? '-',
                      statusText(row),
                    ],
                    tone: isDelivered(row) ? 'success' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Unlike the table, this keeps the sale's number and the note's number in separate
          // columns and adds the plate. Missing values stay null instead of a dash or a fallback.
          // Header and cells are two lists matched by position, so a new column must go into both
          // at the same place.
          exportCsv: () => ({
            filename: reportFileName('surat-jalan', range),
            csv: tableToCsv(
              [
                t('rb.notes.col.sale'),
                t('rb.notes.col.note'),
                t('rb.notes.col.customer'),
                t('rb.notes.col.driver'),
                t('bgn.note.plate'),
                t('rb.notes.col.status'),
              ],
              rows.map((row) => [
                row.number,
                row.noteNumber,
                row.customer,
                row.driver,
                row.plate,
                statusText(row),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
