/*
 * Lists goods in stock that have gone without a sale for a chosen number of days, with the money
 * they tie up. The loader reads the stock items and their last sales, and neither depends on the
 * choice of days; deadStock applies that choice while the report is drawn. The resulting rows feed
 * the cards, the bars, the table and the export. The loaded data also serves hasUnsold, which
 * picks the wording when no row is left.
 */
import { useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { ChipGroup } from '../../../ui/controls/chips'
import { DataTable } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { HBarList } from '../../charts/h-bar-list'
import { CONTROLS_BLEED } from '../../frame/period-selector'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useSnapshot } from '../../frame/use-report-data'
import { dateText } from '../../maths/date-texts'
import { quantityText, shareText } from '../../maths/number-texts'
import { type DeadStockRow, deadStock, stockValue } from './stock-figures'
import { type LastSale, loadLastSales, loadStockItems, type StockItem } from './stock-line-store'

/**
 * Each value is also the end of a translation key, as in 'rr.dead.days30', so a new choice needs
 * its own text. The const assertion keeps the exact numbers in the type, which is what lets the
 * key be checked.
 */
const DAY_CHOICES = [30, 60, 90] as const

/** The goods that lie on the shelf, and the money that they hold up. */
export function DeadStockReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  // Typed by the choices above, so the chips cannot set a number that has no label.
  const [days, setDays] = useState<(typeof DAY_CHOICES)[number]>(30)
  // The items come first because the search for last sales takes them as its input. The moment of
  // the snapshot goes in too, and deadStock is later given the snapshot's time and not a fresh
  // clock reading.
  const report = useSnapshot(async ({ db, now }) => {
    const items = await loadStockItems(db)
    return { items, sold: await loadLastSales(db, items, now) }
  })
  // New goods that wait for their first sale are not counted, but have not sold either.
  const isWaiting = report.data && hasUnsold(report.data.data)
  // An item that never sold has no date to show, so it gets a text with the number of idle days
  // alone. Otherwise the date of the last sale and the days since are both given.
  const idleText = ({ lastSoldAt, idleDays: count }: DeadStockRow) =>
    lastSoldAt === null
      ? t('rr.dead.neverSold', { count })
      : t('rr.dead.lastSold', { date: dateText(lastSoldAt, locale), count })
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.dead.title')}
      description={t('rr.dead.intro')}
      emptyText={t(isWaiting ? 'rr.dead.noneYet' : 'rr.dead.empty', { days })}
      controls={
        <ChipGroup
          scroll
          bleed={CONTROLS_BLEED}
          options={DAY_CHOICES.map((value) => ({ value, label: t(`rr.dead.days${value}`) }))}
          value={days}
          onChange={setDays}
        />
      }
    >
      {({ items, sold }, { now }) => {
        // Runs again when another chip is chosen, on the data already loaded: going from 30 to 90
        // days changes the last argument and nothing in the loader.
        const rows = deadStock(items, sold, now, days)
        if (rows.length === 0) return null
        // Total of the money tied up in the listed rows. The card, the bars, the table and the
        // export share it, so they cannot drift apart.
        const capital = sumOf(rows, 'capital')
        // Items without a cost price cannot be valued. They stay in the list with '-' for the
        // capital, and their number is told in a note under the table.
        const uncosted = rows.filter(({ cost }) => cost === null).length
        // The cut to ten comes before the filter, so the chart may hold fewer than ten bars: if 4
        // of the first ten rows have no capital, 6 remain. With none left, the chart section is
        // omitted.
        const top = rows.slice(0, 10).filter((row) => row.capital > 0)
        // The share sets the capital of the listed rows against the cost of the stock items as
        // loaded, not against the rows alone, so it does change with the chosen days.
        return {
          kpis: [
            {
              key: 'items',
              label: t('rr.dead.items'),
              value: String(rows.length),
              sub: t('rr.itemsCount', { count: rows.length }),
            },
            {
              key: 'capital',
              label: t('rr.dead.capital'),
              value: formatRupiah(capital),
              sub: t('rr.dead.capitalSub'),
              tone: capital > 0 ? 'danger' : 'default',
            },
            {
              key: 'share',
              label: t('rr.dead.share'),
              value: shareText(capital, stockValue(items).cost, locale),
              sub: t('rr.dead.shareSub'),
              wide: true,
            },
          ],
          sections: (
            <>
              {top.length > 0 && (
                <ReportSection title={t('rr.dead.chartTitle')} note={t('rr.dead.chartNote')}>
                  <HBarList
                    items={top.map((row) => ({
                      key: row.key,
                      label: row.name,
                      value: row.capital,
                      sub: idleText(row),
                    }))}
                    format={formatRupiah}
                    total={capital}
                    color={toneOf('orange').fg}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rr.dead.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'item', label: t('rr.col.item'), flex: 1.8 },
                    { key: 'stock', label: t('rr.col.stock'), flex: 0.9 },
                    { key: 'capital', label: t('rr.col.capital'), flex: 1.2 },
                    { key: 'idle', label: t('rr.dead.col.idle') },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.key,
                    cells: [
                      row.name,
                      quantityText(row.stock, row.unit, locale),
                      row.cost === null ? '-' : formatRupiah(row.capital),
                      t('rr.dayCount', { count: row.idleDays }),
                    ],
                  }))}
                  total={[t('rs.total'), '', formatRupiah(capital), '']}
                />
                {uncosted > 0 && <ReportNote text={t('rr.dead.noCost', { count: uncosted })} />}
              </ReportSection>
            </>
          ),
          // The chosen days go into the file name, as in 'barang-tidak-laku-60-hari', which keeps
          // exports of different choices apart. Stock and money are written as plain numbers, and
          // an unknown cost stays null instead of the '-' of the table.
          exportCsv: () => ({
            filename: snapshotFileName(`barang-tidak-laku-${days}-hari`),
            csv: tableToCsv(
              [
                t('rr.col.item'),
                t('rr.col.stock'),
                t('rr.col.cost'),
                t('rr.col.capital'),
                t('rr.dead.col.idle'),
              ],
              rows.map((row) => [row.name, row.stock, row.cost, row.capital, row.idleDays]),
              [t('rs.total'), null, null, capital, null],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Tells whether something in stock has no known last sale, whatever its age. The report uses it to
 * say that goods are still waiting for a first sale.
 */
function hasUnsold({ items, sold }: { items: readonly StockItem[]; sold: readonly LastSale[] }): boolean {
  // A set of keys keeps the check to one pass over the items, where a search through the sales for
  // every item would grow with both lists.
  const soldKeys = new Set(sold.map(({ key }) => key))
  // Stock of zero or below does not count. With items A (stock 3) and B (stock 0) and a sale of A
  // alone, the answer is false, since B has nothing left to sell.
  return items.some(({ key, stock }) => stock > 0 && !soldKeys.has(key))
}
