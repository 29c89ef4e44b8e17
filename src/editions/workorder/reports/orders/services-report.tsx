/*
 * Ranks what was sold through work orders in a period and splits the revenue between weighed items
 * and pieces. The loader returns one list of sold items, and the rest is derived from it while
 * rendering: serviceKinds gives the sums per kind, rankedBy the order of the ranking and the
 * table. The chosen measure is applied after loading and is not passed to the loader. The export
 * and the top seller work from the list as loaded, so they stay the same whichever measure is
 * selected.
 */
import { useState } from 'react'
import { formatQty } from '../../../../catalog/products/quantities'
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { DonutChart } from '../../../../reports/charts/donut-chart'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { quantityText, shareText } from '../../../../reports/maths/number-texts'
import { loadServiceRows, type SoldItem } from '../sold-lines-store'
import { rankedBy, type SoldMeasure, SoldRanking } from '../sold-ranking'
import { isWeighed, serviceKinds } from './period-figures'

/** What sells best through work orders, by the kilo and by the piece. */
export function ServicesReport() {
  const t = useT()
  const locale = useLocale()
  const [measure, setMeasure] = useState<SoldMeasure>('revenue')
  // The loader takes what it needs from its context and captures nothing from the component, the
  // measure included.
  const report = useReportData(({ db, range }) => loadServiceRows(db, range))
  // The kind is worked out from the unit through isWeighed. The table and the CSV both call this
  // helper, so an item gets the same kind name in both.
  const kindOf = ({ unit }: SoldItem) =>
    t(isWeighed(unit) ? 'rl.services.kindWeighed' : 'rl.services.kindPiece')
  const qtyOf = ({ qty, unit }: SoldItem) => quantityText(qty, unit, locale)
  return (
    <ReportScaffold
      report={report}
      title={t('rl.services.title')}
      description={t('rl.services.intro')}
      emptyText={t('rl.services.empty')}
    >
      {(list, { range }) => {
        // The first item is taken from the loaded list and not from the ranked one, so the tile
        // keeps its answer when the measure changes. It therefore relies on loadServiceRows
        // putting the best seller first. An empty list gives undefined here, which the next check
        // turns into null.
        const [top] = list
        if (!top) return null
        const ranked = rankedBy(list, measure)
        const kinds = serviceKinds(list)
        // Sets a part against the revenue of both kinds together: 300000 out of 1200000 is a
        // quarter. The same kinds.revenue closes the table and the CSV, so shares and totals rest
        // on one figure.
        const share = (part: number) => shareText(part, kinds.revenue, locale)
        // The key is put together from the kind, for example rl.services.weighedSub. formatQty
        // receives no unit here, unlike qtyOf, so the translated text has to say what the number
        // counts.
        const subOf = (kind: (typeof KINDS)[number]) =>
          t(`rl.services.${kind}Sub`, { qty: formatQty(kinds[kind].qty, locale) })
        // The tiles for the two kinds are spread in between revenue and top seller, in the order
        // of KINDS. They stay even at zero, while the donut leaves out a kind without revenue: a
        // period with weighed sales alone has two kind tiles but one slice. The spoken chart text
        // still names both shares.
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rl.services.revenue'),
              value: formatRupiah(kinds.revenue),
              sub: t('rl.services.revenueSub'),
              wide: true,
            },
            ...KINDS.map((key) => ({
              key,
              label: t(`rl.services.${key}`),
              value: formatRupiah(kinds[key].revenue),
              sub: subOf(key),
            })),
            { key: 'top', label: t('rl.services.top'), value: top.name, sub: share(top.revenue), wide: true },
          ],
          sections: (
            <>
              <ReportSection title={t('rl.services.kindTitle')} note={t('rl.services.kindNote')}>
                <DonutChart
                  slices={KINDS.filter((key) => kinds[key].revenue > 0).map((key) => ({
                    key,
                    label: t(key === 'weighed' ? 'rl.services.kindWeighed' : 'rl.services.kindPiece'),
                    value: kinds[key].revenue,
                    sub: subOf(key),
                  }))}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rl.services.kindA11y', {
                    weighed: share(kinds.weighed.revenue),
                    piece: share(kinds.piece.revenue),
                  })}
                />
              </ReportSection>
              <SoldRanking
                title={t('rl.services.rankTitle')}
                ranked={ranked}
                measure={measure}
                onMeasureChange={setMeasure}
                labelOf={(value) => t(`rl.services.sort.${value}`)}
                subOf={({ qty, unit, orders }) =>
                  t('rl.services.sub', { qty: formatQty(qty, locale), unit, orders })
                }
                qtyOf={qtyOf}
              />
              <ReportSection title={t('rl.services.tableTitle')}>
                <DataTable
                  columns={(['name', 'qty', 'revenue'] as const).map((key) => ({
                    key,
                    label: t(`rl.services.col.${key}`),
                  }))}
                  rows={ranked.map((item) => ({
                    key: item.key,
                    cells: [`${item.name} (${kindOf(item)})`, qtyOf(item), formatRupiah(item.revenue)],
                  }))}
                  total={[t('rs.total'), '', formatRupiah(kinds.revenue)]}
                />
              </ReportSection>
            </>
          ),
          // The total row fills the first and the last of six cells. Quantities are left blank
          // there because they may be in different units and have no common sum. Revenue is
          // written as a plain number, not as formatted rupiah, so a spreadsheet can calculate
          // with it.
          exportCsv: () => ({
            filename: reportFileName('layanan-terlaris', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(`rl.services.col.${key}`)),
              list.map((item) => [item.name, kindOf(item), item.qty, item.unit, item.orders, item.revenue]),
              [t('rs.total'), '', '', '', '', kinds.revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * These names are the fields read from the result of serviceKinds and also parts of translation
 * keys. A further entry would need both, and its place here would decide where its tile and slice
 * appear.
 */
const KINDS = ['weighed', 'piece'] as const
/**
 * The order must match the cells in exportCsv. Kind has a column of its own here, whereas the
 * table on the page appends it to the name in brackets.
 */
const CSV_COLUMNS = ['name', 'kind', 'qty', 'unit', 'orders', 'revenue'] as const
