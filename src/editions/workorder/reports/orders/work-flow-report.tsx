/*
 * Counts orders for each step of the work over a period and sets the totals against the previous
 * period. The loader fetches daily counts for both periods and the number of cancellations. While
 * rendering, the daily counts are summed for the tiles and the funnel, and grouped by bucketTrend
 * for the line and the table. The selected metric decides which line is drawn; tiles, funnel,
 * table and export cover the full set of metrics regardless.
 */
import { useState } from 'react'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { LineAreaChart } from '../../../../reports/charts/line-area-chart'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../../reports/frame/use-report-data'
import { change } from '../../../../reports/maths/change'
import { bucketTrend, peakOf } from '../../../../reports/maths/trend'
import { ChipGroup } from '../../../../ui/controls/chips'
import { countCanceled, FLOW_METRICS, type FlowMetric, loadWorkFlow } from './work-report-store'

/** How many came in, were finished and were collected. */
export function WorkFlowReport() {
  const t = useT()
  const locale = useLocale()
  const [metric, setMetric] = useState<FlowMetric>('received')
  const report = useReportData(loadFlow)
  const format = (count: number) => t('rl.flow.count', { count })
  return (
    <ReportScaffold
      report={report}
      title={t('rl.flow.title')}
      description={t('rl.flow.intro')}
      emptyText={t('rl.flow.empty')}
      skeletonHeight={250}
    >
      {({ flow, before, canceled }, when) => {
        // Adds up the daily counts and not the grouped ones, so a total does not depend on how the
        // days are bundled for the chart.
        const totalOf = (of: FlowMetric) => sumOf(flow[of], 'orders')
        // One metric above zero is enough to show the report, for instance when orders were
        // collected but none came in. Cancellations are not considered, so a period that has
        // nothing else returns null.
        if (FLOW_METRICS.every((of) => totalOf(of) === 0)) return null
        // The daily counts carry no revenue of their own, so 0 is filled in to give bucketTrend
        // the shape it works on. The code below reads the orders from the result and ignores the
        // revenue.
        const trendOf = (of: FlowMetric) =>
          bucketTrend(
            flow[of].map((day) => ({ ...day, revenue: 0 })),
            when,
            locale,
          )
        const { unit, buckets } = trendOf(metric)
        const points = buckets.map(({ label, detail, orders }) => ({ label, detail, value: orders }))
        const best = peakOf(points)
        const unitText = t(`rc.salesTrend.unit.${unit}`)
        // The metrics are grouped here independently of the selected one, because the table shows
        // them side by side whichever line is drawn.
        const trends = FLOW_METRICS.map((of) => trendOf(of).buckets)
        // Buckets are matched by position and not by key, which relies on bucketTrend returning
        // the same periods for every metric; the calls share the same when and locale. If the
        // metrics have the counts 5 and 3, 4 and 6, 2 and 1, the second row holds its period
        // followed by 3, 6 and 1. A missing bucket counts as 0.
        const rows = buckets.map(({ key, detail }, place) => ({
          key,
          cells: [detail, ...trends.map((trend) => trend[place]?.orders ?? 0)],
        }))
        // The period column comes first because the cells start with the detail text. The others
        // follow FLOW_METRICS, as do the cells and the total row, so reordering that list moves
        // all three together.
        const columns = (['period', ...FLOW_METRICS] as const).map((key) => ({
          key,
          label: t(`rl.flow.col.${key}`),
        }))
        const total = [t('rs.total'), ...FLOW_METRICS.map(totalOf)]
        // The funnel is scaled to the largest total and not to the first step, since an order
        // finished in this period may have come in before it and a later step can be the larger
        // one: totals of 30, 34 and 28 are measured against 34. The table gets a reversed copy of
        // the rows; toReversed leaves the original untouched, which the export still needs in its
        // first order.
        return {
          kpis: [
            ...FLOW_METRICS.map((key) => ({
              key,
              label: t(`rl.flow.${key}`),
              value: String(totalOf(key)),
              sub: t(`rl.flow.${key}Sub`),
              change: change(totalOf(key), sumOf(before[key], 'orders')),
            })),
            {
              key: 'canceled',
              label: t('rl.flow.canceled'),
              value: String(canceled),
              sub: t('rl.flow.canceledSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rl.flow.chartTitle', { unit: unitText })}>
                <ChipGroup
                  options={FLOW_METRICS.map((value) => ({ value, label: t(`rl.flow.metric.${value}`) }))}
                  value={metric}
                  onChange={setMetric}
                />
                <LineAreaChart
                  points={points}
                  format={format}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rl.flow.a11y', {
                    metric: t(`rl.flow.metric.${metric}`),
                    unit: unitText,
                    total: format(totalOf(metric)),
                    best: `${best?.detail ?? '-'}: ${format(best?.value ?? 0)}`,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rl.flow.funnelTitle')} note={t('rl.flow.funnelNote')}>
                <HBarList
                  showRank={false}
                  items={FLOW_METRICS.map((key) => ({
                    key,
                    label: t(`rl.flow.${key}`),
                    value: totalOf(key),
                  }))}
                  total={Math.max(...FLOW_METRICS.map(totalOf))}
                  format={format}
                />
              </ReportSection>
              <ReportSection title={t('rl.flow.tableTitle')}>
                <DataTable columns={columns} rows={rows.toReversed()} total={total} />
              </ReportSection>
            </>
          ),
          // Reuses the columns, rows and totals of the table, so file and page hold the same
          // figures. The rows run in the order of the chart here, opposite to the table.
          exportCsv: () => ({
            filename: reportFileName('order-masuk-selesai-diambil', when.range),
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
 * Both periods go through the same function, so before has the fields of flow and can be compared
 * metric by metric. The offset is passed along for the daily counts, while the cancellations are
 * one number and need just the range. The reads run one after another, and a failure in any of
 * them fails the whole load.
 */
async function loadFlow({ db, range, previous, offsetMs }: ReportLoaderContext) {
  return {
    flow: await loadWorkFlow(db, range, offsetMs),
    before: await loadWorkFlow(db, previous, offsetMs),
    canceled: await countCanceled(db, range),
  }
}
