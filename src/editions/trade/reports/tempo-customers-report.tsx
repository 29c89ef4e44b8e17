/*
 * Shows what customers owe at this moment, with no period to choose: headline figures, a bar
 * chart, a table and a CSV export. The loaded rows are grouped once by customer, and every card
 * and the export are built from that one grouping, so their totals agree. The scaffold supplies
 * both the rows and the `now` they are judged against.
 */
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable, type TableRow } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { snapshotFileName } from '../../../reports/frame/report-file'
import { SnapshotScaffold } from '../../../reports/frame/report-scaffold'
import { useSnapshot } from '../../../reports/frame/use-report-data'
import { type TempoCustomer, type TempoProject, tempoByCustomer, tempoTotals } from '../tempo/tempo-rules'
import { loadTempoRows } from '../tempo/tempo-store'

/**
 * Cuts the chart only. With 14 customers it draws the first 10 in the order of the grouping, while
 * the table, the totals and the export still hold all 14.
 */
const RANKED = 10

export function TempoCustomersReport() {
  const t = useT()
  const dueDays = useAppStore(({ settings }) => settings.kasbonDueDays)
  const report = useSnapshot(({ db }, days: number) => loadTempoRows(db, days), dueDays)
  // Only a missing project gets the translated label; an empty name would be shown as it is.
  const projectName = ({ project }: TempoProject) => project ?? t('bgn.tempo.noProject')

  // One customer becomes a row of its own followed by a row per project, so a customer with two
  // projects fills three rows. The overdue cell stays blank on project rows because that column is
  // filled per customer. The index keeps the project keys apart even where a project has no name.
  const tableRows = ({ customerId, name, owed, overdue, projects }: TempoCustomer): TableRow[] => [
    {
      key: customerId,
      cells: [name, formatRupiah(owed), formatRupiah(overdue)],
      tone: overdue > 0 ? 'danger' : undefined,
    },
    ...projects.map((project, index) => ({
      key: `${customerId} ${index}`,
      // Plain spaces would not set it in.
      cells: [`\u00a0\u00a0· ${projectName(project).replace(/\s+/g, ' ')}`, formatRupiah(project.owed), ''],
    })),
  ]

  return (
    <SnapshotScaffold
      report={report}
      title={t('rb.tempo.title')}
      description={t('rb.tempo.intro')}
      emptyText={t('bgn.tempo.empty')}
    >
      {(rows, { now }) => {
        const customers = tempoByCustomer(rows, now)
        // Tested on the grouped customers, not on the raw rows, because the groups are what fill
        // the cards.
        if (customers.length === 0) return null
        // Taken over all customers before the chart is cut, so the headline can exceed the sum of
        // the bars.
        const totals = tempoTotals(customers)
        return {
          kpis: [
            {
              key: 'owed',
              label: t('bgn.tempo.owed'),
              value: formatRupiah(totals.owed),
              sub: t('bgn.tempo.customers', { count: totals.customers, sales: totals.sales }),
              wide: true,
            },
            {
              key: 'overdue',
              label: t('bgn.tempo.overdue'),
              value: formatRupiah(totals.overdue),
              tone: totals.overdue > 0 ? 'danger' : undefined,
            },
            {
              key: 'overLimit',
              label: t('rb.tempo.kpi.overLimit'),
              value: String(totals.overLimit),
              sub: t('rb.tempo.kpi.overLimitSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rb.tempo.chart')}>
                <HBarList
                  items={customers.slice(0, RANKED).map(({ customerId, name, lateDays, owed }) => ({
                    key: customerId,
                    label: name,
                    sub: lateDays === null ? undefined : t('bgn.tempo.late', { days: lateDays }),
                    value: owed,
                  }))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rb.tempo.table')}>
                <DataTable
                  columns={[
                    { key: 'customer', label: t('rb.tempo.col.customer'), flex: 1.8 },
                    { key: 'owed', label: t('rb.tempo.col.owed'), flex: 1.3 },
                    { key: 'overdue', label: t('rb.tempo.col.overdue'), flex: 1.3 },
                  ]}
                  rows={customers.flatMap(tableRows)}
                  total={[t('rs.total'), formatRupiah(totals.owed), formatRupiah(totals.overdue)]}
                />
              </ReportSection>
            </>
          ),
          // Writes one line per project, with amounts as bare numbers. Overdue and credit limit
          // belong to the customer and repeat on each of their lines: with three projects and
          // 50,000 overdue, 50,000 appears three times. The closing row therefore takes its
          // overdue from `totals`, not from the lines.
          exportCsv: () => ({
            filename: snapshotFileName('piutang-tempo'),
            csv: tableToCsv(
              [
                t('rb.tempo.col.customer'),
                t('rb.tempo.projects'),
                t('rb.tempo.col.owed'),
                t('rb.tempo.col.overdue'),
                t('rb.tempo.col.limit'),
              ],
              customers.flatMap(({ name, overdue, creditLimit, projects }) =>
                projects.map((project) => [name, projectName(project), project.owed, overdue, creditLimit]),
              ),
              [t('rs.total'), '', totals.owed, totals.overdue, ''],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}
