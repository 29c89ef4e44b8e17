/*
 * Shows what is left of each product's sales after its cost, leaving out the bank types.
 * loadPpobMargin delivers one row per type and product name, largest margin first, and that order
 * carries through to the chart, the table and the CSV. marginTotals serves twice: over all rows
 * for the headline figures, and over a single row for the rate beside each bar.
 */
import { formatRupiah } from '../../../core/format/money'
import type { Locale } from '../../../i18n/locale'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { marginText } from '../../../reports/maths/number-texts'
import { typeLabel } from '../konter-looks'
import { type KonterMarginRow, marginTotals } from './konter-figures'
import { loadPpobMargin, marginKey } from './konter-report-store'

/**
 * Limits the chart alone. With 12 products, 10 get a bar, while the table, the totals and the CSV
 * still cover all 12.
 */
const CHARTED = 10

/** What phone credit, packages, tokens and bills leave, product by product. */
export function KonterMarginReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadMargins)
  // The query turns a missing product name into an empty string, so `||` is needed here; `??`
  // would let the empty label through. Such rows are shown under the name of their type.
  const labelOf = ({ name, type }: KonterMarginRow) => name || typeLabel(t, type)
  return (
    <ReportScaffold
      report={report}
      title={t('rk.margin.title')}
      description={t('rk.margin.intro')}
      emptyText={t('rk.margin.empty')}
    >
      {(rows, { range }) => {
        // Computed before the empty check because the check uses its count; for an empty list the
        // sums are 0 and the rate is null.
        const totals = marginTotals(rows)
        // Each row stands for at least one transaction, so a count of 0 means there are no rows.
        // Sales of 0 do not end the report.
        if (totals.count === 0) return null
        // The overall rate is total margin over total sales, not the mean of the product rates:
        // margins of 8 on 100 and 1 on 300 give 9 / 400 = 0.0225, where the mean would be about
        // 0.042. The chart takes the first rows without sorting, so it relies on the loader's
        // order. Rows are keyed by marginKey, since the same product name can occur under two
        // types.
        return {
          kpis: [
            {
              key: 'margin',
              label: t('rk.margin.kpi.margin'),
              value: formatRupiah(totals.margin),
              sub: t('rk.margin.kpi.marginSub', { rate: rateText(totals.rate, locale) }),
              tone: 'success',
              wide: true,
            },
            {
              key: 'sales',
              label: t('rk.margin.kpi.sales'),
              value: formatRupiah(totals.sales),
              sub: t('rk.countSub', { count: totals.count }),
            },
            {
              key: 'cost',
              label: t('rk.margin.kpi.cost'),
              value: formatRupiah(totals.cost),
              sub: t('rk.margin.kpi.costSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rk.margin.chartTitle')} note={t('rk.margin.chartNote')}>
                <HBarList
                  items={rows.slice(0, CHARTED).map((row) => ({
                    key: marginKey(row),
                    label: labelOf(row),
                    sub: t('rk.margin.itemSub', {
                      count: row.count,
                      rate: rateText(marginTotals([row]).rate, locale),
                    }),
                    value: row.margin,
                  }))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rk.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'n', label: t('rk.col.product'), flex: 1.8 },
                    { key: 'c', label: t('rk.col.count') },
                    { key: 's', label: t('rk.col.sales'), flex: 1.4 },
                    { key: 'm', label: t('rk.col.margin'), flex: 1.3 },
                  ]}
                  rows={rows.map((row) => ({
                    key: marginKey(row),
                    cells: [labelOf(row), row.count, formatRupiah(row.sales), formatRupiah(row.margin)],
                  }))}
                  total={[
                    t('rs.total'),
                    totals.count,
                    formatRupiah(totals.sales),
                    formatRupiah(totals.margin),
                  ]}
                />
              </ReportSection>
            </>
          ),
          // Type and product have columns of their own, so an unnamed product keeps an empty name
          // here and is not given the type's label as on screen. The empty string in the total row
          // fills the product column; without it the sums would shift one column to the left. Cost
          // is listed too, which the table leaves out.
          exportCsv: () => ({
            filename: reportFileName('konter-margin-ppob', range),
            csv: tableToCsv(
              [
                t('rk.col.type'),
                t('rk.col.product'),
                t('rk.col.count'),
                t('rk.col.sales'),
                t('rk.col.cost'),
                t('rk.col.margin'),
              ],
              rows.map(({ type, name, count, sales, cost, margin }) => [
                typeLabel(t, type),
                name,
                count,
                sales,
                cost,
                margin,
              ]),
              [t('rs.total'), '', totals.count, totals.sales, totals.cost, totals.margin],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Returns the rows as they are; the totals are derived during rendering.
 */
const loadMargins = ({ db, range }: ReportLoaderContext) => loadPpobMargin(db, range.from, range.to)

/**
 * Tests for null and not for a falsy value, so a rate of 0 is still written as a rate, and only a
 * row without sales shows a dash.
 */
const rateText = (rate: number | null, locale: Locale) => (rate === null ? '-' : marginText(rate, locale))
