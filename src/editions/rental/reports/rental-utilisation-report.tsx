/*
 * Draws the utilisation report: key figures, a bar chart over time, a ranking and a table, with a
 * CSV of the same rows. `loadUtilisation` reads items and usage, and the render function turns
 * them into figures with the maths of `./utilisation`. The period is first cut to the days that
 * count, and the rows, the overall share and the series are all built on that one range. Times
 * stay in unit-milliseconds until they are shown as days.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { DAY } from '../../../core/format/day'
import { useLocale, useT, useTerm } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { pctText, percentOf } from '../../../reports/maths/number-texts'
import { loadRentalItems } from '../rentals/rental-item-store'
import { loadRentalUsage } from './rental-report-store'
import { bucketLabels } from './rental-report-texts'
import { countedDays, itemUtilisation, overallUtilisation, unitDays, utilisationSeries } from './utilisation'

/** How much of the time each item was out or booked. */
export function RentalUtilisationReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadUtilisation)
  // For reading on screen: one unit out for 36 hours is 1.5 days, written the way of the locale.
  // The CSV takes the bare number from `unitDays` instead.
  const days = (unitMs: number) => formatQty(unitDays(unitMs), locale)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.util.title')}
      description={t('rr.util.intro')}
      emptyText={t('rr.util.empty', { products: useTerm('products') })}
    >
      {({ items, usage }, { range: period, offsetMs, now }) => {
        // Without items there would be no row to rank and no share to show, so the maths is
        // skipped and the scaffold gets no content.
        if (items.length === 0) return null
        // Days still to come with nothing booked would pull the shares down. On 5 March, with no
        // booking ahead, March counts its first 5 days, and an item out on all of them is at 100%,
        // not at 16%.
        const range = countedDays(period, usage, now)
        const rows = itemUtilisation(items, usage, range)
        // It adds up rows that are already capped item by item, so one overbooked item cannot hide
        // an idle one.
        const overall = overallUtilisation(rows)
        // The series caps each bar as a whole and can therefore stand higher than the overall
        // figure. Of two items with one unit each, one out twice over and one idle, the overall
        // share is 50% and the bars are at 100%.
        const series = utilisationSeries(items, usage, range)
        // Up to 31 days get a bar each. A longer range has bars of several days, 62 days making 31
        // bars of 2, and the chart title then names a span as its unit.
        const isByDay = series.every(({ from, to }) => to - from <= DAY)
        // This relies on the rows coming busiest first. Items without units have no share and
        // would otherwise pass for the quietest. With a single item left `others` is empty, so
        // that it is not named as both.
        const [busiest, ...others] = rows.filter(({ pct }) => pct !== null)
        // A missing row gives a dash and no share below it.
        const named = (key: 'busiest' | 'quietest', row: typeof busiest) => ({
          key,
          label: t(`rr.util.${key}`),
          value: row?.name ?? '-',
          sub: row && pctText(row.pct),
        })
        // The table and the CSV both fill their cells in this order, so a column added or moved
        // here has to change in both. The CSV puts the number of rentals behind them.
        const columns = [
          { key: 'item', label: t('rr.col.item') },
          { key: 'stock', label: t('rr.util.col.stock') },
          { key: 'used', label: t('rr.util.col.used') },
          { key: 'available', label: t('rr.util.col.available') },
          { key: 'pct', label: t('rr.util.col.pct') },
        ]
        return {
          kpis: [
            {
              key: 'overall',
              label: t('rr.util.overall'),
              value: pctText(overall.pct),
              sub: t('rr.util.overallSub', {
                used: days(overall.usedMs),
                available: days(overall.availableMs),
              }),
              wide: true,
            },
            named('busiest', busiest),
            named('quietest', others.at(-1)),
          ],
          sections: (
            <>
              <ReportNote text={t('rr.util.helper')} tone="secondary" />
              {overall.pct !== null && (
                <ReportSection
                  title={t('rr.util.chartTitle', {
                    unit: t(isByDay ? 'rr.util.unit.day' : 'rr.util.unit.span'),
                  })}
                  note={t('rr.util.chartNote')}
                >
                  <BarChartV2
                    bars={series.map((bucket) => ({
                      ...bucketLabels(bucket, offsetMs, locale),
                      value: Math.round(bucket.pct * 100),
                    }))}
                    format={percentText}
                    idle={t('rs.tapHint')}
                    accessibilityLabel={t('rr.util.a11y', { pct: pctText(overall.pct) })}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rr.util.listTitle')} note={t('rr.util.listNote')}>
                <HBarList
                  showRank
                  showShare={false}
                  total={100}
                  format={percentText}
                  items={rows.map(({ id, name, pct, rentals: count, usedMs, availableMs }) => ({
                    key: id,
                    label: name,
                    sub:
                      pct === null
                        ? t('rr.util.noStock')
                        : `${t('rr.util.rentalsSub', { count })} · ${unitDays(usedMs)}/${unitDays(availableMs)}`,
                    value: Math.round((pct ?? 0) * 100),
                    valueText: pctText(pct),
                  }))}
                />
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={columns}
                  rows={rows.map(({ id, name, stock, usedMs, availableMs, pct }) => ({
                    key: id,
                    cells: [name, stock, days(usedMs), days(availableMs), pctText(pct)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // The file is named after the period as chosen, even where the figures stop earlier. An
          // item without units leaves its share blank, since a 0 would read as idle.
          exportCsv: () => ({
            filename: reportFileName('utilisasi-sewa', period),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rr.col.rentals')],
              rows.map(({ name, stock, usedMs, availableMs, pct, rentals }) => [
                name,
                stock,
                unitDays(usedMs),
                unitDays(availableMs),
                pct === null ? '' : percentOf(pct),
                rentals,
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * It stands outside the component, so that each render passes `useReportData` the same function.
 */
async function loadUtilisation({ db, range, now }: ReportLoaderContext) {
  // The period limits which usage is read; how much of each span falls inside is worked out later,
  // by overlap.
  return { items: await loadRentalItems(db), usage: await loadRentalUsage(db, range.from, range.to, now) }
}

/**
 * It takes a percentage and not a fraction, 42 for "42%", so the charts multiply their shares by
 * 100 first. `pctText` is given the fraction itself.
 */
const percentText = (percent: number) => `${Math.round(percent)}%`
