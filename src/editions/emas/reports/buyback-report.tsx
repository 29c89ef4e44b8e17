/*
 * Shows what gold was bought back over a date range, and what was paid for it. The loader reads
 * the range from the database and sums it per kadar; the render function then turns that one
 * summary into cards, a table and a CSV export, so the three agree. Weights stay in milligrams all
 * the way and become grams only where they are shown or exported.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { formatGrams } from '../sale/gold-weights'
import { gramsCell, summarizeBuybacks } from './gold-figures'
import { loadGoldBuybacks } from './gold-report-store'
import { weightKpi } from './weight-kpi'

/** The gold that the shop bought, and what it paid. */
export function GoldBuybackReport() {
  const t = useT()
  const locale = useLocale()
  const grams = (mg: number) => formatGrams(mg, locale)
  // Summing belongs to the load, so the render function gets one item per kadar, however many rows
  // the period gave.
  const report = useReportData(async ({ db, range }) => summarizeBuybacks(await loadGoldBuybacks(db, range)))
  return (
    <ReportScaffold
      report={report}
      title={t('rem.buyback.title')}
      description={t('rem.buyback.intro')}
      emptyText={t('rem.buyback.empty')}
    >
      {({ items, pieces, weightMg, amount, deduction, cash }, { range }) => {
        // Each loaded row counts at least one buyback, so zero pieces means that the range held
        // none. No cards, table or export are built then.
        if (pieces === 0) return null
        return {
          kpis: [
            weightKpi(t, grams(weightMg), pieces),
            {
              key: 'amount',
              label: t('rem.kpi.paid'),
              value: formatRupiah(amount),
              sub: t('rem.kpi.cashSub', { amount: formatRupiah(cash) }),
            },
            { key: 'cut', label: t('rem.kpi.cut'), value: formatRupiah(deduction), sub: t('rem.kpi.cutSub') },
          ],
          sections: (
            <ReportSection title={t('rem.byKadar')}>
              <DataTable
                columns={[
                  { key: 'k', label: t('rem.col.kadar'), flex: 1 },
                  { key: 'g', label: t('rem.col.grams'), flex: 1.3 },
                  { key: 'o', label: t('rem.col.ownShort'), flex: 1.2 },
                  { key: 'r', label: t('rem.col.rupiah'), flex: 1.6 },
                ]}
                rows={items.map((item) => ({
                  key: item.kadar,
                  cells: [item.kadar, grams(item.weightMg), grams(item.ownMg), formatRupiah(item.amount)],
                }))}
                total={[t('rs.total'), grams(weightMg), '', formatRupiah(amount)]}
              />
            </ReportSection>
          ),
          // The cells follow CSV_COLUMNS, with the four weights under grams, own, outside and
          // melt. Melt overlaps the two before it: 3000 mg of the shop's own gold that goes to
          // melting gives 3 under grams, own and melt alike. The summary has no totals for those
          // three, so their cells stay blank to keep the amount in the seventh column.
          exportCsv: () => ({
            filename: reportFileName('emas-beli-kembali', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((column) => t(`rem.col.${column}`)),
              items.map((item) => [
                item.kadar,
                item.pieces,
                ...[item.weightMg, item.ownMg, item.outsideMg, item.meltMg].map(gramsCell),
                item.amount,
              ]),
              [t('rs.total'), pieces, gramsCell(weightMg), '', '', '', amount],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The order is shared with the item rows and the total row of the export; move a name here and
 * both have to move with it.
 */
const CSV_COLUMNS = ['kadar', 'pieces', 'grams', 'own', 'outside', 'melt', 'rupiah'] as const
