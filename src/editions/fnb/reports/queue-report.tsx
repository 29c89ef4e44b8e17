/*
 * Reports on sold orders that carry a queue number, by day and by hour. `loadQueue` reads the same
 * orders twice, grouped each way. The days feed the trend, the table, the CSV and most of the
 * figures, while the hours feed the strip and the busiest hour.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HourStrip } from '../../../reports/charts/hour-strip'
import { useShadeT } from '../../../reports/charts/use-shade-t'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dayDetail, hourRange } from '../../../reports/maths/date-texts'
import { busiest, byHour } from '../../../reports/maths/hours'
import { CountTrend } from './count-trend'
import { busiestDays, perDay } from './fnb-figures'
import { loadQueueDays, loadQueueHours } from './order-rows-store'

/** How many queue numbers are handed out, by day and by hour. */
export function FnbQueueReport() {
  const t = useT()
  const shadeT = useShadeT()
  const locale = useLocale()
  const report = useReportData(loadQueue)
  const countText = (count: number) => t('rf.queue.count', { count })
  // The table and the CSV both take their headings from here, so the cells of both must run day,
  // count, peak, revenue.
  const columns = [
    { key: 'day', label: t('rf.queue.col.day'), flex: 1.5 },
    { key: 'queue', label: t('rf.queue.col.queue') },
    { key: 'peak', label: t('rf.queue.col.peak'), flex: 1.1 },
    { key: 'revenue', label: t('rf.queue.col.revenue'), flex: 1.3 },
  ]
  return (
    <ReportScaffold
      report={report}
      title={t('rf.queue.title')}
      description={t('rf.queue.intro')}
      emptyText={t('rf.queue.empty')}
    >
      {({ days, hours }, when) => {
        // Counts orders, not the numbers reached: if the highest number of a day is 40 but 37 such
        // orders were sold, the day adds 37.
        const total = sumOf(days, 'n')
        // Also guards `Math.max` below, which would give -Infinity for an empty list of days.
        if (total === 0) return null
        // `byHour` expects the count under `orders`, so `n` is renamed.
        const slots = byHour(hours.map(({ hour, n, revenue }) => ({ hour, orders: n, revenue })))
        // The position of a slot is taken as its hour by `hourRange`. Without a busiest slot the
        // figure and the spoken label show "-" and 0.
        const topHour = busiest(slots)
        const hour = topHour ? hourRange(topHour.index) : '-'
        const count = topHour?.orders ?? 0
        // The highest of the daily peaks, not their sum: days that reached 40 and 52 give 52.
        const highest = Math.max(...days.map(({ peak }) => peak))
        return {
          kpis: [
            { key: 'total', label: t('rf.queue.total'), value: String(total) },
            { key: 'avg', label: t('rf.queue.avg'), value: String(perDay(total, when)) },
            { key: 'hour', label: t('rf.queue.topHour'), value: hour, sub: countText(count) },
            { key: 'peak', label: t('rf.queue.peak'), value: String(highest) },
          ],
          sections: (
            <>
              <CountTrend of="queue" days={days} when={when} />
              <ReportSection title={t('rf.queue.hoursTitle')} note={shadeT('rf.queue.hoursNote')}>
                <HourStrip
                  slots={slots}
                  format={formatRupiah}
                  ordersText={countText}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rf.queue.hoursA11y', { hour, count })}
                />
              </ReportSection>
              <ReportSection title={t('rf.queue.daysTitle')}>
                <DataTable
                  columns={columns}
                  rows={busiestDays(days).map(({ day, n, peak, revenue }) => ({
                    key: String(day),
                    cells: [dayDetail(day, locale), n, peak, formatRupiah(revenue)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Writes the days as loaded, whereas the table first passes them through `busiestDays`.
          // In the total row the counts and revenue are sums, but the peak cell holds the highest
          // value.
          exportCsv: () => ({
            filename: reportFileName('antrean', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              days.map(({ day, n, peak, revenue }) => [dayDetail(day, locale), n, peak, revenue]),
              [t('rs.total'), total, highest, sumOf(days, 'revenue')],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

async function loadQueue({ db, range: { from, to }, offsetMs }: ReportLoaderContext) {
  // Both reads must get the same range and offset, or the hours and the days would describe
  // different orders. Peaks are not summed when slices are merged; `loadQueueDays` sorts the
  // highest first within a day for that reason.
  return {
    days: await loadQueueDays(db, from, to, offsetMs),
    hours: await loadQueueHours(db, from, to, offsetMs),
  }
}
