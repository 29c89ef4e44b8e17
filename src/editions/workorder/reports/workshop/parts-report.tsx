/*
 * Turns the part rows of the chosen period into three figures, a ranked bar list, a table and a
 * CSV export. The report hook calls the loader with the database and the range, and the scaffold
 * hands the loaded rows and the range to the render function below. That function works out the
 * margin of each part once and adds up the totals once. The figures, the total rows and the export
 * all read those same sums, so they agree with each other.
 */
import { formatQty, roundQty } from '../../../../catalog/products/quantities'
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportNote, ReportSection } from '../../../../reports/cards/report-section'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { quantityText, shareText } from '../../../../reports/maths/number-texts'
import { loadPartRows } from '../sold-lines-store'
import { RANKED_BARS } from '../sold-ranking'

/** The spare parts that went out, what they earned and what is left of them. */
export function BengkelPartsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadPartRows(db, range))
  const count = (qty: number) => formatQty(qty, locale)
  return (
    <ReportScaffold
      report={report}
      title={t('rbk.parts.title')}
      description={t('rbk.parts.intro')}
      emptyText={t('rbk.parts.empty')}
    >
      {(sold, { range }) => {
        // Without rows there is nothing to add up or rank, so null stands in for the figures, the
        // sections and the export together.
        if (sold.length === 0) return null
        // Revenue includes the tax, so the tax comes off along with the cost: 111,000 sold with
        // 11,000 tax and a cost of 70,000 leaves a margin of 30,000.
        const list = sold.map((part) => ({ ...part, margin: part.revenue - part.tax - part.cost }))
        // The quantity is rounded after adding, because fractions such as 0.1 + 0.2 leave a tail.
        // It runs across parts of different units, so it is shown without one.
        const [revenue, cost, qty] = [
          sumOf(list, 'revenue'),
          sumOf(list, 'cost'),
          roundQty(sumOf(list, 'qty')),
        ]
        const margin = sumOf(list, 'margin')
        // Added up over every listed part, also those that the bars leave out. Above 0 it brings
        // the cost warning.
        const uncosted = sumOf(list, 'uncosted')
        // The margin's share is taken of the revenue without tax: 30,000 of 100,000, not of
        // 111,000. The bars take the first rows in the order they were loaded, while their total
        // is the revenue of all parts.
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rbk.parts.revenue'),
              value: formatRupiah(revenue),
              sub: t('rbk.parts.revenueSub', { qty: count(qty) }),
              wide: true,
            },
            {
              key: 'margin',
              label: t('rbk.parts.margin'),
              value: formatRupiah(margin),
              sub: shareText(margin, revenue - sumOf(list, 'tax'), locale),
              tone: margin < 0 ? 'danger' : undefined,
            },
            {
              key: 'cost',
              label: t('rbk.parts.cost'),
              value: formatRupiah(cost),
              sub: t('rbk.parts.costSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rbk.parts.rankTitle')}>
                <HBarList
                  items={list.slice(0, RANKED_BARS).map((part) => ({
                    key: part.key,
                    label: part.name,
                    sub: t('rbk.parts.sub', {
                      qty: count(part.qty),
                      unit: part.unit,
                      stock: count(part.stock),
                    }),
                    value: part.revenue,
                  }))}
                  total={revenue}
                  format={formatRupiah}
                />
                {uncosted > 0 && (
                  <ReportNote text={t('report.costWarning', { count: uncosted })} tone="danger" />
                )}
              </ReportSection>
              <ReportSection title={t('rbk.tableTitle')} note={t('rbk.parts.tableNote')}>
                <DataTable
                  columns={(['name', 'qty', 'margin', 'stock'] as const).map((key) => ({
                    key,
                    label: t(`rbk.col.${key}`),
                  }))}
                  rows={list.map((part) => ({
                    key: part.key,
                    cells: [
                      part.name,
                      quantityText(part.qty, part.unit, locale),
                      formatRupiah(part.margin),
                      count(part.stock),
                    ],
                    tone: part.stock <= 0 ? 'danger' : undefined,
                  }))}
                  total={[t('rs.total'), count(qty), formatRupiah(margin), '']}
                />
              </ReportSection>
            </>
          ),
          // The cells are plain numbers, not formatted texts. The total row is matched to the
          // columns by position alone, with blanks under the unit and the stock.
          exportCsv: () => ({
            filename: reportFileName('sparepart-terjual', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(`rbk.col.${key}`)),
              list.map((part) => CSV_COLUMNS.map((key) => part[key])),
              [t('rs.total'), qty, '', revenue, cost, margin, ''],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Each key must be a field of a listed part and have a column label. A change of the order or the
 * count here needs the same change in the total row of the export.
 */
const CSV_COLUMNS = ['name', 'qty', 'unit', 'revenue', 'cost', 'margin', 'stock'] as const
