/*
 * Shows container turnover for the chosen period as figures, a bar chart and a table, and exports
 * the same table as CSV. The rows from `loadTurnover` are totalled once, and those totals feed the
 * tiles, the chart and the last line of both tables. The scaffold supplies the range that names
 * the exported file.
 */
import { useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { turnoverTotals } from './container-figures'
import { loadTurnover } from './container-report-store'

/** How many containers went out, came back, were lost or swapped. */
export function ContainerTurnoverReport() {
  const t = useT()
  const report = useReportData(({ db, range }) => loadTurnover(db, range))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.turn.title')}
      description={t('ra.turn.intro')}
      emptyText={t('ra.turn.empty')}
    >
      {(rows, { range }) => {
        // No rows give null instead of a page of zeros.
        if (rows.length === 0) return null
        const { out, returned: back, lost, swap, empties } = turnoverTotals(rows)
        // These names double as the last part of the translation keys, so renaming one also
        // changes which text is looked up. `returned` becomes `back` for that reason.
        const totals = { out, back, lost, swap, empties }
        // The chart reuses the label and sub text built here, so a bar and its tile say the same.
        const kpi = (key: keyof typeof totals) => ({
          key,
          label: t(`ra.turn.kpi.${key}`),
          value: String(totals[key]),
          sub: t(`ra.turn.kpi.${key}Sub`),
        })
        // The order here must match that of `cellsOf` and `total`, which are plain lists without
        // keys.
        const columns = (['name', 'out', 'back', 'lost', 'swap', 'empties'] as const).map((key) => ({
          key,
          label: t(`ra.turn.col.${key}`),
        }))
        // `none` stands in for a null stock, a product that is not among the present returnable
        // ones: a dash on screen, an empty cell in the CSV. A stock of 0 stays 0, as `??` replaces
        // null alone.
        const cellsOf = (row: (typeof rows)[number], none: string) => [
          row.name,
          row.outQty,
          row.returnedQty,
          row.lostQty,
          row.swapQty,
          row.emptyStock ?? none,
        ]
        const total = [t('rs.total'), out, back, lost, swap, empties]
        return {
          kpis: [
            kpi('out'),
            { ...kpi('back'), tone: 'success' },
            { ...kpi('lost'), tone: lost > 0 ? 'danger' : undefined },
            kpi('swap'),
            { ...kpi('empties'), wide: true },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.turn.chartTitle')} note={t('ra.turn.chartNote')}>
                <BarChartV2
                  bars={(['out', 'back', 'lost', 'swap'] as const).map((key) => ({
                    label: t(`ra.turn.bar.${key}`),
                    value: totals[key],
                    detail: kpi(key).label,
                    sub: kpi(key).sub,
                  }))}
                  format={(count) => t('ra.units', { count })}
                  accessibilityLabel={t('ra.turn.a11y', totals)}
                />
              </ReportSection>
              <ReportSection title={t('ra.turn.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={rows.map((row) => ({ key: row.productId, cells: cellsOf(row, '-') }))}
                  total={total}
                />
              </ReportSection>
            </>
          ),
          // Built when called, from the same rows and totals as the screen.
          exportCsv: () => ({
            filename: reportFileName('perputaran-kemasan', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              rows.map((row) => cellsOf(row, '')),
              total,
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
