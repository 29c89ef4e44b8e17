/*
 * Reports the number of transactions, their volume and the income per day. The loaded days arrive
 * oldest first and feed three views: totals for the headline figures, trend buckets for the chart,
 * and a reversed copy for the table and the CSV. The totals are worked out once and reused, so the
 * headline figures, the table's last row and the export agree.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dayDetail } from '../../../reports/maths/date-texts'
import { bucketTrend } from '../../../reports/maths/trend'
import { busiestDay } from './konter-figures'
import { loadKonterDaily } from './konter-report-store'

/** How busy the counter was, day by day. */
export function KonterDailyReport() {
  const t = useT()
  const locale = useLocale()
  // The loader also receives the time zone offset, which decides on which local day a transaction
  // near midnight falls.
  const report = useReportData(loadDays)
  // Shared by the busiest day's subtitle and the chart's value format, so both word a count alike.
  const countText = (count: number) => t('rk.countSub', { count })
  return (
    <ReportScaffold
      report={report}
      title={t('rk.daily.title')}
      description={t('rk.daily.intro')}
      emptyText={t('rk.empty')}
    >
      {(days, when) => {
        // Relies on the days being oldest first: with counts 2, 5, 5 the middle day is named, as a
        // later tie does not replace it.
        const busiest = busiestDay(days)
        // Null comes back only for an empty list, so this is the empty check and also lets the
        // code below read `busiest` without a guard.
        if (!busiest) return null
        // Summed from the daily rows, not from the chart's buckets, so the totals do not depend on
        // how the trend groups days.
        const [count, volume, profit] = [sumOf(days, 'count'), sumOf(days, 'volume'), sumOf(days, 'profit')]
        // bucketTrend works with `orders` and `revenue`, so the count and the profit travel under
        // those names. The chart's `revenue` is therefore income, not the volume shown in the
        // table.
        const points = days.map((row) => ({ day: row.day, orders: row.count, revenue: row.profit }))
        // Days without transactions have no row in `points`; the range in `when` is passed along
        // with them.
        const { buckets } = bucketTrend(points, when, locale)
        // toReversed copies the array. An in-place reverse would turn round the loaded data
        // itself, and busiestDay would then pick the latest of equal days on the next render.
        const newestFirst = days.toReversed()
        // The table and the CSV header both take their labels from here, so a change in order must
        // be repeated in the cells, the table total, the CSV rows and the CSV total.
        const columns = [
          { key: 'd', label: t('rk.col.day'), flex: 1.8 },
          { key: 'c', label: t('rk.col.count') },
          { key: 'v', label: t('rk.col.volume'), flex: 1.5 },
          { key: 'p', label: t('rk.col.income'), flex: 1.4 },
        ]
        return {
          kpis: [
            { key: 'count', label: t('rk.kpi.count'), value: String(count), sub: t('rk.kpi.countSub') },
            {
              key: 'volume',
              label: t('rk.daily.kpi.volume'),
              value: formatRupiah(volume),
              sub: t('rk.daily.kpi.volumeSub'),
            },
            {
              key: 'income',
              label: t('rk.fees.kpi.income'),
              value: formatRupiah(profit),
              sub: t('rk.fees.kpi.incomeSub'),
              tone: 'success',
            },
            {
              key: 'best',
              label: t('rk.daily.kpi.best'),
              value: dayDetail(busiest.day, locale),
              sub: countText(busiest.count),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rk.daily.chartTitle')} note={t('rk.daily.chartNote')}>
                <BarChartV2
                  bars={buckets.map(({ label, detail, orders, revenue }) => ({
                    label,
                    detail,
                    value: orders,
                    sub: formatRupiah(revenue),
                  }))}
                  format={countText}
                  accessibilityLabel={t('rk.daily.a11y', { count, income: formatRupiah(profit) })}
                />
              </ReportSection>
              <ReportSection title={t('rk.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={newestFirst.map((row) => ({
                    key: String(row.day),
                    cells: [
                      dayDetail(row.day, locale),
                      row.count,
                      formatRupiah(row.volume),
                      formatRupiah(row.profit),
                    ],
                  }))}
                  total={[t('rs.total'), count, formatRupiah(volume), formatRupiah(profit)]}
                />
              </ReportSection>
            </>
          ),
          // The closure keeps the rows and totals of this render, so the file matches the table on
          // screen; only the amounts differ in form, as plain numbers.
          exportCsv: () => ({
            filename: reportFileName('konter-harian', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              newestFirst.map((row) => [dayDetail(row.day, locale), row.count, row.volume, row.profit]),
              [t('rs.total'), count, volume, profit],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Passes the offset last, although DAILY_SQL takes it first; loadKonterDaily puts the parameters
 * in order.
 */
const loadDays = ({ db, range, offsetMs }: ReportLoaderContext) =>
  loadKonterDaily(db, range.from, range.to, offsetMs)
