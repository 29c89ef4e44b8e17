/*
 * Ranks the types of counter work by the income they bring. The loader reads one row per type and
 * passes them through feeByType, so the component receives rows already sorted and without empty
 * types, together with their totals. The chart, the table and the CSV keep that order, and all
 * totals come from the same object.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { averageOf } from '../../../reports/maths/number-texts'
import { typeLabel } from '../konter-looks'
import { feeByType } from './konter-figures'
import { loadFeeByType } from './konter-report-store'

/** Which kinds of counter work earn the most. */
export function KonterFeesReport() {
  const t = useT()
  // The report data is the object `{ rows, totals }`, not a bare array, so an empty range still
  // yields an object and has to be recognised by its count.
  const report = useReportData(loadFees)
  return (
    <ReportScaffold
      report={report}
      title={t('rk.fees.title')}
      description={t('rk.fees.intro')}
      emptyText={t('rk.empty')}
    >
      {({ rows, totals }, { range }) => {
        // feeByType leaves out types with a count of 0, so a zero total means there are no rows
        // either. Returning here also keeps a zero count away from the average below.
        if (totals.count === 0) return null
        // Income is the stored profit, not the fee alone. A withdrawal with fee 5 and profit 5 and
        // a credit sale with fee 0 and profit 8 give an income of 13 from fees of 5, an average of
        // 6.5 over 2 transactions before formatting. The amount column adds `amount`, whereas the
        // daily report's volume prefers the price, so the two can differ for the same range: 590
        // here against 600 there.
        return {
          kpis: [
            {
              key: 'income',
              label: t('rk.fees.kpi.income'),
              value: formatRupiah(totals.profit),
              sub: t('rk.fees.kpi.incomeSub'),
              tone: 'success',
              wide: true,
            },
            {
              key: 'count',
              label: t('rk.kpi.count'),
              value: String(totals.count),
              sub: t('rk.kpi.countSub'),
            },
            {
              key: 'avg',
              label: t('rk.fees.kpi.avg'),
              value: formatRupiah(averageOf(totals.profit, totals.count)),
              sub: t('rk.fees.kpi.avgSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rk.fees.chartTitle')} note={t('rk.fees.chartNote')}>
                <HBarList
                  items={rows.map(({ type, count, profit }) => ({
                    key: type,
                    label: typeLabel(t, type),
                    sub: t('rk.countSub', { count }),
                    value: profit,
                  }))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rk.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'n', label: t('rk.col.type'), flex: 1.6 },
                    { key: 'c', label: t('rk.col.count') },
                    { key: 'a', label: t('rk.col.amount'), flex: 1.5 },
                    { key: 'p', label: t('rk.col.income'), flex: 1.4 },
                  ]}
                  rows={rows.map(({ type, count, amount, profit }) => ({
                    key: type,
                    cells: [typeLabel(t, type), count, formatRupiah(amount), formatRupiah(profit)],
                  }))}
                  total={[
                    t('rs.total'),
                    totals.count,
                    formatRupiah(totals.amount),
                    formatRupiah(totals.profit),
                  ]}
                />
              </ReportSection>
            </>
          ),
          // The export has a fee column that the table on screen lacks. Header, rows and total
          // each list five values, and a column added to one must be added to all three at the
          // same place.
          exportCsv: () => ({
            filename: reportFileName('konter-pendapatan', range),
            csv: tableToCsv(
              [t('rk.col.type'), t('rk.col.count'), t('rk.col.amount'), t('rk.col.fee'), t('rk.col.income')],
              rows.map(({ type, count, amount, fee, profit }) => [
                typeLabel(t, type),
                count,
                amount,
                fee,
                profit,
              ]),
              [t('rs.total'), totals.count, totals.amount, totals.fee, totals.profit],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Sorting and totalling happen in the loader, so they run when data is loaded and not again on
 * each render. keepEmpty stays at its default of false, which drops unused types.
 */
const loadFees = async ({ db, range }: ReportLoaderContext) =>
  feeByType(await loadFeeByType(db, range.from, range.to))
