/*
 * Shows the stock changes of a period as key figures, a bar chart of incoming value by day, a
 * supplier ranking, a filterable list and a CSV export. The hook reads a brief set of rows for the
 * screen, and the scaffold passes them with their period to the render function, which draws its
 * figures from one summary. The chip filter acts on the list alone; figures, chart and ranking
 * come from the unfiltered rows. The export makes its own reading of the same period when it is
 * asked for, so it depends neither on the filter nor on the list limit.
 */
import { useState } from 'react'
import { formatQtyChange } from '../../../catalog/products/quantities'
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah } from '../../../core/format/money'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ChipGroup } from '../../../ui/controls/chips'
import { DataTable, type TableRow } from '../../cards/data-table'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { HBarList } from '../../charts/h-bar-list'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { readSteadily } from '../../frame/steady-reading'
import { useReportData } from '../../frame/use-report-data'
import { dateTimeText } from '../../maths/date-texts'
import { amountBars } from '../../maths/trend'
import {
  filterMovements,
  MOVEMENT_FILTERS,
  type MovementFilter,
  summarizeMovements,
} from './movement-figures'
import { loadMovements, loadMovementsInBrief, type MovementRow } from './movement-store'

/**
 * The most rows the table draws. The loader is given 101, so a list of exactly 100 gets no note,
 * while 101 rows draw 100 and bring up the note that there are more.
 */
const MOVEMENT_LIST_LIMIT = 100

