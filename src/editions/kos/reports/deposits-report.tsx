/*
 * Shows the deposits held now next to what was used or refunded for tenants who left in the chosen
 * period. Two queries feed it, and only the second takes the range. The held rows fill the main
 * figure, the table and the CSV, while the closed totals fill the other two figures and the chart.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { dateText } from '../../../reports/maths/date-texts'
import { loadClosedKosDeposits, loadHeldDeposits } from './kos-report-store'

/** The deposits that are held now, and what became of those of the tenants who left in the period. */
export function KosDepositsReport() {
  const t = useT()
  const locale = useLocale()
  // Both results come back as one object, so the report is drawn once with the two parts together.
  const report = useReportData(async ({ db, range }) => ({
    deposits: await loadHeldDeposits(db),
    closed: await loadClosedKosDeposits(db, range),
  }))

  return (
    <ReportScaffold
      report={report}
      title={t('rk.dep.title')}
      description={t('rk.dep.intro')}
      emptyText={t('rk.dep.empty')}
      skeletonHeight={200}
    >
      {({ deposits, closed }, { range }) => {
        // Empty only when both parts are. The closed side is judged by its count, not its amounts,
        // so a tenant who left still brings up the report when both sums are 0.
        if (deposits.length === 0 && closed.count === 0) return null
        const held = sumOf(deposits, 'held')
        // Formatted once, for the key figures and for the spoken label of the chart alike.
        const [used, refunded] = [formatRupiah(closed.used), formatRupiah(closed.refunded)]
        // Parts of 0 are dropped. If 300,000 was refunded and nothing used, one slice is left; if
        // both are 0, the list is empty and the chart section is not shown.
        const slices = [
          { key: 'refunded', label: t('rk.dep.kpiRefunded'), value: closed.refunded },
          { key: 'used', label: t('rk.dep.kpiUsed'), value: closed.used },
        ].filter(({ value }) => value > 0)
        // The figures are shown even when they are 0, but the chart and the table each need
        // something to show. With closed deposits alone, the table goes and the chart may stay.
        return {
          kpis: [
            {
              key: 'held',
              label: t('rk.dep.kpiHeld'),
              value: formatRupiah(held),
              sub: t('rk.dep.kpiHeldSub', { count: deposits.length }),
              wide: true,
            },
            {
              key: 'used',
              label: t('rk.dep.kpiUsed'),
              value: used,
              sub: t('rk.dep.kpiUsedSub', { count: closed.count }),
            },
            {
              key: 'refunded',
              label: t('rk.dep.kpiRefunded'),
              value: refunded,
              sub: t('rk.dep.kpiRefundedSub'),
            },
          ],
          sections: (
            <>
              {slices.length > 0 && (
                <ReportSection title={t('rk.dep.chartTitle')} note={t('rk.dep.chartNote')}>
                  <DonutChart
                    slices={slices}
                    format={formatRupiah}
                    centerLabel={t('rs.total')}
                    accessibilityLabel={t('rk.dep.a11y', { refunded, used })}
                  />
                </ReportSection>
              )}
              {deposits.length > 0 && (
                <ReportSection title={t('rk.dep.listTitle')}>
                  <DataTable
                    columns={[
                      { key: 'tenant', label: t('rk.col.tenant'), flex: 1.6 },
                      { key: 'room', label: t('rk.col.room'), flex: 1.2, align: 'left' },
                      { key: 'held', label: t('rk.col.held'), flex: 1.4 },
                    ]}
                    rows={deposits.map((row) => ({
                      key: row.id,
                      cells: [row.tenantName ?? '-', row.subject, formatRupiah(row.held)],
                    }))}
                    total={[t('rs.total'), '', formatRupiah(held)]}
                  />
                </ReportSection>
              )}
            </>
          ),
          // Exports the held deposits only; the used and refunded sums are not in the file. With
          // none held, it has the headings and a total of 0. A missing tenant name is left blank
          // here, where the table shows a dash, and the amounts stay plain numbers. The two blanks
          // in the total row keep the sum under the fourth column.
          exportCsv: () => ({
            filename: reportFileName('deposit-kos', range),
            csv: tableToCsv(
              [t('rk.col.tenant'), t('rk.col.room'), t('rk.col.since'), t('rk.col.held')],
              deposits.map((row) => [
                row.tenantName ?? '',
                row.subject,
                dateText(row.startDate, locale),
                row.held,
              ]),
              [t('rs.total'), '', '', held],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
