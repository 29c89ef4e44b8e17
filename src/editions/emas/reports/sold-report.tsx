/*
 * Shows how much gold was sold in a date range, by weight and by revenue. Rows are loaded and
 * summed per kadar in one step, and the render function makes the cards, the bars and the export
 * from the result. The bars compare weight, with the revenue as text below them.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { formatGrams } from '../sale/gold-weights'
import { gramsCell, summarizeSold } from './gold-figures'
import { loadGoldSold } from './gold-report-store'
import { weightKpi } from './weight-kpi'

/** The grams and the rupiah that were sold of each kadar. */
export function GoldSoldReport() {
  const t = useT()
  const locale = useLocale()
  // Also serves as the format of the bars, which is why their values are passed in milligrams.
  const grams = (mg: number) => formatGrams(mg, locale)
  // The range is that of the report frame; the summary adds the average price per gram to the
  // totals.
  const report = useReportData(async ({ db, range }) => summarizeSold(await loadGoldSold(db, range)))
  return (
    <ReportScaffold
      report={report}
      title={t('rem.sold.title')}
      description={t('rem.sold.intro')}
      emptyText={t('rem.sold.empty')}
    >
      {({ items, pieces, weightMg, revenue, perGram }, { range }) => {
        // A range without sold pieces yields no content, so the cards never show an average of
        // nothing.
        if (pieces === 0) return null
        // The price per gram is total revenue over total weight, not the mean of the kadars. One
        // gram for 1,000,000 and three grams for 1,800,000 give 700,000.
        return {
          kpis: [
            weightKpi(t, grams(weightMg), pieces),
            {
              key: 'revenue',
              label: t('rem.kpi.revenue'),
              value: formatRupiah(revenue),
              sub: t('rem.kpi.revenueSub'),
            },
            {
              key: 'avg',
              label: t('rem.kpi.perGram'),
              value: formatRupiah(perGram),
              sub: t('rem.kpi.perGramSub'),
            },
          ],
          sections: (
            <ReportSection title={t('rem.byKadar')}>
              <HBarList
                format={grams}
                items={items.map((item) => ({
                  key: item.kadar,
                  label: item.kadar,
                  value: item.weightMg,
                  sub: t('rem.soldSub', { count: item.pieces, amount: formatRupiah(item.revenue) }),
                }))}
              />
            </ReportSection>
          ),
          // Weights go out as plain numbers through gramsCell, not as the localized text of the
          // screen. The average per gram is left out of the file.
          exportCsv: () => ({
            filename: reportFileName('emas-terjual', range),
            csv: tableToCsv(
              [t('rem.col.kadar'), t('rem.col.pieces'), t('rem.col.grams'), t('rem.col.rupiah')],
              items.map((item) => [item.kadar, item.pieces, gramsCell(item.weightMg), item.revenue]),
              [t('rs.total'), pieces, gramsCell(weightMg), revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
