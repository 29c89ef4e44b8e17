/*
 * Shows how a period's sales divide over the units the goods were sold in. The loaded rows are
 * grouped twice: by product for the headline figures, table and export, and by unit for the bars.
 * The table and the export share one flattened list of lines, so they hold the same lines in the
 * same order.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { quantityText, shareText } from '../../../reports/maths/number-texts'
import { bigUnitShare, revenueByUnit, unitSalesByProduct } from './building-figures'
import { loadUnitSales } from './building-report-store'

export function UnitSalesReport() {
  const t = useT()
  // Needed for the quantity and share texts; the rupiah amounts are formatted without it.
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadUnitSales(db, range.from, range.to))

  return (
    <ReportScaffold
      report={report}
      title={t('rb.units.title')}
      description={t('rb.units.intro')}
      emptyText={t('rb.units.empty')}
    >
      {(rows, { range }) => {
        const products = unitSalesByProduct(rows)
        // Leaves early, so everything below can count on at least one product.
        if (products.length === 0) return null
        // Serves both the headline figure and the table's total row, which keeps the two equal.
        const revenue = sumOf(products, 'revenue')
        // Gives a product one line per unit: sold in two units, it yields the keys `id 0` and `id
        // 1`, since the product's id alone would repeat. Name and base unit are copied down so
        // that each line can be printed by itself, and they come after the spread so that they win
        // over fields of the same name.
        const lines = products.flatMap(({ productId, name, baseUnit, units }) =>
          units.map((line, index) => ({ ...line, key: `${productId} ${index}`, name, baseUnit })),
        )
        // The table's total row leaves both quantity cells blank, because its lines can be in
        // different units and only revenue can be added across them.
        return {
          kpis: [
            { key: 'revenue', label: t('rb.units.kpi.revenue'), value: formatRupiah(revenue), wide: true },
            { key: 'products', label: t('rb.units.kpi.products'), value: String(products.length) },
            {
              key: 'big',
              label: t('rb.units.kpi.big'),
              value: shareText(bigUnitShare(products), 1, locale),
              sub: t('rb.units.kpi.bigSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rb.units.byUnit')}>
                <HBarList
                  items={revenueByUnit(rows).map((row) => ({
                    key: row.unit,
                    label: row.unit,
                    sub: t('rb.units.byUnitSub', { count: row.lines }),
                    value: row.revenue,
                  }))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rb.units.table')}>
                <DataTable
                  columns={[
                    { key: 'product', label: t('rb.units.col.product'), flex: 1.8 },
                    { key: 'qty', label: t('rb.units.col.qty'), flex: 1.1 },
                    { key: 'base', label: t('rb.units.col.base'), flex: 1.1 },
                    { key: 'revenue', label: t('rb.units.col.revenue'), flex: 1.3 },
                  ]}
                  rows={lines.map((line) => ({
                    key: line.key,
                    cells: [
                      line.name,
                      quantityText(line.qty, line.unit, locale),
                      quantityText(line.baseQty, line.baseUnit, locale),
                      formatRupiah(line.revenue),
                    ],
                  }))}
                  total={[t('rs.total'), '', '', formatRupiah(revenue)]}
                />
              </ReportSection>
            </>
          ),
          // Unlike in the table, the sold quantity is a bare number with its unit in a separate
          // column. The base quantity stays a text that includes its unit.
          exportCsv: () => ({
            filename: reportFileName('penjualan-per-satuan', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((column) => t(`rb.units.col.${column}`)),
              lines.map((line) => [
                line.name,
                line.unit,
                line.qty,
                quantityText(line.baseQty, line.baseUnit, locale),
                line.revenue,
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The order must match the cells of each exported line. Each name is also the end of a translation
 * key, so a new column needs a cell and a text as well.
 */
const CSV_COLUMNS = ['product', 'unit', 'qty', 'base', 'revenue'] as const
