/*
 * Reports the expenses of a period by category and over time. Two periods are loaded, the earlier
 * one just to show the change of the total. The categories become slices that feed the donut, the
 * table and the CSV, while the days go through amountBars to become the bar chart. All shares are
 * taken of the same total that the key figure shows.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { DonutChart } from '../../charts/donut-chart'
import { reportFileName } from '../../frame/report-file'
import { elapsedDays, wholeDays } from '../../frame/report-period'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { averageOf, shareText } from '../../maths/number-texts'
import { amountBars } from '../../maths/trend'
import { loadExpenses } from './finance-store'

/** Where the money went, and when. */
export function ExpensesReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  const report = useReportData(async ({ db, range, previous, offsetMs }) => {
    // Only the period of comparison is passed through wholeDays; the chosen range is used as it
    // stands. Of the earlier result nothing but the total is read.
    const before = wholeDays(previous)
    return {
      spent: await loadExpenses(db, range.from, range.to, offsetMs),
      before: await loadExpenses(db, before.from, before.to, offsetMs),
    }
  })
  return (
    <ReportScaffold
      report={report}
      title={t('rc.expenses.title')}
      description={t('rc.expenses.intro')}
      emptyText={t('rc.expenses.none')}
    >
      {({ spent, before }, when) => {
        const slices = spent.byCategory.map(({ category, count, amount }) => ({
          key: category,
          label: t(`expense.category.${category}`),
          value: amount,
          count,
          sub: t('rc.expenses.notes', { count }),
        }))
        // The first category stands for the largest in the chart description. No sorting happens
        // here, so this rests on the order of `byCategory`. Without a category there is nothing to
        // report.
        const [top] = slices
        if (!top) return null
        const total = formatRupiah(spent.total)
        // Returns a text in the user's locale, so it is for display and export and not for further
        // sums. 25,000 out of 100,000 is a quarter.
        const shareOf = (amount: number) => shareText(amount, spent.total, locale)
        // amountBars also decides which unit of time a bar covers. The heading above the chart is
        // built from that unit and has to change with it.
        const { unit, bars } = amountBars(spent.days, when, locale)
        // Shared by the table and the CSV heading. The cells of both are written by position, so a
        // new or moved column needs the same change in the rows and in both totals.
        const columns = [
          { key: 'category', label: t('rc.expenses.col.category'), flex: 1.6 },
          { key: 'count', label: t('rc.expenses.col.count') },
          { key: 'amount', label: t('rc.expenses.col.amount'), flex: 1.5 },
        ]
        // The daily average divides by the elapsed days of the range, which depend on `now`, and
        // not simply by its length: 300,000 over 10 elapsed days is 30,000 a day.
        return {
          kpis: [
            {
              key: 'total',
              label: t('rc.expenses.total'),
              value: total,
              change: change(spent.total, before.total),
              invert: true,
              wide: true,
            },
            { key: 'count', label: t('rc.expenses.count'), value: String(spent.count) },
            {
              key: 'perDay',
              label: t('rc.expenses.perDay'),
              value: formatRupiah(averageOf(spent.total, elapsedDays(when.range, when.now))),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.expenses.chartTitle')}>
                <DonutChart
                  slices={slices}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rc.expenses.a11y', {
                    top: top.label,
                    share: shareOf(top.value),
                    total,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rc.expenses.trendTitle', { unit: t(`rc.salesTrend.unit.${unit}`) })}>
                <BarChartV2
                  bars={bars}
                  format={formatRupiah}
                  color={toneOf('orange').fg}
                  idle={t('rs.tapBarHint')}
                  accessibilityLabel={t('rc.expenses.trendA11y', { total })}
                />
              </ReportSection>
              <ReportSection title={t('rc.expenses.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={slices.map(({ key, label, count, value }) => ({
                    key,
                    cells: [label, count, formatRupiah(value)],
                  }))}
                  total={[t('rs.total'), spent.count, total]}
                />
              </ReportSection>
            </>
          ),
          // Adds a column of shares that the table on screen lacks, and writes amounts as raw
          // numbers. The closing 100% is fixed text, as every share is taken of spent.total;
          // shares that were rounded one by one need not add up to it exactly.
          exportCsv: () => ({
            filename: reportFileName('pengeluaran', when.range),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rs.col.share')],
              slices.map(({ label, count, value }) => [label, count, value, shareOf(value)]),
              [t('rs.total'), spent.count, spent.total, '100%'],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
