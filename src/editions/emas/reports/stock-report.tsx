/*
 * Shows the gold on hand, in pieces for sale and in bought gold set aside to melt, valued at
 * today's sell rates. It is a snapshot without a date range: stock, melt and rates are loaded
 * together and summed per kadar. The render function builds cards, bars and CSV from that, and
 * warns when a kadar has no rate.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { SnapshotScaffold } from '../../../reports/frame/report-scaffold'
import { useSnapshot } from '../../../reports/frame/use-report-data'
import { formatGrams } from '../sale/gold-weights'
import { gramsCell, summarizeStock } from './gold-figures'
import { loadGoldStock } from './gold-report-store'
import { weightKpi } from './weight-kpi'

/** The gold that is in the shop now, at today's rates. */
export function GoldStockReport() {
  const t = useT()
  const locale = useLocale()
  const grams = (mg: number) => formatGrams(mg, locale)
  // Stock and melt stay separate until the summary, since only stock has pieces and tag prices.
  const report = useSnapshot(async ({ db }) => {
    const { stock, melt, rates } = await loadGoldStock(db)
    return summarizeStock(stock, melt, rates)
  })
  return (
    <SnapshotScaffold
      report={report}
      title={t('rem.stock.title')}
      description={t('rem.stock.intro')}
      emptyText={t('rem.stock.empty')}
    >
      {({ items, pieces, weightMg, meltMg, value, tagValue, missingRate }) => {
        // Tests the weight and not the pieces, because gold to melt counts no pieces: a shop that
        // holds nothing else still gets its report.
        if (weightMg === 0) return null
        // A kadar without a rate is valued at 0, which makes the total too low. The text appears
        // both as the note of the section and as a notice below the bars; undefined leaves both
        // out.
        const warning = missingRate ? t('rem.stock.missingRate') : undefined
        return {
          kpis: [
            weightKpi(t, grams(weightMg), pieces),
            {
              key: 'value',
              label: t('rem.kpi.metalValue'),
              value: formatRupiah(value),
              sub: t('rem.kpi.metalValueSub'),
            },
            {
              key: 'tag',
              label: t('rem.kpi.tagValue'),
              value: formatRupiah(tagValue),
              sub: t('rem.kpi.tagValueSub'),
            },
            { key: 'melt', label: t('rem.kpi.melt'), value: grams(meltMg), sub: t('rem.kpi.meltSub') },
          ],
          sections: (
            <>
              <ReportSection title={t('rem.byKadar')} note={warning}>
                <HBarList
                  format={grams}
                  items={items.map((item) => ({
                    key: item.key,
                    label: item.kadar,
                    value: item.weightMg,
                    sub: t('rem.stockSub', {
                      pieces: item.pieces,
                      melt: grams(item.meltMg),
                      value: formatRupiah(item.value),
                    }),
                  }))}
                />
              </ReportSection>
              {warning && <ReportNote text={warning} tone="danger" />}
            </>
          ),
          // The file name carries no range, as the figures are those of the moment. New, second
          // and melt together make up the weight of a kadar. In the total row, new and second are
          // blank because the summary doesn't total them, and rate because rates of different
          // kadars don't add up.
          exportCsv: () => ({
            filename: 'laporan-stok-emas.csv',
            csv: tableToCsv(
              CSV_COLUMNS.map((column) => t(`rem.col.${column}`)),
              items.map((item) => [
                item.kadar,
                item.pieces,
                ...[item.newMg, item.secondMg, item.meltMg].map(gramsCell),
                item.rate,
                item.value,
              ]),
              [t('rs.total'), pieces, '', '', gramsCell(meltMg), '', value],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Fixes the order of the headings; the item rows and the total row above are written to match it
 * by position.
 */
const CSV_COLUMNS = ['kadar', 'pieces', 'new', 'second', 'melt', 'rate', 'rupiah'] as const
