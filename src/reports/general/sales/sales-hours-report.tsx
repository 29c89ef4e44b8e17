/*
 * Shows at which hours and on which weekdays a shop sells, from one set of cells that each hold
 * the sales of one hour on one weekday. The cells are added up in two ways, by hour for the strip
 * and by weekday for the bar chart and the table. The busiest slot of each list feeds the KPI
 * cards and the accessibility labels. The CSV export puts both lists under each other.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { HourStrip } from '../../charts/hour-strip'
import { useShadeT } from '../../charts/use-shade-t'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { hourRange, weekdayName } from '../../maths/date-texts'
import { busiest, byHour, byWeekday, mondayFirst } from '../../maths/hours'
import { loadHourCells } from './sales-store'

/** When the shop is busiest: by the hour of the day and by the day of the week. */
export function SalesHoursReport() {
  const t = useT()
  const shadeT = useShadeT()
  const locale = useLocale()
  // The offset moves each payment time to local time before hour and weekday are taken from it.
  // With an offset of seven hours, a sale at 20:00 UTC on Sunday belongs to 03:00 on Monday.
  const report = useReportData(({ db, range, offsetMs }) => loadHourCells(db, range.from, range.to, offsetMs))
  const salesText = (count: number) => t('transactions.count', { count })
  // Takes the weekday number of the query, where 0 is Sunday: day 0 of 1970 gives (0 + 4) % 7 = 4,
  // a Thursday. The bar labels call weekdayName without the last argument instead.
  const dayName = (dow: number) => weekdayName(dow, locale, true)
  return (
    <ReportScaffold report={report} title={t('rc.salesHours.title')} description={t('rc.salesHours.intro')}>
      {(cells, { range }) => {
        const hours = byHour(cells)
        // Reordering changes the position of a day but not its index, which remains the weekday
        // number. Sunday keeps index 0 although it no longer comes first, so names are looked up
        // by index and not by position.
        const days = mondayFirst(byWeekday(cells))
        const topHour = busiest(hours)
        // Must be the very object that stands in days, because the chart finds the bar to
        // highlight with indexOf, which compares by identity; a copy would give -1. For the same
        // reason it is searched in the reordered list, so that the position fits the bars.
        const topDay = busiest(days)
        // Both are needed for the cards and labels below, so the report is left out when either is
        // missing.
        if (!topHour || !topDay) return null
        const hour = hourRange(topHour.index)
        const day = dayName(topDay.index)
        return {
          kpis: [
            { key: 'hour', label: t('rc.salesHours.topHour'), value: hour, sub: salesText(topHour.orders) },
            { key: 'day', label: t('rc.salesHours.topDay'), value: day, sub: salesText(topDay.orders) },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.salesHours.hoursTitle')} note={shadeT('rc.salesHours.hoursNote')}>
                <HourStrip
                  slots={hours}
                  format={formatRupiah}
                  ordersText={salesText}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rc.salesHours.hoursA11y', { hour, count: topHour.orders })}
                />
              </ReportSection>
              <ReportSection title={t('rc.salesHours.daysTitle')}>
                <BarChartV2
                  bars={days.map(({ index, orders, revenue }) => ({
                    label: weekdayName(index, locale),
                    detail: dayName(index),
                    value: revenue,
                    sub: salesText(orders),
                  }))}
                  format={formatRupiah}
                  highlight={days.indexOf(topDay)}
                  idle={t('rs.tapBarHint')}
                  accessibilityLabel={t('rc.salesHours.daysA11y', { day, count: topDay.orders })}
                />
              </ReportSection>
              <ReportSection title={t('rc.salesHours.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'day', label: t('rc.salesHours.col.day') },
                    { key: 'orders', label: t('rc.salesHours.col.orders') },
                    { key: 'revenue', label: t('rc.salesHours.col.revenue'), flex: 1.4 },
                  ]}
                  rows={days.map(({ index, orders, revenue }) => ({
                    key: String(index),
                    cells: [dayName(index), orders, formatRupiah(revenue)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // The first column tells hour rows from weekday rows. There is no total row, since each
          // sale is in the file twice: 10 sales add up to 10 over the hours and to 10 again over
          // the weekdays.
          exportCsv: () => ({
            filename: reportFileName('jam-hari', range),
            csv: tableToCsv(
              (['kind', 'time', 'orders', 'revenue'] as const).map((name) => t(`rc.salesHours.col.${name}`)),
              [
                ...hours.map(({ index, orders, revenue }) => [
                  t('rc.salesHours.kind.hour'),
                  hourRange(index),
                  orders,
                  revenue,
                ]),
                ...days.map(({ index, orders, revenue }) => [
                  t('rc.salesHours.kind.day'),
                  dayName(index),
                  orders,
                  revenue,
                ]),
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
