/*
 * Compares the mechanics over a period by services done, labour and parts, as key figures, a donut
 * of labour, a table and a CSV export. One loaded list feeds them all, with a row for work that
 * names no mechanic. Labour includes what was sold at the counter under a mechanic's name, which
 * only the average per service in the export takes out again.
 */
import { formatRupiah } from '../../../../core/format/money'
import { useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { DonutChart } from '../../../../reports/charts/donut-chart'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { averageOf } from '../../../../reports/maths/number-texts'
import { loadMechanicRows, type Mechanic } from './mechanics-store'

/** The services, the labour and the parts of each mechanic. */
export function BengkelMechanicsReport() {
  const t = useT()
  const report = useReportData(({ db, range }) => loadMechanicRows(db, range))
  // Work without a mechanic has an empty name. Only the label is replaced; the row keys keep the
  // raw name, so they don't change with the language.
  const nameOf = ({ name }: Mechanic) => name || t('rbk.mech.none')
  return (
    <ReportScaffold
      report={report}
      title={t('rbk.mech.title')}
      description={t('rbk.mech.intro')}
      emptyText={t('rbk.mech.empty')}
    >
      {(list, { range }) => {
        // The top mechanic is simply the first row, so this figure depends on the order in which
        // the loader returns them.
        const [top] = list
        if (!top) return null
        // Summed over every row, the unnamed one included. The donut drops rows without labour,
        // but the table and these totals keep them.
        const [servis, jasa, parts] = [sumOf(list, 'servis'), sumOf(list, 'jasa'), sumOf(list, 'parts')]
        // Shared by the table and the export, whose cells follow by position: name, services,
        // labour, parts.
        const columns = (['mechanic', 'servis', 'jasa', 'parts'] as const).map((key) => ({
          key,
          label: t(`rbk.col.${key}`),
        }))
        return {
          kpis: [
            {
              key: 'servis',
              label: t('rbk.mech.servis'),
              value: String(servis),
              sub: t('rbk.mech.servisSub'),
            },
            { key: 'jasa', label: t('rbk.mech.jasa'), value: formatRupiah(jasa), sub: t('rbk.mech.jasaSub') },
            {
              key: 'top',
              label: t('rbk.mech.top'),
              value: nameOf(top),
              sub: formatRupiah(top.jasa),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rbk.mech.chartTitle')} note={t('rbk.mech.chartNote')}>
                <DonutChart
                  slices={list
                    .filter((row) => row.jasa > 0)
                    .map((row) => ({
                      key: row.name,
                      label: nameOf(row),
                      value: row.jasa,
                      sub: t('rbk.mech.sub', { servis: row.servis }),
                    }))}
                  format={formatRupiah}
                  centerLabel={t('rbk.mech.jasa')}
                  accessibilityLabel={t('rbk.mech.a11y', { count: list.length, jasa: formatRupiah(jasa) })}
                />
              </ReportSection>
              <ReportSection title={t('rbk.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={list.map((row) => ({
                    key: row.name,
                    cells: [nameOf(row), row.servis, formatRupiah(row.jasa), formatRupiah(row.parts)],
                  }))}
                  total={[t('rs.total'), servis, formatRupiah(jasa), formatRupiah(parts)]}
                />
              </ReportSection>
            </>
          ),
          // The last column is what a service brings in on average. Counter labour belongs to no
          // service and is taken off first: 94,000 of labour with 40,000 from the counter, plus
          // 18,000 of parts, gives 72,000 for one service. The total row leaves this column blank,
          // as averages don't add up.
          exportCsv: () => ({
            filename: reportFileName('kinerja-mekanik', range),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rbk.col.perServis')],
              list.map((row) => [
                nameOf(row),
                row.servis,
                row.jasa,
                row.parts,
                averageOf(row.jasa - row.counterJasa + row.parts, row.servis),
              ]),
              [t('rs.total'), servis, jasa, parts, ''],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
