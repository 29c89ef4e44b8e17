/*
 * Shows which goods are sold out or running low, and which will be gone first. The loader reads
 * the lines that can be bought again and their sales paces, and lowStock turns them into sorted
 * rows, the most urgent line and a total. The component makes key figures, a donut chart, a table
 * and a CSV export from that one result, so they agree with each other. The default threshold
 * comes from the shop settings and is handed to the loader as an argument.
 */
import { useAppStore } from '../../../core/shop/app-store'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTheme, useTones } from '../../../theme/tokens'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { type SnapshotLoaderContext, useSnapshot } from '../../frame/use-report-data'
import { quantityText } from '../../maths/number-texts'
import { type LowStockRow, lowStock } from './stock-figures'
import { loadReorderItems, loadSalesPaces } from './stock-line-store'

/** What to buy again first. */
export function StockLowReport() {
  const t = useT()
  const locale = useLocale()
  const theme = useTheme()
  const toneOf = useTones()
  const defaultThreshold = useAppStore(({ settings }) => settings.lowStockDefault)
  const report = useSnapshot(loadLowStock, defaultThreshold)
  const itemsText = (count: number) => t('rr.itemsCount', { count })
  const leftText = ({ status, daysLeft }: LowStockRow) => {
    if (status === 'out') return t('rr.stockLow.soldOut')
    return daysLeft === null ? t('rr.stockLow.noSales') : t('rr.stockLow.days', { count: daysLeft })
  }
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.stockLow.title')}
      description={t('rr.stockLow.intro')}
      emptyText={t('rr.stockLow.empty')}
    >
      {({ rows, first, total }) => {
        // Plenty of stock alone does not end the report here: as long as something sells, there is
        // a line that runs out first and is worth showing. The table then gives way to a note.
        if (rows.length === 0 && !first) return null
        const out = rows.filter(({ status }) => status === 'out').length
        // The rows leave out whatever is ok, so all that is not sold out is low. With 20 lines in
        // total, 2 out and 3 low, the chart gets 15 for ok.
        const low = rows.length - out
        const slices = [
          { key: 'out', label: t('rr.stockLow.out'), value: out, color: theme.danger },
          { key: 'low', label: t('rr.stockLow.low'), value: low, color: toneOf('orange').fg },
          { key: 'ok', label: t('rr.stockLow.ok'), value: total - rows.length, color: theme.success },
        ]
        return {
          kpis: [
            {
              key: 'out',
              label: t('rr.stockLow.out'),
              value: String(out),
              sub: itemsText(out),
              tone: out > 0 ? 'danger' : 'default',
            },
            { key: 'low', label: t('rr.stockLow.low'), value: String(low), sub: itemsText(low) },
            ...(first
              ? [
                  {
                    key: 'urgent',
                    label: t('rr.stockLow.urgent'),
                    value: first.name,
                    sub: leftText(first),
                    wide: true,
                  },
                ]
              : []),
          ],
          sections: (
            <>
              <ReportSection title={t('rr.stockLow.chartTitle')} note={t('rr.stockLow.chartNote')}>
                <DonutChart
                  slices={slices.filter(({ value }) => value > 0)}
                  format={itemsText}
                  centerLabel={t('rr.stockLow.centerLabel')}
                  accessibilityLabel={t('rr.stockLow.a11y', { total, out, low })}
                />
              </ReportSection>
              <ReportSection title={t('rr.stockLow.tableTitle')} note={t('rr.stockLow.tableNote')}>
                {rows.length === 0 ? (
                  <ReportNote text={t('rr.stockLow.noneLow')} />
                ) : (
                  <DataTable
                    columns={[
                      { key: 'item', label: t('rr.col.item') },
                      { key: 'stock', label: t('rr.col.stock') },
                      { key: 'left', label: t('rr.stockLow.col.left'), flex: 1.3 },
                    ]}
                    rows={rows.map((row) => ({
                      key: row.key,
                      cells: [row.name, quantityText(row.stock, row.unit, locale), leftText(row)],
                      tone: row.status === 'out' ? 'danger' : 'default',
                    }))}
                  />
                )}
              </ReportSection>
            </>
          ),
          // Exports the plain number of days instead of the text on screen, so sold out and less
          // than a day are both 0. The threshold is a column here though the table does not show
          // it.
          exportCsv: () => ({
            filename: snapshotFileName('stok-menipis'),
            csv: tableToCsv(
              [t('rr.col.item'), t('rr.col.stock'), t('rr.stockLow.col.min'), t('rr.stockLow.col.left')],
              rows.map(({ name, stock, threshold, daysLeft }) => [name, stock, threshold, daysLeft]),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Stays outside the component, so it is the same function on each render and takes the threshold
 * as an argument.
 */
async function loadLowStock({ db, now }: SnapshotLoaderContext, defaultThreshold: number) {
  const items = await loadReorderItems(db)
  const paces = await loadSalesPaces(db, now)
  // The total counts a variant as a line of its own, like the rows, and leaves out what cannot be
  // bought again. Paces are looked up by the key of a line, so one without a matching line has no
  // effect.
  return { ...lowStock(items, paces, defaultThreshold), total: items.length }
}
