/*
 * Reports how many hours orders took until they were ready and how well promised times were kept.
 * The loader fetches the order rows and the average wait for pick-up, and turnarounds converts the
 * rows into one list with hours and lateness. From that list turnaroundStats derives the tiles and
 * the late orders, and durationBuckets the bars of the chart. The page shows a short table of late
 * orders, while the export writes out the full list.
 */
import { HOUR } from '../../../../core/format/day'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportNote, ReportSection } from '../../../../reports/cards/report-section'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../../reports/maths/date-texts'
import { wholePercent } from '../../../../reports/maths/number-texts'
import { orderLabel } from './order-label'
import {
  durationBuckets,
  durationText,
  type Turnaround,
  toTenths,
  turnaroundStats,
  turnarounds,
} from './period-figures'
import { loadAveragePickupWait, loadTurnaroundRows } from './work-report-store'

/** How long the work takes, and how often the promised time is kept. */
export function TurnaroundReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadTurnaround)
  // Expects hours. A value in another unit has to be converted first, as the wait tile does by
  // dividing by HOUR.
  const duration = (hours: number) => durationText(hours, locale)
  // The check for a missing promise has to come first, since an order without one would otherwise
  // be called late or on time from lateHours alone. Lateness of exactly 0 counts as on time.
  const resultOf = ({ promisedAt, lateHours }: Turnaround) => {
    if (promisedAt === null) return t('rl.turnaround.csv.noPromise')
    return t(lateHours > 0 ? 'rl.turnaround.csv.lateResult' : 'rl.turnaround.csv.onTime')
  }
  return (
    <ReportScaffold
      report={report}
      title={t('rl.turnaround.title')}
      description={t('rl.turnaround.intro')}
      emptyText={t('rl.turnaround.empty')}
    >
      {({ list, wait }, { range }) => {
        // The check looks at the list alone, so an average wait without any listed order does not
        // produce a report. Past this point turnaroundStats has at least one row to work on.
        if (list.length === 0) return null
        // A rate of null means there is none to show and is kept apart from 0: null becomes a dash
        // with its own explanation, while 0 is printed as a percentage. For the tone null counts
        // as 0 and gets no colour. The success tone starts at exactly 0.9, so 0.89 stays neutral.
        const { avgHours, withPromise, late, onTimeRate } = turnaroundStats(list)
        // The late tile counts all late orders, but the table below stops at ten: with 14 late
        // orders the tile reads 14 and the table has 10 rows, in the order turnaroundStats gave
        // them. An empty late list is replaced by a success note, so no bare table heading
        // appears. In the chart each band has two texts, a short one for the bar and a full one
        // for its detail.
        return {
          kpis: [
            {
              key: 'avg',
              label: t('rl.turnaround.avg'),
              value: duration(avgHours),
              sub: t('rl.turnaround.avgSub'),
            },
            {
              key: 'ontime',
              label: t('rl.turnaround.onTime'),
              value: onTimeRate === null ? '-' : wholePercent(onTimeRate),
              sub:
                onTimeRate === null
                  ? t('rl.turnaround.onTimeNone')
                  : t('rl.turnaround.onTimeSub', { count: withPromise }),
              tone: (onTimeRate ?? 0) >= 0.9 ? 'success' : undefined,
            },
            {
              key: 'late',
              label: t('rl.turnaround.late'),
              value: String(late.length),
              sub: t('rl.turnaround.lateSub'),
              tone: late.length > 0 ? 'danger' : undefined,
            },
            {
              key: 'wait',
              label: t('rl.turnaround.wait'),
              value: wait === null ? '-' : duration(wait / HOUR),
              sub: t('rl.turnaround.waitSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rl.turnaround.chartTitle')} note={t('rl.turnaround.chartNote')}>
                <BarChartV2
                  bars={durationBuckets(list).map(({ key, count }) => ({
                    label: t(`rl.turnaround.bandShort.${key}`),
                    detail: t(`rl.turnaround.band.${key}`),
                    value: count,
                    sub: t('rl.turnaround.bandSub'),
                  }))}
                  format={String}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rl.turnaround.a11y', {
                    count: list.length,
                    avg: duration(avgHours),
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rl.turnaround.lateTitle')} note={t('rl.turnaround.lateNote')}>
                {late.length === 0 ? (
                  <ReportNote tone="success" text={t('rl.turnaround.noLate')} />
                ) : (
                  <DataTable
                    columns={[
                      { key: 'order', label: t('rl.turnaround.col.order'), flex: 3 },
                      { key: 'late', label: t('rl.turnaround.col.late') },
                    ]}
                    rows={late.slice(0, 10).map((row) => ({
                      key: row.number,
                      cells: [orderLabel(t, row), duration(row.lateHours)],
                      tone: 'danger',
                    }))}
                  />
                )}
              </ReportSection>
            </>
          ),
          // The complete list is written, including orders that were on time or had no promise.
          // Number and customer get a column each, where the page shows one combined label. A
          // missing promise leaves its date cell empty, and the result column then says so in
          // words.
          exportCsv: () => ({
            filename: reportFileName('waktu-pengerjaan', range),
            csv: tableToCsv(
              [
                t('rl.turnaround.col.order'),
                t('detail.customer'),
                ...CSV_COLUMNS.map((key) => t(`rl.turnaround.csv.${key}`)),
              ],
              list.map((row) => [
                row.number,
                row.customer,
                dateTimeText(row.readyAt, locale),
                toTenths(row.hours),
                row.promisedAt === null ? '' : dateTimeText(row.promisedAt, locale),
                resultOf(row),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * These are the last four of six columns. The first two headings are added in exportCsv from other
 * translation groups, so this order has to match the third to sixth cell of a row.
 */
const CSV_COLUMNS = ['ready', 'hours', 'promised', 'result'] as const

/**
 * The second read starts after the first has finished, and a failure in either one fails the whole
 * load, so the page does not get a list without its wait. Both reads cover the same range. The
 * wait may be null, which the tile shows as a dash.
 */
async function loadTurnaround({ db, range }: ReportLoaderContext) {
  return {
    list: turnarounds(await loadTurnaroundRows(db, range)),
    wait: await loadAveragePickupWait(db, range),
  }
}
