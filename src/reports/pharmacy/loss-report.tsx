/*
 * Shows the stock written off as expired in a period, beside the total of the period before.
 * `loadLosses` runs the same read and the same sums for both periods but keeps only the total of
 * the earlier one. The component draws key figures, a chart and a table from the items and offers
 * them as CSV.
 */
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import { tableToCsv } from '../../platform/files/csv'
import { useTones } from '../../theme/tokens'
import { DataTable } from '../cards/data-table'
import { ReportSection } from '../cards/report-section'
import { HBarList } from '../charts/h-bar-list'
import { reportFileName } from '../frame/report-file'
import { ReportScaffold } from '../frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../frame/use-report-data'
import { quantityText } from '../maths/number-texts'
import { expiryLoss } from './pharmacy-figures'
import { loadExpiryLoss } from './pharmacy-store'

/** What was written off as expired. */
export function ObatLossReport() {
  const t = useT()
  const locale = useLocale()
  const color = useTones()('pink').fg
  const report = useReportData(loadLosses)
  // Quantity and unit as one text, shared by the chart and the table so that they read alike.
  const amountOf = ({ qty, unit }: { qty: number; unit: string }) => quantityText(qty, unit, locale)
  // Used by the table and for the headings of the export. The cells, the total row and the CSV
  // rows are matched to it by position, so a change of order has to be made in all of them.
  const columns = [
    { key: 'item', label: t('rr.col.item') },
    { key: 'qty', label: t('ro.col.qty') },
    { key: 'value', label: t('ro.col.value'), flex: 1.3 },
  ]

  return (
    <ReportScaffold
      report={report}
      title={t('ro.loss.title')}
      description={t('ro.loss.intro')}
      emptyText={t('ro.loss.empty')}
    >
      {({ items, totalValue, totalQty, count, before }, { range }) => {
        // The number of write-offs decides, not their value: goods written off at a value of 0
        // still show. A loss in the earlier period alone does not bring up the report.
        if (count === 0) return null
        // The chart takes the first ten items in the order they were loaded, but its total is that
        // of all items. With twelve items, two are therefore missing from the bars and still
        // counted in the total. The table lists all twelve.
        return {
          kpis: [
            {
              key: 'total',
              label: t('ro.loss.total'),
              value: formatRupiah(totalValue),
              sub: t('ro.loss.before', { amount: formatRupiah(before) }),
              tone: totalValue > 0 ? 'danger' : undefined,
              wide: true,
            },
            {
              key: 'items',
              label: t('ro.loss.items'),
              value: String(items.length),
              sub: t('ro.loss.writeOffs', { count }),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('ro.loss.chartTitle')} note={t('ro.loss.chartNote')}>
                <HBarList
                  items={items
                    .slice(0, 10)
                    .map((item) => ({ ...item, label: item.name, sub: amountOf(item) }))}
                  total={totalValue}
                  format={formatRupiah}
                  color={color}
                />
              </ReportSection>
              <ReportSection title={t('ro.loss.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={items.map((item) => ({
                    key: item.key,
                    cells: [item.name, amountOf(item), formatRupiah(item.value)],
                  }))}
                  total={[t('ro.total'), formatQty(totalQty, locale), formatRupiah(totalValue)]}
                />
              </ReportSection>
            </>
          ),
          // All items are exported, not just the ten in the chart, and without a total row.
          // Quantity and value are plain numbers, so the unit is not in the file.
          exportCsv: () => ({
            filename: reportFileName('kerugian-kedaluwarsa', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              items.map(({ name, qty, value }) => [name, qty, value]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The earlier period is read with the bounds of `wholePrevious`. It is added after the spread
 * under a name of its own, so it does not replace the `totalValue` of the current period.
 */
async function loadLosses({ db, range, wholePrevious }: ReportLoaderContext) {
  const losses = expiryLoss(await loadExpiryLoss(db, range.from, range.to))
  const before = expiryLoss(await loadExpiryLoss(db, wholePrevious.from, wholePrevious.to))
  return { ...losses, before: before.totalValue }
}
