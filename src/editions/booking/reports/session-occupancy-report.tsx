/*
 * Reports how full sessions were, overall, over time and one by one. loadOccupancy reads the rows
 * of the period and the fill of the earlier one; sessionSummary and sessionTrend turn rows into
 * totals and chart points. The open sessions are ranked once, fullest first, and the list, table
 * and file all start from that ranking. A fill of null means that there is no percentage to show,
 * which the code keeps apart from 0 percent throughout.
 */
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import type { KpiItem } from '../../../reports/cards/kpi-grid'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { dateTimeText } from '../../../reports/maths/date-texts'
import { bucketTrend } from '../../../reports/maths/trend'
import { seatsText } from '../sessions/session-rules'
import { fillPercent, openSessions, seatsFilled, sessionSummary, sessionTrend } from './booking-figures'
import { loadSessionRows, type SessionOccupancyRow } from './booking-report-store'

/** How full the sessions of a period were. */
export function SessionOccupancyReport() {
  const t = useT()
  const locale = useLocale()
  // The loader is a function outside the component, so it is the same one on each render.
  const report = useReportData(loadOccupancy)
  const startOf = ({ startAt }: SessionOccupancyRow) => dateTimeText(startAt, locale)
  return (
    <ReportScaffold
      report={report}
      title={t('rb.sess.title')}
      description={t('rb.sess.intro')}
      emptyText={t('rb.sess.empty')}
      skeletonHeight={230}
    >
      {({ rows, fillBefore }, when) => {
        // Looks at the rows and not at the fill: sessions that yield no percentage still get a
        // report, with a text in place of the figure.
        if (rows.length === 0) return null
        const summary = sessionSummary(rows)
        const { booked, capacity, fill, canceled, waiting } = summary
        // The trend shape is shared with sales reports, so booked seats travel as orders and
        // capacity as revenue. The offset is needed to place each start on its local day.
        const bars = bucketTrend(sessionTrend(rows, when.offsetMs), when, locale).buckets.map(
          ({ label, detail, orders, revenue }) => {
            // Gives the two borrowed fields their real names back: orders 18 and revenue 24 become
            // 18 booked of 24 seats, or 75 percent. The percentage is taken from the bucket's
            // summed seats, so a large session weighs more than a small one.
            const seats = { booked: orders, capacity: revenue }
            return { label, detail, value: fillPercent(seats), sub: t('rb.sess.chartSub', seats) }
          },
        )
        // Ranks the open sessions alone; canceled ones are mentioned in a note below the chart.
        // The list takes the first ten, so it depends on this order, while the table re-sorts a
        // copy by start.
        const ranked = openSessions(rows).sort(fullestFirst)
        return {
          kpis: kpisOf(summary, fillBefore, t),
          sections: (
            <>
              <ReportSection title={t('rb.sess.chartTitle')} note={t('rb.sess.chartNote')}>
                <BarChartV2
                  bars={bars}
                  format={percentText}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rb.sess.a11y', { fill: fill === null ? '-' : percentText(fill) })}
                />
                {canceled > 0 && <ReportNote text={t('rb.sess.canceledNote', { count: canceled })} />}
              </ReportSection>
              <ReportSection title={t('rb.sess.listTitle')} note={t('rb.sess.listNote')}>
                <HBarList
                  items={ranked.slice(0, 10).map((row) => ({
                    key: row.id,
                    label: row.name,
                    sub:
                      row.waiting > 0
                        ? `${startOf(row)} · ${t('rb.sess.listSub', { waiting: row.waiting })}`
                        : startOf(row),
                    value: fillPercent(row),
                    valueText: t('rb.sess.seatsText', { booked: seatsFilled(row), capacity: row.capacity }),
                  }))}
                  format={percentText}
                  showShare={false}
                />
              </ReportSection>
              <ReportSection title={t('rb.sess.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'session', label: t('rb.sess.col.session'), flex: 1.6 },
                    { key: 'when', label: t('rb.sess.col.when'), flex: 1.4 },
                    { key: 'fill', label: t('rb.sess.col.fill') },
                    { key: 'waiting', label: t('rb.sess.col.waiting') },
                  ]}
                  rows={ranked
                    .toSorted((a, b) => a.startAt - b.startAt)
                    .map((row) => ({
                      key: row.id,
                      cells: [row.name, startOf(row), seatsText(seatsFilled(row), row.capacity), row.waiting],
                    }))}
                  total={[t('rb.total'), '', seatsText(booked, capacity), waiting]}
                />
              </ReportSection>
            </>
          ),
          // Rows stay in ranked order here, not by start as in the table. Capacity, booked seats
          // and percentage get separate numeric columns instead of one combined text, so header,
          // rows and total must each keep six cells in the same order. A fill of null leaves its
          // total cell empty.
          exportCsv: () => ({
            filename: reportFileName('sesi', when.range),
            csv: tableToCsv(
              [
                t('rb.sess.col.session'),
                t('rb.sess.col.when'),
                'Kapasitas',
                t('rb.sess.col.fill'),
                '%',
                t('rb.sess.col.waiting'),
              ],
              ranked.map((row) => [
                row.name,
                startOf(row),
                row.capacity,
                row.booked,
                fillPercent(row),
                row.waiting,
              ]),
              [t('rb.total'), '', capacity, booked, fill ?? '', waiting],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The comparison reads wholePrevious, not the `previous` period that other reports use. Of that
 * period just the fill is kept, and it may be null.
 */
async function loadOccupancy({ db, range, wholePrevious }: ReportLoaderContext) {
  return {
    rows: await loadSessionRows(db, range.from, range.to),
    fillBefore: sessionSummary(await loadSessionRows(db, wholePrevious.from, wholePrevious.to)).fill,
  }
}

/**
 * Adds the sign without rounding, so callers pass a percentage that is ready to show.
 */
const percentText = (percent: number) => `${percent}%`

/**
 * Equal percentages are settled by size, then by the earlier start: 10 of 20 seats comes before 5
 * of 10, though both are 50 percent.
 */
const fullestFirst = (a: SessionOccupancyRow, b: SessionOccupancyRow) =>
  fillPercent(b) - fillPercent(a) || b.booked - a.booked || a.startAt - b.startAt

/**
 * Takes the summary already computed for the charts, so tiles and total row show the same figures.
 * The percentage can be missing in either period, which is why both sides are checked for null.
 */
function kpisOf(
  summary: ReturnType<typeof sessionSummary>,
  fillBefore: number | null,
  t: Translator,
): KpiItem[] {
  // `waiting` and `waitingSeats` are separate figures: the first is the tile's value, the second
  // goes into its subtitle.
  const { fill, booked, capacity, sessions, full, empty, waiting, waitingSeats } = summary
  return [
    {
      key: 'fill',
      label: t('rb.sess.fill'),
      value: fill === null ? t('rb.sess.fillNone') : percentText(fill),
      change: fill === null || fillBefore === null ? undefined : change(fill, fillBefore),
      wide: true,
    },
    {
      key: 'seats',
      label: t('rb.sess.seats'),
      value: String(booked),
      sub: t('rb.sess.seatsSub', { capacity }),
    },
    {
      key: 'count',
      label: t('rb.sess.count'),
      value: String(sessions),
      sub: t('rb.sess.countSub', { full, empty }),
    },
    {
      key: 'waiting',
      label: t('rb.sess.waiting'),
      value: String(waiting),
      sub: t('rb.sess.waitingSub', { count: waitingSeats }),
      wide: true,
    },
  ]
}
