/*
 * Shows what the making fees of sold gold brought in after discounts, with stones beside it. The
 * loader reads the sales of the range and sums them per kadar, and the render function builds
 * cards, bars and CSV from that summary. All amounts are in rupiah; this report shows no weights.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { summarizeMaking } from './gold-figures'
import { loadGoldMaking } from './gold-report-store'

/** What the sold pieces brought beyond the gold itself. */
export function GoldMakingReport() {
  const t = useT()
  // The query may give a kadar several times over a long range, so its rows must pass through
  // summarizeMaking before they are shown.
  const report = useReportData(async ({ db, range }) => summarizeMaking(await loadGoldMaking(db, range)))
  return (
    <ReportScaffold
      report={report}
      title={t('rem.making.title')}
      description={t('rem.making.intro')}
      emptyText={t('rem.sold.empty')}
    >
      {({ items, pieces, making, discount, stone, net }, { range }) => {
        // Without a sold piece there is nothing to build, not even an export.
        if (pieces === 0) return null
        // Net leads the cards, and the bars compare the kadars by it. Stones have a card of their
        // own because net leaves them out: a fee of 100,000 with 60,000 off and a stone of 50,000
        // shows 40,000 as net and 50,000 as stone. Net can fall below zero, when more was taken
        // off a sale than its making fee.
        return {
          kpis: [
            {
              key: 'net',
              label: t('rem.kpi.netMaking'),
              value: formatRupiah(net),
              sub: t('rem.kpi.netMakingSub'),
              wide: true,
            },
            {
              key: 'making',
              label: t('rem.kpi.making'),
              value: formatRupiah(making),
              sub: t('rem.kpi.pieces', { count: pieces }),
            },
            {
              key: 'discount',
              label: t('rem.kpi.discount'),
              value: formatRupiah(discount),
              sub: t('rem.kpi.discountSub'),
            },
            {
              key: 'stone',
              label: t('rem.kpi.stone'),
              value: formatRupiah(stone),
              sub: t('rem.kpi.stoneSub'),
            },
          ],
          sections: (
            <ReportSection title={t('rem.byKadar')}>
              <HBarList
                format={formatRupiah}
                items={items.map((item) => ({
                  key: item.kadar,
                  label: item.kadar,
                  value: item.net,
                  sub: t('rem.makingSub', { count: item.pieces, discount: formatRupiah(item.discount) }),
                }))}
              />
            </ReportSection>
          ),
          // Headings, item rows and total row are three separate lists that must keep the same
          // order. Rounding has no column, so net can differ from making less discount: 100,000
          // less 60,000 with a rounding of 300 is exported as 40,300.
          exportCsv: () => ({
            filename: reportFileName('emas-margin-ongkos', range),
            csv: tableToCsv(
              [
                t('rem.col.kadar'),
                t('rem.col.pieces'),
                t('rem.kpi.making'),
                t('rem.kpi.discount'),
                t('rem.kpi.netMaking'),
                t('rem.kpi.stone'),
              ],
              items.map((item) => [
                item.kadar,
                item.pieces,
                item.making,
                item.discount,
                item.net,
                item.stone,
              ]),
              [t('rs.total'), pieces, making, discount, net, stone],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
