/*
 * Shows what the goods on hand have cost, what they would sell for and the profit between the two,
 * as a snapshot without a period. The hook loads the stock items and has them summed up before
 * anything is drawn; the render function then only labels and lays out the result. Table and CSV
 * are built from the same labelled rows and the same totals, so they agree with each other. The
 * donut takes a narrower set, the categories that have a cost.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT, useTerm } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { useSnapshot } from '../../frame/use-report-data'
import { shareText } from '../../maths/number-texts'
import { topWithOthers } from '../../maths/rankings'
import { stockValue } from './stock-figures'
import { loadStockItems } from './stock-line-store'

/** How much money lies in the goods on hand. */
export function StockValueReport() {
  const t = useT()
  const products = useTerm('products')
  const locale = useLocale()
  // The items are summed inside the loader, so the report holds finished totals and categories,
  // and a redraw does not add them up again.
  const report = useSnapshot(async ({ db }) => stockValue(await loadStockItems(db)))
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.stockValue.title')}
      description={t('rr.stockValue.intro')}
      emptyText={t('rr.stockValue.empty')}
    >
      {({ items, cost, sell, potentialProfit, uncosted, categories }) => {
        // No items means no report: null goes to the scaffold in place of a table with nothing but
        // a total of zero.
        if (items === 0) return null
        // The label is settled once, with a translated text for goods without a category, so that
        // table, donut and export name a category alike. The key is left as it came.
        const rows = categories.map((row) => ({ ...row, label: row.name ?? t('rr.noCategory') }))
        // A category without a cost would be a slice of no size. It is left out of the donut alone
        // and still has its row in the table and the export.
        const costed = rows
          .filter((row) => row.cost > 0)
          .map((row) => ({ key: row.key, label: row.label, value: row.cost }))
        // The first costed category, or undefined if nothing has a cost, and then the whole chart
        // section is dropped. Nothing is sorted here, so the spoken label names the largest
        // category only as long as the summary puts it first. Its share is taken of the total
        // cost: 30_000 of 120_000 is a quarter.
        const [top] = costed
        // A potential profit of exactly zero still gets the success tone; danger begins below
        // zero.
        return {
          kpis: [
            {
              key: 'cost',
              label: t('rr.stockValue.cost'),
              value: formatRupiah(cost),
              sub: t('rr.stockValue.costSub'),
            },
            {
              key: 'sell',
              label: t('rr.stockValue.sell'),
              value: formatRupiah(sell),
              sub: t('rr.stockValue.sellSub'),
            },
            {
              key: 'profit',
              label: t('rr.stockValue.profit'),
              value: formatRupiah(potentialProfit),
              sub: t('rr.stockValue.profitSub'),
              tone: potentialProfit < 0 ? 'danger' : 'success',
            },
            {
              key: 'items',
              label: t('rr.stockValue.items'),
              value: String(items),
              sub: t('rr.itemsCount', { count: items }),
            },
          ],
          sections: (
            <>
              {top && (
                <ReportSection title={t('rr.stockValue.chartTitle')} note={t('rr.stockValue.chartNote')}>
                  <DonutChart
                    slices={topWithOthers(costed, 7, t('rs.others'))}
                    format={formatRupiah}
                    centerLabel={t('rr.stockValue.centerLabel')}
                    accessibilityLabel={t('rr.stockValue.a11y', {
                      total: formatRupiah(cost),
                      top: top.label,
                      share: shareText(top.value, cost, locale),
                    })}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rr.stockValue.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'category', label: t('rr.stockValue.col.category'), flex: 1.6 },
                    { key: 'items', label: t('rr.stockValue.col.items'), flex: 0.8 },
                    { key: 'cost', label: t('rr.col.capital'), flex: 1.3 },
                    { key: 'sell', label: t('rr.stockValue.sell'), flex: 1.3 },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.key,
                    cells: [row.label, row.items, formatRupiah(row.cost), formatRupiah(row.sell)],
                  }))}
                  total={[t('rs.total'), items, formatRupiah(cost), formatRupiah(sell)]}
                />
                {uncosted > 0 && (
                  <ReportNote text={t('rr.stockValue.noCost', { count: uncosted, products })} />
                )}
              </ReportSection>
            </>
          ),
          // Exports the loaded snapshot without reading the database again, so the file matches
          // the screen. Amounts go out as plain numbers, and the totals follow as a row of their
          // own in the order of the headings.
          exportCsv: () => ({
            filename: snapshotFileName('nilai-persediaan'),
            csv: tableToCsv(
              [
                t('rr.stockValue.col.category'),
                t('rr.stockValue.col.items'),
                t('rr.stockValue.cost'),
                t('rr.stockValue.sell'),
              ],
              rows.map((row) => [row.label, row.items, row.cost, row.sell]),
              [t('rs.total'), items, cost, sell],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}
