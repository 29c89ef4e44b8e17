/*
 * Shows the rent earned in a period as key figures, a trend line, a ranking and a table, each with
 * refunds already taken off. loadIncome fetches the rows of this period and of the one before, and
 * the render function derives all else from these two lists: revenueByItem feeds the ranking, the
 * table and the export, while dailyRent and bucketTrend feed the chart. The previous period only
 * serves for comparison and never adds to the totals.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { LineAreaChart } from '../../../reports/charts/line-area-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { averageOf, compactRupiah } from '../../../reports/maths/number-texts'
import { bucketTrend, peakOf } from '../../../reports/maths/trend'
import { dailyRent, revenueByItem, totalRent } from './rental-figures'
import { loadEarnedRentals } from './rental-report-store'
import { MAX_BARS } from './rental-report-texts'

/** The rent of what came back or was lost, without fees and deposits. */
export function RentalIncomeReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadIncome)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.revenue.title')}
      description={t('rr.revenue.intro')}
      emptyText={t('rr.revenue.empty')}
      skeletonHeight={250}
    >
      {({ rows, before }, when) => {
        const { range, previous, offsetMs } = when
        const items = revenueByItem(rows)
        const [top] = items
        // Without an item there are no rows at all, so this is the empty period, even if the one
        // before had income. Rentals whose rent was refunded in full still form an item, and get a
        // report with a revenue of 0.
        if (!top) return null
        const total = totalRent(rows)
        // Rent is first summed by local day, using the offset, and then gathered into the buckets
        // of the chart.
        const trend = bucketTrend(dailyRent(rows, offsetMs), when, locale)
        // Only the range is swapped, so locale and offset stay the same for both lines. The chart
        // receives these buckets as bare amounts, without labels, and so can match them to the
        // points by position alone.
        const earlier = bucketTrend(dailyRent(before, offsetMs), { ...when, range: previous }, locale)
        const points = trend.buckets.map(({ label, detail, revenue }) => ({ label, detail, value: revenue }))
        // Used for the spoken description of the chart, which falls back to a dash and 0 if there
        // is no peak.
        const best = peakOf(points)
        const unit = t(`rr.revenue.unit.${trend.unit}`)
        // The first three cells of the total line, for the table and the CSV alike; each adds the
        // revenue in its own form. Every row belongs to exactly one item, so rows.length equals
        // the rentals of all items together.
        const counts = [t('rs.total'), rows.length, sumOf(items, 'units')]
        // The labels also head the CSV, so a new column needs a cell in the table rows, in the CSV
        // rows and in both total lines.
        const columns = [
          { key: 'item', label: t('rr.col.item') },
          { key: 'rentals', label: t('rr.col.rentals') },
          { key: 'units', label: t('rr.revenue.col.units') },
          { key: 'revenue', label: t('rr.col.revenue'), flex: 1.4 },
        ]
        // The average is per rental, not per unit: 325,000 from 3 rentals gives about 108,333,
        // however many pieces each had. The ranking shows at most MAX_BARS items but still gets
        // the total of the whole period, while the table below it leaves none out.
        return {
          kpis: [
            {
              key: 'total',
              label: t('rr.revenue.total'),
              value: formatRupiah(total),
              change: change(total, totalRent(before)),
              wide: true,
            },
            {
              key: 'count',
              label: t('rr.revenue.count'),
              value: String(rows.length),
              change: change(rows.length, before.length),
            },
            { key: 'avg', label: t('rr.revenue.avg'), value: formatRupiah(averageOf(total, rows.length)) },
            {
              key: 'top',
              label: t('rr.revenue.top'),
              value: top.name,
              sub: formatRupiah(top.revenue),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.revenue.chartTitle', { unit })} note={t('rr.revenue.chartNote')}>
                <LineAreaChart
                  points={points}
                  compare={earlier.buckets.map(({ revenue }) => revenue)}
                  compareText={t('rr.revenue.previous')}
                  format={formatRupiah}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rr.revenue.a11y', {
                    unit,
                    total: formatRupiah(total),
                    best: best?.detail ?? '-',
                    bestValue: compactRupiah(best?.value ?? 0, locale),
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rr.revenue.rankTitle')} note={t('rr.revenue.rankNote')}>
                <HBarList
                  format={formatRupiah}
                  total={total}
                  items={items.slice(0, MAX_BARS).map(({ key, name, rentals, units, revenue }) => ({
                    key,
                    label: name,
                    sub: t('rr.revenue.itemSub', { rentals, units }),
                    value: revenue,
                  }))}
                />
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={columns}
                  total={[...counts, formatRupiah(total)]}
                  rows={items.map(({ key, name, rentals, units, revenue }) => ({
                    key,
                    cells: [name, rentals, units, formatRupiah(revenue)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Revenue is exported as a number where the table shows formatted text. The items keep
          // the order of the ranking, highest revenue first.
          exportCsv: () => ({
            filename: reportFileName('pendapatan-sewa', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              items.map(({ name, rentals, units, revenue }) => [name, rentals, units, revenue]),
              [...counts, total],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The earlier period is read row by row too, because the chart needs its rent by day and the count
 * is compared as well; a single sum would not do.
 */
async function loadIncome({ db, range, previous }: ReportLoaderContext) {
  return {
    rows: await loadEarnedRentals(db, range.from, range.to),
    before: await loadEarnedRentals(db, previous.from, previous.to),
  }
}
