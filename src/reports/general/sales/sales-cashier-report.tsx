/*
 * Compares the sales of the people in the shop, first by the user account that rang them up and
 * then by the staff name noted on the order. loadSellers gathers both lists and the number of
 * accounts, and the render function turns them into KPI cards, bar lists, a table and a CSV
 * export. cellsOf builds the cells of the table and of the export alike, with a different money
 * function for each. The staff section appears when there are staff rows to show.
 */
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { HBarList } from '../../charts/h-bar-list'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../frame/use-report-data'
import { averageOf } from '../../maths/number-texts'
import { countSellers, loadCashierSales, loadStaffNameSales, type Sales, sumSales } from './sales-store'

/** The sales by who rang them up, and by who served them. */
export function SalesCashierReport() {
  const t = useT()
  const report = useReportData(loadSellers)
  // Serves both bar lists. Key and label are separate because accounts are told apart by their id,
  // while staff rows are grouped by name and can use the name for both.
  const barOf = (key: string, label: string, { orders, revenue }: Sales) => ({
    key,
    label,
    value: revenue,
    sub: t('transactions.count', { count: orders }),
  })
  return (
    <ReportScaffold
      report={report}
      title={t('rc.salesCashier.title')}
      description={t('rc.salesCashier.intro')}
    >
      {({ cashiers, sellers, staff }, { range }) => {
        // The two fallbacks work on their own: an order may have no user at all, or an id for
        // which no name was found. Rows are merged by userId, so "none" occurs at most once as a
        // key.
        const entries = cashiers.map((row) => ({
          ...row,
          key: row.userId ?? 'none',
          name: row.name ?? t('rc.salesCashier.nobody'),
        }))
        // The loader sorts by revenue, highest first, so the first entry is the best. Staff rows
        // come from the same sold orders, so leaving early here hides no staff sales.
        const [best] = entries
        if (!best) return null
        // Given a name so that it fits cellsOf like an entry. Its average is then taken over all
        // orders: 1 order of 10000 and 3 orders worth 90000 give 100000 / 4 = 25000, not the 20000
        // between the two averages.
        const total = { ...sumSales(entries), name: t('rs.total') }
        const columns = [
          { key: 'name', label: t('rc.salesCashier.col.name'), flex: 1.6 },
          { key: 'orders', label: t('rc.salesCashier.col.orders') },
          { key: 'revenue', label: t('rc.salesCashier.col.revenue'), flex: 1.5 },
          { key: 'avg', label: t('rc.salesCashier.col.avg'), flex: 1.3 },
        ]
        return {
          kpis: [
            {
              key: 'revenue',
              label: t('rc.salesCashier.total'),
              value: formatRupiah(total.revenue),
              wide: true,
            },
            {
              key: 'best',
              label: t('rc.salesCashier.best'),
              value: best.name,
              sub: formatRupiah(best.revenue),
            },
            { key: 'people', label: t('rc.salesCashier.people'), value: String(entries.length) },
          ],
          sections: (
            <>
              {sellers <= 1 && <ReportNote text={t('rc.salesCashier.single')} tone="secondary" />}
              <ReportSection title={t('rc.salesCashier.chartTitle')}>
                <HBarList
                  items={entries.map((entry) => barOf(entry.key, entry.name, entry))}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('rc.salesCashier.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={entries.map((entry) => ({ key: entry.key, cells: cellsOf(entry, formatRupiah) }))}
                  total={cellsOf(total, formatRupiah)}
                />
              </ReportSection>
              {staff.length > 0 && (
                <ReportSection title={t('rc.salesCashier.staffTitle')} note={t('rc.salesCashier.staffNote')}>
                  <HBarList
                    items={staff.map((row) => barOf(row.name, row.name, row))}
                    format={formatRupiah}
                  />
                </ReportSection>
              )}
            </>
          ),
          // Passing Number as the money function keeps the amounts numeric. The total is appended
          // as a last ordinary row.
          exportCsv: () => ({
            filename: reportFileName('kasir', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              [...entries, total].map((entry) => cellsOf(entry, Number)),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The account count ignores the period. Without the staffName feature the staff query is skipped,
 * and the empty list keeps that section off the screen.
 */
async function loadSellers({ db, range: { from, to } }: ReportLoaderContext) {
  return {
    cashiers: await loadCashierSales(db, from, to),
    sellers: await countSellers(db),
    staff: hasFeature('staffName') ? await loadStaffNameSales(db, from, to) : [],
  }
}

/**
 * The order of the cells must match the columns in the component.
 */
function cellsOf(
  { name, orders, revenue }: Sales & { name: string },
  money: (amount: number) => string | number,
) {
  return [name, orders, money(revenue), money(averageOf(revenue, orders))]
}
