/*
 * Sets refills against new containers for one period. The rows are read by loadRefillRows through
 * useReportData, and ReportScaffold passes them to its child function, which runs summarizeRefill
 * once and builds the KPIs, the charts, the table and the CSV export from that one result. Because
 * they share it, the totals agree wherever they appear. The child returns null in place of a
 * report when the summary holds no items.
 */
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { DonutChart } from '../../../../reports/charts/donut-chart'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { shareText } from '../../../../reports/maths/number-texts'
import { summarizeRefill } from './container-figures'
import { loadRefillRows } from './container-report-store'

/** How much was sold against an empty, and how much in a container that was lent. */
export function RefillVsNewReport() {
  const t = useT()
  const locale = useLocale()
  // Both charts format their values with this, since they measure counts of units; rupiah amounts
  // appear beside them as finished text.
  const units = (count: number) => t('ra.units', { count })
  const report = useReportData(({ db, range }) => loadRefillRows(db, range))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.refill.title')}
      description={t('ra.refill.intro')}
      emptyText={t('ra.refill.empty')}
    >
      {(rows, { range }) => {
        // The totals are taken from the summary rather than added up again here, so a change to
        // how sales are counted belongs in summarizeRefill.
        const { items, refillQty, newQty, refillRevenue, newRevenue } = summarizeRefill(rows)
        // The test is on the summarized items, not on the raw rows: rows from which the summary
        // makes no item count as an empty period too.
        if (items.length === 0) return null
        const revenue = refillRevenue + newRevenue
        // Feeds the first two KPIs and the two donut slices. The key is also the end of a text
        // key, so 'fresh' needs both 'ra.refill.kpi.fresh' and 'ra.refill.slice.fresh'; renaming
        // it here means renaming the texts.
        const modes = [
          { key: 'refill', qty: refillQty, amount: formatRupiah(refillRevenue) },
          { key: 'fresh', qty: newQty, amount: formatRupiah(newRevenue) },
        ] as const
        // The order is binding: the cells and the total row of the table, and the rows of the CSV,
        // are matched to these columns by position. The labels serve as the CSV header as well.
        const columns = [
          { key: 'name', label: t('ra.refill.col.name'), flex: 1.8 },
          { key: 'refill', label: t('ra.refill.col.refill') },
          { key: 'fresh', label: t('ra.refill.col.fresh') },
          { key: 'revenue', label: t('ra.refill.col.revenue'), flex: 1.4 },
        ]
        // The share is one of quantity, not of money: 30 refills and 10 new ones are passed on as
        // 30 of 40. The donut is cut by quantity too, with the revenue only as its subtext.
        return {
          kpis: [
            ...modes.map(({ key, qty, amount }) => ({
              key,
              label: t(`ra.refill.kpi.${key}`),
              value: String(qty),
              sub: t('ra.refill.kpi.sub', { revenue: amount }),
            })),
            {
              key: 'share',
              label: t('ra.refill.kpi.share'),
              value: shareText(refillQty, refillQty + newQty, locale),
              sub: t('ra.refill.kpi.shareSub'),
            },
            {
              key: 'total',
              label: t('ra.refill.kpi.total'),
              value: formatRupiah(revenue),
              sub: t('ra.refill.kpi.totalSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.refill.chartTitle')}>
                <DonutChart
                  slices={modes.map(({ key, qty, amount }) => ({
                    key,
                    label: t(`ra.refill.slice.${key}`),
                    value: qty,
                    sub: amount,
                  }))}
                  format={units}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('ra.refill.a11y', { refill: refillQty, fresh: newQty })}
                />
              </ReportSection>
              <ReportSection title={t('ra.refill.itemsTitle')}>
                <HBarList
                  items={items.map((item) => ({
                    key: item.productId,
                    label: item.name,
                    sub: t('ra.refill.itemSub', { refill: item.refillQty, fresh: item.newQty }),
                    value: item.refillQty + item.newQty,
                  }))}
                  format={units}
                />
                <DataTable
                  columns={columns}
                  rows={items.map((item) => ({
                    key: item.productId,
                    cells: [
                      item.name,
                      item.refillQty,
                      item.newQty,
                      formatRupiah(item.refillRevenue + item.newRevenue),
                    ],
                  }))}
                  total={[t('rs.total'), refillQty, newQty, formatRupiah(revenue)]}
                />
              </ReportSection>
            </>
          ),
          // Revenue goes out as a plain number here, not through formatRupiah as in the table, so
          // that a spreadsheet can calculate with it.
          exportCsv: () => ({
            filename: reportFileName('isi-ulang-vs-baru', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              items.map((item) => [
                item.name,
                item.refillQty,
                item.newQty,
                item.refillRevenue + item.newRevenue,
              ]),
              [t('rs.total'), refillQty, newQty, revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
