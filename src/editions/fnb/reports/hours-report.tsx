/*
 * Shows at which hour and part of the day the most orders come in, and which dishes sell best in a
 * chosen part. One loader reads both data sets for the period; the render function then derives
 * the key figures, the hour strip, the ranking and the export from them. The chosen part is the
 * only state, and it changes the ranking and its table, while the key figures and the export stay
 * the same.
 */
import { useState } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { HourStrip } from '../../../reports/charts/hour-strip'
import { useShadeT } from '../../../reports/charts/use-shade-t'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { loadHourCells } from '../../../reports/general/sales/sales-store'
import { hourRange } from '../../../reports/maths/date-texts'
import { busiest, byHour } from '../../../reports/maths/hours'
import { peakOf } from '../../../reports/maths/trend'
import { ChipGroup } from '../../../ui/controls/chips'
import { AppText } from '../../../ui/text/app-text'
import { DAYPARTS, daypartOf, rowsOfDaypart, topMenu } from './fnb-figures'
import { loadMenuHourRows } from './kitchen-rows-store'

/**
 * Built from `DAYPARTS`, so a new part appears in the chips and the export by itself, but it needs
 * a `rf.part` text.
 */
const CHOICES = ['all', ...DAYPARTS.map(({ id }) => id)] as const

type Choice = (typeof CHOICES)[number]

/**
 * The figures know the whole day as null, whereas a chip needs a value of its own.
 */
const daypartIn = (choice: Choice) => (choice === 'all' ? null : choice)

/** When the restaurant is busiest, and what sells at which time of the day. */
export function FnbHoursReport() {
  const t = useT()
  const shadeT = useShadeT()
  const locale = useLocale()
  const [choice, setChoice] = useState<Choice>('all')
  // `loadHours` stands outside the component, so the hook gets the same function on every render.
  const report = useReportData(loadHours)
  const ordersText = (count: number) => t('transactions.count', { count })
  const soldText = (qty: number) => t('rf.hours.menuQty', { qty: formatQty(qty, locale) })
  return (
    <ReportScaffold report={report} title={t('rf.hours.title')} description={t('rf.hours.intro')}>
      {({ cells, menu }, { range }) => {
        // The cells are brought together by hour first; the strip, the top hour and the parts of
        // the day all use this one list and so cannot disagree.
        const hours = byHour(cells)
        const topHour = busiest(hours)
        // The orders of the hours in a part are added up, so the busiest part need not hold the
        // busiest hour: 6 + 6 + 6 orders beat a part with a single hour of 10.
        const topPart = peakOf(
          DAYPARTS.map(({ id }) => ({
            id,
            value: sumOf(
              hours.filter(({ index }) => daypartOf(index) === id),
              'orders',
            ),
          })),
        )
        // Without a busiest hour or part there are no figures to build. Past this line both are
        // certain to exist.
        if (!topHour || !topPart) return null
        const hour = hourRange(topHour.index)
        // The best seller of the whole day, whatever chip is chosen. There may be none although
        // there are orders, hence the dash and the missing subtext further down.
        const [topItem] = topMenu(menu, null, 1)
        // Feeds both the bars and the table, so they show the same dishes in the same order. The
        // list stops at eight, but the total given to the bars sums all rows of the part, so the
        // dishes that are not listed count in it too.
        const ranks = topMenu(menu, daypartIn(choice))
        return {
          kpis: [
            { key: 'hour', label: t('rf.hours.topHour'), value: hour, sub: ordersText(topHour.orders) },
            {
              key: 'part',
              label: t('rf.hours.topPart'),
              value: t(`rf.part.${topPart.id}`),
              sub: ordersText(topPart.value),
            },
            {
              key: 'menu',
              label: t('rf.hours.topMenu'),
              value: topItem?.name ?? '-',
              sub: topItem && soldText(topItem.qty),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rf.hours.stripTitle')} note={shadeT('rf.hours.stripNote')}>
                <HourStrip
                  slots={hours}
                  format={formatRupiah}
                  ordersText={ordersText}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rf.hours.stripA11y', { hour, count: topHour.orders })}
                />
              </ReportSection>
              <ReportSection title={t('rf.hours.menuTitle')} note={t('rf.hours.menuNote')}>
                <ChipGroup
                  scroll
                  options={CHOICES.map((value) => ({ value, label: t(`rf.part.${value}`) }))}
                  value={choice}
                  onChange={setChoice}
                />
                {ranks.length === 0 ? (
                  <AppText tone="secondary">{t('rf.hours.menuEmpty')}</AppText>
                ) : (
                  <HBarList
                    items={ranks.map(({ key, name, qty, revenue }) => ({
                      key,
                      label: name,
                      value: qty,
                      sub: formatRupiah(revenue),
                    }))}
                    total={sumOf(rowsOfDaypart(menu, daypartIn(choice)), 'qty')}
                    format={soldText}
                  />
                )}
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={[
                    { key: 'menu', label: t('rf.hours.col.menu'), flex: 1.6 },
                    { key: 'qty', label: t('rf.hours.col.qty') },
                    { key: 'revenue', label: t('rf.hours.col.revenue'), flex: 1.3 },
                  ]}
                  rows={ranks.map(({ key, name, qty, revenue }) => ({
                    key,
                    cells: [name, formatQty(qty, locale), formatRupiah(revenue)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Two kinds of rows share six columns: an hour row fills the hour and orders and leaves
          // the rest empty, a dish row fills the part, menu, quantity and revenue. The dishes
          // follow for each choice, the whole day included, so one dish can stand there several
          // times and the quantity column must not be summed. Quantities and revenue stay plain
          // numbers, without the formatting of the table on screen.
          exportCsv: () => ({
            filename: reportFileName('jam-ramai-menu', range),
            csv: tableToCsv(
              (['part', 'hour', 'orders', 'menu', 'qty', 'revenue'] as const).map((name) =>
                t(`rf.hours.col.${name}`),
              ),
              [
                ...hours.map(({ index, orders }) => ['', hourRange(index), orders, '', '', '']),
                ...CHOICES.flatMap((part) =>
                  topMenu(menu, daypartIn(part)).map(({ name, qty, revenue }) => [
                    t(`rf.part.${part}`),
                    '',
                    '',
                    name,
                    qty,
                    revenue,
                  ]),
                ),
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Both reads take the same limits and offset, so an hour means the same in the orders as in the
 * dishes.
 */
async function loadHours({ db, range: { from, to }, offsetMs }: ReportLoaderContext) {
  return {
    cells: await loadHourCells(db, from, to, offsetMs),
    menu: await loadMenuHourRows(db, from, to, offsetMs),
  }
}
