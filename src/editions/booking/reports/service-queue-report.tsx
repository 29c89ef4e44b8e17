/*
 * Reports how many queue tickets were taken and served in a period, with average waiting and
 * service times. loadServiceQueue reads the chosen period in full and reduces the one before it to
 * totals for the comparison. The render callback sums the days, groups them into buckets, and
 * builds the chart, table and file from those same buckets. The generic trend shape has no fields
 * for tickets, so served counts travel as orders and ticket counts as revenue until they are
 * mapped back here.
 */
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import type { KpiItem } from '../../../reports/cards/kpi-grid'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { bucketTrend, peakOf } from '../../../reports/maths/trend'
import { queueTotals, queueTrend } from './booking-figures'
import { loadQueue } from './booking-report-store'
import { spanText } from './report-spans'

/** How many took a number and were served, and how long that took. */
export function ServiceQueueReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadServiceQueue)
  return (
    <ReportScaffold
      report={report}
      title={t('rb.queue.title')}
      description={t('rb.queue.intro')}
      emptyText={t('rb.queue.empty')}
      skeletonHeight={230}
    >
      {({ queue, before }, when) => {
        const { tickets, served } = queueTotals(queue.days)
        // Tests the tickets and not the served count: a period in which numbers were taken but
        // nobody was served still gets a report.
        if (tickets === 0) return null
        // From here on `orders` means served and `revenue` means tickets taken. A bucket with 12
        // tickets of which 9 were served arrives as orders 9 and revenue 12.
        const { buckets } = bucketTrend(queueTrend(queue.days), when, locale)
        // The bar's height is the served count; the tickets taken appear in the text below it.
        const bars = buckets.map(({ label, detail, orders, revenue }) => ({
          label,
          detail,
          value: orders,
          sub: t('rb.queue.chartSub', { count: revenue }),
        }))
        // There may be no peak, hence the optional reads of its index and detail further down.
        const peak = peakOf(bars)
        const columns = [
          { key: 'day', label: t('rb.queue.col.day'), flex: 1.6 },
          { key: 'tickets', label: t('rb.queue.col.tickets') },
          { key: 'served', label: t('rb.queue.col.served') },
        ]
        // The cells must follow the order of `columns`: day, tickets, served. That is why revenue
        // comes before orders.
        const rows = buckets.map(({ key, detail, orders, revenue }) => ({
          key,
          cells: [detail, revenue, orders],
        }))
        // Uses the totals over the days, the same figures as the tiles, so table and tiles agree.
        const total = [t('rb.total'), tickets, served]
        return {
          kpis: [
            {
              key: 'served',
              label: t('rb.queue.served'),
              value: String(served),
              change: change(served, before.served),
              wide: true,
            },
            {
              key: 'tickets',
              label: t('rb.queue.tickets'),
              value: String(tickets),
              change: change(tickets, before.tickets),
            },
            averageTile('wait', queue.waitMs, t, locale),
            averageTile('service', queue.serviceMs, t, locale),
          ],
          sections: (
            <>
              <ReportSection title={t('rb.queue.chartTitle')} note={t('rb.queue.chartNote')}>
                <BarChartV2
                  bars={bars}
                  format={String}
                  highlight={peak?.index}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rb.queue.a11y', { total: served, best: peak?.detail ?? '-' })}
                />
              </ReportSection>
              {queue.byService.length > 0 && (
                <ReportSection title={t('rb.queue.byTitle')}>
                  <HBarList
                    items={queue.byService
                      .slice(0, 10)
                      .map(({ name, n }) => ({ key: name, label: name, value: n }))}
                    format={(count) => t('rb.queue.times', { count })}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rb.queue.tableTitle')}>
                <DataTable columns={columns} rows={rows.toReversed()} total={total} />
              </ReportSection>
            </>
          ),
          // The file keeps the order of the buckets, while the table shows them reversed.
          // toReversed makes a copy, so the rows used here are not disturbed by it.
          exportCsv: () => ({
            filename: reportFileName('antrean', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              rows.map(({ cells }) => cells),
              total,
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Both reads use the same offset, so days are cut alike in the two periods. Of the earlier one
 * just the totals are kept, since the tiles compare nothing else.
 */
async function loadServiceQueue({ db, range, previous, offsetMs }: ReportLoaderContext) {
  return {
    queue: await loadQueue(db, range.from, range.to, offsetMs),
    before: queueTotals((await loadQueue(db, previous.from, previous.to, offsetMs)).days),
  }
}

/**
 * The key selects the texts and identifies the tile. A null average shows "-" with a note that no
 * times exist, whereas 0 counts as a measured time and keeps the usual subtitle.
 */
function averageTile(key: 'wait' | 'service', ms: number | null, t: Translator, locale: Locale): KpiItem {
  const sub = t(ms === null ? 'rb.queue.noTimes' : `rb.queue.${key}Sub`)
  return { key, label: t(`rb.queue.${key}`), value: spanText(ms, locale), sub }
}
