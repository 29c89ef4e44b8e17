/*
 * Builds the revenue report per station for a date range. The load callback reads the paid play
 * and folds it into rows, and the render callback turns these rows into headline figures, a bar
 * list, a table and a CSV export. AMOUNTS sets the order of the money columns, which keeps
 * headers, cells and totals aligned.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { stationRevenue } from './arena-figures'
import { loadPaidPlay } from './arena-report-store'

/** What each station earned in rent and in snacks. */
export function ArenaRevenueReport() {
  const t = useT()
  const report = useReportData(async ({ db, range }) => {
    const { segments, sessions } = await loadPaidPlay(db, range.from, range.to)
    // The count comes from the loaded sessions and not from adding up the rows, whose session
    // counts are per station.
    return { rows: stationRevenue(segments, sessions), count: sessions.length }
  })
  // Keyed by the names in AMOUNTS, so that labels[key] finds the header of a money column.
  const labels = { rent: t('rarena.rent'), snacks: t('rarena.snacks'), total: t('rarena.col.total') }
  return (
    <ReportScaffold
      report={report}
      title={t('rarena.revenue.title')}
      description={t('rarena.revenue.intro')}
      emptyText={t('rarena.empty')}
    >
      {({ rows, count }, { range }) => {
        // Leaves before any total is made: without rows there are no figures and no export.
        if (rows.length === 0) return null
        // Adds up the plain numbers first and formats the sum once. AMOUNTS.map can take it
        // directly, as it ignores the index that map also passes.
        const totalOf = (amount: Amount) => formatRupiah(sumOf(rows, amount))
        return {
          kpis: [
            {
              key: 'total',
              label: t('rarena.revenue.total'),
              value: totalOf('total'),
              sub: t('rarena.revenue.sessions', { count }),
              wide: true,
            },
            { key: 'rent', label: labels.rent, value: totalOf('rent') },
            { key: 'snacks', label: labels.snacks, value: totalOf('snacks') },
          ],
          sections: (
            <>
              <ReportSection title={t('rarena.revenue.listTitle')} note={t('rarena.revenue.note')}>
                <HBarList
                  items={rows.map(({ id, name, rent, snacks, total, sessions }) => ({
                    key: id,
                    label: name,
                    sub: t('rarena.revenue.sub', {
                      rent: formatRupiah(rent),
                      snacks: formatRupiah(snacks),
                      count: sessions,
                    }),
                    value: total,
                  }))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={[
                    { key: 'station', label: t('rarena.col.station') },
                    ...AMOUNTS.map((key) => ({ key, label: labels[key], flex: 1.8 })),
                  ]}
                  rows={rows.map((row) => ({
                    key: row.id,
                    cells: [row.name, ...AMOUNTS.map((key) => formatRupiah(row[key]))],
                  }))}
                  total={[labels.total, ...AMOUNTS.map(totalOf)]}
                />
              </ReportSection>
            </>
          ),
          // The export holds plain numbers instead of formatted money, has a sessions column that
          // the table lacks, and leaves out the total row.
          exportCsv: () => ({
            filename: reportFileName('pendapatan-stasiun', range),
            csv: tableToCsv(
              [t('rarena.col.station'), t('rarena.col.sessions'), ...AMOUNTS.map((key) => labels[key])],
              rows.map((row) => [row.name, row.sessions, ...AMOUNTS.map((key) => row[key])]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * A new entry needs a label above and a numeric field of the same name on the rows. It may stand
 * below the component because it is read only on rendering, when the module has been evaluated.
 */
const AMOUNTS = ['rent', 'snacks', 'total'] as const
type Amount = (typeof AMOUNTS)[number]
