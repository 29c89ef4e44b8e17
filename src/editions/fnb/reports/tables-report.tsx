/*
 * Compares tables by revenue, number of bills and length of stay. `loadTables` gives one row per
 * table label, `tableStats` derives the figures per table, and the sums over these make the
 * overall figures. The overall stay is worked out from the loaded rows instead, because a stay is
 * known for some bills only. An unknown stay remains null up to the point where it is shown or
 * written.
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
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { averageOf } from '../../../reports/maths/number-texts'
import { overallMinutes, perDay, tableStats } from './fnb-figures'
import { loadTableRows } from './order-rows-store'

/** What each table brings in, with how many bills, and how long its guests stay. */
export function FnbTablesReport() {
  const t = useT()
  const report = useReportData(loadTables)
  const minutesText = (count: number | null) => {
    // Null means that no stay is known, which is not the same as 0 minutes.
    if (count === null) return '-'
    // 45 stays in minutes, 60 becomes 1 hour 0 minutes, and 135 becomes 2 hours (135 / 60 rounded
    // down) and 15 minutes (the remainder).
    return count < 60
      ? t('rf.minutes', { count })
      : t('rf.hoursMinutes', { hours: Math.floor(count / 60), minutes: count % 60 })
  }
  return (
    <ReportScaffold
      report={report}
      title={t('rf.tables.title')}
      description={t('rf.tables.intro')}
      emptyText={t('rf.tables.empty')}
    >
      {(rows, when) => {
        const stats = tableStats(rows, when)
        // The first entry is taken as the best table, which depends on the order of the rows:
        // `loadTableRows` sorts by revenue, highest first, with ties by label. Nothing is sorted
        // again in this component.
        const [top] = stats
        if (!top) return null
        // Covers all tables and is the `total` of the bar list, which shows the first 12 only.
        const revenue = sumOf(stats, 'revenue')
        const bills = sumOf(stats, 'bills')
        // Revenue over bills for all tables together, so a table with many bills weighs more than
        // one with few.
        const average = averageOf(revenue, bills)
        // Takes the loaded rows, which hold the summed stay and the number of bills behind it.
        // Bills without a kitchen ticket, or with a stay beyond 12 hours, are in neither, though
        // they still count as bills and revenue.
        const minutes = overallMinutes(rows)
        return {
          kpis: [
            {
              key: 'bills',
              label: t('rf.tables.bills'),
              value: String(bills),
              sub: t('rf.perDay', { count: perDay(bills, when) }),
            },
            { key: 'avg', label: t('rf.tables.avgBill'), value: formatRupiah(average) },
            {
              key: 'time',
              label: t('rf.tables.avgTime'),
              value: minutesText(minutes),
              sub: minutes === null ? t('rf.unknown') : undefined,
            },
            { key: 'top', label: t('rf.tables.topTable'), value: top.label, sub: formatRupiah(top.revenue) },
          ],
          sections: (
            <>
              <ReportSection title={t('rf.tables.chartTitle')} note={t('rf.tables.chartNote')}>
                <HBarList
                  items={stats.slice(0, 12).map((stat) => ({
                    key: stat.label,
                    label: stat.label,
                    value: stat.revenue,
                    sub: t('rf.tables.bar', { bills: stat.bills, avg: formatRupiah(stat.avgBill) }),
                  }))}
                  total={revenue}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rf.tables.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'table', label: t('rf.tables.col.table'), flex: 1.2 },
                    { key: 'bills', label: t('rf.tables.col.bills'), flex: 0.9 },
                    { key: 'avg', label: t('rf.tables.col.avg'), flex: 1.3 },
                    { key: 'time', label: t('rf.tables.col.time'), flex: 1.2 },
                  ]}
                  rows={stats.map((stat) => ({
                    key: stat.label,
                    cells: [stat.label, stat.bills, formatRupiah(stat.avgBill), minutesText(stat.avgMinutes)],
                  }))}
                  total={[t('rs.total'), bills, formatRupiah(average), minutesText(minutes)]}
                />
              </ReportSection>
            </>
          ),
          // All tables are written, with stays as plain minutes. `??` leaves the cell blank for an
          // unknown stay but would keep a 0. The total row has a blank under `perDay` so that the
          // later cells stay beneath their headings.
          exportCsv: () => ({
            filename: reportFileName('meja', when.range),
            csv: tableToCsv(
              (['table', 'bills', 'perDay', 'revenue', 'avg', 'time'] as const).map((name) =>
                t(`rf.tables.col.${name}`),
              ),
              stats.map((stat) => [
                stat.label,
                stat.bills,
                stat.perDay,
                stat.revenue,
                stat.avgBill,
                stat.avgMinutes ?? '',
              ]),
              [t('rs.total'), bills, '', revenue, average, minutes ?? ''],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

function loadTables({ db, range }: ReportLoaderContext) {
  // No `offsetMs` is passed, as the rows are grouped by label and not by day. Labels that differ
  // only in case, such as "A1" and "a1", become one row; orders with a blank label are left out,
  // and joined tables keep a row of their own.
  return loadTableRows(db, range.from, range.to)
}