/** Every change of stock, and what came in from whom. */
export function StockMovementsReport() {
  const t = useT()
  const locale = useLocale()
  const shop = useDatabase()
  // The loader below does not use the filter, so another chip sifts the rows already loaded and
  // asks for nothing new from the database.
  const [filter, setFilter] = useState<MovementFilter>('all')
  // One more than is shown tells that there are more.
  const report = useReportData(({ db, range }) =>
    loadMovementsInBrief(db, range.from, range.to, MOVEMENT_LIST_LIMIT + 1),
  )
  return (
    <ReportScaffold
      report={report}
      title={t('rr.moves.title')}
      description={t('rr.moves.intro')}
      emptyText={t('rr.moves.empty')}
    >
      {(rows, when) => {
        // Without rows there is nothing to sum, so the scaffold gets null in place of figures that
        // are all zero. The code below can count on at least one row.
        if (rows.length === 0) return null
        const { range, offsetMs } = when
        // Summed before the filter is applied: choosing a chip must not change the totals. The
        // offset goes along because the incoming value is grouped by day, and where a day begins
        // depends on it.
        const { stockIns, inValue, inWithoutCost, inDays, suppliers, adjustments } = summarizeMovements(
          rows,
          offsetMs,
        )
        // The chart maths wants amount and count, so a day with value 50_000 and times 2 goes in
        // as amount 50_000 and count 2. The count is still on the bar afterwards, where it becomes
        // the text under it.
        const { bars } = amountBars(
          inDays.map(({ day, value, times }) => ({ day, amount: value, count: times })),
          when,
          locale,
        )
        // Suppliers without value are dropped before the cut, so they take none of the ten places.
        // Nothing is sorted here: the ranking keeps the order of the summary. The nameless
        // supplier may be among the ten, though the supplier figure below counts named ones alone.
        const topSuppliers = suppliers.filter(({ value }) => value > 0).slice(0, 10)
        const shown = filterMovements(rows, filter)
        return {
          kpis: [
            {
              key: 'value',
              label: t('rr.moves.inValue'),
              value: formatRupiah(inValue),
              sub: t('rr.moves.inValueSub'),
              wide: true,
            },
            { key: 'ins', label: t('rr.moves.stockIns'), value: String(stockIns) },
            {
              key: 'sup',
              label: t('rr.moves.suppliers'),
              value: String(suppliers.filter(({ supplier }) => supplier !== null).length),
            },
            { key: 'adj', label: t('rr.moves.adjust'), value: String(adjustments), wide: true },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.moves.chartTitle')}>
                <BarChartV2
                  bars={bars.map((bar) => ({ ...bar, sub: t('rr.moves.chartTimes', { count: bar.count }) }))}
                  format={formatRupiah}
                  idle={t('rr.moves.chartIdle')}
                  accessibilityLabel={t('rr.moves.a11y', { total: formatRupiah(inValue), count: stockIns })}
                />
                {inWithoutCost > 0 && <ReportNote text={t('rr.moves.noCost', { count: inWithoutCost })} />}
              </ReportSection>
              {topSuppliers.length > 0 && (
                <ReportSection title={t('rr.moves.supplierTitle')}>
                  <HBarList
                    // Blanks are trimmed off a name, so none is taken for the nameless.
                    items={topSuppliers.map(({ supplier, value, times }) => ({
                      key: supplier ?? ' ',
                      label: supplier ?? t('rr.moves.noSupplier'),
                      value,
                      sub: t('rr.moves.supplierSub', { count: times }),
                    }))}
                    format={formatRupiah}
                  />
                </ReportSection>
              )}
              <ReportSection
                title={t('rr.moves.listTitle')}
                note={
                  shown.length > MOVEMENT_LIST_LIMIT
                    ? t('rr.moves.listNote', { count: MOVEMENT_LIST_LIMIT })
                    : undefined
                }
              >
                <ChipGroup
                  scroll
                  options={MOVEMENT_FILTERS.map((value) => ({ value, label: t(`rr.moves.filter.${value}`) }))}
                  value={filter}
                  onChange={setFilter}
                />
                <DataTable
                  columns={[
                    { key: 'item', label: t('rr.col.item') },
                    { key: 'qty', label: t('rr.moves.col.qty'), flex: 1.1 },
                    { key: 'cost', label: t('rr.moves.col.cost') },
                  ]}
                  rows={shown.slice(0, MOVEMENT_LIST_LIMIT).map((row) => tableRowOf(row, t, locale))}
                />
              </ReportSection>
            </>
          ),
          // Loads the rows afresh through the loader without a limit and ignores the chosen chip.
          // The range is the one the shown report was made with, so file and screen cover the same
          // period.
          exportCsv: async () => ({
            filename: reportFileName('riwayat-stok', range),
            csv: movementsCsv(
              await readSteadily(shop, () => loadMovements(shop, range.from, range.to)),
              t,
              locale,
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Turns a movement into a table row whose first cell holds two lines, the name and below it the
 * details. The sign of the quantity sets the tone: -2 is shown as danger, while zero and above
 * count as success.
 */
function tableRowOf(
  { id, name, type, qty, unit, unitCost, supplier, at }: MovementRow,
  t: Translator,
  locale: Locale,
): TableRow {
  // A supplier that is missing or made of blanks ends up undefined or empty and is filtered out,
  // so the joined line has no separator hanging at its end.
  const details = [dateTimeText(at, locale), t(`rr.moves.type.${type}`), supplier?.trim()].filter(Boolean)
  // An unknown cost is shown as a dash, which keeps it apart from a cost of zero, formatted as an
  // amount.
  return {
    key: id,
    cells: [
      `${name}\n${details.join(' · ')}`,
      `${formatQtyChange(qty, locale)} ${unit}`,
      unitCost === null ? '-' : formatRupiah(unitCost),
    ],
    tone: qty < 0 ? 'danger' : 'success',
  }
}

/**
 * Quantity and cost go out as bare values, not as the formatted texts of the screen, and an
 * unknown cost stays null.
 */
function movementsCsv(rows: readonly MovementRow[], t: Translator, locale: Locale): string {
  // Headings and cells are matched by position alone, so a new column has to go into both lists at
  // the same place.
  return tableToCsv(
    [
      t('rr.moves.col.when'),
      t('rr.col.item'),
      t('rr.moves.col.type'),
      t('rr.moves.col.qty'),
      t('rr.col.cost'),
      t('rr.moves.col.supplier'),
      t('rr.moves.col.note'),
      t('rr.moves.col.by'),
    ],
    rows.map(({ at, name, type, qty, unitCost, supplier, note, by }) => [
      dateTimeText(at, locale),
      name,
      t(`rr.moves.type.${type}`),
      qty,
      unitCost,
      supplier,
      note,
      by,
    ]),
  )
}
