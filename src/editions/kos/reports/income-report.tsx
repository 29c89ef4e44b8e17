/*
 * Loads two lists for the chosen range, the payments on bills and the bills themselves, and hands
 * them to a single render callback. There they are folded into months and two totals, and the
 * figures, the chart, the table and the CSV file draw on these, so screen and export agree.
 * Payments are dated by when they came in and bills by when their period begins, so the two
 * amounts of one month need not concern the same bills.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { roundSum, sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { monthLabel } from '../billing/period-texts'
import { collectionRate, incomeByMonth } from './kos-figures'
import { loadKosBilled, loadKosIncome } from './kos-report-store'

/** The rent that was billed and that came in, month by month. */
export function KosIncomeReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(async ({ db, range }) => ({
    income: await loadKosIncome(db, range),
    bills: await loadKosBilled(db, range),
  }))

  return (
    <ReportScaffold
      report={report}
      title={t('rk.inc.title')}
      description={t('rk.inc.intro')}
      emptyText={t('rk.inc.empty')}
    >
      {({ income, bills }, { range, now }) => {
        // One list alone is enough for a report: a payment in April may settle a bill of March,
        // and then a range of April can hold income without any bill.
        if (income.length === 0 && bills.length === 0) return null
        const months = incomeByMonth(income, bills, range, now).map((month) => ({
          ...month,
          label: monthLabel(month.start, locale),
        }))
        // A payment on a partly refunded order is scaled down and may be a fraction, so the sum is
        // rounded once, at the end. Bill totals come straight from their column.
        const collected = roundSum(sumOf(income, 'amount'))
        const billed = sumOf(bills, 'amount')
        // The table and the CSV header share these columns; the cells below must keep their order:
        // month, billed, collected.
        const columns = [
          { key: 'month', label: t('rk.col.month'), flex: 1.2 },
          { key: 'billed', label: t('rk.col.billed'), flex: 1.4 },
          { key: 'collected', label: t('rk.col.collected'), flex: 1.4 },
        ]
        // The rate comes from the bills alone and is not `collected` over `billed`. With 1,000,000
        // billed in April and 1,000,000 of March rent paid in April, `collected` is 1,000,000
        // while the rate stays 0%.
        return {
          kpis: [
            {
              key: 'collected',
              label: t('rk.inc.kpiCollected'),
              value: formatRupiah(collected),
              sub: t('rk.inc.kpiCollectedSub'),
              wide: true,
            },
            {
              key: 'billed',
              label: t('rk.inc.kpiBilled'),
              value: formatRupiah(billed),
              sub: t('rk.inc.kpiBilledSub'),
            },
            {
              key: 'rate',
              label: t('rk.inc.kpiRate'),
              value: `${collectionRate(bills)}%`,
              sub: t('rk.inc.kpiRateSub'),
            },
          ],
          sections: months.length > 0 && (
            <>
              <ReportSection title={t('rk.inc.chartTitle')} note={t('rk.inc.chartNote')}>
                <BarChartV2
                  bars={months.map((month) => ({
                    label: month.label,
                    detail: month.label,
                    value: month.collected,
                    sub: t('rk.inc.billedSub', { amount: formatRupiah(month.billed) }),
                  }))}
                  format={formatRupiah}
                  accessibilityLabel={t('rk.inc.a11y', { amount: formatRupiah(collected) })}
                />
              </ReportSection>
              <ReportSection title={t('rk.inc.listTitle')}>
                <DataTable
                  columns={columns}
                  rows={months.map((month) => ({
                    key: month.label,
                    cells: [month.label, formatRupiah(month.billed), formatRupiah(month.collected)],
                  }))}
                  total={[t('rs.total'), formatRupiah(billed), formatRupiah(collected)]}
                />
              </ReportSection>
            </>
          ),
          // The file gets plain numbers where the table shows formatted amounts. The last row
          // repeats the totals above, which are not added up from the rounded months.
          exportCsv: () => ({
            filename: reportFileName('pemasukan-kos', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              months.map((month) => [month.label, month.billed, month.collected]),
              [t('rs.total'), billed, collected],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
