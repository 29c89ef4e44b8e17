/*
 * Shows turnover and days of stock for each drug class, as key figures, a bar chart, a table and a
 * CSV export. `loadTurnover` reads sales and stock and hands them to `classTurnover`; the
 * component then turns the result into one list of rows with both raw numbers and display texts.
 * The screen parts take the texts and the export takes the numbers, so both show the same classes
 * in the same order.
 */
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import { tableToCsv } from '../../platform/files/csv'
import { DataTable } from '../cards/data-table'
import { ReportSection } from '../cards/report-section'
import { HBarList } from '../charts/h-bar-list'
import { reportFileName } from '../frame/report-file'
import { elapsedDays } from '../frame/report-period'
import { ReportScaffold } from '../frame/report-scaffold'
import { sumOf } from '../frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../frame/use-report-data'
import { classTurnover } from './pharmacy-figures'
import { loadClassSales, loadClassStock, sinceFirstSale } from './pharmacy-store'

/** How fast the stock of each drug class sells. */
export function ObatClassTurnoverReport() {
  const t = useT()
  const locale = useLocale()
  // The loader is defined at module level, so the same function is passed on every render.
  const report = useReportData(loadTurnover)

  return (
    <ReportScaffold report={report} title={t('ro.class.title')} description={t('ro.class.intro')}>
      {(classes, { range }) => {
        // Without classes there is nothing to sum or draw, so no content is built.
        if (classes.length === 0) return null
        // The raw fields stay in the row beside their texts, because the sums and the export need
        // numbers. Products without a class share the key "none". A null turnover or number of
        // days is shown as a dash, which keeps it apart from a real 0. Each class needs a
        // dictionary text under `obat.class.`, as its label is looked up by that name.
        const rows = classes.map((row) => ({
          ...row,
          key: row.drugClass ?? 'none',
          label: t(row.drugClass ? `obat.class.${row.drugClass}` : 'ro.class.none'),
          times: row.turnover === null ? '–' : `${formatQty(row.turnover, locale)}×`,
          days: row.daysOfStock === null ? '–' : t('ro.class.days', { count: row.daysOfStock }),
        }))
        // Only the chart leaves out classes without revenue. In the table and the export they
        // remain, since their stock still ties up money.
        const sold = rows.filter(({ revenue }) => revenue > 0)
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('ro.class.revenue'),
              value: formatRupiah(sumOf(rows, 'revenue')),
              wide: true,
            },
            { key: 'stock', label: t('ro.class.stock'), value: formatRupiah(sumOf(rows, 'stockValue')) },
          ],
          sections: (
            <>
              {sold.length > 0 && (
                <ReportSection title={t('ro.class.chartTitle')} note={t('ro.class.chartNote')}>
                  <HBarList
                    format={formatRupiah}
                    items={sold.map(({ key, label, revenue, times, days }) => ({
                      key,
                      label,
                      value: revenue,
                      sub: t('ro.class.turnSub', { times, days }),
                    }))}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('ro.class.tableTitle')} note={t('ro.class.tableNote')}>
                <DataTable
                  columns={[
                    { key: 'class', label: t('obat.class'), flex: 1.6 },
                    { key: 'stock', label: t('ro.class.stock'), flex: 1.3 },
                    { key: 'turns', label: t('ro.class.turnover'), flex: 0.9 },
                    { key: 'lasts', label: t('ro.class.daysCol') },
                  ]}
                  rows={rows.map(({ key, label, stockValue, times, days }) => ({
                    key,
                    cells: [label, formatRupiah(stockValue), times, days],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Built only when the export is asked for. The cells follow the order of the headings
          // above them, so a new column has to be added to both lists. Turnover and days go out as
          // numbers or null, without the dash, the "×" or the wording of the screen.
          exportCsv: () => ({
            filename: reportFileName('perputaran-golongan', range),
            csv: tableToCsv(
              [
                t('obat.class'),
                t('ro.class.revenue'),
                t('ro.class.cogs'),
                t('ro.class.stock'),
                t('ro.class.turnover'),
                t('ro.class.daysCol'),
              ],
              rows.map((row) => [
                row.label,
                row.revenue,
                row.cogs,
                row.stockValue,
                row.turnover,
                row.daysOfStock,
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Sales are read for the chosen range, but stock is read without one. The days that turnover is
 * measured over come from the range as `sinceFirstSale` returns it, counted up to `now`, and not
 * straight from the chosen range.
 */
async function loadTurnover({ db, range, now }: ReportLoaderContext) {
  return classTurnover(
    await loadClassSales(db, range.from, range.to),
    await loadClassStock(db),
    elapsedDays(await sinceFirstSale(db, range), now),
  )
}
