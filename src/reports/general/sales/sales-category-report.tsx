/*
 * Shows what each product category earned in a period, as KPI cards, a donut chart, a table and a
 * CSV export. The loaded rows are reshaped once into categories with a key, a label and a value,
 * the form the chart takes, while quantity and orders ride along for the table and the export.
 * Total and shares are worked out from that full list, before it is shortened for the chart.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useReportData } from '../../frame/use-report-data'
import { shareText } from '../../maths/number-texts'
import { topWithOthers } from '../../maths/rankings'
import { loadCategorySales } from './sold-goods-store'

/** Which categories bring in the revenue. */
export function SalesCategoryReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadCategorySales(db, range.from, range.to))
  return (
    <ReportScaffold
      report={report}
      title={t('rc.salesCategory.title')}
      description={t('rc.salesCategory.intro')}
    >
      {(rows, { range }) => {
        // Goods without a category come with a null id and are listed under the key "none". The
        // name has its own fallback, so a row that has an id but no name still gets a readable
        // label.
        const categories = rows.map(({ id, name, revenue, qty, orders }) => ({
          key: id ?? 'none',
          label: name ?? t('report.noCategory'),
          value: revenue,
          qty,
          orders,
        }))
        // The first row is presented as the top category, so loadCategorySales has to deliver the
        // highest revenue first; nothing is sorted here.
        const [top] = categories
        if (!top) return null
        // Summed over all categories, so a share means the same in the card, the chart's spoken
        // label and the export: 300000 out of 1200000 is a quarter, however many slices are drawn.
        const total = sumOf(categories, 'value')
        const share = shareText(top.value, total, locale)
        // The donut's slices go through topWithOthers with a limit of 7 and a label for the
        // others, while the table lists each category. The count in the card and in the
        // accessibility label is that of the full list. The table's total row has an empty cell
        // for the quantity, which keeps the revenue total in the third column.
        return {
          kpis: [
            { key: 'total', label: t('rc.salesCategory.total'), value: formatRupiah(total), wide: true },
            { key: 'top', label: t('rc.salesCategory.top'), value: top.label, sub: share },
            { key: 'count', label: t('rc.salesCategory.count'), value: String(categories.length) },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.salesCategory.chartTitle')}>
                <DonutChart
                  slices={topWithOthers(categories, 7, t('rs.others'))}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rc.salesCategory.a11y', {
                    top: top.label,
                    share,
                    count: categories.length,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rc.salesCategory.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'category', label: t('rc.salesCategory.col.category') },
                    { key: 'qty', label: t('rc.salesCategory.col.qty') },
                    { key: 'revenue', label: t('rc.salesCategory.col.revenue'), flex: 1.5 },
                  ]}
                  rows={categories.map(({ key, label, qty, value }) => ({
                    key,
                    cells: [label, formatQty(qty, locale), formatRupiah(value)],
                  }))}
                  total={[t('rs.total'), '', formatRupiah(total)]}
                />
              </ReportSection>
            </>
          ),
          // The names double as endings of the translation keys, and as const keeps them literal
          // for the type check. Their order must match the cells below. Quantity and revenue are
          // exported unformatted, and the two nulls in the total row hold the places of quantity
          // and orders, so that the revenue total stays under its heading.
          exportCsv: () => ({
            filename: reportFileName('kategori', range),
            csv: tableToCsv(
              [
                ...(['category', 'qty', 'orders', 'revenue'] as const).map((name) =>
                  t(`rc.salesCategory.col.${name}`),
                ),
                t('rs.col.share'),
              ],
              categories.map(({ label, qty, orders, value }) => [
                label,
                qty,
                orders,
                value,
                shareText(value, total, locale),
              ]),
              [t('rs.total'), null, null, total, '100%'],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
