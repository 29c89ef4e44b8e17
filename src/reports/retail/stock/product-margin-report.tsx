/*
 * Compares the cost and price of the catalogue's products to show the margin on each. The items
 * are loaded once for the snapshot, and marginRows orders them by the chosen chip, counts those it
 * cannot judge and gives the average. The cards, the chart, the table and the export use that
 * result, so the order chosen on screen is also the order in the file.
 */
import { useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT, useTerm } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { ChipGroup } from '../../../ui/controls/chips'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { HBarList } from '../../charts/h-bar-list'
import { CONTROLS_BLEED } from '../../frame/period-selector'
import { snapshotFileName } from '../../frame/report-file'
import { SnapshotScaffold } from '../../frame/report-scaffold'
import { useSnapshot } from '../../frame/use-report-data'
import { marginText, percentOf, wholePercent } from '../../maths/number-texts'
import { marginRows } from './stock-figures'
import { loadMarginItems } from './stock-line-store'

/**
 * These words are passed to marginRows and also end the translation keys of the chips, so a new
 * order needs both a text and support there.
 */
const ORDERS = ['high', 'low'] as const

/** What each product earns at the prices of the catalogue. */
export function ProductMarginReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  const [order, setOrder] = useState<(typeof ORDERS)[number]>('high')
  // The order is not part of the load. It is applied while drawing, to items that are already in
  // memory.
  const report = useSnapshot(({ db }) => loadMarginItems(db))
  // The term for products is looked up among the props and so on every render. As a hook it must
  // stay at this level: inside the child function below, it would run only when that function is
  // called.
  return (
    <SnapshotScaffold
      report={report}
      title={t('rr.margin.title')}
      description={t('rr.margin.intro')}
      emptyText={t('rr.margin.empty', { products: useTerm('products') })}
      controls={
        <ChipGroup
          scroll
          bleed={CONTROLS_BLEED}
          options={ORDERS.map((value) => ({ value, label: t(`rr.margin.sort.${value}`) }))}
          value={order}
          onChange={setOrder}
        />
      }
    >
      {(items) => {
        // The order decides more than the sorting of the table: the chart takes the first ten of
        // these rows, so 'high' shows the ten best margins and 'low' the ten weakest.
        const { rows, unknown, average } = marginRows(items, order)
        // No average means no margin to show, and the report falls back to its empty text. From
        // here on the average is a number, as marginText is given it directly.
        if (average === null) return null
        // A bar cannot be shorter than nothing, so a loss is drawn with length 0 while its text
        // keeps the true figure: a margin of -0.2 gives value 0 and the text for -0.2. The table
        // marks rows by profit, and a profit of exactly 0 is not marked. Shares are switched off
        // in the chart because margins of different products do not add up to a whole.
        return {
          kpis: [
            {
              key: 'avg',
              label: t('rr.margin.average'),
              value: marginText(average, locale),
              sub: t('rr.margin.averageSub'),
            },
            {
              key: 'counted',
              label: t('rr.margin.counted'),
              value: String(rows.length),
              sub: t('rr.itemsCount', { count: rows.length }),
            },
            {
              key: 'unknown',
              label: t('rr.margin.unknown'),
              value: String(unknown),
              sub: t('rr.margin.unknownSub'),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.margin.chartTitle')} note={t('rr.margin.chartNote')}>
                <HBarList
                  items={rows.slice(0, 10).map(({ key, name, cost, price, margin }) => ({
                    key,
                    label: name,
                    sub: t('rr.margin.rowSub', { cost: formatRupiah(cost), price: formatRupiah(price) }),
                    value: Math.max(0, margin),
                    valueText: marginText(margin, locale),
                  }))}
                  format={wholePercent}
                  showShare={false}
                  color={order === 'low' ? toneOf('orange').fg : undefined}
                />
              </ReportSection>
              <ReportSection title={t('rr.margin.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'item', label: t('rr.col.item'), flex: 1.6 },
                    { key: 'cost', label: t('rr.col.cost'), flex: 1.1 },
                    { key: 'price', label: t('rr.col.price'), flex: 1.1 },
                    { key: 'margin', label: t('rr.margin.col.margin'), flex: 0.9 },
                  ]}
                  rows={rows.map(({ key, name, cost, price, profit, margin }) => ({
                    key,
                    cells: [name, formatRupiah(cost), formatRupiah(price), marginText(margin, locale)],
                    tone: profit < 0 ? 'danger' : 'default',
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Adds the profit per item, which the table on screen leaves out. Money is written as
          // plain numbers and the margin through percentOf, with the sign in the heading and not
          // in the cells. There is no total line, since a sum of unit prices or margins would mean
          // nothing.
          exportCsv: () => ({
            filename: snapshotFileName('margin-produk'),
            csv: tableToCsv(
              [
                t('rr.col.item'),
                t('rr.col.cost'),
                t('rr.col.price'),
                t('rr.margin.col.profit'),
                `${t('rr.margin.col.margin')} (%)`,
              ],
              rows.map(({ name, cost, price, profit, margin }) => [
                name,
                cost,
                price,
                profit,
                percentOf(margin),
              ]),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}
