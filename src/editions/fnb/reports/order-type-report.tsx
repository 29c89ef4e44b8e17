/*
 * Splits sales by order type, as a donut, a trend over time, a table and a CSV. `loadTypes` brings
 * one row per type and day. `typeTotals` folds these rows into one total per type for the figures,
 * donut, table and export, while `typeDaily` takes the same rows through the chosen filter for the
 * trend. Choosing a chip therefore changes the trend and leaves the other sections as they are.
 */
import { useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { LineAreaChart } from '../../../reports/charts/line-area-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { averageOf, shareText } from '../../../reports/maths/number-texts'
import { bucketTrend, peakOf } from '../../../reports/maths/trend'
import { ChipGroup } from '../../../ui/controls/chips'
import { type TypeKey, typeDaily, typeTotals } from './fnb-figures'
import { loadOrderTypeRows } from './order-rows-store'

/** What is eaten in, taken away and delivered. */
export function FnbOrderTypeReport() {
  const t = useT()
  const locale = useLocale()
  // Holds a type key or "ALL", which stands beside the types as the choice that names none of
  // them. It is read by the chips and by `typeDaily`.
  const [filter, setFilter] = useState<TypeKey | 'ALL'>('ALL')
  const report = useReportData(loadTypes)
  const ordersText = (count: number) => t('transactions.count', { count })
  // Serves both the table and the CSV headings, so its order has to match the cells made by
  // `cellsOf`: type, orders, revenue, average.
  const columns = [
    { key: 'type', label: t('rf.type.col.type'), flex: 1.2 },
    { key: 'orders', label: t('rf.type.col.orders') },
    { key: 'revenue', label: t('rf.type.col.revenue'), flex: 1.4 },
    { key: 'avg', label: t('rf.type.col.avg'), flex: 1.3 },
  ]
  return (
    <ReportScaffold
      report={report}
      title={t('rf.type.title')}
      description={t('rf.type.intro')}
      skeletonHeight={250}
    >
      {(rows, when) => {
        // The translated name is attached once here, so the donut, chips, table and CSV all call a
        // type the same. Each type that `typeTotals` returns needs an `rf.typeName.` text.
        const totals = typeTotals(rows).map((total) => ({ ...total, name: t(`rf.typeName.${total.type}`) }))
        // `toSorted` works on a copy, so `totals` keeps its own order for the donut, chips and
        // table. The top type is the one with the most orders; the donut is drawn by revenue, so
        // its largest slice can be another type. On a tie the earlier one wins. An empty list
        // leaves `top` undefined.
        const [top] = totals.toSorted((a, b) => b.orders - a.orders)
        if (!top) return null
        // Has the same fields as a type's total, so `cellsOf` can build the total row too. Its
        // average then comes from the sums: 10 orders worth 200,000 and 30 worth 1,200,000 give
        // 1,400,000 / 40 = 35,000, not the 30,000 halfway between 20,000 and 40,000.
        const all = {
          name: t('rs.total'),
          orders: sumOf(totals, 'orders'),
          revenue: sumOf(totals, 'revenue'),
        }
        // This is a share of the orders, in line with how `top` is chosen. The share column of the
        // CSV is worked out from revenue instead.
        const share = shareText(top.orders, all.orders, locale)
        // Only this step sees the filter. The bucket size comes back as `trend.unit`, which picks
        // the word used in the title and in the spoken label.
        const trend = bucketTrend(typeDaily(rows, filter), when, locale)
        const unit = t(`rc.salesTrend.unit.${trend.unit}`)
        const points = trend.buckets.map(({ label, detail, orders }) => ({ label, detail, value: orders }))
        // May be missing, so the spoken label falls back to 0 and "-".
        const peak = peakOf(points)
        // `money` decides the form of both amounts: `formatRupiah` gives text for the table, while
        // `Number` hands the amount through unchanged for the CSV, where it stays a number.
        const cellsOf = (
          { name, orders, revenue }: typeof all,
          money: (amount: number) => string | number,
        ) => [name, orders, money(revenue), money(averageOf(revenue, orders))]
        return {
          kpis: [
            { key: 'total', label: t('rf.type.total'), value: formatRupiah(all.revenue), wide: true },
            { key: 'orders', label: t('rf.type.orders'), value: String(all.orders) },
            { key: 'top', label: t('rf.type.top'), value: top.name, sub: share },
          ],
          sections: (
            <>
              <ReportSection title={t('rf.type.chartTitle')} note={t('rf.type.chartNote')}>
                <DonutChart
                  slices={totals.map(({ type, name, orders, revenue }) => ({
                    key: type,
                    label: name,
                    value: revenue,
                    sub: ordersText(orders),
                  }))}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rf.type.a11y', { top: top.name, share, count: totals.length })}
                />
              </ReportSection>
              <ReportSection title={t('rf.type.trendTitle', { unit })} note={t('rf.type.trendNote')}>
                <ChipGroup<TypeKey | 'ALL'>
                  scroll
                  options={[
                    { value: 'ALL', label: t('rf.all') },
                    ...totals.map(({ type, name }) => ({ value: type, label: name })),
                  ]}
                  value={filter}
                  onChange={setFilter}
                />
                <LineAreaChart
                  points={points}
                  format={ordersText}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rf.type.trendA11y', {
                    unit,
                    peak: peak?.value ?? 0,
                    when: peak?.detail ?? '-',
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rf.type.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={totals.map((total) => ({ key: total.type, cells: cellsOf(total, formatRupiah) }))}
                  total={cellsOf(all, formatRupiah)}
                />
              </ReportSection>
            </>
          ),
          // Each row has one cell more than the table, the share of revenue, so the heading is
          // added after the shared columns. The total row states 100% outright, being the whole
          // that the others are measured against.
          exportCsv: () => ({
            filename: reportFileName('jenis-pesanan', when.range),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rs.col.share')],
              totals.map((total) => [
                ...cellsOf(total, Number),
                shareText(total.revenue, all.revenue, locale),
              ]),
              [...cellsOf(all, Number), '100%'],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

function loadTypes({ db, range, offsetMs }: ReportLoaderContext) {
  // `offsetMs` is needed because the rows are grouped by local day. Orders stored without a type
  // arrive as "NONE". Rows of the same day and type from different slices are added together, so 3
  // orders and 4 orders become one row of 7.
  return loadOrderTypeRows(db, range.from, range.to, offsetMs)
}
