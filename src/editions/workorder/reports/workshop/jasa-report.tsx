/*
 * Ranks the labour sold in a period by revenue or by quantity, with key figures, bars, a full
 * table and a CSV export. The loader gives the list by revenue; the chosen measure only reorders a
 * copy of it for the bars and the table. The key figures and the export stay on the loaded order.
 */
import { useState } from 'react'
import { formatQty, roundQty } from '../../../../catalog/products/quantities'
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { shareText } from '../../../../reports/maths/number-texts'
import { loadJasaRows } from '../sold-lines-store'
import { rankedBy, type SoldMeasure, SoldRanking } from '../sold-ranking'

/** The labour that is sold most. */
export function BengkelJasaReport() {
  const t = useT()
  const locale = useLocale()
  const [measure, setMeasure] = useState<SoldMeasure>('revenue')
  // The measure is not part of the query: switching it sorts the rows already loaded.
  const report = useReportData(({ db, range }) => loadJasaRows(db, range))
  const count = (qty: number) => formatQty(qty, locale)
  return (
    <ReportScaffold
      report={report}
      title={t('rbk.jasa.title')}
      description={t('rbk.jasa.intro')}
      emptyText={t('rbk.jasa.empty')}
    >
      {(list, { range }) => {
        // The first row has the highest revenue, so the top seller and its share stay the same
        // when the reader ranks by quantity.
        const [top] = list
        if (!top) return null
        // The sort is stable, so equal quantities keep their order by revenue: of two items sold 4
        // times, the one with 90,000 stays above the one with 50,000.
        const ranked = rankedBy(list, measure)
        // Quantities can be fractions, and their sum is rounded again because adding them can
        // bring back stray decimals, as 0.1 + 0.2 does.
        const [revenue, qty] = [sumOf(list, 'revenue'), roundQty(sumOf(list, 'qty'))]
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rbk.jasa.revenue'),
              value: formatRupiah(revenue),
              sub: t('rbk.jasa.revenueSub'),
              wide: true,
            },
            { key: 'qty', label: t('rbk.jasa.qty'), value: count(qty), sub: t('rbk.jasa.qtySub') },
            {
              key: 'top',
              label: t('rbk.jasa.top'),
              value: top.name,
              sub: shareText(top.revenue, revenue, locale),
            },
          ],
          sections: (
            <>
              <SoldRanking
                title={t('rbk.jasa.rankTitle')}
                ranked={ranked}
                measure={measure}
                onMeasureChange={setMeasure}
                labelOf={(value) => t(`rbk.sort.${value}`)}
                subOf={(item) => t('rbk.jasa.sub', { qty: count(item.qty), orders: item.orders })}
                qtyOf={(item) => count(item.qty)}
              />
              <ReportSection title={t('rbk.tableTitle')}>
                <DataTable
                  columns={(['name', 'qty', 'revenue'] as const).map((key) => ({
                    key,
                    label: t(`rbk.col.${key}`),
                  }))}
                  rows={ranked.map((item) => ({
                    key: item.key,
                    cells: [item.name, count(item.qty), formatRupiah(item.revenue)],
                  }))}
                  total={[t('rs.total'), count(qty), formatRupiah(revenue)]}
                />
              </ReportSection>
            </>
          ),
          // Plain numbers in the order of revenue, whatever measure is on screen. The total leaves
          // the orders blank: an order with two kinds of labour counts once in each row, so their
          // sum would count it twice.
          exportCsv: () => ({
            filename: reportFileName('jasa-terlaris', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(`rbk.col.${key}`)),
              list.map((item) => CSV_COLUMNS.map((key) => item[key])),
              [t('rs.total'), qty, '', revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Each key is both a field of the row and the end of a translation key, so headers and cells
 * follow this order by themselves. The total row is written by hand and has to be kept in step.
 */
const CSV_COLUMNS = ['name', 'qty', 'orders', 'revenue'] as const
