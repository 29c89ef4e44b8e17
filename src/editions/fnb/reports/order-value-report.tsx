/*
 * Shows the average value of an order, the number of orders and the items sold, with the period
 * before as a yardstick. `loadOrderValue` supplies daily sales, the earlier totals and the items
 * per day. Sales and items are put into buckets separately and then joined by position into
 * `rows`, which feeds both charts, the table and the CSV. The overall figures are worked out from
 * the period's sums, not from the buckets.
 */
import { formatQty, roundQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { LineAreaChart } from '../../../reports/charts/line-area-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { loadDailySales, loadSalesTotals, sumSales } from '../../../reports/general/sales/sales-store'
import { change } from '../../../reports/maths/change'
import { averageOf } from '../../../reports/maths/number-texts'
import { amountBars, bucketTrend, peakOf } from '../../../reports/maths/trend'
import { perDay, perOrder } from './fnb-figures'
import { loadItemsPerDay } from './kitchen-rows-store'

/** What an order is worth and how much is on it, against the period before. */
export function FnbAvgOrderReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadOrderValue)
  return (
    <ReportScaffold
      report={report}
      title={t('rf.avg.title')}
      description={t('rf.avg.intro')}
      skeletonHeight={250}
    >
      {({ daily, before, itemDays }, when) => {
        const { orders, revenue } = sumSales(daily)
        // Past this point `orders` is not zero, so the averages per order below have something to
        // divide by.
        if (orders === 0) return null
        const trend = bucketTrend(daily, when, locale)
        const unit = t(`rc.salesTrend.unit.${trend.unit}`)
        // `amountBars` reads a field called `amount`, hence the renaming. It gets the same `when`
        // and `locale` as `bucketTrend`, because the bars have to line up with the trend's
        // buckets.
        const itemBars = amountBars(
          itemDays.map(({ day, items }) => ({ day, amount: items })),
          when,
          locale,
        ).bars
        // Bucket and bar are matched by index, not by date: the third bucket takes the third bar.
        // Both helpers must therefore cut the range in the same way and order. A bucket without a
        // bar counts 0 items. The average is that of the bucket's own revenue and orders.
        const rows = trend.buckets.map((bucket, index) => ({
          ...bucket,
          avg: averageOf(bucket.revenue, bucket.orders),
          items: roundQty(itemBars[index]?.value ?? 0),
        }))
        // Both series come from `rows` in the same order, so a position means the same period in
        // either chart.
        const seriesOf = (field: 'avg' | 'orders') =>
          rows.map((row) => ({ label: row.label, detail: row.detail, value: row[field] }))
        const [points, bars] = [seriesOf('avg'), seriesOf('orders')]
        // `busiest.index` also tells the bar chart which bar to highlight. Either peak may be
        // missing, and the spoken labels then use 0 and "-".
        const [best, busiest] = [peakOf(points), peakOf(bars)]
        // Total revenue over total orders, so busy days weigh more. A day with 2 orders worth
        // 100,000 and one with 8 worth 200,000 give 300,000 / 10 = 30,000, whereas the mean of the
        // two daily averages would be 37,500.
        const average = averageOf(revenue, orders)
        // Summed from the unrounded days and rounded once, while `rows` rounds each bucket. The
        // total can therefore differ slightly from the sum of the rows shown. The items per order
        // are worked out from this rounded number.
        const items = roundQty(sumOf(itemDays, 'items'))
        // Compares the order counts of the two periods. The result is shown on both the per-day
        // figure and the orders figure.
        const ordersChange = change(orders, before.orders)
        // The average is compared with the earlier period's own average, made from its sums in the
        // same way.
        return {
          kpis: [
            {
              key: 'avg',
              label: t('rf.avg.avgValue'),
              value: formatRupiah(average),
              change: change(average, averageOf(before.revenue, before.orders)),
              wide: true,
            },
            {
              key: 'perDay',
              label: t('rf.avg.perDay'),
              value: String(perDay(orders, when)),
              change: ordersChange,
            },
            {
              key: 'perOrder',
              label: t('rf.avg.perOrder'),
              value: formatQty(perOrder(items, orders), locale),
            },
            { key: 'orders', label: t('rf.avg.orders'), value: String(orders), change: ordersChange },
          ],
          sections: (
            <>
              <ReportSection title={t('rf.avg.chartTitle', { unit })} note={t('rf.avg.chartNote')}>
                <LineAreaChart
                  points={points}
                  format={formatRupiah}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rf.avg.a11y', {
                    unit,
                    peak: formatRupiah(best?.value ?? 0),
                    when: best?.detail ?? '-',
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rf.avg.ordersTitle', { unit })}>
                <BarChartV2
                  bars={bars}
                  format={(count) => t('transactions.count', { count })}
                  highlight={busiest?.index}
                  idle={t('rs.tapBarHint')}
                  accessibilityLabel={t('rf.avg.ordersA11y', {
                    unit,
                    peak: busiest?.value ?? 0,
                    when: busiest?.detail ?? '-',
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rf.avg.tableTitle', { unit })}>
                <DataTable
                  columns={[
                    { key: 'period', label: t('rf.avg.col.period'), flex: 1.6 },
                    { key: 'orders', label: t('rf.avg.col.orders'), flex: 0.9 },
                    { key: 'avg', label: t('rf.avg.col.avg'), flex: 1.3 },
                    { key: 'items', label: t('rf.avg.col.items'), flex: 0.9 },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.key,
                    cells: [row.detail, row.orders, formatRupiah(row.avg), formatQty(row.items, locale)],
                  }))}
                  total={[t('rs.total'), orders, formatRupiah(average), formatQty(items, locale)]}
                />
              </ReportSection>
            </>
          ),
          // The cells must keep the order of the five headings. Revenue has a column here but not
          // in the table on screen, and all amounts and quantities stay plain numbers. The total
          // row reuses `average` from above, because the averages of the rows cannot be added up.
          exportCsv: () => ({
            filename: reportFileName('nilai-pesanan', when.range),
            csv: tableToCsv(
              (['period', 'orders', 'revenue', 'avg', 'items'] as const).map((name) =>
                t(`rf.avg.col.${name}`),
              ),
              rows.map((row) => [row.detail, row.orders, row.revenue, row.avg, row.items]),
              [t('rs.total'), orders, revenue, average, items],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

async function loadOrderValue({ db, range: { from, to }, previous, offsetMs }: ReportLoaderContext) {
  // The three reads run one after another. Of the earlier period only the totals are needed, since
  // no chart is drawn for it, so that read takes no `offsetMs`; the other two are split by local
  // day.
  return {
    daily: await loadDailySales(db, from, to, offsetMs),
    before: await loadSalesTotals(db, previous.from, previous.to),
    itemDays: await loadItemsPerDay(db, from, to, offsetMs),
  }
}
